#include "MusicalBells.h"

namespace com::quarrow::kh2::musicalbell {

COMPONENT(BellScript)
COMPONENT(BellPuzzleManager, PlayBellSounds, CheckCompletion)

constexpr size_t cTries = 3;

void BellScript::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

void BellMark::Leap() {
    mObject->SetLocalPosition(mRest + Vec2(0, 0.5f));
    mObject->SetScale(3);
    mObject->SetActive(true);
}

void BellMark::Settle() {
    mObject->SetLocalPosition(mRest);
    mObject->SetScale(1);
}

void BellMark::Hide() {
    Settle();
    mObject->SetActive(false);
}

bool BellPuzzleManager::SetUp() {
    mRight = std::vector<BellMark>(CorrectOnBell.begin(), CorrectOnBell.end());
    mWrong = std::vector<BellMark>(InCorrectOnBell.begin(), InCorrectOnBell.end());
    for (const Ref<BellScript>& bell : Bells)
        if (bell->SymbolNumber < 1 || bell->SymbolNumber > std::ssize(mRight) || bell->SymbolNumber > std::ssize(mWrong) ||
            bell->Owner()->ChildCount() == 0)
            return WrongData("each of Bells needs a child and its marks in CorrectOnBell and InCorrectOnBell");
    if (CorrectSequence.empty() || Correct.size() < CorrectSequence.size())
        return WrongData("CorrectSequence needs a bell or more, and each step a mark in Correct");
    if (std::ranges::none_of(Correct | std::views::take(CorrectSequence.size()),
                             [this](const Ref<SpriteRenderer>& mark) { return FinalPiece == mark->Owner(); }))
        return WrongData("FinalPiece needs to be the mark of a step");
    return Tries_HUD.size() >= cTries || WrongData("Tries_HUD needs {} marks", cTries);
}

void BellPuzzleManager::LayOut() {
    count = 0;
    tries = cTries;
    for (std::vector<BellMark>* marks : {&mRight, &mWrong})
        std::ranges::for_each(*marks, &BellMark::Hide);
    for (const Ref<SpriteRenderer>& mark : Correct) {
        mark->Owner()->SetActive(false);
        mark->_Color = {1, 1, 1};
    }
    ShowAll(Tries_HUD, false);
    ShowRings(false);
    BellChime->SetActive(false);
    Main_Object->SetLocalPosition({});
}

void BellPuzzleManager::ShowSolved() {
    for (const Ref<SpriteRenderer>& mark : Correct) {
        mark->Owner()->SetActive(true);
        mark->_Color = {1, 1, 1};
    }
}

void BellPuzzleManager::Ready() {
    if (!std::exchange(isPanelShown, true))
        SetShown(InstructionPanel, true);
}

void BellPuzzleManager::Paused(bool paused) {
    if (!paused)
        Schedule(Rest(1, SceneInputOff()));
}

void BellPuzzleManager::Tap(Ref<BellScript> bell) {
    if (TakesInput())
        Schedule(bell->BellID == CorrectSequence[count] ? RingRight(bell) : RingWrong(bell));
}

Routine BellPuzzleManager::RingRight(Ref<BellScript> bell) {
    BellMark& mark = mRight[bell->SymbolNumber - 1];
    mark.Leap();
    Correct[count++]->Owner()->SetActive(true);
    Schedule(Swing(bell));
    CheckCompletion();
    co_await Seconds(0.4);
    mark.Settle();
}

Routine BellPuzzleManager::RingWrong(Ref<BellScript> bell) {
    BellMark& mark = mWrong[bell->SymbolNumber - 1];
    mark.Leap();
    Tries_HUD[--tries]->SetActive(true);
    Schedule(Swing(bell));
    co_await Seconds(0.5);
    mark.Hide();
    for (const Ref<SpriteRenderer>& done : Correct)
        done->_Color.a -= 0.3f;
    if (tries == 0)
        co_await Shake();
}

Routine BellPuzzleManager::Swing(Ref<BellScript> bell) {
    Lock busy = Busy(), noInput = SceneInputOff();
    Ref<Object> ring = bell->Owner()->Child(0);
    PlayBellSounds(bell->BellID);
    BellChime->SetPosition(bell->Owner()->Position() - Vec2(bell->xPos, bell->yPos));
    BellChime->SetActive(true);
    co_await Seconds(0.2);
    ring->SetActive(true);
    co_await Seconds(0.3);
    BellChime->SetActive(false);
    co_await Seconds(0.2);
    ring->SetActive(false);
    co_await Seconds(0.5);
}

Routine BellPuzzleManager::Shake() {
    Lock busy = Busy(), noInput = SceneInputOff();
    co_await Seconds(0.9);
    ShowRings(true);
    co_await Seconds(0.5);
    ShowRings(false);
    PlaySound(ShakeSound);
    for (float x : {0.1f, -0.1f}) {
        Main_Object->SetLocalPosition({x, 0});
        co_await Seconds(0.1);
    }
    // From the second try on, the bells are numbered as they are listed, whatever content has given them.
    for (int number = 1; const Ref<BellScript>& bell : Bells)
        bell->BellID = number++;
    LayOut();
    co_await Seconds(0.6);
}

void BellPuzzleManager::CheckCompletion() {
    if (FinalPiece->IsActive())
        Completed();
}

void BellPuzzleManager::PlayBellSounds(int bell) {
    if (bell >= 1 && bell <= std::ssize(BellSounds))
        PlaySound(BellSounds[bell - 1]);
}

void BellPuzzleManager::ShowRings(bool shown) {
    for (const Ref<BellScript>& bell : Bells)
        bell->Owner()->Child(0)->SetActive(shown);
}

} // namespace com::quarrow::kh2::musicalbell
