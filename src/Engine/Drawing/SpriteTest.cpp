#include "Engine/Drawing/Sprite.h"
#include "Engine/Content/Content.h"
#include "Engine/Drawing/PictureTest.h"

using namespace std::string_literals;

namespace {

class SpriteTest : public PictureTest {
protected:
    static std::shared_ptr<Sprite> Load(const std::string& address) { return Assets::Current().Load<Sprite>(address, "a test"); }
};

TEST_F(SpriteTest, APartOfASheetIsOneSpriteWithItsOwnSettings) {
    File("sheet.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"><rect width="8" height="4" fill="#f00"/>
        <rect x="4" width="4" height="4" fill="#0f0"/></svg>)");
    File("sheet.svg.json", R"({"unitsPerPixel": 0.5, "pivot": [0, 0],
                               "sprites": {"red": [0, 0, 4, 4], "green": {"box": [4, 0, 2, 4], "pivot": [0.5, 1]}}})");
    EXPECT_EQ(Load("sheet.svg")->Bounds(), (Box{{0, 0}, {4, 2}}));
    EXPECT_EQ(Load("sheet.svg[red]")->Bounds(), (Box{{0, 0}, {2, 2}}));
    EXPECT_EQ(Load("sheet.svg[green]")->Bounds(), (Box{{-0.5f, -2}, {0.5f, 0}}));
    EXPECT_EQ(Load("sheet.svg[red]"), Load("sheet.svg[red]"));
    // Its edges don't take on the colour of the part beside it, even when it is stretched.
    EXPECT_EQ(Picture(R"({"name": "Red", "at": [-4, -2], "SpriteRenderer": {"_Sprite": "sheet.svg[red]", "_Size": [8, 4]}})"),
              "rrrrrrrr|rrrrrrrr|rrrrrrrr|rrrrrrrr");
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
    [](auto& loaded) -> Task<> { loaded = co_await Content::Load<Sprite>("wall.svg"); }(wall);
    play.Until([&] { return wall != nullptr; }, "the wall");
    paint("#0f0"); // too late
    EXPECT_EQ(Picture(R"({"name": "Wall", "SpriteRenderer": "wall.svg"})"), "rrrrrrrr|rrrrrrrr|rrrrrrrr|rrrrrrrr");
}

TEST_F(SpriteTest, WhatCantBeShownIsLoggedOnceAndSeen) {
    // A PNG that tells its size, 200 x 100, and then breaks off.
    File("broken.png", "\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\0\xc8\0\0\0\x64\b\6\0\0\0"s);
    File("text.png", "no picture at all");
    struct Case {
        const char *address, *error;
        Vec2 size;
    };
    for (const Case& c :
         {Case{"broken.png", "broken.png, asked for by scene.json: Sprite: SpriteRenderer._Sprite, can't be", {2, 1}},
          Case{"text.png", "text.png, asked for by scene.json: Sprite: SpriteRenderer._Sprite, can't be", {1, 1}},
          Case{"gone.png", "gone.png, asked for by scene.json: Sprite: SpriteRenderer._Sprite, can't be", {1, 1}},
          Case{"fields.svg[gone]", "fields.svg[gone], asked for by scene.json: Sprite: Sprite", {1, 1}}}) {
        int errors = 0;
        LogListener count([&](LogLevel, const std::string&) { errors++; });
        play.ExpectError(c.error);
        std::string picture =
            Picture(R"({"name": "Sprite", "scale": 40, "SpriteRenderer": ")" + std::string(c.address) + R"("})");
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
    File("shape.svg.json", R"({"unitsPerPixel": 0.1, "pivot": [0, 0]})");
    std::vector<std::vector<Vec2>> expected{{{3, 9}, {3, 3}, {6, 3}, {6, 1}, {1, 1}, {1, 9}}, {{9, 9}, {9, 7}, {7, 7}, {7, 9}}};
    EXPECT_EQ(Load("shape.svg")->Outline(), expected);
}

} // namespace
