/*
 * Measures the time of a frame in which 10000 routines wait in endless half-second loops; the 34
 * steps taken while adding them spread their due times over the frames.
 */
#include "Harness/Bench.h"

using namespace Engine;

namespace {

class Waiter : public Component {
public:
    void Created() override { Start(Blink()); }

private:
    Routine Blink() {
        for (;;)
            co_await Seconds(0.5);
    }
};
COMPONENT(Waiter)

BENCH("routines_10000_waiting", "ms/frame") {
    Ref<Object> object = Object::Create("Waiters");
    for (int i = 0; i < 10000; i++) {
        object->Add<Waiter>();
        if (i % 300 == 0)
            world.Step(1 / 60.0); // so that some are due in each frame
    }
    return MillisecondsOf([&] { world.Step(1 / 60.0); });
}

} // namespace
