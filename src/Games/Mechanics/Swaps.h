#pragma once
#include "Games/Mechanics/PairPicker.h"

namespace Games {

class SwapPiece : public PairPiece {
public:
    virtual bool IsRight() const { return place == home; }
    virtual void Put(Vec2 point) { Owner()->SetLocalPosition(point); }
    virtual Routine GlideTo(Vec2 point, float seconds) { co_await Play(LocalMoveTo(Owner(), point, seconds)); }

    int start = 0, home = 0, place = 0; // the places where it is at first, where it belongs, and where it is now, by number
};

// The player picks two pieces, and they change places.
class Swaps {
public:
    // A swap takes waitBefore, glide and linger. Then both pieces are no longer chosen. After waitAfter it is judged.
    struct Style {
        PairPicker::Style picking = {};
        float waitBefore = 0, glide = 1, linger = 0, waitAfter = 0; // seconds. If glide is 0, the pieces jump
        Buttons hides = Buttons::None;                              // during the swap
        bool deadButtons = false;                                   // whether reset and close are disabled during the swap
        Ref<SoundClip> glideSound = {}, dropSound = {};
        std::function<bool(int from, int to)> refuses = {}; // asked after waitBefore. If true, the two pieces stay where they are
        std::function<void(bool)> swapping = {};            // called with true before the glide, and with false after "linger"
        std::function<void()> judge = {};                   // if empty, the puzzle is solved when all pieces are right
        bool judgesAtOnce = false;                          // whether it is judged before the glide
    };

    void Add(Ref<SwapPiece> piece, int start, int home);
    void Add(Ref<SwapPiece> piece, int start) { Add(piece, start, start); } // for a piece that overrides IsRight
    // After all pieces are added. The places are in the units of their parent. Returns false, and logs it, unless one piece
    // starts at each place and one belongs there.
    bool SetUp(Puzzle* puzzle, const std::vector<Vec2>& places, Style style);
    // The same for pieces that are already at their starts. Their places can have any numbers.
    bool SetUpWhereTheyStand(Puzzle* puzzle, Style style);
    void LayOut() { PutAll(&SwapPiece::start); }
    void PutHome() { PutAll(&SwapPiece::home); }
    void Unchoose() { mPicker.Clear(); }
    void Pick(int place) { mPicker.Pick(At(place)); } // if the player taps the places, and not the pieces

    const std::vector<Ref<SwapPiece>>& Pieces() const { return mPieces; }
    template <class T = SwapPiece> Ref<T> At(int place) const {
        auto found = std::ranges::find(mPieces, place, [](const Ref<SwapPiece>& piece) { return piece->place; });
        return found == mPieces.end() ? Ref<T>() : found->template As<T>();
    }
    bool AllRight() const;

private:
    bool Begin(Puzzle* puzzle, Style style);
    Routine Swap(Ref<SwapPiece> first, Ref<SwapPiece> second);
    Routine Exchange(Ref<SwapPiece> first, Ref<SwapPiece> second);
    void Judge();
    void PutAll(int SwapPiece::* place);

    Ref<Puzzle> mPuzzle;
    Style mStyle;
    PairPicker mPicker;
    std::map<int, Vec2> mPlaces;
    std::vector<Ref<SwapPiece>> mPieces;
};

} // namespace Games
