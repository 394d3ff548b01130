#pragma once
// A dial of four rings with ten symbols each. The player turns a ring, and it snaps to its nearest symbol. Solved when every ring
// stands at its angle: each then shows a sign of that.
// "Darwin-Dialpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SolvedPicture.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::Puzzles::Darwin_DialPuzzle {

class DialManager;

class Ring : public Piece<DialManager, Turnable> {
public:
    float FIELD(symbolIntervalAngle, 36); // degrees

private:
    bool Grip() override;
    void LetGo(bool forced) override;
    void SnapToNearestSymbol() { SnapTo(NearestMultiple(Owner()->LocalAngle(), symbolIntervalAngle)); }
};

// Its lists have one entry for each ring, the hindmost first.
class DialManager : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkipPuzzle); // takes the place of the other at a skip
    Ref<Object> REQUIRED(_EntitiesParent);
    Ref<Ring> REQUIRED(ringTemplate);
    std::vector<Ref<Sprite>> FIELD(ringSprites);
    std::vector<float> FIELD(ringSizes);     // diameters
    std::vector<float> FIELD(defaultAngles); // degrees
    std::vector<float> FIELD(solutionAngles);
    std::vector<Ref<Object>> FIELD(solvedSprites);
    int FIELD(ringCount, 4);
    int FIELD(mStartSortingOrder, 2);
    Ref<SoundClip> FIELD(_Rotate);

    DialManager()
        : Puzzle({.id = "Darwin-Dialpuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

    void ShowSkipState(bool state) { ShowSolvedPicture(_PuzzleBase, _OnSkipPuzzle, state); }
    void ShowSolvedSprites() { SetSolvedSpritesShown(true); }
    void HideSolvedSprites() { SetSolvedSpritesShown(false); }

    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowSkipState(true); }

    void SetSolvedSpritesShown(bool shown);

    std::vector<Ref<Ring>> mRings;
};

} // namespace Quarrow::Puzzles::Darwin_DialPuzzle
