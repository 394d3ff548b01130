/*
 * Runs a weighing game in which stones are dragged between two ground stacks and the plate of a
 * scale. A stone hands its grip and its release to the WeightManager: PickUp takes it out of
 * mStacks, while its stackData still names the place it came from. SettleInStack then chooses a
 * place, and MoveTo enters the stone there at once and slides its picture after it. A change of
 * the plate's load goes through CalculateWeight, which turns the needle and judges the win only
 * when that turn ends.
 */
#include "StoneScale.h"

namespace com::quarrow::KH2::CH5::SC4::PZ11_Stone_Weight_Puzzle {

COMPONENT(Stone)
COMPONENT(WeightManager)
COMPONENT(StoneWeightPuzzleManager)

static constexpr int cRestingOrder = 15, cMaskOrder = 29, cLiftedOrder = 30, cGoalWeight = 50;

// ---- A stone ----

bool Stone::IsOverPlate() const {
    // Looks at the stone's position, not its outline. The object's name must stay "PlateCollider"
    // in the scene, or no stone from the ground finds the plate.
    return !CollidersAt(Owner()->Position(),
                        {.accepts = [](const Collider& collider) { return collider.Owner()->Name() == "PlateCollider"; }})
                .empty();
}

bool Stone::Grip() { return Game()->Scale()->PickUp(this); }

// A forced release puts the stone back at once, without a slide or a sound.
void Stone::LetGo(bool forced) {
    if (forced)
        Game()->Scale()->PutBack(this);
    else
        Game()->Scale()->SettleInStack(this);
}

// ---- The board ----

void WeightManager::LayOut() {
    mStacks.Clear();
    for (auto [stones, place] : {std::pair(&leftStackList, StackData::Left), std::pair(&rightStackList, StackData::Right)})
        for (const Ref<Stone>& stone : *stones) {
            if (!stone)
                continue;
            Put(stone, place);
            stone->lastPosition = stone->Place();
        }
}

// What isn't needed lies on the left.
void WeightManager::Skip() {
    // The stacks must be empty first, as Lay sets a stone on whatever its stack already holds.
    mStacks.Clear();
    for (const Ref<Stone>& stone : stonesList)
        if (!std::ranges::count(correctStonesList, stone))
            Lay(stone, StackData::Left);
    for (const Ref<Stone>& stone : correctStonesList)
        Lay(stone, StackData::Middle);
    // No callback is given, so this turn of the needle doesn't judge the win again.
    TurnNeedle(tweenTime, {});
}

void WeightManager::PlaySound(Sounds sound) {
    switch (sound) {
    case Sounds::OnBalance: Puzzle::PlaySound(m_onBalanceSound); break;
    case Sounds::OnGround: Puzzle::PlaySound(m_onGroundSound); break;
    case Sounds::PlateMovement: Puzzle::PlaySound(m_plateSound); break;
    case Sounds::StackFalling: Puzzle::PlaySound(m_stackFallSound); break;
    case Sounds::None: break;
    }
}

// ---- Where the stones lie ----

void WeightManager::Put(Ref<Stone> stone, StackData place) {
    stone->stackData = place;
    mStacks.Put(stone, static_cast<int>(place));
    stone->Owner()->SetParent(std::array{leftStack, plate, rightStack}[static_cast<int>(place)]);
}

// Lays the stone on top of that stack.
void WeightManager::Lay(Ref<Stone> stone, StackData place) {
    // The height builds on the stone below, which is still the last of On(place) because Put comes
    // later. With the plate's base at y = 0, the first stone rests at 0.5 and the second at 1. On
    // the ground each stone adds its own customDistance instead.
    stone->lastPosition = std::array{leftStackBase, weight, rightStackBase}[static_cast<int>(place)]->LocalPosition();
    if (!On(place).empty())
        stone->lastPosition.y = On(place).back()->lastPosition.y;
    stone->lastPosition.y += place == StackData::Middle ? 0.5f : stone->customDistance;
    Put(stone, place);
    stone->PutOn(stone->lastPosition);
    stone->Owner()->SetLocalAngle(0);
    stone->ShowLifted(OrderOf(stone));
}

// The lowest stone gets 15 and the fourth 18, so a resting stack stays behind the mask at 29. The
// stone must be in its stack already.
int WeightManager::OrderOf(Ref<Stone> stone) const {
    const std::vector<Ref<Stone>>& stack = On(stone->stackData);
    return cRestingOrder + static_cast<int>(std::ranges::find(stack, stone) - stack.begin());
}

// ---- A move ----

bool WeightManager::PickUp(Ref<Stone> stone) {
    if (!Game()->TakesInput() || !mStacks.IsTop(stone))
        return false;
    stone->ShowLifted(cLiftedOrder);
    SetOrder(mask, cMaskOrder);
    // stackData keeps the old place, which PutBack and MoveTo need to return the stone.
    mStacks.Take(stone);
    if (stone->stackData == StackData::Middle)
        CalculateWeight();
    return true;
}

void WeightManager::PutBack(Ref<Stone> stone) {
    Put(stone, stone->stackData);
    stone->PutOn(stone->lastPosition);
    stone->ShowLifted(OrderOf(stone));
    // PickUp may have counted the plate without this stone.
    CalculateWeight();
}

// A stone that is let go near the scale, but not put on the plate, goes back to where it came from.
StackData WeightManager::PlaceUnder(const Stone& stone) const {
    // A stone from the ground needs the plate's collider; one from the plate goes by its x alone.
    // At x = 0.8 it returns to the plate, at x = -2 it goes to the left ground.
    bool isFromPlate = stone.stackData == StackData::Middle;
    if (!isFromPlate && stone.IsOverPlate())
        return StackData::Middle;
    if (std::abs(stone.Place().x) < 1)
        return stone.stackData;
    return stone.Place().x < 0 ? StackData::Left : StackData::Right;
}

void WeightManager::SettleInStack(Ref<Stone> stone) {
    StackData place = PlaceUnder(*stone);
    // The dragged stone is out of mStacks by now, so a stack of four that it came from counts
    // three and doesn't topple when it returns.
    bool isFull = std::ssize(On(place)) >= maxStoneCapacity;
    bool isRefused = isFull || !mStacks.Takes(static_cast<int>(place), stone);
    Schedule(MoveTo(stone, isRefused ? stone->stackData : place));
    if (isFull && place != StackData::Middle)
        Schedule(FallAnimation(place));
}

Routine WeightManager::MoveTo(Ref<Stone> stone, StackData place) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    // Put and Lay change the parent, and Lay also moves the stone to its resting place. The
    // dropped position is kept and set again, so that the slide starts where the player let go.
    Vec2 dropped = stone->Owner()->Position();
    if (place == stone->stackData)
        Put(stone, place); // back to where it was taken from
    else
        Lay(stone, place);
    stone->Owner()->SetPosition(dropped);
    stone->ShowLifted(cLiftedOrder);
    if (place == StackData::Middle)
        CalculateWeight();
    co_await Play(LocalMoveTo(stone->Owner(), stone->lastPosition, tweenTime, {.ease = Ease::InOutSine}));
    stone->ShowLifted(OrderOf(stone));
    PlaySound(place == StackData::Middle ? Sounds::OnBalance : Sounds::OnGround);
}

