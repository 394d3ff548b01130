#pragma once
#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"

#include <functional>
#include <span>
#include <string>
#include <variant>
#include <vector>

namespace Engine {

// Plays the app the way a tester would: through objects and their fields, messages and the real input path, on a clock of
// its own. Plays are written as text, one step a line, or in C++ with the functions below. What doesn't hold throws.
//
// It listens to the log: an error that no step expects is a problem.
class Play {
public:
    Play();
    ~Play();

    void RunText(const std::string& text);
    void RunStep(const std::string& line);

    void Frame(double seconds = 1 / 60.0) { World::Current().Step(seconds); }
    void Wait(double seconds);
    void Until(const std::function<bool()>& condition, const std::string& what, double limit = 60); // game time
    Ref<Object> Find(std::string_view path) const;                                                  // throws when there is none

    // ---- The pointer ----
    // It takes the real way: a tap on a piece that something covers hits the cover. An object that can't be reached throws.
    class Place {
    public:
        // "Board/Hammer"; "1.5,2", a point in the main camera's world; "960,540px", one on the screen with y up.
        Place(std::string text) : mWhere(std::move(text)) {}
        Place(const char* text) : Place(std::string(text)) {}
        Place(Ref<Object> object) : mWhere(object) {}
        Place(Vec2 world) : mWhere(world) {}
        Vec2 OnScreen(bool isPressed) const; // an object that is pressed needs something to hit

    private:
        std::variant<std::string, Ref<Object>, Vec2> mWhere;
    };
    void Tap(const Place& place);
    void Press(const Place& place);
    void MoveTo(const Place& place); // in small steps over several frames
    void Release();
    void Drag(const std::vector<Place>& way); // from the first to the last
    void Back();                              // the device's key

    std::string FieldText(const std::string& path, const std::string& field) const; // "Lamp._Blinks"
    // Each message counts for one expectation.
    void ExpectMessage(const std::string& text); // "15012 Columbus-toolboxpuzzle"
    void PostText(const std::string& text);
    void ExpectError(std::string part); // earlier or later; it has to come

    // Errors that nobody expected, and expected ones that didn't come.
    std::vector<std::string> Problems() const;

    // A step of plays. Parts of the engine and the app add their own with PLAY_STEP.
    using Words = std::vector<std::string>;
    using Step = std::function<void(Play& play, const Words& words)>;
    static bool AddStep(const std::string& name, Step step);

private:
    std::vector<std::string> mMessages, mErrors, mExpectedErrors;
    LogListener mLog;
};

[[noreturn]] void FailPlay(const std::string& why);

// PLAY_STEP("wait") { play.Wait(std::stod(words.at(0))); }
#define PLAY_STEP(name)                                                                                     \
    static void ENGINE_JOIN(PlayStep, __LINE__)(::Engine::Play & play, const ::Engine::Play::Words& words); \
    [[maybe_unused]] static const bool ENGINE_JOIN(sStep, __LINE__) =                                       \
        ::Engine::Play::AddStep(name, &ENGINE_JOIN(PlayStep, __LINE__));                                    \
    static void ENGINE_JOIN(PlayStep, __LINE__)([[maybe_unused]] ::Engine::Play & play,                     \
                                                [[maybe_unused]] const ::Engine::Play::Words& words)

} // namespace Engine
