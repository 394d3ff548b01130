/*
 * Turning the dial keeps the number under the pointer up to date, and the button hands that number
 * to the board. The board adds it to the entry, lights the lamp of its place and answers whether
 * it was right. After a wrong one the dial has the entry cleared and turns back to 1. The clue
 * moves on its own, but it takes the same busy lock, so dial and clue don't run at once.
 */
#include "BamakoLocker.h"

namespace com::quarrow::ozc::bamakolockerpuzzle {

COMPONENT(BamakoLockerPuzzleDial)
COMPONENT(BamakoLockerPuzzleCluePopUp)
COMPONENT(BamakoLockerPuzzleManager)

static const std::vector<int> cWindows = {45, 90, 135, 180, 225, 270, 315, 0}; // degrees
// The angles of the numbers 1 to 8.
static constexpr std::array<float, 8> cSnapAngles = {0, 48, 88.25f, 128, 184, 229, 272.8f, 315};
static constexpr float cButtonSeconds = 0.5f, cReturnSeconds = 2, cClueSeconds = 2;

// ---- The dial ----

void BamakoLockerPuzzleDial::OnPointerDown(PointerEvent& event) {
    bool isOnButton = event.hit->Name() == "CenterButton";
    // Each press sets this anew, and Grip reads it to decide whether a drag may turn the dial.
    mIsRingPressed = !isOnButton && Distance(event.pressedBoard, Owner()->BoardPosition()) > r0;
    if (isOnButton && Game()->TakesInput())
        Schedule(PressButton());
}

Routine BamakoLockerPuzzleDial::PressButton() {
    Puzzle::Lock busy = Game()->Busy();
    // Between two numbers this passes -1, which no valid combination contains, so it counts as a
    // wrong entry.
    bool isRight = Game()->Enter(mNumberUnderPointer);
    Game()->PlaySoundOf(BamakoLockerPuzzleManager::ButtonPressed);
    SetColor(buttonSpr, {0.5f, 0.5f, 0.5f, 1});
    co_await Seconds(cButtonSeconds);
    ReleaseButton();
    Game()->PlaySoundOf(BamakoLockerPuzzleManager::ButtonReady);
    if (isRight)
        co_return;
    // Cleared after the button's half second, so that the player sees the red lamp first.
    Game()->ClearEntry();
    co_await TurnToStart();
}

Routine BamakoLockerPuzzleDial::TurnToStart() {
    // LayOut schedules this routine without PressButton, so it needs a lock of its own.
    Puzzle::Lock busy = Game()->Busy();
    mNumberUnderPointer = 1;
    for (const Ref<Object>& number : numberObjectList)
        Play(LocalTurnTo(number, 0, cReturnSeconds));
    co_await Play(LocalTurnTo(Owner(), 0, cReturnSeconds));
}

bool BamakoLockerPuzzleDial::Grip() {
    if (!Game()->TakesInput() || !mIsRingPressed)
        return false;
    mNumberAtGrip = mNumberUnderPointer;
    Game()->PlaySoundOf(BamakoLockerPuzzleManager::TurnBegins);
    return true;
}

void BamakoLockerPuzzleDial::Turn(float degrees) {
    SetAngle(Owner()->LocalAngle() + degrees);
    FindNumber();
}

// The numbers aren't painted quite evenly, so the dial doesn't snap to the exact middle of a window. Between two windows, where
// no number is chosen, it snaps to -1 degrees.
void BamakoLockerPuzzleDial::LetGo(bool forced) {
    // A turn that is broken off goes back to the number it began with.
    if (forced)
        mNumberUnderPointer = mNumberAtGrip;
    // Numbers start at 1 and the array at 0: number 3 takes entry 2, which is 88.25 degrees.
    SetAngle(mNumberUnderPointer > 0 ? cSnapAngles[mNumberUnderPointer - 1] : -1);
}

void BamakoLockerPuzzleDial::SetAngle(float degrees) {
    Owner()->SetLocalAngle(degrees);
    // Turned against the dial by the same angle, the children stay upright.
    for (const Ref<Object>& number : numberObjectList)
        if (number)
            number->SetLocalAngle(-degrees);
}

void BamakoLockerPuzzleDial::FindNumber() {
    // A window at 90 degrees gives 90 / 45 + 1 = 3, and the one at 0 gives 1. Number 4 snaps to
    // 128, 7 degrees from its window at 135, so with an angleRange below 7 LayOut would read -1
    // there on opening.
    std::optional<int> window = FirstNearAngle(Owner()->LocalAngle(), cWindows, angleRange);
    mNumberUnderPointer = window ? *window / 45 + 1 : -1;
}

// ---- The clue ----

void BamakoLockerPuzzleCluePopUp::OnPointerClick(PointerEvent&) {
    if (!IsWhole() || !Game()->TakesInput())
        return;
    mIsLarge = !mIsLarge;
    mMove = Schedule(mIsLarge ? Enlarge() : Shrink());
}

Routine BamakoLockerPuzzleCluePopUp::Enlarge() {
    Puzzle::Lock busy = Game()->Busy();
    // Both colliders are off during the move, and the large one comes on at its end.
    myPolygonCollider->SetEnabled(false);
    spriteRenderer->_Sprite = cluePopupSprite;
    Owner()->SetScale(0.5f);
    co_await Glide(Owner()->Parent(), 1);
    myBoxCollider->SetEnabled(true);
}

Routine BamakoLockerPuzzleCluePopUp::Shrink() {
    Puzzle::Lock busy = Game()->Busy();
    myBoxCollider->SetEnabled(false);
    co_await Glide(_posToMoveTransform, 0.2f);
    Settle();
}

// Both tweens take equally long, so waiting for the returned one covers the other.
TweenTicket BamakoLockerPuzzleCluePopUp::Glide(Ref<Object> place, float scale) {
    Play(BoardMoveTo(Owner(), place->BoardPosition(), cClueSeconds));
    return Play(ScaleTo(Owner(), scale, cClueSeconds));
}

void BamakoLockerPuzzleCluePopUp::ShowSmall() {
    // The routine is stopped before its tweens are killed, so that it can't go on and change the
    // colliders after Settle.
    mMove.Stop();
    TweensOf(Owner()).Kill();
    mIsLarge = false;
    if (IsWhole())
        Settle();
}

void BamakoLockerPuzzleCluePopUp::Settle() {
    Owner()->SetBoardPosition(_posToMoveTransform->BoardPosition());
    Owner()->SetScale(1);
    spriteRenderer->_Sprite = clueSprite;
    myBoxCollider->SetEnabled(false);
    myPolygonCollider->SetEnabled(true);
}

// ---- The entry class ----

bool BamakoLockerPuzzleManager::SetUp() {
    if (!Dial())
        return WrongData("the board needs a BamakoLockerPuzzleDial");
    std::set<int> digits(correctOrderList.begin(), correctOrderList.end());
    // The set drops repeats, so 3 5 3 leaves two digits for three entries and fails. Being sorted,
    // it has the smallest digit first and the largest last; the test for empty comes before they
    // are read.
    if (digits.empty() || digits.size() < correctOrderList.size() || *digits.begin() < 1 || *digits.rbegin() > 8)
        return WrongData("correctOrderList takes digits from 1 to 8, each of them once");
    return true;
}

void BamakoLockerPuzzleManager::LayOut() {
    mEnteredNumbers.clear();
    // On opening, the dial stays where it stands, and its number is read from its angle.
    if (IsOpening())
        return Dial()->FindNumber();
    ShowLights(blueLight);
    PutClueAway();
    Dial()->ReleaseButton();
    if (Dial()->Owner()->LocalAngle() != 0)
        Schedule(Dial()->TurnToStart());
}

void BamakoLockerPuzzleManager::ShowSolved() {
    Dial()->ReleaseButton();
    PutClueAway();
    ShowLights(greenLight);
}

void BamakoLockerPuzzleManager::Closed() {
    if (_CluePopup && _CluePopup->IsAnimating())
        PutClueAway();
}

void BamakoLockerPuzzleManager::PutClueAway() {
    if (_CluePopup)
        _CluePopup->ShowSmall();
}

// A digit that was entered already isn't entered again, but its lamp and its sound answer.
bool BamakoLockerPuzzleManager::Enter(int number) {
    // For the combination 4 1 7, a second 4 is found at place 0 and is right again, while 7 after
    // 4 gets place 1 and is wrong. Wrong entries are cleared before the next press, so the list
    // holds right digits, and place stays within the combination until it is complete.
    auto found = std::ranges::find(mEnteredNumbers, number);
    size_t place = found - mEnteredNumbers.begin();
    if (found == mEnteredNumbers.end())
        mEnteredNumbers.push_back(number);
    bool isRight = correctOrderList[place] == number;
    SetPicture(EntryOf(lightObjects, place), isRight ? greenLight : redLight);
    PlaySoundOf(isRight ? static_cast<int>(_MinigameSound.size()) - 1 : WrongDigit);
    if (mEnteredNumbers == correctOrderList)
        Completed();
    return isRight;
}

void BamakoLockerPuzzleManager::ClearEntry() {
    mEnteredNumbers.clear();
    ShowLights(blueLight);
}

void BamakoLockerPuzzleManager::ShowLights(Ref<Sprite> light) {
    for (const Ref<SpriteRenderer>& lamp : lightObjects)
        SetPicture(lamp, light);
}

} // namespace com::quarrow::ozc::bamakolockerpuzzle
