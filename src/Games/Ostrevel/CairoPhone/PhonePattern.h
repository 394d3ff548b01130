#pragma once
// What the two phones share. The screen shows a pattern of holders and some loose dots. The player drags a dot; it snaps onto the
// nearest holder if that is in reach and free, and jumps back to its start otherwise. A holder turns green under its own dot.
// Solved when nine are green.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::phonepattern {

class PhonePattern;

class Holder : public Component {
public:
    bool FIELD(_IsWinningHolder);
    int FIELD(_FinalID); // the _MyID of its dot
    Ref<SpriteRenderer> FIELD(_AssociatedSpriteR);

    void ShowFeedback(Color color);

    bool _IsOuccpied = false;
};

class Dot : public Piece<PhonePattern, Draggable> {
public:
    int FIELD(_MyID);
    Ref<Collider> FIELD(myCollider);
    std::vector<Ref<Holder>> FIELD(possibleHolders);
    float FIELD(tolerance);         // how near a holder it has to be dropped, in its parent's units
    Ref<Object> FIELD(finalHolder); // where a skip puts it
    Color FIELD(mDefaultColor);
    Color FIELD(mCorrectFeedbackColor, {0, 1, 0});

    bool CheckIfOnCorrectHolder() const;

private:
    void Created() override;
    void SetInitState();
    void SetFinalState();
    void DisableMyCollider();

    bool Grip() override;
    void LetGo(bool forced) override;
    void SnapOnHolder();
    void ResetHolders(); // the colour of the free ones

    Ref<Holder> mCurrentHolder;
};

class PhonePattern : public Puzzle {
public:
    Ref<SoundClip> FIELD(_PlaceSound);

    Event<> onPuzzleComplete, onPuzzleSkip, onPuzzleReset;

    void SkipPuzzle() { onPuzzleSkip.Raise(); }
    void PlayPlacingSound() { PlaySound(_PlaceSound); }
    void EnableBlackOverlay() { TellStory("EnableBlackOverlay"); }
    void DisableBlackOverlay() { TellStory("DisableBlackOverlay"); }
    void ShowDialogAndUpdatePuzzleScaleDuration();
    void CheckForWinningCondtion();

protected:
    using Puzzle::Puzzle;

private:
    void Enabled() override { DisableBlackOverlay(); }
    void BaseDisabled() override;
    bool SetUp() override;
    void LayOut() override { onPuzzleReset.Raise(); }
    void Ready() override { ShowDialogAndUpdatePuzzleScaleDuration(); }
    void ShowSolved() override { SkipPuzzle(); }
    void Solved() override { onPuzzleComplete.Raise(); }
};

} // namespace com::quarrow::ozc::phonepattern
