/*
 * A dropped piece is attached to a free place within reach and glides there, or stays where it was
 * let go; then the places are compared with the order that wins. The state is in each place's
 * AttachedEntity: Snap frees the place that the piece has left, GlideOnto fills one, LayOut clears
 * them, and IsPrintWhole reads them. LetGo calls Snap before EndDragPaper, because the latter
 * judges by these attachments.
 */
#include "ZambiaFingerprint.h"

namespace com::quarrow::ozc::zambiafingerprintpuzzle {

COMPONENT(ZambiaFingerPrintEntity)
COMPONENT(ZambiaFingerPrintSnapPoint)
COMPONENT(ZambiaFingerPrintManager, EndDragPaper)

static constexpr std::array cWinningIndices = {0, 1, 3, 5, 4, 2}; // by place: the _EntityIndex that it wants
static constexpr float cReach = 0.5f;
static constexpr int cHeldOrder = 10;

bool ZambiaFingerPrintEntity::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(Game()->_fingerprintPickSound);
    RaiseOrder(Picture(), cHeldOrder);
    return true;
}

void ZambiaFingerPrintEntity::LetGo(bool forced) {
    if (forced)
        return;
    RestoreOrder();
    Owner()->SetSiblingIndex(Owner()->Parent()->ChildCount() - 1); // on top of the pieces that it overlaps
    Game()->Snap(this);
    Game()->EndDragPaper();
}

bool ZambiaFingerPrintManager::SetUp() {
    for (const Ref<ZambiaFingerPrintEntity>& piece : fingerPrint)
        piece->Owner()->SetScale(1);
    // More than six places pass, but only the first six are compared.
    return _PossiblePositions.size() >= cWinningIndices.size() || WrongData("_PossiblePositions needs six places");
}

void ZambiaFingerPrintManager::LayOut() {
    for (const Ref<ZambiaFingerPrintSnapPoint>& place : _PossiblePositions)
        place->AttachedEntity = nullptr;
}

void ZambiaFingerPrintManager::ShowSolved() {
    // Each piece takes the entry of the same number, so outputPosition needs one for each piece;
    // at() throws otherwise.
    for (int i = 0; const Ref<ZambiaFingerPrintEntity>& piece : fingerPrint)
        piece->GlideTo(outputPosition.at(i++), 0.5f);
}

// A piece that is dropped near the place that it has already keeps this place, but doesn't glide to its middle again.
void ZambiaFingerPrintManager::Snap(Ref<ZambiaFingerPrintEntity> piece) {
    // The loop runs through all places: a piece moved from place 0 to place 3 must free 0 as well
    // as take 3. Near a place that another piece holds, it stays unattached where it lies.
    for (const Ref<ZambiaFingerPrintSnapPoint>& place : _PossiblePositions) {
        bool isNear = piece->IsNear(place->Owner()->LocalPosition(), cReach);
        if (isNear && !place->AttachedEntity)
            Schedule(GlideOnto(piece, place));
        else if (!isNear && place->AttachedEntity == piece)
            place->AttachedEntity = nullptr;
    }
}

Routine ZambiaFingerPrintManager::GlideOnto(Ref<ZambiaFingerPrintEntity> piece, Ref<ZambiaFingerPrintSnapPoint> place) {
    Lock busy = Busy();
    // Attached before the glide, so that the place doesn't count as free meanwhile.
    place->AttachedEntity = piece;
    co_await piece->GlideTo(place->Owner()->LocalPosition(), 1);
}

void ZambiaFingerPrintManager::EndDragPaper() {
    if (!IsRunning())
        return;
    PlaySound(_fingerprintDropSound);
    if (IsPrintWhole())
        Completed();
}

// Place 3 wants the piece with _EntityIndex 5, for example. An empty place fails like a wrong
// piece.
bool ZambiaFingerPrintManager::IsPrintWhole() const {
    for (int i = 0; int wanted : cWinningIndices)
        if (Ref<ZambiaFingerPrintEntity> piece = _PossiblePositions[i++]->AttachedEntity; !piece || piece->_EntityIndex != wanted)
            return false;
    return true;
}

} // namespace com::quarrow::ozc::zambiafingerprintpuzzle
