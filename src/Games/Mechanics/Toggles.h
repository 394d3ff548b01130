#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Cell.h"

namespace Games {

// A cell or a button that is on or off. It takes its own gesture, and draws itself in ShowState.
class TogglePiece : public Component {
public:
    bool IsOn() const { return mIsOn; }
    SHOWN(IsOn);
    void Switch(bool on);
    void Flip() { Switch(!mIsOn); }

private:
    virtual void ShowState() = 0;

    bool mIsOn = false;
};

// A puzzle's toggles, numbered from 0 as they are added. The right ones make up the solution.
class Toggles {
public:
    void Add(Ref<TogglePiece> piece, bool isRight = false);
    void Clear();                                     // all off
    void SwitchOnly(const std::vector<int>& numbers); // these on, all others off
    void ShowSolution() { SwitchOnly(mRight); }

    int Count() const { return static_cast<int>(mPieces.size()); }
    int CountOn() const { return static_cast<int>(NumbersOn().size()); }
    int CountRight() const { return static_cast<int>(mRight.size()); } // on or off
    int CountOnAmong(const std::vector<int>& numbers) const;
    bool HasWrongOn() const { return CountOnAmong(mRight) != CountOn(); }
    bool HasOnlyRightOn(int count) const { return CountOn() == count && !HasWrongOn(); }
    std::vector<Cell> CellsOn(int columns) const; // when they were added row by row

private:
    std::vector<int> NumbersOn() const;

    std::vector<Ref<TogglePiece>> mPieces;
    std::vector<int> mRight;
};

// Whether each row and each column that has a count holds that many of the cells.
bool MeetsCounts(const std::vector<Cell>& cells, const std::vector<int>& rowCounts, const std::vector<int>& columnCounts);

} // namespace Games
