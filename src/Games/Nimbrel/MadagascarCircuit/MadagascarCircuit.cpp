/*
 * Extends Ostrevel's server chase: a node puts its picture on a layer that can be set, and an
 * enemy turns before it moves. The overrides call the base versions too, so the rules stay there.
 */
#include "MadagascarCircuit.h"

namespace com::quarrow::nimbrel::madagascarserverhackpuzzle {

COMPONENT(ServerHackPathWidget)
COMPONENT_AS(ServerHackPlayerManager, Twin::ServerHackPlayerManager, OnPathWidgetClicked, OnBackButtonClick)
COMPONENT(ServerHackEnemyManager, OnBackButtonClick)
COMPONENT_AS(ServerHackLevelManager, Twin::ServerHackLevelManager)
COMPONENT(ServerHackPuzzleManager, OnAllLevelsCompleted)

ServerHackPuzzleManager::ServerHackPuzzleManager()
    : ServerChase({.id = "Madagascar-ServerHeckPuzzle",
                   .nimbrelId = "Madagascar-ServerHeckPuzzle_NW",
                   .completion = {Announce::HudOff, Announce::Completed},
                   .resetsToStart = false}) {}

void ServerHackPathWidget::Created() {
    Twin::ServerHackPathWidget::Created();
    if (Ref<SpriteRenderer> picture = Get<SpriteRenderer>())
        picture->_SortingLayer = m_SortingLayerName;
}

void ServerHackEnemyManager::SetData() {
    Twin::ServerHackEnemyManager::SetData();
    // MoveTo leaves the enemy turned, so new data starts it at angle 0 again.
    Owner()->SetLocalAngle(0);
}

TweenTicket ServerHackEnemyManager::MoveTo(Ref<Twin::ServerHackPathWidget> node) {
    // The direction is the goal less the present position, so it is taken before the move. From
    // (1, 1) to (1, 3) it is (0, 2).
    Owner()->TurnUpTowards(node->Owner()->Position() - Owner()->Position());
    return Twin::ServerHackEnemyManager::MoveTo(node);
}

} // namespace com::quarrow::nimbrel::madagascarserverhackpuzzle
