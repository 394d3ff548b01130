/*
 * Collects the colours of pressed buttons as a typed code and judges it once it is full. A press
 * runs from the button to SetSpriteForLight, which adds the colour to mEntry. ShowEntry, handed to
 * mEntry in SetUp, paints the lamps from what is typed, then the text, and tells the buttons
 * whether they can be touched.
 */
#include "ColourLocker.h"

namespace Games {

INTERFACE(LockerLight)

static constexpr size_t cLength = 5;

void LockerButton::Created() { Game()->NeedToSetButtonColliders.Listen(this, &LockerButton::SetColliderStatus); }

void LockerButton::OnPointerDown(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(pressingButtonSound);
    Game()->SetSpriteForLight(myColorID);
    Play(Sequence({.kill = [this] { Owner()->SetScale(1); }})
             .Insert(0, ScaleTo(Owner(), 0.85f, 0.5f))
             .Insert(1, ScaleTo(Owner(), 1, 0.5f)));
}

GuessScore ScoreOf(const std::vector<int>& guess, const std::vector<int>& code) {
    GuessScore score;
    // The set visits each colour once, and the smaller count caps it: 1 1 1 1 1 against 0 1 1 3 4
    // gives min(5, 2) = 2.
    for (int step : std::set(guess.begin(), guess.end()))
        score.right += std::min(std::ranges::count(guess, step), std::ranges::count(code, step));
    // The code is read at each place of the guess, so it must be at least as long as the guess.
    for (size_t place = 0; place < guess.size(); place++)
        score.inPlace += guess[place] == code[place];
    return score;
}

ColourLocker::ColourLocker(PuzzleRules rules) : Puzzle(std::move(rules)) { mRules.resetsWhileBusy = false; }

bool ColourLocker::SetUp() {
    if (lightObjects.size() < cLength)
        return WrongData("lightObjects needs 5 entries");
    return mEntry.SetUp(this, randomOutputIDs, cLength,
                        {.show = [this](auto look) { ShowEntry(look); }, .wrongSound = wrongFeedbackSound, .wrongSeconds = 3});
}

void ColourLocker::ShowTexts() {
    if (!screenText)
        return;
    GuessScore score = ScoreOf(mEntry.Typed(), mEntry.Code());
    screenText->_Text = mEntry.IsFull() ? _ScreenLocaleText.Format(score.right, score.inPlace) : "";
}

void ColourLocker::SetSpriteForLight(int colour) {
    // The order of the tests matters: Judge is reached only by a press that was accepted and
    // leaves the entry full.
    if (mEntry.Add(colour) && mEntry.IsFull() && mEntry.Judge() && feedbackBox)
        feedbackBox->_Color = {0, 1, 0};
}

void ColourLocker::ShowEntry(TypedCode::Look look) {
    const std::vector<int>& colours = mEntry.Typed();
    for (size_t place = 0; const Ref<LockerLight>& light : lightObjects) {
        // Lamps beyond the typed colours go dark, so the same loop also serves an emptied entry.
        light->mySpriteRenderer->_Sprite = place < colours.size() ? LitSprite(colours[place]) : light->Unlit();
        place++;
    }
    ShowTexts();
    if (look == TypedCode::Look::Right)
        SetShown(greenPanel, true);
    NeedToSetButtonColliders.Raise(!mEntry.IsFull());
}

} // namespace Games
