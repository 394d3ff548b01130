#pragma once
#include "Engine/Drawing/Drawable.h"

#include <cmath>
#include <span>
#include <unordered_map>

namespace Engine {

class Recording;
class Sprite;
class SpriteMask;
class SpriteRenderer;

// Finds what the cameras see, and draws it from the back to the front, in the order of DrawOrderOf. Each frame uses the same
// memory.
class DrawList {
public:
    void Draw(Recording& frame);

private:
    enum class Kind : uint32_t { Other, Sprite, Drawable, Group, Mask };
    // Something to draw: a plain sprite, another drawable, or a whole group.
    struct Item {
        uint64_t place = 0; // its layer, order and depth, packed into one number for sorting
        Kind kind : 3 = Kind::Other;
        uint32_t index : 29 = 0; // the index of the sprite, the drawable or the group
        uint32_t tint = 0;       // the tint of the sprite
        int Order() const;
    };
    struct Group {
        float alpha; // multiplied with that of the groups that contain it
        Box clip;    // what these groups and it leave visible
        std::vector<Item> items;
        std::vector<const SpriteMask*> masks;
    };
    // The data of a plain sprite. Most of what is drawn is one, so it is copied here: reaching the objects again would be slow.
    struct alignas(32) PlainSprite {
        const Sprite* sprite;
        Matrix squareToWorld;
    };

    Kind KindOf(const Component& component) {
        return &component.Type() == mLastKind.first ? mLastKind.second : LookUpKind(component);
    }
    Kind LookUpKind(const Component& component);
    uint32_t AddGroup(float alpha, const Box& clip);
    Item& AddItem(uint32_t group, SortingLayer layer, int order, float depth, Kind kind, size_t index);
    void AddPlain(const SpriteRenderer& renderer, const Object& object, uint32_t group, float depth);
    void CollectAll(const std::vector<Object*>& objects, uint32_t group, float depth, uint32_t camera);
    void Collect(const Object& object, uint32_t group, float depth, uint32_t camera);

    void Sort(std::vector<Item>& items);
    void DrawGroup(Recording& frame, uint32_t index);
    const Item* DrawMasked(Recording& frame, const Group& group, const Item* first);
    void DrawThroughMasks(Recording& frame, std::span<const Item> items, float alpha, bool isInside);
    static void DrawOne(Recording& frame, const Drawable& drawable, float alpha);
    void AddMasksOn(const Group& group, const Item& item);

    std::unordered_map<const ComponentType*, Kind> mKinds;
    std::pair<const ComponentType*, Kind> mLastKind{};
    struct {
        Color color;
        float alpha = NAN;
        uint32_t tint = 0;
    } mLastTint;                // of the last sprite, because neighbours mostly have the same
    std::vector<Group> mGroups; // the first two are for what is in no group, one for each camera
    uint32_t mGroupCount = 0;
    std::vector<PlainSprite> mSprites;
    std::vector<const Drawable*> mDrawables;
    std::vector<Item> mSorted;
    Box mSeen[2];
    std::vector<const SpriteMask*> mMasks; // the masks that affect what is being drawn
};

} // namespace Engine
