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
    std::optional<std::string> mark = mApart ? std::nullopt : FileHelper::LoadStringFile(MarkFile(), mPlaces.folder);
    mUnsent = mark.has_value();
    mSeen = mMarked = mark ? Decode(*mark) : mApart ? "" : Text();
    if (!mApart) // the file contains these changes already, if the app was killed before it could delete them
        FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
}

void RecordSync::SetUnsent(bool unsent) {
    bool wasUnsent = std::exchange(mUnsent, unsent);
    if (mPlaces.file.empty()) { // without such a file, the file of unsent changes is itself the mark
        if (!unsent)
            FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
    } else if (!unsent) {
        FileHelper::DeleteFile(MarkFile(), mPlaces.folder);
    } else if (std::string seen = mIsWritten ? mSeen : ""; !wasUnsent || mMarked != seen) { // never newer than the record's file
        mMarked = seen;
        FileHelper::SaveStringFile(Secure::Encrypt(seen, mPlaces.cipherKey()), MarkFile(), mPlaces.folder);
    }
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

bool RecordSync::WriteFile(const std::string& name) {
    mIsWritten = FileHelper::SaveStringFile(Secure::Encrypt(Text(), mPlaces.cipherKey()), name, mPlaces.folder);
    return mIsWritten;
}

void RecordSync::Fetch(Done done) {
    if (mBackendSeen && mPlaces.fileWins) {
        mChanged |= mUnsent;
        done(true);
    } else {
        mWaiting.push_back(std::move(done));
    }
    Work();
}

void RecordSync::Save() {
    SetUnsent(true);
    WriteFile(mApart ? mPlaces.unsentFile : mPlaces.file);
    mStored = mChanged = true;
    if (!mPlaces.fileWins) // another device may have changed the backend's copy
        mBackendSeen = false;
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
        mBackendSeen = false;
        bool fetched = text && TakeAnswer(*text);
        mBusy = false;
        for (const Done& done : std::exchange(mWaiting, {}))
            done(fetched);
        Work();
    });
    PlayfabService::Instance().FetchUserData(mPlaces.key, answered, [answered] { answered(std::nullopt); });
}

// False: the fetch has failed. An unreadable text may have been garbled on its way. When the same one comes again, no retry
// will help, and the player goes on with what the device has.
bool RecordSync::TakeAnswer(const std::string& backendText) {
    std::string json = Decode(backendText);
    if (!backendText.empty() && AsText(json).empty()) {
        LogWarning("The backend's {} can't be read, and is left as it is", mPlaces.key);
        return std::exchange(mUnreadable, backendText) == backendText;
    }
    mBackendSeen = true;
    Reconcile(json);
    return true;
}

void RecordSync::Reconcile(const std::string& backendJson) {
    if (!mStored)
        Read("");
    bool adds = mStored && mApart;
    std::string ours = mApart ? "" : Text();
    std::string theirs = AsText(backendJson);
    bool isForeign = theirs != mSeen && theirs != mSent && theirs != Text();
    bool unites = mApart || mPlaces.onlyGrows || (mUnsent && isForeign);
    if (!theirs.empty() && (unites || !mUnsent))
        Take(backendJson, unites, mSeen);
    mStored = !Text().empty();
    mChanged = Text() != theirs;
    SetUnsent(mChanged);
    if (!mPlaces.file.empty()) {
        mApart = false;
        if (Text() != ours && WriteFile(mPlaces.file))
            FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
    }
    mSeen = theirs; // the mark says so only after the file has it, or a kill in between would lose what is theirs
    if (adds)
        ChangesAdded();
}

void RecordSync::Send() {
    auto answered = Owned(mOwner, [this](bool saved) {
        if (saved) {
            mSeen = mSent;
        } else {
            LogWarning("Failed to save {} to server..", mPlaces.key);
            mMayArriveLate = true;
        }
        bool isDone = saved && !mChanged;
        SetUnsent(!isDone || mMayArriveLate);
        if (isDone)
            FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
        if (isDone && mPlaces.fileWins && !mIsWritten) {
            FileHelper::DeleteFile(mPlaces.file, mPlaces.folder); // an old file would win at the next start
            WriteFile(mPlaces.file);
        }
        mBusy = false;
        Work();
    });
    mSent = Text();
    PlayfabService::Instance().SaveUserData(
        mPlaces.key, Secure::Encrypt(mSent, mPlaces.cipherKey()), [answered] { answered(true); },
        [answered] { answered(false); });
}

} // namespace Quarrow::App
