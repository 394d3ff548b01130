/*
 * Tests the life of a puzzle through a small one, a fuse that burns for some seconds and then
 * wins. Most tests open its board with a play step, light the fuse or change the board directly,
 * and then send messages or play text to cover, close, reset or skip it. They judge the result by
 * the states that the Ear has recorded, by the locks, and by the look of the board. The later
 * tests cover how pieces are found, and boards that refuse their content. Many waits are chosen
 * just before or after the end of a move, so a change of a duration affects them.
 */
#include "Games/Base/StateController.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocaleData.h"
#include "App/PlayerData/UserGameData.h"
#include "Chapter/Pictures/AddressedAssets.h"
#include "Chapter/SceneObjects/InteractiveObject.h"
#include "Harness/EngineTest.h"

namespace Trial {

// The fuse itself raises only COMPLETED. The ear hears the others when the board opens, is reset,
// is covered and uncovered, or is skipped.
enum class State { INIT, RESET, PAUSE, RESUME, SKIP, COMPLETED };

// Burns down once it is lit, and is solved then.
class Fuse : public StateController<State> {
public:
    float FIELD(_Seconds, 5);
    std::vector<Ref<Object>> REQUIRED(_Matches);
    Ref<Object> FIELD(_Smoke); // only for the solved board
    int textsShown = 0;

