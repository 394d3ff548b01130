#pragma once
#include "Engine/Drawing/Drawable.h"

namespace Engine {

class VideoStream;

enum class VideoEvent { Started, Finished, Failed };
enum class VideoError { None, CantOpen, CantPlay };

// Plays a video in a box around its object. When it becomes inactive, it closes the video.
class VideoPlayer : public Drawable {
public:
    VideoPlayer();
    ~VideoPlayer() override;

    std::string FIELD(_Video); // it begins each time when the component becomes active
    bool FIELD(_Loop, false);
    bool FIELD(_Mute, false);
    Vec2 FIELD(_Size, {19.2f, 10.8f}); // the size of the box, in units. With a UIRect it fills that
    Event<Ref<VideoPlayer>, VideoEvent, VideoError> FIELD(_Events);

    // Opens a file of the content, such as "videos/intro.mp4", or an address, "https://...". _Events tells later if that worked.
    void Open(const std::string& video, bool play = true);
    void Play(); // after the end, it starts from the beginning
    void Pause() { mPaused = true; }
    void Close();

    bool IsOpen() const { return mStream != nullptr; }
    bool IsPlaying() const { return IsOpen() && !mPaused && !mFinished; }
    double Time() const { return mTime; } // in seconds
    double Length() const;                // 0 until it is known
    void SetTime(double seconds);

    void Draw(Painter& painter) const override;
    Box WorldBounds() const override;

private:
    void BaseEnabled() override;
    void BaseDisabled() override;
    void BaseFrame() override;
    void BaseAppFocus(bool focused) override;
    void Tell(VideoEvent event, VideoError error = VideoError::None);

    std::unique_ptr<VideoStream> mStream;
    std::string mOpened;
    bool mMissing = false, mPaused = false, mStarted = false, mFinished = false;
    bool mWanted = false; // it has been told to play, even if it was paused again while it loaded
    double mTime = 0;
};

} // namespace Engine
