/*
 * Joins stones by paths that the player draws. A press on a stone takes a path from
 * PathwayManager, dragging stretches it, and letting go on another stone lays it, unless that
 * stone is filled, already joined or barred. A joint is recorded three times: in mJoinedPoints of
 * both stones and as the two ends of the path, so laying and removing must change all of them.
 * PathLines serves as a store in which an inactive path is free. The puzzle is solved when all
 * stones are filled.
 */
#include "Pathway.h"

namespace Quarrow::KH2::Puzzles::CH8::PathwayPuzzle {

COMPONENT(PathLine)
COMPONENT(PathwayManager)
COMPONENT(PathPoints)

static constexpr float cFreeEnd = 0.35f; // how near to its stones a path neither takes taps nor bars other paths
static constexpr float cTapWidth = 0.6f; // a path is thinner than a finger

// ---- A path ----

void PathLine::Begin(const Ref<PathPoints>& from, const Ref<Object>& parent) {
    mStart = from;
    if (parent)
        Owner()->SetParent(parent);
    // A path from the store may still have the scale and angle of its last use, or take some from
    // its new parent.
    Owner()->SetScale(1);
    Owner()->SetLocalAngle(0);
    Owner()->SetPosition(from->Owner()->Position());
    Owner()->SetActive(true);
    SetTouchable(ChildCollider, false);
    DrawTo(from->Owner()->BoardPosition());
}

void PathLine::DrawTo(Vec2 place) {
    // Begin has put the path's origin on the first stone, so a strand runs from zero to the given
    // place.
    for (const Ref<LineRenderer>& strand : Owner()->GetAll<LineRenderer>())
        strand->_Points = {{}, Owner()->ToLocal(Owner()->BoardToWorld(place))};
}

void PathLine::Lay(const Ref<PathPoints>& to) {
    mEnd = to;
    DrawTo(to->Owner()->BoardPosition());
    if (!ChildCollider)
        return;
    const Vec2 end = Owner()->ToLocal(to->Owner()->Position());
    SetShown(ChildCollider, true);
    // For stones 3 apart the touch area is 2.3 by 0.6, centred halfway and turned along the path.
    // The free ends leave taps near the stones to the stones.
    ChildCollider->SetSize({end.Length() - 2 * cFreeEnd, cTapWidth});
    ChildCollider->Owner()->SetLocalPosition(end / 2);
    ChildCollider->Owner()->SetLocalAngle(end.Angle());
}

void PathLine::PutBack() {
    // A path without a start isn't in use, and its object is left alone. Going inactive is what
    // makes a path free for TakeLine.
    if (std::exchange(mStart, nullptr))
        Owner()->SetActive(false);
    mEnd = nullptr;
}

bool PathLine::Crosses(Vec2 from, Vec2 to) const {
    if (!IsLaid())
        return false;
    const Vec2 start = mStart->Owner()->BoardPosition(), end = mEnd->Owner()->BoardPosition();
    // Paths that share a stone meet there and would count as crossing. So one from (0, 0) to (4,
    // 0) bars others only from 0.35 to 3.65.
    const Vec2 gap = (end - start).Normalized() * cFreeEnd;
    return SegmentsCross(from, to, start + gap, end - gap);
}

void PathLine::OnPointerDown(PointerEvent&) {
    if (!IsLaid() || !Game()->IsRunning())
        return;
    // Both stones must forget each other before PutBack, which clears the two ends.
    mStart->Part(mEnd);
    mEnd->Part(mStart);
    PutBack();
}

// ---- The board ----

bool PathwayManager::SetUp() {
    std::erase(PathLines, nullptr);
    // Either there are paths in store, or every stone has an original to copy.
    return !PathLines.empty() || std::ranges::count(AllCircles, nullptr, &PathPoints::m_LineTemplate) == 0 ||
           WrongData("each of AllCircles needs an m_LineTemplate, or PathLines the paths");
}

void PathwayManager::LayOut() {
    for (const Ref<PathLine>& line : PathLines)
        line->PutBack();
    for (const Ref<PathPoints>& point : AllCircles)
        point->Reset();
}

void PathwayManager::ShowReset() {
    ShowAll(PathLines, false);
    std::ranges::for_each(AllCircles, &PathPoints::ShowLights);
}

void PathwayManager::ShowSolved() {
    for (const Ref<PathPoints>& point : AllCircles)
        point->ShowAllLit();
}

// Hands out the first inactive path, or else adds a copy of the original to the store. The caller
// must Begin it at once, as until then an inactive one still counts as free. Empty if there is
// neither.
Ref<PathLine> PathwayManager::TakeLine(const Ref<PathLine>& original, const Ref<Object>& parent) {
    for (const Ref<PathLine>& line : PathLines)
        if (!line->Owner()->IsActiveSelf())
            return line;
    if (original)
        return PathLines.emplace_back(Spawn(original, parent ? parent : Owner()));
    return {};
}

bool PathwayManager::IsBlocked(const PathPoints& from, Vec2 to) const {
    const Vec2 start = from.Owner()->BoardPosition();
    // The search for colliders works in world places, Crosses in board places, hence both starts.
    const Vec2 worldStart = from.Owner()->Position(), way = Owner()->BoardToWorld(to) - worldStart;
    auto isPassed = [&](const RayHit& hit) {
        Ref<PathPoints> point = PieceOf(*hit.collider)->Get<PathPoints>();
        // A stone bars the way only if the way ends outside its circle. With a radius of 0.5, a
        // place 0.3 from its centre is on the stone and may be a target, while one 2 away lies
        // beyond it.
        return point && point != &from && Distance(point->Owner()->BoardPosition(), to) > point->m_circleRadius;
    };
    return std::ranges::any_of(CollidersAlong(worldStart, way, way.Length()), isPassed) ||
           std::ranges::any_of(PathLines, [&](const Ref<PathLine>& line) { return line->Crosses(start, to); });
}

void PathwayManager::CheckForCompletion() {
    if (std::ranges::all_of(AllCircles, &PathPoints::IsFilled))
        Completed();
}

// ---- A stone ----

void PathPoints::Reset() {
    mJoinedPoints.clear();
    mDrawnLine = nullptr;
}

void PathPoints::ShowAllLit() {
    StopRedGlow();
    ShowAll(m_GlowLights, true);
    SetShown(m_glowFeedback, true);
}

void PathPoints::ShowLights() const {
    const auto lit = std::ssize(mJoinedPoints) + (mDrawnLine ? 1 : 0); // the path that is drawn has a light too
    for (int light = 0; light < std::ssize(m_GlowLights); light++)
        SetShown(m_GlowLights[light], light < lit);
    SetShown(m_glowFeedback, IsFilled() && !mRed.IsRunning());
}

void PathPoints::Join(const Ref<PathPoints>& other) {
    mJoinedPoints.push_back(other);
    ShowLights();
}

void PathPoints::Part(const Ref<PathPoints>& other) {
    std::erase(mJoinedPoints, other);
    ShowLights();
}

void PathPoints::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    // A filled stone has no room for another path and only blinks.
    if (IsFilled()) {
        StartRedGlow();
        return;
    }
    mDrawnLine = Game()->TakeLine(m_LineTemplate, ParentTransform);
    if (!mDrawnLine)
        return;
    mDrawnLine->Begin(this, ParentTransform);
    ShowLights();
}

