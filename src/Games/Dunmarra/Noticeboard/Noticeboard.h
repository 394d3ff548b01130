#pragma once
// A notice board of two pages, full of letters cut from newspapers. The player taps those of the word that is looked for; some
// lie under crows, which a tap sends off. The board slides to its second page when the first one's letters are found. Solved
// with the second. The board gives the id.
#include "Games/Base/StateController.h"

namespace com::Quarrow::DQ::NoticeboardPuzzle {

enum class PuzzleState { INIT, RESET, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
};

class Symbol : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(m_Link); // the found mark: the letter counts as found while it is shown
    Ref<Sprite> FIELD(m_SelectedSprite);
    Event<Ref<Object>> FIELD(onSelect); // calls Noticeboard.OnSymbolSelected

    bool IsFound() const { return m_Link->IsActiveSelf(); }
    void SetFound();
    void ResetSymbol();

private:
    void OnPointerClick(PointerEvent&) override;

    Ref<Sprite> mNormalSprite;
};

class Crow : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    Event<Ref<Object>> FIELD(onSelect); // calls Noticeboard.OnCrowSelected

private:
    void OnPointerClick(PointerEvent&) override;
};

// The board that slides.
class Noticeboard : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Object>> FIELD(m_CrowsOnBoard1);
    std::vector<Ref<Object>> FIELD(m_CrowsOnBoard2);
    std::vector<Ref<Symbol>> FIELD(m_SymbolsOnBoard1);
    std::vector<Ref<Symbol>> FIELD(m_SymbolsOnBoard2);
    float FIELD(m_BoardMoveDistance, 19.2f); // the local x where it shows its second page
    float FIELD(m_BoardMoveDuration, 0.7f);  // seconds
    Ref<Particles> FIELD(m_CrosSelectEffect);
    Ref<SoundClip> FIELD(m_SoundCrowSelect);
    Ref<SoundClip> FIELD(m_SoundPageSlide);
    Ref<SoundClip> FIELD(m_SoundLetterSelect);
    std::vector<Ref<Object>> FIELD(m_LabelLookForLetters); // by page

    void OnSymbolSelected(Ref<Object> letter);
    void OnCrowSelected(Ref<Object> crow);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetPuzzle(bool initialize);
    void Skip();
    void ValidateSolution();
    Routine SlideToSecondPage();
    void ShowCurrentBoard();
    const std::vector<Ref<Symbol>>& Letters() const { return mCurrentBoard == 1 ? m_SymbolsOnBoard1 : m_SymbolsOnBoard2; }

    int mCurrentBoard = 1;
};

} // namespace com::Quarrow::DQ::NoticeboardPuzzle
