/*
 * Measures how many posts a second the message bus delivers when ten components observe the same
 * key and types.
 */
#include "Harness/Bench.h"

using namespace Engine;

namespace {

class Listener : public Component {
public:
    void Enabled() override { Observe(1, &Listener::Hear); }

private:
    void Hear(const std::string& id) { mHeard += id.size(); }
    size_t mHeard = 0;
};
COMPONENT(Listener)

BENCH("messages_per_second", "messages/s") { // each heard by ten
    Ref<Object> object = Object::Create("Listeners");
    for (int i = 0; i < 10; i++)
        object->Add<Listener>();
    // 1000 posts in m milliseconds are 1000 * 1000 / m a second: 2 ms give 500000.
    return 1000 * 1000 / MillisecondsOf([] {
               for (int i = 0; i < 1000; i++)
                   Post(1, "Columbus-toolboxpuzzle");
           });
}

} // namespace
