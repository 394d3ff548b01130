// Tests that every component of the engine has to pass.
#include "Engine/Drawing/PictureTest.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/SafeArea.h"
#include "Engine/UI/ScrollView.h"
#include "Engine/Video/VideoPlayer.h"

using namespace Engine;

namespace {

// ---- Deriving from them ----

// Whether a class doesn't override a hook, so that derived classes can. An overridden hook is a member of the class itself, or
// private.
#define LEAVES(Hook) std::is_same_v<decltype(&T::Hook), decltype(&Component::Hook)>
// While a class inherits a hook, &T::Hook is a pointer to a member of Component; an override makes
// it one of the overriding class, so the types differ. Naming a private override is an error,
// which inside requires makes the result false instead of stopping the build.
template <class T> constexpr bool cLeavesHooks = requires {
    requires LEAVES(Created) && LEAVES(Enabled) && LEAVES(Started) && LEAVES(Frame) && LEAVES(LateFrame) && LEAVES(FixedStep) &&
                 LEAVES(Disabled) && LEAVES(Destroyed) && LEAVES(AppFocus) && LEAVES(AppQuitting);
};
template <class... T> constexpr bool cAllLeaveHooks = (cLeavesHooks<T> && ...);
// A class is checked only if it stands in one of these lists. One that overrides a hook stops the
// build.
static_assert(cAllLeaveHooks<BoxCollider, CircleCollider, CapsuleCollider, EdgeCollider, PolygonCollider>);
static_assert(cAllLeaveHooks<SpriteRenderer, LineRenderer, TrailRenderer, Particles, Label, Camera, VideoPlayer>);
static_assert(cAllLeaveHooks<Animator, Skeleton, SoundSource>);
static_assert(cAllLeaveHooks<Canvas, UIRect, Image, Button, Toggle, Slider, ScrollView, LayoutGroup, SafeArea>);

class OwnPlayer : public VideoPlayer {
public:
    int frames = 0;
    void Frame() override { frames++; }
};
COMPONENT(OwnPlayer)

using ComponentsTest = PictureTest;

// The missing file gives the player a failure to report. After one frame the listener must have
// heard of it although Frame is overridden without a call to the base, and the override must have
// run exactly once.
TEST_F(ComponentsTest, ADerivedOneHasItsOwnFrameAndThatOfItsBase) {
    Ref<OwnPlayer> player = Object::Create("Film")->Add<OwnPlayer>();
    bool failed = false;
    // Each event overwrites the result, so Failed must be the last one to arrive.
    player->_Events.Listen(player, [&](Ref<VideoPlayer>, VideoEvent event, VideoError) { failed = event == VideoEvent::Failed; });
    play.ExpectError("there is no video none.mp4");
    player->Open("none.mp4");
    play.Frame();
    EXPECT_TRUE(failed);
    EXPECT_EQ(player->frames, 1);
}

// ---- Sizes of 0 ----

bool AreNumbers(Vec2 point) { return std::isfinite(point.x) && std::isfinite(point.y); }

// Draws nothing, but looks at what it is given: once a position, texture coordinate or alpha is
// infinite or not a number, holds stays false.
struct NumberCheck : Painter {
    bool holds = true;
    void Draw(const Texture*, std::span<const Vertex> vertices, std::span<const int>) override {
        for (const Vertex& vertex : vertices)
            holds &= AreNumbers(vertex.position) && AreNumbers(vertex.texture) && std::isfinite(vertex.color.a);
    }
    float PixelsPerUnit() const override { return 100; }
};

// Dividing by 0 gives infinity or NaN, which then spreads to whatever is calculated from it. The
// scenes put a 0 in places such as a camera's size, a line's width or a picture's scale, and after
// a frame the cameras, the UI rects and the vertices must still give finite numbers.
TEST_F(ComponentsTest, SizesOfZeroLeadToNumbers) {
    File("dot.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>)");
    File("dot.svg.json", R"({"unitsPerPixel": 0})");
    play.ExpectError("unitsPerPixel should be above 0");
    const std::string hud = R"({"Canvas": {}, "children": [{"UIRect": {}, "Image": {}}]})";
    for (const std::string& objects : std::initializer_list<std::string>{
             R"({"Camera": 0}, {"SpriteRenderer": "fields.svg"})",
             R"({"Camera": {"_ViewportSize": [0, 0]}})",
             R"({"Camera": {"_Size": 0, "_IsUICamera": true}}, )" + hud,
             R"({"Camera": {"_ViewportSize": [1, 0], "_IsUICamera": true}}, )" + hud,
             R"({"Canvas": {"_DesignSize": [0, 0]}, "children": [{"UIRect": {}, "Image": {}}]})",
             R"({"Label": {"_Text": "a b", "_FontSize": 0, "_Box": [1, 1], "_OutlineWidth": 1}})",
             R"({"SpriteRenderer": {"_Sprite": "dot.svg", "_Size": [1, 1]}})",
             R"({"SpriteRenderer": {"_Sprite": "fields.svg", "_Size": [0, 1], "_DrawMode": "Tiled"}})",
             R"({"LineRenderer": {"_Points": [[0, 0], [0, 0], [1, 0]], "_Width": 0}})",
         }) {
        SCOPED_TRACE(objects);
        Scene("{\"objects\": [" + objects + "]}");
        play.Frame();
        Picture();
        // Both are used for each scene, even for those that describe no camera, such as the one
        // with the Label.
        for (Ref<Camera> camera : {Camera::Main(), Camera::UI()})
            EXPECT_TRUE(AreNumbers(camera->ScreenToWorld({1, 1})) && AreNumbers(camera->WorldToScreen({1, 1})));
        for (Ref<UIRect> rect : world.FindComponents<UIRect>())
            EXPECT_TRUE(AreNumbers(rect->WorldBounds().Size()));
        NumberCheck check;
        for (Ref<Drawable> drawable : world.FindComponents<Drawable>())
            drawable->Draw(check);
        EXPECT_TRUE(check.holds);
    }
}

} // namespace
