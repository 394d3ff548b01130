/*
 * Turns the places written in a play into points of the screen and moves the pointer there like a
 * finger. A place becomes an Aim first, and only if that has no point of its own is one chosen
 * among the points where the object can be hit. PressAt, Slide and Release feed the pointer and
 * run a frame after each touch, so the game reacts before the next one, and the longer gestures
 * are made of them. Presses and slides are kept in mTouches, from which Finger knows where to go
 * on and LastTaps what to tell after a failure.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Input/BackKey.h"
#include "Engine/Input/Pointer.h"
#include "Engine/Text/Label.h"
#include "Harness/PlayWords.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace Engine {

using namespace PlaySteps;

// ---- Where ----

namespace {

// A bare point has no object, "Card@0,1" has both, and a plain name has only the object.
struct Aim {
    Ref<Object> object;
    std::optional<Vec2> screen = {}; // without it, any place where the object can be hit
};

} // namespace

// The middle of a link in an object's text, found by the words of the link: "Letter@yours".
static std::optional<Vec2> LinkIn(const Object& object, std::string_view words) {
    // Gives nothing if the object has no label or no link has exactly these words. The point is in
    // the object's own units, as AimOf expects.
    Ref<Label> label = object.Get<Label>();
    if (!label)
        return {};
    const TextLayout& layout = label->Layout();
    auto link = std::ranges::find(layout.links, words, &TextLink::text);
    if (link == layout.links.end())
        return {};
    // For a link that begins at character 10 and has 4, the middle is character 12.
    auto fromMiddle = [&](const Glyph& glyph) { return std::abs(glyph.character - link->first - link->count / 2); };
    // The glyph nearest to the middle, because "fi" may be a single one.
    return std::ranges::min_element(layout.glyphs, {}, fromMiddle)->cell.Centre();
}

// A text is tried as a world point, then as a screen point with "px", then as an object with "@",
// and last as a plain path. The order matters: after "@", too, a point goes before the words of a
// link.
static Aim AimOf(const Play::Place& place) {
    if (const auto* object = std::get_if<Ref<Object>>(&place.where))
        return {*object};
    if (const auto* world = std::get_if<Vec2>(&place.where))
        return {{}, Camera::Main()->WorldToScreen(*world)};
    std::string_view text = std::get<std::string>(place.where);
    if (std::optional<Vec2> world = ToPoint(text))
        return AimOf(*world);
    if (std::optional<Vec2> screen = text.ends_with("px") ? ToPoint(text.substr(0, text.size() - 2)) : std::nullopt)
        return {{}, screen};
    size_t at = text.rfind('@');
    if (at == std::string::npos)
        return {Play::Find(text)};
    Ref<Object> object = Play::Find(text.substr(0, at));
    std::optional<Vec2> local = ToPoint(text.substr(at + 1));
    if (!local)
        local = LinkIn(*object, text.substr(at + 1));
    if (!local)
        FailPlay(fmt::format("{} has no link \"{}\"", object->Path(), text.substr(at + 1)));
    // Uses the camera of the object, which needn't be the main one that bare world points go
    // through.
    return {object, Camera::Of(object)->WorldToScreen(object->ToWorld(*local))};
}

// The points of the screen at which an object can be hit, beginning with the nearest to its middle, as a player would choose
// them.
static std::vector<Vec2> HitPoints(const Object& object) {
    // The points are grouped by collider and sorted only within each group, so those of the first
    // collider come before all others.
    Ref<Camera> camera = Camera::Of(&object);
    std::vector<Vec2> all;
    for (const Ref<Pickable>& pickable : object.GetAllBelow<Pickable>()) {
        std::vector<Vec2> points;
        Box bounds = pickable->HitBounds();
        for (int i = 0; i < 81; i++) {
            // A grid of 9 by 9 points from 0.1 to 0.9 of the box, which leaves out its edges. For
            // i = 40, both factors are 5, which is the centre.
            Vec2 point = bounds.min + bounds.Size() * Vec2{static_cast<float>(i % 9 + 1), static_cast<float>(i / 9 + 1)} / 10;
            if (pickable->IsHit(point))
                points.push_back(point);
        }
        // A stable sort keeps points at the same distance in grid order, so a play presses the
        // same one in every run.
        std::ranges::stable_sort(points, {}, [&](Vec2 point) { return Distance(point, bounds.Centre()); });
        for (Vec2 point : points)
            all.push_back(camera->WorldToScreen(point));
    }
    return all;
}

static bool IsOnScreen(Vec2 point) { return Box{{}, Screen::Current().Size()}.Contains(point); }

// The first point that isn't covered. Blocked input doesn't count as a cover, because players tap then too.
static Vec2 FreePoint(const Object& object, std::vector<Vec2> points) {
    // Checked before the points off the screen are removed, so that "can't be hit at all" and "off
    // the screen" are told apart.
    if (points.empty())
        FailPlay(object.Path() + (object.IsActive() ? " has no collider that is on" : " is inactive"));
    std::erase_if(points, std::not_fn(IsOnScreen));
    if (points.empty())
        FailPlay(object.Path() + " is off the screen");
    for (Vec2 point : points)
        if (Ref<Object> hit = Pointer::Current().Under(point); !hit || hit->IsBelow(&object))
            return point;
    // Reached only if something else was hit at every point, so Under finds an object here. It
    // names what covers the first choice.
    FailPlay(fmt::format("{} is covered by {}", object.Path(), Pointer::Current().Under(points[0])->Path()));
}

static Vec2 PositionOnScreen(const Object& object) { return Camera::Of(&object)->WorldToScreen(object.Position()); }

// For a finger that is already down, a covered point will do. An object without a hit point on the
// screen is still a goal, by its position.
static Vec2 MiddleOf(const Object& object) {
    std::vector<Vec2> points = HitPoints(object);
    auto point = std::ranges::find_if(points, IsOnScreen);
    return point == points.end() ? PositionOnScreen(object) : *point;
}

// A point that was given is used unchecked, even if something covers it: "Under@0,0" may hit a
// lid. Only a press at a plain object demands a free point.
Vec2 Play::Place::OnScreen(bool isPressed) const {
    Aim aim = AimOf(*this);
    return aim.screen ? *aim.screen : isPressed ? FreePoint(*aim.object, HitPoints(*aim.object)) : MiddleOf(*aim.object);
}

// ---- What the finger does ----

static auto& Ignoring() {
    // Hooks in other source files register at start-up in no fixed order. A static inside the
    // function exists from the first call on, whichever comes first.
    static std::vector<std::string (*)(const Object*)> ignoring;
    return ignoring;
}
bool PlaySteps::AddIgnoring(std::string (*why)(const Object*)) { return Ignoring().emplace_back(why); }

// Takes 30 frames for the height of the screen: 36 pixels per frame at 1080.
static float PixelsPerFrame() { return Screen::Current().Size().y / 30; }

static Vec2 Beside(Vec2 screen, Vec2 units) {
    return Camera::Main()->WorldToScreen(Camera::Main()->ScreenToWorld(screen) + units);
}

// The pointer stays where it was pressed until the finger has gone a little way.
Vec2 Play::Finger() const { return mTouches.empty() ? Pointer::Current().Screen() : mTouches.back().screen; }

// Looks up what is hit before the touch is fed, because the press may change the scene. The path
// is kept as text, so it can be told when the object is gone.
void Play::PressAt(Vec2 screen, Ref<Object> aimedAt) {
    Pointer& pointer = Pointer::Current();
    Ref<Object> hit = pointer.Under(screen);
    Touched& touch = mTouches.emplace_back(screen, aimedAt, hit ? hit->Path() : "", true, pointer.IsSceneBlocked());
    // The first reason that isn't empty stays.
    for (auto why : Ignoring())
        if (touch.ignored.empty())
            touch.ignored = why(hit);
    // Sounds are forgotten at each press, so a later check doesn't hear those from before it.
    mSounds.clear();
    pointer.Feed(TouchPhase::Began, screen);
    Frame();
}

// Begins with a small step, because a real finger hasn't gone far when a drag begins.
void Play::Slide(Vec2 screen, float pixelsPerFrame) {
    Pointer& pointer = Pointer::Current();
    auto step = [&](Vec2 to) {
        pointer.Feed(TouchPhase::Moved, to);
        Frame();
    };
    // 25 pixels on a screen 1080 high, and in proportion on others.
    float first = 25 * Screen::Current().Size().y / 1080;
    Vec2 from = Finger();
    if (!mTouches.empty() && mTouches.back().isPress && Distance(from, screen) > first)
        step(from += (screen - from).Normalized() * first);
    // Rounds up to whole steps of equal length: 100 pixels at 36 per frame make 3 steps of about
    // 33. There is at least one step, so a slide to the same point still runs a frame.
    for (int i = 1, steps = 1 + static_cast<int>(Distance(from, screen) / pixelsPerFrame); i <= steps; i++)
        step(Lerp(from, screen, static_cast<float>(i) / static_cast<float>(steps)));
    // Recorded only at the end, so a slide that is broken off by an exception leaves no entry.
    mTouches.push_back({screen, {}});
}

void Play::Press(const Place& place) { PressAt(place.OnScreen(true), AimOf(place).object); }

// The object is looked up before the slide, because the frames of the slide may change the scene.
// Slide adds the last touch, which then gets this object.
void Play::MoveTo(const Place& place) {
    Ref<Object> aimedAt = AimOf(place).object;
    Slide(place.OnScreen(false), PixelsPerFrame());
    mTouches.back().aimedAt = aimedAt;
}

void Play::MoveBy(Vec2 units) { Slide(Beside(Finger(), units), PixelsPerFrame()); }

void Play::Release() {
    Pointer::Current().Feed(TouchPhase::Ended, Finger());
    Frame();
}

void Play::Tap(const Place& place) {
    Press(place);
    Release();
}

// Each place is looked up when the finger sets out for it, so it may depend on what the drag has
// done so far.
void Play::Drag(const std::vector<Place>& way) {
    Press(way.at(0));
    for (size_t i = 1; i < way.size(); i++)
        MoveTo(way[i]);
    Release();
}

void Play::Swipe(const Place& from, Vec2 units) {
    Press(from);
    Slide(Beside(Finger(), units), 3 * PixelsPerFrame());
    Release();
}

void Play::Turn(const Place& grip, float degrees, const Place& centre) {
    Aim held = AimOf(grip), about = AimOf(centre);
    Vec2 middle = about.screen ? *about.screen : PositionOnScreen(*about.object);
    if (!held.screen) { // without a given point, grips the object far from its centre, where turning is easy
        std::vector<Vec2> points = HitPoints(*held.object);
        // The farthest points come first here, and FreePoint keeps that order when it takes the
        // first free one.
        std::ranges::stable_sort(points, std::greater(), [&](Vec2 point) { return Distance(point, middle); });
        held.screen = FreePoint(*held.object, points);
    }
    PressAt(*held.screen, held.object);
    // No step is over 6 degrees, so the path stays close to a circle and the direction is clear
    // even beyond a full turn: 400 degrees make 67 steps. Each is turned from the first grip, so
    // rounding doesn't add up.
    for (int i = 1, steps = 1 + static_cast<int>(std::abs(degrees) / 6); i <= steps; i++)
        Slide(middle + (*held.screen - middle).Turned(degrees * static_cast<float>(i) / static_cast<float>(steps)),
              PixelsPerFrame());
    Release();
}

void Play::Back() {
    BackKey::Current().Press();
    Frame();
}

std::string Play::LastTaps() const {
    std::string text;
    int told = 0;
    // Goes back from the newest touch and skips slides, until three presses are told.
    for (auto touch = mTouches.rbegin(); touch != mTouches.rend() && told < 3; touch++)
        if (touch->isPress)
            text += fmt::format("\n  the {} hit {} at {:.0f},{:.0f}px{}", told++ ? "one before" : "last press",
                                touch->hit.empty() ? "nothing" : touch->hit, touch->screen.x, touch->screen.y,
                                touch->wasBlocked ? ", while scene input was blocked" : "");
    // What was pressed on an earlier board doesn't exist any more.
    auto early = std::ranges::find_if(mTouches.rbegin(), mTouches.rend(),
                                      [](auto& touch) { return !touch.ignored.empty() && touch.aimedAt; });
    if (early != mTouches.rend())
        text += fmt::format("\n  the press on {} came while {}: write settle before it", early->aimedAt->Name(), early->ignored);
    return text;
}

// ---- Steps ----

PLAY_STEP("tap", "PLACE...") {
    // Settles between the taps, but not before the first or after the last.
    for (size_t i = 0; i < words.size(); i++) {
        if (i > 0)
            play.Settle();
        play.Tap(words[i]);
    }
}

PLAY_STEP("press", "PLACE") { play.Press(words[0]); }
PLAY_STEP("move", "PLACE | by X,Y") {
    if (words.size() == 1)
        play.MoveTo(words[0]);
    else
        play.MoveBy(words.Point(1));
}
PLAY_STEP("release") { play.Release(); }
PLAY_STEP("back") { play.Back(); }

PLAY_STEP("hold", "PLACE SECONDS") {
    // Read before the press, so that a word that isn't a number ends the step while no finger is
    // down.
    double seconds = words.Number(1);
    play.Press(words[0]);
    play.Wait(seconds);
    play.Release();
}

PLAY_STEP("drag", "PLACE to PLACE | PLACE via PLACE... to PLACE | PLACE by X,Y") {
    if (words[1] == "by") {
        Vec2 offset = words.Point(2);
        play.Press(words[0]);
        play.MoveBy(offset);
        return play.Release();
    }
    if (words.end()[-2] != "to")
        throw Miswritten();
    std::vector<Play::Place> way;
    // Drops these two words wherever they stand, so a drag can't name an object "via" or "to".
    std::ranges::copy_if(words, std::back_inserter(way), [](const std::string& word) { return word != "via" && word != "to"; });
    play.Drag(way);
}

PLAY_STEP("swipe", "PLACE left [UNITS] | PLACE right [UNITS] | PLACE up [UNITS] | PLACE down [UNITS]") {
    static const std::map<std::string, Vec2> cWays{{"left", {-1, 0}}, {"right", {1, 0}}, {"up", {0, 1}}, {"down", {0, -1}}};
    // Without a length, a swipe goes 2 units.
    play.Swipe(words[0], cWays.at(words[1]) * static_cast<float>(words.size() > 2 ? words.Number(2) : 2));
}

PLAY_STEP("turn", "OBJECT by DEGREES | PLACE by DEGREES about PLACE") {
    play.Turn(words[0], static_cast<float>(words.Number(2)),
              words.size() > 3 ? words[4] : words[0].substr(0, words[0].rfind('@')));
}

} // namespace Engine
