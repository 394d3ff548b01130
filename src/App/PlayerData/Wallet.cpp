/*
 * Keeps the balances. Change edits the record, saves it and only then posts the update, so that
 * observers find the new balance; Spend goes the same way.
 */
#include "App/PlayerData/Wallet.h"

#include "App/Base/GameMessageKeys.h"
#include "Engine/Data/Settings.h"

#include <climits>

namespace Quarrow::App {

void UserWallet::Add(const UserWallet& other) {
    // Summed in 64 bits, since an int sum could overflow before it is clamped.
    auto sum = [](int64_t a, int64_t b) { return static_cast<int>(std::clamp<int64_t>(a + b, INT_MIN, INT_MAX)); };
    // Names each field, so a new one won't compile until it is dealt with here.
    auto [otherStars, otherKeys] = other;
    stars = sum(stars, otherStars);
    keys = sum(keys, otherKeys);
}

WalletRecord::WalletRecord()
    : StoredRecord({.key = "WLT", .file = "eco.dat", .unsentFile = "eco.unsent", .cipherKey = GetEncryptKey, .fileWins = true}) {}

std::string WalletRecord::GetEncryptKey() { return Settings::Current().Text("wallet_key"); }

void WalletRecord::Change(const UserWallet& difference) {
    Edit().Add(difference);
    LogInfo("Stars {:+}, now {}", difference.stars, Edit().stars);
    Save();
    Post(key_backend_vc_update);
}

void WalletRecord::Spend(int stars) {
    Change({.stars = -stars});
    // Follows the update that Change has already posted.
    Post(key_backend_vc_consumed);
}

void WalletRecord::ChangesAdded() { Post(key_backend_vc_update); }

} // namespace Quarrow::App
