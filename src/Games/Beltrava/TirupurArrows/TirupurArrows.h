#pragma once
// Arrows that each point at another one. The first tap may light any; from then on, only the one that the last arrow points at is
// right, and another lets all go out. Solved when the path ends on the last arrow and all are lit.
// "Tirupur-ArrowWayPuzzle"; in the Nimbrel collection "Tirupur-ArrowWayPuzzle_NW"
#include "Games/Base/StateController.h"

namespace com::quarrow::bx::TirupurArrowWayPuzzle {

enum class PuzzleState { INIT, RESET, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    void Solved() override { mRules.afreshEachOpening = true; } // once it was solved, no opening continues a game
};

class Arrow : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    int FIELD(m_Index);
    int FIELD(m_NextArrowIndex);           // the one it points at. -1: after it, any is right
    Ref<Object> FIELD(m_On), FIELD(m_Off); // its two pictures
    Event<int, int> FIELD(onArrowPressed); // its number, and that of the one it points at

    bool IsOn() const { return mIsOn; }
    void ResetArrow() { SetOn(false); }
    void Solve() { SetOn(true); }

private:
    void OnPointerClick(PointerEvent&) override;
    void SetOn(bool on);

    bool mIsOn = false;
};

class WayController : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(m_GreenLight);
    Ref<Object> FIELD(m_RedLight);
    float FIELD(m_RedLightDuration, 0.5f); // seconds
    int FIELD(m_LastArrowIndex, 1);        // the arrow that ends the path
    Ref<SoundClip> FIELD(m_SoundCorrectSequence);
    Ref<SoundClip> FIELD(m_SoundWrongSequence);

    void OnArrowClicked(int arrow, int next);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetPuzzle();
    void Completed();

    void CheckSequence();
    Routine WrongArrow();

    static constexpr int cAny = -1;
    std::vector<Ref<Arrow>> mArrows;
    int mNextArrowIndex = cAny; // the next one that is right
};

} // namespace com::quarrow::bx::TirupurArrowWayPuzzle
