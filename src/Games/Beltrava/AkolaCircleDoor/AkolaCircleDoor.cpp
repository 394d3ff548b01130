/*
 * Runs the two rings of a round door. Turning a ring plays a sound, and letting go of it rounds
 * its angle and has the manager judge both rings. When both pass, the manager completes the
 * puzzle, and Solved sets them exactly upright and swaps the closed door's parts for the open one.
 */
#include "AkolaCircleDoor.h"

namespace Quarrow::Puzzles::AkolaCircleAlignPuzzle {

COMPONENT(Circle)
COMPONENT(AkolaCircleAlignPuzzleManager)

static constexpr float cSolutionAngle = 0, cSoundEvery = 10; // degrees

// ---- A ring ----

bool Circle::Grip() { return Game()->TakesInput(); }

void Circle::Turn(float degrees) {
    Turnable::Turn(degrees);
    // The sound is asked for once per ten degrees of turning, and one that still plays is not
    // started again.
    if (HasTurnedBy(cSoundEvery))
        Game()->sounds.PlayUnlessPlaying(m_SoundRotate);
}

void Circle::LetGo(bool forced) {
    // A forced release ends here, so it can never solve the puzzle.
    if (forced)
        return TurnBack();
    Puzzle::PlaySound(m_SoundRotateStop);
    // Rounding to a whole degree has to come before the judging. With a solutionoffset of 0, a
    // ring left at 0.4 degrees comes to rest at 0 and can still pass.
    SnapTo(NearestMultiple(Owner()->LocalAngle(), 1));
    Game()->ValidateSolution();
}

Vec2 Circle::FromCentre(Vec2 world) const { return Game()->puzzleTransform->ToLocal(world) - Owner()->LocalPosition(); }

// ---- The door ----

void AkolaCircleAlignPuzzleManager::LayOut() {
    ShowDoor(false);
    outerCircle->SnapTo(outerCircleStartAngle);
    innerCircle->SnapTo(innerCircleStartAngle);
}

void AkolaCircleAlignPuzzleManager::ShowSolved() {
    if (!IsNimbrelGameMode())
        PlaySound(m_SoundDoorOpen);
}

void AkolaCircleAlignPuzzleManager::Solved() {
    outerCircle->SnapTo(cSolutionAngle);
    innerCircle->SnapTo(cSolutionAngle);
    // In Nimbrel mode the rings, now upright, stay in view on the closed door.
    ShowDoor(!IsNimbrelGameMode());
}

void AkolaCircleAlignPuzzleManager::ShowDoor(bool open) {
    SetShown(circleDoorOpen, open);
    ShowAll({circleDoorClosed, outerCircle->Owner(), innerCircle->Owner(), centerCircle, centerKnob}, !open);
}

void AkolaCircleAlignPuzzleManager::ValidateSolution() {
    auto passes = [this](Ref<Circle> ring) { return IsNearAngle(ring->Owner()->LocalAngle(), cSolutionAngle, solutionoffset); };
    if (passes(outerCircle) && passes(innerCircle))
        Completed();
}

} // namespace Quarrow::Puzzles::AkolaCircleAlignPuzzle
