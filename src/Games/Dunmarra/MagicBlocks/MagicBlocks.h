#pragma once
// Blocks of several cells round a grid. The player drags them onto it, and turns one beside it by a tap. A symbol at a block's
// edge lights up where it touches one of its kind on another block. Solved when all symbols are lit.
// "DQ_CH7_SC2_PZ3_Magic_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Footprint.h"

namespace com::quarrow::DQ::DQ_CH7_SC2_PZ3_Magic_Puzzle {

class BlockPiece;
class MagicPuzzleManager;

enum class SymbolType { A, B, C, D, E, F, G, H };

class BlockSlot : public CellPlace {};

class Symbol : public Component {
public:
    SymbolType FIELD(_SymbolType, SymbolType::A);
    Ref<Object> REQUIRED(Image); // its look when lit
    Ref<Collider> REQUIRED(_Collider);
    bool FIELD(m_ForceActive, false); // needs no partner to count as lit, but shines only with one

    bool IsActive() const;
    void UpdateLight(const ColliderFilter& filter) const;

private:
    Ref<BlockPiece> _BlockPiece() const { return Owner()->GetAbove<BlockPiece>(); }
};

class BlockPiece : public Piece<MagicPuzzleManager, TapOrDrag> {
public:
    int FIELD(Id); // its index in the lists of the designer
    Ref<Object> REQUIRED(CenterBlockPoint);
    std::vector<Ref<Object>> REQUIRED(BlockPoints); // the middles of its cells
    std::vector<Ref<Symbol>> FIELD(Symbols);
    Ref<SpriteRenderer> REQUIRED(_SpriteRenderer);
    std::vector<Ref<Object>> FIELD(BoundPoints); // corners that stay in the play area

    void ResetBlock();
    void PlaceBlock(Ref<BlockSlot> centerSlot, float degrees);
    bool IsPlaced() const { return mIsPlaced; }
    bool IsSentHome() const { return mIsMoved && !mIsPlaced; }

private:
    void Pressed() override;
    void Tapped() override;
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void Dragged() override;
    void LetGo(bool forced) override;

    void SetPlaced(bool placed);
    void GoHome();
    void Rotate();
    bool CoversSlots();
    bool WasPlaced() const { return !mSlots.Places().empty(); } // when the player took it
    void MoveCenterTo(const Ref<Object>& slot);

    Footprint mSlots;
    bool mIsPlaced = false; // whether it lies on slots now
    bool mIsMoved = false;  // whether it was moved since the start
    float mDragSeconds = 0;
};

class MagicPuzzleData : public DataAsset {
public:
    float FIELD(TapTime, 0.2f); // seconds: a shorter drag that doesn't reach the grid is a tap
    Vec2 FIELD(BorderPieceIdleScale, {1, 1});
    Vec2 FIELD(BorderPieceDragScale, {1, 1}); // its scale while it is dragged, and on the grid
    float FIELD(MaxSnapDistance, 0.5f);
    ColliderFilter FIELD(SymbolContactFilter);
    int FIELD(WaitFixedUpdateFrames, 5);           // steps of 0.02 s from a drop to its lights
    std::vector<int> FIELD(FinalCentralSlot);      // by block: the slot of its centre in the solution
    std::vector<float> FIELD(FinalRotationDegree); // by block: its angle there
    int FIELD(BlockSortingOrder, 10);
};

class MagicPuzzleManager : public Puzzle {
public:
    std::vector<Ref<BlockPiece>> REQUIRED(BlockPieces);
    std::vector<Ref<BlockSlot>> REQUIRED(BlockSlots);
    std::vector<Ref<Object>> FIELD(InitialBlockPositions); // by block
    Ref<MagicPuzzleData> REQUIRED(_MagicPuzzleData);
    Ref<Object> FIELD(MinBound); // the corner of the play area
    Ref<Object> FIELD(MaxBound);
    float FIELD(FadeInDuration, 0.7f);
    float FIELD(FadeOutDuration, 0.7f);
    float FIELD(FadeOutOnCompleteDuration, 0); // the board closes that much later
    Ref<MiniGameView> REQUIRED(_MiniGameView);
    Ref<Material> REQUIRED(_MagicPuzzleMaterial);
    Ref<SoundClip> FIELD(Bgm_clip);
    Ref<SoundClip> FIELD(PieceDrop_clip);
    Ref<SoundClip> FIELD(PiecePick_clip);
    Ref<SoundClip> FIELD(PieceRotate_clip);
    bool FIELD(m_UseCustomScale, false);
    Vec2 FIELD(_CustomScale);
    Ref<Object> FIELD(_root);
    Ref<Object> FIELD(_FadeRoot); // stands where _root does

    MagicPuzzleManager() : Puzzle({.id = "DQ_CH7_SC2_PZ3_Magic_Puzzle"}) {}

    void EvaluateSymbols() const;
    void JudgeSoon(); // after a block has been placed

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void Ready() override;
    void ShowSolved() override;
    void Solved() override;
    void Closed() override;

    Routine FadeIn();
    Routine FadeAway();

    LastingSounds mMusic; // the base's own sounds end at the win, but this one with the glow
};

} // namespace com::quarrow::DQ::DQ_CH7_SC2_PZ3_Magic_Puzzle
