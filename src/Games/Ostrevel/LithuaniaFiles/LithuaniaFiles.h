#pragma once
// A grid of files. Four arrows move a marker, one cell at a tap and on and on when held; a step back undoes a step. Blockers show
// only when they are bumped. A level is won by a step towards the destination once every free cell is on the path. Solved with
// the last. "Lithuania-FilesPuzzle". Nimbrel has a twin.
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/Grid.h"
#include "Games/Mechanics/LevelRun.h"

namespace com::quarrow::ozc::lithuaniafilespuzzle {

class FilesPuzzle;

struct EntityData {
    bool FIELD(_IsMovable, false);
    bool FIELD(_IsDestination, false); // a file with both looks like the destination and is a blocker

    bool IsFree() const { return _IsMovable && !_IsDestination; }
};

struct LevelData {
    Cell FIELD(_playerStartIndex);
    std::vector<EntityData> FIELD(_entityInfo); // column by column
};

struct SpriteData {
    Ref<Sprite> FIELD(_playerSprite); // it points upwards
    Ref<Sprite> FIELD(_destinationSprite);
    Ref<Sprite> FIELD(_invalidSprite); // a blocker that has been bumped
};

class Lithuania_PuzzleDatabase : public DataAsset {
public:
    Cell FIELD(maxRowsColumns); // columns, rows
    std::vector<LevelData> FIELD(_levelInfo);
    SpriteData FIELD(_spriteInfo);
};

class Lithuania_EntityClass : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(_entitySpriteR); // its own sprite marks a cell of the path
    Ref<BoxCollider> REQUIRED(_boxCollder);       // its size is the step from cell to cell
    Ref<SpriteRenderer> FIELD(_FeedbackSprite);

    void SetData(const EntityData& model, const SpriteData& sprites);
    void SetEntityAsValidPoint(bool isOnPath) { _entitySpriteR->SetEnabled(isOnPath); }
    void ShowAs(Ref<Sprite> sprite);
    void Flash(); // unless it shows something: a mark, the destination or a blocker

    EntityData _model;

private:
    RoutineTicket mFlash;
};

class Lithuania_PlayerManager : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(_entitySpriteR);
};

class Lithuania_GridClass : public Component {
public:
    Ref<Object> REQUIRED(_gridLevelParent);
    Ref<Lithuania_EntityClass> REQUIRED(_cellItemPrefab);
    Ref<Lithuania_PlayerManager> REQUIRED(_playerPrefab);
    Vec2 FIELD(_startPos); // the place of the top left cell

    void GenerateGridEntity(const Lithuania_PuzzleDatabase& data, const LevelData& level);
    void GeneratePlayerEntity(Ref<Sprite> sprite, Cell start);
    void Clear();

    std::map<Cell, Ref<Lithuania_EntityClass>> _allEntities;
    Ref<Lithuania_PlayerManager> _playerEntity; // none between two levels
};

// An arrow.
class LithuaniaInputManager : public Piece<FilesPuzzle>, public PointerDownHandler, public PointerUpHandler {
public:
    Cell FIELD(_IndexToMove); // the step of a tap
    int FIELD(_Direction, 0); // the direction of the marker, and of a long press: 0 is up, 90 left, 180 down, -90 right

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    Routine GetPointerClickTime();

    int mReleases = 0; // the releases so far. A press is held as long as this number stays the same
    RoutineTicket mPress;
};

// What the twins have in common.
class FilesPuzzle : public Puzzle {
public:
    Ref<Lithuania_PuzzleDatabase> REQUIRED(_PuzzleDatabase);
    Ref<Lithuania_GridClass> REQUIRED(_GridClass);
    int FIELD(_levelNumber, 0); // the first that is played
    Ref<Object> FIELD(_puzzleCompletePanel);
    Ref<SoundClip> FIELD(arrowTapSound);
    Ref<SoundClip> FIELD(wrongBlockSound);
    Ref<SoundClip> FIELD(levelCompleteSound);

    void ResetGame() override;

    void MovePlayerToEntity(Cell step, int direction);
    Routine Slide(int direction);

    int CurrentLevel() const { return mLevels.Current(); }
    SHOWN(CurrentLevel);

protected:
    using Puzzle::Puzzle;

    virtual Routine BetweenLevels() { co_await Seconds(1); }
    virtual bool StopsAtAWin() const { return false; }

    LevelRun mLevels;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine InitNewLevel();
    void GenerateEntities();
    bool CheckIfValidEntityToMove(Cell target) const;
    void AddSelectedEntityToList(Cell target);
    void ShowEntityFeedback();
    bool CheckForLevelComplete();

    DrawnPath<Cell> mSelectedCells;
    bool mIsStopped = false; // the last step was stopped. This ends the slide, or after a single step the next slide
};

class Lithuania_PuzzleManager : public FilesPuzzle {
public:
    Lithuania_PuzzleManager();

private:
    void Solved() override { mLevels.StartOver(_levelNumber); }
    Routine BetweenLevels() override;
    bool StopsAtAWin() const override { return true; }
};

} // namespace com::quarrow::ozc::lithuaniafilespuzzle
