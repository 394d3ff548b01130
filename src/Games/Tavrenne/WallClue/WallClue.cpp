#include "WallClue.h"

namespace com::quarrow::kh2::KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle {

COMPONENT(ArrowScript)
COMPONENT(WallClueScript)
COMPONENT(Wall_Clue_Puzzle_Manager, CheckSolution)

void ArrowScript::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput() && Game()->InputEnabled)
        Schedule(Game()->Press(this));
}

void ArrowScript::ShowState() { Game()->PressedArrows[ArrowID]->SetActive(IsOn()); }

void WallClueScript::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        ShowOtherPaper();
}

void WallClueScript::ShowOtherPaper() {
    Puzzle::PlaySound(paperSound);
    Game()->ShowClue(otherPaper == Game()->Clue);
}

bool Wall_Clue_Puzzle_Manager::SetUp() {
    for (const Ref<ArrowScript>& arrow : AllArrows) {
        if (!AreIndexes({arrow->ArrowID}, PressedArrows.size()))
            return WrongData("PressedArrows has no picture for arrow {}", arrow->ArrowID);
        mArrows.Add(arrow, arrow->CorrectArrow);
    }
    return mArrows.CountRight() > 0 || WrongData("AllArrows has no CorrectArrow");
}

void Wall_Clue_Puzzle_Manager::LayOut() {
    mArrows.Clear();
    ShowClue(false);
}

// The back key belongs to the clue exactly while the clue is seen.
void Wall_Clue_Puzzle_Manager::ShowClue(bool shown) {
    Clue->SetActive(shown);
    Folded_paper->SetActive(!shown);
    if (shown)
        CatchBackKey([this] { wallClueScript->ShowOtherPaper(); });
    else
        ReleaseBackKey();
}

Routine Wall_Clue_Puzzle_Manager::Press(Ref<ArrowScript> arrow) {
    PlaySound(TapSound);
    arrow->Flip();
    CheckSolution();
    if (IsSolved())
        co_return;
    co_await Rest(0.5, SceneInputOff());
    if (!arrow->CorrectArrow)
        LayOut();
}

void Wall_Clue_Puzzle_Manager::CheckSolution() {
    if (mArrows.HasOnlyRightOn(mArrows.CountRight()))
        Completed();
}

} // namespace com::quarrow::kh2::KH2_CH8_SC1_PZ2_Wall_Clue_Puzzle
