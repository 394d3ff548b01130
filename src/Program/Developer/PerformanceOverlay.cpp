/*
 * Collects frame times while the panel is shown and draws their mean rate, the slowest one and a
 * curve.
 */
#include "Program/Developer/PerformanceOverlay.h"

#include <algorithm>
#include <imgui/imgui.h>

#include <numeric>

namespace Quarrow::App {

COMPONENT(PerformanceOverlay)

void PerformanceOverlay::InstanceCreated() {
    Owner()->SetActive(false);
    _Panel->Owner()->SetActive(true); // only now, so that it costs nothing until it is seen
    _Panel->Building.Listen(this, &PerformanceOverlay::Build);
}

void PerformanceOverlay::Build() {
    // Keeps the last 120 frames. The new time is added before the mean is taken, so count is at
    // least 1.
    if (mMilliseconds.size() == 120)
        mMilliseconds.erase(mMilliseconds.begin());
    mMilliseconds.push_back(World::Current().UnscaledFrameTime() * 1000);
    int count = static_cast<int>(mMilliseconds.size());
    float mean = std::reduce(mMilliseconds.begin(), mMilliseconds.end()) / static_cast<float>(count);
    // A mean of 20 ms reads as 50 fps.
    ImGui::Text("%.0f fps, slowest %.1f ms", Ratio(1000, mean), std::ranges::max(mMilliseconds));
    ImGui::PlotLines("##Times", mMilliseconds.data(), count, 0, nullptr, 0, 50, ImGui::GetContentRegionAvail());
}

} // namespace Quarrow::App
