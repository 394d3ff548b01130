#pragma once
#include "Flow/Block.h"
#include "Flow/Dialogue/Character.h"

namespace Flow {

enum class PortraitDisplay { Show, Hide };

// Brings a character onto the stage, changes it there, or takes it off.
class Portrait : public Command {
public:
    Ref<Character> FIELD(character);
    PortraitDisplay FIELD(display, PortraitDisplay::Show);
    Ref<Sprite> FIELD(portrait);
    std::string FIELD(position);
    FacingDirection FIELD(facing, FacingDirection::None);

private:
    void Act() override;
    bool EndsWithVisit() const override { return true; }
};

} // namespace Flow
