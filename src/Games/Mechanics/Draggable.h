#pragma once
#include "Games/Base/Prelude.h"

#include <algorithm>
#include <ranges>

namespace Games {

// The area between four markers, by their local positions. If an axis lacks a marker, both its bounds are 0.
Box AreaBetween(const std::vector<Ref<Object>>& topRightBottomLeft);

// The base of a piece that the player drags to another place: class Photo : public Piece<Album, Draggable>
// While it is held or glides, it lies in front of other pieces with the same order and depth.
// Places and distances are in the units of the piece's parent. A place can be given as a point, an object or a component.
class Draggable : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    // ---- Where it is ----
    Vec2 Place() const { return Body()->LocalPosition(); }
    Vec2 PlaceOf(Vec2 point) const { return point; }
    Vec2 PlaceOf(const Ref<Object>& object) const;
    template <std::derived_from<Component> T> Vec2 PlaceOf(const Ref<T>& part) const { return PlaceOf(part->Owner()); }
    float FromBoardUnits(float length) const;

    // ---- What is in reach: a number is a radius, a Vec2 is a distance for each axis ----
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
    void PutOn(const auto& place) { PutAt(PlaceOf(place)); } // if called during a drag, the rest of the drag moves nothing
    TweenTicket GlideTo(const auto& place, float seconds) {  // restores the order at its end
        mLifted = Body();
        auto restore = [this] { RestoreOrder(); };
        return mGlide = Play(LocalMoveTo(Body(), PlaceOf(place), seconds, {.complete = restore, .kill = restore}));
    }
    bool IsGliding() const { return TweensOf(Body()).Exists(); }
    Vec2 TakenFrom() const { return mTakenFrom; } // where the last drag began
    void BackToStart();                           // for LayOut. The first call remembers the place and the angle
    Vec2 StartPlace() const { return mStart.value().place; }

    // ---- A piece that needs a certain order while it is held ----
    // In Grip. They take a picture or a SortingGroup, or null. Without an order, it lies one above its own.
    template <class T> void RaiseOrder(Ref<T> picture) { RaiseOrder(picture, picture ? picture->_Order + 1 : 0); }
    template <class T> void RaiseOrder(Ref<T> picture, int order) {
        if (picture)
            mRestoreOrder = [picture, before = std::exchange(picture->_Order, order)] { picture->_Order = before; };
    }
    void RestoreOrder(); // in LetGo. Once an interrupted drag has brought the piece back, it is done already

protected:
    virtual bool Grip() = 0;                               // when a drag begins. Returns whether the piece may be moved
    virtual bool Follows() const { return true; }          // false: the piece stays where it is, but remains gripped
    virtual Vec2 Limit(Vec2 place) const { return place; } // where the piece goes when the finger would take it to this place
    virtual void Dragged() {}                              // after each movement
    // At the end. If the drag was interrupted, the piece is already back, unless PutOn has caught it on the way.
    virtual void LetGo(bool forced) = 0;
    virtual Ref<Object> Body() const { return Owner(); } // what moves

    Vec2 OnlyInside(Vec2 place, const Box& area) const; // for Limit: the piece stops while the finger is outside the area
    void OnBeginDrag(PointerEvent& event) override;

private:
    struct Pose {
        Vec2 place;
        float angle;
    };

    void OnDrag(PointerEvent& event) final;
    void OnEndDrag(PointerEvent& event) final;
    void BaseLateFrame() override;
    void PutAt(Vec2 place);

    std::optional<Pose> mStart;
    Vec2 mTakenFrom;
    std::optional<Vec2> mGrip; // from the finger to its place, from the grip until it is let go or put somewhere
    Ref<Object> mLifted;       // what is held or glides
    TweenTicket mGlide;
    std::function<void()> mRestoreOrder;
};

// A draggable piece that also reacts to a tap, for example by turning. A drag is never a tap, even if Grip has refused it.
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
