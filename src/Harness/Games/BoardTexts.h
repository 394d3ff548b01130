#pragma once
#include "App/Localization/LocaleString.h"
#include "Games/Base/Prelude.h"

#include <set>

namespace Games {

// Collects the texts of a board while it is played in English, and finds those that lack a translation or are too small for a
// phone. As long as it exists, it notes every text that the app looks up while a board is open.
class BoardTexts {
public:
    static constexpr float cSmallestSize = 0.24f; // the smallest font size on the screen, in units

    BoardTexts();
    ~BoardTexts();

    void Add(const LocaleString& text, const std::string& where);
    void ReadFields(const Object& board); // notes the texts in the fields too, which the play may not show
    void Look(const Object& root);        // notes the present texts and sizes of the labels below it
    void ExpectAllReadable() const;       // throws an exception with a line for each fault

private:
    using Versions = std::vector<std::string>; // a text in each language, first in English

    // The largest size of a label counts, because it may grow when it appears.
    struct Measure {
        std::string path;
        std::set<std::string> texts = {};
        float shrinking = 1; // the smallest fraction of the font size to which its text had to shrink, to fit into its box
        std::string worstText = {};
        float shownSize = 0, hiddenSize = 0;
    };

    void ReadValue(const Json& value, const std::string& where);
    void MeasureText(Label& label, const std::string& text, Measure& measure);
    Versions Translate(const std::string& english) const;
    bool IsTranslated(const std::string& english) const;
    void Complain(const std::string& text, const std::string& problem);

    std::set<std::pair<int, std::string>> mAdded;
    std::vector<Versions> mKnown; // the texts from the longest to the shortest
    std::vector<std::pair<Ref<Label>, Measure>> mLabels;
    std::set<std::string> mFaultyTexts;
    std::vector<std::string> mProblems;
};

} // namespace Games
