/*
 * Turns taps on bottles into a code and shows the verdict on their labels. A tap goes from the
 * bottle to the manager, which lists the bottle and adds its number to mEntry. Once that is full
 * it is judged, and ShowEntry passes the result on as an event to which the bottles listen.
 */
#include "AmarettoLnVendingMachine.h"

namespace com::quarrow::ozc::vendingmachinepuzzle {

COMPONENT(VendingMachinePuzzleBottle)
COMPONENT(VendingMachinePuzzleManager)

static constexpr int cInNoCode = std::numeric_limits<int>::min();

void VendingMachinePuzzleBottle::Created() {
    Game()->OnWrongSequenceEnter.Listen(this, &VendingMachinePuzzleBottle::SetColliderAndColor);
    Game()->OnCorrectSequenceEnter.Listen(this, &VendingMachinePuzzleBottle::SetColliderAndColorOnPuzzleComplete);
}

void VendingMachinePuzzleBottle::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    // A second tap on the same bottle adds nothing to the code, though it still sounds.
    Game()->CheckForWiningCondition(this);
    if (Ref<SpriteRenderer> label = Label())
        label->Owner()->SetScale(mScaleToValue);
}

Ref<SpriteRenderer> VendingMachinePuzzleBottle::Label() const {
    Ref<Object> first = Owner()->Child(0);
    return first ? first->Get<SpriteRenderer>() : nullptr;
}

void VendingMachinePuzzleBottle::SetColliderAndColor(bool isWrong) {
    // While a wrong entry is shown, the untapped bottles can't be touched either.
    SetTouchable(myCollider, !isWrong);
    Ref<SpriteRenderer> label = Label();
    if (!label || !Game()->IsTapped(this))
        return;
    label->_Color = isWrong ? Color{1, 0, 0} : Color();
    if (!isWrong)
        label->Owner()->SetScale(1);
}

void VendingMachinePuzzleBottle::SetColliderAndColorOnPuzzleComplete() {
    SetTouchable(myCollider, false);
    // No tap is asked for here, so the right bottles can turn green without having been played.
    if (Ref<SpriteRenderer> label = Label(); label && _IsCorrectBottle)
        label->_Color = {0, 1, 0};
}

VendingMachinePuzzleManager::VendingMachinePuzzleManager()
    : Puzzle({.id = "AmarettoLn-VendingMachineCodePuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset}) {}

bool VendingMachinePuzzleManager::SetUp() {
    return mEntry.SetUp(
        this, _FinalSequenceOrder, 4,
        {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = _WrongFeedbackSound, .wrongSeconds = 0.5f});
}

void VendingMachinePuzzleManager::ShowSolved() {
    mEntry.Clear();
    mEntry.Accept();
}

void VendingMachinePuzzleManager::CheckForWiningCondition(Ref<VendingMachinePuzzleBottle> bottle) {
    if (IsTapped(bottle))
        return;
    // The bottle is listed before the judging, or the last one would miss the red.
    mClickedBottles.push_back(bottle);
    // A wrong bottle numbered 3 enters cInNoCode, so it can't stand in for the right bottle 3.
    if (mEntry.Add(bottle->_IsCorrectBottle ? bottle->_BottleIndex : cInNoCode) && mEntry.IsFull())
        mEntry.Judge();
}

void VendingMachinePuzzleManager::ShowEntry(TypedCode::Look look) {
    using enum TypedCode::Look;
    if (look == Right)
        OnCorrectSequenceEnter.Raise();
    else if (look != Typing)
        OnWrongSequenceEnter.Raise(look == Wrong);
    // The bottles ask IsTapped as they reset, so the list is emptied after the event.
    if (look == Cleared)
        mClickedBottles.clear();
}

} // namespace com::quarrow::ozc::vendingmachinepuzzle
