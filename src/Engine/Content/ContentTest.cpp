/*
 * Tests publishing, downloading and caching of content end to end. Write or WriteChapter fills a
 * content folder, Publish turns it into a published one, a Host serves that over HTTP with faults
 * on demand, and an App downloads from it into a data folder. The folders outlive an App, so a
 * second App on the same data plays the next start, and another Publish in between plays an
 * update. The letter that fills a page shows which version it came from. Two Apps mustn't live at
 * once in a process, which is why they are temporaries or stand in blocks of their own.
 */
#include "Engine/Content/Content.h"

#include "Engine/Base/File.h"
#include "Engine/Content/Catalogue.h"
#include "Engine/Content/InstalledContent.h"
#include "Engine/Core/Assets/Listing.h"
#include "Engine/Core/Assets/TextFile.h"
#include "Engine/Core/Time/WallClock.h"
#include "Engine/Data/DataFolder.h"
#include "Harness/EngineTest.h"
#include "Harness/WebServer.h"

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <fstream>

using namespace Engine;

namespace {

// Serves a published folder.
class Host : public WebServer<> {
public:
    explicit Host(const std::filesystem::path& folder) {
        // The order of the checks decides what "requests" counts: a 404 or 304 returns before it
        // is raised, so it holds only answers with a body. Tests compare it, and set stopsAt and
        // dropsEvery relative to it.
        Get("/(.*)", [this, folder](const httplib::Request& request, httplib::Response& answer) {
            const std::string name = request.matches[1];
            std::optional<std::string> text = ReadFile(folder / name);
            // The && chain raises "files" only while isHalfReady is on, and not for the catalogue.
            // Of the requests counted so, the 2nd, 4th, 6th and so on get a 404.
            if (!text || (isHalfReady && name != Catalogue::cFile && ++files % 2 == 0)) {
                answer.status = 404;
                return;
            }
            if (hasETags) {
                // The tag is made from the text, so publishing the same text again leaves it
                // unchanged.
                std::string etag = "\"" + std::to_string(std::hash<std::string>()(*text)) + "\"";
                answer.set_header("ETag", etag);
                if (request.get_header_value("If-None-Match") == etag) {
                    answer.status = 304;
                    return;
                }
            }
            int number = ++requests;
            // With dropsEvery = 3, requests 3, 6 and 9 break off. Zero turns this off and has to
            // be tested first, because a remainder by zero is undefined. stopsAt hits a single
            // request, as each number occurs once.
            bool breaksOff = dropsEvery && number % dropsEvery == 0, stopsAtHalf = number == stopsAt;
            // The announced length is that of the whole text, so the client can tell that half of
            // it isn't all. The provider runs after the handler has returned, and therefore keeps
            // copies of the text and the flags.
            answer.set_content_provider(text->size(), "text/plain", [=, this](size_t, size_t, httplib::DataSink& sink) {
                sink.write(text->data(), breaksOff || stopsAtHalf ? text->size() / 2 : text->size());
                if (stopsAtHalf)
                    hasStopped = true;
                // Keeps the connection open but silent until the test sets isOver. Then the false
                // below ends it, like a request that was dropped.
                while (stopsAtHalf && !isOver)
                    std::this_thread::yield();
                return !breaksOff && !stopsAtHalf;
            });
        });
        Start();
    }
    ~Host() {
        // This has to come before Stop: a provider that still waits in its loop would otherwise
        // never give its thread back.
        isOver = true;
        Stop();
    }

    // These are atomic because the server's threads use them while the test reads and sets them.
    std::atomic<int> requests = 0, dropsEvery = 0, stopsAt = 0;
    std::atomic<bool> hasStopped = false, isOver = false, hasETags = false;
    std::atomic<bool> isHalfReady = false; // every other request reaches a place that has no files yet

private:
    std::atomic<int> files = 0;
};

// One run of the app, with its content on a host.
struct App {
    App(const std::filesystem::path& data, const std::string& host, const std::filesystem::path& ownContent = {},
        const std::string& version = "1") {
        // The address has to be set before anything uses the ContentHost, whose constructor reads
        // it once. Content::Open below is such a use.
        setenv("HEXMOOR_CONTENT_HOST", host.c_str(), 1);
        if (!ownContent.empty())
            Assets::Current().AddFolder(ownContent);
        // Open looks for earlier downloads, so the data folder must be the test's own by then.
        DataFolder::Current().MoveTo(data);
        Content::Open(version);
    }
    ~App() {
        // The variable belongs to the whole process, so the next App starts without an address
        // left over from this one.
        unsetenv("HEXMOOR_CONTENT_HOST");
        for (const std::string& problem : play.Problems())
            ADD_FAILURE() << problem;
    }
    // Works for a ContentTicket and for a Task alike. It first runs frames until the ticket has
    // ended, and only then fetches the result.
    template <class Ticket> auto Await(Ticket ticket) {
        play.Until([&] { return !ticket.IsRunning(); }, "the end", 600);
        decltype(ticket.operator co_await().await_resume()) result{};
        // As the ticket has ended, this coroutine runs to its end within the call, and the result
        // is set before the return. Ticket and result are parameters rather than captures, because
        // the lambda itself is gone after this statement.
        [](Ticket awaited, auto& value) -> Task<> { value = co_await awaited; }(ticket, result);
        return result;
    }
    bool Download(const std::string& key) { return Await(Content::Download(key)); }
    // Shows what the app would open at this moment, without starting a download. Tests use it to
    // see which version is open, whereas Content::Load may first bring a newer one.
    std::string Read(const std::string& address) {
        auto path = Assets::Current().FindFile(address);
        return path ? ReadFile(*path).value() : "none";
    }

