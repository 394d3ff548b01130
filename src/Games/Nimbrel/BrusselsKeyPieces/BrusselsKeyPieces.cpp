/*
 * Turns the wheels by their angle on the board and compares the first three with the key's angles.
 * A released wheel snaps, and the check runs when that snap ends. Opening, solving and an
 * interrupted drag turn wheels without a check.
 */
#include "BrusselsKeyPieces.h"

namespace com::quarrow::nimbrel::brusselskeypiecepuzzle {

COMPONENT(KeyPieceWheel, SnapToNearestCheckPoint)
COMPONENT(BrusselsKeyPieceManager, PlayRotatingSound)

static constexpr std::array<float, 3> cKeyAngles = {0, 90, 90};
static constexpr float cTurnSeconds = 0.5f;

// ---- A wheel ----

float KeyPieceWheel::BoardAngle() const { return WrapAngle(Owner()->Angle() - Owner()->Board()->Angle()); }

void KeyPieceWheel::TurnTo(float boardAngle, float seconds, std::function<void()> then) {
    // Only the difference is taken from the board angle, because SnapTo works with the local one.
    // From 350 to 0 on the board is 10 degrees, so a local 30 becomes 40.
    SnapTo(Owner()->LocalAngle() + ShortestTurn(BoardAngle(), boardAngle), seconds, std::move(then));
}

void KeyPieceWheel::SnapToNearestCheckPoint(bool atOnce) {
    // Down sends 22.5 to 0, not to 45. If the player grips the wheel again before the snap ends,
    // this check is dropped, and the next snap brings its own.
    TurnTo(NearestMultiple(BoardAngle(), 45, Halfway::Down), atOnce ? 0 : cTurnSeconds,
           [this] { Game()->CheckForWinCondition(); });
}

bool KeyPieceWheel::Grip() {
    if (!Game()->TakesInput())
        return false;
    Game()->PlayRotatingSound();
    return true;
}

void KeyPieceWheel::LetGo(bool forced) {
    if (forced)
        return TurnBack();
    SnapToNearestCheckPoint(false);
}

// ---- The key ----

bool BrusselsKeyPieceManager::SetUp() {
    return _KeyPieceWheels.size() >= cKeyAngles.size() || WrongData("_KeyPieceWheels needs {} wheels", cKeyAngles.size());
}

// Only the first opening shows the wheels turning to their start.
void BrusselsKeyPieceManager::LayOut() {
    float seconds = std::exchange(mWasLaidOut, true) ? 0 : cTurnSeconds;
    for (const Ref<KeyPieceWheel>& wheel : _KeyPieceWheels)
        wheel->TurnTo(0, seconds);
}

void BrusselsKeyPieceManager::ShowSolved() {
    for (int i = 0; float angle : cKeyAngles)
        _KeyPieceWheels[i++]->TurnTo(angle, cTurnSeconds);
}

void BrusselsKeyPieceManager::CheckForWinCondition() {
    for (int i = 0; float angle : cKeyAngles)
        if (!IsNearAngle(_KeyPieceWheels[i++]->BoardAngle(), angle, 1))
            return;
    Completed();
}

} // namespace com::quarrow::nimbrel::brusselskeypiecepuzzle
