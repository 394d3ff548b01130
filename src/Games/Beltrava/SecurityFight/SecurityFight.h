#pragma once
// A fist fight with a guard. The player punches with two buttons. Five punches that land charge his uppercut; a block draws an
// attack of the guard, which does no harm, and then has to refresh. Solved when the guard has no health left; when the player
// has none, he may try again. Level 0 begins with a lesson. Content gives the id, as puzzzleid.
#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/HealthBar.h"
#include "Games/Mechanics/RetryOffer.h"
#include "Guard.h"

namespace com::quarrow::bx::SecurityFightingMiniGame {

inline constexpr int cFullPower = 5; // punches that charge an uppercut

class SecurityFightingMiniGameManager : public Puzzle, public TwoThumbs { // all its buttons are for two thumbs
public:
    std::string FIELD(puzzzleid);
    int FIELD(_Level);
    Ref<SecurityFightingMiniGameDataAsset> REQUIRED(mMiniGameData);
    Ref<GuardAIBehaviour> REQUIRED(mGuardBehaviourScript);

    // ---- The player's figure: one for level 0, and one for all others ----
    std::vector<Ref<Skeleton>> FIELD(mCharacterAnim);
    std::string FIELD(_Idle, "Idle"), FIELD(_Block, "Block_Long_Duration");
    std::string FIELD(_LeftPunchStarts, "Lt_Punch_Starts"), FIELD(_LeftPunchEnds, "Lt_Punch_Ends");
    std::string FIELD(_RightPunchStarts, "Rt_Punch_Starts"), FIELD(_RightPunchEnds, "Rt_Punch_Ends");
    std::string FIELD(_UpperCutStarts, "Rt_Upper_Cut_Starts"), FIELD(_UpperCutEnds, "Rt_Upper_Cut_Ends");
    std::string FIELD(_KnockedOut); // when he has lost; without it he is hidden

    // ---- Buttons ----
    Ref<Button> REQUIRED(_LeftButtonObject), REQUIRED(_RightButtonObject), REQUIRED(mUpperCutButtonObject),
        REQUIRED(mBlockButton);
    Ref<SpriteRenderer> FIELD(mBlockImage);                 // fills while the block refreshes
    Ref<Object> FIELD(mUpperCutButtonParticleEffectObject); // its glow
    Ref<SpriteRenderer> FIELD(mBlockBGImage), FIELD(mUpperCutBGObject), FIELD(mUpperCutFistObject); // dim with their buttons

    // ---- Bars and portraits ----
    Ref<SpriteRenderer> FIELD(mCharacterHealthBarImage), FIELD(mGuardHealthBarImage);
    Ref<SpriteRenderer> FIELD(mCharacterPowerUpBarImage), FIELD(mGuardPowerUpBarImage);
    Ref<Object> FIELD(mPlayerPowerUpBarFullParticleEffect), FIELD(_GuardPowerUpBarFullParticleEffect);
    Ref<SpriteRenderer> FIELD(mPlayerImageHUD), FIELD(mGuardImageHUD);

    // ---- What comes and goes ----
    Ref<SpriteRenderer> FIELD(mRedOverlayImage);   // when the player is hit
    Ref<Object> FIELD(mPOW), FIELD(mBLOCK);        // an uppercut of the player lands; the guard has blocked
    Ref<SpriteRenderer> REQUIRED(mTryAgainScreen); // it grows to its height
    Ref<Object> REQUIRED(mTryAgainElements);
    Ref<Label> FIELD(mCountDown);
    LocaleString FIELD(mFightWord, {-1, "Fight"}); // shown at the end of the count
    Ref<Object> FIELD(mTutorialRightPunchPromptParent), FIELD(mTutorialLeftPunchPromptParent);
    Ref<Object> FIELD(mTutorialBlockPromptParent), FIELD(mTutorialUpperCutPromptParent);

    // ---- Sounds ----
    Ref<SoundClip> FIELD(mPlayerGettingHitNormalAudio), FIELD(mGuardGettingHitNormalAudio);
    Ref<SoundClip> FIELD(mPlayerGettingHitUpperCutAudio), FIELD(mGuardGettingHitUpperCutAudio);
    Ref<SoundClip> FIELD(mLevelFailAudio), FIELD(mLevelWinAudio), FIELD(mButtonTapAudio), FIELD(mBlockSound);

    SecurityFightingMiniGameManager();
    std::string pId() const override { return puzzzleid; }

    // ---- The buttons call ----
    void OnLeftTappedManager();
    void OnRightTappedManager();
    void OnUpperCutButtonPressed();
    void OnBlockPressed();
    void OnTryAgainTapped();

    // ---- For the guard ----
    bool IsTutorialGoingOn() const { return mIsTutorialGoingOn; }
    bool IsIdle() const { return mCharacter->Current() == _Idle; }
    Routine GuardPunchConnect(bool isUpperCut); // his attack is on its way
    void ShowGuardPower(int power);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Frame() override;

    Routine Fight();
    Routine OfferRetry();
    void Fall();
    void StandUp();
    bool IsFighting() const { return !mHealth.IsEmpty() && !mGuardHealth.IsEmpty(); }
    bool AreBothIdle() const { return IsIdle() && mGuardBehaviourScript->IsIdle(); }

    // ---- The player's moves ----
    bool CanMove() const { return TakesInput() && IsFighting(); }
    bool CanStrike() const { return IsFighting() && AreBothIdle() && !mBlock.IsRunning() && !IsLessonLearnt(); }
    bool Strike(const std::string& start, const std::string& end);
    void OnCharacterAnimationComplete(std::string animation);
    void NormalPunchHit(void (GuardAIBehaviour::*showHit)());
    void UpperCutHit();
    void BLOCKShow();
    Routine Block();
    Routine BlockTimer();
    void SetBlockReady(bool isReady);

    // ---- Health and power ----
    void HurtGuard(int loss);
    void SetPower(int power);
    void ShowPower(Ref<SpriteRenderer> bar, Ref<Object> effect, int power);
    void HideEffects();

    // ---- The lesson ----
    struct Lesson {
        std::string move; // the animation with which it begins
        Ref<Object> prompt;
    };
    Routine Teach();
    bool TakesMove(const std::string& move);
    bool IsLessonLearnt() const { return mIsTutorialGoingOn && mExpectedMove.empty(); }

    Ref<Skeleton> mCharacter;
    HealthBar mHealth, mGuardHealth;
    RetryOffer mRetry;
    int mPower = 0;
    RoutineTicket mBlock; // from the tap until he is idle again
    RoutineTicket mBlockTimer;

    bool mIsTutorialGoingOn = false;
    std::vector<Lesson> mLessons;
    std::string mExpectedMove; // of the lesson. Empty once it has been made
};

// Sits on the hand of a prompt.
class HandBlinkEffect : public Component {
    void Enabled() override { mSeconds = 0; }
    void Frame() override;

    double mSeconds = 0;
};

} // namespace com::quarrow::bx::SecurityFightingMiniGame
