#pragma once
// A healer's box with a grid of path tiles and four gems. A tap turns a free tile by a quarter, clockwise; a swipe moves a gem
// along the path to the next tile. On the tile of its colour it stays. Solved when all are there.
// "KH2_CH8_SC3_PZ11_Healer_Box_Puzzle"
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/OpenSides.h"

namespace com::quarrow::kh2::chapter8::healerboxpuzzle {

class HealerBoxPuzzleManager;

enum class PathType { YELLOW, GREEN, PINK, BLUE, MOVABLE, EMPTY }; // a gem's goal, a plain tile, or none
enum class PlayerType { NOPLAYER, YELLOW, GREEN, PINK, BLUE };     // a gem

struct PieceData {
    Cell FIELD(gridPos); // follows from its place in pieceDatas. Rows count upwards
    Ref<Sprite> FIELD(pathSprite);
    PathType FIELD(pathType, PathType::YELLOW);
    bool FIELD(isSolutionPath, false);                    // a goal, which doesn't turn
    std::vector<int> FIELD(isPathavailableindex, {0, 0}); // the open sides at the start: 0 down, 1 left, 2 up, 3 right
    bool FIELD(iscontainsPlayer, false);                  // whether a gem begins here
    PlayerType FIELD(playerType, PlayerType::NOPLAYER);   // the colour of this gem
    int FIELD(solutionRotation, 0);                       // degrees, after a skip
};

class HealerBoxLevelData : public DataAsset {
public:
    std::vector<Ref<Sprite>> FIELD(playerSprite); // yellow, green, pink, blue
};

class HealerBoxPiece : public Piece<HealerBoxPuzzleManager>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> FIELD(pathSprite); // its own, unless given

    void SetUpPiece(const PieceData& data);
    bool IsGoalOf(PlayerType gem) const;

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Rotate();

    PieceData mData;
};

class HealerPlayer : public Piece<HealerBoxPuzzleManager>, public PointerDownHandler, public DragHandler {
public:
    Ref<SpriteRenderer> FIELD(playersprite); // its own, unless given
    float FIELD(moveSpeed, 0);               // seconds from tile to tile

    void SetUpPlayer(const PieceData& data);
    void PutOn(Cell cell);
    bool Takes(Cell cell) const { return cell == mCell || cell == mLeft; }
    PlayerType Playertype() const { return mPlayerType; }
    bool IsinsolutionPlace() const { return mIsInSolutionPlace; }

private:
    void OnPointerDown(PointerEvent& event) override { mSwipeStart = event.board; }
    void OnDrag(PointerEvent& event) override;
    bool CanMove() const;
    Routine Move(Cell to);
    Routine Shake(Vec2 punch);

    PlayerType mPlayerType = PlayerType::NOPLAYER;
    Cell mCell, mLeft; // where it stands; while it moves, where it goes and where it comes from
    Vec2 mSwipeStart;  // where the swipe began, on the board
    bool mIsInSolutionPlace = false;
};

class HealerBoxPuzzleManager : public Puzzle {
public:
    int FIELD(width, 0);
    int FIELD(height, 0);
    float FIELD(cellgapX, 0);
    float FIELD(cellgapY, 0);
    float FIELD(cellsize, 0); // the first tile lies so many gaps from the origin
    Ref<Object> REQUIRED(origin);
    Ref<Object> REQUIRED(parent);
    Ref<HealerBoxPiece> REQUIRED(boxTemplate);
    Ref<HealerBoxLevelData> REQUIRED(healerBoxLevelData);
    std::vector<PieceData> FIELD(pieceDatas); // column by column, from the bottom
    Ref<HealerPlayer> FIELD(healerPlayerTemplate);
    std::vector<Ref<HealerPlayer>> FIELD(healerPlayers); // missing ones are copied from the template
    float FIELD(rotateSpeed, 0);                         // seconds a turn
    float FIELD(rotateangle, 0);                         // degrees a turn; the paths turn by a quarter, clockwise
    Vec2 FIELD(shakegemPositionup);
    Vec2 FIELD(shakegemPositiondown);
    Vec2 FIELD(shakegemPositionleft);
    Vec2 FIELD(shakegemPositionright);
    int FIELD(vibrate, 10);
    float FIELD(duration, 0); // seconds of a shake
    Ref<SoundClip> FIELD(tapsound);
    Ref<SoundClip> FIELD(gemcorrectplacedsound);
    Cell FIELD(yellowsolutionpos);
    Cell FIELD(greensolutionpos);
    Cell FIELD(pinksolutionpos);
    Cell FIELD(bluesolutionpos);
    Ref<Flow::Block> FIELD(blocktoExecute); // when it is closed unsolved

    HealerBoxPuzzleManager() : Puzzle({.id = "KH2_CH8_SC3_PZ11_Healer_Box_Puzzle"}) {}

    void PlayTapSound() { PlaySound(tapsound); }
    void PlayGemCorrectPlacementsoundSound() { PlaySound(gemcorrectplacedsound); }

    bool IsTaken(Cell cell) const;
    bool CanGo(Cell from, Cell to) const; // true if open sides lead to a tile without a gem
    void TurnSides(Cell cell) { mSides[cell].Turn(-1); }
    const Ref<HealerBoxPiece>& PieceAt(Cell cell) const { return mPieces[cell]; }
    Vec2 ShakeOf(SwipeDirection direction) const;
    Cell StepOf(SwipeDirection direction) const { return mPieces.StepOf(direction); }
    void CheckWin();

    bool isshaking = false;

private:
    void Started() override;
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override;

    std::optional<Cell> SolutionOf(PlayerType gem) const;

    GridOf<Ref<HealerBoxPiece>> mPieces;
    GridOf<OpenSides> mSides;
    int mPreviousFrameRate = 0; // before this board came
};

} // namespace com::quarrow::kh2::chapter8::healerboxpuzzle
