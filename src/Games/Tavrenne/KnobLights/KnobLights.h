#pragma once
// A board of knobs that are wired as a tree. Each tap turns a knob by a quarter. One that stands at one of its angles hands the
// power on from the knob before it, and lights its wires. Solved when every knob does. The board gives the id.
#include "Games/Mechanics/JudgedPuzzle.h"

namespace Quarrow::KH2::Puzzles::CH1::PZ6::LightPuzzle {

class LightPuzzlemanagerCh1;

class KnobLevel : public DataAsset {
public:
    std::vector<int> FIELD(KnobAngels); // degrees: where the knobs start. With too few, they start as they stand on the board
};

class KnobLightPuzzle : public Piece<LightPuzzlemanagerCh1>, public PointerDownHandler {
public:
    std::vector<Ref<Object>> FIELD(ConnectedNodesAndWires); // are shown while it has power
    bool FIELD(isConnected, false);                         // set by the board for the source, which is no knob to turn
    int FIELD(m_angleToRotate, -90);
    Ref<KnobLightPuzzle> FIELD(ParentKnob); // the knob before it, or the source
    std::vector<Ref<KnobLightPuzzle>> FIELD(ChildKnobs);
    std::vector<int> FIELD(m_desiredZangles); // degrees; a skip shows the first

    void CheckAngle(); // updates whether it has power, and then all knobs behind it
    void GlowObject(bool on);

private:
    void OnPointerDown(PointerEvent&) override;
    Routine Turn();

    bool mIsChecking = false;
};

class KnobSetup : public Piece<LightPuzzlemanagerCh1> {
public:
    Ref<KnobLevel> FIELD(m_levelData);
    std::vector<Ref<KnobLightPuzzle>> REQUIRED(m_Knobs);
    Ref<SoundClip> FIELD(RotateSound);

    void InitializeKnobs();
    void CheckForCompletion();
    void SkipGame();
    void PlayRotateSound() { Puzzle::PlaySound(RotateSound); }
};

class LightPuzzlemanagerCh1 : public JudgedPuzzle {
public:
    Ref<KnobSetup> REQUIRED(m_knobmanager);

private:
    bool SetUp() override;
    void LayOut() override { m_knobmanager->InitializeKnobs(); }
    void Judge() override { m_knobmanager->CheckForCompletion(); }
    void ShowSolved() override { m_knobmanager->SkipGame(); }
};

} // namespace Quarrow::KH2::Puzzles::CH1::PZ6::LightPuzzle
