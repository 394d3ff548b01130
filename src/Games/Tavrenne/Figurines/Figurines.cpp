/*
 * Moves figurines from node to node along the connections in the data until each stands on its
 * solution node. mStands records who stands where, and a figurine's number is its index in
 * mFigurines and figureData as well as its token in mStands. A click on a figurine goes to Select,
 * which lights the free neighbouring nodes; a click on a node goes to ValidateMoveAndMoveStatue,
 * which starts MoveStatue or drops the choice. MoveStatue sets the drawing orders for the way,
 * slides the figurine, resets the orders and has the solution checked.
 */
#include "Figurines.h"

namespace com::quarrow::kh2::ch5_FigurinesPuzzle {

DATA_ASSET(FigurineData)
DATA_ASSET(NodeConnectionData)
COMPONENT(Figurine)
COMPONENT(FigurineNode)
COMPONENT(FigurineNodeConnector)
COMPONENT(FigurinesPuzzleManager, ChangeScaleInDuration, ResetScaleTime)

static constexpr int cNone = TokenPlaces::cNone;
static constexpr int cBehind = 4, cResting = 5, cInFront = 6; // sorting orders

// The sorting orders of figurines while one of them moves past others. A rule holds if one stands on the node "beside" the way,
// and the move begins and ends on one of the nodes "from" and "to".
struct PassingRule {
    int beside;
    std::set<int> from, to;
    std::optional<int> mover = {}, besideOrder = {}; // the orders of the one that moves, and of the one beside the way
    std::pair<int, int> second = {cNone, 0};         // another node beside the way, and the order of the figurine there
};
// With a figurine on node 4 and none on 5, a move from 1 to 7 raises the one on 4 to order 6 and
// leaves the mover at 5, so the mover passes behind it. Had the figurine stood on 5 instead, the
// mover would get 6 and pass in front.
static const std::vector<PassingRule> cPassingRules = {
    {.beside = 0, .from = {1, 2, 3}, .to = {1, 2, 3}, .mover = cInFront},
    {.beside = 2, .from = {0}, .to = {0, 6}, .besideOrder = cInFront, .second = {3, cBehind}},
    {.beside = 2, .from = {1, 6}, .to = {1, 6}, .besideOrder = cBehind, .second = {5, cInFront}},
    {.beside = 3, .from = {0, 6}, .to = {0, 6}, .mover = cInFront},
    {.beside = 4, .from = {1, 7}, .to = {1, 7}, .besideOrder = cInFront, .second = {5, cBehind}},
    {.beside = 5, .from = {1, 7}, .to = {1, 7}, .mover = cInFront},
    {.beside = 5, .from = {6}, .to = {1, 6}, .besideOrder = cInFront, .second = {2, cBehind}},
    {.beside = 7, .from = {4, 5, 6}, .to = {4, 5, 6}, .mover = cBehind},
};

// ---- The pieces ----

void Figurine::InitStatue(Vec2 node, const FigurineInfo& info) {
    Owner()->SetLocalPosition(node);
    statueRender->_Sprite = info.figurineImg;
    for (const Ref<Object>& halo : {statueHalo, selectionHalo})
        if (halo) {
            halo->SetLocalPosition(info.glowPosn);
            halo->SetActive(false);
        }
}

// The template's collider has the shape of the template's picture. A new one follows its own.
void Figurine::FitCollider() {
    for (const Ref<PolygonCollider>& old : Owner()->GetAllBelow<PolygonCollider>(true))
        old->SetEnabled(false);
    statueRender->Owner()->Add<PolygonCollider>();
}

void Figurine::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->Select(Game()->IndexOf(this));
}

void FigurineNode::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->ValidateMoveAndMoveStatue(nodeIndex);
}

void FigurineNodeConnector::InitConnector(Vec2 from, Vec2 to, float length) {
    // The connector sits at the midpoint and is stretched along its own x axis: from (0, 0) to (3,
    // 4) with length 2, it lies at (1.5, 2) with a scale of 2.5.
    Owner()->SetLocalPosition((from + to) / 2);
    Owner()->SetLocalAngle((to - from).Angle());
    Owner()->SetScale({Distance(from, to) / length, 1});
}

// ---- The board ----

