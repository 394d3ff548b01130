#include "Engine/Data/Record.h"
#include "Harness/Bench.h"

#include <fmt/format.h>

using namespace Engine;

namespace {
struct View {
    std::map<std::string, std::array<int, 6>> FIELD(things);
};
struct Save {
    std::map<std::string, View> FIELD(views);
};
} // namespace

// The text of a large chapter's save. It is written whenever the player takes something, so it mustn't last for several frames.
BENCH("save_4000_things", "ms") {
    Save save;
    for (int i = 0; i < 4000; i++)
        save.views[fmt::format("Chapter/House/View{}", i / 100)].things[fmt::format("Chapter/House/View{}/Thing{}", i / 100, i)];
    return MillisecondsOf([&] { ToJson(save, TypeNames::Embedded); });
}
