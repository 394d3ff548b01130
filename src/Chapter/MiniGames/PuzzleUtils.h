#pragma once
#include "App/Base/Namespaces.h"

#include <source_location>
#include <span>

namespace Engine {
class InputField;
}

namespace Quarrow::Common {

class AddressedSpriteList;

// Small helpers that puzzles share.
namespace PuzzleUtils {

Routine WaitForSecondsAndAction(float time, std::function<void()> action); // the caller starts it

// ---- The text of keypads and displays. Places and counts are in characters. ----
void ClearLastChar(InputField& inputField);
void ClearLastChar(Label& text);
void ClearLastCharWithLastCharCheck(Label& text, char checkChar);    // if it is checkChar, and not the only one
void ClearCharFromIndexWithCount(Label& text, int index, int count); // does nothing if that includes the last one
void AddChar(InputField& inputField, char value);
void AddChar(Label& text, char value);
void AddCharInIndex(Label& text, char value, int index);
void AddCharWithLastCharCheck(Label& text, char value, char checkChar); // does nothing if the text ends with checkChar

// ---- Searches. They give an index, 0 for an empty list. ----
int GetLowestValue(std::span<const float> values);                // the first of equals
int GetNearestValue(std::span<const float> values, float number); // of two values that are equally near, the later

Ref<Sprite> GetSpriteFromAddressedList(const AddressedSpriteList& list, const std::string& key); // none for an unknown key

void ShowCallerInfo(std::string_view message, std::source_location caller = std::source_location::current());

} // namespace PuzzleUtils
} // namespace Quarrow::Common
