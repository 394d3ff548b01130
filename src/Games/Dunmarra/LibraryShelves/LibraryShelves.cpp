/*
 * Slides linked shelves over a grid of cells and checks whether the snake has arrived. SetUp
 * numbers each shelf as a block of mFloor, and every later step finds a shelf's cell by that
 * number. A swipe goes from the shelf to MoveShelves, which changes mFloor first and then plays
 * the movement towards the new cells. Drawing, glow and completion all read mFloor, so a shelf's
 * place on screen decides nothing.
 */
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
    // Fewer than 35 cells would let the loop below index past the end. More are accepted, and the
    // surplus stays where it is.
    if (std::ssize(m_Blocks) < grid.Count())
        return Game()->WrongData("m_Blocks needs {} cells", grid.Count());
    grid.first = m_Blocks[0]->Owner()->LocalPosition();
    for (Cell cell : grid.Cells())
        m_Blocks[grid.IndexOf(cell)]->Owner()->SetLocalPosition(grid.PlaceOf(cell));

    mFloor = GridBlocks(grid);
    mShelves = Game()->Owner()->GetAllBelow<LibraryShelfSnake>();
    for (const Ref<LibraryShelfSnake>& shelf : mShelves) {
        // Taken before Add, so the count is the index that the new block gets: 0 for the first
        // shelf, 1 for the second.
        shelf->block = mFloor.Count();
        if (!mFloor.Add({{shelf->X, shelf->Y}}))
            return Game()->WrongData("{} needs a free cell as X, Y", shelf->Who());
    }
    std::erase_if(M_SnakeShelves, [](const Ref<LibraryShelfSnake>& shelf) { return shelf->block < 0; }); // switched off
    for (const Ref<LibraryShelfSnake>& shelf : M_SnakeShelves)
        if (!grid.Contains(shelf->Target()))
            return Game()->WrongData("{} of the snake needs a cell as its target", shelf->Who());
    return true;
}

void BoardManager::LayOut() {
    mFloor.LayOut();
    ShowShelves();
}

// Puts the listed shelves straight on their targets, whatever stands between. Entries that are
// null, have no number or have a target off the floor are passed over.
void BoardManager::SkipGame() {
    for (const Ref<LibraryShelfSnake>& shelf : M_AllShelves)
        if (shelf && shelf->block >= 0 && mFloor.grid.Contains(shelf->Target()))
            mFloor.Put(shelf->block, shelf->Target());
    ShowShelves();
    checkForGlow(mShelves);
}

// A swipe has one sound, that of the first shelf that moves.
Routine BoardManager::MoveShelves(Shelves linked, SwipeDirection direction) {
    // The list is a copy, so this leaves the shelf's own M_ConnectedShelves as it was.
    std::erase_if(linked, [](const Ref<LibraryShelfSnake>& shelf) { return !shelf || shelf->block < 0; });
    Cell step = mFloor.grid.StepOf(direction);
    ArrangeShelf(linked, step);
    Shelves moved;
    for (const Ref<LibraryShelfSnake>& shelf : linked)
        if (mFloor.Slide(shelf->block, step))
            moved.push_back(shelf);
    // The floor already holds the final cells, so a win is noticed before the shelves are seen to
    // arrive.
    CheckForCompletion();
    if (moved.empty())
        co_return;

    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    Puzzle::PlaySound(moved.front()->m_dragSound);
    for (const Ref<LibraryShelfSnake>& shelf : moved)
        Play(BoardMoveTo(shelf->Owner(), PlaceOf(*shelf), cMoveSeconds));
    co_await Seconds(cMoveSeconds);
    ShowShelves();
    checkForGlow(moved);
    // The close button comes back on arrival, while input stays locked until the routine ends half
    // a second later.
    noClose = {};
    co_await Seconds(cSettleSeconds);
}

// The shelf in front comes first, so that it frees its cell for the next.
void BoardManager::ArrangeShelf(Shelves& shelves, Cell step) const {
    // For a step to the right the key is the column, for one to the left its negative. With
    // shelves in columns 2 and 3 and a swipe to the right, 3 goes first and 2 can then take its
    // cell.
    std::ranges::stable_sort(shelves, std::greater(),
                             [&](const Ref<LibraryShelfSnake>& shelf) { return mFloor.CellOf(shelf->block).Dot(step); });
}

Vec2 BoardManager::PlaceOf(const LibraryShelfSnake& shelf) const {
    return m_Blocks[mFloor.grid.IndexOf(mFloor.CellOf(shelf.block))]->Owner()->BoardPosition();
}

void BoardManager::ShowShelves() {
    for (const Ref<LibraryShelfSnake>& shelf : mShelves)
        shelf->Owner()->SetBoardPosition(PlaceOf(*shelf));
}

void BoardManager::checkForGlow(const Shelves& shelves) {
    for (const Ref<LibraryShelfSnake>& shelf : shelves)
        SetShown(shelf->GlowObject, IsOnTarget(*shelf));
}

void BoardManager::CheckForCompletion() {
    if (std::ranges::all_of(M_SnakeShelves, [this](const Ref<LibraryShelfSnake>& shelf) { return IsOnTarget(*shelf); }))
        Game()->Completed();
}

} // namespace DQ_CH5_S3_PZ8_Library_shelf_Puzzle
