#pragma once
// Eight coins of the four elements lie in a ring. A tap sends a coin two places on, while the gems on it go out one by one, and
// the two coins that it passes each move one place back. Solved when each place has a coin of the element that it wants.
// "KH2_CH4_SC1_PZ1_Stone_Bridge_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::chapter4::stonebridgepuzzle {

class StoneBridgePuzzleManager;

enum class CoinType { FIRE, EARTH, WIND, WATER };

struct Nodes {                                        // by the place where a coin sets out
    std::vector<Ref<Object>> FIELD(nodetomove);       // the way of a tapped coin, two places on
    std::vector<Ref<Object>> FIELD(othercoinstomove); // the way of a pushed coin, a place back
};

class Coin : public Piece<StoneBridgePuzzleManager>, public PointerClickHandler {
public:
    CoinType FIELD(coinType, CoinType::FIRE);
    int FIELD(startindex, 0);
    int FIELD(solutionindex, 0);
    std::vector<Ref<SpriteRenderer>> FIELD(gems);
    Ref<SpriteRenderer> FIELD(spriteRenderer);

    void InitCoins();
    void LightGems(float scale);
    void PutGemsOut(float seconds);
    void Settle();
    void RestoreOrders() { SetOrders(mCoinOrder, mGemOrder); }
    TweenTicket Follow(const std::vector<Ref<Object>>& nodes, Ref<Object> place, float seconds);

private:
    void Created() override;
    void OnPointerClick(PointerEvent&) override;
    void SetOrders(int coin, int gem);

    int mCoinOrder = 0, mGemOrder = 0;
};

class StoneBridgePuzzleManager : public Puzzle {
public:
    std::vector<Ref<Object>> REQUIRED(coinsPlaces); // once round the ring
    std::vector<Ref<Coin>> REQUIRED(coins);         // the coins in any order
    std::vector<Nodes> FIELD(earthnodes);           // used by coins of every element
    std::vector<CoinType> FIELD(solutionCoinTypes); // by place; later places take any coin
    float FIELD(scaleLevel, 0);                     // the scale of the gems on a tapped coin
    Ref<SoundClip> FIELD(movingSound);

    StoneBridgePuzzleManager() : Puzzle({.id = "KH2_CH4_SC1_PZ1_Stone_Bridge_Puzzle", .completion = cButtonsBackFirst}) {}

    Routine Move(Ref<Coin> coin);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void CheckPuzzleCompletion();

    std::vector<Ref<Coin>> mOnPlace;
};

} // namespace com::quarrow::kh2::chapter4::stonebridgepuzzle
