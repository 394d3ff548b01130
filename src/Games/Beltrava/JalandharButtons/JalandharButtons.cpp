/*
 * Sets up a four by four board for Swaps, which does the picking and sliding, and supplies the
 * rules of this puzzle. A tap comes in as row and column and goes on as a cell index, which the
 * two tables share.
 */
#include "JalandharButtons.h"

#include "Games/Mechanics/Grid.h"

namespace com::quarrow::bx::JalandharButtonPuzzle {

COMPONENT(Button)
COMPONENT(PuzzleManager, ResetPuzzle, PlayButtonSwapAudio, PlayPlaceButtonsAudio, PlayPuzzleCompletedAudio)
COMPONENT(ButtonHolder)

static constexpr Grid cGrid = {.columns = 4, .rows = 4};
static constexpr std::array cTargetIds = {1, 1, 2, 2, 1, 1, 2, 2, 4, 4, 3, 3, 4, 4, 3, 3};
// The cell where a skip puts a button, by the cell where it starts.
static constexpr std::array cCompletionIndexOrder = {14, 1, 3, 4, 8, 2, 9, 10, 0, 11, 13, 6, 12, 7, 5, 15};

// Only side neighbours swap, and only within a quarter or between inner cells. So 5 and 6 may
// swap, but 1 and 2 may not. Testing the first cell is enough, as a side step from an inner cell
// into another quarter ends on an inner cell.
static bool IsSwapable(int from, int to) {
    auto isInner = [](Cell cell) { return cell.x >= 1 && cell.x <= 2 && cell.y >= 1 && cell.y <= 2; };
    Cell a = cGrid.CellOf(from), b = cGrid.CellOf(to);
    return std::ranges::count(cSideSteps, a - b) && (cTargetIds[from] == cTargetIds[to] || isInner(a));
}

bool Button::IsRight() const { return m_ButtonId == cTargetIds[place]; }

bool PuzzleManager::SetUp() {
    if (m_AllSpriteObjects.size() < cTargetIds.size())
        return WrongData("m_AllSpriteObjects needs {} buttons", cTargetIds.size());
    for (int cell = 0; cell < cGrid.Count(); cell++) {
        // The button in cell 0 goes home to cell 14, where the target is 3, so its m_ButtonId must
        // be 3. Otherwise a skip would not show a solved board.
        int home = cCompletionIndexOrder[cell];
        if (m_AllSpriteObjects[cell]->m_ButtonId != cTargetIds[home])
            return WrongData("button {} needs the m_ButtonId {}", cell, cTargetIds[home]);
        mButtons.Add(m_AllSpriteObjects[cell], cell, home);
    }
    return mButtons.SetUp(this, {.waitBefore = 0.75f,
                                 .glide = m_ButtonSwapDuration,
                                 .glideSound = m_Clip_ButtonSwap,
                                 .refuses = std::not_fn(IsSwapable)});
}

void PuzzleManager::RegisterSelectedButton(int rowId, int colId) {
    if (TakesInput() && cGrid.Contains({colId, rowId}))
        mButtons.Pick(cGrid.IndexOf({colId, rowId}));
}

} // namespace com::quarrow::bx::JalandharButtonPuzzle
