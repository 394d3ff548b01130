/*
 * Takes four digits from ten keys and has them judged. A tap goes from NumKey with its index to
 * EnterIndex, which adds it to mEntry; the entry calls back into DisplayManager to be drawn with
 * the look that fits. SetUp has to come first, since it hands over the solution and that callback.
 */
#include "WarwickSafe.h"

namespace Quarrow::Puzzles::Warwick_SafeLockerPuzzle {

COMPONENT(NumKey)
COMPONENT(DisplayManager)
COMPONENT(SafeLockerManager)

static constexpr int cKeys = 10, cPlaces = 4;

void NumKey::SetUp(Ref<Sprite> label, int index) {
    if (!_PressedSpR || !_EntityValueSpR) {
        _PressedSpR = Get<SpriteRenderer>();
        _EntityValueSpR = Owner()->Child(0) ? Owner()->Child(0)->Get<SpriteRenderer>() : nullptr;
    }
    SetPicture(_EntityValueSpR, label);
    _EntityIndex = index;
}

void NumKey::OnPointerDown(PointerEvent&) {
    if (Game()->IsRunning())
        SetDrawn(_PressedSpR, true);
}

// Unlike OnPointerDown this doesn't ask IsRunning, so a key that is held while the game stops
// still loses its pressed look.
void NumKey::OnPointerUp(PointerEvent&) { SetDrawn(_PressedSpR, false); }

void NumKey::OnPointerClick(PointerEvent&) { Game()->EnterIndex(_EntityIndex); }

void DisplayManager::Show(const TypedCode& entry, TypedCode::Look look) {
    entry.Draw(enteredDisplay, look == TypedCode::Look::Wrong ? wrongDisplayDigits : displayDigits);
    if (look != TypedCode::Look::Right)
        return;
    // Draw has already set the usual pictures by key. These replace them by place, and where one
    // is missing, the usual picture stays.
    for (size_t place = 0; place < std::min(enteredDisplay.size(), solvedDisplayDigits.size()); place++)
        if (enteredDisplay[place] && solvedDisplayDigits[place])
            enteredDisplay[place]->_Sprite = solvedDisplayDigits[place];
}

SafeLockerManager::SafeLockerManager()
    : Puzzle({.id = "Warwick-Safelockerpuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {}

bool SafeLockerManager::SetUp() {
    if (_AllEntities.size() == cKeys)
        for (int index = 0; index < cKeys; index++)
            if (_AllEntities[index])
                _AllEntities[index]->SetUp(EntryOf(_NumberLabels, index), index);
    return mEntry.SetUp(this, mSolutionIndexes, cPlaces,
                        {.show = [this](auto look) { _DisplayManager->Show(mEntry, look); },
                         .rightSound = _CorrectSequence,
                         .wrongSound = _WrongSequence});
}

void SafeLockerManager::EnterIndex(int index) {
    if (!TakesInput())
        return;
    PlaySound(_ItemTap);
    // A key that Add refuses doesn't lead to a judgement; the one that fills the last place does.
    if (mEntry.Add(index) && mEntry.IsFull())
        mEntry.Judge();
}

} // namespace Quarrow::Puzzles::Warwick_SafeLockerPuzzle
