/*
 * A press picks the ring, a drag turns it by the angle that the finger has swept round the ring's
 * centre, and a release keeps the turn or takes it back. The three handlers share mStartAngle,
 * which holds a value just while a turn is under way. A kept turn first raises the event for the
 * connectors, then tests the rings in entitiesToCheck.
 */
#include "MelbourneForestDoor.h"

namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle {

COMPONENT(Connector)
COMPONENT(RotateWheel)

static constexpr float cTolerance = 10; // degrees

void Connector::Created() { Game()->onRotationDone.Listen(this, &Connector::Check); }

RotateWheel::RotateWheel()
    : GuidedPuzzle(
          {.id = "Melbourne-ForestDoorPuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false},
          {.countsWhileOpening = true}) {}

bool RotateWheel::SetUp() {
    std::erase(entitiesToCheck, nullptr);
    // AreAllHome() is true for an empty list, so without this check the first release would solve
    // the door.
    return !entitiesToCheck.empty() || WrongData("entitiesToCheck needs a ring or more");
}

void RotateWheel::LayOut() {
    mToRotate = nullptr;
    for (const Ref<SpriteRenderer>& piece : Pieces())
        SetColor(piece, {1, 1, 1, 0});
}

void RotateWheel::ShowSolved() {
    for (const Ref<Object>& ring : Rings())
        if (ring)
            ring->SetLocalAngle(0);
    for (const Ref<SpriteRenderer>& piece : Pieces())
        Play(FadeTo(piece, 1, 0.7f));
}

void RotateWheel::OnPointerDown(PointerEvent& event) {
    if (!TakesMoves())
        return;
    // The hit may be a child of a ring, so the search climbs through its parents until one of them
    // is a ring.
    for (Ref<Object> hit = event.hit; hit; hit = hit->Parent())
        if (std::ranges::count(Rings(), hit)) {
            mToRotate = hit;
            break;
        }
    if (mToRotate)
        mStartAngle = mToRotate->Angle();
}

void RotateWheel::OnDrag(PointerEvent& event) {
    if (!mStartAngle)
        return;
    Vec2 centre = mToRotate->BoardPosition();
    // Worked out from the press each time, so no error adds up: a ring at 30, pressed at 80
    // degrees round its centre with the finger now at 120, goes to 30 + 120 - 80 = 70.
    mToRotate->SetAngle(*mStartAngle + (event.board - centre).Angle() - (event.pressedBoard - centre).Angle());
}

void RotateWheel::OnPointerUp(PointerEvent& event) {
    std::optional<float> before = std::exchange(mStartAngle, std::nullopt);
    if (!before)
        return;
    // A forced release undoes the turn, with no sound, event or check for a win.
    if (event.forced)
        return mToRotate->SetAngle(*before);
    PlaySound(_Rotate);
    onRotationDone.Raise();
    if (AreAllHome()) {
        ShowSolved();
        Completed();
    }
}

bool RotateWheel::AreAllHome() const {
    return std::ranges::all_of(
        entitiesToCheck, [](const Ref<Object>& ring) { return std::abs(ShortestTurn(ring->LocalAngle(), 0)) <= cTolerance; });
}

} // namespace Quarrow::Puzzles::Melbourne_ForestDoorPuzzle
