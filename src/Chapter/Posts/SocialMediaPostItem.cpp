/*
 * Fills the phone with a post's texts at once and with its pictures as they load.
 * ShowSocialMediaPost comes first, since it sets the handler that closing needs; it makes a widget
 * for each message, shows the notification and starts the loading. Closing the notification opens
 * the post, and closing the post hands control back to the handler. The back key takes the same
 * two steps.
 */
#include "Chapter/Posts/SocialMediaPostItem.h"

#include "Chapter/Posts/SocialMediaPostHandler.h"
#include "Engine/Content/Content.h"
#include "Engine/Input/BackKey.h"

namespace Quarrow::Common {

COMPONENT(SocialMediaMessageWidgetItem)
COMPONENT(SocialMediaPostItem, OnNotificationCloseButtonClick, OnCloseButtonClick)

void SocialMediaMessageWidgetItem::SetText(const std::string& title, const std::string& message) {
    titleParent->SetActive(!title.empty());
    titleText->_Text = title;
    // An empty message leaves the label as it is, while an empty title hides its parent.
    if (!message.empty())
        messageText->_Text = message;
}

void SocialMediaMessageWidgetItem::SetProfilePic(Ref<Sprite> sprite) {
    if (profilePic && sprite)
        profilePic->_Sprite = sprite;
}

void SocialMediaPostItem::Enabled() {
    BackKey::Current().Observe(this, [this] {
        if (notificationPanel->IsActive())
            OnNotificationCloseButtonClick();
        else
            OnCloseButtonClick();
        return true;
    });
}

static std::string TextOf(const LocaleString& text) { return text._DefaultText.empty() ? "" : text.GetLocalized(); }

void SocialMediaPostItem::ShowSocialMediaPost(Ref<SocialMediaPostHandler> handler, const SocialmediaPostData& post) {
    mHandler = handler;
    // For the labels that a phone may lack; the notification's labels are required and written
    // directly.
    auto write = [](Ref<Label> label, const LocaleString& text) { SetText(label, text.GetLocalized()); };
    notificationTime->_Text = post.not_time.GetLocalized();
    notificationDate->_Text = post.not_date.GetLocalized();
    notificationText->_Text = post.not_message.GetLocalized();
    write(messageTitle, post.message_title);
    write(messageTime, post.not_time);
    ShowAll(pictureParts, !post.isMessage);
    ShowAll(messageParts, post.isMessage);
    SetShown(postImage, !post.post_img.empty());

    for (const SocialmediaPostData::MessageList& message : post.messageList) {
        // Widgets are added in the order of messageList, because LoadImages finds them by the same
        // index.
        mMessages.push_back(Spawn(_MessageWidgetItem, MessageWidgetItemParent)->Get<SocialMediaMessageWidgetItem>());
        mMessages.back()->SetText(TextOf(message.title), TextOf(message.message));
    }
    ShowPost(false);
    Start(LoadImages(post.post_img, post.messageList));
}

void SocialMediaPostItem::ShowPost(bool show) {
    notificationPanel->SetActive(!show);
    postPanel->SetActive(show);
}

// The handler destroys the phone in this call, so nothing here may use the item afterwards.
void SocialMediaPostItem::OnCloseButtonClick() { mHandler->OnSlideComplete(); }

// The arguments are copies because the routine goes on after ShowSocialMediaPost has returned,
// when its reference to the post may no longer hold.
Routine SocialMediaPostItem::LoadImages(std::string picture, std::vector<SocialmediaPostData::MessageList> messages) {
    co_await LoadImage(picture, [this](Ref<Sprite> sprite) { SetPicture(postImage, sprite); });
    for (size_t i = 0; i < messages.size(); i++)
        co_await LoadImage(messages[i].profile_img, [&](Ref<Sprite> sprite) { mMessages[i]->SetProfilePic(sprite); });
}

Routine SocialMediaPostItem::LoadImage(std::string address, std::function<void(Ref<Sprite>)> show) {
    if (address.empty())
        co_return;
    if (std::shared_ptr<Sprite> sprite = co_await Content::Load<Sprite>(address)) {
        // The image gets a plain Ref, so the shared pointer is kept here until Disabled clears it.
        mHandles.push_back(sprite);
        show(sprite.get());
    }
}

} // namespace Quarrow::Common
