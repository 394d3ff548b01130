#pragma once
#include "App/Base/Namespaces.h"

namespace Storyflow::Extension {

// One earlier line. Each name lies on a panel of its own.
class ChatLogItem : public Component {
public:
    Ref<Label> REQUIRED(characterNameLeft);
    Ref<Label> REQUIRED(characterNameRight);
    Ref<Label> REQUIRED(storyText);

    void Set(const std::string& name, const std::string& text, bool leftSide);
};

// Beside a say dialog: lists the dialogue's earlier lines, offers its skip, and keeps the name on the speaker's side and the
// buttons on the other.
class ChatLog : public Component {
public:
    Ref<Object> REQUIRED(logPanel);
    Ref<Object> REQUIRED(contentParent);
    Ref<Object> REQUIRED(itemTemplate); // has a ChatLogItem
    Ref<Button> REQUIRED(skipButton);
    Ref<Button> REQUIRED(continueButton);
    Ref<Button> REQUIRED(chatLogOpenButtonLeft);
    Ref<Button> REQUIRED(chatLogOpenButtonRight);
    Ref<Button> OPTIONAL(chatLogCloseButtonLeft);
    Ref<Button> OPTIONAL(chatLogCloseButtonRight);

    Ref<UIRect> FIELD(tapToContinueVisual);
    Ref<Object> FIELD(continueBtnLeftPos);
    Ref<Object> FIELD(continueBtnRightPos);
    Ref<Label> FIELD(nameText);
    Ref<Object> OPTIONAL(namePanelLeft);
    Ref<Object> OPTIONAL(namePanelRight);
    Ref<Object> FIELD(nameTextLeftPos);
    Ref<Object> FIELD(nameTextRightPos);
    bool FIELD(_CanShiftNameText, false); // leaves room for a portrait on the name's panel

    void Show();
    void Hide();
    void SkipTriggerPoint();
    void SwitchSide(bool positionLeft);

private:
    void Created() override;
    void Started() override;
    void Enabled() override;
    void Disabled() override;
    void LateFrame() override;
    void OnDialogAdded(int count);
    void OnLogAvailable(bool available, bool leftSide);
    void CheckOpenButtons();
    void ShowNamePanel();
    void ListHistory();
    void ShiftNameText();

    int mDialogCount = 0; // before the line on screen
    bool mLeftPosition = true;
};

} // namespace Storyflow::Extension
