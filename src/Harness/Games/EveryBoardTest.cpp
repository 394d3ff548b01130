// The check for every board: it takes each puzzle's play, and does to it what players do.
#include "Common/MiniGames/PuzzleHint.h"
#include "Harness/Games/BoardTrial.h"

#include <gtest/gtest.h>

namespace Engine {
static void PrintTo(const PlayFile& file, std::ostream* out) { *out << file.Name(); }
} // namespace Engine

namespace {

// ---- What a board looks like ----

struct Look {
    Vec2 place, scale;
    float angle;
    bool active;
    const void* sprite;
    std::string text;
    bool operator==(const Look&) const = default;
};

std::map<Object*, Look> LooksBelow(const Object& object, std::map<Object*, Look> looks = {}) {
    for (const Ref<Object>& child : object.Children()) {
        Ref<SpriteRenderer> picture = child->Get<SpriteRenderer>();
        Ref<Label> label = child->Get<Label>();
        looks[child] = {child->LocalPosition(),
                        child->Scale(),
                        child->LocalAngle(),
                        child->IsActiveSelf(),
                        picture ? picture->_Sprite.Get() : nullptr,
                        label ? label->_Text : ""};
        looks = LooksBelow(*child, std::move(looks));
    }
    return looks;
}

// ---- The check ----

class EveryBoard : public testing::TestWithParam<PlayFile> {
protected:
    // One thing that a player does, on a board that is opened afresh.
    void Try(const std::string& what, Vec2 screen, const std::function<void()>& doIt) {
        try {
            trial.Open(screen);
            doIt();
        } catch (const std::exception& error) {
            ADD_FAILURE_AT(GetParam().Path().c_str(), -1) << what << ": " << error.what();
        }
        if (Pointer::Current().IsPressed())
            play.Release();
    }

    // Right after the first tap, and in the middle of a press or a drag, of an early move and of the last one.
    void Interrupt(const std::string& button, const std::function<void()>& then) {
        for (int frame : mMoments)
            Try(fmt::format("{} at frame {}", button, frame), cUsual, [&] {
                if (!trial.PlayUntil(frame, button))
                    return;
                Random::Seed(1); // a board that is laid out by chance is the play's again after a reset
                trial.Use(button);
                if (trial.Game()->IsSolved() && button != "Skip") // by the move that was under way
                    return trial.ExpectOneCompletionAndTheScene();
                then();
            });
    }

    void Solve() {
        trial.PlayRound();
        trial.ExpectOneCompletionAndTheScene();
    }

    void ChooseMoments() {
        const std::vector<int>&pressed = trial.pressedFrames, &moving = trial.movingFrames;
        if (!pressed.empty())
            mMoments.insert(pressed[pressed.size() / 4]);
        if (!moving.empty())
            mMoments.insert(
                {moving.front(), moving[moving.size() / 8], moving[moving.size() - std::min<size_t>(moving.size(), 6)]});
    }

    // One of the play's gestures, from where it stood, has to change something or make a sound.
    void ExpectAnAnswer() {
        Ref<Puzzle> game = trial.Game();
        size_t next = std::max<size_t>(trial.GesturesMade(), 1) - 1;
        for (size_t i = 0; i < trial.gestures.size(); i++) {
            trial.Until([&] { return game->IsSolved() || (game->TakesInput() && !Pointer::Current().IsSceneBlocked()); },
                        "the board to take input");
            auto before = LooksBelow(*game->Owner());
            size_t sounds = play.SoundsLeft().size();
            if (!game->IsSolved())
                trial.Make(trial.gestures[(next + i) % trial.gestures.size()]);
            if (game->IsSolved() || play.SoundsLeft().size() > sounds || LooksBelow(*game->Owner()) != before)
                return;
        }
        FailPlay("the board answers none of the play's taps and drags");
    }

    // Until the close. Tweens are the solved board's own show, since the skip has killed the older ones.
    std::set<std::string> WhatMovesWithoutATween() {
        Ref<Puzzle> game = trial.Game();
        trial.Until([&] { return game->IsSolved(); }, "the skip to complete it");
        auto before = LooksBelow(*game->Owner());
        auto isOver = [&] {
            std::erase_if(before, [&, now = LooksBelow(*game->Owner())](const auto& entry) {
                return !now.contains(entry.first) || game->TweensOf(entry.first).Exists();
            });
            return trial.HostIs("closed") || trial.Offers("Close");
        };
        trial.Until(isOver, "the solved board to close");
        std::set<std::string> moved;
        for (const auto& [object, look] : LooksBelow(*game->Owner()))
            if (before.contains(object) && (before[object].place != look.place || before[object].angle != look.angle))
                moved.insert(object->Path());
        return moved;
    }

