#pragma once
// Six round tiles in two rows, with a colour on each of their four edges. A tap turns one by a quarter clockwise, one at a time.
// Solved when all edges that face each other have the same colour.
// "Chicago-pennyboxpuzzle"
#include "Games/Mechanics/JudgedPuzzle.h"

namespace com::quarrow::kh::ChicagoPennyBoxPuzzle {

class PennyBoxManager;

class CircleData : public DataAsset {
public:
    struct CircleInfo {
        Ref<Sprite> FIELD(circleSprite);
        int FIELD(northColorIndex, 0); // the colours of its edges as long as it isn't turned
        int FIELD(eastColorIndex, 0);
        int FIELD(southColorIndex, 0);
        int FIELD(westColorIndex, 0);
        float FIELD(solvedRotaton, 0); // degrees, for a skip
    };
    std::vector<CircleInfo> FIELD(circles); // row by row from the top left
};

class Circle : public Piece<PennyBoxManager>, public PointerClickHandler {
public:
    enum Side { North, East, South, West };

    Ref<Object> REQUIRED(circleRect); // the part that is placed and turned
    Ref<SoundClip> FIELD(rotateSound);
    Ref<SoundClip> FIELD(settlingSound);
    float FIELD(rotationDuration, 2); // seconds a quarter

    void InitializeCircle(const CircleData::CircleInfo& info);
    void Solved();
    void ShiftColors() { std::ranges::rotate(mColors, mColors.end() - 1); } // changes the colours as a quarter turn does
    void SetNeighbour(Side side, Ref<Circle> circle) { mNeighbours[side] = circle; }
    bool MatchColorsWithNeighbors() const;

private:
    void OnPointerClick(PointerEvent&) override;
    Routine Turn();

    std::array<int, 4> mColors = {}; // by side, as they show now
    std::array<Ref<Circle>, 4> mNeighbours;
    int mQuarters = 0; // clockwise; the angle follows it
    float mSolvedRotation = 0;
};

class PennyBoxManager : public JudgedPuzzle {
public:
    Ref<Circle> REQUIRED(circlePrefab);
    Ref<CircleData> REQUIRED(circleDict);
    Ref<Object> REQUIRED(circleParent);
    float FIELD(skipDelay, 1); // seconds from the solved look to the completion
    int FIELD(gridColumns, 3);
    float FIELD(circleSize, 3.78f);
    float FIELD(columnSpacing, 4.2f);
    float FIELD(rowSpacing, 4.3f);

    PennyBoxManager() : JudgedPuzzle({.id = "Chicago-pennyboxpuzzle", .skipCompletes = false}) {}

    void ResetPuzzle() { ResetGame(); }
    void ValidateSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void Judge() override { ValidateSolution(); }
    void ShowSolved() override { Schedule(SkipGame()); }

    void IdentifyNeighbors();
    Routine SkipGame();

    std::vector<Ref<Circle>> mCircles;
};

} // namespace com::quarrow::kh::ChicagoPennyBoxPuzzle
