#pragma once
#include "Engine/Base/Math.h"
#include "Engine/Core/Objects/Ref.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {

class Asset;
class Component;
struct ComponentType;
class Relinker;
class World;

enum class Keep { WorldPlacement, LocalPlacement };

// A node of the scene tree: a name, a placement, components and children.
class Object final : public Referable {
public:
    // Without a parent, the object becomes a root of the present scene.
    static Ref<Object> Create(std::string name, Object* parent = nullptr);
    ~Object() override;

    // Calls the last hooks at once. After that, all references to the object are null.
    void Destroy();
    // Copies this object and everything below it. Without a parent, the copy is placed beside this object.
    // It is active if this object is.
    Ref<Object> Copy(Object* parent = nullptr);

    const std::string& Name() const { return mName; }
    void SetName(std::string name) { mName = std::move(name); }
    int64_t Id() const { return mId; } // positive, in steps of 16, never reused
    const std::string& Tag() const { return mTag; }
    int Layer() const { return mLayer; }
    void SetLayer(int layer) { mLayer = static_cast<uint8_t>(layer); }
    std::string Path() const; // "Board/Slots/Slot2", for logs and plays

    // ---- Active or not ----
    void SetActive(bool active);
    bool IsActive() const { return mActive; }         // itself and everything above it
    bool IsActiveSelf() const { return mActiveSelf; } // its own switch, also if a parent is inactive
    void KeepAcrossScenes();

    // ---- The tree ----
    Ref<Object> Parent() const { return mParent; }
    void SetParent(Object* parent, Keep keep = Keep::WorldPlacement); // null: a root of the scene
    std::vector<Ref<Object>> Children() const;
    int ChildCount() const { return static_cast<int>(mChildren.size()); }
    Ref<Object> Child(int index) const;                                              // null if there is no such child
    Ref<Object> Child(std::string_view path) const { return Find(mChildren, path); } // "Slots/Slot2", inactive ones too
    static Ref<Object> Find(const std::vector<Object*>& among, std::string_view path);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    bool IsBelow(const Object* ancestor) const; // also true for the object itself

    // ---- Components ----
    // Finds components by their class, a base class or an interface. Functions that also search other objects begin here.
    template <class T> Ref<T> Get() const;
    template <class T> std::vector<Ref<T>> GetAll() const;
    template <class T> Ref<T> GetBelow(bool inactiveToo = false) const;
    template <class T> std::vector<Ref<T>> GetAllBelow(bool inactiveToo = false) const;
    template <class T> Ref<T> GetAbove() const;
    template <class T> Ref<T> Add();
    Ref<Component> Add(const ComponentType& type);
    const std::vector<Component*>& Components() const { return mComponents; }

    // ---- Placement: positions in units, angles in degrees ----
    Vec2 Position() const { return ToWorld().origin; }
    void SetPosition(Vec2 position);
    Vec2 LocalPosition() const { return mPosition; }
    void SetLocalPosition(Vec2 position);
    float Angle() const; // how far it looks turned. On a mirrored parent, it turns the other way round
    void SetAngle(float degrees);
    float LocalAngle() const { return mAngle; }
    void SetLocalAngle(float degrees);
    Vec2 Scale() const { return mScale; } // the scale in its parent
    void SetScale(Vec2 scale);
    void SetScale(float scale) { SetScale({scale, scale}); }
    Vec2 WorldScale() const; // along its own axes. A mirrored parent doesn't make it negative
    // Decides which of two pictures with the same layer and order is in front: the one with the smaller depth.
    float Depth() const;
    void SetDepth(float depth);
    float LocalDepth() const { return mDepth; }
    void SetLocalDepth(float depth) { mDepth = depth; }
    // The angles about the x and the y axis, with which a piece can be flipped over. It looks narrower meanwhile.
    Vec2 Tilt() const { return mTilt; }
    void SetTilt(Vec2 degrees);

    const Matrix& ToWorld() const;
    Vec2 ToWorld(Vec2 local) const { return ToWorld().Point(local); }
    Vec2 ToLocal(Vec2 world) const; // 0 for an axis that is scaled to 0
    Vec2 Right() const;             // its x axis in the world, of length 1
    Vec2 Up() const;
    void TurnRightTowards(Vec2 direction); // does nothing if the direction is 0, 0
    void TurnUpTowards(Vec2 direction);
    // A number that grows whenever the place in the world may have changed.
    uint32_t Moves() const { return mMoves; }

