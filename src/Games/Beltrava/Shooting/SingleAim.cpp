#include "SingleAim.h"

namespace Games::Shooting {

bool SingleAimGallery::SetUp() {
    Ref<MagazineButton> button = Owner()->GetBelow<MagazineButton>();
    Ref<CarriedCrossHair> crossHair = Owner()->GetBelow<CarriedCrossHair>();
    if (!button || !button->IsLoadable())
        return WrongData("its Shoot needs a m_BulletCapacity from 1 to the number of m_Bullets");
    if (!crossHair || crossHair->m_GuardPositios.empty())
        return WrongData("its CrossHair needs m_GuardPositios");
    auto isReady = [](const Ref<Sentry>& guard) { return guard->m_ReadyForAttack; };
    if (std::ranges::none_of(Owner()->GetAllBelow<Sentry>(true), isReady))
        return WrongData("no Guard is m_ReadyForAttack, so none could ever be hit");
    return true;
}

} // namespace Games::Shooting
