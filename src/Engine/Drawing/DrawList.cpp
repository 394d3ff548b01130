#include "Engine/Drawing/DrawList.h"

#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Graphics.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Drawing/SpriteMask.h"
#include "Engine/Objects/World.h"

#include <algorithm>
#include <bit>

namespace Engine {

void DrawList::Draw(Graphics& graphics) {
    Ref<Camera> cameras[] = {Camera::Main(), Camera::UI()};
    mGroupCount = mPlace = 0;
    for (uint32_t camera : {0, 1}) {
        AddGroup(nullptr, 1);
        mSeen[camera] = cameras[camera]->SeenWorld();
    }
    for (const Object* root : World::Current().Roots())
        if (root->mActive)
            Collect(*root, 0, 0, 0);

    graphics.Clear(cameras[0]->_Background);
    for (uint32_t camera : {0, 1}) {
        auto toTarget = [&](Vec2 world) {
            Vec2 view = cameras[camera]->WorldToView(world);
            return Vec2{view.x, 1 - view.y} * graphics.TargetSize();
        };
        Vec2 origin = toTarget({0, 0});
        graphics.Look({toTarget({1, 0}) - origin, toTarget({0, 1}) - origin, origin});
        DrawGroup(graphics, camera);
    }
}

// ---- What there is ----

DrawList::Kind DrawList::KindOf(const Component& component) {
    auto [known, isNew] = mKinds.try_emplace(&component.Type(), Kind::Other);
    if (isNew)
        known->second = dynamic_cast<const Drawable*>(&component)       ? Kind::Drawable
                        : dynamic_cast<const SortingGroup*>(&component) ? Kind::Group
                        : dynamic_cast<const SpriteMask*>(&component)   ? Kind::Mask
                                                                        : Kind::Other;
    return known->second;
}

uint32_t DrawList::AddGroup(const SortingGroup* component, float alpha) {
    if (mGroupCount == mGroups.size())
        mGroups.emplace_back();
    Group& group = mGroups[mGroupCount];
    group.component = component;
    group.alpha = alpha;
    group.items.clear();
    group.masks.clear();
    return mGroupCount++;
}

// Brings a number into a form whose bits compare as it does.
static uint32_t Comparable(int value) { return static_cast<uint32_t>(value) ^ 0x80000000; }
static uint32_t Comparable(float value) {
    auto bits = std::bit_cast<uint32_t>(value);
    return bits & 0x80000000 ? ~bits : bits | 0x80000000;
}

void DrawList::AddItem(uint32_t group, SortingLayer layer, int order, float depth, const Drawable* drawable, uint32_t inner) {
    mGroups[group].items.push_back(
        {{uint64_t{Comparable(layer.Rank())} << 32 | Comparable(order), uint64_t{Comparable(0.0f - depth)} << 32 | mPlace++},
         drawable,
         inner,
         order});
}

void DrawList::Collect(const Object& object, uint32_t group, float depth, uint32_t camera) {
    depth += object.mDepth;
    for (const Component* component : object.mComponents)
        if (KindOf(*component) == Kind::Group && component->IsActive()) {
            auto* sorting = static_cast<const SortingGroup*>(component);
            uint32_t inner = AddGroup(sorting, mGroups[group].alpha * sorting->Alpha());
            camera |= sorting->IsOnScreen();
            AddItem(sorting->IsApart() ? camera : group, sorting->_SortingLayer, sorting->_Order, depth, nullptr, inner);
            group = inner;
            break;
        }
    for (const Component* component : object.mComponents) {
        Kind kind = component->IsActive() ? KindOf(*component) : Kind::Other;
        if (kind == Kind::Mask) {
            mGroups[group].masks.push_back(static_cast<const SpriteMask*>(component));
        } else if (kind == Kind::Drawable) {
            auto* drawable = static_cast<const Drawable*>(component);
            if (drawable->WorldBounds().Touches(mSeen[camera]))
                AddItem(group, drawable->_SortingLayer, drawable->_Order, depth, drawable, 0);
        }
    }
    for (const Object* child : object.mChildren)
        if (child->mActive)
            Collect(*child, group, depth, camera);
}

// ---- Drawing it ----

void DrawList::DrawGroup(Graphics& graphics, uint32_t index) {
    Group& group = mGroups[index];
    if (!std::ranges::is_sorted(group.items, {}, &Item::place))
        std::ranges::sort(group.items, {}, &Item::place);
    for (const Item *item = group.items.data(), *end = item + group.items.size(); item != end;) {
        if (!item->drawable) {
            size_t outer = mMasks.size();
            AddMasksOn(group, *item);
            std::optional<Box> clip = mGroups[item->group].component->Clip();
            Graphics::Clip before = clip ? graphics.ClipTo(*clip) : Graphics::Clip();
            DrawGroup(graphics, item->group);
            if (clip)
                graphics.Restore(before);
            mMasks.resize(outer);
            item++;
        } else if (item->drawable->_MaskInteraction == MaskInteraction::None) {
            DrawOne(graphics, *item++->drawable, group.alpha);
        } else {
            item = DrawMasked(graphics, group, item);
        }
    }
}

void DrawList::DrawOne(Graphics& graphics, const Drawable& drawable, float alpha) {
    const Material* material = drawable._Material;
    graphics.SetAlpha(material ? material->_Alpha * alpha : alpha);
    Guard(&drawable, [&] { drawable.Draw(graphics); });
}

void DrawList::AddMasksOn(const Group& group, const Item& item) {
    for (const SpriteMask* mask : group.masks)
        if (mask->Reaches(item.order))
            mMasks.push_back(mask);
}

// Neighbours that the same masks reach are masked as one. Gives back the first that isn't drawn yet.
const DrawList::Item* DrawList::DrawMasked(Graphics& graphics, const Group& group, const Item* first) {
    auto like = [&](const Item& item) {
        return item.drawable && item.drawable->_MaskInteraction == first->drawable->_MaskInteraction &&
               std::ranges::all_of(group.masks,
                                   [&](auto* mask) { return mask->Reaches(item.order) == mask->Reaches(first->order); });
    };
    Box bounds = first->drawable->WorldBounds();
    const Item *last = first + 1, *end = group.items.data() + group.items.size();
    for (; last != end && like(*last); last++) {
        Box more = last->drawable->WorldBounds();
        bounds = bounds.Around(more.min).Around(more.max);
    }
    graphics.BeginMasked(bounds);
    for (const Item* item = first; item != last; item++)
        DrawOne(graphics, *item->drawable, group.alpha);
    graphics.BeginShapes();
    graphics.SetAlpha(1);
    size_t outer = mMasks.size();
    AddMasksOn(group, *first);
    for (const SpriteMask* mask : mMasks)
        mask->Draw(graphics);
    mMasks.resize(outer);
    graphics.EndMasked(first->drawable->_MaskInteraction == MaskInteraction::Inside);
    return last;
}

} // namespace Engine
