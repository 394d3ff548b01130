#include "App/Base/Owned.h"
#include "App/Localization/LocaleString.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "App/Startup/CheckProgressState.h"
#include "Engine/Device/Device.h"

namespace Quarrow::App {

// A step of the start-up: when the device is nearly full, it lasts until the player has read that.
class DiskSpaceCheck : public CheckProgressState {
public:
    LocaleString FIELD(_HeaderTxt);
    LocaleString FIELD(_BodyTxt);
    LocaleString FIELD(_ButtonTxt);
    int FIELD(_SpaceThresholdInMB, 50);

private:
    void Started() override { Start(Check()); }

    Routine Check() {
        int64_t megabytes = Device::Current().FreeStorage() / (1024 * 1024);
        LogInfo("Space = {}", megabytes);
        if (megabytes >= _SpaceThresholdInMB)
            co_return SetState(ProgressState::Completed);
        SetState(ProgressState::InProgress);
        co_await EndOfFrame();
        UISystem::Instance()->ShowModalMessageBox(
            _HeaderTxt.GetLocalized(), _BodyTxt.GetLocalized(), UISystem::MB_OK, _ButtonTxt.GetLocalized(), "",
            Owned(this, [this](int) { SetState(ProgressState::Completed); }), MainApp::Instance()->popupIndex);
    }
};
COMPONENT(DiskSpaceCheck)

} // namespace Quarrow::App
