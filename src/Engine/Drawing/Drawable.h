#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Core/Time/Tween.h"

#include <compare>
#include <optional>
#include <span>

namespace Engine {

class Texture;

struct Vertex {
    Vec2 position; // in the world
    Vec2 texture;  // 0, 0 is the upper left corner of the picture, and 1, 1 the lower right
    Color color;
};

// Drawables use it to draw. It combines what they draw, so that the graphics card gets as few tasks as possible.
class Painter {
public:
    virtual ~Painter() = default;
    // Draws triangles, with three indices for each. Without a texture they have plain colours.
    virtual void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) = 0;
    void DrawQuad(const Texture* texture, const Vertex (&corners)[4]); // the corners in their order round the quad
    // Draws a box in the units of an object, in a plain colour or with a part of a texture.
    void DrawBox(const Matrix& toWorld, const Box& box, Color color, const Texture* texture = nullptr,
                 const Box& part = {{0, 0}, {1, 1}});
    virtual float PixelsPerUnit() const = 0;
};

// One of the layers in layers.json, which lists them from back to front: renderer->_SortingLayer = "Popups".
class SortingLayer {
public:
    SortingLayer() = default; // "Default"
    SortingLayer(std::string_view name);
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    SortingLayer(const std::string& name) : SortingLayer(std::string_view(name)) {}
    static SortingLayer Frontmost();
    const std::string& Name() const;
    int Rank() const { return mRank; } // its place in the list. "Default" has 0
    bool operator==(const SortingLayer&) const = default;

private:
    friend struct Codec<SortingLayer>;
    int mRank = 0;
};
template <> struct Codec<SortingLayer> {
    static void Read(SortingLayer& value, const Json& json, Reader& reader);
    static void Write(const SortingLayer& value, Json& json);
};

// Decides what is in front: the greater, the nearer to the player.
struct DrawOrder {
    // First the camera. Then, for each sorting group from the outermost one: layer, order, depth, and the place in the tree.
    std::vector<double> keys;
    std::partial_ordering operator<=>(const DrawOrder& other) const = default;
};
// The order of an object's drawable. If the object has none, the layer and the order given here are used.
DrawOrder DrawOrderOf(const Object* object, SortingLayer layer = {}, int order = 0);

// Sorts its object and everything below it as one thing: other things are completely behind or completely in front. A canvas of
// the UI is a sorting group too.
class SortingGroup : public Component {
public:
    SortingLayer FIELD(_SortingLayer);
    int FIELD(_Order, 0);

    static SortingGroup* Of(const Object* object); // the innermost group that contains the object, or null

    virtual bool IsDrawnByUICamera() const { return false; } // it and everything below it
    // Whether its order applies in the whole scene, also if it is inside another group.
    virtual bool IsApart() const { return IsDrawnByUICamera(); }
    virtual float Alpha() const { return 1; }              // applies to everything below it
    virtual std::optional<Box> Clip() const { return {}; } // only this part of the world is drawn
};

class Material;
enum class MaskInteraction { None, Inside, Outside };

// The base of components that draw something.
class Drawable : public Component {
public:
    Color FIELD(_Color);
    SortingLayer FIELD(_SortingLayer);
    int FIELD(_Order, 0);
    // Whether it is visible everywhere, or only inside or outside of masks.
    MaskInteraction FIELD(_MaskInteraction, MaskInteraction::None);
    Ref<Material> FIELD(_Material); // all drawables that share it can be faded together

    Color Tint() const { return mTint; }
    void SetTint(Color tint) { mTint = tint; } // multiplied with all that it draws. Controls use it, and leave _Color alone

    virtual void Draw(Painter& painter) const = 0;
    virtual Box WorldBounds() const = 0; // if they are outside the camera's view, it isn't drawn

private:
    Color mTint;
};

// These do nothing if the drawable is null, as with SetShown: content can leave out what is only seen. So do SetPicture, SetText
// and SetTouchable.
void SetColor(Ref<Drawable> drawable, Color color);
void SetAlpha(Ref<Drawable> drawable, float alpha);
void SetOrder(Ref<Drawable> drawable, int order);

Tween ColorTo(Ref<Drawable> target, Color to, float seconds, TweenOptions options = {});
Tween FadeTo(Ref<Drawable> target, float alpha, float seconds, TweenOptions options = {});

} // namespace Engine
