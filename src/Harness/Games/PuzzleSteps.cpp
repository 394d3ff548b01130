#include "Harness/Games/PuzzleSteps.h"

#include "Flow/Block.h"
#include "Flow/Dialogue/MenuDialog.h"
#include "Flow/Dialogue/SayDialog.h"
#include "Games/Base/Puzzle.h"

namespace Games {

static bool IsPuzzleBusy() {
    Ref<Puzzle> puzzle = World::Current().FindComponent<Puzzle>();
    return puzzle && puzzle->IsRunning() && puzzle->IsBusy();
}

PLAY_BUSY { return IsPuzzleBusy() ? "the puzzle is busy" : ""; }
PLAY_IGNORES_PRESS { return IsPuzzleBusy() ? "the board was busy" : ""; }

// The board is open, and neither paused nor solved. False if the puzzle can't be played with its data.
PLAY_CONDITION("running") {
    Ref<Puzzle> puzzle = World::Current().FindComponent<Puzzle>();
    return puzzle && puzzle->IsRunning();
}

// ---- A board that talks ----

namespace {

// Remembers the two dialogs, because they are needed in each frame, and searching the whole world is slow.
struct Dialogs {
    Ref<Flow::SayDialog> say;
    Ref<Flow::MenuDialog> menu;

    static const Dialogs& OfTheScene() {
        Dialogs& known = World::Current().Part<Dialogs>();
        if (!known.say)
            known = {Flow::SayDialog::GetSayDialog(), Flow::MenuDialog::GetMenuDialog()};
        return known;
    }
    bool ShowsALine() const { return say && say->IsActive(); }
    bool OffersAChoice() const { return menu && menu->HasOptions(); }
};

} // namespace

bool IsTalking() { return Dialogs::OfTheScene().ShowsALine() || Dialogs::OfTheScene().OffersAChoice(); }

void TapTheTalk(Engine::Play& play) {
    const Dialogs& dialogs = Dialogs::OfTheScene();
    play.Tap(dialogs.OffersAChoice() ? dialogs.menu->buttons.front()->Owner() : dialogs.say->Owner());
}

// Taps through everything that is said, until the story and the board are at rest or a choice is offered.
PLAY_STEP("listen") {
    int quietFrames = 0; // because something new often starts one or two frames later
    auto isOver = [&] {
        if (Dialogs::OfTheScene().OffersAChoice())
            return Dialogs::OfTheScene().menu->TakesTaps();
        if (IsTalking())
            TapTheTalk(play);
        bool goesOn = IsTalking() || IsPuzzleBusy() ||
                      std::ranges::any_of(World::Current().FindComponents<Flow::Block>(), &Flow::Block::IsExecuting);
        quietFrames = goesOn ? 0 : quietFrames + 1;
        return quietFrames > 3;
    };
    play.Until(isOver, "the talk to end");
}

} // namespace Games
