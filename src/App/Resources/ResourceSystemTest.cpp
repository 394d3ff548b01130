/*
 * Runs the resource system against small web servers and local files. The fixture's helpers start
 * a download or an archive, let the world run until it is over and return the outcome, so the
 * tests read as a series of calls. They cover stalled and slow hosts, falling back to an older
 * version, fetching a newer home page, the lifetime of sprites and the names that an archive may
 * have.
 */
#include "App/Resources/ResourceSystem.h"

#include "Engine/Base/File.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Content/Content.h"
#include "Engine/Data/DataFolder.h"
#include "Harness/App/AppTest.h"
#include "Harness/WebServer.h"

#include <zip.h>

#include <atomic>

using namespace Quarrow;

namespace {

struct ResourceSystemTest : AppTest {
    // Leaves out the base's set-up; the test that needs the whole app calls StartApp itself.
    void SetUp() override {}
    std::string Download(const std::string& key) {
        std::string outcome;
        hasProgress = false;
        Ref<ResourceSystem> resources = ResourceSystem::Instance();
        // Both callbacks append to the outcome, so a call of both would show as "completeerror"
        // and a call of neither as an empty text. The references to locals hold because the helper
        // waits for the routine's end.
        RoutineTicket run = resources->Start(resources->DownloadData(
            key, [&](float) { hasProgress = true; }, [&] { outcome += "complete"; }, [&] { outcome += "error"; }));
        play.Until([&] { return !run.IsRunning(); }, "the download", 600);
        return outcome;
    }
    bool DownloadZip(const std::string& url) {
        // Empty until the callback comes, which keeps "not yet" apart from "failed".
        std::optional<bool> outcome;
        ResourceSystem::DownloadDataZip(url, [&](bool succeeded) { outcome = succeeded; });
        play.Until([&] { return outcome.has_value(); }, "the archive");
        return *outcome;
    }

