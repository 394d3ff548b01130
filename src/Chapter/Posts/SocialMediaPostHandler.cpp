#include "Chapter/Posts/SocialMediaPostHandler.h"

#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Audio/SceneAudio.h"
#include "Chapter/Posts/SocialMediaPostItem.h"
#include "Chapter/Story/ShowingCommand.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"

namespace Quarrow::Common {

DATA_ASSET(SocialmediaPostData)
COMPONENT(SocialMediaPostHandler, OnSlideComplete)

static const std::string cOpenPost = "open_post"; // a key in the chapter's save

void SocialMediaPostHandler::ShowPictogramPost(Ref<SocialmediaPostData> post, bool isLastPost) {
    mIsLastPost = isLastPost;
    if (!post)
        return OnSlideComplete();
    HideExpanedView(); // closes a post that is still open
    blackOverlay->SetActive(true);
    Schedule(Ring()); // Start needs an active object, and this one may be the canvas, which is still hidden
    mLoading = Schedule(LoadView(post));
}

Routine SocialMediaPostHandler::Ring() {
    co_await NextFrame();
    if (SceneAudio::Instance())
        SceneAudio::Instance()->PlaySound(_notificationSound, 1);
}

Routine SocialMediaPostHandler::LoadView(Ref<SocialmediaPostData> post) {
    std::shared_ptr<SceneFile> file = co_await Content::Load<SceneFile>(pictageamPostItem);
    if (!file || !file->Template() || !file->Template()->Get<SocialMediaPostItem>()) {
        LogError("Not able to instantiate {}", pictageamPostItem);
        co_await NextFrame(); // the block that shows the post may also handle the message, and has to end first
        mIsLastPost = true;
        co_return OnSlideComplete();
    }
    inspectCanvas->SetActive(true);
    mExpView = file->Template()->Copy(inspectCanvas);
    mExpView->Get<SocialMediaPostItem>()->ShowSocialMediaPost(this, *post);
}

void SocialMediaPostHandler::OnSlideComplete() {
    HideExpanedView();
    Storyflow::Extension::ShowingCommand::NoteClosed(cOpenPost);
    Flow::Flowchart::BroadcastStoryMessage("pictogram_closed");
}

void SocialMediaPostHandler::HideExpanedView() {
    mLoading.Stop();
    if (mIsLastPost && blackOverlay)
        blackOverlay->SetActive(false);
    if (!mExpView)
        return;
    mExpView->Destroy();
    inspectCanvas->SetActive(false);
    VelloSoundManager::ApplySnapShot("Snapshot");
}

} // namespace Quarrow::Common

namespace Storyflow::Extension {

// What follows the post waits for "pictogram_closed".
class ShowPictagramPost : public ShowingCommand {
    Ref<Quarrow::Common::SocialmediaPostData> FIELD(SocialmediaPostData);
    Flow::Holder<bool> FIELD(IsLastPost);

    void Act() override {
        if (!SocialMediaPostHandler::Instance())
            LogWarning("{} shows nothing: the chapter has no posts/posts.json", Who());
        ShowAndNote();
    }

    std::string SaveKey() const override { return SocialMediaPostHandler::Instance() ? cOpenPost : ""; }
    void Show() override { SocialMediaPostHandler::Instance()->ShowPictogramPost(SocialmediaPostData, Value(IsLastPost)); }
};
COMPONENT(ShowPictagramPost)

} // namespace Storyflow::Extension
