#pragma once
// Animals stand on the numbered places of a podium, round a pointer with two prongs. Two arrows turn the pointer, and a tap on it
// makes the two animals that it points at change places. Solved when each stands on its own place.
// "KH2_CH7_SC3_PZ8_Podium_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle {

class Podium_PuzzleManager;

struct Ex { // what the pointer points at: two places
    int FIELD(Pos1, 0);
    int FIELD(Pos2, 0);
};

class AnimalScript : public Component {
public:
    int FIELD(CorrectID, 0);
    int FIELD(initialID, 0); // where it stands after a reset
    int FIELD(currentID, 0); // where it stands now

    bool IsHome() const { return currentID == CorrectID; }
    void ShowFinal(Ref<Sprite> picture);
};

class pointerScript : public Piece<Podium_PuzzleManager>, public PointerDownHandler {
public:
    int FIELD(Animal1, 1); // the places that it points at first
    int FIELD(Animal2, 6);

private:
    void OnPointerDown(PointerEvent&) override;
};

class RotateBTNScripts : public Piece<Podium_PuzzleManager>, public PointerDownHandler {
public:
    bool FIELD(isRightArrow, false);
    std::vector<Ex> FIELD(StorePosition); // by setting of the pointer

    void ShowPressed(bool pressed) { SetShown(Owner()->Child(0), pressed); }

private:
    void OnPointerDown(PointerEvent&) override;
};

class Podium_PuzzleManager : public Puzzle {
public:
    Ref<pointerScript> REQUIRED(Pointer);
    std::vector<Ref<AnimalScript>> REQUIRED(Animals);
    std::vector<Ref<Object>> FIELD(Glow);                                 // by place, shown under the two that are pointed at
    std::vector<Ref<Object>> FIELD(FinalGlow);                            // by animal, shown while it is home
    std::vector<Ref<Sprite>> FIELD(FinalObject);                          // by animal, its picture after a skip
    std::array<int, 6> FIELD(CorrectAngles, {270, 224, 180, 134, 45, 0}); // the angles of the pointer, by setting
    int FIELD(count, 5);                                                  // its first setting
    Ref<SoundClip> FIELD(ArrowButton);
    Ref<SoundClip> FIELD(RotationButton);
    Ref<SoundClip> FIELD(AnimalExchangeSound);
    std::string FIELD(PuzzleID, "KH2_CH7_SC3_PZ8_Podium_Puzzle");

    Podium_PuzzleManager() : Puzzle({.completion = cButtonsBackLast, .restAfterReset = 1, .barRestsToo = true}) {}
    std::string pId() const override { return PuzzleID; }

    Routine TurnPointer(Ref<RotateBTNScripts> arrow);
    Routine SwapAlternate();
    void CheckForfinalGlow();
    void CheckSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    void ShowGlow(bool shown);

    int mSetting = 0; // the pointer's
    Ex mPointedAt;
    std::vector<int> mStartPlaces; // by animal
};

} // namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle
