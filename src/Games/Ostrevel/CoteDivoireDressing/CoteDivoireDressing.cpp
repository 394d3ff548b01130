/*
 * Lets the player dress a figure and judges the outfit once each category has a choice. A click
 * goes from the item to its popup, which keeps the chosen index, then to the panel, which shows
 * that item on the figure, and last to the manager, which counts the mistakes. The popups hold the
 * choices, while the figure changes only when a panel refreshes it. The judgement uses this gap:
 * choices are forgotten at once, but the clothes stay on until the message has been shown.
 */
#include "CoteDivoireDressing.h"

DATA_ASSET(CoteDivoirePuzzleDatabase)

namespace com::quarrow::ozc::cotedivoiredressingminigamepuzzle {

COMPONENT(PopupItems)
COMPONENT(DressingGamePopup)
COMPONENT(DressingGamePanel, ShowPopup, BackClicked)
COMPONENT(CoteDivoireDressingMiniGameManager, OnBasePanelClicked)

constexpr int cFace = 0, cDress = 1, cUndergarment = 6;

// ---- Items and categories ----

void PopupItems::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_ButtonSelecting);
    // The order matters. RefreshOutfit reads the index that Choose has stored, and
    // CheckForWinCondition may clear it again, so the figure must be dressed between the two.
    _ParentPanel->Choose(_Index);
    _ParentPanel->_DressingGamePanel->RefreshOutfit(_ParentPanel->popupIndex);
    Game()->CheckForWinCondition();
}

// An index of -1 matches no item, so all marks go out. Refresh passes isMarked as false, so an
// item worn from the start is stored but not marked.
void DressingGamePopup::Choose(int index, bool isMarked) {
    mCurrentIndex = index;
    for (int i = 0; const Ref<Object>& item : _PopupItems)
        SetShown(item->Child(0), i++ == index && isMarked);
}

// The exception hangs on the object's name. If that is changed, the undergarment counts as a
// choice like any other.
bool DressingGamePopup::HasChoice() const {
    return mCurrentIndex != -1 && !(Owner()->Name() == "Dress" && mCurrentIndex == cUndergarment);
}

// ---- Areas ----

void DressingGamePanel::ShowPopup(int index) {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_ButtonSelecting);
    Open(index);
}

void DressingGamePanel::BackClicked() {
    if (!Game()->TakesInput())
        return;
    Puzzle::PlaySound(Game()->_ButtonSelecting);
    Game()->SwitchPanel(panelSwitchIndex);
    Game()->RefreshAllPanel();
}

void DressingGamePanel::Open(int index) {
    Owner()->SetActive(true);
    ShowOnly(_Popups, index);
    ShowSelectedState(index);
}

void DressingGamePanel::Close() {
    Owner()->SetActive(false);
    ShowAll(_Popups, false);
}

void DressingGamePanel::ShowSelectedState(int index) {
    using Data = CoteDivoirePuzzleDatabase;
    const Ref<Data>& pictures = Game()->_PuzzleDatabase;
    // All buttons first get their plain look, and then the chosen one gets its own. The other way
    // round, this loop would wipe out the choice.
    for (int id = 0; const Ref<SpriteRenderer>& icon : Game()->icons)
        SetPicture(icon, GetSpriteFromList(pictures, &Data::_NonSpriteData, id++));
    if (Owner()->Name() == "FacePanel")
        SetPicture(EntryOf(buttonTriggers, index), GetSpriteFromList(pictures, &Data::_FaceSpriteData, index));
    else if (Owner()->Name() == "DressPanel")
        SetPicture(EntryOf(buttonTriggers, index), GetSpriteFromList(pictures, &Data::_DressSpriteData, index));
}

void DressingGamePanel::RefreshOutfit(int category) {
    Ref<DressingGamePopup> popup = EntryOf(_Popups, category);
    // The children of an outfit object must stand in the order of the popup's items, as the chosen
    // index picks the child. A category without a popup or an outfit object is skipped.
    for (const Ref<Object>& outfits : {EntryOf(modelOutfits, category), EntryOf(modelCloseUpOutfits, category)})
        if (popup && outfits)
            ShowOnly(outfits->Children(), popup->CurrentIndex());
}

