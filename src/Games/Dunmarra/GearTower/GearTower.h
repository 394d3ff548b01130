#pragma once
// Five gears of different sizes on the first of three pegs. The player drags the top gear of a peg onto another peg, never onto
// a smaller gear. Solved when all stand on the second peg, where they begin to turn.
// "DQ_CH2_SC3_PZ7_Trunk_Box_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Stacks.h"

namespace Quarrow::DQ::Puzzles::CH2_SC3_PZ7_Trunk_Box_Puzzle {

class TrunkBoxPuzzleManager;

class GearMoveScript : public Piece<TrunkBoxPuzzleManager, Draggable> {
public:
    int FIELD(mGearID); // 1 is the smallest
    Ref<Sprite> FIELD(mUnhighlightedGear);
    Ref<Sprite> FIELD(mHighlightedGear);

    float Radius() const { return Get<CircleCollider>()->Radius(); }
    void ShowLifted(bool lifted);

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
};

class TrunkBoxPuzzleManager : public Puzzle {
public:
    std::vector<Ref<GearMoveScript>> REQUIRED(mGearScriptsArray); // the smallest first
    Ref<Object> FIELD(mGearTop);                                  // turns with them at the end
    std::vector<Vec2> FIELD(mStacksPos);
    Ref<Object> FIELD(_BG); // the gears' parent, whose units are those of pegs and limits. Content names it, but no code needs it
    float FIELD(_LeftBGLimit);
    float FIELD(_RightBGLimit);
    float FIELD(_TopBGLimit);
    float FIELD(_BottomBGLimit);
    float FIELD(mRotationSpeed); // degrees a second
    Ref<SoundClip> FIELD(mGearsRotatingSound);
    Ref<SoundClip> FIELD(_GearMovingSound);

    TrunkBoxPuzzleManager() : Puzzle({.id = "DQ_CH2_SC3_PZ7_Trunk_Box_Puzzle", .pausesUnder = cAnyCover}) {}

    bool IsTop(Ref<GearMoveScript> gear) const { return mPegs.IsTop(gear); }
    void EndDragManager(Ref<GearMoveScript> gear);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { RotateGearsOnComplete(); }
    void Closed() override;

    Routine Snap(Ref<GearMoveScript> gear);
    void StackOn(int peg);
    void RotateGearsOnComplete();

    Stacks<Ref<GearMoveScript>> mPegs;
};

} // namespace Quarrow::DQ::Puzzles::CH2_SC3_PZ7_Trunk_Box_Puzzle
