/*
 * Lets the player restack parts of statues between bases and pedestals until each base holds one
 * whole statue. A released piece asks the controller for a holder: the holders that accept it are
 * compared by distance, and the nearest takes it over, or else it returns to where it was taken
 * from. Each holder keeps its pieces from bottom to top, and each piece points back to its holder,
 * so both must change together. Matches are worked out afresh from these lists and not stored.
 */
#include "BakersfieldStatues.h"

namespace com::quarrow::ozc::bakersfieldstatuepuzzle {

COMPONENT(StatuePiece, PlayPlacementSound)
COMPONENT(StatuePieceHolder)
COMPONENT(StatuePuzzleController)

static constexpr int cSelectOrderInLayer = 20;

// ---- A piece ----

bool StatuePiece::Grip() {
    // Only the top piece can be taken, so a stack never loses one from its middle.
    if (!Game()->TakesInput() || ParentHolder->Top() != this)
        return false;
    RaiseOrder(Get<SortingGroup>(), cSelectOrderInLayer);
    return true;
}

void StatuePiece::LetGo(bool forced) {
    if (forced)
        return;
    if (Ref<StatuePieceHolder> holder = Game()->HolderUnder(*this))
        holder->PlacePiece(this);
    else
        Schedule(CheckStatus());
}

// It was dropped where it can't lie, and returns.
Routine StatuePiece::CheckStatus() {
    // The lock lasts until the piece is back in its place.
    Puzzle::Lock busy = Game()->Busy();
    co_await Seconds(0.1f);
    PutOn(TakenFrom());
    RestoreOrder();
    PlayPlacementSound();
}

bool StatuePiece::CanBePlacedOn(const StatuePiece& other) const {
    // The piece below has to have the next higher value of bodyPart, and must not lie higher than
    // the piece that is dropped on it.
    return static_cast<int>(other.bodyPart) == static_cast<int>(bodyPart) + 1 &&
           other.Owner()->BoardPosition().y <= Owner()->BoardPosition().y;
}

void StatuePiece::Place(HolderType holderType, float xPos, int order, int topStatueId) {
    // On a pedestal the height depends on how many pieces lie below, elsewhere it is the piece's
    // own start height. The id of the statue below then lowers it: on a pedestal with one piece of
    // statue 2, it is pedestal_Y_Positions[1] - yOffsets[1]. The id 0 stands for an empty holder.
    // SetUp checks that the lists are long enough.
    float y = holderType == HolderType::PEDESTAL ? pedestal_Y_Positions.at(order) : StartPlace().y;
    if (topStatueId >= 1)
        y -= yOffsets.at(topStatueId - 1);
    PutOn(Vec2(xPos, y));
    RestoreOrder();
    PlayPlacementSound();
}

void StatuePiece::ReturnTo(Ref<StatuePieceHolder> holder, bool isStart) {
    ParentHolder = holder;
    Owner()->SetParent(holder->Owner());
    BackToStart();
    RestoreOrder();
    // For a skip the piece keeps its start height but not its start place to the side, which
    // belonged to another holder perhaps.
    if (!isStart)
        PutOn(Vec2(0, StartPlace().y));
}

// ---- A base or a pedestal ----

void StatuePieceHolder::Show(const std::vector<Ref<StatuePiece>>& pieces, bool isStart) {
    mPieces = pieces;
    for (const Ref<StatuePiece>& piece : pieces)
        piece->ReturnTo(this, isStart);
}

// The piece has to touch the top of the stack or the holder itself. The holder's collider reaches far above it, so that the
// player needn't aim.
bool StatuePieceHolder::Takes(const StatuePiece& piece) const {
    Ref<StatuePiece> top = Top();
    // Pieces below the top don't count as touched.
    auto isHere = [&](const Collider& other) {
        Ref<Object> part = PieceOf(other);
        return part == Owner() || (top && part == top->Owner());
    };
    if (CollidersTouching(*piece.Area(), {.accepts = isHere}).empty())
        return false;
    // A piece dropped back on its own stack meets itself as the top, and CanBePlacedOn refuses it
    // because its bodyPart isn't one higher than itself. It then returns like any other misplaced
    // piece.
    if (top)
        return piece.CanBePlacedOn(*top);
    // An empty pedestal takes any part, an empty base only a HIP.
    return (holderType == HolderType::PEDESTAL || piece.bodyPart == BodyPart::HIP) &&
           piece.Owner()->BoardPosition().y > BasePlace().y;
}

void StatuePieceHolder::PlacePiece(Ref<StatuePiece> piece) {
    piece->Owner()->SetParent(Owner());
    // The number of pieces and the top are read before the piece joins the list, or it would count
    // itself as lying below.
    piece->Place(holderType, xOffSet, static_cast<int>(mPieces.size()), Top() ? Top()->statueId : 0);
    // This needs the old ParentHolder, so it has to come before the pointer is changed.
    std::erase(piece->ParentHolder->mPieces, piece);
    mPieces.push_back(piece);
    piece->ParentHolder = this;
    if (holderType == HolderType::STATUE && IsMatched())
        Game()->OnStatueCompleted();
}

bool StatuePieceHolder::IsMatched() const {
    // The count is needed because all_of is true for an empty list, and a base with one or two
    // right pieces isn't finished.
    return mPieces.size() >= 3 && std::ranges::all_of(mPieces, [this](const auto& piece) { return piece->statueId == statueId; });
}

// ---- The board ----

bool StatuePuzzleController::SetUp() {
    mHolders = Owner()->GetAllBelow<StatuePieceHolder>();
    std::ranges::for_each(mHolders, &StatuePieceHolder::FindPieces);
    std::vector<Ref<StatuePiece>> pieces = Owner()->GetAllBelow<StatuePiece>();
    int statues = 0;
    // The highest id gives the length that yOffsets needs, since each statue's id, less 1, is an
    // index into it.
    for (const Ref<StatuePiece>& piece : pieces)
        statues = std::max(statues, piece->statueId);
    const bool hasPedestals = std::ranges::count(mHolders, HolderType::PEDESTAL, &StatuePieceHolder::holderType) > 0;
    for (const Ref<StatuePiece>& piece : pieces) {
        const bool standsOnOthers = piece->bodyPart != BodyPart::HIP;
        // A part with the value 0 can have up to two others below it on a pedestal and needs 3
        // heights, one with the value 1 needs 2, and one with the value 2 needs 1.
        const int heights = hasPedestals ? 3 - static_cast<int>(piece->bodyPart) : 0;
        if ((standsOnOthers && std::ssize(piece->yOffsets) < statues) || std::ssize(piece->pedestal_Y_Positions) < heights)
            return WrongData("{} lacks heights for some places", piece->Owner()->Name());
    }
    return true;
}

void StatuePuzzleController::LayOut() {
    for (const Ref<StatuePieceHolder>& holder : mHolders)
        holder->Show(holder->initialPieces, true);
}

void StatuePuzzleController::ShowSolved() {
    for (const Ref<StatuePieceHolder>& holder : mHolders)
        holder->Show(holder->correctPieces, false);
}

// The nearest of those that take the piece. Only the way to the side counts, because the piece falls.
Ref<StatuePieceHolder> StatuePuzzleController::HolderUnder(const StatuePiece& piece) const {
    auto taking = mHolders | std::views::filter([&](const auto& holder) { return holder->Takes(piece); });
    // With holders at x 0 and 3 and the piece at 1.2, the distances are 1.2 and 1.8, so the first
    // is taken. If no holder accepts the piece, the result is null and LetGo sends it back.
    auto nearest = std::ranges::min_element(
        taking, {}, [&](const auto& holder) { return std::abs(holder->BasePlace().x - piece.Owner()->BoardPosition().x); });
    return nearest != taking.end() ? *nearest : nullptr;
}

void StatuePuzzleController::OnStatueCompleted() {
    // All bases are checked again, because one that matched earlier may have lost a piece since.
    if (std::ranges::all_of(statuePieceHolders, &StatuePieceHolder::IsMatched))
        Completed();
}

} // namespace com::quarrow::ozc::bakersfieldstatuepuzzle
