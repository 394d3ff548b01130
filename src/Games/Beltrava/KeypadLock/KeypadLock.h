#pragma once
// What Beltrava's keypad locks have in common: the Noida fence, the Shivpur telephone, the Dhule monitor and the Nanded box.
// Digits appear in a row of labels, and only enter judges them. Anything but the whole code turns red and is cleared after a
// second. Solved by the code, which turns green.
#include "Games/Mechanics/TypedCode.h"

namespace Games {

enum class ButtonValues { Zero, One, Two, Three, Four, Five, Six, Seven, Eight, Nine, Enter = -1, Delete = -2 };

class KeypadLock;

class KeypadLockKey : public Piece<KeypadLock>, public PointerDownHandler, public TwoThumbs {
public:
    int FIELD(number);             // one of the ButtonValues
    Ref<SpriteRenderer> FIELD(sr); // what flashes; without it, the key's own renderer

protected:
    virtual Tween Flash(Ref<SpriteRenderer> sprite); // when it is killed, it has to jump to the key's last look

private:
    void OnPointerDown(PointerEvent&) override;

    TweenTicket mFlash;
};

class KeypadLock : public Puzzle {
public:
    std::vector<Ref<Label>> REQUIRED(digitText);
    std::vector<int> FIELD(correctSequence); // the keys as the labels show them

    void OnClickReset() { ResetGame(); }
    void OnClickSkip() { Skip(); }
    virtual void PressKey(ButtonValues key);

protected:
    struct Style {
        size_t length = 6;
        Color restColor = {};
        bool newestFirst = false;
    };

    using Puzzle::Puzzle;
    bool SetUpDisplay(Style style); // called by SetUp
    void LayOut() override { mEntry.Clear(); }
    void ShowSolved() override { mEntry.Accept(); }

    // Each lock adds its sounds to these.
    virtual void Digit(int digit) { mEntry.Add(digit); }
    virtual void Delete() { mEntry.Delete(); }
    virtual void Enter() = 0;

    TypedCode mEntry;

private:
    void SetValue(TypedCode::Look look, Color restColor);
};

} // namespace Games
