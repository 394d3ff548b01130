#pragma once
// A lock of rings with a slot in each, one within the other, and a pin on a lever. The player swings the lever by its pin. Rings
// that hold the pin turn with it; the loose ones turn only while it goes clockwise, and half as far. A slot that meets the pin's
// takes it in, one ring deeper. Solved when the innermost ring has it. "DQ_CH8_SC3_PZ6_Lock_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::dq::LockPuzzle {

class LockPuzzleManager;

class LockDial : public Piece<LockPuzzleManager> {
public:
    bool isLinkedWithPin = false;
    SHOWN(isLinkedWithPin);
};

// Its parent is the lever.
class LockPin : public Piece<LockPuzzleManager, Turnable>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<Object> FIELD(pinGlow);
    Ref<SoundClip> FIELD(rotateDial);                // once for each clockwise stretch
    float FIELD(pinInitXPosn, 6.54f);                // its place within the lever
    float FIELD(minAngle, -45), FIELD(maxAngle, 45); // how far the lever turns, in degrees
    float FIELD(dirChangeThreshold, 1);              // degrees that the lever has to go before its direction counts

    void LayOut();
    void Put(float x);
    void PutLever(float degrees) { Owner()->Parent()->SetLocalAngle(degrees); }
    float LeverAngle() const { return ShortestTurn(0, Owner()->Parent()->LocalAngle()); }

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;
    void NoteDirection(float goal);

    float mWanted = 0;      // where the finger would have the lever, also beyond its range
    float mCountedFrom = 0; // the lever's angle when its direction last counted
    int mPinDirection = 0;  // 1 is clockwise, -1 the other way; 0 at the start of a drag
};

class LockPuzzleManager : public Puzzle {
public:
    std::vector<float> FIELD(initDialAngles); // degrees, by dial
    Ref<SoundClip> FIELD(pinMove);            // a dial is linked
    Ref<Object> REQUIRED(puzzleTransform);
    Ref<LockPin> REQUIRED(lockPin);
    std::vector<Ref<LockDial>> REQUIRED(lockDials); // the dials in the order in which they are linked

    LockPuzzleManager();

    void RotateDials(float leverTurn, bool turnsLoose);
    void CheckDialAlignment();

private:
    bool SetUp() override;
    void LayOut() override { InitPinAndDials(); }
    void Opened() override;
    void ShowSolved() override;

    void InitPinAndDials();
    void Link(size_t dial);
};

} // namespace com::quarrow::dq::LockPuzzle
