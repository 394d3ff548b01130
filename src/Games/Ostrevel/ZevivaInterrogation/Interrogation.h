#pragma once
// Five suspects make a statement, a line for each tap. Then the player brings the piece of evidence that contradicts it to the
// middle of a row, and searches it. Solved when every statement has been refuted. The board gives the id.
// "Zeviva-InterrogationPuzzleCh10Final" ends the game.
#include "Dialogue.h"
#include "Evidence.h"
#include "Games/Mechanics/SpriteTable.h"

namespace InterrogationPuzzle {

using SpriteData = SpriteRecord;

class InterrogationPuzzleDatabase : public DataAsset { // the ids are those of the items
public:
    std::vector<SpriteData> FIELD(_ColorSpritesData), FIELD(_GreySpritesData), FIELD(_GlowSpritesData);
};

class InterrogationPuzzleManager : public Puzzle {
public:
    std::string FIELD(_MiniGameID);
    Ref<DialogueManager> REQUIRED(_DialogueManager);
    Ref<CharactersData> REQUIRED(charactersData);
    Ref<EvidenceSearch> REQUIRED(_SearchBox);
    Ref<Scroll> REQUIRED(_Scroller);
    Ref<Scroll_BackGround> REQUIRED(_ScrollerBG);
    std::vector<Ref<InvestigationItem>> REQUIRED(_InvestigationItems); // the items in the order of the row
    std::vector<int> FIELD(_OutputSequence);                           // the right item of each level
    Ref<Label> FIELD(_ItemText);                                       // the name of the chosen one
    Ref<InterrogationPuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<SoundClip> FIELD(_IconSliding), FIELD(_ButtonClick), FIELD(_CorrectFeedback), FIELD(_WrongFeedback);
    LocaleString FIELD(_CorrectFeedbackText), FIELD(_WrongFeedbackText);

    InterrogationPuzzleManager();
    std::string pId() const override { return _MiniGameID; }

    bool TakesEvidence() const { return TakesInput() && _DialogueManager->ChoosesEvidence(); }
    bool IsRightItem() const;
    void MarkInvestigated() { Chosen()->_HasInvestigated = true; }

    void OnResnappingScroll();
    void ShowItems(bool choosable); // grey are those that can't be searched

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowTexts() override;
    void ShowSolved() override { _SearchBox->Initialize(); }
    void Solved() override;

    const Ref<InvestigationItem>& Chosen() const { return _InvestigationItems[_Scroller->SelectedIndex()]; }
    void ShowItemName();
};

} // namespace InterrogationPuzzle
