/*
 * Gives objects the areas in which they are found. Each kind of collider only measures a Form in
 * the object's units, and the base class places it in the world or on the board and keeps the
 * results. Covered is the centre of this: it renews the form after a changed field or sprite, and
 * the placement after a move. The other queries go through it, so they need no update call
 * beforehand.
 */
#include "Engine/Colliders/Collider.h"

#include "Engine/Colliders/ColliderTree.h"
#include "Engine/Colliders/Overlaps.h"
#include "Engine/Colliders/Shape.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/SpriteRenderer.h"

#include <algorithm>

namespace Engine {

INTERFACE(Collider)
COMPONENT(BoxCollider)
COMPONENT(CircleCollider)
COMPONENT(CapsuleCollider)
COMPONENT(EdgeCollider)
COMPONENT(PolygonCollider)

Collider::Collider() : mShape(std::make_unique<Shape>()), mShapeOnBoard(std::make_unique<Shape>()) {}
// Defined here because the unique_ptrs can only delete a Shape where its type is complete.
Collider::~Collider() = default;

void Collider::BaseEnabled() {
    World::Current().Part<ColliderTree>().Add(*this);
    World::Current().Part<Overlaps>(); // begins with the first collider
    StartPicking(this);
}

void Collider::BaseDisabled() {
    StopPicking();
    World::Current().Part<ColliderTree>().Remove(*this);
    World::Current().Part<Overlaps>().Leave(*this);
}

// While there is no picture, it keeps the size of the last one: a lamp can be touched also while it is off.
Collider::SpriteView Collider::LookAtSprite() const {
    Ref<SpriteRenderer> renderer = Get<SpriteRenderer>();
    const Box box = renderer ? renderer->LocalBox() : Box(); // an Image has one even without a sprite
    return box == Box() ? mSpriteView : SpriteView{renderer->_Sprite, box};
}

const Shape& Collider::Covered() const {
    const Matrix& toWorld = Owner()->ToWorld();
    // The sprite is looked at on each call, and the exchange stores the new view while comparing
    // it with the old one. Only a difference causes a new measurement.
    if (FollowsSprite())
        if (SpriteView view = LookAtSprite(); view != std::exchange(mSpriteView, view))
            mMeasured = false;
    if (mMeasured && mMoves == Owner()->Moves())
        return *mShape;
    // If the object has only moved, the form is kept and merely placed again.
    if (!std::exchange(mMeasured, true))
        mForm = Measure();
    mMoves = Owner()->Moves();
    mBoard = Owner()->Board();
    // The placement on the board is out of date now too, but is only renewed when CoveredOnBoard
    // asks for it.
    mPlacedOnBoard = false;
    mShape->Place(mForm, toWorld * Matrix{.origin = _Offset});
    return *mShape;
}

Ref<Object> Collider::Board() const {
    // mBoard is set in Covered, so it is only valid for the move count stored with it.
    if (!mMeasured || mMoves != Owner()->Moves())
        Covered();
    return mBoard;
}

const Shape& Collider::CoveredOnBoard() const {
    // This must come first, since it renews mForm and clears mPlacedOnBoard when they are out of
    // date.
    Covered();
    if (!std::exchange(mPlacedOnBoard, true))
        mShapeOnBoard->Place(mForm, Owner()->ToBoard() * Matrix{.origin = _Offset});
    return *mShapeOnBoard;
}

bool Collider::Meets(const Collider& other) const {
    // Board also brings mShape up to date with the object's moves, which is why the comparison in
    // the world can use it directly.
    Ref<Object> board = Board();
    return board && board == other.Board() ? CoveredOnBoard().Touches(other.CoveredOnBoard()) : mShape->Touches(other.Covered());
}

Box Collider::Bounds() const {
    const Shape& shape = Covered();
    // An empty shape has no bounds of its own, so the object's position stands in as a box without
    // size.
    return shape.IsEmpty() ? Box{Owner()->Position(), Owner()->Position()} : shape.Bounds();
}

bool Collider::Contains(Vec2 world) const { return IsActive() && Covered().Contains(world); }
bool Collider::Touches(const Collider& other) const {
    return IsActive() && other.IsActive() && !Covered().IsEmpty() && Meets(other);
}

// ---- The kinds ----

static Box Around(Vec2 size) { return {size * -0.5f, size * 0.5f}; }

Vec2 BoxCollider::Size() const { return FollowsSprite() ? LookAtSprite().box.Size() : _Size; }

Form BoxCollider::Measure() const {
    Form form;
    form.AddBox(FollowsSprite() ? LookAtSprite().box : Around(_Size));
    return form;
}

Form CircleCollider::Measure() const { return {.circles = {{{}, _Radius}}}; }

Form CapsuleCollider::Measure() const {
    float radius = std::min(_Size.x, _Size.y) / 2;
    // The centre of one round end, with the other opposite. A size of 3 by 1 gives the radius 0.5,
    // centres at x = 1 and -1, and a box of 2 by 1 between them. If both sides are equal, the
    // centres coincide and a circle remains.
    Vec2 end = _Size * 0.5f - Vec2{radius, radius};
    Form form{.circles = {{end, radius}, {-end, radius}}};
    form.AddBox(_Size.x > _Size.y ? Around({end.x * 2, _Size.y}) : Around({_Size.x, end.y * 2}));
    return form;
}

Form EdgeCollider::Measure() const { return {.line = _Points}; }

Form PolygonCollider::Measure() const {
    Form form;
    if (!FollowsSprite()) {
        form.AddPolygon(_Points);
        return form;
    }
    // The sprite's outline, as the renderer stretches and mirrors it.
    auto [sprite, box] = LookAtSprite();
    // Without a sprite the form stays empty, so the collider touches nothing.
    if (!sprite)
        return form;
    Box own = sprite->Bounds();
    // If the sprite reaches from -1 to 1 and is drawn from 0 to 4, the factor is 2, and a point at
    // 0 lands at 0 + (0 + 1) * 2 = 2.
    Vec2 times{box.Size().x / own.Size().x, box.Size().y / own.Size().y};
    // The outline is taken as a copy, because its points are changed in place.
    for (Polygon outline : sprite->Outline()) {
        for (Vec2& point : outline)
            point = box.min + (point - own.min) * times;
        form.AddPolygon(std::move(outline));
    }
    return form;
}

void SetTouchable(Ref<Collider> collider, bool touchable) {
    // An empty reference is ignored, so callers needn't check whether there is a collider.
    if (collider)
        collider->SetEnabled(touchable);
}

} // namespace Engine
