#pragma once
#include "App/Base/Namespaces.h"
#include "Engine/Core/Assets/TextFile.h"
#include "Flow/Localizable.h"

namespace Storyflow {

// Translates the texts of a chapter's story from its table: "Key,Description,Standard" and a column for each language code.
class AddressedLocalization : public Component {
public:
    std::string FIELD(localeDataFileRef); // the table's address; without one the texts stay as they are written

    std::shared_ptr<TextFile> LocalizationFile;
    std::string NotificationText; // what the last export or import did

    void Init();
    void LoadLocalizationFileIfNull();
    const std::string& ActiveLanguage() const { return mActiveLanguage; }
    // A code that the table lacks gives the standard texts; those reach the scene's objects only when it is forced.
    void SetActiveLanguage(const std::string& languageCode, bool forceUpdateSceneText);
    static std::optional<std::string> GetLocalizedString(const std::string& stringId);
    bool SubstituteStrings(std::string& text); // "{$key}"

    bool PopulateTextProperty(const std::string& stringId, const std::string& text); // false when no object has the id
    void CacheLocalizeableObjects();
    void ClearLocalizeableCache() { mLocalizables.clear(); }

    // ---- For translators ----
    std::string GetCSVData();                      // the table, brought up to date with the scene
    std::string GetStandardText();                 // "#id", the text and an empty line for each
    void SetStandardText(const std::string& text); // reads a text in that format

private:
    struct TextItem {
        std::string id, description, standardText;
        std::map<std::string, std::string> localizedStrings = {}; // by language code
    };

    void Enabled() override;
    void Started() override { Init(); }
    void Disabled() override;
    void LevelWasLoaded(std::string);
    Routine LoadTable();
    Ref<Flow::Localizable> ObjectOf(const std::string& stringId);
    void Translate(const std::string& stringId, const std::string& text);
    void UndoTranslations();

    std::vector<TextItem> FindTextItems() const;
    std::vector<std::string> AddCSVDataItems(std::vector<TextItem>& items, const std::string& csv); // gives its codes

    std::string mActiveLanguage;
    std::map<std::string, Ref<Flow::Localizable>> mLocalizables;
    std::map<std::string, std::string> mAsWritten; // the original texts of the objects that hold a translation now
    bool mIsInitialized = false;
};

} // namespace Storyflow
