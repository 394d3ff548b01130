#pragma once
// The fanned tail of a peacock figure. The player taps two feathers, and each turns to the other's angle. A feather that arrives
// at its own place settles into the fan, and takes no more taps. Solved when all are at their places.
// The board gives the id.
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ2::PeacockPuzzle {

class PeacockPuzzleManager;

class Feather : public Piece<PeacockPuzzleManager, PairPiece> {
public:
    Ref<Object> FIELD(selectionFeedBack);
    Ref<Object> FIELD(spriteObj);
    int FIELD(winID);      // the place where it belongs
    int FIELD(currentID);  // where it stands
    float FIELD(winAngle); // degrees

    void ShowChosen(Choice choice) override { SetShown(selectionFeedBack, choice != Choice::None); }
    bool IsHome() const { return currentID == winID; }
    void LayOut() { currentID = mInitialId; }
    void Settle(); // glides into the fan if it is at home
    void Free();   // lifts it out, if it isn't
    void PutHome();

private:
    void Created() override { mInitialId = currentID; }

    int mInitialId = 0;
};

class FeatherManager;

class PeacockPuzzleManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(_MiniGameView);

    PeacockPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void Opened() override;
    void ShowSolved() override;

    Ref<FeatherManager> mFan;
};

// Sits on the board's root, or below it.
class FeatherManager : public Piece<PeacockPuzzleManager> {
public:
    std::vector<Ref<Feather>> REQUIRED(feathers);
    Ref<SoundClip> FIELD(m_swapSound);
    Ref<SoundClip> FIELD(m_selectionSound);

    void SetUp();
    void LayOut();
    void ShowSolved();
    void ResetGame() { Game()->Restart(); }
    void SkipGame() { Game()->Skip(); }

private:
    Routine SwapFeathers(Ref<Feather> first, Ref<Feather> second);
    void CheckCondition();

    PairPicker mPicker;
};

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ2::PeacockPuzzle