    // Declared before play, so it exists earlier and is destroyed later.
    World world;
    Play play;
};

class ContentTest : public testing::Test {
protected:
    // Changes only the studio's folder. A host has nothing of it until the next Publish.
    void Write(const std::string& path, const std::string& text) {
        std::filesystem::path file = scratch.path / "content" / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    // Other files in the content folder stay and are published along. names.json is overwritten,
    // however, so a test that wants names of its own writes them after this call and publishes
    // again.
    void WriteChapter(char letter) {
        for (int i = 0; i < 20; i++)
            Write(PageOf(i), TextOf(i, letter));
        // COVER leads to another page in each version: chapter/0 for 'a', chapter/1 for 'b'. So a
        // name from one version can't pass for that of another.
        Write("names.json", R"({"chapter_1": ["chapter/"], "COVER": ")" + PageOf(letter - 'a') + "\"}");
        ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    }
    // Published files are named by their hash, so the one to remove is found by its text. The
    // catalogue goes on listing it, and a download of it gets a 404.
    void RemoveFromHost(const std::string& text) {
        for (const auto& entry : std::filesystem::directory_iterator(published))
            if (ReadFile(entry.path()) == text)
                std::filesystem::remove(entry.path());
    }
    static std::string PageOf(int i) { return "chapter/" + std::to_string(i); }
    // Each page has its own length, 5000 to 5019 bytes. Thus no two pages of a chapter share a
    // hash, and a page can be recognized by its size alone.
    static std::string TextOf(int i, char letter) { return std::string(5000 + i, letter); }
    // True only if all 20 pages are of this version, so a mixture of two versions fails for either
    // letter.
    static bool HasChapter(App& app, char letter) {
        for (int i = 0; i < 20; i++)
            if (app.Read(PageOf(i)) != TextOf(i, letter))
                return false;
        return true;
    }

    ScratchFolder scratch;
    // These are built from scratch, and cache from data, so they have to be declared in this
    // order.
    std::filesystem::path published = scratch.path / "published", data = scratch.path / "data", cache = data / "content";
};

// A try may fail, since a file is given up after three attempts, but it has to say so with a
// single warning. What came is kept, so repeated tries get to the end. The limit of 20 keeps a
// fault from looping for ever.
TEST_F(ContentTest, ADownloadFromAFaultyHostIsWholeOrFailsOnce) {
    WriteChapter('a');
    Host host(published);
    host.dropsEvery = 3;
    App app(data, host.Url("/"));
    int warnings = 0, failures = 0;
    LogListener log([&](LogLevel level, const std::string&) { warnings += level == LogLevel::Warning; });
    for (bool isWhole = false; !isWhole && failures < 20; failures += !isWhole) {
        ContentTicket ticket = Content::Download("chapter_1");
        isWhole = app.Await(ticket);
        // A ticket may not show all bytes as done unless it succeeded, nor lack some if it did.
        EXPECT_EQ(isWhole, ticket.BytesDone() == ticket.BytesTotal());
    }
    EXPECT_EQ(warnings, failures);
    EXPECT_TRUE(HasChapter(app, 'a'));
    EXPECT_TRUE(Content::IsHere("chapter_1"));

    int before = host.requests;
    // When everything is open, Run reaches its end inside the call of Download without waiting for
    // a frame. The ticket has therefore ended already when it is returned.
    EXPECT_FALSE(Content::Download("chapter_1").IsRunning()) << "nothing is missing";
    EXPECT_EQ(host.requests, before);
}

TEST_F(ContentTest, AKilledDownloadLeavesTheOldOrTheNew) {
    WriteChapter('a');
    {
        Host host(published);
        App app(data, host.Url("/"));
        ASSERT_TRUE(app.Download("chapter_1"));
    }
    WriteChapter('b');
    // The chapter takes 21 requests: 1 is the catalogue, 2 the first page, 9 one in the middle and
    // 21 the last page.
    for (int stopsAt : {1, 2, 9, 21}) { // requests: the catalogue, then the files
        std::filesystem::path copy = scratch.path / std::to_string(stopsAt);
        // Each pass starts from a fresh copy with the whole chapter 'a', so that what one killed
        // download leaves doesn't help the next.
        std::filesystem::copy(data, copy, std::filesystem::copy_options::recursive);
        // The child is forked before the server has its port, so it waits at this pipe until the
        // parent sends the address.
        int port[2];
        ASSERT_EQ(pipe(port), 0);
        pid_t child = fork(); // before the server's threads begin
        if (child == 0) {
            // The buffer is zeroed and one byte is left unread, so the text always ends with a
            // zero.
            char url[100] = {};
            if (read(port[0], url, sizeof url - 1) > 0)
                App(copy, url).Download("chapter_1");
            // Leaves at once, without running the parent's test code or exit handlers a second
            // time in the child.
            _exit(0);
        }
        Host host(published);
        host.stopsAt = stopsAt;
        std::string url = host.Url("/");
        ASSERT_EQ(write(port[1], url.data(), url.size()), static_cast<ssize_t>(url.size()));
        // Also ends if the child exits early. Then hasStopped is still false, and the check below
        // fails instead of the test hanging.
        while (!host.hasStopped && waitpid(child, nullptr, WNOHANG) == 0)
            std::this_thread::yield();
        // SIGKILL can't be handled, so no destructor and no cleanup runs in the child, wherever
        // the download was.
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        close(port[0]);
        close(port[1]);
        EXPECT_TRUE(host.hasStopped) << stopsAt;

        {
            // Nothing is meant to listen at port 1, so this App is offline. Later tests use the
            // same address for that.
            App offline(copy, "http://127.0.0.1:1/");
            EXPECT_TRUE(offline.Download("chapter_1")) << stopsAt;
            EXPECT_TRUE(HasChapter(offline, 'a')) << stopsAt;
        }
        App app(copy, host.Url("/"));
        EXPECT_TRUE(app.Download("chapter_1")) << stopsAt;
        EXPECT_TRUE(HasChapter(app, 'b')) << stopsAt;
    }
}

TEST_F(ContentTest, TheCacheHoldsWhatACatalogueKnows) {
    auto countCached = [&] { return std::distance(std::filesystem::directory_iterator(cache), {}); };
    WriteChapter('a');
    Host host(published);
    {
        App app(data, host.Url("/"));
        ASSERT_TRUE(app.Download("chapter_1"));
    }
    WriteChapter('b');
    {
        App app(data, host.Url("/"));
        EXPECT_TRUE(app.Download("chapter/1")); // and with it the new list of files
        EXPECT_EQ(app.Read("chapter/0"), TextOf(0, 'a')) << "it wasn't fetched anew";
        EXPECT_TRUE(app.Download("chapter_1"));
        EXPECT_TRUE(HasChapter(app, 'b'));
        app.play.Wait(0.1); // the list of files is written in the background
        // 20 pages of 'a', 20 of 'b', the list of files and the catalogue. The old pages remain
        // during this run: DeleteAllBut is only called when a run reads its first catalogue,
        // before other downloads can be using files.
        EXPECT_EQ(countCached(), 42);
    }
    App app(data, host.Url("/"));
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_EQ(countCached(), 22); // 20 files, the list of them and the catalogue
}

// The studio publishes three times. The player fetches only the hall anew, then half of the attic, and at last all of it.
TEST_F(ContentTest, WithoutTheHostEachChapterIsAsItLastCameWhole) {
    // The folder is emptied first, so that a version has only its own card and light. The version
    // as a JSON comment gives hall.json and attic.json a new text, and so a new hash, each time.
    auto publish = [&](const std::string& version, const std::string& card, const std::string& light) {
        std::filesystem::remove_all(scratch.path / "content");
        Write("names.json", R"({"hall": ["hall/"], "attic": ["attic/"], "DOOR": "hall/door)" + version + "\"}");
        Write("hall/hall.json", R"({"repeat": "hall/cards/", "light": "lights/)" + light + "\"} // " + version);
        Write("hall/door" + version, version);
        Write("hall/cards/" + card, "{}");
        Write("lights/" + light, light);
        Write("attic/attic.json", R"({"light": "lights/)" + light + "\"} // " + version);
        Write("attic/box", version);
        ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    };
    // Each key has to succeed without a host, and each chapter has to show the version in which it
    // last came whole. The light is the one that attic.json uses, which may be older than the
    // hall's.
    auto expectOffline = [&](const std::string& hall, const std::string& card, const std::string& attic,
                             const std::string& light) {
        App app(data, "http://127.0.0.1:1/");
        for (const char* key : {"hall", "attic", "DOOR"})
            EXPECT_TRUE(app.Download(key)) << key;
        EXPECT_TRUE(app.Read("hall/hall.json").ends_with(hall));
        EXPECT_EQ(app.Read("DOOR"), hall);
        EXPECT_EQ(Listing::Current().JsonFilesIn("hall/cards/"), std::set<std::string>{"hall/cards/" + card});
        EXPECT_TRUE(app.Read("attic/attic.json").ends_with(attic));
        EXPECT_EQ(app.Read("attic/box"), attic);
        EXPECT_EQ(app.Read("lights/" + light), light);
    };
    publish("1", "cat.json", "lamp");
    Host host(published);
    {
        App app(data, host.Url("/"));
        EXPECT_TRUE(app.Download("hall"));
        EXPECT_TRUE(app.Download("attic"));
    }
    expectOffline("1", "cat.json", "1", "lamp");
    publish("2", "dog.json", "candle");
    EXPECT_TRUE(App(data, host.Url("/")).Download("hall"));
    expectOffline("2", "dog.json", "1", "lamp");
    publish("3", "owl.json", "torch");
    // Now attic.json and the box of version 3 can be fetched, but not the light they go with. The
    // attic must stay at version 1 as a whole.
    RemoveFromHost("torch");
    EXPECT_FALSE(App(data, host.Url("/")).Download("attic"));
    expectOffline("2", "dog.json", "1", "lamp");
    publish("3", "owl.json", "torch");
    EXPECT_TRUE(App(data, host.Url("/")).Download("attic"));
    expectOffline("2", "dog.json", "3", "torch");
    // The hall now uses the candle and the attic the torch. No chapter needs the lamp any more, so
    // it is gone from the cache.
    EXPECT_EQ(App(data, host.Url("/")).Read("lights/lamp"), "none");
}

