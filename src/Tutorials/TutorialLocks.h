#pragma once
#include "App/Base/Namespaces.h"

namespace Tutorials {
using namespace Quarrow;

// What a tutorial takes out of the player's reach, and gives back.
class TutorialLocks {
public:
    void Switch(Ref<Object> object, bool state); // a thing in the scene
    void FreeScene();                            // all things that are switched off, and the inventory

    void UpdateHudButtonState(bool live); // for hints, stars and settings
    void SetPuzzleButtons(bool helps, bool store);
    void SetAllInventorySlotsClickState(bool live);
    void SetInventoryItemClickState(int index, bool live);
    void SetScrolling(bool live); // of the inventory. When it is locked, it shows its top

private:
    std::vector<Ref<Object>> mSwitchedOff;
};

} // namespace Tutorials
