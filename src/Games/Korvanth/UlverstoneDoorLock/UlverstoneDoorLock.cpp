/*
 * Moves lamps between circles by quarter turns and lights a circle when its lamps belong to it. A
 * slot is a fixed direction and doesn't turn with the circle, so the lists of lamps have to change
 * with each turn. An outer circle shifts the lamps in its own list, while the main circle takes
 * one lamp from each outer circle and hands it to another. Both routines hold the busy lock while
 * they run and end in the manager's check.
 */
#include "UlverstoneDoorLock.h"

#include "Games/Mechanics/CarryRound.h"

namespace Quarrow::Puzzles::Ulverstone_DoorLockPuzzle {

COMPONENT(SubChildEntity)
COMPONENT(CircleEntity)
COMPONENT(MainCircleEntity)
COMPONENT(UlverstonePuzzleManager)

constexpr std::array cSlots = {0, 1, 2, 3};
constexpr float cSeconds = 0.25f;

// ---- A lamp ----

void SubChildEntity::MoveTo(Ref<Object> circle) {
    Ref<Object> carrier = _SubChildParentTransform ? _SubChildParentTransform : Owner()->Parent();
    carrier->SetParent(circle);
    // Set after the change of parent, so that the size is relative to the new circle.
    carrier->SetScale(1);
}

// ---- An outer circle ----

void CircleEntity::LayOut() {
    // The first call saves the lamps as content lists them. Later calls find the saved list filled
    // and restore from it.
    if (mInitialSubCircles.empty())
        mInitialSubCircles = _SubChildEntities;
    _SubChildEntities = mInitialSubCircles;
}

void CircleEntity::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine CircleEntity::Turn() {
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(Game()->_EntityRotateClip);
    // Slots count clockwise and the default turn is -90, so the lamp from slot 0 belongs in slot 1
    // afterwards.
    CarryRound(_SubChildEntities, cSlots);
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + mRotateValue[2], cSeconds));
    Game()->UpdateCircleEntitiesValidSubChilds();
}

bool CircleEntity::IsHavingAllValidSubChilds() const {
    return std::ranges::all_of(_SubChildEntities,
                               [this](const Ref<SubChildEntity>& lamp) { return lamp->_FinalCircleEntityId == _EntityId; });
}

void CircleEntity::ShowWhetherValid() {
    bool valid = IsHavingAllValidSubChilds();
    SetShown(_CircleLitGO, valid);
    for (const Ref<SubChildEntity>& lamp : _SubChildEntities)
        SetShown(lamp->_LitGO, valid);
}

// ---- The main circle ----

void MainCircleEntity::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Turn());
}

Routine MainCircleEntity::Turn() {
    Puzzle::Lock busy = Game()->Busy();
    std::vector<Ref<SubChildEntity>> connected;
    // Circle 0 gives its lamp of slot 0, circle 1 that of slot 1, and so on. The same index serves
    // for the circle and the slot.
    for (int slot : cSlots)
        connected.push_back(_CircleEntities[slot]->_SubChildEntities[slot]);
    CarryRound(connected, cSlots);
    // The lamps hang on the main circle while it turns, so that they are carried along. Their new
    // circles get them after the motion, as parent and in the list. In between, the lists still
    // name the old lamps, which is why the lock has to last until the end.
    for (const Ref<SubChildEntity>& lamp : connected)
        lamp->MoveTo(Owner());
    Puzzle::PlaySound(Game()->_EntityRotateClip);
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + mRotateValue[2], cSeconds));
    for (int slot : cSlots) {
        connected[slot]->MoveTo(_CircleEntities[slot]->Owner());
        _CircleEntities[slot]->_SubChildEntities[slot] = connected[slot];
    }
    Game()->UpdateCircleEntitiesValidSubChilds();
}

// ---- The lock ----

bool UlverstonePuzzleManager::SetUp() {
    // The turns index the circles and lamps by slot without a check, so the sizes are settled
    // here.
    if (_AllCircleEntites.size() != cSlots.size() || _MainCircleEntity->_CircleEntities.size() != cSlots.size())
        return WrongData("_AllCircleEntites and _CircleEntities need four circles each");
    for (const Ref<CircleEntity>& circle : _AllCircleEntites)
        if (circle->_SubChildEntities.size() != cSlots.size())
            return WrongData("{} needs four lamps", circle->Owner()->Name());
    return true;
}

void UlverstonePuzzleManager::UpdateCircleEntitiesValidSubChilds() {
    // Runs before the early return, because a circle has to light up or go dark even while the
    // lock is unsolved.
    std::ranges::for_each(_AllCircleEntites, &CircleEntity::ShowWhetherValid);
    if (!std::ranges::all_of(_AllCircleEntites, &CircleEntity::IsHavingAllValidSubChilds))
        return;
    SetShown(_MainCircleEntity->_MainCircleGO, true);
    Completed();
}

} // namespace Quarrow::Puzzles::Ulverstone_DoorLockPuzzle
