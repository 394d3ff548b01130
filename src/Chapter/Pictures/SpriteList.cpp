/*
 * Finds a picture by the position of its tag in a parallel list.
 */
#include "Chapter/Pictures/SpriteList.h"

#include <algorithm>

namespace Quarrow::Puzzles::Common {

COMPONENT(SpriteList)

Ref<Sprite> SpriteList::Sprites(const std::string& tag) const {
    size_t index = std::ranges::find(tags, tag) - tags.begin();
    // An unknown tag gives tags.size(), which fails this check.
    return index < std::min(tags.size(), spriteArray.size()) ? spriteArray[index] : nullptr;
}

} // namespace Quarrow::Puzzles::Common
