/*
 * Moves the papers over the grid and decides when enough of them lie right. Each paper listens to
 * the manager's events from its creation on, so a reset, a skip or a win reaches the papers
 * without a list of them. During a drag, Limit fits the paper to the grid; the release then has
 * the manager count the papers on target.
 */
#include "LundaIconPapers.h"

namespace com::quarrow::ozc::lundaiconpuzzle {

COMPONENT(LundaPaperMovement)
COMPONENT(LundaIconPuzzleManager, ResetPuzzle, SkipLundaPuzzle, PlayPaperPickSound, PlayPaperPlaceSound)

static constexpr Box cArea = {{-4.5f, -2.3f}, {3.4f, 0}}; // its edges may lie between the grid's points
static constexpr int cPapersToWin = 3;

void LundaPaperMovement::Created() {
    Game()->OnResetPuzzle.Listen(this, &LundaPaperMovement::SetToInitState);
    Game()->OnSkipPuzzle.Listen(this, &LundaPaperMovement::SetToFinalState);
    Game()->OnPuzzleComplete.Listen(this, &LundaPaperMovement::DisableColliders);
}

void LundaPaperMovement::SetToFinalState() {
    DisableColliders();
    PutOn(finalPos);
}

void LundaPaperMovement::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->PlayPaperPickSound();
}

bool LundaPaperMovement::Grip() { return Game()->TakesInput(); }

Vec2 LundaPaperMovement::Limit(Vec2 place) const {
    // With a gridSize of 1.5, x = 2.0 has the ratio 1.33, which rounds to 1 and gives 1.5.
    // Clamping comes after the rounding, so the area wins over the grid.
    auto onGrid = [this](float at) { return gridSize * RoundToInt(Ratio(at, gridSize)); };
    return Clamped({onGrid(place.x), onGrid(place.y)}, cArea);
}

void LundaPaperMovement::OnPointerUp(PointerEvent& event) {
    // A forced release must neither sound nor win.
    if (event.forced || !Game()->TakesInput())
        return;
    Game()->PlayPaperPlaceSound();
    Game()->CheckForWinningCondition();
}

void LundaPaperMovement::LetGo(bool forced) {
    if (!forced)
        Owner()->SetSiblingIndex(Owner()->Parent()->ChildCount() - 1); // on top of the papers that it overlaps
}

// Reports no win, so ShowSolved can use it too.
void LundaIconPuzzleManager::SkipLundaPuzzle() {
    SetShown(glowingCamera, true);
    OnSkipPuzzle.Raise();
}

void LundaIconPuzzleManager::CheckForWinningCondition() {
    if (std::ranges::count_if(Owner()->GetAllBelow<LundaPaperMovement>(), &LundaPaperMovement::IsOnTarget) >= cPapersToWin)
        Completed();
}

void LundaIconPuzzleManager::Solved() {
    SetShown(glowingCamera, true);
    OnPuzzleComplete.Raise();
}

} // namespace com::quarrow::ozc::lundaiconpuzzle
