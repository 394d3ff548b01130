#pragma once
#include "Games/Mechanics/PairPicker.h"

namespace Games {

class SwapPiece : public PairPiece {
public:
    virtual bool IsRight() const { return place == home; }
    virtual void Put(Vec2 point) { Owner()->SetLocalPosition(point); }
    virtual Routine GlideTo(Vec2 point, float seconds) { co_await Play(LocalMoveTo(Owner(), point, seconds)); }

    int start = 0, home = 0, place = 0; // where it is at first, where it belongs, and where it is now or is gliding to
};

// The player picks two pieces, and they change places.
class Swaps {
public:
    // A swap in seconds: waitBefore, glide, linger; then both are shown as unchosen; waitAfter; then it is judged.
    struct Style {
        PairPicker::Style picking = {};
        float waitBefore = 0, glide = 1, linger = 0, waitAfter = 0; // without a glide, the pieces jump
        Buttons hides = Buttons::None;                              // meanwhile
        bool deadButtons = false;
        Ref<SoundClip> glideSound = {}, dropSound = {};
        std::function<bool(int from, int to)> refuses = {}; // asked after waitBefore; a refused pair is only unchosen
        std::function<void(bool)> swapping = {};            // true as the pieces set out, false as they are unchosen
        std::function<void()> judge = {};                   // without one, the puzzle is solved when all are right
        bool judgesAtOnce = false;                          // as the pieces set out
    };

    void Add(Ref<SwapPiece> piece, int start, int home);
    void Add(Ref<SwapPiece> piece, int start) { Add(piece, start, start); } // one that may be right in several places
    // After all are added. The places are in the units of the pieces' parent. False unless each is one start and one home.
    bool SetUp(Puzzle* puzzle, const std::vector<Vec2>& places, Style style);
    // The same for pieces that stand at their starts already. Any numbers will do for their places.
    bool SetUpWhereTheyStand(Puzzle* puzzle, Style style);
    void LayOut() { PutAll(&SwapPiece::start); }
    void PutHome() { PutAll(&SwapPiece::home); }
    void Unchoose() { mPicker.Clear(); }
    void Pick(int place) { mPicker.Pick(At(place)); } // for a board whose places take the taps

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
