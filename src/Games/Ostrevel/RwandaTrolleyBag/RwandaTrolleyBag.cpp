/*
 * Rolls the wheels of a lock by swipes. A drag records its distance, and letting go starts Roll,
 * which steps the wheel, redraws its digits and has the manager judge the lock. A wheel stores
 * just its number of steps; its digits are worked out from that and their starting numbers.
 */
#include "RwandaTrolleyBag.h"

namespace com::quarrow::ozc::trolleybaglockpuzzle {

DATA_ASSET(RwandaPuzzleDatabase)
COMPONENT(TrolleyBagLockPuzzleNumber)
COMPONENT(TrolleyBagLockPuzzleStrip, ColliderStatus)
COMPONENT(TrolleyBagLockPuzzleManager)

static constexpr int cWheels = 4;
static constexpr float cShortestSwipe = 0.5f;

void TrolleyBagLockPuzzleNumber::Show(int number) { SetPicture(Picture(), Game()->GetSpriteFromList(_StirpType, number)); }

// ---- A wheel ----

void TrolleyBagLockPuzzleStrip::OnDrag(PointerEvent& event) { mDistanceFromStartToEnd = event.pressedBoard.y - event.board.y; }

// The distance is 0 until the first drag, so a tap before that does nothing.
void TrolleyBagLockPuzzleStrip::OnPointerUp(PointerEvent& event) {
    if (!event.forced && Game()->TakesInput() && std::abs(mDistanceFromStartToEnd) >= cShortestSwipe)
        Schedule(Roll());
}

Routine TrolleyBagLockPuzzleStrip::Roll() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(0.1f);
    // A downward swipe has a positive distance and takes one step back; an upward one takes one
    // step on.
    Step(mDistanceFromStartToEnd > 0 ? -1 : 1);
    ShowFace();
    Puzzle::PlaySound(Game()->_RotatingSound);
    Game()->CheckForWinningCondition();
}

void TrolleyBagLockPuzzleStrip::ShowFace() {
    // The digits move together: with Face() at 3, one that started at 8 shows (8 + 3) % 10 = 1.
    for (const Ref<TrolleyBagLockPuzzleNumber>& number : numberHolder)
        number->Show(number->NumberAfter(Face()));
}

bool TrolleyBagLockPuzzleStrip::IsRight() const {
    // Compares every digit of the wheel, whereas StepsToAnswer goes by the first one.
    return std::ranges::all_of(numberHolder, [this](const Ref<TrolleyBagLockPuzzleNumber>& number) {
        return number->NumberAfter(Face()) == number->_AnswerCode;
    });
}

void TrolleyBagLockPuzzleStrip::SetFinalState() {
    for (const Ref<TrolleyBagLockPuzzleNumber>& number : numberHolder)
        number->Show(number->_AnswerCode);
}

void TrolleyBagLockPuzzleStrip::ColliderStatus(bool on) { SetTouchable(myCollider, on); }

int TrolleyBagLockPuzzleStrip::StepsToAnswer() const {
    // Adding 10 keeps the difference from going below 0: from 7 to the answer 2 it is (2 - 7 + 10)
    // % 10 = 5 steps. A wheel without digits gives -1.
    return numberHolder.empty() ? -1 : (numberHolder[0]->_AnswerCode - numberHolder[0]->_NumberShown + 10) % 10;
}

// ---- The lock ----

bool TrolleyBagLockPuzzleManager::SetUp() {
    for (const Ref<TrolleyBagLockPuzzleStrip>& strip : stripList)
        Add(strip, {.target = strip->StepsToAnswer(), .collider = strip->myCollider});
    return NeedsRight(cWheels);
}

Ref<Sprite> TrolleyBagLockPuzzleManager::GetSpriteFromList(RwandaStripType face, int number) const {
    using enum RwandaStripType;
    // The ending belongs to the table, so 3 in the middle is looked up as "3_c".
    auto [table, ending] = face == Top      ? std::pair(&RwandaPuzzleDatabase::_TopSpriteData, "_b")
                           : face == Middle ? std::pair(&RwandaPuzzleDatabase::_MiddleSpriteData, "_c")
                                            : std::pair(&RwandaPuzzleDatabase::_BottomSpriteData, "_d");
    return Games::GetSpriteFromList(_PuzzleDatabase, table, std::to_string(number) + ending);
}

} // namespace com::quarrow::ozc::trolleybaglockpuzzle
