#pragma once
#include "Harness/Games/BoardLooks.h"
#include "Harness/Games/BoardTrial.h"

namespace Games {

// How a board begins: after a reset, and when it is opened again although it is solved. Both are remembered first, unless they
// are random, and later compared with other beginnings. If one differs, this throws an exception.
class BoardStarts {
public:
    explicit BoardStarts(BoardTrial& trial) : mTrial(trial) {}

    void RememberTheStart(); // this and the next on a newly opened board
    void RememberTheReplay();

    void ExpectTheStart();
    void ExpectTheReplay(); // opens the solved board again
    bool KnowsTheReplay() const { return mReplay.has_value(); }
    const std::set<std::string>& Restless() const { return mRestless; }

private:
    Impression StartWithSeed(int seed);
    void FindTheRestless();
    std::set<std::string> RestlessOrPosed() const;
    void ExpectToLookLike(const Impression& other, const std::string& fault);

    BoardTrial& mTrial;
    std::optional<Impression> mStart, mReplay;
    std::set<std::string> mRestless; // the paths of objects that change by themselves
};

} // namespace Games
