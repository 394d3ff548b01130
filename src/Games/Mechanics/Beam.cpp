/*
 * Casts rays and draws a beam from a pool of sprite copies. Clear only switches the copies off,
 * and the following calls of Add use them again from the first on, so a beam can be redrawn often
 * without new objects.
 */
#include "Games/Mechanics/Beam.h"

namespace Games {

std::optional<RayHit> Beam::Cast(const Object& on, Vec2 from, Vec2 way, float reach, const ColliderFilter& filter) {
    // Converting two points and taking their difference carries the board's turn and scale into
    // the direction.
    Vec2 there = on.BoardToWorld(from + way.Normalized());
    std::vector<RayHit> hits =
        CollidersAlong(on.BoardToWorld(from), there - on.BoardToWorld(from), reach * on.Board()->WorldScale().x, filter);
    return hits.empty() ? std::nullopt : std::optional(hits[0]);
}

Vec2 Beam::OnBoard(const Object& on, Vec2 way) {
    return (on.WorldToBoard(on.Position() + way) - on.BoardPosition()).Normalized();
}

void Beam::Clear() {
    for (const Ref<SpriteRenderer>& segment : mSegments)
        segment->SetEnabled(false);
    mShown = 0;
}

void Beam::Add(Ref<SpriteRenderer> original, Ref<Object> parent, Vec2 from, Vec2 to, Color color, float longer) {
    // A copy is made only when the pool is used up. One that is used again keeps the original and
    // parent it was spawned with, whatever is passed now.
    if (mShown == mSegments.size())
        mSegments.push_back(Spawn(original, parent));
    SpriteRenderer& segment = *mSegments[mShown++];
    segment.SetEnabled(true);
    const Vec2 start = parent->ToLocal(parent->BoardToWorld(from)), way = parent->ToLocal(parent->BoardToWorld(to)) - start;
    // The picture is placed by its middle: from (0, 0) to (3, 4) it stands at (1.5, 2) with a
    // length of 5 plus "longer".
    segment.Owner()->SetLocalPosition(start + way / 2);
    segment.Owner()->SetLocalAngle(way.Angle());
    segment._Size = {way.Length() + longer, segment.DrawnSize().y};
    segment._Color = color;
}

void Beam::SetColor(Color color) {
    for (const Ref<SpriteRenderer>& segment : mSegments)
        segment->_Color = color;
}

} // namespace Games
