/*
 * Lets the player drag loose pictures onto places in a journal. The manager spawns one picture and
 * one slot for each entry of the clue data, and their common index ties a picture to its own slot
 * and captions. A picture passes its pick-up, limits and release on to the manager, which alone
 * decides whether it is placed, pushed aside or left lying. The slots remember who lies on them,
 * and sorting orders keep later pictures above earlier ones.
 */
#include "NotebookJournal.h"

#include "App/Screens/AspectRatio.h"

namespace com::quarrow::dq::NotebookJournalPuzzle {

DATA_ASSET(NotebookClueData)
COMPONENT(NotebookClue)
COMPONENT(BookSlot)
COMPONENT(NotebookJournalPuzzleManager)

static constexpr float cReach = 0.3f, cPictureWidth = 3.5f;
static constexpr int cLowestOrder = 2, cDragOrder = 8;

void NotebookClue::InitClue(int index, const NotebookClueInfo& info) {
    // Keeps a copy of the entry, from which ShowPlaced takes both places and both pictures.
    clueIndex = index;
    mInfo = info;
    clueRender->_Sprite = info.picSprite;
    clueRender->Owner()->Add<PolygonCollider>();
}

void NotebookClue::ShowPlaced(bool placed) {
    isDropped = placed;
    Owner()->SetLocalPosition(placed ? mInfo.targetPosn : mInfo.initPosn);
    Owner()->SetLocalAngle(0);
    clueRender->_Sprite = placed ? mInfo.bookSprite : mInfo.picSprite;
    // Loose pictures are stacked by index, so number 3 gets order 5. A placed one goes to the
    // bottom, under those still loose.
    clueRender->_Order = cLowestOrder + (placed ? 0 : clueIndex);
}

bool NotebookClue::Grip() {
    // A placed picture can't be lifted again.
    if (isDropped || !Game()->TakesMoves())
        return false;
    Owner()->SetLocalAngle(mInfo.rotnAngle);
    Game()->PickUp(*this);
    return true;
}

Vec2 NotebookClue::Limit(Vec2 place) const { return Game()->WithinLimits(place); }

void NotebookClue::LetGo(bool forced) {
    // A forced release tries no slot and plays no sound.
    if (!forced)
        Game()->Drop(this);
}

void BookSlot::InitSlot() {
    occupyingPic = nullptr;
    offsetPicCount = 0;
}

NotebookJournalPuzzleManager::NotebookJournalPuzzleManager()
    : GuidedPuzzle(
          {.id = "DQ_CH1_SC1_PZ1_Notebook_Journal_Puzzle",
           .completion = {Announce::HudOff, Announce::ButtonsBack, Announce::CompletedAfterDelay, Announce::ButtonsBack}},
          {.nextStepAfter = 7.5f}) {}

bool NotebookJournalPuzzleManager::SetUp() {
    const std::vector<NotebookClueInfo>& clues = clueDict->notebookClueData;
    if (clues.empty())
        return WrongData("clueDict needs pictures");
    for (int index = 0; const NotebookClueInfo& info : clues) {
        // The count includes the entry itself. Two slots at one place would both be in reach, and
        // the search would find just the first, so the second picture could never be placed.
        if (std::ranges::count(clues, info.targetPosn, &NotebookClueInfo::targetPosn) > 1)
            return WrongData("picture {} of clueDict shares its targetPosn", index);
        // Both lists grow together, so mSlots[i] is the right slot for mClues[i]. Drop relies on
        // this.
        mClues.emplace_back(Spawn(clueTemplate, puzzleTransform))->InitClue(index++, info);
        mSlots.push_back(Spawn(slotTemplate, puzzleTransform, info.targetPosn));
    }
    return true;
}

void NotebookJournalPuzzleManager::LayOut() {
    for (const Ref<NotebookClue>& clue : mClues)
        SetPlaced(*clue, false);
    for (const Ref<BookSlot>& slot : mSlots)
        slot->InitSlot();
}

void NotebookJournalPuzzleManager::ShowSolved() {
    for (const Ref<NotebookClue>& clue : mClues)
        SetPlaced(*clue, true);
}

void NotebookJournalPuzzleManager::PickUp(NotebookClue& clue) {
    PlaySound(mPickSound);
    // Above all that was left lying: with mHighestOrder at 4 the picture gets 8, with 9 it gets
    // 10.
    clue.RaiseOrder(clue.clueRender, std::max(cDragOrder, mHighestOrder + 1));
    ClearTutorialObjects();
}

Vec2 NotebookJournalPuzzleManager::WithinLimits(Vec2 place) const {
    // Rounding lets 16:9 pass: 177.8 becomes 178. A 4:3 screen gives 133 and gets the narrower
    // limits.
    bool isWidescreen = RoundToInt(ScreenAspectRatio() * 100) >= 178;
    Vec2 across = isWidescreen ? Vec2(xMin, xMax) : Vec2(xMinFourByThree, xMaxFourByThree);
    return Clamped(place, {{across.x, yMin}, {across.y, yMax}});
}

void NotebookJournalPuzzleManager::Drop(Ref<NotebookClue> clue) {
    // Frees the slot that the picture lay on before the search, or it would find its own old slot
    // taken and be pushed aside.
    if (auto left = std::ranges::find(mSlots, clue, &BookSlot::occupyingPic); left != mSlots.end())
        (*left)->InitSlot();
    std::optional<Ref<BookSlot>> slot = clue->FirstInReach(mSlots, cReach);
    if (!slot)
        return LeaveLying(*clue);
    if ((*slot)->occupyingPic)
        return PushAside(*clue, **slot);
    (*slot)->occupyingPic = clue;
    // On a wrong slot the picture stays as its occupant and blocks it, but doesn't snap to it.
    if (*slot != mSlots[clue->clueIndex])
        return LeaveLying(*clue);

    // Has to come before the test, which reads isDropped.
    SetPlaced(*clue, true);
    if (std::ranges::all_of(mClues, &NotebookClue::isDropped))
        Completed();
    PlaySound(mCorrectFeedbackSound);
}

void NotebookJournalPuzzleManager::PushAside(NotebookClue& clue, BookSlot& slot) {
    // One picture width to the right. From x 4 that would be 7.5, which the default widescreen
    // limit cuts to 6.55. The picture takes no slot.
    clue.PutOn(WithinLimits(clue.Place() + Vec2(cPictureWidth, 0)));
    // Each further picture lies one higher, and one more if the occupant is placed: over a placed
    // one the first gets 4 and the second 5.
    clue.clueRender->_Order = cLowestOrder + ++slot.offsetPicCount + slot.occupyingPic->isDropped;
    PlaySound(mDropSound);
}

void NotebookJournalPuzzleManager::LeaveLying(NotebookClue& clue) {
    // Goes up by one for each other picture nearby: from 4, with two neighbours, to 6. It is kept
    // for later drops, so a newer picture never gets a lower order here.
    for (const Ref<NotebookClue>& other : mClues)
        mHighestOrder += &*other != &clue && clue.IsNear(other, cPictureWidth);
    clue.clueRender->_Order = mHighestOrder;
    PlaySound(mDropSound);
}

void NotebookJournalPuzzleManager::SetPlaced(NotebookClue& clue, bool placed) {
    // Picture and captions change together here, so that the book can't disagree with isDropped.
    clue.ShowPlaced(placed);
    ToggleBookPicAndClueText(clue.clueIndex, placed);
}

void NotebookJournalPuzzleManager::ToggleBookPicAndClueText(int index, bool state) {
    SetShown(EntryOf(picObjects, index), state);
    SetShown(EntryOf(unsolvedText, index), !state);
    SetShown(EntryOf(solvedText, index), state);
}

} // namespace com::quarrow::dq::NotebookJournalPuzzle
