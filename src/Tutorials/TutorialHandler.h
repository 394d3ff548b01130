#pragma once
#include "App/Base/Singleton.h"
#include "Tutorials/TutorialHand.h"
#include "Tutorials/TutorialLocks.h"

namespace Flow {
class Block;
class Flowchart;
} // namespace Flow

namespace Quarrow::Common {
class ItemDropZone;
}

namespace Tutorials {

enum TutorialIO { Obj0, Obj1, Obj2, Obj3, Obj4, Obj5, Obj6, Obj7 }; // places in _InteractiveObjects

// How a game's tutorial differs from the others, apart from its steps.
struct TutorialRules {
    struct ItemUse { // where the hand goes when the item is selected, and what takes taps from then on
        std::string item, location;
        std::optional<TutorialIO> object = {};
        std::optional<int> dropZone = {};
        TutorialMessage message = {};
        float pause = 1; // seconds from the item's use to the next step
    };
    std::vector<ItemUse> uses = {};
    std::string completionBool = "isTutorialComplete";
    TutorialTextItems puzzleHintText = TutorialTextItems::Tap_PuzzleHint;
    AnchorPreset skipAnchor = AnchorPreset::UpperLeft;
    bool puzzleStoreStaysLive = false;
    bool decliningCompletes = false; // analytics count a declined tutorial as completed
};

// Leads a new player through the opening of a first chapter: it offers itself, locks the scene, and at each step frees one
// thing and puts the hand on it. The step is never stored but derived from the scene, so a chapter goes on where it was left.
// Inside the guided puzzle the puzzle says where the hand goes, and inside the store the store. See docs/tutorials.md.
//
// It derives from the hand, because a scene's file sets the fields of both in one component.
class TutorialHandler : public SceneSingleton<TutorialHandler, TutorialHand> {
public:
    struct PointerLocation {
        std::string FIELD(location_name);
        Ref<Object> FIELD(marker);
        Ref<SpriteRenderer> FIELD(sheet); // what is to be read there: the bubble keeps clear of all of it
    };

    Ref<Object> REQUIRED(tutorialSelectPopup);
    Ref<Button> REQUIRED(yesButton);
    Ref<Button> REQUIRED(noButton);
    Ref<Label> REQUIRED(messageText);
    LocaleString FIELD(loc_messageText);
    Ref<Flow::Flowchart> FIELD(flowchart); // the chapter's, unless given
    Ref<Flow::Block> FIELD(executeBlockTutorialComplete);
    Ref<Flow::Block> FIELD(executeBlockTutorialDecisionMadeYes);
    Ref<Flow::Block> FIELD(executeBlockTutorialDecisionMadeNo);
    std::vector<Ref<Object>> FIELD(_InteractiveObjects); // switched off until a step needs them
    std::vector<Ref<ItemDropZone>> FIELD(_ItemDropsZones);
    std::vector<PointerLocation> FIELD(_PointerLocations);

    explicit TutorialHandler(TutorialRules rules = {}) : mRules(std::move(rules)) {}

    // ---- What the story calls ----
    void UpdateCompletionBool(); // asks the story whether the tutorial is over
    virtual void Initialize();
    void AddHintButtonListener();
    void ShowTutorialsPopup();
    void SetTutorialState() { ShowNextTutorialPointAfterDelay(0); }                     // shows the current step
    void ShowNextTutorialPointAfterDelay(float delay);                                  // replaces the planned step
    void ShowInventoryDropTutorial(const std::string& itemId, const std::string& text); // the text's name or number
    void DisableHudButtonState() { mLocks.UpdateHudButtonState(false); }
    void OnTutorialComplete();
    void ForceCompleteTutorial();
    // Unlocks the HUD's buttons and the inventory's scrolling. The hand no longer reacts to the selection of an item.
    void ResetOnComplete(float delay);

    // ---- What buttons call ----
    void OnYesButtonClick();
    void OnNoButtonClick();
    void OnPuzzleHintButtonClick();
    void OnGameStoreButtonClick() { mLocks.SetPuzzleButtons(true, true); } // the puzzle bar's plus
    virtual void OnStoreButtonClick() {}                                   // the scene's plus
    virtual void OnGameHintButtonClick() {}

