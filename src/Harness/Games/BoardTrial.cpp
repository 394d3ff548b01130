/*
 * Plays a puzzle's board from the steps of a play file, and acts as a player who interrupts it.
 * Open runs the steps up to the opening and sets up the bar and the counter of completions; the
 * other methods need these. The first PlayRound records in which frames the finger is down or the
 * board moves, and which gestures were made. PlayUntil and PlayRoundWith use such frames and steps
 * to stop or pause a later round at a chosen moment. Until is the common way to wait: it taps
 * talks away and fails after a minute of play time.
 */
#include "Harness/Games/BoardTrial.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Economy/PuzzleCard.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Views/MiniGameView.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Engine/Core/Time/AtTheEnd.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Scheduler.h"
#include "Engine/Drawing/Screen.h"
#include "Flow/Dialogue/SayDialog.h"
#include "Flow/EventDispatcher.h"
#include "Harness/Games/BoardLooks.h"
#include "Harness/Games/PuzzleSteps.h"

namespace Games {

// Listens for the messages of completion from the moment it is enabled. OpenAgain empties its
// lists, so they cover one opening.
class CompletionCounter : public Component {
public:
    std::vector<std::string> atOnce, afterDelay; // the ids in the two kinds of messages

    // Whether the puzzle was completed once, with this id. It may post both kinds of messages; the host records only one
    // completion.
    bool IsOnceAs(const std::string& id) const {
        // A list with the id twice doesn't fit. Two empty lists do, so the caller first has to
        // wait until one message has come.
        auto fits = [&](const std::vector<std::string>& ids) { return ids.empty() || ids == std::vector{id}; };
        return fits(atOnce) && fits(afterDelay);
    }

private:
    void Enabled() override {
        Observe(key_MiniGame_Completed, &CompletionCounter::CountAtOnce);
        Observe(key_MiniGame_Completed_After_Delay, &CompletionCounter::CountAfterDelay);
    }
    void CountAtOnce(const std::string& id) { atOnce.push_back(id); }
    void CountAfterDelay(const std::string& id) { afterDelay.push_back(id); }
};
COMPONENT(CompletionCounter)

static bool IsOpening(const PlayFile::Line& line) { return line.text.starts_with("puzzle "); }
// Such steps, a tutorial for example, exist at the first opening alone. RunRound leaves them out
// after a reset or another opening.
static bool IsForFirstOpening(const PlayFile::Line& line) { return line.text.starts_with("first "); }

bool BoardTrial::OpensABoard(const PlayFile& file) { return std::ranges::any_of(file.Steps(), IsOpening); }

// The file needs a line that opens a board, which OpensABoard tells. The steps up to and including
// the first such line are the opening, and those before the next one are the round. A second
// puzzle in the file isn't played.
BoardTrial::BoardTrial(const PlayFile& file) : mSandbox(file.Path()) {
    std::vector<PlayFile::Line> steps = file.Steps();
    auto round = std::ranges::find_if(steps, IsOpening) + 1;
    mOpening.assign(steps.begin(), round);
    mRound.assign(round, std::find_if(round, steps.end(), IsOpening));
}

// Looks the puzzle up at each call, because opening the board again may replace it.
Ref<Puzzle> BoardTrial::Game() const { return MiniGameHandler::Instance()->Board()->Get<Puzzle>(); }

// The owners of the component routines that are running in the puzzle's group. A component with
// several of them appears once.
std::set<Component*> BoardTrial::WithStartedRoutines() const {
    std::set<Component*> parts;
    for (const auto& run : Scheduler::Current().RunsOf(GroupOf(Game()), false))
        if (run->kind == RunKind::Component && run->state == RunState::Running)
            parts.insert(run->owner);
    return parts;
}

// ---- The play ----

void BoardTrial::Open(Vec2 screen) {
    // The size and the seed come before the steps, so that the board is laid out for this screen
    // and starts alike each time.
    Screen::Current().SetSize(screen);
    Random::Seed(1);
    for (const PlayFile::Line& line : mOpening)
        play.RunText(line.text, line.number);
    if (!Game())
        FailPlay("the board's entry class is no Puzzle");
    mBar = Engine::Play::Find("PuzzleBar");
    // The slash at the end keeps objects out whose path merely begins with the same name.
    mDialoguePath = Flow::SayDialog::GetSayDialog()->Owner()->Parent()->Path() + "/";
    mIsFirstOpening = true;
    // A trial can be opened several times, but the files are collected once.
    if (mFiles.empty())
        KeepFiles();
    mCounter = Object::Create("Completions")->Add<CompletionCounter>();
}

void BoardTrial::KeepFiles() {
    std::vector<std::string> files = {"chapter/hud.json", "chapter/camera.json", "dialogue/dialogue.json",
                                      "chapter/puzzle_hint.json"};
    // The board's own file is found through its card. A puzzle without a card ends the check here
    // with an exception.
    files.push_back(PuzzleCard::Find(Game()->pId()).value().board);
    for (const std::string& file : files)
        mFiles.push_back(Assets::Current().Load<SceneFile>(file, "the check for every board"));
}

// The counter is emptied before the tap, so that a completion right after the opening still counts
// for it.
void BoardTrial::OpenAgain() {
    mCounter->atOnce = mCounter->afterDelay = {};
    mIsFirstOpening = false;
    play.Tap("Table");
    play.Until([&] { return HostIs("open"); }, "the board to open again");
    play.Frame();
}

// Takes the completion out of the player's data before the board is opened. The seed is set before
// too, because a board may draw its random start while it opens.
void BoardTrial::OpenTheSolvedBoard(int seed) {
    UserGameData::Instance()->CurrentChapterData()->completedMiniGames.clear();
    Random::Seed(seed);
    OpenAgain();
}

void BoardTrial::RunRound(const std::function<void(int frame)>& beforeEachFrame,
                          const std::function<void(size_t step)>& afterEachStep) {
    // GesturesMade counts from here, so earlier rounds don't matter.
    mFirstTouch = play.Touches().size();
    // The frames are counted from 0 in each round. The count goes on through all steps, so a
    // recorded frame number means the same moment in a later round that plays the same steps.
    play.BeforeEachFrame([&, frame = 0]() mutable {
        if (watch)
            watch();
        if (beforeEachFrame)
            beforeEachFrame(frame++);
    });
    // The hook refers to arguments of this call. It has to go even when StopRound ends the round
    // with an exception.
    AtTheEnd forget([this] { play.BeforeEachFrame({}); });
    for (size_t step = 0; step < mRound.size(); step++) {
        if (mIsFirstOpening || !IsForFirstOpening(mRound[step]))
            play.RunText(mRound[step].text, mRound[step].number);
        // Called for steps that were left out too, so the index always fits mRound.
        if (afterEachStep)
            afterEachStep(step);
    }
}

void BoardTrial::PlayRound() {
    if (mIsFirstOpening)
        return RecordRound();
    RunRound({});
}

void BoardTrial::RecordRound() {
    pressedFrames = movingFrames = pressStarts = {};
    mPressingSteps.clear();
    startedFrame.reset();
    // A value before the start of time, so that the first frames don't count as shortly after a
    // press.
    double lastPressed = -1;
    int frames = 0;
    size_t touches = play.Touches().size();
    auto noteFrame = [&](int frame) {
        frames = frame + 1;
        // Takes the touches that were added since the last frame. The exchange returns the old
        // count and stores the new one.
        auto made = play.Touches() | std::views::drop(std::exchange(touches, play.Touches().size()));
        if (std::ranges::any_of(made, &Engine::Play::Touched::isPress))
            pressStarts.push_back(frame);
        wasBusy |= Game()->IsBusy();
        // During a talk the finger and the moves aren't the puzzle's, so the frame isn't noted as
        // pressed or moving.
        if (IsTalking())
            return;
        // The first frame in which a player could close the board while a routine of it is
        // running.
        if (!startedFrame && Offers("Close") && !WithStartedRoutines().empty())
            startedFrame = frame;
        if (Pointer::Current().IsPressed()) {
            ExpectTheFingerClearOfTheBar();
            pressedFrames.push_back(frame);
            lastPressed = World::Current().Now();
        } else if (!Game()->IsSolved() && (Game()->IsBusy() || World::Current().Now() < lastPressed + 0.2))
            movingFrames.push_back(frame);
    };
    RunRound(noteFrame, [&, made = size_t()](size_t step) mutable {
        if (IsForFirstOpening(mRound[step]))
            firstStepsEnd = frames;
        // Compares the number of gestures before and after the step. If it went from 2 to 3, this
        // step pressed, and PlayRoundWith can pause before it.
        if (std::exchange(made, GesturesMade()) < GesturesMade())
            mPressingSteps.push_back(step);
    });
    gestures = GesturesSince(mFirstTouch);
}

std::vector<BoardTrial::Gesture> BoardTrial::GesturesSince(size_t first) const {
    std::vector<Gesture> made;
    // Taps on the dialogue aren't part of the solution. Each press begins a new gesture and the
    // touches after it extend it, so press, move, move, press gives one of 3 points and one of 1.
    for (const Engine::Play::Touched& touch : play.Touches() | std::views::drop(first))
        if (!touch.hit.starts_with(mDialoguePath))
            (touch.isPress || made.empty() ? made.emplace_back() : made.back()).push_back(touch.screen);
    return made;
}

void BoardTrial::PlayPastTheFirstSteps() {
    // The number of steps up to the last one for the first opening. If those are the steps 0 and
    // 2, it is 3, and step 1 is played as well. Without such steps it is 0.
    size_t end = mRound.rend() - std::find_if(mRound.rbegin(), mRound.rend(), IsForFirstOpening);
    for (const PlayFile::Line& line : mRound | std::views::take(end))
        play.RunText(line.text, line.number);
}

void BoardTrial::PlayRoundWith(const std::function<void()>& pause) {
    // Takes the middle one of the steps that press, which a recorded round must have found. With
    // the steps 1, 3, 4 and 6 it is 4, and the pause comes after step 3. If it is 0, there is no
    // step before it, so the pause comes before the round.
    size_t next = mPressingSteps.empty() ? 0 : mPressingSteps[mPressingSteps.size() / 2];
    if (next == 0)
        pause();
    RunRound({}, [&](size_t step) {
        if (step + 1 == next)
            pause();
    });
}

bool BoardTrial::StopRound(const std::function<bool(int frame)>& isTheMoment) {
    try {
        RunRound([&](int frame) {
            // The exception leaves the running step at once, in the middle of a wait or a drag,
            // and the finger may still be down. A solved puzzle isn't stopped, because there is
            // nothing left to interrupt.
            if (isTheMoment(frame) && !Game()->IsSolved())
                throw Engine::Play::Stop();
        });
    } catch (const Engine::Play::Stop&) {
        return true;
    }
    // The round ended before the moment came.
    return false;
}

bool BoardTrial::PlayUntil(int frame) {
    return StopRound([&](int now) { return now >= frame; });
}

bool BoardTrial::PlayUntil(int frame, const std::string& button) {
    // The button may not be offered in the wanted frame, so this takes the first later frame in
    // which it is.
    if (!StopRound([&](int now) { return now >= frame && Offers(button); }))
        return false;
    play.Wait(0.04); // the last move may hide the button one frame later
    return Offers(button) && !Game()->IsSolved();
}

size_t BoardTrial::GesturesMade() const { return GesturesSince(mFirstTouch).size(); }

void BoardTrial::ExpectTheFingerClearOfTheBar() const {
    // Needs a touch before it. RecordRound calls this while the finger is down.
    Ref<Object> aimedAt = play.Touches().back().aimedAt;
    if (aimedAt && !aimedAt->IsBelow(Game()->Owner()))
        return; // the play taps the bar or something over the board on purpose
    Vec2 finger = Pointer::Current().Screen();
    if (!Box{{}, Screen::Current().Size()}.Contains(finger))
        FailPlay("the finger leaves the screen");
    if (Ref<Object> under = Pointer::Current().Under(finger); under && under->IsBelow(mBar))
        FailPlay("the finger is on " + under->Path());
}

// ---- The player ----

Ref<Object> BoardTrial::BarButton(const std::string& name) const { return mBar->Child(name); }

// A button that is visible can still be out of reach, because a talk or a blocked scene takes the
// taps.
bool BoardTrial::Offers(const std::string& button) const {
    Ref<Button> control = BarButton(button)->Get<Button>();
    return control->IsActive() && control->IsInteractable() && !Pointer::Current().IsSceneBlocked() && !IsTalking();
}

// Only switching to another app can interrupt a press.
void BoardTrial::LiftTheFinger() {
    if (!Pointer::Current().IsPressed())
        return;
    play.RunText("focus lost\nfocus gained");
    play.Release();
}

// Presses a button of the bar as soon as a player could. If the puzzle is solved while this waits,
// the button isn't tapped, but the rest still runs.
void BoardTrial::Use(const std::string& button) {
    LiftTheFinger();
    // Unless the rules allow a reset during a move, it has to wait for the move to end.
    if (button == "Reset" && !Game()->Rules().resetsWhileBusy)
        Until([&] { return !Game()->IsBusy(); }, "the move to end");
    Until([&] { return Offers(button) || Game()->IsSolved(); }, "the bar to offer " + button);
    if (!Game()->IsSolved())
        play.Tap(BarButton(button));
    if (button == "Reset")
        mIsFirstOpening = false;
    if (button == "Skip")
        Listen();
    // For such a puzzle a skip leaves the last move open. The last recorded gesture makes it, so a
    // round must have been recorded before.
    if (button == "Skip" && !Game()->Rules().skipCompletes && Game()->TakesInput()) // the player still has to make the last move
        Make(gestures.back());
}

void BoardTrial::Reset() {
    play.Wait(0.04); // a line of dialogue may cover the bar in the next frame
    Listen();
    // Without a button to tap, the reset is sent as a message. Both ways end the first opening, so
    // its steps aren't played again.
    if (Offers("Reset"))
        return Use("Reset");
    Post(key_MiniGame_Reset);
    mIsFirstOpening = false;
}

void BoardTrial::Listen() {
    // The waiting itself ends the talk, because Until taps it in each frame.
    if (IsTalking())
        Until(std::not_fn(IsTalking), "the talk to end");
}

void BoardTrial::Linger(int frames) {
    while (frames-- > 0)
        play.Frame(World::cLongestFrame);
}

// Repeats a recorded gesture by feeding the pointer directly. The gesture needs at least one
// point.
void BoardTrial::Make(const Gesture& gesture) {
    Pointer& pointer = Pointer::Current();
    pointer.Feed(TouchPhase::Began, gesture.front());
    play.Frame();
    // Between two points the finger stops at three places, each for a frame. From 0 to 10 these
    // are 2, 6 and 10, so the puzzle sees a drag and not a jump.
    for (size_t i = 1; i < gesture.size(); i++)
        for (float part : {0.2f, 0.6f, 1.0f}) {
            pointer.Feed(TouchPhase::Moved, Lerp(gesture[i - 1], gesture[i], part));
            play.Frame();
        }
    pointer.Feed(TouchPhase::Ended, gesture.back());
    play.Frame(World::cLongestFrame);
}

void BoardTrial::Until(const std::function<bool()>& condition, const std::string& what) {
    // The condition is tested first, so no frame passes if it already holds.
    for (int frames = 0; !condition(); frames++) {
        if (frames * World::cLongestFrame > 60)
            FailPlay("waited a minute for " + what);
        if (watch)
            watch();
        if (IsTalking())
            TapTheTalk(play);
        play.Frame(World::cLongestFrame);
    }
}

void BoardTrial::UntilItTakesInput() {
    // A solved puzzle ends the wait too, since it may not take input again and the wait would
    // fail.
    Until([&] { return Game()->IsSolved() || (Game()->TakesInput() && !Pointer::Current().IsSceneBlocked() && !IsTalking()); },
          "the board to take input");
}

void BoardTrial::ExpectOneCompletionAndTheScene() {
    Until([&] { return !mCounter->atOnce.empty() || !mCounter->afterDelay.empty(); }, "its completion");
    // Some boards close by themselves and others wait for the player, so the button is tapped only
    // if the board is still open.
    Until([&] { return HostIs("closed") || Offers("Close"); }, "the solved board to close");
    if (HostIs("open"))
        play.Tap(BarButton("Close"));
    Until([&] { return HostIs("closed"); }, "the solved board to close");
    play.Frame();
    // A talk after the close would block the scene, and the check below would take that for a
    // fault.
    Listen();
    // Judged after the close, so that a second or delayed message up to then is counted.
    if (!mCounter->IsOnceAs(Game()->pId()))
        FailPlay(fmt::format("it has completed at once as [{}], and after the delay as [{}]", fmt::join(mCounter->atOnce, ", "),
                             fmt::join(mCounter->afterDelay, ", ")));
    if (Pointer::Current().IsSceneBlocked() || Flow::EventDispatcher::Current().pIsIgnored())
        FailPlay("the scene takes no taps after the close");
    ExpectSilence();
}

// No sound may play, because the room has none of its own. Stopped sounds may still fade out.
void BoardTrial::ExpectSilence() {
    // A sound has 30 of the longest frames to end.
    for (int frames = 0; !LoopingSounds().empty(); frames++, play.Frame(World::cLongestFrame))
        if (frames == 30)
            FailPlay(LoopingSounds().front() + " goes on after the close: play it with sounds.Loop");
}

} // namespace Games
