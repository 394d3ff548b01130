#pragma once
#include "Games/Mechanics/PairPicker.h"

namespace Games {

class SwapPiece : public PairPiece {
public:
    virtual bool IsRight() const { return place == home; }
    virtual Vec2 Point() const { return Owner()->LocalPosition(); }
    virtual void Put(Vec2 point) { Owner()->SetLocalPosition(point); }
    virtual Routine GlideTo(Vec2 point, float seconds) { co_await Play(LocalMoveTo(Owner(), point, seconds)); }

    // The designer's numbers of the places where it is at first, where it belongs, and where it is now. They are only for
    // judging, and several places may have the same one.
    int start = 0, home = 0, place = 0;

private:
    friend class Swaps;
    struct Spot { // where it stands. Each piece may have another parent
        Ref<Object> parent;
        Vec2 point;
    };
    Spot mStart, mSpot;
};

// The player picks two pieces, and they change places.
class Swaps {
public:
    // A swap takes waitBefore, glide and linger. Then both pieces are no longer chosen. After waitAfter it is judged.
    struct Style {
        PairPicker::Style picking = {};
        float waitBefore = 0, glide = 1, linger = 0, waitAfter = 0; // seconds. If glide is 0, the pieces jump
        Buttons hides = Buttons::None;                              // the buttons that are hidden during the swap
        bool deadButtons = false;                                   // whether reset and close are disabled during the swap
        Ref<SoundClip> glideSound = {}, dropSound = {};
        std::function<bool(int from, int to)> refuses = {}; // asked after waitBefore. If true, the two pieces stay where they are
        std::function<void()> judge = {};                   // if empty, the puzzle is solved when all pieces are right
        bool judgesAtOnce = false;                          // whether it is judged before the glide
    };

    void Add(Ref<SwapPiece> piece, int start, int home);
    void Add(Ref<SwapPiece> piece, int start) { Add(piece, start, start); } // for a piece that overrides IsRight
    // After all pieces are added, and stand where they start. Returns false, and logs it, if they can't all come home.
    bool SetUp(Puzzle* puzzle, Style style);
    void LayOut(); // the pieces are already at their starts, as at each LayOut
    void PutHome();
    void Unchoose() { mPicker.Clear(); }
    void Pick(int place) { mPicker.Pick(At(place)); } // if the player taps the places, and not the pieces

    const std::vector<Ref<SwapPiece>>& Pieces() const { return mPieces; }
    template <class T = SwapPiece> Ref<T> At(int place) const {
        auto found = std::ranges::find(mPieces, place, &SwapPiece::place);
        return found == mPieces.end() ? Ref<T>() : found->template As<T>();
    }
    bool AllRight() const;

private:
    static Vec2 PointOf(const SwapPiece& piece);
    Routine Swap(Ref<SwapPiece> first, Ref<SwapPiece> second);
    Routine Exchange(Ref<SwapPiece> first, Ref<SwapPiece> second);
    void Judge();

    Ref<Puzzle> mPuzzle;
    Style mStyle;
    PairPicker mPicker;
    std::vector<Ref<SwapPiece>> mPieces;
};

} // namespace Games
