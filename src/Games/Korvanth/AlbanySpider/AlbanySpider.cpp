/*
 * Cutting an edge drives a turn: onEdgeDeleted takes it out of the vertices' tempEdges, then the
 * current level's spiders search for a way over the edges that are left. A spider either crawls
 * one vertex on, and may raise OnCatchInsect, which resets the level, or finds no way and raises
 * OnFinishedAllMoves, which may win it. onReset puts the pieces back and also fills tempEdges, so
 * it has to be raised before the first cut; Showlevel() does so.
 */
#include "AlbanySpider.h"

namespace quarrow::puzzles::Albanyspider {

COMPONENT(Edge)
COMPONENT(Vertex)
COMPONENT(Spider)
COMPONENT(Level)
COMPONENT(SpiderPuzzleHandler)

// ---- The web ----

void Edge::Created() { Game()->onReset.Listen(this, &Edge::OnReset); }
void Edge::OnPointerDown(PointerEvent&) { Game()->PointerDownOnEdge(this); }

void Edge::SetVertex(Ref<Vertex> vertex) {
    // A vertex that content already gave as an end isn't entered twice: with v1 set to A, A
    // changes nothing and B becomes v2. A third vertex is ignored.
    if (v1 == vertex || v2 == vertex)
        return;
    if (!v1)
        v1 = vertex;
    else if (!v2)
        v2 = vertex;
}

void Vertex::Created() {
    Game()->onReset.Listen(this, &Vertex::OnReset);
    Game()->onEdgeDeleted.Listen(this, &Vertex::DetachTheEdge);
}

void Vertex::SetVertexForEdges() {
    // OnReset() copies this list to tempEdges, and the search uses its entries without a null
    // check.
    std::erase(edges, nullptr);
    for (const Ref<Edge>& edge : edges)
        edge->SetVertex(this);
}

int Vertex::DistanceTo(const Vertex& other) const {
    return RoundToInt(1000 * Distance(Owner()->BoardPosition(), other.Owner()->BoardPosition()));
}

void Level::Created() {
    Game()->onReset.Listen(this, &Level::PutInsectsBack);
    std::erase(insects, nullptr);
    for (const Ref<Object>& insect : insects)
        mInsectPositions.push_back(insect->LocalPosition());
}

void Level::PutInsectsBack() {
    for (int i = 0; const Ref<Object>& insect : insects) {
        // A walk that is still running would carry the insect off again.
        TweensOf(insect).Kill();
        insect->SetLocalPosition(mInsectPositions[i++]);
    }
    SetInsectState(false);
}

void Level::SetInsectState(bool walking) {
    for (const Ref<Object>& insect : insects) {
        if (Ref<SpriteRenderer> picture = insect->Get<SpriteRenderer>())
            picture->SetEnabled(!walking);
        SetShown(insect->Child(0), !walking);
        SetShown(insect->Child(1), walking);
    }
}

// Dijkstra's algorithm: it visits the vertices in the order of their distance from the start.
Path Level::GetShortestPath(Ref<Vertex> start, Ref<Vertex> end) const {
    std::map<Vertex*, Path> best = {{start, {{start}}}};
    // INT_MAX marks a vertex not reached yet. Nothing is added to it, as the loop stops when such
    // a vertex comes up as the nearest; the rest can't be reached then either.
    auto lengthTo = [&](Vertex* vertex) { return best.contains(vertex) ? best[vertex].m_Length : INT_MAX; };
    for (std::vector<Ref<Vertex>> open = allVertices; !open.empty(); open.erase(open.begin())) {
        // Lengths change from round to round, so it sorts again; a stable sort keeps the order of
        // allVertices between equals.
        std::ranges::stable_sort(open, {}, lengthTo);
        Ref<Vertex> nearest = open.front();
        if (nearest == end || !best.contains(nearest))
            break;
        for (const Ref<Edge>& edge : nearest->tempEdges) {
            Ref<Vertex> next = edge->OtherEnd(nearest);
            // If A to C is 1500, A to B 1000 and B to C 400, C first gets 1500 and then, through
            // B, 1400. An equal length doesn't replace the way found first.
            if (int length = lengthTo(nearest) + nearest->DistanceTo(*next); length < lengthTo(next)) {
                best[next] = {best[nearest].nodes, length};
                best[next].nodes.push_back(next);
            }
        }
    }
    // Without a way this adds and returns an empty Path whose length is 0, so callers have to look
    // at its nodes, not its length.
    return best[end];
}

// ---- A spider ----

void Spider::Created() {
    Game()->onReset.Listen(this, &Spider::OnReset);
    mStartPosition = Owner()->LocalPosition();
    mStartAngle = Owner()->LocalAngle();
    mStartVertex = currentVertex;
}

void Spider::Rest() {
    if (skeletonAnimation)
        skeletonAnimation->Rest();
}

void Spider::OnReset() {
    Rest();
    Owner()->SetLocalPosition(mStartPosition);
    Owner()->SetLocalAngle(mStartAngle);
    currentVertex = mStartVertex;
    noMoreMove = false;
}

// Raises OnFinishedAllMoves once between resets: exchange() gives false the first time and true at
// later cuts.
void Spider::MoveMe() {
    if (Ref<Vertex> next = GetNearestVertex())
        Schedule(CrawlTo(next));
    else if (!std::exchange(noMoreMove, true))
        OnFinishedAllMoves.Raise();
}

Ref<Vertex> Spider::GetNearestVertex() const {
    Path nearest = {.nodes = {}, .m_Length = INT_MAX};
    // A path of one node means the spider is already there, and one of none that there is no way;
    // both are passed over. nodes[0] is its own vertex, so nodes[1] is the next step.
    for (const Ref<Vertex>& insect : insectVertex)
        if (Path path = Game()->CurrentLevel().GetShortestPath(currentVertex, insect);
            path.nodes.size() > 1 && path.m_Length < nearest.m_Length)
            nearest = path;
    return nearest.nodes.empty() ? nullptr : nearest.nodes[1];
}

Routine Spider::CrawlTo(Ref<Vertex> target) {
    Puzzle::Lock busy = Game()->Busy(), deadButtons = Game()->DeadButtons();
    Vec2 place = target->Owner()->LocalPosition();
    Owner()->SetLocalAngle((place - Owner()->LocalPosition()).Angle());
    Puzzle::PlaySound(Game()->spidercrwlsound);
    if (skeletonAnimation)
        skeletonAnimation->Set(spiderWalk, {.loop = true});
    co_await Play(LocalMoveTo(Owner(), place, 1));
    Rest();
    // Set on arrival, since the catch is tested against it and the next search starts from it.
    currentVertex = target;
    if (CheckIfCaughtInsect())
        OnCatchInsect.Raise();
}

// ---- The game ----

SpiderPuzzleHandler::SpiderPuzzleHandler()
    : Puzzle({.id = "Albany-Spiderpuzzle",
              .nimbrelId = "Albany-Spiderpuzzle_NW",
              .idOnlyIn = GameMode::KH,
              .completion = {Announce::HudOff, Announce::ButtonsAlive, Announce::CompletedAfterDelay},
              .resetsToStart = false}) {}

bool SpiderPuzzleHandler::SetUp() {
    if (maxLevel < 1 || maxLevel > std::ssize(levels))
        return WrongData("maxLevel has to be from 1 to {}", levels.size());
    return std::ranges::all_of(levels | std::views::take(maxLevel), [this](const Ref<Level>& web) { return SetUpLevel(*web); }) &&
           mRun.SetUp(this, maxLevel, [this] { Showlevel(); });
}

bool SpiderPuzzleHandler::SetUpLevel(Level& web) {
    for (const Ref<Vertex>& vertex : web.allVertices)
        vertex->SetVertexForEdges();
    // Comes after the vertices have entered themselves. An edge with just one end is refused,
    // because OtherEnd() would give the search a null.
    for (const Ref<Edge>& edge : web.Owner()->GetAllBelow<Edge>(true))
        if (!edge->v1 != !edge->v2) // without any end, it is only decoration
            return WrongData("{} has to be in the edges of two of allVertices", edge->Owner()->Path());
    for (const Ref<Spider>& spider : web.spiders) {
        spider->OnCatchInsect.Listen(this, &SpiderPuzzleHandler::ResetPuzzle);
        spider->OnFinishedAllMoves.Listen(this, &SpiderPuzzleHandler::CheckForLevelUp);
    }
    return true;
}

// A skip shows no solution. The spiders only stop moving their legs, and insects that were on their way out are back.
void SpiderPuzzleHandler::ShowSolved() {
    CurrentLevel().PutInsectsBack();
    for (const Ref<Spider>& spider : CurrentLevel().spiders)
        spider->Rest();
}

void SpiderPuzzleHandler::Showlevel() {
    ShowOnly(levels, &CurrentLevel());
    onReset.Raise();
}

// The levels that are won stay won.
void SpiderPuzzleHandler::ResetPuzzle() {
    // While levels change the insects are walking out, and a reset would put them back.
    if (!mRun.IsChanging() && BeginReset())
        onReset.Raise();
}

void SpiderPuzzleHandler::PointerDownOnEdge(Ref<Edge> edge) {
    if (!TakesInput())
        return;
    // Has to come before MoveSpiders(), or a spider could still crawl along the cut edge.
    onEdgeDeleted.Raise(edge);
    edge->Owner()->SetActive(false);
    MoveSpiders();
}

void SpiderPuzzleHandler::MoveSpiders() {
    for (const Ref<Spider>& spider : CurrentLevel().spiders)
        spider->MoveMe();
}

void SpiderPuzzleHandler::CheckForLevelUp() {
    if (std::ranges::all_of(CurrentLevel().spiders, &Spider::noMoreMove))
        OnLevelComplete();
}

void SpiderPuzzleHandler::OnLevelComplete() {
    CurrentLevel().SetInsectState(true);
    for (const Ref<Object>& insect : CurrentLevel().insects) {
        if (Ref<Skeleton> figure = insect->GetBelow<Skeleton>())
            figure->Set(insectwalk, {.loop = true});
        // Not awaited: the walk takes 5 seconds, but OnLevelAnimationComplete() waits for 1, and
        // PutInsectsBack() ends what is left of it.
        Play(MoveYTo(insect, Owner()->BoardToWorld({0, 10}).y, 5));
        PlaySound(insectcrawlsound);
    }
    mRun.Win(OnLevelAnimationComplete());
}

Routine SpiderPuzzleHandler::OnLevelAnimationComplete() {
    Lock deadButtons = DeadButtons();
    PlayNextLevelAudio();
    co_await Seconds(1);
}

} // namespace quarrow::puzzles::Albanyspider
