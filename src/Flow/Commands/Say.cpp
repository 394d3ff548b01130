#include "Flow/Commands/Say.h"

#include "Engine/Base/Log.h"

namespace Flow {

COMPONENT(Say)
INTERFACE(Localizable)

Routine Say::Run() {
    Ref<SayDialog> dialog = Dialog();
    if (!dialog) {
        LogError("{}: the scene has no SayDialog for \"{}\"", Who(), storyText);
        co_return;
    }
    dialog->SetCharacter(character);
    AtTheEnd withdraw([this, dialog] {
        if (dialog)
            dialog->Withdraw(this);
    });
    Called read;
    Speak(dialog, Words(), {!extendPrevious, waitForClick, fadeWhenDone, stopVoiceover, waitForVO, voiceOverClip, this, read});
    co_await Until([dialog, read] { return !dialog || read.HasCome(); });
}

void Say::WriteAgain() {
    Ref<SayDialog> dialog = Dialog();
    if (Ref<Label> text = dialog ? dialog->storyText : nullptr)
        text->_Text = (extendPrevious ? text->_Text : "") + Words();
}

Ref<SayDialog> Say::Dialog() const {
    return SayDialog::GetSayDialog(setSayDialog ? setSayDialog : character ? character->setSayDialog : nullptr);
}

std::string Say::Words() const { return GetFlowchart()->SubstituteVariables(CustomTag::Replace(storyText)); }

void Say::Speak(Ref<SayDialog> dialog, const std::string& text, SayOptions options) {
    dialog->SetCharacterImage(portrait);
    dialog->Say(text, std::move(options));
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
