#pragma once
#include "Harness/Play.h"

// Each layer teaches plays what it knows, from a source file in its folder of the harness.

// A step, with the ways in which it is written. In those, what has capitals stands for any word, X... for one or more, and
// [X] at the end may be left out; all else stands for itself. Other words never reach the body.
//
//     PLAY_STEP("service", "delay SECONDS | fail NAME [CODE] | mend") { ... words.Number(1) ... }
#define PLAY_STEP(name, ...) ENGINE_PLAY_HOOK(void, AddStep(name, "" __VA_ARGS__, &ENGINE_PLAY_BODY), ENGINE_PLAY_PARAMETERS)

// What "expect", "until" and "repeat until" can ask. It may tell in "found" what there is instead.
//
//     PLAY_CONDITION("coins", "NUMBER") { found = std::to_string(Coins()); return found == words.at(0); }
#define PLAY_CONDITION(name, ...)                                                                         \
    ENGINE_PLAY_HOOK(bool, AddCondition(name, "" __VA_ARGS__, &ENGINE_PLAY_BODY), ENGINE_PLAY_PARAMETERS, \
                     [[maybe_unused]] std::string& found)

// What "settle" waits for: a few words on what is still going on, or none.
//
//     PLAY_BUSY { return IsOpening() ? "a board opens" : ""; }
#define PLAY_BUSY ENGINE_PLAY_HOOK(std::string, AddBusy(&ENGINE_PLAY_BODY))

// What belongs to the device or the outside world, and so outlasts the app: gives the call that hands it to the next world.
//
//     PLAY_KEEPS { return [size = Screen::Current().Size()] { Screen::Current().SetSize(size); }; }
#define PLAY_KEEPS ENGINE_PLAY_HOOK(std::function<void()>, AddKept(&ENGINE_PLAY_BODY))

#define ENGINE_PLAY_BODY ENGINE_JOIN(PlayHook, __LINE__)
#define ENGINE_PLAY_PARAMETERS [[maybe_unused]] ::Engine::Play &play, [[maybe_unused]] const ::Engine::Play::Words &words
#define ENGINE_PLAY_HOOK(Result, add, ...)                                                          \
    static Result ENGINE_PLAY_BODY(__VA_ARGS__);                                                    \
    [[maybe_unused]] static const bool ENGINE_JOIN(sPlayHook, __LINE__) = ::Engine::PlaySteps::add; \
    static Result ENGINE_PLAY_BODY(__VA_ARGS__)

namespace Engine::PlaySteps {

using Step = void (*)(Play& play, const Play::Words& words);
using Condition = bool (*)(Play& play, const Play::Words& words, std::string& found);
bool AddStep(const std::string& name, const std::string& forms, Step step);
bool AddCondition(const std::string& name, const std::string& forms, Condition condition);
bool AddBusy(std::string (*busy)());
bool AddKept(std::function<void()> (*keep)());

struct Miswritten {}; // thrown by a step or a condition: the failure tells how it is written

} // namespace Engine::PlaySteps