// The app's own page 0 is first older than the host's, then replaced by a new app version. From
// then on it counts more than the page downloaded for the old version, until the host is asked
// again.
TEST_F(ContentTest, ANewAppUsesItsOwnFilesAndNotThoseDownloadedForTheOldOne) {
    WriteChapter('b');
    Host host(published);
    std::filesystem::path own = scratch.path / "own", old = own / PageOf(0);
    ReplaceFile(old, "a");
    Write("names.json", R"({"chapter_1": ["chapter/"], "HOME": "home1"})");
    Write("home1", "1");
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    for (const char* key : {"chapter_1", "HOME"})
        EXPECT_TRUE(App(data, host.Url("/"), own).Download(key));
    EXPECT_EQ(App(data, host.Url("/"), own).Read(PageOf(0)), TextOf(0, 'b'));
    ReplaceFile(old, "c");
    ReplaceFile(own / "names.json", R"({"HOME": "home2"})");
    ReplaceFile(own / "home2", "2");
    {
        App offline(data, "http://127.0.0.1:1/", own, "2");
        EXPECT_TRUE(offline.Download("chapter_1"));
        EXPECT_EQ(offline.Read(PageOf(0)), "c");
        // The app has no page 1 of its own, so the one downloaded under the old version still
        // serves.
        EXPECT_EQ(offline.Read(PageOf(1)), TextOf(1, 'b'));
    }
    App app(data, host.Url("/"), own, "2");
    EXPECT_EQ(app.Read(PageOf(0)), "c");
    EXPECT_EQ(app.Read("HOME"), "2");
    EXPECT_EQ(app.Read(PageOf(1)), TextOf(1, 'b'));
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'b')) << "the host's files are newer";
}

TEST_F(ContentTest, AMistakeInADownloadKeepsNobodyOutForGood) {
    std::filesystem::path own = scratch.path / "own";
    ReplaceFile(own / "kit", "own");
    Write("names.json", R"({"chapter_1": ["chapter/", "kit"]})");
    auto publish = [&](const std::string& text) {
        Write("chapter/1", "page " + text);
        Write("kit", text);
        ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    };
    publish("b");
    Host host(published);
    // The second pass shows that a download which succeeds makes the new kit usable again, and
    // begins the count of starts anew.
    for (int i = 0; i < 2; i++) {
        EXPECT_TRUE(App(data, host.Url("/"), own).Download("chapter_1"));
        // These Apps never ask for the catalogue, and it is ReadCatalogue that removes the file
        // cStarts. After two such starts in a row, the third one uses the app's own kit.
        for (const char* expected : {"b", "b", "own"}) // the app gets stuck here
            EXPECT_EQ(App(data, host.Url("/"), own).Read("kit"), expected);
    }
    publish("c");
    // Only the kit has the text "c"; the page reads "page c" and stays on the host.
    RemoveFromHost("c");
    EXPECT_FALSE(App(data, host.Url("/"), own).Download("chapter_1"));
    EXPECT_TRUE(App(data, "http://127.0.0.1:1/", own).Download("chapter_1")) << "the app has a kit of its own";
}

