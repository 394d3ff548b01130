#pragma once
// Seven contacts in a row, with three sliding bars above and three below. A bar whose left end rests on a contact joins it to
// another one on its right. Power enters at the second contact, from below, and goes on over bars above and below by turns; each
// contact that it leaves lights up. Solved when it has been at all seven and ends on the sixth, from above.
// "Cuttack-Connectorpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/BridgingBar.h"

namespace com::quarrow::bx::CuttackConnectorPuzzle {

class CuttackConnectorPuzzleManager;

// Places are on the background. The first three bars are those above, and the lists go by bar.
class CuttackConnectorPuzzleScriptableObject : public DataAsset {
public:
    float FIELD(_LeftXLimit);
    float FIELD(_RightXLimit);
    std::vector<Vec2> FIELD(_ConnectorsInitPos);
    std::vector<Vec2> FIELD(_ConnectorsFinalPos);    // where a skip puts the bars
    std::vector<int> FIELD(_ConnectorsInitLeftNode); // -1 if it touches none
    std::vector<int> FIELD(_ConnectorsInitRightNode);
    std::vector<float> FIELD(_NodesCenterXPosition);
    float FIELD(_NodesCenterYPosition); // the height of the nodes' lights
    float FIELD(_NodesHalfWidth);       // how far from a node's middle a bar's end still rests on it
    Vec2 FIELD(_RedLightLocalPosition);
};

class MoveableConnectorScript : public Piece<CuttackConnectorPuzzleManager, BridgingBar> {
public:
    int FIELD(mConnectorID);
    float FIELD(mHalfOfWidth); // half of its length

private:
    float HalfWidth() const override { return mHalfOfWidth; }
    Limits Track() const override;
    bool Grip() override;
    void LetGo(bool forced) override;
};

class CuttackConnectorPuzzleManager : public Puzzle {
public:
    Ref<CuttackConnectorPuzzleScriptableObject> REQUIRED(mPuzzleData);
    std::vector<Ref<MoveableConnectorScript>> REQUIRED(mMoveableConnectors);
    Ref<Object> FIELD(redLightTemplate), FIELD(nodeLightTemplate);
    Ref<Object> REQUIRED(lightsParent); // holds nothing else
    Ref<SoundClip> FIELD(connectorsnapsound);

    CuttackConnectorPuzzleManager() : Puzzle({.id = "Cuttack-Connectorpuzzle"}) {}

    void UpdateConnectorNodeTouches(Ref<MoveableConnectorScript> bar);
    void PlayConnectorSnapSound() { PlaySound(connectorsnapsound); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    BarEnds TouchedBy(const MoveableConnectorScript& bar) const;
    bool IsAllowed(const MoveableConnectorScript& bar, BarEnds ends) const;
    Routine IncorrectMoveReversal(Ref<MoveableConnectorScript> bar);
    void Trace();
    void RemoveAllLights();
    void UpdateLightingStatus(int node, bool above);
    std::optional<int> OtherEnd(int node, bool above) const;
    void Light(int node) const;
    void ShowRedLight() { Spawn(redLightTemplate, lightsParent, mPuzzleData->_RedLightLocalPosition); }

    std::set<int> mNodesChecked;
};

} // namespace com::quarrow::bx::CuttackConnectorPuzzle
