#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Remembers how everything below an object looks, and restores it: parents, places, angles, scales, pictures, colours, orders,
// and what is active or switched on. Texts aren't remembered, because the language may change.
class StartLook {
public:
    void Remember(const Object& root);
    void PutBack(const Object& root) const; // takes the same object, or one below it
    // Lets the function run, and remembers the present look of all objects that it has changed.
    void Follow(const Object& root, const std::function<void()>& change);

private:
    struct Look {
        Ref<Drawable> picture;
        Color color;
        int order;
        Ref<Sprite> sprite; // the sprite of a SpriteRenderer
        Vec2 size;
        void PutBack() const;
        bool operator==(const Look&) const = default;
    };
    struct Switch {
        Ref<Component> component;
        bool isOn;
        bool operator==(const Switch&) const = default;
    };
    struct Part {
        Ref<Object> object, parent;
        int index;
        Vec2 place, scale, tilt;
        float angle, depth;
        bool isActive;
        std::vector<Look> pictures = {};
        std::vector<Switch> switches = {}; // the switches of pictures and colliders
        Ref<SortingGroup> group = {};
        int groupOrder = 0;
        void PutBack() const;
        bool operator==(const Part&) const = default;
    };

    void LookBelow(const Object& object);

    std::vector<Part> mParts; // parents before their children
};

} // namespace Games
