/*
 * Gives tests of the app their common steps: starting it, changing its content, signing in and
 * reading what it reported. Setting writes a file that the app reads, so it belongs before
 * StartApp, while the steps that use play or the app's instances belong after it. The events come
 * from events.log in the data folder.
 */
#include "Harness/App/AppTest.h"

#include "App/Backend/PlayfabService.h"
#include "App/GameList/GlobalData.h"
#include "App/Loading/LoadingScreen.h"
#include "App/Screens/GenericMessageBox.h"
#include "Engine/Core/Assets/Asset.h"
#include "Engine/Data/DataFolder.h"

#include <nlohmann/json.hpp>

#include <fnmatch.h>
#include <sstream>

using namespace Quarrow;

void AppTest::StartApp() {
    ASSERT_TRUE(world.LoadScene("app.json"));
    play.Frame();
    LoadingScreen::Instance()->Hide();
}

void AppTest::Setting(const std::string& name, const std::string& value) {
    // The whole file is read and written back, so the other settings keep their values. The new
    // value is stored as a JSON string, even if it looks like a number.
    Json settings = Assets::Current().ReadJson("settings.json", "the test").value();
    settings[name] = value;
    File("settings.json", settings.dump());
}

std::string AppTest::AnswerBox() {
    play.Wait(0.5);
    Ref<GenericMessageBox> box = world.FindComponent<GenericMessageBox>();
    if (!box)
        return "";
    // The title is read before the tap, which may close the box.
    std::string title = box->titleTextUI->_Text;
    play.Tap(box->buttonOkYes->Owner());
    play.Wait(0.5);
    return title;
}

void AppTest::SignIn() {
    PlayfabService::Instance().SilentlyAuthenticate([](const Playfab::LoginResult*) {});
    play.Until([] { return PlayfabService::Instance().IsLoggedIn(); }, "the sign-in");
}

void AppTest::ReadGameList() {
    GlobalData::Instance()->InitGameListData(Assets::Current().ReadFile("games.json", "the test").value());
}

std::vector<std::string> AppTest::SentEvents() {
    // Without a log, the list is empty rather than an error.
    std::istringstream log(DataFolder::Current().Read("events.log").value_or(""));
    std::vector<std::string> lines;
    for (std::string line; std::getline(log, line);)
        lines.push_back(line);
    return lines;
}

int AppTest::TimesSent(const std::string& line) {
    // The pattern has to cover the whole line: "PlayButtonTap" doesn't match "Flurry PlayButtonTap
    // Tap=Tap", but "*PlayButtonTap*" does. Besides *, the signs ? and [ are special to fnmatch.
    auto matches = [&](const std::string& sent) { return fnmatch(line.c_str(), sent.c_str(), 0) == 0; };
    return static_cast<int>(std::ranges::count_if(SentEvents(), matches));
}

void AppTest::LeaveOutOptionalParts(const std::string& screen) {
    // mChangedFiles shares ownership of the file, so the changed template outlives this call.
    Ref<SceneFile> file = mChangedFiles.emplace_back(Assets::Current().Load<SceneFile>(screen, "the test")).get();
    for (const Ref<Component>& part : file->Template()->GetAllBelow<Component>(true))
        for (const FieldInfo& field : part->Type().fields())
            if (field.need == Need::Optional)
                static_cast<AnyRef*>(field.In(part.Get()))->Set(nullptr, nullptr);
}
