#include "Net.h"

#include "Games/Mechanics/Draggable.h"
#include "Projectiles.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

COMPONENT(DragOnNet)

using enum PuzzleState;

bool DragOnNet::CanAskFor(int symbol) const {
    if (symbol >= std::ssize(mPatternsOnChest) || !mPatternsOnChest[symbol] || symbol >= std::ssize(Data()._SolutionsForLevels))
        return false;
    const std::vector<int>& nodes = Data()._SolutionsForLevels[symbol]._Sol;
    return nodes.size() >= 2 && AreDifferentIndexes(nodes, mNodesOnNet.size());
}

void DragOnNet::LayOut() {
    mShake = 0;
    mIsDragDisabled = false;
    mCaught = 0;
}

void DragOnNet::PuzzleStateManager(PuzzleState state) {
    switch (state) {
    case INIT:
        ResetNodes();
        ShowActiveStateWithoutPatternOnChest();
        break;
    case BOSS_PROJECTILE_TO_PATTERN_DRAW_TRANSITION:
        ResetLines();
        Schedule(ShowSymbol());
        break;
    case DRAW_PATTERN_TO_ATTACK_BOSS_TRANSITION:
        ShowTimer(false);
        ResetNodes();
        break;
    case LEVEL_COMPLETED: mCaught = 0; break;
    case GAME_LOSE:
        ShowTimer(false);
        ResetNodes();
        ShowAll(_Hearts, false);
        SetShown(m_NetGlowEffectOnCollectingProjectile, false);
        break;
    case SKIP: SkipPuzzle(); break;
    default: break;
    }
}

// ---- The finger ----

// The grip is always noted, so that a finger that waits on the net during the countdown moves it afterwards.
void DragOnNet::OnBeginDrag(PointerEvent& event) {
    mNetDragOffset = Owner()->LocalPosition() - Vec2{mShake, 0} - Game()->_BG->ToLocal(event.pressedWorld);
    if (!TakesStrokes())
        return;
    mIsDrawing = JoinNodeNear(Owner()->ToLocal(event.pressedWorld), Data()._AcceptableDistFromNodeForSnappingFirstNode);
    mFingerWay.Begin(event.pressedBoard);
}

void DragOnNet::OnDrag(PointerEvent& event) {
    if (TakesDrags(GameState::EnemyAttackAndNetDrag))
        PutAt(Clamped(Game()->_BG->ToLocal(event.world) + mNetDragOffset, Data().PlayRectangle()));
    if (!mIsDrawing || !TakesStrokes())
        return;
    for (Vec2 place : mFingerWay.MoveTo(event)) {
        const Vec2 passed = Owner()->ToLocal(Owner()->BoardToWorld(place));
        if (JoinNodeNear(passed, Data()._AcceptableDistFromNodeForSnappingAfterFirstNode) && mPatternNodes.Length() == 2)
            StartTimerCoroutine();
    }
    DrawStroke(Owner()->ToLocal(event.world));
}

void DragOnNet::OnEndDrag(PointerEvent& event) {
    StopTimerCoroutine();
    if (!std::exchange(mIsDrawing, false))
        return;
    if (event.forced || !TakesStrokes() || mPatternNodes.Length() < 2)
        ResetLines();
    else
        Schedule(ValidatePattern());
}

// ---- Catching ----

void DragOnNet::PutAt(Vec2 place) { Owner()->SetLocalPosition(place + Vec2{mShake, 0}); }

// It adds to the drag, so the net stays under a finger that moves meanwhile.
void DragOnNet::Shake() {
    auto push = [this](float shake) {
        Vec2 place = Owner()->LocalPosition() - Vec2{std::exchange(mShake, shake), 0};
        PutAt(place);
    };
    auto leg = [&](float from, float to, float seconds) { return NumberTo(from, to, seconds, push, {.ease = Ease::Linear}); };
    mShaking.Kill();
    mShaking = Play(Sequence().Append(leg(0, 0.25f, 0.075f)).Append(leg(0.25f, -0.25f, 0.15f)).Append(leg(-0.25f, 0, 0.075f)));
}

