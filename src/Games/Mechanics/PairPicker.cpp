/*
 * Turns the pointer events of pieces into picks and hands each pair to the routine given in SetUp.
 * All three handlers end in Pick, but the style lets only one kind of event through. The first
 * piece waits in mFirst until a second one follows.
 */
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

void PairPiece::Unchoose() {
    if (std::exchange(mIsChosen, false))
        ShowChosen(Choice::None);
}

void PairPicker::Add(Ref<PairPiece> piece) {
    piece->mPicker = this;
    mPieces.push_back(piece);
}

void PairPicker::Pick(Ref<PairPiece> piece) {
    // Has to come before the next test, which drops the tap of a busy puzzle without a sound.
    if (mPuzzle && mPuzzle->IsRunning() && mPuzzle->IsBusy())
        Puzzle::PlaySound(mStyle.busySound);
    if (!mPuzzle || !mPuzzle->TakesInput() || !piece->CanBePicked())
        return;
    if (!mFirst) {
        Puzzle::PlaySound(mStyle.firstSound);
        mFirst = piece;
        Choose(*piece, PairPiece::Choice::First);
    } else if (piece == mFirst && mStyle.again != Again::Pairs) {
        PickAgain();
    } else {
        Puzzle::PlaySound(mStyle.secondSound);
        Choose(*piece, PairPiece::Choice::Second);
        // mFirst is emptied before the routine starts, so a piece that the routine passes to Keep
        // stays the first.
        mPuzzle->Schedule(HandOver(std::exchange(mFirst, nullptr), piece));
    }
}

void PairPicker::Choose(PairPiece& piece, PairPiece::Choice choice) {
    piece.mIsChosen = true;
    piece.ShowChosen(choice);
}

void PairPicker::PickAgain() {
    Puzzle::PlaySound(mStyle.againSound);
    if (mStyle.again == Again::Unpicks)
        std::exchange(mFirst, nullptr)->Unchoose();
}

Routine PairPicker::HandOver(Ref<PairPiece> first, Ref<PairPiece> second) {
    // These locals live until the awaited routine ends, which keeps the puzzle busy that long.
    Puzzle::Lock busy = mPuzzle->Busy();
    OnTop firstOnTop(first->Owner()), secondOnTop(second->Owner());
    co_await mOnPair(first, second);
}

void PairPicker::Clear() {
    mFirst = nullptr;
    for (const Ref<PairPiece>& piece : mPieces)
        if (piece)
            piece->Unchoose();
}

} // namespace Games
