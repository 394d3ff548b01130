/*
 * Looks up which link of the label a tap hit and, if its id is the chosen one, raises an event
 * that the current world holds for its listeners.
 */
#include "Chapter/Utilities/TextIntersectingLink.h"

namespace Quarrow::Common {

COMPONENT(TextIntersectingLink)

Event<>& TextIntersectingLink::OnLinkClicked() {
    struct Shared {
        Event<> clicked;
    };
    return World::Current().Part<Shared>().clicked;
}

void TextIntersectingLink::OnPointerClick(PointerEvent& event) {
    // Without a label the index is -1, which keeps the lookup below from reaching through a null
    // reference.
    int link = m_LinkText ? m_LinkText->LinkAt(event.world) : -1;
    if (link >= 0 && !m_LinkID.empty() && m_LinkText->Layout().links[link].id == m_LinkID)
        OnLinkClicked().Raise();
}

} // namespace Quarrow::Common
