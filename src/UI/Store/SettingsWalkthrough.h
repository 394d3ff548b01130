#pragma once
#include "App/Base/SharedValues.h"

namespace Quarrow::Common {

// The panel that offers the walkthrough of the chapter in play. It is paid for once, when it first starts.
class SettingsWalkthrough : public Component {
public:
    Ref<Label> OPTIONAL(minigameStarCount); // the wallet's
    Ref<Label> OPTIONAL(reqStarCount);
    Ref<Button> REQUIRED(wakthroughButton);
    IntegerReference FIELD(consumeStarPopupScreenId);
    Color FIELD(colorGreen, {1, 1, 1}); // the colour of a price that the player can pay
    Color FIELD(colorRed, {1, 111 / 255.f, 111 / 255.f});

    void UpdateStarCount();
    void OnChapterWalkthroughButtonClicked();
    static std::string GetLocalizedUrl(const std::string& urlStringId); // "[12]", or the link itself

private:
    void Enabled() override;
    void Started() override;
    void EnableButtonClickAfterDelay();

    bool mIsTakingStars = false;
};

} // namespace Quarrow::Common
