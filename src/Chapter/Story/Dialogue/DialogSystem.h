#pragma once
#include "App/Base/Singleton.h"
#include "Flow/Block.h"
#include "Flow/Dialogue/Character.h"

namespace Storyflow::Extension {

struct DialogData {
    std::string characterName, DailogString;
    Flow::FacingDirection side; // the way the speaker faced
};

// The dialogue under way in a chapter: its lines so far, and where a skip leads.
class DialogSystem : public SceneSingleton<DialogSystem> {
public:
    bool mSkip = false; // it was skipped; puzzles clear it before a dialogue of their own

    void OnTriggerPointStart(Ref<Flow::Block> block, int endIndex); // an end index of -1: it can't be skipped
    void OnTriggerPointEnd() { mSkip = false; }
    void OnSkipTriggerPoint() { mSkip = true; }
    void SetDialogueIndex() { mList.clear(); } // forgets the earlier lines
    void PushHistory(const std::string& name, const std::string& text, Flow::FacingDirection side);

    bool CanSkip() const;
    void DoSkip();

    const std::vector<DialogData>& pDialogList() const { return mList; }
    int DialogCount() const { return static_cast<int>(mList.size()); }
    bool Skip() const { return mSkip; }

private:
    void InstanceCreated() override;

    std::vector<DialogData> mList;
    Ref<Flow::Block> mCurrentBlock; // until it ends
    int mTriggerPointEnd = -1;
};

} // namespace Storyflow::Extension
