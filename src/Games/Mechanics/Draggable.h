#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// The nearest place in an area. Where the area is less than nothing, its lower bound holds.
Vec2 Clamped(Vec2 place, const Box& area);
// The area between four markers, by their places in their parents. An axis that lacks a marker has 0 for both bounds.
Box AreaBetween(const std::vector<Ref<Object>>& topRightBottomLeft);

// Something that the player drags to another place: class Photo : public Piece<Album, Draggable>
// It keeps the grip that it was pressed with. Places and reaches are in its parent's frame. Wherever a place is asked for, a
// point, an object or a component will do.
class Draggable : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    // ---- Where it is ----
    Vec2 Place() const { return Body()->LocalPosition(); }
    Vec2 PlaceOf(Vec2 point) const { return point; }
    Vec2 PlaceOf(const Ref<Object>& object) const;
    template <std::derived_from<Component> T> Vec2 PlaceOf(const Ref<T>& part) const { return PlaceOf(part->Owner()); }
    float FromBoardUnits(float length) const;

    // ---- What is in reach: a number is a radius, a Vec2 holds for each axis ----
    bool IsNear(const auto& place, float reach) const { return Distance(Place(), PlaceOf(place)) <= reach; }
    bool IsNear(const auto& place, Vec2 reach) const { return Box{-reach, reach}.Contains(Place() - PlaceOf(place)); }

    template <std::ranges::range Places> auto FirstInReach(Places&& places, auto reach) const {
        auto first = std::ranges::find_if(places, [&](const auto& place) { return IsNear(place, reach); });
        return first != places.end() ? std::optional(*first) : std::nullopt;
    }
    template <std::ranges::range Places> auto NearestInReach(Places&& places, auto reach) const { // the first of equals
        auto nearest = std::ranges::min_element(places, {}, [&](const auto& place) { return Distance(Place(), PlaceOf(place)); });
        return nearest != places.end() && IsNear(*nearest, reach) ? std::optional(*nearest) : std::nullopt;
    }

    // ---- Going somewhere ----
    void PutOn(const auto& place) { PutAt(PlaceOf(place)); } // also in mid-drag, of which the rest then moves nothing
    TweenTicket GlideTo(const auto& place, float seconds) { return Play(LocalMoveTo(Body(), PlaceOf(place), seconds)); }
    bool IsGliding() const { return TweensOf(Body()).Exists(); }
    Vec2 TakenFrom() const { return mTakenFrom; } // where the last drag began
    void BackToStart();                           // for LayOut: to the place and the angle that it had at the first call
    Vec2 StartPlace() const { return mStart.value().place; }

    // ---- What lies on top ----
    void RaiseOrder(Ref<Drawable> picture, int order); // in Grip
    void RestoreOrder();                               // a drag that is cut short does this by itself

protected:
    virtual bool Grip() = 0;                               // false refuses the drag
    virtual bool Follows() const { return true; }          // false: it is held, but stands still for the moment
    virtual Vec2 Limit(Vec2 place) const { return place; } // the nearest place where it may be
    virtual void Dragged() {}                              // after each step that it has followed
    virtual void LetGo(bool forced) = 0;                   // after every grip; when forced, it is back already
    virtual Ref<Object> Body() const { return Owner(); }   // what moves

    Vec2 OnlyInside(Vec2 place, const Box& area) const; // a Limit that leaves it where it is while the finger is outside
    void OnBeginDrag(PointerEvent& event) override;

private:
    struct Pose {
        Vec2 place;
        float angle;
    };

    void OnDrag(PointerEvent& event) final;
    void OnEndDrag(PointerEvent& event) final;
    void PutAt(Vec2 place);

    std::optional<Pose> mStart;
    Vec2 mTakenFrom;
    std::optional<Vec2> mGrip; // from the finger to its place, from the grip until it is let go or put somewhere
    Ref<Drawable> mRaised;
    int mOrderBefore = 0;
};

// One that also answers a tap, mostly with a turn. A press that has become a drag is no tap, even when the drag was refused.
class TapOrDrag : public Draggable, public PointerDownHandler, public PointerClickHandler {
protected:
    virtual void Pressed() {}
    virtual void Tapped() = 0;

private:
    void OnPointerDown(PointerEvent&) final;
    void OnBeginDrag(PointerEvent& event) final;
    void OnPointerClick(PointerEvent&) final;

    bool mWasDragged = false; // in this press
};

} // namespace Games
