#pragma once
// The last fight of Tavrenne. An amulet shows a spell, and the player taps the floating symbols that it is made of before the
// time is up; a wrong tap costs a second. A whole spell hits the guardian. When the time is up, the guardian strikes and the
// level begins again with the next spell; after too many strikes a screen offers another try. Solved by the hit of the last
// level. "KH2_CH8_SC2_PZ8_Guardian_MiniGame"
#include "Games/Base/Puzzle.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

class AmuletSymbolsManager;
class AttacksManager;
class HUD_Manager;
class SymbolsLevelManager;
class TimerManager;

struct SingleScatteredSymbol {
    Ref<Sprite> FIELD(_Normal), FIELD(_Glow), FIELD(_Red);
    int FIELD(_ID);
};

struct SpellComponentData {
    Vec2 FIELD(_Position);
    Ref<Sprite> FIELD(_Sprite);
    int FIELD(_ID); // the id of its symbol
};

struct SymbolsSpells {
    Vec2 FIELD(_FullPosition);
    Ref<Sprite> FIELD(_UnsolvedFull), FIELD(_SolvedFullGlow);
    std::vector<SpellComponentData> FIELD(_Components);

    bool Has(int id) const { return std::ranges::count(_Components, id, &SpellComponentData::_ID); }
};

struct SymbolsListData {
    std::vector<SingleScatteredSymbol> FIELD(_ScatteredSymbolsData);
    SymbolsSpells FIELD(_AmuletData);
};

struct ScatteredSymbolPathEndPoints {
    Vec2 FIELD(_Init), FIELD(_Final);
};

class GuardianMinigamePuzzleData : public DataAsset {
public:
    std::vector<SymbolsListData> FIELD(_SpellsSymbolsData);
    std::vector<ScatteredSymbolPathEndPoints> FIELD(_ScatteredSymbolsPaths);
    std::vector<Vec2> FIELD(_ScatteredSymbolsPositionForFirstLevel);
    std::vector<float> FIELD(_TimerMaxForLevels); // seconds
    Vec2 FIELD(_FinalPositionOfSpellInAttackOnGuardian), FIELD(_FinalScaleOfSpellInAttackOnGuardian);
    Vec2 FIELD(_InitPositionOfMinusOne), FIELD(_FinalPositionOfMinusOne);

    bool FitsFirstLevel(int spell) const {
        return _SpellsSymbolsData[spell]._ScatteredSymbolsData.size() <= _ScatteredSymbolsPositionForFirstLevel.size();
    }
};

enum class TrapPassageMinigameSounds {
    NONE,
    LAUGH1,
    LAUGH2,
    LAUGH3,
    IDLE,
    RIGHT_SELECTION,
    WRONG_SELECTION,
    TIMER,
    WITCH_HAND_SCRATCHING,
    SPELL_HITTING_WITCH,
    FINAL_SPELL_HITTING_GUARDIAN,
    GUARDIAN_FACE_SHATTERING
};
using FightSound = TrapPassageMinigameSounds;

class GuardianMinigameManager : public Puzzle {
public:
    Ref<GuardianMinigamePuzzleData> REQUIRED(_PuzzleData);
    int FIELD(_MaxLevels, 5);
    Ref<TimerManager> REQUIRED(m_TimerManager);
    Ref<AttacksManager> REQUIRED(m_AttacksAnimManager);
    Ref<SymbolsLevelManager> REQUIRED(m_SymbolsLevelManagerScript);
    Ref<AmuletSymbolsManager> REQUIRED(m_AmuletSymbolsManagerScript);
    Ref<HUD_Manager> REQUIRED(m_HUDManager);
    Ref<Object> FIELD(_AmuletGlow); // seen with the timer
    std::string FIELD(_GuardianIdle, "idle");
    std::string FIELD(_GuardiansRightHandAttack, "attack01"), FIELD(_GuardiansLeftHandAttack, "attack02");
    std::string FIELD(_GuardiansBothHandsAttack, "special_attack");
    std::string FIELD(_UsersAttack, "user_hand_attack"), FIELD(_GuardianGettingHit, "get_hit");
    std::string FIELD(_FinalAnim0, "Before_Stutter"), FIELD(_FinalAnim1, "shatter");
    Ref<SoundClip> FIELD(m_Laugh1Clip), FIELD(m_Laugh2Clip), FIELD(m_Laugh3Clip);
    Ref<SoundClip> FIELD(m_IdleClip), FIELD(m_TimerClip); // sounds that loop
    Ref<SoundClip> FIELD(m_RightSymbolSelectedClip), FIELD(m_WrongSymbolSelectedClip), FIELD(m_WitchHandScratchingClip);
    Ref<SoundClip> FIELD(m_SpellHittingWitchClip), FIELD(m_FinalSpellHittingGuardianClip), FIELD(m_GuardianFaceShatterringClip);

    GuardianMinigameManager();
    void ResetGame() override;

    // ---- The levels ----
    void InitLevel(int level, int spellIndex);
    void ReplayLevel();
    Routine OnTimerExpired();
    Routine WinLevel();

    // ---- For its parts ----
    std::array<Lock, 2> InputOff() { return {Busy(), SceneInputOff()}; }
    bool TakesTaps() const;
    SHOWN(TakesTaps);
    bool IsTimerActivatedCurrently() const;
    bool IsAttackAnimGoingOn() const;
    bool IsFinalHit() const { return _IsSkipped || m_Level + 1 == _MaxLevels; }
    const SymbolsListData& Spell() const { return _PuzzleData->_SpellsSymbolsData[m_SpellIndex]; }

    void PlaySound(FightSound sound);
    void StopLaughSound();
    void StopIdleSound() { sounds.Stop(m_IdleClip); }
    void StopTimerSound() { sounds.Stop(m_TimerClip); }
    void StopGuardianFaceShatteringSound() { sounds.Stop(m_GuardianFaceShatterringClip); }

    int m_Level = 0, m_SpellIndex = 0;
    SHOWN(m_Level);
    SHOWN(m_SpellIndex);
    bool _IsSkipped = false;

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void Paused(bool paused) override;
    void ShowSolved() override;
    void Solved() override;

    void StopFight();
    void BeginFight(int spellIndex);
    Routine CastForThePlayer();

    bool mHasBegun = false;
};

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
