/*
 * Runs Fetch against small local web servers and checks answers, files, repeats, timeouts and
 * refusals. The program defines getaddrinfo and clock_gettime itself, so a test can choose what a
 * host name leads to, hold up the search for it, and let seconds pass at once. A test registers
 * its handlers, starts the server, then mostly calls Answer, which plays frames until the ticket
 * has ended and reads it through co_await. Handlers run on the server's threads, so what they
 * share with the test is atomic, and `over` releases those that are held back.
 */
#include "Engine/Web/Web.h"

#include "Engine/Core/Assets/Asset.h"
#include "Harness/EngineTest.h"
#include "Harness/WebServer.h"

#include <dlfcn.h>
#include <netdb.h>
#include <openssl/x509.h>

#include <atomic>

using namespace Engine;

// These take the system's place.
static std::vector<const char*> sAddresses; // of host.test
static std::atomic<bool> sAreFound = true;  // else the search for them goes on
// Calls from the whole program land here, because its own definition is found before the system's.
// RTLD_NEXT finds the system's function behind it; a plain call by name would come back here
// without end.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    static const auto cSystems = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    // The name may be null, as when a server looks up an address to bind to, and a string_view
    // must not be made from null.
    std::string_view host = name ? name : "";
    if (host == "silent.test") { // as where no name server answers
        std::this_thread::sleep_for(std::chrono::seconds(2));
        return EAI_AGAIN;
    }
    if (host != "host.test")
        return cSystems(name, service, hints, found);
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    // Returns at once while sAreFound is true. A test that sets it to false must later set it to
    // true and call notify_all, or this thread sleeps on.
    sAreFound.wait(false);
    int result = EAI_NONAME; // so it is for those who ask only for addresses of IPv6
    for (const char* address : sAddresses)
        if (cSystems(address, service, hints, found) == 0) {
            found = &(*found)->ai_next;
            result = 0;
        }
    return result;
}
// Being thread_local, it moves the clock only for the thread that sets it. The servers' threads
// keep the real time.
static thread_local int sSkippedSeconds = 0; // which a test doesn't wait
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept {
    static const auto cSystems = reinterpret_cast<decltype(&clock_gettime)>(dlsym(RTLD_NEXT, "clock_gettime"));
    int result = cSystems(clock, time);
    // Whichever clock is asked for is moved, so wall time and steady time leap together.
    time->tv_sec += sSkippedSeconds;
    return result;
}

class WebTest : public EngineTest {
protected:
    // The local ticket keeps the response alive until Read has copied it.
    WebResponse Answer(WebRequest request) {
        WebTicket ticket = Fetch(std::move(request));
        play.Until([&] { return !ticket.IsRunning(); }, "the answer");
        return Read(ticket);
    }
    // What co_await gives.
    static WebResponse Read(const WebTicket& ticket) {
        // The ticket must have ended. Then await_ready is true and the coroutine fills the
        // response without a pause; with a running one it would write to this local after the
        // return. Ticket and result are parameters because a coroutine keeps those in its frame,
        // while captures would vanish with the temporary lambda.
        WebResponse response;
        [](WebTicket awaited, WebResponse& result) -> Task<> { result = co_await awaited; }(ticket, response);
        return response;
    }
    // The name leads through getaddrinfo above, so sAddresses has to be set first. The port is the
    // same for all its addresses.
    std::string HostUrl() const { return "http://host.test:" + std::to_string(server.Port()); }
    ~WebTest() override {
        // This runs before the members are destroyed, so handlers that poll `over` end while the
        // server still exists. It wakes nobody: a test whose handler sleeps in over.wait has to
        // call notify_all itself.
        over = true;
        // The variable outlives the test, and the next one would start with a leapt clock.
        sSkippedSeconds = 0;
    }

    // Declared before the server and so destroyed after it, because handlers read it until the
    // server is gone.
    std::atomic<bool> over = false; // lets a silent server go
    WebServer<> server;
};

TEST_F(WebTest, SendsTextAndBytesAndReadsTheAnswer) {
    server.Get("/version.txt",
               [](const httplib::Request&, httplib::Response& answer) { answer.set_content("57\n", "text/plain"); });
    server.Post("/echo", [](const httplib::Request& request, httplib::Response& answer) {
        answer.status = 201;
        answer.set_content(request.get_header_value("X-Key") + request.body, "text/plain");
    });
    server.Start();

    WebResponse version = Answer({.url = server.Url("/version.txt")});
    EXPECT_TRUE(version.Ok());
    EXPECT_EQ(version.body, "57\n");

    // The length is given because the text would otherwise end at the zero byte, as "a".
    std::string bytes("a\0b", 3);
    WebResponse echo = Answer({.url = server.Url("/echo"), .headers = {"X-Key: k"}, .body = bytes});
    EXPECT_EQ(echo.code, 201);
    EXPECT_EQ(echo.body, "k" + bytes);

    WebResponse missing = Answer({.url = server.Url("/nothing")});
    EXPECT_FALSE(missing.Ok());
    EXPECT_EQ(missing.code, 404);
}

