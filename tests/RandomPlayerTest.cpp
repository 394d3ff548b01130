// An impatient player taps through the whole app, and then a patient player has to reach a chapter. See docs/plays.md.
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/AdsManager.h"
#include "App/Economy/DailyRewardTimer.h"
#include "App/Economy/EconomyManager.h"
#include "App/Loading/LoadingScreen.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Drawing/Screen.h"
#include "Engine/Sound/Sounds.h"
#include "Flow/EventDispatcher.h"
#include "Harness/EngineTest.h"
#include "Tutorials/TutorialHandler.h"
#include "UI/Home/HomepageUI.h"

#include <nlohmann/json.hpp>

#include <fstream>

using namespace Quarrow;

namespace {

// ---- What the player sees ----

struct Spot {
    std::string path; // the path of the object that takes the press
    Vec2 screen;
};

// Climbs from what was hit to the nearest object that handles a click, a press or a drag. A label
// on a button thus leads to the button. Returns null if nothing up to the root does.
Ref<Object> TakerOf(Ref<Object> object) {
    while (object && !object->Get<PointerClickHandler>() && !object->Get<PointerDownHandler>() && !object->Get<DragHandler>())
        object = object->Parent();
    return object;
}

// Tries the middle and then two points off it, as something may cover just a part. With a corner
// at 0,0 and a size of 10 by 10 these are 5,5, then 1,3 and 8,7. A point counts only if it is on
// the screen and a press there would reach this same taker.
std::optional<Vec2> FreePointOf(const Pickables::Target& target, Ref<Object> taker) {
    Box bounds = target.pickable->HitBounds();
    for (Vec2 part : {Vec2{0.5f, 0.5f}, {0.1f, 0.3f}, {0.8f, 0.7f}}) {
        Vec2 screen = Camera::Of(taker)->WorldToScreen(bounds.min + bounds.Size() * part);
        if (Box{{}, Screen::Current().Size()}.Contains(screen) && TakerOf(Pointer::Current().Under(screen)) == taker)
            return Vec2{std::round(screen.x), std::round(screen.y)};
    }
    return {};
}

// The first thing, or one by chance, whose path ends so and that would answer a press now. Never the corner that opens the
// developers' console.
std::optional<Spot> FindSpot(const std::string& ending, std::mt19937* chance = nullptr) {
    std::vector<Pickables::Target> targets = Pickables::Current().all;
    // Shuffles a copy of the list from its end, so that the first fitting target is one by chance.
    // Without a generator the order stays as it is, and no random number is used up.
    for (size_t i = targets.size(); chance && i > 1; i--)
        std::swap(targets[i - 1], targets[(*chance)() % i]);
    for (const Pickables::Target& target : targets) {
        Ref<Object> taker = TakerOf(target.component->Owner());
        // The ending is compared as plain text, so "Close" fits every path that ends with it,
        // whatever holds the button, and an empty ending fits all.
        if (!taker || !taker->Path().ends_with(ending) || taker->Name() == "Corner")
            continue;
        if (Ref<Control> control = taker->Get<Control>(); control && !control->IsInteractable())
            continue;
        if (std::optional<Vec2> point = FreePointOf(target, taker))
            return Spot{taker->Path(), *point};
    }
    return {};
}

// The argument is how many screens may be open without covering anything: 1 at home, where the
// home page is one itself, and 0 in a chapter. A popup on a screen always covers.
bool IsCoveredBy(int screens) {
    Ref<UISystem> ui = UISystem::Instance();
    auto hasPopups = [](const Ref<UIScreen>& screen) { return !screen->ChildScreens().empty(); };
    return LoadingScreen::Instance()->IsActive() || ui->GetActiveScreenCount() > screens ||
           std::ranges::any_of(ui->GetActiveScreens(), hasPopups);
}

bool IsAtHome() {
    return World::Current().FindComponent<HomepageUI>() && !IsCoveredBy(1) && (FindSpot("Foot/Go") || FindSpot("DQ/Play"));
}

bool BoardIs(MiniGameHandler::State state) {
    return MiniGameHandler::Instance() && MiniGameHandler::Instance()->GetState() == state;
}

bool IsLed() { return Tutorials::TutorialHandler::Instance() && Tutorials::TutorialHandler::Instance()->Target(); }
bool IsInCloseUpOfTutorial() {
    Ref<GameScene> scene = GameScene::Instance();
    return scene && scene->_TutorialMode && !scene->GetOpenPopupName().empty();
}

// Whether the player is in a view of a chapter, with nothing open, and can go on.
bool IsInChapter() {
    Ref<GameHUD> hud = GameHUD::Instance();
    return hud && !IsCoveredBy(0) && BoardIs(MiniGameHandler::State::Idle) && !Pointer::Current().IsSceneBlocked() &&
           !Flow::EventDispatcher::Current().pIsIgnored() && FindSpot("Safe/Bar/Settings");
}

// ---- What the player owns ----

// Checks in each frame, also after restarts of the app, that every change of the stars has a reason, and that nothing that was
// bought or reached gets lost.
class Accountant {
public:
    void Check(Play& play) {
        Ref<EconomyManager> economy = EconomyManager::Instance();
        // While the app starts these may not exist yet. The last count is kept meanwhile, so the
        // first check after a restart compares with the stars from before it.
        if (!economy || !UserGameData::Instance() || !DailyRewardTimer::Instance())
            return;
        int stars = economy->Stars(), before = std::exchange(mStars, stars), change = stars - before;
        bool isGiftReady = DailyRewardTimer::Instance()->pIsRewardReady(),
             wasGiftReady = std::exchange(mIsGiftReady, isGiftReady);
        // Purchases are noted in every check, even if the stars are unchanged. Otherwise a loss
        // would go unseen, and an old purchase could excuse a later drop.
        bool hasBought = NotePurchases(), hasReason = true;
        // A drop needs a purchase and may not go below zero. A rise is the daily gift if that was
        // ready until now, with its own amount the first time, or a video's reward, or else whole
        // game rewards. These add up over the run: with two games finished and one paid, a rise by
        // two rewards makes three and fails.
        if (change < 0)
            hasReason = stars >= 0 && hasBought;
        else if (change > 0 && wasGiftReady && !isGiftReady)
            hasReason =
                change == (std::exchange(mHadGift, true) ? economy->_DailyRewardStars : economy->_DailyRewardStarsFirstTimeOnly);
        else if (change > 0 && !(change == AdsManager::cReward && HasSeenVideo(play)))
            hasReason =
                change % GameUnlocks::cGameReward == 0 && (mRewards += change / GameUnlocks::cGameReward) <= RewardsEarned();
        if (!hasReason)
            FailPlay(fmt::format("the stars went from {} to {} without a reason", before, stars));
    }
    // Has to be called before the stars are changed, or the next check would find a rise without a
    // reason.
    void Give(int stars) { mStars = stars; }
    bool AreRewardsPaid() const { return mRewards >= RewardsEarned(); }

private:
    using Names = std::set<std::string>;

