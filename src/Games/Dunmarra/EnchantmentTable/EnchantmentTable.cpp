/*
 * Light is worked out afresh by a flood from the source, which passes a line only if the stones at
 * both ends have a channel towards it. SetUp spawns the stones and then the lines between them,
 * LayOut shows the start with only the source lit, and Settle lets the light flow after a pause.
 * Each turn floods twice, at its start and at its end. The flood that reaches every stone
 * completes the puzzle.
 */
#include "EnchantmentTable.h"

namespace com::quarrow::dq::EnchantmentTablePuzzle {

DATA_ASSET(HexNodePositions)
DATA_ASSET(HexNodeData)
COMPONENT(NodeSector)
COMPONENT(HexNode)
COMPONENT(NodeConnector)
COMPONENT(EnchantmentTablePuzzleManager, InitPuzzle)

static constexpr int cSource = 18;
static constexpr float cSideDegrees = 60, cSourceScale = 1.45f;

// ---- A stone ----

void HexNode::InitHexNode(const NodeInfo& info, const std::vector<int>& activeSectors) {
    mInfo = info;
    Vec2 firstSide; // if this is the middle: to the right
    // The artwork decides where side 0 lies: its direction is taken from the drawn channel, or
    // from the middle of its collider, in the template's space.
    if (Ref<NodeSector> drawn = sectorTemplate->GetBelow<NodeSector>(true)) {
        Ref<Collider> area = drawn->Get<Collider>();
        firstSide = sectorTemplate->ToLocal(drawn->Owner()->ToWorld(area ? area->Offset() : Vec2()));
    }
    for (int sector : activeSectors) {
        Spawn(sectorTemplate, Owner())->SetLocalAngle(sector * cSideDegrees);
        // Kept relative to the stone, so turning it needs no update here. A first side at 30
        // degrees puts sector 2 at 150.
        mChannels.push_back(firstSide.Angle() + sector * cSideDegrees);
    }
    if (info.nodeIndex == cSource)
        Owner()->SetScale(cSourceScale);
}

void HexNode::Put(float angle) {
    mIsTurning = false;
    Owner()->SetLocalAngle(angle);
}

bool HexNode::LeadsTo(float angle) const {
    return !mIsTurning && std::ranges::any_of(mChannels, [&](float channel) {
        // Sides are 60 degrees apart, so a margin of under 30 matches one side at most and absorbs
        // rounding. A channel at 30 in a stone turned by -60 points to -30, which matches a line
        // at 330.
        return std::abs(ShortestTurn(Owner()->LocalAngle() + channel, angle)) < cSideDegrees / 2;
    });
}

void HexNode::OnPointerClick(PointerEvent&) {
    if (Index() != cSource && Game()->TakesInput())
        Schedule(Rotate());
}

Routine HexNode::Rotate() {
    Puzzle::Lock busy = Game()->Busy(), dead = Game()->DeadButtons();
    Puzzle::PlaySound(rotateHexNode);
    // Set before the flood, so that the light leaves this stone, and those it fed, while it turns.
    mIsTurning = true;
    Game()->FlowLight();
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() - cSideDegrees, 0.5f));
    mIsTurning = false;
    Game()->FlowLight();
}

void HexNode::ShowLight(bool lit) {
    isConnected = lit;
    hexNodeRender->_Sprite = lit ? glowingHexSprite : defaultHexSprite;
}

// ---- A line between two ----

void NodeConnector::InitConnector(Ref<HexNode> from, Ref<HexNode> to) {
    mEnds = {from, to};
    // Read from the stones' places, so both have to be placed already. The second stone sees the
    // line at this angle plus 180.
    mAngle = (to->Owner()->LocalPosition() - from->Owner()->LocalPosition()).Angle();
    Owner()->SetLocalAngle(mAngle);
}

Ref<HexNode> NodeConnector::Across(int node) const {
    for (int end : {0, 1})
        if (mEnds[end]->Index() == node)
            return mEnds[1 - end];
    return nullptr;
}

// The line shines if a shining stone at one of its ends has a channel to it, even if the stone at the other end has none.
void NodeConnector::ShowLight() {
    auto sends = [](const HexNode& node, float angle) {
        // The lines of the source shine without a look at its channels, though light passes on
        // only where Joins() holds.
        return node.Index() == cSource || (node.isConnected && node.LeadsTo(angle));
    };
    SetLit(linkRender, sends(*mEnds[0], mAngle) || sends(*mEnds[1], mAngle + 180));
}

