#pragma once
// Pipes whose open ends drip. The player drags valves from holder to holder; one that finds no free holder jumps back.
// Solved when five valves stand on winning holders: the water stops, and a bulb lights up.
// "Japan-Pipe2Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::japanpipepuzzle {

class JapanPipePuzzleManager;

class JapanPipePuzzleValveHolder : public Component {
public:
    bool FIELD(_IsWinningHolder);
    bool FIELD(_ShowAnim);   // it drips at the start
    bool FIELD(_IsOuccpied); // content's value holds until the first reset
    Ref<Object> FIELD(waterAnim);

    void PlayWaterDrippingAnim(bool shown) { SetShown(waterAnim, shown); }

private:
    void Created() override { PlayWaterDrippingAnim(_ShowAnim); } // also one that takes no valve
};

class JapanPipePuzzleValve : public Piece<JapanPipePuzzleManager, Draggable> {
public:
    float FIELD(tolerance); // how near a holder it has to be dropped, in the board's units
    Ref<Collider> FIELD(myCollider);
    Ref<JapanPipePuzzleValveHolder> REQUIRED(initHolder);
    Ref<JapanPipePuzzleValveHolder> FIELD(destinationHolder); // where a skip puts it
    Ref<Object> REQUIRED(xMin);                               // markers of where it can be dragged
    Ref<Object> REQUIRED(xMax);
    Ref<Object> REQUIRED(yMin);
    Ref<Object> REQUIRED(yMax);
    Ref<SoundClip> FIELD(valvePickSound);
    Ref<SoundClip> FIELD(valvePlaceSound);

    bool CheckIfOnCorrectHolder() const { return mCurrentHolder->_IsWinningHolder; }

private:
    void Created() override;
    void StandOn(Ref<JapanPipePuzzleValveHolder> holder);

    bool Grip() override;
    Vec2 Limit(Vec2 place) const override { return Clamped(place, AreaBetween({yMax, xMax, yMin, xMin})); }
    void LetGo(bool forced) override;
    void SnapOnHolder();

    Ref<JapanPipePuzzleValveHolder> mCurrentHolder;
};

class JapanPipePuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(feedback1); // feedback1 and feedback2 disappear when the puzzle is solved
    Ref<Object> FIELD(feedback2);
    Ref<Object> FIELD(bulbOn);
    std::vector<Ref<JapanPipePuzzleValveHolder>> REQUIRED(_PossibleHolder);

    Event<> OnPuzzleComplete, OnPuzzleSkip, OnPuzzleReset;

    JapanPipePuzzleManager() : Puzzle({.id = "Japan-Pipe2Puzzle"}) {}

    void CheckForWinningCondtion();

private:
    void LayOut() override;
    void Ready() override { TellStory("ShowJapanPuzzleStartDialog"); }
    void ShowSolved() override { OnPuzzleSkip.Raise(); }
    void Solved() override;

    bool mWasLaidOut = false;
};

} // namespace com::quarrow::ozc::japanpipepuzzle
