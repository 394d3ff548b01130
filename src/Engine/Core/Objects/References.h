#pragma once
#include "Engine/Core/Objects/Field.h"

namespace Engine {

// Calls the function for each reference in the fields, also inside lists and records. It gets the field's name, such as
// "_Slots._Coin".
void ForEachReference(void* owner, const FieldList& fields, const std::function<void(AnyRef&, const std::string& field)>& call);

// Whether a field can refer to the class with this name, because it is registered with COMPONENT or INTERFACE.
bool CanBeReferredTo(const std::string& type);

// The full names of the components that are called so in some namespace: "Gallery.Lamp" for "Lamp". At most four.
std::vector<std::string> FullNames(std::string_view name);

// The components with this word in their full names, each with the types and defaults of its fields.
std::string DescribeComponents(const std::string& word);

// The names of the REQUIRED fields that are empty or contain a reference that was never set.
std::vector<std::string> UnsetFields(void* owner, const FieldList& fields);

} // namespace Engine
