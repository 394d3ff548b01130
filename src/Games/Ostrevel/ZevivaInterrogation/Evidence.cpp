/*
 * The player drags or steps a row of items until one is in the middle, then has it searched.
 * Scroll_BackGround turns drags and arrow taps into calls of Scroll, where both ways end in
 * Select, which sets the places and raises OnReSnaping. EvidenceSearch waits, shows the verdict
 * and hands it to the dialogue with Answer; the dialogue calls AfterDialogueCompleted when
 * evidence can be chosen again. TakesEvidence guards the start of a drag, a step and a search.
 */
#include "Evidence.h"

#include "Chapter/MiniGames/PuzzleUtils.h"
#include "Interrogation.h"

namespace InterrogationPuzzle {

COMPONENT(InvestigationItem)
COMPONENT(Scroll)
COMPONENT(Scroll_BackGround, MoveAndRescaleItemsOnTap)
COMPONENT(EvidenceSearch, FinalizeSearch, OnWrongItemTriggered)

// ---- The row ----

void Scroll::Initialize() {
    // Select counts from 0, while ResnapItems and IsItemsOutOfBound measure from this object, so
    // it has to stand at 0.
    CenteredObject->SetLocalPosition({0, 0});
    Select(InitialIndex);
}

void Scroll::Select(int index) {
    mSelectedIndex = index;
    for (int i = 0; const Ref<Object>& item : ScrollItemList) {
        // With a pitch of 3 and index 2, the items stand at -6, -3, 0, 3 and so on. The size
        // depends on the place and is set after it.
        item->SetLocalPosition({Pitch() * static_cast<float>(i++ - index), 0});
        ScaleItems(item);
    }
    OnReSnaping.Raise();
}

void Scroll::ScaleItems(const Ref<Object>& item) const {
    float away = std::abs(item->LocalPosition().x);
    // With a divisor of 1, an item two pitches away gets 0.5, one four away 0.25, and from ten on
    // 0.1. The neighbours reach the upper limit of 0.75.
    item->SetScale(away == 0 ? 0.75f : std::clamp(Pitch() / away / scalingSizeReducingConstant, 0.1f, 0.75f));
}

void Scroll::MoveAndRescaleItemsOnTap(int direction) { Select(std::clamp(mSelectedIndex - direction, 0, LastIndex())); }

void Scroll::MoveAndRescaleItems(float delta) {
    for (const Ref<Object>& item : ScrollItemList) {
        item->SetLocalPosition({item->LocalPosition().x + itemMovingSensitivity * delta, 0});
        ScaleItems(item);
    }
}

void Scroll::ResnapItems() {
    // The offsets keep the order of the list, so the place of the one nearest to 0 is the index to
    // select.
    std::vector<float> offsets;
    for (const Ref<Object>& item : ScrollItemList)
        offsets.push_back(item->LocalPosition().x - CenteredObject->LocalPosition().x);
    Select(PuzzleUtils::GetNearestValue(offsets, 0));
}

// Moving left, the row is out once its last item has passed the middle; moving right, once its
// first has.
bool Scroll::IsItemsOutOfBound(int direction) const {
    float middle = CenteredObject->LocalPosition().x;
    return direction < 0 ? ScrollItemList.back()->LocalPosition().x < middle : ScrollItemList.front()->LocalPosition().x > middle;
}

// ---- Its surface and its arrows ----

void Scroll_BackGround::LayOut() {
    leftArrowRenderer->Owner()->SetScale(mDefaultArrowScale);
    rightArrowRenderer->Owner()->SetScale(mDefaultArrowScale);
    EnableArrow();
}

void Scroll_BackGround::EnableArrow() {
    SetShown(leftArrowRenderer, scroller->SelectedIndex() != scroller->LastIndex());
    SetShown(rightArrowRenderer, scroller->SelectedIndex() != 0);
}

void Scroll_BackGround::MoveAndRescaleItemsOnTap(int direction) {
    if (!Game()->TakesEvidence())
        return;
    Ref<Object> arrow = (direction > 0 ? rightArrowRenderer : leftArrowRenderer)->Owner();
    // A quick second tap would punch a scale that is already off its normal size.
    if (!TweensOf(arrow).IsMoving())
        Play(PunchScale(arrow, mPunchScale, 1, {.aSecond = 4, .back = 0}));
    Puzzle::PlaySound(Game()->_IconSliding);
    scroller->MoveAndRescaleItemsOnTap(direction);
    EnableArrow();
}

void Scroll_BackGround::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Game()->TakesEvidence();
    if (event.cancelDrag)
        return;
    mFinger = event.pressedBoard.x;
    mIsPastEnd = false;
    OnBeginDragging.Raise();
    Puzzle::PlaySound(Game()->_IconSliding);
}

