/*
 * Turns boxes and quads into triangles, changes colours at once or over time, and works out what
 * is in front of what. Layer names become ranks as soon as a SortingLayer is made or read, counted
 * from "Default", so later comparisons need just numbers. DrawOrderOf puts the camera, the ranks
 * and orders of the enclosing groups, the depths and the places in the tree into one list of keys,
 * compared from the first key on.
 */
#include "Engine/Drawing/Drawable.h"

#include "Engine/Core/Assets/Reader.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Drawing/SpriteRenderer.h"

#include <algorithm>

namespace Engine {

INTERFACE(Drawable)
COMPONENT(SortingGroup)
DATA_ASSET(Material)

void Painter::DrawBox(const Matrix& toWorld, const Box& box, Color color, const Texture* texture, const Box& part) {
    // The corners go lower left, lower right, upper right, upper left, which is the round order
    // that DrawQuad needs. The picture's y runs down while the world's runs up, so box.min gets
    // part.max.y: with the default part, the lower left corner gets 0, 1.
    DrawQuad(texture, {{toWorld.Point(box.min), {part.min.x, part.max.y}, color},
                       {toWorld.Point({box.max.x, box.min.y}), part.max, color},
                       {toWorld.Point(box.max), {part.max.x, part.min.y}, color},
                       {toWorld.Point({box.min.x, box.max.y}), part.min, color}});
}

void Painter::DrawQuad(const Texture* texture, const Vertex (&corners)[4]) {
    // Both triangles share the diagonal from corner 0 to corner 2. With corners in a zigzag order
    // they would overlap and leave a gap.
    static constexpr int cTriangles[] = {0, 1, 2, 0, 2, 3};
    Draw(texture, corners, cTriangles);
}

void SetColor(Ref<Drawable> drawable, Color color) {
    if (drawable)
        drawable->_Color = color;
}

void SetAlpha(Ref<Drawable> drawable, float alpha) {
    if (drawable)
        drawable->_Color.a = alpha;
}

void SetOrder(Ref<Drawable> drawable, int order) {
    if (drawable)
        drawable->_Order = order;
}

Tween ColorTo(Ref<Drawable> target, Color to, float seconds, TweenOptions options) {
    // The functions hold their own copy of the reference, so they don't depend on the parameter
    // after the return.
    return PropertyTo(
        target, [target] { return target->_Color; }, [target](Color color) { target->_Color = color; }, to, seconds, options);
}

Tween FadeTo(Ref<Drawable> target, float alpha, float seconds, TweenOptions options) {
    // Writes the alpha alone, so red, green and blue can change meanwhile. ColorTo writes the
    // alpha too, so the two disturb each other on one drawable.
    return PropertyTo(
        target, [target] { return target->_Color.a; }, [target](float a) { target->_Color.a = a; }, alpha, seconds, options);
}

Tween FadeTo(Ref<Material> target, float alpha, float seconds, TweenOptions options) {
    return PropertyTo(
        target, [target] { return target->_Alpha; }, [target](float a) { target->_Alpha = a; }, alpha, seconds, options);
}

// ---- Layers ----

struct SortingLayers {
    static SortingLayers& Current() { return World::Current().Part<SortingLayers>(); }
    std::vector<std::string> names{"Default"};
    // Where "Default" is in names. Rank subtracts it, and Name adds it again.
    int defaultAt = 0;

    SortingLayers() {
        static const std::string cFile = "layers.json", cWho = "the drawing";
        // Without the file, the list keeps its single "Default", with rank 0.
        std::optional<Json> json = Assets::Current().FindFile(cFile) ? Assets::Current().ReadJson(cFile, cWho) : std::nullopt;
        if (!json)
            return;
        std::vector<std::shared_ptr<Asset>> uses;
        Reader reader(cFile, uses);
        std::vector<std::string> listed;
        Codec<std::vector<std::string>>::Read(listed, *json, reader);
        // If "Default" isn't listed, it becomes the backmost layer. The result of insert replaces
        // place, because inserting invalidates the old iterator.
        auto place = std::ranges::find(listed, "Default");
        if (place == listed.end())
            place = listed.insert(listed.begin(), "Default");
        defaultAt = static_cast<int>(place - listed.begin());
        names = listed;
    }