    // ---- What the guided puzzle calls, while GameScene::_TutorialMode is on ----
    void DisableButtonsForPuzzle();
    void DisablePuzzleButtonInteraction();         // only the hint's
    void ShowStoreTutorial(bool ForPuzzle = true); // at the puzzle bar's plus, or else at the scene's
    void ShowPuzleHintTutorial();                  // in the puzzle, both post key_IsTutorialTimerRunning with false
    void ShowPuzleSkipTutorial();                  // only to a player with more than 2 stars
    // Points at the location with this name. If the name is empty, it points at t and shows the text.
    void ShowPointerObject(const std::string& targetname, Ref<Object> t, TutorialTextItems messageEnum, AnchorPreset anchor,
                           bool isWider);

protected:
    using enum AnchorPreset;
    using enum TutorialTextItems;
    static constexpr bool cWider = true, cMirrored = true, cInCloseUp = true;

    // ---- A game's own ----
    virtual void ShowStep() {}                       // frees what the player needs now. What earlier steps have freed stays free
    virtual void FreeScene() { mLocks.FreeScene(); } // the HUD's buttons stay locked
    virtual void OnObjectClicked(const std::string&) {}

    // ---- What steps ask ----
    const Flow::Flowchart& Story() const;
    bool IsSet(const std::string& variable) const;
    bool WasUsed(int dropZone) const;
    static bool WasCollected(const std::string& item);
    static bool WasSolved(const std::string& puzzle);
    static bool IsCloseUpOpen();

    // ---- What steps do ----
    // With isInCloseUp, the location counts as part of the open close-up, wherever it is in the scene tree.
    void Lead(const std::string& location, std::optional<TutorialIO> object, const TutorialMessage& message = {},
              bool isInCloseUp = false);
    void LeadTo(Ref<Button> button, const TutorialMessage& message = {});
    void PointToInventoryItem(const std::string& itemId, const TutorialMessage& message);
    void ShowGameHintTutorial(const TutorialMessage& message);
    void LetTheHintLead(TutorialIO object);
    void UpdateInteractiveObjectState(int index, bool state);
    void SetStateForAllIO(bool state);
    void LetPlayFreely();          // until the next step begins
    void GoOnAfter(float seconds); // unless a step is already planned

    void Enabled() override;

    bool mIsCompleted = false; // or declined, also at an earlier visit
    SHOWN(mIsCompleted);

private:
    void InstanceCreated() override;
    void Started() override;
    void Disabled() override;
    void LateFrame() override;

    void SetConfirmTutorialTexts() { messageText->_Text = loc_messageText.GetLocalized(); }
    void OnTutorialDecisionMadeYes();
    void OnTutorialDecisionMadeNo();
    void Release();
    void Finish();
    void LogCompletion();
    void WaitFor(Ref<Button> button, const TutorialMessage& message);

    bool IsUnderWay() const;
    Routine BeginStep(float delay);
    void OnInventoryItemSelected(int index);
    void GoOnIfOver();
    bool IsInReach() const;
    void PointAt(Ref<Object> target, const TutorialMessage& message, Ref<SpriteRenderer> sheet = {});
    void ShowStoreTutorialPointer(Ref<Object> target) { PointInStore(target, Tap_In_StoreButton); }
    void LeadOutOfStore();
    void PointInStore(Ref<Object> target, TutorialTextItems text);

    TutorialRules mRules;
    TutorialLocks mLocks;
    RoutineTicket mNextStep, mEnd, mReset;
    Ref<Component> mPlace;                        // what the player has in front of him when he sees the hand
    bool mIsInReach = false;                      // the hand, in this frame. It is seen from the next one on
    const TutorialRules::ItemUse* mUse = nullptr; // set while the hand shows where to use the selected item
    bool mIsCompletionLogged = false;
};

} // namespace Tutorials

namespace Quarrow {
using namespace Tutorials; // each game's tutorial lies in that game's namespace
}
