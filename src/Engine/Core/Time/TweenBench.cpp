/*
 * Measures how many milliseconds one world step of 1/60 s takes while 10000 endless back-and-forth
 * moves run, each on its own coin.
 */
#include "Harness/Bench.h"

using namespace Engine;

namespace {

class Mover : public Component {};
COMPONENT(Mover)

BENCH("tweens_10000", "ms/frame") {
    Ref<Object> board = Object::Create("Board");
    Ref<Mover> mover = board->Add<Mover>();
    for (int i = 0; i < 10000; i++)
        mover->Play(LocalMoveTo(Object::Create("Coin", board), {5, 5}, 10, {.loops = -1, .loop = Loop::BackAndForth}));
    return MillisecondsOf([&] { world.Step(1 / 60.0); });
}

} // namespace
