#include "Harness/Play.h"

#include "Engine/Base/Random.h"
#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Messages/Messages.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <iomanip>
#include <sstream>

namespace Engine {

static std::map<std::string, Play::Step>& Steps() {
    static std::map<std::string, Play::Step> steps;
    return steps;
}

bool Play::AddStep(const std::string& name, Step step) { return Steps().emplace(name, std::move(step)).second; }

void FailPlay(const std::string& why) { throw std::runtime_error(why); }

Play::Play()
    : mLog([this](LogLevel level, const std::string& text) {
          if (level == LogLevel::Error)
              mErrors.push_back(text);
      }) {
    World::Current().SetPlayed();
    Messages::Current().SetTap([this](int key, const PayloadTypes& types, void* const* values) {
        std::string text = std::to_string(key);
        for (size_t i = 0; i < types.size(); i++)
            text += " " + TextOf(values[i], *types[i]);
        mMessages.push_back(text);
    });
}

Play::~Play() { Messages::Current().SetTap(nullptr); }

// ---- Text ----

void Play::RunText(const std::string& text) {
    std::istringstream lines(text);
    std::string line;
    for (int number = 1; std::getline(lines, line); number++) {
        try {
            RunStep(line);
        } catch (const std::exception& error) {
            FailPlay(fmt::format("line {}: {}: {}", number, line, error.what()));
        }
    }
}

void Play::RunStep(const std::string& line) {
    std::istringstream stream(line);
    Words words;
    for (std::string word; stream >> std::quoted(word);)
        words.push_back(word);
    if (words.empty() || words.front().starts_with('#'))
        return;
    auto step = Steps().find(words.front());
    if (step == Steps().end())
        FailPlay("there is no such step");
    words.erase(words.begin());
    step->second(*this, words);
}

// ---- Time ----

void Play::Wait(double seconds) {
    for (double end = World::Current().Now() + seconds - 1e-6; World::Current().Now() < end;)
        Frame();
}

void Play::Until(const std::function<bool()>& condition, const std::string& what, double limit) {
    for (double end = World::Current().Now() + limit; !condition(); Frame())
        if (World::Current().Now() > end)
            FailPlay(fmt::format("waited {} s for {}", limit, what));
}

// ---- What there is ----

Ref<Object> Play::Find(std::string_view path) const {
    Ref<Object> object = World::Current().Find(path);
    if (!object)
        FailPlay(fmt::format("there is no object {}", path));
    return object;
}

std::string Play::FieldText(const std::string& path, const std::string& field) const {
    size_t dot = field.rfind('.');
    std::string type = dot == std::string::npos ? "" : field.substr(0, dot), name = field.substr(dot + 1);
    for (const Component* component : Find(path)->Components()) {
        const std::string& full = component->Type().name;
        if (!type.empty() && full != type && !full.ends_with("." + type))
            continue;
        if (const FieldInfo* info = FindField(component->Type().fields(), name))
            return TextOf(info->In(component), *info->type);
    }
    FailPlay(fmt::format("{} has no {}", path, field));
}

void Play::ExpectMessage(const std::string& text) {
    auto message = std::ranges::find(mMessages, text);
    if (message == mMessages.end())
        FailPlay(fmt::format("the message {} wasn't posted; these were: {}", text, fmt::join(mMessages, ", ")));
    mMessages.erase(message);
}

void Play::ExpectError(std::string part) { mExpectedErrors.push_back(std::move(part)); }

std::vector<std::string> Play::Problems() const {
    std::vector<std::string> problems;
    auto contains = [](const std::string& text) {
        return [&](const std::string& part) { return text.find(part) != std::string::npos; };
    };
    for (const std::string& error : mErrors)
        if (std::ranges::none_of(mExpectedErrors, contains(error)))
            problems.push_back("unexpected error: " + error);
    for (const std::string& part : mExpectedErrors)
        if (std::ranges::none_of(mErrors, [&](const std::string& error) { return error.find(part) != std::string::npos; }))
            problems.push_back("the expected error didn't come: " + part);
    return problems;
}

// ---- The steps that need nothing but the engine's core ----

static std::string Joined(const Play::Words& words, size_t from) {
    return fmt::format("{}", fmt::join(words.begin() + static_cast<long>(std::min(from, words.size())), words.end(), " "));
}

PLAY_STEP("wait") { play.Wait(std::stod(words.at(0))); }

PLAY_STEP("scene") {
    if (!World::Current().LoadScene(words.at(0)))
        FailPlay("the scene can't be loaded");
}

PLAY_STEP("seed") { Random::Seed(std::stoull(words.at(0))); }

void Play::PostText(const std::string& text) {
    std::istringstream stream(text);
    int key = 0;
    std::vector<std::shared_ptr<void>> values;
    PayloadTypes types;
    stream >> key;
    for (std::string word; stream >> std::quoted(word);) {
        Json json = Json::parse(word, nullptr, false);
        if (json.is_discarded() || !(json.is_boolean() || json.is_number()))
            json = word;
        const ValueType* type = json.is_boolean()          ? &TypeOf<bool>()
                                : json.is_number_integer() ? &TypeOf<int>()
                                : json.is_number()         ? &TypeOf<float>()
                                                           : &TypeOf<std::string>();
        std::vector<std::shared_ptr<Asset>> uses;
        Reader reader("a play", uses);
        types.push_back(type);
        values.push_back(type->make());
        type->read(values.back().get(), json, reader);
    }
    std::vector<void*> addresses;
    for (const auto& value : values)
        addresses.push_back(value.get());
    Messages::Current().Post(key, KnownTypes(types), addresses.data());
}

PLAY_STEP("post") { play.PostText(Joined(words, 0)); }

// expect Board/Lamp Lamp._Blinks 3 | expect Board/Lamp active|inactive|gone | expect Board/Lamp at 1.5,-2 | expect message 15012
// Id | expect error "..."
static bool Holds(const Play& play, const Play::Words& words, std::string& found) {
    const std::string &path = words.at(0), &what = words.at(1);
    if (what == "gone")
        return !World::Current().Find(path);
    if (what == "active" || what == "inactive")
        return play.Find(path)->IsActive() == (what == "active");
    if (what == "at") {
        Vec2 place = play.Find(path)->Position(), wanted;
        found = fmt::format("{:.2f},{:.2f}", place.x, place.y);
        return std::sscanf(words.at(2).c_str(), "%f,%f", &wanted.x, &wanted.y) == 2 && Distance(place, wanted) < 0.05f;
    }
    found = play.FieldText(path, what);
    return found == Joined(words, 2);
}

PLAY_STEP("expect") {
    std::string found;
    if (words.at(0) == "message")
        play.ExpectMessage(Joined(words, 1));
    else if (words.at(0) == "error")
        play.ExpectError(Joined(words, 1));
    else if (!Holds(play, words, found))
        FailPlay(found.empty() ? "it doesn't hold" : "it is " + found);
}

PLAY_STEP("until") {
    std::string found;
    play.Until([&] { return Holds(play, words, found); }, Joined(words, 0));
}

} // namespace Engine
