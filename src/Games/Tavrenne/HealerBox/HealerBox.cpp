/*
 * Runs a puzzle of gems on a grid of tiles with open sides. SetUp builds a tile for each entry of
 * pieceDatas and a gem for each entry that holds one, and LayOut gives them their starting state.
 * A tile's picture and its path are kept apart: Rotate turns the picture first and then the entry
 * in mSides. A swipe asks CanGo, which goes by mSides and the gems' cells, and ends in a move or a
 * shake. A gem that sets out for its goal is held there, and CheckWin completes the puzzle once
 * all gems are held.
 */
#include "HealerBox.h"

namespace com::quarrow::kh2::chapter8::healerboxpuzzle {

DATA_ASSET(HealerBoxLevelData)
COMPONENT(HealerBoxPiece)
COMPONENT(HealerPlayer)
COMPONENT(HealerBoxPuzzleManager, PlayTapSound, PlayGemCorrectPlacementsoundSound)

static constexpr float cSwipeLength = 1; // units

// ---- A tile ----

void HealerBoxPiece::SetUpPiece(const PieceData& data) {
    mData = data;
    SetPicture(pathSprite ? pathSprite : Picture(), data.pathSprite);
    // Angle 0 belongs to the sides that LayOut reads from the data. The two must be put back
    // together, or picture and path would differ.
    Owner()->SetLocalAngle(0);
    Owner()->SetActive(data.pathType != PathType::EMPTY);
}

bool HealerBoxPiece::IsGoalOf(PlayerType gem) const {
    // PlayerType begins with NOPLAYER, so its colours lie one above those of PathType: a green gem
    // is 2, a green goal 1. MOVABLE would need a gem of 5, so it matches none.
    return mData.isSolutionPath && static_cast<int>(gem) == static_cast<int>(mData.pathType) + 1;
}

void HealerBoxPiece::OnPointerDown(PointerEvent&) {
    // IsTaken also counts the tile a moving gem has left and the one it is heading for, so neither
    // can turn under it.
    if (!mData.isSolutionPath && Game()->TakesInput() && !Game()->IsTaken(mData.gridPos))
        Schedule(Rotate());
}

Routine HealerBoxPiece::Rotate() {
    // Held until the sides are turned too, so no swipe is judged by the old path while the tile
    // already looks different.
    Puzzle::Lock noInput = Game()->SceneInputOff();
    Game()->PlayTapSound();
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + Game()->rotateangle, Game()->rotateSpeed));
    Game()->TurnSides(mData.gridPos);
}

// ---- A gem ----

void HealerPlayer::SetUpPlayer(const PieceData& data) {
    mPlayerType = data.playerType;
    mIsInSolutionPlace = false;
    SetPicture(playersprite ? playersprite : Picture(),
               EntryOf(Game()->healerBoxLevelData->playerSprite, static_cast<int>(mPlayerType) - 1));
    PutOn(data.gridPos);
}

void HealerPlayer::PutOn(Cell cell) {
    // Equal cells mean that the gem is at rest, which CanMove requires.
    mCell = mLeft = cell;
    Owner()->SetBoardPosition(Game()->PieceAt(cell)->Owner()->BoardPosition());
}

// A gem moves only from rest, and isshaking is shared, so while one gem shakes none can start.
bool HealerPlayer::CanMove() const { return !mIsInSolutionPlace && mCell == mLeft && !Game()->isshaking && Game()->TakesInput(); }

void HealerPlayer::OnDrag(PointerEvent& event) {
    if (!CanMove()) {
        mSwipeStart = event.board; // a longer drag goes on from here after the move
        return;
    }
    const Vec2 way = event.board - mSwipeStart;
    // The swipe must be longer than one unit. Since the start then moves up to the pointer, one
    // long drag can make several steps: begun at x = 0 and judged at x = 1.2, it next counts from
    // 1.2.
    if (way.Length() <= cSwipeLength)
        return;
    mSwipeStart = event.board;
    const SwipeDirection direction = DirectionOfSwipe(way, 0);
    const Cell next = mCell + Game()->StepOf(direction);
    Schedule(Game()->CanGo(mCell, next) ? Move(next) : Shake(Game()->ShakeOf(direction)));
}

Routine HealerPlayer::Move(Cell to) {
    Puzzle::Lock dead = Game()->DeadButtons();
    // The new cell is taken before the gem gets there, while mLeft still holds the old one. Takes
    // answers for both, so no other gem can enter either tile during the move.
    mCell = to;
    const Ref<HealerBoxPiece>& goal = Game()->PieceAt(to);
    if (goal->IsGoalOf(mPlayerType)) {
        Game()->PlayGemCorrectPlacementsoundSound();
        // From here CanMove refuses this gem until SetUpPlayer clears the flag.
        mIsInSolutionPlace = true;
    }
    Game()->CheckWin();
    co_await Play(BoardMoveTo(Owner(), goal->Owner()->BoardPosition(), moveSpeed, {.ease = Ease::Linear}));
    // Only now is the old tile free for other gems and for turning.
    mLeft = mCell;
}

Routine HealerPlayer::Shake(Vec2 punch) {
    Puzzle::Lock dead = Game()->DeadButtons();
    Game()->isshaking = true;
    co_await Play(PunchPosition(Owner(), punch, Game()->duration, {.aSecond = Game()->vibrate}));
    Game()->isshaking = false;
}

