#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

class GameView;

// Views that lie near each other, and whose pictures are loaded and released together.
class SubScene : public Component {
public:
    bool FIELD(_DynamicLoading, true);
    std::vector<Ref<GameView>> FIELD(_GameViews); // all below it, those that are listed here first

    void FindViews(); // also works before it has become active
    bool Has(const GameView* view) const;

    void Load(); // posts key_SubSceneLoaded when it is done
    void UnLoadSubScene();

private:
    void Created() override { FindViews(); }
    Routine LoadSubSceneTask();

    RoutineTicket mLoading;
};

} // namespace Quarrow::Common
