/*
 * Lets the player pair words on two pages with equal words on a clue page. The entity turns a tap
 * into a Word, keeps the chosen and the matched ones and colours them, while the manager counts
 * the pairs that are left and completes at zero. The manager reaches the entity through events
 * raised in LayOut, Ready and Closed, so the entity has to be listening by then. The spot methods
 * at the end keep a count of their own, in mFoundSpots.
 */
#include "NicosiaSignatures.h"

#include "App/Localization/LocalizationTable.h"

namespace com::quarrow::ozc::nicosiasignaturepuzzle {

COMPONENT(WordMark)
COMPONENT(NicosiaSignatureEntity)
COMPONENT(NicosiaSignatureManager, CheckForCorrectSpots, ResetPuzzle, FinishPuzzle, ResetRemainingCount)

constexpr Color cBlack = {0, 0, 0}, cGreen = {0, 1, 0}, cRed = {1, 0, 0};
constexpr int cSpots = 10;

// ---- The pages ----

void NicosiaSignatureEntity::Created() {
    Game()->OnPuzzleStarted.Listen(this, [this](Color color) {
        PaintAll(color);
        if (mChosen.size() == 2) // they don't match, and the second one tells so
            Paint(mChosen[1], cRed);
    });
    Game()->OnPuzzleReset.Listen(this, [this](Color color) {
        // Painting comes before clearing, because PaintAll finds the words through these two
        // lists.
        PaintAll(color);
        mMatched.clear();
        mChosen.clear();
    });
    Game()->OnBackButtonClick.Listen(this, [this](bool isOpen) { SetTouchable(boxCollider, isOpen); });
}

void NicosiaSignatureEntity::OnPointerDown(PointerEvent& event) {
    if (!Game()->TakesInput())
        return;
    // The test for a negative link comes first, as LinkOf uses the number as an index. Matched
    // words are skipped by their text, so a found word is dead wherever else it occurs.
    for (int page = 0; page < 3; page++)
        if (Word word = {page, Page(page).LinkAt(event.world)}; word.link >= 0 && !IsMatched(LinkOf(word).text))
            return Choose(word);
}

bool NicosiaSignatureEntity::IsMatched(const std::string& text) const {
    return std::ranges::any_of(mMatched, [&](const Word& word) { return LinkOf(word).text == text; });
}

// A pair needs exactly one word from the clue page, and equal texts. Tapping the same word twice
// is therefore refused too: both taps come from the same kind of page.
void NicosiaSignatureEntity::Choose(const Word& word) {
    mChosen.push_back(word);
    auto isClue = [this](const Word& chosen) { return LinkOf(chosen).id == "CluePage"; };
    if (mChosen.size() == 1) {
        Paint(word, cGreen);
        Game()->PlayMinigameSounds(0);
    } else if (isClue(mChosen[0]) != isClue(word) && LinkOf(mChosen[0]).text == LinkOf(word).text) {
        Match();
    } else {
        Paint(word, cRed);
        Schedule(RefusePair());
    }
}

void NicosiaSignatureEntity::Match() {
    std::vector<Word> pair = std::exchange(mChosen, {});
    // The words must be in mMatched before they are painted, since ShowMark looks there to decide
    // on the tick.
    mMatched.insert(mMatched.end(), pair.begin(), pair.end());
    for (const Word& word : pair)
        Paint(word, cGreen);
    Game()->PlayMinigameSounds(0);
    Game()->UpdateDifferenceText(1);
}

Routine NicosiaSignatureEntity::RefusePair() {
    Puzzle::Lock busy = Game()->Busy();
    Game()->PlayMinigameSounds(1);
    co_await Seconds(0.5);
    Unchoose();
}

// Takes the words out of mChosen as it blackens them, so a second call does nothing. That matters
// when ShowSolved calls this while RefusePair is still waiting.
void NicosiaSignatureEntity::Unchoose() {
    for (const Word& word : std::exchange(mChosen, {}))
        Paint(word, cBlack);
}

void NicosiaSignatureEntity::PaintAll(Color color) {
    for (const std::vector<Word>& words : {mMatched, mChosen})
        for (const Word& word : words)
            Paint(word, color);
}

void NicosiaSignatureEntity::Paint(const Word& word, Color color) {
    if (wordMark)
        ShowMark(word, color);
    else
        Page(word.page).Layout().SetColor(LinkOf(word), color);
}

// The mark is made at the word's first painting and kept in mMarks for later ones. Black hides it
// instead of colouring it.
void NicosiaSignatureEntity::ShowMark(const Word& word, Color color) {
    Ref<WordMark>& mark = mMarks[word];
    if (!mark) {
        const TextLink& link = LinkOf(word);
        Box box = cNowhere;
        // A link with first 10 and count 4 covers characters 10 to 13. The box grows around their
        // cells, so a link broken over two lines gets one box around both parts.
        for (const Glyph& glyph : Page(word.page).Layout().glyphs)
            if (glyph.character >= link.first && glyph.character < link.first + link.count)
                box = box.Around(glyph.cell.min).Around(glyph.cell.max);
        mark = Spawn(wordMark, Page(word.page).Owner(), box.Centre());
        mark->marker->_Size += box.Size();
    }
    mark->Owner()->SetActive(color != cBlack);
    mark->marker->_Color = color;
    // The tick depends on mMatched and not on the colour: a first choice is green as well, but has
    // no tick yet.
    mark->tick->SetActive(std::ranges::count(mMatched, word) > 0);
    mark->cross->SetActive(color == cRed);
}

// ---- The count ----

void NicosiaSignatureManager::LayOut() {
    SetInitialDifferenceText();
    OnPuzzleReset.Raise(cBlack);
}

void NicosiaSignatureManager::Ready() {
    OnPuzzleStarted.Raise(cGreen);
    OnBackButtonClick.Raise(true);
}

void NicosiaSignatureManager::SetInitialDifferenceText() {
    ResetRemainingCount();
    ShowRemainingCount();
}

void NicosiaSignatureManager::ShowRemainingCount() { SetText(_DifferenceText, _LocaleText.Format(mRemainingCount)); }

void NicosiaSignatureManager::UpdateDifferenceText(int decrementValue) {
    // Stops at 0, so that a step larger than the rest, such as 3 with 2 left, still meets the test
    // for zero below.
    mRemainingCount = std::max(mRemainingCount - decrementValue, 0);
    ShowRemainingCount();
    if (mRemainingCount == 0)
        Completed();
}

// The clue page itself is written in English.
void NicosiaSignatureManager::ShowTexts() {
    bool isForeign = LocalizationTable::Instance()->ActiveLanguage != SystemLanguage::English;
    SetShown(_CluePageParent, isForeign);
    if (isForeign && _CluePageParent)
        SetText(_CluePageParent->GetBelow<Label>(), _CluePageLocaleText.GetLocalized());
    ShowRemainingCount();
}

void NicosiaSignatureManager::ShowSolved() {
    // Without this a word chosen just before would keep its green or red in the solved view.
    for (const Ref<NicosiaSignatureEntity>& pages : Owner()->GetAllBelow<NicosiaSignatureEntity>())
        pages->Unchoose();
    mRemainingCount = 0;
    ShowRemainingCount();
}

// ---- The spots ----

void NicosiaSignatureManager::CheckForCorrectSpots(int index) {
    // 3 and 13 both mean spot 3, and the second of them ends here because insert finds it already
    // present. Negative numbers must be turned away first, as % would keep their sign.
    if (index < 0 || !mFoundSpots.insert(index % cSpots).second)
        return;
    ShowSpot(index % cSpots, true);
    size_t remainingSpots = cSpots - mFoundSpots.size();
    RemainingText->_Text = fmt::format("{} words left", remainingSpots);
    if (remainingSpots > 0)
        return;
    ShowLevelComplete();
    Completed();
}

void NicosiaSignatureManager::ResetPuzzle() {
    mFoundSpots.clear();
    for (int spot = 0; spot < cSpots; spot++)
        ShowSpot(spot, false);
    RemainingText->_Text = fmt::format("{} words left", cSpots);
}

// Shows the end state without calling Completed. As all spots are now in mFoundSpots, a later
// CheckForCorrectSpots returns early and cannot complete either.
void NicosiaSignatureManager::FinishPuzzle() {
    for (int spot = 0; spot < cSpots; spot++) {
        mFoundSpots.insert(spot);
        ShowSpot(spot, true);
    }
    RemainingText->_Text = "0 words left";
    ShowLevelComplete();
}

// Both lists need ten entries, since at() throws beyond their end. Hiding only makes a circle
// transparent and leaves its object active; showing starts again from transparent.
void NicosiaSignatureManager::ShowSpot(int spot, bool shown) {
    for (const Ref<SpriteRenderer>& circle : {greenCircleLeft.at(spot), greenCircleRight.at(spot)}) {
        TweensOf(circle).Kill(); // it may still be appearing
        circle->_Color.a = 0;
        if (!shown)
            continue;
        SetShown(circle, true);
        Play(FadeTo(circle, 1, 0.25f));
    }
}

void NicosiaSignatureManager::ShowLevelComplete() {
    InteractionText->_Text = "Level Complete";
    InteractionText->_Color.a = 1;
    Play(FadeTo(InteractionText, 0, 3));
}

} // namespace com::quarrow::ozc::nicosiasignaturepuzzle
