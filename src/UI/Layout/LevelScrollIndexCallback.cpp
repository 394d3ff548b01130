#include "App/Base/GameMessageKeys.h"
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// A numbered cell of a list, which posts its index when it is tapped.
class LevelScrollIndexCallback : public Component, public PointerClickHandler {
public:
    Ref<Label> REQUIRED(text);
    int FIELD(MessageIntegerValue, key_LevelSelect.number);

    void ScrollCellIndex(int index) {
        mIndex = index;
        text->_Text = std::to_string(index + 1);
    }
    void OnPointerClick(PointerEvent&) override { Post(MessageIntegerValue, mIndex); }

private:
    int mIndex = 0;
};

COMPONENT(LevelScrollIndexCallback, ScrollCellIndex)

} // namespace Quarrow::Common
