#include "PassageDoor.h"

#include "Chapter/Scene/GameScene.h"

namespace com::quarrow::kh2::KH2_CH7_SC1_PZ3_Passage_Door_Puzzle {

COMPONENT(PetalScript)
COMPONENT(PassageDoorManager, EnableUserInput, DisableUserInput, EnableInputAfterdelay, PlayPieceSelectionSound,
          PlaySoundsPieceExchangeSound, CheckSolution)

void PetalScript::RememberStart() {
    mStart = {_CurrentPetalID,         isPetalOut,           Get<SpriteRenderer>()->_Sprite, Owner()->LocalPosition(),
              radius->LocalPosition(), radius->LocalAngle(), centerOfRotation->LocalAngle()};
}

void PetalScript::StartOver() {
    _CurrentPetalID = mStart.slot;
    isPetalOut = mStart.isOut;
    Get<SpriteRenderer>()->_Sprite = mStart.picture;
    Owner()->SetLocalPosition(mStart.place);
    radius->SetLocalPosition(mStart.radius);
    radius->SetLocalAngle(mStart.tilt);
    centerOfRotation->SetLocalAngle(mStart.angle);
}

void PetalScript::ShowChosen(Choice choice) {
    Selected->SetActive(choice == Choice::First);
    if (choice == Choice::First)
        Schedule(SlideOut());
    else if (choice == Choice::None && IsHome())
        SlideIn();
}

void PetalScript::SlideIn() {
    if (std::exchange(isPetalOut, false))
        Play(BoardMoveTo(Owner(), Lerp(Owner()->BoardPosition(), Game()->MidPoint->BoardPosition(), 0.2f), 0.5f));
}

Routine PetalScript::SlideOut() {
    if (std::exchange(isPetalOut, true))
        co_return;
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    co_await Play(BoardMoveTo(Owner(), Displacement->BoardPosition(), 0.7f));
}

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
    mMouthStart = m_mouth->LocalPosition();
    std::vector<int> slots;
    for (const Ref<PetalScript>& petal : Petals) {
        mPicker.Add(petal);
        petal->RememberStart();
        slots.push_back(petal->_CurrentPetalID);
    }
    return AreIndexes(slots, PetalSprites.size()) || WrongData("PetalSprites needs a picture for each petal's slot");
}

void PassageDoorManager::LayOut() {
    mPicker.Clear();
    CancelPending(); // a petal that was chosen would slide back
    for (const Ref<PetalScript>& petal : Petals)
        petal->StartOver();
    m_mouth->SetLocalPosition(mMouthStart);
}

// The petals stay where they are, and take the pictures that belong there.
void PassageDoorManager::ShowSolved() {
    for (const Ref<PetalScript>& petal : Petals) {
        petal->Get<SpriteRenderer>()->_Sprite = PetalSprites[petal->_CurrentPetalID];
        petal->Selected->SetActive(false);
        petal->SlideIn();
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
        if (!IsBusy())
            EnableUserInput();
    });
}

Routine PassageDoorManager::Exchange(Ref<PetalScript> first, Ref<PetalScript> second) {
    Lock noInput = SceneInputOff();
    first->Selected->SetActive(false);
    co_await second->SlideOut();
    PlaySoundsPieceExchangeSound();
    second->SwingTo(*first);
    co_await first->SwingTo(*second);
    std::swap(first->_CurrentPetalID, second->_CurrentPetalID);
    second->Unchoose();
    first->Unchoose();
    co_await Seconds(0.55);
    CheckSolution();
}

void PassageDoorManager::CheckSolution() {
    if (std::ranges::all_of(Petals, &PetalScript::IsHome))
        Completed();
}

} // namespace com::quarrow::kh2::KH2_CH7_SC1_PZ3_Passage_Door_Puzzle
