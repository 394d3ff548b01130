/*
 * Keeps the scene tree: an object owns its components and children, and takes its activity and
 * world matrix from its parent. Link() and Unlink() change the tree, and UpdateActive() then
 * compares the stored activity with what the tree demands and starts the hooks. Because hooks can
 * change the tree, components are held as Refs or searched for again between calls. World matrices
 * are calculated when they are asked for, and Placed() marks them as outdated. Destroy() hands the
 * object to the World, so its memory outlives the running hooks.
 */
#include "Engine/Core/Objects/Object.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/Relinker.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Group.h"

#include <algorithm>
#include <cmath>

namespace Engine {

Object::Object(std::string name) : mName(std::move(name)), mId(World::Current().mNextId) { World::Current().mNextId += 16; }

// Called at the end of the frame in which the object was destroyed, or for a template that isn't used any more.
Object::~Object() {
    for (Component* component : mComponents)
        delete component;
    // Destroy() has emptied this list, since each destroyed child unlinks itself and is handed to
    // the World on its own. Children that are still linked, as below a template, are deleted here.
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
    // A root counts as active unless it is a template. What lies below a template is inactive too,
    // because its parent's mActive is false.
    bool active = mActiveSelf && !mDying && (mParent ? mParent->mActive : !mTemplateOf);
    if (active == mActive)
        return;
    if (active)
        Activate();
    else
        Deactivate();
}

// Sets the flags of the whole branch before any hook runs, so that hooks see a consistent tree. It
// stops at a child that is switched off itself or already has the wanted state. A dying child can
// still be deactivated, but not activated.
void Object::MarkActive(bool active, std::vector<Ref<Component>>& changed) {
    mActive = active;
    changed.insert(changed.end(), mComponents.begin(), mComponents.end());
    for (Object* child : mChildren)
        if (child->mActiveSelf && child->mActive != active && !(active && child->mDying))
            child->MarkActive(active, changed);
}

// Hooks can add, move, disable and destroy objects and components. So each component is checked again before its hooks are
// called.
void Object::Activate() {
    std::vector<Ref<Component>> components;
    MarkActive(true, components);
    // All components get Create() before the first one gets Wake(), so a component that wakes
    // finds the others on the branch created.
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
    // Each of the three steps can run hooks, so the Ref and the owner's state are tested again
    // before the next. If a hook has activated the owner again, the last two steps are left out.
    for (const Ref<Component>& component : components) {
        if (component)
            component->UpdateEnabled();
        if (component && !component->mOwner->mActive)
            component->StopRoutines();
        if (component && component->mCreated && !component->mOwner->mActive)
            component->OwnerDeactivated();
    }
}

void Object::KeepAcrossScenes() {
    if (mParent)
        SetParent(nullptr);
    mKept = true;
}

// ---- Birth and death ----

void Object::Destroy() {
    if (mDying || mTemplateOf)
        return;
    // Set before UpdateActive(), whose rule then gives false. So the whole branch is deactivated
    // while it is still linked.
    mDying = true;
    UpdateActive();
    // Hooks may add and destroy other components.
    auto next = [this] { return std::ranges::find_if(mComponents, [](Component* each) { return Ref<Component>(each).Get(); }); };
    // Starts from the front each time, because a hook may have changed mComponents and made the
    // iterator invalid. The loop ends when no component is left that a Ref can still reach.
    for (auto component = next(); component != mComponents.end(); component = next())
        (*component)->Die();
    // A child that a hook has moved to another parent stays. If the hook of a dying child has destroyed this object, the child is
    // left out: it is being destroyed already.
    auto destroyChildrenOf = [](const Object& parent) {
        // Each round takes the front child out of the list, as Destroy() ends with Unlink() too.
        // Without that, the loop wouldn't end.
        while (!parent.mChildren.empty()) {
            Object* child = parent.mChildren.front();
            if (child->mDying)
                child->Unlink();
            else
                child->Destroy();
        }
    };
    destroyChildrenOf(*this);
    for (size_t i = 0; i < mTemplates.size(); i++)
        if (mTemplates[i]->mFile) // a spare part, into which code may have put something
            destroyChildrenOf(*mTemplates[i]);
    Unlink();
    Forget();
    // Only handed over, not deleted: a hook of this object may have called Destroy() and still has
    // to return.
    World::Current().mDestroyedObjects.emplace_back(this);
}

Ref<Object> Object::Copy(Object* parent) {
    Relinker relinker;
    Object* copy = CopyTree(relinker);
    // Needs the finished CopyTree(), because a field can refer to a part that is copied later than
    // its own component.
    copy->Relink(relinker);
    // Only the top of a template has mTemplateOf, so a copy of one of its parts has to look for
    // the file up there.
    const Object* root = this;
    while (root->mParent)
        root = root->mParent;
    if (root->mTemplateOf)
        copy->SetFile(root->mTemplateOf->shared_from_this());
    copy->Link(parent ? parent : mParent);
    // Comes last, so that the first hooks find the fields relinked and the copy in its place.
    copy->UpdateActive();
    return copy;
}

// The copy gets an id of its own and starts inactive. mKept isn't taken over.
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
    // The copied templates keep mTemplateOf, which keeps them inactive and out of reach of
    // Destroy() and SetParent().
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
    for (Component* component : mComponents)
        component->FillIn(Need::Optional);
    for (Object* child : mChildren)
        child->SetFile(file);
}

