#pragma once
// Coins lie in slots that grooves join. A tap on a slot slides its coin along a groove into the first free slot, and a slot glows
// while its own coin lies in it. Solved when all slots but the last hold their own. The board gives the id.
#include "Games/Base/StateController.h"

namespace com::Quarrow::DQ::TinkerBoxPuzzle {

enum class PuzzleState { INIT, RESET, PAUSE, RESUME, COIN_MOVED, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController() : StateController({.pausesUnder = cAnyCover}) {}

private:
    bool SetUp() override;
};

class CoinSlot;

struct ConnectedSlot {
    Ref<CoinSlot> FIELD(Slot);
    Ref<LineRenderer> FIELD(Path); // leads there; the coins' parent is its frame
};

class CoinSlot : public Piece<StateController<PuzzleState>>, public PointerClickHandler {
public:
    std::vector<ConnectedSlot> FIELD(m_ConnectedSlots); // the first free one takes the coin
    Ref<Object> FIELD(m_Coin);                          // the coin at the start
    Ref<Object> FIELD(m_Glow);
    std::string FIELD(m_CorrectCoinId);    // its own coin's name
    float FIELD(m_CoinMoveDuration, 0.5f); // seconds
    Ref<SoundClip> FIELD(m_MoveSound);
    Ref<SoundClip> FIELD(m_NoMoveSound);

    void ResetCoinSlot();
    void ShowGlow(bool shown) const { SetShown(m_Glow, shown); }
    bool HasCorrectCoin() const { return mCurrentCoin && mCurrentCoin->Name() == m_CorrectCoinId; }

private:
    void OnPointerClick(PointerEvent&) override;
    Routine MoveCoin(ConnectedSlot to);
    void ShakeCoin();

    Ref<Object> mCurrentCoin;
};

class Board : public StateListener<PuzzleState> {
public:
    std::vector<Ref<CoinSlot>> REQUIRED(m_CoinSlots); // the last is empty in the end
    std::vector<Ref<Object>> FIELD(m_Coins);          // each in the order of its slot

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetBoard() const;
    void CoinMoved();
    void ShowAllInPlace() const;
};

} // namespace com::Quarrow::DQ::TinkerBoxPuzzle
