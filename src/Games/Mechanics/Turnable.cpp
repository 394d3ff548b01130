#include "Games/Mechanics/Turnable.h"

namespace Games {

void Turnable::Turn(float degrees) { Owner()->SetLocalAngle(WrapAngle(Owner()->LocalAngle() + degrees)); }

Vec2 Turnable::FromCentre(Vec2 world) const { return Owner()->Parent()->ToLocal(world) - Owner()->LocalPosition(); }

void Turnable::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Grip();
    if (!event.cancelDrag)
        mFingerAngle = FromCentre(event.pressedWorld).Angle();
}

void Turnable::OnDrag(PointerEvent& event) {
    float now = FromCentre(event.world).Angle();
    if (mFingerAngle)
        Turn(ShortestTurn(std::exchange(*mFingerAngle, now), now));
}

void Turnable::OnEndDrag(PointerEvent& event) {
    if (std::exchange(mFingerAngle, std::nullopt))
        LetGo(event.forced);
}

int NearestStep(float degrees, int steps) { return RoundToInt(WrapAngle(degrees) * steps / 360.0) % steps; }

} // namespace Games