    // Takes the message away, so that one video can explain only one rise.
    static bool HasSeenVideo(Play& play) { return play.TakeMessage(std::to_string(key_AD_RewardedWatched.number)); }

    // As long as there is no list of rewarded games, none counts as earned.
    static size_t RewardsEarned() {
        return UserGameData::Instance()->rewardedGames().value_or(RewardedGames{}).gameTitleIDs.size();
    }

    // Returns whether something has been bought since the last call.
    bool NotePurchases() {
        Ref<UserGameData> player = UserGameData::Instance();
        bool isNew = false;
        // Until the unlocked games are known, they are left out, as they would look lost.
        if (player->unlockedGamesDataUpdated) {
            Names games;
            for (GameMode game : cGameModes)
                if (player->IsGameModeUnlocked(game))
                    games.insert(GameIdOf(game));
            isNew |= Note("games", games);
        }
        // Progress is recorded under the id of its game, so going to another game isn't taken for
        // a loss.
        if (GameHUD::Instance())
            isNew |= Note(player->SelectedGameId(), OwnedIn(player->pProgression()));
        return isNew;
    }

    // Turns all that has to last into names, so that one comparison of sets covers it. With
    // chapter 3 as the last unlocked one, there are names for the ways into 1, 2 and 3. Chapter 0
    // has none.
    static Names OwnedIn(const UserProgression& progress) {
        Names owned;
        for (const UserPuzzleData& puzzle : progress.puzzleData)
            for (PuzzleHelpFeature help : {PuzzleHelpFeature::Hint, PuzzleHelpFeature::Walkthru, PuzzleHelpFeature::Skip})
                if (progress.HasHelp(puzzle.id, help))
                    owned.insert(fmt::format("{} for {}", EnumName(help), puzzle.id));
        for (int hint : progress.completedGameHints)
            owned.insert(fmt::format("hint {}", hint));
        for (const ChapterWaklkthroughData& chapter : progress.chapterWaklkthroughData)
            owned.insert(chapter.id);
        for (int chapter = 1; chapter <= progress.lastUnlockedChapter; chapter++)
            owned.insert(fmt::format("the way into chapter {}", chapter));
        return owned;
    }

