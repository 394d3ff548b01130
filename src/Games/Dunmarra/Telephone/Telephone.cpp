/*
 * Turns drags on the holes of a dial into digits and compares the entered number with
 * RequiredNumbers. Grip starts a drag, MeetsStop looks for the stop during it, and LetGo ends it.
 * TeleDial enters its digit through addDial while the hole is held and has checklastNumber judge
 * on release; Dial does both through checkangle on release. Both ways pass through Enter, which
 * keeps mDialledNumbers, the texts and the gold bar in step.
 */
#include "Telephone.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ2::TelephonePuzzle {

COMPONENT(TeleDial)
COMPONENT(Dial)
COMPONENT(TelephonePuzzleManager)

static constexpr float cWrongSeconds = 1;
static constexpr float cZeroMinValue = 25;

// ---- A hole of the disc ----

Ref<Object> FingerHole::Disc() const { return parentObj ? parentObj : Game()->rotatingObj; }
float FingerHole::RestAngle() const { return Game()->initialAngle; }

bool FingerHole::Grip() {
    if (!Game()->TakesInput())
        return false;
    Follow();
    return true;
}

Routine FingerHole::TurnBack() {
    Puzzle::Lock busy = Game()->Busy();
    co_await SpringBack();
}

// ---- The finger-stop controller ----

void TeleDial::Created() {
    if (NumberIdentity == 0)
        minValue = cZeroMinValue;
}

bool TeleDial::Grip() {
    if (!FingerHole::Grip())
        return false;
    // These belong to a single drag. If mHasDialled stayed true, the next drag would not enter its
    // digit.
    mHasDialled = mIsZeroBlocked = mIsBlockerOff = false;
    Puzzle::PlaySound(m_DialSound);
    SetShown(m_GlowFeedback, true);
    return true;
}

bool TeleDial::MeetsStop() {
    // Comes first because it may set mIsZeroBlocked, which keeps the digit out. addDial is then
    // asked on each call until it succeeds, so a hole held at the stop enters its digit once.
    bool isStopped = checkForStoppage();
    if (!mIsZeroBlocked && !mHasDialled)
        mHasDialled = Game()->addDial(NumberIdentity);
    return isStopped;
}

static bool Covers(const Ref<Collider>& hole, const Ref<Object>& point) {
    return hole && point && hole->Contains(point->Position());
}

bool TeleDial::checkForStoppage() {
    Ref<Collider> hole = Get<Collider>();
    // When the hole covers both points, temp2 wins, as it is tested last. Both come before the
    // BlockRay test, so a change counts in the same call.
    if (NumberIdentity == 0 && Covers(hole, temp1))
        mIsBlockerOff = true;
    if (NumberIdentity == 0 && Covers(hole, temp2))
        mIsBlockerOff = false;
    if (Covers(hole, rayPos)) {
        StandAt(MinimumAngle[2]);
        return true;
    }
    // The blocker looks at m_zeroDial whichever hole is dragged, but only a drag of the zero hole
    // sets mIsZeroBlocked.
    bool isBlocked = !mIsBlockerOff && Covers(m_zeroDial, BlockRay);
    mIsZeroBlocked = isBlocked && NumberIdentity == 0;
    return isBlocked;
}

void TeleDial::LetGo(bool forced) {
    StopFollowing(forced);
    SetShown(m_GlowFeedback, false);
    // Must come before checklastNumber, so that a digit from a forced release isn't judged.
    if (forced && mHasDialled)
        Game()->TakeBack();
    // The flag is used up by one release, which also goes without the check of the number.
    if (std::exchange(Game()->CanRetract, false))
        return;
    retract();
    Game()->checklastNumber();
}

void TeleDial::retract() {
    // With a minValue of 25, a turn of 24 degrees snaps back without sound or glide, and one of 25
    // springs back.
    if (mIsZeroBlocked || std::abs(Way()) < minValue)
        return Disc()->SetLocalAngle(RestAngle());
    Puzzle::PlaySound(m_RetractSound);
    Schedule(TurnBack());
}

// ---- The angle controller ----

// The disc also stops when it is turned the wrong way.
bool Dial::MeetsStop() {
    // Way() is negative on the way to the stop. With a rest angle of 0 and a stop at -90, the hole
    // is there once Way() is -90 or less.
    mIsAtStop = -Way() >= WrapAngle(RestAngle() - MinimumAngle[2]);
    if (mIsAtStop)
        StandAt(MinimumAngle[2]);
    return mIsAtStop || Way() > 0;
}

