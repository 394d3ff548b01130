#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

struct CountdownOptions {
    float before = 0, each = 1, between = 0; // seconds: before the first word, of each word, and from one to the next
    std::vector<Ref<Object>> with = {};      // objects that are shown during the countdown
    std::vector<std::string> words = {"3", "2", "1"};
    Ref<SoundClip> sound = {}; // played with each word
};

// Counts down before an action game begins. When it ends, also by a skip or a reset, the label is empty. It may be null.
Routine ShowCountdown(Ref<Label> label, CountdownOptions options = {});

} // namespace Games