static void SendCompressedHello(httplib::Response& answer) {
    answer.set_header("Content-Encoding", "deflate");
    answer.set_content_provider(13, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
        // The length has to be written out, as the bytes contain a zero, and it must equal the 13
        // announced above.
        return sink.write("\x78\x9c\xcb\x48\xcd\xc9\xc9\x07\x00\x06\x2c\x02\x15", 13);
    });
}

TEST_F(WebTest, ACompressedAnswerIsUnpacked) {
    server.Get("/hello", [](const httplib::Request& request, httplib::Response& answer) {
        // Without the offer of deflate the answer stays empty, so the test also proves that the
        // request makes it.
        if (request.get_header_value("Accept-Encoding").find("deflate") != std::string::npos)
            SendCompressedHello(answer);
    });
    server.Start();
    EXPECT_EQ(Answer({.url = server.Url("/hello")}).body, "hello");
    // The limit of 4 is below both the 13 bytes sent and the 5 unpacked.
    EXPECT_EQ(Answer({.url = server.Url("/hello"), .limit = 4}).error, "the answer is too long");
}

TEST_F(WebTest, AFileComesThroughAProxyThatCompressesAllAndKnowsNoRanges) {
    std::atomic<int> requests = 0;
    server.Get("/hello", [&](const httplib::Request& request, httplib::Response& answer) {
        if (++requests == 1) // breaks off
            return answer.set_content_provider(5, "text/plain", [](size_t offset, size_t, httplib::DataSink& sink) {
                // The first call sends 2 of the 5 announced bytes, the second fails at offset 2
                // and so drops the connection.
                return offset == 0 && sink.write("he", 2);
            });
        // Httplib cuts answers to the requested range by itself. Without the range it sends the
        // whole, and the "he" already received must be dropped, or the file would read "hehello".
        const_cast<httplib::Request&>(request).ranges.clear();
        SendCompressedHello(answer);
    });
    server.Start();
    EXPECT_TRUE(Answer({.url = server.Url("/hello"), .file = Folder() / "hello", .attempts = 3}).Ok());
    EXPECT_EQ(Assets::Current().ReadFile("hello", "the test"), "hello");
}

TEST_F(WebTest, OnlyTheWebIsReached) {
    server.Get("/away", [](const httplib::Request&, httplib::Response& answer) { answer.set_redirect("file:///etc/hostname"); });
    server.Get("/near", [](const httplib::Request&, httplib::Response& answer) { answer.set_redirect("/there"); });
    server.Get("/there", [](const httplib::Request&, httplib::Response& answer) { answer.set_content("there", "text/plain"); });
    server.Start();
    EXPECT_EQ(Answer({.url = server.Url("/near")}).body, "there");
    for (const std::string& url : {server.Url("/away"), std::string("file:///etc/hostname"), std::string("ftp://127.0.0.1/")}) {
        WebResponse answer = Answer({.url = url});
        EXPECT_FALSE(answer.Ok()) << url;
        // An error alone isn't enough: nothing of a local file may come along with it.
        EXPECT_EQ(answer.body, "") << url;
    }
}

TEST_F(WebTest, HeadersAndAnswersKeepTheirBounds) {
    std::atomic<int> reached = 0;
    server.Get("/away", [](const httplib::Request&, httplib::Response& answer) { answer.set_redirect("/there"); });
    server.Get("/there", [&](const httplib::Request&, httplib::Response& answer) {
        reached++;
        answer.set_content("there", "text/plain");
    });
    server.Start();
    EXPECT_FALSE(Answer({.url = server.Url("/away"), .headers = {"X-Authorization: secret"}}).Ok());
    // The line break would smuggle in a second header, so the request has to fail before it is
    // sent.
    EXPECT_FALSE(Answer({.url = server.Url("/there"), .headers = {"X-Key: a\r\nX-Other: b"}}).Ok());
    // Has to stand before the next requests, which do reach the handler.
    EXPECT_EQ(reached, 0);
    // The limit is inclusive: "there" has 5 bytes, so 5 passes and 4 fails.
    EXPECT_TRUE(Answer({.url = server.Url("/there"), .limit = 5}).Ok());
    EXPECT_EQ(Answer({.url = server.Url("/there"), .limit = 4}).error, "the answer is too long");
}

