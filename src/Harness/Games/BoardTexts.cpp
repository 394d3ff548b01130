/*
 * Gathers the texts of a board from three sources: the lookups that the table reports through its
 * tap, the fields of the components, and the labels as they are drawn. Add turns a text into a row
 * with a version for each language, complains about gaps and keeps the row in mKnown. Translate
 * uses these rows to measure how far a label must shrink in other languages. ExpectAllReadable
 * judges at the end, because a label may be seen before the row that translates it is known.
 */
#include "Harness/Games/BoardTexts.h"

#include "App/Localization/LocaleData.h"
#include "App/Localization/LocalizationTable.h"
#include "Chapter/MiniGames/MiniGameHandler.h"
#include "Flow/Localizable.h"
#include "Harness/Play.h"

#include <cctype>
#include <nlohmann/json.hpp>

namespace Games {

// The words of a text, without tags and variables.
static std::vector<std::string> WordsOf(const std::string& text) {
    // "Tap {0} doors" gives "Tap" and "doors". The last word may be empty, which does no harm,
    // because an empty word needs no translation.
    std::vector<std::string> words(1);
    bool isInBraces = false;
    for (uint32_t letter : ParseRichText(text).characters) {
        isInBraces = letter == '{' || (isInBraces && letter != '}');
        // Letters beyond ASCII separate words. The test for them comes first, because isalpha is
        // defined just for small values.
        if (letter < 128 && std::isalpha(static_cast<int>(letter)) && !isInBraces)
            words.back() += static_cast<char>(letter);
        else if (!words.back().empty())
            words.emplace_back();
    }
    return words;
}

// Codes in capitals, Roman numbers and short units don't need a translation.
static bool NeedsTranslation(const std::string& word) {
    // "Go" and "the" need a translation. "OK" and "XIV" don't, as they have no small letter, nor
    // does "cm", which is short and begins with a small one.
    bool isCapitalised = word.size() == 2 && std::isupper(word[0]);
    return (word.size() > 2 || isCapitalised) && std::ranges::any_of(word, [](char letter) { return std::islower(letter); });
}

static bool HasWords(const std::string& text) { return std::ranges::any_of(WordsOf(text), NeedsTranslation); }

BoardTexts::BoardTexts() {
    // The tap holds a pointer to this object, so the destructor has to remove it. Lookups while no
    // puzzle is open belong to other parts of the app and are ignored.
    LocalizationTable::Instance()->tap = [this](int id, const std::string& text) {
        if (MiniGameHandler::Instance() && MiniGameHandler::Instance()->GetState() != MiniGameHandler::State::Idle)
            Add({id, text}, "a text");
    };
}

BoardTexts::~BoardTexts() {
    // The table may be gone before this object.
    if (LocalizationTable::Instance())
        LocalizationTable::Instance()->tap = nullptr;
}

// ---- Languages ----

void BoardTexts::Complain(const std::string& text, const std::string& problem) {
    // Reports a text once, however many objects use it. ExpectAllReadable also reads this set, so
    // it doesn't report the text a second time as untranslated.
    if (mFaultyTexts.insert(text).second)
        mProblems.push_back(problem);
}

void BoardTexts::Add(const LocaleString& text, const std::string& where) {
    // The id and the text together are the key, as the same id may come with another default text.
    if (!mAdded.emplace(text._Id, text._DefaultText).second)
        return;
    const std::string& written = text._DefaultText;
    std::vector<std::string> row;
    if (text._Id > 0)
        row = LocalizationTable::Instance()->GetInAllLanguages(text._Id);
    bool isInTable = !row.empty();
    // Text without words, such as "12", needs no row. An id above 0 that has neither a row nor a
    // default text goes on, so that it is reported as lacking its translations.
    if (!isInTable && !CarriedText(written, "") && !HasWords(written) && (text._Id <= 0 || !written.empty()))
        return;
    const auto& languages = LocalizationTable::Instance()->pLocaleSettings().AvailableLanguages;
    if (!isInTable) {
        // Builds the row from the versions that the text carries itself, each after a mark like "
        // |de| ". A language without its mark gets an empty version, which is reported below.
        row = {CarriedText(written, "en").value_or(written)};
        for (const auto& language : languages | std::views::drop(1)) {
            const std::string& code = language._LanguageCode;
            row.push_back(written.find(" |" + code + "| ") == std::string::npos ? "" : *CarriedText(written, code));
        }
    }
    // A row of the table may be shorter than the list of languages. The added empty versions count
    // as missing, and Translate can rely on rows of equal length.
    row.resize(languages.size());
    std::vector<std::string> missing;
    // Starts at 1, because the first version is the English source.
    for (size_t i = 1; i < row.size(); i++)
        if (row[i].empty())
            missing.push_back(languages[i]._DisplayText);
    if (!missing.empty())
        Complain(row[0], fmt::format("{}: \"{}\"{} lacks {}", where, row[0],
                                     text._Id > 0 ? fmt::format(" (id {})", text._Id) : "", fmt::join(missing, " and ")));
    // Inserts the row before the first shorter one, which keeps the longest first. Translate takes
    // the first match, so "Play again" must come before "Play".
    if (!row[0].empty())
        mKnown.insert(std::ranges::find_if(mKnown, [&](const Versions& known) { return known[0].size() < row[0].size(); }), row);
}

void BoardTexts::ReadValue(const Json& value, const std::string& where) {
    // An object with both keys is a text. Anything else that has parts is searched, so texts in
    // nested lists are found too.
    if (value.is_object() && value.contains("_Id") && value.contains("_DefaultText"))
        Add({value["_Id"].get<int>(), value["_DefaultText"].get<std::string>()}, where);
    else if (value.is_structured())
        for (const Json& part : value)
            ReadValue(part, where);
}

// The mark of a recipe, "shape:colour:mark". It is never translated.
static std::string MarkOf(const std::string& address) {
    std::vector<std::string> parts(1);
    for (char letter : address)
        if (letter == ':')
            parts.emplace_back();
        else
            parts.back() += letter;
    // "star:red:Go" has the mark "Go". The four words excluded here stand in the same place but
    // aren't marks.
    bool hasMark = parts.size() > 2 && parts[2] != "lit" && parts[2] != "rim" && parts[2] != "dim" && parts[2] != "shadow";
    return hasMark ? parts[2] : "";
}

void BoardTexts::ReadFields(const Object& board) {
    for (const Ref<Component>& part : board.GetAllBelow<Component>(true)) {
        if (Ref<LocaleData> data = part.As<LocaleData>()) {
            Add(data->Text(), part->Owner()->Path());
        } else if (Ref<SpriteRenderer> picture = part.As<SpriteRenderer>()) {
            // A mark is part of the picture's address, so no row of the table can replace it.
            if (std::string mark = picture->_Sprite ? MarkOf(picture->_Sprite->Address()) : ""; HasWords(mark))
                Complain(mark,
                         fmt::format("{}: the mark \"{}\" can't be translated: give it a label", part->Owner()->Path(), mark));
        } else {
            // Writing the fields as JSON lets ReadValue find texts in a component without knowing
            // its class.
            Json fields;
            WriteFields(part.Get(), "", part->Type().fields(), fields);
            ReadValue(fields, part->Owner()->Path());
            // These components keep the id and the text apart, so ReadValue doesn't recognise
            // them. Without a textId the id is 0, which means no row in the table.
            if (auto* spoken = dynamic_cast<Flow::Localizable*>(part.Get()))
                Add({fields.value("textId", 0), spoken->GetStandardText()}, part->Owner()->Path());
        }
    }
}

// Checks each word, because code may have composed the text from several translated ones.
bool BoardTexts::IsTranslated(const std::string& english) const {
    // A word is known if it is part of some known English text, in the same case. A text without
    // words passes.
    return std::ranges::all_of(WordsOf(english), [&](const std::string& word) {
        auto hasIt = [&](const Versions& known) { return known[0].find(word) != std::string::npos; };
        return !NeedsTranslation(word) || std::ranges::any_of(mKnown, hasIt);
    });
}

// ---- Sizes ----

// Translates a text for measuring its size. Replaces each known text in it. For a text with values, it replaces the part before
// the first value.
BoardTexts::Versions BoardTexts::Translate(const std::string& english) const {
    // Before any text is known there is a single version, the English one.
    Versions versions(mKnown.empty() ? 1 : mKnown.front().size());
    for (size_t at = 0; at < english.size();) {
        // For "Level {0}" this is "Level ". A text that begins with a value has an empty lead,
        // which would match everywhere, so it is passed over.
        auto leadOf = [](const Versions& known) { return std::string_view(known[0]).substr(0, known[0].find('{')); };
        auto known = std::ranges::find_if(mKnown, [&](const Versions& candidate) {
            return !leadOf(candidate).empty() && std::string_view(english).substr(at).starts_with(leadOf(candidate));
        });
        // An unknown byte is copied alone to all versions. The length is at least 1, because Add
        // keeps no row with an empty English text, so the loop always advances.
        size_t length = known == mKnown.end() ? 1 : (*known)[0].size();
        // With "Level {0}" known, "Level 12" is taken up to its end, 8 letters, and the other
        // languages get their version with the placeholder still in it.
        if (known != mKnown.end() && leadOf(*known).size() < length) // the length of its values isn't known
            length = english.size() - at;
        // English keeps the letters as they are drawn, with the real values.
        for (size_t language = 0; language < versions.size(); language++)
            versions[language] += known == mKnown.end() || language == 0 ? english.substr(at, length) : (*known)[language];
        at += length;
    }
    return versions;
}

void BoardTexts::MeasureText(Label& label, const std::string& text, Measure& measure) {
    // Laying out all versions is needed once for each text of a label, though Look may see it many
    // times.
    if (!measure.texts.insert(text).second)
        return;
    // Gives the report a text to quote even if nothing shrinks.
    if (measure.worstText.empty())
        measure.worstText = text;
    if (label._SmallestFontSize <= 0)
        return;
    // The label itself is used for the layout, so its text is changed for a moment and has to be
    // put back at the end.
    const std::string present = label._Text;
    for (const std::string& version : Translate(text)) {
        label._Text = version;
        // A layout at size 30 for a font size of 40 gives 0.75. The smallest fraction of all texts
        // and languages stays.
        if (float shrinking = Ratio(label.Layout().size, label._FontSize); shrinking < measure.shrinking)
            std::tie(measure.shrinking, measure.worstText) = std::tuple(shrinking, version);
    }
    label._Text = present;
}

void BoardTexts::Look(const Object& root) {
    static constexpr float cUsualCameraSize = 5.4f;
    for (const Ref<Label>& label : root.GetAllBelow<Label>(true)) {
        // It sets the text when the label is activated.
        Ref<LocaleData> data = label->IsActive() ? nullptr : label->Get<LocaleData>();
        std::string text = data ? data->Text().GetLocalized() : label->_Text;
        if (text.empty() || !label->IsEnabled()) // a disabled label isn't drawn; other code uses the places of its letters
            continue;
        auto entry = std::ranges::find(mLabels, label, &std::pair<Ref<Label>, Measure>::first);
        Measure& measure =
            (entry == mLabels.end() ? mLabels.emplace_back(label, Measure{label->Owner()->Path()}) : *entry).second;
        MeasureText(*label, text, measure);
        // Scales the font size by the object's height in the world and by the camera. A font size
        // of 0.5 at scale 1 gives 0.25 under a camera of size 10.8, which sees twice as much as
        // the usual one.
        float size =
            label->_FontSize * label->Owner()->ToWorld().y.Length() * cUsualCameraSize / Camera::Of(label->Owner())->_Size;
        float& largest = label->IsActive() ? measure.shownSize : measure.hiddenSize;
        largest = std::max(largest, size);
    }
}

void BoardTexts::ExpectAllReadable() const {
    static constexpr float cFoldedAway = 0.1f; // something hidden and smaller than this will grow when it is shown
    // Works on copies, so the collected faults stay as they are.
    std::vector<std::string> problems = mProblems;
    std::set<std::string> told = mFaultyTexts;
    std::map<std::string, int> tooSmall; // the sizes of these texts. Copies of a template are reported only once
    for (const auto& [label, measure] : mLabels) {
        for (const std::string& text : measure.texts)
            if (!IsTranslated(text) && told.insert(text).second)
                problems.push_back(fmt::format("{}: \"{}\" isn't translated", measure.path, text));
        // A size that was really shown decides. A hidden label counts by its hidden size, unless
        // it is folded away; then the size is 0 and isn't judged.
        float size = measure.shownSize > 0 ? measure.shownSize : measure.hiddenSize >= cFoldedAway ? measure.hiddenSize : 0;
        size *= measure.shrinking;
        // A label of 0.3 that shrinks to 0.75 is drawn at 0.225 and is reported. The count goes up
        // just for sizes that are too small, and the first label of each such size is named.
        if (std::string drawn = fmt::format("{:.3f}", size); size > 0 && size < cSmallestSize - 0.001f && !tooSmall[drawn]++)
            problems.push_back(fmt::format("{}: \"{}\" is drawn at a size of {}, and a phone needs {}", measure.path,
                                           measure.worstText, drawn, cSmallestSize));
    }
    if (!problems.empty())
        FailPlay(fmt::to_string(fmt::join(problems, "\n")));
}

} // namespace Games
