#include "WangarattaFishing.h"

namespace Quarrow::Puzzles::Wangaratta_FishMinigame {

COMPONENT(DropPoints)
COMPONENT(FishHandler)
COMPONENT(WangarattaPuzzleManager)

// The tension goes from 0 to 10.
static constexpr float cDrift = 0.075f, cDangerDrift = 0.01f;     // how far the tension drifts in each tick
static constexpr float cDangerLow = 1.25f, cDangerHigh = 7.75f;   // beyond these values, the line is in danger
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
    if (_DropPointEntities.size() < 3)
        return WrongData("it needs three _DropPointEntities");
    _InputButton->_Clicked.Listen(this, [this] { OnInputTapped(); });
    _LeftButton->_Clicked.Listen(this, [this] { OnReelTapped(-1); });
    _RightButton->_Clicked.Listen(this, [this] { OnReelTapped(1); });
    return true;
}

void WangarattaPuzzleManager::LayOut() {
    if (std::exchange(mWasLaidOut, true)) {
        ResetMinigameP2();
        ResetMinigameP1();
        return;
    }
    SetShown(_PhaseOneGO, true);
    ShowAll({_PhaseTwoGO, _FishHandle->Owner(), _WrongFeedback}, false);
}

void WangarattaPuzzleManager::Ready() { Aim(); }
void WangarattaPuzzleManager::ShowTexts() { SetText(_FailFeedbackTMP, mFailure.GetLocalized()); }

void WangarattaPuzzleManager::ShowSolved() { _FishHandle->OnFishCaught(true); }

void WangarattaPuzzleManager::Solved() {
    mTension.Stop();
    ShowAll({_PhaseOneGO, _PhaseTwoGO}, false);
}

// ---- Casting ----

void WangarattaPuzzleManager::ResetMinigameP1() {
    mPhase = Phase::Waiting;
    mSweep.Kill();
    SetShown(_WrongFeedback, false);
    if (_WrongFeedback && _PhaseOneGO)
        _WrongFeedback->SetParent(_PhaseOneGO, Keep::LocalPlacement);
    SetShown(_RodThrowAnimator, false);
    SetShown(_PhaseOneGO, true);
    _P1HorizontalSlider->SetValue(0);
    _P1VerticalSlider->SetValue(0);
}

void WangarattaPuzzleManager::Aim() {
    mPhase = Phase::AimingAcross;
    sounds.Loop(_TargetFix);
    Sweep(_P1HorizontalSlider);
}

void WangarattaPuzzleManager::Sweep(Ref<Slider> slider) {
    slider->SetValue(slider->_Lowest);
    mSweep =
        Play(SlideTo(slider, slider->_Highest, mP1SlidersDelay, {.ease = Ease::Linear, .loops = -1, .loop = Loop::BackAndForth}));
}

void WangarattaPuzzleManager::OnInputTapped() {
    if (!TakesInput() || (mPhase != Phase::AimingAcross && mPhase != Phase::AimingDown))
        return;
    mSweep.Kill();
    if (mPhase == Phase::AimingAcross) {
        mPhase = Phase::AimingDown;
        Sweep(_P1VerticalSlider);
    } else {
        mPhase = Phase::Waiting;
        Schedule(Cast({_P1HorizontalSlider->_Value, _P1VerticalSlider->_Value}));
    }
}

