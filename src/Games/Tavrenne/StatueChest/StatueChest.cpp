/*
 * Runs a ring puzzle in which pieces swing out, trade places in pairs and swing back to be judged.
 * The manager passes the host's calls on to the button, which moves the pieces and holds canSwap,
 * the record of whether the ring is open. A trade changes a piece's slot, which gives its place
 * and angle, and its links to the pieces beside it, which decide the glow and the solution. SetUp
 * has to come first, since a reset puts back the places, angles and links it stores.
 */
#include "StatueChest.h"

namespace Quarrow::KH2::Puzzles::CH5::SC1::PZ2::StatueChestPuzzle {

COMPONENT(ChestPiece, ResetChestNeighbour)
COMPONENT(StatueChestManager, PlayButtonSound, PlaySwapSound)
COMPONENT(StatueChestButton)

static constexpr size_t cSlots = 8;
// Degrees, added at opening and taken off at closing. The last value of zAngle has to match it, or
// a piece that traded places would close at a wrong angle.
static constexpr float cSwing = 135;

bool ChestPiece::CanBePicked() const { return FindOnBoard<StatueChestManager>(*Owner())->M_ChestButton->canSwap; }

void ChestPiece::RememberNeighbours() {
    mInitialLeftNeighbour = m_neighbourLeft;
    mInitialRightNeighbour = m_neighbourRight;
}

void ChestPiece::ResetChestNeighbour() {
    m_neighbourLeft = mInitialLeftNeighbour;
    m_neighbourRight = mInitialRightNeighbour;
}

// Take B and C in a row A B C D. After the plain exchange B would have itself on its left and C
// itself on its right, so the loop turns these links to the partner, which gives A C B D.
void ChestPiece::TradePlaces(ChestPiece& other) {
    std::swap(CurrentSequencepos, other.CurrentSequencepos);
    std::swap(m_neighbourLeft, other.m_neighbourLeft);
    std::swap(m_neighbourRight, other.m_neighbourRight);
    for (auto [piece, partner] : {std::pair(this, &other), std::pair(&other, this)})
        for (Ref<ChestPiece>* link : {&piece->m_neighbourLeft, &piece->m_neighbourRight})
            if (*link == piece) // the two stood side by side
                *link = partner;
    // The pieces outside the pair still point at the one that left, so their links are set from
    // the new neighbours.
    for (ChestPiece* piece : {this, &other})
        piece->m_neighbourLeft->m_neighbourRight = piece->m_neighbourRight->m_neighbourLeft = piece;
}

bool StatueChestManager::SetUp() { return M_ChestButton->SetUp(); }
void StatueChestManager::LayOut() { M_ChestButton->resetPieces(); }
void StatueChestManager::ShowSolved() { M_ChestButton->skipPieces(); }

// The ring opens by itself the first time only. After a reset it stays closed until the button is
// pressed.
void StatueChestManager::Ready() {
    if (!std::exchange(mHasOpened, true))
        Schedule(M_ChestButton->PiecesOut());
}

// The index in ChestPieces is the slot here, so places and angles have to be read before a reset
// or a skip sorts the list.
bool StatueChestButton::SetUp() {
    std::vector<int> starts;
    for (const Ref<ChestPiece>& piece : ChestPieces) {
        mPiecePositions.push_back(piece->Owner()->LocalPosition());
        mPieceAngles.push_back(piece->Owner()->LocalAngle());
        starts.push_back(piece->initialSequence);
        piece->RememberNeighbours();
        mPicker.Add(piece);
    }
    mPicker.SetUp(this, &StatueChestButton::SwapPieces, Game(), {.on = PairPicker::On::Down});
    return IsPermutation(starts, cSlots) ||
           Game()->WrongData("each of the {} slots needs to be the initialSequence of one piece", cSlots);
}

void StatueChestButton::resetPieces() {
    SetShown(m_pressedButton, false);
    canSwap = false;
    DisableSwapPieces();
    // The order of the list decides which of two equally long runs glows, so a reset restores it
    // too.
    std::ranges::sort(ChestPieces, {}, &ChestPiece::initialSequence);
    for (const Ref<ChestPiece>& piece : ChestPieces) {
        // The slot has to be set before ClosedAngle, which reads it.
        piece->CurrentSequencepos = piece->initialSequence;
        piece->Owner()->SetLocalPosition(mPiecePositions[piece->initialSequence]);
        piece->Owner()->SetLocalAngle(ClosedAngle(*piece));
        piece->ResetChestNeighbour();
    }
}

float StatueChestButton::ClosedAngle(const ChestPiece& piece) const {
    const size_t slot = piece.CurrentSequencepos;
    return slot < piece.m_targetAngles.size() ? piece.m_targetAngles[slot][2] : mPieceAngles[slot];
}

void StatueChestButton::skipPieces() {
    SetShown(m_pressedButton, false);
    SetShown(Scene_OutState, false);
    mPicker.Clear();
    // After the sort the index is the slot of the solution. CurrentSequencepos and the links keep
    // their values, and resetPieces sets them anew.
    std::ranges::stable_sort(ChestPieces, {}, &ChestPiece::targetSequence);
    for (size_t slot = 0; slot < cSlots; slot++) {
        ChestPieces[slot]->Owner()->SetLocalPosition(mPiecePositions[slot]);
        ChestPieces[slot]->Owner()->SetLocalAngle(mPieceAngles[slot]);
        SetShown(ChestPieces[slot]->Green_Highlight, true);
    }
}

void StatueChestButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    SetShown(m_pressedButton, true);
    Game()->PlayButtonSound();
    Schedule(canSwap ? PiecesIn() : PiecesOut());
}

