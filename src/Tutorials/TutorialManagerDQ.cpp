/*
 * Tells the shared tutorial which step is due, by what the player holds and has done. ShowStep
 * goes from the earliest step to the latest and takes the first unfinished one, so it needs no
 * count of its own. The last step has to wait until both photos are collected.
 */
#include "Chapter/HUD/Inventory/Inventory.h"
#include "Tutorials/TutorialHandler.h"

namespace Quarrow::DQ {

// Dunmarra: the napkin and its use, the notebook, and with both photos in hand a close-up of the far tower.
class TutorialManagerDQ : public TutorialHandler {
public:
    TutorialManagerDQ()
        : TutorialHandler({
              .uses = {{"napkin", "napkin_itemdrop", Obj1, {}, {Use_Napkin_Inv, MiddleLeft, cWider}}},
              .skipAnchor = MiddleLeft,
              .decliningCompletes = true,
          }) {}

private:
    // With the notebook solved and photo1 alone in hand, none of the conditions holds, so the
    // player is left to search freely until photo2 is there too.
    void ShowStep() override {
        if (!WasCollected("napkin"))
            Lead("napkin_inv", Obj0, {Collect_Napkin_Inv, MiddleLeft, cWider, cMirrored});
        else if (!Inventory::Instance()->WasConsumed("napkin"))
            PointToInventoryItem("napkin", {Select_Napkin_Inv, MiddleLeft, cWider, cMirrored});
        else if (!WasSolved("DQ_CH1_SC1_PZ1_Notebook_Journal_Puzzle"))
            Lead("notebook_journal_puzzle_activate", Obj2, {Tap_LoadPuzzle, LowerRight, cWider, cMirrored});
        else if (WasCollected("photo1") && WasCollected("photo2"))
            Lead("remote_popup_open_trigger", Obj3, {Tut_Complete, LowerLeft, cWider, cMirrored});
        else
            LetPlayFreely();
    }
};

COMPONENT(TutorialManagerDQ)

class TutorialMessageHandlerDQ : public TutorialMessageHandler {
public:
    LocaleString FIELD(Tap_StoreButton), FIELD(Tap_PuzzleHint), FIELD(Tap_SkipButton), FIELD(Tut_Complete), FIELD(Tap_LoadPuzzle),
        FIELD(Select_Napkin_Inv), FIELD(Collect_Napkin_Inv), FIELD(Use_Napkin_Inv), FIELD(Tap_In_StoreButton);
};
COMPONENT(TutorialMessageHandlerDQ)

} // namespace Quarrow::DQ
