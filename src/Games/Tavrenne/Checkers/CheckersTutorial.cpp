#include "CheckersTutorial.h"

#include "Checkers.h"

namespace com::quarrow::chapter3::checkersminigame {

static constexpr double cReplyTime = 3.5;
static constexpr float cHandTime = 0.5f;

bool CheckersTutorial::HasTutorialSteps() const {
    return tutorialyesornopopup && handPointer && handrenderer && handcollider && anywhereTapcollider &&
           tutorialObjectToPointDatas.size() > cClosingStep && AreIndexes({tutorialstepCompleted}, cClosingStep + 1);
}

void CheckersTutorial::OfferTutorial() {
    mStep = tutorialstepCompleted;
    isTutorialcompleted |= !HasTutorialSteps();
    if (isTutorialcompleted)
        return;
    mHiddenButtons = Hide(Buttons::Both);
    tutorialyesornopopup->SetActive(true);
    EnableorDisableAllGridcolliders(false);
}

void CheckersTutorial::HideTutorial() {
    mHiddenButtons = {};
    Deactivatehandpointer();
    HideWords();
    SetShown(tutorialyesornopopup, false);
    SetShown(goodLuckpopup, false);
    EnableorDisableAllGridcolliders(true);
}

void CheckersTutorial::OnClickYesInTutorial() {
    PlaySound(buttonclicksound);
    tutorialyesornopopup->SetActive(false);
    Schedule(ShowStepsinTutorial());
}

void CheckersTutorial::OnclickNoinTutorial() {
    PlaySound(buttonclicksound);
    isTutorialcompleted = true;
    HideTutorial();
}

void CheckersTutorial::OnClickTaptocontinue() {
    PlaySound(buttonclicksound);
    HideTutorial();
}

// ---- Steps: words, then three times a shell and where it goes, then words ----

Routine CheckersTutorial::ShowStepsinTutorial() {
    Lock noInput = SceneInputOff();
    if (mStep > cClosingStep) {
        CheckTutorialCompletedorNot();
        co_return;
    }
    if (mStep > 1 && mStep % 2 == 1) {
        co_await Seconds(cReplyTime);
        co_await Until([this] { return !IsBusy(); });
    }
    if (PointsAtCell())
        co_await PointAtCell();
    else
        ShowWords();
}

// The hand appears at the first two shells, and glides to the third and to each goal.
Routine CheckersTutorial::PointAtCell() {
    Ref<GridPiece> cell = CellAt(Step().gridtopoint);
    Vec2 place = (cell ? cell->Owner() : handPointer)->BoardPosition();
    ActivatehandPointer(true);
    bool isGoal = mStep % 2 == 0;
    if (isGoal)
        FadeOtherPossibleGlows(Step().gridtopoint);
    if (mStep == 1 || mStep == 3)
        handPointer->SetBoardPosition(place);
    else
        co_await Play(BoardMoveTo(handPointer, place, cHandTime));
    SetFeedbackPopup(isGoal || mStep == 1);
}

// The hand itself isn't seen, but the markers may be parts of it.
void CheckersTutorial::ShowWords() {
    bool isClosing = mStep == cClosingStep;
    ActivatehandPointer(!isClosing);
    SetDrawn(handrenderer, false);
    handcollider->SetEnabled(false);
    SetFeedbackPopup(true);
    if (Ref<Object> pointed = Step().notgridtopointobj; pointed && isClosing)
        handPointer->SetLocalPosition(pointed->LocalPosition());
    else if (pointed && !pointed->IsActiveSelf())
        SetShown(mShown = pointed, true);
    SetShown(handuiLeft, isClosing);
    SetShown(handuiRight, isClosing);
    SetShown(anywhereTapcollider, true);
}

void CheckersTutorial::HideWords() {
    SetFeedbackPopup(false);
    SetShown(std::exchange(mShown, nullptr), false);
    SetShown(handuiLeft, false);
    SetShown(handuiRight, false);
    SetShown(anywhereTapcollider, false);
}

void CheckersTutorial::OnClickHandPointer() {
    Deactivatehandpointer();
    HideWords();
    if (PointsAtCell())
        OnClickPathsandShells(Step().gridtopoint);
    else
        PlaySound(buttonclicksound);
    mStep++;
    Schedule(ShowStepsinTutorial());
}

void CheckersTutorial::CheckTutorialCompletedorNot() {
    isTutorialcompleted = true;
    PlaySound(leveltransitionsound);
    if (goodLuckpopup)
        goodLuckpopup->SetActive(true);
    else
        HideTutorial();
}

// ---- The message and the hand ----

void CheckersTutorial::SetFeedbackPopup(bool enablePopup) {
    SetShown(tutorialFeedbackpopup, enablePopup);
    if (!enablePopup || !tutorialFeedbackpopup)
        return;
    if (Step().popupposition)
        tutorialFeedbackpopup->SetLocalPosition(Step().popupposition->LocalPosition());
    ShowMessage();
}

void CheckersTutorial::ShowMessage() {
    if (feedbackText && !isTutorialcompleted)
        feedbackText->_Text = Step().messageString.GetLocalized();
}

void CheckersTutorial::ActivatehandPointer(bool canAnimate) {
    handPointer->SetActive(true);
    SetDrawn(handrenderer, true);
    handcollider->SetEnabled(true);
    if (canAnimate)
        mPulse =
            Play(ScaleTo(handrenderer->Owner(), 0.75f, 0.5f, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void CheckersTutorial::Deactivatehandpointer() {
    mPulse.Kill();
    if (handrenderer)
        handrenderer->Owner()->SetScale(1);
    SetShown(handPointer, false);
}

} // namespace com::quarrow::chapter3::checkersminigame
