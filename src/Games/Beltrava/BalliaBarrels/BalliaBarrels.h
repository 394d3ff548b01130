#pragma once
// Eleven barrels. A tapped one stays pressed; a wrong one lets all pop up again after a second. Solved when nine of them have
// been tapped in the one right order: the last two never belong to it. "Ballia-Barrelsequencepuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/CodeEntry.h"

class BalliaBarrelSequencePuzzleManager;

class Barrel : public Piece<BalliaBarrelSequencePuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(barrelRender);
    Ref<Sprite> FIELD(defaultState);
    Ref<Sprite> FIELD(pressedState);

    void InitBarrel(int index);
    void SetBarrelState(bool pressed);

private:
    void OnPointerClick(PointerEvent&) override;

    int mIndex = 0; // its place in the order
};

class BalliaBarrelSequencePuzzleManager : public Puzzle {
public:
    Ref<Barrel> REQUIRED(barrelTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the barrels' parent
    std::vector<Vec2> FIELD(barrelPosns);  // the places of the barrels in their order
    Ref<SoundClip> FIELD(barreltap);
    Ref<SoundClip> FIELD(wrongbarreltap);

    BalliaBarrelSequencePuzzleManager() : Puzzle({.id = "Ballia-Barrelsequencepuzzle"}) {}

    void ValidateSolution(int index);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine ResetDelay();

    std::vector<Ref<Barrel>> mBarrels;
    CodeEntry mEntry;
};
