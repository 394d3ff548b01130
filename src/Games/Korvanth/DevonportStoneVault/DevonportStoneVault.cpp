#include "DevonportStoneVault.h"

namespace Quarrow::Puzzle::StoneUnblockPuzzle {

COMPONENT(StoneUnblockPuzzle)

static constexpr float cShortestSwipe = 15; // pixels
// Column and row of each stone after a skip.
static constexpr std::array<Cell, 9> cSolved = {{{0, 3}, {1, 3}, {3, 0}, {2, 0}, {2, 3}, {3, 1}, {3, 2}, {2, 1}, {0, 0}}};

bool StoneUnblockPuzzle::SetUp() {
    std::erase_if(_Blocks, [](const Block& stone) { return !stone.go; });
    mBoard = GridBlocks(Grid::Centred(columns, rows, {Ratio(width, columns), Ratio(height, rows)}));
    for (const Block& stone : _Blocks) {
        if (!mBoard.Add(CellsOfRectangle({stone.c, stone.r}, {stone.width, stone.height})))
            return WrongData("stone {} of _Blocks needs free cells", mBoard.Count());
        stone.go->SetLocalDepth(-1);
    }
    return true;
}

void StoneUnblockPuzzle::LayOut() {
    mSelectedBlock.reset();
    mBoard.LayOut();
    RefreshPositions();
}

void StoneUnblockPuzzle::ShowSolved() {
    for (int stone = 0; Cell cell : cSolved | std::views::take(mBoard.Count()))
        mBoard.Put(stone++, cell);
    RefreshPositions();
}

void StoneUnblockPuzzle::Solved() {
    if (std::optional<int> stone = mBoard.At({0, 0}))
        Play(BoardMoveTo(_Blocks[*stone].go, _Blocks[*stone].go->BoardPosition() - Vec2(1, 0), 0.3f));
}

// A press beside the stones keeps the one that is chosen.
void StoneUnblockPuzzle::OnPointerDown(PointerEvent& event) {
    if (!IsRunning())
        return;
    mWasPressed = true;
    if (auto stone = std::ranges::find_if(_Blocks, [&](const Block& block) { return event.hit->IsBelow(block.go); });
        stone != _Blocks.end())
        mSelectedBlock = stone - _Blocks.begin();
}

// It follows the finger itself, since a swipe may begin anywhere on the screen.
void StoneUnblockPuzzle::Frame() {
    for (const Touch& touch : Pointer::Current().Touches()) {
        if (touch.phase == TouchPhase::Began)
            mSwipeStart = touch;
        if (touch.phase != TouchPhase::Ended || !mSwipeStart || mSwipeStart->finger != touch.finger)
            continue;
        Vec2 way = touch.screen - std::exchange(mSwipeStart, std::nullopt)->screen;
        SwipeDirection direction = DirectionOfSwipe(way, cShortestSwipe, DiagonalSwipe::Horizontal);
        if (direction != SwipeDirection::None && mWasPressed && mSelectedBlock && TakesInput())
            Schedule(OnSwipe(*mSelectedBlock, direction));
    }
}

// A blocked swipe takes its time too. If it is sideways it can win: the large stone may have come into the corner from above.
Routine StoneUnblockPuzzle::OnSwipe(int stone, SwipeDirection direction) {
    Lock busy = Busy();
    Cell step = mBoard.grid.StepOf(direction);
    if (mBoard.Slide(stone, step))
        PlaySound(dragsound);
    co_await Play(LocalMoveTo(_Blocks[stone].go, mBoard.PlaceOf(stone), speed));
    if (step.x != 0 && IsAtTheExit(stone))
        Completed();
}

void StoneUnblockPuzzle::RefreshPositions() {
    for (int stone = 0; stone < mBoard.Count(); stone++)
        _Blocks[stone].go->SetLocalPosition(mBoard.PlaceOf(stone));
}

bool StoneUnblockPuzzle::IsAtTheExit(int stone) const { return mBoard.CellsOf(stone) == CellsOfRectangle({0, 0}, {2, 2}); }

} // namespace Quarrow::Puzzle::StoneUnblockPuzzle
