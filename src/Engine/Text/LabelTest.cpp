/*
 * Tests labels mostly by what they draw. Sketch takes the place of the real painter and keeps each
 * quad, so that positions, colours and places in the texture can be compared as numbers. Most
 * tests start from the sign on a board that the fixture builds, whose word "the" is a link. The
 * last tests compare whole pictures, written as rows of characters.
 */
#include "Engine/Text/Label.h"

#include "Engine/Core/Time/Group.h"
#include "Engine/Drawing/PictureTest.h"
#include "Harness/EngineTest.h"

using namespace Engine;

namespace {

// Keeps what is drawn with it.
struct Sketch : Painter {
    struct Quad {
        const Texture* texture;
        std::vector<Vertex> corners;
    };
    std::vector<Quad> quads;

    void Draw(const Texture* texture, std::span<const Vertex> vertices, std::span<const int>) override {
        quads.push_back({texture, {vertices.begin(), vertices.end()}});
    }
    float PixelsPerUnit() const override { return 100; }
};

struct LabelTest : EngineTest {
    LabelTest() {
        Scene(R"({"name": "Board", "children": [{"name": "Sign", "Label": "to <link=Page1>the</link> sea"}]})");
        label = At<Label>("Board/Sign");
    }
    // Each call starts with an empty sketch, but the label keeps its layout and the last scale of
    // its board between calls.
    std::vector<Sketch::Quad> Drawn() {
        Sketch sketch;
        label->Draw(sketch);
        return sketch.quads;
    }
    Ref<Label> label;
};

} // namespace

TEST_F(LabelTest, FindsTheLinkUnderAPointWhereverItStands) {
    Vec2 onLink = label->Layout().glyphs[4].cell.Centre(), beside = label->Layout().glyphs[0].cell.Centre();
    play.Find("Board")->SetScale(2);
    play.Find("Board/Sign")->SetLocalPosition({3, 1});
    play.Find("Board/Sign")->SetLocalAngle(90);
    // Does by hand what the objects should do: a turn by 90 degrees, the scale 2, and the sign's
    // place 3, 1 doubled by the board. The local point 1, 0 gets to 6, 4.
    auto world = [](Vec2 local) { return Vec2{6, 2} + Vec2{-local.y, local.x} * 2; };
    EXPECT_EQ(label->LinkAt(world(onLink)), 0);
    EXPECT_EQ(label->LinkAt(world(beside)), -1);
    // Taken as a point in the world, the same numbers are near 0, 0, away from the moved sign.
    EXPECT_EQ(label->LinkAt(onLink), -1);
}

TEST_F(LabelTest, KeepsMovedAndColouredLettersUntilTheTextChanges) {
    const Vec2 before = label->Layout().glyphs[1].corners[0];
    auto moved = [&] { return label->Layout().glyphs[1].corners[0].x - before.x; };
    auto move = [&] {
        for (Vec2& corner : label->Layout().glyphs[1].corners)
            corner.x += 5;
    };
    move();
    label->Layout().SetColor(label->Layout().links[0], Color{0, 1, 0});
    // Neither these fields nor the board's state are part of the TextStyle that Layout compares,
    // so the moved letter must survive all of this.
    label->_Color = {1, 0, 0, 0.5f};
    label->_VisibleCharacters = 5;
    play.Find("Board")->SetActive(false);
    play.Find("Board")->SetScale(3);
    play.Find("Board")->SetActive(true);
    play.Frame();
    EXPECT_EQ(moved(), 5);
    // The board's scale 3 turns the shift of 5 into 15, and the bounds must follow the moved
    // corners.
    EXPECT_GT(label->WorldBounds().max.x, 10);
    std::vector<Sketch::Quad> drawn = Drawn();
    // The space is among the five visible characters but has no quad.
    ASSERT_EQ(drawn.size(), 4u); // "to th"
    EXPECT_GT(drawn[1].corners[0].position.x, 10);
    EXPECT_EQ(drawn[1].corners[0].color, Color(1, 0, 0, 0.5f));
    // The link keeps its own green, but the label's alpha of 0.5 still applies to it.
    EXPECT_EQ(drawn[2].corners[0].color, Color(0, 1, 0, 0.5f));

    label->LayOutAgain();
    EXPECT_EQ(moved(), 0);
    move();
    label->_Text = "to be";
    // The shorter text is centred anew, so the letter needn't be back at its old place. Only the
    // shift must be gone.
    EXPECT_NE(moved(), 5);
}

