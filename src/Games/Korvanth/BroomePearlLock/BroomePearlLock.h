#pragma once
// A lock face with four sums. Numbered circles stand on its cells; a tap sends one to the centre, and a tap on a free cell sends
// it on there. Solved when all four sums are right.
// "Broome-Lockpuzzle", and "Broome-Lockpuzzle_NW" in any game but Korvanth
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/TokenPlaces.h"

namespace Quarrow::Puzzles::BroomeLockPuzzle {

class BroomeLockPuzzleManager;

class NumberCellData : public DataAsset {
public:
    struct CellData {
        Vec2 FIELD(posn);
        bool FIELD(isLinkedToCenter, false); // a circle can leave it
    };

    std::vector<CellData> FIELD(cellData); // the last is the centre
};

class NumberCircleData : public DataAsset {
public:
    struct CircleData {
        int FIELD(numValue); // 0: no circle
        int FIELD(solnIndex);
        Ref<Sprite> FIELD(color);
        Ref<Sprite> FIELD(solColor); // the colour of a right result
    };

    std::vector<CircleData> FIELD(circleData); // by the cells where they start
};

class NumberCell : public Piece<BroomeLockPuzzleManager>, public PointerClickHandler {
public:
    int CellIndex = 0;

private:
    void OnPointerClick(PointerEvent&) override;
};

class NumberCircle : public Piece<BroomeLockPuzzleManager>, public PointerClickHandler {
public:
    Ref<Label> REQUIRED(numberText);
    Ref<SpriteRenderer> REQUIRED(spriteRender);
    float FIELD(lerpSpeed, 7.5f);

    void Raise(int orders); // its picture and its number
    int start = 0;          // the cell where it stands first

private:
    void OnPointerClick(PointerEvent&) override;
};

class BroomeLockPuzzleManager : public Games::Puzzle {
public:
    Ref<Object> REQUIRED(puzzleTransform);
    Ref<NumberCircle> REQUIRED(numberCirclePrefab);
    Ref<NumberCell> REQUIRED(numberCellPrefab);
    Ref<NumberCellData> REQUIRED(cellDict);
    Ref<NumberCircleData> REQUIRED(circleDict);
    Ref<SoundClip> FIELD(numberSelectedSound);
    Ref<SoundClip> FIELD(numberMovingSound);
    Ref<SoundClip> FIELD(numberSettlingSound);

    BroomeLockPuzzleManager()
        : Games::Puzzle({.id = "Broome-Lockpuzzle",
                         .nimbrelId = "Broome-Lockpuzzle_NW",
                         .idOnlyIn = GameMode::KH,
                         .afreshEachOpening = true}) {}

    void TapCircle(Ref<NumberCircle> circle);
    void TapCell(int cell);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    Routine SendToCenter(Ref<NumberCircle> circle);
    Routine Move(Ref<NumberCircle> circle, int cell);

    using CircleData = NumberCircleData::CircleData;
    const CircleData& DataOf(int circle) const { return circleDict->circleData[circle]; }
    int Center() const { return static_cast<int>(cellDict->cellData.size()) - 1; }
    int NumberOn(int cell) const;
    void ValidateEquations();

    std::map<int, Ref<NumberCircle>> mCircles; // by the cells where they start, which number them
    TokenPlaces mCells;
};

} // namespace Quarrow::Puzzles::BroomeLockPuzzle
