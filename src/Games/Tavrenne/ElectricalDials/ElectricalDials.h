#pragma once
// A panel of dials with four positions, each shown by as many lights. A tap turns a dial on by one, and then the dial that it
// controls. Solved when every dial stands at its winning position; that is judged after each single dial, so a tap may win before
// the controlled one turns. The board gives the id.
#include "Games/Mechanics/TurningPiece.h"

namespace KH2_CH6_SC3_PZ7_Electrical_Dials_Puzzle {

class ElectricalDialsPuzzleManager;

class ElectricDial : public Piece<ElectricalDialsPuzzleManager, TurningPiece>, public PointerDownHandler {
public:
    int FIELD(winPosIndex, 1); // 1 to 4
    int FIELD(startPosIndex, 1);
    Ref<ElectricDial> FIELD(controlledDial);
    std::vector<Ref<Object>> FIELD(indicatorLights);
    float FIELD(dialDuration, 0.5f); // seconds of a turn

private:
    void OnPointerDown(PointerEvent&) override;
    void TurnBy(int steps);
    void LightController();
    float AngleOf(int position) const override { return -42.0f * (position - startPosIndex); }
    float TurnSeconds() const override { return dialDuration; }
    void ShowFace() override; // a reset takes no time
    void SetFinalState() override { TurnBy(winPosIndex - Face()); }
};

class DialsManager : public Piece<ElectricalDialsPuzzleManager> {
public:
    std::vector<Ref<ElectricDial>> REQUIRED(dialsList);
    Ref<SoundClip> FIELD(m_dialSound);
};

class ElectricalDialsPuzzleManager : public SteppingPuzzle {
public:
    ElectricalDialsPuzzleManager() : SteppingPuzzle({.resetsWhileBusy = false}) {}

    Ref<DialsManager> Panel() const { return FindOnBoard<DialsManager>(*Owner()); }

private:
    bool SetUp() override;
};

} // namespace KH2_CH6_SC3_PZ7_Electrical_Dials_Puzzle
