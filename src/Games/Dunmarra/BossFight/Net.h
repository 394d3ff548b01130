#pragma once
#include "BossFight.h"
#include "Games/Mechanics/DrawnPath.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

// Ana's net. While Doc throws, a drag moves it, and each ball that it catches lights a node. Then it stands, and a drag joins its
// nodes to the symbol on Doc's chest, from either end. A wrong or slow stroke costs a heart; with the last one, Doc slashes.
class DragOnNet : public Piece<BossMinigameManager>, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    std::vector<Ref<Object>> REQUIRED(mNodesOnNet);
    std::vector<Ref<Object>> FIELD(mPatternsOnChest); // by symbol
    Ref<Object> FIELD(mCircleDoc), FIELD(mCircleGlow);
    Ref<Object> REQUIRED(mPatternLineRendererParent);
    Ref<LineRenderer> REQUIRED(mPatternLineRendererSingleLinePrefab);
    Ref<Object> FIELD(_RightHandWithNet);
    std::vector<Ref<Object>> REQUIRED(_Hearts); // one counts while it is shown
    Ref<SpriteRenderer> REQUIRED(m_Slash);
    Ref<Object> FIELD(m_HandsToSymbolParticleEffectLeft), FIELD(m_HandsToSymbolParticleEffectRight);
    Ref<Object> FIELD(m_NetGlowEffectOnCollectingProjectile);

    bool CanAskFor(int symbol) const;
    void CheckWhetherProjectileHitNet(Vec2 ball);
    bool HaveAllProjectilesBeenCollected() const { return mCaught == std::ssize(mNodesOnNet); }
    void Shake();
    Routine CopySymbol();
    bool TakesStrokes() const { return Game()->TakesDrags(GameState::DrawPatternOnNet); }
    SHOWN(TakesStrokes);
    void ClearUp(); // hides what comes and goes

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    void PutAt(Vec2 place);
    Routine GlowPulse();

    Routine ShowSymbol();
    bool JoinNodeNear(Vec2 finger, float reach);
    void DrawStroke(Vec2 finger);
    bool IsPatternRight() const;
    void StartTimerCoroutine();
    void StopTimerCoroutine() { mTimer.Kill(); }
    Routine BossSliceAndAfter();

    void ResetNodes();
    void ResetLines();
    void ShowActiveStateWithoutPatternOnChest();
    void ShowTimer(bool shown);
    const BossMinigameScriptableObject& Data() const { return *Game()->mMinigameData; }

    int mCaught = 0;     // the number caught in this level
    Vec2 mNetDragOffset; // the way from the finger to the net
    float mShake = 0;    // how far a hit has pushed the net aside
    TweenTicket mShaking;
    DrawnPath<int> mPatternNodes; // the stroke
    FingerWay mFingerWay;
    std::vector<Ref<LineRenderer>> mLines; // the lines from each node of the stroke to the next, or to the finger
    TweenTicket mTimer;
};

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
