#pragma once
// Shapes that fill a picture. The player drags one; let go on its own spot it snaps there and is locked, and anywhere else it
// jumps back to its start. Solved when all are locked.
// "Arlington-ShapePuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::arlingtonshapepuzzle {

class ShapeManager;

class ShapePiece : public Piece<ShapeManager, Draggable> {
public:
    Ref<Object> REQUIRED(shapeRect); // what moves
    Ref<Object> FIELD(finalPos);     // where a skip puts it

    void LayOut(Ref<Object> start, Ref<Object> spot);

    bool IsLocked = false;
    bool IsMissing() const { return !IsLocked && Owner()->IsActive(); } // it still has to come to its spot

private:
    Ref<Object> Body() const override { return shapeRect; }
    bool Grip() override;
    void LetGo(bool forced) override;

    Vec2 mStartPosition, mSolutionPosition;
};

class ShapeManager : public Puzzle {
public:
    std::vector<Ref<ShapePiece>> REQUIRED(shapes);
    std::vector<Ref<Object>> FIELD(initialPosition);  // where each piece starts. A piece without a place starts where it lies
    std::vector<Ref<Object>> REQUIRED(finalPosition); // the spot of each
    Ref<SoundClip> FIELD(resetSound);
    Ref<SoundClip> FIELD(tileShapePlacedSound);
    Ref<SoundClip> FIELD(tileShapeResetSound);
    Ref<SoundClip> FIELD(tileShapeSelectSound);

    ShapeManager() : Puzzle({.id = "Arlington-ShapePuzzle"}) {}
    void ResetGame() override;

    void PlayResetSound() { PlaySound(resetSound); }
    void PlayTileShapePlacedSound() { PlaySound(tileShapePlacedSound); }
    void PlayTileShapeResetSound() { PlaySound(tileShapeResetSound); }
    void PlayTileShapeSelectSound() { PlaySound(tileShapeSelectSound); }
    void CheckSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowSolved() override;

    bool mHasReset = false; // whether the reset that belongs to the first opening is done
};

} // namespace com::quarrow::ozc::arlingtonshapepuzzle
