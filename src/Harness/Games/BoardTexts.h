#pragma once
#include "App/Localization/LocaleString.h"
#include "Games/Base/Prelude.h"

#include <array>
#include <map>
#include <set>

namespace Games {

// Gathers the texts of a board while it is played in English, and tells which lack a language or can't be read on a phone.
// While it lives, it hears every text that the app is asked for with a board open.
class BoardTexts {
public:
    static constexpr float cSmallestSize = 0.24f; // of a font as it is drawn, in units

    BoardTexts();
    ~BoardTexts();

    void Add(const LocaleString& text, const std::string& where);
    void ReadFields(const Object& board); // also texts that no play comes to see
    void Look(const Object& root);        // at the labels below it, as they are now
    void ExpectAllReadable() const;       // throws, with a line for each fault

private:
    using Versions = std::array<std::string, 3>; // English, German, Russian

    // A label may grow as it comes in, so it counts at the largest that it gets.
    struct Measure {
        std::string path;
        std::set<std::string> texts = {};
        float shrinking = 1; // what fitting into its box leaves of the font's size, at worst
        std::string worstText = {};
        float shownSize = 0, hiddenSize = 0;
    };

    void ReadValue(const Json& value, const std::string& where);
    void MeasureText(Label& label, const std::string& text, Measure& measure);
    Versions Translate(const std::string& english) const;
    bool IsTranslated(const std::string& english) const;
    void Complain(const std::string& text, const std::string& problem);

    std::set<std::pair<int, std::string>> mAdded;
    std::vector<Versions> mKnown; // the longest first
    std::vector<std::pair<Ref<Label>, Measure>> mLabels;
    std::set<std::string> mFaultyTexts;
    std::vector<std::string> mProblems;
};

} // namespace Games
