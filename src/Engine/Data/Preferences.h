#pragma once
#include "Engine/Core/Objects/Field.h"

#include <memory>
#include <string>

namespace Engine {

// Small values that outlive the app, by key: choices, counters, "has been shown". They are written at the end of the frame
// that changed them; changes of floats alone at most once a second.
class Preferences {
public:
    static Preferences& Current();
    Preferences();
    ~Preferences();

    bool Has(const std::string& key) const;
    // A value of another kind reads as the fallback.
    int Int(const std::string& key, int fallback = 0) const;
    float Float(const std::string& key, float fallback = 0) const;
    std::string Text(const std::string& key, const std::string& fallback = "") const;

    void Set(const std::string& key, int value);
    void Set(const std::string& key, float value);
    void Set(const std::string& key, const std::string& value);
    void Set(const std::string& key, const char* value) { Set(key, std::string(value)); }
    void Delete(const std::string& key);
    bool Flush(); // writes them now, for what has to stay in step with another file; false when that fails

private:
    void Change(const std::string& key, Json value);
    void Load();
    void Save();

    std::unique_ptr<Json> mValues;
    bool mChanged = false;
    double mLastSave = -1;
};

} // namespace Engine
