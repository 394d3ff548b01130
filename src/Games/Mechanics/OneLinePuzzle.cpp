#include "Games/Mechanics/OneLinePuzzle.h"

#include "Games/Mechanics/ApproachPlace.h"

namespace Games {

INTERFACE(LineDot)
INTERFACE(LineMarker)
INTERFACE(OneLinePuzzle)

static constexpr float cPull = 1.3f; // how far from the marker's dot the finger asks for a move
static constexpr std::array<Cell, 4> cWestEastSouthNorth = {{{-1, 0}, {1, 0}, {0, 1}, {0, -1}}};

void LineDot::InitDotCell(int index, Ref<Sprite> sprite, Vec2 position) {
    dotRender->_Sprite = sprite;
    Owner()->SetName(fmt::format("Dot{}", index));
    Owner()->SetLocalPosition(position);
    Owner()->SetActive(true);
}

// ---- The marker ----

void LineMarker::InitializePlayerDot(Vec2 place) {
    mGlide.Stop();
    mWay.clear();
    Owner()->SetLocalPosition(place);
}

void LineMarker::OnBeginDrag(PointerEvent&) {
    mAheadOfFinger = {};
    mWay.clear();
}

void LineMarker::OnDrag(PointerEvent& event) {
    for (Vec2 place : event.way)
        mWay.push_back(Game()->levelGrid->ToLocal(Owner()->BoardToWorld(place)));
    if (Game()->TakesInput() && FollowWay())
        mGlide = Schedule(MoveDot());
}

bool LineMarker::FollowWay() {
    bool hasMoved = false;
    for (Vec2 place : std::exchange(mWay, {}))
        hasMoved |= Game()->TakesInput() && Follow(place);
    return hasMoved;
}

bool LineMarker::Follow(Vec2 finger) {
    finger -= Game()->HeadPlace();
    auto pullsTo = [finger](Cell step) { return finger.Dot(step * Vec2(1, -1)) >= cPull; };
    if (!pullsTo(-mAheadOfFinger))
        mAheadOfFinger = {};
    for (Cell step : cWestEastSouthNorth)
        if (std::optional<Cell> dot = Game()->Neighbor(step); dot && pullsTo(step) && step != -mAheadOfFinger) {
            mAheadOfFinger = step;
            Game()->ValidateMove(*dot);
            return true;
        }
    return false;
}

Routine LineMarker::MoveDot() {
    do {
        Puzzle::Lock busy = Game()->Busy();
        co_await ApproachPlace(Owner(), Game()->HeadPlace(), lerpSpeed, 0.00001f);
        Game()->MarkerArrived();
    } while (FollowWay());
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
    ShowAll(mDots, false);
    const DotLevel& level = Level();
    for (size_t used = 0; Cell cell : level.Dots()) {
        if (used == mDots.size())
            mDots.push_back(Spawn(dotTemplate, levelGrid));
        const int index = level.Places().IndexOf(cell);
        Ref<Sprite> sprite = index == level.startIndex ? StartSprite() : index == level.destinationIndex ? endSprite : dotSprite;
        mDots[used++]->InitDotCell(index, sprite, PlaceOf(cell));
    }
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
    auto isBeyond = [this](int index, int way) { return way < 0 ? index < gridIndexMin : way > 0 && index > LastIndex(); };
    if (dot && (isBeyond(dot->x, step.x) || isBeyond(dot->y, step.y)))
        return {};
    return dot;
}

void OneLinePuzzle::ValidateMove(Cell dot) {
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
    connector->SetScale({ConnectorScale(std::abs(to.x - from.x) + std::abs(to.y - from.y)), 1});
    if (from.x == to.x)
        connector->SetLocalAngle(90);
    mConnectors.push_back(connector);
}

void OneLinePuzzle::RollbackMostRecentMove() {
    mConnectors.back()->Destroy();
    mConnectors.pop_back();
}

} // namespace Games
