#pragma once
// A locker in a tree. Each tap on one of its buttons shows the next of the four symbols of its column. A note beside it opens and
// closes at a tap. Solved when every button shows its own symbol.
// "KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle {

class Tree_Locker_PuzzleManager;

class ButtonScript : public Piece<Tree_Locker_PuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    int FIELD(ButtonID, 1);
    bool FIELD(Col1, false), FIELD(Col2, false), FIELD(Col3, false);      // the column that it is in
    int FIELD(Col1_count, 0), FIELD(Col2_count, 0), FIELD(Col3_count, 0); // where it starts in the cycle of this column
    int FIELD(ResetInt, 0);                                               // where a reset puts it
    int FIELD(CorrectInt, 0);
    Ref<SoundClip> FIELD(PressSound);

    int Start() const { return Col3 ? Col3_count : Col2 ? Col2_count : Col1_count; }
    void Show(Ref<Sprite> symbol) { Picture()->_Sprite = symbol; }

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
    void SetFinalState() override;
};

class TreeLocker_Clue : public Piece<Tree_Locker_PuzzleManager>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(m_clueSound);

private:
    void OnPointerDown(PointerEvent&) override;
};

class Tree_Locker_PuzzleManager : public SteppingPuzzle {
public:
    std::vector<Ref<Sprite>> FIELD(_Symbols);             // what each button has to show, by ButtonID
    std::vector<int> FIELD(m_initialIndexID);             // what it shows after a reset: a number in _Symbols, from 1
    std::vector<Ref<ButtonScript>> FIELD(_ButtonSymbols); // the buttons, in the order of m_initialIndexID
    std::vector<Ref<Sprite>> FIELD(_Col1ButtonSymbols), FIELD(_Col2ButtonSymbols), FIELD(_Col3ButtonSymbols); // the cycles
    Ref<Object> FIELD(clue);                                                                                  // the closed note
    Ref<Object> FIELD(ClueOpened);

    Tree_Locker_PuzzleManager()
        : SteppingPuzzle({.id = "KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle", .hides = Buttons::Reset, .pausesUnder = cAnyCover}) {}

    bool NoteOpened() const { return ClueOpened && ClueOpened->IsActiveSelf(); }
    void OpenNote(bool opened);

private:
    bool SetUp() override;
    void ShowReset() override;
    void ShowSolved() override;
    void Paused(bool paused) override;
    void Closed() override { OpenNote(false); }
};

} // namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle
