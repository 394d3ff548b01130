#pragma once
// Two pages full of words, and a third page with the clue. The player taps a word on one of the two pages and the same word on
// the third, in either order: equal ones stay green and lower the number of those that are left, others turn black again. Solved
// when none is left. "Nicosia-SignaturePuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::ozc::nicosiasignaturepuzzle {

class NicosiaSignatureManager : public Puzzle {
public:
    Ref<Label> FIELD(_DifferenceText);
    int FIELD(_TotalCount, 8);          // pairs to find
    LocaleString FIELD(_LocaleText);    // contains {0} for how many are left
    Ref<Object> FIELD(_CluePageParent); // has a label for the clue, and is hidden in English
    LocaleString FIELD(_CluePageLocaleText);
    std::vector<Ref<SoundClip>> FIELD(_MinigameSound); // a word or a pair; a wrong pair

    // ---- Ten spots in two pictures, for scenes that have them ----
    std::vector<Ref<SpriteRenderer>> FIELD(greenCircleLeft);
    std::vector<Ref<SpriteRenderer>> FIELD(greenCircleRight);
    Ref<Label> FIELD(RemainingText);
    Ref<Label> FIELD(InteractionText);

    void CheckForCorrectSpots(int index); // -1 is none; every tenth number is the same spot
    void ResetPuzzle();
    void FinishPuzzle();
    void ResetRemainingCount() { mRemainingCount = _TotalCount; }

    // ---- For the pages ----
    Event<Color> OnPuzzleReset, OnPuzzleStarted; // the colour for all words that were chosen or matched
    Event<bool> OnBackButtonClick;               // whether the pages take taps

    NicosiaSignatureManager() : Puzzle({.id = "Nicosia-SignaturePuzzle"}) {}

    void UpdateDifferenceText(int decrementValue);
    void PlayMinigameSounds(int index) { PlaySound(EntryOf(_MinigameSound, index)); }

private:
    void Enabled() override { TellStory("DisableBlackOverlay_View04"); }
    void BaseDisabled() override { TellStory("EnableBlackOverlay_View04"); }
    bool SetUp() override { return _TotalCount > 0 || WrongData("_TotalCount is {}", _TotalCount); }
    void LayOut() override;
    void ShowTexts() override;
    void Ready() override;
    void Closed() override { OnBackButtonClick.Raise(false); }
    void ShowSolved() override;
    void Solved() override { HideBackButtonOfView(); }

    void SetInitialDifferenceText();
    void ShowRemainingCount();
    void ShowSpot(int spot, bool shown);
    void ShowLevelComplete();

    int mRemainingCount = 0;
    std::set<int> mFoundSpots;
};

// Takes the colour of a word, on pages whose letters keep their ink.
class WordMark : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(marker); // lies behind the word, whose size is added to its own
    Ref<Object> REQUIRED(tick);
    Ref<Object> REQUIRED(cross);
};

// The words that can be tapped are the links of the three texts; a link's id names its page: "Page1", "Page2" or "CluePage".
class NicosiaSignatureEntity : public Piece<NicosiaSignatureManager>, public PointerDownHandler {
public:
    Ref<Collider> FIELD(boxCollider);
    Ref<Label> REQUIRED(page1);
    Ref<Label> REQUIRED(page2);
    Ref<Label> REQUIRED(cluePage);
    Ref<WordMark> FIELD(wordMark); // a template. If there is none, the letters are coloured

    void Unchoose();

private:
    struct Word {
        int page, link; // by number
        auto operator<=>(const Word&) const = default;
    };

    void Created() override;
    void OnPointerDown(PointerEvent& event) override;

    void Choose(const Word& word);
    void Match();
    Routine RefusePair();

    Label& Page(int number) const { return *std::array{page1, page2, cluePage}[number]; }
    const TextLink& LinkOf(const Word& word) const { return Page(word.page).Layout().links[word.link]; }
    bool IsMatched(const std::string& text) const;
    void PaintAll(Color color);
    void Paint(const Word& word, Color color);
    void ShowMark(const Word& word, Color color);

    std::vector<Word> mChosen; // two at most
    std::vector<Word> mMatched;
    std::map<Word, Ref<WordMark>> mMarks;
};

} // namespace com::quarrow::ozc::nicosiasignaturepuzzle
