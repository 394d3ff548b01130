/*
 * Connects a video stream with the life of its object: opening creates the stream, each frame
 * passes the switches and shape to it and reads its state, and closing or disabling destroys it.
 * Normally libmpv keeps the time and mTime follows it. In a play the stream stays paused, and
 * mTime advances with the frame time and chooses the picture. Results are told through _Events
 * from BaseFrame, at most one a frame.
 */
#include "Engine/Video/VideoPlayer.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/UI/UIRect.h"
#include "Engine/Video/VideoStream.h"

#include <algorithm>
#include <cmath>

namespace Engine {

COMPONENT(VideoPlayer, Play, Pause, Close)

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

// ---- What others call ----

static Box BoxOf(const VideoPlayer& player) {
    Ref<UIRect> rect = player.Get<UIRect>();
    return rect ? rect->LocalBox() : Box{player._Size * -0.5f, player._Size * 0.5f};
}

void VideoPlayer::Open(const std::string& video, bool play) {
    Close();
    mOpened = video;
    mPaused = !play;
    mWanted = play;
    // Only files of the content and web addresses are allowed. libmpv would also open devices and all other files.
    std::string source = video;
    if (!video.starts_with("http://") && !video.starts_with("https://")) {
        auto file = Assets::Current().FindFile(video);
        if (!file) {
            LogError("{}: there is no video {}", Who(), video);
            mMissing = true;
            return;
        }
        source = std::filesystem::absolute(*file);
    }
    mStream = std::make_unique<VideoStream>(source, World::Current().IsPlayed());
}

void VideoPlayer::Play() {
    // Close leaves mOpened as it is, so the same video can be opened again from the start.
    if (mFinished)
        Open(mOpened);
    mPaused = false;
    mWanted = true;
}

void VideoPlayer::Close() {
    mStream.reset();
    mMissing = mStarted = mFinished = false;
    mTime = 0;
}

double VideoPlayer::Length() const { return mStream ? mStream->Length() : 0; }

void VideoPlayer::SetTime(double seconds) {
    mTime = std::clamp(seconds, 0.0, Length());
    if (mStream)
        mStream->Seek(mTime);
}

// ---- Life ----

void VideoPlayer::BaseEnabled() {
    if (!_Video.empty())
        Open(_Video);
}

void VideoPlayer::BaseDisabled() { Close(); }

void VideoPlayer::BaseAppFocus(bool focused) {
    if (mStream && !focused) // now, since there may be no more frames
        mStream->SetSwitches(true, _Mute, _Loop);
}

void VideoPlayer::BaseFrame() {
    // Open only notes a missing file, so this failure too arrives in a frame and not within the
    // call. The exchange makes sure that it is told once.
    if (std::exchange(mMissing, false))
        return Tell(VideoEvent::Failed, VideoError::CantOpen);
    if (!mStream || mFinished)
        return;
    bool played = World::Current().IsPlayed();
    mStream->SetSwitches(played || mPaused || !World::Current().HasFocus(), _Mute, _Loop);
    const Vec2 size = BoxOf(*this).Size();
    mStream->SetShape(Ratio(size.x, size.y)); // a screen of another shape may change its rectangle
    VideoStream::State state = mStream->Update();
    if (state >= VideoStream::State::CantOpen) {
        LogWarning("{}: the video {} can't be {}", Who(), mOpened, state == VideoStream::State::CantOpen ? "opened" : "played");
        // This comes before Tell, so a listener can open another video at once without having it
        // closed here.
        Close();
        return Tell(VideoEvent::Failed, state == VideoStream::State::CantOpen ? VideoError::CantOpen : VideoError::CantPlay);
    }
    if (state == VideoStream::State::Loading)
        return;
    double length = Length();
    if (!played) {
        mTime = mStream->Time();
    } else {
        // Until Started has been told, the time stands still, so however long the loading took,
        // the first picture is the one at 0.
        if (!mPaused && mStarted)
            mTime += World::Current().FrameTime();
        // With a length of 1, a time of 2.15 becomes 0.15, and so a loop never reaches the end
        // below.
        if (_Loop && length > 0)
            mTime = std::fmod(mTime, length);
        mStream->Show(mTime);
    }
    // Without mWanted the exchange isn't reached, so a video opened without playing stays
    // unstarted until Play. The return leaves Finished to a later frame.
    if (mWanted && !std::exchange(mStarted, true))
        return Tell(VideoEvent::Started);
    // A paused stream doesn't reach its end by itself, so in a play the clock decides.
    mFinished = state == VideoStream::State::Finished || (played && mTime >= length);
    if (mFinished)
        Tell(VideoEvent::Finished);
}

void VideoPlayer::Tell(VideoEvent event, VideoError error) { _Events.Raise(this, event, error); }

// ---- Drawing ----

void VideoPlayer::Draw(Painter& painter) const {
    if (const Texture* picture = mStream ? mStream->Picture() : nullptr)
        painter.DrawBox(Owner()->ToWorld(), BoxOf(*this), _Color, picture);
}

Box VideoPlayer::WorldBounds() const { return Owner()->ToWorld().BoxAround(BoxOf(*this)); }

} // namespace Engine
