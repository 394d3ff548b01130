#pragma once
// A make-up box of eight compartments, each with a top, right, bottom and left pan. The player drags pans from compartment to
// compartment. A pan fits only its own side, where that is free, and the spot in the middle holds one pan meanwhile. Solved when
// every compartment holds four pans of the colour that it asks for.
// "Talinn-MakeupBoxPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::talinnmakeupboxpuzzle {

class TalinnMakeupBoxManager;
class MakeUpPiece;

enum class PieceOrientation { Top, Right, Bottom, Left };

// Where pieces lie: they are its children.
class PieceHolder : public Component {
public:
    virtual bool Accepts(const MakeUpPiece& piece) const = 0;
    virtual Vec2 SpotOf(const MakeUpPiece& piece) const = 0;

    std::vector<Ref<MakeUpPiece>> Pieces() const { return Owner()->GetAllBelow<MakeUpPiece>(); }
};

class BoxHolder : public PieceHolder {
public:
    bool Accepts(const MakeUpPiece& piece) const override;
    Vec2 SpotOf(const MakeUpPiece& piece) const override;
    bool IsFilledWith(char color) const;
};

class CenterHolder : public PieceHolder {
public:
    bool Accepts(const MakeUpPiece&) const override { return Pieces().empty(); }
    Vec2 SpotOf(const MakeUpPiece&) const override { return {}; }
};

// Its name begins with the digit of its colour, 1 to 8, and that of its side: 1 top, 2 right, 3 bottom, 4 left.
class MakeUpPiece : public Piece<TalinnMakeupBoxManager, Draggable> {
public:
    Ref<SpriteRenderer> FIELD(_renderer);

    char ColorIndex() const { return Owner()->Name()[0]; }
    PieceOrientation Orientation() const { return static_cast<PieceOrientation>(Owner()->Name()[1] - '1'); }

    void PutInto(const Ref<PieceHolder>& holder);

private:
    Ref<PieceHolder> CurrentHolder() const { return Owner()->Parent()->Get<PieceHolder>(); }
    Ref<PieceHolder> HolderBelow() const;
    bool Grip() override;
    void LetGo(bool forced) override;
};

class TalinnMakeupBoxManager : public Puzzle {
public:
    // In the order of the colours that they ask for: 2, 3, 4, 1, 5, 6, 7, 8.
    std::vector<Ref<BoxHolder>> REQUIRED(BoxHolders);
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkipPuzzleBase); // the filled box, which a skip shows
    Ref<SoundClip> FIELD(_PlaceSound);
    Ref<SoundClip> FIELD(_PieceReturn);
    Ref<Label> FIELD(InteractionText); // fades away after the win

    TalinnMakeupBoxManager() : Puzzle({.id = "Talinn-MakeupBoxPuzzle"}) {}

    void FinishPuzzle(); // called by content: fills each compartment, and wins
    void ResetPuzzle() { ResetGame(); }

    void CheckForWinCondition();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("Call_Dialogs_View03_3"); }
    void ShowSolved() override;

    void UpdateUI();

    std::vector<Ref<MakeUpPiece>> mPieces;
};

} // namespace com::quarrow::ozc::talinnmakeupboxpuzzle
