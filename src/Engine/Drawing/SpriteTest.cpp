/*
 * Tests how a sprite is found by its address, read, cut, dyed and drawn. A test writes small
 * pictures and their .json settings with File. Then it either asks a loaded Sprite for its size,
 * bounds, pixels or outline, or lets Picture draw a scene and compares the result with rows of
 * letters for colours, divided by |. Errors that a test provokes are announced with
 * play.ExpectError before the call that causes them.
 */
#include "Engine/Drawing/Sprite.h"
#include "Engine/Content/Content.h"
#include "Engine/Drawing/PictureTest.h"
#include "Engine/Drawing/Texture.h"

#include <fmt/format.h>
#include <set>

using namespace Engine;
using namespace std::string_literals;

namespace {

class SpriteTest : public PictureTest {
protected:
    // "a test" is the name of who asks. It comes back in error texts, such as "blob.png, asked for
    // by a test".
    static std::shared_ptr<Sprite> Load(const std::string& address) { return Assets::Current().Load<Sprite>(address, "a test"); }
};

TEST_F(SpriteTest, APartOfASheetIsOneSpriteWithItsOwnSettings) {
    File("sheet.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"><rect width="8" height="4" fill="#f00"/>
        <rect x="4" width="4" height="4" fill="#0f0"/></svg>)");
    File("sheet.svg.json", R"({"unitsPerPixel": 0.5, "pivot": [0, 0],
                               "sprites": {"red": [0, 0, 4, 4], "green": {"box": [4, 0, 2, 4], "pivot": [0.5, 1]}}})");
    EXPECT_EQ(Load("sheet.svg")->Bounds(), (Box{{0, 0}, {4, 2}}));
    EXPECT_EQ(Load("sheet.svg[red]")->Bounds(), (Box{{0, 0}, {2, 2}}));
    // The part's own pivot replaces the sheet's. Its 2 x 4 pixels are 1 x 2 units, and a pivot
    // halfway across and at the top puts x from -0.5 to 0.5 and y from -2 to 0.
    EXPECT_EQ(Load("sheet.svg[green]")->Bounds(), (Box{{-0.5f, -2}, {0.5f, 0}}));
    // This compares pointers: the same address must give the same shared sprite, not an equal
    // copy.
    EXPECT_EQ(Load("sheet.svg[red]"), Load("sheet.svg[red]"));
    // Its edges don't take on the colour of the part beside it, even when it is stretched.
    EXPECT_EQ(Picture(R"({"name": "Red", "at": [-4, -2], "SpriteRenderer": {"_Sprite": "sheet.svg[red]", "_Size": [8, 4]}})"),
              "rrrrrrrr|rrrrrrrr|rrrrrrrr|rrrrrrrr");
}

TEST_F(SpriteTest, APictureIsCutIntoAGridByItsAddress) {
    EXPECT_EQ(Picture(R"({"repeat": [3, 2, 1, 0], "row": 2, "SpriteRenderer": "fields.svg[{value} of 2x2]"})"),
              "........|wwbbggrr|wwbbggrr|........");
    // A cell of 2x2 is 2 units wide in the picture above, so the sheet is 4 wide. That can't be
    // divided by 3, and the last column gets the rest, 2.
    EXPECT_EQ(Load("fields.svg[2 of 3x1]")->Size(), Vec2(2, 4)); // no pixel is lost
    // Cells count from 0, so 2x2 ends with 3. The others have no columns, more columns than the
    // sheet is wide, and no numbers.
    for (const char* wrong : {"fields.svg[4 of 2x2]", "fields.svg[0 of 0x2]", "fields.svg[0 of 5x1]", "fields.svg[0 of two]"}) {
        play.ExpectError(wrong);
        Load(wrong);
    }
}

