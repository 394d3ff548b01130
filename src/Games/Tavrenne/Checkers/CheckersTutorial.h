#pragma once
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Cell.h"

namespace com::quarrow::chapter3::checkersminigame {

class GridPiece;

struct TutorialStepDatas {
    LocaleString FIELD(messageString);
    Cell FIELD(gridtopoint);
    Ref<Object> FIELD(popupposition);     // where the message goes
    Ref<Object> FIELD(notgridtopointobj); // what the first step shows, and where the hand is in the last one
};

// The first match begins with the offer of a lesson: a hand points at three moves, and each tap on it taps what it points at.
class CheckersTutorial : public Puzzle {
public:
    Ref<Object> FIELD(tutorialyesornopopup);
    Ref<Object> FIELD(tutorialFeedbackpopup);
    Ref<Label> FIELD(feedbackText);
    std::vector<TutorialStepDatas> FIELD(tutorialObjectToPointDatas); // eight
    int FIELD(tutorialstepCompleted);                                 // the step that it begins with
    bool FIELD(isTutorialcompleted);                                  // also true if the tutorial was declined
    Ref<Object> FIELD(handPointer);
    Ref<SpriteRenderer> FIELD(handrenderer);
    Ref<Collider> FIELD(handcollider);
    Ref<Collider> FIELD(anywhereTapcollider);
    Ref<SpriteRenderer> FIELD(handuiLeft), FIELD(handuiRight); // markers of the last step
    Ref<Object> FIELD(goodLuckpopup);
    Ref<SoundClip> FIELD(buttonclicksound), FIELD(leveltransitionsound);

    void OnClickYesInTutorial();
    void OnclickNoinTutorial();
    void OnClickHandPointer();
    void OnClickTaptocontinue();

protected:
    using Puzzle::Puzzle;
    virtual Ref<GridPiece> CellAt(Cell cell) const = 0; // none outside the board
    virtual void OnClickPathsandShells(Cell cell) = 0;
    virtual void EnableorDisableAllGridcolliders(bool enable) = 0;
    virtual void FadeOtherPossibleGlows(Cell pos) = 0;

    void OfferTutorial(); // unless it is done, or the board has none
    void HideTutorial();
    void ShowMessage();

private:
    static constexpr int cClosingStep = 7;

    bool HasTutorialSteps() const;
    const TutorialStepDatas& Step() const { return tutorialObjectToPointDatas[mStep]; }
    bool PointsAtCell() const { return mStep > 0 && mStep < cClosingStep; }
    Routine ShowStepsinTutorial();
    Routine PointAtCell();
    void ShowWords();
    void HideWords();
    void CheckTutorialCompletedorNot();
    void SetFeedbackPopup(bool enablePopup);
    void ActivatehandPointer(bool canAnimate);
    void Deactivatehandpointer();

    int mStep = 0;
    Ref<Object> mShown; // by the first step, until its end
    TweenTicket mPulse;
    Puzzle::Lock mHiddenButtons;
};

} // namespace com::quarrow::chapter3::checkersminigame
