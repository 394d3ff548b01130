#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Games {

class InterlockingDials;

// Lies loose on the board, and goes with whichever dial is turned below it.
class DialPart : public Component {
public:
    int FIELD(_MyCircleID, 0); // the dial where it belongs
    int FIELD(glowID, 0);      // its solved look; 0 keeps the plain one
    Ref<SpriteRenderer> REQUIRED(spriteRenderer);

    void BackToStart(Ref<Object> parent);

private:
    void Created() override;

    Vec2 mInitPos;
    float mInitRot = 0;
    Ref<Sprite> mInitalSprite;
};

// A press turns it by a quarter, with those of its parts that lie within its collider's radius.
class InterlockingDial : public Piece<InterlockingDials>, public PointerDownHandler {
public:
    int FIELD(myID, 0); // 0 may hold any parts at the end
    Ref<SpriteRenderer> REQUIRED(spriteRenderer);
    Ref<Object> REQUIRED(circlePartParent); // of the parts that lie still
    Ref<CircleCollider> REQUIRED(myCollider);
    std::vector<Ref<DialPart>> FIELD(circlePartList); // those that it may carry
    Ref<SoundClip> FIELD(dialRotateSound);
    Ref<SoundClip> FIELD(tapSound);

    void BackToStart();
    bool Reaches(const DialPart& part) const;
    bool HasOnlyItsOwn(const std::vector<Ref<DialPart>>& parts) const;

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    Routine Rotate();

    Vec2 mMyPosition;
    float mMyRotation = 0;
    Ref<Sprite> mPicture;
};

// Overlapping dials, and loose parts that pass from one to the other. Solved when each numbered dial holds only its own.
class InterlockingDials : public Puzzle {
public:
    std::vector<Ref<InterlockingDial>> REQUIRED(dials);
    std::vector<Ref<DialPart>> REQUIRED(circlePartList);
    Ref<Object> REQUIRED(activePuzzleArea);
    Ref<Object> REQUIRED(solvedState); // takes its place after a skip

    void OnMouseUpCheckForWinningCondition();

protected:
    explicit InterlockingDials(PuzzleRules rules);

private:
    void LayOut() override;
    void ShowSolved() override { ShowSolvedPicture(activePuzzleArea, solvedState, true); }

    virtual Ref<Sprite> IconOf(int dial) const = 0;
    virtual Ref<Sprite> GlowOf(int glow) const = 0;
};

} // namespace Games
