#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

// An optional component on a board with a TypedCode: signs for right and wrong, if the display shows these only by its colour.
class VerdictSigns : public Component {
public:
    Ref<Object> FIELD(_Wrong);
    Ref<Object> FIELD(_Right);
};

// A code that is judged only when it is complete. A wrong one stays visible for a moment, and the board is busy meanwhile. The
// puzzle draws its display in the function "show", which is called after every change.
class TypedCode {
public:
    enum class Look { Cleared, Typing, Wrong, Right }; // when the player has deleted everything, the look is still Typing
    struct Options {
        std::function<void(Look)> show = {};
        Ref<SoundClip> rightSound = {}, wrongSound = {}; // played by Judge
        float wrongSeconds = 1;
        bool wrongBlocksScene = false; // whether the puzzle bar ignores input as well while a wrong code is shown
        bool newestFirst = false;      // whether steps are added and deleted at the front
    };

    // The code is the first "length" steps of the list. Returns false, and logs it, if there are fewer.
    bool SetUp(Puzzle* puzzle, std::vector<int> code, size_t length, Options options);
    void SetCode(std::vector<int> code); // another code of the same length. Also clears what is typed

    bool Add(int step); // false if it is full
    bool Delete();      // false if it is empty
    void Clear();       // for LayOut. Also ends the show of a wrong code

    bool Judge();  // plays the sound. Then it accepts the code and completes the puzzle, or rejects it
    void Accept(); // for ShowSolved: shows the right code
    void Reject(); // shows what was typed as wrong, and then clears it

    const std::vector<int>& Code() const { return mCode; }
    const std::vector<int>& Typed() const { return mTyped; }
    std::string Text() const; // the typed steps, as digits
    bool IsEmpty() const { return mTyped.empty(); }
    bool IsFull() const { return mTyped.size() == mCode.size(); }
    bool IsRight() const { return mTyped == mCode; }
    bool IsRightSoFar() const;

    // For "show": writes or draws what is typed, one step on each place. If a step has no picture, its place stays as it is.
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

std::vector<int> DigitsOf(std::string_view text); // empty if the text contains anything but digits

// Shows the light of a pressed key for 0.2 s, in which the board is busy.
Routine GiveFeedback(Ref<Puzzle> puzzle, Ref<Object> light);

} // namespace Games
