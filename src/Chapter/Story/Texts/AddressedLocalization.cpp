/*
 * Translates the texts of a scene from a CSV table and exports or imports them for translators.
 * The first text with references, or a change of language, starts the loading of the table, and
 * LoadTable then applies the app's language. SetActiveLanguage fills the map of strings from one
 * column and writes the translations into the scene's objects. References in texts are looked up
 * in that map later. What an object said before its translation is kept in mAsWritten, which is
 * needed to undo a language and to export the original texts.
 */
#include "Chapter/Story/Texts/AddressedLocalization.h"

#include "App/Localization/LocalizationTable.h"
#include "Chapter/Story/Texts/SetLanguageEx.h"
#include "Engine/Content/Content.h"
#include "Flow/Csv.h"

#include <algorithm>
#include <fmt/format.h>
#include <span>
#include <sstream>

namespace Storyflow {

using Flow::Localizable;
using Row = std::vector<std::string>;

COMPONENT(AddressedLocalization)

static constexpr size_t cStandardColumn = 2, cFirstLanguageColumn = 3;

namespace {
// Belongs to the world and not to a component, so the lookup of a string needs no instance and can
// be passed on as a plain function.
struct StoryTexts {
    std::map<std::string, std::string> localizedStrings;
};
} // namespace
static std::map<std::string, std::string>& LocalizedStrings() { return World::Current().Part<StoryTexts>().localizedStrings; }

void AddressedLocalization::Enabled() {
    auto& handlers = Flow::Substitutions::Current().handlers;
    // The handler holds this, and is listed under it so that Disabled can find and remove it. Left
    // behind, it would be called on a component that is no longer in use.
    handlers.emplace_back(this, [this](std::string& text) { return SubstituteStrings(text); });
    World::Current().SceneLoaded.Listen(this, &AddressedLocalization::LevelWasLoaded);
}

void AddressedLocalization::Disabled() {
    std::erase_if(Flow::Substitutions::Current().handlers, [this](const auto& handler) { return handler.first == this; });
    World::Current().SceneLoaded.Forget(this);
}

void AddressedLocalization::LevelWasLoaded(std::string) {
    if (!SetLanguageEx::mostRecentLanguage().empty())
        mActiveLanguage = SetLanguageEx::mostRecentLanguage();
}

// ---- The table ----

void AddressedLocalization::Init() {
    // The flag is set when loading begins, not when it ends, so the texts substituted in the
    // meantime don't start it again. Without an address the flag stays unset, and a later call can
    // still load.
    if (!localeDataFileRef.empty() && !std::exchange(mIsInitialized, true))
        Schedule(LoadTable());
}

void AddressedLocalization::LoadLocalizationFileIfNull() {
    mIsInitialized = false;
    Init();
}

Routine AddressedLocalization::LoadTable() {
    LocalizationFile = co_await Content::Load<TextFile>(localeDataFileRef);
    if (!LocalizationFile)
        co_return;
    CacheLocalizeableObjects();
    Ref<LocalizationTable> app = LocalizationTable::Instance();
    // The update of the scene is forced, so the objects get their standard texts even when the
    // table lacks the app's language.
    SetActiveLanguage(app ? app->ActivelanguageCode : mActiveLanguage, true);
}

void AddressedLocalization::SetActiveLanguage(const std::string& languageCode, bool forceUpdateSceneText) {
    if (!LocalizationFile)
        return LoadLocalizationFileIfNull();
    mActiveLanguage = languageCode;
    LocalizedStrings().clear();
    std::vector<Row> rows = Flow::Csv::Read(LocalizationFile->Text(), LocalizationFile->Address());
    // The search below starts at the fourth column, which would lie beyond the end of a shorter
    // header. The strings are cleared by then, so no reference is replaced.
    if (rows.size() < 2 || rows.front().size() < cFirstLanguageColumn)
        return;
    const Row& header = rows.front();
    auto named = std::find(header.begin() + cFirstLanguageColumn, header.end(), languageCode);
    bool isKnown = named != header.end(), reachesScene = isKnown || forceUpdateSceneText;
    // With the header Key,Description,Standard,de,ru, "ru" gives column 4, and "fr" falls back to
    // 2, the standard text.
    size_t column = isKnown ? named - header.begin() : cStandardColumn;
    if (reachesScene)
        UndoTranslations(); // otherwise, a line without a translation would keep that of the last language
    for (const Row& row : std::span(rows).subspan(1)) {
        // An empty cell of a known language is left out, so the object keeps its written text and
        // the key isn't replaced by nothing. Rows may also be shorter than the header.
        if (column >= row.size() || (isKnown && row[column].empty()))
            continue;
        LocalizedStrings()[row[0]] = row[column];
        if (reachesScene && !row[column].empty())
            Translate(row[0], row[column]);
    }
}

std::optional<std::string> AddressedLocalization::GetLocalizedString(const std::string& stringId) {
    auto found = LocalizedStrings().find(stringId);
    return found == LocalizedStrings().end() ? std::nullopt : std::optional(found->second);
}

bool AddressedLocalization::SubstituteStrings(std::string& text) {
    Init();
    return Flow::ReplaceReferences(text, &GetLocalizedString);
}

// ---- The scene's objects ----

void AddressedLocalization::CacheLocalizeableObjects() {
    for (const Ref<Localizable>& object : World::Current().FindComponents<Localizable>(true)) {
        mLocalizables[object->GetStringId()] = object;
        // An object can be found by a second id too. emplace doesn't push out an entry that is
        // already there, while an object's main id, assigned above, replaces one.
        mLocalizables.emplace(object->GetOtherStringId(), object);
    }
}

Ref<Localizable> AddressedLocalization::ObjectOf(const std::string& stringId) {
    if (mLocalizables.empty())
        CacheLocalizeableObjects();
    auto found = mLocalizables.find(stringId);
    return found == mLocalizables.end() ? nullptr : found->second;
}

bool AddressedLocalization::PopulateTextProperty(const std::string& stringId, const std::string& text) {
    Ref<Localizable> object = ObjectOf(stringId);
    if (object)
        object->SetStandardText(text);
    return object;
}

void AddressedLocalization::Translate(const std::string& stringId, const std::string& text) {
    if (Ref<Localizable> object = ObjectOf(stringId)) {
        // emplace keeps the first text. If two rows reach the same object through its two ids, the
        // second finds it translated already, and that must not be taken for the original.
        mAsWritten.emplace(object->GetStringId(), object->GetStandardText());
        object->SetStandardText(text);
    }
}

void AddressedLocalization::UndoTranslations() {
    // The map is emptied before the texts are put back, so the next language notes the originals
    // afresh.
    for (const auto& [id, text] : std::exchange(mAsWritten, {}))
        PopulateTextProperty(id, text);
}

// ---- For translators ----

std::vector<AddressedLocalization::TextItem> AddressedLocalization::FindTextItems() const {
    std::vector<Ref<Localizable>> objects = World::Current().FindComponents<Localizable>(true);
    // Commands come first in the export. The partition is stable, so the order within both groups
    // stays.
    std::ranges::stable_partition(objects, [](const Ref<Localizable>& object) { return bool(object.As<Flow::Command>()); });
    std::vector<TextItem> items;
    for (const Ref<Localizable>& object : objects) {
        std::string id = object->GetStringId();
        // Several objects may share an id. The first one gives the row, with its original text if
        // it is translated at the moment.
        if (!std::ranges::count(items, id, &TextItem::id))
            items.push_back(
                {id, object->GetDescription(), mAsWritten.contains(id) ? mAsWritten.at(id) : object->GetStandardText()});
    }
    return items;
}

// Rows of these kinds are dropped when their object is gone. Any other row may be a key that texts refer to.
static bool NeedsObject(const std::string& id) {
    return std::ranges::any_of(std::array{"CHARACTER.", "SAY.", "MENU.", "WRITE.", "SETTEXT."},
                               [&](const char* prefix) { return id.starts_with(prefix); });
}

// Adds the translations of an earlier table to the items and returns the languages that have any,
// in the order in which they turn up.
std::vector<std::string> AddressedLocalization::AddCSVDataItems(std::vector<TextItem>& items, const std::string& csv) {
    std::vector<Row> rows = Flow::Csv::Read(csv);
    std::vector<std::string> codes;
    for (size_t i = 1; i < rows.size(); i++) {
        const Row& header = rows.front();
        Row& row = rows[i];
        // A row written under the object's other id gets its main id, so that its translations
        // join the item of that object.
        if (Ref<Localizable> known = ObjectOf(row[0]))
            row[0] = known->GetStringId();
        auto item = std::ranges::find(items, row[0], &TextItem::id);
        if (row.size() < cFirstLanguageColumn || (item == items.end() && NeedsObject(row[0])))
            continue;
        // A key without an object becomes an item of its own. The insertion may move the items, so
        // the iterator has to be taken anew.
        if (item == items.end())
            item = items.insert(item, {row[0], row[1], row[cStandardColumn]});
        // Cells beyond the header have no language and are ignored.
        for (size_t column = cFirstLanguageColumn; column < std::min(row.size(), header.size()); column++) {
            if (row[column].empty())
                continue;
            item->localizedStrings[header[column]] = row[column];
            if (!std::ranges::count(codes, header[column]))
                codes.push_back(header[column]);
        }
    }
    return codes;
}

std::string AddressedLocalization::GetCSVData() {
    using Flow::Csv::Escape;
    std::vector<TextItem> items = FindTextItems();
    std::vector<std::string> codes = AddCSVDataItems(items, LocalizationFile ? LocalizationFile->Text() : "");
    std::string csv = "Key,Description,Standard";
    for (const std::string& code : codes)
        csv += "," + Escape(code);
    for (TextItem& item : items) {
        csv += "\n" + Escape(item.id) + "," + Escape(item.description) + "," + Escape(item.standardText);
        // A missing translation is created as an empty string here, so every row has as many cells
        // as the header.
        for (const std::string& code : codes)
            csv += "," + Escape(item.localizedStrings[code]);
    }
    NotificationText = fmt::format("Exported {} localization text items.", items.size());
    return csv + "\n";
}

std::string AddressedLocalization::GetStandardText() {
    std::vector<TextItem> items = FindTextItems();
    std::string text;
    for (const TextItem& item : items)
        text += "#" + item.id + "\n" + Flow::Trimmed(item.standardText) + "\n\n";
    NotificationText = fmt::format("Exported {} standard text items.", items.size());
    return text;
}

void AddressedLocalization::SetStandardText(const std::string& text) {
    std::vector<std::pair<std::string, std::string>> entries;
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        // A line with # begins a new entry, the lines up to the next one are its text, and
        // anything before the first is dropped.
        if (line.starts_with('#'))
            entries.emplace_back(Flow::Trimmed(line.substr(1)), "");
        else if (!entries.empty())
            entries.back().second += line + "\n";
    }
    int updated = 0;
    for (const auto& [id, standard] : entries) {
        // The new text is now the original. If the old one were kept, the next change of language
        // would bring it back.
        mAsWritten.erase(id);
        // True counts as 1, so ids without an object don't add to the number reported.
        updated += PopulateTextProperty(id, Flow::Trimmed(standard));
    }
    NotificationText = fmt::format("Updated {} standard text items.", updated);
}

} // namespace Storyflow
