// The main menus' ways out of the app.
#include "Engine/Device/Device.h"
#include "UI/Menus/Unfold.h"
#include "UI/Settings/Links.h"
#include "UI/Sharing/ShareApp.h"

namespace Quarrow::OZC {

// Taps lead straight to a free function: sharing goes to ShareApp, subscribing to the page whose
// address the setting "subscribe_link" holds. Started connects the buttons in code.
class MainMenuConnectUs : public Component {
public:
    Ref<Button> OPTIONAL(shareButton);
    Ref<Button> OPTIONAL(subscribeButton);

    void OnShareButtonClick() { ShareApp(); }
    void OnSubscribeButtonClick() { OpenPageOfSetting("subscribe_link"); }

private:
    void Started() override {
        shareButton->_Clicked.Listen(this, &MainMenuConnectUs::OnShareButtonClick);
        subscribeButton->_Clicked.Listen(this, &MainMenuConnectUs::OnSubscribeButtonClick);
    }
};

// Promotes another game. Content wires its buttons.
class MainMenuMoreGames : public Component {
public:
    std::string FIELD(android_url); // its store page
    Ref<Object> OPTIONAL(moreButtonImage);
    Ref<Object> REQUIRED(morePanelObject);

    // Each call reverses the one before. The panel is switched first, and the arrow then follows
    // the state it ended in.
    void OnMoreButtonClick() { FlipPanel(this, morePanelObject, moreButtonImage); }
    void OnDownloadButtonClick() {
        // With an empty address a tap opens nothing.
        if (!android_url.empty())
            Device::Current().OpenLink(android_url);
    }
};

// MainMenuMoreGames lists its handlers because content calls them by name.
COMPONENT(MainMenuConnectUs)
COMPONENT(MainMenuMoreGames, OnMoreButtonClick, OnDownloadButtonClick)

} // namespace Quarrow::OZC
