// The story's commands for animated figures. Without a figure they do nothing. If the player leaves while their block is running,
// he finds the figure as it was.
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
        Begin(0);
        if (!skeletonAnimation || !waitUntilFinished || skeletonAnimation->Current() != animationName)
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
    void Act() override {
        Begin(loop ? 0 : 1000);
        if (skeletonAnimation && !loop)
            skeletonAnimation->Clear(); // leaves it in its last pose. Its end may have started something, so it isn't told again
    }
    bool EndsWithVisit() const override { return true; }

    void Begin(float from) { // seconds into the animation
        if (!skeletonAnimation)
            return;
        skeletonAnimation->_Speed = timeScale;
        skeletonAnimation->Set(animationName, {.loop = loop, .from = from});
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
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(ShowAttachmentSkeletonAnim)

class StopSkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);

    void Act() override {
        if (skeletonAnimation)
            skeletonAnimation->Clear();
    }
    bool EndsWithVisit() const override { return true; }
};
COMPONENT(StopSkeletonAnim)

} // namespace Storyflow
