#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// How a board looks at its start, for a puzzle whose content lists what its steps show, hide, fade and move. PutBack belongs in
// LayOut: the first call takes a look, and each later one puts everything below the board's root back.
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
