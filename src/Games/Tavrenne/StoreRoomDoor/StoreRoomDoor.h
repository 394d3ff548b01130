#pragma once
// The door of a store room has four number bars. A swipe to the left shows a bar's next digit, one to the right the digit before.
// Solved when they read the code.
// "KH2_CH1_SC3_PZ5_Store_Room_Door_Puzzle"
#include "Games/Mechanics/Swiped.h"

namespace com::quarrow::kh2::storeroompuzzle {

class Store_Room_Door_Manager;

class SliderScript : public Piece<Store_Room_Door_Manager, Swiped<SwipeCounts::AtRelease>> {
public:
    int FIELD(ScrollID); // which of the bars it is

private:
    int StepOf(const PointerEvent& finger) const override;
    void OnSwipe(int steps) override;
    void ShowFace() override;
};

class Store_Room_Door_Manager : public SteppingPuzzle {
public:
    Ref<SoundClip> FIELD(DialRotateClip);
    std::vector<Ref<Sprite>> FIELD(Numbers);            // by digit
    std::vector<Ref<Object>> REQUIRED(ScrollBars);      // the bars from the first digit on. The first child of each shows it
    std::vector<Ref<SpriteRenderer>> FIELD(HighLights); // shown when it is solved

    Store_Room_Door_Manager()
        : SteppingPuzzle({.id = "KH2_CH1_SC3_PZ5_Store_Room_Door_Puzzle",
                          .completion = cButtonsBackLast,
                          .restAfterReset = 1,
                          .barRestsToo = true}) {}

private:
    bool SetUp() override;
    void Solved() override { ShowAll(HighLights, true); }
};

} // namespace com::quarrow::kh2::storeroompuzzle
