/*
 * Adds a play step that aims and casts at a given place, or reels the fish in by watching the
 * tension, with taps on the game's own buttons.
 */
#include "WangarattaFishing.h"

#include "Harness/PlaySteps.h"

namespace Quarrow::Puzzles::Wangaratta_FishMinigame {

// Stops both aims at a place in the lake.
static void Cast(Play& play, const Puzzle& game, Vec2 place) {
    for (auto [name, wanted] : {std::pair("Across", place.x), {"Down", place.y}}) {
        Ref<Slider> aim = Play::Find(name)->Get<Slider>();
        play.Until([&] { return game.TakesInput() && std::abs(aim->_Value - wanted) < 0.15f; }, "the aim", 20);
        play.Tap("Cast");
    }
}

// Keeps the tension off both ends until the fish is there.
static void Reel(Play& play, const Puzzle& game) {
    Ref<Slider> tension = Play::Find("Tension")->Get<Slider>();
    float before = tension->_Value;
    auto reel = [&] {
        const float now = tension->_Value, way = now - std::exchange(before, now);
        // In safety a left tap raises the tension by 0.3 but turns the drift downwards, so it is
        // made just while the tension isn't falling. The values 6 and 3 leave room to the catch
        // limits of 7.5 and 2.
        if (game.TakesInput() && now > 6 && way >= 0)
            play.Tap("Reeling/Left");
        else if (game.TakesInput() && now < 3 && way <= 0)
            play.Tap("Reeling/Right");
        return game.IsSolved();
    };
    play.Until(reel, "the fish", 60);
}

PLAY_STEP("fishing", "cast X,Y | reel") {
    Ref<Puzzle> game = Play::Find("Board")->Get<Puzzle>();
    if (words.at(0) == "cast")
        Cast(play, *game, words.Point(1));
    else
        Reel(play, *game);
}

} // namespace Quarrow::Puzzles::Wangaratta_FishMinigame
