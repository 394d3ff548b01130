/*
 * Lets a finger pull a marker from dot to dot and draws a connector for each move. The drag
 * handler only collects where the finger has been. A routine turns these points into moves, glides
 * to the new head of the line, and repeats this until the finger asks for no more. The line itself
 * changes at once in ValidateMove, so the marker's picture may lag behind it. Line and connectors
 * have to change together, as an undo removes the last connector.
 */
#include "Games/Mechanics/OneLinePuzzle.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace Games {

INTERFACE(LineDot)
INTERFACE(LineMarker)
INTERFACE(OneLinePuzzle)

static constexpr float cPull = 1.3f; // how far from the marker's dot the finger asks for a move
// Rows count downwards, so south is +1. Places have y upwards, which is why MoveTowards flips the
// sign of y.
static constexpr std::array<Cell, 4> cWestEastSouthNorth = {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};

void LineDot::InitDotCell(int index, Ref<Sprite> sprite, Vec2 position) {
    dotRender->_Sprite = sprite;
    Owner()->SetName(fmt::format("Dot{}", index));
    Owner()->SetLocalPosition(position);
    Owner()->SetActive(true);
}

// ---- The marker ----

void LineMarker::InitializePlayerDot(Vec2 place) {
    // A glide that is still running would pull the marker back towards its old place.
    mGlide.Stop();
    mWay.clear();
    Owner()->SetLocalPosition(place);
}

void LineMarker::OnBeginDrag(PointerEvent&) {
    mWay.clear();
    mFingerBehind = {};
}

void LineMarker::OnDrag(PointerEvent& event) {
    for (Vec2 place : event.way)
        mWay.push_back(Game()->levelGrid->ToLocal(Owner()->BoardToWorld(place)));
    // While the marker glides, the puzzle is busy and no second routine starts. The running one
    // picks up the new points from mWay.
    if (Game()->TakesInput())
        mGlide = Schedule(FollowFinger());
}

// Makes the moves that the finger has asked for, glides there, and then looks where the finger has been meanwhile.
Routine LineMarker::FollowFinger() {
    for (;;) {
        const Vec2 before = Game()->HeadPlace();
        // The exchange empties mWay, so points that arrive during the glide wait for the next
        // round. Input is checked for each point, because a move may have ended the level.
        for (Vec2 finger : std::exchange(mWay, {}))
            if (Game()->TakesInput())
                MoveTowards(finger);
        if (Game()->HeadPlace() == before)
            co_return;
        Puzzle::Lock busy = Game()->Busy();
        co_await ApproachPlace(Owner(), Game()->HeadPlace(), lerpSpeed, 0.00001f);
        Game()->MarkerArrived();
    }
}

// After a long move, the finger is still far behind. It can pull the marker back only once it has caught up.
void LineMarker::MoveTowards(Vec2 finger) {
    const Vec2 pull = finger - Game()->HeadPlace();
    // Measures the pull along one direction. A finger 1.5 to the right of the head and 0.2 below
    // it pulls east, as 1.5 >= 1.3, but not south.
    auto pullsTo = [pull](Cell step) { return pull.Dot(step * Vec2(1, -1)) >= cPull; };
    if (!pullsTo(mFingerBehind))
        mFingerBehind = {};
    for (Cell step : cWestEastSouthNorth)
        if (std::optional<Cell> dot = Game()->Neighbor(step); dot && pullsTo(step) && step != mFingerBehind) {
            // If a move crosses a gap to a dot 3 units away while the finger is at 1.3, the finger
            // is then 1.7 behind. Without this, the next point would undo the move.
            mFingerBehind = -step;
            Game()->ValidateMove(*dot);
            return;
        }
}

// ---- A level ----

bool OneLinePuzzle::SetUpLevels(std::vector<Ref<DotLevel>> levels, float spacing, int first) {
    mLevelData = std::move(levels);
    mSpacing = spacing;
    for (size_t level = 0; level < mLevelData.size(); level++)
        if (!mLevelData[level] || !mLevelData[level]->IsPlayable())
            return WrongData("level {} of levelDataDict needs two dots as startIndex and destinationIndex", level);
    return mLevels.SetUp(this, mLevelData.size(), [this] { InitializeLevel(); }, first);
}

void OneLinePuzzle::InitializeLevel() {
    RemoveConnectors();
    // Dots are kept from level to level. Those that the new level needs are shown again by
    // InitDotCell, and the rest stay hidden.
    ShowAll(mDots, false);
    const DotLevel& level = Level();
    for (size_t used = 0; Cell cell : level.Dots()) {
        if (used == mDots.size())
            mDots.push_back(Spawn(dotTemplate, levelGrid));
        const int index = level.Places().IndexOf(cell);
        Ref<Sprite> sprite = index == level.startIndex ? StartSprite() : index == level.destinationIndex ? endSprite : dotSprite;
        mDots[used++]->InitDotCell(index, sprite, PlaceOf(cell));
    }
    // HeadPlace reads the head of the line, so the line has to begin before the marker is placed.
    mLine.Begin(level.Places().CellOf(level.startIndex));
    playerDot->InitializePlayerDot(HeadPlace());
}

void OneLinePuzzle::RemoveConnectors() {
    while (!mConnectors.empty())
        RollbackMostRecentMove();
}

Vec2 OneLinePuzzle::PlaceOf(Cell cell) const {
    return Grid::Centred(Level().columns, Level().rows, {mSpacing, -mSpacing}, levelGrid->LocalPosition()).PlaceOf(cell);
}

// ---- A move ----

std::optional<Cell> OneLinePuzzle::Neighbor(Cell step) const {
    std::optional<Cell> dot = Level().Neighbor(mLine.Stops(), step);
    // Checks only the coordinate that changes, and only against the limit ahead. A move from
    // outside the limits back towards them is thus allowed.
    auto isBeyond = [this](int index, int way) { return way < 0 ? index < gridIndexMin : way > 0 && index > LastIndex(); };
    if (dot && (isBeyond(dot->x, step.x) || isBeyond(dot->y, step.y)))
        return {};
    return dot;
}

void OneLinePuzzle::ValidateMove(Cell dot) {
    // StepTo changes the head, so the start of the connector must be read first.
    const Cell from = mLine.Head();
    if (mLine.StepTo(dot) == DrawnPath<Cell>::Step::Back)
        RollbackMostRecentMove();
    else
        RenderConnectionLine(from, dot);
    MoveBegun();
    if (Level().Places().IndexOf(dot) != Level().destinationIndex)
        return;
    if (!mLevels.IsLast())
        LevelPassed();
    mLevels.Win(1);
}

void OneLinePuzzle::RenderConnectionLine(Cell from, Cell to) {
    Ref<Object> connector = Spawn(connectorTemplate, levelGrid, Lerp(PlaceOf(from), PlaceOf(to), 0.5f));
    // A move keeps its row or its column, so one difference is 0 and the sum is the length: from
    // (1, 2) to (4, 2) it is 3.
    connector->SetScale({ConnectorScale(std::abs(to.x - from.x) + std::abs(to.y - from.y)), 1});
    if (from.x == to.x)
        connector->SetLocalAngle(90);
    mConnectors.push_back(connector);
}

void OneLinePuzzle::RollbackMostRecentMove() {
    // Needs at least one connector. RemoveConnectors checks this, and a step back undoes a move
    // that has added one.
    mConnectors.back()->Destroy();
    mConnectors.pop_back();
}

} // namespace Games
