// The checks for every board, tried on one small board: with what they have to let pass, and with faults that they have to find.
#include "Harness/Games/BoardCheck.h"

#include "App/Localization/LocaleString.h"
#include "Engine/Animation/Skeleton.h"
#include "Games/Base/Puzzle.h"
#include "Harness/EngineTest.h"
#include "Harness/Games/SpoiltBoard.h"

#include <fstream>

namespace Trial {

// Each value but None turns on one deviation in Bell, so a single class can serve many cases. Not
// all of them are faults: Talks, Falls, PostsBoth and Pauses have to pass.
enum class Quirk {
    None,
    Talks,
    Teaches,
    Remembers,
    Boasts,
    Tires,
    Flashes,
    Falls,
    PostsBoth,
    PostsTwice,
    Pauses,
    StaysPaused,
    SpeaksEnglish,
    Complains
};

// Is solved by the third ring.
class Bell : public Puzzle {
public:
    Quirk FIELD(_Quirk, Quirk::None);
    Ref<Object> FIELD(_Lesson);
    Ref<Label> FIELD(_Count);
    Ref<Skeleton> FIELD(_Figure);
    std::vector<int> FIELD(_Numbers, {1, 2, 3}); // that it counts. It trusts content to give three
    LocaleString FIELD(_Unused);

    // Refuses a press while the lesson is up or once three rings are counted. The last test
    // matters with Talks, where the board isn't solved until the story calls Finish.
    void Ring() {
        if (!TakesInput() || _Lesson->IsActive() || mRings == 3)
            return;
        // The sound comes before the test of mIsStuck, so a stuck bell is still heard while its
        // count stands still.
        PlaySound(Assets::Current().Load<SoundClip>("kit/sounds/tap.ogg", Who()).get());
        if (mIsStuck)
            return;
        // A skip within this half second cancels the call that would hide the lesson, so it stays
        // on the solved board.
        if (_Quirk == Quirk::Flashes) {
            _Lesson->SetActive(true);
            After(0.5, [this] { _Lesson->SetActive(false); });
        }
        // mRings is still the number of earlier rings here, so the three presses read entries 0, 1
        // and 2 and show 1, 2 and 3.
        _Count->_Text = _Quirk == Quirk::SpeaksEnglish ? "Well done" : std::to_string(_Numbers[mRings]);
        if (++mRings == 3)
            return End();
        if (mRings == 1)
            TellStory("bell_rung");
    }
    // mIsTaught outlives LayOut, so neither a reset nor a later opening shows the lesson again.
    void EndLesson() {
        if (TakesInput())
            _Lesson->SetActive(false);
        mIsTaught = true;
    }
    // With Talks, End only sends a message, and the win waits for this call.
    void Finish() { Completed(); }

private:
    // Puzzle::Open calls this once, at the first opening, when content has already set _Quirk.
    // With Talks a skip mustn't complete the board itself, because ShowSolved starts the closing
    // story, which does so later.
    bool SetUp() override {
        mRules.skipCompletes = _Quirk != Quirk::Talks;
        if (_Quirk == Quirk::PostsBoth)
            mRules.completion = {Announce::HudOff, Announce::Completed, Announce::CompletedAfterDelay};
        if (_Quirk == Quirk::PostsTwice)
            mRules.completion = {Announce::HudOff, Announce::CompletedAfterDelay, Announce::CompletedAfterDelay};
        if (_Quirk == Quirk::Pauses || _Quirk == Quirk::StaysPaused)
            mRules.pausesUnder = cAnyCover;
        return true;
    }
    void LayOut() override {
        mRings = 0;
        // Remembers keeps the old text only at an opening; a reset still clears it. Boasts writes
        // "1" in any layout that follows a win, while the first opening leaves the count empty.
        if (_Quirk != Quirk::Remembers || !IsOpening())
            _Count->_Text = _Quirk == Quirk::Boasts && mWasSolved ? "1" : "";
        _Lesson->SetActive(_Quirk == Quirk::Teaches && !mIsTaught);
        Owner()->Child("Bell")->Get<Button>()->SetInteractable(_Quirk != Quirk::Tires || !mWasSolved);
    }
    void Ready() override { TellStory("bell_opened"); }
    // Puzzle calls this with true and later with false. With StaysPaused both calls set mIsStuck,
    // so the bell remains stuck after the pause.
    void Paused(bool) override { mIsStuck = _Quirk == Quirk::StaysPaused; }
    // Runs on a skip. With Falls the figure falls only if the bell has rung at least once since
    // the last layout.
    void ShowSolved() override {
        if (_Quirk == Quirk::Falls && mRings > 0)
            _Figure->Set("fall");
        End();
    }
    // LayOut doesn't clear mWasSolved, so Boasts and Tires can tell a later opening from the
    // first.
    void Solved() override { mWasSolved = true; }
    void Frame() override {
        if (_Quirk == Quirk::Complains)
            LogError("The bell is cracked");
    }
    // Reached by the third ring and by a skip. After a skip mRings may still be 0 to 2; setting it
    // to 3 makes Ring refuse presses while the story talks.
    void End() {
        if (_Quirk != Quirk::Talks)
            return Completed();
        mRings = 3;
        TellStory("bell_done");
    }

