/*
 * Plays a level by itself: a breadth-first search finds a shortest way from the marker's cell, and
 * the step then swipes it on the joystick.
 */
#include "SuryapetMonitor.h"
#include "Harness/PlaySteps.h"

namespace com::Quarrow::bx::SuryapetMonitorPuzzle {

// Flies to the camp past all radars, as one who remembers them well; or to the nearest radar.
PLAY_STEP("monitor", "cross | crash") {
    Ref<Player> player = Play::Find("Board")->GetBelow<Player>();
    const PlayerData& data = player->Data();
    std::set<Cell> radars;
    for (const Ref<Radar>& radar : Play::Find("Board")->GetAllBelow<Radar>(true))
        radars.insert(radar->ActivePosition);

    // ways holds the swipes that lead to each cell found, and reached is the queue of the search.
    // If no goal can be reached, at(next) runs past the end and throws.
    std::map<Cell, std::vector<std::string>> ways = {{player->Grid(), {}}};
    std::vector<Cell> reached = {player->Grid()};
    auto isGoal = [&](Cell cell) { return words.at(0) == "cross" ? cell == data.EndGrid : radars.contains(cell); };
    size_t next = 0;
    for (; !isGoal(reached.at(next)); next++)
        for (auto [name, step] : {std::pair("left", Cell{-1, 0}), {"right", {1, 0}}, {"up", {0, 1}}, {"down", {0, -1}}}) {
            Cell from = reached[next], to = from + step;
            bool isInside = to.x >= 0 && to.y >= 0 && to.x < data.GridSize.x && to.y < data.GridSize.y;
            // A radar's cell is entered only as the goal, so "cross" goes around the radars and
            // "crash" ends on the first one found.
            if (isInside && !ways.contains(to) && (isGoal(to) || !radars.contains(to))) {
                ways[to] = ways[from];
                ways[to].push_back(name);
                reached.push_back(to);
            }
        }
    for (const std::string& way : ways[reached[next]]) {
        play.RunText("swipe Joystick " + way + " 1");
        // Longer than the 0.2 seconds after which the stick is back, or the next swipe would be
        // ignored.
        play.Wait(0.25);
    }
}

} // namespace com::Quarrow::bx::SuryapetMonitorPuzzle
