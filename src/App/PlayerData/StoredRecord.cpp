#include "App/PlayerData/StoredRecord.h"

#include "App/Backend/PlayfabService.h"
#include "App/Base/Owned.h"
#include "App/Storage/FileHelper.h"
#include "App/Storage/Secure.h"

#include <sstream>

namespace Quarrow::App {

// ---- The device's copy ----

void RecordSync::Open(Component* owner) {
    mOwner = owner;
    if (!ReadFile(mPlaces.file)) {
        ReadFile(mPlaces.unsentFile);
        return;
    }
    FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder); // the app was killed before it could: the file has these changes
    std::optional<std::string> base = FileHelper::LoadStringFile(BaseFile(), mPlaces.folder);
    if (!base)
        mBase = Text(); // all was sent
    else if (mPlaces.fileWins)
        mBase = ""; // so ours is sent once more, even if it is what theirs was
    else
        ReadBase(Secure::Decrypt(*base, mPlaces.cipherKey()));
}

bool RecordSync::ReadFile(const std::string& name) {
    std::optional<std::string> text = FileHelper::LoadStringFile(name, mPlaces.folder);
    bool isRead = text && Read(Secure::Decrypt(*text, mPlaces.cipherKey()));
    if (text && !isRead)
        LogWarning("The device's {} can't be read", mPlaces.key);
    return isRead;
}

bool RecordSync::WriteFile(const std::string& name, const std::string& text) {
    return FileHelper::SaveStringFile(Secure::Encrypt(text, mPlaces.cipherKey()), name, mPlaces.folder);
}

// Base is the file's first line. Below it are the texts that the backend may have instead.
void RecordSync::ReadBase(const std::string& file) {
    std::istringstream lines(file);
    std::getline(lines, mBase.emplace());
    for (std::string text; std::getline(lines, text);)
        mUnanswered.push_back(text);

    // If the player has put back an old file of ours, or the disk was full, one of them is newer.
    std::string ours = Text();
    auto takeIfNewer = [this](const std::string& text) {
        if (!AsText(text).empty())
            Take(text, mPlaces.onlyGrows, "");
    };
    takeIfNewer(*mBase);
    std::ranges::for_each(mUnanswered, takeIfNewer);
    if (Text() != ours)
        Write();
}

void RecordSync::WriteBase() {
    std::string file = mIsWritten ? *mBase : "";
    for (const std::string& text : mUnanswered)
        file += '\n' + text;
    WriteFile(BaseFile(), file);
}

// The file of base comes first. So if the app is killed in between, that file may hold an older copy than the one that the record
// was made from, but never a newer one: what only base has would count as taken away here.
void RecordSync::Write() {
    bool isWhole = mBase && !mPlaces.file.empty();
    if (isWhole)
        WriteBase();
    mIsWritten = WriteFile(isWhole ? mPlaces.file : mPlaces.unsentFile, Text());
}

void RecordSync::BaseChanged() {
    if (IsUnsent() || !mUnanswered.empty()) // the next start has to know of either
        WriteBase();
    else
        FileHelper::DeleteFile(BaseFile(), mPlaces.folder);
    if (!IsUnsent())
        FileHelper::DeleteFile(mPlaces.unsentFile, mPlaces.folder);
}

// ---- The backend's copy ----

void RecordSync::Fetch(Done done) {
    if (mBase && mPlaces.fileWins)
        done(true);
    else
        mWaiting.push_back(std::move(done));
    Sync();
}

void RecordSync::Save() {
    Write();
    Sync();
}

void RecordSync::Sync() {
    bool isNeeded = !mWaiting.empty() || IsUnsent() || !mUnanswered.empty();
    if (mBusy || !isNeeded)
        return; // a request that is under way goes on with this when it has ended
    if (mBase && mPlaces.fileWins)
        Send();
    else
        Ask();
}

void RecordSync::Ask() {
    mBusy = true;
    auto answered = Owned(mOwner, [this, asked = Text()](std::optional<std::string> text) {
        mBusy = false;
        bool isSeen = text && Merge(*text);
        // What can't be read may have been garbled on its way. When the same comes again, no retry will help, and the player goes
        // on with what the device has.
        bool fetched = isSeen || (text && std::exchange(mUnreadable, *text) == *text);
        for (const Done& done : std::exchange(mWaiting, {}))
            done(fetched);
        if (isSeen && IsUnsent() && !mBusy)
            Send();
        else if (!isSeen && Text() != asked) // what was saved in the meantime gets a try of its own
            Sync();
    });
    PlayfabService::Instance().FetchUserData(mPlaces.key, answered, [answered] { answered(std::nullopt); });
}

bool RecordSync::Merge(const std::string& backendText) {
    std::string json = backendText.empty() ? ""
                       : mPlaces.decode    ? mPlaces.decode(backendText)
                                           : Secure::Decrypt(backendText, mPlaces.cipherKey());
    std::string ours = Text(), theirs = AsText(json);
    if (theirs.empty() && !backendText.empty()) {
        LogWarning("The backend's {} can't be read, and is left as it is", mPlaces.key);
        return false;
    }
    bool isApart = !mBase;
    bool isForeign =
        !theirs.empty() && theirs != mBase && !std::ranges::count(mUnanswered, theirs) && (isApart || theirs != ours);
    if (isForeign)
        Take(json, isApart || IsUnsent() || !mUnanswered.empty() || mPlaces.onlyGrows, mBase.value_or(""));
    if (isApart)
        mBase = "";
    if (!mPlaces.file.empty() && Text() != (isApart ? "" : ours))
        Write(); // before base changes, as only the new record was made from theirs
    mBase = theirs;
    if (!mHasFailed)
        mUnanswered.clear(); // those of the last run are dealt with now
    BaseChanged();
    if (isApart && !ours.empty())
        ChangesAdded();
    return true;
}

void RecordSync::Send() {
    mBusy = true;
    std::string text = Text();
    mUnanswered.push_back(text);
    WriteBase();
    auto answered = Owned(mOwner, [this, text](bool saved) {
        mBusy = false;
        if (saved) {
            mBase = text;
            mUnanswered.pop_back();
            BaseChanged();
        } else {
            LogWarning("Failed to save {} to server..", mPlaces.key);
            mHasFailed = true;
        }
        if (saved && !IsUnsent() && mPlaces.fileWins && !mIsWritten) {
            FileHelper::DeleteFile(mPlaces.file, mPlaces.folder); // an old file would win at the next start
            mIsWritten = WriteFile(mPlaces.file, Text());
        }
        if (Text() != text || !mWaiting.empty())
            Sync();
    });
    PlayfabService::Instance().SaveUserData(
        mPlaces.key, Secure::Encrypt(text, mPlaces.cipherKey()), [answered] { answered(true); }, [answered] { answered(false); });
}

} // namespace Quarrow::App
