// The steps about time, scenes, messages and operations.
#include "Engine/Animation/Animated.h"
#include "Engine/Base/Random.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Time/Scheduler.h"
#include "Engine/Core/Time/Tweens.h"
#include "Engine/Device/Device.h"
#include "Harness/PlayWords.h"

#include <fmt/ranges.h>

namespace Engine {

// ---- Time ----

PLAY_STEP("wait", "SECONDS") { play.Wait(words.Number(0)); }
// With "within 5", the number is the second word. Without words, Settle uses its own limit.
PLAY_STEP("settle", "| within SECONDS") {
    if (words.empty())
        play.Settle();
    else
        play.Settle(words.Number(1));
}

// "settle" doesn't wait for anything longer, which is a countdown or decoration.
static constexpr double cLongestMove = 10, cLongestDelay = 3;

// Tells whether a run is worth waiting for. At 10 seconds of world time, a run due at 12.5 is soon
// and one due at 14 isn't; an overdue one counts too. While the run stands or the time scale is 0,
// waiting wouldn't bring it closer.
bool PlaySteps::IsSoon(const RoutineRun& run) {
    return !run.Stands() && run.due - World::Current().Now() <= cLongestDelay && World::Current().TimeScale() > 0;
}

// The limit applies to a tween's total time, not to what is left of it: a tween of 12 seconds
// doesn't count even in its last second. The owner may be gone while its tween is still listed, so
// it is checked before it is named.
PLAY_BUSY {
    auto moves = [](const TweenRun& run) { return !run.IsPaused() && run.TotalTime() <= cLongestMove; };
    auto runs = World::Current().Part<Tweens>().Find(moves);
    return runs.empty() || World::Current().TimeScale() == 0
               ? ""
               : "a tween of " + (runs[0]->Owner() ? runs[0]->Owner()->Who() : "something gone");
}

// Only calls with a negative interval count. One with an interval of 0 or more is left out,
// however soon it is due.
PLAY_BUSY {
    for (const auto& run : Scheduler::Current().All())
        if (run->call && run->interval < 0 && PlaySteps::IsSoon(*run))
            return "a delayed call of " + run->owner->Who();
    return "";
}

// A clip that is inactive, held with its group or stopped by the time scale is left out, because
// "settle" would wait for it in vain.
PLAY_BUSY {
    for (const Ref<Animated>& animated : World::Current().FindComponents<Animated>())
        if (animated->IsActive() && animated->IsOnItsWay() && !animated->IsGroupHeld() && World::Current().TimeScale() > 0)
            return "a clip of " + animated->Who();
    return "";
}

// ---- Scenes and chance ----

PLAY_STEP("scene", "ADDRESS") {
    Content::Open(Device::Current().AppVersion());
    if (!World::Current().LoadScene(words[0]))
        FailPlay("the scene can't be loaded");
}

// The sign and the fraction are dropped, so -7 and 7.5 both give the seed 7.
PLAY_STEP("seed", "NUMBER") { Random::Seed(static_cast<uint64_t>(std::abs(words.Number(0)))); }

// ---- Messages, operations and sounds ----

namespace {

// Converts words to the values that a message or an operation takes.
struct Arguments {
    // Makes an empty value of the type and reads the word into it. A word that isn't valid JSON is
    // taken as a string, so texts need no quotes. For a string parameter the word is taken
    // literally even if it is JSON: 12 stays the text "12".
    void Add(const std::string& word, const ValueType& type) {
        Json json = Json::parse(word, nullptr, false);
        Reader reader("a play", uses);
        addresses.push_back(values.emplace_back(type.make()).get());
        type.read(addresses.back(), json.is_discarded() || &type == &TypeOf<std::string>() ? Json(word) : json, reader);
        reader.Finish();
        if (reader.Mistakes() > 0)
            FailPlay(fmt::format("{} is no {}", word, type.name));
    }

