#pragma once
// A wine rack whose bottles stand in the wrong cells, and a note that opens into a clue. The player taps two bottles, and they
// change places; some are fixed. Solved when each stands in its own cell.
// "Grenada-WineBottlePuzzle"
#include "Games/Mechanics/ClueCard.h"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::ozc::grenadawinebottlepuzzle {

class Grenada_PuzzleManager;

class Grenada_Bottle : public Piece<Grenada_PuzzleManager, SwapPiece> {
public:
    Ref<Object> FIELD(finalPos); // where a skip puts it
    int FIELD(initCellID);
    int FIELD(finalCellID);
    Ref<Collider> FIELD(myCollider);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    bool FIELD(_IsFixed);
    Vec2 FIELD(mScaleUp, {1.1f, 1.1f}); // its scale while it is chosen

    void ShowChosen(Choice choice) override;
    bool CanBePicked() const override;
    Routine GlideTo(Vec2 point, float seconds) override;

private:
    void Created() override;
};

class Grenada_PuzzleManager : public Puzzle {
public:
    std::vector<Ref<Grenada_Bottle>> REQUIRED(_Grenada_Bottles); // each placed in its start cell
    Ref<Object> FIELD(clueTriggerObject);
    Ref<Object> FIELD(cluePopup);
    Ref<Object> FIELD(start); // where the note is small, and where it is read
    Ref<Object> FIELD(target);
    int FIELD(mDefaultSpacing, 30); // the spacing of the note's lines and paragraphs, except in Russian
    Ref<Label> FIELD(leftTMP);
    Ref<Label> FIELD(rightTMP);
    Ref<SoundClip> FIELD(_PopupTapSound);
    Ref<SoundClip> FIELD(_TapSound);
    Ref<SoundClip> FIELD(_SwapSound);

    Event<> OnPuzzleComplete, OnPuzzleSkip, OnPuzzleReset;

    Grenada_PuzzleManager() : Puzzle({.id = "Grenada-WineBottlePuzzle", .completion = {Announce::HudOff, Announce::Completed}}) {}

    void OpenCluePopup();
    bool isClueOpened() const { return mClue.IsOut(); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override;
    void Solved() override { OnPuzzleComplete.Raise(); }
    void Closed() override { mClue.PutAway(); }

    void CheckForWin();
    ClueCard::Parts Clue() const;

    Swaps mBottles;
    ClueCard mClue;
};

} // namespace com::quarrow::ozc::grenadawinebottlepuzzle
