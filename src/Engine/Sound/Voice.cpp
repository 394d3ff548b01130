#include "Engine/Sound/Voice.h"

#include "Engine/Sound/SoundClip.h"

#include <AL/al.h>
#include <AL/alext.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <vector>

namespace Engine {

static constexpr double cPiece = 0.5; // seconds
static constexpr size_t cPieces = 8;

Voice::Voice(const SoundClip& clip, double time, bool loop) : mLoop(loop) {
    SF_INFO info = {};
    mFile = sf_open(clip.File().c_str(), SFM_READ, &info);
    mChannels = info.channels;
    mRate = std::max(1, info.samplerate);
    mLength = info.frames;
    mPlayed = std::clamp<int64_t>(std::llround(time * mRate), 0, mLength);
    if (!mFile || sf_seek(mFile, mPlayed, SEEK_SET) < 0) // the file was deleted, or is shorter than its header says
        mDecoded = true;
    alGenSources(1, &mSource);
    alSourcei(mSource, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(mSource, AL_ROLLOFF_FACTOR, 0);
}

Voice::~Voice() {
    alSourceStop(mSource);
    ALint queued = 0;
    alGetSourcei(mSource, AL_BUFFERS_QUEUED, &queued);
    std::vector<ALuint> buffers(static_cast<size_t>(queued));
    alSourceUnqueueBuffers(mSource, queued, buffers.data());
    alDeleteSources(1, &mSource);
    alDeleteBuffers(queued, buffers.data());
    sf_close(mFile);
}

void Voice::Play(const VoiceSettings& settings) {
    ALint state = 0;
    alGetSourcei(mSource, AL_SOURCE_STATE, &state); // before Refill: if it stops after that, its last piece would begin again
    Refill();
    alSourcef(mSource, AL_GAIN, settings.volume);
    alSourcef(mSource, AL_PITCH, settings.pitch);
    // A clip that isn't placed anywhere keeps its two channels as they are.
    float pan = settings.pan.value_or(0);
    alSourcei(mSource, AL_SOURCE_SPATIALIZE_SOFT, settings.pan ? AL_TRUE : AL_FALSE);
    alSource3f(mSource, AL_POSITION, pan, 0, -std::sqrt(1 - pan * pan));
    if (state == AL_PLAYING)
        return;
    mEnded = mDecoded && mPieces.empty();
    if (!mEnded)
        alSourcePlay(mSource);
}

void Voice::Silence() { alSourcef(mSource, AL_GAIN, 0); }

double Voice::Time() const {
    ALint offset = 0, state = 0;
    alGetSourcei(mSource, AL_SAMPLE_OFFSET, &offset);
    alGetSourcei(mSource, AL_SOURCE_STATE, &state);
    if (state == AL_STOPPED) // since the last update, it has played the whole queue
        offset = std::accumulate(mPieces.begin(), mPieces.end(), 0);
    int64_t samples = mPlayed + offset;
    return static_cast<double>(mLoop && mLength > 0 ? samples % mLength : samples) / mRate;
}

// Decodes one piece in each frame. That is fast enough to be in advance, and doesn't slow the frame down.
void Voice::Refill() {
    ALint done = 0;
    alGetSourcei(mSource, AL_BUFFERS_PROCESSED, &done);
    for (ALuint buffer = 0; done > 0; done--) {
        alSourceUnqueueBuffers(mSource, 1, &buffer);
        alDeleteBuffers(1, &buffer);
        mPlayed += mPieces.front();
        mPieces.pop_front();
    }
    if (mPieces.empty()) // at the start, one more: the next frame can be slow, as when a board's pictures are new
        DecodePiece();
    if (!mDecoded && mPieces.size() < cPieces)
        DecodePiece();
}

void Voice::DecodePiece() {
    int wanted = static_cast<int>(cPiece * mRate), got = 0;
    std::vector<float> samples(static_cast<size_t>(wanted) * 2);
    for (bool rewound = false; got < wanted && !mDecoded;) {
        auto read = static_cast<int>(sf_readf_float(mFile, samples.data() + got * mChannels, wanted - got));
        got += read;
        if (read == 0)
            mDecoded = !mLoop || rewound || sf_seek(mFile, 0, SEEK_SET) < 0;
        rewound = read == 0; // a short sound is rewound several times in one piece
    }
    if (got == 0)
        return;
    // A sound that goes on in its middle fades in, or it would click.
    int fade = mPlayed > 0 && mPieces.empty() ? std::min(got, mRate / 100) : 0;
    for (int i = 0; i < fade * mChannels; i++)
        samples[i] *= static_cast<float>(i / mChannels) / fade;
    // A mono buffer would always be placed in space, which costs it 40% of its volume even in the middle.
    for (int i = got - 1; mChannels == 1 && i >= 0; i--)
        samples[2 * i] = samples[2 * i + 1] = samples[i];
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO_FLOAT32, samples.data(), static_cast<ALsizei>(got * 2 * sizeof(float)), mRate);
    alSourceQueueBuffers(mSource, 1, &buffer);
    mPieces.push_back(got);
}

} // namespace Engine
