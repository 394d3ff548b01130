#include "Games/Base/StartLook.h"

namespace Games {

void StartLook::Remember(Ref<Object> root) {
    *this = {};
    LookBelow(root);
}

void StartLook::LookBelow(Ref<Object> object) {
    for (int index = 0; const Ref<Object>& child : object->Children()) {
        mParts.push_back({child, object, index++, child->LocalPosition(), child->Scale(), child->Tilt(), child->LocalAngle(),
                          child->LocalDepth(), child->IsActiveSelf()});
        for (const Ref<Drawable>& picture : child->GetAll<Drawable>()) {
            Ref<SpriteRenderer> renderer = picture.As<SpriteRenderer>();
            mPictures.push_back({picture, picture->_Color, picture->_Order, renderer ? renderer->_Sprite : nullptr,
                                 renderer ? renderer->_Size : Vec2()});
            mSwitches.push_back({picture, picture->IsEnabled()});
        }
        for (const Ref<Collider>& collider : child->GetAll<Collider>())
            mSwitches.push_back({collider, collider->IsEnabled()});
        LookBelow(child);
    }
}

void StartLook::PutBack() const {
    for (const Look& look : mPictures) {
        if (!look.picture)
            continue;
        look.picture->_Color = look.color;
        look.picture->_Order = look.order;
        Ref<SpriteRenderer> renderer = look.picture.As<SpriteRenderer>();
        if (!renderer)
            continue;
        renderer->_Size = look.size;
        if (look.sprite || !look.sprite.WasSet()) // it may have been unloaded since, and loaded anew
            renderer->_Sprite = look.sprite;
    }
    for (const Switch& each : mSwitches)
        if (each.component)
            each.component->SetEnabled(each.isOn);
    for (const Part& part : mParts) {
        if (!part.object || !part.parent)
            continue;
        if (part.object->Parent() != part.parent) {
            part.object->SetParent(part.parent, Keep::LocalPlacement);
            part.object->SetSiblingIndex(part.index);
        }
        if (!part.object->Get<UIRect>()) // the UI places these, for example the handle of a slider
            part.object->SetLocalPosition(part.place);
        part.object->SetLocalDepth(part.depth);
        part.object->SetLocalAngle(part.angle);
        part.object->SetTilt(part.tilt);
        part.object->SetScale(part.scale);
        part.object->SetActive(part.isActive);
    }
}

} // namespace Games
