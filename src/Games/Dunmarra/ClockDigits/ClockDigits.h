#pragma once
// A clock whose twelve numerals are out of order. While the player holds the button on the ring, the numerals move on by an hour
// each second; every other button swaps the two that stand at its places. Solved when each is where it belongs.
// The id is the board's.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::Dunmarra::CH7::SC3::PZ5::ClockPuzzle {

class ClockPuzzleManger;

class ClockDigit : public Component {
public:
    void DigitRotation() { Owner()->SetAngle(0); } // upright, whatever the ring does
};

class ClockButton : public Piece<ClockPuzzleManger>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<SpriteRenderer> FIELD(mButtonSprite); // lies in front while it is pressed

protected:
    void OnPointerDown(PointerEvent&) override { ShowPressed(true); }
    void OnPointerUp(PointerEvent&) override { ShowPressed(false); }
    void ShowPressed(bool pressed) { SetOrder(mButtonSprite, pressed ? 20 : 18); }
};

class ClockRotate : public ClockButton {
public:
    std::vector<Ref<ClockDigit>> REQUIRED(_Digits);        // by place, clockwise, as they stand at first
    std::vector<Ref<ClockDigit>> REQUIRED(_CorrectDigits); // by place
    Ref<SoundClip> FIELD(m_ClockRotateAudioClip);
    Ref<SoundSource> FIELD(m_ClockRotateAudio);

    Routine Turn(std::vector<Ref<ClockDigit>> digits);

private:
    void OnPointerDown(PointerEvent&) override { mIsButtonHold = true; }
    void OnPointerUp(PointerEvent&) override { mIsButtonHold = false; }
    void Frame() override;

    bool mIsButtonHold = false;
};

class SwapDigits : public ClockButton {
public:
    int FIELD(mindex1, 0); // its places, clockwise from 0
    int FIELD(mindex2, 0);
    Ref<SoundClip> FIELD(m_DialSwapAudioClip);
    Ref<SoundSource> FIELD(m_DialSwapAudio);

    Routine Swap(Ref<ClockDigit> first, Ref<ClockDigit> second);

private:
    void OnPointerDown(PointerEvent& event) override;
};

class ClockPuzzleManger : public Puzzle {
public:
    std::vector<Ref<ClockDigit>> FIELD(mDigitsInCorrectOrder); // shown by a skip
    std::vector<Ref<ClockDigit>> FIELD(mDigitsOnIntialState);  // after a reset
    Ref<ClockRotate> REQUIRED(mClockRotate);

    ClockPuzzleManger() : Puzzle({.pausesUnder = cAnyCover}) {}

    Routine Rotate();
    Routine Swap(Ref<SwapDigits> button);

private:
    bool SetUp() override;
    void LayOut() override { mCurrentDigits = mClockRotate->_Digits; }
    void ShowReset() override;
    void ShowSolved() override;
    void Judge();

    std::vector<Ref<ClockDigit>> mCurrentDigits; // by place
};

} // namespace com::quarrow::Dunmarra::CH7::SC3::PZ5::ClockPuzzle
