#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Remembers how a board looks at the start. It suits a puzzle whose content tells what each step shows, hides, fades and moves.
// Call PutBack in LayOut: the first call remembers the look of everything below the board's root, and each later one restores it.
class StartLook {
public:
    void PutBack(Ref<Object> board);

private:
    struct Part {
        Ref<Object> object;
        Vec2 place, scale;
        float angle;
        bool isActive;
    };
    struct Look {
        Ref<Drawable> picture;
        Color color;
        int order;
        Ref<Sprite> sprite; // of a SpriteRenderer
    };
    struct Switch {
        Ref<Component> component;
        bool isOn;
    };

    void LookAt(Ref<Object> object);

    std::vector<Part> mParts;
    std::vector<Look> mPictures;
    std::vector<Switch> mSwitches; // of pictures and colliders
};

} // namespace Games
