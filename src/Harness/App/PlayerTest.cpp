/*
 * Prepares tests with a signed-in player and lets them compare the app's progress with the
 * backend's data. OnBackend and PutOnBackend talk to the backend's client directly instead of
 * going through Player().
 */
#include "Harness/App/PlayerTest.h"

#include "Services/Playfab/Client.h"

using namespace Quarrow;

void PlayerTest::SetUp() {
    StartApp();
    SignIn();
    WaitForRequests();
}

void PlayerTest::Restart() {
    play.Kill();
    Network().Mend();
    // The qualified name runs just this SetUp, not an override in a derived test.
    PlayerTest::SetUp();
}

void PlayerTest::FetchProgress(const std::string& gameId) {
    Player()->GetProgressionForGame(gameId);
    play.Until([] { return Player()->pUserDataReady() && !Player()->IsBusy(); }, "the progress");
}

std::string PlayerTest::OnBackend(const std::string& key) {
    std::optional<Playfab::GetUserData::Result> answer;
    // The callback writes to a local variable, so the wait below has to last until the answer is
    // there.
    Playfab::Client::Current().Send(Playfab::GetUserData{.Keys = {key}}, [&](const auto& result) { answer = result; });
    play.Until([&] { return answer.has_value(); }, "the backend's answer");
    return answer->Data[key].Value;
}

void PlayerTest::PutOnBackend(const std::string& key, const std::string& text) {
    bool done = false;
    Playfab::Client::Current().Send(Playfab::UpdateUserData{.Data = {{key, text}}}, [&](const auto&) { done = true; });
    play.Until([&] { return done; }, "the backend's answer");
}
