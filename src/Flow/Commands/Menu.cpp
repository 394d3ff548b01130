#include "Flow/Commands/Menu.h"

#include "Engine/Base/Log.h"
#include "Flow/Dialogue/MenuDialog.h"

namespace Flow {

COMPONENT(Menu)

// Of several Menus in a row, the last one shows them all and waits. So a story can be resumed at any of them.
void Menu::OnEnter() {
    if (ParentBlock()->CommandAt(CommandIndex() + 1).As<Menu>())
        return Continue();
    for (const Ref<Menu>& menu : Row())
        if (Ref<Block> chosen = menu->Target(); chosen && chosen->IsAboutToResume())
            return menu->Choose(Completion());
    if (Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog()) {
        mOffering = Start(Offer(dialog));
        return;
    }
    LogError("{}: the scene has no MenuDialog for \"{}\"", Who(), text);
    Continue();
}

std::vector<Ref<Menu>> Menu::Row() const {
    std::vector<Ref<Menu>> row;
    for (int index = CommandIndex(); Ref<Menu> menu = ParentBlock()->CommandAt(index).As<Menu>(); index--)
        row.insert(row.begin(), menu);
    return row;
}

Routine Menu::Offer(Ref<MenuDialog> dialog) {
    if (dialog->HasOptions())
        co_await Until([dialog] { return !dialog || !dialog->HasOptions(); });
    if (dialog)
        dialog->Clear();
    for (const Ref<Menu>& menu : Row())
        if (dialog && !(menu->hideIfVisited && menu->mWasChosen))
            dialog->AddOption(GetFlowchart()->SubstituteVariables(menu->text), Value(menu->interactable), [this, menu] {
                mShownIn = nullptr;
                menu->Choose(Completion());
            });
    if (dialog && dialog->HasOptions())
        mShownIn = dialog;
    else
        Continue();
}

Ref<Block> Menu::Target() const { return target.empty() ? nullptr : GetFlowchart()->FindBlock(target); }

void Menu::Choose(std::function<void()> completion) {
    mWasChosen = true;
    Ref<Block> block = Target();
    if (!target.empty() && !block)
        LogError("{}: there is no block {}", Who(), target);
    if (!block || !block->Execute(0, completion))
        completion();
}

void Menu::OnStopExecuting() {
    mOffering.Stop();
    if (Ref<MenuDialog> dialog = std::exchange(mShownIn, nullptr))
        dialog->Clear();
}

std::string Menu::GetStringId() const { return "MENU." + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()); }

} // namespace Flow
