#pragma once
#include "App/Base/SharedValues.h"
#include "App/Base/Singleton.h"
#include "App/PlayerData/ChapterSave.h"

namespace Flow {
class Clickable2D;
class Flowchart;
class View;
} // namespace Flow

namespace Quarrow::Common {

class GameView;
class GameViewDataHandler;
class ScenePopUp;
class SubScene;

// "Back" from the end scene leads to the start scene.
struct SceneNavigation {
    Ref<GameView> FIELD(startScene);
    Ref<GameView> FIELD(endScene);
};

// The chapter in play: which view is shown and the way back from it, the open close-ups, scene input, the chapter's end.
class GameScene : public SceneSingleton<GameScene>, public SavedScene {
public:
    // All sub-scenes of the scene are found by themselves. Those that are listed here come first.
    std::vector<Ref<SubScene>> FIELD(_SubScenes);
    Ref<GameView> FIELD(startView);               // if none is set, the first view
    Ref<Flow::Flowchart> FIELD(ChapterFlowchart); // if none is set, the first flowchart
    std::vector<SceneNavigation> FIELD(_SceneNavigationData);
    IntegerReference FIELD(_ChapterCompleteScreenID);
    bool FIELD(_TutorialMode, false);
    Vec2 FIELD(_ReferenceResolution, {1920, 1080});

    // ---- What the host of mini-games, the puzzles, the tutorials and the store share ----
    Ref<GameView> CurrentActiveGameView;
    Event<> OnStoreObjectDisable, RemoveStoreTutorialPointer;
    Event<Ref<Object>> ShowStoreTutorialPointer;
    // A puzzle's clue card, for the device's back key.
    std::function<void()> CloseMinigameCluePopup;
    bool m_CanCloseMinigameCluePopup = false;
    bool CanCloseMinigameCluePopup() const { return m_CanCloseMinigameCluePopup; }
    void UpdateMinigameClupPopupBool(bool hasCluePopup) { m_CanCloseMinigameCluePopup = hasCluePopup; }

    // ---- The chapter ----
    void Initialize();
    void LoadSceneState();
    void OnChapterComplete();
    void LogChapterMidpointEvent();
    void AdjustViewportRect(); // narrows both cameras to the reference shape
    Ref<Flow::Flowchart> GetFlowChart() const { return ChapterFlowchart; }
    bool WasMiniGameCompleted(const std::string& gameId) const;
    bool IsTutorialEnabled() const;
    int GetState_MultiStateObject(const std::string& objectName) const; // -1 when no view has one of that name

    // ---- Views. The camera is moved by the story's commands. ----
    std::vector<Ref<GameView>> Views() const;
    Ref<GameView> GetStartView() const { return startView; }
    Ref<GameView> GetGameViewWithID(const std::string& uid) const;
    Ref<GameView> GetGameViewFromId(const std::string& uid) const; // logs an error if there is none
    int GetCurrentViewId() const;                                  // its _Order
    void SetView(Ref<GameView> view);
    void ShowSavedView();                  // where the player was, or the start view. Moves the camera too
    void SetViewId(const std::string& id); // the next save stores this view as the one where the chapter resumes

    void SetZoomView(Ref<Flow::View> zoomView, Ref<Object> zoomedObject, Ref<Flow::Clickable2D> trigger,
                     const std::vector<Ref<Object>>& disableOnZoom);
    void ZoomTransitionDone();
    bool IsZoomedIn() const { return !mZooms.empty(); }
    std::string GetZoomedViewName() const;

    // While the player is zoomed in, these two undo the zoom and return the current view. Otherwise they return the view to which
    // "back" leads, or nothing when there is none.
    Ref<GameView> GetPreviousView();
    std::string GetPreviousGameViewOrder();
    bool SetPreviousGameView(); // tells the story its _Order, in "current_view_index"
    void ShowBackButton();      // unless the view has none

    // ---- The close-up. If several are open, one over another, this is the uppermost ----
    void OpenPopup(Ref<ScenePopUp> popup) { mPopUps.push_back(popup); }
    bool IsPopupOpen() const { return !mPopUps.empty(); }
    Ref<ScenePopUp> GetScenePopUp() const { return IsPopupOpen() ? mPopUps.back() : nullptr; }
    const std::vector<Ref<ScenePopUp>>& GetScenePopUps() const { return mPopUps; } // all, from the lowest; some may be closing
    std::string GetOpenPopupName() const; // empty if there is none, or while it is closing
    void ClosePopup() { ClosePopupWithDelay({}, std::nullopt); }
    // The delay is the time that closing takes. Without one, it is the close-up's own duration.
    void ClosePopupWithDelay(std::function<void()> onComplete, std::optional<float> delay);
    void OnPopupClosed(Ref<ScenePopUp> popup);

    // ---- Input ----
    void SetUserInput(bool status);
    void BlockAllSceneInput(bool block); // the HUD stays live
    void BlockAllIteraction(bool block);
    void DisablePuzzleResetAndBackButton(bool resetButton, bool backButton);

    // ---- The feedback banner. Each completion runs once, whatever becomes of the banner. ----
    void ShowFeedback(const std::string& text, std::function<void()> complete = {});
    void HideFeedback(std::function<void()> onComplete = {});
    void OnFeedbackCloseButtonClick() { HideFeedback(); }
    void CloseHitsAndFeedbackOnBackButtonClick();

private:
    // What a zoom has changed.
    struct Zoom {
        Ref<Flow::View> view;
        Ref<Object> root;                                      // seen only from near
        std::vector<std::pair<Ref<Object>, bool>> hidden = {}; // the hidden objects, and whether each comes back
    };

    void Enabled() override;
    void Disabled() override;
    void AppFocus(bool focused) override;
    void AppQuitting() override { AppFocus(false); }
    void HandleBackButton(bool hide);
    void SubSceneLoaded();
    void KeepAfterZoom(Ref<Object> object, bool shown);
    Routine WaitForSave();

    void ResumeAt(const std::string& viewId) override;
    void SetCurrentViewId(const std::string& viewId) override;
    void SaveViews(std::map<std::string, GameViewData>& viewData) override;

    std::vector<Ref<GameViewDataHandler>> DataHandlers() const;
    Ref<SubScene> SubSceneOf(const GameView* view) const;
    Ref<GameView> BackTarget() const;
    void UndoZoom();

    std::vector<Zoom> mZooms; // each within the one before. The way back undoes them all
    std::vector<Ref<ScenePopUp>> mPopUps;
    bool mHasLoadedState = false;
    // Those that no object of this version of the chapter has taken over. They stay in the save, for a version that knows them.
    GameViewData mSavedStates;
};

} // namespace Quarrow::Common
