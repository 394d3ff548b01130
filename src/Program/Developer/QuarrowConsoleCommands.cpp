/*
 * Registers the game's own commands with the console on the same object once it has started. Add
 * brings each action into the one form that the console runs, a function of the argument's text,
 * and WithNumber puts a number check before those that need it. The actions then reach the game
 * through its singletons or by posting messages.
 */
#include "App/Base/GameMessageKeys.h"
#include "App/Economy/EconomyManager.h"
#include "App/Localization/LocalizationTable.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Chapter/Scene/GameScene.h"
#include "Program/Developer/DeveloperConsole.h"
#include "Program/Developer/PerformanceOverlay.h"

#include <charconv>

namespace Quarrow::App {

// What can be typed into the console beside it.
class QuarrowConsoleCommands : public Component {
    using Action = std::function<void(const std::string&)>;

    void Started() override {
        Add("add_star", "add 100 stars", [] { AddStars(1); });
        Add("add_star", "MULTIPLIER", "add 100 times the multipler value as stars", WithNumber(AddStars));
        Add("remove_star", "remove stars", [] { Wallet()->Wallet_AddStars(-Wallet()->Stars()); });
        Add("cc", "completes the chapter", CompleteChapter);
        Add("puzzle_complete", "completes the current puzzle, in case of puzzle stuck", CompletePuzzle);
        Add("lang", "CODE", "change game language", SetLanguage);
        Add("hide", "hides debug console, restart the game to enable again", [this] { Owner()->SetActive(false); });
        Add("overlay_state", "STATE", "pass 0 or 1 to disable or enable the overlay", WithNumber(SetOverlayState));
        Add("ad", "", [] {});
    }

    // An empty argument marks the form typed without one. The console tells two entries of the
    // same name apart by this alone.
    void Add(const char* name, const char* argument, const char* help, Action action) {
        Get<DeveloperConsole>()->AddCommand({name, argument, help, std::move(action)});
    }
    void Add(const char* name, const char* help, std::function<void()> action) {
        Add(name, "", help, [action](const std::string&) { action(); });
    }
    static Action WithNumber(void (*action)(int)) {
        return [action](const std::string& text) {
            int number = 0;
            // from_chars reports text that is no number or doesn't fit an int. It stops at the
            // first character it can't use, and end may be read there since a string's data ends
            // in a zero: "12" passes, "12x" doesn't.
            auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
            if (error == std::errc() && !*end)
                action(number);
            else
                LogWarning("{} is no whole number", text);
        };
    }

    static Ref<EconomyManager> Wallet() { return EconomyManager::Instance(); }

    static void AddStars(int multiplier) {
        // Reckoned in 64 bits and clamped before the difference is passed on, so the total stays
        // between 0 and the largest int. With 250 held and a multiplier of -5, 250 - 500 is
        // clamped to 0 and -250 is added.
        int64_t held = Wallet()->Stars(), most = std::numeric_limits<int>::max();
        Wallet()->Wallet_AddStars(static_cast<int>(std::clamp<int64_t>(held + int64_t{100} * multiplier, 0, most) - held));
    }

    static void CompleteChapter() {
        if (Ref<GameScene> scene = GameScene::Instance())
            scene->OnChapterComplete();
    }

    static void CompletePuzzle() {
        if (!MiniGameHandler::Instance())
            return;
        std::string id = MiniGameHandler::Instance()->GetCurrentGameID();
        LogInfo("Current Playing Puzzle/Minigame ID :- {}", id.empty() ? "Empty" : id);
        if (id.empty())
            return;
        Post(key_MiniGame_HudState, false);
        Post(key_MiniGame_Completed_After_Delay, id);
    }

    static void SetLanguage(const std::string& code) {
        if (Ref<LocalizationTable> table = LocalizationTable::Instance())
            table->SetActiveLanguage(code);
    }

    static void SetOverlayState(int state) {
        // One that content has switched off becomes the instance when it is activated, and switches itself off again.
        if (Ref<PerformanceOverlay> hidden = World::Current().FindComponent<PerformanceOverlay>(true);
            !PerformanceOverlay::Instance())
            SetShown(hidden, true);
        // A newly activated overlay has just switched itself off in InstanceCreated, so this call
        // decides in both cases. 0 hides it, and any other number shows it.
        SetShown(PerformanceOverlay::Instance(), state != 0);
    }
};
COMPONENT(QuarrowConsoleCommands)

} // namespace Quarrow::App
