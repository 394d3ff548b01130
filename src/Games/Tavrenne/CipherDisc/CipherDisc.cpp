/*
 * Steps strips of symbols by swipes and, once they are right, parts the tablet and runs the
 * closing dialog. A strip turns the finger's path into steps and hands them to the manager, which
 * moves and judges it. The wheel takes no part in that: it only turns and snaps to notches. Solved
 * starts the timed ending, and both its last step and the closing of the board call Conclude,
 * where mIsConcluded keeps the dialog from running twice.
 */
#include "CipherDisc.h"

namespace Quarrow::KH2::Puzzles::CH2::SC2::PZ4::CipherPuzzleState1 {

DATA_ASSET(CipherSymbolData)
COMPONENT(CipherSwipe)
COMPONENT(CipherWheel, PlayDialog)
COMPONENT(CipherPuzzleManager)

// ---- A strip ----

// Swipes go up or down. A finger that has moved far to the right makes none.
int CipherSwipe::StepOf(const PointerEvent& finger) const {
    Vec2 way = finger.board - finger.pressedBoard;
    // The sign of x counts: 0.5 to the right cancels the swipe, but any distance to the left
    // leaves the decision to y.
    return way.x < 0.5f ? StepAlong(way.y, 0.1f) : 0;
}

void CipherSwipe::OnSwipe(int steps) { Game()->StepAndJudge(*this, Game()->m_SwipeSound, steps); }

void CipherSwipe::ShowFace() { Picture()->_Sprite = EntryOf(isLeft ? M_data->M_Leftsprites : M_data->M_rightsprites, Face()); }

// ---- The wheel ----

bool CipherWheel::Grip() {
    if (!Game()->TakesInput())
        return false;
    Puzzle::PlaySound(m_wheelSound);
    return true;
}

void CipherWheel::LetGo(bool forced) {
    // A forced release turns the wheel back, without the snap sound.
    if (forced)
        return TurnBack();
    Puzzle::PlaySound(mWheelSnapSound);
    SnapTo(clampAngle(Owner()->LocalAngle()));
}

float CipherWheel::clampAngle(float angle) {
    struct Notch {
        float upTo, at;
    };
    static constexpr std::array<Notch, 8> notches = {
        {{23.5f, 4}, {72.5f, 49.2f}, {118, 94.4f}, {162, 139.12f}, {207, 185.3f}, {250, 232.3f}, {295, 274.1f}, {335, 320}}};
    // The list has to stay in rising order, since the first limit not below the angle wins. 100
    // passes 23.5 and 72.5, stops at 118 and gives 94.4. 340 is beyond the last limit and comes
    // round to the first notch, 4.
    auto notch = std::ranges::find_if(notches, [angle](const Notch& notch) { return angle <= notch.upTo; });
    return notch != notches.end() ? notch->at : notches.front().at;
}

void CipherWheel::PlayDialog() { RunBlock(m_CipherEndDialog); }

// ---- The tablet ----

bool CipherPuzzleManager::SetUp() {
    size_t count = noOFRequiresSymbolPos;
    if (M_Data->M_SymbolPos.size() < count || M_Data->startSymbols.size() < count || M_Data->TargetSymbols.size() < count)
        return WrongData("M_Data needs an entry for each of the {} strips", count);
    for (size_t i = 0; i < count; i++) {
        Ref<CipherSwipe> strip = Spawn(M_CipherPrefab, M_CipherParent, M_Data->M_SymbolPos[i]);
        strip->isLeft = i < 2;
        // Symbols are numbered from 0, so a last number of 7 makes 8 faces.
        Add(strip, {.count = strip->M_totalSymbols + 1, .start = M_Data->startSymbols[i], .target = M_Data->TargetSymbols[i]});
    }
    return NeedsAllRight();
}

void CipherPuzzleManager::ShowSolved() {
    PutAtTarget();
    M_CipherWheel->Area()->SetEnabled(false);
}

void CipherPuzzleManager::Solved() {
    // Set before the routine starts, so that closing the board during its waits still brings the
    // words.
    mIsConcluded = false;
    Schedule(puzzleComplete());
}

Routine CipherPuzzleManager::puzzleComplete() {
    co_await Seconds(0.5f);
    M_CipherParent->SetActive(false);
    for (const auto& [half, way] : {std::pair(M_FinalState, -1.0f), std::pair(m_final2State, 1.08f)})
        if (half) {
            half->SetActive(true);
            Play(LocalMoveXTo(half, half->LocalPosition().x + way, 1));
        }
    // The halves' tweens weren't awaited; this lasts as long as they do.
    co_await Seconds(1);
    Conclude();
}

// Content may close the board so soon that its closing words are still to come.
void CipherPuzzleManager::Conclude() {
    if (!std::exchange(mIsConcluded, true) && M_CipherWheel)
        M_CipherWheel->PlayDialog();
}

} // namespace Quarrow::KH2::Puzzles::CH2::SC2::PZ4::CipherPuzzleState1
