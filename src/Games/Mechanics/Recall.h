#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>

namespace Games {

// A sequence that the board shows, and that the player has to repeat. It keeps both.
class Recall {
public:
    void Ask(std::vector<int> sequence) {
        mAsked = std::move(sequence);
        Forget();
    }
    void Forget() { mAnswer.clear(); } // clears the player's answer
    void Enter(int step) { mAnswer.push_back(step); }
    bool IsFull() const { return mAnswer.size() >= mAsked.size(); }
    bool IsRight() const { // true as long as no step is wrong, also while steps are missing
        return mAnswer.size() <= mAsked.size() && std::equal(mAnswer.begin(), mAnswer.end(), mAsked.begin());
    }
    const std::vector<int>& Asked() const { return mAsked; }
    int Next() const { return mAnswer.size() < mAsked.size() ? mAsked[mAnswer.size()] : -1; } // the next right step. -1: none

private:
    std::vector<int> mAsked, mAnswer;
};

// Lights several things, one after another. It calls light(2, true) to light the third, and light(2, false) when its seconds are
// over. Play the sequence, or append something first.
inline Sequence LightInTurn(const std::vector<float>& starts, float seconds,
                            const std::function<void(int number, bool lit)>& light) {
    Sequence show;
    for (int number = 0; float start : starts) {
        show.Insert(start, [light, number] { light(number, true); }).Insert(start + seconds, [light, number] {
            light(number, false);
        });
        number++;
    }
    return show;
}

inline std::vector<float> EvenStarts(size_t count, float first, float step) {
    std::vector<float> starts(count);
    std::ranges::generate(starts, [&first, step] { return std::exchange(first, first + step); });
    return starts;
}

} // namespace Games
