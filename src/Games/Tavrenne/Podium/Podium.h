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
    int FIELD(initialID, 0);

    void Reset();
    bool IsHome() const { return currentID == CorrectID; }
    void ShowFinal(Ref<Sprite> picture);

    int currentID = 0;

private:
    void Created() override;
    void ShowChildren(bool final);

    Vec2 origin;
    Ref<Sprite> mPicture;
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

    void ShowPressed(bool pressed) { Owner()->Child(0)->SetActive(pressed); }

private:
    void OnPointerDown(PointerEvent&) override;
};

class Podium_PuzzleManager : public Puzzle {
public:
    Ref<pointerScript> REQUIRED(Pointer);
    std::vector<Ref<AnimalScript>> REQUIRED(Animals);
    std::vector<Ref<Object>> REQUIRED(Glow);                              // by place, shown under the two that are pointed at
    std::vector<Ref<Object>> FIELD(FinalGlow);                            // by animal, shown while it is home
    std::vector<Ref<Sprite>> FIELD(FinalObject);                          // by animal, its picture after a skip
    std::array<int, 6> FIELD(CorrectAngles, {270, 224, 180, 134, 45, 0}); // of the pointer, by setting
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
    void ShowSolved() override;

    Ref<AnimalScript> AnimalOn(int place) const;
    void Turn(int setting, Ex places);
    void ShowGlow(bool shown);

    int mSetting = 0; // the pointer's
    Ex mPointedAt;
};

} // namespace com::quarrow::kh2::KH2_CH7_SC3_PZ8_Podium_Puzzle
