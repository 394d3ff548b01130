#include "Flow/Dialogue/MenuDialog.h"

#include "Engine/Base/Log.h"
#include "Engine/Core/Objects/Showing.h"
#include "Engine/Core/Objects/World.h"
#include "Engine/Text/Label.h"
#include "Flow/Dialogue/DialogInUse.h"

namespace Flow {

COMPONENT(MenuDialog, Clear)

Ref<MenuDialog> MenuDialog::GetMenuDialog() { return DialogInUse<MenuDialog>::Find(); }

void MenuDialog::Created() {
    DialogInUse<MenuDialog>::Note(this);
    for (size_t i = 0; i < buttons.size(); i++)
        if (buttons[i]) {
            buttons[i]->_Clicked.Listen(this, [this, i] { Choose(i); });
            buttons[i]->Owner()->SetActive(i < mChoices.size()); // a file may show it
        }
    Owner()->SetActive(HasOptions());
}

bool MenuDialog::AddOption(const std::string& text, bool interactable, std::function<void()> choose) {
    size_t index = mChoices.size();
    if (index >= buttons.size() || !buttons[index]) {
        LogError("{} has no button for the choice \"{}\"", Who(), text);
        return false;
    }
    mChoices.push_back(std::move(choose));
    mOfferedAt = World::Current().Now();
    buttons[index]->SetInteractable(interactable);
    buttons[index]->Owner()->SetActive(true);
    SetText(buttons[index]->Owner()->GetBelow<Label>(true), text);
    Owner()->SetActive(true);
    return true;
}

bool MenuDialog::TakesTaps() const { return HasOptions() && World::Current().Now() - mOfferedAt >= 0.5; }

void MenuDialog::Clear() {
    mChoices.clear();
    ShowAll(buttons, false);
    Owner()->SetActive(false);
}

void MenuDialog::Choose(size_t index) {
    if (index >= mChoices.size() || !TakesTaps())
        return;
    auto choose = mChoices[index];
    Clear();
    choose();
}

} // namespace Flow
