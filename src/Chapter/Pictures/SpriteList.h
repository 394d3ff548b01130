#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Puzzles::Common {

// Pictures that a puzzle asks for by tag; the two lists go by index.
class SpriteList : public Component {
public:
    std::vector<Ref<Sprite>> FIELD(spriteArray);
    std::vector<std::string> FIELD(tags);

    const std::vector<Ref<Sprite>>& sprites() const { return spriteArray; }
    Ref<Sprite> Sprites(const std::string& tag) const; // the first with that tag; none when it is unknown
};

} // namespace Quarrow::Puzzles::Common
