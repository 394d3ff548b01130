#pragma once
// Three vines, each held by strings with a button. When a level's strings are tapped in their order, a knife cuts its vine; after
// a wrong order, all are let go. Solved with the third vine.
// "DQ_CH7_SC4_PZ7_Vine_Removing_Puzzle"
#include "Engine/Animation/Animator.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::DQ::DQ_CH7_SC4_PZ7_Vine_Removing_Puzzle {

class VineRemovingPuzzleManager;

struct ButtonSequence {
    std::vector<int> FIELD(ButtonIds); // the ids in the order in which they are tapped
};

class VineRemovingPuzzleData : public DataAsset {
public:
    std::vector<ButtonSequence> FIELD(CorrectSequence); // the sequences of the three levels
    Vec2 FIELD(Level01_Knife_Pos);
    Vec2 FIELD(Level02_Knife_Pos);
    Vec2 FIELD(Level03_Knife_Pos);
    Vec2 FIELD(Level01_Particle_Pos);
    Vec2 FIELD(Level02_Particle_Pos);
    Vec2 FIELD(Level03_Particle_Pos);
};

class StringButton : public Piece<VineRemovingPuzzleManager>, public PointerClickHandler {
public:
    int FIELD(Button_ID);
    Ref<Object> FIELD(SelectionCircle);

    void Select(bool selected) { SetShown(SelectionCircle, selected); }

private:
    void OnPointerClick(PointerEvent&) override;
};

// The clip that cuts a vine calls these. It has to end with SetAnimLevelId.
class Knife : public Piece<VineRemovingPuzzleManager> {
public:
    void DisableInput();
    void EnableInput();
    void PlayVineCuttingAudio();
    void SetAnimLevelId();
};

class VineRemovingPuzzleManager : public Puzzle {
public:
    Ref<VineRemovingPuzzleData> REQUIRED(_VineRemovingPuzzleData);
    Ref<Animator> REQUIRED(knifeAnimator); // its object is shown for a cut
    Ref<Object> FIELD(KnifeParent);        // is put at the level's place
    Ref<Object> FIELD(WrongStateCircle);
    std::vector<Ref<Object>> FIELD(StringsToSelectSprites); // by level
    std::vector<Ref<Object>> FIELD(VineImages);             // by level
    Ref<Object> FIELD(VineBurstPartical);
    Ref<SoundClip> FIELD(ButtonTapping_Clip);
    Ref<SoundClip> FIELD(LevelComplete_Clip);
    Ref<SoundClip> FIELD(PuzzleFail_Clip);
    Ref<SoundClip> FIELD(VineCutting_Clip);
    Ref<MiniGameView> FIELD(_MiniGameView);

    VineRemovingPuzzleManager();

    void Tap(Ref<StringButton> button);
    void DisableInput() { mNoInput = Busy(); }
    void EnableInput() { mNoInput = {}; }
    void EndCut();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    std::vector<Ref<StringButton>> Buttons() const { return Owner()->GetAllBelow<StringButton>(true); }
    const std::vector<int>& Sequence() const { return _VineRemovingPuzzleData->CorrectSequence[mLevel - 1].ButtonIds; }
    Routine WrongState();
    void Cut();
    Routine ShowParticals();
    void SetKnifeParticlePosition();
    void SetVine();
    void SetStringsToSelectSprite();
    void ClearSelection();

    int mLevel = 1;
    std::vector<Ref<StringButton>> mSelectedStrings; // in the order in which they were tapped
    Lock mNoInput, mNoSceneInput;
    float mAutoCloseDelay = 0; // the view's own
};

} // namespace com::quarrow::DQ::DQ_CH7_SC4_PZ7_Vine_Removing_Puzzle
