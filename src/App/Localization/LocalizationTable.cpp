/*
 * Holds the texts of the active language by id and switches between languages. Initialize keeps
 * the table files and picks the first language; each later switch ends in Activate, which reads
 * the files again for the new column and then tells the listeners. A lookup tries the loaded texts
 * first, then the translations that the default text carries, then the default text itself. The
 * chosen index is kept in the preferences, so it holds for the next start.
 */
#include "App/Localization/LocalizationTable.h"

#include "App/Base/GameMessageKeys.h"
#include "App/Localization/LocaleString.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Text/Fonts.h"
#include "Flow/Csv.h"
#include "Flow/Flowchart.h"

#include <algorithm>
#include <charconv>
#include <span>

namespace Quarrow::App {

COMPONENT(LocalizationTable, SetActiveLanguageIndex)

static const char* const cLanguagePreference = "lang";
static constexpr int cLastOfFirstStart = 6; // the languages behind it have to be chosen
// Column 0 holds the ids, so this is the first column with texts.
static constexpr size_t cFallbackColumn = 1;

// A board's texts carry their translations with them. This picks the right one in what its story says.
void LocalizationTable::InstanceCreated() {
    // The language code is read at each call, so the handler stays right after a switch. A text
    // without marks is left as it is and reported as not handled.
    Flow::Substitutions::Current().handlers.emplace_back(this, [this](std::string& text) {
        std::optional<std::string> carried = CarriedText(text, ActivelanguageCode);
        text = carried.value_or(text);
        return carried.has_value();
    });
}

// The files must be in place before the language is set, because that loads their texts.
// Initialized comes last: LoadingScreen waits for it before it shows a tip, and lookups don't warn
// about unknown ids until then.
void LocalizationTable::Initialize(const std::vector<Ref<TextFile>>& table) {
    mLocalizationFiles.clear();
    for (const Ref<TextFile>& file : table)
        if (file) // the files outlive the scene that brought them
            mLocalizationFiles.emplace_back(file->shared_from_this(), file.Get());
    int index = Preferences::Current().Int(cLanguagePreference, pLocaleSettings().GetSystemLanguage());
    // Has must be asked before the language is set, since setting it writes the preference. On a
    // first start, a device language at index 8 becomes 0; a saved 8 stays.
    if (index > cLastOfFirstStart && !Preferences::Current().Has(cLanguagePreference)) {
        LogInfo("### Forcing language index to be 0 {}", index);
        index = 0;
    }
    SetActiveLanguageIndex(index);
    Initialized = true;
}

// Loads the settings at first use and keeps them for later calls.
const LocalizationSettings& LocalizationTable::pLocaleSettings() {
    if (!mLocaleSettings)
        mLocaleSettings = Assets::Current().Load<LocalizationSettings>("LocaleSettings", Who());
    return *Ref(mLocaleSettings.get()); // if content has none, this throws
}

std::string LocalizationTable::GetLocalizedString(int id, const std::string& defaultText) const {
    // Called for each lookup, whether or not the id is found.
    if (tap)
        tap(id, defaultText);
    if (auto found = mLocalizedStrings.find(id); found != mLocalizedStrings.end())
        return found->second;
    if (std::optional<std::string> carried = CarriedText(defaultText, ActivelanguageCode))
        return *carried;
    if (Initialized && id >= 0) // a text without an id is a name, or empty
        LogWarning("<color=red>Could not find localizaed string for ID <b>{}</b></color>", id);
    return defaultText;
}

// Gives the cells behind the id, in the column order of the first file that has it. Searching the
// raw text first saves parsing files that can't contain the id, but 5 is also found in 15, so the
// first cell has to match exactly.
std::vector<std::string> LocalizationTable::GetInAllLanguages(int id) const {
    const std::string key = std::to_string(id);
    for (const auto& file : mLocalizationFiles)
        if (file->Text().find(key) != std::string::npos)
            for (const std::vector<std::string>& row : Flow::Csv::Read(file->Text()))
                if (!row.empty() && row[0] == key)
                    return {row.begin() + cFallbackColumn, row.end()};
    return {};
}

void LocalizationTable::SetActiveLanguage(const std::string& code) {
    const auto& languages = pLocaleSettings().AvailableLanguages;
    auto found = std::ranges::find(languages, code, &LocalizationSettings::LangugeSetting::_LanguageCode);
    // For an unknown code this is the size of the list, an index that isn't listed, and so leads
    // to English.
    SetActiveLanguageIndex(static_cast<int>(found - languages.begin()));
}

void LocalizationTable::SetActiveLanguageIndex(int index) {
    // Also filled in when the index isn't listed, so the other branch has a language to activate.
    SystemLanguage language;
    if (pLocaleSettings().GetLanuageDetailFromIndex(index, language))
        Activate(language, pLocaleSettings().AvailableLanguages[index]._LanguageCode, index);
    else
        SetActiveLanguage(language);
}

void LocalizationTable::SetActiveLanguage(SystemLanguage language) {
    Activate(language, pLocaleSettings().GetLanguageCode(language), pLocaleSettings().GetLananguageIndex(language));
}

// The order matters: LoadColumn picks its column by the new code, and the message goes out last
// because listeners such as LocaleData fetch their texts at once. Of two files with the same id,
// the later one wins if its cell isn't empty.
void LocalizationTable::Activate(SystemLanguage language, const std::string& code, int index) {
    ActiveLanguage = language;
    ActivelanguageCode = code;
    mSelectedLanguageIndex = index;
    Preferences::Current().Set(cLanguagePreference, mSelectedLanguageIndex);
    Fonts::Current().SetLanguage(ActivelanguageCode);
    for (const auto& file : mLocalizationFiles)
        LoadColumn(*file);
    World::Current().Part<RecentLanguage>().code = ActivelanguageCode;
    Post(key_LanguageSet);
}

// An empty cell leaves the text that an earlier table or language gave. If there is none yet, it is English.
void LocalizationTable::LoadColumn(const TextFile& file) {
    std::vector<std::vector<std::string>> rows = Flow::Csv::Read(file.Text(), file.Address());
    // A table needs the ids, the fallback and at least one more column; a smaller one is skipped
    // whole.
    if (rows.empty() || rows.front().size() < 3)
        return;
    const std::vector<std::string>& header = rows.front();
    // Starts behind the ids, so that their heading is never taken for a language.
    auto named = std::find(header.begin() + cFallbackColumn, header.end(), ActivelanguageCode);
    size_t column = named == header.end() ? cFallbackColumn : named - header.begin();
    // Take the header "id,en,de,ru" and the language "ru", column 3. The row "12,Yes,Ja" is too
    // short and gives "Yes", replacing what was there. "12,Yes,Ja," has an empty cell instead, so
    // "Yes" is used only if 12 has no text yet.
    for (const std::vector<std::string>& row : std::span(rows).subspan(1)) {
        if (row.size() <= cFallbackColumn || std::ranges::all_of(row, &std::string::empty)) // spreadsheets add rows of commas
            continue;
        int id = 0;
        const char* end = row[0].data() + row[0].size();
        // The whole cell must be a number: "12a" or " 12" is logged and skipped, and the other
        // rows still load.
        if (std::from_chars(row[0].data(), end, id) != std::from_chars_result{end, {}})
            LogError("{}: \"{}\" is no text id", file.Address(), row[0]);
        else if (const std::string& text = row[column < row.size() ? column : cFallbackColumn]; !text.empty())
            mLocalizedStrings[id] = text;
        else if (!row[cFallbackColumn].empty())
            mLocalizedStrings.try_emplace(id, row[cFallbackColumn]);
    }
}

} // namespace Quarrow::App
