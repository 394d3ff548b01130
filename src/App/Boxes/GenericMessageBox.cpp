/*
 * Shows a notice with one or two buttons and hands the answer to the notice's callback. Show fills
 * in the texts and keeps the notice. The buttons and Back then lead to Answer, which calls back
 * and asks the UISystem to close the box.
 */
#include "App/Boxes/GenericMessageBox.h"

#include "App/Screens/UISystem.h"

namespace Quarrow::Common {

COMPONENT(GenericMessageBox)

void GenericMessageBox::Created() {
    buttonOkYes->_Clicked.Listen(this, [this] { Answer(UISystem::IDOK); });
    // The type is looked up at the click, since the notice arrives after Created.
    buttonNoCancel->_Clicked.Listen(this,
                                    [this] { Answer(mNotice.type == UISystem::MB_YESNO ? UISystem::IDNO : UISystem::IDCANCEL); });
}

void GenericMessageBox::Show(Notice notice) {
    mNotice = std::move(notice);
    titleTextUI->_Text = mNotice.title;
    messageTextUI->_Text = mNotice.message;
    buttonOkYes->Owner()->GetBelow<Label>(true)->_Text = mNotice.okyesText;
    buttonNoCancel->Owner()->GetBelow<Label>(true)->_Text = mNotice.nocancelText;
    // Set in both cases, so a box shown again after MB_OK gets its second button back.
    buttonNoCancel->Owner()->SetActive(mNotice.type != UISystem::MB_OK);
    SetShown(buttonClose, false);
}

void GenericMessageBox::SetIcons(const std::string& headerResPath, const std::string& bodyIconResPath) {
    // An empty path or a file that is not there leaves the icon as it was. mIcons holds on to the
    // loaded sprites, as the image is given a plain pointer.
    for (const auto& [image, path] : {std::pair(headerIcon, headerResPath), std::pair(bodyIcon, bodyIconResPath)})
        if (!path.empty() && Assets::Current().FindFile(path))
            image->_Sprite = mIcons.emplace_back(Assets::Current().Load<Sprite>(path, Who())).get();
}

// Back gives the same answer as the first button, or none if the notice does not allow it.
void GenericMessageBox::OnBack() {
    if (mNotice.enableBackButton)
        Answer(UISystem::IDOK);
}

// The callback may open other screens, or leave the scene and so destroy the box.
void GenericMessageBox::Answer(int result) {
    Ref<GenericMessageBox> self = this;
    // The callback is taken out before it runs, so a second click while the box closes cannot call
    // it again.
    if (Callback callback = std::exchange(mNotice.callback, nullptr))
        Guard(this, [&] { callback(result); });
    if (self)
        UISystem::pInstance()->Close(self);
}

} // namespace Quarrow::Common
