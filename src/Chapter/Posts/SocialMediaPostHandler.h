#pragma once
#include "App/Base/Singleton.h"
#include "Chapter/Posts/SocialmediaPostData.h"

namespace Quarrow::Common {

// Shows a chapter's posts, one at a time. After each, the story receives "pictogram_closed", also when the post couldn't be
// shown.
class SocialMediaPostHandler : public SceneSingleton<SocialMediaPostHandler> {
public:
    std::string FIELD(pictageamPostItem); // the address of the view
    Ref<Object> REQUIRED(inspectCanvas);
    Ref<Object> REQUIRED(blackOverlay); // stays between the posts of a series
    Ref<SoundClip> FIELD(_notificationSound);

    void ShowPictogramPost(Ref<SocialmediaPostData> post, bool isLastPost);
    void OnSlideComplete();

private:
    void InstanceCreated() override {
        inspectCanvas->Add<LiveInput>();
        inspectCanvas->SetActive(false);
    }
    void Disabled() override { HideExpanedView(); }
    Routine LoadView(Ref<SocialmediaPostData> post);
    Routine Ring();
    void HideExpanedView();

    Ref<Object> mExpView;
    RoutineTicket mLoading;
    bool mIsLastPost = true;
};

} // namespace Quarrow::Common
