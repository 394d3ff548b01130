#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

struct CountdownOptions {
    float before = 0, each = 1, between = 0; // seconds: before the first word, of each word, and from one to the next
    std::vector<Ref<Object>> with = {};      // what is shown for as long as it counts
    std::vector<std::string> words = {"3", "2", "1"};
    Ref<SoundClip> sound = {}; // with each word
};

// The count before an action game begins. However it ends, by a skip or a reset too, it leaves the label empty.
Routine ShowCountdown(Ref<Label> label, CountdownOptions options = {});

} // namespace Games
