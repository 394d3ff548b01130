#pragma once
// A telephone with a dial. The player turns a hole clockwise to the finger stop, which enters its digit; the dial springs back. A
// gold bar marks the place of the next digit. When the finger has let go of the last one, lamps tell whether the number is right.
// The board gives the id.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SpringDial.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ2::TelephonePuzzle {

class TelephonePuzzleManager;
using Angles = std::array<float, 3>; // degrees about x, y and z; only the last turns the disc

// A hole is dragged by one of two controllers: that which content puts in front. Both keep it upright.
class FingerHole : public Piece<TelephonePuzzleManager, SpringDial> {
public:
    Ref<Object> FIELD(parentObj); // the disc, if it isn't the board's rotatingObj
    int FIELD(NumberIdentity);    // its digit
    Angles FIELD(MinimumAngle);   // the angle of the disc when this hole is at the finger stop

    Ref<Object> Disc() const final;

protected:
    bool Grip() override;
    float RestAngle() const final;
    Routine TurnBack();

private:
    void LateFrame() final { Owner()->SetAngle(0); }
};

// Enters the digit while the finger still holds the hole. The number is judged when it lets go.
class TeleDial : public FingerHole {
public:
    Ref<Object> FIELD(rayPos);   // where this hole is stopped
    Ref<Object> FIELD(BlockRay); // where the zero hole stops a disc that is turned the wrong way
    Ref<Collider> FIELD(m_zeroDial);
    Ref<Object> FIELD(temp1); // from this angle on, the zero hole comes round from the other side, so the BlockRay lets it pass
    Ref<Object> FIELD(temp2); // from this angle on, it is blocked again
    float FIELD(minValue);    // degrees; after a smaller turn the disc is back at once. 25 for the zero hole
    Ref<SoundClip> FIELD(m_DialSound);
    Ref<SoundClip> FIELD(m_RetractSound);
    Ref<Object> FIELD(m_GlowFeedback); // shown while it is held

private:
    void Created() override;
    bool Grip() override;
    bool MeetsStop() override;
    void LetGo(bool forced) override;

    bool checkForStoppage();
    void retract();

    bool mHasDialled = false;    // this drag has entered its digit
    bool mIsZeroBlocked = false; // the zero hole has run into the blocker
    bool mIsBlockerOff = false;
};

// Enters the digit, and judges the number, when the finger lets go. On an object with the tag "Player" it also marks its hole for
// the other controller.
class Dial : public FingerHole {
public:
    Dial() { lerpSpeed = 50; } // keeps up with the finger

private:
    bool MeetsStop() override;
    void LetGo(bool forced) override;

    bool mIsAtStop = false; // the hole is at the finger stop
};

class TelephonePuzzleManager : public Puzzle {
public:
    std::vector<Ref<Label>> FIELD(Texts); // by place in the number
    std::vector<int> FIELD(RequiredNumbers, {1, 8, 5, 9});
    std::vector<Ref<Object>> FIELD(goldBars); // by place
    Ref<Object> FIELD(rayOrigin);             // where a marked hole enters its digit
    Ref<Object> FIELD(rotatingObj);           // the disc
    std::vector<Ref<Object>> FIELD(m_greenFeedbacks);
    std::vector<Ref<Object>> FIELD(m_redFeedbacks);
    bool FIELD(CanRetract, false); // the next release leaves the disc where it is
    Ref<SoundClip> FIELD(m_GoldPlateShift);

    TelephonePuzzleManager() : Puzzle({.hides = Buttons::Reset, .pausesUnder = cAnyCover}) {}

    float initialAngle = 0; // the angle of the disc at rest

    // For TeleDial
    bool addDial(int num); // whether that hole is at the stop
    void TakeBack();       // the last digit
    void checklastNumber();
    // For Dial
    void checkangle(int num);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { Clear(); }
    void ShowSolved() override;

    bool Enter(int num); // whether the gold bar has moved on
    bool CheckForCompletion();
    Routine ShowWrong();
    void Clear();
    void SetTextvalue(size_t place, int num);
    void ShowGoldBar(size_t place); // beyond the last place, all are hidden

    std::vector<int> mDialledNumbers;
};

} // namespace Quarrow::DQ::Puzzles::CH4::PZ2::TelephonePuzzle
