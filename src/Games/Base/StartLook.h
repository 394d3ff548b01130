#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Remembers how everything below an object looks, and restores it: parents, places, angles, scales, pictures, colours, orders,
// and what is active or switched on. Texts aren't remembered, because the language may change.
class StartLook {
public:
    void Remember(Ref<Object> root);
    void PutBack() const;

private:
    struct Part {
        Ref<Object> object, parent;
        int index;
        Vec2 place, scale, tilt;
        float angle, depth;
        bool isActive;
    };
    struct Look {
        Ref<Drawable> picture;
        Color color;
        int order;
        Ref<Sprite> sprite; // of a SpriteRenderer
        Vec2 size;
    };
    struct Switch {
        Ref<Component> component;
        bool isOn;
    };

    void LookBelow(Ref<Object> object);

    std::vector<Part> mParts;
    std::vector<Look> mPictures;
    std::vector<Switch> mSwitches; // of pictures and colliders
};

} // namespace Games
