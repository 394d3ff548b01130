/*
 * Turns a wheel, and those it drives, as the finger circles its centre. The start of a drag asks
 * Grip and notes the angles, each drag event turns by the change in the finger's angle, and the
 * end calls LetGo. mFingerAngle has a value only during a drag that was gripped. TurnBack relies
 * on the angles of the latest grip.
 */
#include "Games/Mechanics/Turnable.h"

#include "Games/Base/Puzzle.h"

namespace Games {

TweenTicket Turnable::SnapTo(float degrees, float seconds, std::function<void()> then) {
    // Two snaps at once would pull at the same angle. The goal is kept for a grip that comes
    // before the snap ends.
    mSnap.Kill();
    mSnapGoal = degrees;
    return mSnap = Play(LocalTurnTo(Owner(), degrees, seconds, {.complete = std::move(then)}));
}

void Turnable::DressAsRing(Ref<Sprite> picture, int order, float diameter) {
    Ref<SpriteRenderer> renderer = Owner()->GetBelow<SpriteRenderer>(true);
    renderer->_Sprite = picture;
    renderer->_Order = order;
    if (Ref<CircleCollider> circle = Owner()->GetBelow<CircleCollider>(true))
        circle->SetRadius(diameter / 2);
}

// All angles are read before any is set, so that a wheel which is listed twice turns once.
void Turnable::Turn(float degrees) {
    std::vector<std::pair<Ref<Object>, float>> goals;
    // With a ratio of -0.5, a turn of 30 degrees moves that wheel by -15.
    for (const auto& [wheel, ratio] : DrivenWheels())
        goals.emplace_back(wheel, wheel->LocalAngle() + degrees * ratio);
    for (const auto& [wheel, angle] : goals)
        wheel->SetLocalAngle(angle);
}

// Measured in the parent's space, so the wheel's own turning doesn't change the finger's angle.
Vec2 Turnable::FromCentre(Vec2 world) const { return Owner()->Parent()->ToLocal(world) - Owner()->LocalPosition(); }

void Turnable::TurnBack() {
    if (IsPuzzleSolved())
        return;
    for (const auto& [wheel, angle] : mAnglesAtGrip)
        wheel->SetLocalAngle(angle);
}

bool Turnable::HasTurnedBy(float degrees) {
    // With 30 degrees, counted from 0, an angle of 20 gives false and 35 gives true. The next true
    // then comes at 65, not at 60.
    if (std::abs(ShortestTurn(mCountedFrom, Owner()->LocalAngle())) < degrees)
        return false;
    mCountedFrom = Owner()->LocalAngle();
    return true;
}

void Turnable::OnBeginDrag(PointerEvent& event) {
    event.cancelDrag = !Grip();
    if (event.cancelDrag)
        return;
    // Starts from the point of the press, so the way the finger went before the drag began counts
    // too.
    mFingerAngle = FromCentre(event.pressedWorld).Angle();
    mCountedFrom = Owner()->LocalAngle();
    mAnglesAtGrip.clear();
    for (const Driven& driven : DrivenWheels()) {
        // In the middle of a snap, the goal is noted instead of the passing angle, so that
        // TurnBack doesn't leave the wheel between two rests. This has to be read before the snap
        // is killed.
        bool isSnapping = driven.wheel == Owner() && mSnap.IsRunning();
        mAnglesAtGrip.emplace_back(driven.wheel, isSnapping ? mSnapGoal : driven.wheel->LocalAngle());
    }
    mSnap.Kill();
}

void Turnable::OnDrag(PointerEvent& event) {
    float now = FromCentre(event.world).Angle();
    // The shortest turn keeps the wheel from spinning round where the angle wraps: from 170 to
    // -170 is 20 degrees.
    if (mFingerAngle && !IsPuzzleSolved())
        Turn(ShortestTurn(std::exchange(*mFingerAngle, now), now));
}

void Turnable::OnEndDrag(PointerEvent& event) {
    if (std::exchange(mFingerAngle, std::nullopt))
        LetGo(event.forced);
}

bool Turnable::IsPuzzleSolved() const {
    Ref<Puzzle> puzzle = FindOnBoard<Puzzle>(*Owner());
    return puzzle && puzzle->IsSolved();
}

float NearestMultiple(float degrees, float step, Halfway halfway) {
    double steps = Ratio(WrapAngle(degrees), step);
    // They differ at a half: 45 degrees in steps of 30 is 1.5 steps, which ToEven rounds to 60,
    // and the other way to 30.
    double nearest = halfway == Halfway::ToEven ? RoundToInt(steps) : std::ceil(steps - 0.5);
    return WrapAngle(static_cast<float>(nearest * step));
}

std::optional<int> FirstNearAngle(float degrees, const std::vector<int>& table, float tolerance) {
    // The first match wins, even if a later one is nearer: with 0 and 10 in the table and a
    // tolerance of 8, 6 degrees gives 0.
    for (int angle : table)
        if (IsNearAngle(degrees, angle, tolerance))
            return angle;
    return {};
}

} // namespace Games
