/*
 * Runs a wall of arrows together with a paper that unfolds into a clue. A tap on an arrow
 * schedules Press, which flips it, checks the solution and clears the wall after a wrong one. A
 * tap on either paper swaps the two and hands the back key over or gives it up through
 * OnPaperTapped.
 */
#include "WallClue.h"

namespace com::quarrow::kh2::KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle {

COMPONENT(ArrowScript)
COMPONENT(WallClueScript)
COMPONENT(Wall_Clue_Puzzle_Manager, CheckSolution)

void ArrowScript::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && Game()->InputEnabled)
        Schedule(Game()->Press(this));
}

void ArrowScript::ShowState() {
    if (!Game()->IsOpening())
        SetShown(EntryOf(Game()->PressedArrows, ArrowID), IsOn());
}

void WallClueScript::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(paperSound);
    SetShown(otherPaper, true);
    Owner()->SetActive(false);
    Game()->OnPaperTapped(otherPaper == Game()->Clue);
}

bool Wall_Clue_Puzzle_Manager::SetUp() {
    for (const Ref<ArrowScript>& arrow : AllArrows)
        mArrows.Add(arrow, arrow->CorrectArrow);
    return mArrows.CountRight() > 0 || WrongData("AllArrows has no CorrectArrow");
}

void Wall_Clue_Puzzle_Manager::LayOut() {
    mArrows.Clear();
    // FoldClue returns early if the clue isn't open, and isn't called at all during the opening,
    // so the key is released here in any case.
    ReleaseBackKey();
    if (!IsOpening())
        FoldClue();
}

// The back key belongs to the clue exactly while the clue is seen.
void Wall_Clue_Puzzle_Manager::OnPaperTapped(bool opensClue) {
    if (!opensClue)
        return ReleaseBackKey();
    // FoldClue is silent because pausing, solving and closing use it too. The back key therefore
    // plays the paper's sound itself, as a tap does in OnPointerDown.
    CatchBackKey([this] {
        if (wallClueScript)
            PlaySound(wallClueScript->paperSound);
        FoldClue();
    });
}

void Wall_Clue_Puzzle_Manager::FoldClue() {
    if (!Clue || !Clue->IsActiveSelf())
        return;
    SetShown(Clue, false);
    SetShown(Folded_paper, true);
    ReleaseBackKey();
}

Routine Wall_Clue_Puzzle_Manager::Press(Ref<ArrowScript> arrow) {
    PlaySound(TapSound);
    arrow->Flip();
    CheckSolution();
    // A solved board must not go on to the rest and the possible LayOut below.
    if (IsSolved())
        co_return;
    co_await Rest(0.5, SceneInputOff());
    // One wrong arrow also releases the right ones pressed before it, since LayOut clears them
    // all.
    if (!arrow->CorrectArrow)
        LayOut();
}

void Wall_Clue_Puzzle_Manager::CheckSolution() {
    // With 5 right arrows, all 5 have to be in and no wrong one. SetUp refuses a board without
    // right arrows, for which the number would be 0.
    if (mArrows.HasOnlyRightOn(mArrows.CountRight()))
        Completed();
}

} // namespace com::quarrow::kh2::KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle
