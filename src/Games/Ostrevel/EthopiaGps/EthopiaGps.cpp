/*
 * Plays the levels. InitLevel builds the stock, the slots, the map and the taxi from the level's
 * data, and runs again after a mistake. Arrows dropped in slots are reported through ArrowPlaced;
 * GO then starts a coroutine that drives the program slot by slot, asking the grid where each
 * arrow leads. A run ends in OnPuzzleFail, which rebuilds the level, or in OnPuzzleComplete, which
 * hands over to mLevels. mPlayersCell carries the taxi's place from one arrow to the next.
 */
#include "EthopiaGps.h"

namespace com::quarrow::ozc::ethopiagpspuzzle {

using End = DizezidaGridClass::End;

DATA_ASSET(DizezidaSpriteDatabase)
COMPONENT(DizezidaPlayerManager)
INTERFACE(GpsRoute)
COMPONENT(EhtiopiaPuzzleManager, OnGoButtonClick)

static constexpr Color cGrey = {0.5f, 0.5f, 0.5f, 1}, cBlack = {0, 0, 0, 1};

// ---- What drives ----

void DizezidaPlayerManager::SetPlayerEntityUI(Ref<Sprite> player, Ref<Sprite> mistake) {
    SetPicture(_playerSp, player);
    SetPicture(_feedbackSprites, mistake);
    SetShown(_feedbackSprites, false);
    Owner()->SetScale(0.85f);
}

void DizezidaPlayerManager::TurnPlayerAccordingToMotion(ArrowType direction) {
    // In the order of ArrowType, for a picture that looks to the right, so Up is 90. Nil has no
    // entry and at() would throw; FaultOf turns down levels with such a direction.
    static constexpr std::array<float, 4> cAngles = {90, -90, 180, 0};
    Owner()->SetLocalAngle(cAngles.at(static_cast<size_t>(direction)));
}

TweenTicket DizezidaPlayerManager::AddArrowEntityToListAndMove(Vec2 place) {
    // The delay is as long as the drive, so one call takes twice _PlayerTravelTime. The wait
    // between arrows in MovePlayerToValidCellItemSingular counts on this.
    return Play(LocalMoveTo(Owner(), place, _PlayerTravelTime, {.delay = _PlayerTravelTime}));
}

// ---- Levels ----

GpsRoute::GpsRoute(PuzzleRules rules) : Puzzle(std::move(rules)) {
    mRules.resetsWhileBusy = false;
    mRules.resetsToStart = false;
}

bool GpsRoute::SetUp() {
    if (!_PuzzleDatabase->GetDataFromJsonFile())
        return WrongData("_PuzzleDesign isn't a file of levels");
    if (!_gridItemsHolder->HasAllCells())
        return WrongData("needs 84 _CellItemsArray");
    const std::vector<LevelData>& levels = _PuzzleDatabase->grid_elements._LevelData;
    // Each level is checked here, before play, because building a level later reads its map and
    // start without checking them.
    for (size_t level = 0; level < levels.size(); level++)
        if (std::string fault = DizezidaGridClass::FaultOf(levels[level]); !fault.empty())
            return WrongData("level {} {}", level, fault);
    return mLevels.SetUp(this, levels.size(), [this] { InitLevel(); });
}

void GpsRoute::LayOut() {
    mLevels.LayOut();
    UpdateTutorialState(TutorialState::ForArrow);
}

void GpsRoute::InitLevel() {
    // Each step clears what the last run left behind, so this can be called again for the same
    // level. The map has to come before the taxi, which asks it for the start.
    GenerateArrowHolderEntity();
    _cachedArrowPlacementData->GeneratePlacementParent(Level().total_arrow);
    _gridItemsHolder->GenerateGridElements(Level(), [this](const std::string& id) { return GetGameElementTypeSprite(id); });
    SetColor(_goButton, cGrey);
    GeneratePlayerEntity();
    ChangeLevelFailPanelStatus(false, "");
    LevelBegins();
}

void GpsRoute::GenerateArrowHolderEntity() {
    for (const Ref<DizezidaArrowEntity>& holder : mArrowHolders)
        holder->Owner()->Destroy();
    mArrowHolders.clear();
    const std::vector<ArrowsData>& kinds = Level().arrow_type;
    // Four or more kinds stand closer together. With the default distances, three stand at 2.25, 0
    // and -2.25, and four at 2.5, 1, -0.5 and -2.
    const bool isTight = kinds.size() >= 4;
    Vec2 place = {_xStartPos, isTight ? _yStartPos : _yStartPos - 0.25f};
    for (const ArrowsData& kind : kinds) {
        Ref<DizezidaArrowEntity> holder = Spawn(_arrowHolderTemplate, _arrowParentHolder, place);
        holder->Owner()->SetName(fmt::format("ArrowHolder{}", mArrowHolders.size()));
        holder->SetData(kind);
        mArrowHolders.push_back(holder);
        place.y -= isTight ? _yDiffernece - 0.75f : _yDiffernece;
    }
}

void GpsRoute::GeneratePlayerEntity() {
    if (mPlayer)
        mPlayer->Owner()->Destroy();
    mPlayersCell = _gridItemsHolder->StartPoint();
    Ref<DizezidaCellItem> start = _gridItemsHolder->ItemAt(mPlayersCell);
    start->ShowUnderPlayer();
    mPlayer = Spawn(_PlayerTemplate, _gridItemsHolder->Owner(), start->Owner()->LocalPosition());
    mPlayer->SetPlayerEntityUI(GetGameElementTypeSprite("P"), GetGameElementTypeSprite("CautionMark"));
    mPlayer->TurnPlayerAccordingToMotion(Level().player_start_direction);
}

// ---- A run ----

void GpsRoute::ArrowPlaced() {
    PlaySound(_ArrowPlaceSound);
    SetColor(_goButton, {});
    UpdateTutorialState(TutorialState::ForGo);
}

void GpsRoute::OnGoButtonClick() {
    if (!TakesInput()) // a board that isn't open yet has no level
        return;
    // On a tutorial level GO also needs the state that ArrowPlaced sets. That state outlasts a
    // failed run, but the program is empty again by then, so the second test still stops GO.
    const bool isAskedFor = !Level().IsLevelTutorial || mTutorialState == TutorialState::ForGo;
    if (!isAskedFor || _cachedArrowPlacementData->Program().empty())
        return;
    SetTutorialParentStatus(false);
    Play(ColorTo(_goButton, cBlack, 0.1f, {.complete = [this] {
                     SetColor(_goButton, cGrey);
                     PlaySound(_GoButtonClickSound);
                 }}));
    Schedule(MovePlayerToValidCellItemSingular());
}

Routine GpsRoute::MovePlayerToValidCellItemSingular() {
    // Both locks live as long as this coroutine, through the panel and the rebuild after a
    // mistake. Only a win moves the bar's lock on.
    Lock busy = Busy(), bar = LockBar();
    const std::vector<ArrowType> program = _cachedArrowPlacementData->Program();
    for (int slot = 0; slot < std::ssize(program); slot++) {
        const DizezidaGridClass::Drive drive = _gridItemsHolder->GetValidCellItemToMove(mPlayersCell, program[slot]);
        const bool isRight = drive.end == End::Stop;
        co_await Follow(program[slot], drive);
        _cachedArrowPlacementData->ChangePlacedArrowColor(slot, isRight ? ArrowColorCode::Correct : ArrowColorCode::Wrong);
        if (!isRight) {
            co_await OnPuzzleFail(1);
            co_return;
        }
        // Follow has already taken two travel times. With an interval of 5 and a travel time of 1
        // there are 3 seconds left; with the defaults, 1 - 2 is below zero and there is no wait.
        co_await Seconds(std::max(0.0f, _NextTurnWaitInterval - 2 * mPlayer->_PlayerTravelTime));
        // Tested after each arrow, so a program may win before its last slot, and the arrows after
        // that are not driven.
        if (_gridItemsHolder->TypeAt(drive.to) == GameElementType::FinalDestination) {
            OnPuzzleComplete(std::move(bar));
            co_return;
        }
    }
    // Each arrow was right, but none ended on the destination. The slot number can't be -1, as GO
    // doesn't start an empty program.
    _cachedArrowPlacementData->ChangeFeedbackSymbolStatus(static_cast<int>(program.size()) - 1, true); // there is no other arrow
    co_await OnPuzzleFail(1.25f);
}

Routine GpsRoute::Follow(ArrowType arrow, DizezidaGridClass::Drive drive) {
    mPlayer->TurnPlayerAccordingToMotion(arrow);
    PlaySound(_ArrowTurningSound);
    // Without a road the taxi only turns. Before a blocker it still drives up to the last free
    // cell, but without the moving sound, and the run fails after that.
    if (drive.end == End::NoRoad)
        co_return;
    if (drive.end == End::Stop)
        PlayMovingSound();
    mPlayersCell = drive.to;
    co_await mPlayer->AddArrowEntityToListAndMove(_gridItemsHolder->ItemAt(drive.to)->Owner()->LocalPosition());
}

Routine GpsRoute::OnPuzzleFail(float wait) {
    SetShown(mPlayer->_feedbackSprites, true);
    PlaySound(_WrongFeedbackSound);
    co_await ShowLevelPanel(_LevelFail, wait, {});
    InitLevel();
}

void GpsRoute::OnPuzzleComplete(Lock bar) {
    if (mLevels.IsLast())
        ShowLevelPanelOnCompleteAndSkip(1);
    // The bar's lock goes along as a parameter of the panel's coroutine, which keeps it for as
    // long as that coroutine exists.
    mLevels.Win(ShowLevelPanel(_LevelComplete, 0, std::move(bar)));
}

// ---- The panel ----

Routine GpsRoute::ShowLevelPanel(LocaleString text, float wait, [[maybe_unused]] Lock bar) {
    co_await Seconds(wait);
    ChangeLevelFailPanelStatus(true, text.GetLocalized());
    // The text is full after 1.25 + 1 = 2.25 seconds and the panel after 2. With the last second
    // the routine ends 3 seconds after the wait, so the text can be read for 0.75 seconds.
    Play(FadeTo(_levelPanelText, 1, 1, {.delay = 1.25f}));
    co_await Play(FadeTo(_levelFailPanel, 1, 1, {.delay = 1}));
    co_await Seconds(1);
}

void GpsRoute::ShowLevelPanelOnCompleteAndSkip(float seconds) {
    ChangeLevelFailPanelStatus(true, _PuzzleComplete.GetLocalized());
    Play(FadeTo(_levelPanelText, 1, seconds));
    Play(FadeTo(_levelFailPanel, 1, seconds));
}

void GpsRoute::ChangeLevelFailPanelStatus(bool shown, const std::string& text) {
    SetText(_levelPanelText, text);
    // Both start out transparent even when shown, so a caller has to fade them in.
    SetAlpha(_levelFailPanel, 0);
    SetAlpha(_levelPanelText, 0);
    SetShown(_levelFailPanel, shown);
    SetShown(_levelPanelText, shown);
}

void GpsRoute::ShowSolved() {
    mLevels.LayOut(); // all arrows are back in their stock, also between two levels
    SetTutorialParentStatus(false);
    // This comes after the level is laid out again, since a rebuild spawns a new taxi.
    mPlayer->Owner()->SetActive(false);
    ShowLevelPanelOnCompleteAndSkip(0);
}

void GpsRoute::Solved() {
    mLevels.StartOver();
    HideBackButtonOfView();
}

// ---- The tutorial, until the first level is won ----

void GpsRoute::UpdateTutorialState(TutorialState state) {
    mTutorialState = state;
    if (Ref<Object> place = EntryOf(tutPointerPositions, state == TutorialState::ForGo ? 1 : 0); place && tutPointer)
        tutPointer->SetLocalPosition(place->LocalPosition());
    ShowTexts();
    SetTutorialParentStatus(true);
}

// Callers needn't ask which level is on: beyond the first one, a request to show the tutorial
// hides it.
void GpsRoute::SetTutorialParentStatus(bool shown) { SetShown(tutorialParent, shown && mLevels.Current() == 0); }

void GpsRoute::ShowTexts() {
    SetText(TutorialLabel(), (mTutorialState == TutorialState::ForGo ? _Text2 : _Text1).GetLocalized());
}

// ---- Ostrevel's own ----

Ref<Sprite> EhtiopiaPuzzleManager::GetGameElementTypeSprite(const std::string& id) const {
    return GetSpriteFromList(_PuzzleSpriteDatabase, &DizezidaSpriteDatabase::_DizezidaSpriteData, id);
}

// Assigning an empty Lock lets go of the one from a tutorial level.
void EhtiopiaPuzzleManager::LevelBegins() { mNoReset = Level().IsLevelTutorial ? Hide(Buttons::Reset) : Lock(); }

} // namespace com::quarrow::ozc::ethopiagpspuzzle
