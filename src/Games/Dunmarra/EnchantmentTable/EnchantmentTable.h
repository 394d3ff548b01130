#pragma once
// Hexagonal stones on a table, joined by lines. Channels lead light from the large stone in the middle through those beside it.
// A tap turns a stone by 60 degrees, clockwise. Solved when all of them shine.
// "DQ_CH8_SC2_PZ3_Enchantment_Table_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/OpenSides.h"

namespace com::quarrow::dq::EnchantmentTablePuzzle {

class EnchantmentTablePuzzleManager;

class HexNodePositions : public DataAsset {
public:
    std::vector<Vec2> FIELD(nodePositions); // by node
};

struct NodeInfo {
    int FIELD(nodeIndex); // 0 to 18, which is the source
    float FIELD(startAngle, 0);
    float FIELD(solnAngle, 0);
    std::vector<int> FIELD(neighborNodes);
};

struct HexNodeInfo {
    std::vector<int> FIELD(activeSectors); // the sides with a channel; side 1 lies 60 degrees counter-clockwise from side 0
    std::vector<NodeInfo> FIELD(nodes);
};

class HexNodeData : public DataAsset {
public:
    std::vector<HexNodeInfo> FIELD(nodeData); // by kind
};

class NodeSector : public Component {}; // a channel

class HexNode : public Piece<EnchantmentTablePuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> REQUIRED(sectorTemplate); // a channel to side 0, which is where its NodeSector, or the collider of that, lies
    Ref<SoundClip> FIELD(rotateHexNode);
    Ref<SoundClip> FIELD(lightFlow);
    Ref<SpriteRenderer> REQUIRED(hexNodeRender);
    Ref<Sprite> FIELD(defaultHexSprite);
    Ref<Sprite> FIELD(glowingHexSprite);

    void InitHexNode(const NodeInfo& info, const std::vector<int>& activeSectors);
    void Put(float angle);
    Routine Rotate();
    void ShowLight(bool lit);

    int Index() const { return mInfo.nodeIndex; }
    const NodeInfo& Info() const { return mInfo; }
    bool LeadsTo(float angle) const; // whether it has a channel in this direction. None counts while it turns

    bool isConnected = false; // it shines

private:
    void OnPointerClick(PointerEvent&) override;

    NodeInfo mInfo;
    std::vector<float> mChannels; // the angles of the channels in the stone
    bool mIsTurning = false;
};

class NodeConnector : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(linkRender); // the light in the line

    void InitConnector(Ref<HexNode> from, Ref<HexNode> to);
    bool Joins() const { return mEnds[0]->LeadsTo(mAngle) && mEnds[1]->LeadsTo(mAngle + 180); }
    Ref<HexNode> Across(int node) const; // the stone at the other end; none if the line doesn't touch this node
    void ShowLight();

private:
    std::array<Ref<HexNode>, 2> mEnds;
    float mAngle = 0; // the angle from the first node to the second
};

class EnchantmentTablePuzzleManager : public Puzzle {
public:
    Ref<HexNodePositions> REQUIRED(nodePosnData);
    Ref<HexNodeData> REQUIRED(nodeDict);
    Ref<HexNode> REQUIRED(nodeTemplate);
    Ref<NodeConnector> REQUIRED(connectorTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the parent of their copies

    EnchantmentTablePuzzleManager() : Puzzle({.id = "DQ_CH8_SC2_PZ3_Enchantment_Table_Puzzle", .completion = cButtonsBackLast}) {}

    void InitPuzzle() { Restart(); }
    void FlowLight();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { Schedule(Settle()); }
    void Ready() override { Schedule(Settle()); }
    void ShowSolved() override;

    bool InitNodes();
    void InitNodeConnectors();
    Routine Settle();

    std::vector<Ref<HexNode>> mNodes;
    std::vector<Ref<NodeConnector>> mConnectors;
};

} // namespace com::quarrow::dq::EnchantmentTablePuzzle
