/*
 * Lets drops from the pipes build up layers in a bottle and compares the drops counted by each
 * pipe with those that the level asks for. The pipes hold the numbers that decide and the bottle
 * only the layers that are seen, so PourAway clears both together. A right mix moves the level on
 * and starts a flight, and Land then readies the board for the next level.
 */
#include "TogoLiquids.h"

namespace com::quarrow::ozc::liquidpuzzle {

DATA_ASSET(LiquidPuzzleDatabase)
COMPONENT(LiquidPuzzleManager, CheckIfCorrectInput)
COMPONENT(LiquidPuzzleBottle)
COMPONENT(LiquidPuzzlePipe)

// ---- The bottle ----

void LiquidPuzzleBottle::Mask(MaskInteraction mask) {
    for (const Ref<SpriteRenderer>& picture : bottleSprites)
        if (picture)
            picture->_MaskInteraction = mask;
}

void LiquidPuzzleBottle::Empty() {
    mDropCount = 0;
    // While the board opens, only the count is cleared and the layers stay as they are.
    if (!Game()->IsOpening())
        ShowAll(dropList, false);
}

void LiquidPuzzleBottle::TakeDrop(int colorID) {
    static const Color cColors[] = {{1, 0, 0, 1}, {0, 0, 1, 1}, {1, 0.92156863f, 0.015686275f, 1}, {1, 1, 1, 1}};
    // A full bottle shows no further layer, though the pipe has already counted the drop.
    if (mDropCount == cMostDrops)
        return;
    Ref<SpriteRenderer> layer = dropList[mDropCount++];
    SetShown(layer, true);
    // A colour id past the table leaves the layer in the colour it has.
    if (colorID < std::ssize(cColors))
        layer->_Color = cColors[colorID];
}

TweenTicket LiquidPuzzleBottle::Fly(int level) {
    Mask(MaskInteraction::Outside);
    ShowAll(dropList, false);
    Ref<Object> filled = filledColorBottles[level];
    filled->SetActive(true);
    // The filled bottle takes over at the place where the empty one stands, so the change isn't
    // seen as a jump.
    filled->SetLocalPosition(Place());
    const float seconds = bottleAnimationTime / 2;
    Play(ScaleTo(filled, targetSize, seconds));
    // Scaling and moving run together for half of bottleAnimationTime, 2 seconds by default. The
    // caller gets the ticket of the move to wait for.
    return Play(BoardMoveTo(filled, Game()->_ColorBottles[level]->BoardPosition() + Vec2(0, 0.15f), seconds));
}

bool LiquidPuzzleBottle::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(bottleDragSound);
    return true;
}

Vec2 LiquidPuzzleBottle::Limit(Vec2 place) const {
    // Both corners have the bottle's own height, so it can only slide sideways between xMin and
    // xMax.
    return Clamped(place, {{PlaceOf(xMin).x, Place().y}, {PlaceOf(xMax).x, Place().y}});
}

void LiquidPuzzleBottle::LetGo(bool forced) {
    if (forced)
        return;
    auto distance = [this](const Ref<Object>& stop) { return std::abs(PlaceOf(stop).x - Place().x); };
    // The bottle snaps to the stop that is nearest sideways. Without stops it goes to x = 0, since
    // min needs at least one entry.
    float x = bottlePossiblePositions.empty() ? 0 : PlaceOf(std::ranges::min(bottlePossiblePositions, {}, distance)).x;
    PutOn(Vec2(x, Place().y));
}

// ---- A pipe ----

bool LiquidPuzzlePipe::SetUp() {
    // Each drip moves the drop away, so its start is kept here to put it back.
    mDropStart = dropTransform->LocalPosition();
    // IsCorrect reads the counts without a check and relies on this test of every level.
    auto hasCount = [this](const LevelInfo& level) { return AreIndexes({myColorID}, level._FinalColorCounts.size()); };
    return database->_LevelInfos.size() >= cLevels && std::ranges::all_of(database->_LevelInfos, hasCount);
}

void LiquidPuzzlePipe::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && !Game()->IsBottleFlying())
        Schedule(Drip());
}

Routine LiquidPuzzlePipe::Drip() {
    Puzzle::Lock busy = Game()->Busy();
    Ref<LiquidPuzzleBottle> bottle = Game()->emptyBottle;
    Puzzle::PlaySound(pipeTapSound);
    dropTransform->SetLocalPosition(mDropStart);
    Play(BoardMoveTo(dropTransform, {dropTransform->BoardPosition().x, bottle->LiquidLevel()}, 0.3f));
    co_await ShowFor(dropTransform, 0.3f);
    Puzzle::PlaySound(mTapCount == 0 ? liquidFirstDropletSound : liquidSettlingSound);
    // A bottle more than half a unit to the side misses the drop, which then neither counts nor
    // adds a layer.
    if (std::abs(Owner()->BoardPosition().x - bottle->Owner()->BoardPosition().x) > 0.5f)
        co_return;
    // The count runs from 0 to 7 and then wraps: after seven drops, the next gives (7 + 1) % 8 =
    // 0.
    mTapCount = (mTapCount + 1) % (cMostDrops + 1);
    bottle->TakeDrop(myColorID);
}

