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
    std::string GetStringId() const override { return StringId("SAY."); }
    std::string GetOtherStringId() const override;

    std::string_view MainField() const override { return "storyText"; }
    bool EndsWithVisit() const override { return true; }
    void Act() override { TakeDialog(); } // it serves the next lines too
    void WriteAgain();                    // without showing it, so that the next line of a resumed story can extend it

protected:
    virtual void Begin(SayDialog& dialog, const std::string& text); // before the line is written
    virtual void End(const Ref<SayDialog>&) {}                      // however it ends
    std::string StringId(const std::string& prefix) const;

private:
    Routine Run() override;
    Ref<SayDialog> TakeDialog() const;
    std::string Words() const;
};

} // namespace Flow
