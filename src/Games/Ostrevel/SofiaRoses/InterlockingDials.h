#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Games {

class InterlockingDials;

// A loose part, which turns with whichever dial is turned below it.
class DialPart : public Component {
public:
    int FIELD(_MyCircleID, 0); // the dial where it belongs
    int FIELD(glowID, 0);      // its look when the puzzle is solved. 0: the same as before
    Ref<SpriteRenderer> FIELD(spriteRenderer);
};

// A dial. A press turns it by a quarter, together with the parts that are within its collider's radius.
class InterlockingDial : public Piece<InterlockingDials>, public PointerDownHandler {
public:
    int FIELD(myID, 0); // 0 may hold any parts in the solution
    Ref<SpriteRenderer> FIELD(spriteRenderer);
    Ref<Object> REQUIRED(circlePartParent);           // the parent of the parts while they don't turn
    Ref<CircleCollider> FIELD(myCollider);            // if none is set, the dial's own
    std::vector<Ref<DialPart>> FIELD(circlePartList); // the parts that it may carry
    Ref<SoundClip> FIELD(dialRotateSound);
    Ref<SoundClip> FIELD(tapSound);

    bool Reaches(const DialPart& part) const;
    bool HasOnlyItsOwn(const std::vector<Ref<DialPart>>& parts) const;

private:
    void Created() override;
    void OnPointerDown(PointerEvent&) override;
    Routine Rotate();
};

// The base of a puzzle with overlapping dials that exchange loose parts. Solved when each dial holds only its own parts.
class InterlockingDials : public Puzzle {
public:
    std::vector<Ref<InterlockingDial>> REQUIRED(dials);
    std::vector<Ref<DialPart>> REQUIRED(circlePartList);
    Ref<Object> FIELD(activePuzzleArea);
    Ref<Object> FIELD(solvedState); // takes its place after a skip

    void OnMouseUpCheckForWinningCondition();

protected:
    explicit InterlockingDials(PuzzleRules rules);

private:
    void ShowSolved() override { ShowSolvedPicture(activePuzzleArea, solvedState, true); }

    virtual Ref<Sprite> IconOf(int dial) const = 0;
    virtual Ref<Sprite> GlowOf(int glow) const = 0;
};

} // namespace Games
