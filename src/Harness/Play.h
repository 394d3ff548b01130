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
// its own. Plays are written as text, one step a line (docs/plays.md), or in C++ with the functions below. What doesn't hold
// throws. PlaySteps.h tells how a layer adds steps of its own.
//
// It listens to the log: an error that no step expects is a problem.
class Play {
public:
    Play();
    ~Play();

    // ---- Text ----
    // What follows a step's name. Asking for a word that isn't there, or isn't of that kind, tells how the step is written.
    struct Words : std::vector<std::string> {
        using vector::vector;
        const std::string& at(size_t index) const;
        double Number(size_t index) const;
        Vec2 Point(size_t index) const; // "1.5,-2"
        Words Part(size_t from, size_t to = SIZE_MAX) const;
        std::string Joined(size_t from = 0) const;
    };
    void RunText(const std::string& text, int firstLine = 1); // a failure tells the line and the last taps
    void RunStep(const std::string& line);
    bool Holds(const std::string& condition); // what may follow "expect"

    // ---- Time ----
    void Frame(double seconds = 1 / 60.0);
    // Both count game time, and real time while that stands still.
    void Wait(double seconds);
    void Until(const std::function<bool()>& condition, const std::string& what, double limit = 60);
    void Settle(double limit = 60); // until nothing moves or is busy
    // Called before each frame, in the middle of steps too. It may throw Stop, which passes through all steps and leaves the
    // finger where it is.
    void BeforeEachFrame(std::function<void()> call) { mBeforeFrame = std::move(call); }
    struct Stop {};

    // ---- The app's life ----
    // After its end the world is a new and empty one at the same address, with the same folders, screen and wall clock:
    // loading the first scene starts the app again.
    void Quit();
    void Kill();                                       // the player's files stay just as they are at this moment
    void PrepareEachWorld(std::function<void()> call); // this one, and those after a Quit or Kill

    // ---- What there is ----
    // "Board/Slots/Slot2", "Slot2", "Slots/*[2]", "Card*[_Value=3]". Find throws when there is none.
    static Ref<Object> Find(std::string_view path);
    static Ref<Object> TryFind(std::string_view path);
    static void LookFirstIn(Ref<Object> object);                                    // for paths that don't begin at a root
    std::string FieldText(const std::string& path, const std::string& field) const; // "Lamp._Blinks", "_Code[0]"

    // ---- The pointer ----
    // It takes the real way. Pressing an object that can't be reached, or that something covers, throws.
    struct Place {
        // "Board/Hammer"; "Hammer@0,1", a point in its frame; "Letter@yours", a link of its text; "1.5,2", one in the main
        // camera's world; "960,540px", one on the screen with y up.
        Place(std::string text) : where(std::move(text)) {}
        Place(const char* text) : Place(std::string(text)) {}
        Place(Ref<Object> object) : where(object) {}
        Place(Vec2 world) : where(world) {}
        Vec2 OnScreen(bool isPressed) const; // an object that is pressed needs something to hit

        std::variant<std::string, Ref<Object>, Vec2> where;
    };
    void Tap(const Place& place);
    void Press(const Place& place);
    void MoveTo(const Place& place); // in small steps over several frames
    void MoveBy(Vec2 units);
    void Release();
    void Drag(const std::vector<Place>& way); // from the first to the last
    void Swipe(const Place& from, Vec2 units);
    void Turn(const Place& grip, float degrees, const Place& centre);
    void Back(); // the device's key

    // Each place where the finger was put down or moved to.
    struct Touched {
        Vec2 screen;
        Ref<Object> aimedAt;  // none for a plain point
        std::string hit = {}; // the path of what a press hit
        bool isPress = false, wasBlocked = false;
    };
    const std::vector<Touched>& Touches() const { return mTouches; }
    std::string LastTaps() const; // for the text of a failure

    // ---- What has happened ----
    // Each message and each sound counts for one expectation.
    bool TakeMessage(const std::string& text); // "15012 Columbus-toolboxpuzzle", or the key alone
    void ExpectMessage(const std::string& text);
    const std::vector<std::string>& MessagesLeft() const { return mMessages; }
    bool TakeSound(const std::string& part); // of its address; begun since the last press
    const std::vector<std::string>& SoundsLeft() const { return mSounds; }
    void PostText(const std::string& text);
    void ExpectError(std::string part); // earlier or later; it has to come

    // Errors that nobody expected, and expected ones that didn't come.
    std::vector<std::string> Problems() const;

private:
    void Listen();
    void ReplaceWorld();
    double TimedFrame();
    void PressAt(Vec2 screen, Ref<Object> aimedAt);
    void Slide(Vec2 screen, float pixelsPerFrame);

    std::vector<std::string> mMessages, mSounds, mErrors, mExpectedErrors;
    std::vector<Touched> mTouches;
    std::vector<std::function<void()>> mPreparations;
    std::function<void()> mBeforeFrame;
    LogListener mLog;
};

[[noreturn]] void FailPlay(const std::string& why);

} // namespace Engine

#include "Harness/PlaySteps.h"
