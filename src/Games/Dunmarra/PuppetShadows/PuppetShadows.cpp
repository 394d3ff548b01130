/*
 * Turns taps into swings of puppet joints and into trips of one puppet at a time between the stage
 * and the front. SetUp builds each movable joint's table of angles, which LayOut and ShowSolved
 * need before they can pose it. A tap goes from the joint to the manager, where mSelectedPuppet
 * decides between FocusOnPuppet and Swing. A swing advances the joint, then the puppet compares
 * its joints and the manager its puppets. While something moves, the routines hold locks on input.
 */
#include "PuppetShadows.h"

namespace com::quarrow::DQ::DQ_CH8_SC2_PZ5_Puppet_Puzzle {

DATA_ASSET(PuppetPuzzleData)
COMPONENT(Joint)
COMPONENT(_String)
COMPONENT(Puppet)
COMPONENT(BackButton)
COMPONENT(PuppetPuzzleManager)

bool Joint::Initialize(Ref<Puppet> puppet, const PuppetData& data, size_t id) {
    ParentPuppet = puppet;
    Pivot = Pivot ? Pivot : Owner()->Parent();
    // An immovable joint gets no table. Its current and final positions both stay 0, so it always
    // counts as correct.
    if (IsImmovable)
        return true;
    if (id >= data._JointParameters.size())
        return false;
    const JointParameter& given = data._JointParameters[id];
    mInitial = given.InitialRotationPosition;
    mFinal = given.FinalRotationPosition;
    if (given.HasCustomRotation) {
        for (const Angles& angles : given.CustomRotation)
            mRotations.push_back(angles[2]);
    } else if (int last = given.TotalRotationPosition; last > 0 && id < data.FinalJointRotation.size()) {
        // Positions above the highest are brought back into range: with a highest of 4, an initial
        // 6 becomes 0 and a final 6 becomes 2.
        mInitial = mInitial > last ? 0 : mInitial;
        mFinal = mFinal > last ? mFinal % last : mFinal;
        // Counts the angles outward from the final one. With a final angle of 30, steps of 15,
        // final position 2 and highest position 4, the table is 0, 15, 30, 45, 60.
        for (int position = 0; position <= last; position++)
            mRotations.push_back(data.FinalJointRotation[id][2] - given.RotationDegree * (mFinal - position));
    }
    // The 1 demands at least two positions. With a single one, EvaluateCurrentRotation would step
    // to -1.
    return std::min(mInitial, mFinal) >= 0 && std::max({mInitial, mFinal, 1}) < std::ssize(mRotations);
}

void Joint::OnPointerClick(PointerEvent&) { Game()->Tap(this); }

void Joint::Put(int position) {
    mCurrent = position;
    mTurnsBack = false;
    if (!IsImmovable)
        Pivot->SetLocalAngle(mRotations[position]);
}

// Turns round at either end before it steps: from 0, a joint with three positions goes to 1, 2, 1,
// 0, 1. The position changes at once, ahead of the visible turn.
float Joint::EvaluateCurrentRotation() {
    if (mCurrent == (mTurnsBack ? 0 : std::ssize(mRotations) - 1))
        mTurnsBack = !mTurnsBack;
    mCurrent += mTurnsBack ? -1 : 1;
    return mRotations[mCurrent];
}

void Puppet::SetToStageTransform() { Move(false, 0); }

TweenTicket Puppet::Move(bool toFront, float seconds) {
    const PuppetData& data = Game()->_PuppetPuzzleData->_Puppet[Id];
    // Raise adds to the present order, so it may run only when the side changes. ShowStage also
    // calls this for puppets that are already at the back.
    if (std::exchange(mIsAtFront, toFront) != toFront)
        Raise(toFront ? 1 : -1);
    Play(MoveTo(Shadow, (toFront ? PuzzleShadowPosition : StageShadowPosition)->Position(), seconds));
    Play(ScaleTo(Shadow, toFront ? data.ShadowLargeScale : data.ShadowSmallScale, seconds));
    Play(MoveTo(Owner(), (toFront ? PuzzlePuppetPosition : StagePuppetPosition)->Position(), seconds));
    // All four tweens last equally long, so the ticket of this one stands for the whole move.
    return Play(ScaleTo(Owner(), toFront ? data.PuppetLargeScale : data.PuppetSmallScale, seconds));
}

// Raises the pictures of all parts, with those below them. Joints lie below each other, so the map takes each picture only once.
void Puppet::Raise(int sign) {
    std::map<SpriteRenderer*, int> extras;
    auto add = [&](Ref<Object> part, int extra) {
        for (const Ref<SpriteRenderer>& picture : part->GetAllBelow<SpriteRenderer>(true))
            extras.emplace(&*picture, extra);
    };
    // The shadow goes first because emplace keeps the earlier entry: by default its pictures rise
    // by 202 and the others by 200, even if a joint finds one of them again.
    add(ShadowSpriteRenderer->Owner(), 2);
    for (const Ref<Joint>& joint : Joints)
        add(joint->_SpriteRenderer ? joint->_SpriteRenderer->Owner() : joint->Owner(), 0);
    for (const Ref<_String>& string : Strings)
        add(string->Owner(), 0);
    for (auto [picture, extra] : extras)
        picture->_Order += sign * (Game()->_PuppetPuzzleData->SortingOrderAdder + extra);
}

void Puppet::CheckForMatchingShadow() { IsMatchingShadow = std::ranges::all_of(Joints, &Joint::HasCorrectRotation); }

void BackButton::OnPointerClick(PointerEvent&) { Game()->GoBack(); }

PuppetPuzzleManager::PuppetPuzzleManager()
    : Puzzle({.id = "DQ_CH8_SC2_PZ5_Puppet_Puzzle", .completion = cButtonsBackFirst, .hides = Buttons::Reset, .resets = false}) {}

bool PuppetPuzzleManager::SetUp() {
    for (const Ref<Puppet>& puppet : Puppets) {
        // Move later uses Id as an index without a check of its own.
        if (puppet->Id < 0 || puppet->Id >= std::ssize(_PuppetPuzzleData->_Puppet))
            return WrongData("_Puppet has no entry for the Id of {}", puppet->Owner()->Name());
        // The count includes immovable joints, so the data has to keep a place for them before
        // later joints.
        for (size_t id = 0; const Ref<Joint>& joint : puppet->Joints)
            if (!joint->Initialize(puppet, _PuppetPuzzleData->_Puppet[puppet->Id], id++))
                return WrongData("_JointParameters: {} needs two positions or more, with its first and its final one among them",
                                 joint->Owner()->Path());
    }
    return true;
}

void PuppetPuzzleManager::LayOut() {
    ShowStage();
    if (Flower && FlowerStartPosition)
        Flower->SetPosition(FlowerStartPosition->Position());
    for (const Ref<Puppet>& puppet : Puppets) {
        puppet->IsMatchingShadow = false;
        std::ranges::for_each(puppet->Joints, &Joint::SetInitialRotation);
    }
}

void PuppetPuzzleManager::Opened() {
    if (Bg && _MinigameView && IsOverCloseUp())
        Bg->SetScale(0.8f);
}

void PuppetPuzzleManager::ShowSolved() {
    ShowStage();
    SetShown(PuzzleBg, false);
    for (const Ref<Puppet>& puppet : Puppets)
        std::ranges::for_each(puppet->Joints, &Joint::SetFinalRotation);
}

// The flower waits for the last swing, and for that puppet's way back.
void PuppetPuzzleManager::Solved() {
    const PuppetPuzzleData& data = *_PuppetPuzzleData;
    // With the default durations the delay is 0.5 + 0.5 = 1 second.
    Play(MoveTo(Flower, FlowerEndPosition->Position(), data.FlowerTransitionDuration,
                {.delay = data.PuppetRotationDuration + data.PuppetTransitionDuration}));
}

// A puppet that matches takes no more taps. The first tap on another one only selects it, and an
// immovable joint will do for that; afterwards only joints of the selected puppet react.
void PuppetPuzzleManager::Tap(Ref<Joint> joint) {
    if (!TakesInput() || !joint->ParentPuppet || joint->ParentPuppet->IsMatchingShadow)
        return;
    if (!mSelectedPuppet)
        Schedule(FocusOnPuppet(joint->ParentPuppet));
    else if (joint->ParentPuppet == mSelectedPuppet && !joint->IsImmovable)
        Schedule(Swing(joint));
}

void PuppetPuzzleManager::GoBack() {
    if (TakesInput() && mSelectedPuppet)
        Schedule(UnFocusFromPuppet());
}

Routine PuppetPuzzleManager::FocusOnPuppet(Ref<Puppet> puppet) {
    mSelectedPuppet = puppet;
    mNoClose = Hide(Buttons::Close);
    co_await MoveSelected(true);
    SetShown(_BackButton, true);
}

Routine PuppetPuzzleManager::Swing(Ref<Joint> joint) {
    // These locks last until the routine ends, which includes the way back of a puppet that
    // matches.
    Lock busy = Busy(), noInput = SceneInputOff();
    PlaySound(movePuppetJoint);
    float angle = joint->EvaluateCurrentRotation();
    mSelectedPuppet->CheckForMatchingShadow();
    // Completion is checked before the turn is shown, since the joint already has its new
    // position.
    CheckForCompletion();
    co_await Play(LocalTurnTo(joint->Pivot, angle, _PuppetPuzzleData->PuppetRotationDuration));
    if (mSelectedPuppet->IsMatchingShadow)
        co_await UnFocusFromPuppet();
}

Routine PuppetPuzzleManager::UnFocusFromPuppet() {
    SetShown(_BackButton, false);
    co_await MoveSelected(false);
    // Cleared only now, because MoveSelected still uses it on the way back.
    mSelectedPuppet = nullptr;
    mNoClose = {};
}

Routine PuppetPuzzleManager::MoveSelected(bool toFront) {
    Lock busy = Busy(), noInput = SceneInputOff();
    Play(FadeTo(PuzzleBg, toFront ? 1 : 0, _PuppetPuzzleData->PuppetTransitionDuration));
    co_await mSelectedPuppet->Move(toFront, _PuppetPuzzleData->PuppetTransitionDuration);
}

// Brings all puppets back in no time and drops the selection, so LayOut and ShowSolved can start
// from any state.
void PuppetPuzzleManager::ShowStage() {
    mSelectedPuppet = nullptr;
    mNoClose = {};
    SetShown(_BackButton, false);
    std::ranges::for_each(Puppets, &Puppet::SetToStageTransform);
}

void PuppetPuzzleManager::CheckForCompletion() {
    // Reads the flags from each puppet's last check, not the present poses.
    if (std::ranges::all_of(Puppets, &Puppet::IsMatchingShadow))
        Completed();
}

} // namespace com::quarrow::DQ::DQ_CH8_SC2_PZ5_Puppet_Puzzle
