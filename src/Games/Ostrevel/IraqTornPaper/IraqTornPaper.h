#pragma once
// Five pieces of a torn paper. The player drags them; one that is let go near its own place snaps into it, and can be taken away
// again. Solved when all five lie in their places.
// "Iraq-PaperPiecesPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace com::quarrow::ozc::IraqPaperPiecesPuzzle {

class IraqPaperPiecesManager;

class IraqPaperPiece : public Piece<IraqPaperPiecesManager, Draggable> {
public:
    Ref<SpriteRenderer> FIELD(spriteRenderer);
    int FIELD(myID); // 0 to 4. A scrap of another paper has a higher one
    Ref<SoundClip> FIELD(paperPickSound);
    Ref<SoundClip> FIELD(paperPlaceSound);
    float FIELD(mXMin, -7.25f); // where it can be dragged, in its parent
    float FIELD(mXMax, 5);
    float FIELD(mYMin, -3.5f);
    float FIELD(mYMax, 3.35f);

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override { return Clamped(place, {{mXMin, mYMin}, {mXMax, mYMax}}); }
    void LetGo(bool forced) override;
};

class IraqPaperPiecesManager : public Puzzle {
public:
    std::vector<Ref<SpriteRenderer>> REQUIRED(papers);
    std::vector<Vec2> FIELD(InitialPosition); // the places in the order of papers
    std::vector<Vec2> FIELD(OutputPosition);  // by myID
    float FIELD(_SnapDistance);
    Ref<Object> FIELD(_EntitiesParent); // hidden by a skip
    Ref<Object> FIELD(_OnSkipParent);   // the whole paper, which a skip shows

    IraqPaperPiecesManager() : Puzzle({.id = "Iraq-PaperPiecesPuzzle"}) {}

    int GetMaxSortingOrder() const;
    void SetAttachedEntity(Ref<IraqPaperPiece> piece);
    void CheckForValidIds();

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override { TellStory("PaperPiecePuzzleStarted"); }
    void ShowSolved() override { ShowSolvedPicture(_EntitiesParent, _OnSkipParent, true); }

    std::array<Ref<IraqPaperPiece>, 5> mPlacedPieces; // by myID: the piece that lies in its place
};

} // namespace com::quarrow::ozc::IraqPaperPiecesPuzzle
