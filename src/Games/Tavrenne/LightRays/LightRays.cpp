/*
 * Follows a beam from mirror to mirror and judges where it ends. The mirrors change just their own
 * place and angle; FixedStep has LightRay trace the beam again in each step of a running game, and
 * the trace marks the mirrors it meets with IsActive. When it ends at the crystal while nothing is
 * held or turning, CheckForCompletion reads those marks and either completes the puzzle or starts
 * WrongSequence, which blinks and lays the board out again. SetUp gives out the IDs by which
 * mirrors find their data, so it must run before LayOut.
 */
#include "LightRays.h"

namespace com::quarrow::KH2::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle {

DATA_ASSET(KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Data)
COMPONENT(Mirror)
COMPONENT(LightRay)
COMPONENT(KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager)

static constexpr float cAlongTrack = 0.6f;  // the least cosine between a drag and the track that it follows
static constexpr float cHeadStart = 0.2f;   // keeps a beam from meeting the mirror that it leaves
static constexpr size_t cMostSegments = 64; // between two mirrors, the light might never end

MirrorData Mirror::Data() const { return EntryOf(Game()->LightRaysPuzzleData->MirrorData, ID); }

void Mirror::OnPointerDown(PointerEvent& event) {
    if (!Game()->TakesInput())
        return;
    // Set from the press on, so that a beam resting on the crystal isn't judged until the finger
    // lifts.
    Game()->IsMirrorDragging = true;
    // Kept in the parent's units, the same that GetPosition returns, so that drag and track can be
    // compared.
    mLastDragPosition = Owner()->Parent()->ToLocal(event.world);
    mTapTime = Play(Timer(Game()->LightRaysPuzzleData->TapDuration));
}

void Mirror::OnDrag(PointerEvent& event) {
    const auto& data = *Game()->LightRaysPuzzleData;
    // Keeps the divisions below from dividing by zero when the data gives no threshold.
    const float distance = std::max(data.DragDistanceThreshold, 0.001f);
    Vec2 way = Owner()->Parent()->ToLocal(event.world) - mLastDragPosition;
    if (!Game()->IsMirrorDragging || PathPoints.empty() || way.Length() < distance)
        return;
    // Counts whole distances and leaves the rest for the next event. With a threshold of 0.5 and a
    // way of 1.7, most is 3, the last position moves on by 1.5, and 0.2 is still to be used.
    float most = std::floor(way.Length() / distance), frames = World::Current().FrameTime() * World::cUsualFrameRate;
    mLastDragPosition += way.Normalized() * (most * distance);
    // Tries a step forwards and one backwards, and takes the one that points along the drag. A
    // cosine of 0.6 allows about 53 degrees between them; a drag across the track moves nothing,
    // though its way is used up.
    for (float step : {data.DragStep / World::cUsualFrameRate, -data.DragStep / World::cUsualFrameRate}) {
        Vec2 onward = GetPosition(mPlace + step) - GetPosition(mPlace);
        if (way.Normalized().Dot(onward.Normalized()) < cAlongTrack)
            continue;
        // Asked before the ticket is killed, so the sound comes at most once in a press. Killing
        // it keeps the click that follows from turning the mirror.
        if (mTapTime.IsRunning())
            Puzzle::PlaySound(Game()->MirrorSlideClip);
        mTapTime.Kill();
        // Usually it makes one step in a frame. Further ones only let it catch up with a fast finger.
        float steps = std::min(most, std::max(frames, way.Length() / onward.Length()));
        // For a way of 1.8 with most at 3 and frames at 1, a step 0.05 long gives min(3, 36) = 3
        // steps. A step 1 long gives 1.8, which takes the mirror as far as the finger went.
        return Put(mPlace + step * steps, Owner()->LocalAngle());
    }
}

void Mirror::OnPointerUp(PointerEvent&) { Game()->IsMirrorDragging = false; }

void Mirror::OnPointerClick(PointerEvent&) {
    // Takes the ticket away as it asks, so one press gives one turn at most.
    if (std::exchange(mTapTime, {}).IsRunning())
        Schedule(Rotate());
}

Routine Mirror::Rotate() {
    // Input stays off because a turn begun midway would reckon its target from a half-turned
    // angle. The busy lock makes FixedStep ignore the crystal meanwhile.
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    Puzzle::PlaySound(Game()->MirrorRotateClip);
    co_await Play(LocalTurnTo(Owner(), Owner()->LocalAngle() + RotationAmount, Game()->LightRaysPuzzleData->RotationDuration));
}

// Start, skip and drag all set the place here, so mPlace stays within 0 to 1. A mirror without a
// path is just turned.
void Mirror::Put(float place, float degrees) {
    mPlace = std::clamp(place, 0.0f, 1.0f);
    Owner()->SetLocalAngle(degrees);
    if (!PathPoints.empty())
        Owner()->SetLocalPosition(GetPosition(mPlace));
}

// PathPoints must not be empty, or size() - 1 would wrap around; both callers check this first.
Vec2 Mirror::GetPosition(float T) const {
    T = std::clamp(T, 0.0f, 1.0f);
    auto point = [this](size_t index) { return PathPoints[index]->PositionIn(Owner()->Parent()); };
    Vec2 first = point(0), last = point(PathPoints.size() - 1);
    // Points between the second and the last have no effect. For (0, 0), (1, 2) and (2, 0), T =
    // 0.5 gives (1, 1).
    if (PathType == cCurve)
        return Bezier(first, point(1), last, T);
    return PathType == cStraight ? Lerp(first, last, T) : Vec2();
}

bool LightRay::DrawRay() {
    const auto& data = *Game()->LightRaysPuzzleData;
    // The marks belong to this trace alone; left over from an earlier one, they would count
    // mirrors that the beam no longer meets.
    Game()->DeactivateAllMirrors();
    mBeam.Clear();
    Vec2 pos = Owner()->BoardPosition(), dir = Beam::OnBoard(*Owner(), Owner()->Right());
    for (size_t index = 0; index < cMostSegments; index++) {
        std::optional<RayHit> hit =
            Beam::Cast(*Owner(), pos + dir.Normalized() * cHeadStart, dir, data.RayCastDistance, data._ContactFilter2D);
        Vec2 end = hit ? Owner()->WorldToBoard(hit->point) : pos + dir * data.RayCastDistance;
        if (LightRaySprite)
            mBeam.Add(LightRaySprite, Owner(), pos, end, mColor, data.LineSpriteWidthOffset);
        pos = end;
        Ref<Object> met = hit ? hit->collider->Owner() : nullptr;
        // A mirror's front sends the beam on. Everything else ends it, and of these just the
        // finish point gives true.
        if (!met || met->Name() != "MirrorFront")
            return met && met->Name() == "LightFinishPoint";
        dir = Beam::Reflected(dir, Beam::OnBoard(*Owner(), hit->normal));
        if (Ref<Mirror> mirror = met->GetAbove<Mirror>()) {
            mirror->IsActive = true;
            // The offset is added after the reflection, so dir may no longer have length 1. That
            // is why the head start above normalizes it.
            dir += mirror->Data().ReflectionOffset;
        }
    }
    // Reached when all 64 segments ended at mirrors, which counts as not arriving.
    return false;
}

void LightRay::SetLightColor(Color _Color) {
    // Remembered as well as applied, because each trace builds new segments and colors them with
    // mColor.
    mColor = _Color;
    mBeam.SetColor(_Color);
}

Manager::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle_Manager()
    : Puzzle({.id = "KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle", .completion = cButtonsBackFirst}) {}

bool Manager::SetUp() {
    if (LightRaysPuzzleData->MirrorData.size() < Mirrors.size())
        return WrongData("MirrorData needs one entry for each of the {} mirrors", Mirrors.size());
    for (int id = 0; const Ref<Mirror>& mirror : Mirrors) {
        // Empty entries go before the size is checked, since GetPosition follows each point it
        // picks without a test.
        std::erase(mirror->PathPoints, nullptr);
        if (mirror->PathType == Mirror::cCurve && mirror->PathPoints.size() == 1)
            return WrongData("the curve of {} needs two PathPoints or more", mirror->Owner()->Name());
        mirror->ID = id++;
    }
    return true;
}

void Manager::LayOut() {
    SetShown(ActiveCrystal, false);
    std::ranges::for_each(Mirrors, &Mirror::Initialize);
    _LightRay->SetLightColor(LightRaysPuzzleData->NormalColor);
    if (IsOpening())
        _LightRay->Clear();
    else
        _LightRay->Owner()->SetActive(true);
}

void Manager::Ready() {
    _LightRay->Owner()->SetActive(true);
    sounds.Loop(RayLoopingClip);
}

void Manager::ShowSolved() {
    std::ranges::for_each(Mirrors, &Mirror::OnSkip);
    _LightRay->SetLightColor(LightRaysPuzzleData->NormalColor);
    _LightRay->Owner()->SetActive(true);
    // Called here because FixedStep traces just while the game is running.
    _LightRay->DrawRay();
}

// A beam that sweeps over the crystal while a mirror is held or turns doesn't count.
void Manager::FixedStep() {
    // DrawRay stands before the tests for busy and dragging so that the beam is still redrawn
    // while a mirror moves. Behind them, it would freeze until the mirror came to rest.
    if (IsRunning() && _LightRay->DrawRay() && !IsBusy() && !IsMirrorDragging)
        CheckForCompletion();
}

void Manager::DeactivateAllMirrors() {
    for (const Ref<Mirror>& mirror : Mirrors)
        mirror->IsActive = false;
}

Routine Manager::WrongSequence() {
    // The beam still rests on the crystal during the blinking, and the busy lock keeps FixedStep
    // from judging it again.
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(WrongRayClip);
    _LightRay->SetLightColor(LightRaysPuzzleData->WrongColor);
    // Four phases of 0.2 seconds, 0.8 in all, ending with the beam shown. LayOut then brings back
    // the normal color and the mirrors' first places.
    for (bool shown : {false, true, false, true}) {
        _LightRay->Owner()->SetActive(shown);
        co_await Seconds(0.2);
    }
    LayOut();
}

void Manager::CheckForCompletion() {
    if (std::ranges::all_of(Mirrors, &Mirror::IsActive))
        Completed();
    else
        Schedule(WrongSequence());
}

} // namespace com::quarrow::KH2::KH2_CH6_SC1_PZ3_LIght_Rays_Puzzle
