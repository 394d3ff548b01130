#pragma once
#include <cstdint>
#include <deque>

struct sf_private_tag;

namespace Engine {

class SoundClip;

struct VoiceSettings {
    float volume, pitch, pan; // pan: -1 left, 1 right
};

// A clip on its way to the speakers. It is decoded piece by piece, some seconds ahead, so that neither a long clip nor a
// slow frame is heard.
class Voice {
public:
    Voice(const SoundClip& clip, double time, bool loop);
    ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    void Play(const VoiceSettings& settings); // in each frame in which it is to be heard
    void Pause();                             // until the next Play
    double Time() const;                      // in the clip
    bool HasEnded() const { return mEnded; }
    bool Loops() const { return mLoop; }

private:
    void Refill();
    void DecodePiece();

    sf_private_tag* mFile;
    int mChannels, mRate;
    int64_t mLength;         // in samples of each channel, like all that follow
    int64_t mPlayed;         // up to where the oldest piece in the queue begins
    std::deque<int> mPieces; // in the queue, by their length
    unsigned mSource = 0;
    bool mLoop, mDecoded = false, mEnded = false;
};

} // namespace Engine
