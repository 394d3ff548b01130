#pragma once
// A grid in which a path lights up cell by cell; then the player drags a finger over the same cells in their order. A wrong cell
// flashes the grid red, and the path is shown again. Solved when the path of each level has been traced.
// "DQ_CH1_SC3_PZ6_Accesscard_Puzzle"
#include "AccessCardLevels.h"
#include "Engine/Core/Assets/TextFile.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/DrawnPath.h"

namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle {

class AccessCardPuzzleManager;

class AccessCardEntityManager : public Piece<AccessCardPuzzleManager>, public PointerDownHandler, public DragHandler {
public:
    Ref<Object> REQUIRED(entitySprite); // its glow
    Ref<SpriteRenderer> FIELD(spr);     // that of the entitySprite, unless given
    Ref<Label> FIELD(_Text);            // shows its index
    Ref<Object> FIELD(wrongMark);       // tells a wrong cell by more than its colour

    void InitializeEntity(Cell cell);
    void Light(Color color);
    void ShowWrong();
    void EntityGlowState(Color color); // lights, and fades
    void StartLoopingGlowTween(Color color);
    void ResetPuzzle();

    Cell index;

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

    bool mCanDrag = false;
    FingerWay mFinger;
};

class AccessCardPuzzleManager : public Puzzle {
public:
    int FIELD(_MaxLevel, 3);
    bool FIELD(_IsInDevelopment, true); // the cells show their indexes
    Ref<TextFile> FIELD(_JsonDataFile);
    Ref<Object> REQUIRED(_EntityParent);
    Ref<Object> REQUIRED(_StartPoint); // the grid's top left corner
    Ref<AccessCardEntityManager> REQUIRED(_EntityTemplate);
    Vec2 FIELD(_BufferSpace);            // the distance from one cell to the next: to the right, and down
    float FIELD(_EntityGlowDuration, 1); // seconds
    float FIELD(_GlowWaitDelay, 0.2f);   // seconds between two cells of the shown path
    float FIELD(_NextLevelDelay, 0.75f);
    Color FIELD(_LoopingColor); // the colour of the cell that was entered last. It pulses between this alpha and 1
    Color FIELD(_SequenceColor);
    Cell FIELD(mRowsColumns, {5, 5});       // columns and rows that a flash reaches
    Ref<Sprite> FIELD(_Green), FIELD(_Red); // colours of an indicator: passed, failed
    std::vector<Ref<SpriteRenderer>> FIELD(_LevelIndicators);
    Ref<SoundClip> FIELD(_Blink), FIELD(_DragSound), FIELD(_WrongDragSound), FIELD(_PuzzleFail), FIELD(_LevelComplete);
    Ref<MiniGameView> FIELD(m_MiniGameViewScript);

    AccessCardPuzzleManager();
    void ResetGame() override;

    bool Awaits(Cell cell) const { return TakesInput() && mPath[mMatched] == cell; }
    void AddDraggedEntityToList(Cell cell);
    void UpdateAndShowLevelIndication(int index, bool failed, bool state);

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override;

    bool ReadJsonData();
    void GenerateEntities();

    void OnPuzzleReset();
    Routine ShowGlowSequence();
    Routine Fail(Cell wrong);
    Routine Pass();
    Routine GlowSequenceForEntities(Cell from, Color color);

    LevelInfo mLevels;
    std::map<Cell, Ref<AccessCardEntityManager>> mEntities;
    int mCurrentLevel = 0;
    std::vector<Cell> mPath;
    int mMatched = 0; // cells of it that the player has entered
    SHOWN(mMatched);
};

} // namespace Quarrow::DQ::DQ_CH1_SC3_PZ6_Accesscard_Puzzle
