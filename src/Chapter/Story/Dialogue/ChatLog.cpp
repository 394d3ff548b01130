#include "Chapter/Story/Dialogue/ChatLog.h"

#include "App/Base/GameMessageKeys.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"
#include "Engine/UI/LayoutGroup.h"
#include "Engine/UI/ScrollView.h"

namespace Storyflow::Extension {

COMPONENT(ChatLogItem)
COMPONENT(ChatLog, Show, Hide, SkipTriggerPoint, SwitchSide)

// If the parent isn't set, the part has one place for both sides.
static void MoveBelow(Ref<Component> part, Ref<Object> parent) {
    if (!part || !parent)
        return;
    part->Owner()->SetParent(parent, Keep::LocalPlacement);
    SetAnchoredPosition(*part->Owner(), {});
}

// Content may name the same object for both sides.
template <class T> static void ShowSide(Ref<T> left, Ref<T> right, bool isLeft, bool isShown = true) {
    ShowOnly<T>({left, right}, !isShown ? nullptr : isLeft ? left : right);
}

void ChatLogItem::Set(const std::string& name, const std::string& text, bool leftSide) {
    ShowSide(characterNameLeft->Owner()->Parent(), characterNameRight->Owner()->Parent(), leftSide);
    (leftSide ? characterNameLeft : characterNameRight)->_Text = name;
    storyText->_Text = text;
}

void ChatLog::Created() {
    for (Ref<Button> button : {chatLogOpenButtonLeft, chatLogOpenButtonRight})
        button->_Clicked.Listen(this, &ChatLog::Show);
    for (Ref<Button> button : {chatLogCloseButtonLeft, chatLogCloseButtonRight, continueButton})
        button->_Clicked.Listen(this, &ChatLog::Hide);
    skipButton->_Clicked.Listen(this, &ChatLog::SkipTriggerPoint);
    logPanel->SetActive(false); // a file may show it
    CheckOpenButtons();
}

void ChatLog::Started() {
    if (!DialogSystem::Instance())
        LogError("Missing DialogSystem In scene");
}

void ChatLog::Enabled() {
    SetShown(skipButton, false); // until it is known whether this dialogue has it
    Observe(key_ui_chatlog_available, &ChatLog::OnLogAvailable);
    Observe(key_ui_dialog_history_added, &ChatLog::OnDialogAdded);
}

// Closes the log with the dialog. Otherwise it would still be open, with the old lines, when the next dialogue begins.
void ChatLog::Disabled() {
    if (!World::Current().IsClearing() && logPanel->IsActiveSelf())
        Hide();
}

// Asked every frame, because lines without a portrait change these two as well, but send the log no message.
void ChatLog::LateFrame() {
    SetShown(skipButton, DialogSystem::Instance() && DialogSystem::Instance()->CanSkip());
    ShowNamePanel();
}

void ChatLog::ShowNamePanel() { ShowSide(namePanelLeft, namePanelRight, mLeftPosition, !nameText || !nameText->_Text.empty()); }

void ChatLog::OnDialogAdded(int count) {
    mDialogCount = count;
    CheckOpenButtons();
}

void ChatLog::OnLogAvailable(bool available, bool leftSide) {
    ShowSide(chatLogOpenButtonLeft, chatLogOpenButtonRight, leftSide, available);
    ShowSide(chatLogCloseButtonLeft, chatLogCloseButtonRight, leftSide, available);
}

void ChatLog::CheckOpenButtons() {
    ShowSide(chatLogOpenButtonLeft, chatLogOpenButtonRight, !mLeftPosition, mDialogCount > 0 && !logPanel->IsActiveSelf());
}

void ChatLog::Show() {
    logPanel->SetActive(true);
    CheckOpenButtons();
    Post(key_ui_chatlog_open_window, true);
    ListHistory();
}

// Lists all lines but the one on screen, and scrolls to the latest.
void ChatLog::ListHistory() {
    for (const Ref<Object>& entry : contentParent->Children())
        if (entry != itemTemplate)
            entry->Destroy();
    const std::vector<DialogData>& lines = DialogSystem::Instance()->pDialogList();
    for (size_t i = 0; i + 1 < lines.size(); i++) {
        Ref<Object> entry = Spawn(itemTemplate, contentParent);
        entry->Get<ChatLogItem>()->Set(lines[i].characterName, lines[i].DailogString,
                                       lines[i].side == Flow::FacingDirection::Right);
    }
    if (Ref<LayoutGroup> layout = contentParent->Get<LayoutGroup>())
        layout->Arrange();
    if (Ref<ScrollView> scroll = contentParent->GetAbove<ScrollView>())
        scroll->SetPosition({0, 1});
}

void ChatLog::Hide() {
    logPanel->SetActive(false);
    CheckOpenButtons();
    Post(key_ui_chatlog_open_window, false);
}

void ChatLog::SkipTriggerPoint() {
    DialogSystem::Instance()->DoSkip();
    Hide();
}

void ChatLog::SwitchSide(bool positionLeft) {
    mLeftPosition = positionLeft;
    CheckOpenButtons();
    ShowNamePanel();
    ShowSide(chatLogCloseButtonLeft, chatLogCloseButtonRight, !positionLeft);
    MoveBelow(tapToContinueVisual, positionLeft ? continueBtnRightPos : continueBtnLeftPos);
    MoveBelow(nameText, positionLeft ? nameTextLeftPos : nameTextRightPos);
    if (_CanShiftNameText && nameText)
        ShiftNameText();
}

void ChatLog::ShiftNameText() {
    Ref<UIRect> rect = nameText->Get<UIRect>();
    nameText->_Align = mLeftPosition ? Align::End : Align::Start;
    nameText->_VerticalAlign = VerticalAlign::Middle;
    rect->_Pivot = {mLeftPosition ? 1.f : 0.f, 0.5f};
    if (mLeftPosition)
        rect->SetOffsets({180, 20}, {-20, 0});
    else
        rect->SetOffsets({20, 25}, {-180, 0});
}

} // namespace Storyflow::Extension
