#pragma once
#include "Engine/Drawing/Drawable.h"

#include <unordered_map>

namespace Engine {

class Recording;
class SpriteMask;

// Finds what the cameras see and draws it from the hindmost to the front-most, in the order that DrawOrderOf tells. Its
// memory serves frame after frame.
class DrawList {
public:
    void Draw(Recording& frame);

private:
    // A drawable, or a group in place of one. Its layer, order and depth are packed into one number.
    struct Item {
        uint64_t place;
        const Drawable* drawable;
        const Object* object; // the drawable's
        uint32_t group;
        int order;
    };
    struct Group {
        const SortingGroup* component;
        float alpha; // with that of the groups round it
        std::vector<Item> items;
        std::vector<const SpriteMask*> masks;
    };
    enum class Kind { Other, Drawable, Group, Mask };

    Kind KindOf(const Component& component);
    uint32_t AddGroup(const SortingGroup* component, float alpha);
    void AddItem(uint32_t group, SortingLayer layer, int order, float depth, const Drawable* drawable, uint32_t inner);
    void Collect(const Object& object, uint32_t group, float depth, uint32_t camera);

    void Sort(std::vector<Item>& items);
    static void Fetch(const Item& item);
    void DrawGroup(Recording& frame, uint32_t index);
    const Item* DrawMasked(Recording& frame, const Group& group, const Item* first);
    static void DrawOne(Recording& frame, const Drawable& drawable, float alpha);
    void AddMasksOn(const Group& group, const Item& item);

    std::unordered_map<const ComponentType*, Kind> mKinds;
    std::pair<const ComponentType*, Kind> mLastKind{};
    std::vector<Group> mGroups; // the first two hold what lies outside all groups, for the main and the UI camera
    uint32_t mGroupCount = 0;
    std::vector<Item> mSorted;
    Box mSeen[2];
    std::vector<const SpriteMask*> mMasks; // that reach what is being drawn
};

} // namespace Engine
