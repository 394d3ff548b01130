#pragma once
#include "Engine/Objects/Component.h"

#include <compare>
#include <span>

namespace Engine {

class Texture;

struct Vertex {
    Vec2 position; // in the world
    Vec2 texture;  // 0, 0 is the picture's top left, 1, 1 its bottom right
    Color color;
};

// What drawables draw with. It sends as few batches to the graphics card as their order allows.
class Painter {
public:
    virtual ~Painter() = default;
    // Triangles by three indices each; without a texture they are plain colour.
    virtual void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) = 0;
    void DrawQuad(const Texture* texture, const Vertex (&corners)[4]); // one after another round the quad
};

// Where something lies between what is behind it and what is in front: greater is nearer to the player.
struct DrawOrder {
    // From the outermost sorting group or canvas inwards: layer, order, depth, place in the tree.
    std::vector<std::array<float, 4>> levels;
    std::partial_ordering operator<=>(const DrawOrder& other) const = default;
};
// That of an object's drawable; for one without a picture, that of its collider's own order.
DrawOrder DrawOrderOf(const Object* object);

// A component with a picture.
class Drawable : public Component {
public:
    std::string FIELD(_SortingLayer, "Default"); // content/layers.json lists them, hindmost first
    int FIELD(_Order, 0);

    virtual void Draw(Painter& painter) const = 0;
    virtual Box WorldBounds() const = 0; // what lies outside the camera's view isn't drawn
};

} // namespace Engine
