#pragma once
// Faces, and a label for each expression. The player drags each label onto a face, where it stays. When the last one
// is placed, all are judged: solved if each lies on its own face; otherwise they show green or red for a moment, and go back.
// "AngusDr-FaceScreeningPuzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::facescreeningpuzzle {

class FaceScreeningPuzzleManager;

// The holder on a face.
class FaceScreeningPuzzleFaceInfo : public Component {
public:
    int FIELD(_HolderID);
    Ref<BoxCollider> REQUIRED(_MyCollider); // off while a label lies on it
};

// A label.
class FaceScreeningPuzzleExpInfo : public Piece<FaceScreeningPuzzleManager, Draggable>,
                                   public PointerDownHandler,
                                   public PointerUpHandler {
public:
    int FIELD(expID);               // the _HolderID of its face
    Ref<Object> FIELD(finalHolder); // its parent after a skip
    Ref<SpriteRenderer> REQUIRED(myRenderer);
    Ref<BoxCollider> REQUIRED(myCollider);
    float FIELD(mXMin, -12); // how far it can be dragged, in its parent's units
    float FIELD(mXMax, 1);
    float FIELD(mYMin, -6.88f);
    float FIELD(mYMax, 0.6f);
    float FIELD(mMaxDistanceToCallSound, 0.02f); // the sound of picking it up is heard only this near its start

    void SetEntityColor(bool isRight) { myRenderer->_Color = isRight ? Color{0, 1, 0} : Color{1, 0, 0}; }
    bool IsSnapped() const { return mCurrentHolder; }
    bool IsOnRightHolder() const { return mCurrentHolder && mCurrentHolder->_HolderID == expID; }

private:
    void Created() override;
    void SetInitState() { mCurrentHolder = nullptr; }
    void SetFinalState();
    void EnableDisableDrag(bool enable) { myCollider->SetEnabled(enable); }

    void OnPointerDown(PointerEvent& event) override;
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override { return Clamped(place, {{mXMin, mYMin}, {mXMax, mYMax}}); }
    void OnPointerUp(PointerEvent& event) override { LetGo(event.forced); } // a tap counts as a drop too
    void LetGo(bool forced) override;
    void Lift(bool lifted);
    void SnapOnClosestHolder();
    void SetTheHolderObject(Ref<FaceScreeningPuzzleFaceInfo> holder); // without a holder, it goes back to its start

    Ref<FaceScreeningPuzzleFaceInfo> mCurrentHolder;
    bool mIsLifted = false;
    Vec2 mInitPos, mColliderSize;
    int mSpriteSortingOrder = 0, mTextSortingOrder = 0; // at its start
};

class FaceScreeningPuzzleManager : public Puzzle {
public:
    std::vector<Ref<FaceScreeningPuzzleExpInfo>> FIELD(_ExpEntities);
    std::vector<LocaleString> FIELD(_ExpLocaleStrings); // the texts of the labels
    Ref<SoundClip> FIELD(_LabelPickedSound);
    Ref<SoundClip> FIELD(_LabelPlacingSound);
    Ref<SoundClip> FIELD(_LabelBounceBackSound);
    Ref<SoundClip> FIELD(_WrongFeedbackSound);

    Event<> OnResetPuzzle, OnSkipPuzzle;
    Event<bool> BlockInputs; // true lets the labels be dragged

    FaceScreeningPuzzleManager() : Puzzle({.id = "AngusDr-FaceScreeningPuzzle"}) {}

    void CheckForWinningCondition();

private:
    void LayOut() override { OnResetPuzzle.Raise(); }
    void ShowReset() override;
    void Opened() override;
    void ShowTexts() override { SetLocaleTextForEntities(); }
    void Ready() override { BlockInputs.Raise(true); } // labels that were placed before a close can be moved again
    void ShowSolved() override { OnSkipPuzzle.Raise(); }
    void Closed() override { BlockInputs.Raise(false); }
    void SetLocaleTextForEntities();

    std::vector<Ref<FaceScreeningPuzzleExpInfo>> PlacedLabels() const;
    bool IsFull() const { return PlacedLabels().size() >= 8; }
    Routine ResetPuzzleAfterColorFeedback();
};

} // namespace com::quarrow::ozc::facescreeningpuzzle
