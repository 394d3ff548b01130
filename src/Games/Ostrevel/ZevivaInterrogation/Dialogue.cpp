/*
 * One talk runs at a time, held in mTalk: MakeStatement speaks and then offers the evidence,
 * Answer replaces it with Reply, and Reply goes on into the next MakeStatement. Speak shows a line
 * and waits in NextTap until a click on the blocker fires mTapped. mLevel and mList choose the
 * lines, and mLine lets UpdateLocalization write the present one again.
 */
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
    // Lines takes a list by its number, 0 to 2, and an empty list would give -1 as its last line.
    for (const Dialogue& level : levelDialogue)
        if (level.dialogue.size() < 3 || std::ranges::any_of(level.dialogue, [](auto& list) { return list.dialogList.empty(); }))
            return Game()->WrongData("each level needs a statement and two replies, with at least a line each");
    return true;
}

// ---- A level ----

void DialogueManager::InitializeDialogue() {
    mLevel = 0;
    mTalk = Game()->Schedule(MakeStatement(false));
}

Routine DialogueManager::MakeStatement(bool onlyItsEnd) {
    co_await Speak(List::Statement, onlyItsEnd);
    Puzzle::Lock busy = Game()->Busy();
    SetShown(selectEvidence, true);
    co_await Seconds(0.5);
    OnSelectEvidenceTriggerClicked();
}

void DialogueManager::OnSelectEvidenceTriggerClicked() {
    // The routine and a board button both come here; the flag lets only the first of them offer
    // the evidence.
    if (Game()->IsSolved() || mList != List::Statement || mChoosesEvidence)
        return;
    mChoosesEvidence = true;
    Game()->_SearchBox->AfterDialogueCompleted();
}

void DialogueManager::Answer(bool isRight) {
    mTalk.Stop(); // a button of the board can offer the evidence before the statement has ended
    mTalk = Game()->Schedule(Reply(isRight));
    if (isRight && mLevel + 1 == std::ssize(levelDialogue)) {
        mTalk.Stop(); // the first line of the very last reply is the end
        Game()->Completed();
    }
}

Routine DialogueManager::Reply(bool isRight) {
    co_await Speak(isRight ? List::RightReply : List::WrongReply, false);
    {
        Puzzle::Lock busy = Game()->Busy();
        co_await Seconds(2);
    }
    SetShown(Game()->_SearchBox->_Blocker, false);
    co_await NextTap();
    // A wrong answer adds 0, so the same level's statement returns, cut to its last line.
    mLevel += isRight;
    co_await MakeStatement(!isRight);
}

// ---- The lines ----

const std::vector<DialogueSet>& DialogueManager::Lines() const {
    return levelDialogue[mLevel].dialogue[static_cast<size_t>(mList)].dialogList;
}

Routine DialogueManager::Speak(List list, bool onlyItsEnd) {
    mList = list;
    ShowAll({selectEvidence, dialogueBlocker, tapToConitnue}, false); // a single line asks for no tap
    // Of three lines, 0 and 1 wait for a tap each and 2 ends the routine; onlyItsEnd begins at 2.
    // mNextLine is a member, so FinalizeDialogue can move it during a wait.
    for (mNextLine = onlyItsEnd ? LastLine() : 0; mNextLine < LastLine();) {
        ShowLine(mNextLine++);
        co_await NextTap();
    }
    ShowLine(LastLine());
}

void DialogueManager::ShowLine(int index) {
    mChoosesEvidence = false;
    mLine = index;
    Game()->charactersData->ShowSpeaker(Lines()[index].Character, Lines()[index].exprsn);
    UpdateLocalization();
    // A fade left from the line before would go on changing the alpha that is set here.
    TweensOf(dialogueText).Kill();
    dialogueText->_Color.a = index == LastLine() ? 1 : 0;
    if (index != LastLine())
        Play(FadeTo(dialogueText, 1, 0.5f));
}

void DialogueManager::UpdateLocalization() {
    const DialogueSet& line = Lines()[mLine];
    dialogueText->_Text =
        GetLocalizedCharacterNames(line._CharacterDisplayName) + mConnectorText + line._LocaleDialog.GetLocalized();
}

Routine DialogueManager::NextTap() {
    std::vector parts = {dialogueBlocker, tapToConitnue};
    ShowAll(parts, true);
    // Hides the parts also when Answer stops the routine during the wait.
    AtTheEnd hide([parts] { ShowAll(parts, false); });
    mTapped = {};
    co_await mTapped;
}

void DialogueManager::OnDialogueBlockerClicked() {
    if (Game()->TakesInput())
        mTapped();
}

} // namespace InterrogationPuzzle
