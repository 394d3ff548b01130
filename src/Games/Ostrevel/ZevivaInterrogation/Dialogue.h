#pragma once
#include "App/Localization/LocaleString.h"
#include "Engine/Core/Time/Called.h"
#include "Suspects.h"

namespace InterrogationPuzzle {

class InterrogationPuzzleManager;

struct DialogueSet { // a line
    std::string FIELD(_CharacterDisplayName);
    LocaleString FIELD(_LocaleDialog);
    CharacternName FIELD(Character, CharacternName::MALLORY);
    CharacterExpression FIELD(exprsn, CharacterExpression::THINKING);
};

struct DialogueWithId {
    std::vector<DialogueSet> FIELD(dialogList);
};

struct Dialogue {                                // the dialogue of a level
    std::vector<DialogueWithId> FIELD(dialogue); // the statement, the reply to a wrong answer, the reply to the right one
};

// What the suspects say, a line for each tap. After a statement the player chooses evidence. After the reply to a wrong answer
// he hears the end of the statement again, and after that to the right one the next statement.
class DialogueManager : public Piece<InterrogationPuzzleManager> {
public:
    Ref<Label> REQUIRED(dialogueText);
    Ref<Object> REQUIRED(dialogueBlocker); // takes the taps that bring the next line
    Ref<Object> FIELD(tapToConitnue);      // tells the player to tap
    Ref<Object> FIELD(selectEvidence);     // asks for the evidence
    std::vector<Dialogue> FIELD(levelDialogue);
    std::string FIELD(mConnectorText, " : "); // stands between a speaker and his words

    bool SetUp();
    void InitializeDialogue(); // begins the first level
    int Level() const { return mLevel; }
    void UpdateLocalization(); // writes the present line
    bool ChoosesEvidence() const { return mChoosesEvidence; }
    void Answer(bool isRight); // to the evidence that the player has searched

    // ---- For the board's buttons ----
    void OnDialogueBlockerClicked();
    void OnSelectEvidenceTriggerClicked();
    void FinalizeDialogue() { mNextLine = LastLine(); } // the next tap shows the last line
    void SelectEvidenceStatus(bool shown) { SetShown(selectEvidence, shown); }

private:
    enum class List { Statement, WrongReply, RightReply };

    const std::vector<DialogueSet>& Lines() const;
    int LastLine() const { return static_cast<int>(Lines().size()) - 1; }
    Routine MakeStatement(bool onlyItsEnd);
    Routine Reply(bool isRight);
    Routine Speak(List list, bool onlyItsEnd); // ends when the last line is shown
    Routine NextTap();
    void ShowLine(int index);

    int mLevel = 0;
    List mList = List::Statement;
    int mLine = 0; // the present one
    int mNextLine = 0;
    Called mTapped;
    bool mChoosesEvidence = false; // until the next line
    RoutineTicket mTalk;           // MakeStatement or Reply
    SHOWN(ChoosesEvidence);
};

} // namespace InterrogationPuzzle
