/*
 * Moves statues between niches by way of a wheel that carries two at a time. The buttons turn the
 * wheel or call for an exchange, and mFirstNiche tells which two neighbouring niches lie before
 * it. Statues change hands between presentIcon of a niche and mCarried, while their objects change
 * parents and glide to the new place. The data is changed at the start of a move, and the routines
 * hold their locks until the picture has caught up.
 */
#include "StatueWheel.h"

namespace KH2_CH6_SC1_PZ2_Statue_Puzzle {

COMPONENT(StatueSlot)
COMPONENT(StatueButton)
COMPONENT(StatueManager)
COMPONENT(StatuePuzzleManager)

constexpr int cStart = 3, cLast = 6, cNiches = 8;
constexpr int cInNiche = 20, cOnWheel = 15; // sorting orders
constexpr float cStep = 22.5f;

static void ShowMarkOf(Ref<Object> icon, bool shown) { SetShown(icon->Child(1), shown); }
static void SetOrder(Ref<Object> icon, int order) { SetOrder(icon->GetBelow<SpriteRenderer>(true), order); }

// Has to run before a statue is moved, since it takes the first child. A swap niche starts without
// one.
void StatueSlot::TakeInitialIcon() {
    if (slotType == SlotType::NormalSlot)
        initialIcon = Owner()->Child(0);
}

void StatueSlot::Put(Ref<Object> icon) {
    presentIcon = icon;
    if (!icon)
        return;
    // The parent comes first, so that the zero position and angle are those of the niche.
    icon->SetParent(Owner());
    icon->SetLocalPosition({});
    icon->SetLocalAngle(0);
    SetOrder(icon, cInNiche);
    ShowMarkOf(icon, false);
}

void StatueSlot::ShowMark() const {
    if (presentIcon)
        ShowMarkOf(presentIcon, IsRight());
}

void StatueButton::OnPointerDown(PointerEvent&) {
    if (Game()->TakesInput())
        SetShown(pressedBtnState, true);
}

void StatueButton::OnPointerUp(PointerEvent& event) {
    // Done before the checks, so the button doesn't keep its pressed look when the release is
    // forced or input is off.
    SetShown(pressedBtnState, false);
    if (event.forced || !Game()->TakesInput())
        return;
    Ref<StatueManager> board = Game()->board;
    board->PlaySound(Sounds::Tap);
    switch (buttonType) {
    case ButtonType::LeftBtn: return board->OnLeftBtn();
    case ButtonType::MiddleBtn: return board->OnMiddleBtn();
    case ButtonType::RightBtn: return board->OnRightBtn();
    }
}

void StatueManager::PlaySound(Sounds sound) {
    // In the order of Sounds, whose value is the index.
    std::array clips = {m_wheelSound, m_buttonTapSound, m_buttonStuckSound, m_buttonMovingSound, m_swapSound};
    Puzzle::PlaySound(clips[static_cast<int>(sound)]);
}

bool StatueManager::SetUp() {
    // The wheel reaches niches 6 and 7 at its last place, so the list needs at least eight.
    if (StatueSlot.size() < cNiches)
        return Game()->WrongData("StatueSlot needs two swap niches and six others");
    for (const Ref<Niche>& niche : StatueSlot) {
        niche->TakeInitialIcon();
        if (niche->slotType == SlotType::NormalSlot && !niche->initialIcon)
            return Game()->WrongData("{} needs a statue", niche->Owner()->Name());
    }
    return true;
}

void StatueManager::LayOut() {
    for (const Ref<Niche>& niche : StatueSlot)
        if (Game()->IsOpening())
            niche->presentIcon = niche->initialIcon;
        else if (niche->presentIcon != niche->initialIcon)
            niche->Put(niche->initialIcon);
    mCarried = {};
    // Belongs to wheel angle 0, to which TurnBack turns the wheel after a reset.
    mFirstNiche = cStart;
}

Routine StatueManager::TurnBack() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    co_await Play(LocalTurnTo(rotatingWheel, 0, 1));
}

void StatueManager::Skip() {
    for (const Ref<Niche>& niche : StatueSlot) {
        // Put switches the mark off, so ShowMark has to follow it.
        niche->Put(niche->winIcon);
        niche->ShowMark();
    }
}

