/*
 * Checks at setup that a gallery with a carried crosshair has its button, its crosshair with
 * positions, and a Sentry who can be hit from the start.
 */
#include "SingleAim.h"

namespace Games::Shooting {

bool SingleAimGallery::SetUp() {
    Ref<CarriedCrossHair> crossHair = Owner()->GetBelow<CarriedCrossHair>();
    if (!Owner()->GetBelow<MagazineButton>() || !crossHair || crossHair->m_GuardPositios.empty())
        return WrongData("it needs a Shoot, and a CrossHair with m_GuardPositios");
    if (std::ranges::none_of(Owner()->GetAllBelow<Sentry>(true), &Sentry::m_ReadyForAttack))
        return WrongData("no Guard is m_ReadyForAttack, so none could ever be hit");
    return true;
}

} // namespace Games::Shooting
