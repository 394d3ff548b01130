#pragma once
#include "Games/Base/Prelude.h"

namespace Games {

// Does nothing without a label: on some boards, the numbers are part of the picture.
inline void ShowNumber(const Ref<Label>& label, int number) {
    if (label)
        label->_Text = std::to_string(number);
}

} // namespace Games
