/*
 * Lets the player push stones in and judges them as soon as four are in. A press flips its stone
 * and then calls CheckAnswer, which either completes the puzzle or schedules SpringBack. mStones
 * holds the state for both, filled once by SetUp.
 */
#include "TriangleWall.h"

namespace com::quarrow::KH2_CH7_SC3_PZ7_Triangle_Wall_Puzzle {

COMPONENT(PuzzlePieceScript)
COMPONENT(TriangleWallPuzzleManager)

constexpr int cStonesToPush = 4;

void PuzzlePieceScript::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // The flip comes before CheckAnswer, so that this press is counted too.
    Flip();
    Puzzle::PlaySound(Game()->ButtonPressSound);
    Game()->CheckAnswer();
}

void PuzzlePieceScript::ShowState() {
    Ref<SpriteRenderer> picture = Picture();
    // A stone that is pushed in is shown by hiding its picture. While the board opens, the picture
    // stays as it is.
    if (picture && !Game()->IsOpening())
        picture->SetEnabled(!IsOn());
}

bool TriangleWallPuzzleManager::SetUp() {
    for (const Ref<PuzzlePieceScript>& stone : Pieces)
        mStones.Add(stone, stone->isCorrect);
    return mStones.CountRight() >= cStonesToPush || WrongData("Pieces needs {} that are correct", cStonesToPush);
}

void TriangleWallPuzzleManager::CheckAnswer() {
    // The right four also make a count of four, so this case has to be tested first. With one to
    // three stones in, neither case applies and the player goes on.
    if (mStones.HasOnlyRightOn(cStonesToPush))
        Completed();
    else if (mStones.CountOn() == cStonesToPush)
        Schedule(SpringBack());
}

Routine TriangleWallPuzzleManager::SpringBack() {
    // The wrong four stay visible for a second before they are released.
    co_await Rest(1, SceneInputOff());
    PlaySound(ButtonResetSound);
    mStones.Clear();
    co_await Rest(1, SceneInputOff());
}

} // namespace com::quarrow::KH2_CH7_SC3_PZ7_Triangle_Wall_Puzzle
