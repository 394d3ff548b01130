/*
 * Leads through gathering, using and a puzzle by asking at each step what is already collected,
 * dropped or solved. ShowStep first points at a thing in the scene or at an item in the inventory.
 * When the player selects such an item, TutorialHandler looks it up in the uses given to the
 * constructor and moves the hand to its target. FreeScene opens what is still needed when the
 * tutorial ends or lets the player play freely.
 */
#include "Tutorials/ExeuteTutorialHandler.h"

namespace Quarrow::App::KH {

// Korvanth: three things to gather, a fire to make of them, and a torch that shows the forest door's lock.
class TutorialHandlerKH : public ExeuteTutorialHandler {
public:
    // The first three items share one location but have a drop zone each: selecting the flint
    // switches zone 1 on and zones 0 and 2 off. The torch has no zone, so selecting it switches
    // all three off, and its use counts once the inventory has consumed it.
    TutorialHandlerKH()
        : ExeuteTutorialHandler({
              .uses = {{"dry_leaves", "ItemsDrop", Obj3, 0, {Drop_Leaves_Inv, MiddleRight, cWider}, cAtOnce},
                       {"flint_stone", "ItemsDrop", Obj3, 1, {}, cAtOnce},
                       {"stick_without_fire", "ItemsDrop", Obj3, 2},
                       {"stick_with_fire", "PuzzleTrigger", Obj5}},
              .puzzleHintText = Tap_HintButton,
              .puzzleStoreStaysLive = true,
          }) {}

private:
    static constexpr float cAtOnce = 0.1f; // seconds

    void ShowStep() override {
        if (!WasCollected("flint_stone"))
            Lead("FlintStones", Obj0, {Tap_FlintStones, MiddleRight, cWider});
        else if (!WasCollected("dry_leaves"))
            Lead("DryLeaves", Obj1, {Tap_DryLeaves, MiddleRight, cWider, cMirrored});
        else if (!WasCollected("stick_without_fire"))
            Lead("StickWithoutFire", Obj2, {Tap_StickWithoutFire, MiddleRight, cWider});
        else if (!WasUsed(0))
            ShowUse("dry_leaves", Obj3, Select_DryLeaves_Inv);
        else if (!WasUsed(1))
            ShowUse("flint_stone", Obj3, Select_FlintStones_Inv);
        else if (!WasUsed(2))
            ShowUse("stick_without_fire", Obj3, Select_StickWithoutFire_Inv);
        else if (!WasCollected("stick_with_fire"))
            LetPlayFreely(); // he gets it from the story
        else if (!IsSet("HasPuzzleShown"))
            ShowUse("stick_with_fire", Obj5, Use_StickWithFire);
        else if (!WasSolved("Melbourne-ForestDoorPuzzle"))
            Lead("PuzzleTrigger", Obj5);
        else if (!IsSet("HasMovedToNextView"))
            Lead("AfterPuzzleComplete", Obj6, {Tut_Complete, MiddleRight, cWider, cMirrored});
        else
            LetPlayFreely();
    }

    // Only the item's slot takes taps, or every slot while the item is still on its way. Either
    // way, selecting it brings the hand to the place.
    void ShowUse(const std::string& item, TutorialIO place, TutorialTextItems text) {
        UpdateInteractiveObjectState(place, true);
        PointToInventoryItem(item, {text, MiddleRight, cWider});
    }

    // The room may have left its things to the tutorial, and never show them otherwise.
    void FreeScene() override {
        const bool needsTorch = !WasCollected("stick_with_fire");
        // The positions are those of TutorialIO, so the order must match _InteractiveObjects. If
        // only the flint is collected, Obj0 is left as it is and Obj1 to Obj6 are switched on.
        const bool isNeeded[] = {!WasCollected("flint_stone"),
                                 !WasCollected("dry_leaves"),
                                 !WasCollected("stick_without_fire"),
                                 needsTorch,
                                 needsTorch,
                                 !WasSolved("Melbourne-ForestDoorPuzzle"),
                                 true};
        for (int object = 0; object < std::ssize(isNeeded); object++)
            if (isNeeded[object])
                UpdateInteractiveObjectState(object, true);
        // Selecting an item may have switched off the other items' zones. Once the tutorial is
        // over, selection no longer switches them, so the unused ones have to come back here.
        for (const Ref<ItemDropZone>& zone : _ItemDropsZones)
            if (zone && !zone->_WasDropped)
                zone->Owner()->SetActive(true);
        ExeuteTutorialHandler::FreeScene();
    }
};

COMPONENT(TutorialHandlerKH)

class TutorialMessageHandlerKH : public TutorialMessageHandler {
public:
    // Tap_HintButton stands in puzzleHintText above, in place of the default Tap_PuzzleHint.
    LocaleString FIELD(Tap_FlintStones), FIELD(Tap_DryLeaves), FIELD(Tap_StickWithoutFire), FIELD(Select_DryLeaves_Inv),
        FIELD(Select_FlintStones_Inv), FIELD(Select_StickWithoutFire_Inv), FIELD(Drop_Leaves_Inv), FIELD(Use_StickWithFire),
        FIELD(Tap_StoreButton), FIELD(Tap_HintButton), FIELD(Tap_SkipButton), FIELD(Tut_Complete);
};
COMPONENT(TutorialMessageHandlerKH)

} // namespace Quarrow::App::KH
