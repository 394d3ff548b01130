#include "Games/Mechanics/PairPicker.h"

namespace Games {

void PairPiece::OnPointerDown(PointerEvent&) {
    if (mPicker && mPicker->mStyle.on == PairPicker::On::Down)
        mPicker->Pick(this);
}

void PairPiece::OnPointerUp(PointerEvent& event) {
    if (mPicker && mPicker->mStyle.on == PairPicker::On::Up && !event.forced)
        mPicker->Pick(this);
}

void PairPiece::OnPointerClick(PointerEvent&) {
    if (mPicker && mPicker->mStyle.on == PairPicker::On::Click)
        mPicker->Pick(this);
}

void PairPicker::Add(Ref<PairPiece> piece) {
    piece->mPicker = this;
    mPieces.push_back(piece);
}

void PairPicker::Pick(Ref<PairPiece> piece) {
    if (mPuzzle && mPuzzle->IsRunning() && mPuzzle->IsBusy())
        Puzzle::PlaySound(mStyle.busySound);
    if (!mPuzzle || !mPuzzle->TakesInput() || !piece->CanBePicked())
        return;
    if (!mFirst) {
        Puzzle::PlaySound(mStyle.firstSound);
        mFirst = piece;
        piece->ShowChosen(PairPiece::Choice::First);
    } else if (piece == mFirst && mStyle.again != Again::Pairs) {
        PickAgain();
    } else {
        Puzzle::PlaySound(mStyle.secondSound);
        piece->ShowChosen(PairPiece::Choice::Second);
        mPuzzle->Schedule(HandOver(std::exchange(mFirst, nullptr), piece));
    }
}

void PairPicker::PickAgain() {
    Puzzle::PlaySound(mStyle.againSound);
    if (mStyle.again == Again::Unpicks)
        std::exchange(mFirst, nullptr)->ShowChosen(PairPiece::Choice::None);
}

Routine PairPicker::HandOver(Ref<PairPiece> first, Ref<PairPiece> second) {
    Puzzle::Lock busy = mPuzzle->Busy();
    co_await mOnPair(first, second);
}

void PairPicker::Clear() {
    mFirst = nullptr;
    std::erase_if(mPieces, [](const Ref<PairPiece>& piece) { return !piece; });
    for (const Ref<PairPiece>& piece : mPieces)
        piece->ShowChosen(PairPiece::Choice::None);
}

} // namespace Games