void Dial::LetGo(bool forced) {
    StopFollowing(forced);
    Schedule(TurnBack());
    if (std::exchange(mIsAtStop, false) && !forced)
        Game()->checkangle(NumberIdentity);
}

// ---- The entry class ----

bool TelephonePuzzleManager::SetUp() {
    if (RequiredNumbers.empty() || !AreIndexes(RequiredNumbers, 10))
        return WrongData("RequiredNumbers needs a digit or more");
    for (const Ref<FingerHole>& hole : Owner()->GetAllBelow<FingerHole>())
        if (hole->Disc())
            initialAngle = hole->Disc()->LocalAngle();
    return true;
}

// At first, content says what the texts and bars show.
void TelephonePuzzleManager::LayOut() {
    if (!mDialledNumbers.empty())
        Clear();
}

void TelephonePuzzleManager::ShowSolved() {
    ShowAll(m_redFeedbacks, false);
    // With the required number filled in, CheckForCompletion below must match, so it lights the
    // green lamps and calls Completed as after play.
    mDialledNumbers = RequiredNumbers;
    for (size_t i = 0; i < RequiredNumbers.size(); i++)
        SetTextvalue(i, RequiredNumbers[i]);
    // SetUp refuses an empty RequiredNumbers, so the subtraction can't wrap around.
    ShowGoldBar(RequiredNumbers.size() - 1);
    CheckForCompletion();
    rotatingObj->SetLocalAngle(initialAngle);
}

bool TelephonePuzzleManager::addDial(int num) {
    // The hole is recognised by a Dial with the same digit, on an object tagged "Player", whose
    // collider lies at rayOrigin. Without a rayOrigin no digit is entered this way.
    bool isAtStop = rayOrigin && std::ranges::any_of(CollidersAt(rayOrigin->Position()), [&](const Ref<Collider>& hole) {
                        Ref<Dial> mark = hole->Get<Dial>();
                        return mark && hole->Owner()->Tag() == "Player" && mark->NumberIdentity == num;
                    });
    if (isAtStop)
        Enter(num);
    return isAtStop;
}

void TelephonePuzzleManager::TakeBack() {
    mDialledNumbers.pop_back();
    // The size is now the place of the digit taken back: after 3 digits it is 2, so the third text
    // goes to 0 and the third bar shows.
    SetTextvalue(mDialledNumbers.size(), 0);
    ShowGoldBar(mDialledNumbers.size());
}

void TelephonePuzzleManager::checklastNumber() {
    if (mDialledNumbers.size() < RequiredNumbers.size())
        return;
    ShowGoldBar(goldBars.size());
    if (!CheckForCompletion())
        Schedule(ShowWrong());
}

void TelephonePuzzleManager::checkangle(int num) {
    if (Enter(num))
        PlaySound(m_GoldPlateShift);
    // A wrong number is cleared at once here, without the red lamps that checklastNumber brings
    // up.
    if (mDialledNumbers.size() < RequiredNumbers.size() || CheckForCompletion())
        return;
    Clear();
    PlaySound(m_GoldPlateShift);
}

bool TelephonePuzzleManager::Enter(int num) {
    // Before push_back the size is the place of this digit, after it that of the next. With four
    // bars, the third digit moves the bar to index 3; the fourth leaves it there and gives false.
    SetTextvalue(mDialledNumbers.size(), num);
    mDialledNumbers.push_back(num);
    bool moves = mDialledNumbers.size() < goldBars.size();
    if (moves)
        ShowGoldBar(mDialledNumbers.size());
    return moves;
}

bool TelephonePuzzleManager::CheckForCompletion() {
    if (mDialledNumbers != RequiredNumbers)
        return false;
    ShowAll(m_greenFeedbacks, true);
    Completed();
    return true;
}

Routine TelephonePuzzleManager::ShowWrong() {
    Lock busy = Busy();
    ShowAll(m_redFeedbacks, true);
    co_await Seconds(cWrongSeconds);
    ShowAll(m_redFeedbacks, false);
    Clear();
}

void TelephonePuzzleManager::Clear() {
    mDialledNumbers.clear();
    for (size_t i = 0; i < Texts.size(); i++)
        SetTextvalue(i, 0);
    ShowGoldBar(0);
}

void TelephonePuzzleManager::SetTextvalue(size_t place, int num) {
    if (place < Texts.size() && Texts[place])
        Texts[place]->_Text = std::to_string(num);
}

void TelephonePuzzleManager::ShowGoldBar(size_t place) { ShowOnly(goldBars, static_cast<int>(place)); }

} // namespace Quarrow::DQ::Puzzles::CH4::PZ2::TelephonePuzzle
