#pragma once
#include "Dial.h"
#include "Games/Mechanics/DrawnPath.h"
#include "Goals.h"

namespace com::Quarrow::DQ::Match3Puzzle {

// The dials, the chain that is drawn over them, and what follows it.
class BoardController : public Part {
public:
    Ref<Object> REQUIRED(m_DialParent);
    Ref<Dial> REQUIRED(m_DialTemplate);
    float FIELD(m_FallDuration, 0.15f);       // seconds; a clear and a fall each take 1.3 times as long
    Event<int, int> FIELD(onSymbolDestroyed); // colour and length of each chain
    int FIELD(m_VineFrequency, 3);            // clears from one to the next
    int FIELD(m_MultiColorFrequency, 5);
    int FIELD(m_MultiColorVineFrequency, 8);
    std::vector<Ref<Object>> FIELD(m_MatchTrailParticleEffect); // by colour
    Ref<SymbolCollect> REQUIRED(m_SymbolCollect);
    Ref<Object> FIELD(m_ShufflingTextParent);

    GridOf<Ref<Dial>> ActiveDials;
    int MaxColor = 0;

    // ---- What the finger does ----
    bool TakesTouches() const;
    void OnSwipeItemSelect(Ref<Dial> dial);
    void OnSwipeExit();
    void DropChain(); // clears the chain without counting it

    // ---- What the levels ask ----
    bool ResetBaord(); // whether there is a move; a tutorial needs none
    bool IsMoveAvailable();
    void HighlightAllGemsOnGrid();
    void PutEffectsAway();
    void EndPause();
    Ref<Dial> MakeDial(int code, Cell position); // the position may be above the board
    void SetUp();

private:
    // ---- The chain ----
    void StepBackTo(Ref<Dial> dial);
    void ColorWildcards();
    void DimOthers(int color);
    void EndDimming();
    bool IsChainValid() const;
    int ChainColor() const;

    // ---- What a valid chain does ----
    void ShowMatchEffect(Ref<Dial> first);
    void BreakVines();
    Routine ClearConnectedDials();
    void DropDials();
    int GetRandomColorId() { return mDraws.Draw(Game()->m_CurrentLevel, MaxColor); }
    Routine Settle();

    // ---- Help ----
    void AwaitHint();
    Routine HighlightPossibleMove();
    Routine ScalePossibleMoveGemsUpAndDown();
    void ScalePossibleMoveToNormal();
    Routine ShufflingTextShow(bool playSound);

    DrawnPath<Ref<Dial>> mConnectedDials;
    DialDraws mDraws;
    std::vector<Ref<Dial>> mPossibleMove;
    RoutineTicket mHint, mPulse; // the wait for a hint, and the shown hint, which only a touch on a dial ends
};

} // namespace com::Quarrow::DQ::Match3Puzzle
