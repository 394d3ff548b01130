#pragma once
// A maze of 8 by 8 cells with three balls. Two arrows turn it by a quarter, and the balls then fall, one after another, until a
// wall or the edge stops them. A ball that stops on its own goal stays there, and the others pass over it. Solved when all three
// rest on their goals.
// "Goulburn-Rotationmazepuzzle", and "Goulburn-Rotationmazepuzzle_NW" in any game but Korvanth
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Goulburn_RotationMazePuzzle {

class GoulburnPuzzleManager;

class Block : public Piece<GoulburnPuzzleManager> {
public:
    bool FIELD(_IsMoveable, false); // true for a wall
    int FIELD(_FinalEntityId, -1);  // the ball whose goal it is

private:
    void Created() override;
};

class Ball : public Component {
public:
    int FIELD(_EntityId, 0);
    Cell FIELD(_StartBlockIndex); // [row, column], from the top left

    Cell cell; // column and row, as the grid counts
};

class Arrows : public Piece<GoulburnPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(_ToRotateT);
    Ref<SpriteRenderer> FIELD(_SpR);          // hidden while its turn runs
    std::array<float, 3> FIELD(_RotateValue); // degrees about x, y and z; the last is the turn that is seen
    int FIELD(_Direction, 0);                 // with 1 and more, the maze's right side comes down, and otherwise its left

private:
    void OnPointerClick(PointerEvent&) override;
};

class GoulburnPuzzleManager : public Games::Puzzle {
public:
    Ref<Object> FIELD(_PuzzleArea);
    Ref<Object> FIELD(_SkipPuzzle); // the solved picture
    int FIELD(mRowsColumns, 8);
    std::vector<Ref<Arrows>> FIELD(_AllArrows);
    std::vector<Ref<Ball>> FIELD(_AllBallEntities);
    Ref<Object> REQUIRED(_BlocksParent); // the cells lie below it, row by row
    Ref<SoundClip> FIELD(_BoardRotateClip);
    Ref<SoundClip> FIELD(_BallMoveClip);

    GoulburnPuzzleManager();

    Routine TurnTheMaze(Ref<Arrows> arrow);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    Routine MoveAllBallEntities();
    Cell EndOfFall(const Ball& ball) const;
    Vec2 PlaceOf(const Ball& ball) const { return mBlocks[ball.cell]->Owner()->LocalPosition(); }

    bool IsOnItsGoal(const Ball& ball) const { return mBlocks[ball.cell]->_FinalEntityId == ball._EntityId; }
    bool CheckForWinningCondition() const;

    GridOf<Ref<Block>> mBlocks;
    Cell mDown; // the step that leads down now
};

} // namespace Quarrow::Puzzles::Goulburn_RotationMazePuzzle
