#include "Flow/Command.h"
#include "UI/Chapter/Cutscenes/CutsceneManager.h"

namespace Storyflow::Extension {

// Goes on at once: the cutscene's end comes as a message.
class ShowCutScene : public Flow::Command {
public:
    Ref<Quarrow::Game::Common::CutsceneManager> FIELD(cutSceneUIGO);
    Flow::Holder<bool> FIELD(canShowUI, true);
    std::string FIELD(saveVariable); // its name
    std::string FIELD(prefKey);

    std::string GetSummary() const override { return "Shows cutscene for chapter"; }

private:
    void OnEnter() override {
        if (cutSceneUIGO) {
            const auto& variables = GetFlowchart()->variables;
            cutSceneUIGO->SetValues(variables.contains(saveVariable) ? variables.at(saveVariable) : Flow::Variable(), prefKey);
            cutSceneUIGO->Owner()->SetActive(Value(canShowUI));
        }
        Continue();
    }
};
COMPONENT(ShowCutScene)

} // namespace Storyflow::Extension
