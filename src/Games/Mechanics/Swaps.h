#pragma once
#include "Games/Base/Puzzle.h"

namespace Games {

class Swaps;

class SwapPiece : public Component, public PointerClickHandler, public PointerUpHandler {
public:
    enum class Choice { None, First, Second };
    virtual void ShowChosen(Choice choice) = 0;

    int start = 0, home = 0, place = 0; // where it is at first, where it belongs, and where it is now

private:
    friend class Swaps;
    void OnPointerClick(PointerEvent&) final;
    void OnPointerUp(PointerEvent& event) final;

    Swaps* mSwaps = nullptr; // a member of the puzzle, which outlives its pieces
};

// Pick two and swap: the player taps one piece and then another, and they glide into each other's places. One that is tapped
// twice stays chosen.
class Swaps {
public:
    struct Style {
        float waitBefore = 0, glide = 1, waitAfter = 0; // seconds
        Buttons hides = Buttons::None;                  // meanwhile
        bool picksOnRelease = false; // wherever the finger is by then; otherwise it has to be on the piece still
        Ref<SoundClip> firstSound = {}, secondSound = {}, glideSound = {}, dropSound = {};
        std::function<void()> judge = {}; // after each swap; without one, the puzzle is solved when all are home
    };

    void Add(Ref<SwapPiece> piece, int start, int home);
    // After all are added. The places are in the units of the pieces' parent. False unless each is one start and one home.
    bool SetUp(Puzzle* puzzle, std::vector<Vec2> places, Style style);
    void LayOut() { PutAll(&SwapPiece::start); }
    void PutHome() { PutAll(&SwapPiece::home); }

    const std::vector<Ref<SwapPiece>>& Pieces() const { return mPieces; }
    bool AllHome() const;

private:
    friend class SwapPiece;
    void Choose(Ref<SwapPiece> piece);
    Routine Swap(Ref<SwapPiece> first, Ref<SwapPiece> second);
    void Put(SwapPiece& piece, int place);
    void PutAll(int SwapPiece::* place);

    Ref<Puzzle> mPuzzle;
    Style mStyle;
    std::vector<Vec2> mPlaces;
    std::vector<Ref<SwapPiece>> mPieces;
    Ref<SwapPiece> mChosen;
};

} // namespace Games
