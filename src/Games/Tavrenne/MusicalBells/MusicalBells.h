#pragma once
// Twelve bells with symbols, and a mark for each step of their melody. A right bell lights the next mark; the third wrong one
// shakes everything, and the melody begins again. Solved with the last mark.
// "KH2_CH8_SC1_PZ4_Musical_Bell_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::musicalbell {

class BellPuzzleManager;

class BellScript : public Piece<BellPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(BellID);          // 1 to 12: its sound, and its number in the melody
    int FIELD(SymbolNumber, 1); // the number of its marks, from 1
    float FIELD(xPos, 0.5f);    // the distance from the chime to the bell
    float FIELD(yPos, 0.5f);

private:
    void OnPointerClick(PointerEvent&) override;
};

class BellPuzzleManager : public Puzzle {
public:
    std::string FIELD(PuzzleID, "KH2_CH8_SC1_PZ4_Musical_Bell_Puzzle");
    std::vector<int> FIELD(CorrectSequence, {2, 4, 7, 5, 3, 6, 8, 10, 12, 1, 9, 7, 5, 11, 6, 8}); // the bells' numbers
    bool FIELD(isPanelShown, false);                                                              // true: the panel doesn't come
    std::vector<Ref<SpriteRenderer>> REQUIRED(Correct);                                           // by step
    std::vector<Ref<Object>> FIELD(CorrectOnBell);                                                // by the bells' symbols
    std::vector<Ref<Object>> FIELD(InCorrectOnBell);
    std::vector<Ref<BellScript>> REQUIRED(Bells);  // the bells in the order of their numbers. The first child of each is its ring
    std::vector<Ref<SoundClip>> FIELD(BellSounds); // by their numbers
    Ref<Object> FIELD(InstructionPanel);
    Ref<Object> FIELD(Main_Object);   // what is shaken
    Ref<Object> REQUIRED(FinalPiece); // the mark that wins
    Ref<Object> FIELD(BellChime);
    Ref<SoundClip> FIELD(ShakeSound);
    std::vector<Ref<Object>> FIELD(Tries_HUD); // one for each wrong bell. They fill from the last

    BellPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .pausesUnder = cAnyCover}) {}

    std::string pId() const override { return PuzzleID; }
    void Tap(Ref<BellScript> bell);
    void PlayBellSounds(int bell);
    void CheckCompletion();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void Paused(bool paused) override;
    void ShowSolved() override;

    Routine RingRight(Ref<BellScript> bell);
    Routine RingWrong(Ref<BellScript> bell);
    Routine Swing(Ref<BellScript> bell);
    Routine Shake();
    void ShowRings(bool shown);
    void Push(float x);
    void StartOver();

    size_t mStepsDone = 0;
    size_t mTriesLeft = 0;
    bool mPanelShown = false;
    Vec2 mPlace; // the place of the Main_Object
};

} // namespace com::quarrow::kh2::musicalbell