Routine StatueChestButton::PiecesOut() {
    co_await TurnPieces(cSwing);
    // Set after the turn, so that no piece can be picked while the ring still moves.
    canSwap = true;
    SetShown(Scene_OutState, true);
}

Routine StatueChestButton::PiecesIn() {
    canSwap = false;
    co_await TurnPieces(-cSwing);
    SetShown(Scene_OutState, false);
    // The glow has to wait until here, because TurnPieces puts out every highlight when it begins.
    CheckForGlow();
    if (checkForCompletion())
        Game()->Completed();
}

Routine StatueChestButton::TurnPieces(float degrees) {
    Puzzle::Lock busy = Game()->Busy();
    DisableSwapPieces();
    TweenTicket last;
    for (const Ref<ChestPiece>& piece : ChestPieces)
        last = Play(LocalTurnTo(piece->Owner(), degrees, 0.5f, {}, Turn::Relative));
    // The turns start together and last equally long, so waiting for the last one is enough.
    co_await last;
    SetShown(m_pressedButton, false);
}

Routine StatueChestButton::SwapPieces(Ref<ChestPiece> first, Ref<ChestPiece> second) {
    Game()->PlaySwapSound();
    first->TradePlaces(*second);
    TweenTicket last;
    for (const Ref<ChestPiece>& piece : std::array{first, second}) {
        Play(LocalMoveTo(piece->Owner(), mPiecePositions[piece->CurrentSequencepos], 1));
        // With a closed angle of 45, the piece turns to 180 now, and the closing swing of -135
        // brings it to 45.
        last = Play(LocalTurnTo(piece->Owner(), ClosedAngle(*piece) + zAngle[2], 1));
    }
    co_await last;
    DisableSwapPieces();
}

void StatueChestButton::DisableSwapPieces() {
    mPicker.Clear();
    for (const Ref<ChestPiece>& piece : ChestPieces) {
        SetShown(piece->HighlightObject, false);
        SetShown(piece->Green_Highlight, false);
    }
}

bool StatueChestButton::checkForCompletion() const {
    return std::ranges::all_of(ChestPieces,
                               [](const Ref<ChestPiece>& piece) { return piece->JoinsLeft() && piece->JoinsRight(); });
}

// If runs are equally long, the first one glows. A solved ring is one run of all pieces.
void StatueChestButton::CheckForGlow() {
    Run longest;
    // A run is found again from each of its pieces, but only a longer one replaces it. A piece
    // that joins nothing is a run of one and doesn't glow.
    for (const Ref<ChestPiece>& piece : ChestPieces)
        if (Run run = CheckNeighbourGlow(piece); run.size() > 1 && run.size() > longest.size())
            longest = run;
    for (const Ref<ChestPiece>& piece : longest)
        SetShown(piece->Green_Highlight, true);
}

StatueChestButton::Run StatueChestButton::CheckNeighbourGlow(Ref<ChestPiece> start) {
    Run run = {start};
    // Walks left from the start, then right. With 1, 2, 3 and 4 joined and a start at 3, the run
    // becomes 3, 2, 1, 4. The count ends the walk in a solved ring, which would otherwise go round
    // forever.
    for (Ref<ChestPiece> at = start; at->JoinsLeft() && !std::ranges::count(run, at->m_neighbourLeft);)
        run.push_back(at = at->m_neighbourLeft);
    for (Ref<ChestPiece> at = start; at->JoinsRight() && !std::ranges::count(run, at->m_neighbourRight);)
        run.push_back(at = at->m_neighbourRight);
    return run;
}

} // namespace Quarrow::KH2::Puzzles::CH5::SC1::PZ2::StatueChestPuzzle
