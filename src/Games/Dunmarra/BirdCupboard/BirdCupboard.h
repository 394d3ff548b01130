#pragma once
// A cupboard's lock: a row of dials, a pin below them and two buttons. A press gives all free dials a quarter turn: the lit one
// the way of the button, each other its own way. When the lit one comes to stand upright it locks, the pin moves up a step, and
// the next is lit. Solved when all are locked. "DQ_CH6_SC2_PZ5_Bird_Cupboard_Lock_Puzzle"
#include "Games/Mechanics/JudgedPuzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::dq::BirdCupboardLockPuzzle {

class BirdCupboardLockPuzzleManager;

class BirdCupboardLockDial : public Piece<BirdCupboardLockPuzzleManager> {
public:
    Ref<Object> FIELD(dialHighlight);

    void InitDial(float angle); // puts it there, unlit
    void SetHighlighted(bool highlighted) { SetShown(dialHighlight, highlighted); }
    void RotateDial(int direction);
    bool IsUpright() const { return IsNearAngle(Owner()->Angle(), 0, 0.1f); }
};

class LockButton : public Piece<BirdCupboardLockPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(buttonRender);

    void InitButton(int index, Ref<Sprite> pressedState);
    void ShowPressed(bool pressed);

private:
    void OnPointerClick(PointerEvent&) override;

    int mDirection = 1;
    Ref<Sprite> mDefaultSprite, mPressedSprite;
};

class BirdCupboardLockPuzzleManager : public JudgedPuzzle {
public:
    std::vector<float> FIELD(initDialAngles); // degrees, by dial
    std::vector<int> FIELD(dialRotDir);       // by dial: 1 turns it to the left, -1 to the right
    std::vector<Ref<LockButton>> REQUIRED(lockButtons);
    std::vector<Ref<Sprite>> FIELD(buttonPressedStates); // by button
    Ref<Object> FIELD(lockPin);
    std::vector<Ref<BirdCupboardLockDial>> REQUIRED(lockDials); // from the left
    Ref<SoundClip> FIELD(ButtonTapSound);
    Ref<SoundClip> FIELD(CircleRotationSound);
    Ref<SoundClip> FIELD(HairpinMoveingSound);

    BirdCupboardLockPuzzleManager()
        : JudgedPuzzle({.id = "DQ_CH6_SC2_PZ5_Bird_Cupboard_Lock_Puzzle", .completion = cButtonsBackLast}) {}

    void InitPuzzle() { ResetGame(); }
    Routine Press(Ref<LockButton> button, int direction);
    void RotateDials(int direction);

private:
    bool SetUp() override;
    void LayOut() override;
    void Judge() override { CheckDialAlignment(); }
    void ShowSolved() override;

    void PutPin(float height);
    void CheckDialAlignment();

    int mLockedDials = 0; // from the left. The next one is lit
};

} // namespace com::quarrow::dq::BirdCupboardLockPuzzle
