#include "Chapter/Story/Dialogue/DialogSystem.h"

#include "App/Base/GameMessageKeys.h"
#include "Flow/Commands/Say.h"
#include "Flow/Dialogue/Turn.h"

namespace Storyflow::Extension {

COMPONENT(DialogSystem, DoSkip)

void DialogSystem::InstanceCreated() {
    Flow::BlockSignals::Current().ended.Listen(this, [this](Ref<Flow::Block> block) {
        if (block == mCurrentBlock)
            mCurrentBlock = nullptr;
    });
}

void DialogSystem::OnTriggerPointStart(Ref<Flow::Block> block, int endIndex) {
    mCurrentBlock = block;
    mTriggerPointEnd = endIndex;
    mSkip = false;
    SetDialogueIndex();
}

void DialogSystem::PushHistory(const std::string& name, const std::string& text, Flow::FacingDirection side) {
    mList.push_back({name, text, side});
    Post(key_ui_dialog_history_added, DialogCount() - 1);
}

// The player can only skip forwards, or commands would run twice, and only during a line, or another command would be cut off.
bool DialogSystem::CanSkip() const {
    Ref<Flow::Say> line = mCurrentBlock ? mCurrentBlock->ActiveCommand().As<Flow::Say>() : nullptr;
    return Flow::Turn::IsOf(line) && line->CommandIndex() < mTriggerPointEnd;
}

// The block jumps without ending, so that another block that has called it keeps waiting.
void DialogSystem::DoSkip() {
    if (!CanSkip())
        return;
    OnSkipTriggerPoint();
    mCurrentBlock->SkipTo(mTriggerPointEnd);
}

} // namespace Storyflow::Extension
