#pragma once
#include "Games/Mechanics/ClueCard.h"

namespace Games {

// On a card: a tap grows its popup over a dark layer, and a tap on that layer puts it away.
class CluePopup : public Piece<Puzzle>, public PointerDownHandler {
public:
    float FIELD(normalscale, 1); // of the open popup
    Vec2 FIELD(OriginalPos);     // its place
    Ref<Object> REQUIRED(M_BlackLayer);
    Ref<Object> REQUIRED(PopUPGameObject);
    Ref<SoundClip> FIELD(m_PageOpenSound);

    void ShowPopup();
    void HidePopup();
    void ExitPopup() { mClue.PutAway(); } // at once

protected:
    virtual bool StopsSceneInput() const { return false; } // while it grows

private:
    void OnPointerDown(PointerEvent&) override { ShowPopup(); }
    void Frame() override;
    void Toggle();

    ClueCard mClue;
};

} // namespace Games
