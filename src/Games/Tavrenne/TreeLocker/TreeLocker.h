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
    bool FIELD(Col1, false), FIELD(Col2, false), FIELD(Col3, false); // the column that it is in
    int FIELD(ResetInt, 0), FIELD(CorrectInt, 0);                    // where it starts in the column's cycle, and its target
    Ref<SoundClip> FIELD(PressSound);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
    void SetInitState() override;
    void SetFinalState() override;
    void Show(Ref<Sprite> symbol) { Get<SpriteRenderer>()->_Sprite = symbol; }
};

class TreeLocker_Clue : public Piece<Tree_Locker_PuzzleManager>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(m_clueSound);

private:
    void OnPointerDown(PointerEvent&) override;
};

class Tree_Locker_PuzzleManager : public SteppingPuzzle {
public:
    std::vector<Ref<Sprite>> REQUIRED(_Symbols);             // what each button has to show, by ButtonID
    std::vector<int> FIELD(m_initialIndexID);                // what it shows at first: a number in _Symbols, from 1
    std::vector<Ref<ButtonScript>> REQUIRED(_ButtonSymbols); // the buttons
    std::vector<Ref<Sprite>> FIELD(_Col1ButtonSymbols), FIELD(_Col2ButtonSymbols), FIELD(_Col3ButtonSymbols); // the cycles
    Ref<Object> REQUIRED(clue);                                                                               // the closed note
    Ref<Object> REQUIRED(ClueOpened);

    Tree_Locker_PuzzleManager()
        : SteppingPuzzle({.id = "KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle", .hides = Buttons::Reset, .pausesUnder = cAnyCover}) {}

    bool NoteOpened() const { return ClueOpened->IsActiveSelf(); }
    void OpenNote(bool opened);

private:
    bool SetUp() override;
    void ShowSolved() override;
    void Paused(bool paused) override;
    void Closed() override { OpenNote(false); }
};

} // namespace com::quarrow::kh2::KH2_CH4_SC2_PZ3_Tree_Locker_Puzzle
