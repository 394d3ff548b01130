#pragma once
// A terrace of cells, swept by searchlights. The player steps a token with four buttons, and with each step every light moves
// on along its own round. If one lands on the token, everything begins again. Solved when the token reaches its goal.
// "Jammu-Terraceescapepuzzle"; in the Nimbrel collection "Jammu-TerraceEscapePuzzle"
#include "Games/Beltrava/Escape/Escape.h"

namespace com::quarrow::bx::JammuTerraceEscapePuzzle {

class PuzzleStateController : public StateController<Escape::PuzzleState> {
public:
    PuzzleStateController();

private:
    bool SetUp() override;
};

class Player : public Escape::Player {
public:
    std::vector<Ref<Escape::DirectionButton>> REQUIRED(directionButtons);
    Cell FIELD(m_GridSize); // columns and rows

    void OnDirectionClicked(Cell step); // also hides the buttons until the step is over

private:
    std::vector<Ref<Escape::DirectionButton>> Buttons() const override { return directionButtons; }
    bool CanStep(const Escape::DirectionButton& button) const override;
};

class SearchLight : public Escape::SearchLight {
public:
    Vec2 FIELD(m_MoveUnit);
    float FIELD(m_MoveDuration, 0.2f);

    void ResetLight() override;

private:
    void ShowLight() override;

    Vec2 mStartPosition;
};

} // namespace com::quarrow::bx::JammuTerraceEscapePuzzle