    int mRings = 0;
    bool mIsTaught = false, mIsStuck = false, mWasSolved = false;
};
COMPONENT(Bell, Ring, EndLesson, Finish)

namespace {

// English comes first, then a part for each other language behind its mark. It is the default hint
// and title, so neither adds a fault to a case that tests something else.
const std::string cWords = "Ring. |de| Läute. |ru| Звоните.";

// A row names only what differs from a sound board that three rings solve.
struct Case {
    std::string name;
    std::string board;      // what differs from trial/bell.json
    std::string fault = ""; // a part of what the check tells; empty: it passes
    std::string steps = "tap Bell Bell Bell";
    std::string hint = cWords, title = cWords;
};
// Googletest takes the test's name from this output, so a name must be unique and consist of
// letters, digits and underscores.
void PrintTo(const Case& trial, std::ostream* out) { *out << trial.name; }

// Gives a member without outer braces: With("Falls") becomes "Trial.Bell": { "_Quirk": "Falls" }.
std::string With(const std::string& quirk) { return R"("Trial.Bell": { "_Quirk": ")" + quirk + "\" }"; }
std::string WithSign(const std::string& parts) { return R"("children": [{ "name": "Sign", )" + parts + " }]"; }
const std::string cTalking = With("Talks") + R"(, "change": { "Story": { "active": true } })";

// Must stay below cWords and cTalking: constants of one file are initialised from top to bottom,
// and the rows copy both. The two rows with Teaches share a board and differ in their steps, where
// only the word "first" tells that the lesson comes just once.
const Case cCases[] = {
    {"Talks", cTalking, "", "listen\nwait 0.5\ntap Bell\nlisten\nwait 0.5\ntap Bell Bell\nlisten"},
    {"TeachesOnce", With("Teaches"), "", "first tap Lesson\ntap Bell Bell Bell"},
    {"TeachesOnceAndThePlayDoesNotSaySo", With("Teaches"), "isn't as at the start", "tap Lesson Bell Bell Bell"},
    {"KeepsItsCountWhenItIsOpenedAgain", With("Remembers"), "Count isn't as at the start when the solved board is opened again"},
    {"ShowsThatItWasSolvedBefore", With("Boasts"), "Count isn't as at the first opening"},
    {"IsDeadOnceItWasSolved", With("Tires"), "Bell isn't as at the first opening"},
    {"KeepsALightThatASkipHasStopped", With("Flashes"), "Lesson is left on the solved board"},
    {"FallsAfterASkip", With("Falls")},
    {"PostsBothCompletions", With("PostsBoth")},
    {"PostsOneCompletionTwice", With("PostsTwice"), "after the delay as [Trial-Bell, Trial-Bell]"},
    {"GoesOnAfterAPause", With("Pauses")},
    {"OnlySoundsAfterAPause", With("StaysPaused"), "a pause, and on to the win"},
    {"LogsAnErrorInEachFrame", With("Complains"), "The bell is cracked"},

    {"ALabelIsScaledDown", WithSign(R"("scale": 0.5, "Label": "12")"), "Sign: \"12\" is drawn at a size of 0.200"},
    {"AHiddenLabelShrinksInGerman",
     WithSign(R"("active": false, "LocaleData": { "_TextString": "Go |de| Jetzt geht es los |ru| Да" },
        "Label": { "_SmallestFontSize": 0.1, "_Box": [1, 0.5] })"),
     "\"Jetzt geht es los\" is drawn at a size"},
    {"ALabelIsInEnglishOnly", WithSign(R"("Label": "Exit")"), "Sign: \"Exit\" isn't translated"},
    {"AMarkIsAWord", WithSign(R"("SpriteRenderer": "plate:red:Exit")"), "the mark \"Exit\""},
    {"CodeWritesEnglish", With("SpeaksEnglish"), "Count: \"Well done\" isn't translated"},
    {"AFieldLacksRussian", R"("Trial.Bell": { "_Unused": "Lost |de| Verloren" })", "\"Lost\" lacks Russian"},
    {"ALineIsInEnglishOnly", R"("change": { "Story/Think": { "Block": [{ "Say": "Well." }] } })", "\"Well.\" lacks German"},
    {.name = "TheHintLacksGerman", .board = With("None"), .fault = "\"Thrice.\" lacks German", .hint = "Thrice. |ru| Трижды."},
    {.name = "TheHintScrolls",
     .board = With("None"),
     .fault = "the hint is so long that it scrolls",
     .hint = "1\\n2\\n3\\n4\\n5\\n6\\n7\\n8\\n9\\n10\\n11\\n12\\n13\\n14\\n15 |de| 1 |ru| 1"},
    {.name = "TheCardIsInEnglishOnly", .board = With("None"), .fault = "its card: \"Bell\" lacks", .title = "Bell"},
};

// Writes the board with its card, hint and play below a folder, and gives the play.
PlayFile Write(const Case& trial, const std::filesystem::path& folder) {
    // Also creates content, into which the next line copies.
    std::filesystem::create_directories(folder / "content/games/KH/0/cards");
    // The source path is relative, so the tests have to run from the folder that holds src. The
    // copy throws if the target exists, so a folder can be written only once.
    std::filesystem::copy("src/Games/Base/content/trial/bell.json", folder / "content");
    // The board's text follows a comma, so it needs at least one member. That is why cases about
    // the hint or the card pass With("None"). Each stream is a temporary that closes at the end of
    // its statement, so the files are complete before PlayFile reads them.
    std::ofstream(folder / "content/board.json") << R"({ "template": "bell.json", )" << trial.board << " }";
    std::ofstream(folder / "content/hint.json")
        << R"({ "heading": "[700]", "hintItemsList": [{ "type": 1, "text": ")" << trial.hint << "\" }] }";
    std::ofstream(folder / "content/games/KH/0/cards/Trial-Bell.json")
        << R"({ "id": "Trial-Bell", "board": "board.json", "title": ")" << trial.title << "\" }";
    std::ofstream(folder / "Bell.play") << "puzzle Trial-Bell\n" << trial.steps << "\nuntil solved\n";
    return PlayFile(folder / "Bell.play");
}

