/*
 * Keeps a story's variables, finds and starts its blocks, and fills variables into texts. Assign,
 * Add and Set write the variables and differ in what they do when the types don't match. Holds
 * reads them back as texts and compares them as numbers where both sides are numbers. Texts for
 * the player go through the handlers of Substitutions first and then through ReplaceReferences,
 * which puts in the variables.
 */
#include "Flow/Flowchart.h"

#include "Engine/Base/Log.h"
#include "Flow/EventHandler.h"
#include "Flow/StoryMessageCounts.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace Flow {

COMPONENT(Flowchart, ExecuteBlock)

std::vector<Ref<Block>> Flowchart::Blocks() const { return Owner()->GetAllBelow<Block>(true); }

void Flowchart::Created() {
    std::map<int, Ref<Block>> ids;
    // Blocks() also finds those of a flowchart further below, which may use the same ids, so only
    // this one's own are compared.
    for (const Ref<Block>& block : Blocks())
        if (block->GetFlowchart() == this)
            if (auto [other, isNew] = ids.emplace(block->ItemId(), block); !isNew)
                LogError("{} and {} have one itemId", other->second->Owner()->Path(), block->Owner()->Path());
}

// Unlike GetBlock, this also finds blocks that belong to a flowchart below this one. Of several
// with one name, the first is taken.
Ref<Block> Flowchart::FindBlock(const std::string& name) const {
    for (const Ref<Block>& block : Blocks())
        if (block->Name() == name)
            return block;
    return {};
}

Ref<Block> Flowchart::FindInAll(const std::string& name) {
    for (const Ref<Flowchart>& flowchart : World::Current().FindComponents<Flowchart>())
        if (Ref<Block> block = flowchart->FindBlock(name))
            return block;
    return {};
}

Ref<Block> Flowchart::GetBlock(int itemId) const {
    auto isIt = [&](const Ref<Block>& block) { return block && block->GetFlowchart() == this && block->ItemId() == itemId; };
    // A remembered block is checked again, for it may be gone, belong to another flowchart or have
    // another id by now. An id that isn't found isn't remembered, so it costs a full search each
    // time.
    if (auto found = mFound.find(itemId); found != mFound.end() && isIt(found->second))
        return found->second;
    for (const Ref<Block>& block : Blocks())
        if (isIt(block))
            return mFound[itemId] = block;
    return {};
}

bool Flowchart::ExecuteBlock(const std::string& name) {
    Ref<Block> block = FindBlock(name);
    if (!block)
        LogError("{} has no block {}", Owner()->Path(), name);
    return block && block->Execute();
}

void Flowchart::WrongType(const std::string& name, const std::string& wanted) const {
    LogError("The variable {} of {} is no {}", name, Owner()->Path(), wanted);
}

static std::string WithVariables(const Flowchart& flowchart, std::string text) {
    // An unknown key leaves its "{$key}" in the text. The value goes through the handlers by
    // itself, as they have already run over the text around it when SubstituteVariables calls
    // this.
    ReplaceReferences(text, [&](const std::string& key) {
        auto variable = flowchart.variables.find(key);
        return variable == flowchart.variables.end() ? std::nullopt
                                                     : std::optional(Substitutions::Current().Apply(variable->second.Text()));
    });
    return text;
}

// Unlike Set, this may change a variable's type. "$other" copies the other variable with its type;
// if there is none of that name, the text is stored as it stands. Other texts get their "{$key}"
// filled in now, so later changes of those variables don't show in them.
void Flowchart::Assign(const std::string& name, const Variable& value) {
    const std::string* text = value.As<std::string>();
    const int* number = value.As<int>();
    if (text && text->starts_with('$') && variables.contains(text->substr(1)))
        variables[name] = variables[text->substr(1)];
    else if (text)
        variables[name] = Variable(WithVariables(*this, *text));
    else if (auto variable = variables.find(name); number && variable != variables.end() && variable->second.As<float>())
        variable->second = Variable(static_cast<float>(*number)); // 2 is a good value for a float
    else
        variables[name] = value;
}

void Flowchart::Add(const std::string& name, float difference) {
    // A float takes any difference. Otherwise it must be whole: 2.0 makes 5 of a whole 3, and
    // makes a missing variable a whole 2, while 0.5 is refused for both and changes nothing.
    if (auto variable = variables.find(name); variable != variables.end() && variable->second.As<float>())
        Set(name, Get<float>(name) + difference);
    else if (int whole = RoundToInt(difference); static_cast<float>(whole) == difference)
        Set(name, Get<int>(name) + whole);
    else
        WrongType(name, TypeName<float>());
}

// The whole text must be the number: "3" is one, "3 apples" and "" are none.
static std::optional<double> NumberIn(const std::string& text) {
    char* end = nullptr;
    double number = std::strtod(text.c_str(), &end);
    return text.empty() || *end || !std::isfinite(number) ? std::nullopt : std::optional(number); // Nan is a name
}

