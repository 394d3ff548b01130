/*
 * Draws small scenes, written as JSON, and compares the screen with a picture in text: a letter
 * for each pixel, and a bar between the rows, from top to bottom. A dot is black and a dash is a
 * half-bright pixel. Picture with a text sets up that scene, and without one it draws the present
 * scene again, so a test can change objects in between. The order of drawing is also tested
 * without pixels, by components that note when they are drawn.
 */
#include "Engine/Drawing/Drawable.h"
#include "Engine/Drawing/Graphics.h"
#include "Engine/Drawing/PictureTest.h"

#include <fmt/format.h>

using namespace Engine;

namespace {

// The fields are a piece of JSON without the braces round it, because each test puts them into an
// object of its own.
struct Case {
    std::string fields, picture;
};

class DrawingTest : public PictureTest {
protected:
    // Each case has one sprite, with other fields.
    void ExpectLooks(std::initializer_list<Case> cases) {
        for (const Case& c : cases) {
            // Only the beginning is compared, so a case with its own picture must name "_Sprite"
            // first. Otherwise fields.svg is put before it, and the key is there twice.
            std::string sprite = std::string(c.fields).starts_with(R"("_Sprite")") ? "" : R"("_Sprite": "fields.svg", )";
            EXPECT_EQ(Picture(R"({"name": "Sprite", "SpriteRenderer": {)" + sprite + c.fields + "}}"), c.picture) << c.fields;
        }
    }
};

// The sprite has red and green above blue and white, and covers 4 x 4 pixels. A negative size
// mirrors it, and so cancels a flip: with _FlipX and the size -8, -4, just the vertical mirroring
// is left. Yellow takes the blue out of each pixel, so blue becomes black and white becomes
// yellow.
TEST_F(DrawingTest, SpritesAreFlippedStretchedAndTinted) {
    ExpectLooks({
        {R"("_Order": 0)", "..rrgg..|..rrgg..|..bbww..|..bbww.."},
        {R"("_FlipX": true)", "..ggrr..|..ggrr..|..wwbb..|..wwbb.."},
        {R"("_FlipY": true)", "..bbww..|..bbww..|..rrgg..|..rrgg.."},
        {R"("_Size": [-8, 2])", "........|ggggrrrr|wwwwbbbb|........"},
        {R"("_FlipX": true, "_Size": [-8, -4])", "bbbbwwww|bbbbwwww|rrrrgggg|rrrrgggg"},
        {R"("_Color": "#ffff00")", "..rrgg..|..rrgg..|....yy..|....yy.."},
        {R"("_Sprite": "white.svg", "_Size": [4, 2], "_Color": [1, 1, 1, 0.5])", "........|..----..|..----..|........"},
    });
}

// The screen reaches from -4, -2 to 4, 2, and the middle of each sprite is outside it. At 5, 3 the
// sprite covers x from 3 to 7 and y from 1 to 5, so just its lower left pixel, a blue one, is
// seen. The turned and mirrored cases show which corner ends up there.
TEST_F(DrawingTest, ASpriteThatOnlyReachesIntoTheScreenIsDrawn) {
    for (const Case& c : std::initializer_list<Case>{
             {R"("at": [5, 3])", ".......b|........|........|........"},
             {R"("at": [-5, -3])", "........|........|........|g......."},
             {R"("at": [5, -3], "turn": 90)", "........|........|........|.......g"},
             {R"("at": [-5, 3], "scale": -1)", "r.......|........|........|........"},
         })
        EXPECT_EQ(Picture("{" + c.fields + R"(, "SpriteRenderer": "fields.svg"})"), c.picture) << c.fields;
}

// A white field fills the screen, and a second object comes after it in the tree, hence in front.
// Wherever this object leaves a pixel open, the white must still be there. The UI camera shows the
// right half of the screen, and matters for the last case alone.
TEST_F(DrawingTest, APictureHidesOnlyWhatItCovers) {
    const std::string red = R"("_Sprite": "white.svg", "_Color": "#ff0000")";
    auto expect = [&](const std::string& object, const std::string& look, const std::string& picture) {
        EXPECT_EQ(Picture(R"({"Camera": {"_IsUICamera": true, "_Size": 2, "_ViewportCorner": [0.5, 0]}},
                             {"SpriteRenderer": {"_Sprite": "white.svg", "_Size": [8, 4]}}, {)" +
                          object + R"(, "SpriteRenderer": {)" + look + "}}"),
                  picture)
            << object << look;
    };
    expect(R"("scale": [8, 4])", red, "rrrrrrrr|rrrrrrrr|rrrrrrrr|rrrrrrrr");
    // Six of eight columns are covered, so a white one is left on each side.
    expect(R"("scale": [6, 4])", red, "wrrrrrrw|wrrrrrrw|wrrrrrrw|wrrrrrrw");
    // The box round this turned bar is about 13 x 7 and contains the whole screen, but the bar
    // itself is just a slanting strip.
    expect(R"("scale": [14, 1], "turn": 26)", red, "wwwwwwrr|wwwwrrww|wwrrwwww|rrwwwwww");
    // It covers everything, but the white shines through at half strength.
    expect(R"("scale": [8, 4])", R"("_Sprite": "white.svg", "_Color": [0, 0, 0, 0.5])", "--------|--------|--------|--------");
    // The picture is black on the left and clear on the right, where the white remains.
    expect(R"("scale": 1)", R"("_Sprite": "half.svg")", "....wwww|....wwww|....wwww|....wwww");
    // The mask on the same object is as large as the sprite, so nothing of the red lies outside
    // it.
    expect(R"("scale": [8, 4], "SpriteMask": "white.svg")", red + R"(, "_MaskInteraction": "Outside")",
           "wwwwwwww|wwwwwwww|wwwwwwww|wwwwwwww");
    // The group moves the red to the UI camera, so even a width of 20 reaches no further left than
    // the middle.
    expect(R"("scale": [20, 4], "ScreenGroup": true)", red, "wwwwrrrr|wwwwrrrr|wwwwrrrr|wwwwrrrr");
}

// Near 9000 a float has steps of about 0.001, so positions are coarser here than near zero. The
// camera sees 6 units in height, and the sprite of 4 units is scaled to 6, which gives the same
// picture as at the origin.
TEST_F(DrawingTest, FarFromTheMiddleOfTheWorldThingsAreDrawnWhereTheyAre) {
    EXPECT_EQ(Picture(R"({"name": "Camera", "at": [9000, -4000], "Camera": 3},
                         {"name": "Sprite", "at": [9000, -4000], "scale": 1.5, "SpriteRenderer": "fields.svg"})"),
              "..rrgg..|..rrgg..|..bbww..|..bbww..");
}

// Horizontal filling starts at the left, vertical at the bottom, and radial at the top, going
// clockwise. Backwards turns this round: a quarter of the circle is then the upper left one. Of
// four columns, an amount of 0.25 shows one.
TEST_F(DrawingTest, PartsOfASpriteAreShownAsItFills) {
    ExpectLooks({
        {R"("_FillAmount": 0.5)", "..rr....|..rr....|..bb....|..bb...."},
        {R"("_FillAmount": 0.25, "_FillBackwards": true)", ".....g..|.....g..|.....w..|.....w.."},
        {R"("_FillAmount": 0.75, "_FillMethod": "Vertical")", "........|..rrgg..|..bbww..|..bbww.."},
        {R"("_FillAmount": 0.5, "_FillMethod": "Radial")", "....gg..|....gg..|....ww..|....ww.."},
        {R"("_FillAmount": 0.25, "_FillMethod": "Radial", "_FillBackwards": true)", "..rr....|..rr....|........|........"},
        {R"("_FillAmount": 0)", "........|........|........|........"},
    });
    // The first image has no sprite and fills with its plain colour. In the second the filling is
    // flipped along with the picture: it starts at the right, and shows the half that is on the
    // left in the file.
    EXPECT_EQ(Picture(R"({"at": [0, 1], "UIRect": [8, 2], "Image": {"_Color": "#ff0000", "_FillAmount": 0.5}},
                         {"at": [0, -1], "UIRect": [8, 2],
                          "Image": {"_Sprite": "fields.svg", "_FlipX": true, "_FlipY": true, "_FillAmount": 0.5}})"),
              "rrrr....|rrrr....|....bbbb|....rrrr");
}

TEST_F(DrawingTest, SlicedAndTiledSpritesKeepTheirBorders) {
    auto frame = [&](const std::string& name, int border, const std::string& middle) {
        // The rectangles cover each other in turn, which leaves red corners, green edges above and
        // below, blue ones at the sides and a white middle of 4 x 4.
        File(name, R"(<svg xmlns="http://www.w3.org/2000/svg" width="6" height="6"><rect width="6" height="6" fill="#f00"/>
            <rect x="1" width="4" height="6" fill="#0f0"/><rect y="1" width="6" height="4" fill="#00f"/>
            <rect x="1" y="1" width="4" height="4" fill="#fff"/>)" +
                       middle + "</svg>");
        // Doubled braces become single ones in fmt, and {0} puts the same border on all four
        // sides.
        File(name + ".json", fmt::format(R"({{"unitsPerPixel": 1, "borders": [{0}, {0}, {0}, {0}]}})", border));
    };
    frame("frame.svg", 2, "");
    frame("pattern.svg", 1, R"(<rect x="3" y="1" width="2" height="4" fill="#ff0"/>)");
    Size(12, 4);
    // Sliced keeps the borders and stretches the middle: 12 columns are 2 + 8 + 2, and 4 columns
    // are the borders alone. Tiled repeats the middle and cuts off the last piece: between borders
    // of 1, ten columns hold two and a half times the four columns of the pattern. Without borders
    // the whole picture is repeated.
    ExpectLooks({
        {R"("_Sprite": "frame.svg", "_Size": [12, 4], "_DrawMode": "Sliced")",
         "rggggggggggr|bwwwwwwwwwwb|bwwwwwwwwwwb|rggggggggggr"},
        {R"("_Sprite": "frame.svg", "_Size": [4, 4], "_DrawMode": "Sliced")",
         "....rggr....|....bwwb....|....bwwb....|....rggr...."},
        {R"("_Sprite": "pattern.svg", "_Size": [12, 4], "_DrawMode": "Tiled")",
         "rggggggggggr|bwwyywwyywwb|bwwyywwyywwb|rggggggggggr"},
        {R"("_Sprite": "fields.svg", "_Size": [10, 4], "_DrawMode": "Tiled")",
         ".rrggrrggrr.|.rrggrrggrr.|.bbwwbbwwbb.|.bbwwbbwwbb."},
    });
}

TEST_F(DrawingTest, TweensBeginWithWhatIsSeen) {
    Scene(R"({"name": "Sprite", "SpriteRenderer": "fields.svg"})");
    Ref<SpriteRenderer> sprite = At<SpriteRenderer>("Sprite");
    // The scene gives no _Size, so the tween has to start from the 4 x 4 that the sprite is drawn
    // with. Halfway to 8 that makes 6.
    sprite->Play(DrawnSizeTo(sprite, {8, 4}, 1, {.ease = Ease::Linear}));
    sprite->Play(FadeTo(sprite, 0, 1, {.ease = Ease::Linear}));
    play.Frame(); // it has begun
    play.Wait(0.5);
    // The width grows by 4 in a second, so 0.1 allows for 0.025 seconds, a little more than a
    // frame at 60 per second.
    EXPECT_NEAR(sprite->_Size.x, 6, 0.1f);
    EXPECT_NEAR(sprite->_Color.a, 0.5f, 0.05f);
}

TEST_F(DrawingTest, AMaterialFadesAllThatShareIt) {
    File("shared.json", R"({"_Alpha": 0.5})");
    // The two braces at the end close the renderer and the object, which Picture's text opens
    // before it.
    const std::string look = R"("SpriteRenderer": {"_Sprite": "white.svg", "_Size": [4, 4], "_Material": "shared.json"}})";
    EXPECT_EQ(Picture(R"({"name": "Left", "at": [-2, 0], )" + look + R"(, {"name": "Right", "at": [2, 0], )" + look),
              "--------|--------|--------|--------");
    // Changed through the left sprite alone, but the right one vanishes too, because both refer to
    // the same material.
    At<SpriteRenderer>("Left")->_Material->_Alpha = 0;
    EXPECT_EQ(Picture(), "........|........|........|........");
}

// ---- Order ----

// Notes when it is drawn.
class Witness : public Drawable {
public:
    // The list is static, so it holds the objects of all witnesses in the order of drawing, and
    // has to be cleared before a picture.
    void Draw(Painter&) const override { sDrawn.push_back(Owner()); }
    // The same box wherever the object is, so its place doesn't decide whether it is drawn.
    Box WorldBounds() const override { return {}; }
    static inline std::vector<const Object*> sDrawn;
};
COMPONENT(Witness)

class ScreenGroup : public SortingGroup {
public:
    bool FIELD(_OnScreen, false);
    bool IsDrawnByUICamera() const override { return _OnScreen; }
    // True even when _OnScreen is false, unlike in the base class. So there are also groups that
    // stand apart but are seen by the camera of the scene.
    bool IsApart() const override { return true; }
};
COMPONENT(ScreenGroup)

TEST_F(DrawingTest, PickingKnowsTheOrderInWhichThingsAreDrawn) {
    std::vector<Ref<Object>> objects;
    for (int i = 0; i < 300; i++) {
        // Makes 30 trees of ten objects. Object 30 is a root, and object 37 gets a parent from 30
        // to 36, which exist already.
        Ref<Object> object = Object::Create("Object", i % 10 ? objects[size_t(Random::Int(i / 10 * 10, i))].Get() : nullptr);
        object->SetLocalDepth(float(Random::Int(-1, 2)));
        for (int kind : {Random::Int(0, 8), Random::Int(0, 8)}) { // an object may have two groups, but not two canvases
            // Of the eight values, 0 adds a ScreenGroup, 1 a plain SortingGroup, and the others
            // nothing.
            if (kind >= 2 || (kind == 0 && object->Get<ScreenGroup>()))
                continue;
            Ref<SortingGroup> group = kind ? object->Add<SortingGroup>() : object->Add<ScreenGroup>();
            // Just five different orders, so many are equal and the depth or the tree has to
            // decide.
            group->_Order = Random::Int(-2, 3);
            group->_SortingLayer = Random::Chance(0.2f) ? "minigame" : "Default";
            if (ScreenGroup* canvas = group.As<ScreenGroup>())
                canvas->_OnScreen = Random::Chance(0.5f);
        }
        Ref<Witness> witness = object->Add<Witness>();
        witness->_Order = Random::Int(-2, 3);
        witness->_SortingLayer = Random::Chance(0.2f) ? "uilayer" : "Default";
        objects.push_back(object);
    }
    Witness::sDrawn.clear();
    Picture();
    // Each object has one witness. The loop below uses the number of objects as the length of both
    // lists, so a difference must end the test here.
    ASSERT_EQ(Witness::sDrawn.size(), objects.size());
    // Comparing neighbours is enough, because the order is transitive. Equal keys fail as well, so
    // no two neighbours may tie.
    for (size_t i = 1; i < objects.size(); i++)
        ASSERT_LT(DrawOrderOf(Witness::sDrawn[i - 1]), DrawOrderOf(Witness::sDrawn[i])) << i;
}

TEST_F(DrawingTest, LayersThenOrderThenDepthThenTheTreeDecide) {
    // Gives "sky" the rank -1, "Default" 0 and "uilayer" 1.
    File("layers.json", R"(["sky", "Default", "uilayer"])");
    // Both texts start with the depth, which completes "at", and leave the renderer open for look
    // to close it. Each sprite fills the screen, so the first pixel tells which is in front.
    auto inFront = [&](const std::string& red, const std::string& green) {
        std::string look = R"(, "_Sprite": "white.svg", "_Size": [8, 4]}})";
        std::string picture = Picture(R"({"name": "Red", "at": [0, 0, )" + red + R"(, "_Color": "red")" + look +
                                      R"(, {"name": "Green", "at": [0, 0, )" + green + R"(, "_Color": "#00ff00")" + look);
        return picture.front();
    };
    // The number 0 means "Default", so everything is equal and the later sibling wins.
    EXPECT_EQ(inFront(R"(0], "SpriteRenderer": {"_SortingLayer": 0)", R"(0], "SpriteRenderer": {"_Order": 0)"), 'g');
    // The smaller depth is nearer, although red comes first in the tree.
    EXPECT_EQ(inFront(R"(-1], "SpriteRenderer": {"_Order": 0)", R"(0], "SpriteRenderer": {"_Order": 0)"), 'r');
    EXPECT_EQ(inFront(R"(0], "SpriteRenderer": {"_Order": 1)", R"(-1], "SpriteRenderer": {"_Order": 0)"), 'r');
    // The layer outweighs the order, here and in the next line, where "sky" is behind "Default"
    // despite red's order of -1.
    EXPECT_EQ(inFront(R"(0], "SpriteRenderer": {"_Order": 1)", R"(0], "SpriteRenderer": {"_SortingLayer": "uilayer")"), 'g');
    EXPECT_EQ(inFront(R"(0], "SpriteRenderer": {"_Order": -1)", R"(0], "SpriteRenderer": {"_SortingLayer": "sky")"), 'r');
    // Of the numbers, just 0 is accepted. After the error green stays in "Default", where red's
    // order of 1 wins.
    play.ExpectError("there is no such sorting layer");
    EXPECT_EQ(inFront(R"(0], "SpriteRenderer": {"_Order": 1)", R"(0], "SpriteRenderer": {"_SortingLayer": 2)"), 'r');
}

// ---- Masks ----

TEST_F(DrawingTest, MasksReachWhatLiesInTheirRange) {
    // A mask of 2 x 4 pixels, left of the middle, over a white field that fills the picture.
    auto expect = [&](const std::string& white, const std::string& mask, const std::string& row) {
        // The text for the mask starts with a comma, because it continues the fields after
        // "_Sprite".
        std::string scene = R"({"name": "White", "SpriteRenderer": {"_Sprite": "white.svg", "_Size": [8, 4], )" + white + R"(}},
            {"name": "Mask", "at": [-2, 0], "scale": [2, 4], "SpriteMask": {"_Sprite": "white.svg")" +
                            mask + "}}";
        EXPECT_EQ(Picture(scene), row + "|" + row + "|" + row + "|" + row) << white << mask;
    };
    expect(R"("_MaskInteraction": "None")", "", "wwwwwwww");
    // The mask reaches from -3 to -1, which is columns 1 and 2 when counted from 0.
    expect(R"("_MaskInteraction": "Inside")", "", ".ww.....");
    expect(R"("_MaskInteraction": "Outside")", "", "w..wwwww");
    // Both ends of the range belong to it: from 3 to 3 still reaches the order 3.
    expect(R"("_MaskInteraction": "Outside", "_Order": 3)", R"(, "_BackOrder": 3, "_FrontOrder": 3)", "w..wwwww");
    // The sprite is in front of the range, so the mask doesn't count and nothing is cut out.
    expect(R"("_MaskInteraction": "Outside", "_Order": 3)", R"(, "_FrontOrder": 2)", "wwwwwwww");
    // The sprite is behind the range. Without a mask that reaches it, there is no inside, and it
    // disappears.
    expect(R"("_MaskInteraction": "Inside", "_Order": 3)", R"(, "_BackOrder": 4)", "........");
    expect(R"("_MaskInteraction": "Inside", "_Color": [1, 1, 1, 0.5])", "", ".--.....");
    // Two neighbours in a group.
    const std::string look =
        R"("SpriteRenderer": {"_Sprite": "white.svg", "_Size": [2, 4], "_MaskInteraction": "Inside", "_Color": )";
    // The mask is outside the group but reaches into it. Red covers columns 0 and 1 and green 2
    // and 3, so one column of each remains.
    EXPECT_EQ(Picture(R"({"name": "Mask", "at": [-2, 0], "scale": [2, 4], "SpriteMask": "white.svg"},
                         {"name": "Group", "SortingGroup": {}, "children": [{"at": [-3, 0], )" +
                      look + R"("red"}}, {"at": [-1, 0], )" + look + R"("#00ff00"}}]})"),
              ".rg.....|.rg.....|.rg.....|.rg.....");
}

TEST_F(DrawingTest, AMaskShowsOnlyWhatItsShapeCovers) {
    // The white field has four pixels in the middle. Of the mask just its shape counts, not its
    // colours. At 2, 2 with a turn of 45, its corners are 2.4 times the root of 2, about 3.4, from
    // its middle. The pixel at 0.5, 0.5 is 1.5 + 1.5 = 3 away along the axes and is seen, its
    // neighbours are 4 away and are not, though the box round the mask contains them.
    for (const Case& c : std::initializer_list<Case>{
             {R"("SpriteMask": "fields.svg")", "........|...ww...|...ww...|........"},
             {R"("at": [2, 2], "SpriteMask": "fields.svg")", "........|....w...|........|........"},
             {R"("at": [-2, -2], "SpriteMask": "fields.svg")", "........|........|...w....|........"},
             {R"("at": [2, 2], "turn": 45, "scale": 1.2, "SpriteMask": "fields.svg")", "........|....w...|........|........"},
             {R"("SpriteMask": "half.svg")", "........|...w....|...w....|........"},
             {R"("at": [-1.25, 0], "SpriteMask": "fields.svg")", "........|...w-...|...w-...|........"}, // it ends within a pixel
             {R"("at": [0.3, 0], "scale": [0, 1], "SpriteMask": "fields.svg")", "........|........|........|........"},
         })
        EXPECT_EQ(Picture(R"({"SpriteRenderer": {"_Sprite": "white.svg", "_Size": [2, 2], "_MaskInteraction": "Inside"}}, {)" +
                          c.fields + "}"),
                  c.picture)
            << c.fields;

    // This picture isn't compared: it just sets up the scene, so that the camera can be turned
    // before the next one.
    Picture(R"({"SpriteRenderer": {"_Sprite": "white.svg", "_Size": [8, 8], "_MaskInteraction": "Inside"}},
               {"scale": [2, 0.5], "SpriteMask": "fields.svg"})");
    Camera::Main()->Owner()->SetAngle(45);
    EXPECT_EQ(Picture(), ".www....|..www...|...www..|....www.") << "seen by a turned camera";
}

// What is shown inside masks is seen through either of them, not just where they overlap. The
// sprite with the order 1 has no mask interaction, so it stays whole in front of the hidden part
// of the field.
TEST_F(DrawingTest, AWindowHidesNeitherAnotherOneNorWhatIsInFrontOfIt) {
    const std::string window = R"({"SpriteRenderer": {"_Sprite": "white.svg", "_Size": [8, 4], "_MaskInteraction": "Inside"}},
                                  {"at": [-2, 0], "scale": [2, 4], "SpriteMask": "white.svg"}, )";
    EXPECT_EQ(Picture(window + R"({"at": [2, 0], "scale": [2, 4], "SpriteMask": "white.svg"})"),
              ".ww..ww.|.ww..ww.|.ww..ww.|.ww..ww.");
    EXPECT_EQ(Picture(window + R"({"at": [2, 0], "SpriteRenderer": {"_Sprite": "fields.svg", "_Order": 1}})"),
              ".ww.rrgg|.ww.rrgg|.ww.bbww|.ww.bbww");
}

// The masks cut holes into the dark sprite alone, because the room has no mask interaction. The
// torch covers columns 0 and 1 of the upper two rows.
TEST_F(DrawingTest, ADarkScreenHasMovingHoles) {
    std::string hole = R"("scale": 2, "SpriteMask": "white.svg"})";
    EXPECT_EQ(Picture(R"({"name": "Room", "SpriteRenderer": {"_Sprite": "white.svg", "_Size": [8, 4]}},
                         {"name": "Dark", "SpriteRenderer": {"_Sprite": "white.svg", "_Size": [8, 4], "_Color": "black",
                                                             "_Order": 1, "_MaskInteraction": "Outside"}},
                         {"name": "Torch", "at": [-3, 1], )" +
                      hole + R"(, {"name": "Lamp", "at": [2, -1], )" + hole),
              "ww......|ww......|.....ww.|.....ww.");
    // Now the torch covers columns 4 and 5 of the middle rows and overlaps the lamp's hole in one
    // pixel, which has to stay open: the third row shows columns 4 to 6.
    play.Find("Torch")->SetPosition({1, 0});
    EXPECT_EQ(Picture(), "........|....ww..|....www.|.....ww.");
}

} // namespace
