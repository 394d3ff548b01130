/*
 * Runs a selection puzzle whose whole progress is one ordered list, mSelectedStones. A tap goes
 * from the stone to TombManager::Tap, which takes back the last stone or lets OnStone judge a new
 * one, and then select it or flash its red light. The list's length tells which kind is due and
 * its last entry what the next stone must touch, so the order of the list matters. The game is
 * completed when the list is as long as allStonesList.
 */
#include "TombDoor.h"

namespace com::quarrow::KH2::CH7::SC1::PZ2::Tomb_door_Puzzle {

COMPONENT(DoorStone)
COMPONENT(TombManager)
COMPONENT(TombDoorPuzzleManager)

constexpr int cLastY = 13;
constexpr size_t cGroup = 3;
constexpr float cWaitTimeForRedLight = 0.15f; // seconds

void DoorStone::OnPointerDown(PointerEvent&) { Game()->Tap(this); }

void DoorStone::Show(State state) {
    SetShown(selected, state == State::Selected);
    SetShown(unPressed, state == State::Matched);
}

// Diagonal neighbours touch too. Places 0 and 13 differ by 13, which closes the ring, and a stone
// does not touch itself, as both distances are then 0.
bool DoorStone::Touches(const DoorStone& other) const {
    int across = std::abs(x - other.x), along = std::abs(y - other.y);
    return across <= 1 && (along <= 1 || along == cLastY) && across + along > 0;
}

// Changes only the looks; LayOut empties the selection.
void TombManager::ResetGame() {
    for (const Ref<DoorStone>& stone : allStonesList) {
        stone->Show(DoorStone::State::Free);
        SetShown(stone->WrongSelection, false);
    }
}

void TombManager::Skip() {
    for (const Ref<DoorStone>& stone : allStonesList)
        stone->Show(DoorStone::State::Matched);
}

void TombManager::Tap(Ref<DoorStone> stone) {
    if (!Game()->TakesInput())
        return;
    // With 4 stones selected Order() is 1, so the fourth can be taken back. With 3 or 6 it is 0,
    // and the last stone is locked.
    if (!std::ranges::count(mSelectedStones, stone))
        OnStone(stone);
    else if (Order() > 0 && mSelectedStones.back() == stone) {
        mSelectedStones.pop_back();
        stone->Show(DoorStone::State::Free);
    }
}

void TombManager::OnStone(Ref<DoorStone> stone) {
    if (!Fits(*stone)) {
        Puzzle::PlaySound(m_stoneStuckSound);
        Schedule(Flash(stone));
        return;
    }
    Select(stone);
    CheckCondition();
}

bool TombManager::Fits(const DoorStone& stone) const {
    // Order() is tested before back(), which must not be called on an empty list.
    return static_cast<size_t>(stone.stoneType) == Order() && (Order() == 0 || stone.Touches(*mSelectedStones.back()));
}

void TombManager::Select(Ref<DoorStone> stone) {
    mSelectedStones.push_back(stone);
    Puzzle::PlaySound(m_stoneSound);
    stone->Show(DoorStone::State::Selected);
    // The stone is already in the list, so 0 means that it was the third of its group.
    if (Order() > 0)
        return;
    Puzzle::PlaySound(m_stoneMatchSound);
    for (const Ref<DoorStone>& matched : mSelectedStones | std::views::reverse | std::views::take(cGroup))
        matched->Show(DoorStone::State::Matched);
}

void TombManager::CheckCondition() {
    if (mSelectedStones.size() == allStonesList.size())
        Game()->Completed();
}

Routine TombManager::Flash(Ref<DoorStone> stone) {
    // Held for the three waits, 0.45 seconds in all, so that no other tap is judged while the
    // light blinks.
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    for (bool shown : {true, false, true}) {
        SetShown(stone->WrongSelection, shown);
        co_await Seconds(cWaitTimeForRedLight);
    }
    SetShown(stone->WrongSelection, false);
}

bool TombDoorPuzzleManager::SetUp() {
    if (!Board())
        return WrongData("it needs a TombManager below it");
    std::vector<Ref<DoorStone>>& stones = Board()->allStonesList;
    // Must come before the count below and before play, since CheckCondition compares with the
    // size of this list and an inactive stone can't be tapped.
    std::erase_if(stones, [](const Ref<DoorStone>& stone) { return !stone->Owner()->IsActiveSelf(); });
    // With 14 stones, 14 / 3 gives 4 of each kind and the remainder 2 adds one to the first two
    // kinds: 5, 5 and 4.
    for (size_t kind = 0; kind < cGroup; kind++) // the last group may be unfinished
        if (std::ranges::count(stones, static_cast<StoneType>(kind), &DoorStone::stoneType) !=
            std::ssize(stones) / 3 + (kind < stones.size() % cGroup))
            return WrongData("allStonesList needs equally many stones of each kind");
    return true;
}

} // namespace com::quarrow::KH2::CH7::SC1::PZ2::Tomb_door_Puzzle
