#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// A small card that grows into a readable clue when it is tapped. The next tap, or the device's back key, closes the clue.
class ClueCard {
public:
    enum class Stage { Away, Growing, Open, Shrinking };
    enum class Layer { AtOnce, WhenOpen, FadesIn }; // when it appears. FadesIn fades its picture to an alpha of 0.7

    struct Parts {
        Ref<Object> card, popup;   // the card may be null. Without a popup, a tap does nothing
        Ref<Object> start = {};    // from where the popup grows. If null, from the card, or else on its place
        Ref<Object> target = {};   // where it has its full size. If null, it moves to "place" and doesn't turn
        Ref<SoundClip> sound = {}; // when it opens
        Ref<Object> layer = {};    // lies behind the popup, to darken the board or to catch taps. Hidden when the popup shrinks
        Buttons hidesWhileOpen = Buttons::Close; // until the popup is closed
        Buttons hidesWhileGrowing = Buttons::Both;
        bool stopsSceneInput = false; // whether the scene takes no input while the popup grows
        bool cardStays = false;       // the card isn't hidden while the clue is open. Only its collider is disabled
        Layer layerComes = Layer::AtOnce;
        float seconds = 1; // each way
        Vec2 place = {};   // where the popup opens, in its parent's units
        float scale = 1;   // the scale of the open popup
    };

    Event<Stage> StageChanged;

    void Toggle(Puzzle* puzzle, Parts parts); // opens the clue, or closes the open one. Does nothing while it moves
    void PutAway();                           // closes it at once: for LayOut, Solved and Closed
    void Reset(const Parts& parts);           // also hides what content shows. The card gets the scale and angle of "start"
    bool IsOut() const { return mParts.has_value(); }

private:
    Routine Grow(Ref<Puzzle> puzzle, Parts parts);
    Routine Shrink(Ref<Puzzle> puzzle);
    TweenTicket Move(Ref<Puzzle> puzzle, bool opens);
    void ShowLayer(Ref<Puzzle> puzzle);

    std::optional<Parts> mParts; // the parts of the clue that is out
    RoutineTicket mMoving;
    TweenTicket mMove, mFade;
    Puzzle::Lock mHidden;
};

} // namespace Games
