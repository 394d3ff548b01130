#pragma once
#include "Engine/Drawing/Texture.h"

#include <array>
#include <string>

struct mpv_event;
struct mpv_handle;
struct mpv_render_context;

namespace Engine {

// A video in libmpv, which plays the pictures and the sound by itself. In a play (see World::IsPlayed) it is paused instead, and
// Show chooses the picture.
class VideoStream {
public:
    VideoStream(const std::string& source, bool played);
    ~VideoStream();
    VideoStream(const VideoStream&) = delete;
    VideoStream& operator=(const VideoStream&) = delete;

    enum class State { Loading, Ready, Finished, CantOpen, CantPlay };
    State Update(); // call it in each frame
    // The width of the pictures divided by their height. If the video has another shape, the rest is black.
    void SetShape(float shape);
    void SetSwitches(bool pause, bool mute, bool loop);
    void Seek(double time);

    double Time() const { return mTime; }
    double Length() const { return mLength; }
    const Texture* Picture() const { return mPixels ? &mTexture : nullptr; } // null until the first picture is there
    void Show(double time);                                                  // in plays: the picture that is drawn next

private:
    void Command(std::vector<const char*> words);
    void Wait();
    void Take(const mpv_event& event);
    void SeekPicture(double time);
    bool TakePicture();
    void DrawPicture();

    mpv_handle* mPlayer;
    mpv_render_context* mRenderer = nullptr;
    const bool mPlayed, mFromWeb;
    int mWidth = 1;    // the width of its pictures
    bool mBusy = true; // whether it is loading or seeking
    State mState = State::Loading;
    std::array<bool, 3> mSwitches{true, false, false};
    double mTime = 0, mLength = 0, mShown = 0;
    std::shared_ptr<Pixels> mPixels;
    Texture mTexture;
};

} // namespace Engine
