/*
 * Leads the player through a lesson on the real board. Step 0 shows words, steps 1 to 6 point in
 * turn at a shell and at its goal, and step 7 closes with words. The cells' own colliders are off
 * meanwhile: a tap sets mIsHandTapped, and the waiting routine passes the cell on to
 * OnClickPathsandShells as if it had been tapped. HideTutorial ends it all and gives the board and
 * the buttons back.
 */
#include "Checkers.h"

namespace com::quarrow::chapter3::checkersminigame {

static constexpr double cReplyTime = 3.5;
static constexpr float cHandTime = 0.5f;

// Needs eight steps or more and a first step from 0 to 7. The message, its popup and the closing
// popup may be missing.
bool CheckersMinigameManager::HasTutorialSteps() const {
    return tutorialyesornopopup && handPointer && handrenderer && handcollider && anywhereTapcollider &&
           tutorialObjectToPointDatas.size() > cClosingStep && AreIndexes({tutorialstepCompleted}, cClosingStep + 1);
}

void CheckersMinigameManager::OfferTutorial() {
    mStep = tutorialstepCompleted;
    // Once true it stays true, so a lesson that was finished or declined isn't offered again at
    // the next match.
    isTutorialcompleted |= !HasTutorialSteps();
    if (isTutorialcompleted)
        return;
    // The buttons stay hidden for as long as this is held, until HideTutorial lets go of it.
    mHiddenButtons = Hide(Buttons::Both);
    tutorialyesornopopup->SetActive(true);
    EnableorDisableAllGridcolliders(false);
}

void CheckersMinigameManager::HideTutorial() {
    mHiddenButtons = {};
    Deactivatehandpointer();
    HideWords();
    SetShown(tutorialyesornopopup, false);
    SetShown(goodLuckpopup, false);
    EnableorDisableAllGridcolliders(true);
}

void CheckersMinigameManager::OnClickYesInTutorial() {
    PlaySound(buttonclicksound);
    tutorialyesornopopup->SetActive(false);
    Schedule(ShowStepsinTutorial());
}

void CheckersMinigameManager::OnclickNoinTutorial() {
    PlaySound(buttonclicksound);
    // From now on the computer may also begin by chance, as AICalculation reads this flag.
    isTutorialcompleted = true;
    HideTutorial();
}

// If there is a goodLuckpopup, the lesson ends without HideTutorial, and this call turns the cells
// on again.
void CheckersMinigameManager::OnClickTaptocontinue() {
    PlaySound(buttonclicksound);
    HideTutorial();
}

// ---- Words, then three times a shell and where it goes, then words ----

Routine CheckersMinigameManager::ShowStepsinTutorial() {
    for (; mStep <= cClosingStep; mStep++) {
        Lock noInput = SceneInputOff();
        // Steps 3, 5 and 7 follow a move. That move, the answer and their pauses take 0.5 + 1 + 1
        // + 0.5 + 1 = 4 seconds, longer than cReplyTime, so it also waits until the game isn't
        // busy.
        if (mStep > 1 && mStep % 2 == 1) { // after a move
            co_await Seconds(cReplyTime);
            co_await Until([this] { return !IsBusy(); });
        }
        if (PointsAtCell())
            co_await PointAtCell();
        else
            ShowWords();
        // Input has to be back before the tap is passed on, since OnClickPathsandShells ignores it
        // otherwise. The flag is cleared afterwards, so an earlier tap doesn't count for this
        // step.
        noInput = {};
        mIsHandTapped = false;
        co_await Until([this] { return mIsHandTapped; });
        Deactivatehandpointer();
        HideWords();
        if (PointsAtCell())
            OnClickPathsandShells(Step().gridtopoint);
        else
            PlaySound(buttonclicksound);
    }
    // mStep is 8 now, past the last step, and this flag keeps ShowMessage from reading it.
    isTutorialcompleted = true;
    PlaySound(leveltransitionsound);
    if (goodLuckpopup)
        goodLuckpopup->SetActive(true);
    else
        HideTutorial();
}

// The hand appears at the first two shells, and glides to the third and to each goal.
Routine CheckersMinigameManager::PointAtCell() {
    Ref<GridPiece> cell = CellAt(Step().gridtopoint);
    // If the step's cell isn't on the board, the hand stays where it is.
    Vec2 place = (cell ? cell->Owner() : handPointer)->BoardPosition();
    ActivatehandPointer(true);
    bool isGoal = mStep % 2 == 0;
    // The tap of the step before has chosen the shell, so its goals are glowing by now.
    if (isGoal)
        FadeOtherPossibleGlows(Step().gridtopoint);
    if (mStep == 1 || mStep == 3)
        handPointer->SetBoardPosition(place);
    else
        co_await Play(BoardMoveTo(handPointer, place, cHandTime));
    // Steps 1, 2, 4 and 6 have a message; 3 and 5 show only the hand.
    SetFeedbackPopup(isGoal || mStep == 1);
}

void CheckersMinigameManager::FadeOtherPossibleGlows(Cell pos) {
    if (mSelectedPiece)
        for (Cell cell : mBoard.MovesOf(*mSelectedPiece))
            CellAt(cell)->ShowPossible(true, cell == pos ? 1 : 0.5f);
}

// The hand itself isn't seen, but the markers may be parts of it.
void CheckersMinigameManager::ShowWords() {
    bool isClosing = mStep == cClosingStep;
    // This turns on the hand's picture and collider, so the lines that turn them off must follow.
    // The tap goes to anywhereTapcollider instead.
    ActivatehandPointer(!isClosing);
    SetDrawn(handrenderer, false);
    handcollider->SetEnabled(false);
    SetFeedbackPopup(true);
    // The last step moves the hand to the object. The first shows the object, and remembers it in
    // mShown only if it was hidden, so that HideWords doesn't hide what was there before.
    if (Ref<Object> pointed = Step().notgridtopointobj; pointed && isClosing)
        handPointer->SetLocalPosition(pointed->LocalPosition());
    else if (pointed && !pointed->IsActiveSelf())
        SetShown(mShown = pointed, true);
    SetShown(handuiLeft, isClosing);
    SetShown(handuiRight, isClosing);
    SetShown(anywhereTapcollider, true);
}

void CheckersMinigameManager::HideWords() {
    SetFeedbackPopup(false);
    SetShown(std::exchange(mShown, nullptr), false);
    SetShown(handuiLeft, false);
    SetShown(handuiRight, false);
    SetShown(anywhereTapcollider, false);
}

// ---- The message and the hand ----

void CheckersMinigameManager::SetFeedbackPopup(bool enablePopup) {
    SetShown(tutorialFeedbackpopup, enablePopup);
    if (!enablePopup || !tutorialFeedbackpopup)
        return;
    if (Step().popupposition)
        tutorialFeedbackpopup->SetLocalPosition(Step().popupposition->LocalPosition());
    ShowMessage();
}

// Also runs at each change of turn, through ShowTexts, so it must check that a lesson is still
// open before it reads a step.
void CheckersMinigameManager::ShowMessage() {
    if (feedbackText && !isTutorialcompleted)
        feedbackText->_Text = Step().messageString.GetLocalized();
}

void CheckersMinigameManager::ActivatehandPointer(bool canAnimate) {
    handPointer->SetActive(true);
    SetDrawn(handrenderer, true);
    handcollider->SetEnabled(true);
    // Shrinks to three quarters and grows back without end, until Deactivatehandpointer kills it.
    if (canAnimate)
        mPulse =
            Play(ScaleTo(handrenderer->Owner(), 0.75f, 0.5f, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void CheckersMinigameManager::Deactivatehandpointer() {
    mPulse.Kill();
    // The pulse may stop at any size, so the scale is set back for the next time.
    if (handrenderer)
        handrenderer->Owner()->SetScale(1);
    SetShown(handPointer, false);
}

} // namespace com::quarrow::chapter3::checkersminigame
