#pragma once
#include "Harness/Play.h"

#include <optional>

// Functions that several source files of Play use.
namespace Engine::PlaySteps {

// Thrown if an object or field doesn't exist. "until" then goes on waiting.
struct Missing : std::runtime_error {
    using runtime_error::runtime_error;
};

Play::Words Split(const std::string& line);
std::optional<double> ToNumber(std::string_view text);
std::optional<Vec2> ToPoint(std::string_view text);

// Compares two values. The operator is one of = != < > <= >=
bool Compares(const std::string& found, std::string_view op, const std::string& wanted);
bool IsOfType(const Component& component, const std::string& type); // "Gallery.Lamp" or "Lamp"

// Checks a condition about an object, whose path is the first word.
extern const char* const cObjectConditions;
bool HoldsForObject(Play& play, const Play::Words& words, std::string& found);

} // namespace Engine::PlaySteps
