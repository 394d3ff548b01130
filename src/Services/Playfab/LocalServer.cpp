#include "Engine/Core/Assets/Asset.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Data/Cipher.h"
#include "Engine/Data/DataFolder.h"
#include "Services/EventLog.h"
#include "Services/LocalHost.h"
#include "Services/Playfab/Client.h"

#include <openssl/evp.h>

using namespace Engine;

namespace Playfab {

// What the backend's owner sets up there: the content file backend.json.
struct Title : DataAsset {
    std::map<std::string, std::string> FIELD(TitleData); // key and content file that holds the value
    std::map<std::string, std::vector<StoreItem>> FIELD(Stores);
    std::vector<CatalogItem> FIELD(Catalog);
    std::map<std::string, int> FIELD(VirtualCurrency); // what a new player gets
};
DATA_ASSET(Title)

struct Player {
    std::map<std::string, UserDataRecord> FIELD(Data);
    GetUserInventory::Result FIELD(Goods);
};

struct Accounts {
    std::map<std::string, Player> FIELD(Players);     // by id
    std::map<std::string, std::string> FIELD(Logins); // what signs in, and the player's id
};

// Answers as the backend does, as far as the app uses it. The players' data lies in the data folder's backend.json.
class LocalServer {
public:
    LocalServer();
    WebResponse Answer(const std::string& path, const WebRequest& request);

private:
    template <class Call> void On(std::function<typename Call::Result(const Call&)> answer) {
        std::string path = TypeName<Call>();
        path.replace(0, path.rfind('.') + 1, "Client/");
        mCalls[path] = [answer](const std::string& body) {
            std::optional<Call> call = FromJson<Call>(body);
            if (!call)
                throw Error{1000, "InvalidParams", "Invalid input parameters"};
            return ToJson(answer(*call));
        };
    }
    // For calls that need a session.
    template <class Call> void On(std::function<typename Call::Result(const Call&, Player&)> answer) {
        On<Call>([this, answer](const Call& call) {
            if (!mAccounts.Players.contains(mPlayer))
                throw Error{1074, "NotAuthenticated", "This API method does not allow anonymous callers"};
            return answer(call, mAccounts.Players[mPlayer]);
        });
    }
    LoginResult Login(const std::string& login, bool create);
    ModifyUserVirtualCurrencyResult Change(Player& player, const std::string& currency, int amount);

    std::shared_ptr<Title> mTitle;
    Accounts mAccounts;
    std::string mSaved;                           // the accounts as they were last written to the disk
    std::map<std::string, std::string> mSessions; // ticket and player
    std::string mPlayer;                          // the player whose call is being answered
    std::map<std::string, std::function<std::string(const std::string& body)>> mCalls;
};

static const std::string cFile = "backend.json";

// A login is kept as a hash: passwords are among them.
static std::string Hash(const std::string& kind, const std::string& name, const std::string& password = "") {
    std::string text = kind + '\n' + name + '\n' + password, hash(EVP_MAX_MD_SIZE, '\0');
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), reinterpret_cast<unsigned char*>(hash.data()), &size, EVP_sha256(), nullptr);
    return ToBase64(hash.substr(0, size));
}