TEST_F(SpriteTest, ARecipeDyesWhatIsGreyAndPutsItsMarkOnTheFace) {
    File("plate.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="80" height="40"><rect width="80" height="40" fill="#ccc"/>
        <rect width="20" height="40" fill="#0f0"/></svg>)");
    File("plate.svg.json", R"({"unitsPerPixel": 0.1, "face": [60, 0, 20, 20]})");
    auto picture = [&](const std::string& recipe) { return Picture(R"({"SpriteRenderer": ")" + recipe + R"("})"); };
    // 80 x 40 pixels at 0.1 are 8 x 4 units, a letter for each. The green 20 pixels are the first
    // two letters and keep their colour; only the grey is dyed.
    EXPECT_EQ(picture("plate.svg:#ff0000"), "ggrrrrrr|ggrrrrrr|ggrrrrrr|ggrrrrrr");
    // The face begins at pixel 60 and is 20 x 20, so the mark covers the last two letters of the
    // upper two rows.
    EXPECT_EQ(picture("plate.svg:#0000ff:■"), "ggbbbbww|ggbbbbww|ggbbbbbb|ggbbbbbb");
    EXPECT_EQ(picture("plate.svg:#ffff00:■"), "ggyyyy..|ggyyyy..|ggyyyyyy|ggyyyyyy"); // dark on what is light
    // An emoji keeps its own colours, unlike the plain square, which is white or dark to suit the
    // plate.
    EXPECT_EQ(picture("plate.svg:#0000ff:🟥"), "ggbbbbrr|ggbbbbrr|ggbbbbbb|ggbbbbbb");
    EXPECT_EQ(Load("plate.svg:red:A"), Load("plate.svg:red:A"));

    // A set keeps equal pictures only once, so five entries mean that each look differs from the
    // others and from the plain one.
    std::set<std::vector<uint32_t>> looks;
    for (std::string look : {"", ":lit", ":rim", ":dim", ":shadow"})
        looks.insert(Load("🦊" + look)->Decode().colors);
    EXPECT_EQ(looks.size(), 5u);
}

TEST_F(SpriteTest, PixelsAreMadeOnlyWhenTheyAreNeeded) {
    // Each tells its size, 200 x 100, and has no pixels.
    File("head.jpg", "\xff\xd8\xff\xe0\0\4--\xff\xc0\0\x0b\b\0\x64\0\xc8\1\1\x11\0"s);
    // The s suffix keeps the whole length. Without it, the text would end at the first zero byte.
    File("head.png", "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\xc8\0\0\0\x64\b\2\0\0\0----\0\0\0\0IDAT"s);
    // Without settings a pixel is 0.01 units, so 200 x 100 pixels are 2 x 1. A recipe and a grid
    // must also manage with the size alone.
    for (const char* address : {"head.jpg", "head.png:red:A:lit", "head.jpg[0 of 1x1]"})
        EXPECT_EQ(Load(address)->Size(), Vec2(2, 1)) << address;
}

TEST_F(SpriteTest, UnusualPngsAndJpegsHaveTheirColours) {
    // Two grey pixels, of which the white one is transparent.
    File("key.png", "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\2\0\0\0\1\b\0\0\0\0\xd1I V\0\0\0\2tRNS\0\xff[\x91\"\xb5\0\0\0\vIDAT"
                    "\x18\xd3\x63h\xf8\x0f\0\2\2\1\x80Q3A\6\0\0\0\0IEND\xae\x42`\x82"s);
    // Colours are multiplied with alpha, so the transparent white pixel becomes 0, not 0x00ffffff.
    EXPECT_EQ(Load("key.png")->Decode().colors, (std::vector<uint32_t>{0xff808080, 0}));

    // One block of 8 x 8 pixels, with the four colours of a printer. Its codes have 6 bits for each.
    auto print = [](const std::string& codes) {
        const std::string table = "\1"s + std::string(15, '\0');
        return "\xff\xd8\xff\xee\0\x0e"s + "Adobe\0\0\0\0\0\0\0"s + "\xff\xdb\0\x43\0"s + std::string(64, '\x80') +
               "\xff\xc0\0\x14\b\0\b\0\b\4\1\x11\0\2\x11\0\3\x11\0\4\x11\0\xff\xc4\0\x14\0"s + table + "\4\xff\xc4\0\x14\x10"s +
               table + "\0\xff\xda\0\x0e\4\1\0\2\0\3\0\4\0\0\x3f\0"s + codes + "\xff\xd9";
    };
    // The lowest byte is red and the highest alpha, so 0xff0000ff is opaque red.
    for (auto [name, codes, color] :
         {std::tuple{"red.jpg", "\x40\xe3\x90", 0xff0000ff}, {"black.jpg", "\x41\x04\x0e", 0xff000000}}) {
        // What follows the end of the picture contains another marker, \xff\xda, which must not be
        // taken for a part of it.
        File(name, print(codes) + "a phone's video \xff\xda");
        EXPECT_EQ(Load(name)->Decode().colors, std::vector<uint32_t>(64, color)) << name;
    }
}

