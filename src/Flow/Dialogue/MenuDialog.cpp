/*
 * Shows choices on a fixed row of buttons and calls back for the one that is tapped. Choice i
 * belongs to button i throughout: AddOption refuses a choice without a button, so Frame can use
 * the buttons unchecked.
 */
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
            // Options may have been added before this runs; their buttons stay visible.
            buttons[i]->Owner()->SetActive(i < mChoices.size()); // a file may show it
        }
    Owner()->SetActive(HasOptions());
}

bool MenuDialog::AddOption(std::function<std::string()> text, bool interactable, std::function<void()> choose) {
    size_t index = mChoices.size();
    if (index >= buttons.size() || !buttons[index]) {
        LogError("{} has no button for the choice \"{}\"", Who(), text());
        return false;
    }
    mChoices.emplace_back(std::move(text), std::move(choose));
    // Each option starts the waiting time anew: after one at 10.0, taps count from 10.5.
    mOfferedAt = World::Current().Now();
    buttons[index]->SetInteractable(interactable);
    buttons[index]->Owner()->SetActive(true);
    Owner()->SetActive(true);
    // Writes the labels at once, so the button doesn't appear with an old text.
    Frame();
    return true;
}

void MenuDialog::Frame() {
    for (size_t i = 0; i < mChoices.size(); i++)
        SetText(buttons[i]->Owner()->GetBelow<Label>(true), mChoices[i].text());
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
    // Copied because Clear destroys the choices. Clearing comes first, so that the callback can
    // offer new ones.
    auto choose = mChoices[index].choose;
    Clear();
    choose();
}

} // namespace Flow
