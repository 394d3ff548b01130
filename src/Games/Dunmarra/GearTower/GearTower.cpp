#include "GearTower.h"

namespace Quarrow::DQ::Puzzles::CH2_SC3_PZ7_Trunk_Box_Puzzle {

COMPONENT(GearMoveScript)
COMPONENT(TrunkBoxPuzzleManager)

static constexpr int cPegs = 3, cStartPeg = 0, cGoalPeg = 1;
static constexpr const char* cTurning = "turning";

// ---- A gear ----

void GearMoveScript::ShowLifted(bool lifted) {
    Get<SpriteRenderer>()->_Sprite = lifted ? mHighlightedGear : mUnhighlightedGear;
    Get<SpriteRenderer>()->_Order = lifted ? 10 : 7 - mGearID;
}

bool GearMoveScript::Grip() {
    if (!Game()->TakesInput() || Game()->HasSmallerGear(_CurrentSlot, *this))
        return false;
    ShowLifted(true);
    Puzzle::PlaySound(Game()->_GearMovingSound);
    return true;
}

Vec2 GearMoveScript::Limit(Vec2 place) const {
    Ref<TrunkBoxPuzzleManager> game = Game();
    return Clamped(place,
                   Box{{game->_LeftBGLimit, game->_BottomBGLimit}, {game->_RightBGLimit, game->_TopBGLimit}}.Widened(-Radius()));
}

void GearMoveScript::LetGo(bool forced) {
    if (forced)
        ShowLifted(false);
    else
        Game()->EndDragManager(this);
}

// ---- The board ----

bool TrunkBoxPuzzleManager::SetUp() {
    if (mStacksPos.size() < cPegs)
        return WrongData("mStacksPos needs {} places", cPegs);
    for (int id = 1; const Ref<GearMoveScript>& gear : mGearScriptsArray)
        if (gear->mGearID != id++ || gear->Owner()->Parent() != _BG || !gear->Get<CircleCollider>() ||
            !gear->Get<SpriteRenderer>())
            return WrongData("{} needs the mGearID {}, a picture, a circle collider and _BG for its parent",
                             gear->Owner()->Name(), id - 1);
    return true;
}

void TrunkBoxPuzzleManager::LayOut() { StackOn(cStartPeg); }
void TrunkBoxPuzzleManager::ShowSolved() { StackOn(cGoalPeg); }
void TrunkBoxPuzzleManager::Closed() { Tweens(cTurning).Kill(); }

bool TrunkBoxPuzzleManager::HasSmallerGear(int peg, const GearMoveScript& than) const {
    return std::ranges::any_of(mGearScriptsArray, [&](const Ref<GearMoveScript>& gear) {
        return gear->_CurrentSlot == peg && gear->mGearID < than.mGearID;
    });
}

// Within reach of two other pegs, it takes the later one.
void TrunkBoxPuzzleManager::EndDragManager(Ref<GearMoveScript> gear) {
    for (int peg = 0, from = gear->_CurrentSlot; peg < cPegs; peg++)
        if (peg != from && Distance(gear->Owner()->LocalPosition(), mStacksPos[peg]) <= gear->Radius() &&
            !HasSmallerGear(peg, *gear))
            gear->_CurrentSlot = peg;
    Schedule(Snap(gear));
}

Routine TrunkBoxPuzzleManager::Snap(Ref<GearMoveScript> gear) {
    Lock busy = Busy();
    co_await Play(LocalMoveTo(gear->Owner(), mStacksPos[gear->_CurrentSlot], 0.15f, {.ease = Ease::Linear}));
    gear->ShowLifted(false);
    PlaySound(_GearMovingSound);
    if (std::ranges::count(mGearScriptsArray, cGoalPeg, &GearMoveScript::_CurrentSlot) == std::ssize(mGearScriptsArray))
        Completed();
}

void TrunkBoxPuzzleManager::StackOn(int peg) {
    for (const Ref<GearMoveScript>& gear : mGearScriptsArray) {
        gear->_CurrentSlot = peg;
        gear->Owner()->SetLocalPosition(mStacksPos[peg]);
        gear->ShowLifted(false);
    }
}

void TrunkBoxPuzzleManager::RotateGearsOnComplete() {
    auto turn = [this, seconds = 5.0f](Ref<Object> gear, float speed) {
        Play(LocalTurnTo(gear, speed * seconds, seconds, {.ease = Ease::Linear, .id = cTurning}, Turn::Relative));
    };
    sounds.Loop(mGearsRotatingSound);
    turn(mGearTop, mRotationSpeed);
    for (const Ref<GearMoveScript>& gear : mGearScriptsArray)
        turn(gear->Owner(), -mRotationSpeed / 2);
}

} // namespace Quarrow::DQ::Puzzles::CH2_SC3_PZ7_Trunk_Box_Puzzle