LocalServer::LocalServer() {
    mTitle = Assets::Current().Load<Title>(cFile, "the backend's stand-in");
    if (!mTitle)
        mTitle = std::make_shared<Title>();
    mSaved = DataFolder::Current().Read(cFile).value_or("{}");
    mAccounts = FromJson<Accounts>(mSaved).value_or(Accounts{});

    On<LoginWithAndroidDeviceID>(
        [this](const LoginWithAndroidDeviceID& call) { return Login(Hash("device", call.AndroidDeviceId), call.CreateAccount); });
    On<LoginWithCustomID>(
        [this](const LoginWithCustomID& call) { return Login(Hash("custom", call.CustomId), call.CreateAccount); });
    On<LoginWithEmailAddress>(
        [this](const LoginWithEmailAddress& call) { return Login(Hash("email", call.Email, call.Password), false); });
    On<AddUsernamePassword>([this](const AddUsernamePassword& call, Player&) {
        mAccounts.Logins[Hash("email", call.Email, call.Password)] = mPlayer;
        return Nothing();
    });
    On<LinkCustomID>([this](const LinkCustomID& call, Player&) {
        std::string& owner = mAccounts.Logins[Hash("custom", call.CustomId)];
        if (!owner.empty() && owner != mPlayer && !call.ForceLink)
            throw Error{1184, "LinkedIdentifierAlreadyClaimed", "The custom id belongs to another player"};
        owner = mPlayer;
        return Nothing();
    });
    On<UnlinkAndroidDeviceID>([this](const UnlinkAndroidDeviceID& call, Player&) {
        mAccounts.Logins.erase(Hash("device", call.AndroidDeviceId));
        return Nothing();
    });

    On<GetUserData>([](const GetUserData& call, Player& player) {
        GetUserData::Result result;
        for (const std::string& key : call.Keys)
            if (auto record = player.Data.find(key); record != player.Data.end())
                result.Data.insert(*record);
        return result;
    });
    On<UpdateUserData>([](const UpdateUserData& call, Player& player) {
        for (const auto& [key, value] : call.Data)
            player.Data[key].Value = value;
        return Nothing();
    });
    On<GetTitleData>([this](const GetTitleData&, Player&) {
        GetTitleData::Result result;
        for (const auto& [key, file] : mTitle->TitleData)
            result.Data[key] = Assets::Current().ReadFile(file, cFile).value_or("");
        return result;
    });

    On<GetUserInventory>([](const GetUserInventory&, Player& player) { return player.Goods; });
    On<GetStoreItems>([this](const GetStoreItems& call, Player&) { return GetStoreItems::Result{mTitle->Stores[call.StoreId]}; });
    On<GetCatalogItems>([this](const GetCatalogItems&, Player&) { return GetCatalogItems::Result{mTitle->Catalog}; });
    On<AddUserVirtualCurrency>(
        [this](const AddUserVirtualCurrency& call, Player& player) { return Change(player, call.VirtualCurrency, call.Amount); });
    On<SubtractUserVirtualCurrency>([this](const SubtractUserVirtualCurrency& call, Player& player) {
        return Change(player, call.VirtualCurrency, -call.Amount);
    });

    On<WritePlayerEvent>([](const WritePlayerEvent& call, Player&) {
        Services::Parameters parameters;
        for (const auto& [name, value] : call.Body)
            parameters.emplace_back(name, TextOf(&value, TypeOf<EventValue>()));
        Services::EventLog::Current().Add("PlayFab", call.EventName, parameters);
        return WritePlayerEvent::Result{NewGuid()};
    });
}

LoginResult LocalServer::Login(const std::string& login, bool create) {
    std::string& player = mAccounts.Logins[login];
    bool isNew = player.empty();
    if (isNew && !create) {
        mAccounts.Logins.erase(login);
        throw Error{1001, "AccountNotFound", "User not found"};
    }
    if (isNew) {
        player = NewGuid().substr(0, 8);
        mAccounts.Players[player].Goods.VirtualCurrency = mTitle->VirtualCurrency;
    }
    std::string ticket = NewGuid();
    mSessions[ticket] = player;
    return {player, ticket, isNew};
}

ModifyUserVirtualCurrencyResult LocalServer::Change(Player& player, const std::string& currency, int amount) {
    int& balance = player.Goods.VirtualCurrency[currency];
    if (balance + amount < 0)
        throw Error{1059, "InsufficientFunds", "Insufficient funds"};
    return {currency, balance += amount};
}

WebResponse LocalServer::Answer(const std::string& path, const WebRequest& request) {
    mPlayer.clear();
    for (const std::string& header : request.headers)
        if (const std::string name = "X-Authorization: "; header.starts_with(name))
            if (auto session = mSessions.find(header.substr(name.size())); session != mSessions.end())
                mPlayer = session->second;
    auto call = mCalls.find(path);
    if (call == mCalls.end())
        return {.code = 404, .error = "", .body = ""};
    try {
        std::string data = call->second(request.body.value_or(""));
        if (std::string accounts = ToJson(mAccounts); accounts != mSaved && DataFolder::Current().Write(cFile, accounts))
            mSaved = accounts;
        return {.code = 200, .error = "", .body = R"({"code":200,"status":"OK","data":)" + data + "}"};
    } catch (const Error& error) {
        return {.code = error.error == "NotAuthenticated" ? 401 : 400, .error = "", .body = ToJson(error)};
    }
}

static WebResponse AnswerLocally(const std::string& path, const WebRequest& request) {
    return World::Current().Part<LocalServer>().Answer(path, request);
}
LOCAL_HOST(backend, AnswerLocally)

} // namespace Playfab
