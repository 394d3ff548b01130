#pragma once
// A generator with two meters, and fuses that start in the middle. A swipe moves a fuse by one step to a side, where its value
// counts for that side's meter. More than 33 volts set off an alarm. Solved when both show the same in the green zone.
// The board gives the id.
#include "Games/Mechanics/Swiped.h"

namespace Quarrow::KH2::Puzzles::CH3::SC1::PZ2::GeneratorFusePuzzle {

enum class Swipe { right, left, centre };

class GeneratorFuseManager;

// Sits on the needle of a meter.
class NeedlemanagerGenerator : public Piece<GeneratorFuseManager> {
public:
    int FIELD(m_angleTRotate, 0); // degrees for each volt
    Ref<SpriteRenderer> FIELD(m_RedBlink);
    Ref<Label> FIELD(VoltText);
    Ref<Object> FIELD(m_greenlight);
    Ref<Object> FIELD(m_redScreenLight);
    Ref<Object> FIELD(m_UiOverlay); // lies over the board during the first part of an alarm
    Ref<SoundClip> FIELD(m_NeedleSound), FIELD(m_highVoltageSound);

    int ValueToRotate = 0; // its volts
    SHOWN(ValueToRotate);

    Routine RotateWithFuse(bool isRight);
    void ChangeVolt(bool isRight); // the number alone, without the needle
    void CheckgreenLight(bool on) { SetShown(m_greenlight, on); }
    void SetInitState();
    void ResetNeedle();
    void SkipNeedle();

private:
    void Frame() override;
    Routine Alarm();
    Tween ChecKForBlink();
    void EndAlarm();
    void ShowVolts(int volts);

    int mShownVolts = 0; // counts towards its volts
    float mAngle = 0;    // the angle of the needle. It goes over the top, and not the shortest way
    bool mHasAlarm = false;
};

class FuseSwipe : public Piece<GeneratorFuseManager, Swiped<SwipeCounts::AtRelease, Component>> {
public:
    int FIELD(LeftNeedleValue, 0), FIELD(RightNeedlevalue, 0);    // its volts on either side
    std::vector<Ref<NeedlemanagerGenerator>> REQUIRED(M_needles); // the left and the right meter
    float FIELD(m_valueToMove, 1.8f);                             // the length of a step
    std::vector<Ref<Object>> FIELD(m_mathSymbols);                // the signs that show while it sits left, and right
    Ref<Object> FIELD(m_valueGlow);
    Vec2 FIELD(finalPos); // where a skip shows it

    Swipe CurrentSwipe() const { return mSwipe; }
    SHOWN(CurrentSwipe);
    void SetInitState();
    void ResetFuse();
    void SkipFuse();
    Routine CheckforSwipe(bool isSwipeRight);

private:
    bool Grip() override;
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;
    void LetGo(const PointerEvent& finger) override;
    void ShowSide(bool isRight, bool shown);

    Swipe mSwipe = Swipe::centre;
    Vec2 mStartPosition;
};

class GeneratorFuseManager : public Puzzle {
public:
    std::vector<Ref<FuseSwipe>> REQUIRED(m_Fuses);
    std::vector<Ref<NeedlemanagerGenerator>> REQUIRED(m_needles); // the left and the right meter
    Ref<SoundClip> FIELD(m_fuseSwipeSound), FIELD(m_electricHummingSound), FIELD(m_greenSound);

    GeneratorFuseManager() : Puzzle({.pausesUnder = cAnyCover}) {}

    int VoltsOf(bool isRight) const;
    void checkForCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Opened() override { sounds.Loop(m_electricHummingSound); }
    void ShowSolved() override;
};

} // namespace Quarrow::KH2::Puzzles::CH3::SC1::PZ2::GeneratorFusePuzzle
