#pragma once
// Petals stand round a face on a door. The player taps two; they slide outwards and swing round into each other's slots, and one
// that lands in its own slot sinks back in. When all are home, the face opens its mouth.
// "KH2_CH7_SC1_PZ3_Passage_Door_Puzzle"
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::kh2::KH2_CH7_SC1_PZ3_Passage_Door_Puzzle {

class PassageDoorManager;

class PetalScript : public Piece<PassageDoorManager, PairPiece> {
public:
    int FIELD(_CurrentPetalID);  // the slot where the petal is
    int FIELD(_CorrecttPetalID); // the slot where the petal belongs
    Ref<Object> FIELD(Selected);
    Ref<Object> REQUIRED(centerOfRotation); // its angle places the petal round the middle
    Ref<Object> REQUIRED(radius);           // below that: the petal's distance and tilt
    Ref<Object> REQUIRED(Displacement);     // where it slides out to
    bool FIELD(isPetalOut, true);

    void ShowChosen(Choice choice) override;
    bool IsHome() const { return _CurrentPetalID == _CorrecttPetalID; }
    void SlideIn();
    Routine SlideOut();
    TweenTicket SwingTo(const PetalScript& other);
};

class PassageDoorManager : public Puzzle {
public:
    std::string FIELD(PuzzleID, "KH2_CH7_SC1_PZ3_Passage_Door_Puzzle");
    std::vector<Ref<PetalScript>> REQUIRED(Petals);
    std::vector<Ref<Sprite>> FIELD(PetalSprites); // by slot: the picture of the petal that belongs there
    Ref<Object> REQUIRED(MidPoint);
    Ref<Object> FIELD(m_mouth);
    Ref<Object> FIELD(m_mouthFinalPos);
    Ref<SoundClip> FIELD(PieceSelectionSound);
    Ref<SoundClip> FIELD(PieceExchangeSound);
    Ref<SoundClip> FIELD(JawMoveSound);

    PassageDoorManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}
    std::string pId() const override { return PuzzleID; }

    void EnableUserInput();
    void DisableUserInput();
    void EnableInputAfterdelay();
    void PlayPieceSelectionSound() { PlaySound(PieceSelectionSound); }
    void PlaySoundsPieceExchangeSound() { PlaySound(PieceExchangeSound); }
    void CheckSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    Routine Exchange(Ref<PetalScript> first, Ref<PetalScript> second);

    PairPicker mPicker;
    std::vector<std::pair<int, bool>> mStart; // the start of each petal: its slot, and whether it is out
};

} // namespace com::quarrow::kh2::KH2_CH7_SC1_PZ3_Passage_Door_Puzzle
