#pragma once
#include "Games/Mechanics/ClueCard.h"

namespace Games {

// A component for a card. A tap on the card opens a popup over a dark layer, and a tap on this layer closes it.
class LayeredClue : public Piece<Puzzle>, public PointerDownHandler {
public:
    float FIELD(normalscale, 1);     // the scale of the open popup
    Vec2 FIELD(OriginalPos);         // the place of the open popup, in its parent's units
    Ref<Object> FIELD(M_BlackLayer); // if there is none, any tap closes the popup

    void ShowPopup();
    void HidePopup();
    void ExitPopup() { mClue.PutAway(); } // closes the popup at once
    bool IsOut() const { return mClue.IsOut(); }

protected:
    void OnPointerDown(PointerEvent&) override { ShowPopup(); }

private:
    virtual Ref<Object> Popup() const = 0;
    virtual Ref<SoundClip> OpenSound() const = 0;
    virtual ClueCard::Layer LayerComes() const { return ClueCard::Layer::WhenOpen; }
    virtual bool StopsSceneInput() const { return false; } // whether the scene takes no input while it grows

    void Frame() override;
    void Toggle();

    ClueCard mClue;
};

// The usual one, whose popup and sound are fields.
class CluePopup : public LayeredClue {
public:
    Ref<Object> FIELD(PopUPGameObject);
    Ref<SoundClip> FIELD(m_PageOpenSound);

private:
    Ref<Object> Popup() const override { return PopUPGameObject; }
    Ref<SoundClip> OpenSound() const override { return m_PageOpenSound; }
};

} // namespace Games
