/*
 * Decides which dials may join, whether a move is left, how a column falls and which codes drop
 * in, all without touching a picture. The functions work only on the values they are given.
 * DialDraws alone keeps state between calls: the clears left until each special dial, and the
 * preferred colour.
 */
#include "DialRules.h"

namespace com::Quarrow::DQ::Match3Puzzle {

using enum DialType;

DialKind DialKind::FromCode(int code) {
    // These codes are tested first, or 40 would be read as a vine of colour 0. The rest splits by
    // tens: 3 is a normal dial of colour 3, and 14 a vine over colour 4.
    for (DialType type : {MULTI_COLOR, ROCK, MULTI_COLOR_VINE})
        if (code == static_cast<int>(type))
            return {type, code};
    return {code < 10 ? NORMAL : VINE, code % 10};
}

DialKind DialKind::Broken() const {
    if (type == VINE)
        return {NORMAL, color};
    // The colour must change as well: with its old 80 the wildcard would not count as open in
    // CanFollow.
    if (type == MULTI_COLOR_VINE)
        return {MULTI_COLOR, cNoColor};
    return *this;
}

bool Neighbor(Cell a, Cell b) { return std::ranges::count(cAllSteps, b - a) > 0; }

bool CanFollow(const DialKind& last, const DialKind& next) {
    if (!last.CanBeChained() || !next.CanBeChained())
        return false;
    auto isOpen = [](const DialKind& dial) { return dial.type == MULTI_COLOR && dial.color == cNoColor; };
    return isOpen(last) || isOpen(next) || last.color == next.color;
}

int ColorOf(const std::vector<DialKind>& chain) {
    auto last = std::find_if(chain.rbegin(), chain.rend(), [](const DialKind& dial) { return dial.type == NORMAL; });
    return last == chain.rend() ? cNoColor : last->color;
}

std::vector<Cell> FindMove(const GridOf<int>& colors) {
    // Any chain of three has a middle dial that touches both others, so trying each cell as the
    // centre is enough.
    for (Cell centre : colors.Cells()) {
        std::vector<Cell> move = {centre};
        for (Cell cell : CellsOfRectangle(centre - Cell{1, 1}, {3, 3}))
            if (cell != centre && colors.Contains(cell) && colors[cell] == colors[centre] && move.size() < 3)
                move.push_back(cell);
        // Cells with -1 match each other too, and are ruled out here.
        if (colors[centre] >= 0 && move.size() == 3)
            return move;
    }
    return {};
}

std::vector<Drop> DropsIn(const std::vector<Filling>& column) {
    const int rows = static_cast<int>(column.size());
    std::vector<Drop> drops;
    int from = rows - 1;
    // From the top, dial, empty, rock, dial, empty gives 3 to 4, 0 to 3, -1 to 1 and -2 to 0. The
    // rock at 2 stays, and dials pass it.
    for (int to = rows - 1; to >= 0; to--) {
        if (column[to] == Filling::Rock)
            continue;
        while (from >= 0 && column[from] != Filling::Dial)
            from--;
        if (from != to)
            drops.push_back({from, to});
        from--;
    }
    return drops;
}

void DialDraws::CountClear() {
    // At 0 a special stays due until it is drawn. A clear is counted after its own draws, so with
    // a frequency of 3 the first vine is due in the fourth clear.
    for (int* clears : {&mNext.vine, &mNext.multiColor, &mNext.multiColorVine})
        *clears = std::max(*clears - 1, 0);
}

int DialDraws::Draw(int level, int colors) {
    const int code = DrawSpecial(level, DrawColor(level, colors));
    // Wrapped only now, because a wildcard may have taken the step back: 5 goes to 6 and back to
    // 5. Wrapped earlier, it would go to 0 and then -1. There must be at least one colour.
    mPreferredColor %= colors;
    return code;
}

int DialDraws::DrawColor(int level, int colors) {
    if (level == 1) {
        const int chance = Random::Int(0, 100); // the last colour comes a little more often
        // Numbers below 80 give the colours 0 to 4, sixteen numbers each, as 79 / 16 is 4.
        return chance >= 80 ? cColors - 1 : chance / 16;
    }
    if (level != 2)
        return Random::Int(0, colors);
    // With six colours, a number from 6 up becomes the preferred colour, which moves on even when
    // it isn't used.
    const int drawn = Random::Int(0, 2 * colors - 2), preferred = mPreferredColor++;
    return drawn < colors ? drawn : preferred;
}

// One special at most. The favoured colour stays for the next draw when a wildcard has taken its place.
int DialDraws::DrawSpecial(int level, int color) {
    auto isDue = [](int& next, int frequency) {
        const bool due = next == 0;
        if (due)
            next = frequency;
        return due;
    };
    auto wildcard = [&](DialType type) {
        if (level == 2)
            mPreferredColor--;
        return static_cast<int>(type);
    };
    if (level >= 2 && isDue(mNext.multiColorVine, mFrequencies.multiColorVine))
        return wildcard(MULTI_COLOR_VINE);
    if (level >= 1 && isDue(mNext.vine, mFrequencies.vine))
        return color + static_cast<int>(VINE);
    if (level >= 1 && isDue(mNext.multiColor, mFrequencies.multiColor))
        return wildcard(MULTI_COLOR);
    return color;
}

} // namespace com::Quarrow::DQ::Match3Puzzle
