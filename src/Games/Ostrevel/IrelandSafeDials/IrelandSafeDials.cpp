/*
 * Turns linked dials together and compares their numbers with the targets. The manager raises
 * events for reset, skip and completion, and each dial subscribes to them in Created. During play,
 * DrivenWheels names the dials that a grip affects; LetGo reads and snaps each of them before the
 * manager counts the right ones.
 */
#include "IrelandSafeDials.h"

namespace com::quarrow::ozc::irelandsafelockpuzzle {

COMPONENT(IrelandDial)
COMPONENT(IrelandManager)

static constexpr int cDials = 4, cNumberAngle = 45;

// ---- A dial ----

void IrelandDial::Created() {
    Game()->OnPuzzleReset.Listen(this, &IrelandDial::ShowStart);
    Game()->OnPuzzleSkip.Listen(this, [this] { SnapTo(finalAngle); });
    Game()->OnPuzzleComplete.Listen(this, &IrelandDial::ShowGlow);
}

void IrelandDial::ShowStart() {
    // While the puzzle is opening, the dial keeps the angle it has and only its number is read.
    if (!Game()->IsOpening())
        SnapTo(0);
    ReadNumber();
}

void IrelandDial::ShowGlow() {
    SetTouchable(myCollider, false);
    ShowFeedback(glowSprite);
}

void IrelandDial::ShowFeedback(const Ref<Sprite>& feedback) { SetPicture(feedbackSprite, feedback); }

bool IrelandDial::Grip() {
    if (!Game()->TakesInput())
        return false;
    for (const Driven& driven : DrivenWheels()) {
        Ref<IrelandDial> dial = driven.wheel->Get<IrelandDial>();
        dial->ShowFeedback(dial->selectionSprite);
    }
    Puzzle::PlaySound(rotateSound);
    return true;
}

std::vector<Turnable::Driven> IrelandDial::DrivenWheels() const {
    // The list begins with this dial, so the loops in Grip and LetGo treat it like the linked
    // ones.
    std::vector<Driven> wheels = {{Owner()}};
    for (const ConnectedDials& link : myConnectedDials)
        if (link.dial)
            wheels.push_back({link.dial->Owner(), link.isReverseDirection ? -1.0f : 1.0f});
    return wheels;
}

void IrelandDial::LetGo(bool forced) {
    // A forced release isn't judged, but it still clears the feedback and reads the numbers again.
    if (forced)
        TurnBack();
    for (const Driven& driven : DrivenWheels()) {
        Ref<IrelandDial> dial = driven.wheel->Get<IrelandDial>();
        dial->ShowFeedback(nullptr);
        // A dial that stands between two numbers isn't snapped and keeps -1 as its number.
        if (std::optional<int> centre = dial->ReadNumber())
            dial->SnapTo(*centre);
    }
    if (!forced)
        Game()->CheckForWinningCondtion();
}

// Where ranges overlap, the number that stands earlier in the table wins.
std::optional<int> IrelandDial::ReadNumber() {
    std::optional<int> centre = FirstNearAngle(Owner()->LocalAngle(), {45, 90, 135, 180, 225, 270, 315, 0}, angleRange);
    // Angle 0 gives number 1, 90 gives 90 / 45 + 1 = 3, and 315 gives 8.
    mNumberUnderPointer = centre ? *centre / cNumberAngle + 1 : -1;
    return centre;
}

// ---- The safe ----

bool IrelandManager::SetUp() { return dials.size() >= cDials || WrongData("dials needs {} entries", cDials); }

void IrelandManager::CheckForWinningCondtion() {
    if (std::ranges::count_if(dials, &IrelandDial::IsRight) == cDials)
        Completed();
}

} // namespace com::quarrow::ozc::irelandsafelockpuzzle
