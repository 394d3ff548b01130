#include "Services/Playfab/Client.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Settings.h"
#include "Services/LocalHost.h"

namespace Playfab {

using namespace Engine;

Client& Client::Current() { return World::Current().Part<Client>(); }

std::string Client::Title() { return Settings::Current().Text("backend_title", ""); }

void Client::Send(const std::string& call, std::string body, Failed failed, Read read) {
    std::string host = Title().empty() ? "local://backend" : Settings::Current().Text("backend_host");
    WebRequest request{.url = host + "/Client/" + call.substr(call.rfind('.') + 1),
                       .headers = {"Content-Type: application/json"},
                       .body = std::move(body)};
    if (IsLoggedIn())
        request.headers.push_back("X-Authorization: " + mTicket);
    [](Client& self, WebRequest request, Failed failed, Read read) -> Task<> {
        std::string ticket = self.mTicket;
        WebResponse response = co_await Services::Ask(std::move(request));
        if (response.Ok() && read(response.body))
            co_return;
        if (response.code == 401 && self.mTicket == ticket) // the session has run out: the next sign-in opens another
            self.mTicket.clear();
        if (failed)
            failed(ErrorOf(response));
    }(*this, std::move(request), std::move(failed), std::move(read));
}

Error Client::ErrorOf(const WebResponse& response) {
    if (response.code == 0)
        return {2, "ConnectionError", response.error};
    std::optional<Error> error = response.Ok() ? std::nullopt : FromJson<Error>(response.body);
    return error && !error->error.empty() ? *error : Error{1, "Unknown", "The server answered " + std::to_string(response.code)};
}

} // namespace Playfab
