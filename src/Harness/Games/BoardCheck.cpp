#include "Harness/Games/BoardCheck.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Economy/PuzzleCard.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/MiniGames/PuzzleHint.h"
#include "Engine/Core/Time/AtTheEnd.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Core/Time/Tweens.h"
#include "Engine/UI/ScrollView.h"
#include "Harness/Games/BoardLooks.h"
#include "Harness/Games/BoardStarts.h"
#include "Harness/Games/BoardTexts.h"
#include "Harness/Games/BoardTrial.h"
#include "Harness/Games/PuzzleSteps.h"

namespace {

bool ServesNimbrel(const Puzzle& game) {
    return !game.Rules().nimbrelId.empty() ||
           std::ranges::count(PuzzleCard::AllWith(game.pId()), GameMode::NW, &PuzzleCard::game);
}

class BoardCheck {
public:
    explicit BoardCheck(const PlayFile& file) : mTrial(file) {}
    void Run(); // throws an exception at the first fault

private:
    // ---- The steps of Run ----
    void SolveOnEachScreen(); // also reads the texts
    void PressAtTheWrongTime();
    void RememberHowItBegins(); // after a reset, and when it is opened again. The next steps compare with that
    void Skip();                // also reads the hint
    void InterruptWithTheOtherButtons();
    void PlayDifferently();

    // ---- What they consist of ----

    // Tries one thing that a player can do, on a newly opened board. If an error is logged, that is reported first, because it is
    // probably the cause of what fails after it.
    void Try(const std::string& what, Vec2 screen, const std::function<void()>& doIt) {
        std::vector<std::string> faults;
        try {
            mTrial.Open(screen);
            doIt();
        } catch (const std::exception& error) {
            faults = {error.what()};
        }
        if (std::vector<std::string> errors = mPlay.Problems(); !errors.empty())
            faults = errors;
        if (!faults.empty())
            FailPlay(fmt::format("{}: {}", what, fmt::join(faults, "\n")));
        if (Pointer::Current().IsPressed())
            mPlay.Release();
    }

    void Interrupt(const std::string& button, const std::set<int>& moments, const std::function<void()>& then) {
        for (int frame : moments)
            Try(fmt::format("{} at frame {}", button, frame), cUsual, [&] {
                if (!mTrial.PlayUntil(frame, button))
                    return;
                ExpectOnlyItsOwnTweens();
                Random::Seed(1); // so that a random start is the same again after a reset, and the play still fits
                mTrial.Use(button);
                if (mTrial.Game()->IsSolved() && button != "Skip") // the move that was interrupted may have solved it
                    return mTrial.ExpectOneCompletionAndTheScene();
                then();
            });
    }

    // A reset, a skip and a pause only affect tweens that the board's own components have started.
    void ExpectOnlyItsOwnTweens() {
        Looks parts = LooksBelow(mTrial.Board());
        auto isForeign = [&, group = GroupOf(mTrial.Game())](const TweenRun& run) {
            return run.Group() != group && std::ranges::any_of(parts, [&](const auto& part) { return run.Has(part.first); });
        };
        for (const auto& run : World::Current().Part<Tweens>().Find(isForeign))
            FailPlay(run->Owner()->Who() + " plays a tween on the board: let one of its parts play it");
    }

    void Solve() {
        mTrial.PlayRound();
        mTrial.ExpectOneCompletionAndTheScene();
    }

    void SolveAndRead(BoardTexts& texts) {
        for (const std::string& id : {mTrial.Game()->pId(), mTrial.Game()->Rules().nimbrelId})
            for (const PuzzleCard& card : PuzzleCard::AllWith(id))
                texts.Add(card.title, "its card");
        texts.ReadFields(mTrial.Board());
        texts.Look(mTrial.Board());
        mTrial.watch = [&, frame = 0]() mutable {
            if (frame++ % 2 == 0 && MiniGameHandler::Instance()->GetState() != MiniGameHandler::State::Closing &&
                mTrial.Board().IsActive())
                texts.Look(mTrial.Board());
        };
        AtTheEnd forget([this] { mTrial.watch = {}; });
        Solve();
        texts.ExpectAllReadable();
    }

