#pragma once
// The code lock of a fridge. Each tap shows a button's next digit. Solved when four buttons show their own digits.
// "PortoNovo-FridgePuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::fridgepuzzle {

class FridgePuzzleManager;

using PortoNovoSpriteData = SpriteRecord;

class PortoNovoPuzzleDatabase : public DataAsset {
public:
    std::vector<PortoNovoSpriteData> FIELD(_PortoNovoSpriteData); // "0" to "9"
};

class FridgePuzzleCodeButton : public Piece<FridgePuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(numberRenderer);
    int FIELD(finalNumToShow);
    Ref<Collider> FIELD(myCollider);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
};

class FridgePuzzleManager : public SteppingPuzzle {
public:
    Ref<PortoNovoPuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<SoundClip> FIELD(_TapAudio);

    FridgePuzzleManager()
        : SteppingPuzzle({.id = "PortoNovo-FridgePuzzle", .completion = {Announce::HudOff, Announce::Completed}}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::fridgepuzzle
