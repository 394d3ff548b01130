#include "TombDoor.h"

namespace com::quarrow::KH2::CH7::SC1::PZ2::Tomb_door_Puzzle {

COMPONENT(DoorStone)
COMPONENT(TombManager)
COMPONENT(TombDoorPuzzleManager)

constexpr int cLastY = 13;
constexpr size_t cGroup = 3;
constexpr float waitTimeForRedLight = 0.15f; // seconds

void DoorStone::OnPointerDown(PointerEvent&) { Game()->Tap(this); }

void DoorStone::Show(State state) {
    selected->SetActive(state == State::Selected);
    unPressed->SetActive(state == State::Matched);
}

bool DoorStone::Touches(const DoorStone& other) const {
    int across = std::abs(x - other.x), along = std::abs(y - other.y);
    return across <= 1 && (along <= 1 || along == cLastY) && across + along > 0;
}

void TombManager::LayOut() {
    selectedStonesList.clear();
    for (const Ref<DoorStone>& stone : allStonesList) {
        stone->Show(DoorStone::State::Free);
        stone->WrongSelection->SetActive(false);
    }
}

void TombManager::Skip() {
    for (const Ref<DoorStone>& stone : allStonesList)
        stone->Show(DoorStone::State::Matched);
}

void TombManager::Tap(Ref<DoorStone> stone) {
    if (!Game()->TakesInput())
        return;
    if (!std::ranges::count(selectedStonesList, stone))
        OnStone(stone);
    else if (Order() > 0 && selectedStonesList.back() == stone) {
        selectedStonesList.pop_back();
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
    return static_cast<size_t>(stone.stoneType) == Order() && (Order() == 0 || stone.Touches(*selectedStonesList.back()));
}

void TombManager::Select(Ref<DoorStone> stone) {
    selectedStonesList.push_back(stone);
    Puzzle::PlaySound(m_stoneSound);
    stone->Show(DoorStone::State::Selected);
    if (Order() > 0)
        return;
    Puzzle::PlaySound(m_stoneMatchSound);
    for (const Ref<DoorStone>& matched : selectedStonesList | std::views::reverse | std::views::take(cGroup))
        matched->Show(DoorStone::State::Matched);
}

void TombManager::CheckCondition() {
    if (selectedStonesList.size() == allStonesList.size())
        Game()->Completed();
}

Routine TombManager::Flash(Ref<DoorStone> stone) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    for (bool shown : {true, false, true}) {
        stone->WrongSelection->SetActive(shown);
        co_await Seconds(waitTimeForRedLight);
    }
    stone->WrongSelection->SetActive(false);
}

bool TombDoorPuzzleManager::SetUp() {
    if (!Board())
        return WrongData("it needs a TombManager below it");
    std::array<size_t, cGroup> kinds{};
    for (const Ref<DoorStone>& stone : Board()->allStonesList)
        kinds[static_cast<size_t>(stone->stoneType)]++;
    return (kinds[0] > 0 && kinds[0] == kinds[1] && kinds[1] == kinds[2]) ||
           WrongData("allStonesList needs equally many stones of each kind");
}

} // namespace com::quarrow::KH2::CH7::SC1::PZ2::Tomb_door_Puzzle