    std::optional<int> Rank(std::string_view name) const {
        // With "sky", "Default", "uilayer", defaultAt is 1 and the ranks are -1, 0 and 1.
        auto found = std::ranges::find(names, name);
        return found == names.end() ? std::nullopt : std::optional(static_cast<int>(found - names.begin()) - defaultAt);
    }
};

// An unknown name leaves the rank at 0, which is "Default".
SortingLayer::SortingLayer(std::string_view name) {
    if (auto rank = SortingLayers::Current().Rank(name))
        mRank = *rank;
    else
        LogError("There is no sorting layer {}", name);
}

// The list has at least "Default", so there is a last name.
SortingLayer SortingLayer::Frontmost() { return SortingLayers::Current().names.back(); }

const std::string& SortingLayer::Name() const {
    return SortingLayers::Current().names.at(mRank + SortingLayers::Current().defaultAt);
}

void Codec<SortingLayer>::Read(SortingLayer& value, const Json& json, Reader& reader) {
    std::string name;
    Codec<std::string>::Read(name, json, reader);
    // After a failure, value keeps the layer that it had.
    if (auto rank = SortingLayers::Current().Rank(json == 0 ? "Default" : name)) // editors number the others as they like
        value.mRank = *rank;
    else if (json.is_string() || json.is_number())
        reader.Wrong("there is no such sorting layer");
}

// The name stays right when layers.json gets more layers, while a rank could shift.
void Codec<SortingLayer>::Write(const SortingLayer& value, Json& json) { json = value.Name(); }

// ---- Order ----

// Of several on one object, the canvas sorts it, or else the first that has a layer or an order.
SortingGroup* SortingGroup::Of(const Object* object) {
    auto rank = [](const SortingGroup& group) {
        return group.IsApart() ? 2 : group._Order != 0 || group._SortingLayer != SortingLayer() ? 1 : 0;
    };
    SortingGroup* found = nullptr;
    // The climb ends at the first object with an enabled group. Among equal ranks the earlier
    // component wins, because only a greater one replaces it.
    for (; object && !found; object = object->Parent())
        for (Component* component : object->Components())
            if (auto* group = CastComponent<SortingGroup>(component); group && group->IsEnabled())
                if (!found || rank(*group) > rank(*found))
                    found = group;
    return found;
}

// Adds the keys of the outer groups first, by recursion, so they weigh more than those further in.
static void AddKeys(std::vector<double>& keys, const Object* object, SortingLayer layer, int order, const SortingGroup* group) {
    const Object* outermost = nullptr;
    if (group) {
        outermost = group->Owner();
        // The search goes on from the parent, or it would find the same group without end. A group
        // that is apart passes null, so its keys begin as if nothing contained it.
        AddKeys(keys, outermost, group->_SortingLayer, group->_Order,
                group->IsApart() ? nullptr : SortingGroup::Of(outermost->Parent()));
    }
    // A smaller depth is nearer to the player, hence the reversed sign.
    keys.insert(keys.end(), {double(layer.Rank()), double(order), 0.0 - object->Depth()});
    size_t way = keys.size();
    for (; object != outermost; object = object->Parent())
        keys.push_back(object->SiblingIndex());
    // The climb collects the innermost index first, but the outermost must be compared first: 2, 4
    // becomes 4, 2. If all else is equal, a parent has fewer keys than its child and so lies
    // behind it.
    std::reverse(keys.begin() + static_cast<long>(way), keys.end());
}

DrawOrder DrawOrderOf(const Object* object, SortingLayer layer, int order) {
    Ref<Drawable> drawable = object->Get<SpriteRenderer>(); // and not the sparks that may fly over it
    if (!drawable)
        drawable = object->Get<Drawable>();
    if (drawable) {
        layer = drawable->_SortingLayer;
        order = drawable->_Order;
    }
    // This key is 0 or 1 and comes before all layers, so no layer or order lifts something of the
    // scene above the UI.
    DrawOrder result{{double(Camera::Of(object)->_IsUICamera)}};
    AddKeys(result.keys, object, layer, order, SortingGroup::Of(object));
    return result;
}

} // namespace Engine
