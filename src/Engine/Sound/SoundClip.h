#pragma once
#include "Engine/Core/Assets/Asset.h"

namespace Engine {

// A sound file (wav, ogg, flac, mp3), mono or stereo. It is decoded while it plays, so a long one costs no wait and no
// memory. One that is missing or can't be read is logged once, and is silence without a length.
class SoundClip : public Asset {
public:
    static std::shared_ptr<Asset> Load(const std::string& address, const std::string& askedBy);

    double Length() const { return mLength; } // seconds
    const std::string& File() const { return mFile; }

private:
    std::string mFile;
    double mLength = 0;
};

} // namespace Engine