// 19 of the 20 new pages can come, yet the app has to go on showing its own 20 and its own HOME.
// The same must hold at the next start.
TEST_F(ContentTest, WhatWasNotDownloadedYetIsAsItCameWithTheApp) {
    std::filesystem::path own = scratch.path / "own";
    for (int i = 0; i < 20; i++)
        ReplaceFile(own / PageOf(i), TextOf(i, 'a'));
    ReplaceFile(own / "names.json", R"({"HOME": "home1"})");
    ReplaceFile(own / "home1", "1");
    WriteChapter('b');
    Write("names.json", R"({"chapter_1": ["chapter/"], "HOME": "home2"})");
    Write("home2", "2");
    Write("kit", "kit");
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    RemoveFromHost(TextOf(19, 'b'));
    Host host(published);
    {
        App app(data, host.Url("/"), own);
        EXPECT_TRUE(app.Download("kit"));
        EXPECT_FALSE(app.Download("chapter_1"));
        EXPECT_TRUE(HasChapter(app, 'a')) << "only some pages are new";
        EXPECT_EQ(app.Read("HOME"), "1");
    }
    App app(data, "http://127.0.0.1:1/", own);
    EXPECT_TRUE(HasChapter(app, 'a'));
    EXPECT_EQ(app.Read("HOME"), "1");
}

TEST_F(ContentTest, ANameLeadsToItsOldFileUntilItIsAskedForAgain) {
    auto publish = [&](const std::string& door) {
        Write("names.json", R"({"DOOR": ")" + door + "\"}");
        Write("door1", "1");
        Write("door2", "2");
        ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    };
    publish("door1");
    Host host(published);
    {
        App app(data, host.Url("/"));
        EXPECT_TRUE(app.Download("DOOR"));
        EXPECT_TRUE(app.Download("door2"));
    }
    publish("door2");
    App app(data, host.Url("/"));
    // This brings the new catalogue, in which DOOR leads to door2, but asks only for door1. DOOR
    // itself stays as it was until Load asks for it.
    EXPECT_TRUE(app.Download("door1"));
    EXPECT_EQ(app.Read("DOOR"), "1");
    EXPECT_EQ(app.Await(Content::Load<TextFile>("DOOR"))->Text(), "2") << "though both files are here";
}

TEST_F(ContentTest, WhatABrokenDownloadHasBroughtIsLoadedInItsNewVersion) {
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    WriteChapter('b');
    RemoveFromHost(TextOf(19, 'b'));
    App app(data, host.Url("/"));
    EXPECT_FALSE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'a'));
    // Page 0 alone is complete in its new version, though the chapter isn't. Missing files with a
    // 404 don't make the host be left alone, so Provide still knows the newest catalogue and
    // prefers it.
    EXPECT_EQ(app.Await(Content::Load<TextFile>(PageOf(0)))->Text(), TextOf(0, 'b'));
}

TEST_F(ContentTest, IfAnUpdateFailsTheOldVersionServes) {
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    WriteChapter('b');
    for (int i : {0, 19})
        RemoveFromHost(TextOf(i, 'b'));
    App app(data, host.Url("/"));
    EXPECT_FALSE(app.Download("chapter_1"));
    EXPECT_FALSE(Content::GoBack("chapter_2"));
    // The new page 0 can't be had, so Provide ends with GoBack, which finds the old one.
    EXPECT_EQ(app.Await(Content::Load<TextFile>(PageOf(0)))->Text(), TextOf(0, 'a'));
    int before = host.requests;
    EXPECT_TRUE(Content::GoBack("chapter_1"));
    // GoBack has opened the old chapter, so IsOpen holds and DownloadAll ends before it asks the
    // host.
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'a'));
    // In the new catalogue, COVER leads to chapter/1. The old text shows that names go back
    // together with the files.
    EXPECT_EQ(app.Read("COVER"), TextOf(0, 'a'));
    EXPECT_EQ(host.requests, before) << "they would fail again";
}

// The new page 0 is in the cache, but GoBack has opened the old chapter. Load must keep to that
// version until LoadScene opens the keys of another scene.
TEST_F(ContentTest, WhatIsOpenStaysInItsVersionUntilTheNextScene) {
    Write("next.json", R"({"name": "Next"})");
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    WriteChapter('b');
    RemoveFromHost(TextOf(19, 'b'));
    App app(data, host.Url("/"));
    EXPECT_FALSE(app.Download("chapter_1"));
    EXPECT_TRUE(Content::GoBack("chapter_1"));
    EXPECT_TRUE(app.Download("next.json"));
    EXPECT_EQ(app.Await(Content::Load<TextFile>(PageOf(0)))->Text(), TextOf(0, 'a'));
    EXPECT_TRUE(HasChapter(app, 'a'));
    EXPECT_TRUE(app.Await(Content::LoadScene("next.json")));
    EXPECT_EQ(app.Await(Content::Load<TextFile>(PageOf(1)))->Text(), TextOf(1, 'b'));
}

TEST_F(ContentTest, OnlyWhatIsNewIsFetched) {
    WriteChapter('a');
    std::filesystem::copy(scratch.path / "content", scratch.path / "own", std::filesystem::copy_options::recursive);
    Write(PageOf(3), "new");
    Write("film", "film");
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    Host host(published);
    host.hasETags = true;
    {
        App app(data, host.Url("/"), scratch.path / "own");
        EXPECT_TRUE(app.Download("chapter_1"));
        EXPECT_EQ(app.Read(PageOf(3)), "new");
        // The other 19 pages lie in the app's own folder with the same hash, so they aren't
        // fetched.
        EXPECT_EQ(host.requests, 2) << "the catalogue and a page";
    }
    EXPECT_TRUE(App(data, host.Url("/"), scratch.path / "own").Download("film"));
    // The catalogue is answered with a 304, which isn't counted, so the third request is the film.
    EXPECT_EQ(host.requests, 3) << "the catalogue hasn't changed";
}

