#pragma once
#include "Engine/Core/Time/Routine.h"

#include <cmath>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// Fetch sends a web request. Wait for the answer with co_await:
//
//     WebResponse version = co_await Fetch({.url = host + "/version.txt"});
//     if (version.Ok()) ...
//     co_await Fetch({.url = api, .headers = {"Content-Type: application/json"}, .body = text});
struct WebRequest {
    std::string url; // http or https
    // Headers such as "Name: value". They are meant for this host only, so a request with headers follows no redirects.
    std::vector<std::string> headers = {};
    std::optional<std::string> body = {}; // text or bytes. With a body, the request is a POST, which follows no redirects.
    std::filesystem::path file = {};      // the answer is written to this file, which is replaced when the answer is complete.
                                          // After a power cut it may be damaged, so each run has to check it.
    std::string sha256 = {};              // the hash in lower-case hex. If it is given, a file with another hash is refused.
    double timeout = 15;                  // the request fails if its host is silent for so many real seconds. They begin anew
                                          // when it has connected, and while the host sends something to other requests.
    double totalTime = INFINITY;          // the request fails after so many real seconds, even if data is still coming.
    int64_t limit = 64 << 20;             // the most bytes of an answer. A longer one is an error.
    int attempts = 1;                     // a request that breaks off is sent again until there were so many: after a second, and
                                          // then after three. A file goes on where it broke off, and as long as more of it comes,
                                          // the count begins anew. A silent host isn't asked again, nor one that wants to be left
                                          // alone for longer than the timeout.
    std::string etag = {};                // the version that is known. If the host has no other, the code is cUnchanged.
};

struct WebResponse {
    int code = 0;      // 0 if there was no answer
    std::string error; // why the answer is missing or incomplete. It doesn't contain the address, which may be secret
    std::string body;
    std::string etag = {}; // names this version of the answer. Not every host gives one
    static constexpr int cUnchanged = 304;
    bool Ok() const { return error.empty() && code >= 200 && code < 300; }
    std::string Problem() const { return error.empty() || code >= 300 ? "the host says " + std::to_string(code) : error; }
};

// Controls a request. If you drop the ticket, the request continues.
class WebTicket {
public:
    bool IsRunning() const;
    void Cancel(); // ends it at once, with an error
    int64_t BytesDone() const;

    auto operator co_await() const {
        struct Awaiter : Wait {
            WebTicket ticket;
            bool await_ready() const { return !ticket.IsRunning(); }
            const WebResponse& await_resume() const { return ticket.Response(); } // exists as long as the ticket
        };
        return Awaiter{Until([ticket = *this] { return !ticket.IsRunning(); }), *this};
    }

private:
    friend WebTicket Fetch(WebRequest request);
    const WebResponse& Response() const;

    std::shared_ptr<class WebTransfer> mTransfer;
};

WebTicket Fetch(WebRequest request);

} // namespace Engine
