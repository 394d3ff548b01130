/*
 * Lets the player drag paper pieces and records which ones lie in their places. Grip lifts a piece
 * above the others; LetGo passes it to SetAttachedEntity, which snaps and records it, and then
 * CheckForValidIds looks for empty places in mPlacedPieces.
 */
#include "IraqTornPaper.h"

namespace com::quarrow::ozc::IraqPaperPiecesPuzzle {

COMPONENT(IraqPaperPiece)
COMPONENT(IraqPaperPiecesManager, CheckForValidIds)

bool IraqPaperPiece::Grip() {
    if (!Game()->TakesInput())
        return false;
    RaiseOrder(spriteRenderer, Game()->GetMaxSortingOrder() + 1);
    Puzzle::PlaySound(paperPickSound);
    return true;
}

void IraqPaperPiece::LetGo(bool forced) {
    if (forced)
        return;
    // Placing comes before checking, or the last piece wouldn't count yet.
    Game()->SetAttachedEntity(this);
    Game()->CheckForValidIds();
    Puzzle::PlaySound(paperPlaceSound);
}

bool IraqPaperPiecesManager::SetUp() {
    if (InitialPosition.size() < papers.size())
        return WrongData("InitialPosition needs an entry for each of papers");
    return OutputPosition.size() >= mPlacedPieces.size() || WrongData("OutputPosition needs {} entries", mPlacedPieces.size());
}

void IraqPaperPiecesManager::LayOut() {
    for (int i = 0; const Ref<SpriteRenderer>& paper : papers)
        paper->Owner()->SetLocalPosition(InitialPosition[i++]);
    mPlacedPieces = {};
}

int IraqPaperPiecesManager::GetMaxSortingOrder() const {
    return std::ranges::max(papers | std::views::transform(&SpriteRenderer::_Order));
}

void IraqPaperPiecesManager::SetAttachedEntity(Ref<IraqPaperPiece> piece) {
    // The piece first gives up any place it held, so one that was dragged away no longer counts.
    std::ranges::replace(mPlacedPieces, piece, Ref<IraqPaperPiece>());
    if (!AreIndexes({piece->myID}, OutputPosition.size()) || !piece->IsNear(OutputPosition[piece->myID], _SnapDistance))
        return;
    piece->PutOn(OutputPosition[piece->myID]);
    // A piece with ID 5 can snap if OutputPosition has a sixth entry, but it isn't recorded, as
    // the array ends at 4.
    if (AreIndexes({piece->myID}, mPlacedPieces.size()))
        mPlacedPieces[piece->myID] = piece;
}

void IraqPaperPiecesManager::CheckForValidIds() {
    if (std::ranges::all_of(mPlacedPieces, [](auto& piece) { return piece != nullptr; }))
        Completed();
}

} // namespace com::quarrow::ozc::IraqPaperPiecesPuzzle
