#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"

namespace Games {

// Three by three pictures with twelve arrows round them. An arrow shifts its row or column at once, and the picture that leaves
// comes in at the other end. Solved when each cell shows its own picture; equal pictures stand in for each other.
class ArrowGridLock : public Puzzle {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(Cell);  // row by row, from the top left
    std::vector<Ref<Sprite>> REQUIRED(OutputSprites); // what each cell has to show
    std::vector<int> FIELD(InitialCellValues);        // which of those each cell shows at the start
    Ref<SoundClip> FIELD(btnTapSound);

    void OnDirectionButtonClicked(int button); // clockwise, from 0 above the left column
    void ScaleDirection(Ref<Object> arrow) { arrow->SetScale(1.5f); }
    void ReScaleDirection(Ref<Object> arrow) { arrow->SetScale(1); }

protected:
    using Puzzle::Puzzle;
    virtual void LineShifted() {}

private:
    enum class Direction { Top, Right, Bottom, Left };

    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    void MoveSprite(Direction direction, int arrow);
    void ShowPictures();
    void CheckForOutput();

    GridOf<Ref<Sprite>> mPictures{Grid{3, 3}};
};

} // namespace Games
