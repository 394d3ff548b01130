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
    dialog->SetCharacterImage(portrait);
    std::string text = GetFlowchart()->SubstituteVariables(CustomTag::Replace(storyText));
    dialog->Say(text, {!extendPrevious, waitForClick, fadeWhenDone, stopVoiceover, waitForVO, voiceOverClip, this}, Completion());
}

void Say::OnStopExecuting() {
    if (mDialog)
        mDialog->Withdraw(this);
}

std::string Say::GetStringId() const {
    std::string id = "SAY." + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()) + ".";
    return character ? id + character->nameText : id;
}

std::string Say::GetSummary() const { return (character ? character->nameText + ": " : "") + "\"" + storyText + "\""; }

} // namespace Flow
