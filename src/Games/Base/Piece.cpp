#include "Games/Base/Piece.h"

namespace Games {

// The piece itself may be hidden, for example on a later level.
static bool IsShownOn(const Object& piece, const Object* part) {
    while (part != &piece && part->IsActiveSelf())
        part = part->Parent();
    return part == &piece;
}

static bool IsSeen(const SpriteRenderer& picture) { return picture.IsEnabled() && picture._Color.a > 0; }
static bool IsSeen(const Collider&) { return true; } // one that is off may be switched on by a move

template <class T> Ref<T> FindOwn(const Object& piece, Ref<T>& found) {
    if (found)
        return found;
    std::vector<Ref<T>> parts = piece.GetAllBelow<T>(true);
    if (parts.empty())
        return {};
    auto rank = [&](const Ref<T>& part) {
        return !IsShownOn(piece, part->Owner()) ? 0 : part->Owner() == &piece || IsSeen(*part) ? 2 : 1;
    };
    Ref<T> first = *std::ranges::max_element(parts, {}, rank);
    if (rank(first) == 2) // otherwise it may be another one that fades in
        found = first;
    return first;
}
template Ref<SpriteRenderer> FindOwn(const Object&, Ref<SpriteRenderer>&);
template Ref<Collider> FindOwn(const Object&, Ref<Collider>&);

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
