/*
 * Runs a match between the player and the computer, and draws it. The rules and the state of play
 * are in mBoard; mPlaces holds a tile and a shell for each cell, which ShowShells redraws from
 * mBoard. A tap on a cell chooses a shell or schedules MoveSelectedPiece, which plays the player's
 * move and the computer's answer in one go while input is off. Both moves go through MoveShell,
 * which changes the board and passes the turn, and GameOverCheck then relies on whose turn it has
 * become.
 */
#include "Checkers.h"

namespace com::quarrow::chapter3::checkersminigame {

using enum GridType;

COMPONENT(GridPiece)
COMPONENT(Shell)
COMPONENT(Player)
COMPONENT(CheckersMinigameManager, OnClickRetryinPopup, OnClickYesInTutorial, OnclickNoinTutorial, OnClickHandPointer,
          OnClickTaptocontinue)

static constexpr float cMoveTime = 0.5f;
static constexpr double cThinkingTime = 1;
static constexpr int cOrder = 5, cPressedOrder = 100;
static constexpr Color cGreen = {0, 1, 0, 1}, cRed = {1, 0, 0, 1}, cYellow = {1, 0.92156863f, 0.015686275f, 1},
                       cWhite = {1, 1, 1, 1};

CheckersMinigameManager::CheckersMinigameManager() : Puzzle({.id = "KH2_CH3_SC2_PZ6_Checkers_MiniGame"}) {}

// ---- The board ----

bool CheckersMinigameManager::SetUp() {
    if (width < 3 || height < 1)
        return WrongData("a board of {} x {} is too small", width, height);
    if (!AreIndexes({levelNumber}, aiPointsattackrange.size()))
        return WrongData("aiPointsattackrange has no entry for level {}", levelNumber);
    mPlaces = GridOf<Place>({width, height});
    for (Cell cell : mPlaces.Cells())
        MakeTile(cell);
    return true;
}

void CheckersMinigameManager::MakeTile(Cell cell) {
    Vec2 gap = {cellgapX, cellgapY};
    // With a gap of 2 and a cellsize of 0.5, column 3 lies 2 * 0.5 + 3 * 2 = 7 to the right of the
    // origin.
    Vec2 place = origin->BoardPosition() + gap * cellsize + cell * gap;
    mPlaces[cell] = {Spawn(gridPrefab, parent), Spawn(shellPrefab, shellparent)};
    mPlaces[cell].cell->gridPos = cell;
    mPlaces[cell].cell->Owner()->SetName(fmt::format("Grid ({},{})", cell.x, cell.y));
    mPlaces[cell].cell->Owner()->SetBoardPosition(place);
    mPlaces[cell].shell->Owner()->SetBoardPosition(place);
}

void CheckersMinigameManager::LayOut() {
    mMind.attackafterpoint = aiPointsattackrange[levelNumber];
    mMind.ForgetMatch();
    SetUpBoard({{0, PLAYERSHELL}, {width - 1, ENEMYSHELL}});
    // This comes before SetTurn, whose texts include the lesson's message. It sets the step to
    // read, or marks the lesson as completed if there are no steps.
    OfferTutorial();
    SetTurn(true);
}

void CheckersMinigameManager::ShowSolved() {
    HideTutorial();
    SetShown(resetPopup, false);
    SetShown(losePopup, false);
    // With seven columns, the player's shells fill columns 5 and 6, and the computer's column 0.
    // SetUp asks for three columns or more, so these don't fall together.
    SetUpBoard({{0, ENEMYSHELL}, {width - 2, PLAYERSHELL}, {width - 1, PLAYERSHELL}});
    SetShown(wonPopup, true);
}

void CheckersMinigameManager::SetUpBoard(const std::map<int, GridType>& columns) {
    // The board starts anew, so columns that aren't named stay empty.
    mBoard = CheckersBoard({width, height});
    for (auto [column, side] : columns)
        for (int row = 0; row < height; row++)
            mBoard.Put({column, row}, side);
    ClearSelection();
    ShowShells();
    UpdateScore();
}

void CheckersMinigameManager::ShowShells() {
    for (Cell cell : mPlaces.Cells())
        ShowShell(cell, mBoard[cell], !mBoard.MovesOf(cell).empty());
}

void CheckersMinigameManager::ShowShell(Cell cell, GridType side, bool canMove) {
    const auto& [tile, shell] = mPlaces[cell];
    bool isPlayers = side == PLAYERSHELL;
    Ref<Sprite> normal = isPlayers ? playerShell : enemyShell, frozen = isPlayers ? playerShellfreeze : enemyShellfreeze;
    shell->Owner()->SetActive(side != EMPTY);
    // MoveShell draws a shell away from its own tile, so it is put back here.
    shell->Owner()->SetBoardPosition(tile->Owner()->BoardPosition());
    // Without a frozen picture, a blocked shell keeps its normal one.
    shell->spriteRenderer->_Sprite = canMove || !frozen ? normal : frozen;
    SetPicture(shell->glowrenderer, isPlayers ? playerShellglow : enemyShellglow);
    shell->PressedState(false);
}

void Shell::PressedState(bool pressed) {
    SetShown(glowrenderer, pressed);
    for (const Ref<SpriteRenderer>& picture : {spriteRenderer, glowrenderer})
        SetOrder(picture, pressed ? cPressedOrder : cOrder);
}

void GridPiece::ShowPossible(bool possible, float alpha) {
    SetLit(glowRenderer, possible);
    glowRenderer->_Color.a = alpha;
}

void CheckersMinigameManager::EnableorDisableAllGridcolliders(bool enable) {
    for (const Place& place : mPlaces.Values())
        place.cell->Area()->SetEnabled(enable);
}

// ---- The player's move ----

void GridPiece::OnPointerClick(PointerEvent&) { Game()->OnClickPathsandShells(gridPos); }

// If the computer can't move, the match is over and it stays the computer's turn. So the player can't play on behind the popup.
void CheckersMinigameManager::OnClickPathsandShells(Cell cell) {
    // The lesson calls this too, with cells from its data, so a cell may lie outside the board.
    if (!TakesInput() || !mIsPlayersTurn || !mBoard.Contains(cell))
        return;
    // A tap on another shell of the player's changes the choice. A tap on a cell out of reach does
    // nothing, and the choice stays.
    if (mBoard[cell] == PLAYERSHELL)
        Select(cell);
    else if (mSelectedPiece && std::ranges::count(mBoard.MovesOf(*mSelectedPiece), cell))
        Schedule(MoveSelectedPiece(cell));
}

void CheckersMinigameManager::Select(Cell cell) {
    std::vector<Cell> moves = mBoard.MovesOf(cell);
    // A blocked shell leaves the former choice and its glowing cells as they are.
    if (moves.empty()) {
        PlaySound(shellblockedsound);
        return;
    }
    PlaySound(shelltapsound);
    PlaySound(possiblemovesappearsound);
    // The former choice has to go first: this also resets mSelectedPiece and puts out the glow of
    // all cells.
    ClearSelection();
    mSelectedPiece = cell;
    mPlaces[cell].shell->PressedState(true);
    for (Cell to : moves)
        CellAt(to)->ShowPossible(true);
}

void CheckersMinigameManager::ClearSelection() {
    if (mSelectedPiece)
        mPlaces[*mSelectedPiece].shell->PressedState(false);
    mSelectedPiece.reset();
    for (const Place& place : mPlaces.Values())
        place.cell->ShowPossible(false);
}

Routine CheckersMinigameManager::MoveSelectedPiece(Cell to) {
    // Both are held until the computer has answered and the end is checked, so no tap gets in
    // between the two moves.
    Lock busy = Busy(), noInput = SceneInputOff();
    // Copied here because ClearSelection empties mSelectedPiece.
    Cell from = *mSelectedPiece;
    // Asked before the move, while the opponents beside the goal still have their old side. The
    // computer's answer depends on it.
    MoveType type = mBoard.CapturesAt(to, PLAYERSHELL).empty() ? MoveType::SAFE : MoveType::ATTACK;
    ClearSelection();
    co_await MoveShell(from, to);
    co_await Seconds(cThinkingTime);
    if (mBoard.CanMove(ENEMYSHELL))
        co_await AICalculation(type);
    // MoveShell has passed the turn. If the computer answered, the player's moves are looked for;
    // if it couldn't, it is still the computer's turn, and the check finds no move and ends the
    // match.
    GameOverCheck();
}

// Each cell has a shell of its own, so what is seen to move is that of the goal's cell.
Routine CheckersMinigameManager::MoveShell(Cell from, Cell to) {
    GridType side = mBoard[from];
    PlaySound(shellmovingsound);
    CellAt(to)->ShowPossible(true);
    // The board doesn't change until the shell has arrived, so the start is drawn by hand: empty
    // after a capture, and with a shell left behind otherwise.
    ShowShell(from, mBoard.CapturesAt(to, side).empty() ? side : EMPTY, true);
    ShowShell(to, side, true);
    // Has to follow ShowShell, which sets the order back through PressedState.
    SetOrder(mPlaces[to].shell->spriteRenderer, cPressedOrder); // it may pass over others
    Ref<Object> mover = mPlaces[to].shell->Owner();
    mover->SetBoardPosition(CellAt(from)->Owner()->BoardPosition());
    co_await Play(BoardMoveTo(mover, CellAt(to)->Owner()->BoardPosition(), cMoveTime));
    CellAt(to)->ShowPossible(false);
    // Only now do captured shells change sides, and ShowShells draws them so. It also freezes the
    // shells that the move has blocked and thaws those it has freed.
    mBoard.Move(from, to);
    ShowShells();
    SetTurn(!mIsPlayersTurn);
    UpdateScore();
}

// ---- The computer's ----

Routine CheckersMinigameManager::AICalculation(MoveType playersLast) {
    mMind.beginsByChance = isTutorialcompleted; // the tutorial counts on its answers
    // There is a move to take, because MoveSelectedPiece asks CanMove first.
    Movedatas move = mMind.Level1Gameplay(mBoard, playersLast).value();
    PlaySound(shelltapsound);
    PlaySound(possiblemovesappearsound);
    // Shows the choice for a second. MoveShell takes both marks away again.
    mPlaces[move.shell].shell->PressedState(true);
    CellAt(move.gridPiece)->ShowPossible(true);
    co_await Seconds(cThinkingTime);
    co_await MoveShell(move.shell, move.gridPiece);
    co_await Seconds(cThinkingTime);
}

// ---- Turns and the end ----

void CheckersMinigameManager::SetTurn(bool isPlayers) {
    // Set first, since ShowTexts reads it to choose the text.
    mIsPlayersTurn = isPlayers;
    user->ShowTurn(isPlayers);
    com->ShowTurn(!isPlayers);
    SetShown(playerturnGlow, isPlayers);
    SetShown(enemyturnGlow, !isPlayers);
    ShowTexts();
}

void CheckersMinigameManager::ShowTexts() {
    SetText(turnText, (mIsPlayersTurn ? playerTurnstring : aiTurnstring).GetLocalized());
    ShowMessage();
}

void CheckersMinigameManager::UpdateScore() {
    for (const Ref<Player>& player : {user, com})
        player->ShowScore(mBoard.ShellsOf(player->Side()).size(), mBoard.ShellsOf(OpponentOf(player->Side())).size());
}

void Player::ShowTurn(bool isOn) const { SetColor(playernametxt, isOn ? cGreen : cWhite); }

void Player::ShowScore(size_t own, size_t other) const {
    if (!pointDisplay)
        return;
    pointDisplay->_Text = std::to_string(own);
    // At 9 to 7 the 9 is green and the 7 red; at 8 to 8 both are yellow.
    pointDisplay->_Color = own == other ? cYellow : own > other ? cGreen : cRed;
}

// Looks only at the side whose turn it is, so it has to run after the turn has passed. Just a win
// completes the puzzle; a tie and a defeat open popups of their own.
void CheckersMinigameManager::GameOverCheck() {
    if (mBoard.CanMove(mIsPlayersTurn ? PLAYERSHELL : ENEMYSHELL))
        return;
    size_t players = mBoard.ShellsOf(PLAYERSHELL).size(), computers = mBoard.ShellsOf(ENEMYSHELL).size();
    if (players > computers) {
        PlaySound(levelwinsound);
        SetShown(wonPopup, true);
        Completed();
    } else {
        PlaySound(levellosesound);
        SetShown(players == computers ? resetPopup : losePopup, true);
    }
}

void CheckersMinigameManager::OnClickRetryinPopup(bool canplaysound) {
    if (canplaysound)
        PlaySound(buttonclicksound);
    Restart();
}

} // namespace com::quarrow::chapter3::checkersminigame
