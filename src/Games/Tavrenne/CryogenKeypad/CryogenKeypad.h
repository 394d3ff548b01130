#pragma once
// The keypad of a cryogenic unit, with four places and a red and a green light. Four wrong digits, or enter before the fourth,
// light the red one and are cleared. Solved by the fourth right digit.
// "KH2_CH5_SC3_PZ8_Cryogen_Code_Puzzle"
#include "Games/Mechanics/TypedCode.h"

namespace com::quarrow::kh2::KH2_CH5_SC3_PZ8_Cryogen_Code_Puzzle {

class CryogenPuzzleManager;

class Cryogen_Button_Script : public Piece<CryogenPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(ButtonID); // a digit, 10 for delete, 11 for enter

private:
    void OnPointerClick(PointerEvent&) override;
};

class CryogenPuzzleManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(m_CyrogenMiniView);
    std::vector<Ref<Label>> REQUIRED(Digits); // the places of the display
    std::vector<Ref<Object>> FIELD(Feedback); // by key: its lit look
    Ref<Object> FIELD(RedFeedback), FIELD(GreenFeedback);
    std::array<Ref<SoundClip>, 4> FIELD(ButtonSounds); // three keys share one
    Ref<SoundClip> FIELD(m_WrongFeedback);

    CryogenPuzzleManager();

    void ChangeScaleInDuration() { SetScaleTimes(m_CyrogenMiniView, {.in = 0}); }
    void ResetScaleTime() { SetScaleTimes(m_CyrogenMiniView, {.in = 1}); }

    void PressKey(int key);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { mEntry.Accept(); }

    void ShowEntry(TypedCode::Look look);
    void CheckSolution();

    TypedCode mEntry;
};

} // namespace com::quarrow::kh2::KH2_CH5_SC3_PZ8_Cryogen_Code_Puzzle
