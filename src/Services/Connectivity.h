#pragma once
#include "Engine/Core/Objects/Operation.h"
#include "Engine/Web/Web.h"

#include <string>

namespace Services {

enum class ConnectionStatus { Pending, NoDnsConnection, WalledGarden, Connected };

// Tells whether there is a way to the internet, by fetching a link that answers with code 204 and nothing else. Any other
// page means that somebody stands in the way and wants a login first (a walled garden).
class Connectivity {
public:
    static Connectivity& Current();
    Connectivity();

    void Check(); // once; a check under way serves this one too
    void CheckSecondLink();
    void CheckContinuously(bool interrupt); // until Stop; with "interrupt" a check under way is given up
    void Stop();                            // a check under way still comes to its end

    ConnectionStatus Status() const { return mStatus; }
    // What went wrong in the last check: a text, empty when nothing did, and the answer's code, 0 when none came.
    const std::string& LastError() const { return mError; }
    int LastErrorCode() const { return mErrorCode; }

    // The link that checks use. The second link takes its place until it is set again.
    const std::string& Link() const { return mLink; }
    void SetLink(std::string link) { mLink = std::move(link); }

    Engine::Event<> Started, StatusChanged, Finished, TimedOut; // a check ends with one of the last two

private:
    void Begin();
    static Engine::Task<> Run(Connectivity& self, int run);
    void Read(const Engine::WebResponse& response);

    std::string mLink, mError;
    int mErrorCode = 0;
    ConnectionStatus mStatus = ConnectionStatus::Pending;
    bool mIsChecking = false, mRepeats = false;
    int mRun = 0; // the number of the current check; earlier ones were given up
};

} // namespace Services
