#pragma once
#include "Engine/Core/Time/Routine.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

// Web requests run on the frame loop and are awaited there:
//
//     WebResponse version = co_await Fetch({.url = host + "/version.txt"});
//     if (version.Ok()) ...
//     co_await Fetch({.url = api, .headers = {"Content-Type: application/json"}, .body = text});
struct WebRequest {
    std::string url;                       // http or https
    std::vector<std::string> headers = {}; // "Name: value". They are for this host only: with any, no redirect is followed.
    std::optional<std::string> body = {};  // text or bytes; makes it a POST. Only GETs follow redirects.
    std::filesystem::path file = {};       // receives the answer's body. It is replaced when the new one is whole.
    std::string sha256 = {};               // in lower-case hex: what the file must have to be accepted
    double timeout = 15;                   // real seconds without a byte in either direction
    int64_t limit = 64 << 20;              // bytes: a longer answer is an error
};

struct WebResponse {
    int code = 0;      // 0: no answer came
    std::string error; // why there is no whole answer; the address isn't in it
    std::string body;
    bool Ok() const { return error.empty() && code >= 200 && code < 300; }
};

// A request under way. It is only a ticket: dropping it stops nothing.
class WebTicket {
public:
    bool IsRunning() const;
    void Cancel(); // it ends with an error, at once
    int64_t BytesDone() const;
    int64_t BytesTotal() const; // 0 while unknown

    auto operator co_await() const {
        struct Awaiter : Wait {
            WebTicket ticket;
            bool await_ready() const { return !ticket.IsRunning(); }
            WebResponse await_resume() const { return ticket.Response(); }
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
