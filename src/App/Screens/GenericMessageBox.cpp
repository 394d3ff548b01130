/*
 * Fills a box from a Notice and turns each press, or the back key, into one result for the
 * notice's callback, after which the box closes itself. Show has to run first: it stores the
 * notice that the button handlers read later, and it resets what the back key does.
 */
#include "App/Screens/GenericMessageBox.h"

#include "App/Screens/UISystem.h"

namespace Quarrow::Common {

COMPONENT(GenericMessageBox)

void GenericMessageBox::Created() {
    buttonOkYes->_Clicked.Listen(this, [this] { Answer(UISystem::IDOK); });
    buttonNoCancel->_Clicked.Listen(this,
                                    [this] { Answer(mNotice.type == UISystem::MB_YESNO ? UISystem::IDNO : UISystem::IDCANCEL); });
}

void GenericMessageBox::Show(Notice notice) {
    mNotice = std::move(notice);
    LogInfo("The player reads \"{}\"", mNotice.title);
    // Zero makes OnBack ignore the key. LetBackKeyCancel counts only after Show, which overwrites
    // the result here.
    mBackKeyResult = mNotice.enableBackButton ? UISystem::IDOK : 0;
    titleTextUI->_Text = mNotice.title;
    messageTextUI->_Text = mNotice.message;
    SetShown(buttonOkYes, true);
    SetShown(buttonNoCancel, mNotice.type != UISystem::MB_OK);
    SetShown(buttonClose, false);
    for (const auto& [button, text] :
         {std::pair(buttonOkYes, mNotice.okyesText), std::pair(buttonNoCancel, mNotice.nocancelText)})
        if (Ref<Label> label = button->Owner()->GetBelow<Label>(true)) // it may have an icon instead
            label->_Text = text;
}

void GenericMessageBox::SetIcons(const std::string& headerResPath, const std::string& bodyIconResPath) {
    // The image gets a bare pointer, so mIcons has to own the sprite for as long as the box lives.
    for (const auto& [image, path] : {std::pair(headerIcon, headerResPath), std::pair(bodyIcon, bodyIconResPath)})
        if (!path.empty() && Assets::Current().FindFile(path))
            image->_Sprite = mIcons.emplace_back(Assets::Current().Load<Sprite>(path, Who())).get();
}

void GenericMessageBox::LetBackKeyCancel() { mBackKeyResult = UISystem::IDCANCEL; }

void GenericMessageBox::OnBack() {
    if (mBackKeyResult)
        Answer(mBackKeyResult);
}

// The callback may open other screens, or leave the scene and so destroy the box.
void GenericMessageBox::Answer(int result) {
    // This reference turns null when the callback destroys the box, and the check below then skips
    // Close.
    Ref<GenericMessageBox> self = this;
    // Taking the callback out keeps a second press from calling it again.
    if (Callback callback = std::exchange(mNotice.callback, nullptr))
        Guard(this, [&] { callback(result); });
    if (self)
        UISystem::Instance()->Close(self);
}

} // namespace Quarrow::Common
