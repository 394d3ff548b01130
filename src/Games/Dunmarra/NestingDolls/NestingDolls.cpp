/*
 * Runs a shell game in rounds. A state change to INIT or RESET starts the routine FillTray, which
 * puts a marble into a random doll, moves the dolls about and then waits for a tap. The dolls do
 * their part through animation clips: starting a clip marks a doll as moving, and an operation
 * that the clip calls at its end clears the mark, which the routine waits for before each next
 * step. What a clip's call does depends on whether the player has picked that doll. When the tray
 * is full, the board raises SLOT_DOOR_OPENED, and the door answers it.
 */
#include "NestingDolls.h"

namespace com::Quarrow::DQ::RussianDollPuzzle {

using enum PuzzleState;

COMPONENT(PuzzleStateController)
COMPONENT(Doll, OnOpenAnimation, HideMarble, OnOpenAnimationCompleted, OnMoveAnimationCompleted)
COMPONENT(Board)
COMPONENT(SlotDoor)

PuzzleStateController::PuzzleStateController()
    : StateController({.completion = cButtonsBackLast,
                       .hides = Buttons::Reset,
                       .resetsToStart = false,
                       .skipCompletes = false,
                       .pausesUnder = cAnyCover},
                      {.firstAtFullSize = true, .replay = {INIT}}) {}

bool PuzzleStateController::SetUp() {
    // MovePair(0) uses the first two dolls, and MovePair(2) the third and fourth.
    Ref<Board> board = FindOnBoard<Board>(*Owner());
    if (!board || board->m_Dolls.size() < (board->m_MoveAllDolls ? 4 : 2))
        return WrongData("it needs a Board with two m_Dolls, or four if all move at once");
    // Only the levels that are played count, one for each marble. With five marbles and four
    // levels at most four can pass, so the data is refused.
    auto moves = [](const LevelData& level) { return level.MoveSpeed > 0; };
    if (std::ranges::count_if(board->m_LevelData | std::views::take(board->m_Marbels.size()), moves) <
        std::ssize(board->m_Marbels))
        return WrongData("it needs m_LevelData with a MoveSpeed for each of its m_Marbels");
    return true;
}

// ---- A doll ----

void Doll::Created() { m_Renderer->_Color = {1, 1, 1, 1}; }

// The call with true records the place and picture that a call with false puts back, so it has to
// come first.
void Doll::ResetDoll(bool initialize) {
    if (initialize) {
        mInitialPosition = Owner()->BoardPosition();
        mDefaultSprite = m_Renderer->_Sprite;
    } else {
        m_Animator->Rewind();
        Owner()->SetBoardPosition(mInitialPosition);
        if (m_DollTransform)
            m_DollTransform->SetLocalPosition({});
        m_Renderer->Owner()->SetLocalPosition({});
        m_Renderer->_Sprite = mDefaultSprite;
    }
    // The clips are named by place, so the index has to agree with where the doll stands again.
    PositionIndex = m_Index;
    mIsMoving = m_ContainMarble = false;
    m_Marble->SetActive(false);
}

void Doll::SetMarble(bool firstTime) {
    m_Marble->SetActive(true);
    m_ContainMarble = true;
    // A doll at place 3 plays "first_open_3" in the first pass of a round and "open_3" in later
    // ones.
    Open(firstTime ? "first_open_" : "open_");
    if (firstTime)
        After(0.7f, [this] { Game()->sounds.Play(board->ballsound); });
}

void Doll::Open(const std::string& clip) {
    After(0.25f, [this] { Puzzle::PlaySound(m_OpenSound); });
    // Opening runs at speed 1 on every level; only the moves get the level's speed.
    Move(clip + std::to_string(PositionIndex), 1);
}

void Doll::MoveTo(int place, float speed) {
    // The name needs the old place, so PositionIndex changes after it: from 2 to 4 the clip is
    // "move_down2_4", and back it is "move_up4_2".
    Move(fmt::format("move_{}{}_{}", place > PositionIndex ? "down" : "up", PositionIndex, place), speed);
    PositionIndex = place;
}

void Doll::Move(const std::string& clip, float speed) {
    // Set here and not by the clip, so that a DollsAtRest that follows at once already waits for
    // this doll.
    mIsMoving = true;
    m_Animator->_Speed = speed;
    m_Animator->SetTrigger(clip);
}

void Doll::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // The pick comes before the clip, because the operations that the clip calls ask HasPicked.
    board->Pick(this);
    Puzzle::PlaySound(m_SelectSound);
    Open("open_");
}

void Doll::OnOpenAnimation() {
    // The doll also opens to show where the marble goes in. Nothing is picked then, so there is no
    // verdict.
    if (!board->HasPicked(this))
        return;
    Puzzle::PlaySound(m_ContainMarble ? m_CorrectFeedback : m_WrongFeedback);
    // The count goes up only after the doll has closed. With three marbles it is still 2 while the
    // third one is found.
    if (m_ContainMarble && board->IsLastMarble())
        Game()->Raise(COMPLETED);
}

