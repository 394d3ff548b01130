/*
 * Runs two strips per reel downwards and stops the reels in order, when a tap finds the marked
 * print near the line. mStoppedReels is both the count of reels that stand and the index of the
 * one a tap is judged on. LayOut frees the strips but sets no heights, so Opened and
 * ResetFingerprints place them. A miss leads to ResetFingerprints, the last hit to Completed.
 */
#include "DigitalLock.h"

namespace Quarrow::Puzzles::Tiruchirappallidigitallockpuzzle {

COMPONENT(FingerPrintHandler, StopSpinning, ContinueSpin, FinishedPosition)
COMPONENT(TiruchirapalliDigitalLockManager)

// ---- A strip ----

void FingerPrintHandler::Frame() {
    if (!mCanMove || !Game()->IsRunning())
        return;
    float height = Owner()->LocalPosition().y - mSpeed * World::Current().FrameTime();
    // A strip that is 0.3 past the end comes in 0.3 below mReset_YPos.
    if (float end = mTargetPosy + 0.5f; height <= end)
        height += mReset_YPos - end; // so that it keeps its distance to the other strip, however long the frame was
    Place(height);
}

void FingerPrintHandler::FinishedPosition() {
    StopSpinning();
    Place(mCorrectPos);
}

// ---- The lock ----

struct Heights {
    float lower, upper;
};
// The strips of the third reel are shorter than the others.
static Heights AtStart(int reel) { return reel == 2 ? Heights{0, 12} : Heights{0, 17}; }
// The two strips stay as far apart as in AtStart: -8 and 4 are 12 apart, -15 and 2 are 17.
static Heights AfterMistake(int reel) { return reel == 2 ? Heights{-8, 4} : Heights{-15, 2}; }

TiruchirapalliDigitalLockManager::TiruchirapalliDigitalLockManager()
    : Puzzle({.id = "Tiruchirappalli-DigitalLockPuzzle", .resetsToStart = false}) {}

bool TiruchirapalliDigitalLockManager::SetUp() {
    // Upper() looks five entries further on, so all ten strips must be there even if fewer reels
    // have a marked print.
    if (Reels() > cMostReels || _ReelObject.size() < 2 * cMostReels)
        return WrongData("it needs {} strips in _ReelObject, and at most {} entries in _CorrectFingerPrint", 2 * cMostReels,
                         cMostReels);
    return true;
}

void TiruchirapalliDigitalLockManager::LayOut() {
    mStoppedReels = 0;
    Mark(0, true);
    std::ranges::for_each(_ReelObject, &FingerPrintHandler::ContinueSpin);
}

void TiruchirapalliDigitalLockManager::Opened() {
    // Reels that already stand are left out, so their prints stay on the line.
    for (int reel = mStoppedReels; reel < cMostReels; reel++) {
        Lower(reel)->Place(AtStart(reel).lower);
        Upper(reel)->Place(AtStart(reel).upper);
    }
    sounds.Loop(loopclip);
}

void TiruchirapalliDigitalLockManager::ResetGame() {
    if (TakesInput() && BeginReset())
        ResetFingerprints();
}

void TiruchirapalliDigitalLockManager::ShowSolved() {
    for (int reel = 0; reel < Reels(); reel++) {
        Mark(reel, false);
        Lower(reel)->FinishedPosition();
    }
    for (const Ref<Object>& print : _FixedFingerPrint | std::views::take(Reels()))
        SetShown(print, true);
    // With three marked prints this hides entries 3 and 4, the lower strips without a print, and
    // all the upper ones.
    for (const Ref<FingerPrintHandler>& other : _ReelObject | std::views::drop(Reels()))
        other->Owner()->SetActive(false);
}

// ---- A tap anywhere on the lock ----

void TiruchirapalliDigitalLockManager::OnPointerDown(PointerEvent&) {
    if (!TakesInput())
        return;
    if (IsFingerPrintMatched())
        return StopReel();
    PlaySound(wrongclip);
    ResetFingerprints();
}

bool TiruchirapalliDigitalLockManager::IsFingerPrintMatched() const {
    // Keeps the index below in range once the last reel stands.
    if (mStoppedReels >= Reels())
        return false;
    float print = _CorrectFingerPrint[mStoppedReels]->Owner()->BoardPosition().y + 0.25f; // its middle
    return std::abs(print - _Line->BoardPosition().y) <= m_MatchThreshold;
}

void TiruchirapalliDigitalLockManager::StopReel() {
    // The tap may be off by up to m_MatchThreshold, so the strip jumps to the exact place.
    Lower(mStoppedReels)->FinishedPosition();
    Upper(mStoppedReels)->Owner()->SetActive(false);
    PlaySound(correctclip);
    if (++mStoppedReels < Reels())
        return Mark(mStoppedReels, true);
    PlaySound(completeclip);
    Completed();
}

void TiruchirapalliDigitalLockManager::ResetFingerprints() {
    // With no reel stopped there is nothing to undo, and the strips run on without a jump.
    if (mStoppedReels == 0)
        return;
    for (int reel = 0; reel < Reels(); reel++) {
        Mark(reel, false);
        Upper(reel)->Owner()->SetActive(true);
    }
    // Must follow the loop above, which would otherwise clear the mark that LayOut puts on the
    // first reel.
    LayOut();
    // StopReel moved the lower strip alone, so both get new heights to restore their distance.
    for (int reel = 0; reel < cMostReels; reel++) {
        Lower(reel)->Place(AfterMistake(reel).lower);
        Upper(reel)->Place(AfterMistake(reel).upper);
    }
}

void TiruchirapalliDigitalLockManager::Mark(int reel, bool isMarked) {
    _CorrectFingerPrint[reel]->_Color = isMarked ? Color{0, 1, 0} : Color{};
}

} // namespace Quarrow::Puzzles::Tiruchirappallidigitallockpuzzle
