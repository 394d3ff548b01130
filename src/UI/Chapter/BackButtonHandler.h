#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

class MiniGameHandler;

// Turns the device's back key into the one thing that "back" means in a chapter just now; when there is nothing to close, that
// is opening the settings. It is asked last: screens, the hint panel, a video and a post take the key themselves.
class BackButtonHandler : public Component {
public:
    Ref<Object> FIELD(dialogueObject);           // the key does nothing while this is active
    Ref<MiniGameHandler> FIELD(miniGameHandler); // the scene's, unless given

private:
    void Created() override;
    void Enabled() override;
    void OnChapterCompleted() { mIsChapterCompleted = true; }

    bool IsListening() const;
    bool IsBusy() const;
    void GoBack();
    void CloseCloseUp();
    void GoBackInMiniGame();

    bool mIsChapterCompleted = false;
};

} // namespace Quarrow::Common
