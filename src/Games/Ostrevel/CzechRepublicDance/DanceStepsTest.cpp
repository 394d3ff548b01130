#include "DanceGame.h"
#include "Harness/Games/PuzzleSteps.h"

namespace Games {

// Dances until the tutorial or the present wave is over. Like a person, it needs a moment for each move.
PLAY_STEP("dance") {
    Ref<DanceGame> game = World::Current().FindComponent<DanceGame>();
    auto isDancing = [&] { return game->IsSolved() || game->IsDancing(); };
    play.Until(isDancing, "the dance to begin");
    for (bool practises = game->IsTutorialRunning(); game->IsDancing() && game->IsTutorialRunning() == practises; play.Frame()) {
        const DanceMove wanted = game->Wanted();
        if (wanted == DanceMove::None)
            continue;
        play.Wait(0.15);
        play.Press(Vec2{0, -1});
        if (wanted == DanceMove::Hold) {
            play.Wait(0.3);
            play.Until([&] { return game->Wanted() != DanceMove::Hold; }, "the bar to pass");
        }
        play.Release();
    }
}

} // namespace Games