// ---- The tree ----

std::vector<Object*>& Object::Siblings() const { return mParent ? mParent->mChildren : World::Current().mRoots; }

// The object must not be in a list yet, or it would be in two. It becomes the last sibling, and
// stops being a template.
void Object::Link(Object* parent) {
    mParent = parent;
    mTemplateOf = nullptr;
    Siblings().push_back(this);
    Placed();
}

void Object::Unlink() {
    // Has to come before mParent is cleared, because Siblings() depends on it. The object may be
    // missing from the list if it was unlinked earlier while dying.
    if (auto place = std::ranges::find(Siblings(), this); place != Siblings().end())
        Siblings().erase(place);
    mParent = nullptr;
}

void Object::SetParent(Object* parent, Keep keep) {
    if (parent == mParent || mTemplateOf)
        return;
    // Also refuses the object itself as its parent, since IsBelow() includes it. A loop in the
    // tree would make every walk upwards endless.
    if (parent && parent->IsBelow(this)) {
        LogError("{} can't be moved below itself", Path());
        return;
    }
    // The scale is noted as lengths in the world: a scale of 2 below a stretch of 3 is 6, which on
    // a parent with a stretch of 1.5 becomes 4. The angle has to be restored first, because the
    // stretch depends on it.
    Vec2 position = Position(), right = Right(), up = Up(), scale = mScale * StretchFromAbove();
    float angle = Angle(), depth = Depth();
    Unlink();
    Link(parent);
    if (keep == Keep::WorldPlacement) {
        SetPosition(position);
        SetAngle(angle);
        SetDepth(depth);
        // To look the same on a mirrored parent, it has to be mirrored itself.
        if (right.Dot(Right()) < 0)
            scale.x = -scale.x;
        if (up.Dot(Up()) < 0)
            scale.y = -scale.y;
        Vec2 outer = StretchFromAbove();
        SetScale({Ratio(scale.x, outer.x), Ratio(scale.y, outer.y)});
    }
    for (const Ref<Component>& component : GetAll<Component>())
        if (component)
            Guard(component, [&] { component->ParentChanged(keep); });
    UpdateActive();
}

std::vector<Ref<Object>> Object::Children() const { return {mChildren.begin(), mChildren.end()}; }

Ref<Object> Object::Child(int index) const {
    return index >= 0 && index < ChildCount() ? Ref<Object>(mChildren[index]) : Ref<Object>();
}

