#include "Engine/Drawing/LineRenderer.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Drawing/Ribbon.h"

namespace Engine {

COMPONENT(LineRenderer)
COMPONENT(TrailRenderer, Clear)

static float Widest(float width, const Curve<float>& along) {
    float widest = along.empty() ? 1 : 0;
    for (const auto& [place, times] : along)
        widest = std::max(widest, times);
    return width * widest;
}

static Box Widened(Box box, float by) { return {box.min - Vec2{by, by}, box.max + Vec2{by, by}}; }

// ---- Lines ----

void LineRenderer::Draw(Painter& painter) const {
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
    return Widened(box, Widest(_Width, _WidthAlong) / 2 * std::max(toWorld.x.Length(), toWorld.y.Length()));
}

// ---- Trails ----

void TrailRenderer::LateFrame() {
    double now = World::Current().Now();
    Vec2 at = Owner()->Position();
    std::erase_if(mPlaces, [&](const Place& place) { return now - place.time >= _Time; });
    if (_Emitting && (mPlaces.empty() || mPlaces.back().at != at))
        mPlaces.push_back({at, now});
}

void TrailRenderer::Draw(Painter& painter) const {
    double now = World::Current().Now();
    std::vector<RibbonPoint> points;
    for (const Place& place : mPlaces) {
        float age = static_cast<float>((now - place.time) / _Time);
        points.push_back({place.at, _Width * ValueAt(_WidthAlong, age, 1.0f), _Color * ValueAt(_ColorAlong, age)});
    }
    DrawRibbon(painter, {}, std::move(points), {});
}

Box TrailRenderer::WorldBounds() const {
    Box box = cNowhere;
    for (const Place& place : mPlaces)
        box = box.Around(place.at);
    return Widened(box, Widest(_Width, _WidthAlong) / 2);
}

} // namespace Engine
