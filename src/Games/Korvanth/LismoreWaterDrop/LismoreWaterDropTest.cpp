#include "LismoreWaterDrop.h"

#include "Harness/PlaySteps.h"

namespace Quarrow::Puzzles::LismoreWaterdroppuzzle {

static float Across(const Ref<Component>& thing) { return thing->Owner()->BoardPosition().x; }

// Steers the bowl for one moment: under the next drop of the colour, and meanwhile clear of the others.
static void Steer(Play& play, const Ref<Plate>& bowl, int color) {
    std::vector<Ref<Droplet>> drops = bowl->Owner()->Board()->GetAllBelow<Droplet>();
    std::ranges::sort(drops, {}, [](const Ref<Droplet>& drop) { return drop->Owner()->BoardPosition().y; });
    const float here = Across(bowl);
    float goal = 0; // no spout is over the middle
    for (const Ref<Droplet>& drop : drops)
        if (float y = drop->Owner()->BoardPosition().y; drop->colorId == color && y > -2.3f && y < 0.5f) {
            goal = Across(drop);
            break;
        }
    const float step = MoveTowards(here, goal, 0.5f) - here;
    bool isFree = std::ranges::none_of(drops, [&](const Ref<Droplet>& drop) {
        float y = drop->Owner()->BoardPosition().y;
        return drop->colorId != color && y > -3.2f && y < -1.3f && std::abs(Across(drop) - here - step) < 1 &&
               std::abs(Across(drop) - here) >= 1;
    });
    const bool isPressed = Pointer::Current().IsPressed();
    if (std::abs(step) < 0.01f) { // it waits for the drop without a finger on it
        if (isPressed)
            play.Release();
        return play.Frame();
    }
    if (!isPressed)
        play.Press(bowl->Owner());
    if (isFree)
        play.MoveBy({step, 0});
    else
        play.Frame();
}

// The next drop on the way to the right pile.
static int Wanted(const Plate& bowl) {
    const std::vector<int>&pile = bowl.currentSequence, &right = bowl.winningSequence;
    bool isRight = std::ranges::equal(pile, right | std::views::take(pile.size()));
    return isRight && pile.size() < right.size() ? right[pile.size()] : cClear;
}

// Catches one drop of each of these colours, or what builds the pyramid.
PLAY_STEP("drops", "catch COLOR... | build") {
    Ref<Plate> bowl = Play::Find("Board")->GetBelow<Plate>();
    if (words.at(0) == "build")
        play.Until([&] { return (Steer(play, bowl, Wanted(*bowl)), bowl->Owner()->GetAbove<Puzzle>()->IsSolved()); },
                   "the pyramid", 120);
    else
        for (const std::string& color : words.Part(1)) {
            size_t before = bowl->currentSequence.size();
            play.Until([&] { return (Steer(play, bowl, std::stoi(color)), bowl->currentSequence.size() != before); }, "a drop");
        }
    if (Pointer::Current().IsPressed())
        play.Release();
}

} // namespace Quarrow::Puzzles::LismoreWaterdroppuzzle
