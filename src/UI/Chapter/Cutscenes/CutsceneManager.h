#pragma once
#include "Flow/Variable.h"
#include "UI/Chapter/Cutscenes/CutScenesData.h"

namespace Quarrow::Common {
class BackButtonHandler;
class CutSceneVideoPlayer;
} // namespace Quarrow::Common

namespace Quarrow::Game::Common {

// Runs a cutscene from the moment its object becomes active: pages that turn by themselves, whose cards come one for each
// tap on Continue. At its end, or at Skip, the story hears "OnCutSceneComplete".
class CutsceneManager : public Component {
public:
    Ref<CutScenesData> FIELD(_CutScenesData);
    Ref<CutSceneVideoPlayer> FIELD(_CutSceneVideoPlayer); // unless given: the first below it
    Ref<Object> REQUIRED(_CanvasObject);
    Ref<Image> FIELD(_OverlayImage);                               // darkens it between pages
    std::vector<CutScenesPages> FIELD(_CutScenesPagesCollections); // if empty: the CutsceneCards below, a page for each parent
    float FIELD(fadeInDuration, 1);                                // seconds
    float FIELD(fadeOutDuration, 1);
    float FIELD(waitTimeForIdleState, 3);           // before the Continue text pulses
    Color FIELD(m_WithoutAlphaColor, {0, 0, 0, 0}); // the colour of the cards' texts before they fade in
    Ref<Button> REQUIRED(skipButton);
    Ref<Button> REQUIRED(continueButton);
    Ref<Label> FIELD(continueText);
    Ref<SoundClip> FIELD(_TapSound);
    Flow::Variable FIELD(booleanVariable); // if it holds a bool, the save notes under prefValue that it was seen
    std::string FIELD(prefValue);
    Ref<BackButtonHandler> FIELD(backButtonHandler); // unless given: the scene's

    Event<> OnCutSceneComplete;

    void Show(); // from its start, unless it is running
    void SetValues(const Flow::Variable& variable, const std::string& prefsKey);
    std::string SaveKeyWhileOpen() const { return "open_cutscene " + Owner()->Path(); }
    void OnContinueButtonClicked();
    void OnSkipButtonClicked();

private:
    enum class State {
        Over,
        Moving,   // a card fades in, a video plays or a page turns
        Waiting,  // it waits for Continue
        PageDone, // its last card is there
    };

    void Created() override;
    void Enabled() override;
    void Disabled() override { GiveSceneBack(); }
    void GatherPages();

    Routine Run();
    Routine ShowPage(CutScenesPages page);
    Routine ShowCard(ObjectHolder card, bool isLast);
    Routine FadeCardIn(DisplayCards card);
    Routine PlayVideo();
    Routine WaitForContinue(bool pulses);
    Routine TurnPage(Ref<Object> panel);
    void HidePage(Ref<Object> panel);
    void End();

    TweenTicket FadeIn(Ref<Drawable> part);
    void StopPulse();
    void OnVideoFailed();
    void SetButtons(bool interactable);
    void PlayTapSound();
    void GiveSceneBack();

    State mState = State::Over;
    RoutineTicket mRun;
    std::optional<ObjectHolder> mLastCard; // the last card, when the next may replace it
};

} // namespace Quarrow::Game::Common
