#include "Flow/Commands/Say.h"

namespace Flow {

COMPONENT(Say)
INTERFACE(Localizable)

void Say::OnEnter() {
    Ref<SayDialog> dialog = setSayDialog ? setSayDialog : character ? character->setSayDialog : Ref<SayDialog>();
    if (dialog)
        SayDialog::SetActiveSayDialog(dialog);
    else
        dialog = SayDialog::GetSayDialog();
    if (!dialog)
        return Continue();
    mDialog = dialog;
    dialog->SetCharacter(character);
    Speak(dialog, GetFlowchart()->SubstituteVariables(CustomTag::Replace(storyText)),
          {!extendPrevious, waitForClick, fadeWhenDone, stopVoiceover, waitForVO, voiceOverClip, this});
}

void Say::Speak(Ref<SayDialog> dialog, const std::string& text, SayOptions options) {
    dialog->SetCharacterImage(portrait);
    dialog->Say(text, std::move(options), Completion());
}

void Say::SkipTo(int commandIndex) {
    OnStopExecuting();
    Continue(commandIndex);
}

void Say::OnStopExecuting() {
    if (mDialog)
        mDialog->Withdraw(this);
}

// With the name that the player reads, in place of that of the character's object. It changes with the language.
std::string Say::GetOtherStringId() const {
    std::string id = GetStringId();
    return character ? id.substr(0, id.size() - character->Owner()->Name().size()) + character->nameText : id;
}

std::string Say::StringId(const std::string& prefix) const {
    std::string id = prefix + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()) + ".";
    return character ? id + character->Owner()->Name() : id;
}

} // namespace Flow
