/*
 * Moves pieces between three rings of eight slots and turns the wheel that carries some of them.
 * Whether a piece is on the wheel is told by its parent object, and its kind and that parent
 * together tell its ring. A move or turn first updates the slots, parents and dimming and tests
 * for the solution, and then plays the animation under the busy lock. For each game after the
 * first, the puzzle puts a fresh copy in place of the whole board, so the wheel is looked up when
 * needed.
 */
#include "ClosetRings.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ3::ClosetPuzzle {

COMPONENT(TileMovement)
COMPONENT(PositionData)
COMPONENT(WheelManager)
COMPONENT(ClosetPuzzleManager)

constexpr int cSlots = 8; // the number of slots in each ring
// Good for one step beyond either end: -1 becomes 7, and 8 becomes 0.
static int Wrapped(int slot) { return (slot + cSlots) % cSlots; }

void TileMovement::Dim(bool dim) {
    // A dimmed piece also loses its area, so it can't be tapped.
    SetShown(fadeImage, dim);
    Area()->SetEnabled(!dim);
}

void TileMovement::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Game()->Schedule(IsHandle() ? Game()->OnHandleClick(this) : Game()->MovePiece(this));
}

bool WheelManager::HasPlacesFor(const std::vector<Ref<TileMovement>>& pieces) {
    for (Ring* ring : {&innerPos, &midPos, &outerPos}) {
        if (ring->size() < cSlots)
            return false;
        // Slots beyond the eighth are dropped, as the loops below run over exactly eight.
        ring->resize(cSlots);
    }
    return std::ranges::all_of(pieces, [this](const Ref<TileMovement>& tile) {
        // MovePiece looks for a piece in this ring and uses the slot it finds without a check, so
        // each piece must stand there exactly once.
        return tile->IsHandle() || std::ranges::count(RingOf(tile, IsOnWheel(tile)), tile, &PositionData::piece) == 1;
    });
}

WheelManager::Ring& WheelManager::RingOf(Ref<TileMovement> piece, bool onWheel) {
    // The middle ring is shared: outer pieces are there when on the wheel, inner ones when off it.
    if (piece->IsOuter())
        return onWheel ? midPos : outerPos;
    return onWheel ? innerPos : midPos;
}

void WheelManager::PlaySound(Sounds sound) {
    // The array follows the order of the enum Sounds.
    Puzzle::PlaySound(std::array{m_handleSound, m_PieceMovementSound, m_handleStuckSound}[static_cast<int>(sound)]);
}

Routine WheelManager::MovePiece(Ref<TileMovement> piece) {
    bool joins = !IsOnWheel(piece);
    Ring &from = RingOf(piece, !joins), &to = RingOf(piece, joins);
    // The rings lie side by side, so a piece keeps its slot number when it changes rings. If that
    // slot is taken, the tap does nothing.
    int slot = std::ranges::find(from, piece, &PositionData::piece) - from.begin();
    if (to[slot]->piece)
        co_return;
    Puzzle::Lock busy = Game()->Busy(), noClose = Game()->Hide(Buttons::Close);
    PlaySound(Sounds::PieceMovement);
    // The target is empty, so the swap clears the old slot. The new parent has to be set before
    // CheckFades and CheckWinCondition, which tell by it what is on the wheel.
    std::swap(from[slot]->piece, to[slot]->piece);
    piece->Owner()->SetParent(joins ? centre : piece->IsOuter() ? outerParent : midParent);
    CheckFades();
    // An inner piece that joins leaves its slot in the middle ring empty, so it can't be the one
    // that completes the lock.
    if (joins && piece->IsOuter())
        CheckWinCondition();
    co_await Play(BoardMoveTo(piece->Owner(), to[slot]->Owner()->BoardPosition(), 0.5f));
}

