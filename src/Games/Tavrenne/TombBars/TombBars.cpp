/*
 * Moves vertical bars from slot to slot, and lets a horizontal bar fall once they all stand in its
 * slot. A tap on a vertical bar moves it and its connected bars, after which the manager compares
 * their slots and makes the matching horizontal bar glow. That bar falls at the next tap on it,
 * while one that isn't free only shakes. Slots and horizontal bars share their indexes, and the
 * puzzle is complete when each horizontal bar has fallen.
 */
#include "TombBars.h"

namespace com::quarrow::KH2_CH7_SC2_PZ6_Tomb_Puzzle {

COMPONENT(Bar)
COMPONENT(HorizontalBar)
COMPONENT(TombPuzzleManager)

// ---- A vertical bar ----

void Bar::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        Schedule(MoveBar());
}

Routine Bar::MoveBar() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    const std::vector<Ref<Object>>& slots = Game()->_BarSlots;
    std::vector<Ref<Bar>> moving = _ConncetedBars;
    std::erase(moving, nullptr);
    moving.insert(moving.begin(), this);
    // Each bar goes one slot on, and from the last to the first: with four slots, 3 becomes 0. A
    // bar that is in the list twice would go two slots on.
    for (const Ref<Bar>& bar : moving)
        bar->_CurrentSlot = (bar->_CurrentSlot + 1) % slots.size();
    Puzzle::PlaySound(Game()->_VerticalBarMoveAudio);
    for (const Ref<Bar>& bar : moving)
        Play(MoveYTo(bar->Owner(), slots[bar->_CurrentSlot]->Position().y, 0.7f));
    // The moves run side by side and aren't awaited one by one, so this wait has to be as long as
    // they are. The slots are compared after it.
    co_await Seconds(0.7f);
    Game()->EnableHorizontalBarCollider();
}

// ---- A horizontal bar ----

void HorizontalBar::LayOut() {
    _CanHidebar = false;
    Owner()->SetActive(true);
    _HideBarTrigger->SetEnabled(true);
    SetShaking(false);
    _HorizontalBar->Owner()->SetLocalPosition(_HorizontalBarInitialPosition);
    // This undoes the hiding in HideBar. The glow is then kept undrawn until Glow() needs it.
    SetShown(_HorizontalGlow, true);
    PutGlowOut();
    // The mark is cleared in any case, but only a bar that had fallen, and not during the opening,
    // gets its order, scale and glow position back.
    if (std::exchange(_BarFallen, false) && !Game()->IsOpening()) {
        _HorizontalBar->_Order = _SortingIdWhileInitialize;
        _HorizontalBar->Owner()->SetScale(1);
        if (_HorizontalGlow)
            _HorizontalGlow->Owner()->SetLocalPosition(_HorizontalBarGlowInitialPosition);
    }
}

void HorizontalBar::Hide() {
    SetShown(_HorizontalBar, false);
    SetShown(_HorizontalGlow, false);
}

Routine HorizontalBar::Glow() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    _CanHidebar = true;
    SetDrawn(_HorizontalGlow, true);
    co_await Play(FadeTo(_HorizontalGlow, 0.3f, 0.5f, {.loops = 2}));
    PutGlowOut();
}

// The alpha returns to 1 so that the next glow starts from full strength, whatever the fade has
// left.
void HorizontalBar::PutGlowOut() {
    SetDrawn(_HorizontalGlow, false);
    SetAlpha(_HorizontalGlow, 1);
}

void HorizontalBar::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    if (_CanHidebar)
        Schedule(HideBar());
    else
        Schedule(Shake());
}

Routine HorizontalBar::HideBar() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    SetShown(_HorizontalGlow, false);
    _HideBarTrigger->SetEnabled(false);
    _CanHidebar = false;
    // From here on the manager no longer offers this bar, though completion is only checked after
    // the fall.
    _BarFallen = true;
    SetShaking(false);
    Puzzle::PlaySound(Game()->_HorizonatalBarDownAudio);
    _HorizontalBar->_Order = m_SortingIdWhileFalling;
    co_await Play(ScaleTo(_HorizontalBar->Owner(), 1.05f, 0.5f));
    co_await Play(LocalMoveYTo(_HorizontalBar->Owner(), -8, 0.8f));
    Game()->PuzzleComplete();
}