void PathPoints::OnDrag(PointerEvent& event) {
    if (!mDrawnLine)
        return;
    mDrawnLine->DrawTo(event.board);
    // Warns while the finger is where a joint would be a duplicate or the way is barred. This runs
    // at every drag, so StartRedGlow has to leave a running blink alone.
    if (IsJoinedTo(TargetAt(event.board)) || Game()->IsBlocked(*this, event.board))
        StartRedGlow();
    else
        StopRedGlow();
}

void PathPoints::OnPointerUp(PointerEvent& event) {
    if (!mDrawnLine)
        return;
    Ref<PathPoints> target = event.forced ? nullptr : TargetAt(event.board);
    // The way is tested to the middle of the target, where the path will end, and not to the
    // finger. A forced release has no target, so the path is dropped.
    if (target && !target->IsFilled() && !IsJoinedTo(target) && !Game()->IsBlocked(*this, target->Owner()->BoardPosition()))
        Connect(target);
    else
        DropLine();
}

Ref<PathPoints> PathPoints::TargetAt(Vec2 place) const {
    for (const Ref<Collider>& hit : CollidersAt(Owner()->BoardToWorld(place)))
        if (Ref<PathPoints> point = PieceOf(*hit)->Get<PathPoints>(); point && point != this)
            return point;
    return {};
}

void PathPoints::Connect(const Ref<PathPoints>& target) {
    Game()->PlayNodeConnectingSound();
    // Let go before Join, or ShowLights would count this path twice, as drawn and as joined.
    std::exchange(mDrawnLine, nullptr)->Lay(target);
    Join(target);
    target->Join(this);
    if (IsFilled() || target->IsFilled())
        Game()->PlayNodeLightupSound();
    Game()->CheckForCompletion();
}

void PathPoints::DropLine() {
    std::exchange(mDrawnLine, nullptr)->PutBack();
    ShowLights();
}

// ---- The red light ----

void PathPoints::StartRedGlow() {
    if (mRed.IsRunning())
        return;
    mRed = Schedule(RedGlow());
    // Comes after mRed is set, so that the stone's feedback gives way to the red light.
    ShowLights();
}

void PathPoints::StopRedGlow() {
    mRed.Stop();
    // A fade under way is ended too, not just the routine that waits for it.
    TweensOf(m_redGlow).Kill();
    SetLit(m_redGlow, false);
    ShowLights();
}

Routine PathPoints::RedGlow() {
    for (int blink = 0; blink < 2; blink++) {
        Game()->PlayRedLightSound();
        SetAlpha(m_redGlow, 0);
        SetLit(m_redGlow, true);
        co_await Play(FadeTo(m_redGlow, 1, 0.3f));
        co_await Play(FadeTo(m_redGlow, 0, 0.3f));
    }
    SetLit(m_redGlow, false);
    // Set directly, since ShowLights would still find this routine running and keep the feedback
    // hidden.
    SetShown(m_glowFeedback, IsFilled());
}

} // namespace Quarrow::KH2::Puzzles::CH8::PathwayPuzzle
