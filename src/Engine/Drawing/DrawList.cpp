/*
 * Collects what is visible in the tree of objects, sorts it and records it for drawing. Collect
 * puts sprites and other drawables as items into groups; a nested group is itself an item of
 * another group, so its contents are sorted as one. Groups 0 and 1 are the roots of the main and
 * the UI camera. DrawGroup then sorts a group and draws its items, entering nested groups on the
 * way, while mMasks serves as a stack of the masks in force. Items refer to sprites, drawables and
 * groups by index, as those lists still grow while collecting.
 */
#include "Engine/Drawing/DrawList.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Material.h"
#include "Engine/Drawing/Recording.h"
#include "Engine/Drawing/SpriteMask.h"
#include "Engine/Drawing/SpriteRenderer.h"

#include <algorithm>
#include <bit>
#include <numeric>

namespace Engine {

void DrawList::Draw(Recording& frame) {
    Ref<Camera> cameras[] = {Camera::Main(), Camera::UI()};
    mGroupCount = 0;
    // These groups have to be the first two, because Collect uses the number of a camera as the
    // index of its group.
    for (uint32_t camera : {0, 1}) {
        AddGroup(1, {{-cInfinity, -cInfinity}, {cInfinity, cInfinity}});
        mSeen[camera] = cameras[camera]->SeenWorld();
    }
    mSprites.clear();
    mDrawables.clear();
    CollectAll(World::Current().Roots(), 0, 0, 0);

    frame.SetBackground(cameras[0]->_Background);
    for (uint32_t camera : {0, 1}) {
        Vec2 corner = cameras[camera]->_ViewportCorner, part = cameras[camera]->_ViewportSize, size = frame.TargetSize();
        // Turns fractions of the screen with y up into pixels with y down: at 1000 by 500, 0, 0
        // becomes 0, 500 and 1, 1 becomes 1000, 0.
        Matrix fromScreen{{size.x, 0}, {0, -size.y}, {0, size.y}};
        frame.Look(fromScreen);
        Recording::Area whole = frame.ClipTo({corner, corner + part});
        // Far from the middle of the world, the pixels between two points would be too rough for the scale.
        const Object& eye = *cameras[camera]->Owner();
        Vec2 right = Direction(eye.Angle()) * Ratio(part.y * size.y, 2 * cameras[camera]->_Size); // in pixels for a unit
        Matrix look{right, {right.y, -right.x}, fromScreen.Point(corner + part / 2)};
        // Until here, the origin is the middle of the viewport. With 50 pixels for a unit, a
        // middle of 500, 250 and the camera at 3, 2, it becomes 350, 350, which puts the camera's
        // position back in the middle.
        look.origin = look.Point(-eye.Position());
        frame.Look(look);
        DrawGroup(frame, camera);
        frame.Restore(whole);
    }
}

// ---- What there is ----

DrawList::Kind DrawList::LookUpKind(const Component& component) {
    // The casts run once for a type, and the map keeps the answer. A class derived from
    // SpriteRenderer becomes a Drawable, because AddPlain bypasses overridden methods.
    auto [known, isNew] = mKinds.try_emplace(&component.Type(), Kind::Other);
    if (isNew)
        known->second = typeid(component) == typeid(SpriteRenderer)     ? Kind::Sprite
                        : dynamic_cast<const Drawable*>(&component)     ? Kind::Drawable
                        : dynamic_cast<const SortingGroup*>(&component) ? Kind::Group
                        : dynamic_cast<const SpriteMask*>(&component)   ? Kind::Mask
                                                                        : Kind::Other;
    mLastKind = *known;
    return known->second;
}

uint32_t DrawList::AddGroup(float alpha, const Box& clip) {
    if (mGroupCount == mGroups.size())
        mGroups.emplace_back();
    Group& group = mGroups[mGroupCount];
    group.alpha = alpha;
    group.clip = clip;
    group.items.clear();
    group.masks.clear();
    return mGroupCount++;
}

// Converts a number so that unsigned comparison gives the right order, also for negative numbers.
static uint64_t Comparable(int value, int bits) {
    int half = 1 << (bits - 1);
    // Clamping keeps the value within its bits, or it would spill into the neighbouring part of
    // "place". With 8 bits, -128 gives 0, 0 gives 128, and 200 gives 255.
    return static_cast<uint64_t>(std::clamp(value, -half, half - 1) + half);
}
static uint64_t Comparable(float value) {
    auto bits = std::bit_cast<uint32_t>(value);
    // Negative numbers grow in their bits as they get smaller, so those are inverted; the others
    // get the top bit and come after them. 1 becomes 0xBF800000 and -1 becomes 0x407FFFFF.
    return bits & 0x80000000 ? ~bits : bits | 0x80000000;
}

inline DrawList::Item& DrawList::AddItem(uint32_t group, SortingLayer layer, int order, float depth, Kind kind, size_t index) {
    Item& item = mGroups[group].items.emplace_back();
    // The layer's rank counts first, then the order, then the depth, where a greater depth is
    // drawn earlier. 0 - depth gives the same zero for 0 and -0, while -depth would turn 0 into
    // -0, which gets another key.
    item.place = Comparable(layer.Rank(), 8) << 56 | Comparable(order, 24) << 32 | Comparable(0 - depth);
    item.kind = kind;
    item.index = static_cast<uint32_t>(index);
    return item;
}

int DrawList::Item::Order() const { return static_cast<int>(place >> 32 & 0xffffff) - 0x800000; }

// Sorts by "place", one byte after the other. Items with equal places keep the order of the tree. Bytes that are the same in all
// items are skipped.
void DrawList::Sort(std::vector<Item>& items) {
    uint64_t differing = 0;
    for (const Item& item : items)
        differing |= item.place ^ items.front().place;
    for (int byte = 0; byte < 64; byte += 8) {
        if ((differing >> byte & 255) == 0)
            continue;
        auto key = [byte](const Item& item) { return item.place >> byte & 255; };
        // starts[k + 1] counts the items with key k, so the sums make starts[k] the first place
        // for it. For the keys 2, 0, 2, key 0 starts at 0 and key 2 at 1.
        uint32_t starts[257] = {};
        for (const Item& item : items)
            starts[key(item) + 1]++;
        std::partial_sum(starts, starts + 257, starts);
        mSorted.resize(items.size());
        // Going from front to back keeps items with equal bytes in order. The later passes over
        // higher bytes depend on that.
        for (const Item& item : items)
            mSorted[starts[key(item)]++] = item;
        items.swap(mSorted);
    }
}

static bool IsPlain(const SpriteRenderer& renderer) {
    return renderer._Sprite && renderer._DrawMode == DrawMode::Plain && renderer._FillAmount >= 1 && !renderer._Material &&
           renderer._MaskInteraction == MaskInteraction::None && renderer.Tint() == Color();
}

inline void DrawList::AddPlain(const SpriteRenderer& renderer, const Object& object, uint32_t group, float depth) {
    if (float alpha = mGroups[group].alpha; renderer._Color != mLastTint.color || alpha != mLastTint.alpha)
        mLastTint = {renderer._Color, alpha, Recording::Tint(renderer._Color, alpha)};
    if (mLastTint.tint == 0)
        return;
    const Box box = renderer.SpriteRenderer::LocalBox();
    const Matrix& toWorld = object.ToWorld();
    AddItem(group, renderer._SortingLayer, renderer._Order, depth, Kind::Sprite, mSprites.size()).tint = mLastTint.tint;
    PlainSprite& plain = mSprites.emplace_back();
    plain.sprite = renderer._Sprite;
    plain.squareToWorld = {toWorld.x * box.Size().x, toWorld.y * box.Size().y, toWorld.Point(box.min)};
}

void DrawList::Collect(const Object& object, uint32_t group, float depth, uint32_t camera) {
    depth += object.mDepth;
    // Groups come before the other components, wherever they stand in the list, because they
    // decide where the object's drawables and children go. A second group on the object gets its
    // clip and alpha from the first.
    for (const Component* component : object.mComponents)
        if (KindOf(*component) == Kind::Group && component->IsActive()) {
            auto* sorting = static_cast<const SortingGroup*>(component);
            const bool isScreen = sorting->IsDrawnByUICamera(); // what clips the scene around it doesn't clip it
            camera |= isScreen;
            Box clip = mGroups[isScreen ? camera : group].clip;
            // Clamping both corners gives the part that the boxes share. If they don't meet, as
            // with 5 to 8 in 0 to 3, both ends become 3 and nothing is left.
            if (std::optional<Box> own = sorting->Clip())
                clip = {Clamped(own->min, clip), Clamped(own->max, clip)};
            uint32_t inner = AddGroup(mGroups[group].alpha * sorting->Alpha(), clip);
            const SortingGroup& sorter = *SortingGroup::Of(&object); // the object may have another group beside this one
            AddItem(sorting->IsApart() ? camera : group, sorter._SortingLayer, sorter._Order, depth, Kind::Group, inner);
            group = inner;
        }
    for (const Component* component : object.mComponents) {
        Kind kind = component->IsActive() ? KindOf(*component) : Kind::Other;
        // Masks are gathered before drawing starts, so a mask can also reach items that come
        // before it in the tree.
        if (kind == Kind::Mask) {
            mGroups[group].masks.push_back(static_cast<const SpriteMask*>(component));
        } else if (kind == Kind::Sprite && IsPlain(*static_cast<const SpriteRenderer*>(component))) {
            AddPlain(*static_cast<const SpriteRenderer*>(component), object, group, depth);
        } else if (kind == Kind::Sprite || kind == Kind::Drawable) {
            auto* drawable = static_cast<const Drawable*>(component);
            if (!drawable->WorldBounds().Touches(mSeen[camera]))
                continue;
            AddItem(group, drawable->_SortingLayer, drawable->_Order, depth, Kind::Drawable, mDrawables.size());
            mDrawables.push_back(drawable);
        }
    }
    if (!object.mChildren.empty())
        CollectAll(object.mChildren, group, depth, camera);
}

static void Fetch(const void* from, const void* to) {
    for (auto line = reinterpret_cast<uintptr_t>(from) & ~uintptr_t{63}; line < reinterpret_cast<uintptr_t>(to); line += 64)
        __builtin_prefetch(reinterpret_cast<const void*>(line));
}

// Objects are scattered in memory, and reading them takes longer than drawing. So the memory of the next ones is fetched in
// advance.
void DrawList::CollectAll(const std::vector<Object*>& objects, uint32_t group, float depth, uint32_t camera) {
    for (size_t i = 0; i < objects.size(); i++) {
        // The steps follow each other's pointers: an object is fetched 30 places ahead, its list
        // of components 20 ahead and the components 10 ahead, when their addresses are likely to
        // be there.
        if (i + 30 < objects.size()) {
            Fetch(&objects[i + 30]->mChildren, objects[i + 30] + 1);
            __builtin_prefetch(objects[i + 20]->mComponents.data());
            for (const Component* component : objects[i + 10]->mComponents)
                Fetch(component, reinterpret_cast<const char*>(component) + sizeof(SpriteRenderer));
        }
        if (objects[i]->mActive)
            Collect(*objects[i], group, depth, camera);
    }
}

// ---- Drawing it ----

void DrawList::DrawGroup(Recording& frame, uint32_t index) {
    Group& group = mGroups[index];
    Sort(group.items);
    // The branches move item on themselves, as DrawMasked can draw several at once.
    for (const Item *item = group.items.data(), *end = item + group.items.size(); item != end;) {
        if (item->kind == Kind::Sprite) {
            if (const Item* soon = item + std::min<long>(12, end - item - 1); soon->kind == Kind::Sprite)
                __builtin_prefetch(&mSprites[soon->index]);
            const PlainSprite& plain = mSprites[item->index];
            frame.DrawPicture(plain.squareToWorld, item++->tint, plain.sprite->InTexture(), plain.sprite->TextureBox());
        } else if (item->kind == Kind::Group) {
            // The masks on this group also apply to what is in it, and are taken off again after
            // it.
            size_t outer = mMasks.size();
            AddMasksOn(group, *item);
            const Box& clip = mGroups[item->index].clip;
            const bool isClipped = clip != group.clip;
            Recording::Area before = isClipped ? frame.ClipTo(clip) : Recording::Area();
            DrawGroup(frame, item->index);
            if (isClipped)
                frame.Restore(before);
            mMasks.resize(outer);
            item++;
        } else if (mDrawables[item->index]->_MaskInteraction == MaskInteraction::None) {
            DrawOne(frame, *mDrawables[item++->index], group.alpha);
        } else {
            item = DrawMasked(frame, group, item);
        }
    }
}

void DrawList::DrawOne(Recording& frame, const Drawable& drawable, float alpha) {
    const Material* material = drawable._Material;
    const Color tint = drawable.Tint();
    frame.SetTint(tint.WithAlpha(tint.a * alpha * (material ? material->_Alpha : 1)));
    Guard(&drawable, [&] { drawable.Draw(frame); });
}

void DrawList::AddMasksOn(const Group& group, const Item& item) {
    for (const SpriteMask* mask : group.masks)
        if (mask->Reaches(item.Order()))
            mMasks.push_back(mask);
}

// Draws neighbouring items with the same masks together. Returns the first item that isn't drawn yet.
const DrawList::Item* DrawList::DrawMasked(Recording& frame, const Group& group, const Item* first) {
    const MaskInteraction interaction = mDrawables[first->index]->_MaskInteraction;
    // Masks of outer groups are the same for all items here, so just the group's own are compared.
    auto isLike = [&](const Item& item) {
        return item.kind == Kind::Drawable && mDrawables[item.index]->_MaskInteraction == interaction &&
               std::ranges::all_of(group.masks,
                                   [&](auto* mask) { return mask->Reaches(item.Order()) == mask->Reaches(first->Order()); });
    };
    const Item* last = std::find_if_not(first + 1, group.items.data() + group.items.size(), isLike);
    size_t outer = mMasks.size();
    AddMasksOn(group, *first);
    DrawThroughMasks(frame, {first, last}, group.alpha, interaction == MaskInteraction::Inside);
    mMasks.resize(outer);
    return last;
}

// Masked drawing is slow. Without a mask, nothing is inside it, and all is outside. For a window, a clip is enough.
void DrawList::DrawThroughMasks(Recording& frame, std::span<const Item> items, float alpha, bool isInside) {
    auto drawAll = [&] {
        for (const Item& item : items)
            DrawOne(frame, *mDrawables[item.index], alpha);
    };
    if (mMasks.empty()) {
        if (!isInside)
            drawAll();
        return;
    }
    // A clip is an upright rectangle, so it can replace the mask only if neither the mask nor the
    // frame is turned.
    if (isInside && mMasks.size() == 1 && mMasks[0]->IsUprightBox() && !frame.IsTurned()) {
        const Recording::Area before = frame.ClipTo(mMasks[0]->WorldBounds());
        drawAll();
        return frame.Restore(before);
    }
    Box bounds = cNowhere, shapes = cNowhere;
    auto extend = [](Box& box, const Box& by) { box = box.Around(by.min).Around(by.max); };
    for (const Item& item : items)
        extend(bounds, mDrawables[item.index]->WorldBounds());
    for (const SpriteMask* mask : mMasks)
        extend(shapes, mask->WorldBounds());
    // Outside the masks, the items stay visible beyond the shapes, so there the bounds keep their
    // full size.
    if (isInside) // the rest of a large picture would take time for nothing
        bounds = {Clamped(bounds.min, shapes), Clamped(bounds.max, shapes)};
    frame.BeginMasked(bounds);
    drawAll();
    frame.BeginShapes();
    frame.SetTint({});
    for (const SpriteMask* mask : mMasks)
        mask->Draw(frame);
    frame.EndMasked(isInside);
}

} // namespace Engine
