/*
 * Plays a cutscene as one routine, started whenever the object is enabled: it goes through the
 * pages, awaits each card, and ends by itself after the last page. The buttons don't drive it
 * directly. Continue only changes mState, which the routine watches, and Skip calls End, which
 * stops the routine. Every way out, also being switched off from outside, passes through
 * GiveSceneBack, which acts once for each run and returns the back key and the sound. Only End
 * tells the story and saves that the cutscene was seen.
 */
#include "UI/Chapter/Cutscenes/CutsceneManager.h"

#include "App/Base/Owned.h"
#include "App/Localization/LocalizationTable.h"
#include "App/MainApp/MainApp.h"
#include "App/PlayerData/UserGameData.h"
#include "App/Screens/NetworkErrorHandler.h"
#include "App/Sound/GameSilence.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Story/ShowingCommand.h"
#include "Chapter/Videos/CutSceneVideoPlayer.h"
#include "Flow/Flowchart.h"
#include "UI/Chapter/BackButtonHandler.h"

namespace Quarrow::Game::Common {

COMPONENT(CutsceneManager, OnContinueButtonClicked, OnSkipButtonClicked)

static constexpr float cWaitBeforePage = 1, cWaitAfterPage = 3, cPulseScale = 0.85f;
// The tweens started here share this id, so that GiveSceneBack can stop them in one call. It is
// the same for every cutscene, so that call has to come before the story can start the next one.
static const char* const cTweenId = "cutscene";

static TweenOptions Evenly() { return {.ease = Ease::Linear, .id = cTweenId}; }

// The key gets an underscore in front: "intro" is saved as "_intro". A prefValue that is set as a
// field is used as it stands.
void CutsceneManager::SetValues(const Flow::Variable& variable, const std::string& prefsKey) {
    booleanVariable = variable;
    prefValue = "_" + prefsKey;
}

// The end of a cutscene hides only the canvas, which may lie above or below this object. So to show it again, this object is
// switched off and on.
void CutsceneManager::Show() {
    if (mState == State::Over)
        Owner()->SetActive(false);
    SetShown(_CanvasObject, true);
    Owner()->SetActive(true);
}

void CutsceneManager::Created() {
    _CanvasObject->Add<LiveInput>();
    skipButton->_Clicked.Listen(this, &CutsceneManager::OnSkipButtonClicked);
    continueButton->_Clicked.Listen(this, &CutsceneManager::OnContinueButtonClicked);
    if (!backButtonHandler)
        backButtonHandler = World::Current().FindComponent<BackButtonHandler>(true);
    if (!_CutSceneVideoPlayer)
        _CutSceneVideoPlayer = Owner()->GetBelow<CutSceneVideoPlayer>(true);
    // This comes before the test for an empty list, so a list of nothing but spare entries also
    // falls back to the cards below.
    std::erase_if(_CutScenesPagesCollections, [](const CutScenesPages& page) { return !page._PanelHolder; }); // spare entries
    if (_CutScenesPagesCollections.empty())
        GatherPages();
}

void CutsceneManager::GatherPages() {
    std::vector<CutScenesPages>& pages = _CutScenesPagesCollections;
    for (const Ref<CutsceneCard>& card : Owner()->GetAllBelow<CutsceneCard>(true)) {
        // A new page begins wherever the parent differs from that of the card before. Cards A and
        // B under one panel and D under the next make two pages, so the cards of a page have to
        // follow each other.
        if (pages.empty() || pages.back()._PanelHolder != card->Owner()->Parent())
            pages.emplace_back()._PanelHolder = card->Owner()->Parent();
        pages.back()._ObjectHoldersCollection.push_back({card->_DisplayCards, card->Owner()});
    }
}

void CutsceneManager::Enabled() {
    if (MainApp::Instance()->SelectedGameMode == GameMode::DQ)
        SilenceGame(this);
    if (backButtonHandler)
        backButtonHandler->SetEnabled(false);
    // Has to be something other than Over, or GiveSceneBack would return at once and leave the
    // back key off.
    mState = State::Moving;
    _CanvasObject->SetActive(true);
    mRun = Start(Run());
}

// ---- Its course ----

Routine CutsceneManager::Run() {
    for (const CutScenesPages& page : _CutScenesPagesCollections) // the cutscene may have been shown before
        HidePage(page._PanelHolder);
    for (const CutScenesPages& page : _CutScenesPagesCollections) {
        co_await ShowPage(page);
        mState = State::PageDone;
        LogInfo("waiting for the given delay before moving to the next cutscene panel");
        co_await Seconds(cWaitAfterPage);
        co_await TurnPage(page._PanelHolder);
    }
    End();
}

// Takes the page by value, so that the routine has its own copy during its waits. The first lines
// undo what the page before has left: the overlay is dark and the Continue text faded out.
Routine CutsceneManager::ShowPage(CutScenesPages page) {
    SetButtons(false);
    SetShown(_OverlayImage, false);
    SetColor(_OverlayImage, {0, 0, 0, 0});
    SetColor(continueText, {1, 1, 1});
    SetShown(continueText, true);
    const std::vector<ObjectHolder>& cards = page._ObjectHoldersCollection;
    for (const ObjectHolder& card : cards) { // cards may share a picture or a bubble, which then fades in only once
        card.Show(false);
        for (const Ref<Drawable>& picture : card._DisplayCards.Pictures())
            picture->_Color.a = 0;
    }
    // TurnPage leaves the group at 0, so a page that is shown again would stay invisible without
    // this. The group that is added here is also the one that TurnPage fades.
    Ref<CanvasGroup> group = page._PanelHolder->Get<CanvasGroup>();
    (group ? group : page._PanelHolder->Add<CanvasGroup>())->_Alpha = 1;
    co_await Seconds(cWaitBeforePage);

    SetButtons(true);
    page._PanelHolder->SetActive(true);
    for (const ObjectHolder& card : cards) {
        bool isLast = &card == &cards.back();
        co_await ShowCard(card, isLast);
        // The last card needs no tap, because the page turns by itself. After a video the Continue
        // text doesn't pulse.
        if (!isLast)
            co_await WaitForContinue(!card._DisplayCards._IsVideoPlayback);
    }
}

Routine CutsceneManager::ShowCard(ObjectHolder card, bool isLast) {
    bool replaces = card._DisplayCards._DisablePreviousCard;
    // Remembers this card only if it may be replaced, and takes out the one before. If cards 1 and
    // 2 both have the flag, 2 hides 1; if card 3 lacks it, 2 stays and nothing is remembered for
    // card 4.
    std::optional<ObjectHolder> previous = std::exchange(mLastCard, replaces ? std::optional(card) : std::nullopt);
    // The old card is hidden before the new one is shown, so that a picture belonging to both ends
    // up visible.
    if (previous && replaces)
        previous->Show(false);
    card.Show(true);
    if (isLast && continueText) {
        TweenOptions away = Evenly();
        away.complete = [this] { SetShown(continueText, false); };
        Play(FadeTo(continueText, 0, fadeOutDuration / 2, away));
    }
    if (card._DisplayCards._IsVideoPlayback)
        co_await PlayVideo();
    else
        co_await FadeCardIn(card._DisplayCards);
}

// Ends when the speech begins to fade in, so that Continue needn't wait for it.
Routine CutsceneManager::FadeCardIn(DisplayCards card) {
    std::vector<Ref<Drawable>> speech = card.Bubbles();
    for (const Ref<Drawable>& text : card.Texts()) {
        text->_Color = m_WithoutAlphaColor;
        speech.push_back(text);
    }
    if (card._DisplayImage)
        co_await FadeIn(card._DisplayImage);
    // With the default of one second, the picture takes 1 s, the pause 0.5 s, and the speech
    // begins at 1.5 s. A card that lacks either picture or speech has no pause.
    if (card._DisplayImage && !speech.empty())
        co_await Seconds(fadeInDuration / 2);
    for (const Ref<Drawable>& part : speech)
        FadeIn(part);
}

TweenTicket CutsceneManager::FadeIn(Ref<Drawable> part) {
    // Showing a card with a frame switches only the frame, so a part below it may still be off.
    part->Owner()->SetActive(true);
    return Play(FadeTo(part, 1, fadeInDuration, Evenly()));
}

// If there is no video for the player's language, Continue looks for it again, and Skip ends the cutscene.
Routine CutsceneManager::PlayVideo() {
    auto address = [this] {
        const std::string& language = LocalizationTable::Instance()->ActivelanguageCode;
        return _CutSceneVideoPlayer && _CutScenesData ? _CutScenesData->GetVideoURLAccordingToLanguageCode(language) : "";
    };
    // The address is looked up anew each time round, so a change of language is noticed at the
    // next Continue.
    while (address().empty()) {
        LogWarning("{} has no video for this language", Who());
        co_await WaitForContinue(false);
    }
    Called finished;
    _CutSceneVideoPlayer->PlayVideo(
        address(), true, false, [] { LogInfo("video started playing"); }, finished, Owned(this, [this] { OnVideoFailed(); }));
    co_await finished;
}

void CutsceneManager::OnVideoFailed() {
    // Skip also stops the routine, which would otherwise go on waiting for the video to finish.
    auto skip = [this](int) { OnSkipButtonClicked(); };
    Ref<NetworkErrorHandler> errors = NetworkErrorHandler::Instance();
    errors->OfferRetry(this, "", &NetworkErrorHandler::ShowErrorDownloadFailedMessage, {nullptr, skip});
}

Routine CutsceneManager::WaitForContinue(bool pulses) {
    TweenOptions pulse{
        .ease = Ease::Linear, .delay = waitTimeForIdleState, .loops = -1, .loop = Loop::BackAndForth, .id = cTweenId};
    if (pulses && continueText)
        Play(ScaleTo(continueText->Owner(), cPulseScale, fadeInDuration, pulse));
    mState = State::Waiting;
    // OnContinueButtonClicked ends this by setting the state to Moving.
    co_await Until([this] { return mState != State::Waiting; });
    StopPulse();
}

void CutsceneManager::StopPulse() {
    if (!continueText)
        return;
    TweensOf(continueText->Owner()).Kill();
    // A pulse that is stopped halfway leaves the text at some scale between 0.85 and 1.
    continueText->Owner()->SetScale(1);
}

Routine CutsceneManager::TurnPage(Ref<Object> panel) {
    mState = State::Moving;
    SetButtons(false);
    co_await Play(FadeTo(panel->Get<CanvasGroup>(), 0, fadeOutDuration, Evenly()));
    if (_OverlayImage)
        co_await FadeIn(_OverlayImage);
    HidePage(panel);
}

// A single page may be the whole cutscene, this object included. Then only the end hides it.
void CutsceneManager::HidePage(Ref<Object> panel) {
    // Hiding a panel that holds this object would disable it, and so stop the routine before it
    // reaches End.
    if (!Owner()->IsBelow(panel))
        panel->SetActive(false);
}

// The story is told last, because it may show the next cutscene at once.
void CutsceneManager::End() {
    // Comes before the canvas is hidden: if this object lies below the canvas, hiding it calls
    // Disabled, which then finds the state Over and does nothing.
    GiveSceneBack();
    _CanvasObject->SetActive(false);
    if (booleanVariable.As<bool>())
        UserGameData::SetInt(prefValue, 1);
    OnCutSceneComplete.Raise();
    Flow::Flowchart::BroadcastStoryMessage("OnCutSceneComplete");
    LogInfo("Cut Scene Completed");
}

// This is also called when the story hides the cutscene, and when its scene is destroyed.
void CutsceneManager::GiveSceneBack() {
    if (std::exchange(mState, State::Over) == State::Over)
        return;
    // Run calls End as its very last step, so it has nothing left to do when it is stopped from
    // there.
    mRun.Stop();
    // When the whole scene is being cleared, the note stays, so that a cutscene left open comes
    // again when the player returns.
    if (Owner() && !World::Current().IsClearing())
        Storyflow::Extension::ShowingCommand::NoteClosed(SaveKeyWhileOpen());
    Tweens(cTweenId).Kill();
    StopPulse();
    mLastCard.reset();
    EndSilence(this);
    if (backButtonHandler)
        backButtonHandler->SetEnabled(true);
}

// ---- The player ----

void CutsceneManager::SetButtons(bool interactable) {
    skipButton->SetInteractable(interactable);
    continueButton->SetInteractable(interactable);
}

void CutsceneManager::PlayTapSound() {
    // Continue gets here only while Waiting, so the state matters for Skip alone, which works
    // during the wait after a page but makes no sound then.
    if (_TapSound && mState != State::PageDone)
        VelloSoundManager::PlayUISound(_TapSound);
}

void CutsceneManager::OnContinueButtonClicked() {
    // A tap that comes too early is dropped and not kept for the next card.
    if (mState != State::Waiting)
        return;
    PlayTapSound();
    mState = State::Moving;
}

void CutsceneManager::OnSkipButtonClicked() {
    // Keeps a late call, such as an answer to the video's error box, from telling the story a
    // second time.
    if (mState == State::Over)
        return;
    PlayTapSound();
    End();
}

} // namespace Quarrow::Game::Common
