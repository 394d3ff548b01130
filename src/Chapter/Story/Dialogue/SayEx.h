#pragma once
#include "Chapter/Story/Dialogue/DialogCharacterDisplay.h"
#include "Flow/Commands/Say.h"

namespace Storyflow::Extension {

// Start: the first line of a dialogue. End: from this line on, DialogSystem::Skip() is false again.
enum class DialogTrigerPointType { DialogTrigerPointNone, DialogTrigerPointStart, DialogTrigerPointEnd };

// A chapter's line of dialogue, with a portrait on one side. The chat log keeps it. While it is shown, taps on the scene start
// nothing.
class SayEx : public Flow::Say {
public:
    DialogTrigerPointType FIELD(dialogType, DialogTrigerPointType::DialogTrigerPointNone);
    // If this line starts a dialogue: the command at which the block goes on when the player skips it. For -1, he can't.
    int FIELD(TriggerPointEndCommandIndex, -1);
    DialogCharacterDisplay::Position FIELD(position, DialogCharacterDisplay::Position::Left);
    Flow::FacingDirection FIELD(facing, Flow::FacingDirection::None);
    bool FIELD(useNew, true); // off: the speakers stand on the stage, and the portrait is the dialog's own image

    std::string GetStringId() const override { return StringId("SAYEx."); }

private:
    void Begin(Flow::SayDialog& dialog, const std::string& text) override;
    void End(const Ref<Flow::SayDialog>& dialog) override;
    void ShowSpeaker(Flow::SayDialog& dialog) const;
    void TellDialogSystem(const Flow::SayDialog& dialog, const std::string& text) const;
};

} // namespace Storyflow::Extension
