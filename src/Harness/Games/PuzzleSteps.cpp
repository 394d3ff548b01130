#include "Games/Base/Puzzle.h"
#include "Harness/PlaySteps.h"

PLAY_BUSY {
    Ref<Puzzle> puzzle = World::Current().FindComponent<Puzzle>();
    return puzzle && puzzle->IsRunning() && puzzle->IsBusy() ? "the puzzle is busy" : "";
}
