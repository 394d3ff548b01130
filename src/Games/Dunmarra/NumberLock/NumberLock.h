#pragma once
// A lock of four number dials, each with a needle. The player turns only the first; a needle that meets that of a later dial
// takes it along, and turning back leaves them all where they stand. Solved when, as the player lets go, each is near its number.
// "DQ_CH3_SC1_PZ1_Number_Lock_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::dq::NumberLockPuzzle {

class NumberLockPuzzleManager;

// Sits beside the needle's collider.
class DialNeedle : public Component {
public:
    Ref<SoundClip> FIELD(needletouch); // when its dial is picked up
};

class Dial : public Piece<NumberLockPuzzleManager, Turnable> {
public:
    float FIELD(dirAngleThreshold); // radians: a smaller step of the finger doesn't change the direction
    Ref<Object> FIELD(CenterPoint); // a child of the puzzleTransform. Only the first dial needs it
    Ref<DialNeedle> REQUIRED(needlePointer);
    Ref<SoundClip> FIELD(ringrotate);

    void Rotate(float degrees) { Turnable::Turn(degrees); }
    bool Touches(const Dial& other) const;

    bool isLinked = false; // it turns with the finger
    int linkRotateDir = 0; // the way it was last picked up: 1 is counter-clockwise

private:
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;

    int mDirection = 0;
};

class NumberLockPuzzleManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(_MiniGameView);
    std::vector<Ref<Dial>> REQUIRED(numberDials);
    std::vector<float> FIELD(defaultDialAngles); // degrees, by dial
    std::vector<float> FIELD(solnDialAngles);
    Ref<Object> REQUIRED(puzzleTransform); // the frame in which the finger is followed
    Ref<Object> FIELD(numberGlow);
    Ref<SpriteRenderer> FIELD(blackOverlaypopup); // takes over from the other as the lock opens or is left
    Ref<SpriteRenderer> FIELD(blackOverlaypuzzle);
    Ref<Object> FIELD(start); // a marker, placed by the screen's shape

    NumberLockPuzzleManager();

    void TurnDials(float degrees);
    void DropDials();
    void CheckPositions();

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override { SwapOverlays(); }

    void Nudge(float degrees);
    Ref<Dial> EarlierDialTouching(Ref<Dial> dial) const;
    void SetAngles(const std::vector<float>& angles);
    void SwapOverlays();

    bool mAreOverlaysSwapped = false; // since the board was first solved or closed
};

} // namespace com::quarrow::dq::NumberLockPuzzle
