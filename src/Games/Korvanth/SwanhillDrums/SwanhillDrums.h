#pragma once
// A statue opens some of its eyes, blue ones and red ones, and a bar begins to fill. The player strikes the drum of each colour
// as often as there are open eyes of it, before the bar is full. Solved after four levels in a row; any mistake leads back to
// the first. "Swanhill-Kathakalipuzzle"
#include "Games/Base/StateController.h"

namespace com::quarrow::ozc::swanhillkathakalipuzzle {

// A level begins with OPEN_EYES. After the strikes, EyesOpen raises CORRECT_FEEDBACK, or EyeTimer TIME_OVER and EyesOpen one of
// the other two answers. Then EyesFeedback raises CLOSE_EYES, and TopFeedback the next OPEN_EYES.
enum class PuzzleState {
    INIT,
    PAUSE,
    RESUME,
    RESTART,
    OPEN_EYES,
    CLOSE_EYES,
    BLUE_DRUM_CLICKED,
    RED_DRUM_CLICKED,
    CORRECT_FEEDBACK,
    WRONG_FEEDBACK,
    NO_FEEDBACK,
    TIME_OVER,
    COMPLETED
};

enum class EyeColor { BLUE, RED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
    void Opened() override;
};

class Drum : public StateListener<PuzzleState>, public PointerDownHandler, public TwoThumbs {
public:
    EyeColor FIELD(color);
    Ref<Object> FIELD(pressed);
    float FIELD(clickTime, 0.1f); // seconds for which it looks pressed, and takes no other strike
    Ref<SoundClip> FIELD(sndDrum);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerDown(PointerEvent&) override;
    void SetPressed(bool isPressed);

    bool mIsClickable = true;
};

// The parent of the eyes, which knows the levels.
class EyesOpen : public StateListener<PuzzleState> {
public:
    std::vector<int> FIELD(levelEyesOpen, {4, 5, 6, 8});
    Ref<SoundClip> FIELD(sndWrongSequence);
    float FIELD(soundPlayDelay, 1); // seconds

    static constexpr int cLevels = 4;
    int CurrentLevel() const { return mCurrentLevel; } // from 1

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Init();
    void Open();
    void OpenEye(const Ref<Object>& eye, EyeColor color);
    void DrumClick(EyeColor color);
    void TimeOver();

    std::vector<Ref<Object>> mEyes;
    int mCurrentLevel = 1;
    std::vector<EyeColor> mOpenEyes; // the eyes that are still to be struck
    bool mHasMissed = false;         // a wrong drum was struck at this level
    bool mIsDrumStruck = false;
    RoutineTicket mSoundDelay;
    std::string Next() const; // for plays: the colour of a drum that is still to be struck
    SHOWN(Next);
    SHOWN(mCurrentLevel);
};

// Sits beside EyesOpen, and shows the eyes' answer to a level.
class EyesFeedback : public StateListener<PuzzleState> {
public:
    float FIELD(feedbakDuration, 1); // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Routine Show(EyeColor color);
    void CloseEyes();
};

// Its picture is the bar. When that is full, the level is lost.
class EyeTimer : public StateListener<PuzzleState> {
public:
    float FIELD(duration, 2); // seconds for a level
    Ref<Sprite> FIELD(correctFeedback), FIELD(wrongFeedback);
    Ref<SoundClip> FIELD(sndTimeOver);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Open(float delay);
    void Empty();

    TweenTicket mFill;
};

// Shows the level by its turn: a quarter for each.
class RotatingHead : public StateListener<PuzzleState> {
public:
    float FIELD(rotationDuration, 0.2f); // seconds
    Ref<SoundClip> FIELD(sndTurn);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ShowLevel(int level);

    int mLevel = 1; // the one that it shows
};

class StatueFace : public StateListener<PuzzleState> {
public:
    Ref<Object> FIELD(closeEye), FIELD(redEye);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Show(bool isClosed, bool isRed);
};

// Darkens the scene and tells what was wrong. The next level opens when it has cleared.
class TopFeedback : public StateListener<PuzzleState> {
public:
    Ref<Label> FIELD(wrongFeedback), FIELD(noFeedback);
    Ref<SpriteRenderer> FIELD(layover);
    float FIELD(transitionDuration, 0.2f); // seconds
    float FIELD(feedbakDuration, 1);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void Show(PuzzleState state);
    void Clear();
};

} // namespace com::quarrow::ozc::swanhillkathakalipuzzle
