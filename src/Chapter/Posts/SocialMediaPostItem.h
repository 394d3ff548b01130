#pragma once
#include "Chapter/Posts/SocialmediaPostData.h"

namespace Quarrow::Common {

class SocialMediaPostHandler;

// One message of a thread.
class SocialMediaMessageWidgetItem : public Component {
public:
    Ref<Object> REQUIRED(titleParent);
    Ref<Label> REQUIRED(titleText);
    Ref<Label> REQUIRED(messageText);
    Ref<Image> FIELD(profilePic);

    void SetText(const std::string& title, const std::string& message);
    void SetProfilePic(Ref<Sprite> sprite);
};

// The phone: first the notification, then the post. It is made anew for each, and its pictures go with it.
class SocialMediaPostItem : public Component {
public:
    Ref<Object> REQUIRED(notificationPanel);
    Ref<Label> REQUIRED(notificationTime);
    Ref<Label> REQUIRED(notificationDate);
    Ref<Label> REQUIRED(notificationText);
    Ref<Object> REQUIRED(postPanel);
    Ref<Image> FIELD(postImage);    // used by posts with a picture
    Ref<Label> FIELD(messageTitle); // used by posts with messages, as is the time
    Ref<Label> FIELD(messageTime);
    // The notification's badge and the title bar, for each kind of post.
    std::vector<Ref<Object>> FIELD(pictureParts);
    std::vector<Ref<Object>> FIELD(messageParts);
    Ref<Object> REQUIRED(MessageWidgetItemParent);
    Ref<Object> REQUIRED(_MessageWidgetItem);

    void ShowSocialMediaPost(Ref<SocialMediaPostHandler> handler, const SocialmediaPostData& post);
    void OnNotificationCloseButtonClick() { ShowPost(true); }
    void OnCloseButtonClick();

private:
    void Enabled() override;
    void Disabled() override { mHandles.clear(); }
    void ShowPost(bool show);
    Routine LoadImages(std::string picture, std::vector<SocialmediaPostData::MessageList> messages);
    Routine LoadImage(std::string address, std::function<void(Ref<Sprite>)> show);

    Ref<SocialMediaPostHandler> mHandler;
    std::vector<Ref<SocialMediaMessageWidgetItem>> mMessages;
    std::vector<std::shared_ptr<Sprite>> mHandles;
};

} // namespace Quarrow::Common