void Doll::HideMarble() {
    if (board->HasPicked(this))
        m_Marble->SetActive(false);
}

void Doll::OnOpenAnimationCompleted() {
    // After a mere showing the marble stays in the doll for the moves that follow.
    if (!board->HasPicked(this)) {
        mIsMoving = false;
        return;
    }
    m_ContainMarble = false;
    After(0.1f, [this] { mIsMoving = false; });
}

// ---- The game ----

void Board::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET) {
        // FillTray goes on at the level of the kept count. If the tray is already full, it goes
        // straight to opening the door.
        if (state == INIT)
            mFoundMarbles = 0; // a reset keeps them
        for (const Ref<Doll>& doll : m_Dolls)
            doll->ResetDoll(state == INIT);
        Schedule(FillTray());
    } else if (state == SKIP) {
        Raise(COMPLETED);
        for (const Ref<Doll>& doll : m_Dolls)
            doll->ResetDoll(false);
        ShowAll(m_Marbels, true);
        Raise(SLOT_DOOR_OPENED);
    }
}

Routine Board::FillTray() {
    mBusy = Game()->Busy();
    co_await Seconds(0.5);
    while (mFoundMarbles < std::ssize(m_Marbels)) {
        // Held by reference and not by index, because MoveDolls shuffles m_Dolls.
        const Ref<Doll> correct = Random::Pick(m_Dolls);
        bool firstTime = true;
        // A wrong pick repeats the round with the same doll and the same level, since
        // mFoundMarbles hasn't changed.
        do {
            // Cleared before the doll opens, or its clip would be taken for the player's pick.
            mPicked = nullptr;
            mBusy = Game()->Showing(); // until the dolls have changed places
            correct->SetMarble(std::exchange(firstTime, false));
            co_await DollsAtRest();
            co_await MoveDolls();
            mBusy = {};
            co_await Until([this] { return bool(mPicked); });
            co_await DollsAtRest();
        } while (mPicked != correct);
        m_Marbels[mFoundMarbles++]->SetActive(true);
    }
    Raise(SLOT_DOOR_OPENED);
}

void Board::Pick(Ref<Doll> doll) {
    // Holds off further taps while the picked doll opens and closes. The next pass of FillTray
    // replaces this lock with its own.
    mBusy = Game()->Busy();
    mPicked = doll;
}

Wait Board::DollsAtRest() const {
    return Until([this] { return std::ranges::none_of(m_Dolls, &Doll::IsMoving); });
}

Routine Board::MoveDolls() {
    // A MoveCount of 0 still gives one move. With 3 there are three moves and two pauses, none
    // after the last.
    for (int left = std::max(1, m_LevelData.at(mFoundMarbles).MoveCount); left > 0; left--) {
        // Shuffles the list, not the places. Entries 0 and 1 then form a random pair, and 2 and 3
        // another that shares no doll with it.
        Random::Shuffle(m_Dolls);
        MovePair(0);
        Puzzle::PlaySound(m_ShuffleSound);
        if (m_MoveAllDolls) {
            co_await Seconds(m_DelayInPair);
            MovePair(2);
        }
        co_await DollsAtRest();
        if (left > 1)
            co_await Seconds(m_Delay);
    }
}

void Board::MovePair(size_t first) {
    Ref<Doll> doll = m_Dolls.at(first), other = m_Dolls.at(first + 1);
    // Kept because the first MoveTo overwrites it, and the other doll needs it as its goal.
    int place = doll->PositionIndex;
    float speed = m_LevelData[mFoundMarbles].MoveSpeed;
    doll->MoveTo(other->PositionIndex, speed);
    other->MoveTo(place, speed);
}

// ---- The door of the slot ----

void SlotDoor::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SLOT_DOOR_OPENED)
        Schedule(OpenAndShut());
}

void SlotDoor::OnPointerClick(PointerEvent&) {
    if (!Game()->IsRunning())
        return;
    // The key and the collider go first, so that a second tap can't raise COMPLETED again.
    SetShown(m_Key, false);
    SetTouchable(m_Collider, false);
    Raise(COMPLETED);
}

Routine SlotDoor::OpenAndShut() {
    Puzzle::PlaySound(m_DoorOpenSound);
    co_await Play(LocalTurnTo(m_MainDoor, m_Angle, 0.5f));
    co_await Seconds(1);
    Puzzle::PlaySound(m_DoorOpenSound);
    // An untouched key disappears as the door starts to shut, 1.5 seconds after it began to open.
    SetShown(m_Key, false);
    co_await Play(LocalTurnTo(m_MainDoor, 0, 0.5f));
}

} // namespace com::Quarrow::DQ::RussianDollPuzzle
