#pragma once
// Figurines on eight stands that lines join. The player taps one, and the free stands next to it glow; a tap on such a stand
// slides it there. A figurine glows on its own stand. Solved when all do.
// "KH2_CH5_SC2_PZ3_Figurines_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/TokenPlaces.h"

namespace com::quarrow::kh2::ch5_FigurinesPuzzle {

class FigurinesPuzzleManager;

struct FigurineInfo {
    int FIELD(initNodeIndex);
    Ref<Sprite> FIELD(figurineImg);
    int FIELD(solnNodeIndex);
    Vec2 FIELD(glowPosn); // the place of both glows on the figurine
};

class FigurineData : public DataAsset {
public:
    std::vector<FigurineInfo> FIELD(figureData);
};

struct NodeConnectionInfo {
    std::vector<int> FIELD(relatedNodes);
};

class NodeConnectionData : public DataAsset {
public:
    std::vector<NodeConnectionInfo> FIELD(nodeConnData); // by node
};

class Figurine : public Piece<FigurinesPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(statueRender);
    Ref<Object> FIELD(statueHalo);    // the halo on its own node
    Ref<Object> FIELD(selectionHalo); // chosen

    void InitStatue(Vec2 node, const FigurineInfo& info);
    void FitCollider();

private:
    void OnPointerClick(PointerEvent&) override;
};

class FigurineNode : public Piece<FigurinesPuzzleManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(nodeBaseRender);
    Ref<SpriteRenderer> FIELD(nodeGlowRender);

    void SetNodeHighlight(bool shown) const { SetLit(nodeGlowRender, shown); }

    int nodeIndex = 0;

private:
    void OnPointerClick(PointerEvent&) override;
};

class FigurineNodeConnector : public Component {
public:
    void InitConnector(Vec2 from, Vec2 to, float length);
    void SetConnectorState(bool shown) const { Owner()->SetActive(shown); }
};

class FigurinesPuzzleManager : public Puzzle {
public:
    Ref<Object> REQUIRED(figureNodePrefab); // has a FigurineNode on it or below it
    Ref<NodeConnectionData> REQUIRED(nodeConnections);
    Ref<Figurine> REQUIRED(figurinePrefab);
    Ref<FigurineData> REQUIRED(figurineDict);
    std::vector<Ref<Sprite>> FIELD(nodeJunctions); // the picture of each node
    Ref<FigurineNodeConnector> FIELD(nodeConnPrefab);
    Ref<MiniGameView> FIELD(m_FigurinesMiniView);
    std::vector<Vec2> FIELD(nodePositions);
    Ref<Object> REQUIRED(puzzleTransform);
    float FIELD(moveSpeedFactor, 0.266f); // seconds for a unit
    float FIELD(connLength, 3.82f);       // the length of nodeConnPrefab at scale 1
    Ref<SoundClip> FIELD(m_MoveSound);

    FigurinesPuzzleManager() : Puzzle({.id = "KH2_CH5_SC2_PZ3_Figurines_Puzzle", .completion = cButtonsBackLast}) {}

    void ChangeScaleInDuration() { SetScaleTimes(m_FigurinesMiniView, {.in = 0}); }
    void ResetScaleTime() { SetScaleTimes(m_FigurinesMiniView, {.in = 1}); }

    void Select(int figurine);
    int IndexOf(const Figurine* figurine) const;
    void ValidateMoveAndMoveStatue(int node);

private:
    bool SetUp() override;
    void InitNodeConnectors(int node);
    void LayOut() override;
    void ShowSolved() override;

    void HighlightFigurineMovePaths(int node);
    void ResetNodeAndConnectorHighlight();
    Routine MoveStatue(int node);
    void SetFigurineLayers(int from, int to);
    void ResetAllFigurineLayers();
    void ValidateSolution();

    const std::vector<int>& NextTo(int node) const { return nodeConnections->nodeConnData[node].relatedNodes; }
    Vec2 PlaceOn(int node) const { return nodePositions[node] + Vec2(0, 0.5f); }
    bool IsHome(int figurine) const;

    std::vector<Ref<FigurineNode>> mNodes;
    std::vector<Ref<Figurine>> mFigurines;
    std::map<std::pair<int, int>, Ref<FigurineNodeConnector>> mConnectors; // by their two nodes, the lower first
    TokenPlaces mStands;
    int mSelectedFigurine = TokenPlaces::cNone;
};

} // namespace com::quarrow::kh2::ch5_FigurinesPuzzle