// Names can occur twice, so a dead end isn't the end of the search: for "Slots/Slot2", a first
// "Slots" without a "Slot2" is passed over and the next "Slots" is tried.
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
    if (mTemplateOf)
        return;
    std::vector<Object*>& siblings = Siblings();
    // Taken out first, so the index is the final one: moving A to 2 in A, B, C gives B, C, A.
    // Larger indices also mean the end.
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
    // On an inactive object, Create() is put off until Activate() calls it.
    if (mActive)
        component->Create();
    component->Wake();
    return component;
}

void* CastComponent(Component* component, ComponentType::Cast cast, CastDistances& known) {
    // An entry without a distance means that the cast failed, so failures are remembered too. The
    // map must belong to a single target class, because its key is only the component's type.
    auto [distance, isNew] = known.try_emplace(&component->Type());
    char* address = reinterpret_cast<char*>(component);
    if (void* found = isNew ? cast(*component) : nullptr)
        distance->second = static_cast<char*>(found) - address;
    return distance->second ? address + *distance->second : nullptr;
}

// ---- Placement ----

// Marks the places in the world as outdated, here and below. If this one is outdated already, those below are too.
void Object::Placed() {
    if (!mPlaced)
        return;
    mPlaced = false;
    // Moves that follow each other without a ToWorld() between them count once.
    mMoves++;
    for (Object* child : mChildren)
        child->Placed();
}

// While a piece is flipped over, its width is multiplied with the cosine of the angle.
static Vec2 TiltedScale(Vec2 scale, Vec2 tilt) { return scale * Vec2{Direction(tilt.y).x, Direction(tilt.x).x}; }

Matrix Object::ToParent() const {
    Vec2 right = Direction(mAngle), scale = TiltedScale(mScale, mTilt);
    return {right * scale.x, Vec2{-right.y, right.x} * scale.y, mPosition};
}

const Matrix& Object::ToWorld() const {
    if (!mPlaced) {
        // The parent is brought up to date first. This keeps the rule on which Placed() relies:
        // below an outdated object, nothing is up to date.
        mToWorld = mParent ? mParent->ToWorld() * ToParent() : ToParent();
        mPlaced = true;
    }
    return mToWorld;
}

// If the ancestor is null or not above this object, the walk ends at the root and the result leads
// to the world.
Matrix Object::ToAncestor(const Object* ancestor) const {
    return this == ancestor ? Matrix() : mParent ? mParent->ToAncestor(ancestor) * ToParent() : ToParent();
}

Vec2 Object::FromAncestor(const Object* ancestor, Vec2 place) const {
    if (this == ancestor)
        return place;
    // Undoes ToParent() step by step, from the top down. With position 10, 0, angle 90 and scale
    // 2, the place 10, 4 becomes 0, 4, then 4, 0, then 2, 0. Without an inverted matrix, an axis
    // scaled to 0 doesn't spoil the other.
    Vec2 p = ((mParent ? mParent->FromAncestor(ancestor, place) : place) - mPosition).Turned(-mAngle);
    Vec2 scale = TiltedScale(mScale, mTilt);
    return {scale.x != 0 ? p.x / scale.x : 0, scale.y != 0 ? p.y / scale.y : 0};
}

Vec2 Object::ToLocal(Vec2 world) const { return FromAncestor(nullptr, world); }

void Object::SetPosition(Vec2 position) { SetLocalPosition(mParent ? mParent->ToLocal(position) : position); }

void Object::SetLocalPosition(Vec2 position) {
    mPosition = position;
    Placed();
}

// -1 if what is on this object turns the other way round, because it is mirrored, otherwise 1.
static float TurnSense(const Object& object) { return object.ToWorld().Determinant() < 0 ? -1 : 1; }

float Object::Angle() const { return mParent ? WrapAngle(mParent->Angle() + mAngle * TurnSense(*mParent)) : mAngle; }
// The reverse of Angle(): on a mirrored parent at 30, a local angle of 10 looks like 20, and
// setting 20 gives (20 - 30) * -1 = 10.
void Object::SetAngle(float degrees) { SetLocalAngle(mParent ? (degrees - mParent->Angle()) * TurnSense(*mParent) : degrees); }

