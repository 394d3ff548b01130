#pragma once
#include "MatchThree.h"

namespace com::Quarrow::DQ::Match3Puzzle {

// How many dials of one colour a level asks for.
struct SymbolStatus {
    Ref<Sprite> FIELD(m_CollectSprite); // if not set, no dials of this colour are wanted
    Ref<SpriteRenderer> FIELD(m_ProgressBar);
    int FIELD(m_SymbolsRequired, 5);
    Ref<Label> FIELD(m_CollectCount); // shows how many are still wanted
    Ref<SpriteRenderer> FIELD(mTracker);

    bool IsValid() const { return m_CollectSprite; }
    bool Completed() const { return !IsValid() || m_CollectedSymbol >= m_SymbolsRequired; }
    int Remaining() const { return m_SymbolsRequired - m_CollectedSymbol; }
    bool UpdateStatus(int count); // false: it was reached before
    void Reset(bool afterTut, bool isBlue);
    void Skip();
    void SetFaded(bool faded) const;
    void ShowCount(int count) const;
    void ShowFill(float part) const;

    int m_CollectedSymbol = 0;
};

struct LevelStatus {
    std::vector<SymbolStatus> FIELD(m_SymbolsStatus); // by colour
    Ref<Object> FIELD(Main);                          // shows them

    bool IsAllSymbolCollected() const { return std::ranges::all_of(m_SymbolsStatus, &SymbolStatus::Completed); }
    void Reset(bool afterTut);
    void Skip();
};

class SymbolCollect : public Part {
public:
    std::vector<LevelStatus> FIELD(m_LevelsStatus);

    void OnSymbolDestroyed(int color, int count);
    bool AreAllSymbolsCollected() const { return Level().IsAllSymbolCollected(); }
    const SymbolStatus* OpenGoal(int color) const; // null for a colour of which no more are wanted
    void Reset(bool afterTut);
    void HideLevel(); // once the level is won
    void Skip() { Level().Skip(); }

    std::string Fault();

private:
    const LevelStatus& Level() const { return m_LevelsStatus.at(Game()->m_CurrentLevel); }
    LevelStatus& Level() { return m_LevelsStatus.at(Game()->m_CurrentLevel); }
    void ShowProgress(const SymbolStatus& goal);
    Routine FadeTracker(SymbolStatus goal);
};

class TurnCount : public DataAsset {
public:
    std::vector<int> FIELD(Count); // the moves of each level
};

class MoveCounter : public Part {
public:
    Ref<TurnCount> REQUIRED(m_TurnCount);
    Ref<Label> FIELD(m_MoveCountLabel);
    Ref<Object> REQUIRED(m_LevelFailed); // offers another try
    Ref<SymbolCollect> REQUIRED(m_SymbolCollectScript);

    void OnSymbolDestroyed(int color, int count);
    void ResetPuzzle();
    void ShowLabel(bool shown) { SetShown(m_MoveCountLabel, shown); }
    void StopBlinking();
    void PutAway(); // all but the number

private:
    void ShowMoves();
    Routine Blink();
    Routine FailWithoutMoves();

    int mMovesLeft = 0;
    SHOWN(mMovesLeft);
    Ref<Object> LabelObject() const { return m_MoveCountLabel ? m_MoveCountLabel->Owner() : nullptr; }

    RoutineTicket mBlinking;
};

} // namespace com::Quarrow::DQ::Match3Puzzle
