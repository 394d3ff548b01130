#include "LibraryShelves.h"

namespace DQ_CH5_S3_PZ8_Library_shelf_Puzzle {

COMPONENT(libraryShelfBlock)
COMPONENT(LibraryShelfSnake)
COMPONENT(BoardManager)
COMPONENT(LibraryShelfPuzzleManager)

static constexpr float cMoveSeconds = 0.8f, cSettleSeconds = 0.5f;

void LibraryShelfSnake::OnPointerUp(PointerEvent& event) {
    SwipeDirection direction = DirectionOfSwipe(event.screen - event.pressed, 0.1f, DiagonalSwipe::None);
    if (!event.forced && direction != SwipeDirection::None && Game()->TakesInput())
        Schedule(Game()->M_BoardManager->MoveShelves(M_ConnectedShelves, direction));
}

bool BoardManager::SetUp() {
    Grid grid = {.columns = 7, .rows = 5, .pitch = {2.05f, 1.72f}};
    if (std::ssize(m_Blocks) < grid.Count())
        return Game()->WrongData("m_Blocks needs {} cells", grid.Count());
    grid.first = m_Blocks[0]->Owner()->LocalPosition();
    for (Cell cell : grid.Cells())
        m_Blocks[grid.IndexOf(cell)]->Owner()->SetLocalPosition(grid.PlaceOf(cell));

    mFloor = GridBlocks(grid);
    for (const Ref<LibraryShelfSnake>& shelf : M_AllShelves) {
        shelf->block = mFloor.Count();
        if (!mFloor.Add({{shelf->X, shelf->Y}}) || !grid.Contains(shelf->Target()))
            return Game()->WrongData("{} needs a free cell as X, Y, and a cell as its target", shelf->Who());
    }
    auto isListed = [](const Ref<LibraryShelfSnake>& shelf) { return shelf && shelf->block >= 0; };
    auto linksListed = [&](const Ref<LibraryShelfSnake>& shelf) {
        return std::ranges::all_of(shelf->M_ConnectedShelves, isListed);
    };
    if (!std::ranges::all_of(M_SnakeShelves, isListed) || !std::ranges::all_of(M_AllShelves, linksListed))
        return Game()->WrongData("M_AllShelves lacks a shelf that is linked or belongs to the snake");
    return true;
}

void BoardManager::ResetGame() {
    mFloor.LayOut();
    ShowShelves();
}

void BoardManager::SkipGame() {
    for (const Ref<LibraryShelfSnake>& shelf : M_AllShelves)
        mFloor.Put(shelf->block, shelf->Target());
    ShowShelves();
}

// A swipe has one sound, that of the first shelf that moves.
Routine BoardManager::MoveShelves(Shelves linked, SwipeDirection direction) {
    Cell step = mFloor.grid.StepOf(direction);
    ArrangeShelf(linked, step);
    Shelves moved;
    for (const Ref<LibraryShelfSnake>& shelf : linked)
        if (mFloor.Slide(shelf->block, step))
            moved.push_back(shelf);
    if (moved.empty()) {
        CheckForCompletion();
        co_return;
    }

    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    Puzzle::PlaySound(moved.front()->m_dragSound);
    for (const Ref<LibraryShelfSnake>& shelf : moved)
        Play(BoardMoveTo(shelf->Owner(), PlaceOf(*shelf), cMoveSeconds));
    co_await Seconds(cMoveSeconds);
    ShowShelves();
    noClose = {};
    CheckForCompletion();
    co_await Seconds(cSettleSeconds);
}

// The shelf in front comes first, so that it frees its cell for the next.
void BoardManager::ArrangeShelf(Shelves& shelves, Cell step) const {
    std::ranges::stable_sort(shelves, std::greater(),
                             [&](const Ref<LibraryShelfSnake>& shelf) { return mFloor.CellOf(shelf->block).Dot(step); });
}

Vec2 BoardManager::PlaceOf(const LibraryShelfSnake& shelf) const {
    return m_Blocks[mFloor.grid.IndexOf(mFloor.CellOf(shelf.block))]->Owner()->BoardPosition();
}

void BoardManager::ShowShelves() {
    for (const Ref<LibraryShelfSnake>& shelf : M_AllShelves) {
        shelf->Owner()->SetBoardPosition(PlaceOf(*shelf));
        SetShown(shelf->GlowObject, IsOnTarget(*shelf));
    }
}

void BoardManager::CheckForCompletion() {
    if (std::ranges::all_of(M_SnakeShelves, [this](const Ref<LibraryShelfSnake>& shelf) { return IsOnTarget(*shelf); }))
        Game()->Completed();
}

} // namespace DQ_CH5_S3_PZ8_Library_shelf_Puzzle
