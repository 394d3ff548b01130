#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Input/BackKey.h"
#include "Engine/Input/Pointer.h"
#include "Harness/Play.h"

#include <fmt/format.h>

#include <cmath>
#include <cstdio>
#include <limits>
#include <optional>

namespace Engine {

// ---- Where ----

// Where a player would put the finger: in the middle, or as near to it as there is something to hit.
static std::optional<Vec2> MiddleOf(const Object& object, const Box& seen) {
    for (const Ref<Pickable>& pickable : object.GetAllBelow<Pickable>()) {
        std::optional<Vec2> nearest;
        Box bounds = pickable->HitBounds();
        for (int i = 0; i < 81; i++) {
            Vec2 point = bounds.min + bounds.Size() * Vec2{static_cast<float>(i % 9 + 1), static_cast<float>(i / 9 + 1)} / 10;
            if (seen.Contains(point) && pickable->IsHit(point) &&
                (!nearest || Distance(point, bounds.Centre()) < Distance(*nearest, bounds.Centre())))
                nearest = point;
        }
        if (nearest)
            return nearest;
    }
    return {};
}

static Vec2 PlaceOf(const Object& object, bool isPressed) {
    static constexpr float cFar = std::numeric_limits<float>::max();
    Ref<Camera> camera = Camera::Of(&object);
    std::optional<Vec2> place = MiddleOf(object, camera->SeenWorld());
    if (!place && isPressed)
        FailPlay(object.Path() + (!object.IsActive()                                 ? " is inactive"
                                  : MiddleOf(object, {{-cFar, -cFar}, {cFar, cFar}}) ? " is off the screen"
                                                                                     : " has no collider that is on"));
    return camera->WorldToScreen(place.value_or(object.Position()));
}

Vec2 Play::Place::OnScreen(bool isPressed) const {
    if (const auto* object = std::get_if<Ref<Object>>(&mWhere))
        return PlaceOf(**object, isPressed);
    if (const auto* world = std::get_if<Vec2>(&mWhere))
        return Camera::Main()->WorldToScreen(*world);
    const auto& text = std::get<std::string>(mWhere);
    Vec2 point;
    int end = 0;
    if (std::sscanf(text.c_str(), "%f,%f%n", &point.x, &point.y, &end) == 2)
        return text.substr(end) == "px" ? point : Camera::Main()->WorldToScreen(point);
    Ref<Object> object = World::Current().Find(text);
    if (!object)
        FailPlay("there is no object " + text);
    return PlaceOf(*object, isPressed);
}

// ---- What the finger does ----

static void Feed(TouchPhase phase, Vec2 screen) { Pointer::Current().Feed(phase, screen); }

void Play::Press(const Place& place) {
    Feed(TouchPhase::Began, place.OnScreen(true));
    Frame();
}

void Play::MoveTo(const Place& place) {
    Vec2 from = Pointer::Current().Screen(), way = place.OnScreen(false) - from;
    float step = Screen::Current().Size().y / 30;
    for (int i = 1, steps = 1 + static_cast<int>(way.Length() / step); i <= steps; i++) {
        Feed(TouchPhase::Moved, from + way * (static_cast<float>(i) / static_cast<float>(steps)));
        Frame();
    }
}

void Play::Release() {
    Feed(TouchPhase::Ended, Pointer::Current().Screen());
    Frame();
}

void Play::Tap(const Place& place) {
    Press(place);
    Release();
}

void Play::Drag(const std::vector<Place>& way) {
    Press(way.at(0));
    for (size_t i = 1; i < way.size(); i++)
        MoveTo(way[i]);
    Release();
}

void Play::Back() {
    BackKey::Current().Press();
    Frame();
}

// tap Board/Drawer3 | tap 1.5,2 | tap 960,540px
PLAY_STEP("tap") { play.Tap(words.at(0)); }
PLAY_STEP("press") { play.Press(words.at(0)); }
PLAY_STEP("move") { play.MoveTo(words.at(0)); }
PLAY_STEP("release") { play.Release(); }
PLAY_STEP("back") { play.Back(); }

// drag Board/Hammer via Board/Shelf to Board/Slot2
PLAY_STEP("drag") {
    std::vector<Play::Place> way{words.at(0)};
    for (size_t i = 1; i < words.size(); i += 2) {
        if (words[i] != (i + 2 < words.size() ? "via" : "to"))
            FailPlay("expected \"drag A via B to C\"");
        way.emplace_back(words.at(i + 1));
    }
    play.Drag(way);
}

} // namespace Engine
