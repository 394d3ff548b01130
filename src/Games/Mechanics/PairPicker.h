#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

class PairPicker;

// The base of a piece that the player picks with a tap. Its collider is on its object or on a child.
class PairPiece : public Component, public PointerDownHandler, public PointerUpHandler, public PointerClickHandler {
public:
    enum class Choice { None, First, Second };

    Ref<Object> FIELD(chosenMark); // shown while the piece is chosen, if the board has one

    virtual void ShowChosen(Choice choice) { SetShown(chosenMark, choice != Choice::None); }
    virtual bool CanBePicked() const { return true; } // if false, a tap does nothing and makes no sound
    void Unchoose();                                  // calls ShowChosen(None), if the piece is chosen

private:
    friend class PairPicker;
    void OnPointerDown(PointerEvent&) final;
    void OnPointerUp(PointerEvent& event) final;
    void OnPointerClick(PointerEvent&) final;

    PairPicker* mPicker = nullptr; // a member of the puzzle, which outlives its pieces
    bool mIsChosen = false;
};

// The player picks one piece and then another. Both are passed to a routine of the puzzle, and the board is busy until it ends.
// This routine has to unchoose both pieces.
class PairPicker {
public:
    enum class On { Click, Down, Up };          // Up also counts if the finger has left the piece
    enum class Again { Stays, Unpicks, Pairs }; // what a tap on the chosen piece does. Pairs passes it on as both pieces
    struct Style {
        On on = On::Click;
        Again again = Again::Stays;
        Ref<SoundClip> firstSound = {}, secondSound = {}, againSound = {};
        Ref<SoundClip> busySound = {}; // played when a piece is tapped during a move
    };

    template <std::derived_from<PairPiece> T, class Owner>
    void SetUp(Owner* owner, Routine (Owner::*onPair)(Ref<T> first, Ref<T> second), Puzzle* puzzle, Style style) {
        mOnPair = [=](Ref<PairPiece> first, Ref<PairPiece> second) { return (owner->*onPair)(first.As<T>(), second.As<T>()); };
        mPuzzle = puzzle;
        mStyle = std::move(style);
    }
    void Add(Ref<PairPiece> piece);

    void Pick(Ref<PairPiece> piece);                    // does what a tap on the piece does
    void Keep(Ref<PairPiece> piece) { mFirst = piece; } // for the routine: the piece stays chosen, as the first of the next pair
    void Clear();                                       // for LayOut and ShowSolved: unchooses all pieces
    Ref<PairPiece> First() const { return mFirst; }     // the chosen piece, if there is one

private:
    friend class PairPiece;
    static void Choose(PairPiece& piece, PairPiece::Choice choice);
    void PickAgain();
    Routine HandOver(Ref<PairPiece> first, Ref<PairPiece> second);

    Ref<Puzzle> mPuzzle;
    Style mStyle;
    std::function<Routine(Ref<PairPiece>, Ref<PairPiece>)> mOnPair;
    std::vector<Ref<PairPiece>> mPieces;
    Ref<PairPiece> mFirst;
};

} // namespace Games
