/*
 * Lets the player swap petals in pairs until each is in its own slot. mPicker gathers the two taps
 * and calls Exchange, while ShowChosen slides petals out and in as they are picked and released. A
 * petal's slot is held twice, as _CurrentPetalID and as the angles of its objects, so Exchange has
 * to change both.
 */
#include "PassageDoor.h"

#include "Chapter/Scene/GameScene.h"

namespace com::quarrow::kh2::KH2_CH7_SC1_PZ3_Passage_Door_Puzzle {

COMPONENT(PetalScript)
COMPONENT(PassageDoorManager, EnableUserInput, DisableUserInput, EnableInputAfterdelay, PlayPieceSelectionSound,
          PlaySoundsPieceExchangeSound, CheckSolution)

void PetalScript::ShowChosen(Choice choice) {
    SetShown(Selected, choice == Choice::First);
    if (choice == Choice::First)
        Schedule(SlideOut());
    else if (choice == Choice::None && IsHome())
        SlideIn();
}

void PetalScript::SlideIn() {
    // Goes a fifth of the way to the middle, from a distance of 5 to 4. Without the flag a second
    // call would go on to 3.2.
    if (std::exchange(isPetalOut, false))
        Play(BoardMoveTo(Owner(), Lerp(Owner()->BoardPosition(), Game()->MidPoint->BoardPosition(), 0.2f), 0.5f));
}

Routine PetalScript::SlideOut() {
    if (std::exchange(isPetalOut, true))
        co_return;
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    co_await Play(BoardMoveTo(Owner(), Displacement->BoardPosition(), 0.7f));
}

// Reads the other petal's place and angles at the call, so both petals must be sent off with no
// wait between. All three moves last a second, and the last stands for them.
TweenTicket PetalScript::SwingTo(const PetalScript& other) {
    Play(LocalMoveTo(radius, other.radius->LocalPosition(), 1));
    Play(LocalTurnTo(radius, other.radius->LocalAngle(), 1));
    return Play(LocalTurnTo(centerOfRotation, other.centerOfRotation->LocalAngle(), 1));
}

bool PassageDoorManager::SetUp() {
    mPicker.SetUp(this, &PassageDoorManager::Exchange, this,
                  {.on = PairPicker::On::Down,
                   .again = PairPicker::Again::Unpicks,
                   .firstSound = PieceSelectionSound,
                   .secondSound = PieceSelectionSound,
                   .againSound = PieceSelectionSound});
    for (const Ref<PetalScript>& petal : Petals) {
        mPicker.Add(petal);
        // Kept in the order of Petals, since LayOut pairs the two lists by index.
        mStart.emplace_back(petal->_CurrentPetalID, petal->isPetalOut);
    }
    return true;
}

void PassageDoorManager::LayOut() {
    for (size_t i = 0; i < Petals.size(); i++)
        std::tie(Petals[i]->_CurrentPetalID, Petals[i]->isPetalOut) = mStart[i];
}

// The petals stay where they are, and take the pictures that belong there.
void PassageDoorManager::ShowSolved() {
    mPicker.Clear();
    std::ranges::for_each(Petals, &PetalScript::SlideIn);
    for (const Ref<PetalScript>& petal : Petals) {
        SetShown(petal->Selected, false);
        if (Ref<Sprite> picture = EntryOf(PetalSprites, petal->_CurrentPetalID))
            SetPicture(petal->Picture(), picture);
    }
}

void PassageDoorManager::Solved() {
    PlaySound(JawMoveSound);
    EnableUserInput();
    Play(BoardMoveTo(m_mouth, m_mouthFinalPos->BoardPosition(), 1));
}

void PassageDoorManager::EnableUserInput() {
    if (GameScene::Instance())
        GameScene::Instance()->SetUserInput(true);
}

void PassageDoorManager::DisableUserInput() {
    if (GameScene::Instance())
        GameScene::Instance()->SetUserInput(false);
}

void PassageDoorManager::EnableInputAfterdelay() {
    After(0.4, [this] {
        // Something may have become busy in the meantime, and then input is left as it is.
        if (!IsBusy())
            EnableUserInput();
    });
}

Routine PassageDoorManager::Exchange(Ref<PetalScript> first, Ref<PetalScript> second) {
    Lock noInput = SceneInputOff();
    SetShown(first->Selected, false);
    co_await second->SlideOut();
    PlaySoundsPieceExchangeSound();
    second->SwingTo(*first);
    co_await first->SwingTo(*second);
    // Swapped before the petals are released, because ShowChosen asks IsHome whether a petal may
    // sink in.
    std::swap(first->_CurrentPetalID, second->_CurrentPetalID);
    second->Unchoose();
    first->Unchoose();
    // Gives SlideIn its half second before the solution is checked.
    co_await Seconds(0.55);
    CheckSolution();
}

void PassageDoorManager::CheckSolution() {
    if (std::ranges::all_of(Petals, &PetalScript::IsHome))
        Completed();
}

} // namespace com::quarrow::kh2::KH2_CH7_SC1_PZ3_Passage_Door_Puzzle
