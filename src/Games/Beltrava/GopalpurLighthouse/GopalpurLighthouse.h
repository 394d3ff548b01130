#pragma once
// Six bars of different lengths bridge a row of twelve nodes, each with a plug at both ends. The player slides them to and fro. A
// node's light is on while exactly one plug sits on it. Solved when all are on.
// "Gopalpur-Connectorpuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/BridgingBar.h"

namespace com::quarrow::bx::GopalpurConnectorPuzzle {

class GopalpurConnectorPuzzleManager;

// Places are on the board's background; lists go by bar, those of nodes by node.
class GopalpurConnectorPuzzleDataAsset : public DataAsset {
public:
    std::vector<float> FIELD(_NodesXLocal);
    std::vector<float> FIELD(_ConnectorsXLocalInit);
    std::vector<int> FIELD(_ConnectorsInitLeftPointingTo);
    std::vector<int> FIELD(_ConnectorsInitRightPointingTo);
    float FIELD(_ConnectorsLeftLimit);
    float FIELD(_ConnectorsRightLimit);
    // The look of a bar that overlaps its partner, and of all others.
    Color FIELD(_ConnectorOverlappingColor);
    Vec2 FIELD(_ConnectorOverlappingLocalScale, {1, 1});
    Color FIELD(_ConnectorNonOverlappingColor);
    Vec2 FIELD(_ConnectorNonOverlappingLocalScale, {1, 1});
};

class ConnectorScript : public Piece<GopalpurConnectorPuzzleManager, BridgingBar> {
public:
    int FIELD(mConnectorID);         // its place in the manager's list
    int FIELD(mWidthInTermsOfNodes); // counts the nodes at both ends too

    void PutAt(float x, BarEnds nodes);
    void ShowOverlapping(bool overlapping) const;
    bool Overlaps(const ConnectorScript& partner) const;
    float HalfWidth() const override { return Owner()->GetBelow<BoxCollider>()->Size().x / 2; }

private:
    Limits Track() const override;
    bool Grip() override;
    void LetGo(bool forced) override;
};

class GopalpurConnectorPuzzleManager : public Puzzle {
public:
    Ref<GopalpurConnectorPuzzleDataAsset> REQUIRED(mPuzzleData);
    std::vector<Ref<Object>> REQUIRED(mLights); // by node
    std::vector<Ref<ConnectorScript>> REQUIRED(mConnectorScripts);
    Ref<SoundClip> FIELD(mLightOnSound);
    Ref<SoundClip> FIELD(mLightOffSound);
    Ref<SoundClip> FIELD(mConnectorPlug);
    Ref<SoundClip> FIELD(mConnectorUnplug);

    // At a reset, LayOut has to see which lights were on, because it plays a sound for those that change.
    GopalpurConnectorPuzzleManager() : Puzzle({.id = "Gopalpur-Connectorpuzzle", .resetsAtOnce = false}) {}

    void SnapOnDragEnd(Ref<ConnectorScript> bar);

    void OnConnectorUnplug() { PlaySound(mConnectorUnplug); }
    void PlayLightOnSound() { PlaySound(mLightOnSound); }
    void PlayLightOffSound() { PlaySound(mLightOffSound); }
    void PlayConnectorPlug() { PlaySound(mConnectorPlug); }
    void PlayConnectorUnplug() { PlaySound(mConnectorUnplug); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { ShowAllApart(); }
    void ShowSolved() override;

    int NearestLeftNode(const ConnectorScript& bar) const;
    Routine Snapping(Ref<ConnectorScript> bar);
    void ShowPartners(int id) const;
    void ShowAllApart() const;
    bool ActivateLights();
};

} // namespace com::quarrow::bx::GopalpurConnectorPuzzle
