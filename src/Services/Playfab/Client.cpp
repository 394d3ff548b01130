/*
 * Sends calls to the backend and keeps the session they need. Send makes the request and a reader
 * for its answer. Exchange asks and, on a 401, may renew the session and ask once more. In the end
 * either the reader has accepted the body or the failure goes to the caller as an Error. The
 * ticket, the player and the last sign-in are shared by all calls.
 */
#include "Services/Playfab/Client.h"

#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Settings.h"
#include "Services/LocalHost.h"

namespace Playfab {

using namespace Engine;

Client& Client::Current() { return World::Current().Part<Client>(); }

std::string Client::Title() { return Settings::Current().Text("backend_title", ""); }

Task<WebResponse> Client::Ask(const Request& call) const {
    std::string host = Title().empty() ? "local://backend" : Settings::Current().Text("backend_host");
    // Keeps what follows the last dot. Without a dot rfind gives npos, and npos + 1 is 0, so the
    // whole name stays.
    WebRequest request{.url = host + "/Client/" + call.name.substr(call.name.rfind('.') + 1),
                       .headers = {"Content-Type: application/json"},
                       .body = call.body,
                       .totalTime = 30};
    if (IsLoggedIn())
        request.headers.push_back("X-Authorization: " + mTicket);
    return Services::Ask(std::move(request));
}

Task<> Client::Exchange(Request call, Failed failed, Read read) {
    for (bool mayRenew : {true, false}) {
        // Kept to tell which ticket was refused. If another call has renewed it in the meantime,
        // the new one must not be cleared, and this call is just repeated.
        std::string ticket = mTicket;
        WebResponse response = co_await Ask(call);
        if (response.Ok() && read(response.body))
            co_return;
        bool hasRunOut = response.code == 401;
        if (hasRunOut && mTicket == ticket)
            mTicket.clear();
        if (hasRunOut && mayRenew && !IsLoggedIn() && mSignIn) {
            if (!mRenewal || !mRenewal->IsRunning()) // calls that were sent together find the session run out together
                mRenewal = RenewSession();
            co_await *mRenewal;
        }
        if (hasRunOut && mayRenew && IsLoggedIn())
            continue;
        if (failed)
            failed(ErrorOf(response));
        co_return;
    }
}

// Signs in again. If this gives a session of another player, it isn't used: he would get this player's records.
Task<> Client::RenewSession() {
    // Goes through Ask and not Exchange, so a 401 here can't start another renewal.
    WebResponse response = co_await Ask(*mSignIn);
    auto login = response.Ok() ? ResultOf<LoginResult>(response.body) : std::nullopt;
    if (login && login->PlayFabId == mPlayer)
        mTicket = login->SessionTicket;
}

Error Client::ErrorOf(const WebResponse& response) {
    if (response.code == 0)
        return {2, "ConnectionError", response.error};
    std::optional<Error> error = response.Ok() ? std::nullopt : FromJson<Error>(response.body);
    // A page that isn't JSON, or a body with code 200 that the reader rejected, ends as Unknown.
    return error && !error->error.empty() ? *error : Error{1, "Unknown", "The server answered " + std::to_string(response.code)};
}

} // namespace Playfab