    // ---- On its board ----
    // Puzzles measure places on the board, because in the world all distances shrink while the board closes. For an object that
    // belongs to no group, these are places in the world.
    Ref<Object> Board() const; // the root of its group, which can be the object itself
    Vec2 BoardPosition() const { return PositionIn(Board()); }
    void SetBoardPosition(Vec2 position) { SetPositionIn(Board(), position); }
    Vec2 WorldToBoard(Vec2 world) const;
    Vec2 BoardToWorld(Vec2 place) const { return BoardToWorld().Point(place); }
    Matrix BoardToWorld() const;
    Matrix ToBoard() const; // converts places in its own units
    // The place as seen from another object. Null means the world.
    Vec2 PositionIn(const Object* frame) const;
    void SetPositionIn(const Object* frame, Vec2 position);

private:
    friend class World;
    friend class Component;
    friend class Scheduler;
    friend class SceneFile;
    friend class DrawList;
    explicit Object(std::string name);

    void Placed();
    Matrix ToParent() const;
    Matrix ToAncestor(const Object* ancestor) const;
    Vec2 FromAncestor(const Object* ancestor, Vec2 place) const;
    Vec2 StretchFromAbove() const;
    void Link(Object* parent);
    void Unlink();
    std::vector<Object*>& Siblings() const;
    void UpdateActive();
    void MarkActive(bool active, std::vector<Ref<Component>>& changed);
    void Activate();
    void Deactivate();
    Object* CopyTree(Relinker& relinker) const;
    void Relink(const Relinker& relinker);
    void SetFile(const std::shared_ptr<Asset>& file);
    template <class Visit> bool VisitBelow(bool inactiveToo, const Visit& visit) const;

    std::string mName, mTag;
    Object* mParent = nullptr;
    std::vector<Object*> mChildren;
    std::vector<Component*> mComponents;
    std::shared_ptr<Asset> mFile; // the file from which it was read. It keeps the assets and templates to which its fields refer
    // The templates in its file. They are copied with it, because they may refer to its parts.
    std::vector<std::shared_ptr<Object>> mTemplates;
    // The file of which it is the template. Such an object is never active, and in no scene: code can't move or destroy it.
    Asset* mTemplateOf = nullptr;
    int64_t mId;
    Vec2 mPosition, mScale{1, 1}, mTilt;
    float mAngle = 0, mDepth = 0;
    mutable Matrix mToWorld;
    uint32_t mMoves = 1;
    uint8_t mLayer = 0;
    mutable bool mPlaced = false; // mToWorld is up to date
    bool mActiveSelf = true, mActive = false;
    bool mDying = false;
    bool mKept = false;
};

} // namespace Engine

#include "Engine/Core/Objects/Component.h"

namespace Engine {

// A dynamic_cast compares the names of classes, and a search casts each component of a scene. Its result is the same for all
// components of a type, except for the address. So it is kept for each type as the distance from the component to its T.
using CastDistances = std::unordered_map<const ComponentType*, std::optional<ptrdiff_t>>;
void* CastComponent(Component* component, ComponentType::Cast cast, CastDistances& known);
template <class T> T* CastComponent(Component* component) {
    if constexpr (std::is_same_v<T, Component>) {
        return component;
    } else {
        static CastDistances known;
        return static_cast<T*>(CastComponent(component, &CastTo<T>, known));
    }
}

template <class T> Ref<T> MakeRef(Component* component, T* seen) {
    Ref<T> ref;
    ref.Set(const_cast<void*>(static_cast<const void*>(seen)), component);
    return ref;
}

template <class T> Ref<T> Object::Get() const {
    for (Component* component : mComponents)
        if (T* found = CastComponent<T>(component))
            return MakeRef(component, found);
    return {};
}

template <class T> std::vector<Ref<T>> Object::GetAll() const {
    std::vector<Ref<T>> all;
    for (Component* component : mComponents)
        if (T* found = CastComponent<T>(component))
            all.push_back(MakeRef(component, found));
    return all;
}

template <class Visit> bool Object::VisitBelow(bool inactiveToo, const Visit& visit) const {
    if (!inactiveToo && !mActive)
        return false;
    for (Component* component : mComponents)
        if (visit(component))
            return true;
    for (const Object* child : mChildren)
        if (child->VisitBelow(inactiveToo, visit))
            return true;
    return false;
}

template <class T> Ref<T> Object::GetBelow(bool inactiveToo) const {
    Ref<T> first;
    VisitBelow(inactiveToo, [&](Component* component) {
        T* found = CastComponent<T>(component);
        if (found)
            first = MakeRef(component, found);
        return found != nullptr;
    });
    return first;
}

template <class T> std::vector<Ref<T>> Object::GetAllBelow(bool inactiveToo) const {
    std::vector<Ref<T>> all;
    VisitBelow(inactiveToo, [&](Component* component) {
        if (T* found = CastComponent<T>(component))
            all.push_back(MakeRef(component, found));
        return false;
    });
    return all;
}

template <class T> Ref<T> Object::GetAbove() const {
    for (const Object* object = this; object; object = object->mParent)
        if (Ref<T> found = object->Get<T>())
            return found;
    return {};
}

template <class T> Ref<T> Object::Add() { return Add(ComponentType::Of<T>()).template As<T>(); }

} // namespace Engine
