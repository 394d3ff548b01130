#include "Engine/Core/Objects/Object.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/Relinker.h"
#include "Engine/Core/Objects/World.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Object::Object(std::string name) : mName(std::move(name)), mId(World::Current().mNextId) { World::Current().mNextId += 16; }

// Only reached once nothing refers to it: at the end of a frame, or for a template that nobody uses any more.
Object::~Object() {
    for (Component* component : mComponents)
        delete component;
    for (Object* child : mChildren)
        delete child;
}

Ref<Object> Object::Create(std::string name, Object* parent) {
    auto* object = new Object(std::move(name));
    object->Link(parent);
    object->UpdateActive();
    return object;
}

std::string Object::Path() const { return mParent ? mParent->Path() + "/" + mName : mName; }

// ---- Active or not ----

void Object::SetActive(bool active) {
    mActiveSelf = active;
    UpdateActive();
}

void Object::UpdateActive() {
    bool active = mActiveSelf && !mDying && (mParent ? mParent->mActive : !mTemplateOf);
    if (active == mActive)
        return;
    active ? Activate() : Deactivate();
}

void Object::MarkActive(bool active, std::vector<Ref<Component>>& changed) {
    mActive = active;
    changed.insert(changed.end(), mComponents.begin(), mComponents.end());
    for (Object* child : mChildren)
        if (child->mActiveSelf && child->mActive != active && !(active && child->mDying))
            child->MarkActive(active, changed);
}

// The hooks may add, move, switch off and destroy what they like: each component is looked at again before its turn.
void Object::Activate() {
    std::vector<Ref<Component>> components;
    MarkActive(true, components);
    for (const Ref<Component>& component : components)
        if (component && component->mOwner->mActive)
            component->Create();
    for (const Ref<Component>& component : components)
        if (component)
            component->Wake();
}

void Object::Deactivate() {
    std::vector<Ref<Component>> components;
    MarkActive(false, components);
    for (const Ref<Component>& component : components) {
        if (component)
            component->UpdateEnabled();
        if (component && !component->mOwner->mActive)
            component->StopRoutines();
    }
}

void Object::KeepAcrossScenes() {
    if (mParent)
        SetParent(nullptr);
    mKept = true;
}

// ---- Birth and death ----

void Object::Destroy() {
    if (mDying)
        return;
    mDying = true;
    UpdateActive();
    // Hooks may add and destroy other components.
    auto next = [this] { return std::ranges::find_if(mComponents, [](Component* each) { return Ref<Component>(each).Get(); }); };
    for (auto component = next(); component != mComponents.end(); component = next())
        (*component)->Die();
    // A child that a hook has moved away meanwhile lives on. One that is dying already, and whose hook destroyed this
    // object, ends by itself.
    while (!mChildren.empty()) {
        Object* child = mChildren.front();
        child->mDying ? child->Unlink() : child->Destroy();
    }
    Unlink();
    Forget();
    World::Current().mDestroyedObjects.emplace_back(this);
}

Ref<Object> Object::Copy(Object* parent) {
    Relinker relinker;
    Object* copy = CopyTree(relinker);
    copy->Relink(relinker);
    const Object* root = this;
    while (root->mParent)
        root = root->mParent;
    if (root->mTemplateOf)
        copy->SetFile(root->mTemplateOf->shared_from_this());
    copy->Link(parent ? parent : mParent);
    copy->UpdateActive();
    return copy;
}

Object* Object::CopyTree(Relinker& relinker) const {
    auto* copy = new Object(mName);
    relinker.Add(this, copy);
    copy->mFile = mFile;
    copy->mTag = mTag;
    copy->mLayer = mLayer;
    copy->mPosition = mPosition;
    copy->mScale = mScale;
    copy->mTilt = mTilt;
    copy->mAngle = mAngle;
    copy->mDepth = mDepth;
    copy->mActiveSelf = mActiveSelf;
    for (const Component* component : mComponents)
        relinker.Add(component, component->CopyTo(*copy));
    for (const Object* child : mChildren) {
        Object* childCopy = child->CopyTree(relinker);
        childCopy->mParent = copy;
        copy->mChildren.push_back(childCopy);
    }
    for (const auto& original : mTemplates)
        copy->mTemplates.emplace_back(original->CopyTree(relinker))->mTemplateOf = original->mTemplateOf;
    return copy;
}

void Object::Relink(const Relinker& relinker) {
    for (Component* component : mComponents)
        RelinkFields(component, component->Type().fields(), relinker);
    for (Object* child : mChildren)
        child->Relink(relinker);
    for (const auto& original : mTemplates)
        original->Relink(relinker);
}

void Object::SetFile(const std::shared_ptr<Asset>& file) {
    mFile = file;
    for (Object* child : mChildren)
        child->SetFile(file);
}

// ---- The tree ----

std::vector<Object*>& Object::Siblings() const { return mParent ? mParent->mChildren : World::Current().mRoots; }

void Object::Link(Object* parent) {
    mParent = parent;
    mTemplateOf = nullptr;
    Siblings().push_back(this);
    Placed();
}

void Object::Unlink() {
    std::erase(Siblings(), this);
    mParent = nullptr;
}

