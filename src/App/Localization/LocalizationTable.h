#pragma once
#include "App/Base/Singleton.h"
#include "App/Localization/LocalizationSettings.h"
#include "Engine/Core/Assets/TextFile.h"

#include <unordered_map>

namespace Quarrow::App {

// The language that was set last, by the app or by a story. A part of the world.
struct RecentLanguage {
    std::string code;
};

// The app's texts by id, in the active language. Every switch is kept in the preference "lang" and posts key_LanguageSet.
class LocalizationTable : public AppSingleton<LocalizationTable> {
public:
    SystemLanguage ActiveLanguage = SystemLanguage::English;
    std::string ActivelanguageCode;
    int mSelectedLanguageIndex = 0;
    bool Initialized = false;
    std::function<void(int id, const std::string& defaultText)> tap; // hears each text that is asked for: for tests

    // The table may be split into files, each with a header of its own: id, fallback text, then the languages' codes.
    void Initialize(const std::vector<Ref<TextFile>>& table);
    std::string GetLocalizedString(int id, const std::string& defaultText) const;
    std::vector<std::string> GetInAllLanguages(int id) const; // slow: it reads the whole table

    void SetActiveLanguage(SystemLanguage language);
    void SetActiveLanguage(const std::string& code);
    void SetActiveLanguageIndex(int index);
    int GetActiveLanguageIndex() const { return mSelectedLanguageIndex; }
    const LocalizationSettings& pLocaleSettings();

private:
    void InstanceCreated() override;
    void DuplicateCreated() override { LogError("Multiple instances of localization manager.."); }
    void Activate(SystemLanguage language, const std::string& code, int index);
    void LoadColumn(const TextFile& file);

    std::shared_ptr<LocalizationSettings> mLocaleSettings;
    std::vector<std::shared_ptr<const TextFile>> mLocalizationFiles;
    std::unordered_map<int, std::string> mLocalizedStrings;
};

} // namespace Quarrow::App
