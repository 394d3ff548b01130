/*
 * Leads the player through the first room by the state of one scene object. ShowStep reads that
 * state and sets the hand, the bubble and the HUD buttons to suit. Events that end a step go
 * through MoveOnFrom, which runs the story's block and then calls SetTutorialState. Such an event
 * counts just in the step it belongs to, so a late or repeated one does not move the story on.
 */
#include "Tutorials/TutorialHandlerKH2.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Screens/UISystem.h"
#include "Chapter/HUD/GameHUD.h"
#include "Chapter/MiniGames/MiniGameHUD.h"
#include "Chapter/Scene/GameScene.h"
#include "Flow/Block.h"

namespace Quarrow::Game::KH2 {

COMPONENT(TutorialHandlerKH2, PointToPuzzleClue, PointToExpandedPuzzleClue, OnPuzzleClosed, ShowPosterPopupTutorial,
          OnPosterPopupClosed, OnGameplayHintButtonClicked, OnPuzzleBackButtonClicked)

class TutorialMessageHandlerKH2 : public TutorialMessageHandler {
public:
    // GetMessageText finds a field by the name of its TutorialTextItems entry, and ItemOf also
    // counts these fields from 0, so names and order both matter: Tap_GameHintButton_01 is 9.
    LocaleString FIELD(Tap_StoreButton), FIELD(Tap_PuzzleHint), FIELD(Tap_SkipButton), FIELD(Tut_Complete), FIELD(Tap_LoadPuzzle),
        FIELD(Select_CarJack_Inv), FIELD(Tap_Door), FIELD(Use_CarJack_Inv), FIELD(Tap_In_StoreButton),
        FIELD(Tap_GameHintButton_01), FIELD(Tap_GameHintButton_02), FIELD(Tap_ClueNote), FIELD(Tap_ExpandedClueNote),
        FIELD(OnPosterOpens), FIELD(Tap_GameHintButton_03), FIELD(Tap_PuzzleBack), FIELD(Tap_CloseStore);
};
COMPONENT(TutorialMessageHandlerKH2)

TutorialHandlerKH2::TutorialHandlerKH2() : TutorialHandler({.skipAnchor = MiddleLeft, .decliningCompletes = true}) {}

int TutorialHandlerKH2::State() { return GameScene::Instance()->GetState_MultiStateObject("Tutorial_MultiStateObject"); }

void TutorialHandlerKH2::Enabled() {
    TutorialHandler::Enabled();
    Observe(key_UI_StoreClosed, &TutorialHandlerKH2::OnStoreUIClosed);
    Observe(key_UI_OnRewardCollect, &TutorialHandlerKH2::OnRewardCollected);
}

void TutorialHandlerKH2::Initialize() {
    // ToExit is 7, so a state of 8 counts as completed, while 7 still has the exit to show. The |=
    // keeps a completion that was noted before.
    mIsCompleted |= State() > ToExit;
    TutorialHandler::Initialize();
    GameScene::Instance()->_TutorialMode = !mIsCompleted;
}

void TutorialHandlerKH2::ShowStep() {
    int state = State();
    ShowParticle(true);
    GameHUD::Instance()->addStarButton->SetInteractable(state > ToStore);
    GameHUD::Instance()->hintButton->SetInteractable(state >= ToStore);
    if (state == ToStore)
        ShowGameHintTutorial({Tap_GameHintButton_01, UpperLeft, cWider, cMirrored});
    else if (state == ToHint)
        ShowGameHintTutorial({Tap_GameHintButton_02, UpperLeft, cWider, cMirrored});
    else if (state == ToDoor)
        Lead("Door", Obj0);
    else if (state == ToPoster && IsCloseUpOpen())
        ShowPosterPopupTutorial();
    else if (state == ToPoster && !mIsGameplayHintShown)
        ShowGameHintTutorial({Tap_GameHintButton_03, UpperLeft, cWider, cMirrored});
    else if (state == ToPoster)
        LetTheHintLead(Obj1);
    else if (state == ToExit) {
        Lead("Door", Obj0, {Tut_Complete, MiddleLeft, cWider, cMirrored});
        // FreePlay has switched all objects on, so these two are taken away again to leave the
        // door.
        UpdateInteractiveObjectState(Obj1, false);
        UpdateInteractiveObjectState(Obj2, false);
    } else if (state >= FreePlay) {
        SetStateForAllIO(true);
        LetPlayFreely();
    }
}

void TutorialHandlerKH2::MoveOnFrom(Step step) {
    // A collected reward and a closed store both ask to leave ToStore. Once the first has raised
    // the state to 2, the second stops here, so no step is skipped.
    if (mIsCompleted || State() != step)
        return;
    RunBlock(executeBlockUpdateTutorialMultiState);
    SetTutorialState();
}

void TutorialHandlerKH2::ShowParticle(bool shown) {
    if (handPointerParticle)
        handPointerParticle->Parent()->SetActive(shown);
}

// ---- The scene hint and the store ----

void TutorialHandlerKH2::OnGameplayHintButtonClicked() {
    // In ToPoster the exchange lets just the first tap through. It sets the flag by which ShowStep
    // then leads to Obj1 instead of the hint button.
    int state = State();
    if (state == ToStore) {
        // Keeps a second tap from opening another store. The step ends later, when the store
        // closes or a reward is collected.
        GameHUD::Instance()->hintButton->SetInteractable(false);
        GameScene::Instance()->CloseHitsAndFeedbackOnBackButtonClick();
        ShowNeededScreen(this, store->Value);
    } else if (state == ToHint) {
        GameScene::Instance()->CloseHitsAndFeedbackOnBackButtonClick();
        LetTheHintLead(Obj0);
        MoveOnFrom(ToHint);
    } else if (state == ToPoster && !std::exchange(mIsGameplayHintShown, true))
        LetTheHintLead(Obj1);
}

// ---- The stage door ----

void TutorialHandlerKH2::PointToPuzzleClue() { Lead("ClueNote", {}, {Tap_ClueNote, LowerRight, cWider, cMirrored}); }

void TutorialHandlerKH2::PointToExpandedPuzzleClue() {
    Lead("ExpandedClueNote", {}, {Tap_ExpandedClueNote, LowerRight, cWider, cMirrored});
    ShowParticle(false);
}

void TutorialHandlerKH2::PointToPuzzleBackButton() {
    ShowParticle(true);
    Ref<Button> close = GameHUD::Instance()->Get<MiniGameHUD>()->closeMiniGameButton;
    // Forgetting first leaves one listener, however often this is called.
    close->_Clicked.Forget(this);
    close->_Clicked.Listen(this, &TutorialHandlerKH2::OnPuzzleBackButtonClicked);
    LeadTo(close, {Tap_PuzzleBack, LowerLeft});
    MoveOnFrom(ToDoor);
}

void TutorialHandlerKH2::OnPuzzleClosed() {
    // From FreePlay on, Obj0 has to stay on, as ToExit leads to it.
    if (mIsCompleted || State() > ToPoster)
        return;
    UpdateInteractiveObjectState(Obj0, false);
    SetTutorialState();
}

// ---- The poster ----

void TutorialHandlerKH2::ShowPosterPopupTutorial() {
    if (State() != ToPoster)
        return;
    ShowParticle(false);
    Lead("Poster", Obj0, {OnPosterOpens, LowerRight, cWider, cMirrored}, cInCloseUp);
}

void TutorialHandlerKH2::OnPosterPopupClosed() { MoveOnFrom(ToPoster); }

} // namespace Quarrow::Game::KH2
