#include "Harness/Games/BoardStarts.h"

#include "Harness/Games/PuzzleSteps.h"

namespace Games {

// To find out whether the start is random, this compares the starts with different seeds. The use of random numbers alone
// wouldn't show it, because particles use them too.
void BoardStarts::RememberTheStart() {
    mTrial.PlayPastTheFirstSteps();
    if (mTrial.ResetsToStart())
        mStart = StartWithSeed(1);
    FindTheRestless();
    for (int seed : {2, 3, 4})
        if (mStart && !StartWithSeed(seed).Difference(*mStart, mRestless).empty())
            mStart.reset();
}

// Some boards have a reset button only after the first move.
Impression BoardStarts::StartWithSeed(int seed) {
    Random::Seed(seed);
    mTrial.Reset();
    mTrial.UntilItTakesInput();
    return Impression(mTrial.Board());
}

// Looks several times, because something that swings may be back at its place at one of them.
void BoardStarts::FindTheRestless() {
    for (int part = 0; part < 3; part++) {
        Looks before = LooksBelow(mTrial.Board());
        mTrial.Linger(4 + part);
        mRestless.merge(ChangedSince(before, mTrial.Board()));
    }
    for (const auto& [object, look] : LooksBelow(mTrial.Board()))
        for (Ref<Object> above = object->Parent(); above != &mTrial.Board(); above = above->Parent())
            if (mRestless.contains(above->Path()))
                mRestless.insert(object->Path());
}

void BoardStarts::ExpectTheStart() {
    mTrial.UntilItTakesInput();
    if (mStart)
        ExpectToLookLike(*mStart, "isn't as at the start");
}

// The board is solved by skips. Opened again, it has to look as at its first opening. That can't be compared if something comes
// only once: a tutorial, a talk or a move of the puzzle's own.
void BoardStarts::RememberTheReplay() {
    auto beginning = [&] { return std::pair(IsTalking(), mTrial.Game()->IsBusy()); };
    const auto first = beginning();
    const Impression opening(mTrial.Board());
    bool beginsAlike = mTrial.firstStepsEnd == 0;
    std::string changed;
    mTrial.PlayPastTheFirstSteps();
    for (int seed : {1, 2, 3, 4}) {
        mTrial.Use("Skip");
        mTrial.ExpectOneCompletionAndTheScene();
        mTrial.OpenTheSolvedBoard(seed);
        beginsAlike = beginsAlike && beginning() == first;
        changed = Impression(mTrial.Board()).Difference(opening, RestlessOrPosed(), false);
        mTrial.UntilItTakesInput();
        Impression now(mTrial.Board());
        if (seed == 1)
            mReplay = now;
        else if (mReplay && !now.Difference(*mReplay, mRestless).empty())
            mReplay.reset();
    }
    if (mReplay && beginsAlike && !changed.empty())
        FailPlay(changed + " isn't as at the first opening when the solved board is opened again");
}

// Figures are moved by clips, so they may be in another pose at another moment.
std::set<std::string> BoardStarts::RestlessOrPosed() const {
    std::set<std::string> paths = mRestless;
    for (const Object* posed : PosedByClips(mTrial.Board())) {
        paths.insert(posed->Path());
        for (const auto& [part, look] : LooksBelow(*posed))
            paths.insert(part->Path());
    }
    return paths;
}

// However it was solved, the board has to begin in the same way.
void BoardStarts::ExpectTheReplay() {
    if (!mReplay)
        return;
    mTrial.OpenTheSolvedBoard();
    mTrial.UntilItTakesInput();
    ExpectToLookLike(*mReplay, "isn't as at the start when the solved board is opened again");
}

void BoardStarts::ExpectToLookLike(const Impression& other, const std::string& fault) {
    for (int frames = 0;; frames++, mTrial.Linger(1)) {
        std::string path = Impression(mTrial.Board()).Difference(other, mRestless);
        if (path.empty())
            return;
        if (frames == 30)
            FailPlay(path + " " + fault);
    }
}

} // namespace Games
