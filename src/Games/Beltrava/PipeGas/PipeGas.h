#pragma once
// What the two boards share on which gas pipes are laid. The player drags pieces from the stock, or from cell to cell. They never
// turn. Each closed way from an inlet to its outlet lights up, a level is won when all are closed, and the last one solves it.
#include "Games/Base/StateController.h"
#include "Games/Mechanics/Grid.h"

namespace com::quarrow::bx::PipeGas {

enum class PuzzleState { INIT, RESET, RESTART, LEVEL_COMPLETE, SKIP, COMPLETED };
enum class FlowDirection { NONE, LEFT, RIGHT, UP, DOWN }; // a side of a cell

FlowDirection PairDirection(FlowDirection side); // the opposite

// A kind of piece. Its template shows it as it lies.
struct PipeData {
    Ref<Object> FIELD(PipeTemplate);
    std::vector<Ref<Sprite>> FIELD(OnSprites); // lit, by the colour of the gas
    int FIELD(Count, 0);                       // how many of them a selector offers
    int FIELD(Index, -1);                      // 6 is the cross, whose two channels don't meet; -1 is no piece
    std::vector<FlowDirection> FIELD(FlowDirections);

    Ref<Sprite> BasePicture() const;
    float Rotation() const { return PipeTemplate->LocalAngle(); }
    bool Joins(FlowDirection one, FlowDirection other) const; // whether both sides are open, to each other too
};

struct FixedPipe {
    int FIELD(Row);
    int FIELD(Column);
    struct PipeData FIELD(PipeData);
};

struct LevelLink {
    int FIELD(StartRow);
    int FIELD(StartColumn);
    FlowDirection FIELD(StartDirection); // the side where the gas comes in
    int FIELD(EndRow);
    int FIELD(EndColumn);
    FlowDirection FIELD(EndDirection); // the side where the gas leaves
    int FIELD(Color);
};

struct LevelData {
    std::vector<FixedPipe> FIELD(FixedPipes);
    std::vector<LevelLink> FIELD(LevelLinks);
};

// A cell of the board. Its children are the picture of the piece, two overlays for the gas, and what marks a fixed piece.
class Pipe : public Component {
public:
    int FIELD(m_Row); // the row from below
    int FIELD(m_Column);

    void Init();
    void SetData(const PipeData& data, bool fixed);
    void Clear();
    void Enable(bool shown) const; // the picture and the first overlay
    void SetLight(bool on, int color = -1);

    bool IsEmpty() const { return mData.Index < 0; }
    bool IsOpen(FlowDirection side) const { return std::ranges::count(mData.FlowDirections, side); }
    const PipeData& Data() const { return mData; }
    Ref<Sprite> OnSprite() const; // the picture for the gas that is in it

    bool IsFixed = false, IsLightOn = false;
    int LightDirection = -1; // the channel of a cross that SetLight lights: 0 from side to side, 1 up and down

private:
    PipeData mData;
    int mColor = -1;
    Ref<SpriteRenderer> mRenderer, mOnRenderer, mOnRenderer2;
    Ref<Object> mLock;
};

class GasPuzzle : public StateController<PuzzleState> {
public:
    int level = 0; // the one that is played, from 0

protected:
    explicit GasPuzzle(std::string id, std::string nimbrelId = {});

private:
    bool SetUp() override;
};

class GasPart : public StateListener<PuzzleState> {
protected:
    int& Level() const { return Owner()->GetAbove<GasPuzzle>()->level; }
};

// On the board; its children are the cells, row by row from below.
class PipeController : public GasPart {
public:
    int FIELD(m_BoardSize, 5); // cells a side
    int FIELD(m_TotalLevel, 3);
    float FIELD(m_LevelChangeDelay, 0.25f); // seconds
    std::vector<LevelData> FIELD(m_LevelData);

    std::string WhatIsWrong() const; // tells what is wrong with its data. Empty if nothing is
    void OnPipePlaced();             // called by the selectors' m_OnPipePlaced

private:
    struct Flow { // a cell, and the side on which the gas has come in
        Cell cell;
        FlowDirection from;
        auto operator<=>(const Flow&) const = default;
    };
    using Route = std::vector<Flow>;

    void OnPuzzleStateChanged(PuzzleState state) override;
    void Init();
    void LayOutLevel();
    void ClearAll();
    void HideAll();
    bool LevelPipeLink(const LevelLink& link);
    bool PipeLink(const Flow& at, const Flow& end, Route& path, std::set<Flow>& tried) const;

    GridOf<Ref<Pipe>> mPipes;
};

// Something from which pieces are dragged to empty cells.
class PipeSource : public GasPart, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    LayerMask FIELD(m_PipeLayer); // the layer of the cells' colliders
    Event<> FIELD(m_OnPipePlaced);
    Ref<SoundClip> FIELD(m_SoundDrop);
    float FIELD(m_LevelChangeDelay, 0.25f); // seconds

protected:
    virtual Ref<Object> TakePiece(Vec2 place) = 0; // a copy that follows the finger, or null to refuse the drag
    virtual void LayOn(Pipe& cell) = 0;
    virtual void EndOfDrag() {}
    Ref<Pipe> CellAt(Vec2 place) const;

private:
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    Ref<Object> mDraggedPipe;
};

// The stock of one kind of piece.
class PipeSelector : public PipeSource {
public:
    std::vector<PipeData> FIELD(m_PipeLevelData); // by level
    Ref<SpriteRenderer> FIELD(m_PipeIcon);
    Ref<Label> FIELD(m_LabelPipe);

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ResetSelector();
    void ShowCount() const;
    Ref<Object> TakePiece(Vec2 place) override;
    void LayOn(Pipe& cell) override;

    PipeData mPipeData;
    int mPipeCount = 0;
};

// Lets the player move pieces that already lie on the board.
class PipeBoardSelector : public PipeSource {
private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    Ref<Object> TakePiece(Vec2 place) override;
    void LayOn(Pipe& cell) override;
    void EndOfDrag() override { mSelectedPipe->Enable(true); }

    Ref<Pipe> mSelectedPipe;
};

class LevelIndicator : public GasPart {
public:
    std::vector<Ref<Object>> FIELD(m_PipeFlows);  // the inlets and outlets of each level
    std::vector<Ref<Object>> FIELD(m_Indicators); // a lamp for each level, lit as soon as the level begins
    float FIELD(m_LevelChangeDelay, 0.25f);       // seconds

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
    void ShowLevel();
};

// Shows how a level could have been laid, after a skip.
class LevelSolution : public GasPart {
public:
    std::vector<Ref<Object>> FIELD(m_Solutions); // by level

private:
    void OnPuzzleStateChanged(PuzzleState state) override;
};

} // namespace com::quarrow::bx::PipeGas
