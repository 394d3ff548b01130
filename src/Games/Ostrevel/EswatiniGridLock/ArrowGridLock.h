#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Grid.h"

namespace Games {

// The base of a lock with 3 x 3 pictures and 12 arrows round them. An arrow shifts its row or column by one cell, and the last
// picture comes in again at the other end. It is solved when each cell shows the right picture.
class ArrowGridLock : public Puzzle {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(Cell); // row by row, from the top left
    std::vector<Ref<Sprite>> FIELD(OutputSprites);   // what each cell has to show, which may be nothing
    std::vector<int> FIELD(InitialCellValues);       // which of those each cell shows at the start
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
