#pragma once
// Books with a colour and a card suit each. A tap pulls one out, or pushes it back. A wrong book locks the shelf for a second,
// and then all slide back. Solved when the seven right books are out.
// "Mali-BookshelfPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Toggles.h"

namespace com::quarrow::ozc::malibookshelfpuzzle {

class MaliPuzzleManager;

using MaliSpriteData = SpriteRecord;

class MaliPuzzleDatabase : public DataAsset {
public:
    std::vector<MaliSpriteData> FIELD(_MaliSpriteData); // by keys such as red_hearts and red_hearts_pulled
};

enum class BookSymbol { Hearts, Spades, Diamonds, Clubs };

class MaliPuzzleBook : public Piece<MaliPuzzleManager, TogglePiece>, public PointerClickHandler {
public:
    struct BookType {
        std::string FIELD(_ColorName);
        BookSymbol FIELD(_BookSymbol, BookSymbol::Hearts);
    };

    bool FIELD(_IsCorrectBook, false);
    BookType FIELD(_BookType);
    Ref<Collider> FIELD(mycollider);

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowState() override;
};

class MaliPuzzleManager : public Puzzle {
public:
    Ref<MaliPuzzleDatabase> FIELD(_PuzzleDatabase);
    std::vector<Ref<SoundClip>> FIELD(_MinigameSound); // pushed back, pulled

    MaliPuzzleManager() : Puzzle({.id = "Mali-BookshelfPuzzle"}) {}

    void SkipPuzzle();
    void PlayBookSound(bool pulled) { PlaySound(EntryOf(_MinigameSound, pulled ? 1 : 0)); }
    void CheckForWinningCondtion();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { SkipPuzzle(); }
    void Solved() override { SetBookCollider(false); }

    void SetBookCollider(bool enabled);
    Routine PushAllBack();

    Toggles mBooks; // a toggle that is on is a pulled book
};

} // namespace com::quarrow::ozc::malibookshelfpuzzle
