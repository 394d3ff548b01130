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
    static int64_t Megabytes() { return Device::Current().FreeStorage() / (1024 * 1024); }

    void Started() override {
        LogInfo("Space = {}", Megabytes());
        const bool isFull = Megabytes() < _SpaceThresholdInMB;
        SetState(isFull ? ProgressState::InProgress : ProgressState::Completed);
        // The app waits, because this object ends with its scene.
        auto told = Owned(this, [this](int) { SetState(ProgressState::Completed); });
        MainApp::Instance()->Schedule([isFull, told, threshold = _SpaceThresholdInMB, title = _HeaderTxt, text = _BodyTxt,
                                       button = _ButtonTxt]() -> Routine {
            if (isFull)
                co_await EndOfFrame();
            else
                co_await Until([threshold] { return DataFolder::Current().HasUnwritten() && Megabytes() < threshold; });
            UISystem::Instance()->ShowPersistentModalMessageBox(title.GetLocalized(), text.GetLocalized(), UISystem::MB_OK,
                                                                button.GetLocalized(), "", told, MainApp::Instance()->popupIndex);
        });
    }
};
COMPONENT(DiskSpaceCheck)

} // namespace Quarrow::App
