#pragma once
// String puppets on a stage, each with a shadow that shows its pose. The player taps a puppet to bring it forward, then its
// joints: each tap swings one to its next angle, to and fro. One that matches its shadow goes back by itself. Solved when all
// match. "DQ_CH8_SC2_PZ5_Puppet_Puzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::DQ::DQ_CH8_SC2_PZ5_Puppet_Puzzle {

class Puppet;
class PuppetPuzzleManager;

using Angles = std::array<float, 3>; // degrees about x, y and z; only the last turns a joint

struct JointParameter {
    float FIELD(RotationDegree);      // degrees between two positions
    int FIELD(TotalRotationPosition); // the highest position; they count from 0
    int FIELD(FinalRotationPosition);
    int FIELD(InitialRotationPosition);
    bool FIELD(HasCustomRotation);
    std::vector<Angles> FIELD(CustomRotation); // by position
};

struct PuppetData {
    Vec2 FIELD(PuppetLargeScale, {1, 1});
    Vec2 FIELD(PuppetSmallScale);
    Vec2 FIELD(ShadowLargeScale, {1, 1});
    Vec2 FIELD(ShadowSmallScale);
    std::vector<Angles> FIELD(FinalJointRotation); // by joint
    std::vector<JointParameter> FIELD(_JointParameters);
};

class PuppetPuzzleData : public DataAsset {
public:
    int FIELD(SortingOrderAdder, 200);
    float FIELD(PuppetTransitionDuration, 0.5f); // seconds
    float FIELD(PuppetRotationDuration, 0.5f);
    float FIELD(FlowerTransitionDuration, 1);
    std::vector<PuppetData> FIELD(_Puppet); // by a puppet's Id
};

class Joint : public Piece<PuppetPuzzleManager>, public PointerClickHandler {
public:
    Ref<Object> FIELD(Pivot);                   // the object that turns. Its parent, unless given
    Ref<SpriteRenderer> FIELD(_SpriteRenderer); // its own, unless given
    bool FIELD(IsImmovable);

    bool Initialize(Ref<Puppet> puppet, const PuppetData& data, size_t id); // false when the data gives it no way to swing
    void SetInitialRotation() { Put(mInitial); }
    void SetFinalRotation() { Put(mFinal); }
    float EvaluateCurrentRotation(); // goes on to the next position, and gives its angle
    bool HasCorrectRotation() const { return mCurrent == mFinal; }

    Ref<Puppet> ParentPuppet;

private:
    void OnPointerClick(PointerEvent&) override;
    void Put(int position);

    std::vector<float> mRotations;
    int mInitial = 0, mFinal = 0, mCurrent = 0;
    bool mTurnsBack = false;
};

// It hangs straight, however the joint that holds it turns.
class _String : public Component {
    void LateFrame() override { Owner()->SetAngle(0); }
};

class Puppet : public Piece<PuppetPuzzleManager> {
public:
    int FIELD(Id);
    Ref<Object> REQUIRED(Shadow);
    Ref<SpriteRenderer> REQUIRED(ShadowSpriteRenderer);
    std::vector<Ref<Joint>> REQUIRED(Joints);
    std::vector<Ref<_String>> FIELD(Strings);
    Ref<Object> REQUIRED(StagePuppetPosition);
    Ref<Object> REQUIRED(PuzzlePuppetPosition); // the place at the front
    Ref<Object> REQUIRED(StageShadowPosition);
    Ref<Object> REQUIRED(PuzzleShadowPosition);

    void SetToStageTransform();
    TweenTicket Move(bool toFront, float seconds);
    void CheckForMatchingShadow();

    bool IsMatchingShadow = false; // checked only after a tap, even if the puppet starts in the right pose

private:
    void Created() override { std::erase(Strings, nullptr); }
    void Raise(int sign);

    bool mIsAtFront = false;
};

class BackButton : public Piece<PuppetPuzzleManager>, public PointerClickHandler {
    void OnPointerClick(PointerEvent&) override;
};

class PuppetPuzzleManager : public Puzzle {
public:
    Ref<PuppetPuzzleData> REQUIRED(_PuppetPuzzleData);
    Ref<Object> FIELD(Bg);               // smaller over a close-up
    Ref<SpriteRenderer> FIELD(PuzzleBg); // fades in behind the puppet at the front
    std::vector<Ref<Puppet>> REQUIRED(Puppets);
    Ref<Object> FIELD(_BackButton);
    Ref<Object> FIELD(Flower);
    Ref<Object> FIELD(FlowerStartPosition);
    Ref<Object> FIELD(FlowerEndPosition);
    Ref<SoundClip> FIELD(movePuppetJoint);

    PuppetPuzzleManager();

    void Tap(Ref<Joint> joint);
    void GoBack();

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override;
    void Solved() override;

    Routine FocusOnPuppet(Ref<Puppet> puppet);
    Routine Swing(Ref<Joint> joint);
    Routine UnFocusFromPuppet();
    Routine MoveSelected(bool toFront);
    void ShowStage();

    void CheckForCompletion();

    Ref<Puppet> mSelectedPuppet;
    Lock mNoClose; // held while a puppet is selected
};

} // namespace com::quarrow::DQ::DQ_CH8_SC2_PZ5_Puppet_Puzzle
