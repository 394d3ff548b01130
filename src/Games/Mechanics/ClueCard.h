#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A small card that grows into a readable clue at a tap, and shrinks again at the next one or at the device's back key.
class ClueCard {
public:
    enum class Stage { Away, Growing, Open, Shrinking };
    enum class Layer { AtOnce, WhenOpen, FadesIn }; // how it comes; FadesIn takes its picture to an alpha of 0.7

    struct Parts {
        Ref<Object> card, popup;   // the card may be missing
        Ref<Object> start = {};    // where the popup is small: on the card, unless given
        Ref<Object> target = {};   // where it has its full size. Without one it goes to "place", and doesn't turn
        Ref<SoundClip> sound = {}; // as it opens
        Ref<Object> layer = {};    // behind the popup, dark or only for the taps beside it; it goes as the popup begins to shrink
        Buttons hidesWhileOpen = Buttons::Close; // until it is away again
        Buttons hidesWhileGrowing = Buttons::Both;
        bool stopsSceneInput = false; // while it grows
        bool cardStays = false;       // the card isn't hidden meanwhile; only its collider is off
        Layer layerComes = Layer::AtOnce;
        float seconds = 1;    // each way
        Vec2 place = {};      // in the popup's parent
        float scale = 1;      // of the open popup
        float smallScale = 0; // from which it grows
    };

    Event<Stage> StageChanged;

    void Toggle(Puzzle* puzzle, Parts parts); // whichever is open closes; nothing while one moves
    void PutAway();                           // at once: for a reset, a skip and a close
    void Reset(const Parts& parts);           // the same, open or not, and the card takes the scale and the angle of "start"
    bool IsOut() const { return mParts.has_value(); }

private:
    Routine Grow(Ref<Puzzle> puzzle);
    Routine Shrink(Ref<Puzzle> puzzle);
    TweenTicket Move(Ref<Puzzle> puzzle, bool opens);
    void ShowLayer(Ref<Puzzle> puzzle);

    std::optional<Parts> mParts; // of the clue that is out
    RoutineTicket mMoving;
    TweenTicket mMove, mFade;
    Puzzle::Lock mHidden;
};

} // namespace Games
