#pragma once
// Compiled once in each build folder, and read before every source of a game. That halves the time that a puzzle takes to
// compile.
#include "Games/Base/Puzzle.h"

namespace Games {

// Never used. With these usual kinds of field, the compiler has generated the code for them before it reads a puzzle.
struct UsualFields {
    int FIELD(number);
    float FIELD(amount);
    Vec2 FIELD(point);
    Color FIELD(color);
    Ref<Object> FIELD(object);
    Ref<SoundClip> FIELD(sound);
    Ref<Sprite> FIELD(sprite);
    Ref<SpriteRenderer> FIELD(renderer);
    Ref<Collider> FIELD(collider);
    Ref<Label> FIELD(label);
    std::vector<int> FIELD(numbers);
    std::vector<Vec2> FIELD(points);
    std::vector<Ref<Object>> FIELD(objects);
    std::vector<Ref<Sprite>> FIELD(sprites);
    std::vector<Ref<SpriteRenderer>> FIELD(renderers);
};

} // namespace Games