// ---- The box ----

void HealerBoxPuzzleManager::Started() {
    mPreviousFrameRate = World::Current().TargetFrameRate();
    World::Current().SetTargetFrameRate(60);
}

bool HealerBoxPuzzleManager::SetUp() {
    const Vec2 gap = {cellgapX, cellgapY};
    const Grid grid = {width, height, gap, origin->BoardPosition() + gap * cellsize};
    // Refusing a grid without cells also keeps the divisions by height below from meeting zero.
    if (grid.Count() < 1 || std::ssize(pieceDatas) < grid.Count())
        return WrongData("pieceDatas needs one entry for each of the {} by {} cells", width, height);
    pieceDatas.resize(grid.Count());
    mPieces = GridOf<Ref<HealerBoxPiece>>(grid);
    for (int i = 0; auto& data : pieceDatas) {
        // Entries run up each column in turn: with a height of 4, entry 6 lies in column 1, row 2.
        // Any gridPos set in the data is overwritten.
        data.gridPos = {i / height, i % height};
        i++;
        Ref<HealerBoxPiece> piece = Spawn(boxTemplate, Owner());
        piece->Owner()->SetName(fmt::format("Tile ({},{})", data.gridPos.x, data.gridPos.y));
        piece->Owner()->SetBoardPosition(grid.PlaceOf(data.gridPos));
        piece->Owner()->SetParent(parent); // the parent's scale doesn't count
        mPieces[data.gridPos] = piece;
    }
    std::erase(healerPlayers, nullptr);
    // After this there are exactly as many gems as entries that want one. Surplus gems leave the
    // list, and missing ones are null until the loop below fills them. LayOut steps through the
    // list without checking its end, so it relies on this.
    healerPlayers.resize(std::ranges::count_if(pieceDatas, &PieceData::iscontainsPlayer));
    if (std::ranges::count(healerPlayers, nullptr) > 0 && !healerPlayerTemplate)
        return WrongData("healerPlayers lacks gems, and there is no healerPlayerTemplate for them");
    for (Ref<HealerPlayer>& gem : healerPlayers)
        if (!gem)
            gem = Spawn(healerPlayerTemplate, parent);
    return true;
}

void HealerBoxPuzzleManager::LayOut() {
    isshaking = false;
    mSides = GridOf<OpenSides>(mPieces);
    auto gem = healerPlayers.begin();
    for (const PieceData& data : pieceDatas) {
        PieceAt(data.gridPos)->SetUpPiece(data);
        std::vector<int> open; // the designer's sides go round clockwise from below
        // Reverses the numbering: down 0 becomes 3, left 1 becomes 2, up 2 becomes 1 and right 3
        // becomes 0. The new numbers run anticlockwise from the right, which is why TurnSides
        // passes -1 for a clockwise turn.
        for (int side : data.isPathavailableindex)
            open.push_back(3 - side);
        if (data.pathType != PathType::EMPTY)
            mSides[data.gridPos] = {4, open};
        if (data.iscontainsPlayer)
            (*gem++)->SetUpPlayer(data);
    }
}

bool HealerBoxPuzzleManager::IsTaken(Cell cell) const {
    return std::ranges::any_of(healerPlayers, [cell](const Ref<HealerPlayer>& gem) { return gem->Takes(cell); });
}

bool HealerBoxPuzzleManager::CanGo(Cell from, Cell to) const {
    // The target must be among the neighbours joined to the gem's own tile. Any other cell is
    // refused, and OnDrag answers with a shake.
    return std::ranges::count(JoinedNeighbours(mSides, from), to) && !IsTaken(to);
}

Vec2 HealerBoxPuzzleManager::ShakeOf(SwipeDirection direction) const {
    switch (direction) {
    case SwipeDirection::Up: return shakegemPositionup;
    case SwipeDirection::Down: return shakegemPositiondown;
    case SwipeDirection::Left: return shakegemPositionleft;
    default: return shakegemPositionright;
    }
}

// The last gem wins as it sets out for its tile, not when it arrives.
void HealerBoxPuzzleManager::CheckWin() {
    if (std::ranges::all_of(healerPlayers, &HealerPlayer::IsinsolutionPlace))
        Completed();
}

std::optional<Cell> HealerBoxPuzzleManager::SolutionOf(PlayerType gem) const {
    switch (gem) {
    case PlayerType::YELLOW: return yellowsolutionpos;
    case PlayerType::GREEN: return greensolutionpos;
    case PlayerType::PINK: return pinksolutionpos;
    case PlayerType::BLUE: return bluesolutionpos;
    default: return {};
    }
}

void HealerBoxPuzzleManager::ShowSolved() {
    for (const Ref<HealerPlayer>& gem : healerPlayers)
        if (std::optional<Cell> goal = SolutionOf(gem->Playertype()))
            gem->PutOn(*goal);
    for (const PieceData& data : pieceDatas)
        PieceAt(data.gridPos)->Owner()->SetLocalAngle(data.solutionRotation);
}

// Gives back the frame rate that Started saved before setting its own 60.
void HealerBoxPuzzleManager::Solved() { World::Current().SetTargetFrameRate(mPreviousFrameRate); }

void HealerBoxPuzzleManager::Closed() {
    if (!IsSolved())
        RunBlock(blocktoExecute);
}

} // namespace com::quarrow::kh2::chapter8::healerboxpuzzle
