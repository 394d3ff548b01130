/*
 * Each label keeps its own state: whether it is lifted, and which holder it lies on. A press lifts
 * it; the release looks for a free holder, moves the label there or back to its start, and asks
 * the board to judge. The board stores no placements but asks the labels each time, then completes
 * the puzzle or restarts it after showing the colours.
 */
#include "AngusDrFaceScreening.h"

namespace com::quarrow::ozc::facescreeningpuzzle {

COMPONENT(FaceScreeningPuzzleFaceInfo)
COMPONENT(FaceScreeningPuzzleExpInfo)
COMPONENT(FaceScreeningPuzzleManager)

// ---- A label ----

void FaceScreeningPuzzleExpInfo::Created() {
    // The start values are read here, before a drag or a skip changes them; Lift and
    // SetTheHolderObject go back to them.
    mInitPos = Owner()->LocalPosition();
    mColliderSize = myCollider->Size();
    mSpriteSortingOrder = myRenderer->_Order;
    if (Ref<Label> text = Owner()->GetBelow<Label>(true))
        mTextSortingOrder = text->_Order;
    Game()->OnResetPuzzle.Listen(this, &FaceScreeningPuzzleExpInfo::SetInitState);
    Game()->OnSkipPuzzle.Listen(this, &FaceScreeningPuzzleExpInfo::SetFinalState);
    Game()->BlockInputs.Listen(this, &FaceScreeningPuzzleExpInfo::EnableDisableDrag);
}

void FaceScreeningPuzzleExpInfo::SetFinalState() {
    SetEntityColor(true);
    EnableDisableDrag(false);
    if (!finalHolder)
        return;
    Owner()->SetParent(finalHolder, Keep::LocalPlacement);
    Owner()->SetScale(1);
    Owner()->SetLocalPosition({});
}

void FaceScreeningPuzzleExpInfo::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Lift(true);
}

// OnPointerDown has to lift the label first, because a drag is refused while mIsLifted is false.
bool FaceScreeningPuzzleExpInfo::Grip() {
    if (mIsLifted && Distance(Owner()->LocalPosition(), mInitPos) <= mMaxDistanceToCallSound)
        Puzzle::PlaySound(Game()->_LabelPickedSound);
    return mIsLifted;
}

// A drag's end and OnPointerUp can both come here; the second call finds mIsLifted false and does
// nothing. The snap goes before Lift(false), because it searches with the small collider, and Lift
// then needs IsSnapped() for the text's order.
void FaceScreeningPuzzleExpInfo::LetGo(bool forced) {
    if (!mIsLifted)
        return;
    if (!forced)
        SnapOnClosestHolder();
    Lift(false);
}

// While the player holds a label, it lies above the others, and only its middle touches the holders.
void FaceScreeningPuzzleExpInfo::Lift(bool lifted) {
    mIsLifted = lifted;
    // With a start order of 5, a lifted label gets 8 and its text 9; on a holder they get 5 and 6.
    // Back at its start, the text has its own order again.
    myRenderer->_Order = mSpriteSortingOrder + (lifted ? 3 : 0);
    SetOrder(Owner()->GetBelow<Label>(true), lifted || IsSnapped() ? myRenderer->_Order + 1 : mTextSortingOrder);
    myCollider->SetSize(lifted ? Vec2(1, 1) : mColliderSize);
}

// A label that touches two free holders goes to neither.
void FaceScreeningPuzzleExpInfo::SnapOnClosestHolder() {
    auto holders = Touching<FaceScreeningPuzzleFaceInfo>(*myCollider);
    // A taken holder may have more colliders than the one that is off.
    std::erase_if(holders, [](const auto& holder) { return !holder->_MyCollider->IsEnabled(); });
    SetTheHolderObject(holders.size() == 1 ? holders[0] : nullptr);
    Puzzle::PlaySound(IsSnapped() ? Game()->_LabelPlacingSound : Game()->_LabelBounceBackSound);
    Game()->CheckForWinningCondition();
}

// The old holder is switched on first, so that a label that moves on leaves its face free. A
// placed label loses its own collider too, and can't be dragged until that is enabled again, as
// BlockInputs does.
void FaceScreeningPuzzleExpInfo::SetTheHolderObject(Ref<FaceScreeningPuzzleFaceInfo> holder) {
    if (mCurrentHolder)
        mCurrentHolder->_MyCollider->SetEnabled(true);
    mCurrentHolder = holder;
    EnableDisableDrag(!holder);
    if (!holder)
        return Owner()->SetLocalPosition(mInitPos);
    holder->_MyCollider->SetEnabled(false);
    Owner()->SetBoardPosition(holder->Owner()->BoardPosition());
}

// ---- The board ----

void FaceScreeningPuzzleManager::ShowReset() {
    for (const Ref<FaceScreeningPuzzleExpInfo>& label : Owner()->GetAllBelow<FaceScreeningPuzzleExpInfo>())
        label->myRenderer->_Color = {};
}

void FaceScreeningPuzzleManager::Opened() {
    if (IsFull()) // it was closed while it showed what was wrong
        Restart();
}

void FaceScreeningPuzzleManager::SetLocaleTextForEntities() {
    for (size_t i = 0; i < std::min(_ExpEntities.size(), _ExpLocaleStrings.size()); i++)
        if (_ExpEntities[i])
            SetText(_ExpEntities[i]->Owner()->GetBelow<Label>(true), _ExpLocaleStrings[i].GetLocalized());
}

std::vector<Ref<FaceScreeningPuzzleExpInfo>> FaceScreeningPuzzleManager::PlacedLabels() const {
    auto labels = Owner()->GetAllBelow<FaceScreeningPuzzleExpInfo>();
    std::erase_if(labels, [](const Ref<FaceScreeningPuzzleExpInfo>& label) { return !label->IsSnapped(); });
    return labels;
}

// Nothing is judged until eight labels lie on holders. With seven right and one wrong, seven turn
// green and one red, and then the whole board restarts.
void FaceScreeningPuzzleManager::CheckForWinningCondition() {
    if (!IsFull())
        return;
    for (const Ref<FaceScreeningPuzzleExpInfo>& label : PlacedLabels())
        label->SetEntityColor(label->IsOnRightHolder());
    if (std::ranges::all_of(PlacedLabels(), &FaceScreeningPuzzleExpInfo::IsOnRightHolder))
        Completed();
    else
        Schedule(ResetPuzzleAfterColorFeedback());
}

Routine FaceScreeningPuzzleManager::ResetPuzzleAfterColorFeedback() {
    // The lock lasts until the routine ends, so the board stays busy while the colours show.
    Lock busy = Busy();
    PlaySound(_WrongFeedbackSound);
    for (const Ref<FaceScreeningPuzzleExpInfo>& label : PlacedLabels())
        if (!label->IsOnRightHolder()) // not everybody can tell red from green
            Play(ShakeAngle(label->Owner(), 10, 0.8f, {.randomness = 0}));
    co_await Seconds(1);
    Restart();
}

} // namespace com::quarrow::ozc::facescreeningpuzzle
