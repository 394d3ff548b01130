/*
 * Declares what the amulet remembers of a spell, and the piece that builds, updates and clears it.
 */
#pragma once
#include "GuardianFight.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

struct SpellComponentState {
    int _ID;
    bool _IsSolved;
    Ref<Object> image;
};

// The two whole pictures share one place and take turns: unsolved until the last component is
// found, glow from then on.
struct SpellState {
    Ref<Object> unsolved, glow;
    std::vector<SpellComponentState> _ComponentsData;
};

// Shows the spell and which of its components are found, and sends the whole spell at the guardian.
class AmuletSymbolsManager : public Piece<GuardianMinigameManager> {
public:
    Ref<SpriteRenderer> REQUIRED(m_AmuletSymbolPrefab);
    Ref<Object> FIELD(m_SpellHitParticlePrefab), FIELD(m_SpellTrailPrefab);
    float FIELD(m_SpellGlowStayOnScreenDuration, 0.5f), FIELD(m_SpellAttackDuration, 1); // seconds

    void Init();
    void ClearAmuletSymbols();
    bool IsSymbolTappedValid(int id);
    void ShowSolved();
    void SpellAttackingGuardian();

    bool HasSpell() const { return mSpellState.has_value(); }
    bool Needs(int id) const;
    bool IsLevelSolved() const;

private:
    Ref<Object> AddImage(Ref<Sprite> sprite, Vec2 place, bool shown);
    Routine Fly(Ref<Object> glow);

    // Empty while no spell is up, as between a strike and the replay of the level.
    std::optional<SpellState> mSpellState;
    RoutineTicket mFlight;
};

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