// ---- The table ----

bool EnchantmentTablePuzzleManager::SetUp() {
    if (!InitNodes())
        return WrongData("it needs the nodes 0 to {}, each once, with a place and with neighbours among them", cSource);
    InitNodeConnectors();
    return true;
}

// Everything is checked before the first stone is spawned, so bad data leave no half-built table.
// As the indexes are 0 to 18, each once, every slot of mNodes gets filled whatever the order of
// the kinds.
bool EnchantmentTablePuzzleManager::InitNodes() {
    std::vector<int> indexes;
    for (const HexNodeInfo& kind : nodeDict->nodeData)
        for (const NodeInfo& info : kind.nodes) {
            indexes.push_back(info.nodeIndex);
            if (!AreIndexes(info.neighborNodes, cSource + 1))
                return false;
        }
    if (!IsPermutation(indexes, cSource + 1) || nodePosnData->nodePositions.size() <= cSource)
        return false;
    mNodes.resize(indexes.size());
    for (const HexNodeInfo& kind : nodeDict->nodeData)
        for (const NodeInfo& info : kind.nodes) {
            Ref<HexNode> node = Spawn(nodeTemplate, puzzleTransform, nodePosnData->nodePositions[info.nodeIndex]);
            node->InitHexNode(info, kind.activeSectors);
            mNodes[info.nodeIndex] = node;
        }
    return true;
}

void EnchantmentTablePuzzleManager::InitNodeConnectors() {
    for (const Ref<HexNode>& node : mNodes)
        for (int neighbour : node->Info().neighborNodes) {
            // Neighbours name each other, so the line is made only from the lower index: 3 and 7
            // get theirs when 3 is visited. A pair named by the higher one alone gets none.
            if (neighbour <= node->Index())
                continue;
            const std::vector<Vec2>& places = nodePosnData->nodePositions;
            Vec2 middle = Lerp(places[node->Index()], places[neighbour], 0.5f);
            mConnectors.push_back(Spawn(connectorTemplate, puzzleTransform, middle));
            mConnectors.back()->InitConnector(node, mNodes[neighbour]);
        }
}

void EnchantmentTablePuzzleManager::LayOut() {
    for (const Ref<HexNode>& node : mNodes) {
        // Angles are set without a flood, so laying out can't complete the puzzle.
        node->Put(node->Info().startAngle);
        node->ShowLight(node->Index() == cSource);
    }
    for (const Ref<NodeConnector>& connector : mConnectors)
        connector->ShowLight();
}

Routine EnchantmentTablePuzzleManager::Settle() {
    Lock busy = Busy();
    co_await Seconds(0.5);
    FlowLight();
}

void EnchantmentTablePuzzleManager::ShowSolved() {
    for (const Ref<HexNode>& node : mNodes)
        if (node->Index() != cSource)
            node->Put(node->Info().solnAngle);
    FlowLight();
}

void EnchantmentTablePuzzleManager::FlowLight() {
    // Starts from the source each time, so stones that were cut off drop out without any
    // bookkeeping.
    std::set<int> lit = Flood<int>({cSource}, [this](int from) {
        std::vector<int> joined;
        for (const Ref<NodeConnector>& connector : mConnectors)
            if (Ref<HexNode> across = connector->Across(from); across && connector->Joins())
                joined.push_back(across->Index());
        return joined;
    });
    Ref<HexNode> newlyLit;
    for (const Ref<HexNode>& node : mNodes) {
        // Compared before ShowLight overwrites the old state.
        if (lit.contains(node->Index()) && !node->isConnected)
            newlyLit = node;
        node->ShowLight(lit.contains(node->Index()));
    }
    if (newlyLit) // one sound for all
        PlaySound(newlyLit->lightFlow);
    // Lines read isConnected, so they follow the stones; Completed comes last, when the whole
    // table shows its final light.
    for (const Ref<NodeConnector>& connector : mConnectors)
        connector->ShowLight();
    if (lit.size() == mNodes.size())
        Completed();
}

} // namespace com::quarrow::dq::EnchantmentTablePuzzle
