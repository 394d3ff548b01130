#pragma once
// A snooker table. A cue breaks the rack, and then pots each ball that the player taps; it joins the others in a holder. When all
// are there, their order is judged: the right one solves it, and after any other the table is racked again.
// "Aligarh-SnookerPuzzle"
#include "Engine/Animation/Skeleton.h"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Puzzles::AligarhSnookerPuzzle {

class AligarhSnookerPuzzleManager;

struct BallData {
    Ref<Sprite> FIELD(ballImg);
    int FIELD(ballValue);
    std::string FIELD(animName);     // the cue's animation that pots it
    std::string FIELD(animSlotName); // that shows it in the animations
    Vec2 FIELD(initPosn);            // the place on the table
};

class Ball : public Piece<AligarhSnookerPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(ballRender);

    int ballValue() const { return data.ballValue; }
    SHOWN(ballValue);

    BallData data;
    bool isPocketed = false;

private:
    void OnPointerClick(PointerEvent&) override;
};

class AligarhSnookerPuzzleManager : public Puzzle {
public:
    Ref<Ball> REQUIRED(ballTemplate);
    Ref<Skeleton> REQUIRED(cueAnimation); // has the clip "Complete03", the break
    std::vector<BallData> FIELD(ballDict);
    Ref<Object> REQUIRED(puzzleTransform);          // the parent of the balls on the table
    Ref<SpriteRenderer> REQUIRED(ballHolderRender); // the parent of the potted balls. Its colour tells the verdict
    Ref<SoundClip> FIELD(initialBreak);
    Ref<SoundClip> FIELD(pocketingBall);
    Ref<SoundClip> FIELD(puzzleComplete);
    Ref<SoundClip> FIELD(incorrectOrder);
    std::vector<int> FIELD(solutionSequence, {2, 6, 1, 3, 5}); // the balls' values
    float FIELD(pocketStartYPosn, -2.05f);                     // the height of the first ball in the holder
    float FIELD(ballSpacing, 1);

    AligarhSnookerPuzzleManager() : Puzzle({.id = "Aligarh-SnookerPuzzle", .completion = cButtonsBackLast}) {}
    void ResetGame() override;

    void Tap(Ref<Ball> ball);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine PlayStartingAnim();
    Routine Pot(Ref<Ball> ball);
    Routine PlayCue(std::string animation, Ref<SoundClip> sound, float delay);
    void InitBalls();
    void MoveBallToPocketHolder(Ref<Ball> ball);
    int CountPocketed() const;
    void ValidateSolution();
    Routine RackAgain();

    std::vector<Ref<Ball>> mBalls;
    std::vector<int> mPottedValues; // each once
};

} // namespace Quarrow::Puzzles::AligarhSnookerPuzzle
