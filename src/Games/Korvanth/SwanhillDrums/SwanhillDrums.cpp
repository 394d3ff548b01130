/*
 * Plays a game of levels in which eyes open and the player strikes the drum of the right colour
 * for each before a bar fills. The components work together through states that they raise and
 * answer. OPEN_EYES starts eyes, drums and bar; EyesOpen alone judges the strikes and keeps the
 * level. Its verdict sets off the feedback, in which EyesFeedback raises CLOSE_EYES and
 * TopFeedback later raises OPEN_EYES for the next level, or for the first one after a loss.
 * COMPLETED ends the chain.
 */
#include "SwanhillDrums.h"

namespace com::quarrow::ozc::swanhillkathakalipuzzle {

COMPONENT(PuzzleStateController)
COMPONENT(Drum)
COMPONENT(EyesOpen)
COMPONENT(EyesFeedback)
COMPONENT(EyeTimer)
COMPONENT(RotatingHead)
COMPONENT(StatueFace)
COMPONENT(TopFeedback)

using enum PuzzleState;

PuzzleStateController::PuzzleStateController()
    : StateController(
          {.id = "Swanhill-Kathakalipuzzle",
           .nimbrelId = "Swanhill-Kathakalipuzzle_NW",
           .idOnlyIn = GameMode::KH,
           .hides = Buttons::Reset,
           .resets = false,
           .pausesUnder = cAnyCover},
          {.first = {INIT, OPEN_EYES}, .firstAtFullSize = true, .reset = {INIT, OPEN_EYES}, .replay = {INIT, OPEN_EYES}}) {}

bool PuzzleStateController::SetUp() {
    for (const Ref<EyesOpen>& eyes : Owner()->GetAllBelow<EyesOpen>(true)) {
        const std::vector<int>& counts = eyes->levelEyesOpen;
        // The size is tested first, because std::ranges::max needs at least one element.
        if (counts.size() < EyesOpen::cLevels ||
            std::ranges::max(counts | std::views::take(EyesOpen::cLevels)) > eyes->Owner()->ChildCount())
            return WrongData("levelEyesOpen needs {} levels, with no more eyes than there are", EyesOpen::cLevels);
    }
    return true;
}

// Whoever comes back has the whole time again, in the level that he has left as well as in a new game.
void PuzzleStateController::Opened() {
    // Of the components here only EyeTimer answers RESTART, so the open eyes and the strikes made
    // so far stay as they are.
    if (CurrentState() != INIT)
        Raise(RESTART);
}

// ---- The drums ----

void Drum::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case OPEN_EYES: return Area()->SetEnabled(true);
    case COMPLETED: SetPressed(false); [[fallthrough]];
    case CORRECT_FEEDBACK:
    case TIME_OVER: return Area()->SetEnabled(false);
    default: return;
    }
}

void Drum::OnPointerDown(PointerEvent&) {
    if (!mIsClickable || !Game()->TakesInput())
        return;
    Puzzle::PlaySound(sndDrum);
    SetPressed(true);
    // Until clickTime has passed, this drum ignores further taps. The other drum has its own flag
    // and can be struck meanwhile.
    After(clickTime, [this] { SetPressed(false); });
    Raise(color == EyeColor::RED ? RED_DRUM_CLICKED : BLUE_DRUM_CLICKED);
}

void Drum::SetPressed(bool isPressed) {
    SetShown(pressed, isPressed);
    mIsClickable = !isPressed;
}

// ---- The eyes ----

// Each eye is the picture of a red one, with a lid as its first child, over the picture of a blue one. So hiding the lid opens a
// red eye, and hiding the whole eye a blue one.
static void CloseEye(const Ref<Object>& eye) {
    // Both are set, because ShowEye may have hidden either the lid or the whole eye.
    eye->SetActive(true);
    eye->Child(0)->SetActive(true);
}

static void ShowEye(const Ref<Object>& eye, EyeColor color) {
    eye->SetActive(color == EyeColor::RED);
    if (color == EyeColor::RED)
        eye->Child(0)->SetActive(false);
}

