/*
 * Frames one line of dialogue. Begin holds back events, then hands the speaker to the portrait
 * display and the chat log, and the line to DialogSystem. End lets events through again and hides
 * the display. useNew decides in each step whether the command's own portrait and position count,
 * or the character on the stage.
 */
#include "Chapter/Story/Dialogue/SayEx.h"

#include "Chapter/Story/Dialogue/ChatLog.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"
#include "Flow/Dialogue/DialogInUse.h"
#include "Flow/Dialogue/Stage.h"
#include "Flow/EventDispatcher.h"
#include "Flow/Flowchart.h"

namespace Storyflow::Extension {

using Flow::FacingDirection;
using Flow::SayDialog;

COMPONENT(SayEx)

static bool IsStagePeopled() {
    Ref<Flow::Stage> stage = Flow::Stage::GetActiveStage();
    return stage && !stage->CharactersOnStage().empty();
}

// The HUD may have it, in place of the dialog.
static Ref<DialogCharacterDisplay> DisplayFor(const SayDialog& dialog) {
    Ref<DialogCharacterDisplay> own = dialog.Owner()->GetBelow<DialogCharacterDisplay>(true);
    return own ? own : Flow::DialogInUse<DialogCharacterDisplay>::Find();
}

void SayEx::Begin(SayDialog& dialog, const std::string& text) {
    Flow::EventDispatcher::Current().IgnoreEvents(true);
    dialog.SetCharacterImage(useNew ? nullptr : portrait);
    ShowSpeaker(dialog);
    TellDialogSystem(dialog, text);
}

void SayEx::End(const Ref<SayDialog>& dialog) {
    // Has to come before the return below, so that events flow again even if the dialog is gone or
    // the world is being cleared.
    Flow::EventDispatcher::Current().IgnoreEvents(false);
    if (World::Current().IsClearing() || !dialog)
        return;
    if (Ref<DialogCharacterDisplay> display = DisplayFor(*dialog))
        display->Hide();
}

void SayEx::ShowSpeaker(SayDialog& dialog) const {
    Ref<DialogCharacterDisplay> display = DisplayFor(dialog);
    if (display && useNew && portrait)
        display->SetCharacter(position, facing, portrait, character ? character->portraitsFace : FacingDirection::None);
    // The side comes from position or, without useNew, from where the character faces on a peopled
    // stage. If neither applies, the log isn't told and keeps its side.
    Ref<ChatLog> log = dialog.Owner()->GetBelow<ChatLog>(true);
    if (log && useNew)
        log->SwitchSide(position == DialogCharacterDisplay::Position::Left);
    else if (log && character && IsStagePeopled())
        log->SwitchSide(character->mState.facing == FacingDirection::Left);
}

void SayEx::TellDialogSystem(const SayDialog& dialog, const std::string& text) const {
    Ref<DialogSystem> system = DialogSystem::Instance();
    // A line without a speaker in sight isn't passed on: with useNew that means no portrait,
    // otherwise an empty stage.
    if (!system || (useNew ? !portrait : !IsStagePeopled()))
        return;
    // With enableChatHistory off, each line that gets here counts as a start, whatever its
    // dialogType.
    if (!dialog.enableChatHistory || dialogType == DialogTrigerPointType::DialogTrigerPointStart)
        system->OnTriggerPointStart(ParentBlock(), TriggerPointEndCommandIndex);
    else if (dialogType == DialogTrigerPointType::DialogTrigerPointEnd)
        system->OnTriggerPointEnd();
    system->PushHistory(character ? Flow::Substitutions::Current().Apply(character->nameText) : "", text, facing);
}

} // namespace Storyflow::Extension
