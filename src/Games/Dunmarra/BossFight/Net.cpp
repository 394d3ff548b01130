/*
 * Turns drags into two games, told apart by the manager's _GameState: moving the net under
 * arriving balls, and drawing a stroke through its nodes. Either game ends when the state is set
 * to NONE here, which is what EndOfDrags waits for. CopySymbol runs the drawing: it shows a
 * symbol, opens the state, waits for its end and judges what mPatternNodes still holds. The stroke
 * must therefore survive until then, and an empty one means that time ran out.
 */
#include "Net.h"

#include "Games/Mechanics/Draggable.h"
#include "Projectiles.h"

namespace DQ_CH8_SC4_PZ7_Boss_MiniGame {

COMPONENT(DragOnNet)

bool DragOnNet::CanAskFor(int symbol) const {
    if (symbol >= std::ssize(mPatternsOnChest) || !mPatternsOnChest[symbol] || symbol >= std::ssize(Data()._SolutionsForLevels))
        return false;
    const std::vector<int>& nodes = Data()._SolutionsForLevels[symbol]._Sol;
    // OnEndDrag discards strokes of fewer than two nodes, so a shorter symbol could not be drawn.
    return nodes.size() >= 2 && AreDifferentIndexes(nodes, mNodesOnNet.size());
}

// ---- The finger ----

// The grip is always noted, so that a finger that waits on the net during the countdown moves it afterwards.
void DragOnNet::OnBeginDrag(PointerEvent& event) {
    // The push of a shake is taken out, because PutAt adds it again. With the net at x 2.25, a
    // shake of 0.25 and the finger at 1.5, the offset is 0.5.
    mNetDragOffset = Owner()->LocalPosition() - Vec2{mShake, 0} - Game()->_BG->ToLocal(event.pressedWorld);
    if (!TakesStrokes())
        return;
    JoinNodeNear(Owner()->ToLocal(event.pressedWorld), Data()._AcceptableDistFromNodeForSnappingFirstNode);
    mFingerWay.Begin(event.pressedBoard);
}

void DragOnNet::OnDrag(PointerEvent& event) {
    if (Game()->TakesDrags(GameState::EnemyAttackAndNetDrag))
        PutAt(Clamped(Game()->_BG->ToLocal(event.world) + mNetDragOffset, Data().PlayRectangle()));
    // A stroke can only begin at the press. If that was not near a node, the rest of the drag
    // draws nothing.
    if (mPatternNodes.Length() == 0 || !TakesStrokes())
        return;
    for (Vec2 place : mFingerWay.MoveTo(event)) {
        const Vec2 passed = Owner()->ToLocal(Owner()->BoardToWorld(place));
        // Time runs from the second node on, so a finger may rest on the first one while the
        // player thinks.
        if (JoinNodeNear(passed, Data()._AcceptableDistFromNodeForSnappingAfterFirstNode) && mPatternNodes.Length() == 2)
            StartTimerCoroutine();
    }
    DrawStroke(Owner()->ToLocal(event.world));
}

void DragOnNet::OnEndDrag(PointerEvent& event) {
    // After a timeout the state is already NONE, and lifting the finger then changes nothing. A
    // stroke that is too short or broken off leaves the state as it is, so the player can start
    // again at no cost.
    if (Game()->_GameState != GameState::DrawPatternOnNet)
        return;
    StopTimerCoroutine();
    if (event.forced || !TakesStrokes() || mPatternNodes.Length() < 2)
        ResetLines();
    else
        Game()->_GameState = GameState::NONE;
}

// ---- Catching ----

void DragOnNet::PutAt(Vec2 place) { Owner()->SetLocalPosition(place + Vec2{mShake, 0}); }

// It adds to the drag, so the net stays under a finger that moves meanwhile.
void DragOnNet::Shake() {
    auto push = [this](float shake) {
        // Removes the old push before adding the new one. This also clears what a killed shake
        // left behind, although the new one starts from 0.
        Vec2 place = Owner()->LocalPosition() - Vec2{std::exchange(mShake, shake), 0};
        PutAt(place);
    };
    // The legs cover 0.25, 0.5 and 0.25 units in 0.075, 0.15 and 0.075 seconds, so the speed is
    // the same throughout.
    auto leg = [&](float from, float to, float seconds) { return NumberTo(from, to, seconds, push, {.ease = Ease::Linear}); };
    mShaking.Kill();
    mShaking = Play(Sequence().Append(leg(0, 0.25f, 0.075f)).Append(leg(0.25f, -0.25f, 0.15f)).Append(leg(-0.25f, 0, 0.075f)));
}

void DragOnNet::CheckWhetherProjectileHitNet(Vec2 ball) {
    // The net counts where it is seen, including the push of a shake. Both places are local, so
    // balls and net need parents with matching frames.
    if (Distance(ball, Owner()->LocalPosition()) <= Data()._NetRadius) {
        mNodesOnNet.at(mCaught++)->SetActive(true);
        Puzzle::PlaySound(Game()->m_PlayerDefendingSoundWithNet);
        Schedule(GlowPulse());
    } else {
        Puzzle::PlaySound(Game()->m_PlayerGettingDamagedSound);
        Game()->HurtAna(Data()._AnaHealthDecreaseOnProjectileHittingHer);
    }
    if (HaveAllProjectilesBeenCollected() || Game()->IsAnaBeaten()) {
        // The state also stops a ball whose throw is still being delayed: ThrowProjectile checks
        // it and spawns nothing.
        Game()->_GameState = GameState::NONE;
        Game()->mProjectileManager->DestroyProjectiles();
    }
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

// ---- Drawing ----

// Doc shows one symbol after the other, until the player has drawn one or Ana is beaten.
Routine DragOnNet::CopySymbol() {
    while (true) {
        co_await ShowSymbol();
        // Must come before the wait, since EndOfDrags returns at once while the state is NONE.
        Game()->_GameState = GameState::DrawPatternOnNet;
        co_await Game()->EndOfDrags();
        if (mPatternNodes.Length() > 0) { // he has lifted the finger in time
            co_await Seconds(0.7);
            ShowActiveStateWithoutPatternOnChest();
        }
        // Judged before ResetNodes empties the stroke. After a timeout it is empty already and
        // matches no symbol of two or more nodes.
        const bool isRight = IsPatternRight();
        ResetNodes();
        if (isRight)
            break;
        // Hearts go from the back. With three shown, the first two mistakes hide the third and the
        // second heart and bring the next symbol; the third mistake brings the slash, which hides
        // the first heart.
        if (auto hearts = std::ranges::count_if(_Hearts, &Object::IsActiveSelf); hearts > 1) {
            _Hearts[hearts - 1]->SetActive(false);
            Game()->_TurnInGrade++;
            continue;
        }
        co_await BossSliceAndAfter();
        if (Game()->IsAnaBeaten())
            break;
        ShowAll(_Hearts, true);
        Game()->_TurnInGrade = 0;
    }
    ShowTimer(false);
}

Routine DragOnNet::ShowSymbol() {
    auto fly = [this](Ref<Object> effect, Vec2 from, Vec2 to) {
        if (!effect)
            return;
        effect->SetLocalPosition(from);
        effect->SetActive(true);
        Play(LocalMoveTo(effect, to, 0.65f, {.complete = [effect] { effect->SetActive(false); }}));
    };
    Game()->PlayBoss("hands_down");
    co_await Seconds(0.65);
    fly(m_HandsToSymbolParticleEffectLeft, Data()._HandsToSymbolParticleInitPosLeft, Data()._HandsToSymbolParticleFinalPosLeft);
    fly(m_HandsToSymbolParticleEffectRight, Data()._HandsToSymbolParticleInitPosRight,
        Data()._HandsToSymbolParticleFinalPosRight);
    // As long as the effects fly, so the symbol appears when they reach the chest.
    co_await Seconds(0.65);
    // After a wrong stroke ResetNodes has hidden the nodes, so they are lit again here without
    // counting as caught.
    ShowAll(mNodesOnNet, true);
    ShowAll(mPatternsOnChest, false);
    ShowAll({mCircleDoc, mCircleGlow, mPatternsOnChest[Game()->CurrentSymbol()]}, true);
    ShowTimer(true);
    PutAt(Data()._NetPosExceptForBossProjectileStage);
}

bool DragOnNet::JoinNodeNear(Vec2 finger, float reach) {
    // Takes the first node in list order that is within reach and that the stroke accepts, not the
    // nearest one.
    for (int node = 0; node < std::ssize(mNodesOnNet); node++)
        if (Distance(mNodesOnNet[node]->LocalPosition(), finger) <= reach && mPatternNodes.Extend(node))
            return true;
    return false;
}

void DragOnNet::DrawStroke(Vec2 finger) {
    const std::vector<int>& nodes = mPatternNodes.Stops();
    auto point = [&](size_t i) { return i < nodes.size() ? mNodesOnNet[nodes[i]]->LocalPosition() : finger; };
    // Each node has one line starting from it. With three nodes, the lines run from first to
    // second, second to third, and third to the finger.
    while (mLines.size() < nodes.size()) {
        mLines.push_back(Spawn(mPatternLineRendererSingleLinePrefab, mPatternLineRendererParent, Vec2()));
        mLines.back()->Owner()->SetAngle(0);
        mLines.back()->Owner()->SetScale(1);
    }
    for (size_t i = 0; i < nodes.size(); i++)
        mLines[i]->_Points = {point(i), point(i + 1)};
}

bool DragOnNet::IsPatternRight() const {
    const std::vector<int>& solution = Data()._SolutionsForLevels[Game()->CurrentSymbol()]._Sol;
    const std::vector<int>& stroke = mPatternNodes.Stops();
    // For the symbol 2, 0, 3 the stroke 3, 0, 2 is right as well, but 0, 2, 3 is wrong, and so is
    // one with a node more or less.
    return stroke == solution || stroke == std::vector(solution.rbegin(), solution.rend());
}

void DragOnNet::StartTimerCoroutine() {
    auto timeOut = [this] {
        // Cleared before the state changes, because CopySymbol tells a timeout by the empty
        // stroke.
        ResetLines();
        Game()->_GameState = GameState::NONE;
    };
    Ref<SpriteRenderer> bar = Game()->mPatternDrawTimerImage;
    bar->_FillAmount = 1;
    mTimer = Play(FillTo(bar, 0, Game()->PatternSeconds(), {.ease = Ease::Linear, .complete = timeOut}));
}

Routine DragOnNet::BossSliceAndAfter() {
    Puzzle::PlaySound(Game()->m_BossSlashingSound);
    Game()->PlayBoss("attack_scythe");
    co_await Seconds(0.35);
    m_Slash->_FillAmount = 0.13f;
    SetShown(m_Slash, true);
    co_await Play(FillTo(m_Slash, 0.65f, 0.2f, {.ease = Ease::Linear}));
    co_await Seconds(0.7);
    // CopySymbol calls this only when a single heart is left, which is the first.
    ShowAll({m_Slash->Owner(), _Hearts[0]}, false);
    Game()->HurtAna(Data()._AnaHealthDecreaseOnWrongPatterns);
    co_await Seconds(0.3);
    ShowActiveStateWithoutPatternOnChest();
    co_await Seconds(0.5);
}

// ---- Clearing up ----

void DragOnNet::ResetNodes() {
    mCaught = 0;
    ShowAll(mNodesOnNet, false);
    ResetLines();
}

void DragOnNet::ResetLines() {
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

void DragOnNet::ClearUp() {
    mShake = 0;
    ResetNodes();
    ShowActiveStateWithoutPatternOnChest();
    ShowTimer(false);
    ShowAll({m_Slash->Owner(), m_NetGlowEffectOnCollectingProjectile}, false);
    ShowAll({m_HandsToSymbolParticleEffectLeft, m_HandsToSymbolParticleEffectRight}, false);
}

} // namespace DQ_CH8_SC4_PZ7_Boss_MiniGame
