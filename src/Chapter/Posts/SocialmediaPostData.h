#pragma once
#include "App/Localization/LocaleString.h"
#include "Engine/Core/Assets/Asset.h"

namespace Quarrow::Common {

// One post on the heroine's phone: its notification, and the thread that opens from it.
struct SocialmediaPostData : DataAsset {
    // A text whose default is empty is left out, whatever its id says.
    struct MessageList {
        LocaleString FIELD(title);
        LocaleString FIELD(message);
        std::string FIELD(profile_img); // an address; empty for none
    };

    LocaleString FIELD(not_time);
    LocaleString FIELD(not_date);
    LocaleString FIELD(not_message);
    bool FIELD(isMessage); // a chat with a title, and no picture post
    LocaleString FIELD(message_title);
    std::string FIELD(post_img);
    std::vector<MessageList> FIELD(messageList);
};

} // namespace Quarrow::Common
