#pragma once
#include "App/Localization/LocaleString.h"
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
    void InitializeDialogue();
    void UpdateLocalization(); // writes the present line
    bool ChoosesEvidence() const { return mStep == Step::Choice; }

    void ShowWrongFeedbackDialogue() { Begin(List::WrongReply); }
    void ShowCorrectFeedbackDialogue();

    // ---- For the board's buttons ----
    void OnDialogueBlockerClicked();
    void OnSelectEvidenceTriggerClicked();
    void FinalizeDialogue(); // the next tap shows the last line
    void SelectEvidenceStatus(bool shown) { SetShown(selectEvidence, shown); }

private:
    enum class List { Statement, WrongReply, RightReply };
    enum class Step { Speech, Choice, ReplyOver };

    const std::vector<DialogueSet>& Lines() const;
    int LastLine() const { return static_cast<int>(Lines().size()) - 1; }
    void Begin(List list);
    void ChangeDialogue();
    Routine OfferEvidence();
    Routine EndReply();

    Step mStep = Step::Speech;
    List mList = List::Statement;
    int mDialogueLevelIndex = 0;
    int mDialogueIndex = 0; // the next line
    int mCurrentTextId = 0; // the present one
    SHOWN(ChoosesEvidence);
};

} // namespace InterrogationPuzzle
