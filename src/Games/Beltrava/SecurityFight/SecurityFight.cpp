#include "SecurityFight.h"

#include "Games/Mechanics/Countdown.h"

namespace com::quarrow::bx::SecurityFightingMiniGame {

COMPONENT(SecurityFightingMiniGameManager, OnLeftTappedManager, OnRightTappedManager, OnUpperCutButtonPressed, OnBlockPressed,
          OnTryAgainTapped)
COMPONENT(HandBlinkEffect)

SecurityFightingMiniGameManager::SecurityFightingMiniGameManager()
    : Puzzle({.completion = cButtonsBackFirst, .hides = Buttons::Both, .resets = false, .pausesUnder = cAnyCover}) {}

static void ShowPortrait(const Ref<SpriteRenderer>& frame, const std::vector<Ref<Sprite>>& portraits, int number) {
    if (Ref<Sprite> portrait = EntryOf(portraits, number); portrait && frame)
        frame->_Sprite = portrait;
}

bool SecurityFightingMiniGameManager::SetUp() {
    int figure = _Level == 0 ? 0 : 1;
    auto has = [](const std::vector<Ref<Skeleton>>& figures, int number) {
        return number < std::ssize(figures) && figures[number];
    };
    if (!mMiniGameData->HasLevel(_Level) || !has(mGuardBehaviourScript->mGuardAnimation, _Level) || !has(mCharacterAnim, figure))
        return WrongData("there are no figures, or no entries in mMiniGameData, for level {}", _Level);

    ShowAll(mCharacterAnim, false);
    mCharacter = mCharacterAnim[figure];
    mCharacter->_Completed.Listen(this, &SecurityFightingMiniGameManager::OnCharacterAnimationComplete);
    mGuardBehaviourScript->SetParametersBasedOnLevelAtStart(_Level);
    ShowPortrait(mPlayerImageHUD, mMiniGameData->_PlayersHUD, figure);
    ShowPortrait(mGuardImageHUD, mMiniGameData->_GuardsHUD, _Level);

    mBlockButton->_MorePictures.push_back(mBlockBGImage);
    mUpperCutButtonObject->_MorePictures.insert(mUpperCutButtonObject->_MorePictures.end(),
                                                {mUpperCutBGObject, mUpperCutFistObject});
    for (const Ref<Button>& button : {_LeftButtonObject, _RightButtonObject, mBlockButton, mUpperCutButtonObject})
        button->_FadeDuration = 0;

    mHealth = HealthBar::Filled(mCharacterHealthBarImage, 100);
    mGuardHealth = HealthBar::Filled(mGuardHealthBarImage, 100);
    mRetry = RetryOffer(mTryAgainElements);
    mLessons = {{_RightPunchStarts, mTutorialRightPunchPromptParent},
                {_LeftPunchStarts, mTutorialLeftPunchPromptParent},
                {_Block, mTutorialBlockPromptParent},
                {_UpperCutStarts, mTutorialUpperCutPromptParent}};
    mIsTutorialGoingOn = _Level == 0;
    return true;
}

// Each round begins here.
void SecurityFightingMiniGameManager::LayOut() {
    HideEffects();
    StandUp();
    mHealth.Refill();
    mGuardHealth.Refill();
    SetPower(0);
    SetBlockReady(true);
    mGuardBehaviourScript->RestartLevel();
    Schedule(Fight());
    if (mIsTutorialGoingOn)
        Schedule(Teach());
}

void SecurityFightingMiniGameManager::ShowSolved() {
    HideEffects();
    StandUp();
    mHealth.Refill(); // a skip may follow a defeat
    mGuardHealth.Set(0);
    mGuardHealth.Show();
    mGuardBehaviourScript->Fall();
}

void SecurityFightingMiniGameManager::Frame() {
    if (!IsRunning())
        return;
    for (const Ref<Button>& fist : {_LeftButtonObject, _RightButtonObject})
        fist->SetInteractable(CanStrike());
}

// ---- A round, from its beginning to its end ----

Routine SecurityFightingMiniGameManager::Fight() {
    co_await Until([this] { return !IsFighting(); });
    const bool hasWon = mGuardHealth.IsEmpty(); // a blow that is still on its way changes nothing
    mGuardBehaviourScript->StopAI();
    co_await Until([this] { return AreBothIdle(); });
    if (hasWon) {
        PlaySound(mLevelWinAudio);
        mGuardBehaviourScript->Fall();
        co_return Completed();
    }
    Fall();
    co_await Seconds(1);
    co_await OfferRetry();
    StandUp();
    co_await ShowCountdown(mCountDown, {.each = 0.34f,
                                        .with = {mCountDown ? mCountDown->Owner() : nullptr},
                                        .words = {"1", "2", "3", mFightWord.GetLocalized()}});
    Restart();
}

void SecurityFightingMiniGameManager::Fall() {
    if (_KnockedOut.empty())
        mCharacter->Owner()->SetActive(false);
    else
        mCharacter->Set(_KnockedOut);
}

void SecurityFightingMiniGameManager::StandUp() {
    mCharacter->Owner()->SetActive(true);
    mCharacter->Set(_Idle, {.loop = true});
}

// On a canvas, a picture is as large as its rectangle, which is measured in pixels.
static Tween SizePanelTo(const Ref<SpriteRenderer>& panel, Vec2 size, float seconds) {
    if (Ref<UIRect> rect = panel->Get<UIRect>())
        return SizeTo(rect, size * 100, seconds, {.ease = Ease::Linear});
    return DrawnSizeTo(panel, size, seconds, {.ease = Ease::Linear});
}

// Ends when the player accepts.
Routine SecurityFightingMiniGameManager::OfferRetry() {
    PlaySound(mLevelFailAudio);
    SetShown(mTryAgainScreen, true);
    Play(SizePanelTo(mTryAgainScreen, {5, 0.1f}, 0));
    co_await Play(SizePanelTo(mTryAgainScreen, {5, 0.6f}, 0.2f));
    mRetry.Make();
    co_await Until([this] { return !mRetry.Stands(); });
    SetShown(mTryAgainScreen, false);
}

void SecurityFightingMiniGameManager::OnTryAgainTapped() {
    if (TakesInput())
        mRetry.Accept();
}

// ---- Punches ----

void SecurityFightingMiniGameManager::OnLeftTappedManager() {
    if (Strike(_LeftPunchStarts, _LeftPunchEnds))
        After(0.1, [this] { NormalPunchHit(&GuardAIBehaviour::ShowLeftPunchHit); });
}

void SecurityFightingMiniGameManager::OnRightTappedManager() {
    if (Strike(_RightPunchStarts, _RightPunchEnds))
        After(0.1, [this] { NormalPunchHit(&GuardAIBehaviour::ShowRightPunchHit); });
}

// It lands at the end of its first half.
void SecurityFightingMiniGameManager::OnUpperCutButtonPressed() {
    PlaySound(mButtonTapAudio);
    if (Strike(_UpperCutStarts, _UpperCutEnds))
        SetPower(0);
}

bool SecurityFightingMiniGameManager::Strike(const std::string& start, const std::string& end) {
    if (!CanMove() || !CanStrike() || !TakesMove(start))
        return false;
    mCharacter->Set(start);
    mCharacter->Queue(end);
    mCharacter->Queue(_Idle, {.loop = true});
    if (!mIsTutorialGoingOn)
        mGuardBehaviourScript->BlockCharacterHit();
    return true;
}

void SecurityFightingMiniGameManager::OnCharacterAnimationComplete(std::string animation) {
    if (animation == _UpperCutStarts)
        UpperCutHit();
}

void SecurityFightingMiniGameManager::NormalPunchHit(void (GuardAIBehaviour::*showHit)()) {
    if (mGuardBehaviourScript->IsBlocking())
        return BLOCKShow();
    PlaySound(mGuardGettingHitNormalAudio);
    ((*mGuardBehaviourScript).*showHit)();
    SetPower(mPower + 1);
    HurtGuard(mMiniGameData->_HealthLossInRegularHit[_Level]);
}

void SecurityFightingMiniGameManager::UpperCutHit() {
    if (mGuardBehaviourScript->IsBlocking())
        return BLOCKShow();
    PlaySound(mGuardGettingHitUpperCutAudio);
    mGuardBehaviourScript->ShowUpperCutHit();
    Schedule(ShowFor(mPOW, 1));
    HurtGuard(mMiniGameData->_HealthLossInUpperCutFromPlayer[_Level]);
}

void SecurityFightingMiniGameManager::BLOCKShow() {
    PlaySound(mBlockSound);
    Schedule(ShowFor(mBLOCK, 0.5));
}

// ---- The block ----

void SecurityFightingMiniGameManager::OnBlockPressed() {
    if (!CanMove() || mBlock.IsRunning() || !TakesMove(_Block))
        return;
    PlaySound(mButtonTapAudio);
    mBlock = Schedule(Block());
}

// An attack that is on its way still lands. Then the block draws another, which is in vain.
Routine SecurityFightingMiniGameManager::Block() {
    mGuardBehaviourScript->StopAI();
    co_await NextFrame();
    co_await Until([this] { return AreBothIdle(); });
    if (!IsFighting())
        co_return;
    mBlockTimer = Schedule(BlockTimer());
    mCharacter->Set(_Block, {.speed = 1.5f});
    mCharacter->Queue(_Idle, {.loop = true});
    After(0.333, [this] { PlaySound(mBlockSound); });
    mGuardBehaviourScript->Attack(Random::Float(-1, 1) > 0);
    co_await Until([this] { return IsIdle(); });
    mGuardBehaviourScript->StartAI();
}

Routine SecurityFightingMiniGameManager::BlockTimer() {
    SetBlockReady(false);
    co_await Play(FillTo(mBlockImage, 1, mMiniGameData->_BlockRefreshTime[_Level], {.ease = Ease::Linear}));
    SetBlockReady(true);
}

void SecurityFightingMiniGameManager::SetBlockReady(bool isReady) {
    TweensOf(mBlockImage).Kill();
    if (mBlockImage)
        mBlockImage->_FillAmount = isReady ? 1 : 0;
    mBlockButton->SetInteractable(isReady);
}

// ---- The guard's attacks ----

Routine SecurityFightingMiniGameManager::GuardPunchConnect(bool isUpperCut) {
    co_await Seconds(0.333);
    if (mCharacter->Current() == _Block)
        co_return;
    PlaySound(isUpperCut ? mPlayerGettingHitUpperCutAudio : mPlayerGettingHitNormalAudio);
    mHealth.Lose(static_cast<float>(
        (isUpperCut ? mMiniGameData->_HealthLossInUpperCutFromGuard : mMiniGameData->_HealthLossInRegularHit)[_Level]));
    mHealth.Show();
    if (!isUpperCut)
        mGuardBehaviourScript->GainPower();
    SetAlpha(mRedOverlayImage, isUpperCut ? 1 : (200 - mHealth.Left()) / 200);
    Schedule(ShowFor(mRedOverlayImage, 0.6));
}

void SecurityFightingMiniGameManager::ShowGuardPower(int power) {
    ShowPower(mGuardPowerUpBarImage, _GuardPowerUpBarFullParticleEffect, power);
}

// ---- Health and power ----

void SecurityFightingMiniGameManager::HurtGuard(int loss) {
    mGuardHealth.Lose(static_cast<float>(loss));
    mGuardHealth.Show();
}

void SecurityFightingMiniGameManager::SetPower(int power) {
    mPower = std::min(power, cFullPower);
    ShowPower(mCharacterPowerUpBarImage, mPlayerPowerUpBarFullParticleEffect, mPower);
    mUpperCutButtonObject->SetInteractable(mPower == cFullPower);
    SetShown(mUpperCutButtonParticleEffectObject, mPower == cFullPower);
}

void SecurityFightingMiniGameManager::ShowPower(Ref<SpriteRenderer> bar, Ref<Object> effect, int power) {
    if (bar)
        bar->_FillAmount = std::min(static_cast<float>(power) / cFullPower, 1.f);
    SetShown(effect, power >= cFullPower);
}

// ---- Effects ----

void SecurityFightingMiniGameManager::HideEffects() {
    ShowAll({mPOW, mBLOCK}, false);
    ShowAll<SpriteRenderer>({mRedOverlayImage, mTryAgainScreen}, false);
    for (const Lesson& lesson : mLessons)
        SetShown(lesson.prompt, false);
    mRetry.Withdraw();
}

// ---- The lesson ----

// Asks for one move after the other. Then the real fight begins.
Routine SecurityFightingMiniGameManager::Teach() {
    for (const Lesson& lesson : mLessons) {
        mExpectedMove = lesson.move;
        SetShown(lesson.prompt, true);
        mBlockTimer.Stop();
        SetBlockReady(lesson.move == _Block);
        if (lesson.move == _UpperCutStarts)
            SetPower(cFullPower);
        co_await Until([this] { return mExpectedMove.empty(); });
        SetShown(lesson.prompt, false);
        co_await Seconds(1.5);
    }
    mIsTutorialGoingOn = false;
    Restart();
}

// Only the move that the lesson asks for, and once.
bool SecurityFightingMiniGameManager::TakesMove(const std::string& move) {
    if (!mIsTutorialGoingOn)
        return true;
    if (move != mExpectedMove)
        return false;
    mExpectedMove.clear();
    return true;
}

void HandBlinkEffect::Frame() {
    if (IsGroupHeld())
        return;
    mSeconds += World::Current().FrameTime();
    Get<SpriteRenderer>()->_Color.a = std::fmod(mSeconds, 0.85) < 0.75 ? 1 : 0;
}

} // namespace com::quarrow::bx::SecurityFightingMiniGame
