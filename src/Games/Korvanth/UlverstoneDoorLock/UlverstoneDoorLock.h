#pragma once
// A door lock of four circles with four lamps each, and a main circle over one lamp of each. A tap turns a circle by a quarter;
// the main one hands its four lamps on to the next circles. A circle lights up when all its lamps belong to it. Solved when all
// do. "Ulverstone-Doorlockpuzzle"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Ulverstone_DoorLockPuzzle {

class UlverstonePuzzleManager;
class CircleEntity;

enum class CircleEntitiesId { Nil, C0, C1, C2, C3 };

class SubChildEntity : public Component { // a lamp
public:
    Ref<Object> FIELD(_SubChildParentTransform); // what carries it from circle to circle; its parent, unless it is given
    Ref<Object> FIELD(_LitGO);
    CircleEntitiesId FIELD(_FinalCircleEntityId, CircleEntitiesId::Nil);

    void MoveTo(Ref<Object> circle);
};

class CircleEntity : public Piece<UlverstonePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(_CircleLitGO);
    CircleEntitiesId FIELD(_EntityId, CircleEntitiesId::Nil);
    std::vector<Ref<SubChildEntity>> REQUIRED(_SubChildEntities); // by slot, clockwise
    std::array<float, 3> FIELD(mRotateValue, {0, 0, -90});        // the third is the turn of a tap

    void LayOut();
    Routine Turn();
    void ShowWhetherValid();
    bool IsHavingAllValidSubChilds() const;

private:
    void OnPointerClick(PointerEvent&) override;

    std::vector<Ref<SubChildEntity>> mInitialSubCircles;
};

class MainCircleEntity : public Piece<UlverstonePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(_MainCircleGO);                         // lit when it is solved
    std::vector<Ref<CircleEntity>> REQUIRED(_CircleEntities); // it covers slot 0 of the first one, slot 1 of the second...
    std::array<float, 3> FIELD(mRotateValue, {0, 0, -90});

    Routine Turn();

private:
    void OnPointerClick(PointerEvent&) override;
};

class UlverstonePuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleArea);
    Ref<Object> FIELD(_SkipPuzzle); // takes its place after a skip
    std::vector<Ref<CircleEntity>> REQUIRED(_AllCircleEntites);
    Ref<MainCircleEntity> REQUIRED(_MainCircleEntity);
    Ref<SoundClip> FIELD(_EntityRotateClip);

    UlverstonePuzzleManager() : Puzzle({.id = "Ulverstone-Doorlockpuzzle"}) {}

    void UpdateCircleEntitiesValidSubChilds();

private:
    bool SetUp() override;
    void LayOut() override { std::ranges::for_each(_AllCircleEntites, &CircleEntity::LayOut); }
    void ShowSolved() override { ShowSolvedPicture(_PuzzleArea, _SkipPuzzle, true); }
};

} // namespace Quarrow::Puzzles::Ulverstone_DoorLockPuzzle
