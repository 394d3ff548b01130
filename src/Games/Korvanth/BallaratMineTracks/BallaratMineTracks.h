#pragma once
// Loads stand on two rings of rail that cross. A button moves all that is on its ring on by one place, also what stands at the
// crossings. Solved when each load stands where it belongs.
// "Ballarat-Matchpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Ballarat_MatchPuzzle {

class MatchPuzzleHandler;

class TargetPos : public Component {
public:
    Ref<TargetPos> REQUIRED(nextPos);
    Ref<TargetPos> FIELD(nextPos2); // at a crossing: the next one for button 2, if it is another one
    int FIELD(posId, 0);            // the button that moves what is here. 0 at a crossing, where both buttons do

    Ref<TargetPos> Next(int button) const { return button == 2 && posId == 0 && nextPos2 ? nextPos2 : nextPos; }
};

class Symbol : public Component {
public:
    Ref<TargetPos> REQUIRED(posAt);
    Ref<TargetPos> REQUIRED(correctPos);

    void ResetEntity();
    bool IsMovedBy(int button) const { return posAt->posId == 0 || posAt->posId == button; }
    TweenTicket MoveMe(int button);

private:
    Ref<TargetPos> mInitialAttachedTo;
};

class SwitchButton : public Piece<MatchPuzzleHandler>, public PointerClickHandler {
public:
    int FIELD(id, 1);

private:
    void OnPointerClick(PointerEvent&) override;
};

class MatchPuzzleHandler : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkipPuzzle); // takes its place after a skip
    std::vector<Ref<Symbol>> REQUIRED(symbols);
    Ref<SoundClip> FIELD(_Click);

    MatchPuzzleHandler() : Puzzle({.id = "Ballarat-Matchpuzzle"}) {}

    Routine OnSwitchButtonTapped(int button);

private:
    void LayOut() override;
    void ShowSolved() override { ShowSkipState(true); }
    void ShowSkipState(bool skipped) { ShowSolvedPicture(_PuzzleBase, _OnSkipPuzzle, skipped); }
    void CheckWin();
};

} // namespace Quarrow::Puzzles::Ballarat_MatchPuzzle
