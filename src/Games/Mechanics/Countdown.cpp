#include "Games/Mechanics/Countdown.h"

namespace Games {

Routine ShowCountdown(Ref<Label> label, CountdownOptions options) {
    auto show = [&](bool shown) {
        if (label)
            label->_Text = "";
        ShowAll(options.with, shown);
    };
    std::shared_ptr<void> hideAtTheEnd(nullptr, [&](void*) { show(false); });
    show(true);
    float gap = options.before;
    for (const std::string& word : options.words) {
        if (gap > 0)
            co_await Seconds(gap);
        label->_Text = word;
        Puzzle::PlaySound(options.sound);
        co_await Seconds(options.each);
        label->_Text = "";
        gap = options.between;
    }
}

} // namespace Games
