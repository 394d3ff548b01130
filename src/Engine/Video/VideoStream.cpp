#include "Engine/Video/VideoStream.h"

#include <mpv/client.h>
#include <mpv/render.h>

#include <algorithm>
#include <cmath>
#include <thread>
#include <utility>

namespace Engine {

static constexpr int cHeight = 720;
static constexpr float cWidest = 4096;

VideoStream::VideoStream(const std::string& source, bool played)
    : mPlayer(mpv_create()), mPlayed(played), mFromWeb(source.starts_with("http")), mTexture([this] {
          if (mPlayed)
              SeekPicture(mShown);
          return mPixels;
      }) {
    const std::pair<const char*, const char*> options[] = {{"vo", "libmpv"},
                                                           {"ao", "pipewire,pulse,alsa"}, // SDL's breaks when two begin at once
                                                           {"pause", "yes"},
                                                           {"keep-open", played ? "yes" : "no"},
                                                           {"aid", played ? "no" : "auto"},
                                                           {"audio-fallback-to-null", "yes"},
                                                           {"cache-secs", "30"}, // by default, all of it comes at once
                                                           {"stream-lavf-o", "reconnect_delay_max=60"}, // outlasts a tunnel
                                                           {"tls-verify", "yes"},       // by default, any server may answer
                                                           {"access-references", "no"}, // a playlist could name any file
                                                           {"autoload-files", "no"},
                                                           {"load-scripts", "no"},
                                                           {"demuxer-lavf-o", "protocol_whitelist=none"}, // no file opens ports
                                                           {"ytdl", "no"}};
    for (auto [name, value] : options)
        if (mPlayer)
            mpv_set_option_string(mPlayer, name, value);
    mpv_render_param kind[] = {{MPV_RENDER_PARAM_API_TYPE, const_cast<char*>(MPV_RENDER_API_TYPE_SW)}, {}};
    if (!mPlayer || mpv_initialize(mPlayer) < 0 || mpv_render_context_create(&mRenderer, mPlayer, kind) < 0) {
        mState = State::CantPlay;
        return;
    }
    mpv_render_context_set_update_callback(
        mRenderer, [](void* player) { mpv_wakeup(static_cast<mpv_handle*>(player)); }, mPlayer);
    for (auto [name, value] : {std::pair("time-pos", &mTime), std::pair("duration", &mLength)})
        mpv_observe_property(mPlayer, reinterpret_cast<uint64_t>(value), name, MPV_FORMAT_DOUBLE);
    Command({"loadfile", source.c_str()});
}

// On the web this can take long, as where nobody answers the search for the host's name. So only the end of the app waits for it.
VideoStream::~VideoStream() {
    auto end = [renderer = mRenderer, player = mPlayer] {
        mpv_render_context_free(renderer);
        mpv_terminate_destroy(player);
    };
    static std::vector<std::jthread> sEnds;
    if (mFromWeb)
        sEnds.emplace_back(end);
    else
        end();
}

// ---- Commands ----

void VideoStream::Command(std::vector<const char*> words) {
    words.push_back(nullptr);
    if (mRenderer)
        mpv_command_async(mPlayer, 0, words.data());
}

void VideoStream::SetSwitches(bool pause, bool mute, bool loop) {
    std::array switches{pause, mute, loop};
    if (std::exchange(mSwitches, switches) == switches)
        return;
    for (auto [name, on] : {std::pair("pause", pause), std::pair("mute", mute), std::pair("loop-file", loop)})
        Command({"set", name, on ? "yes" : "no"});
}

void VideoStream::Seek(double time) {
    mBusy = true;
    mTime = time; // the end may come before libmpv reports it, and would seem to be a lost connection
    Command({"seek", std::to_string(time).c_str(), "absolute+exact"});
}

void VideoStream::SetShape(float shape) {
    int width = static_cast<int>(std::clamp(cHeight * std::abs(shape), 1.0f, cWidest));
    if (std::exchange(mWidth, width) == width || !mPixels)
        return;
    DrawPicture();
    mTexture.Changed();
}

void VideoStream::Show(double time) {
    if (std::exchange(mShown, time) != time)
        mTexture.Changed();
}

void VideoStream::SeekPicture(double time) {
    double rate = 25, slack = 0.001;
    mpv_get_property(mPlayer, "container-fps", MPV_FORMAT_DOUBLE, &rate);
    // A seek finds the next picture that begins after a time. The one that is visible at this time has begun earlier, so seek to
    // an earlier time.
    Seek(std::max(std::min(time, mLength - 2 * slack) - 1 / rate + slack, 0.0));
    Wait();
}

// ---- State ----

VideoStream::State VideoStream::Update() {
    if (mPlayed && mState == State::Loading)
        Wait();
    while (mRenderer) {
        const mpv_event* event = mpv_wait_event(mPlayer, 0);
        if (event->event_id == MPV_EVENT_NONE)
            break;
        Take(*event);
    }
    if (TakePicture())
        mTexture.Changed();
    return mState;
}

// Waits until the video is ready, at most ten seconds.
void VideoStream::Wait() {
    for (int tries = 0; mBusy && tries < 1000; tries++) {
        Take(*mpv_wait_event(mPlayer, 0.01));
        TakePicture();
    }
}

void VideoStream::Take(const mpv_event& event) {
    if (event.event_id == MPV_EVENT_PROPERTY_CHANGE) {
        auto* property = static_cast<mpv_event_property*>(event.data);
        if (property->format == MPV_FORMAT_DOUBLE)
            *reinterpret_cast<double*>(event.reply_userdata) = *static_cast<double*>(property->data);
    } else if (event.event_id == MPV_EVENT_PLAYBACK_RESTART) {
        mBusy = false;
        mState = State::Ready;
    } else if (event.event_id == MPV_EVENT_END_FILE) {
        auto* end = static_cast<mpv_event_end_file*>(event.data);
        mBusy = false;
        bool isLost = mFromWeb && mTime < mLength - 5; // libmpv takes a lost connection for the end
        bool isOver = end->reason != MPV_END_FILE_REASON_ERROR && !isLost;
        mState = isOver ? State::Finished : end->error == MPV_ERROR_LOADING_FAILED ? State::CantOpen : State::CantPlay;
    }
}

bool VideoStream::TakePicture() {
    if (!mRenderer || !(mpv_render_context_update(mRenderer) & MPV_RENDER_UPDATE_FRAME))
        return false;
    DrawPicture();
    return true;
}

void VideoStream::DrawPicture() {
    if (!mPixels || mPixels->width != mWidth)
        mPixels = std::make_shared<Pixels>(mWidth, cHeight);
    int size[] = {mWidth, cHeight}, wait = 0;
    size_t row = static_cast<size_t>(mWidth) * sizeof(uint32_t);
    char format[] = "rgb0";
    mpv_render_param how[] = {{MPV_RENDER_PARAM_SW_SIZE, size},
                              {MPV_RENDER_PARAM_SW_FORMAT, format},
                              {MPV_RENDER_PARAM_SW_STRIDE, &row},
                              {MPV_RENDER_PARAM_SW_POINTER, mPixels->colors.data()},
                              {MPV_RENDER_PARAM_BLOCK_FOR_TARGET_TIME, &wait},
                              {}};
    mpv_render_context_render(mRenderer, how);
    for (uint32_t& color : mPixels->colors)
        color |= 0xff000000;
}

} // namespace Engine
