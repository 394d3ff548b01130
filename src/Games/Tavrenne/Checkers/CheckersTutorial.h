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
    Ref<Object> FIELD(notgridtopointobj); // of the first and the last step, which point at no cell
};

// The first match begins with the offer of a lesson: a hand points at three moves, and each tap on it taps what it points at.
class CheckersTutorial : public Puzzle {
public:
    Ref<Object> REQUIRED(tutorialyesornopopup);
    Ref<Object> REQUIRED(tutorialFeedbackpopup);
    Ref<Label> REQUIRED(feedbackText);
    std::vector<TutorialStepDatas> FIELD(tutorialObjectToPointDatas); // eight
    int FIELD(tutorialstepCompleted);                                 // the step that it begins with
    bool FIELD(isTutorialcompleted);                                  // or declined
    Ref<Object> REQUIRED(handPointer);
    Ref<SpriteRenderer> REQUIRED(handrenderer);
    Ref<Collider> REQUIRED(handcollider);
    Ref<Collider> REQUIRED(anywhereTapcollider);
    Ref<SpriteRenderer> FIELD(handuiLeft), FIELD(handuiRight); // markers of the last step
    Ref<Object> FIELD(goodLuckpopup);
    Ref<SoundClip> FIELD(buttonclicksound), FIELD(leveltransitionsound);

    void OnClickYesInTutorial();
    void OnclickNoinTutorial();
    void OnClickHandPointer();
    void OnClickTaptocontinue();

protected:
    using Puzzle::Puzzle;
    virtual Ref<GridPiece> CellAt(Cell cell) const = 0;
    virtual void OnClickPathsandShells(Cell cell) = 0;
    virtual void EnableorDisableAllGridcolliders(bool enable) = 0;
    virtual void FadeOtherPossibleGlows(Cell pos) = 0;

    bool HasTutorialSteps() const;
    void OfferTutorial(); // unless it is done
    void HideTutorial();
    void ShowMessage();

private:
    static constexpr int cClosingStep = 7;

    const TutorialStepDatas& Step() const { return tutorialObjectToPointDatas[mStep]; }
    bool PointsAtCell() const { return mStep > 0 && mStep < cClosingStep; }
    Routine ShowStepsinTutorial();
    Routine PointAtCell();
    void ShowWords();
    void CheckTutorialCompletedorNot();
    void SetFeedbackPopup(bool enablePopup);
    void ActivatehandPointer();
    void Deactivatehandpointer();

    int mStep = 0;
    TweenTicket mPulse;
    Puzzle::Lock mHiddenButtons;
};

} // namespace com::quarrow::chapter3::checkersminigame
