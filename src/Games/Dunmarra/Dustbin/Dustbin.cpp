/*
 * One queue of kind numbers drives the game: the front is the item on show, Swipe compares the
 * player's direction with it, and a right swipe pops it. CheckForLevelComplete then shows the next
 * item or refills the queue, with a further pass of the lesson or with a level. FailLevel stops
 * further swipes until ResetGame starts the lesson again, while mClearedLevels keeps the progress.
 * SetUp checks the data first, because the dealing code indexes its lists without checks of its
 * own.
 */
#include "Dustbin.h"

#include <cctype>

namespace Quarrow::DQ::Puzzles::DQ_CH1_SC2_PZ2_Dustbin_Mini_Game {

DATA_ASSET(DustbinPuzzleDatabase)
COMPONENT(DustbinEntiyManager)
COMPONENT(DustbinSwipeManager, GetSwipeDirection)
COMPONENT(DustbinLevelIndicator, OnClickedOnResetPanel)
COMPONENT(DustbinPuzzleManager)

static bool HaveItems(const std::vector<LevelData>& levels, size_t count) {
    // The size is compared before begin() + count is formed, which would otherwise run past the
    // end. A count of 0 is refused, so an empty list never passes.
    return count > 0 && levels.size() >= count &&
           std::all_of(levels.begin(), levels.begin() + count, [](LevelData level) { return level._NumberOfEntity > 0; });
}

// _MemorizeLevelData is read in two ways: by level for _RepeatingValue, and by pass for the
// batches. It therefore needs an entry for each level and a whole one for each pass of the longest
// lesson. Repeats of 1, 3 and 1 need entries 0 to 2 to be whole.
bool DustbinPuzzleDatabase::CoversEveryLesson() const {
    // Batch b deals kind b, so more batches than kinds would make Kind() read past _EntityInfo.
    if (_MemorizeLevelInfo.size() > _EntityInfo.size() || _MemorizeLevelData.size() < _LevelInfo.size())
        return false;
    // Starts at 1 because pass 0 is dealt before any repeat count is looked at.
    int passes = 1;
    for (size_t level = 0; level < _LevelInfo.size(); level++)
        passes = std::max(passes, _MemorizeLevelData[level]._RepeatingValue);
    // take() stops quietly at the end of a short list, so the size has to be compared as well.
    return passes <= std::ssize(_MemorizeLevelData) &&
           std::ranges::all_of(_MemorizeLevelData | std::views::take(passes), [this](const auto& pass) { return IsWhole(pass); });
}

const DataForLevel& DustbinPuzzleDatabase::Lesson(int pass, bool afterFailure) const {
    // A reset entry that lacks a batch is passed over, and the regular pass is dealt instead.
    bool isShort = afterFailure && !_ResetLevelData.empty() && IsWhole(_ResetLevelData[0]);
    return isShort ? _ResetLevelData[0] : _MemorizeLevelData[pass];
}

bool DustbinPuzzleDatabase::IsWhole(const DataForLevel& pass) const {
    return HaveItems(pass._LevelData, _MemorizeLevelInfo.size());
}

// ---- An item ----

void DustbinEntiyManager::InitEntity(const EntityData& kind, bool masked) {
    Owner()->SetName(fmt::format("Entity{}", EnumName(kind._EntityColorCode)));
    Owner()->SetScale(1);
    spr->_Sprite = kind._Sp;
    spr->_Color = {};
    SetMaskStatus(masked);
    if (!_LevelFailParticles)
        return;
    SetShown(_LevelFailParticles, false);
    _LevelFailParticles->_Color = kind._EntityColor;
    _LevelFailParticles->_ColorOverLife = {{0, Color{}}, {1, Color{}.WithAlpha(0)}};
}

void DustbinEntiyManager::SetMaskStatus(bool shown) { SetShown(maskObject ? maskObject : Owner()->Child(0), shown); }

Routine DustbinEntiyManager::MoveEntiyToPos(Vec2 bin) {
    // The fade waits for the flight, so an item takes 0.35 + 0.15 = 0.5 seconds before the next
    // can appear.
    co_await Play(LocalMoveTo(Owner(), bin, 0.35f));
    co_await Play(FadeTo(spr, 0, 0.15f));
}

Routine DustbinEntiyManager::MoveEntiyToPosForLevelFail(Vec2 way) {
    // The item starts at the origin of its parent. With the default factors, a way of (0, 1) takes
    // it to (0, 5) and puts the particles at (0, -1.5) in their own parent.
    co_await Play(LocalMoveTo(Owner(), way * mCustomMoveUpPosMultipler, 0.35f));
    Game()->PlaySound(Game()->_WrongFeedback);
    if (_LevelFailParticles) {
        _LevelFailParticles->_Turn = way.x == 0 ? Vec2(270, 270) : Vec2();
        _LevelFailParticles->Owner()->SetLocalPosition(way * -mParticlesGOPosMultiplier);
        SetShown(_LevelFailParticles, true);
        SetMaskStatus(false);
    }
    co_await Play(FadeTo(spr, 0, 0.15f));
    // Swipe awaits this routine before it calls FailLevel, so the reset panel stays away until the
    // particles have had their time.
    co_await Seconds(Game()->_ParticleDuration);
}

Routine DustbinEntiyManager::ShakeEntityOnWrongSwipe() {
    co_await Play(ShakePosition(Owner(), {0.1f, 0.1f}, 0.1f, {.aSecond = 1}));
}

void DustbinSwipeManager::GetSwipeDirection(std::string direction) {
    using enum SwipeDirection;
    // A thumb may slide while it taps a button, such as the one that closes the hint.
    bool isFromButton = std::ranges::any_of(Pointer::Current().Touches(), &Touch::beganOverUI);
    if (!Game()->TakesSwipes() || isFromButton)
        return;
    // A press on the area is good for one swipe and is used up here. A swipe without such a press
    // counts as a mistake, which FailLevel may still forgive during the lesson.
    if (!std::exchange(mCanSwipe, false))
        return Game()->FailLevel();
    // Any other text becomes None, which Swipe treats as a mistake in the lesson but ignores in a
    // level, unless the item itself wants None.
    Schedule(Game()->Swipe(direction == "N"   ? Up
                           : direction == "S" ? Down
                           : direction == "E" ? Right
                           : direction == "W" ? Left
                                              : None));
}

// ---- The display ----

void DustbinLevelIndicator::SetDefaultValues(const std::vector<LevelData>& levels) {
    // Both values have to be read before the timer shrinks the bar or the symbol moves, since
    // ResetTimer and ShowCheckpoint restore them from here.
    mDefaultTimeBarSize = timeBar->DrawnSize();
    mInitialPos = indicateSymbolT->LocalPosition();
    for (size_t i = 0; i < std::min(levels.size(), entityIndicators.size()); i++)
        SetText(entityIndicators[i], fmt::format("{}x", levels[i]._NumberOfEntity));
}

void DustbinLevelIndicator::ShowCheckpoint(int levelsCleared) {
    ResetTimer();
    ShowAll({_ResetPanel, _PuzzleCompletePanel}, false);
    // The first levelsCleared markers get the checkpoint picture and the others the default one. A
    // picture that isn't set leaves its markers as they are.
    for (int i = 0; const Ref<SpriteRenderer>& marker : levelIndicators)
        if (Ref<Sprite> look = i++ < levelsCleared ? checkpointSp : defaultSp)
            marker->_Sprite = look;
    // After two cleared levels the symbol stands at marker 1, the last one reached; before the
    // first it stands where it began.
    indicateSymbolT->SetLocalPosition({mInitialPos.x, levelsCleared > 0 ? HeightOf(levelsCleared - 1) : mInitialPos.y});
}

// Turns the height of a marker into the space of the symbol's parent: a marker at 3 and a parent
// at 1 give 2. Only offsets are subtracted, so this counts on an unscaled parent beside the
// markers.
float DustbinLevelIndicator::HeightOf(int marker) const {
    return levelIndicators[marker]->Owner()->LocalPosition().y - indicateSymbolT->Parent()->LocalPosition().y;
}

// Measures from where the symbol stands now, so ShowCheckpoint has to come first. From 4 down to a
// marker at 1 in 3 steps, each step is 1. A step count of 0 is taken as 1 to avoid dividing by
// zero.
void DustbinLevelIndicator::SetIconMoveValue(int level, int steps) {
    mIndicatorMoveValue = std::abs(indicateSymbolT->LocalPosition().y - HeightOf(level)) / std::max(steps, 1);
}

void DustbinLevelIndicator::OnSuccessfullSwipe() {
    // Steps always go down. If their number differs from the number of items, the next
    // ShowCheckpoint still sets the symbol exactly at the marker.
    indicateSymbolT->SetLocalPosition(indicateSymbolT->LocalPosition() - Vec2(0, mIndicatorMoveValue));
}

void DustbinLevelIndicator::StartLevelTimer(float seconds) {
    // Ends the timer of the previous item, which could otherwise run out during this one.
    ResetTimer();
    auto timeUp = [this] {
        if (!Game()->IsBusy()) // an item that is in flight has been swiped in time
            Game()->FailLevel();
    };
    // The shrinking bar is itself the clock: the level fails when its width reaches 0.
    mTimer = Play(DrawnSizeTo(timeBar, {0, mDefaultTimeBarSize.y}, seconds, {.ease = Ease::Linear, .complete = timeUp}));
}

void DustbinLevelIndicator::ResetTimer() {
    mTimer.Kill();
    timeBar->_Size = mDefaultTimeBarSize;
}

Routine DustbinLevelIndicator::OnLevelFail() {
    Puzzle::Lock busy = Game()->Busy();
    // A mistake can come while the bar is still running, and its end would then fail the level a
    // second time.
    mTimer.Kill();
    if (!_ResetPanel)
        co_return;
    Game()->_EntityParentT->SetActive(false);
    _ResetPanel->SetActive(true);
    if (!_ResetText_0 || !_ResetText_1)
        co_return;
    // Both texts start from their faint colours and fade in one after the other, a second each,
    // while the lock is held.
    _ResetText_0->_Color = _ResetText_1->_Color = _ResetTextColorWithoutAlpha;
    co_await Play(FadeTo(_ResetText_0, 1, 1));
    co_await Play(FadeTo(_ResetText_1, 1, 1));
}

Routine DustbinLevelIndicator::OnLevelComplete() {
    // The number of markers, not of levels, is passed, so spare markers shine too and the symbol
    // ends at the last one.
    ShowCheckpoint(static_cast<int>(levelIndicators.size()));
    co_await Seconds(0.5);
    SetShown(_PuzzleCompletePanel, true);
    if (!_PuzzleCompleteText)
        co_return;
    _PuzzleCompleteText->_Color = _PuzzleCompleteTextColorWithoutAlpha;
    Play(FadeTo(_PuzzleCompleteText, 1, 1));
}

void DustbinLevelIndicator::OnClickedOnResetPanel() { Game()->ResetGame(); }

// ---- The game ----

DustbinPuzzleManager::DustbinPuzzleManager()
    : Puzzle({.id = "DQ_CH1_SC2_PZ2_Dustbin_Mini_Game", .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool DustbinPuzzleManager::SetUp() {
    size_t levels = _PuzzleDatabase->_LevelInfo.size();
    if (!HaveItems(_PuzzleDatabase->_LevelInfo, levels) || _PuzzleDatabase->_LevelIndicatorsInfo.size() < levels ||
        _LevelIndicator->levelIndicators.size() < levels)
        return WrongData("each level of _LevelInfo needs items, an entry of _LevelIndicatorsInfo and a marker");
    if (!_PuzzleDatabase->CoversEveryLesson())
        return WrongData("_MemorizeLevelData or _EntityInfo lacks a level, a pass or a batch");
    _LevelIndicator->SetDefaultValues(_PuzzleDatabase->_LevelInfo);
    return true;
}

// A fresh start forgets the cleared levels, whereas ResetGame keeps them, and keeps mIsRetry for
// the short first pass.
void DustbinPuzzleManager::LayOut() {
    mClearedLevels = 0;
    mIsRetry = false;
    ResetLevelAndStartLearningPhase();
}

void DustbinPuzzleManager::ResetGame() {
    if (TakesInput() && BeginReset())
        ResetLevelAndStartLearningPhase();
}

void DustbinPuzzleManager::Solved() {
    _EntityParentT->SetActive(false);
    Schedule(_LevelIndicator->OnLevelComplete());
}

void DustbinPuzzleManager::ResetLevelAndStartLearningPhase() {
    mIsLearning = true;
    mIsLevelFailed = false;
    mPass = 0;
    _LevelIndicator->ShowCheckpoint(mClearedLevels);
    _EntityParentT->SetActive(true);
    DealPass();
}

// One kind after the other.
void DustbinPuzzleManager::DealPass() {
    const DataForLevel& pass = _PuzzleDatabase->Lesson(mPass, mIsRetry);
    // After a failure the queue still holds the items that weren't reached.
    mKindsLeft.clear();
    // Batches of 2, 1 and 1 give the queue 0, 0, 1, 2.
    for (int kind = 0; kind < std::ssize(_PuzzleDatabase->_MemorizeLevelInfo); kind++)
        mKindsLeft.insert(mKindsLeft.end(), pass._LevelData[kind]._NumberOfEntity, kind);
    MakeEntityReadyForSwipe();
}

// Round after round of all kinds, each shuffled anew. The first round lacks one.
void DustbinPuzzleManager::DealLevel() {
    size_t count = _PuzzleDatabase->_LevelInfo[mClearedLevels]._NumberOfEntity;
    // Fills up to at least count + 1, as one is dropped below. With four kinds and a count of 6,
    // two rounds give 8, the drop leaves 7 and the cut 6. SetUp has made sure that there is a
    // kind, without which this loop wouldn't end.
    while (mKindsLeft.size() <= count)
        std::ranges::copy(ShuffledNumbers(_PuzzleDatabase->_EntityInfo.size()), std::back_inserter(mKindsLeft));
    mKindsLeft.pop_front();
    mKindsLeft.resize(count);
    // Has to change before the item is made, which takes its mask and its timer from this flag.
    mIsLearning = false;
    _LevelIndicator->ShowCheckpoint(mClearedLevels);
    _LevelIndicator->SetIconMoveValue(mClearedLevels, _PuzzleDatabase->_LevelIndicatorsInfo[mClearedLevels]._LevelMarkers);
    MakeEntityReadyForSwipe();
}

void DustbinPuzzleManager::MakeEntityReadyForSwipe() {
    if (mCurrentEntity)
        mCurrentEntity->Owner()->Destroy();
    mCurrentEntity = Spawn(entityTemplate, _EntityParentT, Vec2());
    mCurrentEntity->InitEntity(Kind(), !mIsLearning);
    if (!mIsLearning)
        _LevelIndicator->StartLevelTimer(_PuzzleDatabase->_LevelIndicatorsInfo[mClearedLevels]._LevelTime);
}

Routine DustbinPuzzleManager::Swipe(SwipeDirection direction) {
    Lock busy = Busy();
    if (direction == Kind()._SwipeDirection) {
        PlaySound(_CorrectFeedback);
        co_await mCurrentEntity->MoveEntiyToPos(Kind()._MovePositions);
        if (!mIsLearning)
            _LevelIndicator->OnSuccessfullSwipe();
        // Popped only after the flight, because Kind() reads the front until then.
        mKindsLeft.pop_front();
        CheckForLevelComplete();
    } else if (mIsLearning) {
        // If mistakes are forgiven, FailLevel does nothing and the same item stays for another
        // try.
        co_await mCurrentEntity->ShakeEntityOnWrongSwipe();
        FailLevel();
    } else if (direction != SwipeDirection::None) {
        co_await mCurrentEntity->MoveEntiyToPosForLevelFail(StepOfSwipe(direction));
        FailLevel();
    }
}

void DustbinPuzzleManager::FailLevel() {
    if (mIsLearning && _CanResetWhileLearning)
        return;
    // mIsLevelFailed lasts until the lesson restarts, mIsRetry until its first pass is finished.
    mIsLevelFailed = mIsRetry = true;
    Schedule(_LevelIndicator->OnLevelFail());
}

void DustbinPuzzleManager::CheckForLevelComplete() {
    if (!mKindsLeft.empty())
        return MakeEntityReadyForSwipe();
    if (mIsLearning) {
        mIsRetry = false;
        // With a value of 2, pass 1 follows pass 0 and then the level begins. Values of 1 or less
        // give a single pass.
        if (++mPass < _PuzzleDatabase->_MemorizeLevelData[mClearedLevels]._RepeatingValue)
            return DealPass();
    } else {
        _LevelIndicator->SetLevelIndicatorStatus(true, mClearedLevels);
        // Returns after the last level, since DealLevel would index past _LevelInfo. Earlier
        // levels lead straight to the next, without a lesson between them.
        if (++mClearedLevels == std::ssize(_PuzzleDatabase->_LevelInfo))
            return Completed();
    }
    DealLevel();
}

std::string DustbinPuzzleManager::Wanted() const {
    // The queue is empty once the last level is cleared, and Kind() may not be called then.
    std::string word(EnumName(mKindsLeft.empty() ? SwipeDirection::None : Kind()._SwipeDirection));
    word[0] = static_cast<char>(std::tolower(word[0]));
    return word;
}

} // namespace Quarrow::DQ::Puzzles::DQ_CH1_SC2_PZ2_Dustbin_Mini_Game
