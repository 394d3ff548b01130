#pragma once
// Fireflies wander through the night. The player holds a lantern and drags it after them: one that it touches darts away, and is
// caught if it stays in reach for a moment or is soon touched again. Solved when the lantern is full; to let go of it earlier
// loses them all.
// "Colorado-catchingfirefliesminigame"
#include "Games/Base/StateController.h"

namespace com::quarrow::ozc::coloradocatchingfirefliespuzzle {

// StateController knows SHOW as RESET, and COMPLETE as COMPLETED.
enum class PuzzleState { INIT, SHOW, PAUSE, RESUME, FIRE_FLY_CAUGHT, COMPLETE, LOST, RESET = SHOW, COMPLETED = COMPLETE };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    float FIELD(resetDelay, 1.5f); // seconds from a lost attempt to the next

    PuzzleStateController()
        : StateController({.id = "Colorado-catchingfirefliesminigame", .hides = Buttons::Reset, .pausesUnder = cAnyCover},
                          {.first = {PuzzleState::INIT, PuzzleState::SHOW}}) {}

    void ResetGame() override;

private:
    bool SetUp() override;
    void React(PuzzleState state);

    RoutineTicket mRestart;
};

class Firefly : public Piece<PuzzleStateController>, public OverlapHandler {
public:
    float FIELD(moveDuration, 1), FIELD(fastMoveDuration, 1); // seconds of a wandering step and of a flight
    Vec2 FIELD(localMoveRange);                               // the size of such a step
    Vec2 FIELD(screenMoveRange);                              // half of the area that it keeps to
    float FIELD(trapDelay, 1);                                // seconds for which a second touch will catch it
    float FIELD(timeToTrap, 0.5f);                            // seconds in reach that will, too
    float FIELD(moveInLanternDuration, 0.15f);

    Vec2 RandomScreenPosition() const;
    void RePosition() { Move(RandomScreenPosition(), true); }
    bool WasJustTouched() const { return mWasJustTouched; }

private:
    void Started() override { Wander(); }
    void OnOverlapEnter(const Overlap& overlap) override;
    void OnOverlapLeave(const Overlap& overlap) override;

    void Wander();
    void Move(Vec2 target, bool fast);
    void Trapped(Vec2 place);

    bool mWasJustTouched = false, mIsInReach = false, mIsTrapped = false;
};

class FirefliesController : public StateListener<PuzzleState> {
public:
    Ref<Firefly> REQUIRED(fireflyPrefab);
    int FIELD(firflyCount);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    std::vector<Ref<Firefly>> Fireflies() const { return Owner()->GetAllBelow<Firefly>(); }
    void Spawn();
    void Remove();
};

struct GlowSprite {
    Ref<Sprite> FIELD(Glow);
    Ref<Sprite> FIELD(FireFlies);
};

class Lantern : public StateListener<PuzzleState>, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    std::vector<GlowSprite> FIELD(glowSprites); // when it is a quarter full, half full, and so on
    Ref<SpriteRenderer> FIELD(glowSpriteRenderer);
    Ref<SpriteRenderer> FIELD(fireflieSpriteRenderer);
    int FIELD(fireflyToCaught);
    Vec2 FIELD(winPosition);
    float FIELD(winMoveDuration, 0.75f);
    Ref<SoundClip> FIELD(collectionSound);

    void PlayCollectionSound() { Game()->PlaySound(collectionSound); }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

    void ResetLantern();
    void CountCatch();
    void Show(int step); // 0: empty

    Vec2 mInitialPosition;
    std::optional<Vec2> mOffset; // the way from the finger to it, while it is held
    int mCaughtFireflies = 0;
    SHOWN(mCaughtFireflies);
    bool mIsPuzzleRunning = false;
};

} // namespace com::quarrow::ozc::coloradocatchingfirefliespuzzle