    // The frames for interruptions: right after the first tap, in the middle of a press or a drag, in an early move and in the
    // last one.
    std::set<int> Moments(int from = 0) const {
        const std::vector<int> pressed(std::ranges::lower_bound(mTrial.pressedFrames, from), mTrial.pressedFrames.end()),
            moving(std::ranges::lower_bound(mTrial.movingFrames, from), mTrial.movingFrames.end());
        std::set<int> moments;
        if (!pressed.empty())
            moments.insert(pressed[pressed.size() / 4]);
        if (!moving.empty())
            moments.insert(
                {moving.front(), moving[moving.size() / 8], moving[moving.size() - std::min<size_t>(moving.size(), 6)]});
        return moments;
    }

    std::set<int> MomentsUnder(Cover cover) const { // if the board doesn't pause, two moments are enough
        std::set<int> moments = Moments();
        return PausesUnder(cover) || moments.size() < 3 ? moments : std::set{*moments.begin(), *moments.rbegin()};
    }

    // ---- A reset ----

    void ResetAfter(const std::function<void()>& playing) {
        mTrial.PlayPastTheFirstSteps();
        playing();
        if (!mTrial.ResetsToStart())
            return;
        mTrial.Linger(1); // a move hides the button only one frame later
        mTrial.Listen();
        for (int frames = 0; !mTrial.Offers("Reset"); frames++, mTrial.Linger(1))
            if (frames == 30)
                return;
        Random::Seed(1);
        mTrial.Use("Reset");
        if (mTrial.Game()->IsSolved())
            return;
        mStarts.ExpectTheStart();
        Solve();
    }

    // ---- Input ----

    void MakeOnTheBoard(const BoardTrial::Gesture& gesture) {
        mTrial.Listen();
        if (Ref<Object> hit = Pointer::Current().Under(gesture.front()); !hit || hit->IsBelow(mTrial.Board().Parent()))
            mTrial.Make(gesture);
    }

    // At least one of the play's gestures has to begin a move, make a sound or change something that didn't move by itself.
    void ExpectAnAnswer() {
        Ref<Puzzle> game = mTrial.Game();
        size_t next = std::max<size_t>(mTrial.GesturesMade(), 1) - 1;
        // Many times, because an action game reacts only at certain moments.
        for (size_t i = 0; i < mTrial.gestures.size() + 100; i++) {
            mTrial.UntilItTakesInput();
            Looks before = LooksBelow(mTrial.Board());
            size_t sounds = mPlay.SoundsLeft().size();
            if (!game->IsSolved())
                mTrial.Make(mTrial.gestures.at((next + i) % mTrial.gestures.size()));
            if (game->IsSolved() || game->IsBusy() || mPlay.SoundsLeft().size() > sounds ||
                !std::ranges::includes(mStarts.Restless(), ChangedSince(before, mTrial.Board())))
                return;
        }
        FailPlay("the board answers none of the play's taps and drags");
    }

    // The board's clock is stopped meanwhile, so that only the finger can start a move.
    void ExpectNoMoveWhileBusy() {
        Ref<Puzzle> game = mTrial.Game();
        mTrial.PlayPastTheFirstSteps();
        mTrial.UntilItTakesInput();
        game->HoldGroup(true);
        for (const BoardTrial::Gesture& gesture : mTrial.gestures) {
            Puzzle::Lock busy = game->Busy();
            MakeOnTheBoard(gesture);
            busy = {};
            if (game->IsBusy() || game->IsSolved())
                FailPlay("it begins a move while it is busy: ask TakesInput");
        }
    }

    // Some boards are checked all the time, such as one with a beam of light. There the place where the piece was left may still
    // solve it.
    void CutTheLastPress(int frame) {
        Ref<Puzzle> game = mTrial.Game();
        if (!mTrial.PlayUntil(frame) || !game->TakesInput())
            return;
        Pointer::Current().EndPress();
        for (int frames = 0; frames < 100 && game->IsBusy() && !game->IsSolved(); frames++)
            mTrial.Linger(1);
        if (game->IsSolved())
            FailPlay("it has been judged: ask event.forced");
    }

