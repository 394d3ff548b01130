/*
 * Runs the dance from the dialogs through the tutorial and the waves to a full bar or a lost game.
 * PlayWaves builds a row, moves it and waits until mReached says that all its entities have left
 * the line. DanceLine turns overlaps into the selected entity and the flags of its parts, and
 * input goes to that entity. ApplyVerdict turns the answers into feedback and points. The points
 * add up over all waves, and mStage tells which phase input and overlaps belong to.
 */
#include "DanceGame.h"

#include "DanceTutorial.h"
#include "Engine/Data/Record.h"
#include "Flow/Flowchart.h"

#include <sstream>

namespace Games {

INTERFACE(DanceDatabase)
INTERFACE(DanceLine)
INTERFACE(DanceGame)

bool DanceDatabase::GetDatafromJsonFile() {
    // Without a file, the data that _LevelData already holds is used. A file that can't be read
    // empties it and makes SetUp fail.
    if (!_LevelJsonFile)
        return true;
    std::optional<DanceLevelData> read = FromJson<DanceLevelData>(_LevelJsonFile->Text());
    _LevelData = read.value_or(DanceLevelData{});
    return read.has_value();
}

// ---- What the host calls ----

DanceGame::DanceGame(PuzzleRules rules) : DanceShow(std::move(rules)) {
    mRules.hides = Buttons::Both;
    mRules.resets = false;
    mRules.pausesUnder = cAnyCover;
}

bool DanceGame::SetUp() {
    if (!_PuzzleDatabase->GetDatafromJsonFile())
        return WrongData("_LevelJsonFile isn't a file of waves");
    const std::vector<DanceLevelMap>& waves = _PuzzleDatabase->_LevelData._LevelMap;
    if (waves.size() < cWaves)
        return WrongData("_LevelMap has {} waves, and needs {}", waves.size(), cWaves);
    // Each wave needs at least one entity that can be made, because PlayWaves asks for the last
    // one in the row. Single unknown tokens are allowed and skipped later.
    for (int wave = 0; wave < cWaves; wave++)
        if (std::ranges::none_of(SplitLevelMap(wave), [this](const std::string& token) { return !!TemplateFor(token); }))
            return WrongData("no token in \"{}\" is an _EntityType", waves[wave]._LevelMap);
    // This has to come before the tutorial's SetUp, which may check an index against the size of
    // this list.
    std::erase(_TutorialManager->_MovingObjectsGO, nullptr);
    return DanceShow::SetUp() && _TutorialManager->SetUp();
}

// Puts everything back to the state before the dialogs, then schedules the routine that waits for
// them. Entities of an earlier game are destroyed here, whichever list they are in.
void DanceGame::LayOut() {
    mStage = Stage::Waiting;
    _TutorialManager->Owner()->SetActive(false);
    _TutorialManager->ResetTutorial();
    DestroyReachedEntities();
    SetPoints(0);
    ShowLevelFailPanel(false, false);
    ResetAllFeedbacks();
    StartAnimationsAfterDialogs(false);
    Schedule(StartMinigameEntitiesAfterDialogs());
}

void DanceGame::ShowTexts() {
    _TutorialManager->SetLocaleText(_TutorialHeading.GetLocalized(), _RedBallText.GetLocalized(), _PurpleBallText.GetLocalized(),
                                    _YellowBallText.GetLocalized());
    SetText(_PanelText, _LevelFailText.GetLocalized() + "<br>" + _TryAgainText.GetLocalized());
}

void DanceGame::Solved() {
    StopBGMSound(0.75f);
    ResetTapUI(); // the finger may still be down
    _TutorialManager->Owner()->SetActive(false);
    SetShown(_PuzzleElements, false);
    SetShown(_UIElements, false);
    ShowLevelFailPanel(false, false);
    DisplaySequenceText("");
    SetText(WaveLabel(), ""); // content may show it from the start
    StartAnimationsAfterDialogs(false);
    DestroyReachedEntities();
}

// ---- The waves ----

Routine DanceGame::StartMinigameEntitiesAfterDialogs() {
    co_await Until([this] { return IsRunning() && CheckIfDialogsCompleted(); });
    mStage = Stage::Tutorial;
    StartAnimationsAfterDialogs(true);
    PlayBGMSound(0.5f);
    _TutorialManager->Owner()->SetActive(true);
    _TutorialManager->StartMovingObjects();
}

void DanceGame::StartGameAfterTutorial() {
    if (!IsTutorialRunning()) // it ends once
        return;
    _TutorialManager->Owner()->SetActive(false);
    StopBGMSound(1);
    SetShown(_PuzzleElements, true);
    Schedule(PlayWaves(2));
}

// Plays all waves without a break for the result: a bar that fills early doesn't end the game, and
// one that isn't full is judged after the last wave. The caller sets the points to 0 beforehand,
// because they aren't reset here.
Routine DanceGame::PlayWaves(float wait) {
    mStage = Stage::Waves;
    for (mLevelIndex = 0; mLevelIndex < cWaves; mLevelIndex++) {
        GenerateMovingEntities();
        ShowWaveText(mLevelIndex + 1, destinationTransform->LocalPosition(), wait);
        // The given wait holds for the first wave, and later ones wait 1 second. PlayWaves(2)
        // waits 2, 1 and 1.
        co_await Seconds(std::exchange(wait, 1));
        if (_BGM)
            PlayBGMSound(0);
        MoveEntities();
        // OnLeftLine counts mReached up for hits and misses alike, so a missed entity doesn't hold
        // up the wave.
        co_await Until([this] { return mReached == std::ssize(mEntities); });
        // The points are final once the last entity has left the line, so the result can be told
        // while the row still moves on.
        if (mLevelIndex + 1 == cWaves)
            FadeMinigameSoundOnLevelComplete();
        // The last entity has the longest way, so the next row waits for it to get past this
        // point.
        co_await Until([this] { return HasPassed(mEntities.back(), _PointToCheckNextWave); });
        co_await Seconds(1);
    }
    co_await Seconds(0.5);
    if (IsBarFull()) {
        Completed();
        co_return;
    }
    // From here on, a tap starts the countdown to another try instead of being judged.
    mStage = Stage::Lost;
    DisplaySequenceText("");
    ShowLevelFailPanel(true, true);
    StartAnimationsAfterDialogs(false);
}

DanceMove DanceGame::Wanted() const { return IsTutorialRunning() ? _TutorialManager->Wanted() : _TargetObject->Wanted(); }

bool DanceGame::IsDancing() const { return IsTutorialRunning() || (mStage == Stage::Waves && mReached < std::ssize(mEntities)); }

std::vector<std::string> DanceGame::SplitLevelMap(int level) const {
    std::vector<std::string> tokens;
    std::istringstream row(_PuzzleDatabase->_LevelData._LevelMap[level]._LevelMap);
    for (std::string token; std::getline(row, token, ',');)
        tokens.push_back(Flow::Trimmed(token));
    return tokens;
}

// The token has to equal _EntityType exactly. Null means that there is no template, and the
// callers leave such a token out.
Ref<DanceEntity> DanceGame::TemplateFor(const std::string& token) const {
    auto found = std::ranges::find(_EntitiesToGenerate, token, &EntitiesCollection::_EntityType);
    return found == _EntitiesToGenerate.end() ? nullptr : found->_Entity;
}

void DanceGame::GenerateMovingEntities() {
    StartAnimationsAfterDialogs(true);
    // The row before is only set aside here. It is destroyed with the others when the game is laid
    // out again, solved or retried.
    std::ranges::copy(std::exchange(mEntities, {}), std::back_inserter(mEntitiesToDestroy));
    mReached = 0;
    const DanceLevelMap& wave = _PuzzleDatabase->_LevelData._LevelMap[mLevelIndex];
    // The edge is where the next entity begins, and its middle lies half a width further. With
    // widths of 2 and a step of 1, the first stands at 1, the edge moves to 3, and the second
    // stands at 4.
    float edge = 0, width = 0;
    for (const std::string& token : SplitLevelMap(mLevelIndex)) {
        Ref<DanceEntity> original = TemplateFor(token);
        if (!original)
            continue;
        Ref<DanceEntity> entity = Spawn(original, movingEntititesParent);
        entity->SetData(token, wave._EntityInfo);
        entity->Owner()->SetScale(1);
        if (Ref<BoxCollider> box = entity->Get<BoxCollider>()) // an entity without a collider is as wide as the one before
            width = box->Size().x;
        entity->Owner()->SetLocalPosition({edge + width / 2, 0});
        edge += width + wave._XStepDistance;
        mEntities.push_back(entity);
    }
}

void DanceGame::MoveEntities() {
    float speed = std::array{_TweenTimeScaleForLevel1, _TweenTimeScaleForLevel2, _TweenTimeScaleForLevel3}[mLevelIndex];
    // All have the same goal but different ways to it. A common speed keeps the gaps, while a
    // common duration would make the far ones faster and push the row together.
    for (const Ref<DanceEntity>& entity : mEntities)
        Play(LocalMoveTo(entity->Owner(), destinationTransform->LocalPosition(), speed, {.ease = Ease::Linear, .bySpeed = true}));
}

// Compares local places, because entities move by them: the markers may have other parents.
bool DanceGame::HasPassed(Ref<DanceEntity> entity, Ref<Object> point) const {
    // Passing means being at least as near to the destination as the point is. If the point is 4
    // units away from it, an entity at 5 hasn't passed, but one at 4 has.
    Vec2 end = destinationTransform->LocalPosition();
    Ref<Object> body = entity->_EntityTransform ? entity->_EntityTransform : entity->Owner();
    return Distance(body->PositionIn(movingEntititesParent), end) <= Distance(point->LocalPosition(), end);
}

void DanceGame::FadeMinigameSoundOnLevelComplete() {
    StopBGMSound(0.75f);
    DisplaySequenceText((IsBarFull() ? _SequenceCompleteText : _SequenceFailText).GetLocalized());
    PlaySound(IsBarFull() ? _LevelCompleteSound : _LevelFailSound);
    if (IsBarFull())
        OnBarFull();
}

void DanceGame::DestroyReachedEntities() {
    // Each list is emptied before its entities are destroyed, so a second call finds nothing to
    // destroy again.
    for (std::vector<Ref<DanceEntity>>* list : {&mEntities, &mEntitiesToDestroy})
        for (const Ref<DanceEntity>& entity : std::exchange(*list, {}))
            entity->Owner()->Destroy();
}

// ---- The line ----

void DanceLine::OnOverlapEnter(const Overlap& overlap) {
    if (Game()->CurrentTargetObject() != this)
        return;
    Ref<Object> object = overlap.other->Owner();
    // The tail is checked first, because an object that is neither a part nor an entity ends this
    // method below.
    if (_CurrentEntitySelected && _CurrentEntitySelected->Tail() == object)
        _CurrentEntitySelected->isTailOnLine = true;
    Ref<DancePart> part = object->Get<DancePart>();
    if (part) {
        part->isOnLine = true;
    } else if (Ref<DanceEntity> entity = object->Get<DanceEntity>()) {
        // The newest entity takes the taps from now on, even if the one before still touches the
        // line.
        _CurrentEntitySelected = entity;
        Game()->ResetLineUI();
    } else {
        return;
    }
    if (Game()->IsTutorialRunning() && _CurrentEntitySelected && object->IsBelow(_CurrentEntitySelected->Owner()))
        Game()->_TutorialManager->OnEnteredLine(!!part);
}

void DanceLine::OnOverlapLeave(const Overlap& overlap) {
    if (Game()->CurrentTargetObject() != this)
        return;
    Ref<DancePart> part = overlap.other->Get<DancePart>();
    // The flag is cleared before the check for inactive objects, or a part that was switched off
    // would still count as being on the line.
    if (part)
        part->isOnLine = false;
    // An object that is switched off while it touches the line leaves it too, but hasn't crossed it.
    if (!overlap.own->IsActive() || !overlap.other->IsActive())
        return;
    // The verdict comes before the tutorial hears of the departure, so what it then asks of the
    // entity is already up to date.
    if (Game()->IsJudging()) {
        if (part) {
            Game()->OnLeftLine(part);
        } else if (Ref<DanceEntity> entity = overlap.other->Get<DanceEntity>()) {
            // The next entity may have reached the line already, and must stay selected when this
            // one leaves.
            if (_CurrentEntitySelected == entity)
                _CurrentEntitySelected = {};
            Game()->OnLeftLine(entity);
        }
    }
    if (Game()->IsTutorialRunning())
        Game()->_TutorialManager->OnLeftLine();
}

// ---- Hits and misses ----

// False in a tutorial that has rules of its own.
bool DanceGame::IsJudging() const { return !IsTutorialRunning() || _TutorialManager->IsJudged(); }

void DanceGame::OnMultiTap(int count, int highest) {
    if (!TakesInput() || !IsJudging())
        return;
    if (mStage == Stage::Lost) {
        Schedule(StartTimerSequence());
        return;
    }
    ShowTapFeedback();
    if (Ref<DanceEntity> entity = CurrentTargetObject()->_CurrentEntitySelected) {
        Ref<DancePart> part = entity->PartOnLine(); // after the tap, it may be the next one
        ApplyVerdict(entity, entity->Tap(count, highest), part);
    }
}

void DanceGame::OnFingerHeldDown() {
    if (!TakesInput() || !IsJudging() || mStage == Stage::Lost)
        return;
    ShowHeldFeedback(2, true);
    if (Ref<DanceEntity> entity = CurrentTargetObject()->_CurrentEntitySelected)
        entity->Hold();
}

// Has none of the checks of OnFingerHeldDown: a finger that is lifted ends the hold and its
// feedback even while no new input is taken.
void DanceGame::OnFingerHeldUp() {
    ShowHeldFeedback(1, false);
    if (Ref<DanceEntity> entity = CurrentTargetObject()->_CurrentEntitySelected)
        entity->LetGo();
}

void DanceGame::OnLeftLine(Ref<DancePart> part) {
    Ref<DanceEntity> entity = part->Owner()->GetAbove<DanceEntity>();
    if (entity)
        ApplyVerdict(entity, entity->Leave(part));
}

void DanceGame::OnLeftLine(Ref<DanceEntity> entity) {
    ResetLineUI();
    // An entity that is already decided gives no second verdict here, but is still counted below
    // as having left.
    ApplyVerdict(entity, entity->Leave());
    ShowEntityFeedback(entity);
    // Counted after the verdict, because PlayWaves reads the points as soon as the count is full.
    if (!IsTutorialRunning())
        mReached++;
}

// Each verdict ends at its own depth: a miss is shown, a part's hit adds feedback, and a whole hit
// also gives a point. A purple entity with three balls therefore gives one point, not three. In
// the tutorial no points are given, and the tutorial hears of the hit instead.
void DanceGame::ApplyVerdict(Ref<DanceEntity> entity, DanceEntity::Verdict verdict, Ref<DancePart> part) {
    using enum DanceEntity::Verdict;
    if (verdict == Miss)
        ShowMiss(entity);
    if (verdict == Miss || verdict == Nothing)
        return;
    ShowHit(entity, part);
    if (!IsTutorialRunning())
        ShowVisualAndTextFeedbacks();
    if (verdict == PartHit)
        return;
    if (IsTutorialRunning())
        _TutorialManager->OnHit(entity);
    else
        SetPoints(mPoints + 1);
}

void DanceGame::SetPoints(int points) {
    mPoints = points;
    ShowFill(Fill());
}

// The share of the bar that is filled, never more than 1. ExtraPoints raises the worth of each
// point: at 0 it takes cFullBar points to fill the bar, at 0.5 two thirds of them.
float DanceGame::Fill() const { return std::min(static_cast<float>(mPoints) * (1 + ExtraPoints()) / cFullBar, 1.0f); }

// ---- After a lost game ----

Routine DanceGame::StartTimerSequence() {
    // Held until the routine ends, and so through the whole countdown.
    Lock busy = Busy();
    ShowLevelFailPanel(true, false);
    // Counts 3, 2, 1. Without a _TimerText the loop is skipped, and the waves start again at once.
    for (int number = 3; _TimerText && number > 0; number--) {
        _TimerText->_Text = std::to_string(number);
        co_await Play(ScaleTo(_TimerText->Owner(), 15, 0.75f));
        PlaySound(_TimerSound);
        // The fade isn't awaited and runs beside the slower shrinking. It is over before the alpha
        // goes back to 1 for the next number.
        Play(FadeTo(_TimerText, 0, 0.25f));
        co_await Play(ScaleTo(_TimerText->Owner(), 0, 0.75f));
        _TimerText->_Color.a = 1;
    }
    ShowLevelFailPanel(false, false);
    // The points and the old rows have to go before PlayWaves, which would otherwise add to the
    // score of the lost game.
    SetPoints(0);
    DestroyReachedEntities();
    Schedule(PlayWaves(1)); // the tutorial doesn't come again
}

} // namespace Games
