/*
 * Opens a clue on a press of its card and closes it on a press of the layer. Both ways go through
 * Toggle, which hands ClueCard the present fields each time. The IsOut checks keep a second
 * ShowPopup from closing the clue and a second HidePopup from opening it.
 */
#include "Games/Mechanics/CluePopup.h"

namespace Games {

COMPONENT(CluePopup, ShowPopup, HidePopup, ExitPopup)

void LayeredClue::ShowPopup() {
    if (!mClue.IsOut())
        Toggle();
}

void LayeredClue::HidePopup() {
    if (mClue.IsOut())
        Toggle();
}

// The dark layer has only a collider, so its presses are looked for here.
void LayeredClue::Frame() {
    const Pointer& pointer = Pointer::Current();
    if (!pointer.WasPressed())
        return;
    Ref<Object> pressed = pointer.Under(pointer.Screen());
    // A press in mid-move may get this far too, but ClueCard refuses to toggle then.
    if (!M_BlackLayer || (pressed && pressed->IsBelow(M_BlackLayer)))
        HidePopup();
}

void LayeredClue::Toggle() {
    mClue.Toggle(Game(), {.card = Owner(),
                          .popup = Popup(),
                          .sound = OpenSound(),
                          .layer = M_BlackLayer,
                          .hidesWhileOpen = Buttons::Both,
                          .stopsSceneInput = StopsSceneInput(),
                          .cardStays = true,
                          .layerComes = LayerComes(),
                          .seconds = 0.6f,
                          .place = OriginalPos,
                          .scale = normalscale});
}

} // namespace Games
