#include "Dialogue.h"

#include "Interrogation.h"

namespace InterrogationPuzzle {

COMPONENT(DialogueManager, OnDialogueBlockerClicked, OnSelectEvidenceTriggerClicked, FinalizeDialogue, SelectEvidenceStatus)

static std::string GetLocalizedCharacterNames(const std::string& name) {
    static const std::map<std::string, int> cTextIds = {{"Mallory", 10286}, {"Mark", 10287}, {"Nora", 10288},
                                                        {"Lucas", 10289},   {"Owen", 10290}, {"Ben", 10291}};
    auto found = cTextIds.find(name);
    return found == cTextIds.end() ? name : LocaleString{found->second, name}.GetLocalized();
}

bool DialogueManager::SetUp() {
    for (const Dialogue& level : levelDialogue)
        if (level.dialogue.size() < 3 || std::ranges::any_of(level.dialogue, [](auto& list) { return list.dialogList.empty(); }))
            return Game()->WrongData("each level needs a statement and two replies, with at least a line each");
    return true;
}

void DialogueManager::InitializeDialogue() {
    mDialogueLevelIndex = 0;
    Begin(List::Statement);
}

const std::vector<DialogueSet>& DialogueManager::Lines() const {
    return levelDialogue[mDialogueLevelIndex].dialogue[static_cast<size_t>(mList)].dialogList;
}

void DialogueManager::Begin(List list) {
    mList = list;
    mDialogueIndex = 0;
    SetShown(tapToConitnue, LastLine() > 0);
    SetShown(selectEvidence, false);
    ChangeDialogue();
}

void DialogueManager::ChangeDialogue() {
    mStep = Step::Speech;
    mCurrentTextId = mDialogueIndex;
    const DialogueSet& line = Lines()[mCurrentTextId];
    Game()->charactersData->ShowSpeaker(line.Character, line.exprsn);
    UpdateLocalization();
    bool isLast = mCurrentTextId == LastLine();
    dialogueBlocker->SetActive(!isLast);
    TweensOf(dialogueText).Kill();
    dialogueText->_Color.a = isLast ? 1 : 0;
    if (!isLast) {
        Play(FadeTo(dialogueText, 1, 0.5f));
        mDialogueIndex++;
        return;
    }
    SetShown(tapToConitnue, false);
    Game()->Schedule(mList == List::Statement ? OfferEvidence() : EndReply());
}

void DialogueManager::UpdateLocalization() {
    const DialogueSet& line = Lines()[mCurrentTextId];
    dialogueText->_Text =
        GetLocalizedCharacterNames(line._CharacterDisplayName) + mConnectorText + line._LocaleDialog.GetLocalized();
}

void DialogueManager::OnDialogueBlockerClicked() {
    if (!Game()->TakesInput())
        return;
    if (mStep == Step::ReplyOver) {
        bool wasRight = mList == List::RightReply;
        mDialogueLevelIndex += wasRight;
        mList = List::Statement;
        if (wasRight)
            return Begin(List::Statement);
        FinalizeDialogue();
    }
    ChangeDialogue();
}

void DialogueManager::FinalizeDialogue() { mDialogueIndex = LastLine(); }

Routine DialogueManager::OfferEvidence() {
    Puzzle::Lock busy = Game()->Busy();
    SetShown(selectEvidence, true);
    co_await Seconds(0.5);
    OnSelectEvidenceTriggerClicked();
}

void DialogueManager::OnSelectEvidenceTriggerClicked() {
    if (Game()->IsSolved() || mList != List::Statement || mStep == Step::Choice)
        return;
    mStep = Step::Choice;
    Game()->_SearchBox->AfterDialogueCompleted();
}

Routine DialogueManager::EndReply() {
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(2);
    if (Game()->IsSolved())
        co_return;
    mStep = Step::ReplyOver;
    dialogueBlocker->SetActive(true);
    SetShown(tapToConitnue, true);
    SetShown(Game()->_SearchBox->_Blocker, false);
}

// The very last reply completes the puzzle with its first line.
void DialogueManager::ShowCorrectFeedbackDialogue() {
    Begin(List::RightReply);
    if (mDialogueLevelIndex + 1 < std::ssize(levelDialogue))
        return;
    dialogueBlocker->SetActive(false);
    SetShown(tapToConitnue, false);
    Game()->Completed();
}

} // namespace InterrogationPuzzle
