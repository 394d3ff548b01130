/*
 * Draws the blocks' lines, makes the slots and decides where a dragged block ends up. A drop looks
 * for slots that the block touches, has the manager move it and then validate, which leads back to
 * Compare on the reference blocks. Compare recolours the reference strips, adds red marks for
 * surplus lines and sets mHasWrongCombination on the player's blocks, which the drop then reads to
 * choose its sound.
 */
#include "BhilwaraLoom.h"

namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle {

COMPONENT(LineStrip)
COMPONENT(SolutionSlot)
COMPONENT(SolutionHolder)
COMPONENT(LineBlock)

void LineStrip::InitStrip(int index, Ref<Sprite> sprite) {
    StripIndex = index;
    SetColor(sprite);
}

// ---- Slots ----

void SolutionSlot::InitSlot(int index) {
    SlotIndex = index;
    OccupyingBlock = nullptr;
}

void SolutionHolder::InitSolnSlots(int row, int count) {
    for (const Ref<SolutionSlot>& slot : mSlots)
        slot->Owner()->Destroy();
    mSlots.clear();
    for (int k = 0; k < count; k++) {
        bool isThirdRow = row == 2;
        if (isThirdRow)
            Owner()->Child(k)->SetActive(true);
        mSlots.push_back(isThirdRow ? Spawn(solnSlotTemplate, Owner()->Child(k), Vec2())
                                    : Spawn(solnSlotTemplate, Owner(), {solnStartXPos + solnSpacing * k, 0}));
        mSlots.back()->Owner()->SetName(fmt::format("Slot_{}", k));
        // The second slot of the third row counts for column 2, not 1, so that row serves the
        // outer two columns. On the fourth level, the solution's blocks 2 and 6 thus lie under the
        // first and third reference blocks.
        mSlots.back()->InitSlot(isThirdRow && k == 1 ? 2 : k);
    }
}

// ---- A block's lines ----

void LineBlock::InitBlock(int level, bool isReference, const BlockData& data) {
    mData = data;
    mIsFat = level == 0;
    blockCollider->SetEnabled(!isReference);
    for (const LineIndex& line : data.activeLineIndexes) {
        float place = PlaceOfLine(line.index);
        if (!isReference) {
            AddStrip(place, line.index, mIsFat ? fatStripWhite : regStripWhite);
        } else if (line.matchCount == 2) {
            // The pair straddles the line's place: index 1 is at -0.36 by default, so its strips
            // are at -0.43 and -0.29. Compare relies on the two being neighbours in mStrips, in
            // the order of the lines.
            AddStrip(place - stripWidth / 2, line.index, regStripBlack);
            AddStrip(place + stripWidth / 2, line.index, regStripBlack);
        } else {
            AddStrip(place, line.index, mIsFat ? fatStripBlack : regStripBlack);
        }
    }
}

void LineBlock::AddStrip(float place, int index, Ref<Sprite> sprite) {
    mStrips.push_back(Spawn(lineStrip, Owner(), {place, 0}));
    mStrips.back()->InitStrip(index, sprite);
}

bool LineBlock::HasLine(int index) const { return std::ranges::count(mData.activeLineIndexes, index, &LineIndex::index) > 0; }

// A double line is met by two blocks, or by a single one on the first level.
bool LineBlock::Compare(const std::vector<Ref<LineBlock>>& blocks) {
    Ref<Sprite> unmet = mIsFat ? fatStripBlack : regStripBlack, met = mIsFat ? fatStripGreen : regStripGreen;
    bool areAllMet = true;
    for (size_t strip = 0; const LineIndex& line : mData.activeLineIndexes) {
        auto count = std::ranges::count_if(blocks, [&](const auto& block) { return block->HasLine(line.index); });
        // With a matchCount of 2, one block turns the first strip green, two turn both green, and
        // three turn both black again. A single line with two blocks is unmet too.
        const bool isMet = count == (mIsFat ? 1 : line.matchCount), isHalfMet = count == 1;
        mStrips[strip++]->SetColor(isMet || isHalfMet ? met : unmet);
        if (line.matchCount == 2)
            mStrips[strip++]->SetColor(isMet ? met : unmet);
        areAllMet = areAllMet && isMet;
    }
    ClearWrongStrips();
    for (const Ref<LineBlock>& block : blocks) {
        // Only blocks in this column are judged here, so one that leaves the slots has to have its
        // flag reset elsewhere.
        block->mHasWrongCombination = false;
        for (const LineIndex& line : block->mData.activeLineIndexes)
            if (!HasLine(line.index)) {
                block->mHasWrongCombination = true;
                AddWrongCombinationStrip(line.index);
            }
    }
    return areAllMet;
}

// A second mark at the same place removes the first one.
void LineBlock::AddWrongCombinationStrip(int index) {
    // Exact comparison of floats works here because both places come from the same PlaceOfLine
    // calculation. Two blocks with the same surplus line thus show no mark, though both keep their
    // flag; a third brings the mark back.
    auto same = std::ranges::find(mWrongStrips, PlaceOfLine(index),
                                  [](const Ref<LineStrip>& mark) { return mark->Owner()->LocalPosition().x; });
    if (same != mWrongStrips.end()) {
        (*same)->Owner()->Destroy();
        mWrongStrips.erase(same);
        return;
    }
    Ref<LineStrip> mark = Spawn(lineStrip, Owner(), {PlaceOfLine(index), 0});
    // The index and sprite come from InitStrip, and the Color overload then tints that sprite
    // without replacing it.
    mark->InitStrip(-1, mIsFat ? fatStripWhite : regStripWhite);
    mark->SetColor(Color(1, 0, 0));
    mWrongStrips.push_back(mark);
}

void LineBlock::ClearWrongStrips() {
    for (const Ref<LineStrip>& mark : mWrongStrips)
        mark->Owner()->Destroy();
    mWrongStrips.clear();
}

// ---- Dragging it ----

bool LineBlock::Grip() {
    if (!Game()->TakesInput())
        return false;
    Raise(10);
    return true;
}

void LineBlock::LetGo(bool forced) {
    // Undoes the raise of Grip, also when the drag is forced to end, or the block would climb by
    // 10 with each such drag.
    Raise(-10);
    if (!forced)
        AssignSlot();
}

void LineBlock::Raise(int by) {
    if (Ref<SortingGroup> group = Get<SortingGroup>())
        group->_Order += by;
}

// If it touches no slot, it goes to the column of free blocks if it touches something there, or else back to where it was.
void LineBlock::AssignSlot() {
    std::vector<Ref<SolutionSlot>> slots = Touching<SolutionSlot>(*blockCollider);
    auto isInColumn = [this](const auto& other) { return other->Owner()->IsBelow(Game()->puzzleTransform.Get()); };
    if (slots.empty() && (!CurrentSlot() || std::ranges::any_of(CollidersTouching(*blockCollider), isInColumn))) {
        // Compare sees only blocks in slots and would leave an old flag standing.
        mHasWrongCombination = false;
        Game()->PutInColumn(this);
        Game()->ValidateSolution();
        Puzzle::PlaySound(soundSnapBack);
        return;
    }
    // Slots of other blocks are dropped, so blocks never swap. Its own slot stays in the list: if
    // that is the nearest, the block returns to it instead of moving to a neighbour it merely
    // brushes.
    std::erase_if(slots, [this](const auto& slot) { return slot->IsOccupied() && slot->OccupyingBlock != this; });
    std::optional<Ref<SolutionSlot>> slot = NearestInReach(slots, HUGE_VALF);
    if (slot && *slot != CurrentSlot()) {
        Game()->PutInSlot(this, *slot);
        Game()->ValidateSolution();
    } else {
        PutOn(TakenFrom());
    }
    // Comes after ValidateSolution, which has just set the flag for the new column. A block that
    // went back keeps the flag from the last comparison.
    Puzzle::PlaySound(mHasWrongCombination ? soundWrongCombination : soundPlaced);
}

} // namespace Quarrow::Puzzles::BhilwaraBalancingLineBlocksPuzzle
