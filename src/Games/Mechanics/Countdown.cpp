#include "Games/Mechanics/Countdown.h"

namespace Games {

Routine ShowCountdown(Ref<Label> label, CountdownOptions options) {
    auto write = [&](const std::string& word) { SetText(label, word); };
    auto show = [&](bool shown) {
        write("");
        ShowAll(options.with, shown);
    };
    AtTheEnd hide([&] { show(false); });
    show(true);
    if (label)
        label->SetEnabled(true); // a file may have switched it off
    float gap = options.before;
    for (const std::string& word : options.words) {
        if (gap > 0)
            co_await Seconds(gap);
        write(word);
        Puzzle::PlaySound(options.sound);
        co_await Seconds(options.each);
        write("");
        gap = options.between;
    }
}

} // namespace Games
