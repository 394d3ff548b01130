#pragma once
// What the two turning visions share: a picture in blocks on numbered slots. A tap on a group carries its three blocks clockwise
// round its middle, each to the next slot, and leaves them upright. Solved when each block lies on its own slot.
#include "Games/Mechanics/JudgedPuzzle.h"

namespace Quarrow::DQ::Puzzles {

class TurningVision;

class TurningBlock : public Piece<TurningVision> {
public:
    int FIELD(InitialId, 0); // its slot at the start
    int FIELD(TargetId, 0);  // its slot when solved
    Ref<Object> FIELD(M_SelectedSprite);
    Ref<Object> FIELD(M_Feedback);

    void SetSelectedSpriteOn();
    void SetSelectedSpriteOff();
    void RightFeedback(int slot) { SetShown(M_Feedback, slot == TargetId); }

private:
    void Created() override { mInitialOrder = Picture()->_Order; }
    virtual int OrderWhileTurning() const { return mInitialOrder + 1; }

    int mInitialOrder = 0;
};

class TurningGroup : public Piece<TurningVision>, public PointerDownHandler {
public:
    std::array<int, 3> FIELD(M_BlockIds); // its slots, clockwise
    Ref<SoundClip> FIELD(m_RotateSound);

    Routine RotateBlock(std::vector<Ref<TurningBlock>> blocks);

private:
    void OnPointerDown(PointerEvent&) override;
};

class TurningVision : public JudgedPuzzle {
public:
    std::vector<Ref<TurningBlock>> REQUIRED(Blocks); // their places in content mark the slots
    std::vector<Ref<TurningGroup>> FIELD(Groups);    // the groups whose blocks a reset shows without highlights
    Ref<Object> FIELD(M_FinalPainting);
    Ref<Object> REQUIRED(M_BlockParent);
    Ref<Object> FIELD(M_Groups);

    virtual Routine Turn(Ref<TurningGroup> group) = 0;

protected:
    using JudgedPuzzle::JudgedPuzzle;

    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    std::vector<Ref<TurningBlock>> BlocksOf(Ref<TurningGroup> group) const;
    void MoveBlocks(Ref<TurningGroup> group);
    void CheckForSpritePos(); // refreshes the marks of the blocks on their own slots
    void CheckForCompletion();
    void ShowPainting();

private:
    bool SetUp() override;
    void Judge() override { CheckForCompletion(); }
    void Arrange(int TurningBlock::* slot);

    std::vector<Vec2> mBlockPositions;      // by slot
    std::vector<Ref<TurningBlock>> mOnSlot; // the block that lies there, or is on its way there
};

} // namespace Quarrow::DQ::Puzzles