    // The first call for a record compares with an empty set: nothing can be lost, and whatever is
    // there counts as new. Later, as losses are reported, a larger set means that something was
    // added.
    bool Note(const std::string& record, const Names& owned) {
        Names before = std::exchange(mOwned[record], owned);
        for (const std::string& name : before)
            if (!owned.contains(name))
                FailPlay(fmt::format("{} has lost {}", record, name));
        return owned.size() > before.size();
    }

    int mStars = 0;
    bool mIsGiftReady = false, mHadGift = false;
    // How many game rewards have been seen to arrive, to be held against the number of games that
    // earned one.
    size_t mRewards = 0;
    std::map<std::string, Names> mOwned;
};

// ---- The two players ----

class RandomPlayerTest : public EngineTest, public testing::WithParamInterface<int> {
protected:
    // The check is set up before the first step so that it sees all frames. The clock starts at a
    // fixed time, which keeps a run independent of the day it is made on.
    void PlayRounds() {
        play.BeforeEachFrame([this] { mAccountant.Check(play); });
        Do("clock to 2024-05-01T18:00:00");
        UnfoldOrFold();
        Do("scene splash.json");
        for (int round = 0; round < 4; round++) {
            if (round > 0)
                SkipChapters();
            BeImpatient();
            BePatient();
        }
    }

    std::string mSteps;

private:
    // Both players act only through steps, so that what they did can be saved as a play.
    void Do(const std::string& step, const std::string& remark = "") {
        // The step is written down before it runs, so a step that fails is still the last one in
        // the saved play.
        mSteps += step + (remark.empty() ? "" : " # " + remark) + "\n";
        play.RunText(step);
        mAccountant.Check(play); // the app may be ended before its next frame
        // A step such as going back can end the app. It is then started again, by steps that are
        // saved too.
        if (world.HasQuit())
            Restart("quit");
    }
    void Restart(const std::string& ending) {
        Do(ending);
        Do("scene splash.json");
    }

    void BeImpatient() {
        // Drawn once for the whole phase: a frantic player mostly waits a tenth of a second or
        // less between acts. Values that are listed twice in OneOf come up twice as often.
        bool isFrantic = Chance(30);
        Do("pictures take " + OneOf({"0.02", "0.1", "0.4", "1.5"}));
        for (int act = 0; act < 100; act++) {
            if (Chance(8))
                Mishap();
            else
                Act();
            Do("wait " + (isFrantic ? OneOf({"0", "0", "0.02", "0.1", "0.5"}) : OneOf({"0", "0.1", "0.3", "0.6", "1.2"})));
        }
    }