bool FigurinesPuzzleManager::SetUp() {
    // cPassingRules names nodes up to 7 and SetFigurineLayers looks them up in mStands, so fewer
    // than 8 won't do.
    const size_t nodes = nodePositions.size();
    if (nodes < 8 || nodeConnections->nodeConnData.size() < nodes)
        return WrongData("nodePositions needs at least 8 entries, and nodeConnData one for each");
    for (const NodeConnectionInfo& info : nodeConnections->nodeConnData | std::views::take(nodes))
        if (!AreIndexes(info.relatedNodes, nodes))
            return WrongData("relatedNodes names a node that there isn't");
    // Two figurines may share neither a start nor a home, but the start of one may be the home of
    // another, hence two sets.
    std::set<int> starts, homes;
    for (const FigurineInfo& info : figurineDict->figureData) {
        if (!AreIndexes({info.initNodeIndex, info.solnNodeIndex}, nodes))
            return WrongData("figureData names a node that there isn't");
        if (!starts.insert(info.initNodeIndex).second || !homes.insert(info.solnNodeIndex).second)
            return WrongData("figureData names a node for two figurines");
    }

    for (int i = 0; i < std::ssize(nodePositions); i++) {
        Ref<FigurineNode> node = Spawn(figureNodePrefab, puzzleTransform, nodePositions[i])->GetBelow<FigurineNode>(true);
        if (!node)
            return WrongData("figureNodePrefab needs a FigurineNode");
        node->nodeIndex = i;
        if (Ref<Sprite> base = EntryOf(nodeJunctions, i); base && node->nodeBaseRender)
            node->nodeBaseRender->_Sprite = base;
        mNodes.push_back(node);
        InitNodeConnectors(i);
    }
    for (size_t i = 0; i < figurineDict->figureData.size(); i++)
        mFigurines.push_back(Spawn(figurinePrefab, puzzleTransform));
    for (const Ref<Figurine>& figurine : mFigurines)
        figurine->FitCollider();
    return true;
}

// A pair named from both ends gets one connector, made from the lower node and stored with that
// node first. A pair that just the higher node names gets none, and the highlight allows for that.
void FigurinesPuzzleManager::InitNodeConnectors(int node) {
    for (int other : NextTo(node))
        if (nodeConnPrefab && node < other) {
            Ref<FigurineNodeConnector> connector = Spawn(nodeConnPrefab, puzzleTransform);
            connector->InitConnector(nodePositions[node], nodePositions[other], connLength);
            mConnectors[{node, other}] = connector;
        }
}

void FigurinesPuzzleManager::LayOut() {
    mStands = TokenPlaces(static_cast<int>(nodePositions.size()));
    for (int i = 0; i < std::ssize(mFigurines); i++) {
        const FigurineInfo& info = figurineDict->figureData[i];
        mFigurines[i]->InitStatue(PlaceOn(info.initNodeIndex), info);
        mStands.Put(i, info.initNodeIndex);
    }
    // InitStatue has put out both halos, so the choice can be dropped without Select.
    mSelectedFigurine = cNone;
    ResetNodeAndConnectorHighlight();
}

void FigurinesPuzzleManager::ShowSolved() {
    for (int i = 0; i < std::ssize(mFigurines); i++) {
        int home = figurineDict->figureData[i].solnNodeIndex;
        mStands.Put(i, home);
        mFigurines[i]->Owner()->SetLocalPosition(PlaceOn(home));
        SetShown(mFigurines[i]->selectionHalo, false);
    }
    ResetNodeAndConnectorHighlight();
    // With the figurines on their home nodes, this lights the halos and calls Completed.
    ValidateSolution();
}

int FigurinesPuzzleManager::IndexOf(const Figurine* figurine) const {
    return static_cast<int>(std::ranges::find(mFigurines, figurine) - mFigurines.begin());
}

// ---- Choosing ----

void FigurinesPuzzleManager::Select(int figurine) {
    // The old halo goes out first, so a second click on the chosen figurine leaves it chosen and
    // lit.
    if (mSelectedFigurine != cNone)
        SetShown(mFigurines[mSelectedFigurine]->selectionHalo, false);
    mSelectedFigurine = figurine;
    if (mSelectedFigurine == cNone)
        return ResetNodeAndConnectorHighlight();
    SetShown(mFigurines[mSelectedFigurine]->selectionHalo, true);
    HighlightFigurineMovePaths(mStands.PlaceOf(mSelectedFigurine));
}

