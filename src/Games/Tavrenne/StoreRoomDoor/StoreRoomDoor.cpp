/*
 * Turns swipes on four number bars into steps of their digits and gives each bar its digit of the
 * code as target; the stepping and judging lie in SteppingPuzzle.
 */
#include "StoreRoomDoor.h"

namespace com::quarrow::kh2::storeroompuzzle {

COMPONENT(SliderScript)
COMPONENT(Store_Room_Door_Manager)

static constexpr std::array cCode = {7, 2, 4, 9};
static constexpr float cShortestSwipe = 0.02f; // a part of the screen's width

int SliderScript::StepOf(const PointerEvent& finger) const {
    Ref<Camera> camera = Camera::Main();
    // A swipe to the left makes x smaller, so the sign is turned to make it a step forward.
    return -StepAlong(camera->ScreenToView(finger.screen).x - camera->ScreenToView(finger.pressed).x, cShortestSwipe);
}

void SliderScript::OnSwipe(int steps) { Game()->StepAndJudge(*this, Game()->DialRotateClip, steps); }

void SliderScript::ShowFace() {
    // Once the door is opening, the picture stays as it is.
    if (!Game()->IsOpening())
        Game()->ScrollBars[ScrollID]->Child(0)->GetBelow<SpriteRenderer>()->_Sprite = EntryOf(Game()->Numbers, Face());
}

bool Store_Room_Door_Manager::SetUp() {
    std::vector<Ref<SliderScript>> bars = Owner()->GetAllBelow<SliderScript>();
    std::vector<int> ids;
    for (const Ref<SliderScript>& bar : bars)
        ids.push_back(bar->ScrollID);
    if (!IsPermutation(ids, cCode.size()) || ScrollBars.size() < ids.size())
        return WrongData("needs four ScrollBars, with the ScrollIDs 0 to 3");
    // The target goes by ScrollID, not by the order in which the bars are found.
    for (const Ref<SliderScript>& bar : bars)
        Add(bar, {.target = cCode[bar->ScrollID]});
    return NeedsAllRight();
}

} // namespace com::quarrow::kh2::storeroompuzzle