TEST_F(ContentTest, AnOldCatalogueThatACacheStillHasBringsBackNoOldChapter) {
    const std::filesystem::path catalogue = published / Catalogue::cFile;
    WriteChapter('a');
    const std::string old = ReadFile(catalogue).value();
    WriteChapter('b');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    // The ETag is switched on only now, so none was saved with the first catalogue. The old one is
    // sent in full and counted, rather than answered with a 304.
    host.hasETags = true; // not all places of a host send them
    ReplaceFile(catalogue, old);
    int before = host.requests;
    // Each call works on a new copy of the data, so the calls don't affect each other. The result
    // is '?' if the pages are mixed.
    auto letterOn = [&](const std::string& url, int weeksLater = 0) {
        const std::filesystem::path copy = scratch.path / "copy";
        std::filesystem::remove_all(copy);
        std::filesystem::copy(data, copy, std::filesystem::copy_options::recursive);
        App app(copy, url);
        WallClock::Current().Move(std::chrono::weeks(weeksLater));
        EXPECT_TRUE(app.Download("chapter_1"));
        return HasChapter(app, 'a') ? 'a' : HasChapter(app, 'b') ? 'b' : '?';
    };
    EXPECT_EQ(letterOn(host.Url("/")), 'b');
    EXPECT_EQ(host.requests, before + 1) << "the player has paid for the chapter already";
    // IsBehind refuses an older catalogue only within a week of the newest one's publication. Two
    // weeks later, or with an age of minus two weeks in the next case, the older one is taken as
    // meant.
    EXPECT_EQ(letterOn(host.Url("/"), 2), 'a') << "no cache keeps it for so long";
    EXPECT_EQ(letterOn(host.Url("/"), -2), 'a') << "the publisher's clock was ahead";
    // The saved catalogue belongs to another URL and is ignored, so there is nothing newer with
    // which to compare the old one.
    EXPECT_EQ(letterOn(Host(published).Url("/")), 'a') << "a new app may have another host";
    WriteChapter('a');
    EXPECT_EQ(letterOn(host.Url("/")), 'a') << "it is meant, though this folder never had another";
}

TEST_F(ContentTest, WhereANewFileIsMissingAsYetTheOldOneComesButNoOldChapter) {
    const std::filesystem::path catalogue = published / Catalogue::cFile;
    Write("film", "old film");
    WriteChapter('a');
    const std::string old = ReadFile(catalogue).value();
    WriteChapter('b');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    for (const char* file : {"film", "story", "card"})
        Write(file, std::string("new ") + file);
    WriteChapter('c');
    RemoveFromHost("new film");
    RemoveFromHost("new story");
    App app(data, host.Url("/"));
    EXPECT_TRUE(app.Download("card"));
    ReplaceFile(catalogue, old); // the next request reaches a place that has nothing new yet
    // The new film gets a 404, so DownloadAll calls Forget and asks again. It then gets the old
    // catalogue, whose film the host still has.
    EXPECT_TRUE(app.Download("film"));
    EXPECT_EQ(app.Read("film"), "old film");
    // The offer is now the old catalogue with chapter 'a', but the chapter is here in a newer
    // version. DownloadAll then stops with what it has.
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'b'));
    EXPECT_FALSE(app.Download("story"));
    ASSERT_TRUE(Publish({scratch.path / "content"}, published)); // by now, this place has the new files
    ReplaceFile(catalogue, old);
    // The offer doesn't list the story, so DownloadAll turns to Newest(), which does.
    EXPECT_TRUE(app.Download("story")) << "the old catalogue doesn't know it";
}

// DownloadAll repeats as long as a round brings something. If each file is asked for once a round,
// 20 files leave 10, 5, 2 and then 1 lacking. That last one gets the 38th request, an even one,
// and fails alone, so the catalogue is read again and the 39th brings it.
TEST_F(ContentTest, NewFilesComeThoughNotAllPlacesOfTheHostHaveThem) {
    WriteChapter('a');
    Host host(published);
    host.isHalfReady = true;
    App app(data, host.Url("/"));
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'a'));
}

TEST_F(ContentTest, ADownloadThatDoesntFitIsntBegun) {
    // The entry itself is sound, with a hash of 64 digits, but its size is a million gigabytes.
    // HasRoomFor fails, the load gets its problem before any file is requested, and the catalogue
    // remains the only request.
    ReplaceFile(published / "catalogue.json",
                R"({"files": {"film": {"sha256": ")" + std::string(64, 'a') + R"(", "size": 1000000000000000}}})");
    Host host(published);
    App app(data, host.Url("/"));
    EXPECT_FALSE(app.Download("film"));
    EXPECT_EQ(host.requests, 1);
}

TEST_F(ContentTest, ADownloadIsCompletedThoughAnotherGoesBackMeanwhile) {
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download(PageOf(0)));
    WriteChapter('b');
    RemoveFromHost(TextOf(0, 'b'));
    App app(data, host.Url("/"));
    host.stopsAt = host.requests + 2; // after the catalogue
    ContentTicket slow = Content::Download(PageOf(1));
    app.play.Until([&] { return slow.BytesDone() > 0; }, "the first half");
    // Page 0 can't be updated, so this Load goes back to the old version while the other download
    // is still under way. That one must nevertheless finish in the new version.
    EXPECT_EQ(app.Await(Content::Load<TextFile>(PageOf(0)))->Text(), TextOf(0, 'a'));
    host.isOver = true; // the slow request breaks off, and is repeated
    EXPECT_TRUE(app.Await(slow));
    EXPECT_EQ(app.Read(PageOf(1)), TextOf(1, 'b'));
}

TEST_F(ContentTest, AnUpdateThatHasComeIsUsedThoughAnotherDownloadFailed) {
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    WriteChapter('b');
    App app(data, host.Url("/"));
    host.stopsAt = host.requests + 2; // after the catalogue
    ContentTicket update = Content::Download("chapter_1");
    app.play.Until([&] { return update.BytesDone() > 0; }, "the first half");
    Content::Download("chapter_1").Cancel(); // from now on, the host is left alone
    host.isOver = true;                      // the first request breaks off, and is repeated
    // The load has begun on its files, so load->next > 0 makes its next Ask urgent. Otherwise
    // Usable() would give null for a minute, and the download would end successfully, but with the
    // old chapter.
    EXPECT_TRUE(app.Await(update));
    EXPECT_TRUE(HasChapter(app, 'b'));
}

