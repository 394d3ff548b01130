#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

class PairPicker;

// A piece that a tap picks. Its collider may lie on it or below it.
class PairPiece : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
public:
    enum class Choice { None, First, Second };

    Ref<Object> FIELD(chosenMark); // for a piece whose own way of showing that it is chosen is easy to miss

    virtual void ShowChosen(Choice choice) { SetShown(chosenMark, choice != Choice::None); }
    virtual bool CanBePicked() const { return true; } // a tap on one that can't does nothing, and makes no sound

private:
    friend class PairPicker;
    void OnPointerDown(PointerEvent&) final;
    void OnPointerUp(PointerEvent& event) final;
    void OnPointerClick(PointerEvent&) final;

    PairPicker* mPicker = nullptr; // a member of the puzzle, which outlives its pieces
};

// The player picks one piece and then another. The pair goes to a routine of the puzzle, and the board is busy until that ends.
// The routine shows both as unchosen when it is done with them.
class PairPicker {
public:
    enum class On { Click, Down, Up };          // Up picks wherever the finger is by then
    enum class Again { Stays, Unpicks, Pairs }; // what a tap on the chosen piece does. Pairs makes it the second too
    struct Style {
        On on = On::Click;
        Again again = Again::Stays;
        Ref<SoundClip> firstSound = {}, secondSound = {}, againSound = {};
        Ref<SoundClip> busySound = {}; // of a tap that comes too early, during a move
    };

    template <std::derived_from<PairPiece> T, class Owner>
    void SetUp(Owner* owner, Routine (Owner::*onPair)(Ref<T> first, Ref<T> second), Puzzle* puzzle, Style style) {
        mOnPair = [=](Ref<PairPiece> first, Ref<PairPiece> second) { return (owner->*onPair)(first.As<T>(), second.As<T>()); };
        mPuzzle = puzzle;
        mStyle = std::move(style);
    }
    void Add(Ref<PairPiece> piece);

    void Pick(Ref<PairPiece> piece);                    // as a tap on it does
    void Keep(Ref<PairPiece> piece) { mFirst = piece; } // for the routine: this one stays chosen, as the first of the next pair
    void Clear();                                       // none is chosen, and all show that: for LayOut and ShowSolved
    Ref<PairPiece> First() const { return mFirst; }     // while it waits for a second

private:
    friend class PairPiece;
    void PickAgain();
    Routine HandOver(Ref<PairPiece> first, Ref<PairPiece> second);

    Ref<Puzzle> mPuzzle;
    Style mStyle;
    std::function<Routine(Ref<PairPiece>, Ref<PairPiece>)> mOnPair;
    std::vector<Ref<PairPiece>> mPieces;
    Ref<PairPiece> mFirst;
};

} // namespace Games