Routine WeightManager::FallAnimation(StackData place) {
    Puzzle::Lock show = Game()->Showing();
    // A copy, so that the poses after the waits use the same stones.
    const std::vector<Ref<Stone>> stones = On(place);
    const FallData fall = EntryOf(fallData, place == StackData::Left ? 0 : 1);
    // A stone without an entry goes to its lastPosition or to angle 0, so empty lists bring the
    // whole stack back to rest.
    auto pose = [&stones](const std::vector<Vec2>& places, const std::vector<float>& angles) {
        for (size_t i = 0; i < stones.size(); i++) {
            stones[i]->PutOn(i < places.size() ? places[i] : stones[i]->lastPosition);
            stones[i]->Owner()->SetLocalAngle(i < angles.size() ? angles[i] : 0);
        }
    };
    PlaySound(Sounds::StackFalling);
    pose(fall.stone_1_Pos, fall.stone_1_Rot);
    co_await Seconds(0.2f);
    pose(fall.stone_2_Pos, {});
    co_await Seconds(1);
    pose({}, {});
    RunBlock(m_Dialog);
}

// ---- The scale ----

int WeightManager::TotalWeight() const {
    int total = 0;
    for (const Ref<Stone>& stone : On(StackData::Middle))
        total += stone->weight;
    return total;
}

// Ends the turn that is still running, so that two don't pull at the needle. At 4.5 degrees a
// unit, a load of 50 turns it to -225.
void WeightManager::TurnNeedle(float seconds, std::function<void()> then) {
    mNeedleTurn.Kill();
    mNeedleTurn = Play(LocalTurnTo(weightNeedle, -defaultAngle * TotalWeight(), seconds, {.complete = std::move(then)}));
}

void WeightManager::CalculateWeight() {
    // The load is read when the needle arrives, not when it starts. Both the count and the sum
    // must fit: three stones that weigh 50 don't win.
    TurnNeedle(0.5f, [this] {
        if (std::ssize(On(StackData::Middle)) != maxStoneCapacity || TotalWeight() != cGoalWeight)
            return;
        PlaySound(Sounds::PlateMovement);
        Play(LocalMoveYTo(plate, plate->LocalPosition().y - 0.5f, tweenTime));
        Game()->Completed();
    });
}

} // namespace com::quarrow::KH2::CH5::SC4::PZ11_Stone_Weight_Puzzle
