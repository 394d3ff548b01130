#include "Games/Mechanics/Swaps.h"

namespace Games {

void SwapPiece::OnPointerClick(PointerEvent&) {
    if (mSwaps && !mSwaps->mStyle.picksOnRelease)
        mSwaps->Choose(this);
}

void SwapPiece::OnPointerUp(PointerEvent& event) {
    if (mSwaps && mSwaps->mStyle.picksOnRelease && !event.forced)
        mSwaps->Choose(this);
}

void Swaps::Add(Ref<SwapPiece> piece, int start, int home) {
    piece->mSwaps = this;
    piece->start = start;
    piece->home = home;
    mPieces.push_back(piece);
}

bool Swaps::SetUp(Puzzle* puzzle, std::vector<Vec2> places, Style style) {
    mPuzzle = puzzle;
    mPlaces = std::move(places);
    mStyle = std::move(style);
    std::vector<int> starts, homes;
    for (const Ref<SwapPiece>& piece : mPieces) {
        starts.push_back(piece->start);
        homes.push_back(piece->home);
    }
    return (IsPermutation(starts, mPlaces.size()) && IsPermutation(homes, mPlaces.size())) ||
           puzzle->WrongData("each of the {} places needs one piece that starts there, and one that belongs there",
                             mPlaces.size());
}

bool Swaps::AllHome() const {
    return std::ranges::all_of(mPieces, [](const Ref<SwapPiece>& piece) { return piece->place == piece->home; });
}

void Swaps::Choose(Ref<SwapPiece> piece) {
    if (!mPuzzle->TakesInput() || piece == mChosen)
        return;
    Puzzle::PlaySound(mChosen ? mStyle.secondSound : mStyle.firstSound);
    piece->ShowChosen(mChosen ? SwapPiece::Choice::Second : SwapPiece::Choice::First);
    if (mChosen)
        mPuzzle->Schedule(Swap(std::exchange(mChosen, nullptr), piece));
    else
        mChosen = piece;
}

Routine Swaps::Swap(Ref<SwapPiece> first, Ref<SwapPiece> second) {
    Puzzle::Lock busy = mPuzzle->Busy(), hidden = mPuzzle->Hide(mStyle.hides);
    int from = first->place, to = second->place;
    if (mStyle.waitBefore > 0)
        co_await Seconds(mStyle.waitBefore);
    Puzzle::PlaySound(mStyle.glideSound);
    mPuzzle->Play(LocalMoveTo(first->Owner(), mPlaces[to], mStyle.glide));
    co_await mPuzzle->Play(LocalMoveTo(second->Owner(), mPlaces[from], mStyle.glide));
    Put(*first, to);
    Put(*second, from);
    Puzzle::PlaySound(mStyle.dropSound);
    if (mStyle.waitAfter > 0)
        co_await Seconds(mStyle.waitAfter);
    if (mStyle.judge)
        mStyle.judge();
    else if (AllHome())
        mPuzzle->Completed();
}

void Swaps::Put(SwapPiece& piece, int place) {
    piece.place = place;
    piece.Owner()->SetLocalPosition(mPlaces[place]);
    piece.ShowChosen(SwapPiece::Choice::None);
}

void Swaps::PutAll(int SwapPiece::* place) {
    mChosen = nullptr;
    for (const Ref<SwapPiece>& piece : mPieces)
        Put(*piece, *piece.*place);
}

} // namespace Games