TEST_F(ContentTest, IfAFileOfTheAppCantBeUpdatedItsOwnServes) {
    WriteChapter('b');
    Host host(published);
    for (int i : {0, 1})
        RemoveFromHost(TextOf(i, 'b'));
    ReplaceFile(scratch.path / "own" / PageOf(0), "a");
    // The first pass has no earlier download and the second has page 2, so going back is tried
    // with and without downloaded files.
    for (bool hasDownloads : {false, true}) {
        App app(data, host.Url("/"), scratch.path / "own");
        EXPECT_TRUE(!hasDownloads || app.Download(PageOf(2)));
        EXPECT_EQ(app.Await(Content::Load<TextFile>(PageOf(0)))->Text(), "a");
        EXPECT_FALSE(app.Await(Content::Load<TextFile>(PageOf(1))));
        EXPECT_FALSE(Content::GoBack("chapter_1")) << "most of it never came";
    }
}

// The new home.json can come, but the icon that it uses can't. The new text alone doesn't count as
// whole, so Load gives the app's own.
TEST_F(ContentTest, AFileOfTheAppServesThoughItsNewVersionUsesMore) {
    ReplaceFile(scratch.path / "own/home.json", "old");
    Write("home.json", R"({"icon": "icons/new.png"})");
    Write("icons/new.png", "new");
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    RemoveFromHost("new");
    Host host(published);
    App app(data, host.Url("/"), scratch.path / "own");
    EXPECT_FALSE(app.Download("home.json"));
    std::shared_ptr<TextFile> home = app.Await(Content::Load<TextFile>("home.json"));
    ASSERT_TRUE(home);
    EXPECT_EQ(home->Text(), "old");
}

TEST_F(ContentTest, AVersionThatNeverCameWholeIsntOpened) {
    WriteChapter('a');
    // Paths are sorted as text: chapter/0, chapter/1, chapter/10 and so on, up to chapter/9.
    RemoveFromHost(TextOf(9, 'a')); // the last file that is fetched
    Host host(published);
    {
        App app(data, host.Url("/"));
        EXPECT_TRUE(app.Download(PageOf(0))); // and with it the list of files
        EXPECT_FALSE(app.Download("chapter_1"));
    }
    // The new chapter has 19 pages, of which page 0 can't be had, and the old one lacks page 9.
    // All other pages are here, but neither version is whole.
    std::filesystem::remove(scratch.path / "content" / PageOf(9));
    Write(PageOf(0), "b");
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    RemoveFromHost("b");
    App app(data, host.Url("/"));
    EXPECT_FALSE(app.Download("chapter_1"));
    EXPECT_FALSE(Content::GoBack("chapter_1")) << "the old pages mention one that never came";
}

TEST_F(ContentTest, WhenTheHostHasNoOldFilesTheNewOnesCome) {
    WriteChapter('a');
    Host host(published);
    App app(data, host.Url("/"));
    EXPECT_TRUE(app.Download(PageOf(0)));
    // The catalogue is already known in this run, so the next request is for page 1 itself.
    host.stopsAt = host.requests + 1;
    ContentTicket slow = Content::Download(PageOf(1));
    app.play.Until([&] { return slow.BytesDone() > 0; }, "the first half");

    RemoveFromHost(TextOf(2, 'a'));
    WriteChapter('b');
    // The catalogue in memory still lists the removed page. Its 404 makes DownloadAll forget that
    // catalogue and read the new one.
    EXPECT_TRUE(app.Download(PageOf(2)));
    EXPECT_EQ(app.Read(PageOf(2)), TextOf(2, 'b'));
    EXPECT_EQ(app.Read(PageOf(0)), TextOf(0, 'a')) << "the present scene may need it";
    host.isOver = true; // the slow request breaks off, and is repeated
    EXPECT_TRUE(app.Await(slow));
    // After each round, DownloadAll compares with the present offer. By then the other download
    // has brought the new catalogue, so the page is taken from it.
    EXPECT_EQ(app.Read(PageOf(1)), TextOf(1, 'b'));
}

TEST_F(ContentTest, ALostRequestForTheCatalogueIsRepeatedButNotASilentOne) {
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    Write("film", "film");
    WriteChapter('b');
    {
        host.stopsAt = host.requests + 1;
        App app(data, host.Url("/"));
        ContentTicket chapter = Content::Download("chapter_1");
        app.play.Until([&] { return host.hasStopped.load(); }, "the request");
        ContentTicket film = Content::Download("film");
        EXPECT_TRUE(app.Await(chapter));
        EXPECT_TRUE(HasChapter(app, 'a'));
        // An unhurried reading allows 5 seconds and two attempts. If silence were answered with a
        // second attempt, it would take the full 10.
        EXPECT_LT(app.world.Now(), 10) << "a player without a network waits for what he has";
        EXPECT_TRUE(app.Await(film)) << "he doesn't have it, so he asks again";
        // The failed reading made the host be left alone for 60 seconds. The film's success
        // doesn't shorten that; only afterwards does Usable() give the catalogue again.
        app.play.Wait(61);
        EXPECT_TRUE(app.Download(PageOf(0)));
        EXPECT_EQ(app.Read(PageOf(0)), TextOf(0, 'b')) << "the network may be back";
    }
    // The very next request has this number and is dropped. The following multiple is as many
    // requests away again, so the repeated one gets through, as do the pages.
    host.dropsEvery = host.requests + 1;
    App app(data, host.Url("/"));
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'b'));
}

TEST_F(ContentTest, TheNextStartFindsWhatIsSoundWithoutAsking) {
    WriteChapter('a');
    Host host(published);
    ASSERT_TRUE(App(data, host.Url("/")).Download("chapter_1"));
    // Page 3 is found by its size of 5003 bytes. The zeros written over it keep that size, so the
    // size alone doesn't show the damage.
    for (const auto& entry : std::filesystem::directory_iterator(cache))
        if (entry.file_size() == TextOf(3, 'a').size())
            std::ofstream(entry.path()) << TextOf(3, '\0'); // like a file after a power cut
    App app(data, host.Url("/"));
    EXPECT_EQ(app.Read(PageOf(2)), TextOf(2, 'a'));
    EXPECT_EQ(app.Read(PageOf(3)), "none");
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'a'));
}

