#pragma once
#include "Engine/Core/Assets/Asset.h"

#include <map>

namespace Engine {

// Sets how loud each group of sounds is. Each snapshot has a name, and lists groups with their volumes:
// { "Snapshot": {}, "uiOnly": { "Music": 0, "Sound": 0 } }. Groups that it doesn't list have the full volume.
class SoundMixer : public DataAsset {
public:
    std::map<std::string, std::map<std::string, float>> FIELD(_Snapshots);

    bool Apply(const std::string& snapshot, double seconds) const; // false if there is no snapshot with this name
};

} // namespace Engine
