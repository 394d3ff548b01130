/*
 * Sends a light along pieces that lie on movable tiles, and completes the puzzle once it has
 * reached the fixed pieces in their order. A loop searches the way, lights its pieces one by one,
 * and forgets everything before the next round. Neighbours are found with rays, so the result
 * depends on where the tiles lie at that moment. A swap therefore stops the loop and starts it
 * again when both tiles have arrived. The marks on the ends and the lists of the controller carry
 * over from one fixed piece to the next, but must be cleared between two lights.
 */
#include "Games/Mechanics/LightSearch.h"

namespace Games::LightSearch {

INTERFACE(Connection)
INTERFACE(ControlPoint)
INTERFACE(ConnectionNode)

static constexpr float cRayStart = 0.1f, cRayLength = 0.4f; // from an end to those that it meets
static constexpr int cMostSteps = 50;                       // of all the searches for one light, as a ring of forks has no end
static constexpr double cSecondsOfLight = 0.3, cSecondsToLastLight = 0.1;

// ---- A piece and its ends ----

void Connection::On(float blinkTime, bool completed) {
    SetShown(spriteRenderer, true);
    // The lamps stay lit until Reset, while the highlight goes out after blinkTime.
    LightOn(true);
    mGoesOut.Stop(); // the last piece may still be blinking when the whole way is lit for good
    if (!completed)
        mGoesOut = After(blinkTime, [this] { Off(); });
}

void Connection::LightOn(bool enable) const {
    if (lights.size() == 2)
        ShowAll(lights, enable);
}

void ControlPoint::GetConnectedPoints(Direction priority) {
    Point1 = Point2 = nullptr;
    Vec2 way((direction == Direction::RIGHT) - (direction == Direction::LEFT),
             (direction == Direction::UP) - (direction == Direction::DOWN));
    Vec2 from = Owner()->BoardToWorld(Owner()->BoardPosition() + way * cRayStart);
    std::vector<RayHit> hits =
        CollidersAlong(from, way, cRayLength * Owner()->Board()->WorldScale().x,
                       {.accepts = [this](auto& other) { return other.Owner()->Layer() == Owner()->Layer(); }});
    auto farEnd = [&](size_t hit) {
        Ref<ControlPoint> met = hit < hits.size() ? hits[hit].collider->template Get<ControlPoint>() : nullptr;
        return met ? met->NextPoint() : nullptr;
    };
    Point1 = farEnd(0);
    // If only the second hit leads on, it becomes Point1. Point2 is filled only at a real fork,
    // where the priority decides which of the two comes first.
    Ref<ControlPoint> second = farEnd(1);
    if (!second)
        return;
    (Point1 ? Point2 : Point1) = second;
    if (Point2 && Point2->direction == priority)
        std::swap(Point1, Point2);
    // Ends on the way to an earlier fixed piece are dropped, so the light can't run back along it.
    // This can leave Point1 empty while Point2 is set.
    for (Ref<ControlPoint>* point : {&Point1, &Point2})
        if (*point && (*point)->InPath)
            *point = nullptr;
}

void ControlPoint::Reset() {
    Point1 = Point2 = nullptr;
    InPath = false;
}

// ---- The search ----

std::string ConnectionController::WhatIsWrong() const {
    if (LightConnectins.size() < 2 || priorityDirections.size() + 1 < LightConnectins.size())
        return "LightConnectins needs two pieces or more, and priorityDirections an entry for each after the first";
    return {};
}

void ConnectionController::StartSearch() { mSearching = Schedule(SearchAgainAndAgain()); }

void ConnectionController::StopSearch() {
    mSearching.Stop();
    Reset();
}

void ConnectionController::ShowWay() {
    // This also empties mConnections, so the way has to be searched once more before it can be lit
    // for good.
    StopSearch();
    After(cSecondsToLastLight, [this] {
        Search();
        for (const Ref<Connection>& piece : mConnections)
            piece->On(blinkTime, true);
    });
}

Routine ConnectionController::SearchAgainAndAgain() {
    co_await Until([this] { return Game()->IsRunning(); });
    for (;;) {
        co_await Seconds(searchDelay);
        bool isComplete = Search();
        // The loop is suspended at each piece, so it goes through a copy, whose iterators stay
        // valid whatever happens to mConnections. With the default times, a way of 5 pieces takes
        // 0.5 + 5 * 0.15 + 0.3 = 1.55 seconds a round.
        for (const Ref<Connection>& piece : std::vector(mConnections)) {
            co_await Seconds(blinkTime);
            piece->On(blinkTime, false);
        }
        co_await Seconds(cSecondsOfLight);
        if (isComplete)
            co_return Game()->Completed();
        Reset();
    }
}

void ConnectionController::Reset() {
    for (const Ref<Connection>& piece : mConnections) {
        piece->Off();
        piece->LightOn(false);
    }
    // Without this, the ends of the last way would still be InPath, and GetConnectedPoints would
    // leave them out of the next search.
    for (const Ref<ControlPoint>& point : Owner()->GetAllBelow<ControlPoint>())
        point->Reset();
    mEndPoints.clear();
    mConnections.clear();
    mSearchSteps = 0;
}

bool ConnectionController::Search() {
    Ref<ControlPoint> source = LightConnectins[0]->point1;
    for (size_t next = 1; next < LightConnectins.size(); next++) {
        Way way;
        // Three fixed pieces make two searches, with priorities 0 and 1. WhatIsWrong has made sure
        // that there are enough entries.
        if (!SearchNode(source, LightConnectins[next]->point1, priorityDirections[next - 1], way)) {
            SearchEndPoint(source, priorityDirections[next - 1]);
            return false;
        }
        Append(way);
        // The way ends with the far end of the piece just reached, which is where the light leaves
        // it again.
        source = way.back();
    }
    return true;
}

static bool IsDestinationNode(const Ref<ControlPoint>& node, const Ref<ControlPoint>& destination) {
    // The light may enter a piece from either side, so both of its ends count.
    return node && (node == destination || node->NextPoint() == destination);
}

// Follows the pieces, and returns from a dead end to the last fork. The way contains both ends of each piece.
bool ConnectionController::SearchNode(const Ref<ControlPoint>& source, const Ref<ControlPoint>& destination, Direction priority,
                                      Way& way) {
    Ref<ControlPoint> current = source;
    while (current || !way.empty()) {
        while (current && !std::ranges::count(way, current)) {
            // The way is also the stack for going back. The outer end lies on top, because its
            // Point2 is the branch to try next. When that branch is taken, only the outer end is
            // removed, and the other one keeps the piece in the way.
            way.push_back(current->NextPoint());
            way.push_back(current);
            current->GetConnectedPoints(priority);
            const Ref<ControlPoint>& next = current->Point1;
            if (IsDestinationNode(next, destination)) {
                way.push_back(next);
                mSearchSteps++;
                return true;
            }
            bool isUsed = next && (next->InPath || next->NextPoint()->InPath);
            // A fixed piece that isn't the destination stops the light, so none can be passed out
            // of turn. The source is exempt, as it is a fixed piece itself.
            bool stops = isUsed || (current != source && IsTerminal(current->Piece()));
            if (stops || current->IsEndPoint())
                mEndPoints.push_back(current);
            current = stops ? nullptr : next;
        }
        if (current) // a ring. Where it closes, no other branch is tried
            way.pop_back();
        if (!way.empty()) {
            current = way.back()->Point2;
            way.pop_back();
            if (IsDestinationNode(current, destination)) {
                way.push_back(current);
                return true;
            }
        }
        if (++mSearchSteps > cMostSteps)
            return false;
    }
    return false;
}

// Lights the way to the last dead end. If it can't be found again, it lights what the search has found so far.
void ConnectionController::SearchEndPoint(const Ref<ControlPoint>& source, Direction priority) {
    if (mEndPoints.empty())
        return;
    Way way;
    // If the light got no further than the source, the way stays empty and only the source's piece
    // is added.
    if (Ref<ControlPoint> end = mEndPoints.back(); end != source)
        SearchNode(source, end, priority, way);
    Append(way.empty() ? Way{source} : way);
    // A fixed piece that was reached out of turn stays dark, but the one from which this search
    // set out remains lit.
    if (mConnections.back() != source->Piece() && IsTerminal(mConnections.back()))
        mConnections.pop_back();
}

void ConnectionController::Append(const Way& way) {
    for (const Ref<ControlPoint>& point : way) {
        point->InPath = true;
        // A piece usually comes twice, once for each end, and the next search begins on the piece
        // where the last one ended. It must light up only once, in the order of the way.
        if (!std::ranges::count(mConnections, point->Piece()))
            mConnections.push_back(point->Piece());
    }
}

// ---- The tiles ----

void ConnectionNode::ShowChosen(bool chosen) {
    Owner()->SetScale(chosen ? Game()->Tiles()->selectScale : 1);
    SetShown(chosenMark, chosen);
}

void ConnectionNode::OnPointerClick(PointerEvent&) {
    if (!Game()->IsRunning())
        return;
    Puzzle::PlaySound(sndSelect);
    if (!Game()->IsBusy())
        Game()->Tiles()->OnNodeClick(this);
}

void ConnectionNodeController::OnNodeClick(Ref<ConnectionNode> node) {
    // A second tap on a chosen tile takes it out of the list again, so a tile can't be swapped
    // with itself.
    bool chosen = std::erase(mSelectedNodes, node) == 0;
    node->ShowChosen(chosen);
    if (chosen)
        mSelectedNodes.push_back(node);
    if (mSelectedNodes.size() == 2)
        Schedule(SwapNodes(mSelectedNodes[0]->Owner(), mSelectedNodes[1]->Owner()));
}

Routine ConnectionNodeController::SwapNodes(Ref<Object> node1, Ref<Object> node2) {
    // While the lock lives, OnPointerClick passes on no taps, so no third tile joins these two.
    Puzzle::Lock busy = Game()->Busy();
    Puzzle::PlaySound(sndSwap);
    Game()->Lights()->StopSearch();
    Vec2 place1 = node1->LocalPosition();
    // This move isn't awaited, so both tiles move at the same time. The place of node1 had to be
    // saved before, as it changes from here on.
    Play(LocalMoveTo(node1, node2->LocalPosition(), moveDuration));
    co_await Play(LocalMoveTo(node2, place1, moveDuration));
    OnSwapDone();
}

void ConnectionNodeController::OnSwapDone() {
    Game()->Lights()->StartSearch();
    Reset();
}

void ConnectionNodeController::Reset() {
    for (const Ref<ConnectionNode>& node : mSelectedNodes)
        node->ShowChosen(false);
    mSelectedNodes.clear();
}

// ---- The whole ----

bool LightPuzzle::SetUp() {
    if (!Lights() || !Tiles())
        return WrongData("it needs a ConnectionController and a ConnectionNodeController");
    std::string wrong = Lights()->WhatIsWrong();
    return wrong.empty() || WrongData("{}", wrong);
}

void LightPuzzle::LayOut() {
    Tiles()->Reset();
    // This clears the marks of an earlier round, so the new loop begins with an empty way.
    Lights()->StopSearch();
    Lights()->StartSearch();
}

void LightPuzzle::ShowSolved() { std::ranges::for_each(Tiles()->connectionNodes, &ConnectionNode::Skip); }

void LightPuzzle::Solved() {
    Tiles()->Reset(); // the player may have chosen one while the light was on its way
    Lights()->ShowWay();
}

} // namespace Games::LightSearch
