// The story's commands for animated figures. Without a figure they do nothing.
#include "App/Base/Namespaces.h"
#include "Flow/Command.h"

namespace Storyflow {

// Waiting ends with the first round, or when the figure is gone or has no animation left to complete.
class PlaySkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);
    std::string FIELD(animationName);
    float FIELD(timeScale, 1);
    bool FIELD(loop, false);
    bool FIELD(waitUntilFinished, true);

    void OnEnter() override {
        if (!skeletonAnimation)
            return Continue();
        skeletonAnimation->_Speed = timeScale;
        skeletonAnimation->Set(animationName, {.loop = loop});
        if (!waitUntilFinished || skeletonAnimation->Current() != animationName)
            return Continue();
        skeletonAnimation->_Completed.Listen(this, [done = Completion()](std::string) { done(); });
        mWatch = Every(0, [this] {
            if (!skeletonAnimation || skeletonAnimation->Current().empty())
                Continue();
        });
    }

    void OnContinue() override { OnStopExecuting(); }
    void OnStopExecuting() override {
        mWatch.Stop();
        if (skeletonAnimation)
            skeletonAnimation->_Completed.Forget(this);
    }

    RoutineTicket mWatch;
};
COMPONENT(PlaySkeletonAnim)

class ShowAttachmentSkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);
    std::string FIELD(slotName);
    bool FIELD(show, true);

    void OnEnter() override {
        if (skeletonAnimation)
            skeletonAnimation->ShowSlot(slotName, show);
        Continue();
    }
};
COMPONENT(ShowAttachmentSkeletonAnim)

class StopSkeletonAnim : public Flow::Command {
    Ref<Skeleton> FIELD(skeletonAnimation);

    void OnEnter() override {
        if (skeletonAnimation)
            skeletonAnimation->Clear();
        Continue();
    }
};
COMPONENT(StopSkeletonAnim)

} // namespace Storyflow
