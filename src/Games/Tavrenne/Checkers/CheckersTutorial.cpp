#include "CheckersTutorial.h"

#include "Checkers.h"

namespace com::quarrow::chapter3::checkersminigame {

static constexpr double cReplyTime = 3.5;
static constexpr float cHandTime = 0.5f;

bool CheckersTutorial::HasTutorialSteps() const {
    return isTutorialcompleted ||
           (tutorialObjectToPointDatas.size() == cClosingStep + 1 && AreIndexes({tutorialstepCompleted}, cClosingStep + 1));
}

void CheckersTutorial::OfferTutorial() {
    HideTutorial();
    if (isTutorialcompleted)
        return;
    mHiddenButtons = Hide(Buttons::Both);
    tutorialyesornopopup->SetActive(true);
    EnableorDisableAllGridcolliders(false);
}

void CheckersTutorial::HideTutorial() {
    mStep = tutorialstepCompleted;
    mHiddenButtons = {};
    Deactivatehandpointer();
    SetFeedbackPopup(false);
    tutorialyesornopopup->SetActive(false);
    SetShown(goodLuckpopup, false);
    SetShown(handuiLeft, false);
    SetShown(handuiRight, false);
    anywhereTapcollider->SetEnabled(false);
    for (const TutorialStepDatas& step : tutorialObjectToPointDatas)
        SetShown(step.notgridtopointobj, false);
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

// Where the hand has just shown a shell's goal, it begins at the next shell.
Routine CheckersTutorial::PointAtCell() {
    Vec2 place = CellAt(Step().gridtopoint)->Owner()->BoardPosition();
    ActivatehandPointer();
    bool isGoal = mStep % 2 == 0;
    if (isGoal)
        FadeOtherPossibleGlows(Step().gridtopoint);
    if (mStep == 1 || mStep == 3)
        handPointer->SetBoardPosition(place);
    else
        co_await Play(BoardMoveTo(handPointer, place, cHandTime));
    SetFeedbackPopup(isGoal || mStep == 1);
}

void CheckersTutorial::ShowWords() {
    SetFeedbackPopup(true);
    SetShown(Step().notgridtopointobj, true);
    SetShown(handuiLeft, mStep == cClosingStep);
    SetShown(handuiRight, mStep == cClosingStep);
    anywhereTapcollider->SetEnabled(true);
}

void CheckersTutorial::OnClickHandPointer() {
    Deactivatehandpointer();
    SetFeedbackPopup(false);
    if (PointsAtCell())
        OnClickPathsandShells(Step().gridtopoint);
    else {
        PlaySound(buttonclicksound);
        SetShown(Step().notgridtopointobj, false);
        SetShown(handuiLeft, false);
        SetShown(handuiRight, false);
        anywhereTapcollider->SetEnabled(false);
    }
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
    tutorialFeedbackpopup->SetActive(enablePopup);
    if (!enablePopup)
        return;
    if (Step().popupposition)
        tutorialFeedbackpopup->SetLocalPosition(Step().popupposition->LocalPosition());
    ShowMessage();
}

void CheckersTutorial::ShowMessage() {
    if (tutorialFeedbackpopup->IsActiveSelf())
        feedbackText->_Text = Step().messageString.GetLocalized();
}

void CheckersTutorial::ActivatehandPointer() {
    handPointer->SetActive(true);
    handcollider->SetEnabled(true);
    mPulse = Play(ScaleTo(handrenderer->Owner(), 0.75f, 0.5f, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void CheckersTutorial::Deactivatehandpointer() {
    mPulse.Kill();
    handrenderer->Owner()->SetScale(1);
    handPointer->SetActive(false);
}

} // namespace com::quarrow::chapter3::checkersminigame
