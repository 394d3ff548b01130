/*
 * Puts a question to the player and runs the block behind the chosen answer. Run first looks for
 * an answer that is already under way, and otherwise lets Offer fill the dialog and wait. The
 * buttons' callbacks write the pick into the shared Choice, from which Run takes it for Answer.
 * The place to go on at is set between the two, so the block goes on behind the whole question
 * even when nothing was picked.
 */
#include "Flow/Commands/Menu.h"

#include "Engine/Base/Log.h"
#include "Flow/Commands/Conditions.h"
#include "Flow/Dialogue/MenuDialog.h"
#include "Flow/Dialogue/SayDialog.h"
#include "Flow/Dialogue/Turn.h"

#include <algorithm>

namespace Flow {

COMPONENT(Menu)

Routine Menu::Run() {
    Choice choice = std::make_shared<Ref<Menu>>();
    if (Ref<Block> answer = ParentBlock()->Called()) // the story resumes with it
        for (const Ref<Menu>& menu : Owner()->GetAll<Menu>())
            if (menu->Target() == answer)
                *choice = menu;
    if (!*choice) {
        co_await Offer(choice);
        // Worked out before the answer runs, since its block may change variables that the
        // conditions between the menus test.
        GoOnAt(EndOfQuestion());
    }
    if (*choice)
        co_await (*choice)->Answer();
}

std::vector<Ref<Menu>> Menu::Choices() const {
    std::vector<Ref<Menu>> choices;
    int first = CommandIndex();
    while (ParentBlock()->Commands().At(first - 1).As<Menu>())
        first--; // a story that an older version of the app has saved stands at the last one
    // With menus at 4, 6 and 8 and an If around the one at 6, this collects 4, 6, 8 while the
    // condition holds, else 4 and 8.
    for (int index = first; Ref<Menu> menu = ParentBlock()->Commands().At(index).As<Menu>();) {
        choices.push_back(menu);
        index = Signpost::Follow(*ParentBlock(), index + 1);
    }
    return choices;
}

// A choice that a condition hides belongs to the question, too. If the answer makes the condition true, it isn't asked
// afterwards.
int Menu::EndOfQuestion() const {
    const CommandList& commands = ParentBlock()->Commands();
    int end = Choices().back()->CommandIndex() + 1;
    for (int index = end; Ref<Signpost> sign = commands.At(index).As<Signpost>(); index = sign->LeadsTo()) {
        int hidden = index;
        // Finds the first real command behind the signposts. Say an If at 5 leads to 8 and hides a
        // Menu at 6: 6 < 8, so the question ends at 8 instead of 5.
        while (commands.At(hidden).As<Signpost>())
            hidden++;
        if (hidden < sign->LeadsTo() && commands.At(hidden).As<Menu>())
            end = sign->LeadsTo();
    }
    return end;
}

Routine Menu::Offer(Choice choice) {
    Ref<SayDialog> question = SayDialog::GetSayDialog(); // another block may speak in a dialog of its own meanwhile
    Ref<MenuDialog> dialog = MenuDialog::GetMenuDialog();
    if (!dialog) {
        LogError("{}: the scene has no MenuDialog for \"{}\"", Who(), text);
        co_return;
    }
    Turn line(this, question), choices(this, dialog);
    co_await line.Begin();
    co_await choices.Begin();
    // Declared after the turns, so it cleans up before they are given back, also on the early
    // return below.
    AtTheEnd withdraw([question, dialog] {
        if (question)
            question->PutAway();
        if (dialog)
            dialog->Clear();
    });
    std::vector<Ref<Menu>> offered = Choices();
    // A visited choice is left out of the dialog, but still counts in EndOfQuestion.
    std::erase_if(offered, [](const Ref<Menu>& menu) { return menu->hideIfVisited && menu->WasChosen; });
    // With no choice that can be tapped, the wait below would not end.
    bool canBeAnswered = std::ranges::any_of(offered, [](const Ref<Menu>& menu) { return menu->Value(menu->interactable); });
    if (!canBeAnswered)
        co_return;
    dialog->Clear();
    for (const Ref<Menu>& menu : offered)
        dialog->AddOption([menu] { return menu->GetFlowchart()->SubstituteVariables(menu->text); }, Value(menu->interactable),
                          [choice, menu] { *choice = menu; });
    co_await Until([dialog, choice] { return !dialog || *choice || !dialog->HasOptions(); }); // it may lack all buttons
    if (*choice)
        (*choice)->WasChosen = true;
}

Routine Menu::Answer() {
    Ref<Block> answer = Target();
    if (!answer && !target.empty())
        LogError("{}: there is no block {}", Who(), target);
    if (answer)
        ParentBlock()->Call(answer);
    co_await ParentBlock()->WaitForCalled();
}

Ref<Block> Menu::Target() const { return target.empty() ? nullptr : GetFlowchart()->FindBlock(target); }

// Covers the menus of the whole object. An entry is null where a menu has no target.
std::vector<Ref<Block>> Menu::GetConnectedBlocks() const {
    std::vector<Ref<Block>> answers;
    for (const Ref<Menu>& menu : Owner()->GetAll<Menu>())
        answers.push_back(menu->Target());
    return answers;
}

std::string Menu::GetStringId() const { return "MENU." + GetFlowchart()->LocalizationId() + "." + std::to_string(ItemId()); }

} // namespace Flow
