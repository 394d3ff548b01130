// A list of tasks, with a tick for each that is done.
#include "Chapter/Scene/GameScene.h"
#include "Games/Base/Prelude.h"

namespace Quarrow::KH2::Puzzles::CH1::SC2::SetManifesto {

class SetManifestoManager : public Component {
public:
    std::vector<Ref<Object>> FIELD(Ticks); // the ticks in the order of the tasks. Content hides them

private:
    void Started() override {
        if (Ref<GameScene> scene = GameScene::Instance())
            for (int done = scene->GetState_MultiStateObject("Task_MultiState"); const Ref<Object>& tick : Ticks)
                if (done-- > 0)
                    SetShown(tick, true);
    }
};

COMPONENT(SetManifestoManager)

} // namespace Quarrow::KH2::Puzzles::CH1::SC2::SetManifesto