    void CloseTheHint() {
        Ref<PuzzleHint> panel = PuzzleHint::pInstance();
        trial.Until([&] { return panel->rootObject->IsActive(); }, "the hint to open");
        if (panel->titleText->_Text.empty() || !panel->parent->Owner()->GetBelow<PuzzleHintItem>())
            FailPlay("the hint shows nothing");
        Linger();
        play.Back();
    }

    void Linger() {
        for (int frame = 0; frame < 15; frame++)
            play.Frame(World::cLongestFrame);
    }

    void TapAndDragAtRandom() {
        std::minstd_rand chance(7); // not the game's source
        Ref<Object> board = trial.Game()->Owner();
        auto somewhere = [&] {
            std::vector<Ref<Pickable>> things = board->GetAllBelow<Pickable>();
            Box box = things.empty() || chance() % 4 == 0 ? Box{{-7, -5}, {7, 5}} : things[chance() % things.size()]->HitBounds();
            return Camera::Main()->WorldToScreen(box.min + box.Size() * Vec2(chance() % 100, chance() % 100) / 100);
        };
        for (int i = 0; i < 200 && !trial.Game()->IsSolved() && trial.HostIs("open"); i++) {
            BoardTrial::Gesture gesture = {somewhere()};
            if (i % 3 == 0)
                gesture.push_back(somewhere());
            if (Ref<Object> hit = Pointer::Current().Under(gesture.front()); !hit || hit->IsBelow(board->Parent()))
                trial.Make(gesture);
        }
    }

    static constexpr Vec2 cUsual = {1920, 1080};
    BoardTrial trial{GetParam()};
    Engine::Play& play = trial.play;

private:
    void TearDown() override {
        for (const std::string& problem : play.Problems())
            ADD_FAILURE_AT(GetParam().Path().c_str(), -1) << problem;
    }

    std::set<int> mMoments;
};

TEST_P(EveryBoard, Holds) {
    Try("at 4:3", {1440, 1080}, [&] { Solve(); });
    Try("at 20:9", {2400, 1080}, [&] { Solve(); });
    Try("at 16:9", cUsual, [&] { Solve(); });
    if (HasFailure())
        return;
    ChooseMoments();
    play.RunStep("stars 100");

    std::set<std::string> show; // what moves on the solved board whenever it is skipped
    Try("a hint and a skip at the start", cUsual, [&] {
        trial.Use("Hint");
        CloseTheHint();
        trial.Use("Skip");
        show = WhatMovesWithoutATween();
        trial.ExpectOneCompletionAndTheScene();
    });
    Interrupt("Skip", [&] {
        for (const std::string& path : WhatMovesWithoutATween())
            if (!show.contains(path))
                FailPlay(path + " moves on the solved board");
        trial.ExpectOneCompletionAndTheScene();
    });
    Interrupt("Reset", [&] {
        if (const PuzzleRules& rules = trial.Game()->Rules(); !rules.resets || !rules.resetsToStart)
            return ExpectAnAnswer();
        trial.Until([&] { return trial.Game()->TakesInput() && !Pointer::Current().IsSceneBlocked(); }, "the reset to end");
        Solve();
    });
    Interrupt("Close", [&] {
        trial.Until([&] { return trial.HostIs("closed") || trial.Offers("Close"); }, "the board to close");
        if (trial.HostIs("closed") && !trial.Game()->IsSolved()) {
            Linger();
            play.Tap("Room/Table");
            trial.Until([&] { return trial.HostIs("open"); }, "the board to open again");
        }
        ExpectAnAnswer();
    });
    Interrupt("Hint", [&] {
        CloseTheHint();
        ExpectAnAnswer();
    });
    Interrupt("Settings", [&] {
        Linger();
        play.Back();
        Linger();
        ExpectAnAnswer();
    });
    Try("random taps and drags", cUsual, [&] {
        TapAndDragAtRandom();
        trial.Use("Skip");
        trial.ExpectOneCompletionAndTheScene();
    });
}

std::vector<PlayFile> PlaysOfBoards() {
    std::vector<PlayFile> plays = PlayFile::OfThisProgram();
    std::erase_if(plays, std::not_fn(BoardTrial::OpensABoard));
    return plays;
}

std::string NameOf(const testing::TestParamInfo<PlayFile>& info) {
    std::string name = info.param.Name();
    std::ranges::replace_if(
        name, [](unsigned char letter) { return !std::isalnum(letter); }, '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(, EveryBoard, testing::ValuesIn(PlaysOfBoards()), NameOf);
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(EveryBoard); // a program whose puzzles have no boards

} // namespace
