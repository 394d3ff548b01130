#pragma once
#include "Engine/Drawing/Sprite.h"
#include "Engine/Sound/SoundClip.h"
#include "Flow/Localizable.h"

namespace Flow {

using namespace Engine;
class SayDialog;

enum class FacingDirection { None, Left, Right };

// Somebody who speaks.
class Character : public Component, public Localizable {
public:
    std::string FIELD(nameText); // the name that the player reads
    Color FIELD(nameColor);
    std::vector<Ref<Sprite>> FIELD(portraits);
    FacingDirection FIELD(portraitsFace, FacingDirection::None); // the way they are drawn
    Ref<SayDialog> FIELD(setSayDialog);                          // a dialog of its own
    std::string FIELD(description);

    // How it stands on the stage now.
    struct PortraitState {
        Ref<Sprite> portrait;
        Ref<Object> image, position;
        FacingDirection facing = FacingDirection::None;
    };
    PortraitState mState;

    std::string GetStandardText() const override { return nameText; }
    void SetStandardText(const std::string& text) override { nameText = text; }
    std::string GetDescription() const override { return description; }
    std::string GetStringId() const override { return "CHARACTER." + Owner()->Name(); }
};

} // namespace Flow
