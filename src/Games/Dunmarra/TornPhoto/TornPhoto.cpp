/*
 * Lets scraps be dragged and turned until each is fixed at its winPos. A scrap tests its own place
 * during a drag and on a tap, fixes itself, and then has the board test whether all are snapped.
 * The board's presentTopLayer is shared: each press takes the next order from it, so the scrap
 * touched last lies on top.
 */
#include "TornPhoto.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ4::Photo_Puzzle {

COMPONENT(PhotoPiece)
COMPONENT(PhotoManager)
COMPONENT(PhotoPuzzleManager)

using Sounds = PhotoManager::Sounds;

static constexpr Vec2 cMarginForSnap = {0.4f, 0.4f};
// A fixed scrap goes below the loose ones, so it doesn't cover those that are still to be placed.
static constexpr int cFixedOrder = 2, cLooseOrder = 3;

// ---- A scrap ----

void PhotoPiece::Fix() {
    PutOn(winPos);
    Owner()->SetLocalAngle(0);
    snapped = true;
    SetTouchable(Area(), false);
}

void PhotoPiece::SetOrder(int order) { Engine::SetOrder(Picture(), order); }

void PhotoPiece::Pressed() { SetOrder(Game()->board->presentTopLayer++); }

bool PhotoPiece::Grip() {
    if (!Game()->IsRunning())
        return false;
    mButtonsHidden = Game()->Hide(Buttons::Both);
    Game()->board->PlaySound(Sounds::PickUp);
    return true;
}

bool PhotoPiece::Follows() const { return Game()->TakesInput(); }

void PhotoPiece::LetGo(bool forced) {
    mButtonsHidden = {};
    // A scrap can snap in the middle of a drag, while it still has the high order from the press.
    // It sinks here, and the snap sound stands in for the drop sound.
    if (snapped)
        SetOrder(cFixedOrder);
    else if (!forced)
        Game()->board->PlaySound(Sounds::Drop);
}

void PhotoPiece::Tapped() {
    if (!Game()->TakesInput())
        return;
    // The check comes before the turn, so a tap fixes an upright scrap near its place and doesn't
    // turn it away.
    CheckPosition();
    if (snapped)
        SetOrder(cFixedOrder);
    else
        Schedule(TurnAQuarter());
}

Routine PhotoPiece::TurnAQuarter() {
    Puzzle::Lock busy = Game()->Busy();
    Game()->board->PlaySound(Sounds::Rotate);
    // The target is counted from the angle at this moment, so a turn begun halfway through another
    // would not end on a quarter. The lock is held until the turn is over.
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() - 90, 0.5f));
}

void PhotoPiece::CheckPosition() {
    if (Owner()->LocalAngle() != 0 || !IsNear(winPos, cMarginForSnap))
        return;
    Fix();
    Game()->board->PlaySound(Sounds::Snap);
    Game()->board->CheckCondition();
}

// ---- The board ----

void PhotoManager::ShowWholePhoto() {
    if (!solved_photo)
        return;
    SetShown(solved_photo, true);
    solved_photo->_Order = presentTopLayer++;
    Play(FadeTo(solved_photo, 1, 0.5f));
}

void PhotoManager::PlaySound(Sounds sound) const {
    // The clips must stand in the order of the enum Sounds, whose value is the index.
    Puzzle::PlaySound(std::array{m_rotationSound, m_snapSound, m_pickUpSound, m_dropSound}[static_cast<int>(sound)]);
}

void PhotoManager::CheckCondition() {
    if (std::ranges::all_of(photoPieces, &PhotoPiece::snapped))
        Game()->Completed();
}

// ---- The entry ----

bool PhotoPuzzleManager::SetUp() {
    board = FindOnBoard<PhotoManager>(*Owner());
    if (!board)
        return WrongData("the board needs a PhotoManager");
    // A scrap that is switched off can't be placed by the player, and would keep CheckCondition
    // from ever finding all of them snapped.
    std::erase_if(board->photoPieces, [](const Ref<PhotoPiece>& piece) { return !piece->Owner()->IsActive(); });
    return true;
}

void PhotoPuzzleManager::LayOut() {
    for (const Ref<PhotoPiece>& piece : board->photoPieces)
        piece->snapped = false;
}

void PhotoPuzzleManager::ShowReset() {
    for (const Ref<PhotoPiece>& piece : board->photoPieces)
        piece->SetOrder(cLooseOrder);
}

void PhotoPuzzleManager::ShowSolved() { std::ranges::for_each(board->photoPieces, &PhotoPiece::Fix); }

void PhotoPuzzleManager::Solved() {
    board->ShowWholePhoto();
    UpdateScaleInOutDuration(0, 0);
}

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ4::Photo_Puzzle
