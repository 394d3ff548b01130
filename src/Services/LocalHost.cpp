#include "Services/LocalHost.h"

#include "Engine/Content/LocalContent.h"
#include "Engine/Core/Objects/Component.h"
#include "Services/StandIns.h"

#include <algorithm>

namespace Services {

using namespace Engine;

static const std::string cScheme = "local://";

static std::map<std::string, LocalHost>& Hosts() {
    // Made on first use, since registrations in other source files may run before the statics of
    // this one.
    static std::map<std::string, LocalHost> hosts;
    return hosts;
}

// The first host of a name stays, and a second one gets false.
bool AddLocalHost(const std::string& name, LocalHost host) { return Hosts().emplace(name, host).second; }

static WebResponse AskLocally(const WebRequest& request) {
    if (std::optional<int> code = StandIns::Current().Failure(request.url))
        return {.code = *code, .error = *code ? "" : "no connection", .body = ""};
    std::string place = request.url.substr(cScheme.size());
    // Without a slash the position becomes the length. For "check" it is 5, and the path below is
    // cut at 5 too and comes out empty, as substr throws beyond the end.
    size_t slash = std::min(place.find('/'), place.size());
    auto host = Hosts().find(place.substr(0, slash));
    if (host == Hosts().end())
        return {.code = 0, .error = "there is no such host in the app", .body = ""};
    return host->second(place.substr(std::min(slash + 1, place.size())), request);
}

// Takes the request by value, because the coroutine may go on after the caller's own is gone.
Task<WebResponse> Ask(WebRequest request) {
    if (!request.url.starts_with(cScheme)) {
        WebTicket ticket = Fetch(std::move(request));
        co_return co_await ticket;
    }
    co_await StandIns::Current().Delay();
    WebResponse response = AskLocally(request);
    // Comes after the host has run, so what the call changed there stays changed although the app
    // hears of a failure.
    if (StandIns::Current().LosesAnswer(request.url))
        response = {.code = 0, .error = "the connection broke off", .body = ""};
    co_return response;
}

// "local://check" tells that there is a connection, and "local://content/..." gives the plain files that a published host has.
static WebResponse Check(const std::string&, const WebRequest&) { return {.code = 204, .error = "", .body = ""}; }
static WebResponse Content(const std::string& asked, const WebRequest& request) {
    std::string path = Catalogue::cPlainFolder + ("/" + asked);
    if (!Assets::Current().FindFile(path))
        return {.code = 404, .error = "", .body = ""};
    return {.code = 200, .error = "", .body = Assets::Current().ReadFile(path, request.url).value_or("")};
}

LOCAL_HOST(check, Check)
LOCAL_HOST(content, Content)

// Downloads from there take the delay and the failures of all stand-ins.
[[maybe_unused]] static const bool sDownloads = LocalContent::sBehaviourOf = [](const std::string& link) {
    return LocalContent::Behaviour{StandIns::Current().DelaySeconds(), StandIns::Current().Failure(link).has_value()};
};

} // namespace Services