// Both values go from 0 to 10, from the left and from the top.
Ref<DropPoints> WangarattaPuzzleManager::AreaAt(Vec2 at) const {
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

Routine WangarattaPuzzleManager::Cast(Vec2 at) {
    PlaySound(_Throw);
    Ref<Object> marker = _DropZoneRect ? _DropZoneRect->Owner()->Child(0) : nullptr;
    if (marker)
        marker->Get<UIRect>()->SetAnchoredPosition((at / 10 - Vec2{0.5f, 0.5f}) * _DropZoneRect->Size() * Vec2{1, -1});
    Ref<DropPoints> area = AreaAt(at);
    if (area)
        sounds.Stop(_TargetFix);
    Ref<Object> target = area ? area->DropPoint() : marker;
    if (_RodThrowAnimator && target)
        ShowAt(_RodThrowAnimator->Owner(), target);
    co_await Seconds(1);
    SetShown(_RodThrowAnimator, false);
    if (area) {
        BeginReeling();
        co_return;
    }
    if (_WrongFeedback && marker)
        ShowAt(_WrongFeedback, marker);
    co_await Seconds(0.5);
    ResetMinigameP1();
    Aim();
}

// ---- Reeling in ----

void WangarattaPuzzleManager::ResetMinigameP2() {
    mTension.Stop();
    LeaveDanger(-1);
    mFailCounter = 0;
    mFailure = {};
    ShowTexts();
    SetShown(_FailFeedbackTMP, false);
    _MainSlider->SetValue(_MainSlider->_Highest / 2);
    _FishHandle->ResetFish();
    ShowAll({_PhaseTwoGO, _FishHandle->Owner()}, false);
}

void WangarattaPuzzleManager::BeginReeling() {
    ShowAll({_PhaseTwoGO, _FishHandle->Owner()}, true);
    SetShown(_PhaseOneGO, false);
    mPhase = Phase::Reeling;
    sounds.Loop(_RodRelling);
    mDirection = -1;
    _FishHandle->Begin();
    mTension = Every(0.015, [this] { Tighten(); });
}

// One tick. Near an end the tension creeps on towards it, and loses the fish if it stays there.
void WangarattaPuzzleManager::Tighten() {
    if (mDanger != Danger::High && _MainSlider->_Value >= cDangerHigh)
        Enter(Danger::High);
    else if (mDanger != Danger::Low && _MainSlider->_Value <= cDangerLow)
        Enter(Danger::Low);
    const bool isSafe = mDanger == Danger::None;
    _MainSlider->SetValue(_MainSlider->_Value + mDirection * (isSafe ? cDrift : cDangerDrift));
    if (isSafe)
        mFailCounter = 0;
    else if (++mFailCounter >= _FailValue)
        Schedule(Fail());
}

void WangarattaPuzzleManager::Enter(Danger danger) {
    LeaveDanger(danger == Danger::High ? 1 : -1);
    mDanger = danger;
    const TweenOptions pulse = {.loops = -1, .loop = Loop::BackAndForth};
    if (danger == Danger::High)
        Play(ScaleTo(_LeftButton->Owner(), mLeftButtonScale, 0.25f, pulse));
    else
        Play(ScaleTo(_RightButton->Owner(), mRightButtonScale, 0.25f, pulse));
}

void WangarattaPuzzleManager::LeaveDanger(int direction) {
    mDanger = Danger::None;
    mDirection = direction;
    for (auto [button, scale] : {std::pair(_LeftButton, mInitLeftButtonScale), {_RightButton, mInitRightButtonScale}}) {
        TweensOf(button->Owner()).Kill();
        button->Owner()->SetScale(scale);
    }
}

// Outside the danger zones, both buttons raise the tension. They differ in the direction in which it drifts from then on.
void WangarattaPuzzleManager::OnReelTapped(int side) {
    if (!TakesInput() || mPhase != Phase::Reeling)
        return;
    if (mDanger == Danger::None) {
        mDirection = side;
        _MainSlider->SetValue(_MainSlider->_Value + cTapInSafety);
        return;
    }
    _MainSlider->SetValue(_MainSlider->_Value + side * diff);
    const bool isRescued = mDanger == Danger::High ? side < 0 && _MainSlider->_Value <= cRescuedHigh
                                                   : side > 0 && _MainSlider->_Value >= cRescuedLow;
    if (isRescued)
        LeaveDanger(side);
}

void WangarattaPuzzleManager::JudgeCatch() {
    if (_MainSlider->_Value < cCatchLowest || _MainSlider->_Value > cCatchHighest) {
        Schedule(Fail());
        return;
    }
    PlaySound(_FishUp);
    _FishHandle->OnFishCaught(true);
    Completed();
}

Routine WangarattaPuzzleManager::Fail() {
    mPhase = Phase::Waiting;
    mTension.Stop();
    _FishHandle->Stop();
    SetShown(_FishHandle->_EntitiesParentGO, false);
    mFailure._DefaultText = _MainSlider->_Value <= cDangerLow ? "FISH ESCAPED |de| FISCH ENTKOMMEN |ru| РЫБА УШЛА"
                                                              : "LINE BREAK |de| SCHNUR GERISSEN |ru| ЛЕСКА ПОРВАЛАСЬ";
    ShowTexts();
    sounds.StopAll();
    PlaySound(_FishEscape);
    LeaveDanger(-1);
    co_await ShowFor(_FailFeedbackTMP, 2);
    ResetMinigameP2();
    ResetMinigameP1();
    Aim();
}

// ---- The fish ----

void FishHandler::ResetFish() {
    Stop();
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
    mSwimming = Every(0.01, [this] { Swim(); });
    mComing = Every(0.03, [this] { ComeNearer(); });
}

void FishHandler::Stop() {
    mSwimming.Stop();
    mComing.Stop();
    TweensOf(_DistanceTMP->Owner()).Kill();
    if (_HookedFishSpR) {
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
    mDistance = tenths;
    _DistanceTMP->_Text = fmt::format("{}.{}m", tenths / 10, tenths % 10);
}

void FishHandler::ComeNearer() {
    ShowDistance(mDistance - 1);
    if (mDistance > 0)
        return;
    Stop();
    Game()->JudgeCatch();
}

void FishHandler::OnFishCaught(bool caught) {
    Stop();
    SetShown(_FishTransform, !caught);
    ShowAll<Component>({_RodLineRenderer, _DistanceTMP, _HookedFishSpR}, !caught);
    SetShown(_FishCaughtGO, caught);
}

} // namespace Quarrow::Puzzles::Wangaratta_FishMinigame
