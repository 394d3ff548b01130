/*
 * Builds a variant of a board for a play without touching the loaded one. ChangedBoard writes a
 * small scene that names the original as its template and lists only the differences, and PlaceOf
 * finds where in that JSON each value belongs. The original's objects are used just to look up
 * parts, components and fields.
 */
#include "Harness/App/ChangedBoard.h"

#include "Engine/Core/Assets/JsonText.h"
#include "Harness/PlayWords.h"

namespace Engine {

// If it isn't a field of a component, it is written as a property of the object. The loader logs it if there is no such property.
static Json& PlaceOf(const std::string& field, const Object& object, Json& written) {
    // "Dial._Steps" looks for _Steps in a component of type Dial. A plain "_Steps" takes the first
    // component that has such a field.
    size_t dot = field.rfind('.');
    std::string name = field.substr(dot + 1);
    for (const Component* component : object.Components())
        if ((dot == std::string::npos || PlaySteps::IsOfType(*component, field.substr(0, dot))) &&
            FindField(component->Type().fields(), name))
            return written[component->Type().name][name];
    return written[field];
}

std::shared_ptr<SceneFile> ChangedBoard(const std::string& address, const Play::Words& changes) {
    std::shared_ptr<SceneFile> original = Assets::Current().Load<SceneFile>(address, "a play");
    if (!original || !original->Template())
        FailPlay("the board can't be loaded");
    Json copy = {{"template", address}};
    for (size_t i = 0; i < changes.size(); i += 2) {
        const std::string &field = changes[i], path = field.substr(0, field.find('.'));
        // "Lock/Dial1.Dial._Steps" gives the path "Lock/Dial1" and leaves "Dial._Steps" for
        // PlaceOf. If no child has that path, as when "Dial._Steps" means a component of the root,
        // the whole text is looked up on the root.
        Ref<Object> part = path == field ? nullptr : original->Template()->Child(path);
        Json& place = part ? PlaceOf(field.substr(path.size() + 1), *part, copy["change"][path])
                           : PlaceOf(field, *original->Template(), copy);
        // A value that parses as JSON keeps its type, so 3 becomes a number. Any other text, such
        // as open, is stored as a string below. A field without a value makes at() throw.
        place = ParseJson(changes.at(i + 1)).value;
        if (place.is_discarded())
            place = changes[i + 1];
    }
    return SceneFile::From(address + ", as the play changes it", std::move(copy));
}

} // namespace Engine
