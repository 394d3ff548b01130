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
                      {.firstAtFullSize = true}) {}

bool PuzzleStateController::SetUp() {
    Ref<Board> board = FindOnBoard<Board>(*Owner());
    if (!board || board->m_Dolls.size() < (board->m_MoveAllDolls ? 4 : 2))
        return WrongData("it needs a Board with two m_Dolls, or four if all move at once");
    auto moves = [](const LevelData& level) { return level.MoveSpeed > 0; };
    if (std::ranges::count_if(board->m_LevelData | std::views::take(board->m_Marbels.size()), moves) <
        std::ssize(board->m_Marbels))
        return WrongData("it needs m_LevelData with a MoveSpeed for each of its m_Marbels");
    return true;
}

// ---- A doll ----

void Doll::Created() { m_Renderer->_Color = {1, 1, 1, 1}; }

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
    PositionIndex = m_Index;
    mIsSelected = m_ContainMarble = false;
    m_Marble->SetActive(false);
}

void Doll::SetMarble(bool firstTime) {
    m_Marble->SetActive(true);
    m_ContainMarble = true;
    Open(firstTime ? "first_open_" : "open_");
    if (firstTime)
        After(0.7f, [this] { Game()->sounds.Play(board->ballsound); });
}

void Doll::Open(const std::string& trigger) {
    After(0.25f, [this] { Puzzle::PlaySound(m_OpenSound); });
    m_Animator->_Speed = 1;
    m_Animator->SetTrigger(trigger + std::to_string(PositionIndex));
}

void Doll::MoveTo(int place, float speed) {
    m_Animator->_Speed = speed;
    m_Animator->SetTrigger(fmt::format("move_{}{}_{}", place > PositionIndex ? "down" : "up", PositionIndex, place));
    PositionIndex = place;
}

void Doll::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    board->TakePicks(false);
    Puzzle::PlaySound(m_SelectSound);
    mIsSelected = true;
    Open("open_");
}

void Doll::OnOpenAnimation() {
    if (!mIsSelected)
        return;
    if (!m_ContainMarble) {
        Puzzle::PlaySound(m_WrongFeedback);
        return;
    }
    Game()->Raise(MARBLE_FOUND);
    Puzzle::PlaySound(m_CorrectFeedback);
    if (board->IsLastMarble())
        Game()->Raise(COMPLETED);
}

void Doll::HideMarble() {
    if (mIsSelected)
        m_Marble->SetActive(false);
}

void Doll::OnOpenAnimationCompleted() {
    if (!mIsSelected) {
        Game()->Raise(READY_TO_MOVE);
        return;
    }
    mIsSelected = false;
    After(0.1f, [this, next = std::exchange(m_ContainMarble, false) ? LEVEL_COMPLETED : LEVEL_RETRY] { Game()->Raise(next); });
}

// ---- The game ----

void Board::OnPuzzleStateChanged(PuzzleState state) {
    if (state == INIT || state == RESET)
        ResetBoard(state == INIT);
    else if (state == READY_TO_MOVE)
        Schedule(MoveDolls());
    else if (state == MOVE_CYCLE_COMPLETED)
        mMoving--;
    else if (state == LEVEL_RETRY)
        ShowMarble(false);
    else if (state == LEVEL_COMPLETED)
        LevelCompleted();
    else if (state == COMPLETED)
        mStartsOver = true;
    else if (state == SKIP) {
        Raise(COMPLETED);
        Completed(true);
    }
}

void Board::TakePicks(bool taken) {
    mBusy = {};
    if (!taken)
        mBusy = Game()->Busy();
}

// It keeps the marbles that are found, unless the puzzle was solved.
void Board::ResetBoard(bool initialize) {
    TakePicks(false);
    mMoving = 0;
    if (std::exchange(mStartsOver, false))
        mFoundMarbles = 0;
    for (const Ref<Doll>& doll : m_Dolls)
        doll->ResetDoll(initialize);
    After(0.5f, [this] { SetMarble(); });
}

void Board::SetMarble() {
    mCorrectDoll = Random::Pick(m_Dolls);
    ShowMarble(true);
}

void Board::ShowMarble(bool firstTime) {
    mBusy = Game()->Showing(); // until the dolls have changed places
    mCorrectDoll->SetMarble(firstTime);
}

Routine Board::MoveDolls() {
    for (int left = std::max(1, m_LevelData.at(mFoundMarbles).MoveCount); left > 0; left--) {
        Random::Shuffle(m_Dolls);
        MovePair(0);
        Puzzle::PlaySound(m_ShuffleSound);
        if (m_MoveAllDolls) {
            co_await Seconds(m_DelayInPair);
            MovePair(2);
        }
        co_await Until([this] { return mMoving == 0; });
        if (left > 1)
            co_await Seconds(m_Delay);
    }
    TakePicks(true);
}

void Board::MovePair(size_t first) {
    Ref<Doll> doll = m_Dolls.at(first), other = m_Dolls.at(first + 1);
    int place = doll->PositionIndex;
    float speed = m_LevelData[mFoundMarbles].MoveSpeed;
    mMoving += 2;
    doll->MoveTo(other->PositionIndex, speed);
    other->MoveTo(place, speed);
}

void Board::LevelCompleted() {
    m_Marbels[mFoundMarbles++]->SetActive(true);
    if (mFoundMarbles == std::ssize(m_Marbels))
        Completed(false);
    else
        SetMarble();
}

void Board::Completed(bool skip) {
    if (skip) {
        for (const Ref<Doll>& doll : m_Dolls)
            doll->ResetDoll(false);
        ShowAll(m_Marbels, true);
    }
    Raise(SLOT_DOOR_OPENED);
}

// ---- The door of the slot ----

void SlotDoor::OnPuzzleStateChanged(PuzzleState state) {
    if (state == SLOT_DOOR_OPENED)
        Schedule(OpenAndShut());
}

void SlotDoor::OnPointerClick(PointerEvent&) {
    if (!Game()->IsRunning())
        return;
    SetShown(m_Key, false);
    SetTouchable(m_Collider, false);
    Raise(COMPLETED);
}

Routine SlotDoor::OpenAndShut() {
    Puzzle::PlaySound(m_DoorOpenSound);
    co_await Play(LocalTurnTo(m_MainDoor, m_Angle, 0.5f));
    co_await Seconds(1);
    Puzzle::PlaySound(m_DoorOpenSound);
    SetShown(m_Key, false);
    co_await Play(LocalTurnTo(m_MainDoor, 0, 0.5f));
}

} // namespace com::Quarrow::DQ::RussianDollPuzzle
