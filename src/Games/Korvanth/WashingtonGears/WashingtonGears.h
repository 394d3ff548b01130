#pragma once
// A gear that drives, a gear that has to turn, and pins between them. The player drags gears from their stacks onto the pins.
// Some pins are too thick for small gears, and no gear may overlap another one. Solved when each pin has its gear.
// "Washington-Gearbasepuzzle", and "Behrampur-GearPuzzle" in all other games
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::washingtongearpuzzle {

enum class PuzzleState { INIT, RESET, GEAR_PLACED, SKIPPED, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    Ref<Object> FIELD(objectToScale); // takes this scale on screens of about 3:2
    Vec2 FIELD(scaleValue, {1, 1});

    float gearScale = 1; // how large this makes the gears

    PuzzleStateController();

    void Skip() override;

private:
    bool SetUp() override;
    void Opened() override;
    void Solved() override;
};

// Stands on the board, or in the tray below a stack.
class Pin : public Component {
public:
    int FIELD(gearLimit, 1);     // the smallest gear that it takes
    int FIELD(gearHolderId, -1); // in the tray: the gearId of the stack above it. -1 on the board
    int FIELD(solvedGearId);     // 0: any gear, or none

    int GearId = -1; // -1: none
    SHOWN(GearId);
    bool IsValidGear() const { return solvedGearId == 0 || solvedGearId == GearId; }
};

// Shows how many gears are left in a stack. The gears and this label are the children of the stack.
class GearLabel : public StateListener<PuzzleState> {
public:
    void Add(int gears);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;

    int mGearCount = 0;
};

class Gear : public Piece<PuzzleStateController, Draggable> {
public:
    Ref<GearLabel> FIELD(gearLabel);
    int FIELD(gearId);            // its size: gears of one stack share it
    float FIELD(pinRadius, 0.7f); // no other gear may reach so near to its pin
    LayerMask FIELD(pinLayer);
    Ref<SoundClip> FIELD(gearPlaced);
    Ref<SoundClip> FIELD(gearReturn);

    void ForgetPin() { mPin = nullptr; }
    void ResetGear(); // back into its slot
    Ref<Pin> CurrentPin() const { return mPin; }

private:
    bool Grip() override;
    void LetGo(bool forced) override;
    Ref<Pin> PinBelow() const;
    bool IsBlocked(const Pin& pin) const;
    void PutOnPin(const Ref<Pin>& pin);
    void PutInTray();
    bool LeavePin(); // false: it was in the tray

    Ref<Pin> mPin;
};

class GearBox : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(startGear);
    Ref<Object> FIELD(endGear);
    std::vector<Ref<Pin>> REQUIRED(pins); // the pins of the solution come first, from the driving gear on
    std::vector<Ref<Gear>> REQUIRED(gears);
    float FIELD(delayInComplete, 1);
    float FIELD(solveRotationAngle, 180); // how far the first gear turns. Smaller ones turn further
    float FIELD(solveRotationDuration, 10);
    bool FIELD(_UseNewArray, false);
    std::vector<Ref<Object>> FIELD(solutionPins); // where a skip puts each gear. Without _UseNewArray, it uses pins instead

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void EmptyPins() const;
    void ResetBoard() const;
    void PutOnSolution() const;
    std::vector<Ref<Gear>> GearsByPin() const;
    Routine Complete(std::vector<Ref<Gear>> driven); // takes the gears in the order in which they drive each other
};

} // namespace com::quarrow::ozc::washingtongearpuzzle
