/*
 * Answers what the game asks about its computer, through SDL and the system, and opens links. The
 * current devices form a chain: a constructor puts its object in front and remembers the one
 * before, and the destructor puts that one back, so devices have to be destroyed in the reverse
 * order of their creation. OpenLink checks and escapes a link before it calls the virtual Show, so
 * a derived class that replaces Show still gets checked links.
 */
#include "Engine/Device/Device.h"

#include "Engine/Base/Log.h"
#include "Engine/Data/Cipher.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Drawing/Screen.h"

#include <SDL.h>
#include <fmt/format.h>
#include <sys/utsname.h>

#include <algorithm>
#include <fstream>
#include <utility>

namespace Engine {

static Device* sCurrent = nullptr;

Device::Device() : mBefore(std::exchange(sCurrent, this)) {}
Device::~Device() { sCurrent = mBefore; }

Device& Device::Current() {
    if (!sCurrent) {
        static Device real; // its constructor makes it the current device
    }
    return *sCurrent;
}

Vec2 Device::ScreenSize() const { return Screen::Current().Size(); }
Box Device::SafeArea() const { return {{}, ScreenSize()}; }

// ---- Links and clipboard ----

// Links to mails contain texts with spaces and line breaks, which have to be escaped.
static std::string Escaped(const std::string& link) {
    std::string escaped;
    // A space becomes "%20", and é, which is two bytes in UTF-8, becomes "%C3%A9". The percent
    // sign itself stays, so that a link that is already escaped isn't escaped twice.
    for (unsigned char c : link)
        escaped += c <= ' ' || c > '~' || std::strchr("\"<>\\^`{|}", c) ? fmt::format("%{:02X}", c) : std::string(1, c);
    return escaped;
}

bool Device::OpenLink(const std::string& link) {
    for (std::string_view kind : {"http://", "https://", "mailto:", "market:"})
        if (SDL_strncasecmp(link.c_str(), kind.data(), kind.size()) == 0)
            return Show(Escaped(link));
    LogError("The link {} isn't opened: it is no web page, no mail and no page of the store", link);
    return false;
}

bool Device::Show(const std::string& link) {
    if (SDL_OpenURL(link.c_str()) == 0)
        return true;
    LogWarning("The link {} can't be opened: {}", link, SDL_GetError());
    return false;
}

void Device::KeepScreenOn() { SDL_DisableScreenSaver(); }

void Device::SetClipboard(const std::string& text) {
    if (SDL_SetClipboardText(text.c_str()) != 0)
        LogWarning("Nothing can be copied: {}", SDL_GetError());
}

// ---- What it is ----

std::string Device::AppVersion() const { return "1.0.0"; }

int64_t Device::FreeStorage() const {
    std::filesystem::path folder = *DataFolder::Current().PathOf("device");
    // std::filesystem::space fails for a missing path, so the loop climbs to the nearest folder
    // that exists.
    while (!std::filesystem::exists(folder)) // the folder may not exist before the first file is saved
        folder = folder.parent_path();
    return static_cast<int64_t>(std::filesystem::space(folder).available);
}

int Device::Memory() const { return SDL_GetSystemRAM(); }

std::string Device::Language() const {
    std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    if (!locales || !locales->language)
        return "en";
    std::string language = locales->language;
    return language == "zh" && locales->country ? language + "-" + locales->country : language;
}

std::string Device::Model() const {
    std::string model;
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    return model.empty() ? "unknown" : model;
}

std::string Device::System() const {
    utsname system;
    return uname(&system) == 0 ? fmt::format("{} {}", system.sysname, system.release) : SDL_GetPlatform();
}

static bool IsGuid(const std::string& text) {
    // Lengths are compared too, so 36 characters with a line break after them don't fit. An x in
    // the form stands for a hex digit, and a dash for itself.
    auto fits = [](char c, char form) { return form == 'x' ? std::isxdigit(static_cast<unsigned char>(c)) != 0 : c == form; };
    return std::ranges::equal(text, std::string_view("xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx"), fits);
}

// With another id, the player would lose his account. So there is a copy in the preferences.
std::string Device::Id() {
    const std::string name = "device";
    std::string stored = DataFolder::Current().Read(name).value_or(""), copy = Preferences::Current().Text(name);
    // The file counts before the copy, and a new id is made only if neither is a GUID. Writing the
    // result back to both places repairs the damaged one from the other.
    std::string id = IsGuid(stored) ? stored : IsGuid(copy) ? copy : NewGuid();
    if (id != stored)
        DataFolder::Current().Write(name, id);
    Preferences::Current().Set(name, id);
    return id;
}

} // namespace Engine