    void TapAndDragAtRandom(int seed) {
        std::minstd_rand chance(seed); // a source of its own, so that the game's random numbers stay the same
        Ref<Object> board = mTrial.Game()->Owner();
        auto somewhere = [&] {
            std::vector<Ref<Pickable>> things = board->GetAllBelow<Pickable>();
            Box box = things.empty() || chance() % 4 == 0 ? Box{{-7, -5}, {7, 5}} : things[chance() % things.size()]->HitBounds();
            return Camera::Main()->WorldToScreen(box.min + box.Size() * Vec2(chance() % 100, chance() % 100) / 100);
        };
        for (int i = 0; i < 100 && !mTrial.Game()->IsSolved() && mTrial.HostIs("open"); i++) {
            BoardTrial::Gesture gesture = {somewhere()};
            if (i % 3 == 0)
                gesture.push_back(somewhere());
            MakeOnTheBoard(gesture);
        }
        if (mTrial.Game()->IsSolved() || mTrial.HostIs("open"))
            return;
        mPlay.Until([&] { return mTrial.HostIs("closed"); }, "the board to close"); // the board may have a button that closes it
        mTrial.OpenAgain();
    }

    // ---- A close, a skip, the hint and screens ----

    void CloseAndOpenAgain() {
        std::set<Component*> running = mTrial.WithStartedRoutines();
        mTrial.Until([&] { return mTrial.HostIs("closed") || mTrial.Offers("Close"); }, "the board to close");
        if (!mTrial.HostIs("closed") || mTrial.Game()->IsSolved())
            return;
        mTrial.Linger();
        mTrial.ExpectSilence();
        mTrial.OpenAgain();
        std::set<Component*> again = mTrial.WithStartedRoutines();
        for (const Ref<Component>& part : mTrial.Board().GetAllBelow<Component>())
            if (running.contains(part) && !again.contains(part))
                FailPlay("the close has cut off a routine of " + part->Who() + ": begin it with Schedule");
    }

    // A tutorial that first asks whether it is wanted may disable the bar until it gets an answer.
    void AnswerTheTutorial() {
        if (!mTrial.Offers("Skip"))
            mTrial.PlayPastTheFirstSteps();
    }

    struct SolvedBoard {
        std::set<std::string> moved; // the paths of what moved without a tween or clip
        std::set<std::string> seen;  // the paths of what it showed before it closed
    };

    // Looks until the board closes. Tweens and clips are allowed: the skip has ended the older ones, so these show the solution.
    SolvedBoard LookUntilItCloses() {
        SolvedBoard board;
        Ref<Puzzle> game = mTrial.Game();
        mTrial.Until([&] { return game->IsSolved(); }, "the skip to complete it");
        auto before = LooksBelow(*game->Owner());
        for (Object* posed : PosedByClips(*game->Owner()))
            before.erase(posed);
        auto isOver = [&] {
            std::erase_if(before, [&, now = LooksBelow(*game->Owner())](const auto& entry) {
                return !now.contains(entry.first) || game->TweensOf(entry.first).Exists();
            });
            if (mTrial.HostIs("closed") || mTrial.Offers("Close"))
                return true;
            board.seen = Impression(*game->Owner()).Paths();
            return false;
        };
        mTrial.Until(isOver, "the solved board to close");
        for (const auto& [object, look] : LooksBelow(*game->Owner()))
            if (before.contains(object) && (before[object].place != look.place || before[object].angle != look.angle))
                board.moved.insert(object->Path());
        return board;
    }

    static std::set<std::string> Without(std::set<std::string> paths, const std::set<std::string>& known) {
        std::erase_if(paths, [&](const std::string& path) { return known.contains(path); });
        return paths;
    }

