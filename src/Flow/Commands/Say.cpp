/*
 * Speaks one line in a SayDialog and waits until it is over. TakeDialog picks the dialog and makes
 * a special one the current one, Words prepares the text, and the dialog's own routine writes it.
 * Derived commands hook in through Begin and End.
 */
#include "Flow/Commands/Say.h"

#include "Engine/Base/Log.h"
#include "Flow/Dialogue/Turn.h"

namespace Flow {

COMPONENT(Say)
INTERFACE(Localizable)

Routine Say::Run() {
    Ref<SayDialog> dialog = TakeDialog();
    if (!dialog) {
        LogError("{}: the scene has no SayDialog for \"{}\"", Who(), storyText);
        co_return;
    }
    Turn turn(this, dialog);
    co_await turn.Begin();
    // The guards run in reverse order: first the line is withdrawn, then End is called, and the
    // turn is given back last.
    AtTheEnd end([this, dialog] { End(dialog); });
    const std::string text = Words();
    dialog->SetActive(true);
    dialog->SetCharacter(character);
    Guard(this, [&] { Begin(*dialog, text); });
    RoutineTicket line =
        dialog->Say(text, {!extendPrevious, waitForClick, fadeWhenDone, stopVoiceover, waitForVO, voiceOverClip});
    AtTheEnd withdraw([dialog, line] {
        // A line that ended by itself is left alone, so that its dialog can fade or stay as its
        // options say.
        if (line.IsRunning())
            dialog->Stop();
    });
    co_await line;
}

void Say::WriteAgain() {
    Ref<SayDialog> dialog = TakeDialog();
    if (Ref<Label> text = dialog ? dialog->storyText : nullptr)
        text->_Text = (extendPrevious ? text->_Text : "") + Words();
}

// A dialog of its own, or of its speaker, also serves the lines that follow.
Ref<SayDialog> Say::TakeDialog() const {
    if (Ref<SayDialog> own = setSayDialog ? setSayDialog : character ? character->setSayDialog : nullptr)
        SayDialog::SetActiveSayDialog(own);
    return SayDialog::GetSayDialog();
}

// Tags go first, so symbols inside a variable's value stay as they are, while variables in a tag's
// replacement are still filled in.
std::string Say::Words() const { return GetFlowchart()->SubstituteVariables(CustomTag::Replace(storyText)); }

void Say::Begin(SayDialog& dialog, const std::string&) { dialog.SetCharacterImage(portrait); }

// With the name that the player reads, in place of that of the character's object. It changes with the language.
std::string Say::GetOtherStringId() const {
    std::string id = GetStringId();
    // Relies on the id ending with the object's name: "SAY.x.7.Ana" loses 3 letters and, with the
    // name text "Anna", becomes "SAY.x.7.Anna".
    return character ? id.substr(0, id.size() - character->Owner()->Name().size()) + character->nameText : id;
}

std::string Say::StringId(const std::string& prefix) const {
    std::string id = prefix + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()) + ".";
    return character ? id + character->Owner()->Name() : id;
}

} // namespace Flow