Routine HorizontalBar::Shake() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    Puzzle::PlaySound(Game()->_HorizonatalBarStuckAudio);
    SetShaking(true);
    co_await Seconds(1);
    SetShaking(false);
    _HorizontalBar->Owner()->SetScale(1);
}

void HorizontalBar::SetShaking(bool shaking) {
    Ref<Animator> shake = _Shake ? _Shake : Owner()->GetBelow<Animator>(true);
    if (!shake)
        return;
    shake->SetEnabled(shaking);
    if (!shaking)
        shake->Rewind(); // its clip may be anywhere
}

// ---- The tomb ----

bool TombPuzzleManager::SetUp() {
    if (m_HorizontalBars.size() < _BarSlots.size())
        return WrongData("needs a horizontal bar for each of _BarSlots");
    // Bars beyond the slots are dropped. No slot could free them, and PuzzleComplete would wait
    // for them.
    m_HorizontalBars.resize(_BarSlots.size());
    for (const Ref<Bar>& bar : m_bars)
        if (!AreIndexes({bar->_IntialSlotId}, _BarSlots.size()))
            return WrongData("_IntialSlotId of {} is none of _BarSlots", bar->Who());
    return true;
}

void TombPuzzleManager::LayOut() {
    for (const Ref<Bar>& bar : m_bars) {
        bar->_CurrentSlot = bar->_IntialSlotId;
        bar->Owner()->SetLocalPosition({bar->Owner()->LocalPosition().x, _BarSlots[bar->_CurrentSlot]->LocalPosition().y});
    }
    for (const Ref<HorizontalBar>& bar : m_HorizontalBars)
        bar->LayOut();
    if (!IsOpening())
        Schedule(WaitAfterReset());
}

Routine TombPuzzleManager::WaitAfterReset() {
    co_await Rest(1, SceneInputOff());
    EnableHorizontalBarCollider();
}

void TombPuzzleManager::EnableHorizontalBarCollider() {
    // With the vertical bars at 2, 2, 2, horizontal bar 2 glows and may be taken. At 2, 2, 0, or
    // if bar 2 has already fallen, none may be.
    int slot = m_bars.front()->_CurrentSlot;
    if (std::ranges::all_of(m_bars, [&](const Ref<Bar>& bar) { return bar->_CurrentSlot == slot; }) &&
        !m_HorizontalBars[slot]->_BarFallen) {
        Schedule(m_HorizontalBars[slot]->Glow());
        return;
    }
    for (const Ref<HorizontalBar>& bar : m_HorizontalBars)
        bar->_CanHidebar = false;
}

void TombPuzzleManager::PuzzleComplete() {
    if (std::ranges::all_of(m_HorizontalBars, &HorizontalBar::_BarFallen))
        Completed();
}

void TombPuzzleManager::ShowSolved() {
    for (const Ref<HorizontalBar>& bar : m_HorizontalBars)
        bar->Hide();
    // With no duration and no delay, the halves go straight to their final places.
    EndState(0, 0);
}

// The halves of the vertical bars part.
void TombPuzzleManager::EndState(float seconds, float delay) {
    for (size_t i = 0; i < m_BarsTop.size(); i++)
        for (auto [half, goal] :
             {std::pair(m_BarsTop[i], m_TopBarSkipPosition), std::pair(m_BarsDown.at(i), m_DownBarSkipPosition)}) {
            // The new parent comes before the move, because the goal's height is applied as a
            // local one under m_BarParent.
            half->SetParent(m_BarParent);
            Play(LocalMoveYTo(half, goal->LocalPosition().y, seconds, {.delay = delay}));
        }
}

} // namespace com::quarrow::KH2_CH7_SC2_PZ6_Tomb_Puzzle
