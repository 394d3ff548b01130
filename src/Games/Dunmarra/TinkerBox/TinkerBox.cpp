/*
 * Moves coins between joined slots and ends the game when they lie right. A slot handles its tap
 * itself and keeps what lies in it in mCurrentCoin; after a slide it raises COIN_MOVED, and the
 * Board then looks at the slots. The Board also answers INIT and RESET by putting the coins back,
 * and SKIP by showing them in place.
 */
#include "TinkerBox.h"

#include "Engine/Drawing/LineRenderer.h"

namespace com::Quarrow::DQ::TinkerBoxPuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(CoinSlot)
COMPONENT(Board)

bool PuzzleStateController::SetUp() {
    Ref<Board> board = FindOnBoard<Board>(*Owner());
    if (!board)
        return WrongData("the board needs a Board");
    // MoveCoin reads the points of the Path without a check, so a joined slot must have one. An
    // entry with no Slot may pass, since a tap skips it.
    for (const Ref<CoinSlot>& slot : board->m_CoinSlots)
        for (const ConnectedSlot& next : slot->m_ConnectedSlots)
            if (next.Slot && !next.Path)
                return WrongData("the m_ConnectedSlots of {} need a Path each", slot->Owner()->Name());
    return true;
}

// ---- A slot ----

void CoinSlot::ResetCoinSlot() {
    mCurrentCoin = m_Coin;
    if (m_Coin)
        m_Coin->SetPosition(Owner()->Position());
    ShowGlow(false);
}

void CoinSlot::OnPointerClick(PointerEvent&) {
    if (!mCurrentCoin || !Game()->TakesInput())
        return;
    auto free =
        std::ranges::find_if(m_ConnectedSlots, [](const ConnectedSlot& next) { return next.Slot && !next.Slot->mCurrentCoin; });
    if (free != m_ConnectedSlots.end())
        Schedule(MoveCoin(*free));
    else
        ShakeCoin();
}

Routine CoinSlot::MoveCoin(ConnectedSlot to) {
    Puzzle::Lock moving = Game()->Busy();
    Puzzle::PlaySound(m_MoveSound);
    // The coin changes slots before the slide starts, so HasCorrectCoin already tells the new
    // state when COIN_MOVED is raised.
    Ref<Object> coin = to.Slot->mCurrentCoin = std::exchange(mCurrentCoin, {});
    co_await Play(MoveAlong(coin, to.Path->_Points, m_CoinMoveDuration, {}, {.local = true}));
    Game()->Raise(PuzzleState::COIN_MOVED);
    ShowGlow(false);
    to.Slot->ShowGlow(to.Slot->HasCorrectCoin());
}

void CoinSlot::ShakeCoin() {
    Puzzle::PlaySound(m_NoMoveSound);
    Play(Sequence().Append(LocalTurnTo(mCurrentCoin, 65, 0.07f)).Append(LocalTurnTo(mCurrentCoin, 0, 0.05f)));
}

// ---- All of them ----

void Board::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PuzzleState::INIT || state == PuzzleState::RESET)
        ResetBoard();
    if (state == PuzzleState::COIN_MOVED)
        CoinMoved();
    if (state == PuzzleState::SKIP)
        ShowAllInPlace();
}

// A slot that isn't in the list serves to put a coin aside.
void Board::ResetBoard() const {
    // Takes the slots below the game's object instead of m_CoinSlots; otherwise a spare slot would
    // still hold a coin that is back at its start.
    for (const Ref<CoinSlot>& slot : Game()->Owner()->GetAllBelow<CoinSlot>())
        slot->ResetCoinSlot();
}

void Board::CoinMoved() {
    // Of five slots, the first four decide. The list must not be empty, as end() - 1 needs an
    // element.
    if (std::ranges::all_of(m_CoinSlots.begin(), m_CoinSlots.end() - 1, &CoinSlot::HasCorrectCoin))
        Raise(PuzzleState::COMPLETED);
}

void Board::ShowAllInPlace() const {
    for (size_t i = 0; i < std::min(m_Coins.size(), m_CoinSlots.size()); i++)
        if (m_Coins[i]) {
            m_Coins[i]->SetPosition(m_CoinSlots[i]->Owner()->Position());
            m_CoinSlots[i]->ShowGlow(true);
        }
}

} // namespace com::Quarrow::DQ::TinkerBoxPuzzle
