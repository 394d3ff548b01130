#pragma once
#include "App/Localization/LocalizationSettings.h"

namespace Quarrow::Common {

// What the three places that offer languages have in common. They know a language by its code, never by its place in a list.

// Leaves out the last ones of the list, which are kept back.
std::vector<LocalizationSettings::LangugeSetting> LanguagesOnOffer(int keptBack,
                                                                   const std::string& listAddress = "LocaleSettings");
bool IsActiveLanguage(const std::string& code);
std::string SwitchLanguage(const std::string& code, const std::string& name); // gives the name of the one before

} // namespace Quarrow::Common
