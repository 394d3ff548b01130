/*
 * Runs the fishing as one long coroutine, CatchFish, which Ready schedules. It awaits two sweeps
 * and a cast, and after a hit it awaits ReelIn; taps and ticks move it on by ending what it waits
 * for, mSweep or mTension. While reeling, three timers run side by side: Tighten moves the
 * tension, Swim the fish, and ComeNearer counts the distance. Tighten and ComeNearer can both end
 * the reeling through EndReeling, so CatchFish then looks at distance and tension to tell a catch
 * from a loss.
 */
#include "WangarattaFishing.h"

namespace Quarrow::Puzzles::Wangaratta_FishMinigame {

COMPONENT(DropPoints)
COMPONENT(FishHandler)
COMPONENT(WangarattaPuzzleManager)

// The tension goes from 0 to 10.
static constexpr float cDrift = 0.075f, cDangerDrift = 0.01f;     // how far the tension drifts in each tick
static constexpr float cDangerLow = 1.25f, cDangerHigh = 7.75f;   // beyond these values, the line is in danger
// These lie inside the danger values, so that a small movement around 7.75 doesn't switch the
// danger on and off. A line rescued at 7.25 has 0.5 to go before it is in danger again.
static constexpr float cRescuedLow = 1.65f, cRescuedHigh = 7.25f; // between these values, the line is safe again
static constexpr float cCatchLowest = 2, cCatchHighest = 7.5f;    // the fish has to be caught between these
static constexpr float cTapInSafety = 0.3f;

Ref<Object> DropPoints::DropPoint() const {
    Ref<Object> point = EntryOf(_PossibleDropPoints, 0);
    return point ? point : Owner();
}

// ---- The host ----

WangarattaPuzzleManager::WangarattaPuzzleManager()
    : Puzzle({.id = "Wangaratta-Minifishgame",
              .completion = cButtonsBackBetween,
              .hides = Buttons::Reset,
              .resets = false,
              .afreshEachOpening = true,
              .pausesUnder = cAnyCover}) {}

bool WangarattaPuzzleManager::SetUp() {
    // AreaAt uses the number of its box, 0 to 2, as an index without a check, so a shorter list
    // has to be refused here.
    if (_DropPointEntities.size() < 3)
        return WrongData("it needs three _DropPointEntities");
    _InputButton->_Clicked.Listen(this, [this] { OnInputTapped(); });
    _LeftButton->_Clicked.Listen(this, [this] { OnReelTapped(-1); });
    _RightButton->_Clicked.Listen(this, [this] { OnReelTapped(1); });
    return true;
}

// At the first opening, the needle and the rod are as content has them.
void WangarattaPuzzleManager::LayOut() {
    if (std::exchange(mWasLaidOut, true)) {
        ResetMinigameP2();
        ResetMinigameP1();
        return;
    }
    SetShown(_PhaseOneGO, true);
    ShowAll({_PhaseTwoGO, _FishHandle->Owner(), _WrongFeedback}, false);
}

void WangarattaPuzzleManager::Ready() { Schedule(CatchFish()); }
void WangarattaPuzzleManager::ShowTexts() { SetText(_FailFeedbackTMP, mFailure.GetLocalized()); }

void WangarattaPuzzleManager::ShowSolved() { _FishHandle->ShowCaught(); }

void WangarattaPuzzleManager::Solved() { ShowAll({_PhaseOneGO, _PhaseTwoGO}, false); }

// One cast after another, until a fish is caught.
Routine WangarattaPuzzleManager::CatchFish() {
    for (;;) {
        sounds.Loop(_TargetFix);
        co_await Sweep(_P1HorizontalSlider);
        co_await Sweep(_P1VerticalSlider);
        const Vec2 at = {_P1HorizontalSlider->_Value, _P1VerticalSlider->_Value};
        Ref<DropPoints> area = AreaAt(at);
        co_await Cast(at, area);
        if (area) {
            co_await ReelIn();
            // ReelIn also ends when the line was in danger for too long, so the distance has to be
            // checked too. A fish that arrives at a tension of 7.6 is lost, although the danger
            // starts at 7.75.
            if (_FishHandle->HasArrived() && _MainSlider->_Value >= cCatchLowest && _MainSlider->_Value <= cCatchHighest)
                break;
            // This reads the tension, which ResetMinigameP2 puts back to the middle, so it has to
            // come first.
            co_await ShowFailure();
            ResetMinigameP2();
        }
        ResetMinigameP1();
    }
    PlaySound(_FishUp);
    _FishHandle->ShowCaught();
    Completed();
}

// ---- Casting ----

void WangarattaPuzzleManager::ResetMinigameP1() {
    SetShown(_WrongFeedback, false);
    if (_WrongFeedback && _PhaseOneGO)
        _WrongFeedback->SetParent(_PhaseOneGO, Keep::LocalPlacement);
    SetShown(_RodThrowAnimator, false);
    SetShown(_PhaseOneGO, true);
    _P1HorizontalSlider->SetValue(0);
    _P1VerticalSlider->SetValue(0);
}

// Until the player taps the button.
Routine WangarattaPuzzleManager::Sweep(Ref<Slider> slider) {
    slider->SetValue(slider->_Lowest);
    // The tween loops without end, so it is the Kill in OnInputTapped that lets the await go on.
    // With 3 seconds for 10 units, an area 1.4 wide is crossed in 0.42 seconds.
    mSweep =
        Play(SlideTo(slider, slider->_Highest, mP1SlidersDelay, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
    co_await mSweep;
}

void WangarattaPuzzleManager::OnInputTapped() {
    if (TakesInput())
        mSweep.Kill();
}

// Both values go from 0 to 10, from the left and from the top.
Ref<DropPoints> WangarattaPuzzleManager::AreaAt(Vec2 at) const {
    // The boxes are in the order of _DropPointEntities: (4, 4) lies in the second box and gives
    // entry 1. An empty entry counts as a miss, since the caller sees the same null.
    static const Box cAreas[] = {
        {{0.5f, 1.15f}, {1.95f, 2.5f}}, {{3.85f, 3.2f}, {5.25f, 4.65f}}, {{7.45f, 1.8f}, {8.85f, 3.25f}}};
    auto area = std::ranges::find_if(cAreas, [at](const Box& box) { return box.Contains(at); });
    return area != std::end(cAreas) ? _DropPointEntities[area - cAreas] : nullptr;
}

void WangarattaPuzzleManager::ShowAt(Ref<Object> sign, Ref<Object> place) {
    sign->SetParent(place, Keep::LocalPlacement);
    sign->SetLocalPosition({});
    sign->SetScale(1);
    sign->SetActive(true);
}

Routine WangarattaPuzzleManager::Cast(Vec2 at, Ref<DropPoints> area) {
    PlaySound(_Throw);
    Ref<Object> marker = _DropZoneRect ? _DropZoneRect->Owner()->Child(0) : nullptr;
    // The values become shares of the zone measured from its middle, with y turned round because
    // its slider counts from the top. So (5, 5) gives no offset, and (0, 10) gives half the width
    // to the left and half the height down.
    if (marker)
        marker->Get<UIRect>()->SetAnchoredPosition((at / 10 - Vec2{0.5f, 0.5f}) * _DropZoneRect->Size() * Vec2{1, -1});
    if (area)
        sounds.Stop(_TargetFix);
    Ref<Object> target = area ? area->DropPoint() : marker;
    if (_RodThrowAnimator && target)
        ShowAt(_RodThrowAnimator->Owner(), target);
    co_await Seconds(1);
    SetShown(_RodThrowAnimator, false);
    if (area)
        co_return;
    if (_WrongFeedback && marker)
        ShowAt(_WrongFeedback, marker);
    co_await Seconds(0.5);
}

// ---- Reeling in ----

void WangarattaPuzzleManager::ResetMinigameP2() {
    SetDanger(Danger::None, -1);
    mFailCounter = 0;
    mFailure = {};
    ShowTexts();
    SetShown(_FailFeedbackTMP, false);
    // On a range from 0 to 10 this is 5. With the drift of -1 set above, about 50 ticks without a
    // tap, or 0.75 seconds, bring it down to the danger at 1.25.
    _MainSlider->SetValue(_MainSlider->_Highest / 2);
    _FishHandle->ResetFish();
    ShowAll({_PhaseTwoGO, _FishHandle->Owner()}, false);
}

// Until the fish is there, or the line has been in danger for too long.
Routine WangarattaPuzzleManager::ReelIn() {
    ShowAll({_PhaseTwoGO, _FishHandle->Owner()}, true);
    SetShown(_PhaseOneGO, false);
    sounds.Loop(_RodRelling);
    _FishHandle->Begin();
    mTension = Every(0.015, [this] { Tighten(); });
    co_await mTension;
}

void WangarattaPuzzleManager::EndReeling() {
    mTension.Stop();
    _FishHandle->Stop();
}

// One tick. Near an end the tension creeps on towards it, and loses the fish if it stays there.
void WangarattaPuzzleManager::Tighten() {
    if (mDanger != Danger::High && _MainSlider->_Value >= cDangerHigh)
        SetDanger(Danger::High, 1);
    else if (mDanger != Danger::Low && _MainSlider->_Value <= cDangerLow)
        SetDanger(Danger::Low, -1);
    const bool isSafe = mDanger == Danger::None;
    _MainSlider->SetValue(_MainSlider->_Value + mDirection * (isSafe ? cDrift : cDangerDrift));
    // A safe tick clears the count, so separate scares don't add up. By default the fish is lost
    // after 200 ticks of 0.015 seconds, which is 3 seconds, while the tension creeps on by up to
    // 2.
    if (isSafe)
        mFailCounter = 0;
    else if (++mFailCounter >= _FailValue)
        EndReeling();
}

// The button that leads out of the danger throbs.
void WangarattaPuzzleManager::SetDanger(Danger danger, int direction) {
    mDanger = danger;
    mDirection = direction;
    // Killing a pulse leaves the button at whatever scale it had reached, so both get their own
    // scale back before a new pulse starts.
    for (auto [button, scale] : {std::pair(_LeftButton, mInitLeftButtonScale), {_RightButton, mInitRightButtonScale}}) {
        TweensOf(button->Owner()).Kill();
        button->Owner()->SetScale(scale);
    }
    const TweenOptions pulse = {.loops = -1, .loop = Loop::BackAndForth};
    if (danger == Danger::High)
        Play(ScaleTo(_LeftButton->Owner(), mLeftButtonScale, 0.25f, pulse));
    else if (danger == Danger::Low)
        Play(ScaleTo(_RightButton->Owner(), mRightButtonScale, 0.25f, pulse));
}

// Outside the danger zones, both buttons raise the tension. They differ in the direction in which it drifts from then on.
void WangarattaPuzzleManager::OnReelTapped(int side) {
    if (!TakesInput() || !mTension.IsRunning())
        return;
    if (mDanger == Danger::None) {
        mDirection = side;
        _MainSlider->SetValue(_MainSlider->_Value + cTapInSafety);
        return;
    }
    _MainSlider->SetValue(_MainSlider->_Value + side * diff);
    // The tap has to lead away from the end and also pass the rescue value. Leaving the slow drift
    // aside, left taps from 7.75 give 7.55, 7.35 and 7.15, so the third one rescues the line. The
    // drift then follows that tap: from 7.15 it would reach 1.25 in 79 ticks, about 1.2 seconds.
    const bool isRescued = mDanger == Danger::High ? side < 0 && _MainSlider->_Value <= cRescuedHigh
                                                   : side > 0 && _MainSlider->_Value >= cRescuedLow;
    if (isRescued)
        SetDanger(Danger::None, side);
}

Routine WangarattaPuzzleManager::ShowFailure() {
    SetShown(_FishHandle->_EntitiesParentGO, false);
    mFailure._DefaultText = _MainSlider->_Value <= cDangerLow ? "FISH ESCAPED |de| FISCH ENTKOMMEN |ru| РЫБА УШЛА"
                                                              : "LINE BREAK |de| SCHNUR GERISSEN |ru| ЛЕСКА ПОРВАЛАСЬ";
    ShowTexts();
    sounds.StopAll();
    PlaySound(_FishEscape);
    SetDanger(Danger::None, -1);
    co_await ShowFor(_FailFeedbackTMP, 2);
}

// ---- The fish ----

void FishHandler::ResetFish() {
    if (_RodLineRenderer)
        _RodLineRenderer->_Points.clear();
    LeanTo(0, mDefaultLRPos);
    ShowDistance(cWholeWay);
    mStep = {-0.02f, -0.0015f};
    mBoundaryOffset = 0;
    SetDrawn(_HookedFishSpR, false);
}

void FishHandler::Begin() {
    SetShown(_FishCaughtGO, false);
    if (_FishTransform)
        Game()->RestoreLook(*_FishTransform);
    if (Ref<Object> start = EntryOf(_Boundaries, 0); start && _FishTransform)
        _FishTransform->SetLocalPosition(start->LocalPosition());
    ShowHooked();
    // Swim just moves the picture. ComeNearer alone decides when the fish arrives, after 1000
    // steps of 0.03 seconds, so 30 seconds, wherever it swims.
    mSwimming = Every(0.01, [this] { Swim(); });
    mComing = Every(0.03, [this] { ComeNearer(); });
}

void FishHandler::Stop() {
    mSwimming.Stop();
    mComing.Stop();
    TweensOf(_DistanceTMP->Owner()).Kill();
    if (_HookedFishSpR) {
        // The fade runs on the renderer and the growth on its object, so both need a Kill.
        TweensOf(_HookedFishSpR).Kill();
        TweensOf(_HookedFishSpR->Owner()).Kill();
    }
}

void FishHandler::ShowHooked() {
    SetShown(_EntitiesParentGO, true);
    Game()->sounds.Loop(Game()->_CaughtFish);
    _DistanceTMP->Owner()->SetScale(mDefaultScaleValue);
    Play(ScaleTo(_DistanceTMP->Owner(), mEndScaleValue, duration));
    if (!_HookedFishSpR)
        return;
    SetShown(_HookedFishSpR, true);
    // A try that was broken off leaves colour and scale midway, so they are set again before the
    // tweens start.
    _HookedFishSpR->_Color = {};
    _HookedFishSpR->Owner()->SetScale(mDefaultScaleValue);
    Play(FadeTo(_HookedFishSpR, 0.25f, 0.5f, {.loops = -1, .loop = Loop::BackAndForth}));
    Play(ScaleTo(_HookedFishSpR->Owner(), mEndScaleValue, duration));
}

// To and fro between the boundaries, and down until it is near.
void FishHandler::Swim() {
    if (!_FishTransform)
        return;
    const Vec2 place = _FishTransform->LocalPosition();
    const Ref<Object> left = EntryOf(_Boundaries, 0), right = EntryOf(_Boundaries, 1);
    // While there is no buffer yet, a fish that starts on the left boundary first goes 0.02 past
    // it, and the next tick turns it to the right.
    if (left && right && place.x > std::abs(right->LocalPosition().x - mBoundaryOffset))
        mStep.x = -0.02f;
    else if (left && right && place.x < left->LocalPosition().x + mBoundaryOffset)
        mStep.x = 0.02f;
    if (place.y < -2) {
        mStep.y = 0;
        mBoundaryOffset = mBoundaryBufferValue;
    }
    _FishTransform->SetLocalPosition(place + mStep);
    FollowWithRod();
    if (!_RodLineRenderer)
        return;
    // FollowWithRod may have moved this object with the rod's tip, so the fish's place is
    // converted into its space after that; before it, the line would miss the fish by that move.
    // The second point is the origin of that space, the tip itself.
    Ref<Object> tip = _RodLineRenderer->Owner();
    _RodLineRenderer->_Width = 0.03f;
    _RodLineRenderer->_Points = {tip->ToLocal(_FishTransform->Position()), {}};
}

void FishHandler::LeanTo(float angle, Vec2 tip) {
    if (_FishingRod)
        _FishingRod->SetLocalAngle(angle);
    if (_RodLineRenderer)
        _RodLineRenderer->Owner()->SetLocalPosition(tip);
}

// On its way from one side to the other, the rod stands upright for a moment.
void FishHandler::FollowWithRod() {
    if (!_FishingRod)
        return;
    const float way = _FishTransform->BoardPosition().x - _FishingRod->BoardPosition().x,
                angle = WrapAngle(_FishingRod->LocalAngle());
    if (way < -0.01f && angle <= 20)
        LeanTo(mRotateValue[2], mPos0);
    else if (way > 0.01f)
        LeanTo(-mRotateValue[2], mPos1);
    else if (angle != 0)
        LeanTo(0, mDefaultLRPos);
}

void FishHandler::ShowDistance(int tenths) {
    // Whole tenths keep the count exact: 1000 gives "100.0m" and 57 gives "5.7m". A negative
    // number would put a minus sign after the point, so the count has to stop at 0.
    mDistance = tenths;
    _DistanceTMP->_Text = fmt::format("{}.{}m", tenths / 10, tenths % 10);
}

void FishHandler::ComeNearer() {
    ShowDistance(mDistance - 1);
    // EndReeling stops this very timer through Stop, which keeps the distance from going below 0.
    if (HasArrived())
        Game()->EndReeling();
}

void FishHandler::ShowCaught() {
    SetShown(_FishTransform, false);
    ShowAll<Component>({_RodLineRenderer, _DistanceTMP, _HookedFishSpR}, false);
    SetShown(_FishCaughtGO, true);
}

} // namespace Quarrow::Puzzles::Wangaratta_FishMinigame
