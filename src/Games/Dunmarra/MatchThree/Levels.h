#pragma once
#include "Board.h"
#include "LevelData.h"

namespace com::Quarrow::DQ::Match3Puzzle {

// Builds the board of a level from its layout.
class LevelLoader : public Piece<PuzzleStateController> {
public:
    Ref<LevelData> REQUIRED(m_LevelData);
    float FIELD(m_GridTileSize, 1);          // the distance from one dial to the next, in their parent's units
    Vec2 FIELD(m_OffsetPosition, {1, -1});   // in halves of that. With this one, the dials lie round their parent's middle
    std::vector<Ref<Object>> FIELD(m_Grids); // what lies behind the dials, by level
    Ref<Object> REQUIRED(m_DialParent);
    Ref<BoardController> REQUIRED(m_BoardController);

    void LoadLevel(); // the present one
    void ClearDials();
    void DeactivateAllGrids();
    void MakeAllSwipable() { SetSwipable(true); }
    Routine ScaleUpMultiColored();
    void ResetLevelForTutorial(int stage);

private:
    void InitDials(const LevelDataItem& level);
    void SetSwipable(bool swipable);
};

// What the finger touches: it finds the dial under it.
class SwipeController : public Component, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    Ref<BoardController> REQUIRED(m_BoardScript);
    Ref<LevelLoader> REQUIRED(m_LevelLoaderScript);

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    Ref<Dial> DialAt(Vec2 place) const;
    void Touch(Vec2 place);

    Games::FingerWay mFinger;
    Ref<Dial> mTouched;
};

// Loads the levels, and shows how one is won and the next begins.
class LevelController : public Part {
public:
    Ref<LevelLoader> REQUIRED(m_LevelLoader);
    Ref<BoardController> REQUIRED(m_BoardController);
    float FIELD(m_ProgressBarChangeDelay, 2); // seconds until a won level's show begins: its goals are still filling
    Ref<Object> FIELD(mLevelCompleteMessageGraphic);
    Ref<Object> FIELD(mLevelCompleteEffect);
    Ref<Object> FIELD(mLevel2TextParent);
    Ref<Object> FIELD(mLevel3TextParent);

    void Deal();        // new dials for the present level, until there is a move
    Routine WinLevel(); // and on to the next one, or to the end
    void PutShowAway();

private:
    Routine ShowNextLevel();
};

} // namespace com::Quarrow::DQ::Match3Puzzle