// Layout compares the text and style at each call, so it needs neither a frame nor a visible board
// to notice a change.
TEST_F(LabelTest, IsLaidOutAnewWhileHidden) {
    float width = label->Layout().bounds.Size().x;
    play.Find("Board")->SetActive(false);
    label->_FontSize *= 2;
    EXPECT_NEAR(label->Layout().bounds.Size().x, width * 2, 1e-4f);
    label->_Text = "";
    EXPECT_EQ(label->Layout().bounds.Size().x, 0);
}

TEST_F(LabelTest, DrawsTheOutlineBehindAllLetters) {
    label->_Text = "on";
    label->_OutlineWidth = 0.5f;
    label->_OutlineColor = {0, 0, 1};
    std::vector<Sketch::Quad> drawn = Drawn();
    ASSERT_EQ(drawn.size(), 4u);
    // Quads 0 and 1 are the outlines, 2 and 3 the letters. If each letter were drawn right after
    // its own outline, the next outline could cover it.
    for (int i : {0, 1}) {
        EXPECT_EQ(drawn[i].corners[0].color, Color(0, 0, 1));
        EXPECT_EQ(drawn[i + 2].corners[0].color, Color(1, 1, 1));
        EXPECT_LT(drawn[i].corners[0].position.x, drawn[i + 2].corners[0].position.x);
    }
    EXPECT_NE(drawn[2].corners[0].texture.x, drawn[3].corners[0].texture.x) << "one letter covers the other's picture";
}

TEST_F(LabelTest, NeedsOnePictureOfALetterWhileItsBoardGrows) {
    label->_Text = "a";
    Ref<Object> board = play.Find("Board");
    board->Add<Group>();
    auto picture = [&](float scale) {
        board->SetScale(scale);
        Sketch::Quad drawn = Drawn().at(0);
        return std::tuple(drawn.texture, drawn.corners[0].texture.x, drawn.corners[0].texture.y);
    };
    const auto first = picture(0.01f);
    // At full scale the letter has 0.4 * 100 = 40 pixels, for which the atlas takes its picture of
    // size 64. A scale that has just changed, or is below 0.1, counts as movement and keeps that
    // picture. The repeated 1.0 stands still, but needs 40 pixels anyway.
    for (float scale : {0.01f, 0.05f, 0.3f, 0.6f, 0.9f, 1.22f, 1.0f, 1.0f, 0.4f})
        EXPECT_EQ(picture(scale), first) << scale;
    // The second drawing at 0.4 finds the scale unchanged, so the real 16 pixels count, and the
    // picture of size 24 is used.
    EXPECT_NE(picture(0.4f), first); // on a board that stays small it would look ragged
}

TEST_F(LabelTest, LettersOfTheLastSceneTakeNoMemory) {
    const Vec2 start = Drawn().at(0).corners[1].texture;
    Scene(R"({"name": "Sign", "Label": "Exit"})");
    label = At<Label>("Sign");
    // Corner 1 is the upper left one, where the first picture on a page begins whatever its
    // letter. It is only the same again if the scene change has emptied the atlas.
    EXPECT_EQ(Drawn().at(0).corners[1].texture, start);
}

TEST_F(LabelTest, AnOutlineIsNoWiderThanHalfTheFontsSize) {
    label->_OutlineWidth = 5;
    // The outline is drawn first, so quad 0 belongs to it. A width of 5 is half the font size,
    // exactly the limit.
    const Vec2 widest = Drawn().at(0).corners[0].position;
    label->_OutlineWidth = 1e6f;
    EXPECT_EQ(Drawn().at(0).corners[0].position, widest);
}

struct LabelPictureTest : PictureTest {
    // A bar, two pixels wide, through the middle of a picture 8 x 4 pixels large.
    std::string Bar(const std::string& look) {
        return Picture(R"({"name": "Bar", "Label": {"_Text": "|", "_FontSize": 27.4)" + look + "}}");
    }
    static std::string Rows(const std::string& row) { return row + "|" + row + "|" + row + "|" + row; }
};

TEST_F(LabelPictureTest, ShowsItsLettersWhereTheyStand) { EXPECT_EQ(Bar(""), Rows("...ww...")); }

TEST_F(LabelPictureTest, HidesTheOutlineUnderAFadedLetter) {
    // 0.73 tenths of 27.4 are 2 pixels, so the outline fills two columns on each side of the black
    // bar.
    EXPECT_EQ(Bar(R"(, "_OutlineWidth": 0.73, "_OutlineColor": "#ffffff", "_Color": [0, 0, 0, 1])"), Rows(".ww..ww."));
    // The middle must stay black. If the outline went on under the half transparent bar, it would
    // shine through as grey.
    EXPECT_EQ(Bar(R"(, "_OutlineWidth": 0.73, "_OutlineColor": "#ffffff", "_Color": [0, 0, 0, 0.5])"), Rows(".--..--."));
}
