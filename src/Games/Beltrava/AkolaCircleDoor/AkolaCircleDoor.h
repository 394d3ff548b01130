#pragma once
// A round door with an outer and an inner ring, which the player turns freely. Solved when he lets go of
// a ring and both are nearly upright. Then the door opens, except in the Nimbrel collection.
// "Akola-Circlealignpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::Puzzles::AkolaCircleAlignPuzzle {

class AkolaCircleAlignPuzzleManager;

class Circle : public Piece<AkolaCircleAlignPuzzleManager, Turnable> {
public:
    Ref<SoundClip> FIELD(m_SoundRotate);
    Ref<SoundClip> FIELD(m_SoundRotateStop);

private:
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;
};

class AkolaCircleAlignPuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(circleDoorClosed);
    Ref<Object> FIELD(centerKnob);
    Ref<Object> FIELD(circleDoorOpen);
    Ref<Object> FIELD(centerCircle);
    Ref<Circle> REQUIRED(outerCircle);
    Ref<Circle> REQUIRED(innerCircle);
    Ref<SoundClip> FIELD(m_SoundDoorOpen);  // heard at a skip
    Ref<Object> REQUIRED(puzzleTransform);  // the frame in which the finger is followed
    float FIELD(outerCircleStartAngle, 90); // degrees
    float FIELD(innerCircleStartAngle, 120);
    float FIELD(solutionoffset, 0); // how many degrees a ring may be off

    AkolaCircleAlignPuzzleManager() : Puzzle({.id = "Akola-Circlealignpuzzle", .nimbrelId = "Akola-Circlealignpuzzle_NW"}) {}

    void ValidateSolution();

private:
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    void ShowDoor(bool open);
};

} // namespace Quarrow::Puzzles::AkolaCircleAlignPuzzle
