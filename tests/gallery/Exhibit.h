#pragma once
#include "Engine/Engine.h"

namespace Gallery {
using namespace Engine;

// A piece of the museum that stands in the wrong place. The player drags it to its pedestal. When the watchman's light
// falls on it on the way, it flies back to where it was.
class Exhibit : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler, public OverlapHandler {
public:
    Ref<Object> FIELD(_Pedestal);
    float FIELD(_Reach, 0.8f); // how near to its pedestal it has to be let go, in units
    Event<> FIELD(_CameHome);

    bool IsHome() const { return mPlace == Place::Home; }
    void Reset();

private:
    enum class Place { Start, Carried, Home };

    void Created() override { mStart = Owner()->LocalPosition(); }
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnOverlapStay(const Overlap& overlap) override; // it may be picked up in the light
    void FlyBack();

    Place mPlace = Place::Start;
    Vec2 mStart, mGrip;
};

} // namespace Gallery
