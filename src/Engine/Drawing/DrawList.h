#pragma once
#include "Engine/Drawing/Drawable.h"

#include <unordered_map>

namespace Engine {

class Recording;
class Sprite;
class SpriteMask;
class SpriteRenderer;

// Finds what the cameras see and draws it from the hindmost to the front-most, in the order that DrawOrderOf tells. Its
// memory serves frame after frame.
class DrawList {
public:
    void Draw(Recording& frame);

private:
    enum class Kind { Other, Sprite, Drawable, Group, Mask };
    // A plain sprite, another drawable, or a group in place of one.
    struct Item {
        uint64_t place = 0; // its layer, order and depth, packed into one number
        int order = 0;
        Kind kind = Kind::Other;
        uint32_t index = 0; // of the sprite or the group
        const Drawable* drawable = nullptr;
    };
    struct Group {
        const SortingGroup* component;
        float alpha; // with that of the groups round it
        std::vector<Item> items;
        std::vector<const SpriteMask*> masks;
    };
    // Most of what is drawn. It is noted on the way through the tree, so that its object needn't be reached again.
    struct alignas(64) PlainSprite {
        const Sprite* sprite;
        Matrix toWorld;
        Box box;
        Color color;
    };

    Kind KindOf(const Component& component);
    uint32_t AddGroup(const SortingGroup* component, float alpha);
    Item& AddItem(uint32_t group, SortingLayer layer, int order, float depth, Kind kind);
    bool NoteIfPlain(const SpriteRenderer& renderer, const Object& object);
    void CollectAll(const std::vector<Object*>& objects, uint32_t group, float depth, uint32_t camera);
    void Collect(const Object& object, uint32_t group, float depth, uint32_t camera);

    void Sort(std::vector<Item>& items);
    void DrawGroup(Recording& frame, uint32_t index);
    const Item* DrawMasked(Recording& frame, const Group& group, const Item* first);
    static void DrawOne(Recording& frame, const Drawable& drawable, float alpha);
    void AddMasksOn(const Group& group, const Item& item);

    std::unordered_map<const ComponentType*, Kind> mKinds;
    std::pair<const ComponentType*, Kind> mLastKind{};
    std::vector<Group> mGroups; // the first two hold what lies outside all groups, for the main and the UI camera
    uint32_t mGroupCount = 0;
    std::vector<PlainSprite> mSprites;
    std::vector<Item> mSorted;
    Box mSeen[2];
    std::vector<const SpriteMask*> mMasks; // that reach what is being drawn
};

} // namespace Engine