    // After a skip at this frame, the solved board has shown these objects, but not after a skip at the start. They have to be
    // seen also if the skip comes after the interrupted move, or before it. Otherwise the move would have hidden them again, as
    // it puts out the light of a pressed button.
    void ExpectNothingLeft(std::set<std::string> seen, int frame) {
        auto compareWithASkipAfter = [&](const std::function<void()>& playing) {
            if (seen.empty())
                return;
            mTrial.Open(cUsual);
            playing();
            if (!mTrial.Game()->IsSolved())
                mTrial.Use("Skip");
            seen = Without(seen, LookUntilItCloses().seen);
        };
        compareWithASkipAfter([&] {
            mTrial.PlayUntil(frame, "Skip");
            mTrial.LiftTheFinger();
            mTrial.Linger(30);
            mTrial.UntilItTakesInput();
        });
        compareWithASkipAfter([&] {
            auto next = std::ranges::upper_bound(mTrial.pressStarts, frame);
            const int press = next == mTrial.pressStarts.begin() ? 0 : *std::prev(next); // the one that began the move
            if (press > 0)
                mTrial.PlayUntil(press - 1, "Skip");
            else
                AnswerTheTutorial();
        });
        if (!seen.empty())
            FailPlay(*seen.begin() + " is left on the solved board");
    }

    void ReadTheHint() {
        BoardTexts texts;
        mPlay.Wait(0.04); // a line of dialogue may cover the bar in the next frame
        mTrial.Use("Hint");
        CloseTheHint([&] { texts.Look(*PuzzleHint::Instance()->rootObject); });
        texts.ExpectAllReadable();
    }

    void CloseTheHint(const std::function<void()>& look = [] {}) {
        Ref<PuzzleHint> panel = PuzzleHint::Instance();
        mTrial.Until([&] { return panel->rootObject->IsActive(); }, "the hint to open");
        if (panel->titleText->_Text.empty() || !panel->parent->Owner()->GetBelow<PuzzleHintItem>())
            FailPlay("the hint shows nothing");
        if (panel->parent->Size().y > panel->HintScroll->Get<UIRect>()->Size().y + 1)
            FailPlay("the hint is so long that it scrolls");
        LingerUnder(Cover::Hint);
        look();
        mPlay.Back();
    }

    bool PausesUnder(Cover cover) const { return mTrial.Game()->Rules().pausesUnder.contains(cover); }

    void LingerUnder(Cover cover) {
        mTrial.Linger(3);
        Looks before = LooksBelow(mTrial.Board());
        mTrial.Linger(12);
        if (!PausesUnder(cover) || mTrial.Game()->IsSolved())
            return;
        if (std::set<std::string> changed = ChangedSince(before, mTrial.Board()); !changed.empty())
            FailPlay(*changed.begin() + " goes on in the pause: ask IsRunning");
    }

    // Pauses without opening a screen, because in a game against the clock there may be no time for its fades.
    void PauseAndGoOn() {
        static constexpr int cSomeScreen = 1;
        if (Pointer::Current().IsPressed() || mTrial.Game()->IsSolved())
            return;
        bool tookInput = mTrial.Game()->TakesInput();
        for (Cover cover : std::set(mTrial.Game()->Rules().pausesUnder))
            for (bool shown : {true, false}) {
                if (cover == Cover::Screen)
                    Post(key_ShowHideUIScreen, shown, cSomeScreen);
                else if (cover == Cover::Walkthrough)
                    Post(key_WalkthroughStartClose, shown);
                else if (shown)
                    mTrial.Game()->OnPuzzleHint();
                else
                    PuzzleHint::Instance()->OnCloseButtonClick();
                mTrial.Linger(shown ? 3 : 0);
            }
        if (tookInput && !IsTalking())
            mTrial.UntilItTakesInput();
    }

