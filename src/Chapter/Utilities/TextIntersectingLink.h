#pragma once
#include "App/Base/Namespaces.h"

namespace Quarrow::Common {

// Tells when one link of a text is tapped.
class TextIntersectingLink : public Component, public PointerClickHandler {
public:
    std::string FIELD(m_LinkID);
    Ref<Label> FIELD(m_LinkText);

    static Event<>& OnLinkClicked(); // one for all of them
    void OnPointerClick(PointerEvent& event) override;
};

} // namespace Quarrow::Common