    // Naming only .out replaces the whole default of scaleTimes, so .in is not given and the view
    // keeps its own time for growing.
    Fuse()
        : StateController({.hides = Buttons::Reset,
                           .restAfterReset = 1,
                           .barRestsToo = true,
                           .pausesUnder = cAnyCover,
                           .scaleTimes = {.out = 2}}) {}
    // Solves the puzzle after _Seconds. Until then the board is busy, and either the whole screen
    // ignores input or the close button is hidden. Both locks belong to the routine, so cancelling
    // it releases them as well.
    void Light(bool blocksTheScene = false) {
        Schedule([=, this]() -> Routine {
            Lock busy = Busy(), more = blocksTheScene ? SceneInputOff() : Hide(Buttons::Close);
            co_await Seconds(_Seconds);
            Raise(State::COMPLETED);
        });
    }

private:
    // Fails in two ways on purpose: -1 throws, 0 logs an error and returns false. Either has to
    // leave the board refused.
    bool SetUp() override {
        if (_Seconds < 0)
            throw std::out_of_range("_Seconds is negative");
        return _Seconds > 0 || WrongData("_Seconds is {}", _Seconds);
    }
    void ShowTexts() override { textsShown++; }
    // Leaves a mark that tells a reset (depth 2) from a new game (depth 0), since this hook is
    // called only at a reset.
    void ShowReset() override { _Matches.at(0)->SetDepth(2); }
    void Solved() override { _Smoke->SetActive(true); }
};
COMPONENT(Fuse)

class Ear : public StateListener<State> {
public:
    Ref<Object> REQUIRED(_Wall); // at which it listens
    std::vector<State> heard;

private:
    void OnPuzzleStateChanged(State state) override { heard.push_back(state); }
};
COMPONENT(Ear)

class Coin : public Component {};
COMPONENT(Coin)

class PuzzleTest : public EngineTest {
protected:
    Ref<Fuse> Open(const std::string& id = "Trial-Fuse") {
        play.RunStep("puzzle " + id);
        return world.FindComponent<Fuse>();
    }
    // Empties the record as well, so a second call would return only what came after the first.
    std::vector<State> Heard() { return std::exchange(world.FindComponent<Ear>(true)->heard, {}); }
};
using enum State;
using Quarrow::Common::InteractiveObject;

// Each cover is counted by its kind and id. The screen goes first, but the walkthrough still holds
// the pause, so the 6 seconds don't burn the fuse. Two covers give a single PAUSE and a single
// RESUME.
TEST_F(PuzzleTest, ItGoesOnOnlyWhenTheLastCoverHasGone) {
    Ref<Fuse> fuse = Open();
    fuse->Light();
    Post(key_ShowHideUIScreen, true, 1005);
    Post(key_WalkthroughStartClose, true);
    Post(key_ShowHideUIScreen, false, 1005);
    play.Wait(6);
    EXPECT_FALSE(fuse->IsSolved());
    Post(key_WalkthroughStartClose, false);
    play.Wait(5.1);
    EXPECT_EQ(Heard(), (std::vector{INIT, PAUSE, RESUME, COMPLETED}));
    EXPECT_TRUE(play.Holds("solved"));
}

// At the close, 0.5 of the 5 seconds are left, less than the 1 second in which the board shrinks,
// so the fuse still burns down.
TEST_F(PuzzleTest, AMoveThatEndsWhileTheBoardClosesCanSolveIt) {
    Ref<Fuse> fuse = Open();
    fuse->_Smoke = play.Find("Flame");
    fuse->Light();
    play.RunText("wait 4.5 \n post 15008 \n until minigame closed \n expect solved");
    // IsActiveSelf, because the closed board above the flame may be inactive.
    EXPECT_TRUE(fuse->_Smoke->IsActiveSelf()) << "Solved wasn't called";
}

// The clock runs on after the close only until Rest ends at 0.3 seconds. The call due at 0.6 then
// has 0.3 left, which the wait of 0.5 after the next opening covers.
TEST_F(PuzzleTest, WhatFollowsAMoveWaitsForTheNextOpening) {
    Ref<Fuse> fuse = Open();
    bool hasFollowed = false;
    fuse->Schedule(fuse->Rest(0.3));
    fuse->After(0.6, [&] { hasFollowed = true; });
    play.RunText("post 15008 \n until minigame closed");
    EXPECT_FALSE(hasFollowed);
    play.RunText("tap Table \n until minigame open \n wait 0.5");
    EXPECT_TRUE(hasFollowed);
}

// Showing also makes the board busy, but it doesn't count as a move, so the clock stops at once.
// Otherwise the call at 0.1 seconds would come while the board shrinks.
TEST_F(PuzzleTest, WhatThePlayerHasToSeeWaitsForTheNextOpening) {
    Ref<Fuse> fuse = Open();
    Puzzle::Lock show = fuse->Showing();
    bool isOver = false;
    fuse->After(0.1, [&] { isOver = true; });
    play.RunText("post 15008 \n until minigame closed");
    EXPECT_FALSE(isOver);
    play.RunText("tap Table \n until minigame open \n wait 0.2");
    EXPECT_TRUE(isOver);
}

// The fuse burns for 2 seconds and for 1 more while the board shrinks. The 6 seconds while it is
// closed don't count. After the opening, 3 + 1.5 = 4.5 is too early, and 0.6 more makes 5.1. The
// tap on the table has to work although the routine still holds SceneInputOff, and the scene has
// to be blocked again afterwards.
TEST_F(PuzzleTest, AMoveThatOutlastsTheCloseGoesOnAtTheNextOpeningWithItsLocks) {
    Ref<Fuse> fuse = Open();
    fuse->Light(true);
    play.RunText("wait 2 \n post 15008 \n until minigame closed \n wait 6 \n tap Table \n until minigame open \n wait 1.5");
    EXPECT_FALSE(fuse->IsSolved());
    EXPECT_TRUE(Pointer::Current().IsSceneBlocked());
    play.RunText("wait 0.6 \n expect solved");
}

// The close button was hidden by the routine's lock and comes back with it. The reset button is
// hidden by the rules and has to stay so. The 6 seconds would be enough for the cancelled fuse to
// win.
TEST_F(PuzzleTest, AResetReleasesTheLocksAndKeepsTheRulesButtons) {
    Ref<Fuse> fuse = Open();
    fuse->Light();
    play.RunText("expect PuzzleBar/Close inactive \n post 15002 \n wait 6");
    play.RunText("expect PuzzleBar/Close active \n expect PuzzleBar/Reset inactive");
    EXPECT_TRUE(fuse->TakesInput());
    EXPECT_EQ(Heard(), (std::vector{INIT, RESET}));
}

// The rest lasts 1 second: at 0.9 the board and the bar still ignore input, at 1.1 both take it
// again.
TEST_F(PuzzleTest, AfterAResetItRestsForAsLongAsItsRulesSay) {
    Ref<Fuse> fuse = Open();
    play.RunText("post 15002 \n wait 0.9");
    EXPECT_FALSE(fuse->TakesInput());
    EXPECT_TRUE(Pointer::Current().IsSceneBlocked());
    play.Wait(0.2);
    EXPECT_TRUE(fuse->TakesInput());
    EXPECT_FALSE(Pointer::Current().IsSceneBlocked());
}

TEST_F(PuzzleTest, AFailedPlayNamesThePressThatCameDuringAMove) {
    Open()->Light();
    std::string advice = "the press on Match came while the board was busy: write settle before it";
    play.RunText("tap Match@0,0 \n wait 6");
    EXPECT_PRED_FORMAT2(testing::IsSubstring, advice, play.LastTaps());
    Open();
    EXPECT_PRED_FORMAT2(testing::IsNotSubstring, advice, play.LastTaps()) << "it was on another board";
}

// All three would end at 1 second, and the skip comes at 0.5. The routine and the delayed call are
// dropped, but the tween has to put the match at its target, unlike a clip, which stays where it
// is.
TEST_F(PuzzleTest, ASkipCancelsAllThatIsPending) {
    Ref<Fuse> fuse = Open();
    fuse->_Seconds = 1;
    fuse->Light();
    fuse->After(1, [fuse] { fuse->Raise(RESET); });
    fuse->Play(LocalMoveTo(play.Find("Match"), {3, 2}, 1));
    play.RunText("wait 0.5 \n post 15010 \n wait 2");
    EXPECT_EQ(play.Find("Match")->LocalPosition(), Vec2(3, 2)) << "it has stopped half-way";
    EXPECT_FALSE(fuse->IsBusy());
    EXPECT_EQ(Heard(), (std::vector{INIT, SKIP}));
}

// The win comes at 5 seconds and Restart at 5.5, when it must do nothing: no RESET is heard.
TEST_F(PuzzleTest, ALateDefeatLeavesTheSolvedBoardAsItIs) {
    Ref<Fuse> fuse = Open();
    fuse->Light();
    fuse->After(5.5, [fuse] { fuse->Restart(); });
    play.Wait(6);
    EXPECT_EQ(Heard(), (std::vector{INIT, COMPLETED}));
}

// The change to de happens while the board is closed, so the next opening shows the texts once,
// not twice. The change to ru reaches an open board and counts at once.
TEST_F(PuzzleTest, ItShowsItsTextsAtEachOpeningAndOnceForEachChangeOfLanguage) {
    Ref<Fuse> fuse = Open();
    EXPECT_EQ(fuse->textsShown, 1);
    play.RunText("tap Close \n until minigame closed \n language de \n tap Table \n until minigame open");
    EXPECT_EQ(fuse->textsShown, 2);
    play.RunText("language ru");
    EXPECT_EQ(fuse->textsShown, 3);
}

// The first press goes to the callback and leaves the board open. Closing drops the callback, so
// after the next opening the same key closes the board and caught stays 1.
TEST_F(PuzzleTest, TheBackKeyIsCaughtOnlyUntilTheBoardCloses) {
    int caught = 0;
    Open()->CatchBackKey([&] { caught++; });
    play.RunText("back \n settle \n expect minigame open \n tap Close \n until minigame closed");
    play.RunText("tap Table \n until minigame open \n back \n until minigame closed within 3");
    EXPECT_EQ(caught, 1);
}

// A callback that is still set must not swallow the key when its board is inactive, or the player
// couldn't leave.
TEST_F(PuzzleTest, TheBackKeyClosesABoardThatTheStoryHasSwitchedOff) {
    Ref<Fuse> fuse = Open();
    fuse->CatchBackKey([] {});
    fuse->Owner()->SetActive(false);
    play.RunText("back \n until minigame closed within 3");
}

// The view's own time is 1 and that of the rules is 2. The dot names the view on the board itself.
TEST_F(PuzzleTest, ItsScaleTimesCountOnlyIfContentNamesItsView) {
    EXPECT_EQ(Open()->Get<MiniGameView>()->_ScaleOutDuration, 1);
    play.RunStep("puzzle Trial-Fuse with _MinigameView .");
    EXPECT_EQ(world.FindComponent<Fuse>()->Get<MiniGameView>()->_ScaleOutDuration, 2);
}

TEST_F(PuzzleTest, AScaleTimeThatIsNotGivenStays) {
    Ref<MiniGameView> view = Open()->Get<MiniGameView>();
    Puzzle::SetScaleTimes(view, {.in = 3});
    // A time of 0 is given and is set. Only a missing one leaves the view as it is, so .in stays
    // 3.
    Puzzle::SetScaleTimes(view, {.out = 0});
    Puzzle::SetScaleTimes(nullptr, {.in = 2});
    EXPECT_EQ(std::pair(view->_ScaleInDuration, view->_ScaleOutDuration), std::pair(3.f, 0.f));
}

TEST_F(PuzzleTest, WhatOnlyTheSolvedBoardShowsMayBeUnset) {
    Open()->Light();
    play.Wait(6);
    EXPECT_TRUE(play.Holds("solved"));
}

TEST_F(PuzzleTest, AResetAndANewGameRestoreTheLookOfTheFirstOpening) {
    // Place, angle and order differ from the zeros that burn sets, so a restore to plain defaults
    // would fail.
    play.RunText("puzzle Trial-Fuse with Match.at [1,2] Match.turn 30 Match.SpriteRenderer._Order 5");
    Ref<Fuse> fuse = world.FindComponent<Fuse>();
    Ref<Object> match = fuse->_Matches[0], flame = match->Child(0), box = match->Parent()->Child("Box");
    Ref<SpriteRenderer> picture = match->Get<SpriteRenderer>();
    Ref<Sprite> sprite = picture->_Sprite;
    auto burn = [&] {
        flame->SetParent(box, Keep::LocalPlacement);
        flame->SetActive(true);
        match->SetLocalPosition({3, 3});
        match->SetLocalAngle(0);
        picture->_Sprite = nullptr;
        picture->_Color = {0, 0, 0, 0};
        picture->_Order = 0;
        picture->SetEnabled(false);
    };
    auto expectTheStart = [&] {
        play.RunText("expect Match at 1,2 \n expect Match angle 30 \n expect Match/Flame inactive");
        play.RunText("expect Match _Color white \n expect Match _Order 5 \n expect Match enabled SpriteRenderer");
        EXPECT_EQ(picture->_Sprite, sprite);
        EXPECT_EQ(match->Child(0), flame);
    };
    expectTheStart();
    burn();
    play.RunText("post 15002");
    expectTheStart();
    EXPECT_EQ(match->Depth(), 2);
    burn();
    UserGameData::Instance()->CurrentChapterData()->completedMiniGames.clear();
    play.RunText("post 15010 \n until minigame closed");
    // Without the record of the skip, the table opens the board as a new game.
    UserGameData::Instance()->CurrentChapterData()->completedMiniGames.clear();
    play.RunText("tap Table \n until minigame open");
    expectTheStart();
    EXPECT_EQ(match->Depth(), 0);
}

TEST_F(PuzzleTest, AResetLeavesWhatTheStoryHasPutOnTheBoardOrTakenFromIt) {
    Open();
    Ref<Object> table = play.Find("Table"); // in the room
    // The chest now lists an object that isn't on the board. A reset mustn't touch it, whatever
    // the chest's state says.
    play.Find("Chest")->Get<InteractiveObject>()->_StatesData[1]._ObjectsToEnable.push_back(table);
    Ref<InteractiveObject> switchInTheRoom = table->Add<InteractiveObject>();
    switchInTheRoom->_StatesData.resize(2);
    // The flame is inactive at the first opening. Here a switch in the room turns it on, and that
    // has to outlast the reset.
    switchInTheRoom->_StatesData[1]._ObjectsToEnable = {play.Find("Flame")};
    switchInTheRoom->DoInteraction();
    // These show the pearl and the handle, and hide the box.
    play.RunText("call Chest DoInteraction \n call Ring ExecuteCollectItemCommand");
    for (const char* piece : {"Handle", "Gem"})
        play.Find(piece)->SetActive(false); // as a move may do
    // Switched off after the chest has enabled it: a reset that simply repeated the chest's
    // effects would turn it on again.
    table->SetActive(false);
    play.RunText("post 15002 \n expect Ring inactive \n expect Handle active \n expect Handle _Color[3] 1 \n expect Gem active");
    play.RunText("expect Pearl active \n expect Box inactive \n expect Flame active");
    EXPECT_FALSE(table->IsActive());
}

// The story's changes outlast a reset, but not where they concern the board itself: applied again,
// they would switch off the board that the player has just reopened.
TEST_F(PuzzleTest, AResetLeavesABoardOpenThatTheStoryHadSwitchedOffBefore) {
    Ref<Fuse> fuse = Open();
    Ref<InteractiveObject> chest = play.Find("Chest")->Get<InteractiveObject>();
    chest->_StatesData[1]._ObjectsToDisable = {fuse->Owner()};
    chest->DoInteraction();
    using enum SerializedSceneObject::Operation;
    fuse->Owner()->Add<SerializedSceneObject>()->UpdateState(ObjectDeActive, ExecutionMode::Execute);
    play.RunText("back \n until minigame closed \n tap Table \n until minigame open \n post 15002");
    EXPECT_TRUE(fuse->IsActive());
}

TEST_F(PuzzleTest, APieceFindsItsManagerAboveOrElseAnywhereOnTheBoard) {
    Ref<Fuse> fuse = Open();
    Ref<Ear> ear = world.FindComponent<Ear>();
    Ref<Object> match = fuse->_Matches[0];
    EXPECT_EQ(FindOnBoard<Fuse>(*match->Child(0)), fuse);
    EXPECT_EQ(FindOnBoard<Ear>(*match->Child(0)), ear);
    // An inactive copy above the piece must not win over the active ear elsewhere on the board.
    // Once the copy is gone, the ear is found even when it is inactive, but no longer when it has
    // left the board.
    Ref<Object> old = ear->Owner()->Copy(match);
    old->SetActive(false);
    EXPECT_EQ(FindOnBoard<Ear>(*match->Child(0)), ear);
    old->Destroy();
    ear->Owner()->SetActive(false);
    EXPECT_EQ(FindOnBoard<Ear>(*match->Child(0)), ear);
    ear->Owner()->SetParent(nullptr);
    EXPECT_FALSE(FindOnBoard<Ear>(*match->Child(0)));
}

// A part that is enabled and opaque comes first, then one that is enabled but transparent, then a
// hidden one. Once an opaque part is found it is kept, so the light that appears before it doesn't
// replace the face. Hiding the piece itself doesn't count against its parts.
TEST_F(PuzzleTest, APieceWithoutAPictureOfItsOwnLooksLikeTheFirstPartThatIsShown) {
    Open();
    Ref<Ear> ear = world.FindComponent<Ear>();
    auto addPart = [&](const std::string& name) { return Object::Create(name, ear->Owner().Get())->Add<SpriteRenderer>(); };
    Ref<SpriteRenderer> light = addPart("Light"), glow = addPart("Glow"), face = addPart("Face");
    SetShown(light, false);
    SetAlpha(glow, 0);
    SetAlpha(face, 0);
    EXPECT_EQ(ear->Picture(), glow);
    SetAlpha(face, 1);    // it has faded in
    SetShown(ear, false); // on a later level, for example
    EXPECT_EQ(ear->Picture(), face);
    SetShown(ear, true);
    SetShown(light, true); // while the piece is chosen
    EXPECT_EQ(ear->Picture(), face);
    face->Owner()->Destroy();
    SetShown(light, false);
    EXPECT_EQ(ear->Picture(), glow);
    glow->Owner()->Destroy();
    EXPECT_EQ(ear->Picture(), light);
}

TEST_F(PuzzleTest, APieceIsFoundByTheColliderOfItsChildButNotByWhatStandsInIt) {
    Ref<Fuse> fuse = Open();
    Ref<Ear> ear = world.FindComponent<Ear>();
    auto addCircle = [](Ref<Object> parent, Vec2 place) {
        Ref<Object> child = Object::Create("Circle", parent.Get());
        child->SetBoardPosition(place);
        return child->Add<CircleCollider>();
    };
    Ref<Object> part = addCircle(ear->Owner(), {0, 0})->Owner(); // with its own picture and text
    part->Add<AddressedSprite>();
    part->Add<LocaleData>();
    Ref<Object> coin = Object::Create("Coin", ear->Owner().Get());
    // A component of its own class makes the coin a thing of its own. The picture and the text on
    // the other child don't, so its circle still counts as the ear's.
    coin->Add<Coin>();
    Ref<CircleCollider> edge = addCircle(coin, {20, 0});
    auto at = [&](Vec2 place) { return PieceAt<Ear>(fuse->Owner()->BoardToWorld(place)); };
    EXPECT_EQ(at({0, 0}), ear);
    EXPECT_FALSE(at({20, 0}));
    edge->Owner()->SetBoardPosition({0, 0});
    EXPECT_EQ(Touching<Ear>(*edge), std::vector{ear});
}

TEST_F(PuzzleTest, AMissingHintPausesNothing) {
    Ref<Fuse> fuse = Open();
    EXPECT_FALSE(fuse->HasPuzzleHint());
    // The message says that the hint hasn't closed, so it would count as a cover. With no hint
    // file there is nothing to show, and the board must stay playable.
    Post(key_MiniGame_ShowPuzzleHint, false);
    EXPECT_TRUE(fuse->TakesInput());
}

TEST_F(PuzzleTest, APlayTellsWhetherABoardRefusesItsData) {
    play.RunStep(R"(puzzle Trial-Fuse with _Seconds 0 refuses "_Seconds is 0")");
    // With 1 second the board accepts its data, so the step that expects a refusal has to fail.
    EXPECT_ANY_THROW(play.RunStep(R"(puzzle Trial-Fuse with _Seconds 1 refuses "_Seconds is 0")"));
    EXPECT_ANY_THROW(play.RunStep(R"(puzzle Trial-Fuse with _Seconds soon refuses "expected a number")")); // it plays on
}

TEST_F(PuzzleTest, WithoutTheReferencesThatItsActivePartsRequireItTakesNoInput) {
    play.RunStep(R"(puzzle Trial-Fuse with _Matches [] refuses "_Matches: it has to be set")");
    play.RunStep(R"(puzzle Trial-Fuse with Ear._Wall null refuses "_Wall: it has to be set")");
    // An inactive part may lack its required references, since nothing uses them.
    play.RunText("puzzle Trial-Fuse with Ear.active false Ear._Wall null \n expect running");
}

TEST_F(PuzzleTest, WithWrongDataItTakesNoInputAndCanBeSkipped) {
    play.ExpectError("_Seconds is 0");
    // The content of this board sets no time to burn. A skip still has to count as solving it, or
    // the player would be stuck.
    EXPECT_FALSE(Open("Trial-Damp")->TakesInput());
    play.RunText("post 15010 \n until minigame closed \n expect solved");

    // The Nimbrel collection opens a solved board again.
    UserGameData::Instance()->CurrentChapterData()->completedMiniGames.clear();
    play.RunText("tap Table \n until minigame open \n post 15010 \n until minigame closed \n expect solved");
}

TEST_F(PuzzleTest, ABoardThatWasRefusedStaysRefused) {
    for (const char* wrong : {R"(0 refuses "_Seconds is 0")", R"(-1 refuses "_Seconds is negative")"}) {
        play.RunStep(std::string("puzzle Trial-Fuse with _Seconds ") + wrong);
        Ref<Fuse> fuse = world.FindComponent<Fuse>();
        // The value would pass now, but SetUp runs only once, so its first result stays, whether
        // it returned false or threw.
        fuse->_Seconds = 5;
        play.RunText("tap Close \n until minigame closed \n tap Table \n until minigame open");
        EXPECT_FALSE(fuse->TakesInput()) << wrong;
    }
}

} // namespace Trial