    // As the first member this is destroyed last, after the values that were read with it.
    std::vector<std::shared_ptr<Asset>> uses;
    // These own the values, and addresses points to them in the same order. So the Arguments have
    // to live until the message is posted or the operation has returned.
    std::vector<std::shared_ptr<void>> values;
    std::vector<void*> addresses;
};

} // namespace

// A message declares no parameters here, so the word itself decides: true is a bool, 3 an int and
// 3.0 a float. Anything else is a string, also null, a list or a word that can't be parsed.
static const ValueType& TypeOfWord(const std::string& word) {
    Json json = Json::parse(word, nullptr, false);
    return json.is_boolean()          ? TypeOf<bool>()
           : json.is_number_integer() ? TypeOf<int>()
           : json.is_number()         ? TypeOf<float>()
                                      : TypeOf<std::string>();
}

// The types and the addresses grow together, one of each for a word, so that each type describes
// the value at the same index. The key is a number and isn't among them.
PLAY_STEP("post", "KEY [VALUE...]") {
    PayloadTypes types;
    Arguments arguments;
    for (const std::string& word : words.Part(1))
        arguments.Add(word, *types.emplace_back(&TypeOfWord(word)));
    Messages::Current().Post(static_cast<int>(words.Number(0)), KnownTypes(types), arguments.addresses.data());
}

// The first component that offers the operation gets the call, and the others aren't asked. A
// wrong number of values fails at once, even if a later component would take them.
PLAY_STEP("call", "OBJECT OPERATION [VALUE...]") {
    for (Component* component : play.Find(words[0])->Components()) {
        const Operation* operation = component->Type().FindOperation(words[1]);
        if (!operation)
            continue;
        // The object and the operation are the first two words: with 4 words, the operation has to
        // take 2 values.
        if (operation->parameters.size() != words.size() - 2)
            FailPlay(fmt::format("{} takes {} values", words[1], operation->parameters.size()));
        Arguments arguments;
        for (size_t i = 2; i < words.size(); i++)
            arguments.Add(words[i], *operation->parameters[i - 2]);
        return operation->call(*component, arguments.addresses.data());
    }
    FailPlay(fmt::format("no component of {} offers {}", words[0], words[1]));
}

// Keeps the report short: of 50 entries it shows the last 20.
static std::string Last(const std::vector<std::string>& list) {
    return list.empty() ? "none" : fmt::to_string(fmt::join(std::span(list).last(std::min<size_t>(list.size(), 20)), ", "));
}

PLAY_CONDITION("message", "KEY [VALUE...] | MESSAGE... then MESSAGE...") {
    // Noted before TakeMessage, so a report shows the list as it was when the condition was tried.
    found = Last(play.MessagesLeft());
    return play.TakeMessage(words.Joined());
}

// Otherwise "expect not sound wrnog" would always hold.
static bool IsInASoundsAddress(const std::string& name) {
    static const std::set<std::string> cTypes{".wav", ".ogg", ".flac", ".mp3"};
    static std::set<std::string> known; // searching takes some milliseconds
    std::error_code missing;            // the folder of a test's own content may be
    if (!known.contains(name))
        for (const std::filesystem::path& folder : Assets::Current().Folders())
            for (const std::filesystem::path& file : std::filesystem::recursive_directory_iterator(folder, missing))
                if (cTypes.contains(file.extension()) && file.lexically_relative(folder).native().find(name) != std::string::npos)
                    return known.insert(name).second;
    // Only names that were found are remembered. A name without a file is searched for again at
    // each call.
    return known.contains(name);
}

PLAY_CONDITION("sound", "NAME") {
    found = Last(play.SoundsLeft());
    bool isHeard = play.TakeSound(words[0]);
    // The folders are searched only if the sound wasn't heard.
    if (!isHeard && !IsInASoundsAddress(words[0]))
        FailPlay("there is no sound " + words[0]);
    return isHeard;
}

} // namespace Engine
