#pragma once
#include "Games/Base/Puzzle.h"

namespace com::quarrow::bx::SecurityFightingMiniGame {

class SecurityFightingMiniGameManager;

// The numbers of the fight, by its level.
class SecurityFightingMiniGameDataAsset : public DataAsset {
public:
    std::vector<int> FIELD(_HealthLossInRegularHit); // how much a left or right punch takes from whoever is hit
    std::vector<int> FIELD(_HealthLossInUpperCutFromPlayer), FIELD(_HealthLossInUpperCutFromGuard);
    std::vector<float> FIELD(_TimeGapToNextPunch);           // seconds, on average, between two attacks of the guard
    std::vector<float> FIELD(_ProbabilityOfBlocking);        // by the guard, from 0 to 1
    std::vector<int> FIELD(_MaxPunchesToWaitBeforeUpperCut); // how many punches the guard waits at most, once he is charged
    std::vector<float> FIELD(_BlockRefreshTime);             // seconds, for the player
    std::vector<Ref<Sprite>> FIELD(_PlayersHUD);             // one for level 0, and one for all others
    std::vector<Ref<Sprite>> FIELD(_GuardsHUD);

    bool HasLevel(int level) const;
};

// The guard attacks on his own schedule, and may block what the player throws. What a hit does, the fight decides.
class GuardAIBehaviour : public Piece<SecurityFightingMiniGameManager> {
public:
    Ref<SecurityFightingMiniGameDataAsset> REQUIRED(mMiniGameData);
    std::vector<Ref<Skeleton>> FIELD(mGuardAnimation); // by level
    std::string FIELD(_LeftPunch, "Guard01_Left_Punch"), FIELD(_RightPunch, "Guard01_Right_Punch");
    std::string FIELD(_UpperCut, "Upper_Cut_Lt"), FIELD(_Block, "Guard01_Block_Defence_Idle");
    std::string FIELD(_HitUpperCut, "Guard01_Hit"); // what he does when he is hit
    std::string FIELD(_HitLeftPunch, "Guard01_Hit(Normal)"), FIELD(_HitRightPunch, "Guard01_Hit(Normal)2");
    std::string FIELD(_Idle, "Guard01_Idle");
    std::string FIELD(_KnockedOut); // when he has lost; without it he stands on

    void SetParametersBasedOnLevelAtStart(int levelID);
    void RestartLevel();
    void Fall();
    void StartAI();
    void StopAI() { mAttacks.Stop(); }

    void ThrowLeftPunch() { ThrowPunch(_LeftPunch); }
    void ThrowRightPunch() { ThrowPunch(_RightPunch); }
    void ThrowUpperCut();
    void Attack(bool withLeft); // throws the uppercut instead, if he can

    void BlockCharacterHit(); // blocks by chance, and otherwise takes the hit
    void ShowLeftPunchHit() { Animate(_HitLeftPunch); }
    void ShowRightPunchHit() { Animate(_HitRightPunch); }
    void ShowUpperCutHit() { Animate(_HitUpperCut); }

    bool IsIdle() const { return mFigure->Current() == _Idle; }
    bool IsBlocking() const { return mFigure->Current() == _Block; }
    void GainPower(); // by a punch that has landed

private:
    void Animate(const std::string& animation, float speed = 1); // returns to idle afterwards
    void ThrowPunch(const std::string& animation);
    bool HasUpperCut() const;
    Routine StartAIActionPunches();
    void ShowPower();

    Ref<Skeleton> mFigure;
    int mLevelID = 0;
    int mPower = 0;                 // punches that have landed since his last uppercut
    int mPunchesBeforeUpperCut = 0; // once he is charged
    RoutineTicket mAttacks;
};

} // namespace com::quarrow::bx::SecurityFightingMiniGame
