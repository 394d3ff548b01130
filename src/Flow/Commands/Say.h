#pragma once
#include "Flow/Block.h"
#include "Flow/Dialogue/SayDialog.h"

namespace Flow {

// A line of dialogue: { "Say": "It's locked.", "character": "Story/Ana" }
class Say : public Command, public Localizable {
public:
    std::string FIELD(storyText);
    std::string FIELD(description);
    Ref<Character> FIELD(character);
    Ref<Sprite> FIELD(portrait);
    Ref<SayDialog> FIELD(setSayDialog);
    Ref<SoundClip> FIELD(voiceOverClip);
    bool FIELD(extendPrevious, false);
    bool FIELD(fadeWhenDone, true);
    bool FIELD(waitForClick, true);
    bool FIELD(stopVoiceover, true);
    bool FIELD(waitForVO, false);

    std::string GetStandardText() const override { return storyText; }
    void SetStandardText(const std::string& text) override { storyText = text; }
    std::string GetDescription() const override { return description; }
    std::string GetStringId() const override;
    std::string GetSummary() const override;

private:
    void OnEnter() override;
    void OnStopExecuting() override;

    Ref<SayDialog> mDialog; // of its last run
};

} // namespace Flow
