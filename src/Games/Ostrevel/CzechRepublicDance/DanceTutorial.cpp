/*
 * Keeps the practice entities and their starting places, and moves the current one towards the
 * destination. Derived classes choose the steps through mStep and what follows each arrival.
 */
#include "DanceTutorial.h"

namespace Games {

INTERFACE(DanceTutorial)

bool DanceTutorial::SetUp() {
    // mStarts gets one place per entity in the same order, which PutBack relies on.
    for (const Ref<DanceEntity>& entity : _MovingObjectsGO) {
        entity->SetData(entity->_EntityIndex, {});
        entity->isForTutorial = true;
        mStarts.push_back(entity->Owner()->LocalPosition());
    }
    return true;
}

void DanceTutorial::SetLocaleText(const std::string& heading, const std::string& red, const std::string& purple,
                                  const std::string& yellow) {
    SetText(_TutorialHeading, heading);
    SetText(_TutorialMiddleText, fmt::format("{}", fmt::join(InOrder(red, purple, yellow), "<br>")));
}

void DanceTutorial::ResetTutorial() {
    mTween.Kill();
    // Goes from last to first, which leaves mStep at 0.
    for (mStep = _MovingObjectsGO.size(); mStep > 0;)
        PutBack(--mStep);
}

void DanceTutorial::PutBack(size_t step) {
    _MovingObjectsGO[step]->Owner()->SetLocalPosition(mStarts[step]);
    _MovingObjectsGO[step]->ResetEntity();
}

void DanceTutorial::MoveToDestination(std::function<void()> arrived) {
    // By speed, so 10 units at 5 a second take 2 seconds.
    mTween = Play(LocalMoveTo(CurrentEntity()->Owner(), _DestinationTransform->LocalPosition(), mTweenTime,
                              {.ease = Ease::Linear, .bySpeed = true, .complete = std::move(arrived)}));
}

} // namespace Games
