#pragma once
#include "Engine/Core/Objects/Field.h"

namespace Engine {

// Calls for each reference that the fields hold, however deep in lists and records, with its field's name: "_Slots._Coin".
void ForEachReference(void* owner, const FieldList& fields, const std::function<void(AnyRef&, const std::string& field)>& call);

// Whether a field can refer to a class of this name: COMPONENT or INTERFACE has made it known.
bool CanBeReferredTo(const std::string& type);

// The names of the REQUIRED fields that are empty or hold a reference that was never set.
std::vector<std::string> UnsetFields(void* owner, const FieldList& fields);

} // namespace Engine
