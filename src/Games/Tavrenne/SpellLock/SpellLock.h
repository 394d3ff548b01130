#pragma once
// A spell book. Each page shows a clue that stands for a set of symbols, which the player switches on in any order. A full set
// is judged: a wrong one turns red and goes out, a right one turns the page. Solved with the last page.
// "KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/Toggles.h"

namespace com::quarrow::KH2::KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle {

class KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Manager;

struct LevelData {
    std::vector<int> FIELD(CorrectSymbolIDs);
};

class KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Data : public DataAsset {
public:
    std::vector<LevelData> FIELD(_LevelData);
    float FIELD(WrongSequenceDuration, 1);   // seconds in red
    float FIELD(CorrectSequenceDuration, 1); // seconds for the whole turn of a page
};

struct LevelSymbols {
    Ref<Object> FIELD(BlueSymbol);
    Ref<Object> FIELD(RedSymbol);
};

// Its first child is the ring. Its second has a child for each level, with the blue and the red highlight.
class SymbolButton : public Piece<KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Manager, TogglePiece>, public PointerDownHandler {
public:
    int FIELD(ID);
    std::vector<LevelSymbols> FIELD(LevelHighlightSymbol); // taken from the children unless every level has an entry
    Ref<Object> FIELD(m_ActiveState);                      // the ring

    void Initialize(size_t levels);
    void DeactivateSelectionRing() { SetShown(m_ActiveState, false); }
    void ShowVerdict(bool isWrong);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowState() override;
    void ShowHighlights(bool blue, bool red);
};

class KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Manager : public Puzzle {
public:
    Ref<SoundClip> FIELD(SymbolTapClip);
    Ref<SoundClip> FIELD(m_SymbolCorrectClip);
    Ref<SoundClip> FIELD(m_SymbolIncorrectClip);
    Ref<SoundClip> FIELD(m_PageTurnClip);
    std::vector<Ref<SymbolButton>> REQUIRED(m_SymbolButtons);
    Ref<KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Data> REQUIRED(_SpellLockPuzzleData);
    std::vector<Ref<Object>> FIELD(m_LevelSymbolClues); // the second child of each is its glow
    Ref<Object> FIELD(m_CorrectHighlight);
    Ref<Object> FIELD(m_WrongHighlight);
    std::vector<Ref<Object>> FIELD(m_Pages); // the frames of a turning page

    KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle_Manager() : Puzzle({.id = "KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle", .resetsToStart = false}) {}

    int CurrentLevel() const { return mLevels.Current(); }
    void CheckActiveSymbols();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { mLevels.StartOver(); }

    void LayOutLevel();
    void ShowPage(Ref<Object> shown);
    void ShowVerdict(bool isWrong);
    Routine Glow();
    Routine CorrectSequence();
    Routine WrongSequence();
    std::vector<int> RightButtons() const;

    Toggles mSymbols;
    LevelRun mLevels;
};

} // namespace com::quarrow::KH2::KH2_CH6_SC3_PZ6_Spell_Lock_Puzzle
