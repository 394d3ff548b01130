#pragma once
#include "Engine/Device/Device.h"
#include "Harness/App/PlayerTest.h"

namespace Quarrow {

// The base of tests of menus. It knows the links that they open and the events that they report.
class MenuTest : public PlayerTest {
protected:
    struct Phone : Device {
        std::vector<std::string> links;
        std::string copied;
        std::string Model() const override { return "A&bcc=x#1 100%"; }
        std::string System() const override { return "Öl 7"; }
        void SetClipboard(const std::string& text) override { copied = text; }
        bool Show(const std::string& link) override { return links.push_back(link), true; }
    } phone;

    std::vector<std::string> Reported(const std::string& start = "") { // "Exit Tap=Tap"
        static const std::string cService = "Firebase ";
        std::vector<std::string> events;
        for (const std::string& line : SentEvents())
            if (line.starts_with(cService + start) && !line.starts_with(cService + "set "))
                events.push_back(line.substr(cService.size()));
        return events;
    }
    using Texts = std::vector<std::string>;
};

} // namespace Quarrow
