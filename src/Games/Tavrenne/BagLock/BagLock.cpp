/*
 * Runs the stack of wheels. Letting go of a wheel tests its own probe, then that of the next loose
 * wheel above, and then whether all are attached. The ChildbagWheel links and the IsAttached flags
 * together say which wheels turn as one, so no separate list of groups has to be kept up to date.
 */
#include "BagLock.h"

namespace Quarrow::KH2::Puzzles::CH1::SC2::PZ2::BagPuzzle {

COMPONENT(RotateBagWheel)
COMPONENT(InitialeBagPuzzle)
COMPONENT(BagPuzzleManager)

// ---- A wheel ----

// A press on an attached wheel goes through to the wheel that carries it.
void RotateBagWheel::SetAttached(bool attached) {
    IsAttached = attached;
    Area()->SetEnabled(!attached);
}

// The wheels that it carries follow its snap, so that they stay in line.
void RotateBagWheel::AttachTo(Ref<Object> below) {
    for (const Driven& driven : DrivenWheels())
        driven.wheel->SetLocalAngle(below->LocalAngle());
    SetAttached(true);
}

void RotateBagWheel::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->M_BagPuzzle->PlayTapSound();
}

void RotateBagWheel::OnPointerUp(PointerEvent& event) {
    if (Game()->TakesInput() && !event.forced)
        Game()->M_BagPuzzle->PlayReleaseSound();
}

bool RotateBagWheel::Grip() { return Game()->TakesInput(); }

// Starts with the wheel itself and climbs until a wheel is loose. If B is attached to A and C is
// loose on B, A drives A and B.
std::vector<Turnable::Driven> RotateBagWheel::DrivenWheels() const {
    std::vector<Driven> wheels = {{Owner()}};
    for (Ref<RotateBagWheel> child = ChildbagWheel; child && child->IsAttached; child = child->ChildbagWheel)
        wheels.push_back({child->Owner()});
    return wheels;
}

void RotateBagWheel::LetGo(bool forced) {
    if (forced)
        return TurnBack();
    // The order matters: a hit turns this wheel and those it carries to a new angle, and only then
    // is the notch on top where the next probe should be tested. Completion comes last, as either
    // test may attach a wheel.
    Game()->M_BagPuzzle->CheckForHit(this);
    CheckChildHit();
    Game()->M_BagPuzzle->CheckforCompletion();
}

// The notch of the topmost wheel that this one carries may have come under the probe of the next.
void RotateBagWheel::CheckChildHit() {
    if (Ref<RotateBagWheel> loose = DrivenWheels().back().wheel->Get<RotateBagWheel>()->ChildbagWheel)
        Game()->M_BagPuzzle->CheckForHit(loose);
}

// ---- The stack ----

void InitialeBagPuzzle::Initialized() {
    for (const Ref<RotateBagWheel>& wheel : Wheels)
        wheel->Owner()->SetLocalAngle(Random::Int(30, 330));
}

void InitialeBagPuzzle::ResetGame() {
    // The last one is the base wheel. It keeps its flag, since CheckforCompletion asks for it too
    // and the base has nothing to lock onto.
    for (const Ref<RotateBagWheel>& wheel : Wheels | std::views::take(Wheels.size() - 1))
        wheel->SetAttached(false);
    Initialized();
}

void InitialeBagPuzzle::SkipGame() {
    for (const Ref<RotateBagWheel>& wheel : Wheels)
        wheel->Owner()->SetLocalAngle(0);
}

void InitialeBagPuzzle::CheckForHit(Ref<RotateBagWheel> wheel) {
    if (!wheel->M_RayPos)
        return;
    for (const Ref<Collider>& notch : CollidersAt(wheel->M_RayPos->Position())) {
        // A collider counts only if it has the tag of a notch and belongs to this board.
        if (notch->Owner()->Tag() != "Player" || !notch->Owner()->IsBelow(Game()->Owner()))
            continue;
        Puzzle::PlaySound(m_SnapSound);
        // The notch is a child of its wheel, so its parent gives the angle to take over. The first
        // notch found ends the search.
        return wheel->AttachTo(notch->Owner()->Parent());
    }
}

void InitialeBagPuzzle::CheckforCompletion() {
    if (std::ranges::all_of(Wheels, &RotateBagWheel::IsAttached))
        Game()->Completed();
}

// ---- The entry class ----

bool BagPuzzleManager::SetUp() {
    size_t count = Owner()->GetAllBelow<RotateBagWheel>(true).size();
    for (const Ref<RotateBagWheel>& wheel : M_BagPuzzle->Wheels) {
        size_t stacked = 0;
        // A chain without a loop can't be longer than the number of wheels. With three wheels, a
        // fourth step proves that one came twice, and DrivenWheels would never reach an end on
        // such links.
        for (Ref<RotateBagWheel> above = wheel; above; above = above->ChildbagWheel)
            if (++stacked > count)
                return WrongData("the ChildbagWheel links from {} need an end", wheel->Owner()->Name());
    }
    return true;
}

void BagPuzzleManager::LayOut() {
    // The first time, the wheels keep the flags that the content gave them. Later rounds have to
    // loosen them before new angles are drawn.
    if (std::exchange(mWasLaidOut, true))
        M_BagPuzzle->ResetGame();
    else
        M_BagPuzzle->Initialized();
}

void BagPuzzleManager::Ready() {
    if (StartTransform)
        StartTransform->SetLocalPosition({4.78f, -3.258f});
}

} // namespace Quarrow::KH2::Puzzles::CH1::SC2::PZ2::BagPuzzle
