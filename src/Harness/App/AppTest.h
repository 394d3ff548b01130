#pragma once
#include "App/Base/Namespaces.h"
#include "Harness/EngineTest.h"

namespace Quarrow {

// The base of the app's tests: the objects of content/app.json are up and started, and stay when the test enters a scene.
// The steps of the start-up haven't run: nobody is signed in, and there is no game list.
class AppTest : public EngineTest {
protected:
    void SetUp() override { StartApp(); } // override it to set preferences or files first
    void StartApp();
    void Setting(const std::string& name, const std::string& value); // before the start

    std::string AnswerBox(); // taps the OK of the message box on screen and gives its title; empty when there is none
    void SignIn();
    void ReadGameList();                    // the sample's
    std::vector<std::string> SentEvents();  // to the analytics services: "Flurry PlayButtonTap Tap=Tap"
    int TimesSent(const std::string& line); // of those; a * stands for any text
};

} // namespace Quarrow
