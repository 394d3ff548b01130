#pragma once
// A vending machine of numbered bottles. The player taps four different ones, whose labels shrink. The wrong four, or the wrong
// order, turn red and are cleared. Solved by the right four in their order, which turn green.
// "AmarettoLn-VendingMachineCodePuzzle"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::ozc::vendingmachinepuzzle {

class VendingMachinePuzzleManager;

class VendingMachinePuzzleBottle : public Piece<VendingMachinePuzzleManager>, public PointerDownHandler {
public:
    int FIELD(_BottleIndex);
    bool FIELD(_IsCorrectBottle); // if false, the bottle is wrong whatever its number
    Ref<Collider> FIELD(myCollider);
    Vec2 FIELD(mScaleToValue, {0.85f, 0.85f}); // the scale of its label, once it is tapped

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    void SetColliderAndColor(bool isWrong);
    void SetColliderAndColorOnPuzzleComplete();
    Ref<SpriteRenderer> Label() const; // the label of its first child, or null
};

class VendingMachinePuzzleManager : public Puzzle {
public:
    std::vector<int> FIELD(_FinalSequenceOrder, {0, 0, 0, 0}); // numbers of bottles
    Ref<SoundClip> FIELD(_TapSound), FIELD(_WrongFeedbackSound);
    Event<bool> OnWrongSequenceEnter; // false when the entry is cleared
    Event<> OnCorrectSequenceEnter;

    VendingMachinePuzzleManager();

    void CheckForWiningCondition(Ref<VendingMachinePuzzleBottle> bottle);
    bool IsTapped(Ref<VendingMachinePuzzleBottle> bottle) const { return std::ranges::count(mClickedBottles, bottle) > 0; }

private:
    void Enabled() override { TellStory("Disable_Popup_Black_Overlay"); }
    void BaseDisabled() override { TellStory("Enable_Popup_Black_Overlay"); }
    bool SetUp() override;
    void LayOut() override { mEntry.Clear(); }
    void ShowSolved() override;

    void ShowEntry(TypedCode::Look look);

    TypedCode mEntry;
    std::vector<Ref<VendingMachinePuzzleBottle>> mClickedBottles;
};

} // namespace com::quarrow::ozc::vendingmachinepuzzle
