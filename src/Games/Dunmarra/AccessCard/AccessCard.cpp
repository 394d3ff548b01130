/*
 * Shows a path over a grid of cells, level by level, and has the player draw it again with one
 * drag. The cells turn finger movement into cell indices, and the manager compares each with the
 * next step of the path. A wrong cell leads to Fail, which shows the same level again; the last
 * cell leads to Pass, which goes on to the next level or completes the puzzle. The position in the
 * path and the current level are shared by these routines, which hold locks while they run.
 */
#include "AccessCard.h"

#include "Engine/Data/Record.h"

namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle {

COMPONENT(AccessCardEntityManager)
COMPONENT(AccessCardPuzzleManager, UpdateAndShowLevelIndication)

static constexpr Color cWhite = {1, 1, 1, 1}, cRed = {1, 0, 0, 1};

// ---- A cell ----

void AccessCardEntityManager::InitializeEntity(Cell cell) {
    index = cell;
    if (!spr)
        spr = entitySprite->Get<SpriteRenderer>();
    if (_Text && Game()->_IsInDevelopment)
        _Text->_Text = fmt::format("{},{}", cell.x, cell.y);
}

void AccessCardEntityManager::Light(Color color) {
    // Kills a running fade or blink first; otherwise it would go on changing the colour set here.
    ResetPuzzle();
    spr->_Color = color;
    entitySprite->SetActive(true);
}

void AccessCardEntityManager::ShowWrong() {
    Light(cRed);
    SetShown(wrongMark, true);
}

void AccessCardEntityManager::EntityGlowState(Color color) {
    Light(color);
    // When the fade ends, the cell is switched off too, so a flash leaves nothing behind.
    Play(FadeTo(spr, 0, Game()->_EntityGlowDuration, {.ease = Ease::Linear, .complete = [this] { ResetPuzzle(); }}));
}

void AccessCardEntityManager::StartLoopingGlowTween(Color color) {
    Light(color);
    auto blink = [this] { Game()->sounds.PlayUnlessPlaying(Game()->_Blink, 0.25f); };
    // Swings the alpha between that of the given colour and 1, 0.25 s each way, without end until
    // ResetPuzzle kills the tween.
    Play(FadeTo(spr, 1, 0.25f, {.loops = -1, .loop = Loop::BackAndForth, .eachLoop = blink}));
}

void AccessCardEntityManager::ResetPuzzle() {
    TweensOf(spr).Kill();
    entitySprite->SetActive(false);
    SetShown(wrongMark, false);
}

void AccessCardEntityManager::OnPointerDown(PointerEvent& event) {
    // Decided once at the press: a finger that went down while input was refused can't start
    // drawing later without lifting.
    mCanDrag = Game()->TakesInput();
    mFinger.Begin(event.board);
}

void AccessCardEntityManager::OnDrag(PointerEvent& event) {
    if (mCanDrag && Game()->Awaits(index)) // the finger may have left it by the time that the drag begins
        Game()->AddDraggedEntityToList(index);
    // One event can yield several places. Input is asked for again at each, since a cell added
    // just before may have started Fail or Pass.
    for (Vec2 place : mFinger.MoveTo(event))
        if (!mCanDrag || !Game()->TakesInput())
            event.cancelDrag = true;
        else if (auto entered = PieceAt<AccessCardEntityManager>(Owner()->BoardToWorld(place)))
            Game()->AddDraggedEntityToList(entered->index);
}

// ---- The board ----

AccessCardPuzzleManager::AccessCardPuzzleManager()
    : Puzzle({.id = "DQ_CH1_SC3_PZ6_Accesscard_Puzzle", .resetsToStart = false, .pausesUnder = cAnyCover}) {}

bool AccessCardPuzzleManager::SetUp() {
    if (!_EntityTemplate->Get<BoxCollider>())
        return WrongData("_EntityTemplate needs a BoxCollider");
    // Must come before GenerateEntities, which takes the cells from the first level read here.
    if (!ReadJsonData())
        return false;
    GenerateEntities();
    return true;
}

bool AccessCardPuzzleManager::ReadJsonData() {
    // A missing or unreadable file becomes an empty LevelInfo, which the next check refuses
    // because _MaxLevel is at least 1.
    mLevels = FromJson<LevelInfo>(_JsonDataFile ? _JsonDataFile->Text() : "").value_or(LevelInfo{});
    if (_MaxLevel < 1 || std::ssize(mLevels.levelDatas) < _MaxLevel)
        return WrongData("_JsonDataFile has {} levels, and _MaxLevel is {}", mLevels.levelDatas.size(), _MaxLevel);
    // Cells are spawned only for the first level's data, so the paths of all levels have to stay
    // within it; the show looks up an entity for each step.
    std::set<Cell> grid;
    for (const CellData& cell : mLevels.levelDatas[0].cellData)
        grid.insert(cell.cellIndex);
    for (int i = 0; i < _MaxLevel; i++) {
        std::vector<Cell> path = mLevels.levelDatas[i].Path();
        if (path.empty() || !std::ranges::all_of(path, [&](Cell cell) { return grid.contains(cell); }))
            return WrongData("the path of level {} in _JsonDataFile breaks off or leaves the grid", i);
    }
    return true;
}

void AccessCardPuzzleManager::GenerateEntities() {
    for (const CellData& data : mLevels.levelDatas[0].cellData) {
        Cell cell = data.cellIndex;
        Ref<AccessCardEntityManager> entity = mEntities[cell] = Spawn(_EntityTemplate, _EntityParent);
        entity->Owner()->SetScale(1);
        // The y part is flipped below, so cell 0,0 lies half a collider to the right of
        // _StartPoint and half a collider below it.
        Vec2 fromCorner = cell * _BufferSpace + entity->Get<BoxCollider>()->Size() / 2;
        entity->Owner()->SetLocalPosition(_StartPoint->LocalPosition() + fromCorner * Vec2(1, -1));
        entity->InitializeEntity(cell);
    }
}

void AccessCardPuzzleManager::LayOut() {
    mCurrentLevel = 0;
    OnPuzzleReset();
}

void AccessCardPuzzleManager::Opened() {
    if (CloseUpName() != "DQ_CH1_SC3_PP9_Accesscard_Area_Popup")
        SetScaleTimes(m_MiniGameViewScript, {.in = 1});
    if (IsBusy()) // it was closed before the player could draw: show the path from its start
        OnPuzzleReset();
}

// Repeats the current level only; the level counter goes back to 0 in LayOut, not here.
void AccessCardPuzzleManager::ResetGame() {
    if (TakesInput() && BeginReset())
        OnPuzzleReset();
}

void AccessCardPuzzleManager::ShowSolved() {
    for (int level = 0; level < _MaxLevel; level++)
        UpdateAndShowLevelIndication(level, false, true);
    for (const auto& [cell, entity] : mEntities) {
        if (std::ranges::count(mPath, cell))
            entity->Light(cWhite);
        else
            entity->ResetPuzzle();
    }
}

// ---- A level ----

void AccessCardPuzzleManager::OnPuzzleReset() {
    // Stops an earlier show or result first, so that two routines don't light cells and change
    // mMatched side by side.
    CancelPending();
    for (const auto& [cell, entity] : mEntities)
        entity->ResetPuzzle();
    Schedule(ShowGlowSequence());
}

Routine AccessCardPuzzleManager::ShowGlowSequence() {
    Lock show = Showing();
    co_await Until([this] { return IsRunning(); });
    if (mCurrentLevel == _MaxLevel) // the board was closed after the last level was won, but before Completed
        co_return Completed();
    mPath = mLevels.levelDatas[mCurrentLevel].Path();
    mMatched = 0;
    co_await Seconds(0.2);
    for (Cell cell : mPath) {
        mEntities[cell]->EntityGlowState(_SequenceColor);
        co_await Seconds(_GlowWaitDelay);
    }
    // The loop has already waited _GlowWaitDelay after the last cell. With a fade of 0.5 s and a
    // delay of 0.2 s, 0.3 s remain; with a delay longer than the fade, nothing does.
    co_await Seconds(std::max(_EntityGlowDuration - _GlowWaitDelay, 0.0f));
}

void AccessCardPuzzleManager::AddDraggedEntityToList(Cell cell) {
    // A cell off the path gets the path's length as its place. With 5 steps and 2 matched, places
    // 0 and 1 are ignored, 2 is right, and 3, 4 or 5 fail.
    int place = static_cast<int>(std::ranges::find(mPath, cell) - mPath.begin());
    if (place < mMatched)
        return;
    // The last right cell was still blinking; it now becomes steady white, also if the new cell is
    // wrong.
    if (mMatched > 0)
        mEntities[mPath[mMatched - 1]]->Light(cWhite);
    sounds.Stop(_Blink);
    PlaySound(_DragSound);
    if (place != mMatched)
        Schedule(Fail(cell));
    else if (++mMatched == std::ssize(mPath))
        Schedule(Pass());
    else
        mEntities[cell]->StartLoopingGlowTween(_LoopingColor);
}

Routine AccessCardPuzzleManager::Fail(Cell wrong) {
    // Held through the nested show as well, until the player may draw again.
    Lock busy = Busy();
    PlaySound(_WrongDragSound);
    mEntities[wrong]->ShowWrong();
    co_await Seconds(1);
    PlaySound(_PuzzleFail);
    co_await GlowSequenceForEntities(wrong, cRed);
    co_await ShowGlowSequence();
}

Routine AccessCardPuzzleManager::Pass() {
    Lock busy = Busy();
    Cell destination = mLevels.levelDatas[mCurrentLevel].destinationIndex;
    // The counter rises before the waits, so a level that was won stays won if the board is closed
    // during the flash.
    UpdateAndShowLevelIndication(mCurrentLevel++, false, true);
    mEntities[mPath.back()]->Light(cWhite);
    co_await Seconds(1);
    co_await GlowSequenceForEntities(destination, cWhite);
    // The counter has already moved on, so equality means that the last level was just won.
    if (mCurrentLevel == _MaxLevel)
        co_return Completed();
    PlaySound(_LevelComplete);
    co_await Seconds(_NextLevelDelay * 1.5);
    co_await ShowGlowSequence();
}

// A flash that spreads over the grid, a cell a frame.
Routine AccessCardPuzzleManager::GlowSequenceForEntities(Cell from, Color color) {
    // Sorted by steps across plus steps down: from cell 1,1, cell 3,2 is at 2 + 1 = 3. A multimap
    // is needed because many cells share a distance.
    std::multimap<int, Ref<AccessCardEntityManager>> byDistance;
    for (const auto& [cell, entity] : mEntities)
        if (cell.x < mRowsColumns.x && cell.y < mRowsColumns.y)
            byDistance.emplace(std::abs(cell.x - from.x) + std::abs(cell.y - from.y), entity);
    for (const auto& [distance, entity] : byDistance) {
        entity->EntityGlowState(color);
        co_await NextFrame();
    }
}

void AccessCardPuzzleManager::UpdateAndShowLevelIndication(int index, bool failed, bool state) {
    SetPicture(EntryOf(_LevelIndicators, index), failed ? _Red : _Green);
    SetShown(EntryOf(_LevelIndicators, index), state);
}

} // namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle
