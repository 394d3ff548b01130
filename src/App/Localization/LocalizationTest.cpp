/*
 * Checks how the app's texts are chosen: from tables of ids, from translations carried inside a
 * text, and from the language that was stored or that the device reports. Most tests set up an
 * inline table or a small scene, switch the language through the one LocalizationTable, and read
 * back labels or strings. The preference "lang" outlives a call of Initialize, so calling UseTable
 * again stands for another start of the app. Two derived fixtures replace the language list, and
 * the last test reads the text files under content/texts.
 */
#include "App/Localization/LocaleString.h"
#include "App/Localization/LocalizationTable.h"
#include "App/PlayerData/UserGameData.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Device/Device.h"
#include "Engine/Text/Fonts.h"
#include "Flow/Csv.h"
#include "Flow/Flowchart.h"
#include "Harness/App/AppTest.h"

#include <set>

using namespace Quarrow;

namespace {

struct LocalizationTest : AppTest {
    struct : Device {
        std::string language = "en";
        std::string Language() const override { return language; }
    } device;

    // The temporary shared_ptr lasts only until Initialize returns. The table can read the file
    // later, on a switch of language, because mLocalizationFiles shares its ownership.
    void UseTable(const std::string& csv) { Table()->Initialize({std::make_shared<TextFile>(csv).get()}); }
    static Ref<LocalizationTable> Table() { return LocalizationTable::Instance(); }
};

TEST_F(LocalizationTest, LabelsFollowTheLanguageAlsoAfterTheyWereHidden) {
    Scene(R"({"name": "Sign", "Label": {}, "LocaleData": 102})");
    Ref<Label> label = At<Label>("Sign");
    EXPECT_EQ(label->_Text, "Yes");
    Table()->SetActiveLanguage("ru");
    EXPECT_EQ(label->_Text, "Да");
    EXPECT_EQ(Fonts::Current().Language(), "ru");
    EXPECT_EQ(Preferences::Current().Int("lang"), 2);
    EXPECT_EQ(UserGameData::Instance()->GetCurrentLanguageDisplayName(), "Russian");
    // A hidden label has to catch up when it is shown again: the switch to index 1 happens while
    // it is inactive.
    label->Owner()->SetActive(false);
    Table()->SetActiveLanguageIndex(1);
    label->Owner()->SetActive(true);
    EXPECT_EQ(label->_Text, "Ja");
    // A code that isn't in the list brings back English, not the German that was active before.
    Table()->SetActiveLanguage("xx");
    EXPECT_EQ(label->_Text, "Yes");
}

TEST_F(LocalizationTest, ATablesIdsMayBeginAt0AndItsLastRowsMayBeEmpty) {
    // Id 0 is a real id and must not count as "no id". The last row has nothing but empty cells,
    // not even an id.
    UseTable("Id,Standard,de\n0,zero,null\n,,\n");
    Scene(
        R"({"objects": [{"name": "Sign", "Label": {}, "LocaleData": 0}, {"name": "Plain", "Label": "as written", "LocaleData": {}}]})");
    EXPECT_EQ(At<Label>("Sign")->_Text, "zero");
    EXPECT_EQ(At<Label>("Plain")->_Text, "as written");
}

TEST_F(LocalizationTest, ATextMayCarryItsTranslations) {
    Table()->SetActiveLanguage("de");
    // Without a part for the active language, the words before the first code count. A bar alone
    // doesn't separate: in "3 | 5 |de| 7 | 9" only "|de|" does, which leaves "7 | 9".
    for (auto [text, german] : {std::pair{"Open |de| Auf |ru| Откр", "Auf"},
                                {"Open |ru| Откр", "Open"},
                                {"3 | 5 | 7", "3 | 5 | 7"},
                                {"3 | 5 |de| 7 | 9", "7 | 9"}})
        EXPECT_EQ((LocaleString{-1, text}.GetLocalized()), german);
    EXPECT_EQ(CarriedText("Door |zh-Hans| 门 |zh-Hant| 門", "zh-Hans"), "门"); // a code that tells the script too
    Scene(R"({"objects": [{"name": "Sign", "Label": {}, "LocaleData": "Open |de| Auf"},
                          {"name": "Older", "Label": {}, "LocaleData": {"_TextString": "Open |de| Auf"}},
                          {"name": "Story", "Flowchart": {"variables": {"thing": "door |de| Tür"}}}]})");
    EXPECT_EQ(At<Label>("Sign")->_Text, "Auf");
    EXPECT_EQ(At<Label>("Older")->_Text, "Auf");
    // Both the sentence and the variable's value are translated: the German part is picked, and
    // "door |de| Tür" gives "Tür" inside it.
    EXPECT_EQ(At<Flow::Flowchart>("Story")->SubstituteVariables("The {$thing}. |de| Die {$thing}."), "Die Tür.");
}

TEST_F(LocalizationTest, ValuesGoIntoATextByTheirNumbers) {
    auto text = [](const char* words) { return LocaleString{-1, words}; };
    EXPECT_EQ(text("{1} of {0}, {1}{1}").Format("ten", 3), "3 of ten, 33");
    // Inserted values aren't searched for placeholders again, or "{1}" would be replaced by the
    // second value.
    EXPECT_EQ(text("{0} and {1}").Format("{1}", "{0}"), "{1} and {0}");
    // With two values only {0} and {1} can be filled. Other numbers, names, empty braces and an
    // unclosed brace stay as written.
    EXPECT_EQ(text("{2} {name} {} {-1} {0").Format("a", "b"), "{2} {name} {} {-1} {0");
    // Numbers may have two digits: {0} is empty, {10} is the eleventh value "k", and {1} is "b".
    EXPECT_EQ(text("{0}{10}{1}").FormatList({"", "b", "", "", "", "", "", "", "", "", "k"}), "kb");
}

TEST_F(LocalizationTest, TheFirstLanguageIsTheStoredOneElseTheDevices) {
    struct Case {
        std::optional<int> stored;
        std::string device, code;
        int index;
    };
    // A stored index wins over the device, as 2 gives "ru" on a German device. If it is unusable,
    // like 5 or -1, the result is English and not the device's language.
    for (const Case& each :
         {Case{{}, "de", "de", 1}, {{}, "ja", "en", 0}, {2, "de", "ru", 2}, {5, "de", "en", 0}, {-1, "de", "en", 0}}) {
        if (each.stored)
            Preferences::Current().Set("lang", *each.stored);
        else
            Preferences::Current().Delete("lang");
        device.language = each.device;
        UseTable("");
        EXPECT_EQ(Table()->ActivelanguageCode, each.code);
        // The choice is written back even when it is a fallback. The default -7 would show up here
        // if nothing had been stored.
        EXPECT_EQ(Preferences::Current().Int("lang", -7), each.index);
    }
}

// The list of nine languages must be written before StartApp, so that the app starts with it.
struct ManyLanguagesTest : LocalizationTest {
    void SetUp() override {
        File("texts/languages.json", R"({"AvailableLanguages": {"repeat": 9, "_Language": "{i + 10}", "_LanguageCode": "{i}"}})");
        StartApp();
    }
};

TEST_F(ManyLanguagesTest, TheFirstStartTakesOneOfTheFirstSevenAndThePlayerAny) {
    // Index 6 is the last that a first start takes from the device. "be" gets 0 instead, although
    // the list goes on to index 8.
    for (auto [ofDevice, index] : {std::pair{"eu", 6}, {"be", 0}}) {
        Preferences::Current().Delete("lang");
        device.language = ofDevice;
        UseTable("");
        EXPECT_EQ(Table()->GetActiveLanguageIndex(), index);
    }
    // The limit of seven doesn't apply to a choice that was stored: index 8 survives the next
    // start.
    Table()->SetActiveLanguageIndex(8);
    UseTable(""); // the next start
    EXPECT_EQ(Table()->GetActiveLanguageIndex(), 8);
}

