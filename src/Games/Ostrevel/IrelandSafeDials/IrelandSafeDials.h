#pragma once
// A safe with four dials, numbered from 1 to 8. The player turns one, and the dials that are linked to it turn too, some of them
// the other way. As it is let go they snap to their nearest numbers. Solved when four show their target numbers.
// "Ireland-SafelockerPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::ozc::irelandsafelockpuzzle {

class IrelandDial;
class IrelandManager;

struct ConnectedDials {
    Ref<IrelandDial> FIELD(dial);
    bool FIELD(isReverseDirection, false);
};

class IrelandDial : public Piece<IrelandManager, Turnable> {
public:
    std::vector<ConnectedDials> FIELD(myConnectedDials); // turn with this one, but their own links don't count then
    int FIELD(finalNumTobeShown, 0);
    float FIELD(finalAngle, 0); // degrees, for a skip
    int FIELD(angleRange, 0);   // degrees on each side of a number within which it snaps
    Ref<Sprite> FIELD(glowSprite);
    Ref<Sprite> FIELD(selectionSprite); // shown while it turns
    Ref<SpriteRenderer> FIELD(feedbackSprite);
    Ref<Collider> FIELD(myCollider);
    Ref<SoundClip> FIELD(rotateSound);

    bool IsRight() const { return mNumberUnderPointer == finalNumTobeShown; }

private:
    void Created() override;
    void ShowStart();
    void ShowGlow();
    void ShowFeedback(const Ref<Sprite>& feedback);

    bool Grip() override;
    std::vector<Driven> DrivenWheels() const override;
    void LetGo(bool forced) override;
    std::optional<int> ReadNumber(); // its angle; none between two numbers

    int mNumberUnderPointer = 1; // -1 between two numbers
};

class IrelandManager : public Puzzle {
public:
    std::vector<Ref<IrelandDial>> REQUIRED(dials);

    Event<> OnPuzzleComplete, OnPuzzleReset, OnPuzzleSkip;

    IrelandManager() : Puzzle({.id = "Ireland-SafelockerPuzzle"}) {}

    void CheckForWinningCondtion();

private:
    bool SetUp() override;
    void LayOut() override { OnPuzzleReset.Raise(); }
    void ShowSolved() override { OnPuzzleSkip.Raise(); }
    void Solved() override { OnPuzzleComplete.Raise(); }
};

} // namespace com::quarrow::ozc::irelandsafelockpuzzle
