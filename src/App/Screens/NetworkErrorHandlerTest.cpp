/*
 * Checks how failures share a box and what its answer sets off. Each test reports failures with
 * retries made by Note, answers the boxes by button or back key, and compares the notes collected
 * in retried, whose order counts too. A note ends with the result it was given, 1 for OK and 2 for
 * cancel.
 */
#include "App/Screens/NetworkErrorHandler.h"

#include "App/Network/NetworkManager.h"
#include "App/Screens/UISystem.h"
#include "Harness/App/AppTest.h"
#include "Services/StandIns.h"

using namespace Quarrow;

namespace {

using Lines = std::vector<std::string>;

struct NetworkErrorHandlerTest : AppTest {
    Ref<Component> NewOwner() { return Object::Create("Owner")->Add<Label>(); }
    // Leave is null, so such a retry is called with whatever result the box gives.
    NetworkErrorHandler::Retry Note(const std::string& what) {
        return {[this, what](int code) { retried.push_back(what + std::to_string(code)); }, nullptr};
    }
    static Ref<NetworkErrorHandler> Errors() { return NetworkErrorHandler::Instance(); }

    Lines retried;
};

// Five failures make four entries, since the third replaces the first in its place. One is dropped
// by its tag and one has lost its owner, which leaves "first" before "second".
TEST_F(NetworkErrorHandlerTest, OneBoxRetriesAllThatFailedByOwnerAndTag) {
    Ref<Component> first = NewOwner(), second = NewOwner(), gone = NewOwner();
    Errors()->ShowErrorConnectionFailedMessage(first, "main", Note("replaced"));
    Errors()->ShowErrorDownloadFailedMessage(second, "main", Note("second"));
    Errors()->ShowErrorDownloadFailedMessage(first, "main", Note("first"));
    Errors()->ShowErrorDownloadFailedMessage(first, "boot", Note("dropped"));
    Errors()->ShowErrorDownloadFailedMessage(gone, "boot", Note("gone"));
    Errors()->OnCalledDestroy(first, "boot");
    gone->Destroy();
    EXPECT_EQ(AnswerBox(), "No connection");
    EXPECT_EQ(retried, (Lines{"first1", "second1"}));
    // The empty title shows that no second box was waiting.
    EXPECT_EQ(AnswerBox(), "");
}

TEST_F(NetworkErrorHandlerTest, ARetryThatFailsAtOnceGetsTheNextBox) {
    Ref<Component> owner = NewOwner();
    // The retry reports under its own owner and tag. Had the list not been emptied first, this
    // would only have replaced an entry of the box just answered.
    Errors()->ShowErrorVersionFetchFailedMessage(
        owner, "a", {[&](int) { Errors()->ShowStoreDataFetchFailedMessage(owner, "a", Note("again")); }, nullptr});
    EXPECT_EQ(AnswerBox(), "No connection");
    EXPECT_EQ(AnswerBox(), "No connection");
    EXPECT_EQ(retried, Lines{"again1"});
}

TEST_F(NetworkErrorHandlerTest, TheBackKeyLeavesAllThatCanBeLeftAndTriesTheRestAgain) {
    // Note puts its function into again; here it is moved to leave, for a failure that can't be
    // retried.
    auto leave = [this](const std::string& what) { return NetworkErrorHandler::Retry{nullptr, Note("left " + what).again}; };
    Errors()->ShowErrorDownloadFailedMessage(Errors(), "a", Note("again"));
    // The only failure so far has no leave, so the key does nothing and the box stays open.
    play.Back();
    play.Wait(0.5);
    EXPECT_EQ(retried, Lines{});
    // These join the open box and make the back key cancel it. The first failure, having no leave,
    // is then tried again with the result 2.
    Errors()->ShowErrorDownloadFailedMessage(Errors(), "b", leave("one"));
    Errors()->ShowErrorDownloadFailedMessage(Errors(), "c", leave("other"));
    play.Back();
    play.Wait(0.5);
    EXPECT_EQ(retried, (Lines{"again2", "left one2", "left other2"}));
    EXPECT_EQ(AnswerBox(), "");
}

TEST_F(NetworkErrorHandlerTest, NeitherAnotherBoxNorALostOneSilencesIt) {
    Errors()->ShowErrorDownloadFailedMessage(Errors(), "a", Note("kept"));
    // The new scene takes the box away but not the pending retry, which "b" finds still in the
    // list.
    Scene("{}");
    UISystem::Instance()->ShowModalMessageBox("Other", "", UISystem::MB_OK, "OK", "", {}, 0);
    Errors()->ShowErrorConnectionFailedMessage(Errors(), "b", Note("new"));
    // The other box was first, so the error box waits behind it, and no retry runs until its own
    // answer.
    EXPECT_EQ(AnswerBox(), "Other");
    EXPECT_EQ(retried, Lines{});
    EXPECT_EQ(AnswerBox(), "No connection");
    EXPECT_EQ(retried, (Lines{"kept1", "new1"}));
}

TEST_F(NetworkErrorHandlerTest, A404OfTheCheckBlamesTheServer) {
    // Only 404 leads to the server box and its retry. With 500, the function passed in opens its
    // own box, so "own" is noted instead of "server".
    for (auto [code, title, retry] : {std::tuple{404, "Server trouble", "server1"}, {500, "No connection", "own1"}}) {
        Services::StandIns::Current().Fail("local://check", code);
        NetworkManager::CheckConnection();
        play.Wait(1);
        Errors()->ShowErrorPopupBasedOnResponseCode(
            Errors(), "a", Note("server"), [&] { Errors()->ShowErrorConnectionFailedMessage(Errors(), "b", Note("own")); });
        EXPECT_EQ(AnswerBox(), title);
        // Emptied for the next round.
        EXPECT_EQ(std::exchange(retried, {}), Lines{retry});
    }
}

} // namespace
