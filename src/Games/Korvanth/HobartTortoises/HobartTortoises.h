#pragma once
// Tortoises turn on the spot in a pond. While the player holds a finger on the board, they swim straight ahead; those that touch
// stop, and become one when the finger is lifted. A level is won when one is left, and begins again when one leaves the pond.
// Each level has one tortoise more. Solved after the last.
// "Hobart-TortoisePuzzle", "Hobart-TortoisePuzzle_NW"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/LevelRun.h"

namespace Quarrow::Puzzles::Hobart_TortoisePuzzle {

class TortoiseHandler;

class Tortoise : public Piece<TortoiseHandler>, public OverlapHandler {
public:
    int FIELD(_EntityId);       // its place in the handler's list
    float FIELD(rotationSpeed); // degrees a second, clockwise
    float FIELD(moveSpeed);     // units a second, to where its upper side points

    void PutInPlay(Vec2 place);
    void PutHome() {
        Owner()->SetActive(true); // one that was off until now takes note of its place first
        PutInPlay(mStartPosition);
    }
    void TakeOut() { Owner()->SetActive(false); }
    void Walk();
    void Spin(bool wasCut); // ends a walk. If it was interrupted, the tortoise returns to where it set out
    void FadeOut();
    bool IsInPlay() const { return Owner()->IsActiveSelf(); }

private:
    enum class State { Spinning, Walking, Touching };

    void Created() override { mStartPosition = Owner()->LocalPosition(); }
    void Frame() override;
    // OnOverlapStay is for those that lie on each other already when they set out.
    void OnOverlapEnter(const Overlap& overlap) override { Touch(overlap); }
    void OnOverlapStay(const Overlap& overlap) override { Touch(overlap); }
    void Touch(const Overlap& overlap);

    State mState = State::Spinning;
    SHOWN(mState);
    Vec2 mStartPosition, mWalkedFrom;
};

class TortoiseHandler : public Puzzle, public PointerDownHandler, public PointerUpHandler {
public:
    int FIELD(maxLevel);
    std::vector<Ref<Tortoise>> FIELD(tortoises); // one more than there are levels, at least
    int FIELD(level, 1);                         // the first
    float FIELD(radious);                        // the radius of the pond
    Ref<Object> REQUIRED(midPoint);              // the centre of the pond, beside the tortoises
    Ref<SpriteRenderer> FIELD(water);
    Ref<SoundClip> FIELD(_Merge), FIELD(_LevelFail), FIELD(_Tap);

    TortoiseHandler();

    void OnTortoisesCollided(int id, int colliderId); // the two, and all that touch them, will be one
    void OnEntityTriggerEntered();                    // merges them
    bool ShouldUpdateLevel() const { return std::ranges::count_if(tortoises, &Tortoise::IsInPlay) == 1; }
    void LevelFailed();
    bool LetsThemMove() const { return IsRunning() && !mFailure.IsRunning(); }

private:
    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void ShowReset() override { SetColor(water, {}); }
    void ShowSolved() override;
    void Solved() override;
    void Closed() override;

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void ActivateTortoiseBasedOnLevel();
    void MergeEntities();
    Routine WaitAndResetPuzzle();

    LevelRun mLevels;
    std::vector<std::vector<int>> mGroups; // of tortoises that touch, by their ids
    RoutineTicket mFailure;
};

} // namespace Quarrow::Puzzles::Hobart_TortoisePuzzle
