#pragma once
// The collection's twin of Ostrevel's server. Here the enemies turn to where they go. "Madagascar-ServerHeckPuzzle_NW", and
// "Madagascar-ServerHeckPuzzle" in any other game
#include "Games/Ostrevel/MadagascarServer/MadagascarServer.h"

namespace com::quarrow::nimbrel::madagascarserverhackpuzzle {

namespace Twin = ozc::madagascarserverhackpuzzle;

class ServerHackPathWidget : public Twin::ServerHackPathWidget {
public:
    SortingLayer FIELD(m_SortingLayerName, "minigame"); // the layer of its picture

private:
    void Created() override;
};

class ServerHackEnemyManager : public Twin::ServerHackEnemyManager {
public:
    void SetData() override;
    TweenTicket MoveTo(Ref<Twin::ServerHackPathWidget> node) override;
};

class ServerHackPuzzleManager : public Twin::ServerChase {
public:
    ServerHackPuzzleManager();
};

} // namespace com::quarrow::nimbrel::madagascarserverhackpuzzle
