#pragma once
// The rules of the match-three board, without its pictures: which dials join, how they fall, what drops in, and whether a move
// is left.
#include "Games/Mechanics/Grid.h"

namespace com::Quarrow::DQ::Match3Puzzle {

// Their numbers are also codes in layouts and draws.
enum class DialType {
    NORMAL = 0,
    VINE = 10,        // can't be chained until a chain beside it frees it
    MULTI_COLOR = 40, // takes the colour of its chain
    ROCK = 50,        // neither chained nor moved nor broken
    MULTI_COLOR_VINE = 80,
};

inline constexpr int cColors = 6;
inline constexpr int cNoColor = 40; // the colour of a wildcard outside a chain, and of a chain that has only wildcards

struct DialKind {
    DialType type = DialType::NORMAL;
    int color = 0;

    static DialKind FromCode(int code);
    bool CanBeChained() const { return type == DialType::NORMAL || type == DialType::MULTI_COLOR; }
    DialKind Broken() const; // what a chain beside it leaves of it
    bool operator==(const DialKind&) const = default;
};

bool Neighbor(Cell a, Cell b); // one of the eight round it
bool CanFollow(const DialKind& last, const DialKind& next);
int ColorOf(const std::vector<DialKind>& chain); // the colour of its last normal dial

// The first dial with two of its colour round it, and those two; none when no move is left. The colours of normal dials are
// given, and -1 for all others: a chain that needs a wildcard doesn't count.
std::vector<Cell> FindMove(const GridOf<int>& colors);

// What is in a column's cells, from the top, and how its dials fall past the rocks. New ones come from the rows -1, -2 and so on.
enum class Filling { None, Dial, Rock };
struct Drop {
    int from, to;
    bool operator==(const Drop&) const = default;
};
std::vector<Drop> DropsIn(const std::vector<Filling>& column); // the lowest first

// Draws the codes of the dials that drop in. Each level has odds of its own.
class DialDraws {
public:
    struct Frequencies {
        int vine = 3, multiColor = 5, multiColorVine = 8; // clears from one to the next
    };

    void Reset(const Frequencies& frequencies) { mFrequencies = mNext = frequencies; }
    void CountClear();
    int Draw(int level, int colors); // the level from 0

private:
    int DrawColor(int level, int colors);
    int DrawSpecial(int level, int color);

    Frequencies mFrequencies, mNext;
    int mPreferredColor = 0; // comes more often in the third level, and changes after each draw
};

} // namespace com::Quarrow::DQ::Match3Puzzle
