#pragma once
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

// The pieces of the loom: blocks with their lines, and the slots that take them.
namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle {

class BhilwaraBalancingLineBlocksPuzzleManager;
class LineBlock;

struct LineIndex {
    int FIELD(index);         // its place across the block
    int FIELD(matchCount, 1); // the lines that a reference block asks for, 1 or 2
};

struct BlockData {
    std::vector<LineIndex> FIELD(activeLineIndexes);
};

class LineStrip : public Component {
public:
    Ref<SpriteRenderer> REQUIRED(stripRender);

    int StripIndex = 0; // the place of its line; -1 on a red mark
    void InitStrip(int index, Ref<Sprite> sprite);
    void SetColor(Color color) const { stripRender->_Color = color; }
    void SetColor(Ref<Sprite> sprite) const { stripRender->_Sprite = sprite; }
};

class SolutionSlot : public Component {
public:
    int SlotIndex = 0; // the reference block that it lies under
    Ref<LineBlock> OccupyingBlock;

    void InitSlot(int index);
    bool IsOccupied() const { return OccupyingBlock; }
};

// A row of slots.
class SolutionHolder : public Component {
public:
    Ref<SolutionSlot> REQUIRED(solnSlotTemplate);
    float FIELD(solnStartXPos, -2.98f);
    float FIELD(solnSpacing, 2.97f);

    void InitSolnSlots(int row, int count); // the third row has its slots on its children
    const std::vector<Ref<SolutionSlot>>& Slots() const { return mSlots; }

private:
    std::vector<Ref<SolutionSlot>> mSlots; // the slots in use
};

class LineBlock : public Piece<BhilwaraBalancingLineBlocksPuzzleManager, Draggable> {
public:
    Ref<LineStrip> REQUIRED(lineStrip);
    Ref<Collider> REQUIRED(blockCollider);
    Ref<Sprite> FIELD(fatStripWhite); // the fat ones are for the first level
    Ref<Sprite> FIELD(regStripWhite);
    Ref<Sprite> FIELD(fatStripBlack); // the strips of a reference block, unmet and met
    Ref<Sprite> FIELD(fatStripGreen);
    Ref<Sprite> FIELD(regStripBlack);
    Ref<Sprite> FIELD(regStripGreen);
    Ref<SoundClip> FIELD(soundPlaced);
    Ref<SoundClip> FIELD(soundSnapBack);
    Ref<SoundClip> FIELD(soundWrongCombination);
    float FIELD(stripStartXPos, -1.08f);
    float FIELD(stripSpacing, 0.72f);
    float FIELD(stripWidth, 0.14f); // the distance between the two strips of a double line

    void InitBlock(int level, bool isReference, const BlockData& data);
    bool HasLine(int index) const;
    Ref<SolutionSlot> CurrentSlot() const { return Owner()->GetAbove<SolutionSlot>(); }

    // For a reference block: compares its lines with those of the blocks below it, and shows that. True when all are met.
    bool Compare(const std::vector<Ref<LineBlock>>& blocks);

private:
    bool Grip() override;
    void LetGo(bool forced) override;
    void Raise(int by);
    void AssignSlot();
    void AddStrip(float place, int index, Ref<Sprite> sprite);
    void AddWrongCombinationStrip(int index);
    void ClearWrongStrips();
    float PlaceOfLine(int index) const { return stripStartXPos + stripSpacing * index; }

    BlockData mData;
    bool mIsFat = false;
    std::vector<Ref<LineStrip>> mStrips;
    std::vector<Ref<LineStrip>> mWrongStrips;
    bool mHasWrongCombination = false; // it has a line that the reference block above it lacks
};

} // namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle
