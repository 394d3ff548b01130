#include "Chapter/Story/UnknownNames.h"

#include "App/GameList/PuzzleCard.h"
#include "Chapter/Inventory/Inventory.h"
#include "Chapter/MiniGames/MiniGameView.h"
#include "Chapter/SceneObjects/ItemDropZone.h"
#include "Chapter/Story/ConditionExt.h"
#include "Chapter/Story/EventHandlers.h"

#include <regex>
#include <set>

namespace Quarrow::Common {

using namespace Storyflow::Extension;

template <class T> static std::vector<Ref<T>> All() { return World::Current().FindComponents<T>(true); }

namespace {

class NameCheck {
public:
    NameCheck() {
        for (const Ref<MiniGameView>& board : All<MiniGameView>())
            if (Ref<IMiniGame> game = board->Game())
                mKnown.insert(game->pId());
        for (const Ref<Flow::Command>& command : All<Flow::Command>())
            if (!command.As<Flow::Condition>())
                AddTexts(*command);
    }

    void Variables(const Flow::If& question) const {
        static const std::regex cVariable(R"((?:^\s*(?:not\s+)?|\$)(\w+))"); // in "not open" and "count < $limit"
        for (const std::string& condition : question.conditions)
            for (std::sregex_iterator found(condition.begin(), condition.end(), cVariable), end; found != end; ++found)
                Check(question.GetFlowchart()->variables.contains((*found)[1]) || mKnown.contains((*found)[1]), question,
                      "variable", (*found)[1]);
    }

    void Item(const Component& user, const std::string& id) const {
        bool isPartsOfSet = id.find(',') != std::string::npos; // "left,right" is what the story is told when they are selected
        Check(isPartsOfSet || Inventory::Instance()->GetItem(id), user, "item", id);
    }

    // It may also belong to another scene of the chapter. Then its card is known.
    void MiniGame(const Component& user, const std::string& id) const {
        Check(mKnown.contains(id) || PuzzleCard::Find(id), user, "mini-game", id);
    }

private:
    static void Check(bool isKnown, const Component& user, const char* kind, const std::string& name) {
        if (!isKnown && !name.empty())
            LogWarning("{}: this scene has no {} {}", user.Who(), kind, name);
    }

    void AddTexts(const Flow::Command& command) {
        Json fields;
        WriteFields(&command, "", command.Type().fields(), fields);
        for (const Json& value : fields.flatten())
            if (std::string text = value.is_string() ? value.get<std::string>() : ""; !text.empty())
                mKnown.insert(text.substr(text.starts_with('$')));
    }

    // The ids of the boards, and all texts in commands that aren't conditions. Among them are the variables that they set, and
    // the mini-games that they mark as solved. These two variables are set by the app, but later.
    std::set<std::string> mKnown{"current_view_index", "inv_selected"};
};

} // namespace

void WarnOfUnknownNames() {
    const NameCheck check;
    for (const Ref<Flow::If>& question : All<Flow::If>())
        check.Variables(*question);
    for (const Ref<ConditionExt>& question : All<ConditionExt>())
        for (const ConditionExtExpression& expression : question->m_Conditions)
            switch (expression.parameter) {
            case Parameter::INVENTORY_ITEM_COLLECTED:
            case Parameter::INVENTORY_ITEM_CONSUMED:
            case Parameter::INVENTORY_ITEM_SELECTED: check.Item(*question, expression.itemId); break;
            case Parameter::MINIGAME_COMPLETED: check.MiniGame(*question, expression.itemId); break;
            default: break;
            }
    for (const Ref<ItemDropZone>& zone : All<ItemDropZone>())
        check.Item(*zone, zone->_ExpectedItemId);
    auto checkAll = [&](const auto& handlers) {
        for (const auto& handler : handlers)
            check.MiniGame(*handler, handler->gameToHandle);
    };
    checkAll(All<MiniGameCompletedHandler>());
    checkAll(All<MiniGameStartClosingHandler>());
    checkAll(All<MiniGameClosedHandler>());
}

} // namespace Quarrow::Common
