#pragma once
#include "Engine/Core/Objects/Field.h"

#include <memory>
#include <string>

namespace Engine {

// Stores small values by a key, such as the player's choices and whether something has been shown. They are written to disk at
// the end of the frame in which they were changed. If only floats have changed, they are written at most once a second.
class Preferences {
public:
    static Preferences& Current();
    Preferences();
    ~Preferences();

    bool Has(const std::string& key) const;
    // If the value has another type, these return the fallback.
    int Int(const std::string& key, int fallback = 0) const;
    float Float(const std::string& key, float fallback = 0) const;
    std::string Text(const std::string& key, const std::string& fallback = "") const;

    void Set(const std::string& key, int value);
    void Set(const std::string& key, float value);
    void Set(const std::string& key, const std::string& value);
    void Set(const std::string& key, const char* value) { Set(key, std::string(value)); }
    void Delete(const std::string& key);
    bool Flush(); // writes them at once, if they have to agree with another file. False if that fails

private:
    void Change(const std::string& key, Json value);
    void Load();
    void Save();

    std::unique_ptr<Json> mValues;
    bool mChanged = false;
    double mLastSave = -1;
};

} // namespace Engine
