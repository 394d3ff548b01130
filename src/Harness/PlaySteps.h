#pragma once
#include "Harness/Play.h"

#include <functional>
#include <string>

// With these macros, each layer adds steps and conditions for plays. They are in source files of src/Harness/<Layer>.

// Defines a step and the ways to write it. A word in capitals stands for any word, X... for one or more words, and [X] at the end
// can be left out. All other words are written as they are. The body is called only if the step is written in one of these ways.
//
//     PLAY_STEP("service", "delay SECONDS | fail NAME [CODE] | mend") { ... words.Number(1) ... }
#define PLAY_STEP(name, ...) ENGINE_PLAY_HOOK(void, AddStep(name, "" __VA_ARGS__, &ENGINE_PLAY_BODY), ENGINE_PLAY_PARAMETERS)

// Defines a condition for "expect", "until" and "repeat until". If it isn't met, "found" can say what was found instead.
//
//     PLAY_CONDITION("coins", "NUMBER") { found = std::to_string(Coins()); return found == words.at(0); }
#define PLAY_CONDITION(name, ...)                                                                         \
    ENGINE_PLAY_HOOK(bool, AddCondition(name, "" __VA_ARGS__, &ENGINE_PLAY_BODY), ENGINE_PLAY_PARAMETERS, \
                     [[maybe_unused]] std::string& found)

// Defines what "settle" waits for. Return a few words about what isn't finished yet, or an empty text.
//
//     PLAY_BUSY { return IsOpening() ? "a board opens" : ""; }
#define PLAY_BUSY ENGINE_PLAY_HOOK(std::string, AddBusy(&ENGINE_PLAY_BODY))

// Defines why a press is ignored, for example because a move isn't over. Return a few words, or an empty text. "hit" is null if
// the press has hit nothing. If a play fails, it names the last such press.
//
//     PLAY_IGNORES_PRESS { return IsPuzzleBusy() ? "the board was busy" : ""; }
#define PLAY_IGNORES_PRESS \
    ENGINE_PLAY_HOOK(std::string, AddIgnoring(&ENGINE_PLAY_BODY), [[maybe_unused]] const ::Engine::Object* hit)

// Defines what stays the same when the app ends, because it belongs to the device or to outside services. Return a function that
// restores it in the next world.
//
//     PLAY_KEEPS { return [size = Screen::Current().Size()] { Screen::Current().SetSize(size); }; }
#define PLAY_KEEPS ENGINE_PLAY_HOOK(std::function<void()>, AddKept(&ENGINE_PLAY_BODY))

// Defines where plays look first for a path that doesn't begin at a root. Return null if there is no such place now.
//
//     PLAY_LOOKS_FIRST_ON { return OpenBoard(); }
#define PLAY_LOOKS_FIRST_ON ENGINE_PLAY_HOOK(Ref<Object>, LookFirstOn(&ENGINE_PLAY_BODY))

#define ENGINE_PLAY_BODY ENGINE_JOIN(PlayHook, __LINE__)
#define ENGINE_PLAY_PARAMETERS [[maybe_unused]] ::Engine::Play &play, [[maybe_unused]] const ::Engine::Play::Words &words
#define ENGINE_PLAY_HOOK(Result, add, ...)                                                          \
    static Result ENGINE_PLAY_BODY(__VA_ARGS__);                                                    \
    [[maybe_unused]] static const bool ENGINE_JOIN(sPlayHook, __LINE__) = ::Engine::PlaySteps::add; \
    static Result ENGINE_PLAY_BODY(__VA_ARGS__)

namespace Engine {
struct RoutineRun;
}

namespace Engine::PlaySteps {

using Step = void (*)(Play& play, const Play::Words& words);
using Condition = bool (*)(Play& play, const Play::Words& words, std::string& found);
bool AddStep(const std::string& name, const std::string& forms, Step step);
bool AddCondition(const std::string& name, const std::string& forms, Condition condition);
bool AddBusy(std::string (*busy)());
bool AddIgnoring(std::string (*why)(const Object* hit));
bool AddKept(std::function<void()> (*keep)());
bool LookFirstOn(Ref<Object> (*place)());
bool IsSoon(const RoutineRun& run); // the end of its wait: "settle" waits for it

struct Miswritten {}; // a step or condition can throw it. The failure then shows how it is written

} // namespace Engine::PlaySteps