using BoardCheckTest = testing::TestWithParam<Case>;

// An empty fault is found in any text, so for a case that has to pass only the first expectation
// decides. For the others the second one makes sure that the right fault was told.
TEST_P(BoardCheckTest, TellsTheOneFaultOrNone) {
    ScratchFolder folder;
    const std::string told = CheckBoard(Write(GetParam(), folder.path));
    EXPECT_EQ(told.empty(), GetParam().fault.empty()) << told;
    EXPECT_NE(told.find(GetParam().fault), std::string::npos) << told;
    EXPECT_LE(std::ranges::count(told, '\n'), 3) << told; // a failed step also tells of the last three presses
}
INSTANTIATE_TEST_SUITE_P(, BoardCheckTest, testing::ValuesIn(cCases), testing::PrintToStringParamName());

TEST(SpoiltBoardTest, TellsWhatOtherContentDoes) {
    ScratchFolder folder;
    SpoiltBoard found = TryOtherContent(Write({"", With("Remembers")}, folder.path));
    // Keeps the first line of each entry. An entry needs a line break, because resize throws if
    // find gives npos.
    for (std::string& crash : found.crashes)
        crash.resize(crash.find('\n'));
    // An empty list fails at the first ring, which reads entry 0. A list of two lasts until the
    // third ring, which reads entry 2.
    EXPECT_EQ(found.crashes, (std::vector<std::string>{"Bell._Numbers: empty", "Bell._Numbers: one less"}));
    // Remembers makes the difference between the first two groups: LayOut uses _Lesson at every
    // opening but leaves _Count alone there, so a null _Count shows only at the first ring. LayOut
    // also hides the lesson that content shows, hence the last group.
    EXPECT_EQ(found.list, R"(Refused, or with an error at the opening:
  Bell._Lesson: null (Quarrow.Common.MiniGameView on Board: a call on something that was never set: Engine.Object)
With an error later:
  Bell._Count: null (in the play: _Count: a call on something that was never set: Engine.Label)
Overwritten by the first opening:
  shown by content, now hidden: Lesson
)");
}

class TalkingBoardTest : public EngineTest {
    void SetUp() override {
        // Write adds the content folder itself, so it gets the parent of Folder().
        Write({"", cTalking}, Folder().parent_path());
        play.RunStep("puzzle Trial-Bell");
    }
};

// SetUp has opened the board before the language changes, so the play opens it once more.
TEST_F(TalkingBoardTest, ItsLinesAndNamesCarryTheirTranslations) {
    play.RunText(R"(language de
                    puzzle Trial-Bell
                    expect Box/Line _Text Hallo.
                    expect Speaker _Text Wärter)");
}

// The first tap sends bell_rung, and the reset has to stop what that started, so nothing may speak
// two seconds later. As LayOut sets the count to 0, the next tap is a first ring again and sends
// the same message.
TEST_F(TalkingBoardTest, AResetEndsItsBlocksAndTheyCanRunAgain) {
    play.RunText(R"(listen
                    tap Bell
                    tap Reset
                    wait 2
                    expect Dialogue/Say inactive
                    tap Bell
                    until Dialogue/Say active within 1)");
}

} // namespace
} // namespace Trial
