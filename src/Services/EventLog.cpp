/*
 * Appends events as lines of text to events.log in the data folder, starting from an empty file
 * each time a log is created.
 */
#include "Services/EventLog.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Data/DataFolder.h"

namespace Services {

EventLog& EventLog::Current() { return Engine::World::Current().Part<EventLog>(); }

EventLog::EventLog() {
    Engine::DataFolder::Current().Write("events.log", ""); // makes the folder too
    mFile.open(*Engine::DataFolder::Current().PathOf("events.log"), std::ios::app);
}

void EventLog::Add(const std::string& service, const std::string& event, const Parameters& parameters) {
    mFile << service << ' ' << event;
    for (const auto& [name, value] : parameters)
        mFile << ' ' << name << '=' << value;
    // endl also flushes, so a reader of the file finds the line at once.
    mFile << std::endl;
}

} // namespace Services
