/*
 * Has the active stage show a character with its sprite, position and facing, or hide it; without
 * a stage or character it just logs an error.
 */
#include "Flow/Commands/Portrait.h"

#include "Engine/Base/Log.h"
#include "Flow/Dialogue/Stage.h"

namespace Flow {

COMPONENT(Portrait)

void Portrait::Act() {
    Ref<Stage> stage = Stage::GetActiveStage();
    if (!stage || !character)
        LogError("{}: there is no {}", Who(), stage ? "character" : "stage");
    else if (display == PortraitDisplay::Hide)
        stage->Hide(character);
    else
        stage->Show(character, portrait, position, facing);
}

} // namespace Flow
