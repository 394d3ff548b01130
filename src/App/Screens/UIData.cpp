/*
 * Hands a scene's screens to UISystem when it starts, and takes them back when it is disabled.
 */
#include "App/Screens/UIData.h"

#include "App/Base/CheckProgressState.h"
#include "App/Screens/UISystem.h"

namespace Quarrow::Common {

COMPONENT(UIData)

void UIData::Started() {
    Ref<UISystem> system = UISystem::Instance();
    system->InitSceneUI(_BaseUIOrderInlayer);
    system->RegisterScreenMappings(_Screens);
    SetProgressState(this, ProgressState::Completed);
    // By now the screens are registered: Open throws for an id that it doesn't know.
    if (_ShowOnAwake != 0)
        ShowNeededScreen(this, _ShowOnAwake);
}

void UIData::Disabled() {
    if (Ref<UISystem> system = UISystem::Instance())
        system->UnRegisterScreenMappings(_Screens);
}

} // namespace Quarrow::Common