    static constexpr Vec2 cUsual = {1920, 1080};
    BoardTrial mTrial;
    Engine::Play& mPlay = mTrial.play;
    BoardStarts mStarts{mTrial};
};

void BoardCheck::Run() {
    SolveOnEachScreen();
    mPlay.RunStep("stars 1000"); // for hints and skips
    PressAtTheWrongTime();
    RememberHowItBegins();
    Skip();
    InterruptWithTheOtherButtons();
    PlayDifferently();
}

void BoardCheck::SolveOnEachScreen() {
    Try("at 4:3", {1440, 1080}, [&] {
        Solve();
        if (ServesNimbrel(*mTrial.Game())) {
            mTrial.OpenTheSolvedBoard();
            Solve();
        }
    });
    Try("at 20:9", {2400, 1080}, [&] { Solve(); });
    BoardTexts texts; // created before the opening, to note its texts too
    Try("at 16:9", cUsual, [&] { SolveAndRead(texts); });
}

void BoardCheck::PressAtTheWrongTime() {
    if (mTrial.wasBusy)
        Try("taps and drags on the busy board", cUsual, [&] { ExpectNoMoveWhileBusy(); });
    if (!mTrial.pressedFrames.empty())
        Try("the last press, cut short", cUsual, [&] { CutTheLastPress(mTrial.pressedFrames.back()); });
}

void BoardCheck::RememberHowItBegins() {
    Try("a reset at the start", cUsual, [&] { mStarts.RememberTheStart(); });
    if (mTrial.Game()->Rules().resetsToStart)
        Try("skips, and the solved board opened again", cUsual, [&] { mStarts.RememberTheReplay(); });
}

void BoardCheck::Skip() {
    SolvedBoard usual; // after a skip at the start
    Try("a hint and a skip at the start", cUsual, [&] {
        AnswerTheTutorial();
        ReadTheHint();
        mTrial.Use("Skip");
        usual = LookUntilItCloses();
        mTrial.ExpectOneCompletionAndTheScene();
    });
    for (int frame : Moments())
        Interrupt("Skip", {frame}, [&] {
            const SolvedBoard board = LookUntilItCloses();
            if (auto moved = Without(board.moved, usual.moved); !moved.empty())
                FailPlay(*moved.begin() + " moves on the solved board");
            mTrial.ExpectOneCompletionAndTheScene();
            if (mTrial.firstStepsEnd == 0) // otherwise, the tutorial may come again
                mStarts.ExpectTheReplay();
            if (mTrial.Game()->Rules().resetsToStart) // otherwise, the move may have won a level
                ExpectNothingLeft(Without(board.seen, usual.seen), frame);
        });
    if (mStarts.KnowsTheReplay())
        Try("a win, and the solved board opened again", cUsual, [&] {
            Solve();
            mStarts.ExpectTheReplay();
        });
}

void BoardCheck::InterruptWithTheOtherButtons() {
    Interrupt("Reset", Moments(mTrial.firstStepsEnd), [&] {
        if (!mTrial.ResetsToStart())
            return ExpectAnAnswer();
        mStarts.ExpectTheStart();
        Solve();
    });
    std::set<int> beforeClose = Moments();
    if (mTrial.startedFrame)
        beforeClose.insert(*mTrial.startedFrame);
    Interrupt("Close", beforeClose, [&] {
        CloseAndOpenAgain();
        ExpectAnAnswer();
    });
    Interrupt("Hint", MomentsUnder(Cover::Hint), [&] {
        CloseTheHint();
        ExpectAnAnswer();
    });
    Interrupt("Settings", MomentsUnder(Cover::Screen), [&] {
        LingerUnder(Cover::Screen);
        mPlay.Back();
        mTrial.Linger();
        ExpectAnAnswer();
    });
    if (!mTrial.Game()->Rules().pausesUnder.empty())
        Try("a pause, and on to the win", cUsual, [&] {
            mTrial.PlayRoundWith([&] { PauseAndGoOn(); });
            mTrial.ExpectOneCompletionAndTheScene();
        });
}

void BoardCheck::PlayDifferently() {
    Try("the last gesture first, and a reset", cUsual, [&] { // so that another piece is chosen than at the beginning of the play
        if (mTrial.gestures.size() > 1)
            ResetAfter([&] { MakeOnTheBoard(mTrial.gestures.back()); });
    });
    Try("random taps and drags, and a reset", cUsual, [&] { ResetAfter([&] { TapAndDragAtRandom(3); }); });
    Try("random taps and drags, and a skip", cUsual, [&] {
        AnswerTheTutorial();
        TapAndDragAtRandom(7);
        mTrial.Use("Skip");
        mTrial.ExpectOneCompletionAndTheScene();
    });
}

} // namespace

std::string Games::CheckBoard(const PlayFile& file) {
    try {
        BoardCheck(file).Run();
    } catch (const std::exception& fault) {
        return fault.what();
    }
    return "";
}
