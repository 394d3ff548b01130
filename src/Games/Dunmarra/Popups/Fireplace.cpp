// A pile of skulls that a tap splits apart.
#include "App/Sound/OptionalSound.h"
#include "Chapter/Scene/GameScene.h"
#include "Parts.h"

namespace Quarrow::DQ::Popups::FirePlacePopup {

class SkullDrag : public Component {
public:
    Ref<Object> REQUIRED(m_TargetSkullPos); // a part of the pile, which takes the skull along
};

class SkullManager : public Component, public PointerDownHandler {
public:
    std::vector<Ref<SkullDrag>> FIELD(skulls);
    Ref<Object> REQUIRED(m_SkullParent); // the pile
    Vec2 FIELD(m_Scale);                 // the scale to which the pile grows
    Ref<Flow::Block> FIELD(exeuteBlock); // has to switch input on again
    Ref<SoundClip> FIELD(m_SkullSplit);

    void EnableUserInput() { SetInput(true); }
    void DisableUserInput() { SetInput(false); }

private:
    void Started() override {
        for (const Ref<SkullDrag>& skull : skulls)
            skull->m_TargetSkullPos->SetPosition(skull->Owner()->Position());
    }
    void OnPointerDown(PointerEvent&) override;
    static void SetInput(bool on) {
        if (Ref<GameScene> scene = GameScene::Instance())
            scene->SetUserInput(on);
    }
};

COMPONENT(SkullDrag)
COMPONENT(SkullManager, EnableUserInput, DisableUserInput)

void SkullManager::OnPointerDown(PointerEvent&) {
    PlaySoundIfSet(m_SkullSplit);
    DisableUserInput();
    auto follow = [this] {
        for (const Ref<SkullDrag>& skull : skulls)
            skull->Owner()->SetPosition(skull->m_TargetSkullPos->Position());
    };
    Play(ScaleTo(m_SkullParent, m_Scale, 0.4f, {.update = follow, .complete = [this] { RunBlock(exeuteBlock); }}));
}

} // namespace Quarrow::DQ::Popups::FirePlacePopup
