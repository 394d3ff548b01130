#pragma once
// Two stacks of stones, and between them the plate of a scale. The player drags the top stone of a stack or of the plate to
// another place, where it may not lie on a lighter one. A ground stack that is full topples under one more, and comes back.
// Solved when the plate carries four stones that weigh 50. The board gives the id.
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Stacks.h"

namespace com::quarrow::KH2::CH5::SC4::PZ11_Stone_Weight_Puzzle {

class StoneWeightPuzzleManager;

enum class StackData { Left, Middle, Right }; // the ground on the left, the plate, and the ground on the right
enum class Sounds { OnBalance, OnGround, PlateMovement, StackFalling, None };

class Stone : public Piece<StoneWeightPuzzleManager, Draggable> {
public:
    StackData FIELD(stackData, StackData::Left); // where it lies, or has been taken from
    int FIELD(weight);
    float FIELD(customDistance); // by how much it raises a stack on the ground

    void ShowLifted(int order) { Picture()->_Order = order; }
    bool IsOverPlate() const;

    Vec2 lastPosition; // where it last came to rest

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override { return Clamped(place, {{-6.5f, -4}, {6.5f, 3}}); }
    void LetGo(bool forced) override;
};

// How the stones of a stack lie while it topples, the lowest first.
struct FallData {
    std::vector<Vec2> FIELD(stone_1_Pos);
    std::vector<Vec2> FIELD(stone_2_Pos);
    std::vector<float> FIELD(stone_1_Rot); // degrees; in the second pose none is turned
};

// The board. The parents of its stones share a frame whose middle lies over the scale.
class WeightManager : public Piece<StoneWeightPuzzleManager> {
public:
    Ref<Flow::Block> FIELD(m_Dialog); // runs when a toppled stack has come back
    Ref<Object> REQUIRED(leftStack);  // the parents of the stones
    Ref<Object> REQUIRED(rightStack);
    Ref<Object> REQUIRED(plate);
    Ref<Object> REQUIRED(leftStackBase); // where the stacks begin, each a child of its parent
    Ref<Object> REQUIRED(rightStackBase);
    Ref<Object> REQUIRED(weight);
    Ref<Object> FIELD(weightNeedle);
    Ref<SpriteRenderer> FIELD(mask); // lies in front of all stones but the one that is dragged
    std::vector<Ref<Stone>> FIELD(stonesList);
    std::vector<Ref<Stone>> FIELD(correctStonesList); // the stones as they lie on the plate at the end, the lowest first
    std::vector<Ref<Stone>> FIELD(leftStackList);     // the stones as they lie at the start, the lowest first
    std::vector<Ref<Stone>> FIELD(rightStackList);
    std::vector<FallData> FIELD(fallData); // the data of the left and the right stack
    Ref<SoundClip> FIELD(m_onBalanceSound);
    Ref<SoundClip> FIELD(m_onGroundSound);
    Ref<SoundClip> FIELD(m_plateSound);
    Ref<SoundClip> FIELD(m_stackFallSound);
    float FIELD(tweenTime, 0.5f);    // seconds of each move
    float FIELD(defaultAngle, 4.5f); // by how much a unit of weight turns the needle
    int FIELD(maxStoneCapacity, 4);  // how many stones each place can hold

    void LayOut();
    void Skip();
    bool PickUp(Ref<Stone> stone);
    void PutBack(Ref<Stone> stone);
    void SettleInStack(Ref<Stone> stone);
    void PlaySound(Sounds sound);

private:
    const std::vector<Ref<Stone>>& On(StackData place) const { return mStacks.On(static_cast<int>(place)); }
    StackData PlaceUnder(const Stone& stone) const;
    void Put(Ref<Stone> stone, StackData place);
    void Lay(Ref<Stone> stone, StackData place);
    int OrderOf(Ref<Stone> stone) const;
    Routine MoveTo(Ref<Stone> stone, StackData place);
    Routine FallAnimation(StackData place);
    void CalculateWeight();
    void TurnNeedle(float seconds, std::function<void()> then);
    int TotalWeight() const;

    Stacks<Ref<Stone>> mStacks = {3, [](const auto& upper, const auto& lower) { return upper->weight <= lower->weight; }};
    TweenTicket mNeedleTurn;
};

class StoneWeightPuzzleManager : public Puzzle {
public:
    StoneWeightPuzzleManager() : Puzzle({.completion = cButtonsBackLast}) {}

    Ref<WeightManager> Scale() const { return FindOnBoard<WeightManager>(*Owner()); }

private:
    bool SetUp() override { return Scale() || WrongData("it needs a WeightManager"); }
    void LayOut() override { Scale()->LayOut(); }
    void ShowSolved() override { Scale()->Skip(); }
};

} // namespace com::quarrow::KH2::CH5::SC4::PZ11_Stone_Weight_Puzzle
