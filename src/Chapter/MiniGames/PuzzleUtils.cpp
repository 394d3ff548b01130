/*
 * Edits display texts by character, searches lists of numbers and looks up sprites by key. The
 * text helpers turn a character index into a byte offset through ByteOf before they cut or insert,
 * so a UTF-8 character of several bytes is never split by them.
 */
#include "Chapter/MiniGames/PuzzleUtils.h"

#include "Chapter/Pictures/AddressedAssets.h"
#include "Engine/UI/InputField.h"

#include <algorithm>

namespace Quarrow::Common::PuzzleUtils {

Routine WaitForSecondsAndAction(float time, std::function<void()> action) {
    co_await Seconds(time);
    action();
}

// ---- Texts ----

static bool BeginsCharacter(char byte) { return (byte & 0xc0) != 0x80; }
// Continuation bytes have the form 10xxxxxx and aren't counted, so "4°" is three bytes but has
// length 2.
static int Length(const std::string& text) { return static_cast<int>(std::ranges::count_if(text, BeginsCharacter)); }

// Where a character begins in the bytes; the end, for one that isn't there.
static size_t ByteOf(const std::string& text, int index) {
    // The index goes down only at bytes that begin a character. A negative index gives the first
    // byte.
    for (size_t byte = 0; byte < text.size(); byte++)
        if (BeginsCharacter(text[byte]) && index-- <= 0)
            return byte;
    return text.size();
}

// For an empty text the index is -1 and ByteOf gives 0, so the result is empty too.
static std::string WithoutLast(const std::string& text) { return text.substr(0, ByteOf(text, Length(text) - 1)); }

void ClearLastChar(InputField& inputField) { inputField.SetText(WithoutLast(inputField._Text)); }
void ClearLastChar(Label& text) { text._Text = WithoutLast(text._Text); }

void ClearLastCharWithLastCharCheck(Label& text, char checkChar) {
    if (Length(text._Text) >= 2 && text._Text.back() == checkChar)
        ClearLastChar(text);
}

void ClearCharFromIndexWithCount(Label& text, int index, int count) {
    if (index < 0 || count < 0 || index + count >= Length(text._Text))
        return;
    // Both offsets are taken before the text changes. For "1°34" with index 1 and count 2 they are
    // 1 and 4, so three bytes go and "14" is left.
    size_t from = ByteOf(text._Text, index);
    text._Text.erase(from, ByteOf(text._Text, index + count) - from);
}

void AddChar(InputField& inputField, char value) { inputField.SetText(inputField._Text + value); }
void AddChar(Label& text, char value) { text._Text += value; }
void AddCharInIndex(Label& text, char value, int index) { text._Text.insert(ByteOf(text._Text, index), 1, value); }

void AddCharWithLastCharCheck(Label& text, char value, char checkChar) {
    if (!text._Text.ends_with(checkChar))
        AddChar(text, value);
}

// ---- Searches ----

int GetLowestValue(std::span<const float> values) { return static_cast<int>(std::ranges::min_element(values) - values.begin()); }

// The <= lets a later value win a tie, but the index is that of its first occurrence: for {5, 2,
// 5} and 4 it is 0. An empty list finds nothing and gives 0.
int GetNearestValue(std::span<const float> values, float number) {
    float nearest = values.empty() ? 0 : values.front();
    for (float value : values)
        if (std::abs(value - number) <= std::abs(nearest - number))
            nearest = value;
    return static_cast<int>(std::ranges::find(values, nearest) - values.begin());
}

Ref<Sprite> GetSpriteFromAddressedList(const AddressedSpriteList& list, const std::string& key) {
    auto entry = list.sprites.find(key);
    return entry == list.sprites.end() ? nullptr : entry->second.get();
}

void ShowCallerInfo(std::string_view message, std::source_location caller) {
    LogInfo("message: {}", message);
    LogInfo("member name: {}", caller.function_name());
    LogInfo("source file path: {}", caller.file_name());
    LogInfo("source line number: {}", caller.line());
}

} // namespace Quarrow::Common::PuzzleUtils
