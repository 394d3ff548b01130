/*
 * Keeps each gem either loose in the area or in the list of one pan, and turns the beam by the
 * difference of the two totals. A gem's mPan and the pan's gemWeights must agree, so both are
 * changed together when a gem joins or leaves. A drag that changes or ends something goes through
 * ValidateMove, which restarts the beam and judges by the weights, so the win doesn't wait until
 * the beam has settled.
 */
#include "BundabergBalance.h"

namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle {

COMPONENT(GemWeight)
COMPONENT(Scale)
COMPONENT(ScaleController)
COMPONENT(BalanceManager, ShowSkipState)

// ---- A gem ----

void GemWeight::InitializeGemWeight(const GemWeightDict& gem) {
    weight = gem.gemWeight;
    // Must be set before ResetGem, which puts the gem there.
    mStartPosition = gem.defaultGemPosn;
    Picture()->_Sprite = gem.gemWeightSprite;
    ResetGem();
}

bool GemWeight::Grip() {
    if (!Game()->TakesInput())
        return false;
    // mPan stays set, so the gem goes on weighing; mLiftedFrom outlasts it for a forced release.
    mLiftedFrom = mPan;
    Owner()->SetParent(Game()->_EntitiesParent->Owner());
    Owner()->SetLocalAngle(0);
    RaiseOrder(Picture(), mTempSortingOrder);
    return true;
}

Vec2 GemWeight::Limit(Vec2 place) const { return Clamped(place, Game()->_EntitiesParent->LocalBox().Widened(-0.5f)); }

// A lifted gem still weighs on its pan as long as it touches it.
void GemWeight::Dragged() {
    if (mPan && !std::ranges::count(Touching<Scale>(*Area()), mPan)) {
        LeaveScale();
        Game()->ValidateMove();
    }
}

void GemWeight::LetGo(bool forced) {
    std::vector<Ref<Scale>> under = Touching<Scale>(*Area());
    // A forced release returns the gem to the pan it came from, or to its start if it came from
    // none. A full pan still counts the gem just lifted from it, so scale == mPan has to be tested
    // before HasRoom.
    Ref<Scale> scale = forced ? mLiftedFrom : under.empty() ? nullptr : under.front();
    if (scale && (scale == mPan || Game()->HasRoom(*scale)))
        DropWeightOnScale(scale);
    else
        ResetGem();
    RestoreOrder();
    Game()->ValidateMove();
}

// A gem that was only touched sounds too.
void GemWeight::OnPointerUp(PointerEvent& event) {
    if (!event.forced && Game()->TakesInput())
        Puzzle::PlaySound(Game()->_WeightPlace);
}

void GemWeight::DropWeightOnScale(Ref<Scale> scale) {
    if (scale != mPan) {
        // Leaving the old pan first keeps the gem from being counted on both.
        LeaveScale();
        scale->gemWeights.push_back(this);
        mPan = scale;
    }
    scale->AdjustWeights();
}

void GemWeight::LeaveScale() {
    Ref<Scale> scale = std::exchange(mPan, nullptr);
    if (!scale)
        return;
    std::erase(scale->gemWeights, Ref<GemWeight>(this));
    scale->AdjustWeights();
}

void GemWeight::ResetGem() {
    LeaveScale();
    Owner()->SetParent(Game()->_EntitiesParent->Owner());
    Owner()->SetLocalAngle(0);
    PutOn(mStartPosition);
}

// ---- The balance ----

void Scale::AdjustWeights() {
    // Slots run -1, 0, 1 from the left, so three gems are centred on the pan. When one leaves,
    // those to its right move up.
    for (int slot = -1; const Ref<GemWeight>& gem : gemWeights) {
        gem->Owner()->SetParent(Owner());
        gem->PutOn(Vec2(slot++, -1));
    }
}

int Scale::TotalWeight() const {
    int total = 0;
    for (const Ref<GemWeight>& gem : gemWeights)
        total += gem->weight;
    return total;
}

// With 5 on the left and 3 on the right, 1.5 * 2 gives 3 degrees.
float ScaleController::TargetAngle() const { return beamTiltFactor * (leftScale->TotalWeight() - rightScale->TotalWeight()); }

void ScaleController::AdjustScale() {
    // Two routines at once would pull the beam to different targets.
    mSettling.Stop();
    mSettling = Schedule(Settle());
}

Routine ScaleController::Settle() {
    float angle = ShortestTurn(0, scaleBeam->LocalAngle()), target = TargetAngle();
    for (; std::abs(target - angle) > 0.05f; co_await NextFrame()) {
        angle = Approach(angle, target, lerpSpeed * World::Current().FrameTime());
        Show(angle);
    }
    // The loop ends within 0.05 degrees of the target; this closes the rest.
    Show(target);
}

void ScaleController::Show(float angle) {
    Vec2 arm = Direction(angle) * beamRadius, level{0, neutralYPosn};
    scaleBeam->SetLocalAngle(angle);
    leftScale->Owner()->SetLocalPosition(level - arm);
    rightScale->Owner()->SetLocalPosition(level + arm);
}

// ---- The board ----

bool BalanceManager::SetUp() {
    if (std::ssize(gemDict) < gemCount)
        return WrongData("gemDict needs {} gems", gemCount);
    for (int i = 0; i < gemCount; i++)
        mWeights.push_back(Spawn(_GemTemplate, _EntitiesParent->Owner()));
    return true;
}

void BalanceManager::LayOut() {
    ShowSkipState(false);
    for (int i = 0; const Ref<GemWeight>& gem : mWeights)
        gem->InitializeGemWeight(gemDict[i++]);
}

void BalanceManager::ValidateMove() {
    scaleController->AdjustScale();
    // Two empty pans are level too, so both must also be full.
    if (!HasRoom(*scaleController->leftScale) && !HasRoom(*scaleController->rightScale) && scaleController->IsLevel())
        Completed();
}

} // namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle
