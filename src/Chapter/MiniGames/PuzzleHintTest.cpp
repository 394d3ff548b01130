/*
 * Runs the hint panel from its scene template on small JSON files and checks the items it builds,
 * the window's size and the messages it posts. SetUp starts the app, loads the scene and writes
 * hint.json, and a test may then replace the scene or add files. Show asks the panel for a file
 * and lets time pass, after which Items reads the rows that were built. Sizes are compared between
 * the window, its body and the rows.
 */
#include "Chapter/MiniGames/PuzzleHint.h"

#include "App/Localization/LocalizationTable.h"
#include "Harness/App/AppTest.h"

#include <fmt/format.h>

using namespace Quarrow;

class PuzzleHintTest : public AppTest {
protected:
    void SetUp() override {
        StartApp();
        Scene(R"({ "template": "chapter/puzzle_hint.json" })");
        File("hint.json", R"({ "heading": "[700]", "hintItemsList": [ { "type": 1, "text": "[701]" } ] })");
    }
    void Show(const std::string& file) {
        PuzzleHint::Instance()->ShowPuzzleHint(file, "Town-Puzzle");
        // ShowPuzzleHint returns while a routine still loads the file, so a check made without
        // this wait would see the panel before its items are built.
        play.Wait(0.2);
    }
    std::vector<Ref<Object>> Items() { return play.Find("Items")->Children(); }
};

TEST_F(PuzzleHintTest, ItemsOfKnownTypesComeInTheFilesOrder) {
    // Five entries give four items, because type 4 is unknown and dropped, so the entry with two
    // pictures becomes item 1 and the last one item 3. Keys must be found in whatever case they
    // are written, the key "other" is ignored, and a title with an unknown text number stays as it
    // stands.
    File("mixed.json", R"({ "Heading": "No such text [77777]", "other": 1, "HINTITEMSLIST": [ { "Type": 1, "text": "[701]" },
        { "type": 4 }, { "type": 3, "image_1": "ui/icons/star.svg", "Image_2": "ui/icons/key.svg" },
        { "type": 2, "text": "[703]", "image_1": "ui/icons/reset.svg" }, { "type": 3, "image_1": "ui/icons/star.svg" } ] })");
    PuzzleHint::Instance()->textWithImageItem->image_1->SetEnabled(false); // until it has its picture
    // Shown in the template beforehand, so that the last entry, which names no second picture, can
    // only pass if the panel hides it.
    SetShown(PuzzleHint::Instance()->imageItem->image_2, true);
    Show("mixed.json");
    play.RunText(R"(
        expect message 15009 false
        expect Window/Title _Text "No such text [77777]"
        expect Items/*[0]/Text _Text Skip
        expect Items/*[2]/Text _Text "Start over")");
    ASSERT_EQ(Items().size(), 4u);
    EXPECT_EQ(Items()[1]->Get<PuzzleHintItem>()->image_2->_Sprite->Address(), "ui/icons/key.svg");
    EXPECT_TRUE(Items()[2]->Get<PuzzleHintItem>()->image_1->IsActive());
    EXPECT_FALSE(Items()[3]->Get<PuzzleHintItem>()->image_2->IsActive()); // it would be a white box
}

TEST_F(PuzzleHintTest, ItIsBuiltAnewOnlyForAnotherFileOrLanguage) {
    Show("hint.json");
    // Kept over the closing and the second Show. Had the items been built anew, this one would no
    // longer be the active row.
    Ref<Object> first = Items().at(0);
    play.RunText("tap Close\nexpect Window inactive\nexpect message 15014 true\nexpect message 15009 true");
    Show("hint.json");
    EXPECT_TRUE(first && first->IsActive());

    LocalizationTable::Instance()->SetActiveLanguage("de");
    Show("hint.json");
    play.RunText("expect Window/Title _Text Tipp");

    // This file has no item list at all, so the rows left from hint.json must go and none may take
    // their place.
    File("level2.json", R"({ "heading": "[704]" })");
    Show("level2.json");
    EXPECT_TRUE(Items().empty());
}

TEST_F(PuzzleHintTest, ABrokenFileClosesThePanel) {
    // An empty file, JSON that breaks off, a root that is an array and a list that is a number
    // must all end the same way. Each gets its own name, broken0.json to broken3.json, so every
    // round asks for another file.
    for (int n = 0; const char* text : {"", "{ \"heading\": ", "[]", R"({ "hintItemsList": 3 })"}) {
        std::string file = fmt::format("broken{}.json", n++);
        File(file, text);
        Show(file);
        play.RunText("expect error \"hint data not found\"\nexpect message 15014 true\nexpect message 15009 true");
        EXPECT_FALSE(PuzzleHint::Instance()->IsOpen()) << text;
    }
}

TEST_F(PuzzleHintTest, ItClosesWithoutSceneInputAndAtACompletion) {
    // With the scene's input off, the Close button and the back step must still reach the panel.
    // The loop opens it afresh for each of them.
    Pointer::Current().SetSceneInput(false);
    for (const char* step : {"tap Close", "back"}) {
        Show("hint.json");
        play.RunText(std::string(step) + "\nwait 0.1\nexpect Dimmer inactive\nexpect message 15009 true");
    }
    // Here the window closes through a posted message, and unlike the two ways above this must not
    // post 15009 with true.
    Show("hint.json");
    play.RunText("post 15012 Town-Puzzle\nexpect Window inactive\nexpect not message 15009 true");
}

TEST_F(PuzzleHintTest, TheWindowHasRoomForATextOfSeveralLines) {
    // In the raw string \n stays two characters, and reading the JSON turns it into a line break.
    // The three breaks make the row taller than one line, and the body has to grow with it.
    File("lines.json", R"({ "heading": "[700]", "hintItemsList": [ { "type": 1, "text": "a\nb\nc\nd |de| e |ru| f" } ] })");
    Show("lines.json");
    EXPECT_GE(play.Find("Body")->Get<UIRect>()->Size().y, Items().at(0)->Get<UIRect>()->Size().y);
}

TEST_F(PuzzleHintTest, ALongHintStaysOnTheScreenAndScrolls) {
    std::string items = R"({ "type": 1, "text": "[701]" })";
    // Adds twenty rows to the first, 21 in all, which is more than the window may show at once.
    for (int n = 0; n < 20; n++)
        items += R"(, { "type": 1, "text": "[701]" })";
    File("long.json", R"({ "heading": "[700]", "hintItemsList": [)" + items + "] }");
    Show("long.json");
    EXPECT_LE(play.Find("Window")->Get<UIRect>()->Size().y, 1080);
    // The drag goes up by 2, and the last row must follow by more than half of that.
    float before = Items().back()->Position().y;
    play.RunText("drag Window/Body by 0,2");
    EXPECT_GT(Items().back()->Position().y, before + 1);
}

TEST_F(PuzzleHintTest, AWindowAndItsPicturesKeepTheSizesThatTheirDesignerHasGivenThem) {
    // Zero in _MostHeight turns the fitting off. The window is made active in the scene to show
    // that the panel hides it by itself before a hint is asked for.
    Scene(
        R"({ "template": "chapter/puzzle_hint.json", "PuzzleHint": { "_MostHeight": 0 }, "change": { "Window": { "active": true } } })");
    play.RunStep("expect Window inactive");
    const std::string item = R"({ "type": 3, "image_1": "kit/pictures/map.jpg" })";
    File("maps.json", R"({ "heading": "[700]", "hintItemsList": [)" + item + "," + item + "," + item + "] }");
    Show("maps.json");
    EXPECT_EQ(play.Find("Window")->Get<UIRect>()->Size().y, 700);
    EXPECT_EQ(Items().at(0)->Get<UIRect>()->Size().y, 340);
}

TEST_F(PuzzleHintTest, ItMayLieOnItsOwnWindow) {
    // rootObject is the panel's own object here, so closing the window switches off the panel
    // itself, which the last step expects.
    Scene(R"({ "template": "ui/screen.json", "children": [{ "template": "chapter/puzzle_hint.json", "UIRect": [1500, 1000],
        "PuzzleHint": { "rootObject": "." }, "change": { "Window": { "active": true } } }] })");
    Show("hint.json");
    play.RunText("expect Items/*[0]/Text _Text Skip\nback\nwait 0.1\nexpect HintPanel inactive");
}

TEST_F(PuzzleHintTest, PicturesAreAsLargeAsTheWholeHintAllows) {
    const std::string text = R"({ "type": 1, "text": "[701]" })", picture = R"({ "type": 3, "image_1": "kit/pictures/map.jpg" })",
                      both = R"({ "type": 2, "image_1": "kit/pictures/map.jpg", "text": "[701]" })";
    // Each case names a file, its items and the least height that its pictures must reach. The
    // bound falls as more rows share the window, from 550 for one picture with a text to 110 for
    // five rows.
    const std::vector<std::tuple<std::string, std::string, float>> cases{
        {"text.json", picture + "," + text, 550},
        {"two.json", picture + "," + picture, 340},
        {"three.json", picture + "," + text + "," + picture, 290},
        {"beside.json", both + "," + both, 240},
        {"five.json", both + "," + both + "," + both + "," + both + "," + both, 110}};
    for (const auto& [file, items, smallest] : cases) {
        File(file, R"({ "heading": "[700]", "hintItemsList": [)" + items + "] }");
        Show(file);
        for (const Ref<Object>& item : Items())
            if (Ref<Image> image = item->Get<PuzzleHintItem>()->image_1)
                EXPECT_GE(image->Get<UIRect>()->Size().y, smallest) << file;
        // Sets the upper limit, as oversized pictures would pass the check above. The 0.1 allows
        // for rounding.
        EXPECT_LE(play.Find("Items")->Get<UIRect>()->Size().y, play.Find("Body")->Get<UIRect>()->Size().y + 0.1f) << file;
    }
}
