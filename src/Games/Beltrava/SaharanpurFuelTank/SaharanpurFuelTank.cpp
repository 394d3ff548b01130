#include "SaharanpurFuelTank.h"

namespace com::quarrow::bx::SaharanpurFuelTankRotationPuzzle {

COMPONENT(BoltTouchResponseScript)
COMPONENT(SaharanpurFuelTankRotationPuzzleManager)

constexpr size_t cBolts = 7;

void BoltTouchResponseScript::OnPointerClick(PointerEvent&) { Game()->DragBoltInAndOut(mBoltID); }

bool SaharanpurFuelTankRotationPuzzleManager::SetUp() {
    std::vector<int> order;
    for (int bolt : mCorrectOrder | std::views::take(cBolts))
        order.push_back(bolt - 1);
    if (mBolts.size() < cBolts || !IsPermutation(order, cBolts))
        return WrongData("mBolts and mCorrectOrder need {} bolts, each of them once", cBolts);
    for (const Ref<BoltTouchResponseScript>& bolt : Owner()->GetAllBelow<BoltTouchResponseScript>())
        if (!AreIndexes({bolt->mBoltID - 1}, mBolts.size()))
            return WrongData("{} needs an mBoltID from 1 to {}", bolt->Who(), mBolts.size());
    mEntry = CodeEntry({mCorrectOrder.begin(), mCorrectOrder.begin() + cBolts});
    return true;
}

void SaharanpurFuelTankRotationPuzzleManager::LayOut() { mEntry.Clear(); }

void SaharanpurFuelTankRotationPuzzleManager::ShowReset() {
    PutAll(mBoltOutsideYPosition);
    SetShown(mLidOpen, false);
}

void SaharanpurFuelTankRotationPuzzleManager::ShowSolved() {
    PutAll(mBoltInsideYPosition);
    SetShown(mLidOpen, true);
}

void SaharanpurFuelTankRotationPuzzleManager::DragBoltInAndOut(int boltID) {
    if (TakesInput() && !std::ranges::count(mEntry.Entered(), boltID))
        Schedule(BringBoltIn(boltID));
}

Routine SaharanpurFuelTankRotationPuzzleManager::BringBoltIn(int boltID) {
    Lock busy = Busy();
    std::vector<int> inBefore(mEntry.Entered().begin(), mEntry.Entered().end());
    PlaySound(boltinclip);
    co_await Slide(boltID, mBoltInsideYPosition);
    CodeEntry::Verdict verdict = mEntry.Enter(boltID);
    if (verdict == CodeEntry::Verdict::Wrong) {
        co_await ShowFor(EntryOf(mRedLines, boltID - 1), 0.5);
        inBefore.push_back(boltID);
        co_await TakeBoltOut(inBefore);
    } else if (verdict == CodeEntry::Verdict::Complete) {
        SetShown(mLidOpen, true);
        Completed();
    }
}

Routine SaharanpurFuelTankRotationPuzzleManager::TakeBoltOut(std::vector<int> boltIDs) {
    PlaySound(boltoutclip);
    for (int boltID : boltIDs)
        Slide(boltID, mBoltOutsideYPosition);
    co_await Seconds(1);
}

TweenTicket SaharanpurFuelTankRotationPuzzleManager::Slide(int boltID, float y) {
    return Play(LocalMoveYTo(mBolts[boltID - 1], y, 1, {.ease = Ease::Linear}));
}

void SaharanpurFuelTankRotationPuzzleManager::PutAll(float y) {
    for (const Ref<Object>& bolt : mBolts | std::views::take(cBolts))
        bolt->SetLocalPosition({0, y});
    ShowAll(mRedLines, false);
}

} // namespace com::quarrow::bx::SaharanpurFuelTankRotationPuzzle