bool DragOnNet::CheckWhetherProjectileHitNet(Vec2 ball) {
    if (Distance(ball, Owner()->LocalPosition()) > Data()._NetRadius) {
        Game()->PlayPlayerGettingDamagedSound();
        AnaHitByProjectile();
        return false;
    }
    mNodesOnNet.at(mCaught++)->SetActive(true);
    Game()->PlayPlayerDefendingSoundWithNet();
    Schedule(GlowPulse());
    if (HaveAllProjectilesBeenCollected()) {
        mIsDragDisabled = true;
        Game()->mProjectileManager->DestroyProjectiles();
        After(1, [this] { MoveToPatternDrawStage(); });
    }
    return true;
}

Routine DragOnNet::GlowPulse() {
    Ref<Object> glow = m_NetGlowEffectOnCollectingProjectile;
    if (!glow)
        co_return;
    glow->SetScale(0.95f);
    glow->SetActive(true);
    co_await Play(ScaleTo(glow, 1.05f, 0.2f, {.ease = Ease::Linear}));
    co_await Play(ScaleTo(glow, 1, 0.1f, {.ease = Ease::Linear}));
    glow->SetActive(false);
}

void DragOnNet::AnaHitByProjectile() {
    Game()->HurtAna(Data()._AnaHealthDecreaseOnProjectileHittingHer);
    CheckWhetherGameLose();
}

void DragOnNet::MoveToPatternDrawStage() { Game()->_OnStateChange.Raise(BOSS_PROJECTILE_TO_PATTERN_DRAW_TRANSITION); }

// ---- Drawing ----

Routine DragOnNet::ShowSymbol() {
    auto fly = [this](Ref<Object> effect, Vec2 from, Vec2 to) {
        if (!effect)
            return;
        effect->SetLocalPosition(from);
        effect->SetActive(true);
        Play(LocalMoveTo(effect, to, 0.65f, {.complete = [effect] { effect->SetActive(false); }}));
    };
    Game()->PlaySymbolChangeAnim();
    co_await Seconds(0.65);
    fly(m_HandsToSymbolParticleEffectLeft, Data()._HandsToSymbolParticleInitPosLeft, Data()._HandsToSymbolParticleFinalPosLeft);
    fly(m_HandsToSymbolParticleEffectRight, Data()._HandsToSymbolParticleInitPosRight,
        Data()._HandsToSymbolParticleFinalPosRight);
    co_await Seconds(0.65);
    ShowAll(mNodesOnNet, true);
    ShowAll(mPatternsOnChest, false);
    ShowAll({mCircleDoc, mCircleGlow, mPatternsOnChest[Game()->CurrentSymbol()]}, true);
    ShowTimer(true);
    PutAt(Data()._NetPosExceptForBossProjectileStage);
    mIsDragDisabled = false;
}

bool DragOnNet::JoinNodeNear(Vec2 finger, float reach) {
    for (int node = 0; node < std::ssize(mNodesOnNet); node++)
        if (Distance(mNodesOnNet[node]->LocalPosition(), finger) <= reach && mPatternNodes.Extend(node))
            return true;
    return false;
}

void DragOnNet::DrawStroke(Vec2 finger) {
    const std::vector<int>& nodes = mPatternNodes.Stops();
    auto point = [&](size_t i) { return i < nodes.size() ? mNodesOnNet[nodes[i]]->LocalPosition() : finger; };
    while (mLines.size() < nodes.size()) {
        mLines.push_back(Spawn(mPatternLineRendererSingleLinePrefab, mPatternLineRendererParent, Vec2()));
        mLines.back()->Owner()->SetAngle(0);
        mLines.back()->Owner()->SetScale(1);
    }
    for (size_t i = 0; i < nodes.size(); i++)
        mLines[i]->_Points = {point(i), point(i + 1)};
}

