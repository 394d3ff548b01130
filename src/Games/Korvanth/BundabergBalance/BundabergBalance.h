#pragma once
// Six gems of unknown weight, and a beam with two pans. The player drags gems onto the pans, and the heavier side goes down.
// Solved when three lie on each pan and the beam is level.
// "Bundaberg-Balancepuzzle"
#include "Engine/UI/UIRect.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle {

struct GemWeightDict {
    Ref<Sprite> FIELD(gemWeightSprite);
    Vec2 FIELD(defaultGemPosn); // where it lies when it is on no pan
    int FIELD(gemWeight);
};

class BalanceManager;
class Scale;

class GemWeight : public Piece<BalanceManager, Draggable>, public PointerUpHandler {
public:
    int FIELD(mTempSortingOrder, 10); // its order while it is dragged

    void InitializeGemWeight(const GemWeightDict& gem);
    void DropWeightOnScale(Ref<Scale> scale);
    void ResetGem();

    int weight = 0;
    SHOWN(weight);

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void Dragged() override;
    void LetGo(bool forced) override;
    void OnPointerUp(PointerEvent& event) override;
    void LeaveScale();

    Vec2 mStartPosition;
    Ref<Scale> mPan; // on which it lies
    Ref<Scale> mLiftedFrom;
};

// A pan. Its trigger is where a gem counts as lying on it.
class Scale : public Component {
public:
    void AdjustWeights();
    int TotalWeight() const;

    std::vector<Ref<GemWeight>> gemWeights; // from the left
};

class ScaleController : public Component {
public:
    Ref<Object> REQUIRED(scaleBeam);
    Ref<Scale> REQUIRED(leftScale);
    Ref<Scale> REQUIRED(rightScale);
    float FIELD(beamTiltFactor, 1.5f); // degrees for each unit of difference
    float FIELD(beamRadius, 2.5f);
    float FIELD(neutralYPosn, -0.4f); // the height of the pans when the beam is level
    float FIELD(lerpSpeed, 10);       // the part of the way that is covered in a second

    void AdjustScale();
    bool IsLevel() const { return leftScale->TotalWeight() == rightScale->TotalWeight(); }

private:
    float TargetAngle() const;
    Routine Settle();
    void Show(float angle);

    RoutineTicket mSettling;
};

class BalanceManager : public Puzzle {
public:
    Ref<Object> FIELD(_PuzzleBase);
    Ref<Object> FIELD(_OnSkipPuzzle);      // shown in its place after a skip
    Ref<UIRect> REQUIRED(_EntitiesParent); // the area in which gems are dragged
    Ref<GemWeight> REQUIRED(_GemTemplate);
    Ref<ScaleController> REQUIRED(scaleController);
    std::vector<GemWeightDict> FIELD(gemDict);
    int FIELD(gemCount, 6);
    int FIELD(balanceScaleGemLimit, 3); // how many gems each pan holds
    Ref<SoundClip> FIELD(_WeightPlace);

    BalanceManager()
        : Puzzle({.id = "Bundaberg-Balancepuzzle", .completion = cButtonsBackBetween, .hides = Buttons::Reset, .resets = false}) {
    }

    void ShowSkipState(bool skipped) { ShowSolvedPicture(_PuzzleBase, _OnSkipPuzzle, skipped); }
    bool HasRoom(const Scale& scale) const { return std::ssize(scale.gemWeights) < balanceScaleGemLimit; }
    void ValidateMove();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override { ShowSkipState(true); }

    std::vector<Ref<GemWeight>> mWeights;
};

} // namespace Quarrow::Puzzles::Bunbury_UnblockPuzzle
