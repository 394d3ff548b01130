#pragma once
// A clock whose twelve numerals are out of order. While the player holds the button on the ring, the numerals move on by an hour
// each second; every other button swaps the two that stand at its places. Solved when each is where it belongs.
// The id is the board's.
#include "Engine/Sound/SoundSource.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::Dunmarra::CH7::SC3::PZ5::ClockPuzzle {

class ClockPuzzleManger;

class ClockDigit : public Component {
public:
    void DigitRotation() { Owner()->SetAngle(0); } // upright, whatever the ring does
};

class ClockButton : public Piece<ClockPuzzleManger>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<SpriteRenderer> REQUIRED(mButtonSprite); // lies in front while it is pressed

protected:
    void OnPointerDown(PointerEvent&) override { mButtonSprite->_Order = 20; }
    void OnPointerUp(PointerEvent&) override { mButtonSprite->_Order = 18; }
    static void PlayUnlessPlaying(Ref<SoundSource> source, Ref<SoundClip> clip);
};

class ClockRotate : public ClockButton {
public:
    Ref<SoundClip> FIELD(m_ClockRotateAudioClip);
    Ref<SoundSource> FIELD(m_ClockRotateAudio);

    Routine Turn(const std::vector<Ref<ClockDigit>>& digits);

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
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
    std::vector<Ref<ClockDigit>> REQUIRED(mDigitsInCorrectOrder); // by place
    std::vector<Ref<ClockDigit>> REQUIRED(mDigitsOnIntialState);  // by place too. They stand there, and so mark the places
    Ref<ClockRotate> REQUIRED(mClockRotate);

    ClockPuzzleManger() : Puzzle({.pausesUnder = cAnyCover}) {}

    Routine Rotate();
    Routine Swap(Ref<SwapDigits> button);

private:
    bool SetUp() override;
    void LayOut() override { Arrange(mDigitsOnIntialState); }
    void ShowSolved() override { Arrange(mDigitsInCorrectOrder); }

    void Arrange(const std::vector<Ref<ClockDigit>>& digits);
    void Judge();

    std::vector<Ref<ClockDigit>> mCurrentDigits; // by place
    std::vector<Vec2> mDigitsIntialPosition;     // on the ring as it stands at first
    float mDigitsIntaialRotation = 0;            // the ring's
};

} // namespace com::quarrow::Dunmarra::CH7::SC3::PZ5::ClockPuzzle