// Both entries have the same _Language, so only the code or the index can tell them apart. Going
// by the enum would give "Coche" in the test below.
struct TwoSpanishTest : LocalizationTest {
    void SetUp() override {
        File("texts/languages.json",
             R"({"AvailableLanguages": {"repeat": ["es", "es-419"], "_Language": "Spanish", "_LanguageCode": "{value}"}})");
        StartApp();
    }
};

TEST_F(TwoSpanishTest, EachCanBeChosen) {
    Table()->SetActiveLanguage("es-419");
    EXPECT_EQ(Table()->GetActiveLanguageIndex(), 1);
    UseTable(""); // the next start
    EXPECT_EQ((LocaleString{-1, "Car |es| Coche |es-419| Carro"}.GetLocalized()), "Carro");
}

TEST_F(LocalizationTest, UnderstandsTheDevicesCodes) {
    using enum SystemLanguage;
    // Chinese is told apart by region or by script, while the script of "sr-Latn" makes no
    // difference. "in" is the older code for Indonesian.
    for (auto [code, language] : {std::pair{"zh-CN", ChineseSimplified},
                                  {"zh-TW", ChineseTraditional},
                                  {"zh-Hans", ChineseSimplified},
                                  {"sr-Latn", Serbian},
                                  {"in", Indonesian}}) {
        device.language = code;
        EXPECT_EQ(DeviceLanguage(), language);
    }
}

TEST_F(LocalizationTest, GapsInATable) {
    // Expected beforehand, because the error is logged while the table is being read.
    play.ExpectError("\"7x\" is no text id");
    UseTable("Id,Standard,de\n7x,bad,bad\n1,one,eins\n");
    // Row 2 ends before the German column and row 3 has an empty cell there. Both give the text of
    // the Standard column, while an id without a row gives the caller's default.
    UseTable("Id,Standard,de\n1,one,eins\n2,short\n3,three,\n");
    Table()->SetActiveLanguage("de");
    EXPECT_EQ(Table()->GetLocalizedString(1, ""), "eins");
    EXPECT_EQ(Table()->GetLocalizedString(2, ""), "short");
    EXPECT_EQ(Table()->GetLocalizedString(3, ""), "three");
    EXPECT_EQ(Table()->GetLocalizedString(7, "default"), "default");
    UseTable("Id,Standard,de\n1,one,eins\n4,four,\n"); // the app starts in German
    EXPECT_EQ(Table()->GetLocalizedString(4, ""), "four");
    Table()->SetActiveLanguage("ru"); // has no column
    EXPECT_EQ(Table()->GetLocalizedString(1, ""), "one");
}

TEST_F(LocalizationTest, TheSampleHasEveryTextOnceAndInEveryLanguage) {
    std::vector<std::string> header{"Id"};
    for (const auto& language : Table()->pLocaleSettings().AvailableLanguages)
        header.push_back(language._LanguageCode);
    std::set<std::string> ids;
    for (const auto& file : std::filesystem::directory_iterator("content/texts")) {
        if (file.path().extension() != ".csv")
            continue;
        auto rows = Flow::Csv::Read(Assets::Current().ReadFile("texts/" + file.path().filename().string(), "the test").value());
        // The width is taken from the header before resize changes it. So each row is compared
        // with the full header first, and only then cut to the listed languages.
        for (size_t columns = rows.at(0).size(); auto& row : rows) {
            ASSERT_EQ(row.size(), columns) << file << ": " << row.at(0);
            row.resize(header.size()); // a language that isn't listed yet may have gaps
        }
        ASSERT_EQ(rows.at(0), header) << file;
        for (const auto& row : std::span(rows).subspan(1)) {
            SCOPED_TRACE(file.path().string() + ": " + row.at(0));
            EXPECT_EQ(std::ranges::count(row, ""), 0);
            // The set is shared by all the files, so an id that two files use is found too.
            EXPECT_TRUE(ids.insert(row[0]).second) << "the id is taken";
            EXPECT_EQ(Table()->GetLocalizedString(std::stoi(row[0]), ""), row[1]) << "is the file listed in app.json?";
        }
    }
}

} // namespace
