#include "StoneScale.h"

namespace com::quarrow::KH2::CH5::SC4::PZ11_Stone_Weight_Puzzle {

COMPONENT(Stone)
COMPONENT(WeightManager)
COMPONENT(StoneWeightPuzzleManager)

static constexpr int cRestingOrder = 15, cMaskOrder = 29, cLiftedOrder = 30, cGoalWeight = 50;

// ---- A stone ----

bool Stone::IsOverPlate() const {
    return !CollidersAt(Owner()->Position(),
                        {.accepts = [](const Collider& collider) { return collider.Owner()->Name() == "PlateCollider"; }})
                .empty();
}

bool Stone::Grip() { return Game()->Scale()->PickUp(this); }

void Stone::LetGo(bool forced) {
    if (forced)
        Game()->Scale()->PutBack(this);
    else
        Game()->Scale()->SettleInStack(this);
}

// ---- The board ----

bool WeightManager::SetUp() {
    const auto highest = std::max<ptrdiff_t>({maxStoneCapacity, std::ssize(leftStackList), std::ssize(rightStackList)});
    auto isTooShort = [highest](const FallData& fall) {
        return std::min({std::ssize(fall.stone_1_Pos), std::ssize(fall.stone_2_Pos), std::ssize(fall.stone_1_Rot)}) < highest;
    };
    if (fallData.size() < 2 || std::ranges::any_of(fallData, isTooShort))
        return Game()->WrongData("fallData needs places for {} stones on both sides", highest);
    if (std::ssize(correctStonesList) != maxStoneCapacity)
        return Game()->WrongData("correctStonesList needs {} stones", maxStoneCapacity);
    mStacks = {3, [](const auto& upper, const auto& lower) { return upper->weight <= lower->weight; }};
    if (mask)
        mask->_Order = cMaskOrder;
    return true;
}

void WeightManager::LayOut() {
    mStacks.Clear();
    for (const Ref<Stone>& stone : leftStackList)
        Put(stone, StackData::Left);
    for (const Ref<Stone>& stone : rightStackList)
        Put(stone, StackData::Right);
    std::ranges::for_each(stonesList, [this](const auto& stone) { Rest(stone); });
    plate->SetLocalPosition(mPlateStart);
    weightNeedle->SetLocalAngle(0);
}

// What isn't needed lies on the left.
void WeightManager::Skip() {
    mStacks.Clear();
    for (const Ref<Stone>& stone : stonesList)
        if (!std::ranges::count(correctStonesList, stone))
            Put(stone, StackData::Left);
    for (const Ref<Stone>& stone : correctStonesList)
        Put(stone, StackData::Middle);
    std::ranges::for_each(stonesList, [this](const auto& stone) { Rest(stone); });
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
    stone->Owner()->SetParent(place == StackData::Middle ? plate : place == StackData::Left ? leftStack : rightStack);
}

Vec2 WeightManager::RestOf(Ref<Stone> stone) const {
    bool isOnPlate = stone->stackData == StackData::Middle;
    Vec2 place = (isOnPlate ? weight : stone->stackData == StackData::Left ? leftStackBase : rightStackBase)->LocalPosition();
    for (const Ref<Stone>& each : On(stone->stackData)) {
        place.y += isOnPlate ? 0.5f : each->customDistance;
        if (each == stone)
            break;
    }
    return place;
}

void WeightManager::Rest(Ref<Stone> stone) {
    const std::vector<Ref<Stone>>& stack = On(stone->stackData);
    stone->PutOn(RestOf(stone));
    stone->Owner()->SetLocalAngle(0);
    stone->ShowLifted(cRestingOrder + static_cast<int>(std::ranges::find(stack, stone) - stack.begin()));
}

// ---- A move ----

bool WeightManager::PickUp(Ref<Stone> stone) {
    if (!Game()->TakesInput() || !mStacks.IsTop(stone))
        return false;
    stone->ShowLifted(cLiftedOrder);
    mStacks.Take(stone);
    if (stone->stackData == StackData::Middle)
        CalculateWeight();
    return true;
}

void WeightManager::PutBack(Ref<Stone> stone) {
    Put(stone, stone->stackData);
    Rest(stone);
    CalculateWeight();
}

// A stone that is let go near the scale, but not put on the plate, goes back to where it came from.
StackData WeightManager::PlaceUnder(const Stone& stone) const {
    bool isFromPlate = stone.stackData == StackData::Middle;
    if (!isFromPlate && stone.IsOverPlate())
        return StackData::Middle;
    if (std::abs(stone.Place().x) < 1)
        return stone.stackData;
    return stone.Place().x < 0 ? StackData::Left : StackData::Right;
}

void WeightManager::SettleInStack(Ref<Stone> stone) {
    StackData place = PlaceUnder(*stone);
    bool isFull = std::ssize(On(place)) >= maxStoneCapacity;
    bool isRefused = isFull || !mStacks.Takes(static_cast<int>(place), stone);
    Schedule(MoveTo(stone, isRefused ? stone->stackData : place));
    if (isFull && place != StackData::Middle)
        Schedule(FallAnimation(place));
}

Routine WeightManager::MoveTo(Ref<Stone> stone, StackData place) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    Put(stone, place);
    if (place == StackData::Middle)
        CalculateWeight();
    co_await Play(LocalMoveTo(stone->Owner(), RestOf(stone), tweenTime, {.ease = Ease::InOutSine}));
    Rest(stone);
    PlaySound(place == StackData::Middle ? Sounds::OnBalance : Sounds::OnGround);
}

Routine WeightManager::FallAnimation(StackData place) {
    Puzzle::Lock busy = Game()->Busy();
    const std::vector<Ref<Stone>> stones = On(place);
    const FallData& fall = fallData[place == StackData::Left ? 0 : 1];
    PlaySound(Sounds::StackFalling);
    for (size_t i = 0; i < stones.size(); i++) {
        stones[i]->PutOn(fall.stone_1_Pos[i]);
        stones[i]->Owner()->SetLocalAngle(fall.stone_1_Rot[i]);
    }
    co_await Seconds(0.2f);
    for (size_t i = 0; i < stones.size(); i++) {
        stones[i]->PutOn(fall.stone_2_Pos[i]);
        stones[i]->Owner()->SetLocalAngle(0);
    }
    co_await Seconds(1);
    std::ranges::for_each(stones, [this](const auto& stone) { Rest(stone); });
    if (m_Dialog)
        m_Dialog->Run();
}

// ---- The scale ----

int WeightManager::TotalWeight() const {
    int total = 0;
    for (const Ref<Stone>& stone : On(StackData::Middle))
        total += stone->weight;
    return total;
}

void WeightManager::TurnNeedle(float seconds, std::function<void()> then) {
    TweensOf(weightNeedle).Kill();
    Play(LocalTurnTo(weightNeedle, -defaultAngle * TotalWeight(), seconds, {.complete = std::move(then)}));
}

void WeightManager::CalculateWeight() {
    TurnNeedle(0.5f, [this] {
        if (std::ssize(On(StackData::Middle)) != maxStoneCapacity || TotalWeight() != cGoalWeight)
            return;
        PlaySound(Sounds::PlateMovement);
        Play(LocalMoveYTo(plate, mPlateStart.y - 0.5f, tweenTime));
        Game()->Completed();
    });
}

} // namespace com::quarrow::KH2::CH5::SC4::PZ11_Stone_Weight_Puzzle
