#include "Chapter/Story/Dialogue/DialogSystem.h"

#include "App/Base/GameMessageKeys.h"
#include "Flow/Commands/Say.h"

namespace Storyflow::Extension {

COMPONENT(DialogSystem, DoSkip)

void DialogSystem::InstanceCreated() {
    Flow::BlockSignals::Current().ended.Listen(this, [this](Ref<Flow::Block> block) {
        if (block == mCurrentblock)
            mCurrentblock = nullptr;
    });
}

void DialogSystem::OnTriggerPointStart(Ref<Flow::Block> block, int endIndex) {
    mCurrentblock = block;
    mTriggerPointEnd = endIndex;
    mSkip = false;
    SetDialogueIndex();
}

void DialogSystem::PushHistory(const std::string& name, const std::string& text, Flow::FacingDirection side) {
    mList.push_back({name, text, side});
    Post(key_ui_dialog_history_added, DialogCount() - 1);
}

// Only forwards, and only from a line: anything else would run commands twice or cut one off.
bool DialogSystem::CanSkip() const {
    Ref<Flow::Say> line = mCurrentblock ? mCurrentblock->ActiveCommand().As<Flow::Say>() : nullptr;
    return line && line->CommandIndex() < mTriggerPointEnd;
}

// The block isn't ended on the way, so whoever has called it goes on waiting.
void DialogSystem::DoSkip() {
    if (!CanSkip())
        return;
    OnSkipTriggerPoint();
    mCurrentblock->ActiveCommand().As<Flow::Say>()->SkipTo(mTriggerPointEnd);
}

} // namespace Storyflow::Extension
