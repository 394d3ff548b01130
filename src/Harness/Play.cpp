/*
 * Moves the world on frame by frame, and records the messages, sounds and errors that come out of
 * it. All waiting goes through Frame, so the function set for each frame is called there too. A
 * world can be replaced in the middle of a play: the preparations, with Listen as the first, are
 * then called again for the new one. Messages and sounds are used up when a step takes them, while
 * errors are kept until Problems compares them with the expected ones.
 */
#include "Harness/Play.h"

#include "Engine/Core/Messages/Messages.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Sound/SoundClip.h"
#include "Engine/Sound/Sounds.h"
#include "Harness/ScratchFolder.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>
#include <set>

namespace Engine {

// The list is created at the first call, so AddBusy also works while static variables of other
// files are still being initialised.
static auto& BusySources() {
    static std::vector<std::string (*)()> sources;
    return sources;
}
static auto& Keepers() {
    static std::vector<std::function<void()> (*)()> keepers;
    return keepers;
}
// The new entry, a function pointer, converts to true, so the call can initialise a static
// variable.
bool PlaySteps::AddBusy(std::string (*busy)()) { return BusySources().emplace_back(busy); }
bool PlaySteps::AddKept(std::function<void()> (*keep)()) { return Keepers().emplace_back(keep); }

void FailPlay(const std::string& why) { throw std::runtime_error(why); }

// The listener is the last member, so the list of errors exists before it and outlives it.
Play::Play()
    : mLog([this](LogLevel level, const std::string& text) {
          if (level == LogLevel::Error)
              mErrors.push_back(text);
      }) {
    PrepareEachWorld([this] { Listen(); });
}

// Both taps hold a pointer to this play, so they mustn't outlive it.
Play::~Play() {
    Messages::Current().SetTap(nullptr);
    Sounds::Current().SetTap(nullptr);
}

void Play::Listen() {
    World::Current().SetPlayed();
    Messages::Current().SetTap([this](int key, const PayloadTypes& types, void* const* values) {
        // Gives "15012 Columbus-toolboxpuzzle" for the key 15012 with one value, which is the form
        // that TakeMessage compares.
        std::string text = std::to_string(key);
        for (size_t i = 0; i < types.size(); i++)
            text += " " + TextOf(values[i], *types[i]);
        mMessages.push_back(text);
    });
    Sounds::Current().SetTap([this](const SoundClip& clip) { mSounds.push_back(clip.Address()); });
}

// ---- Time ----

void Play::Frame(double seconds) {
    if (mBeforeFrame)
        mBeforeFrame();
    World::Current().Step(seconds);
}

// Runs one frame, and returns its seconds.
double Play::TimedFrame() {
    Frame();
    const World& world = World::Current();
    // While game time is stopped, its frames last 0 seconds, and a wait that added those up would
    // never end.
    return world.FrameTime() > 0 ? world.FrameTime() : world.UnscaledFrameTime();
}

void Play::Wait(double seconds) {
    // Many sixtieths of a second don't add up exactly. The small tolerance keeps a rounding error
    // from costing one more frame. A wait of 0 runs no frame at all.
    for (double waited = 0; waited < seconds - 1e-6;)
        waited += TimedFrame();
}

void Play::Until(const std::function<bool()>& condition, const std::string& what, double limit) {
    // The condition is checked before the first frame and before the limit, so one that already
    // holds costs no time, and one that comes true at the last moment still counts.
    for (double waited = 0; !condition(); waited += TimedFrame())
        if (waited > limit)
            FailPlay(fmt::format("waited {} s for {}", limit, what));
}

// Some of these functions search the whole world, which is slow. So the one that was busy last is called first.
static std::string WhatIsBusy() {
    for (auto& source : BusySources())
        if (std::string what = source(); !what.empty()) {
            std::swap(source, BusySources().front());
            return what;
        }
    return "";
}

void Play::Settle(double limit) {
    static constexpr int cQuietFrames = 3; // because something new often starts one or two frames later
    double waited = 0;
    for (int quiet = 0; quiet < cQuietFrames;) {
        waited += TimedFrame();
        std::string busy = WhatIsBusy();
        quiet = busy.empty() ? quiet + 1 : 0;
        // The limit is checked only in a busy frame. If the last busy frame is the fifth, this
        // returns after the eighth, even if the limit passes in between.
        if (!quiet && waited > limit)
            FailPlay(fmt::format("it hasn't settled after {} s: {}", limit, busy));
    }
}

// ---- The app's life ----

void Play::PrepareEachWorld(std::function<void()> call) {
    // The call comes first, because the function is empty once it has been moved into the list.
    call();
    mPreparations.push_back(std::move(call));
}

// A killed app calls no hooks, but a world can't end without them. So the files that they write are restored.
static void EndWorld(World& world) {
    // After a proper quit, the files that the hooks wrote are meant to stay, so nothing is
    // restored.
    if (world.HasQuit())
        return std::destroy_at(&world);
    namespace fs = std::filesystem;
    fs::path data = DataFolder::Current().PathOf("any").value().parent_path();
    ScratchFolder asItWas;
    // Copying a folder that doesn't exist would throw, and the app may not have saved anything
    // yet.
    fs::create_directories(data);
    fs::copy(data, asItWas.path, fs::copy_options::recursive);
    Messages::Current().SetTap(nullptr);
    std::destroy_at(&world);
    fs::remove_all(data);
    fs::copy(asItWas.path, data, fs::copy_options::recursive);
}

void Play::ReplaceWorld() {
    // A copy, because a preparation may add another one, which would invalidate a loop over the
    // member itself.
    std::vector<std::function<void()>> calls = mPreparations;
    // Each keeper runs while the old world still exists. The function it returns is called in the
    // new one, after the preparations.
    for (auto keep : Keepers())
        calls.push_back(keep());
    World& world = World::Current();
    EndWorld(world);
    // The new world is built at the same address, which is why pointers to the world stay valid.
    std::construct_at(&world);
    for (const auto& call : calls)
        call();
}

void Play::Quit() {
    World::Current().Quit();
    ReplaceWorld();
}

void Play::Kill() { ReplaceWorld(); }

// ---- What has happened ----

static bool Contains(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }

// "15020 false then 15011" needs both messages, the second one later. If one is missing, none of them is used up.
bool Play::TakeMessage(const std::string& text) {
    std::vector<std::vector<std::string>::iterator> found;
    for (auto part : std::views::split(text, std::string_view(" then "))) {
        std::string_view wanted(part.begin(), part.end());
        // Each part is searched for behind the match of the one before, so "7 then 7" needs two
        // messages. A part matches the whole message or just its key: "15012" also finds "15012
        // Columbus-toolboxpuzzle".
        found.push_back(std::find_if(found.empty() ? mMessages.begin() : found.back() + 1, mMessages.end(), [&](auto& message) {
            return message == wanted || message.substr(0, message.find(' ')) == wanted;
        }));
        if (found.back() == mMessages.end())
            return false;
    }
    // From the last to the first, because erasing from a vector invalidates the iterators behind
    // that place.
    for (auto message : found | std::views::reverse)
        mMessages.erase(message);
    return true;
}

bool Play::TakeSound(const std::string& part) {
    auto sound = std::ranges::find_if(mSounds, [&](const std::string& address) { return Contains(address, part); });
    if (sound == mSounds.end())
        return false;
    mSounds.erase(sound);
    return true;
}

void Play::ExpectMessage(const std::string& text) {
    if (!TakeMessage(text))
        FailPlay(fmt::format("the message {} wasn't posted; these were: {}", text, fmt::join(mMessages, ", ")));
}

void Play::ExpectError(std::string part) { mExpectedErrors.push_back(std::move(part)); }

std::vector<std::string> Play::Problems() const {
    static constexpr size_t cMostErrors = 3; // a mistake in a template is logged for each copy
    std::vector<std::string> problems;
    std::set<std::string> unexpected;
    for (const std::string& error : mErrors)
        if (std::ranges::none_of(mExpectedErrors, [&](const std::string& part) { return Contains(error, part); }))
            if (unexpected.insert(error).second && unexpected.size() <= cMostErrors)
                problems.push_back("unexpected error: " + error);
    if (unexpected.size() > cMostErrors)
        problems.back() += fmt::format("\n  and {} more; HEXMOOR_FULL_LOG=1 shows all", unexpected.size() - cMostErrors);
    // This has to follow the note above, which is added to the last problem in the list. One
    // logged error can fulfil several expectations.
    for (const std::string& part : mExpectedErrors)
        if (std::ranges::none_of(mErrors, [&](const std::string& error) { return Contains(error, part); }))
            problems.push_back("the expected error didn't come: " + part);
    return problems;
}

} // namespace Engine
