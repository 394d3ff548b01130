#pragma once
// A painter's drawer with four locks. A swipe moves the palette, the brush or the bucket to the next of three places. When they
// stand as the next lock wants it, that lock opens, and a red mark on it tells of the one after. Solved when all are open.
// The board gives the id.
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ1::DrawerPuzzle {

enum class PositionType { First, Second, Third }; // from the left

struct Answers {
    PositionType palettePos, brushPos, bucketPos;
    bool operator==(const Answers&) const = default;
};

class LockManager;

class DrawerPuzzleManager : public Puzzle {
public:
    DrawerPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resetsAtOnce = false}) {}

    Ref<LockManager> Board() const { return mBoard; }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    Ref<LockManager> mBoard;
};

class Movement : public Piece<DrawerPuzzleManager, Swiped<SwipeCounts::AtRelease, Component>> {
public:
    float FIELD(X_diff, 4.195f); // the distance from one place to the next
    PositionType positionType = PositionType::First;
    SHOWN(positionType);

    bool CanMove(int steps) const;
    TweenTicket MoveTo(PositionType position, float seconds);
    void ResetPosition();

private:
    void Created() override { mFirstX = Owner()->LocalPosition().x; }
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;

    float mFirstX = 0; // where its first place is
};

// Sits on the board's root, or below it.
class LockManager : public Piece<DrawerPuzzleManager> {
public:
    Ref<Movement> REQUIRED(palette), REQUIRED(brush), REQUIRED(bucket);
    std::vector<Ref<Object>> FIELD(redmarks); // by lock, as the next two lists
    std::vector<Ref<Object>> FIELD(bolts);
    std::vector<Ref<Object>> FIELD(vertical_knobs);
    std::vector<Ref<Object>> FIELD(dails_Glows); // shown while a lock opens
    Ref<SoundClip> FIELD(m_lockSound), FIELD(m_clueSound), FIELD(m_dialSound);
    Ref<Object> FIELD(dustParticles);

    void SetUp();
    void LayOut();
    void ShowReset();
    void ShowSolved();
    void ResetGame() { Game()->Restart(); }
    void SkipGame() { Game()->Skip(); }
    Routine Slide(Ref<Movement> slider, int steps);

private:
    bool CheckCondition() const;
    void Unlock_Locks();
    Routine UnLockAnim(int lock);
    void ShowGlows(bool shown);

    int mUnlockedLocks = 0;
};

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ1::DrawerPuzzle
