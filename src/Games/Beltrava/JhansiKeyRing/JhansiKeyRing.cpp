/*
 * Turns a drag on a key into a shift of its row or column by one ring. The key hands itself and a
 * direction to the manager, whose coroutine slides the line, updates mKeys, brings the key that
 * left in at the other end and then checks the rows. The cell of a key follows from its place in
 * mKeys, so pictures and grid have to change together. SetUp fills the grid that LayOut and
 * ShowSolved rely on.
 */
#include "JhansiKeyRing.h"

#include "Games/Mechanics/LineShift.h"

namespace Quarrow::Puzzles::JhansiKeyRingPuzzle {

COMPONENT(Node)
COMPONENT(Key)
COMPONENT(JhansiKeyRingPuzzleManager)

static constexpr float cMoveSeconds = 0.2f;
// A drag up has to go twice as far as one down: 0.3 down shifts the line, 0.3 up does nothing yet.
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
    mColorIndex = kind;
    keyRender->_Sprite = EntryOf(Game()->keySprites, kind);
}

void Key::OnDrag(PointerEvent& event) {
    Ref<Object> frame = Game()->puzzleTransform;
    // Both points are taken into the frame's own units first, so the shortest drags keep their
    // proportion to the ring spacing.
    SwipeDirection direction = DirectionOfDrag(frame->ToLocal(event.world) - frame->ToLocal(event.pressedWorld));
    if (!mIsDraggable || direction == SwipeDirection::None || !Game()->TakesInput())
        return;
    mIsDraggable = false;
    Schedule(Game()->MoveAffectedKeys(this, direction));
}

bool JhansiKeyRingPuzzleManager::SetUp() {
    // Rows count downwards, hence the negative spacing: by default row 1 hangs at 2.99 - 2.31 =
    // 0.68.
    mKeys = GridOf<Ref<Key>>({colCount, rowCount, {colSpacing, -rowSpacing}, {startXPos, startYPos}});
    if (std::ssize(defaultNodeKeyColors) < mKeys.Count())
        return WrongData("defaultNodeKeyColors needs a kind for each ring");
    for (Cell cell : mKeys.Cells()) {
        Spawn(nodeTemplate, puzzleTransform, mKeys.PlaceOf(cell));
        mKeys[cell] = Spawn(keyTemplate, puzzleTransform);
    }
    // Shifts reorder mKeys, so LayOut needs this copy to hang each key on its first ring again.
    mKeysAtStart = mKeys;
    return true;
}

void JhansiKeyRingPuzzleManager::LayOut() {
    mKeys = mKeysAtStart;
    for (Cell cell : mKeys.Cells())
        Hang(cell, defaultNodeKeyColors[mKeys.IndexOf(cell)]);
}

void JhansiKeyRingPuzzleManager::ShowSolved() {
    for (Cell cell : mKeys.Cells())
        Hang(cell, cell.y);
}

void JhansiKeyRingPuzzleManager::Hang(Cell cell, int kind) {
    mKeys[cell]->SetKind(kind);
    mKeys[cell]->Owner()->SetLocalPosition(mKeys.PlaceOf(cell));
}

Routine JhansiKeyRingPuzzleManager::MoveAffectedKeys(Ref<Key> dragged, SwipeDirection direction) {
    Lock busy = Busy();
    mWrapIn.Finish(); // the key that is still coming in may belong to this line
    PlaySound(keydragclip);
    Cell start = mKeys.CellOf(std::ranges::find(mKeys.Values(), dragged) - mKeys.Values().begin()),
         step = mKeys.StepOf(direction);
    TweenTicket slide;
    // The key at the end slides one step beyond the grid. MoveEdgeKey then puts it before the
    // first ring.
    for (Cell cell : LineThrough(mKeys, start, step))
        slide = Play(LocalMoveTo(mKeys[cell]->Owner(), mKeys.PlaceOf(cell + step), cMoveSeconds));
    // The slides start together and last equally long, so waiting for the last one is enough.
    co_await slide;
    MoveEdgeKey(ShiftLine(mKeys, start, step).front(), step);
    ValidateSolution();
}

void JhansiKeyRingPuzzleManager::MoveEdgeKey(Cell entry, Cell step) {
    Ref<Object> key = mKeys[entry]->Owner();
    key->SetLocalPosition(mKeys.PlaceOf(entry - step));
    mWrapIn = Play(LocalMoveTo(key, mKeys.PlaceOf(entry), cMoveSeconds));
}

void JhansiKeyRingPuzzleManager::ValidateSolution() {
    // Keys of one kind are interchangeable, as the kind is compared and not the key.
    if (std::ranges::all_of(mKeys.Cells(), [this](Cell cell) { return mKeys[cell]->Kind() == cell.y; }))
        Completed();
}

} // namespace Quarrow::Puzzles::JhansiKeyRingPuzzle
