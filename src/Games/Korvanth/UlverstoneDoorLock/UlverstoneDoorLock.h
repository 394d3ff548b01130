#pragma once
// A door lock of four circles with four lamps each, and a main circle over one lamp of each. A tap turns a circle by a quarter;
// the main one hands its four lamps on to the next circles. A circle lights up when all its lamps belong to it. Solved when all
// do. "Ulverstone-Doorlockpuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Puzzles::Ulverstone_DoorLockPuzzle {

class UlverstonePuzzleManager;
class CircleEntity;

enum class CircleEntitiesId { Nil, C0, C1, C2, C3 };

class SubChildEntity : public Component { // a lamp
public:
    Ref<Object> FIELD(_SubChildParentTransform); // what carries it from circle to circle; its parent, unless it is given
    Ref<Object> REQUIRED(_LitGO);
    CircleEntitiesId FIELD(_FinalCircleEntityId, CircleEntitiesId::Nil);

    void Reset(Ref<Object> circle);
    void MoveTo(Ref<Object> circle);

private:
    void Created() override;

    struct Pose {
        Vec2 place;
        float angle = 0;
    };
    static Pose PoseOf(Ref<Object> object) { return {object->LocalPosition(), object->LocalAngle()}; }
    static void Take(Ref<Object> object, Pose pose);

    Pose mInitial, mInitialParent;
};

class CircleEntity : public Piece<UlverstonePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(_CircleLitGO);
    CircleEntitiesId FIELD(_EntityId, CircleEntitiesId::Nil);
    std::vector<Ref<SubChildEntity>> REQUIRED(_SubChildEntities); // by slot, clockwise

    void Reset();
    Routine Turn();
    void ShowWhetherValid();
    bool IsHavingAllValidSubChilds() const;

private:
    void Created() override;
    void OnPointerClick(PointerEvent&) override;

    std::vector<Ref<SubChildEntity>> mInitialSubCircles;
    float mInitialRotateValue = 0;
};

class MainCircleEntity : public Piece<UlverstonePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(_MainCircleGO);                      // lit when it is solved
    std::vector<Ref<CircleEntity>> REQUIRED(_CircleEntities); // it covers slot 0 of the first one, slot 1 of the second...

    void Reset();
    Routine Turn();

private:
    void Created() override { mInitialRotateValue = Owner()->LocalAngle(); }
    void OnPointerClick(PointerEvent&) override;

    float mInitialRotateValue = 0;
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
    void LayOut() override;
    void ShowSolved() override { ShowSkipped(true); }
    void ShowSkipped(bool skipped);
};

} // namespace Quarrow::Puzzles::Ulverstone_DoorLockPuzzle
