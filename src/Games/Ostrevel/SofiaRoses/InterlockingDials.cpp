/*
 * Turns a pressed dial by a quarter with the loose parts that lie on it, then checks whether the
 * puzzle is solved. Which parts those are is measured anew from their positions at each press.
 */
#include "InterlockingDials.h"

namespace Games {

INTERFACE(DialPart)
INTERFACE(InterlockingDial)

void InterlockingDial::Created() {
    if (!myCollider)
        myCollider = Owner()->GetBelow<CircleCollider>(true);
}

bool InterlockingDial::Reaches(const DialPart& part) const {
    constexpr float cRounding = 0.001f; // each turn moves a part by a rounding error: one on the rim would be left behind
    return Distance(part.Owner()->BoardPosition(), Owner()->BoardPosition()) <= myCollider->Radius() + cRounding;
}

// A part within reach of two dials counts for both, so it has to fit each of them that is asked.
bool InterlockingDial::HasOnlyItsOwn(const std::vector<Ref<DialPart>>& parts) const {
    return std::ranges::all_of(parts, [this](const Ref<DialPart>& part) { return part->_MyCircleID == myID || !Reaches(*part); });
}

void InterlockingDial::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Rotate());
}

Routine InterlockingDial::Rotate() {
    // Held until the routine ends, over both the turn and the check.
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(tapSound);
    Puzzle::PlaySound(dialRotateSound);
    std::vector<Ref<DialPart>> carried;
    std::ranges::copy_if(circlePartList, std::back_inserter(carried),
                         [this](const Ref<DialPart>& part) { return part && Reaches(*part); });
    for (const Ref<DialPart>& part : carried)
        part->Owner()->SetParent(Owner());
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() - 90, 1, {.ease = Ease::Linear}));
    for (const Ref<DialPart>& part : carried) {
        part->Owner()->SetParent(circlePartParent);
        part->Owner()->SetScale(1);
    }
    Game()->OnMouseUpCheckForWinningCondition();
}

// Set here whatever the subclass passes: in mid-turn, the carried parts still hang below the dial.
InterlockingDials::InterlockingDials(PuzzleRules rules) : Puzzle(std::move(rules)) { mRules.resetsWhileBusy = false; }

void InterlockingDials::OnMouseUpCheckForWinningCondition() {
    for (const Ref<InterlockingDial>& dial : dials)
        if (dial->myID != 0 && !dial->HasOnlyItsOwn(circlePartList))
            return;
    // Only a solved puzzle gets this far. Without their colliders, the dials take no more presses.
    for (const Ref<InterlockingDial>& dial : dials) {
        if (Ref<Sprite> icon = IconOf(dial->myID); icon && dial->spriteRenderer)
            dial->spriteRenderer->_Sprite = icon;
        dial->myCollider->SetEnabled(false);
    }
    for (const Ref<DialPart>& part : circlePartList)
        if (Ref<Sprite> glow = part->glowID != 0 ? GlowOf(part->glowID) : nullptr; glow && part->spriteRenderer)
            part->spriteRenderer->_Sprite = glow;
    Completed();
}

} // namespace Games
