#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Cell.h"

namespace Games {

// The base of a cell or a button that is on or off. The derived class handles the tap, and shows the state in ShowState.
class TogglePiece : public Component {
public:
    bool IsOn() const { return mIsOn; }
    SHOWN(IsOn);
    void Switch(bool on);
    void Flip() { Switch(!mIsOn); }

private:
    // This is also called at an opening. If the designer's look should stay then, begin with: if (Game()->IsOpening()) return;
    virtual void ShowState() = 0;

    bool mIsOn = false;
};

// The toggles of a puzzle, numbered from 0 in the order in which they are added. In the solution, exactly the right ones are on.
class Toggles {
public:
    void Add(Ref<TogglePiece> piece, bool isRight = false); // null only takes up a number, for a grid with gaps
    void Clear();                                           // switches all off
    void SwitchOnly(const std::vector<int>& numbers);       // switches these on, and all others off
    void ShowSolution() { SwitchOnly(mRight); }

    int Count() const { return static_cast<int>(mPieces.size()); }
    int CountOn() const { return static_cast<int>(NumbersOn().size()); }
    int CountRight() const { return static_cast<int>(mRight.size()); } // counts all toggles, whether they are on or off
    int CountOnAmong(const std::vector<int>& numbers) const;
    bool HasWrongOn() const { return CountOnAmong(mRight) != CountOn(); }
    bool HasOnlyRightOn(int count) const { return CountOn() == count && !HasWrongOn(); }
    std::vector<Cell> CellsOn(int columns) const; // if they were added row by row

private:
    std::vector<int> NumbersOn() const;

    std::vector<Ref<TogglePiece>> mPieces;
    std::vector<int> mRight;
};

// Whether the number of cells in each row and column is the given one. Rows and columns without a count don't matter.
bool MeetsCounts(const std::vector<Cell>& cells, const std::vector<int>& rowCounts, const std::vector<int>& columnCounts);

} // namespace Games
