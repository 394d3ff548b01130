#pragma once
// A terrace of cells, swept by searchlights. The player steps a token with four buttons, and with each step every light moves
// on along its own round; one that lands on the token puts all back to the start. Solved when the token reaches its goal.
// "Jammu-Terraceescapepuzzle"; in the Nimbrel collection "Jammu-TerraceEscapePuzzle"
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Cell.h"

namespace com::quarrow::bx::JammuTerraceEscapePuzzle {

enum class PuzzleState { INIT, RESET, PAUSE, RESUME, PLAYER_CAUGHT, SKIP, COMPLETED };

class PuzzleStateController : public StateController<PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
};

class DirectionButton : public Piece<Puzzle>, public PointerDownHandler, public PointerUpHandler {
public:
    Cell FIELD(m_Direction);
    Ref<Sprite> REQUIRED(m_NormalSprite);
    Ref<Sprite> REQUIRED(m_PressedSprite);
    Ref<SoundClip> FIELD(m_SoundClick);
    Event<Cell> FIELD(m_OnKeyPressed); // to the player's OnDirectionClicked and the lights' OnPlayerMove
    float FIELD(m_ClickDelay, 0.6f);   // seconds from a release until it takes the next press

    void ResetButton() { m_Clickable = true; }

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;

    bool m_Clickable = true, m_PointerPressed = false;
};

class Player : public StateListener<PuzzleState> {
public:
    std::vector<Ref<DirectionButton>> REQUIRED(directionButtons);
    Vec2 FIELD(m_MoveUnit); // a cell's size, in its parent's units
    Cell FIELD(m_StartGrid);
    Cell FIELD(m_Destination);
    Cell FIELD(m_GridSize);
    Vec2 FIELD(m_DestinationPosition); // where a skip puts it
    float FIELD(m_MoveDuration, 0.2f); // seconds

    void OnDirectionClicked(Cell step) { Schedule(Step(step)); }

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetPlayer(bool initialize);
    void PlayerCaught();
    void Completed(bool skip);

    Routine Step(Cell step);
    bool CanStep(Cell step) const;
    void UpdateMovement();
    void HideButtons();
    void SetButtonsAlpha(float alpha);

    Cell m_CurrentGrid;
    Vec2 m_StartPosition;
    Puzzle::Lock mCaught;
    SHOWN(m_CurrentGrid);
};

class SearchLight : public Component {
public:
    Vec2 FIELD(m_MoveUnit);
    std::vector<Cell> FIELD(m_SearchPath); // its round; it stands on the first
    float FIELD(m_MoveDuration, 0.2f);

    void ResetLight(bool initialize);
    bool Move(Cell player); // whether it lands there: passing each other is safe

private:
    Vec2 m_StartPosition;
    size_t m_CurrentIndex = 0;
};

class SearchLightController : public StateListener<PuzzleState> {
public:
    Cell FIELD(m_PlayerStartGrid);
    float FIELD(m_PlayerCaughtDelay, 0.75f); // seconds until the reset

    void OnPlayerMove(Cell step);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetLights(bool initialize);

    Cell m_PlayerCurrentGrid;
};

class PlayerCaughtIndicator : public StateListener<PuzzleState> {
public:
    Ref<Object> REQUIRED(m_Indicator);
    float FIELD(m_ShowDelay, 0.2f); // seconds
    Ref<SoundClip> FIELD(m_SoundCaught);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

} // namespace com::quarrow::bx::JammuTerraceEscapePuzzle
