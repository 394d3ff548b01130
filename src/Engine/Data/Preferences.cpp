/*
 * Keeps all preferences as one JSON object in memory and writes it back as a whole. The setters go
 * through Change, which only marks the object as changed and decides whether it can wait; the
 * drawing phase, the leaving phase, Flush and the destructor then call Save. A failed write leaves
 * the mark set, so the values are tried again.
 */
#include "Engine/Data/Preferences.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Assets/JsonText.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Data/DataFolder.h"

#include <nlohmann/json.hpp>

namespace Engine {

static const std::string cFile = "preferences.json";
static constexpr double cLongAgo = -1;

Preferences& Preferences::Current() { return World::Current().Part<Preferences>(); }

Preferences::Preferences() : mValues(std::make_unique<Json>(Json::object())) {
    Load();
    // A dragged slider changes its preference in each frame, so floats are written only once a second. Everything else is written
    // in the same frame, because it may say that a reward has been paid.
    World::Current().On(Phase::Drawing, [this] {
        // After a save at 5.0, a float changed at 5.2 waits until 6.0. An int changed at 5.2 sets
        // mLastSave to -1 and is written at the next drawing.
        if (mChanged && World::Current().UnscaledNow() >= mLastSave + 1)
            Save();
    });
    World::Current().On(Phase::Leaving, [this] { Flush(); });
}

Preferences::~Preferences() { Flush(); }

bool Preferences::Flush() {
    if (mChanged)
        Save();
    return !mChanged;
}

// Reads the file. Values that have been set already stay.
void Preferences::Load() {
    std::optional<std::string> text = DataFolder::Current().Read(cFile);
    Json values = text ? ParseJson(*text).value : Json::object();
    if (!values.is_object())
        return LogWarning("{} is damaged: the preferences start afresh", cFile);
    // What is in memory wins: a file with lang 6 and volume 1 and a volume of 2 in memory give
    // lang 6 and volume 2.
    values.update(*mValues);
    *mValues = std::move(values);
}

void Preferences::Save() {
    // DataFolder won't replace an unread file that has become readable. Loading it first clears
    // that mark and merges its values.
    if (DataFolder::Current().IsUnread(cFile))
        Load();
    // The time is taken even if the write fails, so a full disk is tried once a second and not in
    // each frame.
    mLastSave = World::Current().UnscaledNow();
    mChanged = !DataFolder::Current().Write(cFile, mValues->dump(4, ' ', false, Json::error_handler_t::replace));
}

bool Preferences::Has(const std::string& key) const { return mValues->contains(key); }

int Preferences::Int(const std::string& key, int fallback) const {
    auto value = mValues->find(key);
    return value != mValues->end() && value->is_number_integer() ? value->get<int>() : fallback;
}

float Preferences::Float(const std::string& key, float fallback) const {
    auto value = mValues->find(key);
    // A whole number stored as an int isn't a float here, so it gives the fallback.
    return value != mValues->end() && value->is_number_float() ? value->get<float>() : fallback;
}

std::string Preferences::Text(const std::string& key, const std::string& fallback) const {
    auto value = mValues->find(key);
    return value != mValues->end() && value->is_string() ? value->get<std::string>() : fallback;
}

void Preferences::Set(const std::string& key, int value) { Change(key, value); }
void Preferences::Set(const std::string& key, float value) { Change(key, value); }
void Preferences::Set(const std::string& key, const std::string& value) { Change(key, value); }

void Preferences::Change(const std::string& key, Json value) {
    // A new key starts as null, which differs from whatever the setters pass, so its first value
    // counts as a change.
    Json& present = (*mValues)[key];
    if (present == value)
        return;
    mChanged = true;
    if (!value.is_number_float())
        mLastSave = cLongAgo;
    present = std::move(value);
}

void Preferences::Delete(const std::string& key) {
    if (mValues->erase(key) == 0)
        return;
    mChanged = true;
    mLastSave = cLongAgo;
}

} // namespace Engine