TEST_F(SpriteTest, AnSvgIsDrawnAsItsProgramShowsItButWithoutOtherFiles) {
    File("half.svg",
         R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-1 0 2 1"><image x="-1" width="1" height="1" href="white.svg"/>
        <g opacity="0.5"><rect width="1" height="1" fill="red"/></g></svg>)");
    std::string log;
    LogListener listener([&](LogLevel, const std::string& text) { log += text; });
    // The viewBox gives 2 x 1 pixels. The left one stays empty, as the image in it is another
    // file. Red at half opacity has alpha 0x80 and, multiplied with it, red 0x80.
    EXPECT_EQ(Load("half.svg")->Decode().colors, (std::vector<uint32_t>{0, 0x80000080}));
    EXPECT_NE(log.find("doesn't show white.svg"), std::string::npos) << log;
    File("card.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="1in" height="135.46667mm"/>)");
    // An inch is 96 pixels, so 0.96 units. 135.46667 mm / 25.4 * 96 gives 512 pixels, so 5.12.
    EXPECT_EQ(Load("card.svg")->Size(), Vec2(0.96f, 5.12f));
    File("photo.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"><image href="data:)" +
                          std::string(10'000'000, 'A') + R"("/></svg>)");
    EXPECT_EQ(Load("photo.svg")->Size(), Vec2(0.08f, 0.04f));
}

