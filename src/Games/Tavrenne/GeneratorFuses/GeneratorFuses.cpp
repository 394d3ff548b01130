/*
 * Turns swipes on fuses into readings on two meters and checks whether they balance. A swipe moves
 * a fuse and records its side, then has the one meter concerned turn its needle. That meter asks
 * the manager for the sum of the fuses on its side, so a swipe leads to a fresh sum and not to a
 * correction of the old one. Once the needle stands still, the manager compares both meters, and
 * the meter starts its alarm if it is too high.
 */
#include "GeneratorFuses.h"

namespace Quarrow::KH2::Puzzles::CH3::SC1::PZ2::GeneratorFusePuzzle {

COMPONENT(NeedlemanagerGenerator, ChangeVolt, CheckgreenLight)
COMPONENT(FuseSwipe)
COMPONENT(GeneratorFuseManager)

static constexpr int cLowestGreen = 26, cHighestGreen = 33;

// ---- A fuse ----

bool FuseSwipe::Grip() { return Game()->TakesInput(); }

int FuseSwipe::StepOf(const PointerEvent& finger) const { return StepAlong(finger.board.x - finger.pressedBoard.x, 0.5f); }

void FuseSwipe::OnSwipe(int steps) {
    // A fuse that already sits on that side can go no further, so the swipe is ignored.
    if (mSwipe != (steps > 0 ? Swipe::right : Swipe::left))
        Schedule(CheckforSwipe(steps > 0));
}

void FuseSwipe::LetGo(const PointerEvent& finger) {
    // The sound follows the finger and not the fuse, so it also plays for a swipe that moves
    // nothing.
    if (Distance(finger.board, finger.pressedBoard) > 0.1f)
        Puzzle::PlaySound(Game()->m_fuseSwipeSound);
}

// Slides from the middle to a side, or from the other side back to the middle.
Routine FuseSwipe::CheckforSwipe(bool isSwipeRight) {
    // Held until the needle has turned, since the routine awaits that too. An alarm is scheduled
    // on its own and takes its own lock.
    Puzzle::Lock busy = Game()->Busy();
    const bool returns = mSwipe != Swipe::centre;
    // From the middle, a swipe to the left concerns the left meter. A fuse on the right that is
    // swiped left concerns the right one, which loses its volts.
    const bool isRightMeter = returns ? !isSwipeRight : isSwipeRight; // a fuse that returns changes the meter that it leaves
    if (returns)
        ShowSide(isRightMeter, false);
    // Must be set before RotateWithFuse, because VoltsOf adds up the fuses by their current side.
    mSwipe = returns ? Swipe::centre : isSwipeRight ? Swipe::right : Swipe::left;
    float way = isSwipeRight ? m_valueToMove : -m_valueToMove;
    co_await Play(LocalMoveXTo(Owner(), Owner()->LocalPosition().x + way, 0.5f));
    if (!returns)
        ShowSide(isRightMeter, true);
    co_await M_needles[isRightMeter]->RotateWithFuse(isRightMeter);
}

void FuseSwipe::ShowSide(bool isRight, bool shown) {
    if (static_cast<size_t>(isRight) < m_mathSymbols.size())
        SetShown(m_mathSymbols[isRight], shown);
    SetShown(m_valueGlow, shown);
}

void FuseSwipe::SetInitState() {
    mSwipe = Swipe::centre;
    mStartPosition = Owner()->LocalPosition();
}

void FuseSwipe::ResetFuse() {
    ShowSide(false, false);
    ShowSide(true, false);
}

void FuseSwipe::SkipFuse() {
    Owner()->SetLocalPosition(finalPos);
    ShowSide(false, finalPos.x < mStartPosition.x);
    ShowSide(true, finalPos.x > mStartPosition.x);
    // ShowSide sets the glow as well. For a fuse on the left, the second call above has just put
    // it out, so it is lit last.
    SetShown(m_valueGlow, true);
}

// ---- A meter ----

// 34 volts stand a little further on, clear of the green zone.
static int VoltsOnTheDial(int volts) { return volts == 34 ? 36 : std::clamp(volts, 0, 60); }

Routine NeedlemanagerGenerator::RotateWithFuse(bool isRight) {
    ChangeVolt(isRight);
    Puzzle::PlaySound(m_NeedleSound);
    // The needle turns by the difference between two dial angles. With m_angleTRotate at -3, going
    // from 17 to 34 volts means from -51 to -108, a turn of -57. Above 60 volts the needle stays
    // at the end while the number still shows the true sum.
    float before = std::exchange(mAngle, m_angleTRotate * VoltsOnTheDial(ValueToRotate));
    co_await Play(LocalTurnTo(Owner(), mAngle - before, 0.5f, {}, Turn::Relative));
    Game()->checkForCompletion();
    // mHasAlarm keeps a second alarm from starting while one is blinking.
    if (ValueToRotate > cHighestGreen && !mHasAlarm)
        Schedule(Alarm());
}

void NeedlemanagerGenerator::ChangeVolt(bool isRight) { ValueToRotate = Game()->VoltsOf(isRight); }

// The number counts by one in each frame, and by more in a long one, so that it keeps up with the needle.
void NeedlemanagerGenerator::Frame() {
    // The number of usual frames that fit into this one, at least 1. At a usual rate of 60, a
    // frame of 0.1 seconds allows 6 volts. The clamp below stops the count at its goal, upwards
    // and downwards.
    const int most = std::max(RoundToInt(World::Current().FrameTime() * World::cUsualFrameRate), 1);
    if (!IsGroupHeld() && mShownVolts != ValueToRotate)
        ShowVolts(mShownVolts + std::clamp(ValueToRotate - mShownVolts, -most, most));
}

void NeedlemanagerGenerator::ShowVolts(int volts) {
    mShownVolts = volts;
    SetText(VoltText, volts);
}

// The board is locked for two cycles. Then the lamp blinks on until the player has brought the meter down.
Routine NeedlemanagerGenerator::Alarm() {
    mHasAlarm = true;
    Puzzle::PlaySound(m_highVoltageSound);
    SetShown(m_redScreenLight, true);
    SetShown(m_RedBlink, true);
    {
        Puzzle::Lock busy = Game()->Busy();
        SetShown(m_UiOverlay, true);
        for (int timesOfBlinking = 0; timesOfBlinking < 2; timesOfBlinking++)
            co_await Play(ChecKForBlink());
        SetShown(m_UiOverlay, false);
    }
    // The volts are looked at between blinks, so the alarm can outlast the player's correction by
    // up to one blink of 1.2 seconds.
    while (ValueToRotate > cHighestGreen)
        co_await Play(ChecKForBlink());
    EndAlarm();
}

// Ends at alpha 0, so that one blink can follow another without a jump.
Tween NeedlemanagerGenerator::ChecKForBlink() {
    Sequence blink;
    for (float alpha : {0.5f, 0.0f, 0.5f, 0.0f})
        blink.Append(FadeTo(m_RedBlink, alpha, 0.3f));
    return blink;
}

// Hides the overlay too, as a reset or a skip can come during the locked part.
void NeedlemanagerGenerator::EndAlarm() {
    mHasAlarm = false;
    ShowAll({m_redScreenLight, m_UiOverlay}, false);
    SetShown(m_RedBlink, false);
}

void NeedlemanagerGenerator::SetInitState() {
    mHasAlarm = false;
    // Brings the angle into -180 to 180, so 270 becomes -90. The next turn is measured from here.
    mAngle = std::remainder(Owner()->LocalAngle(), 360.0f);
    ValueToRotate = 0;
    ShowVolts(0);
}

void NeedlemanagerGenerator::ResetNeedle() {
    EndAlarm();
    // Comes before SetInitState, which reads this angle into mAngle.
    Owner()->SetLocalAngle(0);
    CheckgreenLight(false);
    SetInitState();
}

void NeedlemanagerGenerator::SkipNeedle() {
    EndAlarm();
    Owner()->SetLocalAngle(-90);
    ValueToRotate = 30;
    // Sets the shown number together with the volts, so Frame has nothing left to count.
    ShowVolts(30);
    CheckgreenLight(true);
}

// ---- The generator ----

bool GeneratorFuseManager::SetUp() {
    for (const Ref<FuseSwipe>& fuse : m_Fuses)
        if (fuse->M_needles.size() < 2)
            return WrongData("{} needs two M_needles", fuse->Who());
    return m_needles.size() >= 2 || WrongData("needs two m_needles");
}

void GeneratorFuseManager::LayOut() {
    std::ranges::for_each(m_Fuses, &FuseSwipe::SetInitState);
    std::ranges::for_each(m_needles, &NeedlemanagerGenerator::SetInitState);
}

void GeneratorFuseManager::ShowReset() {
    std::ranges::for_each(m_Fuses, &FuseSwipe::ResetFuse);
    std::ranges::for_each(m_needles, &NeedlemanagerGenerator::ResetNeedle);
}

void GeneratorFuseManager::ShowSolved() {
    for (const Ref<FuseSwipe>& fuse : m_Fuses)
        fuse->SkipFuse();
    for (const Ref<NeedlemanagerGenerator>& needle : m_needles)
        needle->SkipNeedle();
}

// A fuse in the middle counts for neither side. One with 10 on the left and 17 on the right gives
// 17 to the right meter while it sits there, and nothing to the left.
int GeneratorFuseManager::VoltsOf(bool isRight) const {
    int volts = 0;
    for (const Ref<FuseSwipe>& fuse : m_Fuses)
        if (fuse->CurrentSwipe() == (isRight ? Swipe::right : Swipe::left))
            volts += isRight ? fuse->RightNeedlevalue : fuse->LeftNeedleValue;
    return volts;
}

void GeneratorFuseManager::checkForCompletion() {
    int left = m_needles[0]->ValueToRotate, right = m_needles[1]->ValueToRotate;
    // Both ends of the zone count: 26 and 26 solve it, 25 and 25 do not, nor do 28 and 30.
    if (left != right || left < cLowestGreen || left > cHighestGreen)
        return;
    PlaySound(m_greenSound);
    for (const Ref<NeedlemanagerGenerator>& needle : m_needles)
        needle->CheckgreenLight(true);
    Completed();
}

} // namespace Quarrow::KH2::Puzzles::CH3::SC1::PZ2::GeneratorFusePuzzle
