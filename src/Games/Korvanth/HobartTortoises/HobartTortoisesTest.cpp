/*
 * Plays the tortoise puzzle by foresight and checks its merging by direct calls. For the play
 * step, WorthHolding copies the tortoises in play into swimmers, moves those straight ahead in
 * small steps and returns a holding time or nothing; the step then presses the pond for that long
 * and looks again. The test skips the swimming: it reports collisions to the handler itself and
 * compares the places of those that remain.
 */
#include "HobartTortoises.h"

#include "Harness/EngineTest.h"

namespace Quarrow::Puzzles::Hobart_TortoisePuzzle {

struct Swimmer {
    Vec2 place, speed;
};

// How far they are from each other and from the middle.
static float Spread(const std::vector<Swimmer>& swimmers) {
    // Ordered pairs are summed, so each distance counts twice and each way to the middle once per
    // swimmer. Two swimmers 1 from the middle on opposite sides give 4 + 4 = 8. Only sums over the
    // same swimmers are compared, so these weights do no harm.
    float sum = 0;
    for (const Swimmer& one : swimmers)
        for (const Swimmer& other : swimmers)
            sum += one.place.Length() + Distance(one.place, other.place);
    return sum;
}

// For how long to hold the pond now: until two touch, or for a moment that brings them together.
static std::optional<float> WorthHolding(const TortoiseHandler& pond) {
    static constexpr float cStep = 0.05f, cMoment = 0.6f; // seconds
    // Both limits are drawn in a little, so that a predicted touch is a real overlap and a swimmer
    // counts as leaving just before the edge.
    const float reach = 2 * pond.tortoises[0]->Get<CircleCollider>()->Radius() - 0.1f, rim = pond.radious - 0.15f;
    std::vector<Swimmer> swimmers;
    for (const Ref<Tortoise>& tortoise : pond.tortoises | std::views::filter(&Tortoise::IsInPlay))
        swimmers.push_back(
            {tortoise->Owner()->LocalPosition(), Vec2{0, tortoise->moveSpeed}.Turned(tortoise->Owner()->LocalAngle())});
    auto isLeaving = [&](const Swimmer& one) { return one.place.Length() > rim && one.place.Dot(one.speed) > 0; };
    auto touches = [&](const Swimmer& one) {
        // Each swimmer finds itself at distance 0, so a touch takes a count of at least two.
        return std::ranges::count_if(swimmers, [&](const Swimmer& other) { return Distance(one.place, other.place) < reach; }) >
               1;
    };
    const float before = Spread(swimmers);
    std::optional<float> after; // that moment
    for (float time = 0; time < 4; time += cStep) {
        // The forecast ends where a swimmer leaves. The short hold is then worth it only if it
        // shrinks the spread by more than a tenth and ends well before that: from 10 to 8.9 with
        // an exit at 0.9 s gives 0.6, but an exit at 0.8 s gives nothing.
        if (std::ranges::any_of(swimmers, isLeaving))
            return after && *after < before * 0.9f && time > cMoment + 0.25f ? std::optional(cMoment) : std::nullopt;
        if (std::ranges::any_of(swimmers, touches))
            return time;
        if (!after && time >= cMoment)
            after = Spread(swimmers);
        for (Swimmer& each : swimmers)
            each.place += each.speed * cStep;
    }
    return {};
}

// Holds the pond whenever that helps, until one is left in each level.
PLAY_STEP("tortoises", "merge") {
    Ref<TortoiseHandler> pond = Play::Find("Board")->Get<TortoiseHandler>();
    auto hold = [&] {
        // A time of 0 is still a value, so tortoises that overlap already get a short press too.
        if (std::optional<float> time = pond->TakesInput() ? WorthHolding(*pond) : std::nullopt) {
            play.Press("Court");
            play.Wait(*time + 0.05);
            play.Release();
        }
        return pond->IsSolved();
    };
    play.Until(hold, "one tortoise", 120);
}

class HobartTortoisesTest : public EngineTest {};

// This also holds where one group's tortoise would take the place of another's.
TEST_F(HobartTortoisesTest, EachGroupBecomesOneWhereItsFirstWas) {
    play.RunText("puzzle Hobart-TortoisePuzzle with level 3 maxLevel 3\nuntil running");
    Ref<TortoiseHandler> pond = Play::Find("Board")->Get<TortoiseHandler>();
    std::vector<Vec2> places;
    for (const Ref<Tortoise>& tortoise : pond->tortoises)
        places.push_back(tortoise->Owner()->LocalPosition());
    auto left = [&] {
        std::vector<Vec2> left;
        for (const Ref<Tortoise>& tortoise : pond->tortoises | std::views::filter(&Tortoise::IsInPlay))
            left.push_back(tortoise->Owner()->LocalPosition());
        return left;
    };
    pond->OnTortoisesCollided(1, 2);
    pond->OnTortoisesCollided(0, 3);
    pond->OnEntityTriggerEntered();
    // The remaining ones come in the order of pond->tortoises, so the place of group 1 and 2 is
    // expected before that of group 0 and 3.
    EXPECT_EQ(left(), (std::vector{places[1], places[0]}));
    EXPECT_FALSE(pond->IsSolved());

    play.RunText("tap Reset\nsettle");
    pond->OnTortoisesCollided(0, 1);
    pond->OnTortoisesCollided(2, 3);
    pond->OnTortoisesCollided(1, 2); // joins both groups
    pond->OnEntityTriggerEntered();
    // The places were noted before the reset, so this also needs the reset to bring the tortoises
    // back to them.
    EXPECT_EQ(left(), std::vector{places[0]});
    EXPECT_TRUE(pond->IsSolved());
}

} // namespace Quarrow::Puzzles::Hobart_TortoisePuzzle
