#pragma once
#include "Engine/Core/Objects/Component.h"
#include "Engine/Data/Record.h"
#include "Engine/Web/Web.h"
#include "Services/Playfab/Calls.h"

#include <functional>

namespace Playfab {

struct Error {
    int FIELD(errorCode);
    std::string FIELD(error); // its name, "AccountNotFound"
    std::string FIELD(errorMessage);

    std::string Report() const { return error + ": " + errorMessage; }
};

// The one way to the hosted backend. A call is sent as its record and answered on the frame loop:
//
//     client.Send(GetUserData{.Keys = {"WLT"}}, [](const GetUserData::Result& result) { ... }, [](const Error& error) { ... });
//
// A sign-in opens the session that the other calls need. An app may be open for days: a call that finds its session run out
// repeats that sign-in, and is sent once more. When the settings have a "backend_title", calls go over the web to
// "backend_host", else to a server inside the app.
class Client {
public:
    static Client& Current();
    using Failed = std::function<void(const Error&)>;

    bool IsLoggedIn() const { return !mTicket.empty(); }

    template <class Call> void Send(Call call, std::function<void(const typename Call::Result&)> done = {}, Failed failed = {}) {
        if constexpr (requires { call.TitleId; })
            call.TitleId = Title();
        Request request{Engine::TypeName<Call>(), Engine::ToJson(call)};
        Exchange(request, failed, [this, done, request](const std::string& body) {
            static_cast<void>(this); // used only for sign-ins
            auto result = ResultOf<typename Call::Result>(body);
            if (!result)
                return false;
            if constexpr (requires { result->SessionTicket; }) {
                if (result->SessionTicket.empty())
                    return false;
                mTicket = result->SessionTicket;
                mPlayer = result->PlayFabId;
                mSignIn = request;
            }
            if (done)
                done(*result);
            return true;
        });
    }

private:
    template <class Result> struct Answer {
        int FIELD(code);
        std::optional<Result> FIELD(data);
    };
    // An answer without data is a failure. Read as an empty result, it would tell that the player has no records.
    template <class Result> static std::optional<Result> ResultOf(const std::string& body) {
        auto answer = Engine::FromJson<Answer<Result>>(body);
        return answer && answer->code == 200 ? answer->data : std::nullopt;
    }
    struct Request {
        std::string name, body;
    };
    using Read = std::function<bool(const std::string& body)>; // false: the body can't be read

    static std::string Title();
    Engine::Task<Engine::WebResponse> Ask(const Request& call) const;
    Engine::Task<> Exchange(Request call, Failed failed, Read read);
    Engine::Task<> RenewSession();
    static Error ErrorOf(const Engine::WebResponse& response);

    std::string mTicket, mPlayer;
    std::optional<Request> mSignIn; // the last that succeeded
    std::optional<Engine::Task<>> mRenewal;
};

} // namespace Playfab
