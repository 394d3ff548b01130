/*
 * Tells to which group a component belongs and keeps one clock for each group id, made with its
 * defaults when the id is first asked for.
 */
#include "Engine/Core/Time/Group.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Scheduler.h"
#include "Engine/Core/Time/Tweens.h"

namespace Engine {

COMPONENT(Group)

int64_t GroupOf(const Component* component) {
    Ref<Object> root = component->Owner()->Board();
    return root ? root->Id() : 0;
}

GroupClock& GroupClock::Of(int64_t group) { return World::Current().Part<std::unordered_map<int64_t, GroupClock>>()[group]; }

bool Component::IsGroupHeld() const { return GroupClock::Of(GroupOf(this)).held; }

void Component::HoldGroup(bool held) {
    int64_t group = GroupOf(this);
    if (GroupClock::Of(group).held == held)
        return;
    // While this runs, the clock still has its old flag. The scheduler is told after the change.
    World::Current().Part<Engine::Tweens>().CountTime(group);
    GroupClock::Of(group).held = held;
    Scheduler::Current().Hold(group, held);
}

} // namespace Engine
