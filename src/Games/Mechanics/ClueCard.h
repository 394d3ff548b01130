#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A small card that grows into a readable clue at a tap, and shrinks again at the next one or at the device's back key. Reset and
// close are hidden while it moves.
class ClueCard {
public:
    struct Parts {
        Ref<Object> card, popup;
        Ref<Object> start, target; // where the popup is small, and where it has its full size
        Ref<SoundClip> sound = {};
        Ref<Object> catcher = {}; // of taps beside the popup; there while that is open
        Buttons hidesWhileOpen = Buttons::Close;
    };

    void Toggle(Puzzle* puzzle, Parts parts); // whichever is open closes
    void PutAway();                           // at once: for a reset, a skip and a close
    bool IsOut() const { return mParts.has_value(); }

private:
    Routine Move(Ref<Puzzle> puzzle, bool opens);
    void Show(bool open);

    std::optional<Parts> mParts;
    RoutineTicket mMoving;
    Puzzle::Lock mHidden;
};

} // namespace Games
