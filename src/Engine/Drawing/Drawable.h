#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Core/Time/Tween.h"

#include <cmath>
#include <compare>
#include <optional>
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
    // A box of an object, in plain colour or with a part of a texture.
    void DrawBox(const Matrix& toWorld, const Box& box, Color color, const Texture* texture = nullptr,
                 const Box& part = {{0, 0}, {1, 1}});
    virtual float PixelsPerUnit() const = 0;
};

// One of the layers that layers.json lists, hindmost first: renderer->_SortingLayer = "Popups".
class SortingLayer {
public:
    SortingLayer() = default; // "Default"
    SortingLayer(std::string_view name);
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    SortingLayer(const std::string& name) : SortingLayer(std::string_view(name)) {}
    static SortingLayer Frontmost();
    const std::string& Name() const;
    int Rank() const { return mRank; } // that of "Default" is 0
    bool operator==(const SortingLayer&) const = default;

private:
    friend struct Codec<SortingLayer>;
    int mRank = 0;
};
template <> struct Codec<SortingLayer> {
    static void Read(SortingLayer& value, const Json& json, Reader& reader);
    static void Write(const SortingLayer& value, Json& json);
};

// Where something lies between what is behind it and what is in front: greater is nearer to the player.
struct DrawOrder {
    // The camera, then from the outermost sorting group inwards: layer, order, depth, way down the tree.
    std::vector<double> keys;
    std::partial_ordering operator<=>(const DrawOrder& other) const = default;
};
// That of an object's drawable; an object without one gets the layer and the order that are given here.
DrawOrder DrawOrderOf(const Object* object, SortingLayer layer = {}, int order = 0);

// Draws its object and all below it as one thing: what lies outside comes wholly behind or wholly in front.
// A canvas of the UI is one too.
class SortingGroup : public Component {
public:
    SortingLayer FIELD(_SortingLayer);
    int FIELD(_Order, 0);

    static SortingGroup* Of(const Object* object); // the innermost one that it lies in; null outside all

    virtual bool IsOnScreen() const { return false; }      // drawn by the UI camera, with all below it
    virtual bool IsApart() const { return IsOnScreen(); }  // its order counts in the whole scene, whatever group it lies in
    virtual float Alpha() const { return 1; }              // of all below it
    virtual std::optional<Box> Clip() const { return {}; } // the part of the world beyond which nothing of it is drawn
};

class Material;
enum class MaskInteraction { None, Inside, Outside };

// The bounds of what isn't there: they touch nothing, and grow with Around.
inline constexpr Box cNowhere{{HUGE_VALF, HUGE_VALF}, {-HUGE_VALF, -HUGE_VALF}};

// A component with a picture.
class Drawable : public Component {
public:
    Color FIELD(_Color);
    SortingLayer FIELD(_SortingLayer);
    int FIELD(_Order, 0);
    MaskInteraction FIELD(_MaskInteraction, MaskInteraction::None); // shown only inside or outside the masks that reach it
    Ref<Material> FIELD(_Material);                                 // its alpha fades all that share it

    virtual void Draw(Painter& painter) const = 0;
    virtual Box WorldBounds() const = 0; // what lies outside the camera's view isn't drawn
};

Tween ColorTo(Ref<Drawable> target, Color to, float seconds, TweenOptions options = {});
Tween FadeTo(Ref<Drawable> target, float alpha, float seconds, TweenOptions options = {});

} // namespace Engine
