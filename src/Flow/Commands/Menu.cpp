#include "Flow/Commands/Menu.h"

#include "Engine/Base/Log.h"
#include "Flow/Dialogue/MenuDialog.h"

namespace Flow {

COMPONENT(Menu)

void Menu::OnEnter() {
    Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog();
    if (CommandIndex() == 0 || !ParentBlock()->CommandAt(CommandIndex() - 1).As<Menu>())
        if (dialog)
            dialog->Clear();
    // Whatever is chosen, it is the last of the row that waits.
    int last = CommandIndex();
    while (ParentBlock()->CommandAt(last + 1).As<Menu>())
        last++;
    Ref<Menu> waiting = ParentBlock()->CommandAt(last).As<Menu>();

    bool isHidden = hideIfVisited && mWasChosen;
    if (dialog && !isHidden)
        dialog->AddOption(GetFlowchart()->SubstituteVariables(text), Value(interactable), [this, waiting] {
            if (waiting)
                Choose(waiting->Completion());
        });
    if (!dialog)
        LogError("{}: the scene has no MenuDialog for \"{}\"", Who(), text);
    bool hasChoice = dialog && dialog->Owner()->IsActive();
    if (waiting != this || !hasChoice)
        Continue();
}

void Menu::Choose(std::function<void()> completion) {
    mWasChosen = true;
    Ref<Block> block = target.empty() ? nullptr : GetFlowchart()->FindBlock(target);
    if (!target.empty() && !block)
        LogError("{}: there is no block {}", Who(), target);
    if (!block || !block->Execute(0, completion))
        completion();
}

void Menu::OnStopExecuting() {
    if (Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog())
        dialog->Clear();
}

std::string Menu::GetStringId() const { return "MENU." + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()); }

} // namespace Flow
