/*
 * Lets the door's pieces be turned only while the lantern shows its dark side. A tap on the
 * lantern runs Flip, which changes mLanternSide, the state that the pieces ask about. Each turn of
 * a piece ends in CheckSolution, which completes the puzzle when all of them stand at 0.
 */
#include "HealerDoor.h"

#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle {

COMPONENT(PieceScript)
COMPONENT(LanternScript)
COMPONENT(HealerDoorScript, CheckSolution)

// ---- A piece ----

bool PieceScript::IsRight() const { return IsNearAngle(Owner()->LocalAngle(), 0, 0.1f); }

void PieceScript::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput() || !Game()->IsLanternTurned())
        return;
    // Six taps make a full turn, so a piece that starts at 240 is right after two.
    Owner()->SetLocalAngle(Owner()->LocalAngle() + 60);
    Puzzle::PlaySound(PieceSound);
    Game()->CheckSolution();
}

// ---- The lantern ----

void LanternScript::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(LanternSound);
    Schedule(Game()->Flip(Owner()));
}

Routine HealerDoorScript::Flip(Ref<Object> tapped) {
    Lock busy = Busy(), noInput = SceneInputOff();
    // Chosen before the side changes: the dark lantern turns if it is showing, otherwise the
    // object that was tapped.
    Ref<Object> lantern = IsLanternTurned() ? Lantern2 : tapped;
    mLanternSide = 1 - mLanternSide;
    // Going dark, the pattern vanishes at once; the pictures change 0.15 seconds into the
    // half-second turn.
    if (IsLanternTurned())
        SetShown(pattern, false);
    TweenTicket turn = Play(TiltTo(lantern, {0, 180}, 0.5f));
    co_await Seconds(0.15f);
    ShowSide(mLanternSide);
    co_await turn;
    // Back to no tilt, so that the next flip again has its full 180 degrees to go.
    lantern->SetTilt({0, 0});
}

void HealerDoorScript::ShowSide(int side) {
    // Only the renderer is switched off here; the object itself stays active, so its two children
    // are hidden one by one.
    Lantern1->SetEnabled(side == 0);
    for (int i : {0, 1})
        SetShown(Lantern1->Owner()->Child(i), side == 0);
    Lantern2->SetActive(side == 1);
    SetShown(pattern, side == 0);
}

// ---- The door ----

void HealerDoorScript::CheckSolution() {
    if (std::ranges::all_of(Pieces, &PieceScript::IsRight))
        Completed();
}

void HealerDoorScript::ShowReset() {
    for (const Ref<PieceScript>& piece : Pieces)
        piece->Owner()->SetLocalAngle(piece->InitialRotateValue);
}

void HealerDoorScript::ShowSolved() {
    for (const Ref<PieceScript>& piece : Pieces)
        piece->Owner()->SetLocalAngle(0);
    for (const Ref<Object>& lantern : {Lantern1->Owner(), Lantern2}) // a flip may be cut short
        lantern->SetTilt({0, 0});
    ShowSide(1);
}

} // namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle
