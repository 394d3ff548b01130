#pragma once
// A wall lock with nine faces. A tapped face flies to the start of a track and pushes those that are there one place on. Solved
// when all have been tapped in the one right order; after any other, they return to the wall.
// "Roseau-WallLockPuzzle"
#include "Chapter/Props/Props.h"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/TokenTrack.h"

class WallLockPuzzleHandler;

class FaceItem : public Piece<WallLockPuzzleHandler>, public PointerClickHandler {
public:
    int FIELD(m_Index); // 0 to 8: its place in the order

    Vec2 initialPosition;

private:
    void OnPointerClick(PointerEvent&) override;
};

class WallLockPuzzleHandler : public Puzzle {
public:
    Ref<Object> REQUIRED(m_StartPosition);         // where a tapped face flies to first
    std::vector<Ref<Object>> REQUIRED(m_PathList); // the places of the track: at least nine
    Ref<Object> FIELD(_NormalState);
    Ref<Object> FIELD(_OnSkipState); // shown in its place after a skip
    Ref<SoundClip> FIELD(_MovementSound);

    WallLockPuzzleHandler() : Puzzle({.id = "Roseau-WallLockPuzzle"}) {}

    void Take(Ref<FaceItem> face);

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override { CloseHint(); }
    void ShowSolved() override { ShowSolvedPicture(_NormalState, _OnSkipState, true); }

    Routine Move(Ref<FaceItem> face);
    bool IsInOrder() const;

    std::vector<Ref<FaceItem>> mFaces;
    TokenTrack mTrack;
};