// Returns a number below 0, 0 or above it, as std::string::compare does. Two numbers are compared as numbers.
static int Compare(const std::string& a, const std::string& b) {
    // As numbers 10 is above 9, as texts "10" comes before "9".
    if (std::optional<double> numberA = NumberIn(a), numberB = NumberIn(b); numberA && numberB)
        return (*numberA > *numberB) - (*numberA < *numberB);
    return a.compare(b);
}

std::string Trimmed(const std::string& text) {
    size_t begin = text.find_first_not_of(" \t\r\n");
    return begin == std::string::npos ? "" : text.substr(begin, text.find_last_not_of(" \t\r\n") + 1 - begin);
}

static bool Fits(int order, const std::string& comparison) {
    if (comparison == "==")
        return order == 0;
    if (comparison == "!=")
        return order != 0;
    if (comparison == "<")
        return order < 0;
    if (comparison == "<=")
        return order <= 0;
    // Just ">" and ">=" are left here, because Holds turns away a lone "=" or "!".
    return comparison == ">" ? order > 0 : order >= 0;
}

bool Flowchart::Holds(const std::string& condition) const {
    // "count >= 3" gives the name "count", the comparison ">=" and the other side "3". Without a
    // sign, min turns npos into the size, so the comparison and the other side are empty.
    size_t sign = std::min(condition.find_first_of("=!<>"), condition.size());
    std::string name = Trimmed(condition.substr(0, sign)), rest = condition.substr(sign);
    std::string comparison = rest.substr(0, rest.size() > 1 && rest[1] == '=' ? 2 : 1),
                other = Trimmed(rest.substr(comparison.size()));
    // The "not" turns the whole result round: "not count >= 3" holds for 2.
    bool isNegated = name.starts_with("not ");
    if (isNegated)
        name = Trimmed(name.substr(4));
    if (!IsWord(name) || comparison == "=" || comparison == "!") {
        LogError("{}: \"{}\" is no condition such as \"open\" or \"count >= 3\"", Owner()->Path(), condition);
        return false;
    }
    auto text = [&](const std::string& key) {
        if (auto variable = variables.find(key); variable != variables.end())
            return variable->second.Text();
        // A missing variable reads as an empty text. It is worth a warning only if no command
        // below this flowchart sets it, since otherwise it may just not be set yet.
        if (std::ranges::none_of(Owner()->GetAllBelow<Command>(true),
                                 [&](auto& command) { return command->VariablesSet().contains(key); }))
            LogWarning("{}: \"{}\" asks for a variable that doesn't exist", Owner()->Path(), condition);
        return std::string();
    };
    std::string value = text(name);
    if (other.starts_with('$'))
        other = text(other.substr(1));
    else if (auto variable = variables.find(name); !comparison.empty() && !NumberIn(other) && variable != variables.end() &&
                                                   (variable->second.As<int>() || variable->second.As<float>()))
        LogError("{}: \"{}\" compares a number with a text. A variable is written as $name", Owner()->Path(), condition);
    // A name alone holds only if its text is "true", so a number 1 doesn't. The error above
    // doesn't end the check: the two sides are then compared as texts.
    bool holds = comparison.empty() ? value == "true" : Fits(Compare(value, other), comparison);
    return holds != isNegated;
}

std::string Substitutions::Apply(std::string text) const {
    // Each handler gets the text as the one before left it. The copy lets a handler register
    // others meanwhile, and those whose owner is gone are skipped.
    for (const auto& [owner, handler] : std::vector(handlers))
        if (owner)
            handler(text);
    return text;
}

// The handlers come first, so that a "{$name}" in the text they leave is filled in as well.
std::string Flowchart::SubstituteVariables(std::string text) const {
    return WithVariables(*this, Substitutions::Current().Apply(std::move(text)));
}

bool ReplaceReferences(std::string& text, const std::function<std::optional<std::string>(const std::string& key)>& textOf) {
    bool replaced = false;
    // In "Hi {$name}!" begin is 3 and end 9, so the key is the 4 letters from 5 on. With "Ana" put
    // in, the search goes on at 6.
    for (size_t begin = 0; (begin = text.find("{$", begin)) != std::string::npos;) {
        size_t end = text.find('}', begin);
        if (end == std::string::npos)
            break;
        std::optional<std::string> value = textOf(text.substr(begin + 2, end - begin - 2));
        if (value)
            text.replace(begin, end + 1 - begin, *value);
        // Going on behind the value also keeps a variable whose text contains its own "{$key}"
        // from being replaced forever.
        begin = value ? begin + value->size() : end;
        replaced |= value.has_value();
    }
    return replaced;
}

void Flowchart::BroadcastStoryMessage(const std::string& message, const Ref<Block>& sender) {
    // Counted even if nobody waits for the message, and before the blocks start, so they find it
    // counted already.
    StoryMessageCounts::Current()[message]++;
    // A block started here may destroy a handler that comes later, so each is checked again before
    // use.
    for (const Ref<MessageReceived>& handler : World::Current().FindComponents<MessageReceived>())
        if (Ref<Block> block = handler && handler->message == message ? handler->ParentBlock() : nullptr) {
            if (sender)
                sender->Call(block);
            else
                block->Execute();
        }
}

} // namespace Flow
