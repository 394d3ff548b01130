#pragma once
#include "Engine/Core/Assets/Asset.h"

#include <map>

namespace Engine {

// How loud each group of sounds is, in named snapshots: { "Snapshot": {}, "uiOnly": { "Music": 0, "Sound": 0 } }. A group
// that a snapshot doesn't name is at full volume in it.
class SoundMixer : public DataAsset {
public:
    std::map<std::string, std::map<std::string, float>> FIELD(_Snapshots);

    bool Apply(const std::string& snapshot, double seconds) const; // false when there is none of that name
};

} // namespace Engine
