#include "Engine/Core/Assets/Reader.h"

// Content files name the app's components without their namespaces.
[[maybe_unused]] static const bool sKnown =
    Engine::Reader::AddCommonNamespace("Quarrow.App") && Engine::Reader::AddCommonNamespace("Quarrow.Common");
