#pragma once
// A door with a wheel of ten places between two stores. The player turns the wheel in steps, taps a thing that stands at a store
// to put it in, and the last one there to take it out. Each thing belongs in one position beside the wheel, which lights up for
// it. Solved when all ten are lit. "KH2_CH5_SC2_PZ4_Lab_Entrance_Door_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::kh2::chapter5::labentrancedoorpuzzle {

class LabEntranceDoorPuzzleManager;
class Dial;
class DialSlots;

struct SlotDatas {
    Ref<Object> FIELD(slot); // where a stored thing stands
};

class DoorSlots : public Component {
public:
    std::vector<SlotDatas> FIELD(slots); // the first one is filled first
    Ref<Object> REQUIRED(slotParent);

    std::vector<Ref<DialSlots>> occupiedDials;
};

// A thing, in a place of its dial or in a store.
class DialSlots : public Piece<LabEntranceDoorPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(posOndial); // where it starts
    Ref<Dial> REQUIRED(connectedDial);
    Ref<Collider> REQUIRED(capsuleCollider2D);
    Ref<Object> REQUIRED(emptyslotadded); // marks the place where it starts
    int FIELD(solutionindex);             // the position where it belongs

private:
    void OnPointerClick(PointerEvent& event) override;
};

struct DialSlotData { // a place of a dial
    Ref<Object> emptyslotadded;
    Ref<DialSlots> dialSlot; // none while it is empty
};

// Its places are numbered clockwise from the left store, and so are the positions that they face; the right store is at 5.
class Dial : public Piece<LabEntranceDoorPuzzleManager, Turnable>, public PointerDownHandler, public PointerUpHandler {
public:
    Ref<Dial> FIELD(outterdial); // the dial round an inner one. Things on it can be in the way
    bool FIELD(isoutterdial, false);
    bool FIELD(isinnerdial, false);
    float FIELD(radius, 4);
    float FIELD(timeofrotate); // seconds, at the start

    bool SetUp(const std::vector<Ref<DialSlots>>& things);
    void TurnAway(); // lets an outer or inner dial begin askew. Only the first dial then turns to its start
    void ResetDial();
    void SkipDial(); // all things where they belong
    void SetTapAreas();
    DialSlotData& At(int position);
    bool CanPass(int position); // nothing of the outer dial stands there

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    bool Grip() override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;

    std::vector<Ref<DialSlots>> mThings; // by the place where they start
    std::vector<DialSlotData> mPlaces;
    int mSteps = 0;               // counter-clockwise from the start angle
    Ref<DialSlots> mSelectedSlot; // under the press, until that becomes a drag
};

struct DialDatas {
    std::vector<Ref<DialSlots>> FIELD(dialSlots);
};

struct Solutiondatas {
    Ref<SpriteRenderer> FIELD(glowrenderer);
    Ref<SpriteRenderer> FIELD(rotatingGlowrenderer);
};

class LabEntranceDoorPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(centrre);           // the pivot of the finger
    std::vector<DialDatas> FIELD(dialDatas); // by dial
    std::vector<Ref<Dial>> REQUIRED(dials);  // the first one is judged
    Ref<DoorSlots> REQUIRED(leftslot);
    Ref<DoorSlots> REQUIRED(rightslot);
    std::vector<Solutiondatas> FIELD(solutiondatas); // by position
    Ref<SoundClip> FIELD(slotmovingsound);
    Ref<SoundClip> FIELD(glowingsound);

    LabEntranceDoorPuzzleManager() : Puzzle({.id = "KH2_CH5_SC2_PZ4_Lab_Entrance_Door_Puzzle"}) {}

    void PutIn(const Ref<DialSlots>& thing);
    void TakeOut(const Ref<DialSlots>& thing);
    void CheckSolutionforDialSlots();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowSolved() override;

    Routine RotateAtStart();
    Routine Move(Ref<DialSlots> thing, Ref<Object> place, Ref<Object> parent);

    bool mHasStarted = false;
};

} // namespace com::quarrow::kh2::chapter5::labentrancedoorpuzzle
