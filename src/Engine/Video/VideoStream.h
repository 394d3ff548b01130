#pragma once
#include "Engine/Drawing/Texture.h"

#include <array>
#include <string>

struct mpv_event;
struct mpv_handle;
struct mpv_render_context;

namespace Engine {

// A video in libmpv, which plays it and its sound by itself. For a play (see World::IsPlayed) it stands still instead, and
// shows the moments that are asked for.
class VideoStream {
public:
    // Its pictures have the shape that is asked for (width by height), with black beside the video where it has another.
    VideoStream(const std::string& source, float shape, bool played);
    ~VideoStream();
    VideoStream(const VideoStream&) = delete;
    VideoStream& operator=(const VideoStream&) = delete;

    enum class State { Loading, Ready, Finished, CantOpen, CantPlay };
    State Update(); // takes in what has happened
    void SetSwitches(bool pause, bool mute, bool loop);
    void Seek(double time);

    double Time() const { return mTime; }
    double Length() const { return mLength; }
    const Texture* Picture() const { return mPixels ? &mTexture : nullptr; } // null before the first
    void Show(double time);                                                  // for a play: when the picture is next drawn

private:
    void Command(std::vector<const char*> words);
    void Wait();
    void Take(const mpv_event& event);
    void SeekPicture(double time);
    bool TakePicture();

    mpv_handle* mPlayer;
    mpv_render_context* mRenderer = nullptr;
    const bool mPlayed;
    const int mWidth;  // of its pictures
    bool mBusy = true; // loading or seeking
    State mState = State::Loading;
    std::array<bool, 3> mSwitches{true, false, false};
    double mTime = 0, mLength = 0, mShown = 0;
    std::shared_ptr<Pixels> mPixels;
    Texture mTexture;
};

} // namespace Engine