void EyesOpen::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT: return Init();
    case OPEN_EYES: return Open();
    case BLUE_DRUM_CLICKED: return DrumClick(EyeColor::BLUE);
    case RED_DRUM_CLICKED: return DrumClick(EyeColor::RED);
    case TIME_OVER: return TimeOver();
    // The sound of a lost level may still be waiting, and would play over the finished puzzle.
    case COMPLETED: return mSoundDelay.Stop();
    default: return;
    }
}

void EyesOpen::Init() {
    mCurrentLevel = 1;
    mEyes = Owner()->Children();
    std::ranges::for_each(mEyes, CloseEye);
    mOpenEyes.clear();
}

// The first two levels have eyes of one colour.
void EyesOpen::Open() {
    mIsDrumStruck = mHasMissed = false;
    mOpenEyes.clear();
    // Taking the first entries of a shuffled list opens random eyes and none twice. SetUp has
    // checked that the list is long enough for each level.
    Random::Shuffle(mEyes);
    auto draw = [] { return Random::Int(0, 2) == 0 ? EyeColor::BLUE : EyeColor::RED; };
    EyeColor color = draw();
    for (int i = 0; i < levelEyesOpen[mCurrentLevel - 1]; i++)
        OpenEye(mEyes[i], mCurrentLevel >= 3 ? draw() : color);
}

void EyesOpen::OpenEye(const Ref<Object>& eye, EyeColor color) {
    mOpenEyes.push_back(color);
    ShowEye(eye, color);
}

// After a strike too many the level can't be won any more, but it goes on until its time is over.
void EyesOpen::DrumClick(EyeColor color) {
    mIsDrumStruck = true;
    auto struck = std::ranges::find(mOpenEyes, color);
    if (struck == mOpenEyes.end()) {
        mHasMissed = true;
        return;
    }
    // One strike pays for one eye of its colour, in any order. Red, blue and red are won by two
    // red strikes and a blue one; a third red strike finds no entry and counts as a miss.
    mOpenEyes.erase(struck);
    // The level is raised before the state, so that whoever asks for CurrentLevel during the
    // feedback gets the next one. Past cLevels there is none, and the puzzle is complete.
    if (!mHasMissed && mOpenEyes.empty())
        Raise(++mCurrentLevel > cLevels ? COMPLETED : CORRECT_FEEDBACK);
}

void EyesOpen::TimeOver() {
    if (mOpenEyes.empty() && !mHasMissed) { // only possible in a level that opens no eyes
        mCurrentLevel++;
    } else {
        mCurrentLevel = 1;
        mSoundDelay = After(soundPlayDelay, [this] { Puzzle::PlaySound(sndWrongSequence); });
    }
    // mIsDrumStruck tells a player who struck wrongly or too little from one who didn't strike at
    // all.
    if (mCurrentLevel > cLevels)
        Raise(COMPLETED);
    else
        Raise(mIsDrumStruck ? WRONG_FEEDBACK : NO_FEEDBACK);
}

// Order doesn't matter to DrumClick, so any entry that is left names a right strike, and the last
// one will do.
std::string EyesOpen::Next() const { return mOpenEyes.empty() ? "none" : mOpenEyes.back() == EyeColor::RED ? "Red" : "Blue"; }

void EyesFeedback::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case CORRECT_FEEDBACK: Schedule(Show(EyeColor::BLUE)); return;
    case WRONG_FEEDBACK:
    case NO_FEEDBACK: Schedule(Show(EyeColor::RED)); return;
    case COMPLETED:
        for (const Ref<Object>& eye : Owner()->Children())
            ShowEye(eye, EyeColor::BLUE);
        return;
    default: return;
    }
}

// CLOSE_EYES has to come before TopFeedback raises OPEN_EYES. EyeTimer empties the bar on
// CLOSE_EYES, and would stop the fill of a level that had already begun.
Routine EyesFeedback::Show(EyeColor color) {
    for (const Ref<Object>& eye : Owner()->Children())
        ShowEye(eye, color);
    co_await Seconds(feedbakDuration);
    CloseEyes();
}

void EyesFeedback::CloseEyes() {
    std::ranges::for_each(Owner()->Children(), CloseEye);
    Raise(CLOSE_EYES);
}

// ---- The bar ----

