#pragma once
#include "GuardianFight.h"

namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame {

enum class ScatteredSymbolState { NONE, NORMAL, GLOW, RED };

// One symbol of the field. From the second level on it glides to and fro on its path.
class SymbolsTapManager : public Piece<GuardianMinigameManager>, public PointerClickHandler, public TwoThumbs {
public:
    Ref<SpriteRenderer> REQUIRED(m_SprRen);
    Ref<Collider> REQUIRED(m_Collider);
    Ref<Object> FIELD(m_SymbolAppearParticleEffect);
    float FIELD(m_InterpolationIndexChangeSpeed, 0.225f); // paths a second

    struct Motion {
        int _SymbolPathID = 0;
        int _Direction = 1; // -1: from the path's end to its beginning
        float _InterpolationIndex = 0;
    };

    void Init(const SingleScatteredSymbol& data, int pathID, int sortingOrder, bool symbolAppearingInMiddleOfLevel);
    void SetState(ScatteredSymbolState state);
    void SetAlpha(float alpha) { m_SprRen->_Color.a = alpha; }
    void SetColliderEnableState(bool enabled) { m_Collider->SetEnabled(enabled); }
    void SetPresent(bool present); // seen and tappable, or neither
    void TakePlace();              // where its motion has brought it
    void StartSymbolSwitchingParticleEffect() { Schedule(SymbolSwitchingParticleEffect()); }
    void EndErrorDelay() { mRed.Stop(); }
    bool IsAppearing() const { return mAppearing.IsRunning(); }

    int _ID = 0;
    Motion motion;

private:
    void OnPointerClick(PointerEvent&) override;
    Routine ErrorDelay();
    Routine SymbolsMovingInPath();
    Routine SymbolAppearing();
    Routine SymbolSwitchingParticleEffect();

    SingleScatteredSymbol mLooks;
    RoutineTicket mRed, mAppearing;
};

// Rises and fades after a wrong tap.
class MinusOneScript : public Piece<GuardianMinigameManager> {
public:
    Ref<Label> FIELD(m_Text);
    float FIELD(m_MinusOneSpeed, 2.25f); // units a second

    void Init() { Schedule(MoveUpAndFadeAway()); }

private:
    Routine MoveUpAndFadeAway();
};

// The field of symbols. In the first two levels it shows all of them. From the third on it begins with a few, and each one that
// is found is replaced by two more. From the fourth on, the guardian's rays twice hide and shuffle them.
class SymbolsLevelManager : public Piece<GuardianMinigameManager> {
public:
    Ref<SymbolsTapManager> REQUIRED(m_ScatteredSymbolPrefab);
    Ref<MinusOneScript> FIELD(m_MinusOnePrefab);
    Ref<Object> FIELD(m_TrailPrefab);
    Ref<Object> REQUIRED(m_SymbolsParent); // the parent of symbols, markers and trails
    Ref<Object> FIELD(m_HandRaysParticleEffect);
    float FIELD(_NewSymbolsTrailDuration, 1); // seconds

    void Init();
    void OnSymbolTapped(Ref<SymbolsTapManager> symbol);
    void ShowSolution();
    void ClearScatteredSymbols();
    void ClearEffects();
    void DestroyAllMarkers();
    void StopMakingSymbolsDisappearAndAppear() { mHandRays.Pause(); }
    void ResumeMakingSymbolsDisappearAndAppear() { mHandRays.Resume(); }

    std::vector<Ref<SymbolsTapManager>> _ScatteredSymbolsList;

private:
    void PlaceOnShuffledPaths(int count);
    void PlaceStill();
    void Place(int index, int pathID, bool appearing = false);
    void PlaceNext(bool appearing);
    Routine SymbolsAnimForFirstLevel();
    Routine RemoveCorrectSymbolAndAddTwoMoreSymbols(Ref<SymbolsTapManager> found);
    Routine MakingSymbolsDisappearAndAppear();
    void SwitchSymbols();
    void DestroyAllTrails();

    std::set<int> mUsedSymbols; // indexes in the spell's list
    std::vector<Ref<Object>> mTrails;
    RoutineTicket mFadeIn, mReplacing, mHandRays;
};

} // namespace KH2_CH8_SC2_PZ8_Guardian_MiniGame
