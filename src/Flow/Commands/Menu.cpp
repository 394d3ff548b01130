#include "Flow/Commands/Menu.h"

#include "Engine/Base/Log.h"
#include "Flow/Dialogue/MenuDialog.h"

namespace Flow {

COMPONENT(Menu)

// Of several Menus in a row, the last one shows them all and waits. So a story can be resumed at any of them.
Routine Menu::Run() {
    if (ParentBlock()->CommandAt(CommandIndex() + 1).As<Menu>())
        co_return;
    mIsAnswered = false;
    Choice choice = std::make_shared<Ref<Menu>>();
    for (const Ref<Menu>& menu : Row())
        if (Ref<Block> block = menu->Target(); block && block->IsAboutToResume())
            *choice = menu;
    if (!*choice)
        co_await Offer(choice);
    if (!*choice)
        co_return;
    (*choice)->mWasChosen = true;
    mIsAnswered = true;
    Ref<Block> answer = (*choice)->Target();
    if (!answer && !(*choice)->target.empty())
        LogError("{}: there is no block {}", Who(), (*choice)->target);
    if (answer && answer->Execute())
        co_await answer->Ended();
}

std::vector<Ref<Menu>> Menu::Row() const {
    std::vector<Ref<Menu>> row;
    for (int index = CommandIndex(); Ref<Menu> menu = ParentBlock()->CommandAt(index).As<Menu>(); index--)
        row.insert(row.begin(), menu);
    return row;
}

std::vector<Ref<Block>> Menu::GetConnectedBlocks() const {
    std::vector<Ref<Block>> targets;
    for (const Ref<Menu>& menu : Row())
        targets.push_back(menu->Target());
    return targets;
}

Routine Menu::Offer(Choice choice) {
    Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog();
    if (!dialog)
        LogError("{}: the scene has no MenuDialog for \"{}\"", Who(), text);
    if (dialog && dialog->HasOptions())
        co_await Until([dialog] { return !dialog || !dialog->HasOptions(); });
    if (!dialog)
        co_return;
    dialog->Clear();
    for (const Ref<Menu>& menu : Row())
        if (!(menu->hideIfVisited && menu->mWasChosen))
            dialog->AddOption(GetFlowchart()->SubstituteVariables(menu->text), Value(menu->interactable),
                              [choice, menu] { *choice = menu; });
    if (!dialog->HasOptions())
        co_return;
    AtTheEnd withdraw([dialog, choice] {
        if (dialog && !*choice)
            dialog->Clear();
    });
    co_await Until([dialog, choice] { return !dialog || *choice; });
}

Ref<Block> Menu::Target() const { return target.empty() ? nullptr : GetFlowchart()->FindBlock(target); }

std::string Menu::GetStringId() const { return "MENU." + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()); }

} // namespace Flow