TEST_F(WebTest, AFileIsReplacedOnlyByAWholeOne) {
    // The first half comes, then the connection drops.
    server.Get("/torn", [](const httplib::Request&, httplib::Response& answer) {
        answer.set_content_provider(10, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
            sink.write("hello", 5);
            return false;
        });
    });
    server.Get("/whole", [](const httplib::Request&, httplib::Response& answer) { answer.set_content("hello", "text/plain"); });
    // The counter lives in the handler: the first answer has the wrong hash, the second the right
    // one.
    server.Get("/mended", [requests = 0](const httplib::Request&, httplib::Response& answer) mutable {
        answer.set_content(requests++ == 0 ? "damaged" : "hello", "text/plain");
    });
    server.Start();
    const std::string hash = "2cf24dba5fb0a30e26e83b2ac5b9e29e1b161e5c1fa7425e73043362938b9824";
    File("greeting.txt", "old");
    // It belongs to another file name, yet the count at the end demands that it is gone too.
    File("other.txt.1-1.part", "of a run that was killed");
    auto fetch = [&](const std::string& path, const std::string& sha256, int attempts = 1) {
        WebRequest greeting{.url = server.Url(path), .file = Folder() / "greeting.txt", .sha256 = sha256, .attempts = attempts};
        return Answer(greeting).Ok();
    };
    auto content = [&] { return Assets::Current().ReadFile("greeting.txt", "the test"); };

    EXPECT_FALSE(fetch("/torn", ""));
    EXPECT_FALSE(fetch("/missing", ""));
    EXPECT_FALSE(fetch("/whole", std::string(64, '0')));
    EXPECT_EQ(content(), "old");
    // A wrong hash uses up an attempt like a broken connection does, so two are needed here.
    EXPECT_TRUE(fetch("/mended", hash, 2));
    EXPECT_EQ(content(), "hello");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(Folder()), {}), 1) << "parts are left behind";
}

TEST_F(WebTest, ALostRequestIsRepeatedAndAFileGoesOnWhereItBrokeOff) {
    std::atomic<int> requests = 0, sent = 0;
    // Request 1 brings "he", 2 is refused, and 3 to 6 bring two bytes each from offsets 2, 4, 6
    // and 8. The five failures fit into three attempts only because progress resets the count.
    server.Get("/film", [&](const httplib::Request&, httplib::Response& answer) {
        if (++requests == 2) {
            answer.status = 503;
            answer.set_chunked_content_provider("text/plain", [](size_t, httplib::DataSink& sink) {
                // This text belongs to the error and must not end up in the file.
                sink.write("busy", 4);
                sink.done();
                return true;
            });
            return;
        }
        bool isWhole = requests > 5; // each of the others brings a little more
        // The provider runs after the handler has returned, so isWhole is copied, while `sent`
        // belongs to the test and may be referred to.
        answer.set_content_provider(10, "text/plain", [&sent, isWhole](size_t offset, size_t, httplib::DataSink& sink) {
            sent += 2;
            return sink.write(&"hellohello"[offset], 2) && isWhole;
        });
    });
    server.Start();
    const std::string hash = "0a86050fb37a4def36885da9557f5b22a9e191767a80e7a4a2415410a4462b68";
    WebRequest film{.url = server.Url("/film"), .file = Folder() / "film", .sha256 = hash, .attempts = 3};
    EXPECT_TRUE(Answer(film).Ok());
    EXPECT_EQ(Assets::Current().ReadFile("film", "the test"), "hellohello");
    // Five times two bytes: none was sent twice.
    EXPECT_EQ(sent, 10);
    // The pauses are 1 second after the first request, 3 after the refusal, then 1 after each of
    // the three that brought more: 1 + 3 + 1 + 1 + 1 = 7.
    EXPECT_NEAR(world.UnscaledNow(), 7, 0.5) << "the host has time to recover";
}

TEST_F(WebTest, ABusyHostTellsWhenItMayBeAskedAgain) {
    std::atomic<int> requests = 0;
    // The path itself is the number of seconds in Retry-After, so "/5" asks for five.
    server.Get("/(.*)", [&](const httplib::Request& request, httplib::Response& answer) {
        answer.status = ++requests == 2 ? 200 : 503;
        answer.set_header("Retry-After", std::string(request.matches[1]));
    });
    server.Start();
    EXPECT_TRUE(Answer({.url = server.Url("/5"), .attempts = 3}).Ok());
    // The host's 5 seconds replace the usual pause of one.
    EXPECT_NEAR(world.UnscaledNow(), 5, 0.5);
    EXPECT_FALSE(Answer({.url = server.Url("/10"), .timeout = 5, .attempts = 3}).Ok());
    // Two requests for "/5" and one for "/10": its 10 seconds exceed the timeout of 5, so it isn't
    // repeated.
    EXPECT_EQ(requests, 3);
}

