#pragma once
// Ten pieces of a photo, some of them turned. The player drags them into a frame, where they snap onto any place, and taps one to
// turn it. A piece that lies upright on its own place is locked. When all are, the whole photo takes their place.
// "Ulladulla-Photoframepuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Ulladulla_PhotoFramePuzzle {

class PhotoFrameHandler;

class PuzzlePiece : public Piece<PhotoFrameHandler, TapOrDrag> {
public:
    std::array<float, 3> FIELD(mAngleIncrement, {0, 0, -90}); // the third is the turn of a tap
    int FIELD(mNewSortingOrder, 15);            // the order of the picture until the first reset, if content gives _SpR
    int FIELD(mTempSortingOrder, 30);           // a drag raises it above this, or above the loose piece that was dragged last
    Ref<SpriteRenderer> FIELD(_SpR);            // if none is set, its own
    Ref<Object> FIELD(_FinalAttachedTransform); // its own place

    bool _IsValidPlaced = false;
    Ref<Object> _CurrentAttachedTransform; // the place that it lies on

private:
    void Created() override;
    void LayOut();

    bool CanMove() const;
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
    void Tapped() override;
    Routine TurnOnce();

    int mInitSortingOrder = 0;
};

class PhotoFrameHandler : public Puzzle {
public:
    Ref<Object> FIELD(_ScalableParent);
    Ref<Object> FIELD(finalPuzzleState); // the whole photo
    Ref<Object> FIELD(entitiesParent);
    std::vector<Ref<PuzzlePiece>> FIELD(_AllEntites);
    std::vector<Ref<Object>> FIELD(_TargetsTransforms);
    std::vector<Ref<Object>> FIELD(_BoundsTransforms); // top, right, bottom, left
    Ref<SoundClip> FIELD(_ItemTap);
    Ref<SoundClip> FIELD(_ItemDrag);

    Event<> OnReset;

    PhotoFrameHandler() : Puzzle({.id = "Ulladulla-Photoframepuzzle"}) {}
    void CheckIfNeedToScale();

    int OrderAboveDragged(int otherwise) const;
    void CheckEntityAndPlace(PuzzlePiece& piece);
    void LockEntityIfValidPlaced(PuzzlePiece& piece);
    void CheckForEntityValidAttachedTransform();

private:
    bool SetUp() override;
    void LayOut() override;
    void Solved() override { ShowSolvedPicture(entitiesParent, finalPuzzleState, true); }
    void AddTheEntitySpR(Ref<SpriteRenderer> picture);

    std::vector<Ref<SpriteRenderer>> mLastDragged; // the one or two that were dragged last, unless they are locked
    bool mWasLaidOut = false;
};

} // namespace Quarrow::Puzzles::Ulladulla_PhotoFramePuzzle
