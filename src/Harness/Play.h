#pragma once
#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/World.h"

#include <functional>
#include <span>
#include <string>
#include <variant>
#include <vector>

namespace Engine {

// Plays the app as a tester would: it taps and drags, and checks objects, fields and messages. It has its own clock. A play is
// written as text with one step on each line (see docs/plays.md), or in C++ with the functions below. If something is wrong, they
// throw an exception. To add steps, see PlaySteps.h.
//
// If an error is logged that no step expects, it is one of the Problems.
class Play {
public:
    Play();
    ~Play();

    // ---- Text ----
    // The words after a step's name. If a word is missing or has the wrong type, the failure shows how the step is written.
    struct Words : std::vector<std::string> {
        using vector::vector;
        const std::string& at(size_t index) const;
        double Number(size_t index) const;
        Vec2 Point(size_t index) const; // "1.5,-2"
        Words Part(size_t from, size_t to = SIZE_MAX) const;
        std::string Joined(size_t from = 0) const;
    };
    void RunText(const std::string& text, int firstLine = 1); // a failure names the line and the last taps
    void RunStep(const std::string& line);
    bool Holds(const std::string& condition); // takes everything that can follow "expect"

    // ---- Time ----
    void Frame(double seconds = 1 / 60.0);
    // These count game time, or real time while the game time is stopped.
    void Wait(double seconds);
    void Until(const std::function<bool()>& condition, const std::string& what, double limit = 60);
    void Settle(double limit = 60); // until nothing moves or is busy
    // The function is called before each frame, also in the middle of a step. It can throw Stop to end all steps. The finger then
    // stays where it is.
    void BeforeEachFrame(std::function<void()> call) { mBeforeFrame = std::move(call); }
    struct Stop {};

    // ---- The app's life ----
    // After these, the world is new and empty, with the same folders, screen and clock. Pointers to the world stay valid. To
    // start the app again, load its first scene.
    void Quit();
    void Kill(); // the app can't save anything more
    // The function is called for this world, and for each one after a Quit or Kill.
    void PrepareEachWorld(std::function<void()> call);

    // ---- Objects ----
    // "Board/Slots/Slot2", "Slot2", "Slots/*[2]", "Card*[_Value=3]". Find throws an exception if there is none.
    static Ref<Object> Find(std::string_view path);
    static Ref<Object> TryFind(std::string_view path);
    std::string FieldText(const std::string& path, const std::string& field) const; // "Lamp._Blinks", "_Code[0]"

    // ---- The pointer ----
    // These work like real input. If an object that should be pressed is covered or off the screen, they throw an exception.
    struct Place {
        // "Board/Hammer" is an object, "Hammer@0,1" a point in its units, "Letter@yours" a link in its text, "1.5,2" a point in
        // the world, and "960,540px" a point on the screen, with y pointing up.
        Place(std::string text) : where(std::move(text)) {}
        Place(const char* text) : Place(std::string(text)) {}
        Place(Ref<Object> object) : where(object) {}
        Place(Vec2 world) : where(world) {}
        Vec2 OnScreen(bool isPressed) const; // an object that is to be pressed needs an uncovered point

        std::variant<std::string, Ref<Object>, Vec2> where;
    };
    void Tap(const Place& place);
    void Press(const Place& place);
    void MoveTo(const Place& place); // in small steps over several frames
    void MoveBy(Vec2 units);
    void Release();
    void Drag(const std::vector<Place>& way); // from the first place to the last
    void Swipe(const Place& from, Vec2 units);
    void Turn(const Place& grip, float degrees, const Place& centre);
    void Back(); // presses the device's back key

    // A place where the finger was put down or moved to.
    struct Touched {
        Vec2 screen;
        Ref<Object> aimedAt;  // null if it was a point
        std::string hit = {}; // the path of the object that a press hit
        bool isPress = false;
        bool wasBlocked = false;  // scene input was blocked
        std::string ignored = {}; // why the press was ignored, such as "the board was busy"
    };
    const std::vector<Touched>& Touches() const { return mTouches; }
    std::string LastTaps() const; // the text with which a failure describes the last taps

    // ---- What has happened ----
    // Each message and each sound fulfils only one expectation.
    bool TakeMessage(const std::string& text); // "15012 Columbus-toolboxpuzzle", or the key alone
    void ExpectMessage(const std::string& text);
    const std::vector<std::string>& MessagesLeft() const { return mMessages; }
    bool TakeSound(const std::string& part); // whether a sound with this in its address has started since the last press
    const std::vector<std::string>& SoundsLeft() const { return mSounds; }
    void ExpectError(std::string part); // the error has to be logged, before or after this call

    // Errors that weren't expected, and expected ones that weren't logged.
    std::vector<std::string> Problems() const;

private:
    void Listen();
    void ReplaceWorld();
    double TimedFrame();
    Vec2 Finger() const; // where it is on the screen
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
