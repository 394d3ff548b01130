#pragma once
#include "App/PlayerData/StoredRecord.h"

namespace Quarrow::App {

struct UserWallet {
    int FIELD(stars);
    int FIELD(keys);

    void Add(const UserWallet& other); // a balance stops at the end of its range
};

// The wallet in "eco.dat" and under "WLT". The file wins. Without either copy it holds what was earned and spent since.
class WalletRecord : public StoredRecord<UserWallet, TypeNames::None>, public Referable {
public:
    static Ref<WalletRecord>& Current() { return World::Current().Part<Ref<WalletRecord>>(); } // the EconomyManager's
    WalletRecord();
    void Change(const UserWallet& difference);
    void Spend(int stars); // the caller has looked at the balance
    static std::string GetEncryptKey();

private:
    void Add(UserWallet& backend, const UserWallet& changes, const UserWallet&) const override { backend.Add(changes); }
    void ChangesAdded() override;
};

} // namespace Quarrow::App