// ---- The levels ----

bool LiquidPuzzleManager::SetUp() {
    // LetGo measures the distance to each stop, so empty entries have to go.
    std::erase(emptyBottle->bottlePossiblePositions, nullptr);
    mPipes = Owner()->GetAllBelow<LiquidPuzzlePipe>();
    if (mPipes.size() < cPipes || !std::ranges::all_of(mPipes, &LiquidPuzzlePipe::SetUp))
        return WrongData("needs four pipes, whose database has a count for their myColorID in each of four levels");
    if (_ColorBottles.size() < cLevels || emptyBottle->filledColorBottles.size() < cLevels ||
        emptyBottle->dropList.size() < cMostDrops)
        return WrongData("needs four _ColorBottles, four filledColorBottles, and seven layers in dropList");
    return true;
}

void LiquidPuzzleManager::LayOut() {
    mCurrentLevel = 0;
    emptyBottle->Mask(MaskInteraction::None);
    PourAway();
}

void LiquidPuzzleManager::ShowTexts() { SetText(screenText, levelCompleteLocaleString.GetLocalized()); }

void LiquidPuzzleManager::ResetGame() {
    if (BeginReset())
        PourAway();
}

void LiquidPuzzleManager::PourAway() {
    emptyBottle->BackToStart();
    emptyBottle->Empty();
    for (const Ref<LiquidPuzzlePipe>& pipe : mPipes)
        pipe->mTapCount = 0;
}

void LiquidPuzzleManager::SetColliderStatus(bool on) {
    SetTouchable(emptyBottle->myCollider, on);
    for (const Ref<LiquidPuzzlePipe>& pipe : mPipes)
        SetTouchable(pipe->myCollider, on);
}

void LiquidPuzzleManager::CheckIfCorrectInput() {
    if (!TakesInput() || IsBottleFlying()) // the second tap of a double tap would call the right mix wrong
        return;
    PlaySound(okBtnSound);
    auto isCorrect = [this](const Ref<LiquidPuzzlePipe>& pipe) { return pipe->IsCorrect(mCurrentLevel); };
    // Pipes that the level doesn't need are judged too: where it asks for 0 drops, the pipe's
    // count must be 0.
    if (std::ranges::count_if(mPipes, isCorrect) == cPipes) {
        mFlight = Schedule(WinLevel());
        return;
    }
    // An earlier failure may still be showing its panel. It is stopped so that its end can't cut
    // the new showing short.
    mFailure.Stop();
    mFailure = Schedule(FailLevel());
}

Routine LiquidPuzzleManager::FailLevel() {
    PlaySound(levelFailSound);
    PourAway();
    co_await ShowFor(levelFailPanel, 1);
}

// The filled bottle flies to its place on the shelf. If the board is closed or reset meanwhile, it is there at once.
Routine LiquidPuzzleManager::WinLevel() {
    // The level moves on before the flight, so the routine and Land work with the old number. In
    // the last level that is 3, while mCurrentLevel becomes 4 and completes the puzzle.
    const int level = mCurrentLevel++;
    TellStory(fmt::format("togo_level_complete_{}", level));
    // Set up before the flight starts, so that it also runs when Closed stops the routine halfway.
    // The manager may be gone by then, hence the test.
    AtTheEnd land([self = Ref<LiquidPuzzleManager>(this), level] {
        if (self)
            self->Land(level);
    });
    // Bottle and pipes can't be touched until Land switches them on again.
    SetColliderStatus(false);
    TweenTicket flight = emptyBottle->Fly(level);
    if (mCurrentLevel == cLevels)
        Completed();
    else
        PlaySound(levelCompleteSound);
    co_await flight;
}

void LiquidPuzzleManager::Land(int level) {
    emptyBottle->filledColorBottles[level]->SetActive(false);
    _ColorBottles[level]->SetActive(true);
    // After the last level there is no next mix, so the bottle stays masked and the colliders stay
    // off.
    if (IsSolved())
        return;
    emptyBottle->Mask(MaskInteraction::None);
    SetColliderStatus(true);
    PourAway();
}

} // namespace com::quarrow::ozc::liquidpuzzle
