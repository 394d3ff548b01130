/*
 * Tells the shared tutorial what the player should do next: solve the puzzle, use the key or
 * leave. ShowStep keeps no count but asks afresh what has been done, so the first unfinished thing
 * wins. Once canEndTutorial is set, he plays freely.
 */
#include "Tutorials/TutorialHandler.h"

namespace Quarrow::Game::OZC {

// Ostrevel: the stone puzzle, which gives up a key, and the door that this opens.
class TutorialHandlerOZC : public TutorialHandler {
public:
    TutorialHandlerOZC()
        : TutorialHandler({
              .uses = {{"door_key", "DoorKeyItemDropTrigger", Obj2, 0, {Use_DoorKey_Inv, MiddleLeft, cWider}}},
          }) {}

private:
    void ShowStep() override {
        if (!WasSolved("Argentina-StonePuzzle"))
            Lead("StonePuzzleTrigger", Obj0, {Tap_LoadPuzzle, MiddleLeft, cWider, cMirrored});
        else if (!WasUsed(0))
            PointToInventoryItem("door_key", {Select_DoorKey_Inv, MiddleLeft, cWider, cMirrored});
        else if (!IsSet("canEndTutorial"))
            Lead("AfterPuzzleComplete", Obj3, {Tut_Complete, MiddleLeft, cWider, cMirrored});
        else
            LetPlayFreely();
    }
};

COMPONENT(TutorialHandlerOZC)

class TutorialMessageHandlerOZC : public TutorialMessageHandler {
public:
    // A text without a field here, such as Tap_In_StoreButton, gives no bubble. ItemOf counts the
    // fields from 0, so their order matters.
    LocaleString FIELD(Tap_StoreButton), FIELD(Tap_PuzzleHint), FIELD(Tap_SkipButton), FIELD(Tut_Complete), FIELD(Tap_LoadPuzzle),
        FIELD(Select_DoorKey_Inv), FIELD(Tap_StoneToBreak), FIELD(Use_DoorKey_Inv);
};
COMPONENT(TutorialMessageHandlerOZC)

} // namespace Quarrow::Game::OZC
