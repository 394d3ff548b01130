#pragma once
#include <optional>
#include <string>

namespace Quarrow::Common {

void OpenPageOfSetting(const std::string& setting); // opens the browser at an address such as "privacy_link"
// Opens a mail to the support, with what it has to know of player and device.
void OpenFeedbackMail(const std::optional<std::string>& gameName = {});

} // namespace Quarrow::Common
