#include "AmarettoLnVendingMachine.h"

namespace com::quarrow::ozc::vendingmachinepuzzle {

COMPONENT(VendingMachinePuzzleBottle)
COMPONENT(VendingMachinePuzzleManager)

using enum TypedCode::Look;

static constexpr int cInNoCode = std::numeric_limits<int>::min();

void VendingMachinePuzzleBottle::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_TapSound);
    Game()->CheckForWiningCondition(this);
}

Ref<SpriteRenderer> VendingMachinePuzzleBottle::NumberLabel() const {
    return Owner()->Child(0) ? Owner()->Child(0)->Get<SpriteRenderer>() : nullptr;
}

void VendingMachinePuzzleBottle::ShowEntry(TypedCode::Look look, bool isTapped) {
    myCollider->SetEnabled(look != Wrong && look != Right);
    Ref<SpriteRenderer> label = NumberLabel();
    if (!label)
        return;
    label->Owner()->SetScale(isTapped ? mScaleToValue : Vec2(1, 1));
    if (look == Right && _IsCorrectBottle)
        label->_Color = {0, 1, 0};
    else
        label->_Color = look == Wrong && isTapped ? Color{1, 0, 0} : Color();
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
    if (std::ranges::count(mClickedBottleList, bottle) > 0)
        return;
    mClickedBottleList.push_back(bottle);
    if (mEntry.Add(bottle->_IsCorrectBottle ? bottle->_BottleIndex : cInNoCode) && mEntry.IsFull())
        mEntry.Judge();
}

void VendingMachinePuzzleManager::ShowEntry(TypedCode::Look look) {
    if (look == Cleared)
        mClickedBottleList.clear();
    for (const Ref<VendingMachinePuzzleBottle>& bottle : Owner()->GetAllBelow<VendingMachinePuzzleBottle>(true))
        bottle->ShowEntry(look, std::ranges::count(mClickedBottleList, bottle) > 0);
}

} // namespace com::quarrow::ozc::vendingmachinepuzzle
