#pragma once
// Twelve hollows that grooves join, with four pink and four green balls. A drag moves a ball by one step into a free hollow next
// to it. Solved when the two colours have changed places.
// "Ahmednagar-BallPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/FourWays.h"
#include "Games/Mechanics/TokenPlaces.h"

namespace com::quarrow::bx::AhmednagarBallPuzzle {

class AhmednagarBallPuzzleManager;

struct Column {
    std::vector<int> FIELD(_Values);
};

// Balls are numbered: 0 to 3 the green ones, 4 to 7 the pink ones, -1 none. The positions 0 to 3 are those where the green balls
// belong, and 8 to 11 those of the pink ones.
class AhmednagarBallPuzzleDataAsset : public DataAsset {
public:
    std::vector<Column> FIELD(_GridAdjacencies);   // by position: those above, to the right, below and to the left; -1 for none
    std::vector<Vec2> FIELD(_GridPositions);       // places on mBG
    std::vector<int> FIELD(_GridOccupanciesInit);  // the ball on each position
    std::vector<int> FIELD(_GridOccupanciesFinal); // not read: a skip knows where each ball belongs
    float FIELD(_GridSideLength);                  // the side of the square round a position that answers the finger
};

class BGTouchResponseScript : public Piece<AhmednagarBallPuzzleManager>,
                              public BeginDragHandler,
                              public DragHandler,
                              public EndDragHandler {
private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
};

class AhmednagarBallPuzzleManager : public Puzzle {
public:
    Ref<AhmednagarBallPuzzleDataAsset> REQUIRED(mPuzzleData);
    std::vector<Ref<Object>> REQUIRED(mGreenButtons); // the balls
    std::vector<Ref<Object>> REQUIRED(mPinkButtons);
    Ref<Object> REQUIRED(mBG);
    Ref<SoundClip> FIELD(mAudioClip1); // heard at a green ball
    Ref<SoundClip> FIELD(mAudioClip2); // heard at a pink ball

    AhmednagarBallPuzzleManager() : Puzzle({.id = "Ahmednagar-BallPuzzle", .scaleTimes = {.out = 1}}) {}

    void PlayBallMoveAudio1() { PlaySound(mAudioClip1); }
    void PlayBallMoveAudio2() { PlaySound(mAudioClip2); }

    void OnBeginDragManager(Vec2 finger); // takes a place on mBG
    void OnDragManager(Vec2 finger);
    void OnEndDragManager() { mTakenFrom = cNone; }

private:
    static constexpr int cNone = TokenPlaces::cNone, cPositions = 12, cBallsOfAColor = 4;

    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    int PositionAt(Vec2 finger, int except = cNone) const;
    int TargetOf(Vec2 finger);
    Routine ButtonMove(int from, int to);
    Ref<Object> BallOf(int code) const { return IsGreen(code) ? mGreenButtons[code] : mPinkButtons[code - cBallsOfAColor]; }
    static bool IsGreen(int code) { return code < cBallsOfAColor; }
    bool HaveChangedSides() const;

    std::vector<FourWays<int>> mGridAdjacencies;
    TokenPlaces mGridOccupancies;
    int mTakenFrom = cNone; // where the drag has picked a ball, until it has moved
    Vec2 mBeginDragPosition;
};

} // namespace com::quarrow::bx::AhmednagarBallPuzzle
