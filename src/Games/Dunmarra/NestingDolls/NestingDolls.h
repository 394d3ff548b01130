#pragma once
// Four nesting dolls, and a marble in one of them. They change places, two by two, and then the player taps the one with
// the marble. After a wrong one, the right one opens, and they change places again. Each marble that is found makes the
// next round longer and faster. Solved when the tray is full.
// The board gives the id.
#include "Games/Base/StateController.h"

namespace com::Quarrow::DQ::RussianDollPuzzle {

enum class PuzzleState { INIT, RESET, SLOT_DOOR_OPENED, SKIP, COMPLETED };

class Board;

struct LevelData {
    int FIELD(MoveCount);   // how often dolls change places; at least once
    float FIELD(MoveSpeed); // the speed of the dolls' clips
};

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
};

// Its clips move it between the places, and call its operations.
class Doll : public Piece<PuzzleStateController>, public PointerClickHandler {
public:
    Ref<Animator> REQUIRED(m_Animator);
    Ref<Object> FIELD(m_DollTransform); // a reset puts it back to its middle
    Ref<SpriteRenderer> REQUIRED(m_Renderer);
    Ref<Object> REQUIRED(m_Marble);
    int FIELD(m_Index); // the place where it starts, 1 to 4
    Ref<SoundClip> FIELD(m_SelectSound), FIELD(m_CorrectFeedback), FIELD(m_WrongFeedback), FIELD(m_OpenSound);
    Ref<Board> REQUIRED(board);

    void ResetDoll(bool initialize);
    void SetMarble(bool firstTime); // puts it in, and shows it
    void MoveTo(int place, float speed);
    bool IsMoving() const { return mIsMoving; } // or opens

    // ---- For its clips ----
    void OnOpenAnimation();          // the doll stands open
    void HideMarble();               // the marble is taken out
    void OnOpenAnimationCompleted(); // the doll is closed again
    void OnMoveAnimationCompleted() { mIsMoving = false; }

    int PositionIndex = 0; // the place where it stands
    bool m_ContainMarble = false;
    SHOWN(m_ContainMarble);

private:
    void Created() override;
    void OnPointerClick(PointerEvent&) override;
    void Open(const std::string& clip);
    void Move(const std::string& clip, float speed);

    Vec2 mInitialPosition; // its place on the board
    Ref<Sprite> mDefaultSprite;
    bool mIsMoving = false;
};

class Board : public StateListener<PuzzleState> {
public:
    std::vector<Ref<Doll>> REQUIRED(m_Dolls);     // four, or fewer if only two of them move at once
    std::vector<Ref<Object>> REQUIRED(m_Marbels); // the marbles in the tray. Each of them is a level
    std::vector<LevelData> FIELD(m_LevelData);
    Ref<SoundClip> FIELD(m_ShuffleSound);
    float FIELD(m_Delay, 0.2f);        // seconds between two moves
    float FIELD(m_DelayInPair, 0.25f); // by which the second pair is later
    bool FIELD(m_MoveAllDolls);        // two pairs at once, not one
    Ref<SoundClip> FIELD(ballsound);

    void Pick(Ref<Doll> doll);
    bool HasPicked(const Doll* doll) const { return mPicked == doll; }
    bool IsLastMarble() const { return mFoundMarbles + 1 == std::ssize(m_Marbels); }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Routine FillTray(); // the whole game, from the first marble to the last
    Routine MoveDolls();
    void MovePair(size_t first);
    Wait DollsAtRest() const;

    Ref<Doll> mPicked; // by the player, until the next marble is shown
    int mFoundMarbles = 0;
    Puzzle::Lock mBusy;
};

class SlotDoor : public StateListener<PuzzleState>, public PointerClickHandler {
public:
    Ref<Object> FIELD(m_Key);
    Ref<Object> FIELD(m_MainDoor);
    Ref<BoxCollider> FIELD(m_Collider); // while it is on, a tap takes the key, and that solves the puzzle
    float FIELD(m_Angle, 63);           // degrees by which it opens
    Ref<SoundClip> FIELD(m_DoorOpenSound);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void OnPointerClick(PointerEvent&) override;
    Routine OpenAndShut();
};

} // namespace com::Quarrow::DQ::RussianDollPuzzle
