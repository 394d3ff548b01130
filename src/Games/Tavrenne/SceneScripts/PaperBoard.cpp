// A close-up with notes that the player may push about. The last one that was touched lies on top.
#include "App/Base/Singleton.h"
#include "App/Sound/OptionalSound.h"
#include "Chapter/HUD/Hints/HintSystem.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::kh2::KH2_CH6_SC2_PP5_Board_Popup {

class BoardPopupManager : public SceneSingleton<BoardPopupManager> {
public:
    Ref<SoundClip> FIELD(PaperSelectClip);
    Ref<Object> FIELD(MaxBound);      // the upper right corner of the area in which the notes stay
    Ref<Object> FIELD(MinBound);      // the lower left corner of this area
    int FIELD(SpriteSortingOrder, 5); // the order of the note that was touched last
};

class PaperPieces : public TapOrDrag {
public:
    Ref<SpriteRenderer> FIELD(m_SpriteRenderer); // the one on its own object, unless it is given
    Ref<Drawable> FIELD(TextMeshRenderer);
    std::vector<Ref<Object>> FIELD(BoundPoints); // points of the note that have to stay inside

private:
    void Started() override {
        if (!m_SpriteRenderer)
            m_SpriteRenderer = Get<SpriteRenderer>();
    }
    void Pressed() override;
    void Tapped() override {}
    bool Grip() override { return true; }
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool) override {}
};

COMPONENT(BoardPopupManager)
COMPONENT(PaperPieces)

void PaperPieces::Pressed() {
    if (Ref<HintSystem> hints = HintSystem::Instance())
        hints->HideHint();
    Ref<BoardPopupManager> board = BoardPopupManager::Instance();
    PlaySoundIfSet(board->PaperSelectClip);
    m_SpriteRenderer->_Order = ++board->SpriteSortingOrder;
    SetOrder(TextMeshRenderer, ++board->SpriteSortingOrder);
}

Vec2 PaperPieces::Limit(Vec2 place) const {
    Ref<BoardPopupManager> board = BoardPopupManager::Instance();
    for (const Ref<Object>& point : BoundPoints) {
        Vec2 reach = PlaceOf(point) - Place();
        place = Clamped(place + reach, {PlaceOf(board->MinBound), PlaceOf(board->MaxBound)}) - reach;
    }
    return place;
}

} // namespace com::quarrow::kh2::KH2_CH6_SC2_PP5_Board_Popup