TEST_F(WebTest, AnEndlessAnswerAndAFileWithoutRoomEnd) {
    server.Get("/endless", [&](const httplib::Request&, httplib::Response& answer) {
        // A byte every 20 ms keeps the host from counting as silent, so only totalTime can end the
        // first request. The second fails because no disk has room for the announced 2^60 bytes.
        answer.set_content_provider(1LL << 60, "text/plain", [&](size_t, size_t, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            return !over && sink.write("x", 1);
        });
    });
    server.Start();
    EXPECT_EQ(Answer({.url = server.Url("/endless"), .totalTime = 0.5}).error, "no answer in time");
    EXPECT_EQ(Answer({.url = server.Url("/endless"), .file = Folder() / "film"}).error, "there is no room for the file");
}

TEST_F(WebTest, ASilentServerAndACancelledRequestEnd) {
    server.Get("/silent", [&](const httplib::Request&, httplib::Response& answer) {
        answer.set_content_provider(10, "text/plain", [&](size_t offset, size_t, httplib::DataSink& sink) {
            if (offset == 0)
                return sink.write("hello", 5);
            // It polls instead of sleeping in over.wait, because the destructor sets `over`
            // without a notification.
            while (!over)
                std::this_thread::yield();
            return false;
        });
    });
    server.Start();
    WebTicket cancelled = Fetch({.url = server.Url("/silent")});
    // Makes sure that the request is cancelled in the middle of its answer.
    play.Until([&] { return cancelled.BytesDone() == 5; }, "the first half");
    cancelled.Cancel();
    // No frame is played in between, so Cancel itself has to end it.
    EXPECT_FALSE(cancelled.IsRunning());
    EXPECT_FALSE(Read(cancelled).Ok());

    EXPECT_FALSE(Answer({.url = server.Url("/silent"), .timeout = 0.1}).Ok());

    auto begin = std::chrono::steady_clock::now();
    EXPECT_FALSE(Answer({.url = "http://silent.test", .timeout = 0.1}).Ok());
    // The search for this name blocks for 2 seconds, so a caller that waited for it would exceed
    // the one allowed.
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(1)) << "the app stands still";
}

TEST_F(WebTest, OnASlowLineTheAnswerHasAsMuchTimeAsTheConnection) {
    std::atomic<bool> isAsked = false;
    server.Get("/", [&](const httplib::Request&, httplib::Response&) {
        isAsked = true;
        over.wait(false);
    });
    server.Start();
    sAddresses = {"127.0.0.1"};
    sAreFound = false;
    // The search and the answer are each held back for 0.6 seconds. Together that is more than the
    // timeout of 1, so the request survives only if its time begins anew once it has connected.
    WebTicket ticket = Fetch({.url = HostUrl(), .timeout = 1});
    play.Wait(0.6);
    sAreFound = true;
    sAreFound.notify_all();
    // The second wait must count from the moment the server is asked. If the request fails early,
    // IsRunning ends the loop.
    while (!isAsked && ticket.IsRunning())
        play.Frame(0);
    play.Wait(0.6);
    over = true;
    over.notify_all();
    while (ticket.IsRunning())
        play.Frame(0);
    EXPECT_EQ(Read(ticket).error, "");
}

TEST_F(WebTest, WhoeverWaitsForAHostThatIsBusyWithOtherAnswersHasPatience) {
    server.Get("/large", [&](const httplib::Request&, httplib::Response& answer) {
        // 100 bytes at 20 ms each take 2 seconds, so this answer is still coming when the small
        // one arrives after one.
        answer.set_content_provider(100, "text/plain", [&](size_t, size_t, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            return !over && sink.write("x", 1);
        });
    });
    server.Get("/small",
               [](const httplib::Request&, httplib::Response&) { std::this_thread::sleep_for(std::chrono::seconds(1)); });
    server.Start();
    WebServer<> silent;
    silent.Get("/", [&](const httplib::Request&, httplib::Response&) { over.wait(false); });
    silent.Start();
    WebTicket large = Fetch({.url = server.Url("/large")}), small = Fetch({.url = server.Url("/small"), .timeout = 0.5});
    WebTicket other = Fetch({.url = silent.Url("/"), .timeout = 0.5});
    // Four waits of 0.2 seconds exceed the timeout of 0.5, so `other` must have failed, while
    // `small` lives on because its host sends the large answer.
    for (int i = 0; i < 4; i++) {
        play.Wait(0.2);
        Fetch({.url = silent.Url("/")}); // to be asked again is no sign of life
    }
    EXPECT_FALSE(other.IsRunning());
    play.Until([&] { return !small.IsRunning(); }, "the answer");
    EXPECT_EQ(Read(small).error, "");
    EXPECT_TRUE(large.IsRunning());
    // `silent` is destroyed before the fixture's destructor runs, so its sleeping handlers have to
    // be woken here.
    over = true;
    over.notify_all();
}