void EyeTimer::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case OPEN_EYES: return Open(0);
    case RESTART:
        // Without a fill no level is being timed, as during feedback, and a new one would raise
        // TIME_OVER out of turn.
        if (!mFill.Exists())
            return;
        Empty();
        return Open(1);
    // After a lost level the bar stays full with the wrongFeedback picture until the eyes close.
    // Then it gets its other picture back and is emptied.
    case CLOSE_EYES: Picture()->_Sprite = correctFeedback; [[fallthrough]];
    case CORRECT_FEEDBACK:
    case COMPLETED: return Empty();
    case WRONG_FEEDBACK:
    case NO_FEEDBACK: Picture()->_Sprite = wrongFeedback; return;
    default: return;
    }
}

// The end of this fill is what ends a level that isn't won, so each level needs exactly one
// running.
void EyeTimer::Open(float delay) {
    mFill = Play(FillTo(Picture(), 1, duration, {.ease = Ease::Linear, .delay = delay, .complete = [this] {
                                                     Puzzle::PlaySound(sndTimeOver);
                                                     Raise(TIME_OVER);
                                                 }}));
}

void EyeTimer::Empty() {
    // A fill left running would raise TIME_OVER after the level has been won.
    mFill.Kill();
    Picture()->_FillAmount = 0;
}

// ---- The statue ----

void RotatingHead::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case INIT: mLevel = 1; return Owner()->SetLocalAngle(0);
    case CLOSE_EYES: return ShowLevel(FindOnBoard<EyesOpen>(*Owner())->CurrentLevel());
    case CORRECT_FEEDBACK: return Puzzle::PlayNextLevelAudio();
    // A turn still under way would move the head off its final angle, so it is killed first.
    case COMPLETED: TweensOf(Owner()).Kill(); return Owner()->SetLocalAngle(270);
    default: return;
    }
}

void RotatingHead::ShowLevel(int level) {
    // exchange returns the old level, so a loss in level 1 makes no sound. The turn is played in
    // any case: level 1 is at 0 degrees, level 2 at 90, level 3 at 180.
    if (std::exchange(mLevel, level) != level)
        Puzzle::PlaySound(sndTurn);
    Play(LocalTurnTo(Owner(), level * 90.f - 90, rotationDuration));
}

void StatueFace::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    // Only the lid changes here. redEye keeps its state until the next feedback sets both.
    case CLOSE_EYES: return SetShown(closeEye, true);
    case CORRECT_FEEDBACK:
    case COMPLETED: return Show(false, false);
    case WRONG_FEEDBACK:
    case NO_FEEDBACK: return Show(false, true);
    default: return;
    }
}

void StatueFace::Show(bool isClosed, bool isRed) {
    SetShown(closeEye, isClosed);
    SetShown(redEye, isRed);
}

// ---- The overlay ----

void TopFeedback::OnPuzzleStateChanged(PuzzleState state) {
    switch (state) {
    case CORRECT_FEEDBACK:
    case WRONG_FEEDBACK:
    case NO_FEEDBACK: return Show(state);
    case COMPLETED: return Clear();
    default: return;
    }
}

void TopFeedback::Show(PuzzleState state) {
    // The sequence also serves as the clock for the next level. The fade of no length is there for
    // its delay, a last pause before OPEN_EYES. After a right answer the overlay stays clear, but
    // the steps take the same time.
    Play(Sequence()
             .Append(FadeTo(layover, state == CORRECT_FEEDBACK ? 0 : 0.5f, transitionDuration))
             .Append(FadeTo(layover, 0, transitionDuration, {.delay = feedbakDuration}))
             .Append(FadeTo(layover, 0, 0, {.delay = feedbakDuration * 0.3f}))
             .Append([this] { Raise(OPEN_EYES); }));
    if (state != CORRECT_FEEDBACK) {
        Ref<Label> label = state == WRONG_FEEDBACK ? wrongFeedback : noFeedback;
        // The shorter delay takes the label away before the overlay: with a feedbakDuration of 2
        // it waits 1.8 and the overlay 2.
        Play(Sequence()
                 .Append(FadeTo(label, 0.8f, transitionDuration))
                 .Append(FadeTo(label, 0, transitionDuration, {.delay = feedbakDuration * 0.9f})));
    }
}

void TopFeedback::Clear() {
    SetAlpha(layover, 0);
    SetAlpha(wrongFeedback, 0);
    SetAlpha(noFeedback, 0);
}

} // namespace com::quarrow::ozc::swanhillkathakalipuzzle
