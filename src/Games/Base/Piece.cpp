#include "Games/Base/Piece.h"

namespace Games {

// The piece itself may be hidden, for example on a later level.
static bool IsShownOn(const Object& piece, const Object* part) {
    while (part != &piece && part->IsActiveSelf())
        part = part->Parent();
    return part == &piece;
}

template <class T> Ref<T> FindOwn(const Object& piece, Ref<T>& found) {
    if (found)
        return found;
    std::vector<Ref<T>> parts = piece.GetAllBelow<T>(true);
    auto shown = std::ranges::find_if(parts, [&](auto part) { return IsShownOn(piece, part->Owner()); });
    if (shown != parts.end())
        found = *shown;
    return found || parts.empty() ? found : parts.front();
}
template Ref<SpriteRenderer> FindOwn(const Object&, Ref<SpriteRenderer>&);
template Ref<Collider> FindOwn(const Object&, Ref<Collider>&);

Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent) {
    return original ? Spawn(original, parent, original->LocalPosition()) : nullptr;
}

Ref<Object> Spawn(Ref<Object> original, Ref<Object> parent, Vec2 place) {
    if (!original)
        return nullptr;
    Ref<Object> copy = original->Copy(parent);
    copy->SetLocalPosition(place);
    copy->SetActive(true);
    return copy;
}

void SetLit(Ref<SpriteRenderer> light, bool lit) {
    if (light && light->Owner()->GetBelow<Collider>(true))
        SetDrawn(light, lit);
    else
        SetShown(light, lit);
}

Ref<Object> PieceOf(const Collider& collider) {
    auto isOfTheGame = [](const Component* component) { // and not a helper of any scene, such as AddressedSprite or LocaleData
        return std::ranges::none_of(std::array{"Engine.", "Flow.", "Quarrow.App.", "Quarrow.Common."},
                                    [&](const char* layer) { return component->Type().name.starts_with(layer); });
    };
    Ref<Object> object = collider.Owner();
    while (object->Parent() && std::ranges::none_of(object->Components(), isOfTheGame))
        object = object->Parent();
    return object;
}

} // namespace Games
