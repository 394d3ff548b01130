#include "App/PlayerData/StoredRecord.h"

#include "App/Backend/PlayfabService.h"
#include "App/Base/Owned.h"
#include "App/Storage/FileHelper.h"
#include "App/Storage/Secure.h"

namespace Quarrow::App {

void RecordSync::Open(Component* owner) {
    mOwner = owner;
    mApart = !ReadFile(mPlaces.file);
    mBackendSeen = !mApart && mPlaces.fileWins;
    mStored = !mApart || ReadFile(mPlaces.unsentFile);
    if (!mApart) // the app may have been killed right after these changes went into the file
        FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
}

std::string RecordSync::Decode(const std::string& backendText) const {
    if (backendText.empty())
        return "";
    return mPlaces.decode ? mPlaces.decode(backendText) : Secure::Decrypt(backendText, mPlaces.cipherKey());
}

bool RecordSync::ReadFile(const std::string& name) {
    std::optional<std::string> text = FileHelper::LoadStringFile(name, mPlaces.folder);
    return text && Read(Secure::Decrypt(*text, mPlaces.cipherKey()));
}

bool RecordSync::WriteFile(const std::string& name) const {
    return FileHelper::SaveStringFile(Secure::Encrypt(Text(), mPlaces.cipherKey()), name, mPlaces.folder);
}

void RecordSync::Fetch(Done done) {
    if (mBackendSeen && mPlaces.fileWins)
        return done(true);
    mWaiting.push_back(std::move(done));
    Work();
}

void RecordSync::Save() {
    WriteFile(mApart ? mPlaces.unsentFile : mPlaces.file);
    mStored = mChanged = mUnsent = true;
    Work();
}

void RecordSync::Work() {
    if (mBusy || (mWaiting.empty() && !mChanged))
        return;
    mBusy = true;
    mChanged = false; // after a fetch, reconciling tells whether there is something to send
    if (mBackendSeen && mWaiting.empty())
        Send();
    else
        Ask();
}

void RecordSync::Ask() {
    auto answered = Owned(mOwner, [this](std::optional<std::string> text) {
        mBackendSeen = text.has_value();
        if (text)
            Reconcile(*text);
        mBusy = false;
        for (const Done& done : std::exchange(mWaiting, {}))
            done(text.has_value());
        Work();
    });
    PlayfabService::Instance().FetchUserData(mPlaces.key, answered, [answered] { answered(std::nullopt); });
}

void RecordSync::Reconcile(const std::string& backendText) {
    if (!mStored)
        Read("");
    bool adds = mStored && mApart;
    std::string ours = mApart ? "" : Text();
    std::string theirs = Combine(Decode(backendText), mApart, mUnsent);
    mStored = !Text().empty();
    mChanged = mUnsent = Text() != theirs;
    if (mPlaces.file.empty()) {
        if (!mChanged) // they did arrive, though their answer didn't
            FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
    } else {
        mApart = false;
        if (Text() != ours && WriteFile(mPlaces.file))
            FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
    }
    if (adds)
        ChangesAdded();
}

void RecordSync::Send() {
    auto answered = Owned(mOwner, [this](bool saved) {
        mUnsent = mChanged || !saved;
        if (!saved)
            LogWarning("Failed to save {} to server..", mPlaces.key);
        if (!mUnsent)
            FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
        mBusy = false;
        Work();
    });
    PlayfabService::Instance().SaveUserData(
        mPlaces.key, Secure::Encrypt(Text(), mPlaces.cipherKey()), [answered] { answered(true); },
        [answered] { answered(false); });
}

} // namespace Quarrow::App
