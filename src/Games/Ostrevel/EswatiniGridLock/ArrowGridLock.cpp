/*
 * Holds the shown pictures in mPictures, a grid apart from the cells on screen. A tap shifts one
 * line of that grid, copies the grid to the cells and compares it with OutputSprites. The
 * comparison is by picture, not by index, so cells that need the same picture may trade theirs.
 */
#include "ArrowGridLock.h"

#include "Games/Mechanics/LineShift.h"

namespace Games {

bool ArrowGridLock::SetUp() {
    size_t count = mPictures.Count();
    if (Cell.size() < count || InitialCellValues.size() < count)
        return WrongData("Cell and InitialCellValues need nine entries");
    return AreIndexes(InitialCellValues, OutputSprites.size()) || WrongData("InitialCellValues names a missing picture");
}

void ArrowGridLock::LayOut() {
    for (int i = 0; i < mPictures.Count(); i++)
        mPictures[mPictures.CellOf(i)] = OutputSprites[InitialCellValues[i]];
    ShowPictures();
}

void ArrowGridLock::ShowSolved() {
    for (int i = 0; const Ref<Sprite>& picture : OutputSprites | std::views::take(mPictures.Count()))
        mPictures[mPictures.CellOf(i++)] = picture;
    ShowPictures();
}

void ArrowGridLock::OnDirectionButtonClicked(int button) {
    if (!TakesInput())
        return;
    PlaySound(btnTapSound);
    if (button >= 0 && button < 12)
        MoveSprite(static_cast<Direction>(button / 3), button % 3);
    CheckForOutput();
}

void ArrowGridLock::MoveSprite(Direction direction, int arrow) {
    constexpr std::array<Games::Cell, 4> cSteps = {{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};
    int line = direction == Direction::Top || direction == Direction::Right ? arrow : 2 - arrow;
    // This cell on the diagonal lies in both the row and the column of that number.
    ShiftLine(mPictures, {line, line}, cSteps[static_cast<int>(direction)]);
    ShowPictures();
    LineShifted();
}

void ArrowGridLock::ShowPictures() {
    for (int i = 0; const Ref<Sprite>& picture : mPictures.Values())
        Cell[i++]->_Sprite = picture;
}

void ArrowGridLock::CheckForOutput() {
    for (int i = 0; const Ref<Sprite>& picture : OutputSprites | std::views::take(mPictures.Count()))
        if (mPictures[mPictures.CellOf(i++)] != picture)
            return;
    Completed();
}

} // namespace Games
