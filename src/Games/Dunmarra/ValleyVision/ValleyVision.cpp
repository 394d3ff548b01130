/*
 * Shifts a row or column of pieces by one slot, with the last piece coming in at the front. A
 * swipe leads to MoveThePieces, which updates mPieces and checks for the win first, and then
 * slides the whole line by moving its common parent, TweenTarget. OnTweenComplete returns the
 * pieces to their own parent and sets them exactly on their slots.
 */
#include "ValleyVision.h"

#include "Games/Mechanics/CarryRound.h"

namespace com::quarrow::DQ::DQ_CH7_SC3_PZ4_Vision_Puzzle {

DATA_ASSET(VisionPuzzleData)
COMPONENT(PuzzleSlot)
COMPONENT(PuzzlePiece)
COMPONENT(PuzzlePieceDuplicate)
COMPONENT(VisionPuzzleManager)

static constexpr float cPitch = 2.22f, cShiftSeconds = 0.5f;
static constexpr float cLeastAlignment = 0.8f; // the cosine between a swipe and its axis

void PuzzlePiece::OnBeginDrag(PointerEvent& event) { event.cancelDrag = !Game()->TakesInput(); }

void PuzzlePiece::OnEndDrag(PointerEvent& event) {
    if (event.forced || !Game()->TakesInput())
        return;
    Vec2 way = event.screen - event.pressed;
    // The swipe has to cover 0.8 of its length along one axis: (90, 30) is about 95 long, needs 76
    // and counts as horizontal, while (70, 70) needs 79 and has no direction.
    SwipeDirection direction = DirectionOfSwipe(way, cLeastAlignment * std::hypot(way.x, way.y));
    Puzzle::PlaySound(Game()->BlockShiftClip);
    if (direction != SwipeDirection::None)
        Schedule(Game()->MoveThePieces(this, direction));
}

bool VisionPuzzleManager::SetUp() {
    std::vector<int> order = _VisionPuzzleData->InitialPuzzlePieceOrder;
    // Entries beyond the slots are cut off, and missing ones become -1, which is no index and so
    // fails the check below.
    order.resize(PuzzleSlots.size(), -1);
    auto isSet = [this](int piece) { return PuzzlePieces[piece] != nullptr; };
    // The indexes are checked first, because isSet uses them to reach into PuzzlePieces.
    if (!AreDifferentIndexes(order, PuzzlePieces.size()) || !std::ranges::all_of(order, isSet))
        return WrongData("InitialPuzzlePieceOrder needs another piece for each slot");
    if (_MiniGameView)
        _MiniGameView->_AutoCloseDelay += cShiftSeconds; // the win comes as the last shift begins
    return true;
}

void VisionPuzzleManager::LayOut() {
    mPieces.clear();
    for (int piece : _VisionPuzzleData->InitialPuzzlePieceOrder | std::views::take(PuzzleSlots.size()))
        mPieces.push_back(PuzzlePieces[piece]);
    TweenTarget->SetLocalPosition({});
    PutPieces();
}

void VisionPuzzleManager::ShowSolved() {
    // PuzzlePieces is in the order of the slots, so its first entries are the solved picture.
    // SetUp has made sure that there are enough. OnTweenComplete also clears away a shift that is
    // still under way.
    mPieces.assign(PuzzlePieces.begin(), PuzzlePieces.begin() + std::ssize(PuzzleSlots));
    OnTweenComplete();
}

Routine VisionPuzzleManager::MoveThePieces(Ref<PuzzlePiece> selected, SwipeDirection direction) {
    auto found = std::ranges::find(mPieces, selected);
    if (found == mPieces.end())
        co_return;
    Lock busy = Busy(), noInput = SceneInputOff();
    Vec2 way = StepOfSwipe(direction) * cPitch;
    std::vector<int> line = LineThrough(static_cast<int>(found - mPieces.begin()), way);
    // From here on mPieces tells where the pieces will lie: the one that leaves the last slot of
    // the line is now at line.front(), where WrapRound looks for it.
    CarryRound(mPieces, line);
    for (int slot : line) {
        SetShown(mPieces[slot]->Highlight, false);
        mPieces[slot]->Owner()->SetParent(TweenTarget);
    }
    CheckForCompletion();
    WrapRound(line.front(), way);
    co_await Play(LocalMoveTo(TweenTarget, way, cShiftSeconds));
    OnTweenComplete();
}

std::vector<int> VisionPuzzleManager::LineThrough(int slot, Vec2 way) const {
    std::vector<int> line;
    for (int other = 0; other < std::ssize(PuzzleSlots); other++)
        if (way.x != 0 ? PuzzleSlots[other]->_GridPos.Row == PuzzleSlots[slot]->_GridPos.Row
                       : PuzzleSlots[other]->_GridPos.Column == PuzzleSlots[slot]->_GridPos.Column)
            line.push_back(other);
    // Sorts along the swipe. To the right, way is (2.22, 0) and the key grows with the column, so
    // the leftmost slot comes first. Upwards it is (0, 2.22), and the minus puts the bottom row
    // first, as rows count downwards.
    std::ranges::sort(line, {}, [&](int other) {
        const GridPos& place = PuzzleSlots[other]->_GridPos;
        return place.Column * way.x - place.Row * way.y;
    });
    return line;
}

void VisionPuzzleManager::WrapRound(int slot, Vec2 way) {
    Ref<PuzzlePiece> piece = mPieces[slot];
    auto found = std::ranges::find_if(PuzzlePieceDuplicates, [&](const auto& copy) { return copy && copy->id == piece->Id; });
    // Without a duplicate the piece slides out with its line, and PutPieces then sets it down at
    // the other end.
    if (found == PuzzlePieceDuplicates.end())
        return;
    Ref<Object> duplicate = (*found)->Owner();
    duplicate->SetParent(TweenTarget);
    // Taken over before the piece itself is moved away below.
    duplicate->SetLocalPosition(piece->Owner()->LocalPosition());
    duplicate->SetActive(true);
    // Waits one step before its slot, so that the move of TweenTarget brings it there: with way
    // (2.22, 0) and a slot at x = -2.22, it starts at -4.44.
    piece->Owner()->SetLocalPosition(PuzzleSlots[slot]->Owner()->PositionIn(TweenTarget) - way);
}

void VisionPuzzleManager::OnTweenComplete() {
    // The pieces leave first, so that the loop below meets just the duplicates.
    for (const Ref<PuzzlePiece>& piece : mPieces)
        piece->Owner()->SetParent(PuzzlePieceParent);
    for (const Ref<Object>& duplicate : TweenTarget->Children()) {
        if (PuzzlePieceDupicateParent)
            duplicate->SetParent(PuzzlePieceDupicateParent);
        duplicate->SetActive(false);
    }
    // The next shift moves TweenTarget to way, not by way, so it has to start from zero.
    TweenTarget->SetLocalPosition({});
    PutPieces();
}

void VisionPuzzleManager::PutPieces() const {
    for (int slot = 0; slot < std::ssize(mPieces); slot++) {
        // Set in board space, since a piece and its slot need not have the same parent.
        mPieces[slot]->Owner()->SetBoardPosition(PuzzleSlots[slot]->Owner()->BoardPosition());
        SetShown(mPieces[slot]->Highlight, HasCorrectPuzzlePiece(slot));
    }
}

void VisionPuzzleManager::CheckForCompletion() {
    // Ready calls this too, so an order that is right from the start wins without a swipe.
    if (std::ranges::all_of(std::views::iota(0, static_cast<int>(std::ssize(mPieces))),
                            [this](int slot) { return HasCorrectPuzzlePiece(slot); }))
        Completed();
}

} // namespace com::quarrow::DQ::DQ_CH7_SC3_PZ4_Vision_Puzzle