void Object::SetLocalAngle(float degrees) {
    mAngle = WrapAngle(degrees);
    Placed();
}

void Object::SetScale(Vec2 scale) {
    mScale = scale;
    Placed();
}

// How much its parents stretch it along its own axes. It is positive even if they mirror it, because it measures lengths.
Vec2 Object::StretchFromAbove() const {
    if (!mParent)
        return {1, 1};
    const Matrix& above = mParent->ToWorld();
    Vec2 right = Direction(mAngle);
    // Turned by 90 degrees on a parent stretched to 3, 1, the object gets 1, 3, because its x axis
    // lies along the parent's y axis.
    return {above.Direction(right).Length(), above.Direction({-right.y, right.x}).Length()};
}

Vec2 Object::WorldScale() const { return TiltedScale(mScale, mTilt) * StretchFromAbove(); }

float Object::Depth() const { return mParent ? mParent->Depth() + mDepth : mDepth; }
void Object::SetDepth(float depth) { mDepth = mParent ? depth - mParent->Depth() : depth; }

void Object::SetTilt(Vec2 degrees) {
    mTilt = degrees;
    Placed();
}

static Matrix ToWorldFrom(const Object* object) { return object ? object->ToWorld() : Matrix(); }

// Leaves out the object's own scale and tilt, so the axis neither vanishes nor flips with them.
// SetParent() needs this to notice a mirrored parent.
Vec2 Object::Right() const { return ToWorldFrom(mParent).Direction(Direction(mAngle)).Normalized(); }
Vec2 Object::Up() const { return ToWorldFrom(mParent).Direction(Direction(mAngle + 90)).Normalized(); }

// The direction on this object that points there in the world. Only its angle counts, not its length.
static Vec2 DirectionOn(const Object* object, Vec2 inWorld) {
    Matrix matrix = ToWorldFrom(object);
    // Solves for the two shares of the axes, but multiplies by the determinant instead of
    // dividing. That keeps the sign right and changes only the length. If the parent is squashed
    // flat, the result is 0, 0 and the callers leave the angle alone.
    return Vec2{inWorld.Cross(matrix.y), matrix.x.Cross(inWorld)} * matrix.Determinant();
}

void Object::TurnRightTowards(Vec2 direction) {
    if (Vec2 way = DirectionOn(mParent, direction); way != Vec2{})
        SetLocalAngle(way.Angle());
}

void Object::TurnUpTowards(Vec2 direction) {
    // The y axis is 90 degrees ahead of mAngle, so a way of 0, 1 gives a local angle of 0.
    if (Vec2 way = DirectionOn(mParent, direction); way != Vec2{})
        SetLocalAngle(way.Angle() - 90);
}

// ---- On its board ----

Ref<Object> Object::Board() const {
    Ref<Group> root = GetAbove<Group>();
    return root ? root->Owner() : nullptr;
}

Vec2 Object::WorldToBoard(Vec2 world) const {
    Ref<Object> board = Board();
    return board ? board->ToLocal(world) : world;
}

Matrix Object::BoardToWorld() const {
    Ref<Object> board = Board();
    return board ? board->ToWorld() : Matrix();
}

// Without a board, this leads to the world, like BoardToWorld() without one.
Matrix Object::ToBoard() const { return ToAncestor(Board()); }

// For an object below the frame, this isn't calculated through the world: if the frame is very small there, that would be
// inexact.
Vec2 Object::PositionIn(const Object* frame) const {
    return !frame ? Position() : IsBelow(frame) ? ToAncestor(frame).origin : frame->ToLocal(Position());
}

void Object::SetPositionIn(const Object* frame, Vec2 position) {
    // Asks about the parent, because the local position is measured there. If the frame is this
    // object itself, the place goes through the world instead.
    if (mParent && mParent->IsBelow(frame))
        SetLocalPosition(mParent->FromAncestor(frame, position));
    else
        SetPosition(frame ? frame->ToWorld(position) : position);
}

} // namespace Engine
