#pragma once
#include "App/Base/Singleton.h"
#include "App/Loading/AppCover.h"

namespace Quarrow::App {

// A spinner over everything, for short waits.
class WaitingScreen : public AppSingleton<WaitingScreen, AppCover> {
public:
    Ref<Object> FIELD(image);
    float FIELD(_Speed, 1.2f); // degrees a frame, clockwise

    void Show() { Owner()->SetActive(true); }
    void Hide() { Owner()->SetActive(false); }
    void Frame() override {
        if (image)
            image->SetLocalAngle(image->LocalAngle() - _Speed);
    }

private:
    void InstanceCreated() override { Hide(); }
    void DuplicateCreated() override {} // a scene's own spinner, which the scene switches
    void Enabled() override;
};

} // namespace Quarrow::App
