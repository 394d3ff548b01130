/*
 * Exchanges two picked pieces and judges the result. The picker calls Swap, which waits, asks
 * whether the swap is refused, and leaves the move to Exchange. Each piece has a place number for
 * judging and a spot for standing, and both must change together. The starts that SetUp notes are
 * what LayOut and PutHome go back to.
 */
#include "Games/Mechanics/Swaps.h"

namespace Games {

INTERFACE(SwapPiece)

// Its spot in the units of its parent. That of a sibling isn't converted, so that the piece stands there exactly.
Vec2 Swaps::PointOf(const SwapPiece& piece) {
    const auto& [parent, point] = piece.mSpot;
    Ref<Object> own = piece.Owner()->Parent();
    return parent == own ? point : own->ToLocal(parent->ToWorld(point));
}

void Swaps::Add(Ref<SwapPiece> piece, int start, int home) {
    piece->start = piece->place = start;
    piece->home = home;
    mPieces.push_back(piece);
    mPicker.Add(piece);
}

bool Swaps::SetUp(Puzzle* puzzle, Style style) {
    mPuzzle = puzzle;
    mStyle = std::move(style);
    mPicker.SetUp(this, &Swaps::Swap, puzzle, mStyle.picking);
    // The numbers are compared with their repeats: starts 1, 1, 2 match homes 2, 1, 1, but not 1,
    // 2, 2.
    std::multiset<int> starts, homes;
    for (const Ref<SwapPiece>& piece : mPieces) {
        piece->mStart = piece->mSpot = {piece->Owner()->Parent(), piece->Point()};
        starts.insert(piece->start);
        homes.insert(piece->home);
    }
    return (starts == homes && !starts.empty()) ||
           puzzle->WrongData("as many of the pieces have to belong on each place as start there");
}

void Swaps::LayOut() {
    mPicker.Clear();
    for (const Ref<SwapPiece>& piece : mPieces) {
        piece->place = piece->start;
        piece->mSpot = piece->mStart;
    }
}

void Swaps::PutHome() {
    mPicker.Clear();
    std::vector<Ref<SwapPiece>> starts = mPieces;
    for (const Ref<SwapPiece>& piece : mPieces) {
        // A start that is used is struck off, so that two pieces with the same home number don't
        // land on one spot. This finds a start for each piece because SetUp has matched the two
        // sets.
        auto start = std::ranges::find(starts, piece->home, &SwapPiece::start);
        piece->place = piece->home;
        piece->mSpot = (*start)->mStart;
        piece->Put(PointOf(*piece));
        starts.erase(start);
    }
}

bool Swaps::AllRight() const { return std::ranges::all_of(mPieces, &SwapPiece::IsRight); }

Routine Swaps::Swap(Ref<SwapPiece> first, Ref<SwapPiece> second) {
    // Both locks are locals of the routine, so they last through all its waits and also end when
    // the swap is refused.
    Puzzle::Lock hidden = mPuzzle->Hide(mStyle.hides), dead = mStyle.deadButtons ? mPuzzle->DeadButtons() : Puzzle::Lock();
    if (mStyle.waitBefore > 0)
        co_await Seconds(mStyle.waitBefore);
    bool isRefused = mStyle.refuses && mStyle.refuses(first->place, second->place);
    if (!isRefused)
        co_await Exchange(first, second);
    first->Unchoose();
    second->Unchoose();
    if (isRefused)
        co_return;
    if (mStyle.waitAfter > 0)
        co_await Seconds(mStyle.waitAfter);
    if (!mStyle.judgesAtOnce)
        Judge();
}

Routine Swaps::Exchange(Ref<SwapPiece> first, Ref<SwapPiece> second) {
    Puzzle::PlaySound(mStyle.glideSound);
    // Numbers and spots change before anything moves, so a judge at once sees the new order, and
    // PointOf already gives each piece its goal.
    std::swap(first->place, second->place);
    std::swap(first->mSpot, second->mSpot);
    if (mStyle.judgesAtOnce)
        Judge();
    if (mStyle.glide > 0) {
        // The first glide is scheduled and the second awaited. They last equally long, so the
        // pieces move side by side.
        mPuzzle->Schedule(first->GlideTo(PointOf(*first), mStyle.glide));
        co_await second->GlideTo(PointOf(*second), mStyle.glide);
    }
    // Without a glide, this is what moves the pieces.
    first->Put(PointOf(*first));
    second->Put(PointOf(*second));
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

} // namespace Games
