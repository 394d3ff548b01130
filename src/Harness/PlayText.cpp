// Runs the lines of a play, and defines the steps that contain other steps or conditions.
#include "Harness/PlayWords.h"

#include <cctype>
#include <fmt/ranges.h>
#include <map>
#include <ranges>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iomanip>
#include <sstream>

namespace Engine {

using namespace PlaySteps;
using Words = Play::Words;

// ---- Words ----

std::optional<double> PlaySteps::ToNumber(std::string_view text) {
    double number = 0;
    auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    // The whole text must be the number: "12" is taken, "12px" and an empty text are not.
    // from_chars would also accept "inf" and "nan", so isfinite refuses them.
    return error == std::errc() && end == text.end() && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

std::optional<Vec2> PlaySteps::ToPoint(std::string_view text) {
    // Without a comma, find gives npos, and npos + 1 is 0. Both calls of substr then read the
    // whole text, so "5" yields two numbers, and only the check for npos refuses it.
    size_t comma = text.find(',');
    std::optional<double> x = ToNumber(text.substr(0, comma)), y = ToNumber(text.substr(comma + 1));
    if (comma == std::string::npos || !x || !y)
        return {};
    return Vec2{static_cast<float>(*x), static_cast<float>(*y)};
}

template <class T> static T Needed(const std::optional<T>& value) { return value ? *value : throw Miswritten(); }

// An absent word throws Miswritten, which Known answers with the ways to write the step.
const std::string& Words::at(size_t index) const { return index < size() ? (*this)[index] : throw Miswritten(); }
double Words::Number(size_t index) const { return Needed(ToNumber(at(index))); }
Vec2 Words::Point(size_t index) const { return Needed(ToPoint(at(index))); }
// Both ends are cut to the size, so Part(1, 9) of three words gives the last two.
Words Words::Part(size_t from, size_t to) const { return Words(data() + std::min(from, size()), data() + std::min(to, size())); }
std::string Words::Joined(size_t from) const { return fmt::format("{}", fmt::join(Part(from), " ")); }

// Reads a list or a record, written as in content files. It counts as one word, with its spaces and quotes.
static std::string ReadBracketed(std::istream& stream) {
    std::string word;
    bool isInText = false;
    int depth = 0;
    for (char letter; stream.get(letter) && (depth > 0 || !std::isspace(static_cast<unsigned char>(letter)));) {
        word += letter;
        // Inside quotes, a backslash takes the next letter with it, so that \" doesn't end the
        // text. Brackets in quotes don't count.
        if (isInText && letter == '\\' && stream.get(letter))
            word += letter;
        else if (letter == '"')
            isInText = !isInText;
        else if (!isInText)
            depth += (letter == '[' || letter == '{') - (letter == ']' || letter == '}');
    }
    if (depth > 0)
        FailPlay("a bracket is missing");
    return word;
}

// A comment begins with a # that stands alone or at the beginning of the line. "#ff0000" is a colour.
Words PlaySteps::Split(const std::string& line) {
    std::istringstream stream(line);
    Words words;
    for (std::string word; stream >> std::ws, !stream.eof();) {
        bool isQuoted = stream.peek() == '"';
        if (stream.peek() == '[' || stream.peek() == '{')
            word = ReadBracketed(stream);
        else if (!(stream >> std::quoted(word)))
            FailPlay("a quotation mark is missing");
        if (!isQuoted && (word == "#" || (words.empty() && word.starts_with('#'))))
            break;
        size_t name = !words.empty() && words[0] == "first"; // the index of the step's name
        bool isLoop = words.size() > name && (words[name] == "repeat" || words[name] == "for");
        // In a loop, "repeat 3: a; b" becomes the words repeat 3 : a ; b, because the loops look
        // for these signs as separate words. Elsewhere the sign stays part of its word.
        bool endsPart = !isQuoted && isLoop && word.size() > 1 && (word.back() == ':' || word.back() == ';');
        if (endsPart)
            words.insert(words.end(), {word.substr(0, word.size() - 1), word.substr(word.size() - 1)});
        else
            words.push_back(word);
    }
    return words;
}

// Replaces each ${Board/Lamp._Blinks} by the present value of the field, beginning with the innermost.
static Words WithValues(const Play& play, Words words) {
    // The last ${ of a word can't contain another, so it is replaced first, and the search goes on
    // to its left. An outer ${ then finds its name complete. A value with spaces stays within its
    // one word.
    for (std::string& word : words)
        for (size_t open = word.size(); open > 0 && (open = word.rfind("${", open - 1)) != std::string::npos;) {
            size_t close = word.find('}', open), dot = open;
            // Finds the first point outside square brackets, since a path may have points inside
            // them.
            for (int depth = 0; dot < std::min(close, word.size()) && (depth > 0 || word[dot] != '.'); dot++)
                depth += (word[dot] == '[') - (word[dot] == ']');
            if (close == std::string::npos || dot == close)
                FailPlay("a value is written: ${OBJECT.FIELD}");
            word.replace(open, close + 1 - open,
                         play.FieldText(word.substr(open + 2, dot - open - 2), word.substr(dot + 1, close - dot - 1)));
        }
    return words;
}

// ---- Steps and conditions, and how they are written ----

static std::vector<Words> Parts(const Words& words, const std::string& separator) {
    // There is one more part than separators. So empty forms make one form without words, and a
    // ";" at the end makes an empty step, which Run skips.
    std::vector<Words> parts(1);
    for (const std::string& word : words)
        if (word == separator)
            parts.emplace_back();
        else
            parts.back().push_back(word);
    return parts;
}

// A form's word with a capital letter stands for any word; others must match exactly. "fail NAME
// [CODE]" fits two or three words, but not "fail" alone. "..." needs at least one word and accepts
// all that follow, so nothing behind it in the form is checked here; the step must do that itself.
static bool Fits(const Words& words, const Words& form) {
    for (size_t i = 0; i < form.size(); i++) {
        if (i == words.size())
            return form[i].starts_with('[');
        if (form[i].find("...") != std::string::npos)
            return true;
        if (form[i] != words[i] && std::ranges::none_of(form[i], [](unsigned char c) { return std::isupper(c); }))
            return false;
    }
    return words.size() == form.size();
}

template <class Body> struct Known {
    std::string name;
    std::vector<Words> forms;
    Body body;

    // Words that fit no form and a Miswritten thrown by the body, as when Number reads "abc", end
    // in the same message, which lists the forms.
    template <class... More> auto operator()(Play& play, const Words& words, More&... more) const {
        try {
            if (std::ranges::none_of(forms, [&](const Words& form) { return Fits(words, form); }))
                throw Miswritten();
            return body(play, words, more...);
        } catch (const Miswritten&) {
            std::vector<std::string> ways;
            for (const Words& form : forms)
                ways.push_back(name + (name.empty() || form.empty() ? "" : " ") + form.Joined());
            FailPlay(fmt::format("it is written: {}", fmt::join(ways, " | ")));
        }
    }
};

template <class Body> static auto& All() {
    // The map is made at the first call, so other source files can add to it while their static
    // variables are initialized, in whatever order. Steps and conditions have separate maps, so
    // one of each may share a name.
    static std::map<std::string, Known<Body>> all;
    return all;
}

template <class Body> static bool Add(const std::string& name, const std::string& forms, Body body) {
    if (!All<Body>().emplace(name, Known<Body>{name, Parts(Split(forms), "|"), body}).second)
        FailPlay("plays know two things by the name of " + name);
    return true;
}

bool PlaySteps::AddStep(const std::string& name, const std::string& forms, Step step) { return Add(name, forms, step); }
bool PlaySteps::AddCondition(const std::string& name, const std::string& forms, Condition condition) {
    return Add(name, forms, condition);
}

// ---- Running ----

static void Run(Play& play, const Words& words) {
    if (words.empty())
        return;
    auto step = All<Step>().find(words[0]);
    if (step == All<Step>().end())
        FailPlay(fmt::format("there is no such step; these are known: {}", fmt::join(std::views::keys(All<Step>()), ", ")));
    // These steps get their words with each ${...} unreplaced, because they run or check them
    // later, perhaps many times. With values filled in here, "until" would compare the same old
    // value until its limit, and "for" couldn't put its {} into a name first.
    bool looksAgain = words[0] == "first" || words[0] == "until" || words[0] == "repeat" || words[0] == "for";
    step->second(play, looksAgain ? words.Part(1) : WithValues(play, words.Part(1)));
}

void Play::RunStep(const std::string& line) { Run(*this, Split(line)); }

void Play::RunText(const std::string& text, int firstLine) {
    std::istringstream lines(text);
    std::string line;
    for (int number = firstLine; std::getline(lines, line); number++) {
        try {
            RunStep(line);
        } catch (const std::exception& error) {
            FailPlay(fmt::format("line {}: {}: {}{}", number, line, error.what(), LastTaps()));
        }
    }
}

static bool Check(Play& play, const Words& words, std::string& found) {
    static const Known<Condition> cOfObject{"", Parts(Split(cObjectConditions), "|"), HoldsForObject};
    // A known condition has precedence over an object with the same path. It gets the words behind
    // its name, whereas HoldsForObject gets them all, with the path first.
    auto named = words.empty() ? All<Condition>().end() : All<Condition>().find(words[0]);
    return named == All<Condition>().end() ? cOfObject(play, words, found) : named->second(play, words.Part(1), found);
}

// Whether the condition holds now. False if its object doesn't exist yet.
static bool HoldsByNow(Play& play, const Words& words, std::string& found) {
    // Values are read anew at each call. Only Missing counts as "not yet"; a miswritten condition
    // is an error for the caller, since waiting wouldn't mend it.
    try {
        found.clear();
        return Check(play, WithValues(play, words), found);
    } catch (const Missing& missing) {
        found = missing.what();
        return false;
    }
}

bool Play::Holds(const std::string& condition) {
    std::string found;
    return HoldsByNow(*this, Split(condition), found);
}

static std::string Found(const std::string& found) { return found.empty() ? "" : "; found: " + found; }

// Calls Check and not HoldsByNow, so a missing object still throws Missing. Otherwise "until not
// ..." would end before the object exists.
PLAY_CONDITION("not", "CONDITION...") { return !Check(play, words, found); }

PLAY_STEP("expect", "CONDITION... | error TEXT...") {
    std::string found;
    // "expect error" without a text fits the form CONDITION..., so at(1) is what refuses it.
    if (words[0] == "error")
        play.ExpectError(words.at(1) + (words.size() > 2 ? " " + words.Joined(2) : ""));
    else if (!Check(play, words, found))
        FailPlay("it doesn't hold" + Found(found));
}

PLAY_STEP("until", "CONDITION... | CONDITION... within SECONDS") {
    // Fits doesn't look behind "...", so the limit is found here. "a b within 5" gives the
    // condition "a b" and 5 seconds; without a limit it is 60.
    bool hasLimit = words.size() > 2 && words.end()[-2] == "within";
    Words condition = words.Part(0, words.size() - (hasLimit ? 2 : 0));
    double limit = hasLimit ? words.Number(words.size() - 1) : 60;
    std::string found;
    try {
        play.Until([&] { return HoldsByNow(play, condition, found); }, "it", limit);
    } catch (const std::runtime_error& error) {
        FailPlay(error.what() + Found(found));
    }
}

// Marks a step that is needed only at the first opening of a board. The check for every board leaves it out after a reset.
PLAY_STEP("first", "STEP...") { Run(play, words); }

static void RunRound(Play& play, const Words& steps, const std::string& round) {
    // Each ";" ends a step of the outermost loop. "repeat 2: repeat 3: a; b" runs a three times
    // and then b, and all that twice.
    for (const Words& step : Parts(steps, ";"))
        try {
            Run(play, step);
        } catch (const std::exception& error) {
            FailPlay(fmt::format("round {}: {}: {}", round, step.Joined(), error.what()));
        }
}

PLAY_STEP("for", "WORD... : STEP...") {
    size_t colon = std::ranges::find(words, ":") - words.begin();
    // Refuses a loop without values or steps, and one without a colon, where colon equals the
    // size.
    if (colon == 0 || colon + 1 >= words.size())
        throw Miswritten();
    for (const std::string& value : words.Part(0, colon)) {
        // A new copy for each value, because the {} in it are overwritten. The search goes on
        // behind the inserted value, so a value that contains {} can't keep it going forever.
        Words steps = words.Part(colon + 1);
        for (std::string& word : steps)
            for (size_t at = 0; (at = word.find("{}", at)) != std::string::npos; at += value.size())
                word.replace(at, 2, value);
        RunRound(play, steps, value);
    }
}

PLAY_STEP("repeat", "COUNT : STEP... | until CONDITION... : STEP...") {
    static constexpr int cMostRounds = 1000;
    size_t colon = std::ranges::find(words, ":") - words.begin();
    if (colon + 1 >= words.size())
        throw Miswritten();
    bool isCounted = words[0] != "until";
    // The count is read once, before the first round, but a condition before every round. A count
    // of 2.5 makes three rounds, and 0 none.
    double count = isCounted ? WithValues(play, words.Part(0, 1)).Number(0) : 0;
    std::string found;
    for (int round = 0; isCounted ? round < count : !HoldsByNow(play, words.Part(1, colon), found); round++) {
        // The condition has just been checked again, so it may still come true in the last
        // permitted round.
        if (!isCounted && round == cMostRounds)
            FailPlay(fmt::format("it doesn't hold after {} rounds{}", round, Found(found)));
        RunRound(play, words.Part(colon + 1), std::to_string(round + 1));
    }
}

} // namespace Engine
