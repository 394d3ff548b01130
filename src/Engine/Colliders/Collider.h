#pragma once
#include "Engine/Colliders/Form.h"
#include "Engine/Drawing/Pickable.h"

namespace Engine {

class Shape;
class Sprite;

// The area in which taps, queries and overlaps find an object. It is moved, scaled, turned and mirrored with the object. At scale
// 0 the object can't be found.
class Collider : public Component, public Pickable {
public:
    Collider();
    ~Collider() override;

    bool FIELD(_IsTrigger, false);      // overlaps are reported if at least one of the two colliders is a trigger
    bool FIELD(_ReportsOverlaps, true); // if false, it overlaps nothing
    bool FIELD(_TakesPointer, true);    // if false, taps and drags go through it
    // Its layer and order, if its object has no picture.
    SortingLayer FIELD(_SortingLayer);
    int FIELD(_Order, 0);

    Vec2 Offset() const { return _Offset; } // the way from its object, in the object's units
    void SetOffset(Vec2 offset) { Set(_Offset, offset); }

    // The functions below use its present place in the world. A collider that is switched off contains and touches nothing.
    Box Bounds() const;
    bool Contains(Vec2 world) const;
    bool Touches(const Collider& other) const;
    const Shape& Covered() const;
    // Whether the shapes overlap, even if the colliders are switched off. Two colliders of one board are compared on the board,
    // so that the result doesn't depend on the board's present size.
    bool Meets(const Collider& other) const;
    Ref<Object> Board() const;

    int64_t Number() const { return mNumber; } // the later a collider was switched on, the higher

    // For the pointer.
    bool IsHit(Vec2 world) const override { return _TakesPointer && Contains(world); }
    Box HitBounds() const override { return Bounds(); }
    DrawOrder HitOrder() const override { return DrawOrderOf(Owner(), _SortingLayer, _Order); }
    bool IsUI() const override { return false; }

protected:
    virtual Form Measure() const = 0; // its form as seen from the offset
    // Whether it has no size of its own, and takes that of its object's sprite.
    virtual bool FollowsSprite() const { return false; }
    struct SpriteView {
        Ref<Sprite> sprite;
        Box box; // where it is drawn
        bool operator==(const SpriteView& other) const { return sprite == other.sprite && box == other.box; }
    };
    SpriteView LookAtSprite() const;
    template <class T> void Set(T& measure, const std::type_identity_t<T>& value) {
        measure = value;
        mMeasured = false;
    }

private:
    friend class ColliderTree;
    void BaseEnabled() override;
    void BaseDisabled() override;
    void FieldsChanged() final { mMeasured = false; }
    const Shape& CoveredOnBoard() const;

    Vec2 FIELD(_Offset);
    // The results of the last measurement.
    mutable bool mMeasured = false;
    mutable SpriteView mSpriteView;
    mutable Form mForm;
    mutable uint32_t mMoves = 0;
    mutable Ref<Object> mBoard;
    mutable bool mPlacedOnBoard = false;
    std::unique_ptr<Shape> mShape, mShapeOnBoard;
    int mLeaf = -1; // its number in the ColliderTree
    int64_t mNumber = 0;
};

class BoxCollider : public Collider {
public:
    Vec2 Size() const; // the sprite's size if content sets 0, 0
    void SetSize(Vec2 size) { Set(_Size, size); }

private:
    Form Measure() const override;
    bool FollowsSprite() const override { return _Size == Vec2{}; }
    Vec2 FIELD(_Size);
};

class CircleCollider : public Collider {
public:
    float Radius() const { return _Radius; }
    void SetRadius(float radius) { Set(_Radius, radius); }

private:
    Form Measure() const override;
    float FIELD(_Radius, 0.5f);
};

// A box whose two ends, along the longer side, are round.
class CapsuleCollider : public Collider {
public:
    Vec2 Size() const { return _Size; }
    void SetSize(Vec2 size) { Set(_Size, size); }

private:
    Form Measure() const override;
    Vec2 FIELD(_Size, {0.5f, 1});
};

// A line from point to point.
class EdgeCollider : public Collider {
    Form Measure() const override;
    std::vector<Vec2> FIELD(_Points, {{-0.5f, 0}, {0.5f, 0}});
};

// An outline, which may be concave. Without points it takes the outline of its sprite.
class PolygonCollider : public Collider {
public:
    void SetPoints(const std::vector<Vec2>& points) { Set(_Points, points); }

private:
    Form Measure() const override;
    bool FollowsSprite() const override { return _Points.empty(); }
    std::vector<Vec2> FIELD(_Points);
};

void SetTouchable(Ref<Collider> collider, bool touchable); // switches it on or off

} // namespace Engine
