#pragma once
#include "Flow/Command.h"

namespace Storyflow {

// Switches the story's texts, and not the app's, to another language.
class SetLanguageEx : public Flow::Command {
public:
    Flow::Holder<std::string> FIELD(_languageCode);
    std::string FIELD(languageCodeOLD); // the code in older content

    static std::string& mostRecentLanguage(); // the app's switches count too

private:
    void Enabled() override;
    void Act() override;
};

} // namespace Storyflow
