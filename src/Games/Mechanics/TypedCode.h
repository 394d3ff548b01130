#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// Optional, anywhere on a board with a TypedCode: signs that tell wrong from right where the display changes only its colour.
class VerdictSigns : public Component {
public:
    Ref<Object> FIELD(_Wrong);
    Ref<Object> FIELD(_Right);
};

// A code that is typed in, and judged only as a whole. A wrong one stays on show for a while, in which the board is busy.
// The puzzle draws its display in one function, which is called after every change.
class TypedCode {
public:
    enum class Look { Cleared, Typing, Wrong, Right }; // Cleared lasts until the first step; deleting doesn't bring it back
    struct Options {
        std::function<void(Look)> show = {};
        Ref<SoundClip> rightSound = {}, wrongSound = {}; // of Judge
        float wrongSeconds = 1;
        bool wrongBlocksScene = false; // the bar doesn't answer either
        bool newestFirst = false;      // steps are added and deleted at the front
    };

    // The code is the first steps of the list. False, after a line in the log, when there are fewer than its length.
    bool SetUp(Puzzle* puzzle, std::vector<int> code, size_t length, Options options);
    void SetCode(std::vector<int> code); // another one of that length; clears

    bool Add(int step); // false: it is full
    bool Delete();      // false: it is empty
    void Clear();       // for LayOut; also ends the show of a wrong one

    bool Judge();  // with its sound: accepts and completes the puzzle, or rejects
    void Accept(); // shows the code as right; for ShowSolved
    void Reject(); // shows what was typed as wrong, and clears it afterwards

    const std::vector<int>& Code() const { return mCode; }
    const std::vector<int>& Typed() const { return mTyped; }
    std::string Text() const; // the typed steps, as digits
    bool IsEmpty() const { return mTyped.empty(); }
    bool IsFull() const { return mTyped.size() == mCode.size(); }
    bool IsRight() const { return mTyped == mCode; }
    bool IsRightSoFar() const;

    // Displays with a place for each step. A step without a picture leaves its place as it is.
    void Write(const std::vector<Ref<Label>>& places, const std::string& empty = "") const;
    void Draw(const std::vector<Ref<SpriteRenderer>>& places, const std::vector<Ref<Sprite>>& picturesByStep) const;

private:
    void Show(Look look);
    Routine ShowWrong();

    Ref<Puzzle> mPuzzle;
    Ref<VerdictSigns> mSigns;
    Options mOptions;
    std::vector<int> mCode, mTyped;
    RoutineTicket mWrongShow;
};

std::vector<int> DigitsOf(std::string_view text); // none, unless it consists of digits

// Shows a key's lit look, an object or a renderer, for 0.2 s in which the board is busy. It also goes out when that is cancelled.
template <class Lit> Routine GiveFeedback(Ref<Puzzle> puzzle, Ref<Lit> lit) {
    Puzzle::Lock busy = puzzle->Busy();
    SetShown(lit, true);
    std::shared_ptr<void> putOut(nullptr, [lit](void*) { SetShown(lit, false); });
    co_await Seconds(0.2);
}

} // namespace Games
