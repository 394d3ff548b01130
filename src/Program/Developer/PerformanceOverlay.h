#pragma once
#include "App/Base/Singleton.h"
#include "Program/Developer/ImGuiView.h"

namespace Quarrow::App {

// The frame rate, and the times of the last frames. Its object switches itself off until the console asks for it.
class PerformanceOverlay : public AppSingleton<PerformanceOverlay> {
public:
    Ref<ImGuiView> REQUIRED(_Panel);

private:
    void InstanceCreated() override;
    void Build();

    std::vector<float> mMilliseconds;
};

} // namespace Quarrow::App
