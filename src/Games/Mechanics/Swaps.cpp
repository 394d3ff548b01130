#include "Games/Mechanics/Swaps.h"

namespace Games {

INTERFACE(SwapPiece)

void Swaps::Add(Ref<SwapPiece> piece, int start, int home) {
    piece->start = piece->place = start;
    piece->home = home;
    mPieces.push_back(piece);
    mPicker.Add(piece);
}

bool Swaps::SetUp(Puzzle* puzzle, const std::vector<Vec2>& places, Style style) {
    for (int place = 0; Vec2 point : places)
        mPlaces[place++] = point;
    return Begin(puzzle, std::move(style));
}

bool Swaps::SetUpWhereTheyStand(Puzzle* puzzle, Style style) {
    for (const Ref<SwapPiece>& piece : mPieces)
        mPlaces[piece->start] = piece->Owner()->LocalPosition();
    return Begin(puzzle, std::move(style));
}

bool Swaps::Begin(Puzzle* puzzle, Style style) {
    mPuzzle = puzzle;
    mStyle = std::move(style);
    mPicker.SetUp(this, &Swaps::Swap, puzzle, mStyle.picking);
    std::multiset<int> starts, homes;
    for (const Ref<SwapPiece>& piece : mPieces) {
        starts.insert(piece->start);
        homes.insert(piece->home);
    }
    return (starts == homes && std::ranges::equal(starts, mPlaces | std::views::keys)) ||
           puzzle->WrongData("each of the {} places needs one piece that starts there, and one that belongs there",
                             mPlaces.size());
}

bool Swaps::AllRight() const {
    return std::ranges::all_of(mPieces, [](const Ref<SwapPiece>& piece) { return piece->IsRight(); });
}

Routine Swaps::Swap(Ref<SwapPiece> first, Ref<SwapPiece> second) {
    Puzzle::Lock hidden = mPuzzle->Hide(mStyle.hides), dead = mStyle.deadButtons ? mPuzzle->DeadButtons() : Puzzle::Lock();
    if (mStyle.waitBefore > 0)
        co_await Seconds(mStyle.waitBefore);
    bool isRefused = mStyle.refuses && mStyle.refuses(first->place, second->place);
    if (!isRefused)
        co_await Exchange(first, second);
    first->ShowChosen(SwapPiece::Choice::None);
    second->ShowChosen(SwapPiece::Choice::None);
    if (isRefused)
        co_return;
    if (mStyle.swapping)
        mStyle.swapping(false);
    if (mStyle.waitAfter > 0)
        co_await Seconds(mStyle.waitAfter);
    if (!mStyle.judgesAtOnce)
        Judge();
}

Routine Swaps::Exchange(Ref<SwapPiece> first, Ref<SwapPiece> second) {
    Puzzle::PlaySound(mStyle.glideSound);
    std::swap(first->place, second->place);
    if (mStyle.swapping)
        mStyle.swapping(true);
    if (mStyle.judgesAtOnce)
        Judge();
    if (mStyle.glide > 0) {
        mPuzzle->Schedule(first->GlideTo(mPlaces[first->place], mStyle.glide));
        co_await second->GlideTo(mPlaces[second->place], mStyle.glide);
    }
    first->Put(mPlaces[first->place]);
    second->Put(mPlaces[second->place]);
    Puzzle::PlaySound(mStyle.dropSound);
    if (mStyle.linger > 0)
        co_await Seconds(mStyle.linger);
}

void Swaps::Judge() {
    if (mStyle.judge)
        mStyle.judge();
    else if (AllRight())
        mPuzzle->Completed();
}

void Swaps::PutAll(int SwapPiece::* place) {
    mPicker.Clear();
    for (const Ref<SwapPiece>& piece : mPieces) {
        piece->place = *piece.*place;
        piece->Put(mPlaces[piece->place]);
    }
}

} // namespace Games
