/*
 * Keeps gears stacked on three pegs and lets the player move the top one of a stack. mPegs holds
 * which gear is where, and the positions on screen follow it. A drag passes through Grip, Limit
 * and LetGo, after which EndDragManager chooses the peg and Snap moves the gear there and checks
 * for the end.
 */
#include "GearTower.h"

namespace Quarrow::DQ::Puzzles::CH2_SC3_PZ7_Trunk_Box_Puzzle {

COMPONENT(GearMoveScript)
COMPONENT(TrunkBoxPuzzleManager)

static constexpr int cPegs = 3, cStartPeg = 0, cGoalPeg = 1;
// Names the final turning, so that Closed can end it.
static constexpr const char* cTurning = "turning";

// ---- A gear ----

void GearMoveScript::ShowLifted(bool lifted) {
    if (Ref<Sprite> look = lifted ? mHighlightedGear : mUnhighlightedGear)
        Get<SpriteRenderer>()->_Sprite = look;
    // At rest, gear 1 gets order 6 and gear 5 gets 2, so smaller gears lie over larger ones. A
    // lifted gear is above them all.
    Get<SpriteRenderer>()->_Order = lifted ? 10 : 7 - mGearID;
}

bool GearMoveScript::Grip() {
    if (!Game()->TakesInput() || !Game()->IsTop(this))
        return false;
    ShowLifted(true);
    Puzzle::PlaySound(Game()->_GearMovingSound);
    return true;
}

Vec2 GearMoveScript::Limit(Vec2 place) const {
    Ref<TrunkBoxPuzzleManager> game = Game();
    // The box shrinks by the radius on each side, so the whole gear stays inside and not just its
    // centre.
    return Clamped(place,
                   Box{{game->_LeftBGLimit, game->_BottomBGLimit}, {game->_RightBGLimit, game->_TopBGLimit}}.Widened(-Radius()));
}

// A forced end leaves the stacks alone and only restores the look.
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
    // The ids must run 1, 2, 3 in list order, because StackOn relies on the list to find the
    // largest gear last. The id has already been raised when the message is built, hence id - 1.
    for (int id = 1; const Ref<GearMoveScript>& gear : mGearScriptsArray)
        if (gear->mGearID != id++ || !gear->Get<CircleCollider>() || !gear->Get<SpriteRenderer>())
            return WrongData("{} needs the mGearID {}, a picture and a circle collider", gear->Owner()->Name(), id - 1);
    mPegs = {cPegs, [](const auto& upper, const auto& lower) { return upper->mGearID < lower->mGearID; }};
    return true;
}

void TrunkBoxPuzzleManager::LayOut() { StackOn(cStartPeg); }
void TrunkBoxPuzzleManager::ShowSolved() { StackOn(cGoalPeg); }
void TrunkBoxPuzzleManager::Closed() { Tweens(cTurning).Kill(); }

// Within reach of two other pegs, it takes the later one.
void TrunkBoxPuzzleManager::EndDragManager(Ref<GearMoveScript> gear) {
    // The starting peg is read once, before any Put changes it. If no peg is near enough or takes
    // the gear, its stack stays the same and Snap brings it back.
    for (int peg = 0, from = mPegs.StackOf(gear); peg < cPegs; peg++)
        if (peg != from && Distance(gear->Owner()->LocalPosition(), mStacksPos[peg]) <= gear->Radius() && mPegs.Takes(peg, gear))
            mPegs.Put(gear, peg);
    Schedule(Snap(gear));
}

Routine TrunkBoxPuzzleManager::Snap(Ref<GearMoveScript> gear) {
    // Held until the routine ends, so no other gear can be gripped during the move.
    Lock busy = Busy();
    co_await Play(LocalMoveTo(gear->Owner(), mStacksPos[mPegs.StackOf(gear)], 0.15f, {.ease = Ease::Linear}));
    gear->ShowLifted(false);
    PlaySound(_GearMovingSound);
    if (mPegs.On(cGoalPeg).size() == mGearScriptsArray.size())
        Completed();
}

void TrunkBoxPuzzleManager::StackOn(int peg) {
    // Largest first, so that each gear is put on a larger one, as the rule of mPegs asks.
    for (const Ref<GearMoveScript>& gear : mGearScriptsArray | std::views::reverse) {
        mPegs.Put(gear, peg);
        gear->Owner()->SetLocalPosition(mStacksPos[peg]);
        gear->ShowLifted(false);
    }
}

void TrunkBoxPuzzleManager::RotateGearsOnComplete() {
    auto turn = [this, seconds = 5.0f](Ref<Object> gear, float speed) {
        // The angle is relative: at 30 degrees a second the top gear turns by 150 in 5 seconds,
        // and the others by 75 the other way.
        Play(LocalTurnTo(gear, speed * seconds, seconds, {.ease = Ease::Linear, .id = cTurning}, Turn::Relative));
    };
    sounds.Loop(mGearsRotatingSound);
    turn(mGearTop, mRotationSpeed);
    for (const Ref<GearMoveScript>& gear : mGearScriptsArray)
        turn(gear->Owner(), -mRotationSpeed / 2);
}

} // namespace Quarrow::DQ::Puzzles::CH2_SC3_PZ7_Trunk_Box_Puzzle