    bool hasProgress = false;
};

TEST_F(ResourceSystemTest, ADownloadThatStandsStillIsGivenUpAndCanBeRepeated) {
    ScratchFolder source, published;
    ReplaceFile(source.path / "chapter.txt", "Once upon a time");
    ASSERT_TRUE(Publish({source.path}, published.path));
    // Atomic because the server's threads read them while the test changes them.
    std::atomic<bool> stalls = true, hasCatalogue = false;
    WebServer<> host;
    host.Get("/(.*)", [&](const httplib::Request& request, httplib::Response& answer) {
        // Holds back every answer while stalls is set, except the catalogue's once hasCatalogue is
        // set, too. The loop looks again each time, so clearing stalls frees the requests that
        // hang.
        while (stalls && (!hasCatalogue || request.matches[1] != Catalogue::cFile))
            std::this_thread::yield();
        answer.set_content(ReadFile(published.path / std::string(request.matches[1])).value_or(""), "text/plain");
    });
    host.Start();
    Setting("content_host", host.Url(""));
    ResourceSystem::Instance()->_DownloadTimeout = 2;

    EXPECT_EQ(Download("chapter.txt"), "error");
    // The limit is 2 s and the routine looks every 0.1 s, so it gives up at about 2.1 s.
    EXPECT_NEAR(world.UnscaledNow(), 2.1, 0.2);
    stalls = false;
    ResourceSystem::Instance()->_DownloadTimeout = 500;
    EXPECT_EQ(Download("chapter.txt"), "complete");
    int64_t frames = world.FrameCount();
    EXPECT_EQ(Download("chapter.txt"), "complete");
    // A ticket that is no longer running skips the polling loop, so the routine ends without
    // waiting for a frame.
    EXPECT_EQ(world.FrameCount(), frames) << "it is there already";

    ReplaceFile(source.path / "chapter.txt", "Twice upon a time");
    ASSERT_TRUE(Publish({source.path}, published.path));
    play.Kill();
    Content::Open("1");
    // The new catalogue now gets through while the changed file hangs. The download times out, and
    // GoBack makes it a success with the old text.
    stalls = hasCatalogue = true;
    ResourceSystem::Instance()->_DownloadTimeout = 2;
    EXPECT_EQ(Download("chapter.txt"), "complete") << "the old version is here";
    stalls = false;
    // The first run can fetch the new text, and the second finds it there. As Download clears
    // hasProgress each time, the expectation below speaks of the second run only.
    for (int run = 0; run < 2; run++) {
        play.Kill();
        Content::Open("1");
        EXPECT_EQ(Download("chapter.txt"), "complete");
    }
    EXPECT_FALSE(hasProgress) << "nothing was missing";
}

TEST_F(ResourceSystemTest, ACatalogueThatComesSlowlyIsWaitedFor) {
    ScratchFolder source, published;
    ReplaceFile(source.path / "chapter.txt", "Once upon a time");
    ASSERT_TRUE(Publish({source.path}, published.path));
    WebServer<> host;
    host.Get("/(.*)", [&](const httplib::Request& request, httplib::Response& answer) {
        std::string path = request.matches[1], text = ReadFile(published.path / path).value_or("");
        // The provider runs after the handler has returned, so it captures path and text by value.
        answer.set_content_provider(text.size(), "text/plain", [=](size_t offset, size_t, httplib::DataSink& sink) {
            // The catalogue goes out in at most five pieces, each 0.3 s late. One of 100 bytes is
            // sent as four times 21 and then 16, which takes 1.5 s. That is more than the timeout
            // of 1 s, but no single gap is, and only a gap may end the download.
            if (path == Catalogue::cFile)
                std::this_thread::sleep_for(std::chrono::milliseconds(300));
            return sink.write(&text[offset], std::min(text.size() / 5 + 1, text.size() - offset));
        });
    });
    host.Start();
    Setting("content_host", host.Url(""));
    ResourceSystem::Instance()->_DownloadTimeout = 1;
    EXPECT_EQ(Download("chapter.txt"), "complete");
}

TEST_F(ResourceSystemTest, WhileTheHomePageIsShownItsNextVersionIsFetched) {
    ScratchFolder source, published;
    std::filesystem::copy("content/home", source.path / "home", std::filesystem::copy_options::recursive);
    // The added ending makes the published file differ from the one in the content folder and is
    // what the wait below looks for.
    ReplaceFile(source.path / "home/games.json", ReadFile("content/home/games.json").value() + "// newer");
    ASSERT_TRUE(Publish({source.path}, published.path));
    WebServer<> host;
    host.set_mount_point("/", published.path);
    host.Start();
    Setting("content_host", host.Url(""));
    StartApp();
    play.RunStep("scene home/home.json");
    // The test asks for no download itself: showing the page has to bring the new version, without
    // a restart.
    play.Until([] { return Assets::Current().ReadFile("home/games.json", "a test")->ends_with("newer"); }, "the new page");
}

TEST_F(ResourceSystemTest, AGroupKeepsItsSpritesUntilItIsReleased) {
    File("sheet.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>)");
    File("sheet.svg.json", R"({"sprites": {"key": [0, 0, 4, 4]}})");
    Ref<ResourceSystem> resources = ResourceSystem::Instance();
    // A Ref doesn't own the sprite, so it shows whether the group still does.
    Ref<Sprite> sprite;
    resources->LoadSpriteAsync(resources, "menu", "sheet.svg", "key", [&](Ref<Sprite> loaded) { sprite = loaded; });
    play.Until([&] { return sprite.Get(); }, "the sprite");
    resources->ReleaseGroup("other");
    // Gives a wrong release time to take effect before the sprite is looked at.
    play.Wait(1);
    EXPECT_TRUE(sprite);
    resources->ReleaseGroup("menu");
    play.Wait(1);
    EXPECT_FALSE(sprite);
}

TEST_F(ResourceSystemTest, AnArchiveIsUnpackedUnderItsOwnNameOnly) {
    File("host/broken.zip", "no archive");
    zip_t* zip = zip_open((Folder() / "host/icons.zip").c_str(), ZIP_CREATE, nullptr);
    // The 0 after the length tells libzip not to free the text. It is read only at zip_close, so
    // it has to live until then, as a literal does.
    zip_file_add(zip, "kh.txt", zip_source_buffer(zip, "icon", 4, 0), 0);
    ASSERT_EQ(zip_close(zip), 0);
    // The request keeps its query, so the local host needs a file under that whole name. The
    // folder is still called "icons.zip", as the first expectations show.
    std::filesystem::copy_file(Folder() / "host/icons.zip", Folder() / "host/icons.zip?v=2");

    EXPECT_TRUE(DownloadZip("local://content/icons.zip?v=2"));
    EXPECT_EQ(DataFolder::Current().Read("icons.zip/kh.txt"), "icon");
    // Needs no expected error, since a failed download only logs a warning.
    EXPECT_FALSE(DownloadZip("local://content/missing.zip"));
    play.ExpectError("failed to save file to disk");
    EXPECT_FALSE(DownloadZip("local://content/broken.zip"));
    // In turn: no path, an empty name, the folder itself, the folder above with a slash in the
    // query, and a backslash. In the fourth, looking for the last slash before cutting the query
    // would yield "c".
    for (const char* url :
         {"local://content", "local://content/", "local://content/a/.", "local://content/a/..?b/c", "local://content/..\\a"}) {
        play.ExpectError("has to end in a file's name");
        EXPECT_FALSE(DownloadZip(url)) << url;
    }
}

} // namespace
