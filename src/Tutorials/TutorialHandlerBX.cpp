/*
 * Derives the tutorial's current step from the story's variables, the collected items and the drop
 * zones. ShowStep chooses a ladder by the current view, and the first condition that holds there
 * decides what is freed and where the hand goes. Opened close-ups and the object taps handled here
 * only call GoOnAfter, which plans a step unless one is already planned.
 */
#include "App/Base/GameMessageKeys.h"
#include "Chapter/Scene/GameScene.h"
#include "Flow/Block.h"
#include "Flow/Flowchart.h"
#include "Tutorials/ExeuteTutorialHandler.h"

namespace Quarrow::App::BX {

// Beltrava: a lockpick from the car in the first view; in the second its lock, the store, the scene hint, a clue and the wires.
class TutorialHandlerBX : public ExeuteTutorialHandler {
public:
    Ref<Flow::Block> FIELD(exeuteBlockTutorialStoreState);
    float FIELD(mInventoryCollectedDelay, 2.25f); // seconds
    float FIELD(mPopupOpenedDelay, 1);

    // The lockpick's use names drop zone 0 but no object, so selecting it switches on that zone
    // alone. Once WasUsed(0) holds, the next step follows after the default pause of 1 second.
    TutorialHandlerBX()
        : ExeuteTutorialHandler({
              .uses = {{"lockpicker", "LockpickItemDropTrigger", {}, 0, {Use_Lockpicker_Inv, MiddleLeft, cWider}}},
              .completionBool = "IsTutorialComplete",
              .puzzleStoreStaysLive = true,
          }) {}

private:
    void ShowStep() override {
        std::string view = Story().Get<std::string>("current_view_id");
        if (view == "57f67c49-57e6-49b9-b1ae-01d5c6c07533")
            ShowStepAtCar();
        else if (view == "a1f66734-5686-4fb3-9e7d-266a062d1a05")
            ShowStepAtGate();
    }

    void ShowStepAtCar() {
        // cInCloseUp below makes the close-up the hand's place even if the marker lies elsewhere
        // in the scene tree. Otherwise Lead would take the view underneath, and the hand would
        // stay out of reach.
        if (!WasCollected("lockpicker") && !IsCloseUpOpen())
            Lead("LockpickPopupTrigger", Obj0, {Tap_CarDoor, LowerCenter, cWider});
        else if (!WasCollected("lockpicker"))
            Lead("LockpickInvTrigger", Obj1, {Tap_Lockpicker, LowerRight, cWider}, cInCloseUp);
        else if (!IsSet("HasMovedToNextView")) {
            GameScene::Instance()->ClosePopup(); // the room may leave it open, over the way on
            Lead("MoveToView02_Trigger", Obj3, {Tap_MoveToNextView, LowerCenter, cWider, cMirrored});
        } else
            UpdateInteractiveObjectState(Obj3, true); // he has come back
    }

    void ShowStepAtGate() {
        // The order matters: an open close-up is asked about before the store and the hint. With
        // zone 0 used and no variable set, a closed scene gives the store step, an open close-up
        // the clue.
        if (!WasUsed(0))
            PointToInventoryItem("lockpicker", {Select_Lockpicker_Inv, MiddleRight, cWider});
        else if (!IsSet("HasClueShown") && IsCloseUpOpen())
            Lead("CluePopupTrigger", {}, {Tap_CluePopup, MiddleLeft, cWider, cMirrored}, cInCloseUp);
        else if (!IsSet("HasClueShown") && !IsSet("HasStoreShown"))
            ShowStoreTutorial(false);
        else if (!IsSet("HasClueShown"))
            ShowGameHintTutorial({Tap_GameHintButton, UpperRight});
        else if (!WasSolved("Bangalore-ColorMatching"))
            Lead("LoadPuzzleTrigger", Obj6, {Tap_LoadPuzzle, MiddleRight, cWider, cMirrored});
        else if (!IsSet("CanEndTutorial"))
            Lead("AfterPuzzleComplete", Obj7, {Tut_Complete, MiddleLeft, cWider, cMirrored});
        else
            LetPlayFreely();
    }

    void Enabled() override {
        ExeuteTutorialHandler::Enabled();
        Observe(key_Popup_Opened, &TutorialHandlerBX::OnPopupOpened);
    }

    // The lockpick and the clue lie in close-ups.
    void OnPopupOpened(const std::string&) {
        // Between taking the lockpick and using it, close-ups plan nothing, because BeginStep
        // would deselect the item in the player's hand.
        if (!WasCollected("lockpicker") || (WasUsed(0) && !IsSet("HasClueShown")))
            GoOnAfter(mPopupOpenedDelay);
    }

    void OnObjectClicked(const std::string& name) override {
        // By default 2.25 + 1 = 3.25 seconds. While this step is planned, GoOnIfOver can't bring
        // in an earlier one, for example when the close-up closes.
        if (name == "toolKit_inv")
            GoOnAfter(mInventoryCollectedDelay + 1);
        else if (name == "mahatratraClue_popup_trigger" && !IsSet("HasClueShown"))
            GoOnAfter(mPopupOpenedDelay);
        else
            ExeuteTutorialHandler::OnObjectClicked(name);
    }

    void OnStoreButtonClick() override { RunBlock(exeuteBlockTutorialStoreState); }

    void OnGameHintButtonClick() override {
        // With a close-up open, PointAt would record that as the hand's place.
        if (!IsCloseUpOpen())
            LetTheHintLead(Obj5);
    }
};

COMPONENT(TutorialHandlerBX)

class TutorialMessageHandlerBX : public TutorialMessageHandler {
public:
    // TutorialHandler itself asks for Tap_StoreButton, Tap_SkipButton and Tap_PuzzleHint, the
    // default puzzleHintText.
    LocaleString FIELD(Tap_CarDoor), FIELD(Tap_Lockpicker), FIELD(Tap_MoveToNextView), FIELD(Select_Lockpicker_Inv),
        FIELD(Use_Lockpicker_Inv), FIELD(Tap_StoreButton), FIELD(Tap_GameHintButton), FIELD(Tap_CluePopup), FIELD(Tap_LoadPuzzle),
        FIELD(Tap_PuzzleHint), FIELD(Tap_SkipButton), FIELD(Tut_Complete);
};
COMPONENT(TutorialMessageHandlerBX)

} // namespace Quarrow::App::BX
