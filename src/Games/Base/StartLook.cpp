/*
 * Takes a snapshot of the objects below a root, depth first, and writes it back later in passes.
 * Remember fills mParts, Follow replaces the entries of objects that a function has changed, and
 * PutBack restores the entries whose remembered parent lies below the given root. Places and looks
 * come back first, then the active flags, and the story's changes last, because they must win over
 * the start look.
 */
#include "Games/Base/StartLook.h"

#include "Chapter/SceneObjects/InteractiveObject.h"

#include <algorithm>

namespace Games {

void StartLook::Remember(const Object& root) {
    mParts.clear();
    LookBelow(root);
}

void StartLook::LookBelow(const Object& object) {
    // The index starts at 0 for each parent, so it is the sibling index that Part::PutBack needs
    // later.
    for (int index = 0; const Ref<Object>& child : object.Children()) {
        Part part = {child,
                     child->Parent(),
                     index++,
                     AnchoredPosition(*child),
                     child->Scale(),
                     child->Tilt(),
                     child->LocalAngle(),
                     child->LocalDepth(),
                     child->IsActiveSelf()};
        for (const Ref<Drawable>& picture : child->GetAll<Drawable>()) {
            Ref<SpriteRenderer> renderer = picture.As<SpriteRenderer>();
            part.pictures.push_back({picture, picture->_Color, picture->_Order, renderer ? renderer->_Sprite : nullptr,
                                     renderer ? renderer->_Size : Vec2()});
            part.switches.push_back({picture, picture->IsEnabled()});
        }
        for (const Ref<Collider>& collider : child->GetAll<Collider>())
            part.switches.push_back({collider, collider->IsEnabled()});
        if ((part.group = child->Get<SortingGroup>()))
            part.groupOrder = part.group->_Order;
        mParts.push_back(std::move(part));
        LookBelow(*child);
    }
}

void StartLook::Follow(const Object& root, const std::function<void()>& change) {
    StartLook before, after;
    before.Remember(root);
    change();
    after.Remember(root);
    // Parts compare as a whole, index included: if the change moves the third child to the front,
    // the first two count as changed too. An object without an entry in mParts isn't added, and
    // one that has left the root keeps its old entry.
    for (const Part& part : after.mParts)
        if (!std::ranges::count(before.mParts, part))
            if (auto known = std::ranges::find(mParts, part.object, &Part::object); known != mParts.end())
                *known = part;
}

void StartLook::PutBack(const Object& root) const {
    // The remembered parent decides, not the present one, so a part that was moved elsewhere is
    // still brought back.
    auto forEach = [&](const auto& act) {
        for (const Part& part : mParts)
            if (part.object && part.parent && part.parent->IsBelow(&root))
                act(part);
    };
    forEach([](const Part& part) { part.PutBack(); });
    forEach([](const Part& part) { part.object->SetActive(part.isActive); }); // it finds everything else in its place already
    // What the story has done to these parts since the first opening is done again, in the order in which a save restores it. So
    // a taken item stays away.
    for (const Ref<InteractiveObject>& thing : World::Current().FindComponents<InteractiveObject>(true))
        thing->ShowAgain(root);
    forEach([](const Part& part) {
        if (Ref<SerializedSceneObject> changed = part.object->Get<SerializedSceneObject>())
            changed->ShowAgain();
    });
    forEach([](const Part& part) {
        if (Ref<SceneObject> used = part.object->Get<SceneObject>())
            used->PutAwayIfUsed();
    });
}

void StartLook::Part::PutBack() const {
    // The parent comes first, because the local values set below are relative to it.
    if (object->Parent() != parent) {
        object->SetParent(parent, Keep::LocalPlacement);
        object->SetSiblingIndex(index);
    }
    SetAnchoredPosition(*object, place);
    object->SetLocalDepth(depth);
    object->SetLocalAngle(angle);
    object->SetTilt(tilt);
    object->SetScale(scale);
    for (const Look& look : pictures)
        if (look.picture)
            look.PutBack();
    for (const Switch& each : switches)
        if (each.component)
            each.component->SetEnabled(each.isOn);
    if (group)
        group->_Order = groupOrder;
}

void StartLook::Look::PutBack() const {
    picture->_Color = color;
    picture->_Order = order;
    Ref<SpriteRenderer> renderer = picture.As<SpriteRenderer>();
    if (!renderer)
        return;
    renderer->_Size = size;
    // A sprite that was empty from the start is put back as empty. One that was set but is gone
    // now leaves the renderer's present sprite alone.
    if (sprite || !sprite.WasSet()) // it may have been unloaded since, and loaded anew
        renderer->_Sprite = sprite;
}

} // namespace Games
