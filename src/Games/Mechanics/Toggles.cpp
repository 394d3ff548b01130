/*
 * Keeps a numbered set of toggles and answers questions about which are on. The state itself is in
 * the pieces, and NumbersOn reads it afresh for the counts and cells, so a piece may also be
 * switched directly.
 */
#include "Games/Mechanics/Toggles.h"

namespace Games {

INTERFACE(TogglePiece)

void TogglePiece::Switch(bool on) {
    mIsOn = on;
    ShowState();
}

void Toggles::Add(Ref<TogglePiece> piece, bool isRight) {
    // Count is read before the piece is added, so it is the number that this piece gets.
    if (isRight)
        mRight.push_back(Count());
    mPieces.push_back(piece);
}

void Toggles::Clear() { SwitchOnly({}); }

void Toggles::SwitchOnly(const std::vector<int>& numbers) {
    // Every piece is switched, even if its state stays the same, so each ShowState runs. Gaps are
    // skipped but keep their number.
    for (int number = 0; number < Count(); number++)
        if (mPieces[number])
            mPieces[number]->Switch(std::ranges::count(numbers, number) > 0);
}

int Toggles::CountOnAmong(const std::vector<int>& numbers) const {
    // Goes through the toggles that are on, so a number given twice still counts once.
    return static_cast<int>(std::ranges::count_if(NumbersOn(), [&](int on) { return std::ranges::count(numbers, on) > 0; }));
}

std::vector<Cell> Toggles::CellsOn(int columns) const {
    std::vector<Cell> cells;
    // With 3 columns, number 7 is at x 1, y 2.
    for (int number : NumbersOn())
        cells.push_back({number % columns, number / columns});
    return cells;
}

std::vector<int> Toggles::NumbersOn() const {
    std::vector<int> numbers;
    for (int number = 0; number < Count(); number++)
        if (mPieces[number] && mPieces[number]->IsOn())
            numbers.push_back(number);
    return numbers;
}

bool MeetsCounts(const std::vector<Cell>& cells, const std::vector<int>& rowCounts, const std::vector<int>& columnCounts) {
    auto meets = [&](const std::vector<int>& counts, int Cell::* axis) {
        for (int line = 0; line < std::ssize(counts); line++)
            if (std::ranges::count(cells, line, axis) != counts[line])
                return false;
        return true;
    };
    return meets(rowCounts, &Cell::y) && meets(columnCounts, &Cell::x);
}

} // namespace Games
