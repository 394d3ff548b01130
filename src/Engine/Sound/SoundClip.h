#pragma once
#include "Engine/Core/Assets/Asset.h"

namespace Engine {

// A sound file (wav, ogg, flac, mp3), mono or stereo. It is decoded while it plays, so a long sound needs no more time to load
// and no more memory. If the file is missing or can't be read, this is logged once, and the clip is silent and has the length 0.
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
