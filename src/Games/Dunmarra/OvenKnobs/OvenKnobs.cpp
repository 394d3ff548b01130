#include "OvenKnobs.h"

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
    Puzzle::Lock busy = Game()->Busy();
    Game()->RotateNeedles(M_needles);
    int turn = M_RotateId == 1 ? cStep : M_RotateId == 0 ? -cStep : 0;
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + turn, cTurnSeconds));
    Game()->CheckForCompletion();
}

// ---- The oven ----

bool OvenPuzzleManager::SetUp() {
    Pointer::Current().SetMultiTouch(false);
    for (const Ref<Object>& needle : M_needles)
        mStart.push_back(Sixths(needle->LocalAngle()));
    for (const Ref<OvenPuzzle::Knobs>& knob : Knobs)
        mKnobsStart.push_back(knob->Owner()->LocalAngle());
    mStands = mStart;
    return M_FinalRotation.size() >= M_needles.size() || WrongData("M_FinalRotation needs an entry for each needle");
}

// It begins as it stands on the board, but a reset puts all at 0.
void OvenPuzzleManager::LayOut() {
    for (int i = 0; i < std::ssize(M_needles); i++)
        Put(i, IsOpening() ? mStart[i] : Sixths());
    for (int i = 0; i < std::ssize(Knobs); i++)
        Knobs[i]->Owner()->SetLocalAngle(IsOpening() ? mKnobsStart[i] : 0);
    if (!IsOpening())
        CheckForCompletion();
}

void OvenPuzzleManager::ShowSolved() {
    for (int i = 0; i < std::ssize(M_needles); i++)
        Put(i, Right(i));
    for (const Ref<OvenPuzzle::Knobs>& knob : Knobs)
        knob->Owner()->SetLocalAngle(0);
}

void OvenPuzzleManager::Put(int needle, Sixths stand) {
    mStands[needle] = stand;
    M_needles[needle]->SetLocalAngle(stand.Degrees());
}

void OvenPuzzleManager::RotateNeedles(const std::vector<int>& numbers) {
    for (int i = 0; i < std::ssize(M_needles); i++) {
        int links = std::ranges::count(numbers, i);
        for (int link = 0; link < links; link++)
            PlayKeySelectAudio();
        if (links == 0)
            continue;
        mStands[i].Turn(-1);
        Play(LocalTurnTo(M_needles[i], mStands[i].Degrees(), cTurnSeconds));
    }
}

void OvenPuzzleManager::PlayKeySelectAudio() {
    if (M_AudioSource && M_Clip_DrawerSound)
        M_AudioSource->PlayOnce(M_Clip_DrawerSound);
}

void OvenPuzzleManager::CheckForCompletion() {
    for (int i = 0; i < std::ssize(M_needles); i++)
        if (mStands[i].at != Right(i).at)
            return;
    Completed();
}

} // namespace Quarrow::DQ::Puzzles::CH4::PZ7::OvenPuzzle
