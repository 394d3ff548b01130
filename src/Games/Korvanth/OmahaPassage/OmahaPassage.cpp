/*
 * Collects the order in which the buttons are pressed and judges it only once it is as long as
 * cSolution. LayOut gives each piece its record from pieceDict, and a click passes that record's
 * solnIndex to Press. The last press leads to ValidateSolution, which shows the verdict and then
 * either completes the puzzle or schedules a fresh LayOut.
 */
#include "OmahaPassage.h"

DATA_ASSET(PieceData)

namespace Quarrow::OZC::OmahaPassagePuzzle {

COMPONENT(PuzzlePiece)
COMPONENT(PassageManager, ResetPuzzle, PlayTapSound)

static constexpr std::array cSolution = {0, 1, 2, 3, 4, 5, 6, 7};

void PuzzlePiece::InitPiece(const PieceData::PieceInfo& info) {
    mInfo = info;
    pieceButton->SetActive(true);
    pieceButtonRender->_Sprite = info.pieceButton;
    pieceSymbolRender->_Sprite = info.buttonSymbol;
}

void PuzzlePiece::SetSolutionSymbol(bool state) {
    pieceSymbolRender->_Sprite = state ? mInfo.correctPressedSymbol : mInfo.incorrectPressedSymbol;
}

void PuzzlePiece::OnPointerClick(PointerEvent&) {
    // A hidden button has already been pressed, so each piece adds its place at most once a round.
    if (!Game()->TakesInput() || !pieceButton->IsActiveSelf())
        return;
    Game()->PlayTapSound();
    pieceButton->SetActive(false);
    Game()->Press(mInfo.solnIndex);
}

bool PassageManager::SetUp() {
    std::set<int> places;
    // Only the records that LayOut will hand out are counted. The set is sorted, as
    // std::ranges::includes needs, and drops duplicates: eight records with 0 to 6 and a second 6
    // lack place 7 and are refused.
    for (const PieceData::PieceInfo& info : pieceDict->pieces | std::views::take(puzzlePieceList.size()))
        places.insert(info.solnIndex);
    return (pieceDict->pieces.size() >= puzzlePieceList.size() && std::ranges::includes(places, cSolution)) ||
           WrongData("it needs {} pieces, and pieceDict each place of the solution", cSolution.size());
}

void PassageManager::LayOut() {
    mPressedPieces.clear();
    // Records go to pieces by position; SetUp has made sure that there are enough of them.
    for (size_t i = 0; const Ref<PuzzlePiece>& piece : puzzlePieceList)
        piece->InitPiece(pieceDict->pieces[i++]);
}

void PassageManager::Press(int solnIndex) {
    mPressedPieces.push_back(solnIndex);
    if (mPressedPieces.size() == cSolution.size())
        ValidateSolution();
}

void PassageManager::ValidateSolution() {
    bool isRight = std::ranges::equal(mPressedPieces, cSolution);
    ShowVerdict(isRight);
    if (isRight)
        Completed();
    else
        Schedule(PuzzleResetDelay());
}

Routine PassageManager::PuzzleResetDelay() {
    // Held until the routine ends, so the presses are cleared and the buttons are back before it
    // is released.
    Lock busy = Busy();
    co_await Seconds(1);
    LayOut();
}

void PassageManager::ShowVerdict(bool right) {
    for (const Ref<PuzzlePiece>& piece : puzzlePieceList)
        piece->SetSolutionSymbol(right);
}

} // namespace Quarrow::OZC::OmahaPassagePuzzle
