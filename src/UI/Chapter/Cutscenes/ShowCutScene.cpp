/*
 * Opens a cutscene window for a story command, handing it the value of a flowchart variable, or
 * hides that window instead when canShowUI is false.
 */
#include "Chapter/Story/ShowingCommand.h"
#include "UI/Chapter/Cutscenes/CutsceneManager.h"

namespace Storyflow::Extension {

// Goes on at once: the cutscene's end comes as a message.
class ShowCutScene : public ShowingCommand {
public:
    Ref<Quarrow::Game::Common::CutsceneManager> FIELD(cutSceneUIGO);
    Flow::Holder<bool> FIELD(canShowUI, true);
    std::string FIELD(saveVariable); // its name
    std::string FIELD(prefKey);

private:
    void Act() override {
        if (Value(canShowUI))
            ShowAndNote();
        else if (cutSceneUIGO)
            cutSceneUIGO->Owner()->SetActive(false);
    }

    std::string SaveKey() const override { return cutSceneUIGO ? cutSceneUIGO->SaveKeyWhileOpen() : ""; }

    void Show() override {
        // A name that the flowchart doesn't hold gives a default Variable, so at() is called just
        // for a key that exists. The values are set before the window is shown.
        const auto& variables = GetFlowchart()->variables;
        cutSceneUIGO->SetValues(variables.contains(saveVariable) ? variables.at(saveVariable) : Flow::Variable(), prefKey);
        cutSceneUIGO->Show();
    }
};
COMPONENT(ShowCutScene)

} // namespace Storyflow::Extension
