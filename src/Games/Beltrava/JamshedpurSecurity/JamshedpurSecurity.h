#pragma once
// A factory yard at night. The player steps a figure with the four arrows round it, and with each step the searchlights move on,
// and every guard that sees the figure along a row or a column runs two cells towards it. Whoever is caught begins again.
// Solved when the figure reaches the gate. "Jamshedpur-Securityescapepuzzle"; in the Nimbrel collection
// "Jamshedpur-SecurityEscapePuzzle"
#include "Games/Beltrava/Escape/Escape.h"

namespace com::quarrow::bx::JamshedpurSecurityEscapePuzzle {

using Escape::PuzzleState;

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
    void Opened() override;

    Routine KeepButtonsDead();
};

// It lies on a cell beside the player, and moves with him.
class DirectionButton : public Escape::DirectionButton {
public:
    LayerMask FIELD(m_ObstacleLayerMask); // if one of these is on its cell, the button is hidden

    bool IsBlocked() const;
};

// At the first opening, after a capture and after a tap on the reset button, the figure makes one step by itself.
class Player : public Escape::Player {
public:
    std::vector<Ref<DirectionButton>> REQUIRED(m_DirectionButtons); // the second makes that step

private:
    std::vector<Ref<Escape::DirectionButton>> Buttons() const override;
    bool CanStep(const Escape::DirectionButton& button) const override;
    void OnPuzzleStateChanged(PuzzleState state) override;

    Routine MoveOneBlockRight(Puzzle::Lock deadButtons);
    Routine WaitForGuards();

    Puzzle::Lock mDeadButtons;
};

class Guard : public Piece<PuzzleStateController> {
public:
    Cell FIELD(m_StartGrid);
    Vec2 FIELD(m_MoveUnit); // a cell's size, in its parent's units
    Cell FIELD(m_MapSize);  // x is how far it sees, in units
    float FIELD(m_MoveDuration);
    std::string FIELD(m_PlayerTag, "Player");                                        // the name of the object it looks for
    std::vector<std::string> FIELD(m_ObstacleTags, {"Tree", "Wall", "SearchLight"}); // the names of those that block its view

    void ResetGuard() { mCell = m_StartGrid; }
    void Move(Cell player);

private:
    bool Sees(Cell direction) const;
    void MoveInDirection(Cell direction, Cell player);

    Cell mCell;
    SHOWN(mCell);
};

class GuardController : public StateListener<PuzzleState> {
public:
    Cell FIELD(m_PlayerStartGrid);
    float FIELD(m_EnemyMoveDelay, 0.2f);     // seconds from the player's step to the guards' answer
    float FIELD(m_PlayerCaughtDelay, 0.75f); // seconds until the reset

    void OnPlayerMove(Cell step);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetGuards();

    Cell mPlayersCell;
};

class SearchLight : public Escape::SearchLight {
public:
    std::vector<Ref<Object>> FIELD(m_Lights); // a beam for each cell of its round

    void ResetLight() override;

private:
    void ShowLight() override;
};

class SearchLightController : public Escape::SearchLightController {
private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

} // namespace com::quarrow::bx::JamshedpurSecurityEscapePuzzle