    void BePatient() {
        mTries.clear(); // the impatient player may have tried the way on most often
        // Ends the failures and delays that the mishaps left behind, so that they can't be the
        // cause of a dead end. The clock and the screen stay as they were changed.
        Do("service mend");
        Do("service delay 0.1");
        // A chapter that is still open first has to become playable again, or to close by itself.
        // Only then does he look for the home page.
        if (GameHUD::Instance())
            FindWay("the chapter to go on", [] { return IsInChapter() || !GameHUD::Instance(); }, {});
        FindWay("the home page", IsAtHome, {"Pages/Home/Confirm", "Tabs/Home", "Lines/Home", "Bar/Settings"});
        CheckRest();
        FindWay("a chapter", IsInChapter, {"DQ/Play", "Foot/Go", "Buttons/Play", "Buttons/Replay"});
        CheckRest();
    }

    // Without this, the players would hardly get beyond the first chapters.
    void SkipChapters() {
        std::string game = GameIdOf(cGameModes[Below(std::size(cGameModes))]);
        size_t count = Assets::Current().ReadJson("games/" + game + "/details.json", "the test").value()["chapters"].size();
        // In 60 of 100 cases it skips. Of these, 35% go to the first chapter, 30% of the rest
        // (19.5%) to the last, and the others to any, which may be one of those two.
        if (Chance(60))
            Do(fmt::format("chapter {}/{}", game, Chance(35) ? 0 : Chance(30) ? count - 1 : Below(count)));
    }

    // The generator's numbers are laid down by the C++ standard, whereas its distributions may
    // differ between libraries. The remainder keeps a seed's choices alike. The count can't be 0.
    int Below(size_t count) { return static_cast<int>(mChance() % count); }
    bool Chance(int percent) { return Below(100) < percent; }
    std::string OneOf(const std::vector<std::string>& texts) { return texts[Below(texts.size())]; }
    static std::string Pixels(Vec2 screen) { return fmt::format("{:.0f},{:.0f}px", screen.x, screen.y); }
    void Tap(const Spot& spot) { Do("tap " + Pixels(spot.screen), spot.path); }

    // Draws two, and returns the one that was tried less often.
    Spot AnySpot() {
        std::optional<Spot> one = FindSpot("", &mChance);
        if (!one || Chance(5))
            return {"anywhere", Vec2(Below(Screen::Current().Size().x), Below(1000))};
        // Nothing has run since the first search, so there is still something to find. Both draws
        // may give the same spot.
        Spot other = FindSpot("", &mChance).value();
        // If one was tried 4 times and the other once, the other is taken and then stands at 2.
        // This leads him on from buttons that are always in view.
        Spot& chosen = mTries[one->path] <= mTries[other.path] ? *one : other;
        mTries[chosen.path]++;
        return chosen;
    }

    bool IsAtBoard() { return play.Holds("running") && !IsCoveredBy(0) && !Pointer::Current().IsSceneBlocked(); }
    void Solve() { Do(fmt::format("post {}", key_MiniGame_Skip.number), "as if he had solved it"); }

    // Needs a tutorial that points at something, so callers ask IsLed first. The hand's place goes
    // through the camera of the UI to become pixels.
    void FollowTheHand() {
        Ref<Object> hand = Tutorials::TutorialHandler::Instance()->tutorialPointerRoot;
        Tap({"the hand", Camera::UI()->WorldToScreen(hand->Position())});
    }

