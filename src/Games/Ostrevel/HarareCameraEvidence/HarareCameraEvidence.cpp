/*
 * Runs a puzzle with two views, a pinboard and a browser for shots, of which ShowPuzleState shows
 * one at a time. Opening the browser calls Init, which drops old marks and starts at shot 0. Marks
 * gather in mMarkedShots, and the fourth one sends them to CheckForWinningCondition, which returns
 * to the pinboard, draws borders and writes the verdict. A shot is known by its index throughout,
 * so the clues, the strip items, the sprite names and the date table have to be in the same order.
 */
#include "HarareCameraEvidence.h"

#include "Chapter/Story/Dialogue/DialogSystem.h"

namespace quarrow::com::ozc::hararecameraevidencepuzzle {

DATA_ASSET(HararePuzzleDatabase)
COMPONENT(HarareClue)
COMPONENT(HarareSelectionWidgetItem)
COMPONENT(HarareSelectionManager)
COMPONENT(HarareManager, OnPuzzleComplete, CallFunctionFromFlowchart)

constexpr int cWanted = 4;
constexpr int cMiddleShot = 4; // from this shot on, the strip shows its end

// ---- The pinboard ----

void HarareClue::SetUp() {
    // Show overwrites the renderer's sprite, so the first one is kept here for ShowStart to put
    // back.
    if (myRenderer)
        mInitSprite = myRenderer->_Sprite;
}

void HarareClue::OnPointerClick(PointerEvent&) {
    if (isLevelSelect && Game()->TakesInput())
        Game()->ShowPuzleState(PuzzleState::selectionState);
}

bool HarareManager::SetUp() {
    // With fewer than four evidence shots the count of right picks could never reach cWanted.
    if (std::ranges::count_if(initialStateObjects, &HarareClue::isCorrectClue) < cWanted)
        return WrongData("it needs {} shots that are evidence", cWanted);
    std::ranges::for_each(initialStateObjects, &HarareClue::SetUp);
    return true;
}

void HarareManager::LayOut() {
    ShowPuzleState(PuzzleState::initialState);
    ClearVerdict();
}

// A reset in the second view stays there.
void HarareManager::ResetGame() {
    // LayOut goes back to the pinboard, so the current view has to be read before the base class
    // resets.
    bool isSelecting = selectionState->IsActiveSelf();
    Puzzle::ResetGame();
    if (isSelecting)
        ShowPuzleState(PuzzleState::selectionState);
}

void HarareManager::ShowPuzleState(PuzzleState state) {
    bool isSelecting = state == PuzzleState::selectionState;
    initialState->SetActive(!isSelecting);
    selectionState->SetActive(isSelecting);
    if (!isSelecting)
        return;
    // Each entry into the second view starts afresh: earlier marks are gone, and so are the
    // borders and the text of the last verdict.
    harareSelectionManager->Init();
    ClearVerdict();
}

void HarareManager::ClearVerdict() {
    // With -1 here, ShowTexts leaves the verdict text alone.
    mWrongPicks = -1;
    SetShown(correctSelectionCountText, false);
    std::ranges::for_each(initialStateObjects, &HarareClue::ShowStart);
}

void HarareManager::ShowSolved() {
    // Borders of an earlier verdict go first; otherwise a red one could stay beside the green
    // ones.
    ClearVerdict();
    ShowPuzleState(PuzzleState::initialState);
    for (const Ref<HarareClue>& clue : initialStateObjects)
        if (clue->isCorrectClue)
            clue->Show(_PuzzleDatabase ? _PuzzleDatabase->_GreenBorder : nullptr);
}

void HarareManager::CheckForWinningCondition(const std::vector<int>& marked) {
    // The switch comes first because SetCorrectItemsText shows its label only while the pinboard
    // is active. It leaves the marks alone, which matters as the argument refers to the browser's
    // own list.
    ShowPuzleState(PuzzleState::initialState);
    int right = 0;
    for (int shot = 0; const Ref<HarareClue>& clue : initialStateObjects) {
        // The index advances inside the condition, so that it also counts the shots that are
        // skipped.
        if (!std::ranges::count(marked, shot++))
            continue;
        right += clue->isCorrectClue;
        if (_PuzzleDatabase)
            clue->Show(clue->isCorrectClue ? _PuzzleDatabase->_GreenBorder : _PuzzleDatabase->_RedBorder);
    }
    // If evidence is shots 0, 2, 5 and 6 and the player marked 0, 2, 5 and 7, three are right and
    // the text for one wrong pick is shown.
    SetCorrectItemsText(cWanted - right);
    if (right == cWanted)
        return Completed();
    Schedule(Rest(0.5));
    if (auto dialogs = Storyflow::Extension::DialogSystem::Instance())
        dialogs->mSkip = false;
    TellStory("camera_puzzle_wrong_dialogue");
}

// The talk that calls it may end at the player's next visit, when the board isn't open yet.
void HarareManager::CallFunctionFromFlowchart() {
    if (!Owner()->IsActive())
        return;
    // The view and the solved state are checked when the second is over, since the player can open
    // the browser or finish in the meantime.
    After(1, [this] {
        if (initialState->IsActiveSelf() && !IsSolved())
            ClearVerdict();
    });
}

void HarareManager::ShowTexts() {
    harareSelectionManager->SetText();
    if (mWrongPicks >= 0)
        SetCorrectItemsText(mWrongPicks);
}

void HarareManager::SetCorrectItemsText(int wrong) {
    mWrongPicks = wrong;
    SetShown(correctSelectionCountText, initialState->IsActiveSelf());
    // None, one and all four wrong have texts of their own; two and three share the one that takes
    // the number.
    const LocaleString& text = wrong == 0         ? _AllCorrectFeedbackText
                               : wrong == 1       ? _OneWrongFeedbackText
                               : wrong == cWanted ? _AllWrongFeedbackText
                                                  : _NWrongFeedbackText;
    SetText(correctSelectionCountText, text.Format(wrong));
    PlaySound(wrong == 0 ? _correctSelectionSound : _wrongSelectionSound);
}

Ref<Sprite> HarareManager::GetSpriteFromList(const std::string& id) const {
    // The namespace is spelled out because this method's own name hides the free function.
    return Games::GetSpriteFromList(_PuzzleDatabase, &HararePuzzleDatabase::_HarareSpriteDatas, id);
}

// ---- The strip of shots ----

void HarareSelectionWidgetItem::Created() {
    if (selectionButton)
        selectionButton->_Clicked.Listen(this, [this] { Game()->OnWidgetSelectd(index); });
}

void HarareSelectionWidgetItem::SetData(Ref<Sprite> item, Ref<Sprite> highlight, Ref<Sprite> selection) {
    SetPicture(itemImage, item);
    SetPicture(highlightImage, highlight);
    SetPicture(selectionImage, selection);
    // Init relies on this to wipe marks and highlights left on the strip from the last visit.
    SetSelection(false);
    SetHighlight(false);
}

// ---- The second view ----

void HarareSelectionManager::Created() {
    if (rightArrowButton)
        rightArrowButton->_Clicked.Listen(this, &HarareSelectionManager::ShowNext);
    if (leftArrowButton)
        leftArrowButton->_Clicked.Listen(this, &HarareSelectionManager::ShowPrevious);
    selectItemButton->_Clicked.Listen(this, &HarareSelectionManager::OnSelectItem);
}

void HarareSelectionManager::Init() {
    mMarkedShots.clear();
    Ref<Sprite> highlight = Game()->GetSpriteFromList("highlightSprite"),
                selection = Game()->GetSpriteFromList("selectionSprite");
    SetPicture(ItemImageLargeSelection, selection);
    for (int shot = 0; const Ref<HarareSelectionWidgetItem>& item : harareSelectionWidgetItemList)
        item->SetData(Game()->GetSpriteFromList(std::to_string(shot++)), highlight, selection);
    // This has to follow the loop above, as SetData turns off the highlight that is set here.
    SetSelectedFromScroll(0);
    if (!itemsScrollRect)
        return;
    // A scroll that is still running would pull the strip away from its start again.
    TweensOf(itemsScrollRect).Kill();
    itemsScrollRect->SetPosition({0, 0});
}

// The arrows, the taps on the strip and Init all change the shown shot through here, which keeps
// the large picture, its mark, the highlight and the texts in step. With nine shots the left arrow
// is hidden at 0 and the right one at 8.
void HarareSelectionManager::SetSelectedFromScroll(int index) {
    mShownShot = index;
    SetShown(leftArrowButton, index > 0);
    SetShown(rightArrowButton, index < LastShot());
    SetShown(ItemImageLargeSelection, std::ranges::count(mMarkedShots, index) > 0);
    SetPicture(ItemImageLarge, Game()->GetSpriteFromList(fmt::format("{}_large", index)));
    for (int shot = 0; const Ref<HarareSelectionWidgetItem>& item : harareSelectionWidgetItemList)
        item->SetHighlight(shot++ == index);
    SetText();
}

void HarareSelectionManager::ShowNext() {
    if (!Game()->TakesInput() || mShownShot == LastShot())
        return;
    SetSelectedFromScroll(mShownShot + 1);
    // Stepping from shot 3 to 4 scrolls the strip to its end, unless it is already at least three
    // quarters of the way there.
    if (mShownShot >= cMiddleShot && Scrolled() < 0.75f)
        ScrollStrip(1);
}

void HarareSelectionManager::ShowPrevious() {
    if (!Game()->TakesInput() || mShownShot == 0)
        return;
    SetSelectedFromScroll(mShownShot - 1);
    // Mirrors ShowNext: stepping back from shot 5 to 4 returns the strip to its start, unless it
    // is already within the first quarter.
    if (mShownShot <= cMiddleShot && Scrolled() > 0.25f)
        ScrollStrip(0);
}

void HarareSelectionManager::OnWidgetSelectd(int index) {
    // The index comes from a field of the tapped item, so it is checked against the list before
    // use.
    if (!Game()->TakesInput() || !AreIndexes({index}, harareSelectionWidgetItemList.size()))
        return;
    SetSelectedFromScroll(index);
    if (index >= cMiddleShot && Scrolled() < 0.5f)
        ScrollStrip(1);
}

void HarareSelectionManager::OnSelectItem() {
    if (!Game()->TakesInput())
        return;
    const Ref<HarareSelectionWidgetItem>& item = harareSelectionWidgetItemList.at(mShownShot);
    // Erasing nothing means that the shot wasn't marked, so the tap marks it; otherwise the tap
    // has just taken the mark away.
    bool isNew = std::erase(mMarkedShots, mShownShot) == 0;
    if (isNew)
        mMarkedShots.push_back(mShownShot);
    item->SetSelection(isNew);
    SetShown(ItemImageLargeSelection, isNew);
    // Judging happens right at the fourth mark, without a button to confirm.
    if (std::ssize(mMarkedShots) == cWanted)
        Game()->CheckForWinningCondition(mMarkedShots);
}

void HarareSelectionManager::SetText() {
    struct Date {
        int text;
        const char* day;
    };
    constexpr Date cFirst = {0, " 01"}, cThird = {1, " 03"}, cFourth = {2, " 04"};
    // One entry for each shot, with an index into _DateLocaleTexts and the day's digits. Shot 4
    // takes text 0 and " 01", shot 0 takes text 2 and " 04".
    constexpr std::array cDates = {cFourth, cFourth, cThird, cThird, cFirst, cFourth, cFourth, cThird, cFourth};
    Engine::SetText(tapText, _TapLocaleText.GetLocalized());
    if (!AreIndexes({mShownShot}, cDates.size()))
        return;
    bool hasPlaces = _LocationLocaleTexts.size() == cDates.size();
    Engine::SetText(locationText, hasPlaces ? _LocationLocaleTexts[mShownShot].GetLocalized() : "");
    const Date& date = cDates[mShownShot];
    std::string weekday = EntryOf(_DateLocaleTexts, date.text).GetLocalized();
    Engine::SetText(dateText, weekday + _DayLocaleText.GetLocalized() + date.day);
}

} // namespace quarrow::com::ozc::hararecameraevidencepuzzle
