#include "Chapter/Story/Texts/AddressedLocalization.h"
#include "Harness/Play.h"

#include <fstream>

namespace Storyflow {

// Writes the table of translations for the present chapter.
PLAY_STEP("export", "FILE") {
    Ref<AddressedLocalization> texts = World::Current().FindComponent<AddressedLocalization>();
    if (!texts)
        FailPlay("no chapter is in play");
    if (!(std::ofstream(words[0]) << texts->GetCSVData() << std::flush))
        FailPlay("the table can't be written");
}

} // namespace Storyflow