    void Act() {
        Spot spot = AnySpot();
        // When neither a video's close button nor a tutorial's hand settles it, 10 of 100 acts go
        // back, 8 press and drag, and 4 solve an open board. The rest are taps, also those 4 when
        // there is no board to solve or it belongs to a tutorial.
        int kind = Below(100);
        if (spot.path == "anywhere" && Chance(50))
            Do("wait 1"); // otherwise most taps would hit loading screens
        if (spot.path == "AdVideo/Close" && Chance(50)) {
            Do("wait 5", "to its end");
        } else if (IsLed() && Chance(40)) {
            FollowTheHand();
        } else if (kind < 10) {
            Do("back");
        } else if (kind < 18) {
            Do("press " + Pixels(spot.screen), spot.path);
            Do("move " + Pixels(AnySpot().screen));
            // While the finger is down, the app may be told to go back or lose its focus. The
            // release comes all the same, so no press is left hanging.
            Do(OneOf({"wait 0", "wait 0", "wait 0.5", "back", "focus lost\nfocus gained"}));
            Do("release");
        } else if (kind < 22 && IsAtBoard() && !GameScene::Instance()->_TutorialMode) {
            Solve();
        } else {
            // Drawn before the first tap, which may change what is there. Half the time it is the
            // same spot, so a second tap makes it a double one.
            Spot next = Chance(50) ? spot : AnySpot(); // where something was a moment ago
            Tap(spot);
            if (Chance(30)) {
                if (Chance(20))
                    Do("back");
                else
                    Tap(next);
            }
        }
    }

    void Mishap() {
        std::string service = OneOf({"local://", "local://", "backend", "local://check", "local://content", "GetUserData",
                                     "UpdateUserData", "Login", "Get", "ad", "_ch_"});
        // Each of the cases 0 to 8 has 1 chance in 13, and mending has the other 4, so that
        // troubles pile up but don't last for the whole phase.
        switch (Below(13)) {
        case 0: return Restart(OneOf({"kill", "kill", "quit"}));
        case 1: return Do("focus lost\nwait " + OneOf({"0", "2"}) + "\nfocus gained");
        case 2: return Do("clock by " + OneOf({"9 hours", "9 hours", "400 days", "-3 hours", "-2 days"}));
        case 3: return Do("service fail " + service + OneOf({"", "", " 404", " 500", " 401"}));
        case 4: return Do("service lose " + OneOf({"UpdateUserData", "backend"}));
        case 5: return Do("service delay " + OneOf({"0", "0.5", "2", "4"}));
        case 6: return Enrich();
        case 7: return Do("service delay 0.1");
        case 8: return UnfoldOrFold();
        default: return Do("service mend");
        }
    }

    // All three are 1080 high, so the presses anywhere, which stay below 1000, are on the screen
    // whichever is chosen.
    void UnfoldOrFold() { Do("screen " + OneOf({"1920 1080", "2400 1080", "1440 1080"})); }

    // Without this, the players could seldom buy anything.
    void Enrich() {
        if (!IsAtHome() && !IsInChapter())
            return;
        int stars = EconomyManager::Instance()->Stars() + 15;
        // Tells the accountant first, as it checks in the frames of the next step already.
        mAccountant.Give(stars);
        Do(fmt::format("stars {}", stars));
    }

