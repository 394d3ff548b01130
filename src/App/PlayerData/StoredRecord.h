#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Data/Record.h"

#include <algorithm>

namespace Quarrow::App {

// Keeps a record's copy on the device and its copy on the backend in step, so that no failed request and no restart loses
// anything. It works as version control does:
//
// - "Ours" is the record in memory. Each save writes it to the device before anything is sent.
// - "Theirs" is the backend's copy. Another device may have changed it, so it is fetched before it is overwritten, except with
//   fileWins.
// - "Base" is the copy of theirs that ours was made from. While ours differs from it, something is unsent, and base has a file
//   too. There is no base while neither copy could be read. Ours then holds only the changes made meanwhile, and is kept apart,
//   in a file of its own.
//
// When theirs has come, the two are merged. The result becomes ours, and is sent if it differs from theirs:
//
//                         theirs is missing, base, or sent by us    theirs is any other, such as another device's
//     ours is base        ours                                      the newer one (BackendWins), or both united (onlyGrows)
//     ours has changed    ours                                      theirs with our changes (Add)
//     there is no base    ours                                      theirs with our changes (Add)
//
// Once a write has seemed to fail, ours counts as changed until the next start has merged it: that write may still arrive,
// replace a newer one, and be what another device goes on with.
//
// One request is under way at a time, so an older text never overtakes a newer one. A copy of theirs that can't be read is left
// as it is.
class RecordSync {
public:
    struct Places {
        std::string key;         // its key on the backend
        std::string folder = {}; // the folder of its files
        std::string file = {};   // empty: the backend alone keeps the record
        std::string unsentFile;  // changes that are kept apart
        std::string (*cipherKey)();
        std::string (*decode)(const std::string& backendText) = nullptr; // where decrypting isn't all
        bool fileWins = false;                                           // if its file can be read, theirs isn't fetched
        bool onlyGrows = false; // nothing is ever taken away, so two copies that differ are always united
    };
    using Done = std::function<void(bool fetched)>;

    explicit RecordSync(Places places) : mPlaces(std::move(places)) {}
    RecordSync(const RecordSync&) = delete;
    virtual ~RecordSync() = default;

    void Open(Component* owner); // reads the device's copy. Call this before all else
    void Fetch(Done done);       // fetches the backend's copy, and merges the two
    bool IsBusy() const { return mBusy; }
    bool IsUnsent() const { return Text() != mBase.value_or(""); } // the backend lacks something

protected:
    void Save();
    virtual void ChangesAdded() {} // called when changes that were kept apart were added to the backend's copy

private:
    virtual bool Read(const std::string& json) = 0;                       // false: that is no record
    virtual std::string Text() const = 0;                                 // empty without a record
    virtual std::string AsText(const std::string& backendJson) const = 0; // as Text writes it. Empty if that is no record
    // Without uniting, one of the two records stands.
    virtual void Take(const std::string& backendJson, bool unite, const std::string& base) = 0;

    std::string BaseFile() const { return mPlaces.file.empty() ? "" : mPlaces.file + ".changed"; }
    bool ReadFile(const std::string& name);
    bool WriteFile(const std::string& name, const std::string& text);
    void ReadBase(const std::string& file);
    void WriteBase();
    void Write();
    void BaseChanged();
    void Sync();
    void Ask();
    bool Merge(const std::string& backendText); // false: it can't be read
    void Send();

    Places mPlaces;
    Ref<Component> mOwner;
    std::optional<std::string> mBase;     // as Text writes it. None: ours holds only changes
    std::vector<std::string> mUnanswered; // sent in this run of the app or the last. They may have arrived, or still come
    std::string mUnreadable;              // the backend's last text that couldn't be read
    bool mBusy = false;
    bool mIsWritten = true;     // false: the disk is full, and the device's copy older than ours
    bool mHasFailed = false;    // a write has seemed to, in this run
    std::vector<Done> mWaiting; // callbacks that wait for a fetch
};

// Such a record of type T. A subclass has the rules for merging two copies.
template <class T, TypeNames Names = TypeNames::Embedded> class StoredRecord : public RecordSync {
public:
    using RecordSync::RecordSync;

    // None while there is no copy anywhere. Save after each change: the next fetch takes any difference from base for one.
    std::optional<T> value;
    T& Edit() { return value ? *value : mDraft; }
    void Save() {
        if (!value)
            value = std::exchange(mDraft, T{});
        RecordSync::Save();
    }

private:
    // Whether the copy of the backend is the newer one, if ours has no unsent changes.
    virtual bool BackendWins(const T& /*ours*/, const T& /*backend*/) const { return true; }
    // Begin it with all fields, const auto& [a, b] = changes: then a field that is added later can't be forgotten here.
    virtual void Add(T& backend, const T& changes, const T& base) const = 0;

    bool Read(const std::string& json) final { return (value = FromJson<T>(json)).has_value(); }
    static std::string Written(const std::optional<T>& record) { return record ? ToJson(*record, Names) : ""; }
    std::string Text() const final { return Written(value); }
    std::string AsText(const std::string& backendJson) const final { return Written(FromJson<T>(backendJson)); }
    void Take(const std::string& backendJson, bool unite, const std::string& base) final {
        T backend = FromJson<T>(backendJson).value();
        if (value && unite)
            Add(backend, *value, FromJson<T>(base).value_or(T{}));
        if (!value || unite || BackendWins(*value, backend))
            value = std::move(backend);
    }

    T mDraft; // a new record until it is saved
};

// Puts an item at a list's end unless it is there. True when it was new.
template <class T> bool AddOnce(std::vector<T>& list, const T& item) {
    if (std::ranges::find(list, item) != list.end())
        return false;
    list.push_back(item);
    return true;
}

} // namespace Quarrow::App
