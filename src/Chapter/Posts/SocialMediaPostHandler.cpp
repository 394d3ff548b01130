#include "Chapter/Posts/SocialMediaPostHandler.h"

#include "App/PlayerData/UserGameData.h"
#include "App/Sound/VelloSoundManager.h"
#include "Chapter/Audio/SceneAudio.h"
#include "Chapter/Posts/SocialMediaPostItem.h"
#include "Chapter/Story/SceneFlowcharts.h"
#include "Engine/Content/Content.h"
#include "Engine/Core/Assets/SceneFile.h"
#include "Flow/Command.h"

namespace Quarrow::Common {

DATA_ASSET(SocialmediaPostData)
COMPONENT(SocialMediaPostHandler, OnSlideComplete)

// In the chapter's save: the command whose post is open. The story waits for its end, also at the next visit.
static const std::string cOpenPost = "open_post";

void SocialMediaPostHandler::ShowPictogramPost(Ref<SocialmediaPostData> post, bool isLastPost) {
    m_IsLastPost = isLastPost;
    if (!post)
        return OnSlideComplete();
    HideExpanedView(); // one that is still there gives way
    blackOverlay->SetActive(true);
    Start(Ring());
    mLoading = Start(LoadView(post));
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
        co_await NextFrame(); // the block that asked may be the one that waits for the message
        m_IsLastPost = true;
        co_return OnSlideComplete();
    }
    inspectCanvas->SetActive(true);
    mExpView = file->Template()->Copy(inspectCanvas);
    _IsSocialMediaActive = true;
    mExpView->Get<SocialMediaPostItem>()->ShowSocialMediaPost(this, *post);
}

void SocialMediaPostHandler::OnSlideComplete() {
    HideExpanedView();
    UserGameData::SetString(cOpenPost, "");
    Flow::Flowchart::BroadcastStoryMessage("pictogram_closed");
}

void SocialMediaPostHandler::HideExpanedView() {
    mLoading.Stop();
    _IsSocialMediaActive = false;
    if (m_IsLastPost && blackOverlay)
        blackOverlay->SetActive(false);
    if (!mExpView)
        return;
    mExpView->Destroy();
    inspectCanvas->SetActive(false);
    VelloSoundManager::ApplySnapShot("Snapshot");
}

} // namespace Quarrow::Common

namespace Storyflow::Extension {

// The block goes on at once. What follows the post waits for "pictogram_closed".
class ShowPictagramPost : public Flow::Command {
    Ref<Quarrow::Common::SocialmediaPostData> FIELD(SocialmediaPostData);
    Flow::Holder<bool> FIELD(IsLastPost);

    void Started() override { Start(Resume()); }
    void OnEnter() override {
        Show();
        Continue();
    }

    std::string Place() const { return fmt::format("{}#{}", Owner()->Path(), CommandIndex()); }

    void Show() {
        if (Ref<SocialMediaPostHandler> handler = SocialMediaPostHandler::Instance()) {
            mWasShown = true;
            UserGameData::SetString(cOpenPost, Place());
            handler->ShowPictogramPost(SocialmediaPostData, Value(IsLastPost));
        }
    }

    Routine Resume() {
        Ref<SceneFlowcharts> stories = Owner()->GetAbove<SceneFlowcharts>();
        co_await Until([stories] { return !stories || stories->IsDone; });
        if (!mWasShown && UserGameData::GetString(cOpenPost) == Place())
            Show();
    }

    bool mWasShown = false;
};
COMPONENT(ShowPictagramPost)

} // namespace Storyflow::Extension