Routine StatueManager::Turn(int step) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    // From place 6 a step to the right would need a ninth niche, so the wheel only jerks by 4
    // degrees and mFirstNiche stays. From 3, a step to the left gives 2 and turns the wheel by
    // 22.5 degrees.
    if (mFirstNiche + step < 0 || mFirstNiche + step > cLast) {
        PlaySound(Sounds::Stuck);
        co_await Play(PunchAngle(rotatingWheel, -4.0f * step, tweenDuration, {.aSecond = 6, .back = 0.5f}));
        co_return;
    }
    mFirstNiche += step;
    PlaySound(Sounds::Wheel);
    co_await Play(LocalTurnTo(rotatingWheel, -step * cStep, 0.5f, {}, Engine::Turn::Relative));
}

void StatueManager::OnMiddleBtn() {
    // One holder speaks for both, because an exchange takes place only when the two niches are
    // both full or both empty.
    const bool carries = mCarried[0] != nullptr;
    const bool isFirstTaken = StatueSlot[mFirstNiche]->presentIcon != nullptr;
    const bool isSecondTaken = StatueSlot[mFirstNiche + 1]->presentIcon != nullptr;
    if (mFirstNiche == 0) { // before both swap niches
        // Place 1 has one swap niche and one other before it, so it allows neither the swap nor an
        // exchange.
        if (carries)
            Schedule(SwapIcons());
    } else if (mFirstNiche > 1 && isFirstTaken == isSecondTaken) {
        if (carries || isFirstTaken)
            Schedule(Exchange());
    } else if (carries) { // the statue before the empty niche shows that it can't go there alone
        // After lifting from niches 3 and 4, a step to the right puts the wheel before 4, which is
        // empty, and 5, which is full. Then the statue in the first holder wobbles.
        Schedule(Wobble(mCarried[isFirstTaken ? 1 : 0]));
    }
}

Routine StatueManager::Wobble(Ref<Object> icon) {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    PlaySound(Sounds::Stuck);
    co_await Play(PunchAngle(icon, 10, 0.5f, {.aSecond = 10, .back = 0.5f}));
}

TweenTicket StatueManager::Lift(Ref<Object> icon, int holder) {
    // As a child of the wheel, the statue turns with it.
    icon->SetParent(rotatingWheel);
    SetOrder(icon, cOnWheel);
    ShowMarkOf(icon, false);
    return Play(LocalMoveTo(icon, (holder == 0 ? wheelSlot_1 : wheelSlot_2)->LocalPosition(), tweenDuration));
}

TweenTicket StatueManager::SetDown(Ref<Object> icon, Ref<Niche> niche) {
    icon->SetParent(niche->Owner());
    SetOrder(icon, cInNiche);
    Play(LocalTurnTo(icon, 0, tweenDuration));
    return Play(LocalMoveTo(icon, {}, tweenDuration));
}

Routine StatueManager::Exchange() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    PlaySound(Sounds::Move);
    for (int holder : {0, 1}) {
        Ref<Niche> niche = StatueSlot[mFirstNiche + holder];
        // One swap serves three cases: an empty holder lifts, an empty niche receives, and two
        // statues change places.
        std::swap(niche->presentIcon, mCarried[holder]);
        if (mCarried[holder])
            Lift(mCarried[holder], holder);
        if (niche->presentIcon)
            SetDown(niche->presentIcon, niche);
        niche->ShowMark();
    }
    // The niches already hold their new statues, so the check needn't wait for the moves.
    CheckCondition();
    co_await Seconds(tweenDuration);
}

// The wheel's two go down into the swap niches, change places there, and come up again.
Routine StatueManager::SwapIcons() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    PlaySound(Sounds::Move);
    SetDown(mCarried[0], StatueSlot[0]);
    // Both statues move for the same time, so waiting for the second covers the first.
    co_await SetDown(mCarried[1], StatueSlot[1]);
    PlaySound(Sounds::Swap);
    // The holders change statues while both are down, so the next moves cross. presentIcon of the
    // swap niches stays empty throughout.
    std::swap(mCarried[0], mCarried[1]);
    SetDown(mCarried[0], StatueSlot[0]);
    co_await SetDown(mCarried[1], StatueSlot[1]);
    PlaySound(Sounds::Move);
    Lift(mCarried[0], 0);
    co_await Lift(mCarried[1], 1);
}

void StatueManager::CheckCondition() {
    // Leaves out the two swap niches. An empty niche fails the test, so nothing counts as solved
    // while a statue is on the wheel.
    if (std::ranges::all_of(StatueSlot | std::views::drop(2),
                            [](const Ref<Niche>& niche) { return niche->presentIcon && niche->IsRight(); }))
        Game()->Completed();
}

bool StatuePuzzleManager::SetUp() {
    board = FindOnBoard<StatueManager>(*Owner());
    return board ? board->SetUp() : WrongData("the board needs a StatueManager");
}

} // namespace KH2_CH6_SC1_PZ2_Statue_Puzzle
