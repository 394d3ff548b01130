/*
 * Turns each tap into a rotation of three neighbouring coins and then judges the ring. SetUp
 * checks the data that LayOut needs to fill mOnPlace, the record of which coin lies where. A click
 * schedules Move, which animates the three coins, updates mOnPlace and has it compared with the
 * wanted elements. The check reads that record and not the positions on the board, so it has to
 * follow the movement.
 */
#include "StoneBridge.h"

#include "Games/Mechanics/CarryRound.h"

namespace com::quarrow::kh2::chapter4::stonebridgepuzzle {

COMPONENT(Coin)
COMPONENT(StoneBridgePuzzleManager)

constexpr size_t cPlaces = 8;

void Coin::Created() {
    if (spriteRenderer)
        mCoinOrder = spriteRenderer->_Order;
    // Empty entries go first, because front() and the later loops use the gems without a null
    // check.
    std::erase(gems, nullptr);
    if (!gems.empty())
        mGemOrder = gems.front()->_Order;
}

void Coin::InitCoins() {
    for (const Ref<SpriteRenderer>& gem : gems)
        gem->Owner()->SetScale(0);
}

void Coin::SetOrders(int coin, int gem) {
    SetOrder(spriteRenderer, coin);
    for (const Ref<SpriteRenderer>& each : gems)
        each->_Order = gem;
}

void Coin::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Schedule(Game()->Move(this));
}

void Coin::LightGems(float scale) {
    SetOrders(19, 20);
    for (const Ref<SpriteRenderer>& gem : gems)
        gem->Owner()->SetScale(scale);
}

void Coin::PutGemsOut(float seconds) {
    // The delay depends on the index: with 2 seconds, gems 0, 1 and 2 go out after 2, 1 and 0
    // seconds, so the third goes first.
    for (int i = 0; const Ref<SpriteRenderer>& gem : gems)
        After(std::abs(seconds - i++), [gem] { gem->Owner()->SetScale(0); });
}

void Coin::Settle() {
    RestoreOrders();
    Play(ScaleTo(Owner(), 1, 0.25f, {.delay = 0.15f}));
}

TweenTicket Coin::Follow(const std::vector<Ref<Object>>& nodes, Ref<Object> place, float seconds) {
    std::vector<Vec2> points;
    for (const Ref<Object>& node : nodes)
        if (node)
            points.push_back(node->BoardPosition());
    points.push_back(place->BoardPosition());
    return Play(MoveAlong(Owner(), points, seconds, {.ease = Ease::Linear}, {.onBoard = true}));
}

bool StoneBridgePuzzleManager::SetUp() {
    std::vector<int> starts;
    for (const Ref<Coin>& coin : coins)
        starts.push_back(coin->startindex);
    if (coinsPlaces.size() < cPlaces || !IsPermutation(starts, cPlaces))
        return WrongData("it needs {} places, and a coin that starts on each", cPlaces);
    earthnodes.resize(cPlaces); // without waypoints, coins go straight
    // A longer list is cut, since CheckPuzzleCompletion uses its indexes on mOnPlace, which has
    // cPlaces entries.
    solutionCoinTypes.resize(std::min(solutionCoinTypes.size(), cPlaces));
    return true;
}

void StoneBridgePuzzleManager::LayOut() {
    mOnPlace.resize(cPlaces);
    for (const Ref<Coin>& coin : coins) {
        mOnPlace[coin->startindex] = coin;
        coin->Owner()->SetLocalPosition(coinsPlaces[coin->startindex]->LocalPosition());
        coin->InitCoins();
    }
}

void StoneBridgePuzzleManager::ShowSolved() {
    for (const Ref<Coin>& coin : coins) {
        coin->RestoreOrders();
        coin->InitCoins();
        coin->Owner()->SetLocalPosition(coinsPlaces.at(coin->solutionindex)->LocalPosition());
    }
}

Routine StoneBridgePuzzleManager::Move(Ref<Coin> coin) {
    Lock busy = Busy(), noInput = SceneInputOff();
    // The remainder closes the ring: for a coin tapped on place 7, next is 0 and to is 1.
    int from = std::ranges::find(mOnPlace, coin) - mOnPlace.begin(), next = (from + 1) % cPlaces, to = (from + 2) % cPlaces;
    coin->LightGems(scaleLevel);
    co_await Seconds(0.5);

    constexpr float seconds = 2;
    sounds.Play(movingSound);
    coin->PutGemsOut(seconds);
    // The ways are looked up by the place where a coin sets out. Both neighbours take 1 second, so
    // awaiting the tapped coin's 2 seconds covers them too.
    mOnPlace[next]->Follow(earthnodes[next].othercoinstomove, coinsPlaces[from], seconds / 2);
    mOnPlace[to]->Follow(earthnodes[to].othercoinstomove, coinsPlaces[next], seconds / 2);
    co_await coin->Follow(earthnodes[from].nodetomove, coinsPlaces[to], seconds);

    sounds.Stop(movingSound);
    // The same cycle as the movements above: the coin of from goes to to, that of to goes to next,
    // and that of next goes to from.
    CarryRound(mOnPlace, std::array{from, to, next});
    coin->Settle();
    CheckPuzzleCompletion();
}

void StoneBridgePuzzleManager::CheckPuzzleCompletion() {
    for (size_t place = 0; place < solutionCoinTypes.size(); place++)
        if (mOnPlace[place]->coinType != solutionCoinTypes[place])
            return;
    Completed();
}

} // namespace com::quarrow::kh2::chapter4::stonebridgepuzzle