Routine DragOnNet::ValidatePattern() {
    const std::vector<int>& solution = Data()._SolutionsForLevels[Game()->CurrentSymbol()]._Sol;
    const std::vector<int>& stroke = mPatternNodes.Stops();
    const bool isRight = stroke == solution || stroke == std::vector(solution.rbegin(), solution.rend());
    mIsDragDisabled = true;
    co_await Seconds(0.7);
    ShowActiveStateWithoutPatternOnChest();
    if (!isRight)
        co_return CheckWhetherGameLose();
    mIsDragDisabled = false;
    Game()->_OnStateChange.Raise(DRAW_PATTERN_TO_ATTACK_BOSS_TRANSITION);
}

void DragOnNet::StartTimerCoroutine() {
    auto timeOut = [this] {
        mIsDragDisabled = true;
        CheckWhetherGameLose();
    };
    Ref<SpriteRenderer> bar = Game()->mPatternDrawTimerImage;
    bar->_FillAmount = 1;
    mTimer = Play(FillTo(bar, 0, Game()->PatternSeconds(), {.ease = Ease::Linear, .complete = timeOut}));
}

// This is called after a hit, a wrong stroke and a slow one.
void DragOnNet::CheckWhetherGameLose() {
    if (Game()->IsAnaBeaten())
        return Game()->_OnStateChange.Raise(GAME_LOSE);
    if (Game()->_GameState != GameState::DrawPatternOnNet)
        return;
    ResetNodes();
    if (auto hearts = std::ranges::count_if(_Hearts, &Object::IsActiveSelf); hearts > 1) {
        _Hearts[hearts - 1]->SetActive(false);
        Game()->_TurnInGrade++;
        Schedule(ShowSymbol());
    } else {
        Schedule(BossSliceAndAfter());
    }
}

Routine DragOnNet::BossSliceAndAfter() {
    Game()->PlayBossSlashSound();
    Game()->PlaySliceAnim();
    co_await Seconds(0.35);
    m_Slash->_FillAmount = 0.13f;
    SetShown(m_Slash, true);
    co_await Play(FillTo(m_Slash, 0.65f, 0.2f, {.ease = Ease::Linear}));
    co_await Seconds(0.7);
    ShowAll({m_Slash->Owner(), _Hearts[0]}, false);
    Game()->HurtAna(Data()._AnaHealthDecreaseOnWrongPatterns);
    co_await Seconds(0.3);
    ShowActiveStateWithoutPatternOnChest();
    co_await Seconds(0.5);
    if (Game()->IsAnaBeaten())
        co_return Game()->_OnStateChange.Raise(GAME_LOSE);
    ShowAll(_Hearts, true);
    Game()->_TurnInGrade = 0;
    co_await ShowSymbol();
}

// ---- Clearing up ----

void DragOnNet::ResetNodes() {
    ShowAll(mNodesOnNet, false);
    ResetLines();
}

void DragOnNet::ResetLines() {
    mIsDrawing = false;
    mPatternNodes.Clear();
    for (const Ref<LineRenderer>& line : std::exchange(mLines, {}))
        line->Owner()->Destroy();
}

void DragOnNet::ShowActiveStateWithoutPatternOnChest() {
    ShowAll(mPatternsOnChest, false);
    ShowAll({mCircleDoc, mCircleGlow}, false);
}

void DragOnNet::ShowTimer(bool shown) {
    Game()->mPatternDrawTimerImage->_FillAmount = 1;
    SetShown(Game()->mPatternDrawTimerImage, shown);
    SetShown(Game()->mTimerIcon, shown);
}

void DragOnNet::SkipPuzzle() {
    ResetNodes();
    ShowStaggeredState();
    ShowTimer(false);
    ShowAll({m_Slash->Owner(), m_NetGlowEffectOnCollectingProjectile}, false);
    ShowAll({m_HandsToSymbolParticleEffectLeft, m_HandsToSymbolParticleEffectRight}, false);
}

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
