#include "App/Base/CheckProgressState.h"
#include "App/Base/Owned.h"
#include "App/Localization/LocaleString.h"
#include "App/MainApp/MainApp.h"
#include "App/Screens/UISystem.h"
#include "Engine/Data/DataFolder.h"
#include "Engine/Device/Device.h"

namespace Quarrow::App {

// A step of the start-up: when the device is nearly full, it lasts until the player has read that. If it gets full later, he is
// told when the first file can't be written.
class DiskSpaceCheck : public CheckProgressState {
public:
    LocaleString FIELD(_HeaderTxt);
    LocaleString FIELD(_BodyTxt);
    LocaleString FIELD(_ButtonTxt);
    int FIELD(_SpaceThresholdInMB, 50);

private:
    void Created() override { Owner()->KeepAcrossScenes(); }
    void Started() override { Start(Check()); }

    static int64_t Megabytes() { return Device::Current().FreeStorage() / (1024 * 1024); }

    Routine Check() {
        LogInfo("Space = {}", Megabytes());
        if (Megabytes() >= _SpaceThresholdInMB) {
            SetState(ProgressState::Completed);
            co_await Until([this] { return DataFolder::Current().HasUnwritten() && Megabytes() < _SpaceThresholdInMB; });
        } else {
            SetState(ProgressState::InProgress);
            co_await EndOfFrame();
        }
        UISystem::Instance()->ShowPersistentModalMessageBox(
            _HeaderTxt.GetLocalized(), _BodyTxt.GetLocalized(), UISystem::MB_OK, _ButtonTxt.GetLocalized(), "",
            Owned(this, [this](int) { SetState(ProgressState::Completed); }), MainApp::Instance()->popupIndex);
    }
};
COMPONENT(DiskSpaceCheck)

} // namespace Quarrow::App