Routine WheelManager::OnHandleClick(Ref<TileMovement> tile) {
    int step = tile->tileType == TileType::LeftHandle ? 1 : -1;
    if (!tile->handle)
        co_return;
    Puzzle::Lock busy = Game()->Busy();
    if (CheckPosition(step)) {
        PlaySound(Sounds::HandleStuck);
        for (const Ref<Object>& shaken : {centre, tile->handle})
            Play(PunchAngle(shaken, 8.0f * step, 0.5f, {.aSecond = 6, .back = 0.5f}));
        // The shaking isn't awaited, so this wait of the same length keeps the lock until it ends.
        co_await Seconds(0.5);
        co_return;
    }
    PlaySound(Sounds::Handle);
    Puzzle::Lock noClose = Game()->Hide(Buttons::Close);
    ChangePositionData(innerPos, step);
    ChangePositionData(midPos, step);
    mPosition = Wrapped(mPosition + step);
    CheckFades();
    CheckWinCondition();
    // One slot is 45 degrees, an eighth of the circle. The handle swings out and back in one
    // second, twice as long as the wheel turns, so the handle is what is awaited.
    Play(LocalTurnTo(centre, centre->LocalAngle() + 45.0f * step, 0.5f));
    co_await Play(Sequence().Append(LocalTurnTo(tile->handle, 90.0f * step, 0.5f)).Append(LocalTurnTo(tile->handle, 0, 0.5f)));
}

// In the middle ring, the wheel's pieces may not run into those that stand still.
bool WheelManager::CheckPosition(int step) const {
    for (int slot = 0; slot < cSlots; slot++) {
        Ref<TileMovement> ahead = midPos[Wrapped(slot + step)]->piece;
        // A piece ahead that is on the wheel moves along and bars nothing. With step 1, slot 7
        // looks at slot 0.
        if (IsOnWheel(midPos[slot]->piece) && ahead && !IsOnWheel(ahead))
            return true;
    }
    return false;
}

void WheelManager::ChangePositionData(Ring& ring, int step) {
    // All pieces are lifted out before any is put down. With pieces in slots 2 and 3 and step 1,
    // moving them one by one would put the first onto the second.
    std::map<int, Ref<TileMovement>> turned;
    for (int slot = 0; slot < cSlots; slot++)
        if (IsOnWheel(ring[slot]->piece))
            turned[Wrapped(slot + step)] = std::exchange(ring[slot]->piece, {});
    for (const auto& [slot, piece] : turned)
        ring[slot]->piece = piece;
}

// Dimmed are those off the wheel that can't join it.
void WheelManager::CheckFades() {
    for (int slot = 0; slot < cSlots; slot++) {
        Ref<TileMovement> inner = innerPos[slot]->piece, middle = midPos[slot]->piece, outer = outerPos[slot]->piece;
        // An inner piece off the wheel is barred by one in the inner ring, an outer piece by any
        // in the middle ring.
        if (middle && !IsOnWheel(middle))
            middle->Dim(inner != nullptr);
        if (outer)
            outer->Dim(middle != nullptr);
    }
}

void WheelManager::CheckWinCondition() {
    bool allHome = mPosition == 0;
    for (int slot = 0; slot < cSlots; slot++)
        for (const Ref<TileMovement>& piece : {innerPos[slot]->piece, midPos[slot]->piece})
            allHome = allHome && IsOnWheel(piece) && piece->winPos == slot;
    if (allHome)
        Game()->Completed();
}

bool ClosetPuzzleManager::SetUp() {
    Ref<WheelManager> wheel = mainObj->GetBelow<WheelManager>(true);
    if (!wheel || !wheel->HasPlacesFor(mainObj->GetAllBelow<TileMovement>()))
        return WrongData("mainObj needs a WheelManager with {} slots in each ring, and each piece in one of its slots", cSlots);
    // The copy is taken before the first move, so it keeps the starting order.
    if (!mainTemplate) {
        mainTemplate = mainObj->Copy();
        mainTemplate->SetActive(false);
    }
    return true;
}

void ClosetPuzzleManager::LayOut() {
    // The first game is played on mainObj itself; only later ones replace it.
    if (!std::exchange(mWasPlayed, true))
        return;
    // Parent and position are read before the old board is destroyed.
    Ref<Object> parent = root ? root : mainObj->Parent();
    Vec2 mainPos = mainObj->LocalPosition();
    mainObj->Destroy();
    mainObj = Spawn(mainTemplate, parent, mainPos);
}

void ClosetPuzzleManager::ShowSolved() { mainObj->GetBelow<WheelManager>(true)->SkipGame(); }

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ3::ClosetPuzzle
