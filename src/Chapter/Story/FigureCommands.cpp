// The story's commands for animated figures. Without a figure they do nothing.
#include "App/Base/Namespaces.h"
#include "Flow/Command.h"

namespace Storyflow {

// Waiting ends with the first round, or when the figure is gone, hidden, or has no animation left to complete.
class PlaySkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);
    std::string FIELD(animationName);
    float FIELD(timeScale, 1);
    bool FIELD(loop, false);
    bool FIELD(waitUntilFinished, true);

    Routine Run() override {
        if (!skeletonAnimation)
            co_return;
        skeletonAnimation->_Speed = timeScale;
        skeletonAnimation->Set(animationName, {.loop = loop});
        if (!waitUntilFinished || skeletonAnimation->Current() != animationName)
            co_return;
        Called completed;
        AtTheEnd forget([this] {
            if (skeletonAnimation)
                skeletonAnimation->_Completed.Forget(this);
        });
        skeletonAnimation->_Completed.Listen(this, [completed](std::string) { completed(); });
        co_await Until([this, completed] {
            return completed.HasCome() || !skeletonAnimation || !skeletonAnimation->IsActive() ||
                   skeletonAnimation->Current().empty();
        });
    }
};
COMPONENT(PlaySkeletonAnim)

class ShowAttachmentSkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);
    std::string FIELD(slotName);
    bool FIELD(show, true);

    void Act() override {
        if (skeletonAnimation)
            skeletonAnimation->ShowSlot(slotName, show);
    }
};
COMPONENT(ShowAttachmentSkeletonAnim)

class StopSkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);

    void Act() override {
        if (skeletonAnimation)
            skeletonAnimation->Clear();
    }
};
COMPONENT(StopSkeletonAnim)

} // namespace Storyflow