TEST_F(WebTest, IfAHostsFirstAddressIsDeadTheNextOneIsTried) {
    server.Get("/", [](const httplib::Request&, httplib::Response&) {});
    server.Start();
    httplib::Server dead; // accepts nobody. Once its queue is full, whoever comes next gets no answer
    // It needs the server's port, since the URL names one port for both addresses.
    dead.bind_to_port("127.0.0.2", server.Port());
    for (int i = 0; i < 10; i++)
        Fetch({.url = "http://127.0.0.2:" + std::to_string(server.Port())});
    play.Wait(0.3);
    sAddresses = {"127.0.0.2", "127.0.0.1"};
    WebTicket ticket = Fetch({.url = HostUrl()});
    // Gives the search its 50 ms, so that the request is already connecting when the clock leaps.
    play.Wait(0.3);
    // Long enough to give up the dead address, yet below the default timeout of 15, so time
    // remains for the next one.
    sSkippedSeconds = 9;
    play.Until([&] { return !ticket.IsRunning(); }, "the answer");
    EXPECT_EQ(Read(ticket).error, "");
}

TEST_F(WebTest, ARequestSurvivesThatTheAppIsLeftWhileItConnects) {
    server.Get("/", [](const httplib::Request&, httplib::Response&) {});
    server.Start();
    sAddresses = {"127.0.0.1"};
    WebTicket ticket = Fetch({.url = HostUrl()});
    // The search takes 50 ms, so after one frame the request is still connecting when the clock
    // leaps past its timeout of 15 seconds.
    play.Frame();
    sSkippedSeconds = 60;
    play.Until([&] { return !ticket.IsRunning(); }, "the answer");
    EXPECT_EQ(Read(ticket).error, "");
}

TEST_F(WebTest, AfterTheLogInToAHotelsNetworkItsPageAnswersNoMore) {
    server.Get("/", [](const httplib::Request&, httplib::Response& answer) { answer.set_content("57", "text/plain"); });
    server.Start();
    httplib::Server hotel;
    hotel.Get("/", [](const httplib::Request&, httplib::Response& answer) { answer.set_content("Your room?", "text/html"); });
    hotel.bind_to_port("127.0.0.2", server.Port());
    std::jthread guestNetwork([&] { hotel.listen_after_bind(); });
    sAddresses = {"127.0.0.2"};
    EXPECT_EQ(Answer({.url = HostUrl()}).body, "Your room?");
    sAddresses = {"127.0.0.1"};
    // After these seconds neither the old address nor the open connection to it may be used again,
    // or the hotel's page would answer.
    sSkippedSeconds = 5;
    EXPECT_EQ(Answer({.url = HostUrl()}).body, "57");
    // Has to come before the end of the test, where the jthread joins: listen_after_bind returns
    // only when the server is stopped.
    hotel.stop();
}

TEST_F(WebTest, AServerWithoutAKnownCertificateIsRefused) {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    // Valid from a minute ago for an hour, so the dates are no reason to refuse it.
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1, 0);
    // Issuer and subject are the same: it vouches for itself, and no known authority stands behind
    // it.
    X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
    // Comes last, because the signature covers the fields set above.
    X509_sign(certificate, key, EVP_sha256());
    WebServer<httplib::SSLServer> secure(certificate, key);
    std::atomic<int> requests = 0;
    secure.Get(".*", [&](const httplib::Request&, httplib::Response&) { requests++; });
    secure.Start();
    WebResponse answer = Answer({.url = secure.Url("/", "https")});
    EXPECT_EQ(answer.error, "SSL peer certificate or SSH remote key was not OK");
    // A video is loaded from the same server, and it mustn't send a request there either.
    Scene(R"({ "VideoPlayer": ")" + secure.Url("/film.webm", "https") + "\" }");
    play.Frame();
    EXPECT_EQ(requests, 0);
    X509_free(certificate);
    EVP_PKEY_free(key);
}
