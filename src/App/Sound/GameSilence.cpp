/*
 * Remembers in each world which components cover the game, and switches the sound snapshot to
 * match.
 */
#include "App/Sound/GameSilence.h"

#include "App/Sound/VelloSoundManager.h"

#include <set>

namespace Quarrow::App {

namespace {
struct Covers : std::set<const Component*> {};
} // namespace

void SilenceGame(const Component* cover) {
    World::Current().Part<Covers>().insert(cover);
    VelloSoundManager::ApplySnapShot("uiOnly");
}

void EndSilence(const Component* cover) {
    // A cover that isn't in the set erases nothing and so changes no snapshot.
    if (Covers& covers = World::Current().Part<Covers>(); covers.erase(cover) && covers.empty())
        VelloSoundManager::ApplySnapShot("Snapshot");
}

} // namespace Quarrow::App
