#pragma once
#include "Harness/Play.h"

#include <optional>

// What the sources of Play share.
namespace Engine::PlaySteps {

// What a step asks about isn't there. "until" goes on waiting for it.
struct Missing : std::runtime_error {
    using runtime_error::runtime_error;
};

Play::Words Split(const std::string& line);
std::optional<double> ToNumber(std::string_view text);
std::optional<Vec2> ToPoint(std::string_view text);

// found OP wanted, where OP is one of = != < > <= >=
bool Compares(const std::string& found, std::string_view op, const std::string& wanted);
bool IsOfType(const Component& component, const std::string& type); // "Gallery.Lamp" or "Lamp"

// Everything that can be asked about an object, whose path is the first word.
extern const char* const cObjectConditions;
bool HoldsForObject(Play& play, const Play::Words& words, std::string& found);

} // namespace Engine::PlaySteps
