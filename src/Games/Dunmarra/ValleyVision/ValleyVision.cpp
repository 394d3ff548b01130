#include "ValleyVision.h"

#include "Games/Mechanics/LineShift.h"

namespace com::quarrow::DQ::DQ_CH7_SC3_PZ4_Vision_Puzzle {

DATA_ASSET(VisionPuzzleData)
COMPONENT(PuzzleSlot)
COMPONENT(PuzzlePiece)
COMPONENT(PuzzlePieceDuplicate)
COMPONENT(VisionPuzzleManager)

static constexpr float cPitch = 2.22f, cShiftSeconds = 0.5f;
static constexpr float cLeastAlignment = 0.8f; // the cosine between a swipe and its axis

static Cell CellOf(const PuzzleSlot& slot) { return {slot._GridPos.Column, slot._GridPos.Row}; }

void PuzzlePiece::OnBeginDrag(PointerEvent& event) { event.cancelDrag = !Game()->TakesInput(); }

void PuzzlePiece::OnEndDrag(PointerEvent& event) {
    if (event.forced || !Game()->TakesInput())
        return;
    Vec2 way = event.screen - event.pressed;
    SwipeDirection direction = DirectionOfSwipe(way, cLeastAlignment * std::hypot(way.x, way.y));
    Games::Puzzle::PlaySound(Game()->BlockShiftClip);
    if (direction != SwipeDirection::None)
        Schedule(Game()->MoveThePieces(this, direction));
}

bool VisionPuzzleManager::SetUp() {
    Grid grid = {.pitch = {cPitch, -cPitch}};
    for (const Ref<PuzzleSlot>& slot : PuzzleSlots) {
        grid.columns = std::max(grid.columns, slot->_GridPos.Column + 1);
        grid.rows = std::max(grid.rows, slot->_GridPos.Row + 1);
    }
    std::vector<int> cells;
    for (const Ref<PuzzleSlot>& slot : PuzzleSlots)
        cells.push_back(grid.Contains(CellOf(*slot)) ? grid.IndexOf(CellOf(*slot)) : -1);
    if (!IsPermutation(cells, grid.Count()))
        return WrongData("PuzzleSlots has to fill a rectangle from row 0 and column 0");
    if (PuzzlePieces.size() != cells.size() || !IsPermutation(_VisionPuzzleData->InitialPuzzlePieceOrder, cells.size()))
        return WrongData("PuzzlePieces and InitialPuzzlePieceOrder need one piece for each slot");
    mSlots = GridOf<Ref<PuzzleSlot>>(grid);
    mPieces = GridOf<Ref<PuzzlePiece>>(grid);
    for (const Ref<PuzzleSlot>& slot : PuzzleSlots)
        mSlots[CellOf(*slot)] = slot;
    if (_MiniGameView)
        _MiniGameView->_AutoCloseDelay += cShiftSeconds; // the win comes as the last shift begins
    return true;
}

void VisionPuzzleManager::LayOut() {
    for (int slot = 0; int piece : _VisionPuzzleData->InitialPuzzlePieceOrder)
        mPieces[CellOf(*PuzzleSlots[slot++])] = PuzzlePieces[piece];
    OnTweenComplete();
}

void VisionPuzzleManager::ShowSolved() {
    for (int slot = 0; const Ref<PuzzlePiece>& piece : PuzzlePieces)
        mPieces[CellOf(*PuzzleSlots[slot++])] = piece;
    OnTweenComplete();
}

Routine VisionPuzzleManager::MoveThePieces(Ref<PuzzlePiece> selected, SwipeDirection direction) {
    Lock busy = Busy(), noInput = SceneInputOff();
    int index = std::ranges::find(mPieces.Values(), selected) - mPieces.Values().begin();
    std::vector<Cell> line = ShiftLine(mPieces, mPieces.CellOf(index), mPieces.StepOf(direction));
    for (Cell cell : line) {
        mPieces[cell]->Highlight->SetActive(false);
        mPieces[cell]->Owner()->SetParent(TweenTarget);
    }
    CheckForCompletion();
    Vec2 way = StepOfSwipe(direction) * cPitch;
    WrapRound(line, way);
    co_await Play(LocalMoveTo(TweenTarget, way, cShiftSeconds));
    OnTweenComplete();
}

void VisionPuzzleManager::WrapRound(const std::vector<Cell>& line, Vec2 way) {
    Ref<PuzzlePiece> piece = mPieces[line.front()];
    auto found = std::ranges::find_if(PuzzlePieceDuplicates, [&](const auto& copy) { return copy && copy->id == piece->Id; });
    if (found == PuzzlePieceDuplicates.end())
        return;
    Ref<Object> duplicate = (*found)->Owner();
    duplicate->SetParent(TweenTarget);
    duplicate->SetLocalPosition(piece->Owner()->LocalPosition());
    duplicate->SetActive(true);
    piece->Owner()->SetLocalPosition(mSlots[line.front()]->Owner()->PositionIn(TweenTarget) - way);
}

void VisionPuzzleManager::OnTweenComplete() {
    for (Cell cell : mPieces.Cells()) {
        mPieces[cell]->Owner()->SetParent(PuzzlePieceParent);
        mPieces[cell]->Owner()->SetBoardPosition(mSlots[cell]->Owner()->BoardPosition());
        mPieces[cell]->Highlight->SetActive(HasCorrectPuzzlePiece(cell));
    }
    for (const Ref<Object>& duplicate : TweenTarget->Children()) {
        duplicate->SetParent(PuzzlePieceDupicateParent);
        duplicate->SetActive(false);
    }
    TweenTarget->SetLocalPosition({});
}

void VisionPuzzleManager::CheckForCompletion() {
    if (std::ranges::all_of(mPieces.Cells(), [this](Cell cell) { return HasCorrectPuzzlePiece(cell); }))
        Completed();
}

} // namespace com::quarrow::DQ::DQ_CH7_SC3_PZ4_Vision_Puzzle
