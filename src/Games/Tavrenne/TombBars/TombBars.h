#pragma once
// A tomb behind vertical and horizontal bars. A tap moves a vertical bar to its next height, together with those that are
// connected to it. When all stand at one height, the horizontal bar there glows and can be tapped away; any other one only
// shakes. Solved when no horizontal bar is left. The board gives the id.
#include "Games/Mechanics/JudgedPuzzle.h"

namespace com::quarrow::KH2_CH7_SC2_PZ6_Tomb_Puzzle {

class TombPuzzleManager;

class Bar : public Piece<TombPuzzleManager>, public PointerDownHandler {
public:
    std::vector<Ref<Bar>> FIELD(_ConncetedBars); // move with it, but it doesn't move with them
    int FIELD(_IntialSlotId, 0);

    int _CurrentSlot = 0;
    SHOWN(_CurrentSlot);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine MoveBar();
};

class HorizontalBar : public Piece<TombPuzzleManager>, public PointerDownHandler {
public:
    Ref<Collider> REQUIRED(_HideBarTrigger);
    Ref<SpriteRenderer> REQUIRED(_HorizontalBar);
    Ref<SpriteRenderer> FIELD(_HorizontalGlow);
    Vec2 FIELD(_HorizontalBarInitialPosition);
    Vec2 FIELD(_HorizontalBarGlowInitialPosition);
    Ref<Animator> FIELD(_Shake); // its own, unless given. It shakes the bar while it is switched on
    int FIELD(m_SortingIdWhileFalling, 0);
    int FIELD(_SortingIdWhileInitialize, 0);

    void LayOut();
    void Hide();
    Routine Glow();

    bool _CanHidebar = false, _BarFallen = false;
    SHOWN(_CanHidebar);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine HideBar();
    Routine Shake();
    void SetShaking(bool shaking);
    void PutGlowOut();
};

class TombPuzzleManager : public JudgedPuzzle {
public:
    std::string FIELD(m_PuzzleID);
    std::vector<Ref<Object>> REQUIRED(_BarSlots); // the heights of the vertical bars
    std::vector<Ref<Bar>> REQUIRED(m_bars);
    std::vector<Ref<HorizontalBar>> REQUIRED(m_HorizontalBars); // one for each slot
    std::vector<Ref<Object>> FIELD(m_BarsTop);                  // the halves of the vertical bars, which part at the end
    std::vector<Ref<Object>> FIELD(m_BarsDown);
    Ref<Object> FIELD(m_BarParent);                                        // the parent of the halves, once they part
    Ref<Object> FIELD(m_TopBarSkipPosition), FIELD(m_DownBarSkipPosition); // the local heights to which the halves part
    Ref<SoundClip> FIELD(_VerticalBarMoveAudio);
    Ref<SoundClip> FIELD(_HorizonatalBarDownAudio);
    Ref<SoundClip> FIELD(_HorizonatalBarStuckAudio);

    std::string pId() const override { return m_PuzzleID; }
    void EnableHorizontalBarCollider();
    void PuzzleComplete();

private:
    bool SetUp() override;
    void LayOut() override;
    void Judge() override { EnableHorizontalBarCollider(); }
    void ShowSolved() override;
    void Solved() override { EndState(0.5f, 0.3f); }

    Routine WaitAfterReset();
    void EndState(float seconds, float delay);
};

} // namespace com::quarrow::KH2_CH7_SC2_PZ6_Tomb_Puzzle