void Object::SetParent(Object* parent, Keep keep) {
    if (parent == mParent && !mTemplateOf)
        return;
    if (parent && parent->IsBelow(this)) {
        LogError("{} can't be moved below itself", Path());
        return;
    }
    Vec2 position = Position(), scale = WorldScale();
    float angle = Angle(), depth = Depth();
    Unlink();
    Link(parent);
    if (keep == Keep::WorldPlacement) {
        SetPosition(position);
        SetAngle(angle);
        SetDepth(depth);
        Vec2 outer = parent ? parent->WorldScale() : Vec2{1, 1};
        SetScale({outer.x != 0 ? scale.x / outer.x : 0, outer.y != 0 ? scale.y / outer.y : 0});
    }
    UpdateActive();
}

std::vector<Ref<Object>> Object::Children() const { return {mChildren.begin(), mChildren.end()}; }

Ref<Object> Object::Child(int index) const {
    return index >= 0 && index < ChildCount() ? Ref<Object>(mChildren[index]) : Ref<Object>();
}

Ref<Object> Object::Find(const std::vector<Object*>& among, std::string_view path) {
    std::string_view name = path.substr(0, path.find('/'));
    for (Object* object : among) {
        if (object->mName != name)
            continue;
        if (name.size() == path.size())
            return object;
        if (Ref<Object> found = object->Child(path.substr(name.size() + 1)))
            return found;
    }
    return {};
}

int Object::SiblingIndex() const { return static_cast<int>(std::ranges::find(Siblings(), this) - Siblings().begin()); }

void Object::SetSiblingIndex(int index) {
    std::vector<Object*>& siblings = Siblings();
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp<int>(index, 0, static_cast<int>(siblings.size())), this);
}

bool Object::IsBelow(const Object* ancestor) const {
    for (const Object* object = this; object; object = object->mParent)
        if (object == ancestor)
            return true;
    return false;
}

Ref<Component> Object::Add(const ComponentType& type) {
    Component* component = Component::Make(type, *this);
    if (mActive)
        component->Create();
    component->Wake();
    return component;
}

// ---- Placement ----

// A child's world placement is only ever up to date when its parent's is, so a stale one has nothing current below it.
void Object::Placed() {
    if (!mPlaced)
        return;
    mPlaced = false;
    mMoves++;
    for (Object* child : mChildren)
        child->Placed();
}

// A piece that is being flipped over narrows by the cosine of its turn.
static Vec2 TiltedScale(Vec2 scale, Vec2 tilt) { return scale * Vec2{Direction(tilt.y).x, Direction(tilt.x).x}; }

const Matrix& Object::ToWorld() const {
    if (!mPlaced) {
        Vec2 right = Direction(mAngle), scale = TiltedScale(mScale, mTilt);
        mToWorld = {right * scale.x, Vec2{-right.y, right.x} * scale.y, mPosition};
        if (mParent)
            mToWorld = mParent->ToWorld() * mToWorld;
        mPlaced = true;
    }
    return mToWorld;
}

Vec2 Object::ToLocal(Vec2 world) const {
    Vec2 p = ((mParent ? mParent->ToLocal(world) : world) - mPosition).Turned(-mAngle);
    Vec2 scale = TiltedScale(mScale, mTilt);
    return {scale.x != 0 ? p.x / scale.x : 0, scale.y != 0 ? p.y / scale.y : 0};
}

void Object::SetPosition(Vec2 position) { SetLocalPosition(mParent ? mParent->ToLocal(position) : position); }

void Object::SetLocalPosition(Vec2 position) {
    mPosition = position;
    Placed();
}

float Object::Angle() const { return mParent ? WrapAngle(mParent->Angle() + mAngle) : mAngle; }
void Object::SetAngle(float degrees) { SetLocalAngle(mParent ? degrees - mParent->Angle() : degrees); }

void Object::SetLocalAngle(float degrees) {
    mAngle = WrapAngle(degrees);
    Placed();
}

void Object::SetScale(Vec2 scale) {
    mScale = scale;
    Placed();
}

Vec2 Object::WorldScale() const {
    const Matrix& world = ToWorld();
    Vec2 signs = mScale;
    for (const Object* above = mParent; above; above = above->mParent)
        signs = signs * above->mScale;
    return {std::copysign(world.x.Length(), signs.x), std::copysign(world.y.Length(), signs.y)};
}

float Object::Depth() const { return mParent ? mParent->Depth() + mDepth : mDepth; }
void Object::SetDepth(float depth) { mDepth = mParent ? depth - mParent->Depth() : depth; }

void Object::SetTilt(Vec2 degrees) {
    mTilt = degrees;
    Placed();
}

Vec2 Object::Right() const { return Direction(Angle()); }
Vec2 Object::Up() const { return Direction(Angle() + 90); }

void Object::TurnRightTowards(Vec2 direction) {
    if (direction != Vec2{})
        SetAngle(direction.Angle());
}

void Object::TurnUpTowards(Vec2 direction) {
    if (direction != Vec2{})
        SetAngle(direction.Angle() - 90);
}

} // namespace Engine
