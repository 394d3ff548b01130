/*
 * Describes the backend's calls as plain records, which the client turns into JSON and back. The
 * name of a call's type is also the last part of its web address, and its Result tells how to read
 * the data of the answer. Renaming a type or a field therefore changes what goes over the wire.
 */
#pragma once
#include "Engine/Core/Objects/Field.h"

#include <map>
#include <string>
#include <variant>
#include <vector>

namespace Playfab {
using EventValue = std::variant<int, bool, std::string>;
}
// A specialization has to be declared before the first use that would instantiate it, so this
// stands ahead of the record that holds such values.
template <> struct Engine::Codec<Playfab::EventValue> {
    static void Read(Playfab::EventValue& value, const Json& json, Reader& reader);
    static void Write(const Playfab::EventValue& value, Json& json);
};

// The calls of the backend's public web interface that the app uses, each with its Result. Names and fields are the
// interface's own, as far as they are used.
namespace Playfab {

// Even here the answer must carry a data object. Without one the client takes the call as failed.
struct Nothing {};

// ---- Signing in ----

struct LoginResult {
    std::string FIELD(PlayFabId);
    // The client takes a Result with a field of this name for a sign-in and opens a session with
    // it, so no other Result may have one.
    std::string FIELD(SessionTicket);
    bool FIELD(NewlyCreated);
};
struct LoginWithAndroidDeviceID {
    // Send finds this field by its name and overwrites what the caller put in.
    std::string FIELD(TitleId); // filled in by the client, here and below
    std::string FIELD(AndroidDeviceId);
    std::string FIELD(AndroidDevice); // the model
    std::string FIELD(OS);
    bool FIELD(CreateAccount);
    using Result = LoginResult;
};
struct LoginWithCustomID {
    std::string FIELD(TitleId);
    std::string FIELD(CustomId);
    bool FIELD(CreateAccount);
    using Result = LoginResult;
};
struct LoginWithEmailAddress {
    std::string FIELD(TitleId);
    std::string FIELD(Email);
    std::string FIELD(Password);
    using Result = LoginResult;
};
struct AddUsernamePassword {
    std::string FIELD(Username);
    std::string FIELD(Email);
    std::string FIELD(Password);
    using Result = Nothing;
};
struct LinkCustomID {
    std::string FIELD(CustomId);
    // When it is left false, the local server refuses an id that belongs to another player, with
    // LinkedIdentifierAlreadyClaimed.
    bool FIELD(ForceLink);
    using Result = Nothing;
};
struct UnlinkAndroidDeviceID {
    std::string FIELD(AndroidDeviceId);
    using Result = Nothing;
};

// ---- Data ----

struct UserDataRecord {
    std::string FIELD(Value);
};
struct GetUserData {
    std::vector<std::string> FIELD(Keys);
    struct Result {
        std::map<std::string, UserDataRecord> FIELD(Data); // lacks keys that were never written. A new player may get none at all
    };
};
struct UpdateUserData {
    // Keys that aren't named here keep their values on the local server.
    std::map<std::string, std::string> FIELD(Data);
    using Result = Nothing;
};
struct GetTitleData {
    struct Result {
        std::map<std::string, std::string> FIELD(Data);
    };
};

// ---- Goods ----

struct ItemInstance {
    std::string FIELD(ItemId);
    std::string FIELD(ItemInstanceId);
};
struct VirtualCurrencyRechargeTime {
    int FIELD(SecondsToRecharge);
    std::string FIELD(RechargeTime); // ISO 8601
    int FIELD(RechargeMax);
};
struct GetUserInventory {
    struct Result {
        std::vector<ItemInstance> FIELD(Inventory);
        std::map<std::string, int> FIELD(VirtualCurrency); // balances by code, "ST"
        std::map<std::string, VirtualCurrencyRechargeTime> FIELD(VirtualCurrencyRechargeTimes);
    };
};
struct StoreItem {
    std::string FIELD(ItemId);
    int FIELD(DisplayPosition);
};
struct GetStoreItems {
    std::string FIELD(StoreId);
    struct Result {
        std::vector<StoreItem> FIELD(Store);
    };
};
struct CatalogItemBundle {
    std::map<std::string, int64_t> FIELD(BundledVirtualCurrencies);
};
struct CatalogItem {
    std::string FIELD(ItemId);
    std::string FIELD(ItemClass);
    std::string FIELD(ItemImageUrl);
    std::map<std::string, int64_t> FIELD(VirtualCurrencyPrices);
    CatalogItemBundle FIELD(Bundle);
};
struct GetCatalogItems {
    struct Result {
        std::vector<CatalogItem> FIELD(Catalog);
    };
};

struct ModifyUserVirtualCurrencyResult {
    std::string FIELD(VirtualCurrency);
    // The balance after the change: 5 and an added Amount of 2 give 7.
    int FIELD(Balance);
};
struct AddUserVirtualCurrency {
    std::string FIELD(VirtualCurrency);
    int FIELD(Amount);
    std::map<std::string, std::string> FIELD(CustomTags);
    using Result = ModifyUserVirtualCurrencyResult;
};
struct SubtractUserVirtualCurrency {
    std::string FIELD(VirtualCurrency);
    // A positive number that is taken off. With a balance of 7, an Amount of 8 is refused as
    // InsufficientFunds and the 7 stay.
    int FIELD(Amount);
    std::map<std::string, std::string> FIELD(CustomTags);
    using Result = ModifyUserVirtualCurrencyResult;
};

// ---- Events ----

struct WritePlayerEvent {
    std::string FIELD(EventName);
    // A text literal becomes a string here and not a bool, by the C++20 rules for variants.
    std::map<std::string, EventValue> FIELD(Body);
    struct Result {
        std::string FIELD(EventId);
    };
};

} // namespace Playfab
