/*
 * Turns one drag on a number dial into a move and checks the row of moves so far against the
 * solution. A press picks the number, Grip starts the drag, Turn lets the dial go one way, and
 * MeetsStop passes direction and number to Enter. That adds the move to mMoves, and
 * ValidateSolution draws the row and then completes, waits for more, or schedules ResetDelay to
 * clear it. The spring back and that wait both hold a Busy lock, so no move comes in between.
 */
#include "FortWorthDial.h"

#include <charconv>

namespace com::quarrow::kh::fortworthdialpuzzle {

COMPONENT(NumberSlot)
COMPONENT(Dial)
COMPONENT(DialRotationManager, ResetPuzzle)

static constexpr float cWrongSeconds = 1;
static constexpr int cFirstFlippedSlot = 4; // the right end of the row: the picture of the left end, mirrored

// ---- A place in the row ----

void NumberSlot::InitNumSlot(Ref<Sprite> correct, Ref<Sprite> wrong, bool flip) {
    mCorrectSprite = correct;
    mIncorrectSprite = wrong;
    // Runs again at every reset. The flip is set and not taken back, since a slot keeps its index.
    if (numberSlotBG && flip)
        numberSlotBG->_FlipX = true;
    Show("", nullptr);
}

void NumberSlot::SetNumberSlotDisplay(int value, bool isCorrect) {
    Show(std::to_string(value), isCorrect ? mCorrectSprite : mIncorrectSprite);
}

void NumberSlot::Show(const std::string& number, Ref<Sprite> background) {
    SetText(numText, number);
    SetPicture(numberSlotBG, background);
}

// ---- The dial ----

void Dial::OnPointerDown(PointerEvent& event) {
    // from_chars leaves its target alone when the name is no number, so -1 stays and Grip refuses
    // the press.
    mPressedNumber = -1;
    for (const Ref<Collider>& pressed : CollidersAt(event.world, {m_NumberLayerMask})) {
        mPressedObject = pressed->Owner();
        const std::string& name = mPressedObject->Name();
        std::from_chars(name.data(), name.data() + name.size(), mPressedNumber);
        return;
    }
}

void Dial::ColorNumber(Color color) { SetColor(EntryOf(m_NumberLabels, mPressedNumber), color); }

bool Dial::Grip() {
    if (!Game()->TakesInput() || mPressedNumber < 0)
        return false;
    Puzzle::PlaySound(dialRotationSound);
    ColorNumber(m_HighlighedColor);
    mDirection = 0;
    mAhead = 0;
    Follow();
    return true;
}

void Dial::Turn(float degrees) {
    // The first turn that isn't 0 fixes the direction until the next Grip.
    if (mDirection == 0 && degrees != 0)
        mDirection = degrees > 0 ? 1 : -1;
    // Counts degrees along the chosen direction. With -1, a turn of -5 gives 5 and moves the dial
    // by -5; then +3 gives -3 and the dial waits; then -4 gives 1 and it moves by -1.
    mAhead += degrees * static_cast<float>(mDirection);
    if (mAhead > 0)
        SpringDial::Turn(std::exchange(mAhead, 0) * static_cast<float>(mDirection));
}

bool Dial::MeetsStop() {
    const LayerMask& stop = mDirection > 0 ? m_LeftPointerLayerMask : m_RightPointerLayerMask;
    if (CollidersAt(mPressedObject->Position(), {stop}).empty())
        return false;
    Schedule(ResetDial());
    Game()->Enter({mDirection, mPressedNumber});
    return true;
}

void Dial::LetGo(bool forced) {
    if (StopFollowing(forced))
        Schedule(ResetDial());
}

Routine Dial::ResetDial() {
    Puzzle::Lock busy = Game()->Busy();
    // Comes before the wait, because OnPointerDown overwrites mPressedNumber without asking
    // whether input is taken.
    ColorNumber({});
    co_await SpringBack();
}

// ---- The entry class ----

bool DialRotationManager::SetUp() {
    // ValidateSolution uses one index for mMoves, solnMoves and mSlots, so a longer solution would
    // run past the slots, and an empty one would fail at the first move.
    if (solnMoves.empty() || std::ssize(solnMoves) > numberSlotCount)
        return WrongData("solnMoves needs a move or more, and no more than the {} slots", numberSlotCount);
    for (int slot = 0; slot < numberSlotCount; slot++)
        mSlots.push_back(Spawn(numberSlotPrefab, numberDisplayGrid, {SlotPlace(slot), 0}));
    return true;
}

void DialRotationManager::LayOut() {
    dial->InitDial();
    InitPuzzle();
}

void DialRotationManager::Opened() {
    // Still running means the wrong row was on show when the puzzle was left. It is cleared now
    // instead of after the rest of the wait.
    if (!mReset.IsRunning())
        return;
    mReset.Stop();
    InitPuzzle();
}

void DialRotationManager::ShowSolved() {
    dial->InitDial();
    mMoves = solnMoves;
    // Draws the solution without sounds. As every move equals its counterpart, no reset is
    // scheduled.
    ValidateSolution(true);
}

void DialRotationManager::InitPuzzle() {
    mMoves.clear();
    for (int i = 0; const Ref<NumberSlot>& slot : mSlots) {
        // With five slots, 0 and 4 get the end pictures, 1 to 3 the middle ones, and 4 alone is
        // flipped.
        bool isEnd = i == 0 || i >= cFirstFlippedSlot;
        slot->InitNumSlot(isEnd ? correctEndNumSlot : correctMiddleNumSlot, isEnd ? incorrectEndNumSlot : incorrectMiddleNumSlot,
                          i >= cFirstFlippedSlot);
        i++;
    }
}

void DialRotationManager::Enter(SolnMove move) {
    mMoves.push_back(move);
    ValidateSolution(false);
}

// Each time, all moves are compared again, and the sound of each right one is played again.
void DialRotationManager::ValidateSolution(bool skipped) {
    for (size_t i = 0; i < mMoves.size(); i++) {
        // Direction and number must both match: the right number turned to the other stop is
        // wrong.
        bool isRight = mMoves[i] == solnMoves[i];
        mSlots[i]->SetNumberSlotDisplay(mMoves[i].numVal, isRight);
        if (!skipped)
            PlaySound(isRight ? correctFeedbackSound : wrongFeedbackSound);
        if (!isRight) {
            mReset = Schedule(ResetDelay());
            // Skips the length check below, so a wrong last move can't complete the puzzle.
            return;
        }
    }
    if (mMoves.size() == solnMoves.size())
        Completed();
}

Routine DialRotationManager::ResetDelay() {
    Lock busy = Busy();
    co_await Seconds(cWrongSeconds);
    InitPuzzle();
}

// The centre of a slot, for three middle slots between two ends. With widths 0.83 and 0.98, slots
// 0 to 4 lie at 0.415, 1.32, 2.3, 3.28 and 4.185.
float DialRotationManager::SlotPlace(int slot) const {
    if (slot == 0)
        return edgeNumberSlotsWidth / 2;
    if (slot >= cFirstFlippedSlot)
        return edgeNumberSlotsWidth * 1.5f + middleNumberSlotsWidth * 3;
    return edgeNumberSlotsWidth + middleNumberSlotsWidth * (static_cast<float>(slot) - 0.5f);
}

} // namespace com::quarrow::kh::fortworthdialpuzzle
