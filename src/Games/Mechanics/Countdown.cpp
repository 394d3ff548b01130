/*
 * Shows words one after another on a label, and leaves the hiding to a guard that runs however the
 * coroutine ends.
 */
#include "Games/Mechanics/Countdown.h"

namespace Games {

Routine ShowCountdown(Ref<Label> label, CountdownOptions options) {
    auto show = [&](bool shown) {
        SetText(label, "");
        ShowAll(options.with, shown);
    };
    AtTheEnd hide([&] { show(false); });
    show(true);
    if (label)
        label->SetEnabled(true); // a file may have switched it off
    // The gap comes before a word, not after it: with before 2, each 1 and between 0.5, three
    // words take 2 + 3 + 1 = 6 seconds.
    float gap = options.before;
    for (const std::string& word : options.words) {
        if (gap > 0)
            co_await Seconds(gap);
        SetText(label, word);
        Puzzle::PlaySound(options.sound);
        co_await Seconds(options.each);
        SetText(label, "");
        gap = options.between;
    }
}

} // namespace Games
