#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Harness/EngineTest.h"

namespace Quarrow {

// The base of the app's tests. The objects of content/app.json exist, and stay when the test enters a scene. The steps of the
// start-up haven't run, so nobody is signed in, and there is no list of games.
class AppTest : public EngineTest {
protected:
    void SetUp() override { StartApp(); } // override it to set preferences or files first
    void StartApp();
    void Setting(const std::string& name, const std::string& value); // changes a setting. Call it before the app starts

    std::string AnswerBox(); // taps OK in the open message box and returns its title. Empty if no box is open
    void SignIn();
    void ReadGameList();                    // reads the list of the sample
    std::vector<std::string> SentEvents();  // what the analytics services got, such as "Flurry PlayButtonTap Tap=Tap"
    int TimesSent(const std::string& line); // how often such an event was sent. A * in the line stands for any text
    void LeaveOutOptionalParts(const std::string& screen); // a content file, which stays changed during the test

private:
    std::vector<std::shared_ptr<SceneFile>> mChangedFiles;
};

} // namespace Quarrow
