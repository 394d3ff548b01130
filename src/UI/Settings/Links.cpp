/*
 * Opens web pages and a feedback mail through the device, with addresses taken from Settings. The
 * mail is a mailto link: FeedbackBody gathers the details, PercentEncoded makes them fit for a
 * link, and OpenFeedbackMail puts the parts together.
 */
#include "UI/Settings/Links.h"

#include "App/Backend/PlayfabService.h"
#include "Engine/Data/Settings.h"
#include "Engine/Device/Device.h"

#include <cctype>
#include <fmt/format.h>

namespace Quarrow::Common {

void OpenPageOfSetting(const std::string& setting) { Device::Current().OpenLink(Settings::Current().Text(setting)); }

// An "&" in a device's name would end the body, and could add a recipient.
static std::string PercentEncoded(const std::string& text) {
    std::string encoded;
    // Works byte by byte, so "é" in UTF-8 becomes %C3%A9. The type is unsigned because isalnum is
    // undefined for negative values other than EOF.
    for (unsigned char c : text) {
        bool isPlain = (c < 128 && std::isalnum(c)) || std::string_view("-._~").find(c) != std::string_view::npos;
        encoded += isPlain ? std::string(1, c) : fmt::format("%{:02X}", c);
    }
    return encoded;
}

static std::string FeedbackBody(const std::string& product, const std::optional<std::string>& gameName) {
    std::string body;
    for (int line = 0; line < 16; line++) // room for the player's own words
        body += " \n";
    body += "\n " + std::string(66, '-');
    body += "\n Please do not remove this information.This information will help us to resolve the issue .";
    body += product + "  pID : " + PlayfabService::Instance().PlayFabId;
    // Without a game this part is left out, and the version follows the player's id directly.
    if (gameName)
        body += "  Game Mode : " + *gameName;
    const Device& device = Device::Current();
    return body + "  Version :" + device.AppVersion() + "  Device Model : " + device.Model() +
           "  Operating System : " + device.System() + " \n";
}

void OpenFeedbackMail(const std::optional<std::string>& gameName) {
    std::string product = Settings::Current().Text("product_name");
    // Encoding covers the subject and body but not the "?" and "&" that separate them.
    Device::Current().OpenLink("mailto:" + Settings::Current().Text("support_address") +
                               "?subject=" + PercentEncoded(product + " - Feedback Report  - Android") +
                               "&body=" + PercentEncoded(FeedbackBody(product, gameName)));
}

} // namespace Quarrow::Common
