#include "Games/Base/Puzzle.h"

namespace Games {

// Tells content when its object is pressed and when it is let go, for example to show a button bigger meanwhile.
class PressEvents : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    Event<> FIELD(_Pressed);
    Event<> FIELD(_Released);

private:
    void OnPointerDown(PointerEvent&) override { _Pressed.Raise(); }
    void OnPointerUp(PointerEvent&) override { _Released.Raise(); }
};

COMPONENT(PressEvents)

} // namespace Games
