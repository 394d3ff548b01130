/*
 * Records the look of everything below a board's root on the first call, and writes it back on
 * later ones. LookAt goes down through the children and fills the lists that PutBack reads. An
 * object added after that isn't in them, so PutBack leaves it alone.
 */
#include "Games/Mechanics/StartLook.h"

namespace Games {

void StartLook::PutBack(Ref<Object> board) {
    if (mParts.empty())
        return LookAt(board);
    for (const Look& look : mPictures) {
        if (!look.picture)
            continue;
        look.picture->_Color = look.color;
        look.picture->_Order = look.order;
        if (Ref<SpriteRenderer> renderer = look.picture.As<SpriteRenderer>())
            renderer->_Sprite = look.sprite;
    }
    for (const Switch& each : mSwitches)
        if (each.component)
            each.component->SetEnabled(each.isOn);
    for (const Part& part : mParts) {
        if (!part.object)
            continue;
        part.object->SetLocalPosition(part.place);
        part.object->SetLocalAngle(part.angle);
        part.object->SetScale(part.scale);
        // Comes last, so that the object's own pictures, colliders and place are right when it
        // becomes active.
        part.object->SetActive(part.isActive);
    }
}

void StartLook::LookAt(Ref<Object> object) {
    for (const Ref<Object>& child : object->Children()) {
        // Keeps the object's own switch, since a child of a hidden parent may itself be on.
        mParts.push_back({child, child->LocalPosition(), child->Scale(), child->LocalAngle(), child->IsActiveSelf()});
        for (const Ref<Drawable>& picture : child->GetAll<Drawable>()) {
            Ref<SpriteRenderer> renderer = picture.As<SpriteRenderer>();
            mPictures.push_back({picture, picture->_Color, picture->_Order, renderer ? renderer->_Sprite : nullptr});
            mSwitches.push_back({picture, picture->IsEnabled()});
        }
        for (const Ref<Collider>& collider : child->GetAll<Collider>())
            mSwitches.push_back({collider, collider->IsEnabled()});
        LookAt(child);
    }
}

} // namespace Games
