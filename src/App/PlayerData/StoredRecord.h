#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Data/Record.h"

#include <algorithm>

namespace Quarrow::App {

// Keeps a record's copy on the device and its copy on the backend in step, so that no failed request and no restart
// loses anything:
//
// - A change is on the device before anything is sent, and so is the mark that it is unsent.
// - Nothing is written to the backend before its copy has been seen. As another device may have changed it, each save asks for
//   it first, and unites the two if so.
// - A backend copy that can't be read hasn't been seen.
// - Changes made without either copy are kept apart, in a file of their own, and added to the backend's when it comes.
// - So are changes that were made on a copy which turns out to be older than the backend's.
// - One request is under way at a time, so an older text never overtakes a newer one.
class RecordSync {
public:
    struct Places {
        std::string key;         // its key on the backend
        std::string folder = {}; // the folder of its files
        std::string file = {};   // empty: the backend alone keeps the record
        std::string unsentFile;  // changes that are kept apart
        std::string (*cipherKey)();
        std::string (*decode)(const std::string& backendText) = nullptr; // where decrypting isn't all
        bool fileWins = false;                                           // a readable file makes the backend's copy needless
        bool onlyGrows = false; // nothing is ever taken away, so each fetch unites the copies
    };
    using Done = std::function<void(bool fetched)>;

    explicit RecordSync(Places places) : mPlaces(std::move(places)) {}
    RecordSync(const RecordSync&) = delete;
    virtual ~RecordSync() = default;

    void Open(Component* owner); // reads the device's copy. Call this before all else
    void Fetch(Done done);       // fetches the backend's copy, and reconciles the two
    void Save();
    bool IsBusy() const { return mBusy; }

protected:
    virtual void ChangesAdded() {} // called when changes were added to the backend's copy

private:
    virtual bool Read(const std::string& json) = 0;                       // false: that is no record
    virtual std::string Text() const = 0;                                 // empty without a record
    virtual std::string AsText(const std::string& backendJson) const = 0; // as Text writes it. Empty if that is no record
    // Without uniting, one of the two records stands. "seen" is what both were made from.
    virtual void Take(const std::string& backendJson, bool unite, const std::string& seen) = 0;

    bool ReadFile(const std::string& name);
    bool WriteFile(const std::string& name);
    // It is there while that file holds what is unsent, and keeps mSeen.
    std::string MarkFile() const { return mPlaces.file + ".changed"; }
    void SetUnsent(bool unsent);
    std::string Decode(const std::string& backendText) const;
    bool TakeAnswer(const std::string& backendText);
    void Reconcile(const std::string& backendJson);
    void Work();
    void Ask();
    void Send();

    Places mPlaces;
    Ref<Component> mOwner;
    bool mStored = false;      // false: the record in memory was never read or saved, only created by Edit
    bool mApart = true;        // the record in memory holds only changes, made without any copy of the whole
    bool mBackendSeen = false; // whether the backend's copy is known, so that it may be overwritten
    bool mChanged = false;     // whether it has changed since the last request
    bool mUnsent = false;      // changed since the backend's last confirmation
    bool mBusy = false;
    bool mIsWritten = true;      // false: the device's copy is older than the record in memory
    bool mMayArriveLate = false; // a write that seemed to fail, so the next start sends the record once more
    std::string mSeen;           // the backend's copy as this device knows it, as Text writes it
    std::string mSent;           // the last text that was sent to the backend, confirmed or not
    std::string mMarked;         // what the file of the mark holds
    std::string mUnreadable;     // the backend's last text that couldn't be read
    std::vector<Done> mWaiting;  // callbacks that wait for a fetch
};

// Such a record of type T. A subclass has its rules; without any, what was changed last stands.
template <class T, TypeNames Names = TypeNames::Embedded> class StoredRecord : public RecordSync {
public:
    using RecordSync::RecordSync;

    std::optional<T> value; // none while there is no copy anywhere
    T& Edit() { return value ? *value : value.emplace(); }

private:
    virtual bool BackendWins(const T& /*ours*/, const T& /*backend*/) const { return false; }
    // Begin it with all fields, const auto& [a, b] = changes: then a field that is added later can't be forgotten here.
    virtual void Add(T& backend, const T& changes, const T& /*seen*/) const { backend = changes; }

    bool Read(const std::string& json) final { return (value = FromJson<T>(json)).has_value(); }
    static std::string Written(const std::optional<T>& record) { return record ? ToJson(*record, Names) : ""; }
    std::string Text() const final { return Written(value); }
    std::string AsText(const std::string& backendJson) const final { return Written(FromJson<T>(backendJson)); }
    void Take(const std::string& backendJson, bool unite, const std::string& seen) final {
        T backend = FromJson<T>(backendJson).value();
        if (value && unite)
            Add(backend, *value, FromJson<T>(seen).value_or(T{}));
        if (!value || unite || BackendWins(*value, backend))
            value = std::move(backend);
    }
};

// Puts an item at a list's end unless it is there. True when it was new.
template <class T> bool AddOnce(std::vector<T>& list, const T& item) {
    if (std::ranges::find(list, item) != list.end())
        return false;
    list.push_back(item);
    return true;
}

} // namespace Quarrow::App
