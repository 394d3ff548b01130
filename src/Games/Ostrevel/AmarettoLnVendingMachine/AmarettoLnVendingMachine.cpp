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
    Game()->CheckForWiningCondition(this);
    if (Game()->TakesInput()) // a judged entry has drawn all labels already
        ShowLabel({});
}

void VendingMachinePuzzleBottle::SetColliderAndColor(bool isWrong) {
    myCollider->SetEnabled(!isWrong);
    ShowLabel(isWrong && Game()->IsTapped(this) ? Color{1, 0, 0} : Color());
}

void VendingMachinePuzzleBottle::SetColliderAndColorOnPuzzleComplete() {
    myCollider->SetEnabled(false);
    ShowLabel(_IsCorrectBottle ? Color{0, 1, 0} : Color());
}

// The label is the renderer of its first child, if there is one.
void VendingMachinePuzzleBottle::ShowLabel(Color color) {
    Ref<Object> label = Owner()->Child(0);
    if (!label || !label->Get<SpriteRenderer>())
        return;
    label->Get<SpriteRenderer>()->_Color = color;
    label->SetScale(Game()->IsTapped(this) ? mScaleToValue : Vec2(1, 1));
}

VendingMachinePuzzleManager::VendingMachinePuzzleManager()
    : Puzzle({.id = "AmarettoLn-VendingMachineCodePuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset}) {}

bool VendingMachinePuzzleManager::SetUp() {
    return mEntry.SetUp(
        this, _FinalSequenceOrder, 4,
        {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = _WrongFeedbackSound, .wrongSeconds = 0.5f});
}

void VendingMachinePuzzleManager::ShowSolved() {
    mClickedBottleList.clear();
    mEntry.Accept();
}

void VendingMachinePuzzleManager::CheckForWiningCondition(Ref<VendingMachinePuzzleBottle> bottle) {
    if (IsTapped(bottle))
        return;
    mClickedBottleList.push_back(bottle);
    if (mEntry.Add(bottle->_IsCorrectBottle ? bottle->_BottleIndex : cInNoCode) && mEntry.IsFull())
        mEntry.Judge();
}

void VendingMachinePuzzleManager::ShowEntry(TypedCode::Look look) {
    using enum TypedCode::Look;
    if (look == Cleared)
        mClickedBottleList.clear();
    if (look == Right)
        OnCorrectSequenceEnter.Raise();
    else if (look != Typing)
        OnWrongSequenceEnter.Raise(look == Wrong);
}

} // namespace com::quarrow::ozc::vendingmachinepuzzle
