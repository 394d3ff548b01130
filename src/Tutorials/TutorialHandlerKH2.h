#pragma once
#include "App/Base/SharedValues.h"
#include "Tutorials/TutorialHandler.h"

namespace Quarrow::Game::KH2 {

// Tavrenne: the scene hint, the store, the stage door with its note, the poster, free play, and the door again. Its step is the
// state of the scene's "Tutorial_MultiStateObject", which only the story moves on.
class TutorialHandlerKH2 : public TutorialHandler {
public:
    enum Step { ToStore = 1, ToHint, ToDoor, ToPoster, FreePlay, Solved, ToExit };

    Ref<IntegerVariable> REQUIRED(store); // its screen's id
    Ref<Flow::Block> REQUIRED(executeBlockUpdateTutorialMultiState);
    Ref<Object> FIELD(handPointerParticle); // its parent is hidden while the particles would cover a text

    TutorialHandlerKH2();
    static Ref<TutorialHandlerKH2> Instance() { return TutorialHandler::Instance().As<TutorialHandlerKH2>(); }
    static int State();

    // ---- What the story calls ----
    void Initialize() override;
    void PointToPuzzleClue();
    void PointToExpandedPuzzleClue();
    void OnPuzzleClosed();
    void ShowPosterPopupTutorial();
    void OnPosterPopupClosed();

    // ---- What buttons call ----
    void OnGameplayHintButtonClicked();
    void OnPuzzleBackButtonClicked() { RemoveTutorialMarker(); }

    // ---- What the stage door calls ----
    void PointToPuzzleBackButton(); // also moves on from ToDoor
    void DiablePointerAndMessage() { RemoveHintsTutorialPopup(); }
    void ResetSkipTutorial() { RemoveHintsTutorialPopup(); }

private:
    void ShowStep() override;
    void OnGameHintButtonClick() override { OnGameplayHintButtonClicked(); }
    void Enabled() override;
    void OnStoreUIClosed(bool) { MoveOnFrom(ToStore); }
    void OnRewardCollected(bool) { MoveOnFrom(ToStore); }
    void MoveOnFrom(Step step);
    void ShowParticle(bool shown);

    bool mIsGameplayHintShown = false;
};

} // namespace Quarrow::Game::KH2
