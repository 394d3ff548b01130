// A door that has come off. The player drags it back into its frame; let go elsewhere, it falls back, and a mere tap shakes it.
#include "App/Sound/OptionalSound.h"
#include "Chapter/Scene/GameScene.h"
#include "Parts.h"

namespace Quarrow::DQ::Dragdoor {

class Dragdoor : public TapOrDrag {
public:
    // Where the door falls into its frame. Content gives both coordinates with the opposite sign.
    Vec2 FIELD(m_MinDoorDropPosition);
    Vec2 FIELD(m_MaxDoorDropPosition);
    Ref<SpriteRenderer> REQUIRED(m_DoorSprite); // while it is off, the door can't be moved
    Ref<GameScene> FIELD(m_GameScene);
    Ref<PolygonCollider> REQUIRED(m_collider); // off once the door hangs
    Ref<SoundClip> FIELD(m_audioClip);
    Ref<Flow::Block> FIELD(exeuteBlock);
    Ref<Flow::Block> FIELD(FallenDoorFeedback); // after a tap or a failed try
    std::vector<Ref<Object>> REQUIRED(m_ClampObjects);

private:
    void Started() override { mStartPosition = Place(); }
    void Pressed() override;
    void Tapped() override;
    bool Grip() override { return true; }
    bool Follows() const override { return m_DoorSprite->IsEnabled(); }
    Vec2 Limit(Vec2 place) const override { return ClampedBetween(place, m_ClampObjects); }
    void LetGo(bool forced) override;
    bool IsInFrame() const;

    Vec2 mStartPosition;
};

COMPONENT(Dragdoor)

void Dragdoor::Pressed() {
    TweensOf(Owner()).Finish(); // a shaking door would jump about in the hand
    PlaySoundIfSet(m_audioClip);
    if (m_GameScene)
        m_GameScene->CloseHitsAndFeedbackOnBackButtonClick();
}

void Dragdoor::Tapped() {
    Play(ShakePosition(Owner(), {0.25f, 0.2f}, 0.7f, {.aSecond = 10, .randomness = 0}));
    RunBlock(FallenDoorFeedback);
}

void Dragdoor::LetGo(bool forced) {
    if (forced)
        return;
    if (Follows() && IsInFrame()) {
        RunBlock(exeuteBlock);
        m_collider->SetEnabled(false);
    } else {
        PutOn(mStartPosition);
        RunBlock(FallenDoorFeedback);
    }
}

bool Dragdoor::IsInFrame() const {
    Vec2 place = -Place(), min = m_MinDoorDropPosition, max = m_MaxDoorDropPosition;
    return min.x < place.x && place.x < max.x && min.y < place.y && place.y < max.y;
}

} // namespace Quarrow::DQ::Dragdoor
