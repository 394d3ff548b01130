#include "Services/EventLog.h"

#include "Engine/Data/DataFolder.h"
#include "Engine/Objects/World.h"

namespace Services {

EventLog& CurrentEventLog() { return Engine::World::Current().Part<EventLog>(); }

EventLog::EventLog() {
    Engine::CurrentDataFolder().Write("events.log", ""); // makes the folder too
    mFile.open(*Engine::CurrentDataFolder().PathOf("events.log"), std::ios::app);
}

void EventLog::Add(const std::string& service, const std::string& event, const Parameters& parameters) {
    mFile << service << ' ' << event;
    for (const auto& [name, value] : parameters)
        mFile << ' ' << name << '=' << value;
    mFile << std::endl;
}

} // namespace Services
