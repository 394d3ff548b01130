#include "TogoLiquids.h"

namespace com::quarrow::ozc::liquidpuzzle {

DATA_ASSET(LiquidPuzzleDatabase)
COMPONENT(LiquidPuzzleManager, CheckIfCorrectInput)
COMPONENT(LiquidPuzzleBottle)
COMPONENT(LiquidPuzzlePipe)

// ---- The bottle ----

void LiquidPuzzleBottle::LayOut() {
    BackToStart();
    Mask(MaskInteraction::None);
}

void LiquidPuzzleBottle::Mask(MaskInteraction mask) {
    for (const Ref<SpriteRenderer>& picture : bottleSprites)
        if (picture)
            picture->_MaskInteraction = mask;
}

void LiquidPuzzleBottle::Empty() {
    mDropCount = 0;
    if (!Game()->IsOpening())
        ShowAll(dropList, false);
}

void LiquidPuzzleBottle::TakeDrop(int colorID) {
    static const Color cColors[] = {{1, 0, 0, 1}, {0, 0, 1, 1}, {1, 0.92156863f, 0.015686275f, 1}, {1, 1, 1, 1}};
    if (mDropCount == cMostDrops)
        return;
    Ref<SpriteRenderer> layer = dropList[mDropCount++];
    SetShown(layer, true);
    if (colorID < std::ssize(cColors))
        layer->_Color = cColors[colorID];
}

void LiquidPuzzleBottle::Fly(int level) {
    EndFlight();
    Empty();
    Mask(MaskInteraction::Outside);
    Ref<Object> filled = filledColorBottles[level];
    filled->SetActive(true);
    filled->SetLocalPosition(Place());
    float seconds = bottleAnimationTime / 2;
    Vec2 goal = Game()->_ColorBottles[level]->BoardPosition() + Vec2(0, 0.15f);
    mFlight = Flight{
        level, filled->Scale(),
        Play(Sequence().Append(BoardMoveTo(filled, goal, seconds)).Join(ScaleTo(filled, targetSize, seconds)).Append([this] {
            EndFlight();
        }))};
}

void LiquidPuzzleBottle::EndFlight() {
    std::optional<Flight> flight = std::exchange(mFlight, std::nullopt);
    if (!flight)
        return;
    flight->move.Kill();
    filledColorBottles[flight->level]->SetActive(false);
    filledColorBottles[flight->level]->SetScale(flight->scaleBefore);
    Game()->_ColorBottles[flight->level]->SetActive(true);
    if (flight->level + 1 == cLevels)
        return;
    SetTouchable(myCollider, true);
    LayOut();
}

bool LiquidPuzzleBottle::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(bottleDragSound);
    return true;
}

Vec2 LiquidPuzzleBottle::Limit(Vec2 place) const {
    return Clamped(place, {{PlaceOf(xMin).x, Place().y}, {PlaceOf(xMax).x, Place().y}});
}

void LiquidPuzzleBottle::LetGo(bool forced) {
    if (forced)
        return;
    auto distance = [this](const Ref<Object>& stop) { return std::abs(PlaceOf(stop).x - Place().x); };
    float x = bottlePossiblePositions.empty() ? 0 : PlaceOf(std::ranges::min(bottlePossiblePositions, {}, distance)).x;
    PutOn(Vec2(x, Place().y));
}

// ---- A pipe ----

bool LiquidPuzzlePipe::SetUp() {
    mDropStart = dropTransform->LocalPosition();
    auto hasCount = [this](const LevelInfo& level) { return AreIndexes({myColorID}, level._FinalColorCounts.size()); };
    return database->_LevelInfos.size() >= cLevels && std::ranges::all_of(database->_LevelInfos, hasCount);
}

void LiquidPuzzlePipe::HideDrop() {
    dropTransform->SetLocalPosition(mDropStart);
    dropTransform->SetActive(false);
}

void LiquidPuzzlePipe::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && !Game()->emptyBottle->IsFlying())
        Schedule(Drip());
}

Routine LiquidPuzzlePipe::Drip() {
    Puzzle::Lock busy = Game()->Busy();
    Ref<LiquidPuzzleBottle> bottle = Game()->emptyBottle;
    Puzzle::PlaySound(pipeTapSound);
    dropTransform->SetActive(true);
    co_await Play(BoardMoveTo(dropTransform, {dropTransform->BoardPosition().x, bottle->LiquidLevel()}, 0.3f));
    Puzzle::PlaySound(mTapCount == 0 ? liquidFirstDropletSound : liquidSettlingSound);
    HideDrop();
    if (std::abs(Owner()->BoardPosition().x - bottle->Owner()->BoardPosition().x) > 0.5f)
        co_return;
    mTapCount = (mTapCount + 1) % (cMostDrops + 1);
    bottle->TakeDrop(myColorID);
}

// ---- The levels ----

bool LiquidPuzzleManager::SetUp() {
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
    emptyBottle->LayOut();
    PourAway();
}

void LiquidPuzzleManager::ShowTexts() { SetText(screenText, levelCompleteLocaleString.GetLocalized()); }

void LiquidPuzzleManager::ResetGame() {
    if (BeginReset())
        ClearBench();
}

void LiquidPuzzleManager::ShowSolved() {
    ClearBench();
    TellStory("togo_puzzle_skip");
}

void LiquidPuzzleManager::ClearBench() {
    emptyBottle->EndFlight();
    emptyBottle->LayOut();
    PourAway();
    SetColliderStatus(true);
    SetShown(levelFailPanel, false);
    for (const Ref<LiquidPuzzlePipe>& pipe : mPipes)
        pipe->HideDrop();
}

void LiquidPuzzleManager::PourAway() {
    emptyBottle->Empty();
    for (const Ref<LiquidPuzzlePipe>& pipe : mPipes)
        pipe->mTapCount = 0;
}

void LiquidPuzzleManager::SetColliderStatus(bool on) {
    SetTouchable(emptyBottle->myCollider, on);
    for (const Ref<LiquidPuzzlePipe>& pipe : mPipes)
        SetTouchable(pipe->myCollider, on);
}

// A second OK, before the next level has begun, counts as a wrong mix.
void LiquidPuzzleManager::CheckIfCorrectInput() {
    if (!TakesInput())
        return;
    PlaySound(okBtnSound);
    auto isCorrect = [this](const Ref<LiquidPuzzlePipe>& pipe) { return pipe->IsCorrect(mCurrentLevel); };
    if (!mLevelChange.IsRunning() && std::ranges::count_if(mPipes, isCorrect) == cPipes) {
        mLevelChange = Schedule(WinLevel());
        return;
    }
    mFailure.Stop();
    mFailure = Schedule(FailLevel());
}

Routine LiquidPuzzleManager::FailLevel() {
    PlaySound(levelFailSound);
    emptyBottle->BackToStart();
    PourAway();
    co_await ShowFor(levelFailPanel, 1);
}

Routine LiquidPuzzleManager::WinLevel() {
    TellStory(fmt::format("togo_level_complete_{}", mCurrentLevel));
    emptyBottle->Fly(mCurrentLevel);
    SetColliderStatus(false);
    if (++mCurrentLevel == cLevels) {
        Completed();
        co_return;
    }
    PlaySound(levelCompleteSound);
    co_await Seconds(1);
    PourAway();
    SetColliderStatus(true);
}

} // namespace com::quarrow::ozc::liquidpuzzle
