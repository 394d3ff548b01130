#pragma once
// Statues of three pieces, hip, torso and head, that have been mixed up, and pedestals on which pieces can be put aside. The
// player drags the top piece of a stack to where it fits: a torso on a hip, a head on a torso, a hip on an empty base, anything
// on an empty pedestal. Solved when each base carries its own statue.
// "Bakersfield-StatuePuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::ozc::bakersfieldstatuepuzzle {

enum class BodyPart { HEAD, TORSO, HIP };
enum class HolderType { STATUE, PEDESTAL };

class StatuePuzzleController;
class StatuePieceHolder;

// A SortingGroup beside it brings it to the front while it is dragged.
class StatuePiece : public Piece<StatuePuzzleController, Draggable> {
public:
    BodyPart FIELD(bodyPart, BodyPart::HEAD);
    int FIELD(statueId);                            // from 1
    std::vector<float> FIELD(pedestal_Y_Positions); // the height on a pedestal, by the number of pieces below it
    std::vector<float> FIELD(yOffsets);             // by statue: how much lower it stands on a piece of that statue
    Ref<SoundClip> FIELD(placementSound);

    bool CanBePlacedOn(const StatuePiece& other) const;
    void PlayPlacementSound() { Puzzle::PlaySound(placementSound); }
    void Place(HolderType holderType, float xPos, int order, int topStatueId);
    void ReturnTo(Ref<StatuePieceHolder> holder, bool isStart);

    Ref<StatuePieceHolder> ParentHolder;

private:
    bool Grip() override;
    void LetGo(bool forced) override;
    Routine CheckStatus();
};

// Its first child is the base itself. The pieces come after it.
class StatuePieceHolder : public Piece<StatuePuzzleController> {
public:
    HolderType FIELD(holderType, HolderType::STATUE);
    std::vector<Ref<StatuePiece>> FIELD(initialPieces); // the lowest first. Always those that lie below it in the board's file
    std::vector<Ref<StatuePiece>> FIELD(correctPieces); // after a skip
    float FIELD(xOffSet);                               // how far a piece that is put here stands to the side
    int FIELD(statueId);

    void FindPieces() { initialPieces = Owner()->GetAllBelow<StatuePiece>(); }
    void Show(const std::vector<Ref<StatuePiece>>& pieces, bool isStart);
    Vec2 BasePlace() const { return Owner()->Child(0)->BoardPosition(); }
    Ref<StatuePiece> Top() const { return mPieces.empty() ? nullptr : mPieces.back(); }
    bool Takes(const StatuePiece& piece) const;
    void PlacePiece(Ref<StatuePiece> piece);
    bool IsMatched() const;

private:
    std::vector<Ref<StatuePiece>> mPieces; // the lowest first
};

class StatuePuzzleController : public Puzzle {
public:
    std::vector<Ref<StatuePieceHolder>> REQUIRED(statuePieceHolders); // the bases, each of which must carry its own statue
    Ref<Object> FIELD(glow);                                          // shown once it is solved

    StatuePuzzleController() : Puzzle({.id = "Bakersfield-StatuePuzzle", .restAfterReset = 0.2f}) {}

    Ref<StatuePieceHolder> HolderUnder(const StatuePiece& piece) const;
    void OnStatueCompleted();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { SetShown(glow, false); }
    void ShowSolved() override;
    void Solved() override { SetShown(glow, true); }

    std::vector<Ref<StatuePieceHolder>> mHolders; // the bases and the pedestals
};

} // namespace com::quarrow::ozc::bakersfieldstatuepuzzle
