#pragma once
#include "App/Base/Owned.h"
#include "Services/Playfab/Client.h"

namespace Quarrow::App {

enum class Authtypes { None, Silent, UsernameAndPassword, EmailAndPassword, RegisterPlayFabAccount };
using UserInventoryData = Playfab::GetUserInventory::Result;

// The app's way to the backend. Requests that it lacks go through Playfab::Client. It holds no rules of the game and repeats no
// request. Callbacks may be left out; a component that may be gone when the answer comes wraps them in Owned.
class PlayfabService {
public:
    static PlayfabService& Instance() { return World::Current().Part<PlayfabService>(); }
    using Callback = std::function<void()>;
    using TextCallback = std::function<void(const std::string& text)>;
    using BalanceCallback = std::function<void(const std::string& code, int balance)>;
    using LoginCallback = std::function<void(const Playfab::LoginResult* result)>; // null: it failed

    // ---- Signing in ----
    Event<> OnDisplayAuthentication; // the player's credentials are needed
    Event<Playfab::LoginResult> OnLoginSuccess;
    Event<Playfab::Error> OnPlayFabError;
    std::string Email, Username, Password;
    bool ForceLink = false;
    std::string PlayFabId, SessionTicket; // the ids of the last sign-in
    bool NewUser = false;                 // whether the last sign-in made the account

    bool IsLoggedIn() const { return Playfab::Client::Current().IsLoggedIn(); }
    void Authenticate(Authtypes kind);
    void Authenticate();                                    // signs in as last time
    void SilentlyAuthenticate(LoginCallback callback = {}); // a callback takes the place of the events
    void AuthenticateEmailPassword();
    void AddAccountAndPassword();
    void UnlinkSilentAuth();

    bool RememberMe() const;
    void SetRememberMe(bool remember);
    Authtypes AuthType() const;
    void SetAuthType(Authtypes kind);
    std::string RememberMeId() const;
    void SetRememberMeId(const std::optional<std::string>& id); // without an id, a new one is made
    void ClearRememberMe();

    // ---- User data: one text a key, which the caller has encrypted ----
    std::map<std::string, Playfab::UserDataRecord> UserData; // all that was read or written, even where the write failed

    void SaveUserData(const std::string& key, const std::string& text, Callback success = {}, Callback failed = {});
    void SaveUserDataForGame(const std::string& gameId, const std::string& text, Callback success = {}, Callback failed = {}) {
        SaveUserData(gameId, text, std::move(success), std::move(failed));
    }
    // A key that was never written gives the empty text.
    void FetchUserData(const std::string& key, TextCallback fetched, Callback failed = {});
    void GetUserDataForGame(const std::string& gameId, TextCallback fetched, Callback failed = {}) {
        FetchUserData(gameId, std::move(fetched), std::move(failed));
    }
    void FetchUserDataMultiple(std::vector<std::string> keys, Callback fetched, Callback failed = {});

    // ---- Title data, inventory and currencies ----
    static constexpr const char* KEY_GAMELIST = "GL";
    std::map<std::string, std::string> TitleData;
    bool IsTitleDataLoaded = false;
    std::map<std::string, int> Currencies; // the player's stars aren't here, but in the EconomyManager's wallet

    void FetchTitleData(Callback success, Callback failed = {});
    std::string GetGameListData() const;
    void GetUserInventory(Callback success, Callback failed = {});
    const UserInventoryData& pInventory() const { return mInventory; }
    void AddVirtualCurrency(const std::string& code, int amount, const std::string& reason, BalanceCallback success,
                            Callback failed = {});
    // False, and nothing is sent, when the inventory holds less.
    bool ConsumeVirtualCurrency(const std::string& code, int amount, const std::string& usage, BalanceCallback success,
                                Callback failed = {});

    // ---- Player events; chapters count from 0 ----
    void SendChapterStartedAnalyticEvent(int chapter) { SendEvent("chapter_start", chapter); }
    void SendChapterCompletedAnalyticEvent(int chapter) { SendEvent("chapter_complete", chapter); }
    void SendPuzzleStartAnalyticEvent(int chapter, const std::string& id) { SendEvent("puzzle_start", chapter, id); }
    void SendPuzzleCompleteAnalyticEvent(int chapter, const std::string& id) { SendEvent("puzzle_complete", chapter, id); }
    void SendPuzzleHintAnalyticEvent(int chapter, const std::string& id) { SendEvent("puzzle_hint", chapter, id); }
    void SendPuzzleWalkthruTapAnalyticEvent(int chapter, const std::string& id) {
        SendEvent("puzzle_walkthrough_tap", chapter, id);
    }
    void SendPuzzleSkipAnalyticEvent(int chapter, const std::string& id) { SendEvent("puzzle_skip", chapter, id); }

private:
    void TakeSession(const Playfab::LoginResult& login);
    void LinkRememberedId();
    Playfab::Client::Failed RaiseError();
    void Fetch(std::vector<std::string> keys, std::function<void(const Playfab::GetUserData::Result&)> fetched, Callback failed);
    template <class Call> void ChangeCurrency(Call call, BalanceCallback success, Callback failed);
    void SendEvent(const std::string& name, int chapter, const std::optional<std::string>& puzzle = {});

    UserInventoryData mInventory;
};

} // namespace Quarrow::App
