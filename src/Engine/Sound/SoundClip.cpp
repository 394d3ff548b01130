/*
 * Opens a sound file just to read its length and to refuse what can't be played, then closes it.
 * Whatever goes wrong, the caller gets a clip and not null; the log names the address and who
 * asked for it.
 */
#include "Engine/Sound/SoundClip.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/Component.h"

#include <sndfile.h>

namespace Engine {

static constexpr int cHighestRate = 768'000; // more than any studio uses

ASSET(SoundClip, &SoundClip::Load)

std::shared_ptr<Asset> SoundClip::Load(const std::string& address, const std::string& askedBy) {
    auto clip = std::make_shared<SoundClip>();
    auto path = Assets::Current().FindFile(address);
    if (!path) {
        LogError("There is no sound {}, asked for by {}", address, askedBy);
        return clip;
    }
    // libsndfile wants the format to be 0 before it opens a file for reading.
    SF_INFO info = {};
    SNDFILE* file = sf_open(path->c_str(), SFM_READ, &info);
    if (!file)
        LogError("{}, asked for by {}: {}", address, askedBy, sf_strerror(nullptr));
    else if (info.frames == 0 || info.frames == SF_COUNT_MAX) // which one depends on the version of libsndfile
        LogError("{}, asked for by {}: the sound breaks off", address, askedBy);
    else if (info.channels > 2)
        LogError("{}, asked for by {}: a sound has one channel or two, not {}", address, askedBy, info.channels);
    else if (info.samplerate > cHighestRate)
        LogError("{}, asked for by {}: {} samples a second are too many", address, askedBy, info.samplerate);
    else {
        // Set only after every check, so a refused sound keeps an empty path and the length 0.
        clip->mFile = *path;
        // 66150 frames at 44100 a second give 1.5 seconds; without the cast, the division would
        // give 1.
        clip->mLength = static_cast<double>(info.frames) / info.samplerate;
    }
    sf_close(file);
    return clip;
}

} // namespace Engine
