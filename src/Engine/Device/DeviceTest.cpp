/*
 * Checks the links, the id, the clipboard and the language of a device. The first test makes a
 * device of its own, which becomes the current one and notes links instead of opening them; the
 * others use the device that is current without it.
 */
#include "Engine/Device/Device.h"

#include "Engine/Data/DataFolder.h"
#include "Engine/Data/Preferences.h"
#include "Engine/Drawing/Screen.h"
#include "Harness/EngineTest.h"

#include <SDL.h>

namespace Engine {

struct DeviceTest : EngineTest {};

TEST_F(DeviceTest, OpensOnlyPagesAndMails) {
    // Show comes after the check and the escaping in OpenLink, so overriding it reveals exactly
    // what would be opened.
    struct : Device {
        std::string shown;
        bool Show(const std::string& link) override {
            shown = link;
            return true;
        }
    } phone;
    // The first text is the link, the second what Show has to get. An empty second text means that
    // the link is refused.
    const std::pair<const char*, const char*> links[] = {
        {"https://example.com/a?b=1&c=%20#d", "https://example.com/a?b=1&c=%20#d"},
        {"HTTP://example.com", "HTTP://example.com"},
        {"mailto:help@example.com?subject=A b&body= \n$(id)`x`é",
         "mailto:help@example.com?subject=A%20b&body=%20%0A$(id)%60x%60%C3%A9"},
        {"market://details?id=hexmoor", "market://details?id=hexmoor"},
        {"file:///etc/passwd", ""},
        {"--help", ""},
        {"javascript:alert(1)", ""},
        {"", ""}};
    for (auto [link, shown] : links) {
        phone.shown.clear();
        EXPECT_EQ(Device::Current().OpenLink(link), *shown != 0) << link;
        EXPECT_EQ(phone.shown, shown);
    }
    play.ExpectError("The link file:///etc/passwd isn't opened");
    play.ExpectError("The link --help isn't opened");
    play.ExpectError("The link javascript:alert(1) isn't opened");
    play.ExpectError("The link  isn't opened");
}

TEST_F(DeviceTest, KeepsItsIdWithThePlayersFiles) {
    Device& device = Device::Current();
    EXPECT_GT(device.FreeStorage(), 0); // before there is any file
    std::string id = device.Id();
    EXPECT_EQ(id.size(), 36u);
    // The first id is whole; the others are empty, too short, too long by a line break, or of the
    // right length but without hex digits. The copy in the preferences brings the id back each
    // time.
    for (const std::string& damaged : {id, std::string(), id.substr(0, 20), id + "\n", std::string(36, 'x')}) {
        DataFolder::Current().Write("device", damaged);
        EXPECT_EQ(device.Id(), id) << damaged;
        EXPECT_EQ(DataFolder::Current().Read("device"), id);
    }
    Preferences::Current().Set("device", "damaged");
    EXPECT_EQ(device.Id(), id);
    Preferences::Current().Delete("device");
    DataFolder::Current().Delete("device");
    EXPECT_NE(device.Id(), id);
}

TEST_F(DeviceTest, CopiesATextToPasteElsewhere) {
    Screen::Current().TakePicture(); // the clipboard is there once something is drawn
    Device::Current().SetClipboard("Player 12");
    std::unique_ptr<char, decltype(&SDL_free)> pasted(SDL_GetClipboardText(), SDL_free);
    EXPECT_STREQ(pasted.get(), "Player 12");
}

TEST_F(DeviceTest, TellsTheLanguage) {
    // The country is kept for Chinese but dropped for German, and "C" names no language, so the
    // default is expected.
    for (auto [set, language] : {std::pair("de_AT.UTF-8", "de"), std::pair("zh_TW.UTF-8", "zh-TW"), std::pair("C", "en")}) {
        SDL_setenv("LANG", set, 1);
        EXPECT_EQ(Device::Current().Language(), language);
    }
}

} // namespace Engine