TEST_F(ContentTest, ADamagedCatalogueIsFetchedAnew) {
    WriteChapter('a');
    Host host(published);
    // With ETags the damage matters more: if the old tag were still sent, a 304 would come back,
    // and there would be no catalogue to use. As the saved text can't be read, its tag is dropped
    // too.
    host.hasETags = true;
    ASSERT_TRUE(App(data, host.Url("/")).Download(PageOf(0)));
    std::filesystem::path kept = cache / InstalledContent::cOffer;
    std::string text = ReadFile(kept).value();
    std::ofstream(kept) << text.substr(0, text.size() / 2);
    App app(data, host.Url("/"));
    EXPECT_TRUE(app.Download("chapter_1"));
    EXPECT_TRUE(HasChapter(app, 'a'));
}

TEST_F(ContentTest, ACancelledDownloadStopsUnlessAnotherWantsIt) {
    WriteChapter('a');
    Host host(published);
    host.stopsAt = 2;
    App app(data, host.Url("/"));
    // Both use one Delivery, with wanted = 2. The first Cancel lowers it to 1 and the request goes
    // on; the second lowers it to 0 and ends the request.
    ContentTicket first = Content::Download(PageOf(0)), second = Content::Download(PageOf(0));
    app.play.Until([&] { return first.BytesDone() > 0; }, "the first half");
    first.Cancel();
    app.play.Wait(0.2);
    EXPECT_EQ(host.requests, 2) << "the second goes on with the same request";
    second.Cancel();
    double begin = app.world.Now();
    EXPECT_TRUE(app.Download(PageOf(0)));
    EXPECT_LT(app.world.Now() - begin, 10) << "it has waited for the old request to time out";
}

// Without a catalogue, a label is taken as present only if the app has something for each of its
// folders. Here it has kit/, but not chapter/.
TEST_F(ContentTest, WithoutACatalogueALabelNeedsFoldersThatTheAppHas) {
    Write("names.json", R"({"own": ["kit/"], "shared": ["kit/", "chapter/"]})");
    Write("kit/pen.png", "pen");
    App app(data, "http://127.0.0.1:1/");
    Assets::Current().AddFolder(scratch.path / "content");
    EXPECT_TRUE(app.Download("own"));
    EXPECT_FALSE(app.Download("shared"));
}

TEST_F(ContentTest, TheHostKeepsOldFilesForSomeWeeks) {
    auto publish = [&](char letter) {
        WriteChapter(letter);
        return std::distance(std::filesystem::directory_iterator(published), {});
    };
    EXPECT_EQ(publish('a'), 22); // 20 pages, the names and the catalogue
    // The 22 from before, and 21 new: 20 pages and the names. The catalogue keeps its name and is
    // replaced, and publishing the same again adds nothing.
    EXPECT_EQ(publish('b'), 43);
    EXPECT_EQ(publish('b'), 43);
    for (const auto& entry : std::filesystem::directory_iterator(published))
        std::filesystem::last_write_time(entry, entry.last_write_time() - std::chrono::weeks(9));
    // After nine weeks the files of 'a' are dropped. Those of 'b' are as old, but stay because the
    // present catalogue lists them.
    EXPECT_EQ(publish('b'), 22);
}

TEST_F(ContentTest, TheWebServerMayReadAllThatIsPublished) {
    // With this mask, new files are readable by their owner alone. It is still in force while
    // WriteChapter publishes, so Publish has to grant the permission itself.
    mode_t before = umask(077);
    Write("host/news/today.txt", "news");
    WriteChapter('a');
    umask(before);
    // Begins one level higher, so that the published folder itself is checked too.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(scratch.path))
        if (entry.path().string().starts_with(published.string()))
            EXPECT_NE(entry.status().permissions() & std::filesystem::perms::others_read, std::filesystem::perms::none) << entry;
}

TEST_F(ContentTest, PublishingLeavesOtherThingsInTheFolderAsTheyAre) {
    // The name looks like a hash and the file is older than the time for which files are kept, yet
    // it lies in a folder that Publish doesn't manage. The check at the end would also fail if the
    // file were gone.
    const std::filesystem::path others = published / "others", secret = others / std::string(64, 'a');
    std::filesystem::create_directories(others);
    std::ofstream(secret) << "secret";
    std::filesystem::permissions(secret, std::filesystem::perms::owner_read);
    std::filesystem::last_write_time(secret, std::filesystem::last_write_time(secret) - std::chrono::weeks(9));
    WriteChapter('a');
    EXPECT_EQ(std::filesystem::status(secret).permissions(), std::filesystem::perms::owner_read);
}

TEST_F(ContentTest, WhatSomebodyElseHasPublishedIsReplaced) {
    for (const char* news : {"old", "new"}) {
        Write("host/news.txt", news);
        WriteChapter('a');
        EXPECT_EQ(ReadFile(published / "news.txt"), news);
        // An ordinary user can't open the file for writing now. The second pass therefore only
        // works if the file is replaced rather than overwritten.
        std::filesystem::permissions(published / "news.txt", std::filesystem::perms::owner_read);
    }
}

// The chapters' list came with the app. A studio's own folder has a longer one, and a chapter made of what the app has.
TEST_F(ContentTest, AFolderOfOnesOwnIsPublishedTogetherWithTheSample) {
    Write("page.json", R"({"list": "list.json"})");
    Write("list.json", "[1]");
    Write("names.json", R"({"PAGE": "page.json"})");
    Write("host/version.txt", "57");
    std::filesystem::path own = scratch.path / "own";
    ReplaceFile(own / "list.json", "[1, 2]");
    ReplaceFile(own / "names.json", R"({"SECOND": "list.json"})");
    // The later folder's list.json wins, but the names of both folders are joined: PAGE comes from
    // the first, SECOND from the second. version.txt is only in the first and is published all the
    // same.
    ASSERT_TRUE(Publish({scratch.path / "content", own}, published));
    EXPECT_EQ(ReadFile(published / "version.txt"), "57");
    Host host(published);
    App app(data, host.Url(""), scratch.path / "content");
    EXPECT_TRUE(app.Download("PAGE"));
    EXPECT_EQ(app.Read("list.json"), "[1, 2]");
    EXPECT_TRUE(app.Download("SECOND"));
}