    // The patient player first tries the buttons that lead to the goal and those that close something, and then any others.
    void FindWay(const std::string& goal, bool (*isThere)(), std::vector<std::string> buttons) {
        // The order is the order of trying: answers to popups come first, then the buttons for
        // this goal, then those that skip or close.
        buttons.insert(buttons.begin(), {"Buttons/OK", "Question/Accept", "Body/No", "Body/Collect", "Body/Sure", "Popup/Save"});
        buttons.insert(buttons.end(), {"Safe/Skip", "Box/Skip", "Line", "Body/Continue", "Later", "Close", "Welcome"});
        // The goal has to hold for another half second. If it was only passed through, the search
        // goes on.
        for (int tries = 0; !isThere() || (Do("wait 0.5"), !isThere()); tries++) {
            // Each try waits at least 0.7 seconds, so he gives up after 140 seconds of the game's
            // time or more.
            if (tries == 200)
                FailPlay("a dead end: there is no way to " + goal);
            if (!IsLed() && IsInCloseUpOfTutorial())
                Do("wait 1"); // the hand comes, and leads on. He won't close what he is to look into
            std::optional<Spot> known;
            for (auto name = buttons.begin(); name != buttons.end() && !known; name++)
                known = FindSpot(*name);
            // The hand is followed in 4 of 5 tries. The others go through the choices below, so a
            // hand that leads nowhere can't hold him for good.
            if (IsLed() && Chance(80)) {
                FollowTheHand();
            } else if (IsAtBoard() && (GameScene::Instance()->_TutorialMode || !FindSpot("PuzzleBar/Close"))) {
                // The board can't be closed.
                if (Chance(15))
                    Solve();
                else
                    Tap(AnySpot());
            } else if (known && Chance(90)) {
                // A known button is left alone in 1 of 10 tries, in case it only leads round in a
                // circle. If there is no list to drag, that tenth is split evenly between going
                // back and tapping anything.
                Tap(*known);
            } else if (std::optional<Spot> entry = FindSpot("Entry/More"); entry && Chance(80)) {
                // The list of chapters goes on below.
                Do(fmt::format("drag {} by 0,-5", Pixels(entry->screen)));
            } else if (Chance(50)) {
                Do("back");
            } else {
                Tap(AnySpot());
            }
            Do("wait 0.7");
        }
    }

    // Checks that the game can be heard and shows the right number of stars, after everything has ended that was going on.
    void CheckRest() {
        Do("wait 4.5");
        if (!IsAtHome() && !IsInChapter()) // a story began meanwhile
            return;
        if (Sounds::Current().GroupVolume("Game") < 1)
            FailPlay("the game's sounds are muted");
        // Asked only at home, since that is where a reward still open after a chapter's end gets
        // paid.
        if (IsAtHome() && !mAccountant.AreRewardsPaid())
            FailPlay("a finished game's reward isn't paid");
        if (FindSpot("DQ/Play")) // a new player sees no counter
            return;
        // Run directly and not through Do, so this check isn't among the saved steps. The counter
        // has another path in a chapter than at home, and gets 5 seconds to arrive at the number.
        play.RunText(fmt::format("until {}/Stars/Count _Text {} within 5", GameHUD::Instance() ? "Bar" : "Hud",
                                 EconomyManager::Instance()->Stars()));
    }

    Accountant mAccountant;
    std::mt19937 mChance{static_cast<unsigned>(GetParam())};
    std::map<std::string, int> mTries;
};

TEST_P(RandomPlayerTest, NothingBreaksAndThereIsAWayOn) {
    // An exception ends the rounds but not the test, so the steps up to it can still be saved
    // below.
    try {
        PlayRounds();
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what();
    }
    for (const std::string& problem : play.Problems())
        if (problem.ends_with("FetchDataFromServer failed")) // the one failed request that is logged as an error
            play.ExpectError("FetchDataFromServer failed");
    // If this names a folder, each seed leaves its steps there as a play, also after a good run. A
    // picture of the last screen is added only if something went wrong.
    if (const char* folder = std::getenv("HEXMOOR_SHOTS")) {
        std::string name = fmt::format("{}/seed-{}", folder, GetParam());
        std::ofstream(name + ".play") << mSteps;
        if (!play.Problems().empty() || HasFailure())
            Screen::Current().SavePicture(name + ".png");
    }
}

auto Seeds() {
    int first = 1, last = 2;
    // "5-9" runs the seeds 5 to 9. "5" gives only one number, so the last becomes 5 as well. Text
    // without a number leaves 1 and 2.
    if (const char* seeds = std::getenv("HEXMOOR_SEEDS"); seeds && std::sscanf(seeds, "%d-%d", &first, &last) == 1)
        last = first;
    // The end of a Range is left out, hence the 1: seeds 1 and 2 need Range(1, 3).
    return testing::Range(first, last + 1);
}
INSTANTIATE_TEST_SUITE_P(, RandomPlayerTest, Seeds(), testing::PrintToStringParamName());

} // namespace