void FigurinesPuzzleManager::HighlightFigurineMovePaths(int node) {
    ResetNodeAndConnectorHighlight();
    for (int next : NextTo(node))
        if (mStands.IsFree(next)) {
            mNodes[next]->SetNodeHighlight(true);
            // The keys hold the lower node first, so a move from 5 to 2 has to look for {2, 5}.
            if (auto connector = mConnectors.find(std::minmax(node, next)); connector != mConnectors.end())
                connector->second->SetConnectorState(true);
        }
}

void FigurinesPuzzleManager::ResetNodeAndConnectorHighlight() {
    for (const Ref<FigurineNode>& node : mNodes)
        node->SetNodeHighlight(false);
    for (const auto& [nodes, connector] : mConnectors)
        connector->SetConnectorState(false);
}

// ---- Moving ----

void FigurinesPuzzleManager::ValidateMoveAndMoveStatue(int node) {
    // A click on an occupied node changes nothing, while one on a free node out of reach drops the
    // choice.
    if (mSelectedFigurine == cNone || !mStands.IsFree(node))
        return;
    // This reads the target's list, while the highlight reads the list of the figurine's own node,
    // so the data has to name a connection at both ends for the two to agree.
    if (std::ranges::count(NextTo(node), mStands.PlaceOf(mSelectedFigurine)))
        Schedule(MoveStatue(node));
    else
        Select(cNone);
}

Routine FigurinesPuzzleManager::MoveStatue(int node) {
    Lock busy = Busy(), inputOff = SceneInputOff(), dead = DeadButtons();
    Ref<Figurine> figurine = mFigurines[mSelectedFigurine];
    // Has to come before mStands.Put, because the rules find the moving figurine by the node it
    // leaves.
    SetFigurineLayers(mStands.PlaceOf(mSelectedFigurine), node);
    // A figurine that leaves its home loses the halo here; ValidateSolution only switches halos
    // on.
    SetShown(figurine->statueHalo, false);
    mStands.Put(mSelectedFigurine, node);
    sounds.Play(m_MoveSound);
    Ref<Object> body = figurine->Owner();
    // The time grows with the distance: 3 units at a factor of 0.5 take 1.5 seconds.
    co_await Play(LocalMoveTo(body, PlaceOn(node), Distance(body->LocalPosition(), PlaceOn(node)) * moveSpeedFactor));
    sounds.Stop(m_MoveSound);
    Select(cNone);
    ResetAllFigurineLayers();
    ValidateSolution();
}

void FigurinesPuzzleManager::SetFigurineLayers(int from, int to) {
    auto setOrder = [this](int node, int order) {
        if (!mStands.IsFree(node))
            mFigurines[mStands.TokenOn(node)]->statueRender->_Order = order;
    };
    // More than one rule can hold; a later one then overwrites the order that an earlier one gave
    // the same figurine.
    for (const PassingRule& rule : cPassingRules) {
        if (mStands.IsFree(rule.beside) || !rule.from.contains(from) || !rule.to.contains(to))
            continue;
        if (rule.mover)
            setOrder(from, *rule.mover);
        if (rule.besideOrder)
            setOrder(rule.beside, *rule.besideOrder);
        if (rule.second.first != cNone)
            setOrder(rule.second.first, rule.second.second);
    }
}

void FigurinesPuzzleManager::ResetAllFigurineLayers() {
    for (const Ref<Figurine>& figurine : mFigurines)
        figurine->statueRender->_Order = cResting;
}

// ---- The solved check ----

bool FigurinesPuzzleManager::IsHome(int figurine) const {
    return mStands.PlaceOf(figurine) == figurineDict->figureData[figurine].solnNodeIndex;
}

// A figurine at home gets its halo even while others are still away; completion needs the count to
// reach the number of figurines.
void FigurinesPuzzleManager::ValidateSolution() {
    int home = 0;
    for (int i = 0; i < std::ssize(mFigurines); i++)
        if (IsHome(i)) {
            SetShown(mFigurines[i]->statueHalo, true);
            home++;
        }
    if (home == std::ssize(mFigurines))
        Completed();
}

} // namespace com::quarrow::kh2::ch5_FigurinesPuzzle
