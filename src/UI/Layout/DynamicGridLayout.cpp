#include "App/Base/Namespaces.h"
#include "Engine/UI/UIRect.h"

namespace Quarrow::Common {

// Sizes the active rectangles below it so that three rows of three fill its own. More rows go on beneath.
class DynamicGridLayout : public Component {
public:
    Vec2 FIELD(_Spacing);
    Vec2 FIELD(_LowPadding); // left and lower, right and upper
    Vec2 FIELD(_HighPadding);

private:
    static constexpr int cSide = 3;

    void Enabled() override { LateFrame(); }
    void LateFrame() override {
        Box box = Get<UIRect>()->LocalBox();
        Vec2 cell = (box.Size() - _Spacing * (cSide - 1) - _LowPadding - _HighPadding) / cSide;
        Vec2 first{box.min.x + _LowPadding.x, box.max.y - _HighPadding.y - cell.y};
        int index = 0;
        for (const Ref<Object>& child : Owner()->Children())
            if (Ref<UIRect> item = child->IsActiveSelf() ? child->Get<UIRect>() : nullptr) {
                Vec2 place{float(index % cSide), float(-(index / cSide))};
                if (item->Size() != cell)
                    item->SetSize(cell);
                child->SetLocalPosition(first + (cell + _Spacing) * place + cell * item->_Pivot);
                index++;
            }
    }
};

COMPONENT(DynamicGridLayout)

} // namespace Quarrow::Common
