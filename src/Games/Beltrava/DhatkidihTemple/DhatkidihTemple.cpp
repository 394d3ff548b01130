/*
 * Turns four wheels of symbols by swipes and opens the lock when all stand on their targets. Each
 * swipe step redraws a wheel's three neighbouring symbols, but the lock is judged only when the
 * finger lets go, so a wheel may pass its right number without solving anything.
 */
#include "DhatkidihTemple.h"

namespace Quarrow::Puzzles::Dhatkidih_NumberLockPuzzle {

COMPONENT(NumberWheel, ShowSolvedNumber)
COMPONENT(NumberCodeManager)

// ---- A wheel ----

bool NumberWheel::Grip() { return Game()->TakesInput(); }

void NumberWheel::OnSwipe(int steps) {
    Puzzle::PlaySound(Game()->_ItemRotate);
    Step(steps);
    ShowFace();
}

void NumberWheel::LetGo(const PointerEvent&) { Game()->CheckForWinningCondition(); }

void NumberWheel::ShowFace() {
    const std::vector<Ref<Sprite>>& symbols = Game()->_NumberSprites;
    // Starts one before the current face; adding the size first keeps the unsigned sum from
    // dropping below zero. With ten symbols and face 0 it shows 9, 0 and 1.
    size_t number = Face() + symbols.size() - 1;
    for (const Ref<SpriteRenderer>& place : {_PrevNumberSpR, _CurrNumberSpR, _NextNumberSpR})
        SetPicture(place, symbols[number++ % symbols.size()]);
}

void NumberWheel::ShowSolvedNumber() {
    if (!_SolvedNumberSpR)
        return;
    SetDrawn(_CurrNumberSpR, false);
    SetDrawn(_SolvedNumberSpR, true);
}

// ---- The lock ----

bool NumberCodeManager::SetUp() {
    constexpr size_t wheels = 4;
    // Exactly four wheels, but surplus mFinalValues are allowed and ignored.
    if (_AllEntities.size() != wheels || mFinalValues.size() < wheels)
        return WrongData("needs four wheels in _AllEntities, and four mFinalValues");
    for (size_t i = 0; i < wheels; i++) {
        if (!_AllEntities[i])
            continue;
        SetPicture(_AllEntities[i]->_SolvedNumberSpR, EntryOf(_FinalNumberSprites, i));
        Add(_AllEntities[i], {.count = static_cast<int>(_NumberSprites.size()), .target = mFinalValues[i]});
    }
    return NeedsAllRight();
}

void NumberCodeManager::Solved() { ShowSolvedPicture(_PuzzleBase, _SkipPuzzle, true); }

} // namespace Quarrow::Puzzles::Dhatkidih_NumberLockPuzzle