TEST_F(SpriteTest, HugeNumbersInItsSettingsAreRefused) {
    // 2147483647 is the largest int. Adding the 1 beside it, to find where the box ends, would
    // overflow in an int and could let the box pass.
    const std::pair<const char*, const char*> cases[] = {{R"({"box": [2147483647, 0, 1, 1]})", "its box should be"},
                                                         {R"({"box": [0, 1, 1, 2147483647]})", "its box should be"},
                                                         {R"({"face": [0, 0, 2147483647, 2147483647]})", "its face should be"}};
    for (int i = 0; const auto& [settings, error] : cases) {
        // Each case has a file of its own, so that none gets the sprite of an earlier one.
        std::string name = fmt::format("sign{}.svg", i++);
        File(name, R"(<svg xmlns="http://www.w3.org/2000/svg" width="80" height="40"/>)");
        File(name + ".json", settings);
        play.ExpectError(error);
        Load(name + ":red:A")->Decode();
    }
}

TEST_F(SpriteTest, ARendererIsShownWithItsObjectAndHiddenWithOrWithoutIt) {
    Scene(R"({"name": "Lamp", "active": false, "SpriteRenderer": {"_Sprite": "white.svg", "enabled": false}})");
    Ref<SpriteRenderer> lamp = world.FindComponent<SpriteRenderer>(true);
    // The cast picks the SetShown that takes a component, since another takes an object, and gives
    // both functions the one type that auto needs.
    for (auto set : {static_cast<void (*)(Ref<Component>, bool)>(&SetShown), &SetDrawn}) {
        set(lamp, true);
        EXPECT_TRUE(lamp->IsActive());
        set(lamp, false);
        EXPECT_FALSE(lamp->IsActive());
        // SetShown switches the object off as well; SetDrawn hides the renderer and leaves its
        // object active.
        EXPECT_EQ(lamp->Owner()->IsActive(), set == &SetDrawn);
    }
    SetShown(Ref<SpriteRenderer>(), true); // a field that isn't set
    SetShown(Ref<Object>(), true);
}

TEST_F(SpriteTest, WhatWouldBeLeftOutIsLogged) {
    const std::pair<const char*, const char*> cases[] = {{"white.svg:rouge", "there is no colour rouge"},
                                                         {"blob:red", "blob.png, asked for by a test"},
                                                         {"::\U000e1234", "has that mark"}};
    for (const auto& [address, error] : cases) {
        play.ExpectError(error);
        // Decode makes the pixels, so that errors which come only with the dye or the mark are met
        // too.
        Load(address)->Decode();
    }
}

TEST_F(SpriteTest, OneThatWasAwaitedIsReadyToDraw) {
    auto paint = [&](const std::string& color) {
        File("wall.svg",
             R"(<svg xmlns="http://www.w3.org/2000/svg" width="800" height="400"><rect width="800" height="400" fill=")" + color +
                 R"("/></svg>)");
    };
    Picture(R"({"name": "Nothing"})"); // from now on there is something to draw on
    paint("#f00");
    std::shared_ptr<Sprite> wall;
    // The coroutine gets wall as a parameter, not as a capture: captures would be gone with the
    // temporary lambda while it still waits.
    [](auto& loaded) -> Task<> { loaded = co_await Content::Load<Sprite>("wall.svg"); }(wall);
    play.Until([&] { return wall != nullptr; }, "the wall");
    paint("#0f0"); // too late
    // Red shows that the pixels were read while the sprite was awaited. Had they been read at the
    // first drawing, the wall would be green.
    EXPECT_EQ(Picture(R"({"name": "Wall", "SpriteRenderer": "wall.svg"})"), "rrrrrrrr|rrrrrrrr|rrrrrrrr|rrrrrrrr");
}

TEST_F(SpriteTest, WhatCantBeShownIsLoggedOnceAndSeen) {
    // A PNG that tells its size, 200 x 100, and then breaks off.
    File("broken.png", "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\xc8\0\0\0\x64\b\6\0\0\0----\0\0\0\0IDAT"s);
    File("text.png", "no picture at all");
    // A JPEG without its end.
    File("cut.jpg", "\xff\xd8\xff\xdb\0\x43\0"s + std::string(64, '\x80') +
                        "\xff\xc0\0\x0b\b\0\x64\0\xc8\1\1\x11\0\xff\xc4\0\x14\0\1"s + std::string(16, '\0') +
                        "\xff\xc4\0\x14\x10\1"s + std::string(16, '\0') + "\xff\xda\0\b\1\1\0\0\x3f\0\0\0"s);
    File("open.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='4'>\n<rect>\n</svg>");
    File("wide.png", "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x20\1\0\0\0\x64\b\2\0\0\0----\0\0\0\0IDAT"s); // 8193 x 100
    struct Case {
        const char *address, *error;
        Vec2 size;
    };
    // The size is 2 x 1 where the file tells a usable one, even if its pixels are broken, and
    // otherwise 1 x 1.
    for (const Case& c :
         {Case{"broken.png", "broken.png, asked for by scene.json: Sprite: SpriteRenderer._Sprite, can't be", {2, 1}},
          Case{"cut.jpg", "can't be shown: it is broken", {2, 1}},
          Case{"text.png",
               "Sprite: SpriteRenderer._Sprite, can't be shown: it is broken, or isn't a PNG, JPEG or SVG file",
               {1, 1}},
          Case{"open.svg", "on line 3", {1, 1}},
          Case{"wide.png", "can't be shown: it is wider or higher than 8192 pixels", {1, 1}},
          Case{"gone.png", "gone.png, asked for by scene.json: Sprite: SpriteRenderer._Sprite, can't be", {1, 1}},
          Case{"fields.svg[gone]", "fields.svg[gone], asked for by scene.json: Sprite: Sprite", {1, 1}}}) {
        int errors = 0;
        // Counts messages of every level, over two pictures and another Load, so a repeated error
        // or an extra warning fails the case.
        LogListener count([&](LogLevel, const std::string&) { errors++; });
        play.ExpectError(c.error);
        std::string picture =
            Picture(R"({"name": "Sprite", "scale": 40, "SpriteRenderer": ")" + std::string(c.address) + R"("})");
        // Something other than empty places must be seen, so a broken sprite doesn't vanish
        // silently.
        EXPECT_NE(picture.find_first_not_of(".|"), std::string::npos) << c.address;
        EXPECT_EQ(Picture(), picture);
        EXPECT_EQ(Load(c.address)->Size(), c.size) << c.address;
        EXPECT_EQ(errors, 1) << c.address;
    }
}

TEST_F(SpriteTest, AnOutlineGoesRoundWhatIsVisible) {
    // An angle with a hole in it, and a separate square.
    File("shape.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100">
        <path d="M10 10H30V70H60V90H10ZM15 15V20H20V15Z" fill="#f00"/><rect x="70" y="10" width="20" height="20" fill="#f00"/></svg>)");
    File("shape.svg.json", R"({"unitsPerPixel": 0.1, "pivot": [0, 0], "sprites": {"square": [60, 0, 40, 40]}})");
    using Lines = std::vector<std::vector<Vec2>>;
    // Pixels count from the top and units from the bottom: the corner at pixel 30, 10 of 100 is 3,
    // 9. Each line runs clockwise from its upper right corner, and the hole gets none.
    Lines expected{{{3, 9}, {3, 3}, {6, 3}, {6, 1}, {1, 1}, {1, 9}}, {{9, 9}, {9, 7}, {7, 7}, {7, 9}}};
    EXPECT_EQ(Load("shape.svg")->Outline(), expected);
    // In its box, which begins at pixel 60, 0, the square covers 10 to 30 both ways, so 1 to 3
    // units of 4.
    EXPECT_EQ(Load("shape.svg[square]")->Outline(), (Lines{{{3, 3}, {3, 1}, {1, 1}, {1, 3}}}));
}

} // namespace
