#pragma once
// A coin on a grid of nodes, which the player drags from one to the next. It has to follow a fixed path: each right step lights a
// green lamp, and a wrong one a red lamp, after which the coin slides back to the start. Solved at the path's end.
// "Austin-holderpuzzle", and "Austin-holderpuzzle_NW" in any game but Korvanth
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/FourWays.h"
#include "Games/Mechanics/Pulled.h"

namespace com::quarrow::kh::AustinHolderPuzzle {

class HolderManager;

class Node : public Component {
public:
    int nodeIndex = 0; // row by row, from the top left
    FourWays<Ref<Node>> neighbors;
};

class MoveIndicator : public Piece<HolderManager> {
public:
    void SetStatus(Ref<Sprite> light) const; // null: off
};

class Coin : public Piece<HolderManager, Pulled>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(holderMovementClip); // heard at each step
    float FIELD(lerpSpeed, 15);

    void InitializeCoin(Ref<Node> node);
    Routine MoveCoin(Ref<Node> node);
    void LetGo(); // the coin ignores the rest of the drag

    Ref<Node> currentNode;

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    std::optional<Routine> StepTowards(Vec2 finger) override;

    std::optional<Vec2> mGrip; // the way from the finger to the coin's node, while it is held
    Ref<Node> mCameFrom;       // the node before, if the coin came from there in this drag
};

class HolderManager : public Puzzle {
public:
    Ref<MoveIndicator> FIELD(indicatorPrefab);
    Ref<Node> REQUIRED(nodePrefab);
    Ref<Coin> REQUIRED(sliderCoin); // the coin that stands beside the nodes of nodeGrid
    Ref<Object> FIELD(indicatorGrid);
    Ref<Object> REQUIRED(nodeGrid);
    Ref<Sprite> FIELD(greenLight);
    Ref<Sprite> FIELD(redLight);
    std::vector<int> FIELD(solutionIndexOrder); // the path, from coinStartIndex on
    Ref<SoundClip> FIELD(wrongFeedbackSound);
    Ref<SoundClip> FIELD(rightFeedbackSound);
    Ref<SoundClip> FIELD(holderReturn);
    float FIELD(indicatorSize, 1.2f);
    float FIELD(indicatorSpacing, 1.47f);
    int FIELD(indicatorCount, 8);
    int FIELD(nodeRows, 3);
    int FIELD(nodeColumns, 4);
    float FIELD(nodeSpacing, 3.37f);
    int FIELD(coinStartIndex, 5);

    HolderManager() : Puzzle({.id = "Austin-holderpuzzle", .nimbrelId = "Austin-holderpuzzle_NW", .idOnlyIn = GameMode::KH}) {}

    void InitializePuzzle() { ResetGame(); }
    Routine Step(Ref<Node> node);

private:
    bool SetUp() override;
    void InitializeIndicators();
    void InitializeNodes();
    void LayOut() override;
    void ShowSolved() override;

    void ShowLight(int step, Ref<Sprite> light);
    Routine RollbackMoves();
    Ref<Node> NodeOfPath(int step) const { return mNodes[solutionIndexOrder[step]]; }

    std::vector<Ref<MoveIndicator>> mIndicators;
    std::vector<Ref<Node>> mNodes;
    int mRightSteps = 0;
};

} // namespace com::quarrow::kh::AustinHolderPuzzle
