#include "JhansiKeyRing.h"

#include "Games/Mechanics/LineShift.h"

namespace Quarrow::Puzzles::JhansiKeyRingPuzzle {

COMPONENT(Node)
COMPONENT(Key)
COMPONENT(JhansiKeyRingPuzzleManager)

static constexpr float cMoveSeconds = 0.2f;
static constexpr float cShortestDrag = 0.25f, cShortestDragUp = 0.5f;

// Sideways goes first, however far the finger has gone up or down.
static SwipeDirection DirectionOfDrag(Vec2 way) {
    if (std::abs(way.x) >= cShortestDrag)
        return way.x < 0 ? SwipeDirection::Left : SwipeDirection::Right;
    if (way.y <= -cShortestDrag)
        return SwipeDirection::Down;
    return way.y >= cShortestDragUp ? SwipeDirection::Up : SwipeDirection::None;
}

void Key::SetKind(int kind) {
    colorIndex = kind;
    keyRender->_Sprite = EntryOf(Game()->keySprites, kind);
}

void Key::OnDrag(PointerEvent& event) {
    Ref<Object> frame = Game()->puzzleTransform;
    SwipeDirection direction = DirectionOfDrag(frame->ToLocal(event.world) - frame->ToLocal(event.pressedWorld));
    if (!isDraggable || direction == SwipeDirection::None || !Game()->TakesInput())
        return;
    isDraggable = false;
    Schedule(Game()->MoveAffectedKeys(this, direction));
}

bool JhansiKeyRingPuzzleManager::SetUp() {
    keys = GridOf<Ref<Key>>({colCount, rowCount, {colSpacing, -rowSpacing}, {startXPos, startYPos}});
    if (std::ssize(defaultNodeKeyColors) < keys.Count())
        return WrongData("defaultNodeKeyColors needs a kind for each ring");
    for (Cell cell : keys.Cells()) {
        Spawn(nodeTemplate, puzzleTransform, keys.PlaceOf(cell));
        keys[cell] = Spawn(keyTemplate, puzzleTransform);
    }
    spawnedKeys = keys;
    return true;
}

void JhansiKeyRingPuzzleManager::LayOut() {
    keys = spawnedKeys;
    for (Cell cell : keys.Cells())
        Hang(cell, defaultNodeKeyColors[keys.IndexOf(cell)]);
}

void JhansiKeyRingPuzzleManager::ShowSolved() {
    for (Cell cell : keys.Cells())
        Hang(cell, cell.y);
}

void JhansiKeyRingPuzzleManager::Hang(Cell cell, int kind) {
    keys[cell]->SetKind(kind);
    keys[cell]->Owner()->SetLocalPosition(keys.PlaceOf(cell));
}

Routine JhansiKeyRingPuzzleManager::MoveAffectedKeys(Ref<Key> dragged, SwipeDirection direction) {
    Lock busy = Busy();
    mWrapIn.Finish(); // the key that is still coming in may belong to this line
    PlaySound(keydragclip);
    Cell start = keys.CellOf(std::ranges::find(keys.Values(), dragged) - keys.Values().begin()), step = keys.StepOf(direction);
    TweenTicket slide;
    for (Cell cell : LineThrough(keys, start, step))
        slide = Play(LocalMoveTo(keys[cell]->Owner(), keys.PlaceOf(cell + step), cMoveSeconds));
    co_await slide;
    MoveEdgeKey(ShiftLine(keys, start, step).front(), step);
    ValidateSolution();
}

void JhansiKeyRingPuzzleManager::MoveEdgeKey(Cell entry, Cell step) {
    Ref<Object> key = keys[entry]->Owner();
    key->SetLocalPosition(keys.PlaceOf(entry - step));
    mWrapIn = Play(LocalMoveTo(key, keys.PlaceOf(entry), cMoveSeconds));
}

void JhansiKeyRingPuzzleManager::ValidateSolution() {
    if (std::ranges::all_of(keys.Cells(), [this](Cell cell) { return keys[cell]->Kind() == cell.y; }))
        Completed();
}

} // namespace Quarrow::Puzzles::JhansiKeyRingPuzzle
