/*
 * Feathers trade places in pairs until each one's currentID equals its winID. PeacockPuzzleManager
 * finds the FeatherManager in SetUp and hands it the host's calls; there a PairPicker collects two
 * taps and starts SwapFeathers. A swap trades the IDs first and turns the feathers afterwards, so
 * completion is judged by the IDs while both are still moving.
 */
#include "Peacock.h"

#include "App/Base/GameMessageKeys.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ2::PeacockPuzzle {

COMPONENT(Feather)
COMPONENT(PeacockPuzzleManager)
COMPONENT(FeatherManager, ResetGame, SkipGame)

static constexpr float cFreeY = 4, cSettledY = 3.55f, cSettleSeconds = 0.2f;

void Feather::Settle() {
    if (!IsHome())
        return;
    // A feather at home can no longer be picked, so no later swap moves it away.
    SetTouchable(Area(), false);
    Play(LocalMoveYTo(spriteObj, cSettledY, cSettleSeconds));
}

void Feather::Free() {
    // Goes by currentID, so in a reset the right feathers are lifted only once LayOut has put the
    // IDs back.
    if (!IsHome())
        Play(LocalMoveYTo(spriteObj, cFreeY, cSettleSeconds));
}

void Feather::PutHome() {
    // Must come before Settle, which does nothing for a feather that isn't at home.
    currentID = winID;
    Owner()->SetAngle(winAngle);
    Settle();
}

bool PeacockPuzzleManager::SetUp() {
    mFan = FindOnBoard<FeatherManager>(*Owner());
    if (!mFan)
        return WrongData("the board needs a FeatherManager");
    mFan->SetUp();
    return true;
}

void PeacockPuzzleManager::LayOut() { mFan->LayOut(); }
void PeacockPuzzleManager::ShowReset() { std::ranges::for_each(mFan->feathers, &Feather::Free); }
void PeacockPuzzleManager::ShowSolved() { mFan->ShowSolved(); }

// Over the figure's close-up, the bar comes a second later.
void PeacockPuzzleManager::Opened() {
    if (!_MiniGameView)
        return;
    bool isOverFigure = CloseUpName() == "DQ_CH5_SC1_PP1_Peacock_Figure_Popup";
    Post(key_MiniGame_HudState, !isOverFigure);
    // IsSolved is asked when the second is over, so the bar stays away if the puzzle has been
    // solved by then.
    if (isOverFigure)
        After(1, [this] { Post(key_MiniGame_HudState, !IsSolved()); });
}

void FeatherManager::SetUp() {
    // Inactive feathers leave the list before the picker gets it. They can't be picked, and
    // completion doesn't wait for them.
    std::erase_if(feathers, [](const Ref<Feather>& feather) { return !feather->Owner()->IsActive(); });
    mPicker.SetUp(this, &FeatherManager::SwapFeathers, Game(),
                  {.on = PairPicker::On::Down,
                   .again = PairPicker::Again::Unpicks,
                   .firstSound = m_selectionSound,
                   .secondSound = m_selectionSound,
                   .againSound = m_selectionSound});
    for (const Ref<Feather>& feather : feathers)
        mPicker.Add(feather);
}

void FeatherManager::LayOut() {
    mPicker.Clear();
    std::ranges::for_each(feathers, &Feather::LayOut);
}

void FeatherManager::ShowSolved() {
    mPicker.Clear();
    std::ranges::for_each(feathers, &Feather::PutHome);
}

Routine FeatherManager::SwapFeathers(Ref<Feather> first, Ref<Feather> second) {
    Puzzle::PlaySound(m_swapSound);
    float turn = second->Owner()->Angle() - first->Owner()->Angle();
    // From 350 to 10 the difference is -340, which becomes 20: the first turns by 20 and the
    // second by -20. This needs a fan in which no two feathers are really more than 90 degrees
    // apart.
    if (std::abs(turn) > 90) // they stand on either side of the upright, where the angles jump by 360
        turn -= std::copysign(360.0f, turn);
    Puzzle::Lock hidden = Game()->Hide(Buttons::Both);
    std::swap(first->currentID, second->currentID);
    CheckCondition();
    Play(TurnTo(first->Owner(), turn, 1, {}, Turn::Relative));
    // Both turns last a second, so waiting for the second feather covers the first.
    co_await Play(TurnTo(second->Owner(), -turn, 1, {}, Turn::Relative));
    mPicker.Clear();
    // Settle looks at the traded IDs, so either, both or neither of the two may glide into the
    // fan.
    first->Settle();
    second->Settle();
}

void FeatherManager::CheckCondition() {
    if (std::ranges::all_of(feathers, &Feather::IsHome))
        Game()->Completed();
}

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ2::PeacockPuzzle
