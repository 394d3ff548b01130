#pragma once
#include "App/Screens/UIScreen.h"

namespace Quarrow::Common {

// A notice that the player acknowledges. UISystem::ShowModalMessageBox opens one.
class GenericMessageBox : public UIScreen {
public:
    using Callback = std::function<void(int result)>;
    struct Notice {
        std::string title, message;
        int64_t type = 0; // all but MB_OK have a second button
        std::string okyesText, nocancelText;
        Callback callback;
        bool enableBackButton = false; // the back key answers as OK does
    };

    Ref<Button> REQUIRED(buttonOkYes);
    Ref<Button> OPTIONAL(buttonNoCancel);
    Ref<Button> OPTIONAL(buttonClose); // hidden: a notice has to be answered
    Ref<Label> OPTIONAL(titleTextUI);
    Ref<Label> OPTIONAL(messageTextUI);
    Ref<Image> OPTIONAL(headerIcon);
    Ref<Image> OPTIONAL(bodyIcon);

    void Show(Notice notice);
    void SetIcons(const std::string& headerResPath, const std::string& bodyIconResPath); // one that isn't there stays as it is
    void LetBackKeyCancel();                                                             // the result is then IDCANCEL
    void OnBack() override;

private:
    void Created() override;
    void Answer(int result);

    Notice mNotice;
    int mBackKeyResult = 0;
    std::vector<std::shared_ptr<Sprite>> mIcons;
};

} // namespace Quarrow::Common
