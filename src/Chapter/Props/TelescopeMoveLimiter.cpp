/*
 * Puts the view where the pointer is during a drag, within limits that depend on the screen's
 * shape. Dragging doesn't look for the code: CheckIfCodeVisible does so when it is called, and
 * tells the story if the code is near.
 */
#include "App/Screens/AspectRatio.h"
#include "Chapter/Props/Props.h"

namespace Quarrow::Common {

// The telescope's view, which the player drags over a landscape in search of a code.
class TelescopeMoveLimiter : public Component, public BeginDragHandler, public DragHandler {
public:
    float FIELD(xMin, -5.46f);
    float FIELD(xMax, 4.2f);
    float FIELD(xMin4By3, -3.8f);
    float FIELD(xMax4By3, 2.85f);
    float FIELD(yMin, -2.52f);
    float FIELD(yMax, 2.52f);
    Ref<Object> REQUIRED(puzzleCode);      // its neighbour
    Ref<Flow::Flowchart> FIELD(flowchart); // its "signal_code_viewed" locks the view

    void CheckIfCodeVisible() {
        // Local positions can be compared because both objects have the same parent.
        float distance = Distance(Owner()->LocalPosition(), puzzleCode->LocalPosition());
        LogInfo("CheckIfCodeVisible {}", distance);
        if (distance < 0.9f)
            Flow::Flowchart::BroadcastStoryMessage("ShowCodeManually");
    }

private:
    // Keeps 0.01 clear of each limit, so a yMax of 2.52 lets the view rise to 2.51.
    static float Within(float value, float min, float max) { return std::max(min + 0.01f, std::min(value, max - 0.01f)); }

    void OnBeginDrag(PointerEvent&) override { CloseHint(); }
    void OnDrag(PointerEvent& event) override {
        // Asked at every move, so a drag under way also ends once the variable is set.
        if (flowchart && flowchart->Get<bool>("signal_code_viewed")) {
            event.cancelDrag = true;
            return;
        }
        Vec2 place = Owner()->Parent()->ToLocal(event.world);
        float x =
            AspectRatioChecker::IsAspectRatioFourByThree() ? Within(place.x, xMin4By3, xMax4By3) : Within(place.x, xMin, xMax);
        Owner()->SetLocalPosition({x, Within(place.y, yMin, yMax)});
    }
};
COMPONENT(TelescopeMoveLimiter, CheckIfCodeVisible)

} // namespace Quarrow::Common
