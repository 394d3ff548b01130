#pragma once
// The pattern lock of a phone: nine dots, across which the player drags one stroke. It is judged when the finger lifts, or at its
// ninth dot. Solved by a stroke that ends where it began, takes in both outer columns, and leaves out the dots above and below
// the centre. "Funafuti-PatternPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/DrawnPath.h"

namespace com::quarrow::ozc::funafutipatternpuzzle {

class FunafutiPuzzleManager;

struct EntityData {
    bool FIELD(_IsCorrectEntity, false); // the dot belongs to the figure
};

struct LevelData {
    std::vector<EntityData> FIELD(_entityInfo); // by dot
};

class FunafutiPuzzleDatabase : public DataAsset {
public:
    LevelData FIELD(_levelInfo);
};

// The stroke holds the numbers of its dots, which count row by row.
bool CheckTheMatrixForWinningCondition(const std::vector<int>& stroke);

// Its object has the tag "Player".
class FunafutiEntityDot : public Piece<FunafutiPuzzleManager>,
                          public BeginDragHandler,
                          public DragHandler,
                          public EndDragHandler {
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

    FingerWay mFinger;
};

class FunafutiPuzzleManager : public Puzzle {
public:
    Ref<FunafutiPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    Ref<LineRenderer> REQUIRED(_lineRenderer);                      // lies in the same frame as the dots
    std::vector<Ref<FunafutiEntityDot>> REQUIRED(_EntityDotsArray); // row by row
    Ref<SoundClip> FIELD(_wrongFeedbackSound);
    Ref<SoundClip> FIELD(_dotActivationSound);

    FunafutiPuzzleManager();

    void Touch(Vec2 place); // takes a place on the board
    void PuzzleReset();
    Routine CheckForPuzzleComplete();

private:
    bool SetUp() override;
    void LayOut() override { PuzzleReset(); }
    void Solved() override { PuzzleReset(); }

    std::optional<int> IsTouchConfirmed(Vec2 place) const;
    void AddHighlightedEntityInList(int dot);
    bool CheckIfAllDotsSelected() const;

    std::vector<int> mStroke; // a dot may come in it again
    std::optional<int> mDotUnderFinger;
};

} // namespace com::quarrow::ozc::funafutipatternpuzzle
