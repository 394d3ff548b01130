/*
 * Runs levels in which tortoises spin, walk while a finger is down, and merge when it is lifted.
 * Touching tortoises report pairs to the handler, which keeps them as groups in mGroups; the lift
 * ends the walk, turns each group into one tortoise and wins the level if one is left. A tortoise
 * outside the pond starts WaitAndResetPuzzle instead, and while mFailure runs, movement and lifts
 * are ignored. Being in play means that the object is active, and the count for a win rests on
 * that.
 */
#include "HobartTortoises.h"

namespace Quarrow::Puzzles::Hobart_TortoisePuzzle {

COMPONENT(Tortoise)
COMPONENT(TortoiseHandler, OnTortoisesCollided, OnEntityTriggerEntered)

// ---- A tortoise ----

void Tortoise::PutInPlay(Vec2 place) {
    Owner()->SetActive(true);
    // A tortoise that faded out after a defeat has an alpha of 0.
    Picture()->_Color.a = 1;
    Owner()->SetLocalPosition(place);
    mState = State::Spinning;
}

void Tortoise::Walk() {
    mWalkedFrom = Owner()->LocalPosition();
    mState = State::Walking;
}

void Tortoise::Spin(bool wasCut) {
    // The state becomes Spinning in any case; the old one tells whether there was a walk to undo.
    // One that has touched another goes back too.
    if (std::exchange(mState, State::Spinning) != State::Spinning && wasCut)
        Owner()->SetLocalPosition(mWalkedFrom);
}

void Tortoise::FadeOut() {
    // It counts as in play until the fade ends.
    Play(FadeTo(Picture(), 0, 0.95f, {.complete = [this] { TakeOut(); }}));
}

void Tortoise::Frame() {
    if (!Game()->LetsThemMove())
        return;
    const float time = World::Current().FrameTime();
    if (mState == State::Spinning)
        Owner()->SetLocalAngle(WrapAngle(Owner()->LocalAngle() - rotationSpeed * time));
    else if (mState == State::Walking)
        Owner()->SetLocalPosition(Owner()->LocalPosition() + Vec2{0, moveSpeed * time}.Turned(Owner()->LocalAngle()));
    // Compares local positions, so midPoint and the tortoises need the same parent. Spinning ones
    // are checked too.
    if (Distance(Game()->midPoint->LocalPosition(), Owner()->LocalPosition()) > Game()->radious)
        Game()->LevelFailed();
}

void Tortoise::Touch(const Overlap& overlap) {
    Ref<Tortoise> other = PieceOf(*overlap.other)->Get<Tortoise>();
    if (!other || other == this || mState != State::Walking || !Game()->TakesInput()) // it may have several colliders
        return;
    Game()->OnTortoisesCollided(_EntityId, other->_EntityId);
    // Ends the walk and keeps OnOverlapStay from reporting again.
    mState = State::Touching;
}

// ---- The pond ----

TortoiseHandler::TortoiseHandler()
    : Puzzle({.id = "Hobart-TortoisePuzzle",
              .nimbrelId = "Hobart-TortoisePuzzle_NW",
              .idOnlyIn = GameMode::KH,
              .resetsToStart = false}) {}

bool TortoiseHandler::SetUp() {
    std::erase(tortoises, nullptr);
    // Ids must equal list positions, as MergeEntities looks tortoises up by them. So nulls are
    // erased first, and any id set before is replaced.
    for (int place = 0; const Ref<Tortoise>& tortoise : tortoises)
        tortoise->_EntityId = place++;
    if (std::ssize(tortoises) <= maxLevel)
        return WrongData("it needs a tortoise more than it has levels");
    return mLevels.SetUp(this, maxLevel, [this] { ActivateTortoiseBasedOnLevel(); }, level - 1);
}

// The tortoises may just fade after a defeat.
void TortoiseHandler::ShowSolved() {
    LayOut();
    ShowReset();
}

// Leaves one tortoise to be seen, also after a skip.
void TortoiseHandler::Solved() {
    for (const Ref<Tortoise>& tortoise : tortoises)
        if (!ShouldUpdateLevel())
            tortoise->TakeOut();
    mLevels.StartOver();
}

void TortoiseHandler::Closed() {
    if (IsBusy()) // the next level or the next try begins at once
        Restart();
}

void TortoiseHandler::ActivateTortoiseBasedOnLevel() {
    mGroups.clear();
    for (int i = 0; i < std::ssize(tortoises); i++)
        if (i < mLevels.Current() + 2)
            tortoises[i]->PutHome();
        else
            tortoises[i]->TakeOut();
}

void TortoiseHandler::OnPointerDown(PointerEvent&) {
    if (!TakesInput())
        return;
    mGroups.clear();
    PlaySound(_Tap);
    std::ranges::for_each(tortoises, &Tortoise::Walk);
}

void TortoiseHandler::OnPointerUp(PointerEvent& event) {
    // A forced lift counts even when no input is taken, or the tortoises would walk on. After a
    // defeat, laying out the level sets them anew.
    if (mFailure.IsRunning() || (!TakesInput() && !event.forced))
        return;
    // Without groups, OnEntityTriggerEntered below merges nothing.
    if (event.forced)
        mGroups.clear();
    for (const Ref<Tortoise>& tortoise : tortoises)
        tortoise->Spin(event.forced);
    OnEntityTriggerEntered();
}

// Keeps the groups disjoint. With {0, 1} and {2, 3}, a touch of 1 and 2 replaces both by {0, 1, 2,
// 3}. A pair that both sides report changes nothing the second time.
void TortoiseHandler::OnTortoisesCollided(int id, int colliderId) {
    auto touches = [&](const std::vector<int>& group) {
        return std::ranges::count(group, id) || std::ranges::count(group, colliderId);
    };
    std::vector<int> joined;
    for (const std::vector<int>& group : mGroups | std::views::filter(touches))
        joined.insert(joined.end(), group.begin(), group.end());
    for (int each : {id, colliderId})
        if (!std::ranges::count(joined, each))
            joined.push_back(each);
    std::erase_if(mGroups, touches);
    mGroups.push_back(joined);
}

void TortoiseHandler::OnEntityTriggerEntered() {
    if (mGroups.empty())
        return;
    MergeEntities();
    if (!ShouldUpdateLevel())
        return;
    if (!mLevels.IsLast())
        PlayNextLevelAudio();
    mLevels.Win(1);
}

void TortoiseHandler::MergeEntities() {
    PlaySound(_Merge);
    std::vector<Vec2> places; // before a tortoise of one group serves another
    for (const std::vector<int>& group : mGroups) {
        places.push_back(tortoises.at(group.front())->Owner()->LocalPosition());
        for (int id : group)
            tortoises.at(id)->TakeOut();
    }
    // A group of two or more frees enough tortoises for its one place, but another may stand in:
    // for {2, 0} and {1, 3}, tortoise 0 appears where 2 was, and 1 stays at its own place.
    for (Vec2 place : places)
        (*std::ranges::find_if_not(tortoises, &Tortoise::IsInPlay))->PutInPlay(place);
    mGroups.clear();
}

void TortoiseHandler::LevelFailed() {
    // Several tortoises can be outside at once; one defeat is enough.
    if (!mFailure.IsRunning())
        mFailure = Schedule(WaitAndResetPuzzle());
}

Routine TortoiseHandler::WaitAndResetPuzzle() {
    Lock busy = Busy();
    mGroups.clear();
    for (const Ref<Tortoise>& tortoise : tortoises | std::views::filter(&Tortoise::IsInPlay))
        tortoise->FadeOut();
    PlaySound(_LevelFail);
    SetColor(water, {1, 0, 0, 1});
    co_await Play(ColorTo(water, {}, 1.5f));
    // With the 1.5 seconds above this makes two, longer than the fade of 0.95. The TakeOut at its
    // end must come before the level is laid out, or it would remove tortoises just put home.
    co_await Seconds(0.5);
    mLevels.LayOut();
}

} // namespace Quarrow::Puzzles::Hobart_TortoisePuzzle
