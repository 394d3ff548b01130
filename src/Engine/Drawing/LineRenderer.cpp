/*
 * Draws lines through given points and trails through remembered ones, both as ribbons. Each Draw
 * gives every point a width and colour from the curves and passes them to DrawRibbon with a matrix
 * to the world. WorldBounds has to use the same matrix, and widens the box by half the greatest
 * width. A trail gets its places from BaseLateFrame, once they have aged and the oldest have gone.
 */
#include "Engine/Drawing/LineRenderer.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Core/Time/Group.h"
#include "Engine/Drawing/Ribbon.h"

#include <algorithm>

namespace Engine {

COMPONENT(LineRenderer)
COMPONENT(TrailRenderer, Clear)

static float Widest(float width, const Curve<float>& along) {
    // Without a curve the factor is 1, as in Draw. A width of 0.1 with factors 1 and 3 gives 0.3.
    float widest = along.empty() ? 1 : 0;
    for (const auto& [place, times] : along)
        widest = std::max(widest, times);
    return width * widest;
}

// One factor for both directions: axes with lengths 2 and 3 give 3.
static float Stretch(const Matrix& matrix) { return std::max(matrix.x.Length(), matrix.y.Length()); }

// ---- Lines ----

void LineRenderer::Draw(Painter& painter) const {
    // The whole length is needed first, to turn distances into places from 0 to 1. Points at 0, 1
    // and 4 on a straight line get 0, 0.25 and 1. The way back to the first point of a closed line
    // isn't counted. If all points coincide, the place is 0, which avoids dividing by zero.
    float length = 0, way = 0;
    for (size_t i = 1; i < _Points.size(); i++)
        length += Distance(_Points[i - 1], _Points[i]);
    std::vector<RibbonPoint> points;
    for (size_t i = 0; i < _Points.size(); i++) {
        way += i > 0 ? Distance(_Points[i - 1], _Points[i]) : 0;
        float place = length > 0 ? way / length : 0;
        points.push_back({_Points[i], _Width * ValueAt(_WidthAlong, place, 1.0f), _Color * ValueAt(_ColorAlong, place)});
    }
    DrawRibbon(painter, _InWorld ? Matrix() : Owner()->ToWorld(), std::move(points), {_Closed, _RoundEnds});
}

Box LineRenderer::WorldBounds() const {
    Matrix toWorld = _InWorld ? Matrix() : Owner()->ToWorld();
    Box box = cNowhere;
    for (Vec2 point : _Points)
        box = box.Around(toWorld.Point(point));
    return box.Widened(Widest(_Width, _WidthAlong) / 2 * Stretch(toWorld));
}

// ---- Trails ----

// In whose units a trail is measured: those of the nearest board or screen canvas. Null means the world.
static Ref<Object> FrameOf(Ref<Object> object) {
    auto isScreen = [](const Ref<SortingGroup>& group) { return group->IsDrawnByUICamera(); };
    while (object && !object->Get<Group>() && std::ranges::none_of(object->GetAll<SortingGroup>(), isScreen))
        object = object->Parent();
    return object;
}

// Worked out anew for each use, so that a trail goes along when its board moves.
static Matrix FrameToWorld(const Ref<Object>& object) {
    Ref<Object> frame = FrameOf(object);
    return frame ? frame->ToWorld() : Matrix();
}

void TrailRenderer::BaseLateFrame() {
    // While its group is held, places don't age, so the trail doesn't fade.
    float seconds = IsGroupHeld() ? 0 : World::Current().FrameTime();
    for (Place& place : mPlaces)
        place.age += seconds;
    std::erase_if(mPlaces, [&](const Place& place) { return place.age >= _Time; });
    // An object at rest adds no places, so its trail shortens from the old end. New places go to
    // the back, which keeps them sorted by age.
    if (Vec2 at = Owner()->PositionIn(FrameOf(Owner()).Get()); _Time > 0 && (mPlaces.empty() || mPlaces.back().at != at))
        mPlaces.push_back({at, 0});
}

void TrailRenderer::Draw(Painter& painter) const {
    std::vector<RibbonPoint> points;
    for (const Place& place : mPlaces) {
        // The curves follow age, not distance: with a _Time of 0.5, a place 0.1 seconds old is at
        // 0.2.
        float age = Ratio(place.age, _Time);
        points.push_back({place.at, _Width * ValueAt(_WidthAlong, age, 1.0f), _Color * ValueAt(_ColorAlong, age)});
    }
    DrawRibbon(painter, FrameToWorld(Owner()), std::move(points), {});
}

Box TrailRenderer::WorldBounds() const {
    Matrix toWorld = FrameToWorld(Owner());
    Box box = cNowhere;
    for (const Place& place : mPlaces)
        box = box.Around(toWorld.Point(place.at));
    return box.Widened(Widest(_Width, _WidthAlong) / 2 * Stretch(toWorld));
}

} // namespace Engine