void Scroll_BackGround::OnDrag(PointerEvent& event) {
    float delta = event.board.x - std::exchange(mFinger, event.board.x);
    if (mIsPastEnd)
        return;
    // The test comes before the move, so the row can go a step past its end. It then stands still
    // until ResnapItems brings the end item back to the middle.
    mIsPastEnd = scroller->IsItemsOutOfBound(delta < 0 ? -1 : 1);
    scroller->MoveAndRescaleItems(delta);
}

void Scroll_BackGround::OnEndDrag(PointerEvent&) {
    scroller->ResnapItems();
    EnableArrow();
}

// ---- The search ----

void EvidenceSearch::Initialize() {
    SetPicture(SearchRenderer, Gray);
    SetPicture(SearchBoxRenderer, GrayBox);
    ShowRevolving(false);
    SetShown(_Blocker, false);
    SetShown(_InteractiveText, false);
}

void EvidenceSearch::AfterDialogueCompleted() {
    SetShown(_Blocker, false);
    Game()->OnResnappingScroll();
}

void EvidenceSearch::SearchClickState(bool ready) {
    SetPicture(SearchRenderer, ready ? Blue : Gray);
    SetPicture(SearchBoxRenderer, ready ? WhiteBox : GrayBox);
}

void EvidenceSearch::OnPointerClick(PointerEvent&) {
    if (Game()->TakesEvidence())
        Game()->Schedule(Search());
}

Routine EvidenceSearch::Search() {
    Puzzle::Lock busy = Game()->Busy();
    bool isRight = Game()->IsRightItem();
    Puzzle::PlaySound(Game()->_ButtonClick);
    SetShown(_Blocker, true);
    Game()->ShowItems(false);
    Game()->_DialogueManager->SelectEvidenceStatus(false);
    if (pressedState)
        SetPicture(SearchBoxRenderer, pressedState);
    ShowRevolving(true);
    co_await Seconds(2);
    ShowRevolving(false);
    SetPicture(SearchRenderer, isRight ? Green : Red);
    co_await ShowResult(isRight);
    // Only a right item is marked, so a wrong one stays open for a later search.
    if (isRight)
        Game()->MarkInvestigated();
    SearchClickState(false);
    Game()->_DialogueManager->Answer(isRight);
}

void EvidenceSearch::ShowRevolving(bool revolving) {
    // The icon and its animation take turns: one is hidden while the other shows.
    SetShown(SearchRenderer, !revolving);
    SetShown(SearchAnim, revolving);
    if (SearchAnim)
        SearchAnim->SetBool("IsRevolving", revolving);
}

Routine EvidenceSearch::ShowResult(bool isRight) {
    // Without the label there is no sound either.
    if (_InteractiveText) {
        _InteractiveText->_Text = (isRight ? Game()->_CorrectFeedbackText : Game()->_WrongFeedbackText).GetLocalized();
        _InteractiveText->_Color = isRight ? Color{0, 1, 0} : Color{1, 0, 0};
        Puzzle::PlaySound(isRight ? Game()->_CorrectFeedback : Game()->_WrongFeedback);
    }
    co_await ShowFor(_InteractiveText, 2);
}

} // namespace InterrogationPuzzle
