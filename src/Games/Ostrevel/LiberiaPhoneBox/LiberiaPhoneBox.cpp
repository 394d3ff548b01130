/*
 * Drives a lock of three wheels whose wanted angles come from text. SetUp parses each entry of
 * outputSequence into mSteps, and mStep says which entry the wheels are compared with. A wheel
 * that is let go snaps to a multiple of its sectorAngle, and the end of that snap calls
 * CheckForWinCondition, which reads the real angles of the wheels.
 */
#include "LiberiaPhoneBox.h"

#include <sstream>

namespace com::quarrow::ozc::liberiaphoneboxlockpuzzle {

DATA_ASSET(LiberiaPuzzleDatabase)
COMPONENT(SymbolRotationWheels)
COMPONENT(LiberiaPhoneBoxLockManager)

static constexpr int cWheels = 3;
static constexpr float cSnapSeconds = 0.5f;

// "45|0|270" gives {45, 0, 270}. "45|0" fails for want of a second bar, and "45|0|270|9" because
// something other than white space is left over.
static std::optional<std::array<int, cWheels>> ReadStep(const std::string& text) {
    std::istringstream parts(text);
    std::array<int, cWheels> angles = {};
    char first = 0, second = 0;
    parts >> angles[0] >> first >> angles[1] >> second >> angles[2];
    if (!parts || first != '|' || second != '|' || !(parts >> std::ws).eof())
        return {};
    return angles;
}

Ref<Sprite> LiberiaPuzzleDatabase::Symbol(int spriteType, int number) const {
    return GetSpriteFromList(spriteType == 0 ? _SmallSpriteData : spriteType == 1 ? _MediumSpriteData : _BigSpriteData, number);
}

// ---- A wheel ----

void SymbolRotationWheels::ResetWheel(float seconds) {
    Ref<LiberiaPuzzleDatabase> database = Game()->_PuzzleDatabase;
    for (int number = 0; const Ref<SpriteRenderer>& symbol : renderers)
        SetPicture(symbol, database ? database->Symbol(spriteType, number++) : nullptr);
    SnapTo(0, seconds);
    // The symbols are set at once for the final angle, even if the wheel still takes some time to
    // get there.
    SetSymbolsUprightFor(0);
}

bool SymbolRotationWheels::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(dialRotateSound);
    SetShown(glowCircle, true);
    return true;
}

void SymbolRotationWheels::Turn(float degrees) {
    Turnable::Turn(degrees);
    // Read after the base class has turned the wheel: at 30 degrees the symbols get -30, which
    // adds up to upright.
    SetSymbolsUprightFor(Owner()->LocalAngle());
}

void SymbolRotationWheels::LetGo(bool forced) {
    SetShown(glowCircle, false);
    if (!forced)
        return SnapToNearestCheckPoint();
    TurnBack();
    SetSymbolsUprightFor(Owner()->LocalAngle());
}

void SymbolRotationWheels::SnapToNearestCheckPoint() {
    // With a sectorAngle of 45, a wheel left at 50 goes to 45 and one left at 70 goes to 90.
    float target = NearestMultiple(Owner()->LocalAngle(), sectorAngle, Halfway::Down);
    SetSymbolsUprightFor(target);
    // The check has to wait for the end of the snap, since until then the wheel isn't at its
    // target.
    SnapTo(target, cSnapSeconds, [this] { Game()->CheckForWinCondition(); });
}

void SymbolRotationWheels::SetSymbolsUprightFor(float wheelAngle) {
    for (const Ref<SpriteRenderer>& symbol : renderers)
        if (symbol)
            symbol->Owner()->SetLocalAngle(-wheelAngle);
}

// ---- The lock ----

bool LiberiaPhoneBoxLockManager::SetUp() {
    // CheckForWinCondition indexes the first three wheels and mSteps[0] without asking, so both
    // must exist.
    if (symbolRotationWheels.size() < cWheels || outputSequence.empty())
        return WrongData("the lock needs {} symbolRotationWheels, and a step in outputSequence", cWheels);
    for (const std::string& text : outputSequence) {
        std::optional<std::array<int, cWheels>> step = ReadStep(text);
        if (!step)
            return WrongData("outputSequence needs three whole angles with | between them, not \"{}\"", text);
        mSteps.push_back(*step);
    }
    return true;
}

void LiberiaPhoneBoxLockManager::LayOut() {
    for (const Ref<SymbolRotationWheels>& wheel : symbolRotationWheels)
        wheel->ResetWheel(IsOpening() ? 0 : cSnapSeconds);
    BeginStep(0);
}

void LiberiaPhoneBoxLockManager::ShowReset() {
    ShowAll(greenGlowSprites, false);
    ShowOnly(textBoxes, 0);
}

void LiberiaPhoneBoxLockManager::BeginStep(int step) {
    mStep = step;
    // The angle is worked out from the step and not added to the present one: step 2 is -180, and
    // step 0 brings the bar home.
    Play(LocalTurnTo(bar, -90.0f * step, 1));
}

void LiberiaPhoneBoxLockManager::CheckForWinCondition() {
    for (int i = 0; i < cWheels; i++)
        if (!IsNearAngle(symbolRotationWheels[i]->Owner()->LocalAngle(), mSteps[mStep][i], 1))
            return;
    // The last step leaves here, so mStep stays a valid index of mSteps.
    if (mStep + 1 == std::ssize(mSteps))
        return Completed();
    PlaySound(levelCompleteSound);
    PlaySound(barRotatingSound);
    SetShown(EntryOf(greenGlowSprites, mStep), true);
    SetShown(EntryOf(textBoxes, mStep + 1), true);
    BeginStep(mStep + 1);
}

} // namespace com::quarrow::ozc::liberiaphoneboxlockpuzzle
