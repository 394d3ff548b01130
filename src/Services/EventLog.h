#pragma once
#include <fstream>
#include <string>
#include <utility>
#include <vector>

namespace Services {

using Parameters = std::vector<std::pair<std::string, std::string>>; // the values in the order in which they were given

// What this run of the app told the stand-ins of its services, one line an event, in the data folder's events.log:
// "Flurry PuzzleStart GameName_ChapterNumber=Korvanth_2 PuzzleName=Albany-Spiderpuzzle"
class EventLog {
public:
    static EventLog& Current();
    EventLog();
    void Add(const std::string& service, const std::string& event, const Parameters& parameters);

private:
    std::ofstream mFile;
};

} // namespace Services
