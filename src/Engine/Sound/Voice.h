#pragma once
#include <cstdint>
#include <deque>
#include <optional>

struct sf_private_tag;

namespace Engine {

class SoundClip;

struct VoiceSettings {
    float volume, pitch;
    std::optional<float> pan; // -1 left, 1 right. Without it, each channel is as loud as in the file
    bool operator==(const VoiceSettings&) const = default;
};

// Plays one clip on the sound card. The clip is decoded piece by piece, some seconds in advance, so that the sound isn't
// interrupted by a slow frame.
class Voice {
public:
    Voice(const SoundClip& clip, double time, bool loop);
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void Play(const VoiceSettings& settings); // call it in each frame as long as the sound plays
    void Silence();
    double Time() const; // how many seconds of the clip have been played
    bool HasEnded() const { return mEnded; }
    bool Loops() const { return mLoop; }

private:
    void Refill();
    void DecodePiece();

    sf_private_tag* mFile;
    int mChannels, mRate;
    int64_t mLength;         // the length in samples of each channel, like all numbers below
    int64_t mPlayed;         // where the oldest piece in the queue begins
    std::deque<int> mPieces; // the lengths of the pieces in the queue
    unsigned mSource = 0;
    bool mLoop, mDecoded = false, mEnded = false;
};

// Lets a voice fade out before it is deleted, because a sound that breaks off clicks.
struct VoiceFade {
    void operator()(Voice* voice) const;
};

} // namespace Engine