void DressingGamePanel::RefreshAll() {
    for (int category = 0; category < std::ssize(_Popups); category++)
        RefreshOutfit(category);
}

// ---- The whole ----

bool CoteDivoireDressingMiniGameManager::SetUp() {
    // Later code uses the entries cFace and cDress without a check.
    if (dressingGamePanels.size() < 2)
        return WrongData("it needs a panel for the face and one for the dress");
    for (const Ref<DressingGamePopup>& popup : dressingGamePopups)
        if (!AreIndexes({popup->_CorrectIndex}, popup->_PopupItems.size()))
            return WrongData("the _CorrectIndex of {} is none of its items", popup->Who());
    return true;
}

void CoteDivoireDressingMiniGameManager::ShowSolved() {
    SetShown(basePanel, false);
    SwitchPanel(cDress);
    for (const Ref<DressingGamePopup>& popup : dressingGamePopups)
        popup->Choose(popup->_CorrectIndex);
    // Choose changes only the popups; this brings the figure into line, the categories of the
    // closed panel included.
    RefreshAllPanel();
}

// A close ends the judgement, so that the player finds the guest undressed when he comes back.
void CoteDivoireDressingMiniGameManager::Closed() {
    if (IsSolved() || !mResults.IsRunning())
        return;
    // Stopping the routine also drops the TakeAllOff at its end, so that has to be done here.
    mResults.Stop();
    TakeAllOff();
}

void CoteDivoireDressingMiniGameManager::OnBasePanelClicked(int index) {
    if (!TakesInput())
        return;
    SetShown(basePanel, false);
    ShowAll(dressingGamePopups, false);
    if (index == cFace || index == cDress)
        dressingGamePanels[index]->ShowPopup(0);
    RefreshAllPanel();
}

void CoteDivoireDressingMiniGameManager::SwitchPanel(int index) {
    // Closes all panels first, so an index outside the list, such as -1, leaves none open.
    std::ranges::for_each(dressingGamePanels, &DressingGamePanel::Close);
    if (AreIndexes({index}, dressingGamePanels.size()))
        dressingGamePanels[index]->Open(0);
}

void CoteDivoireDressingMiniGameManager::RefreshAllPanel() {
    std::ranges::for_each(dressingGamePanels, &DressingGamePanel::RefreshAll);
}

void CoteDivoireDressingMiniGameManager::TakeAllOff() {
    std::ranges::for_each(dressingGamePopups, &DressingGamePopup::Refresh);
    RefreshAllPanel();
}

void CoteDivoireDressingMiniGameManager::CheckForWinCondition() {
    if (!std::ranges::all_of(dressingGamePopups, &DressingGamePopup::HasChoice))
        return;
    auto wrong = std::ranges::count_if(dressingGamePopups, [](const Ref<DressingGamePopup>& popup) { return !popup->IsRight(); });
    // The number is counted and handed over before the popups are refreshed below, since they no
    // longer know the choices afterwards.
    mResults = Schedule(ShowResults(static_cast<int>(wrong)));
    if (wrong == 0)
        Completed();
    else
        std::ranges::for_each(dressingGamePopups, &DressingGamePopup::Refresh); // she still wears all until ShowResults ends
}

Routine CoteDivoireDressingMiniGameManager::ShowResults(int wrong) {
    Lock busy = Busy();
    // Shows the dress panel if the face is open. SwitchPanel doesn't refresh the outfits, so the
    // figure stays dressed although the choices may be gone.
    if (dressingGamePanels[cFace]->Owner()->IsActiveSelf())
        SwitchPanel(cDress);
    co_await Seconds(1);
    // No mistake takes text 2, one takes text 0, and three, say, take text 1.
    const LocaleString& text = wrong == 0 ? _FeedbackLocaleText_2 : wrong == 1 ? _FeedbackLocaleText_0 : _FeedbackLocaleText_1;
    SetText(interactionText, text.Format(wrong));
    co_await ShowFor(feedbackPanel, 2);
    if (wrong != 0)
        TakeAllOff();
}

} // namespace com::quarrow::ozc::cotedivoiredressingminigamepuzzle
