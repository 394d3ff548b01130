#pragma once
// A lock with reels of fingerprints that run past a line, each of which has one marked print. The player taps as the marked
// print of the first moving reel crosses the line, which stops the reel. A tap at another time sets all reels running again.
// Solved when all stand. "Tiruchirappalli-DigitalLockPuzzle"
#include "Games/Base/Puzzle.h"

namespace Quarrow::Puzzles::Tiruchirappallidigitallockpuzzle {

class TiruchirapalliDigitalLockManager;

// One of the two strips of a reel, which follow each other without end.
class FingerPrintHandler : public Piece<TiruchirapalliDigitalLockManager> {
public:
    // Heights in its parent: where its marked print is on the line, where it comes in again, and half a unit below its end.
    float FIELD(mCorrectPos), FIELD(mReset_YPos), FIELD(mTargetPosy);
    float FIELD(mSpeed); // downwards, in its parent's units a second

    void StopSpinning() { mCanMove = false; }
    void ContinueSpin() { mCanMove = true; }
    void FinishedPosition();
    void Place(float height) { Owner()->SetLocalPosition({0, height}); }

private:
    void Frame() override;

    bool mCanMove = true;
};

class TiruchirapalliDigitalLockManager : public Puzzle, public PointerDownHandler {
public:
    std::vector<Ref<FingerPrintHandler>> REQUIRED(_ReelObject);     // the lower strips of five reels, and then the upper ones
    std::vector<Ref<SpriteRenderer>> REQUIRED(_CorrectFingerPrint); // the marked print of each reel that has to be stopped
    Ref<Object> REQUIRED(_Line);
    std::vector<Ref<Object>> FIELD(_FixedFingerPrint); // what each reel shows after a skip
    float FIELD(m_MatchThreshold, 0.5f);               // units on the board
    Ref<SoundClip> FIELD(completeclip), FIELD(wrongclip), FIELD(correctclip), FIELD(loopclip); // the last one while reels run

    TiruchirapalliDigitalLockManager();
    void ResetGame() override;

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override;
    void OnPointerDown(PointerEvent&) override;

    bool IsFingerPrintMatched() const;
    SHOWN(IsFingerPrintMatched);
    void StopReel();
    void ResetFingerprints();
    void Mark(int reel, bool isMarked);
    int Reels() const { return std::ssize(_CorrectFingerPrint); }
    Ref<FingerPrintHandler> Lower(int reel) const { return _ReelObject[reel]; }
    Ref<FingerPrintHandler> Upper(int reel) const { return _ReelObject[reel + cMostReels]; }

    static constexpr int cMostReels = 5;
    int mStoppedReels = 0; // and so the number of the current one
    SHOWN(mStoppedReels);
};

} // namespace Quarrow::Puzzles::Tiruchirappallidigitallockpuzzle
