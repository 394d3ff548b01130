#include "HealerDoor.h"

namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle {

COMPONENT(PieceScript)
COMPONENT(LanternScript)
COMPONENT(HealerDoorScript)

static constexpr int cStep = 60; // degrees

// ---- A piece ----

void PieceScript::OnPointerDown(PointerEvent&) {
    if (Game()->IsLanternTurned())
        Game()->StepAndJudge(*this, PieceSound);
}

void PieceScript::ShowFace() { Owner()->SetLocalAngle(cStep * Face()); }

// ---- The lantern ----

void LanternScript::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(LanternSound);
    Schedule(Game()->Flip(Owner()));
}

Routine HealerDoorScript::Flip(Ref<Object> tapped) {
    Lock busy = Busy(), noInput = SceneInputOff();
    Ref<Object> lantern = IsLanternTurned() ? Lantern2 : tapped;
    LanternPos = 1 - LanternPos;
    if (IsLanternTurned())
        pattern->SetActive(false);
    TweenTicket turn = Play(TiltTo(lantern, {0, 180}, 0.5f));
    co_await Seconds(0.15f);
    ShowSide(LanternPos);
    co_await turn;
    lantern->SetTilt({0, 0});
}

void HealerDoorScript::ShowSide(int side) {
    Lantern1->SetEnabled(side == 0);
    for (int i : {0, 1})
        SetShown(Lantern1->Owner()->Child(i), side == 0);
    Lantern2->SetActive(side == 1);
    pattern->SetActive(side == 0);
}

// For a reset and a skip, which may cut a flip short.
void HealerDoorScript::EndFlip(int side) {
    for (const Ref<Object>& lantern : {Lantern1->Owner(), Lantern2})
        lantern->SetTilt({0, 0});
    ShowSide(side);
}

// ---- The door ----

bool HealerDoorScript::SetUp() {
    for (const Ref<PieceScript>& piece : Pieces)
        Add(piece, {.count = 360 / cStep, .start = Notches{.count = 360 / cStep}.Beside(piece->InitialRotateValue / cStep)});
    return NeedsAllRight();
}

void HealerDoorScript::LayOut() {
    PutAtStart();
    LanternPos = 0;
    EndFlip(0);
}

void HealerDoorScript::ShowSolved() {
    PutAtTarget();
    EndFlip(1);
}

} // namespace com::quarrow::kh2::KH2_CH8_SC2_PZ6_Healer_Door_Puzzle
