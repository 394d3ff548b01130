/*
 * A tap on a knob runs as one routine: the manager turns the linked needles, the knob turns
 * itself, and when it has stopped the manager compares every needle with its right angle. The
 * manager keeps the needles' angles in mStands, which hold where each is going and not where its
 * animation has got to. Put sets both at once for a reset and a skip, while RotateNeedles sets
 * mStands and lets the needle follow.
 */
#include "OvenKnobs.h"

#include "App/Sound/OptionalSound.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ7::OvenPuzzle {

COMPONENT(Knobs)
COMPONENT(OvenPuzzleManager, PlayKeySelectAudio)

static constexpr int cStep = 60; // degrees
static constexpr float cTurnSeconds = 1;

// ---- A knob ----

void Knobs::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(Rotate());
}

Routine Knobs::Rotate() {
    // Held until the routine ends, so it still covers the check after the turn.
    Puzzle::Lock busy = Game()->Busy();
    Game()->RotateNeedles(M_needles);
    int turn = M_RotateId == 1 ? cStep : M_RotateId == 0 ? -cStep : 0;
    // Only the knob's turn is awaited. The needles take the same cTurnSeconds, so they need no
    // wait of their own.
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + turn, cTurnSeconds));
    Game()->CheckForCompletion();
}

// ---- The oven ----

bool OvenPuzzleManager::SetUp() {
    // Right() reads M_FinalRotation by needle number without a check, so a shorter list must be
    // refused here. Extra entries do no harm.
    return M_FinalRotation.size() >= M_needles.size() || WrongData("M_FinalRotation needs an entry for each needle");
}

void OvenPuzzleManager::LayOut() {
    mStands.clear();
    for (const Ref<Object>& needle : M_needles)
        mStands.push_back(needle->LocalAngle());
}

// Turns all needles to 0, which needn't be how content has placed them.
void OvenPuzzleManager::ShowReset() {
    for (int i = 0; i < std::ssize(M_needles); i++)
        Put(i, 0);
    TurnKnobsBack();
    CheckForCompletion();
}

void OvenPuzzleManager::ShowSolved() {
    for (int i = 0; i < std::ssize(M_needles); i++)
        Put(i, Right(i));
    TurnKnobsBack();
}

void OvenPuzzleManager::Put(int needle, float degrees) {
    // Writes to an existing entry, so LayOut must have filled mStands before.
    mStands[needle] = degrees;
    M_needles[needle]->SetLocalAngle(degrees);
}

void OvenPuzzleManager::TurnKnobsBack() {
    for (const Ref<OvenPuzzle::Knobs>& knob : Knobs)
        if (knob)
            knob->Owner()->SetLocalAngle(0);
}

void OvenPuzzleManager::RotateNeedles(const std::vector<int>& numbers) {
    for (int i = 0; i < std::ssize(M_needles); i++) {
        // Going through the needles and not the numbers means that a number without a needle is
        // passed over.
        int links = std::ranges::count(numbers, i);
        for (int link = 0; link < links; link++)
            PlayKeySelectAudio();
        if (links == 0)
            continue;
        // A needle at 90 stands at 30 in mStands from now on, though it takes a second to get
        // there. The next step counts from 30.
        mStands[i] = WrapAngle(mStands[i] - cStep);
        Play(LocalTurnTo(M_needles[i], mStands[i], cTurnSeconds));
    }
}

void OvenPuzzleManager::PlayKeySelectAudio() { PlayOnceIfSet(M_AudioSource, M_Clip_DrawerSound); }

void OvenPuzzleManager::CheckForCompletion() {
    // Steps of 60 degrees give a needle just six angles. After a reset to 0 these are the
    // multiples of 60, so a right angle of 45 could never be met.
    for (int i = 0; i < std::ssize(M_needles); i++)
        if (!IsNearAngle(mStands[i], Right(i), 0.01f))
            return;
    Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH4::PZ7::OvenPuzzle