TEST_F(ContentTest, AMistakeInAFileIsNotPublished) {
    WriteChapter('a');
    std::optional<std::string> before = ReadFile(published / Catalogue::cFile);
    // The first text lacks a comma between its members; in the second, a name leads to a file that
    // doesn't exist.
    for (auto [file, text] :
         {std::pair{"scene.json", R"({"name": "Room" "at": [1, 2]})"}, {"names.json", R"({"COVER": "none"})"}}) {
        Write(file, text);
        Write("host/version.txt", "57");
        EXPECT_FALSE(Publish({scratch.path / "content"}, published)) << file;
        // Neither the plain file nor the catalogue may change, so players go on with the last good
        // publication.
        EXPECT_FALSE(std::filesystem::exists(published / "version.txt"));
        EXPECT_EQ(ReadFile(published / Catalogue::cFile), before);
        // Repairs the file, so that the next pass fails only because of its own mistake.
        Write(file, "{}");
    }
}

TEST_F(ContentTest, AFileBringsAlongWhatItMentionsByPath) {
    Write("names.json", R"({"NEXT": "next.json"})");
    // Several forms of mention: a sprite in a sheet, a name, a numbered series of which only the
    // first exists, and a recipe with a colour. The file is brought in each case except for the
    // name, which is only loaded when asked for.
    Write("scene.json", R"({"name": "Room", "children": [{"Picture": "toys/sheet.png[doll]"}], "Door": "NEXT",
                            "Looks": ["toys/ball{1..2}.png", "toys/top.png:red"]})");
    for (const char* toy : {"toys/ball1.png", "toys/top.png", "toys/kite.png"})
        Write(toy, toy);
    Write("toys/sheet.png", "1234");
    // The path of the frame is relative to the folder of the JSON file, so toys/frame.svg is
    // meant.
    Write("toys/sheet.png.json", R"({"frame": "frame.svg"})"); // beside it
    Write("toys/frame.svg", "<svg/>");
    Write("next.json", "{}");
    Write("settings.json", R"({"wallet_key": "secret"})");
    Write("settings.json~", "secret");
    Write(".git/config", "secret");
    Write("toys/._top.png", "secret");
    Write("host/Dev/version.txt", "57");
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    EXPECT_EQ(ReadFile(published / "Dev/version.txt"), "57");
    Host host(published);
    App app(data, host.Url(""));
    EXPECT_TRUE(app.Download("scene.json"));
    EXPECT_EQ(app.Read("toys/sheet.png"), "1234");
    EXPECT_EQ(app.Read("toys/frame.svg"), "<svg/>");
    EXPECT_EQ(app.Read("toys/ball1.png"), "toys/ball1.png");
    EXPECT_EQ(app.Read("toys/top.png"), "toys/top.png");
    EXPECT_EQ(app.Read("toys/kite.png"), "none");
    EXPECT_EQ(app.Read("NEXT"), "none");
    std::shared_ptr<TextFile> next = app.Await(Content::Load<TextFile>("NEXT"));
    ASSERT_TRUE(next);
    EXPECT_EQ(next->Text(), "{}");
    // Has to be announced before the download that logs it, as ~App turns the remaining problems
    // into failures.
    app.play.ExpectError("There is no content settings.json");
    EXPECT_FALSE(app.Download("settings.json"));
    // Finds only files whose whole text is "secret", such as the editor's backup and the hidden
    // ones. That settings.json is left out is shown by the failed download above.
    for (const auto& file : std::filesystem::recursive_directory_iterator(published))
        if (file.is_regular_file())
            EXPECT_NE(ReadFile(file), "secret") << file;
}

TEST_F(ContentTest, AFolderThatIsMentionedComesAlongAndIsListed) {
    // A mention of a folder stands for the files directly in it and what they use. So
    // boards/safe.json comes by way of cards/safe.json, but cards/old/door.json doesn't come.
    Write("hall.json", R"({"repeat": "cards/", "name": ""})");
    Write("cards/safe.json", R"({"board": "boards/safe.json", "look": "{folder}door.json"})");
    for (const char* file : {"cards/lock.json", "cards/old/door.json", "boards/safe.json", "other.json"})
        Write(file, std::string("{} // ") + file);
    ASSERT_TRUE(Publish({scratch.path / "content"}, published));
    Host host(published);
    App app(data, host.Url(""));
    EXPECT_TRUE(app.Download("cards/lock.json"));
    // The folder's listing shows only the cards that have come, not all that the catalogue knows.
    EXPECT_EQ(Listing::Current().JsonFilesIn("cards/"), std::set<std::string>{"cards/lock.json"});
    EXPECT_TRUE(app.Download("hall.json"));
    EXPECT_EQ(Listing::Current().JsonFilesIn("cards/"), (std::set<std::string>{"cards/lock.json", "cards/safe.json"}));
    EXPECT_NE(app.Read("boards/safe.json"), "none");
    EXPECT_EQ(app.Read("cards/old/door.json"), "none");
    EXPECT_EQ(app.Read("other.json"), "none");
}

TEST_F(ContentTest, EntriesThatLeadOutsideAreRefused) {
    std::string hash(64, 'a');
    // Each entry breaks one rule: a path that leads out, a hash that isn't 64 hex digits, a
    // negative size. "sound" passes Read, which doesn't look at "uses", and is stopped later
    // because of the file it uses.
    ReplaceFile(published / "catalogue.json", R"({"files": {
        "../outside": {"sha256": ")" + hash + R"(", "size": 4},
        "inside": {"sha256": "../../outside", "size": 4},
        "less": {"sha256": ")" + hash + R"(", "size": -1},
        "sound": {"sha256": ")" + hash + R"(", "size": 4, "uses": ["../outside"]}
    }})");
    // Has the 4 bytes that the entries announce, so a wrong size isn't what makes them fail.
    ReplaceFile(published / "outside", "evil");
    Host host(published);
    App app(data, host.Url("/"));
    app.play.ExpectError("\"../outside\" is refused");
    app.play.ExpectError("\"inside\" is refused");
    app.play.ExpectError("\"../outside\" leads out of the content folder");
    app.play.ExpectError("\"less\" is refused");
    app.play.ExpectError("There is no content");
    for (const char* key : {"../outside", "inside", "less", "sound"})
        EXPECT_FALSE(app.Download(key)) << key;
}

} // namespace
