#include "SecurityFight.h"

namespace com::quarrow::bx::SecurityFightingMiniGame {

DATA_ASSET(SecurityFightingMiniGameDataAsset)
COMPONENT(GuardAIBehaviour)

bool SecurityFightingMiniGameDataAsset::HasLevel(int level) const {
    auto has = [level](const auto&... tables) { return level >= 0 && ((level < std::ssize(tables)) && ...); };
    return has(_HealthLossInRegularHit, _HealthLossInUpperCutFromPlayer, _HealthLossInUpperCutFromGuard, _TimeGapToNextPunch,
               _ProbabilityOfBlocking, _MaxPunchesToWaitBeforeUpperCut, _BlockRefreshTime);
}

void GuardAIBehaviour::SetParametersBasedOnLevelAtStart(int levelID) {
    mLevelID = levelID;
    ShowAll(mGuardAnimation, false);
    mFigure = mGuardAnimation[levelID];
    mFigure->Owner()->SetActive(true);
}

void GuardAIBehaviour::RestartLevel() {
    mPower = 0;
    ShowPower();
    mFigure->Set(_Idle, {.loop = true});
    StartAI();
}

// ---- His attacks ----

void GuardAIBehaviour::StartAI() {
    StopAI();
    if (!Game()->IsTutorialGoingOn())
        mAttacks = Schedule(StartAIActionPunches());
}

// One draw tells both how long he waits and which punch he throws.
Routine GuardAIBehaviour::StartAIActionPunches() {
    float gap = mMiniGameData->_TimeGapToNextPunch[mLevelID];
    while (true) {
        float waitTime = Random::Float(gap - 0.5f, gap + 0.5f);
        co_await Seconds(waitTime);
        co_await Until([this] { return IsIdle() && Game()->IsIdle(); });
        Attack(waitTime <= gap);
        co_await Until([this] { return IsIdle(); });
    }
}

void GuardAIBehaviour::Attack(bool withLeft) {
    if (HasUpperCut())
        ThrowUpperCut();
    else if (withLeft)
        ThrowLeftPunch();
    else
        ThrowRightPunch();
}

void GuardAIBehaviour::ThrowPunch(const std::string& animation) {
    mPunchesBeforeUpperCut--;
    Animate(animation);
    Schedule(Game()->GuardPunchConnect(false));
}

void GuardAIBehaviour::ThrowUpperCut() {
    mPower = 0;
    ShowPower();
    Animate(_UpperCut);
    Schedule(Game()->GuardPunchConnect(true));
}

// ---- His power ----

bool GuardAIBehaviour::HasUpperCut() const { return mPower >= cFullPower && mPunchesBeforeUpperCut == 0; }

void GuardAIBehaviour::GainPower() {
    if (++mPower == cFullPower) {
        float drawn = Random::Float(0, static_cast<float>(mMiniGameData->_MaxPunchesToWaitBeforeUpperCut[mLevelID] + 1));
        mPunchesBeforeUpperCut = drawn <= 1 ? 0 : drawn <= 2 ? 1 : 2;
    }
    ShowPower();
}

void GuardAIBehaviour::ShowPower() { Game()->ShowGuardPower(mPower); }

// ---- What he does in answer ----

void GuardAIBehaviour::BlockCharacterHit() {
    if (IsIdle() && Random::Float() <= mMiniGameData->_ProbabilityOfBlocking[mLevelID])
        Animate(_Block, 3);
}

void GuardAIBehaviour::Fall() {
    if (!_KnockedOut.empty())
        mFigure->Set(_KnockedOut);
}

void GuardAIBehaviour::Animate(const std::string& animation, float speed) {
    mFigure->Set(animation, {.speed = speed});
    mFigure->Queue(_Idle, {.loop = true});
}

} // namespace com::quarrow::bx::SecurityFightingMiniGame
