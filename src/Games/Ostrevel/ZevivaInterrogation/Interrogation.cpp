#include "Interrogation.h"

#include "App/PlayerData/UserGameData.h"
#include "Chapter/Props/Props.h"

namespace InterrogationPuzzle {

DATA_ASSET(InterrogationPuzzleDatabase)
COMPONENT(InterrogationPuzzleManager)

InterrogationPuzzleManager::InterrogationPuzzleManager() : Puzzle({.completion = cButtonsBackFirst, .hides = Buttons::Both}) {}

bool InterrogationPuzzleManager::SetUp() {
    size_t items = _Scroller->ScrollItemList.size(), levels = _DialogueManager->levelDialogue.size();
    if (_InvestigationItems.size() < items || !AreIndexes({_Scroller->InitialIndex}, items))
        return WrongData("each of ScrollItemList needs one of _InvestigationItems, and InitialIndex has to be one of them");
    if (levels == 0 || _OutputSequence.size() < levels)
        return WrongData("_OutputSequence needs an item for each level of levelDialogue");
    _OutputSequence.resize(levels);
    if (!AreDifferentIndexes(_OutputSequence, items))
        return WrongData("each level needs another item of ScrollItemList in _OutputSequence");
    charactersData->Initialize();
    _Scroller->OnReSnaping.Listen(this, &InterrogationPuzzleManager::OnResnappingScroll);
    _ScrollerBG->OnBeginDragging.Listen(this, [this] { SetText(_ItemText, ""); });
    return _DialogueManager->SetUp();
}

void InterrogationPuzzleManager::LayOut() {
    mLevelIndex = 0;
    for (const Ref<InvestigationItem>& item : _InvestigationItems)
        item->_HasInvestigated = false;
    _Scroller->Initialize();
    _ScrollerBG->LayOut();
    _SearchBox->Initialize();
    SetGreyInvItems(false);
    _DialogueManager->InitializeDialogue();
}

void InterrogationPuzzleManager::Opened() { CloseHint(); }

void InterrogationPuzzleManager::ShowTexts() {
    _DialogueManager->UpdateLocalization();
    ShowItemName();
}

void InterrogationPuzzleManager::Solved() {
    if (_MiniGameID == "Zeviva-InterrogationPuzzleCh10Final")
        UserGameData::TriggerChapterCompleteEvent();
}

void InterrogationPuzzleManager::MarkInvestigated() {
    Chosen()->_HasInvestigated = true;
    mLevelIndex++;
}

// An item that has been a right answer can still come to the middle, but can't be searched again.
void InterrogationPuzzleManager::OnResnappingScroll() {
    ShowItemName();
    SetItemInsideBracketGlowState();
    SetTouchable(_SearchBox->_Collider, !Chosen()->_HasInvestigated);
    _SearchBox->SearchClickState(!Chosen()->_HasInvestigated);
}

void InterrogationPuzzleManager::ShowItemName() { SetText(_ItemText, Chosen()->_ItemNameLocale.GetLocalized()); }

// ---- What the items look like ----

void InterrogationPuzzleManager::SetLook(const InvestigationItem& item, Table look) const {
    SetPicture(item._ItemSprite, GetSpriteFromList(_PuzzleDatabase, look, item.myID));
}

void InterrogationPuzzleManager::SetGreyInvItems(bool onlyInvestigated) {
    for (const Ref<InvestigationItem>& item : _InvestigationItems)
        if (item->_HasInvestigated || !onlyInvestigated)
            SetLook(*item, &InterrogationPuzzleDatabase::_GreySpritesData);
}

void InterrogationPuzzleManager::SetItemInsideBracketGlowState() {
    for (const Ref<InvestigationItem>& item : _InvestigationItems)
        if (!item->_HasInvestigated)
            SetLook(*item, &InterrogationPuzzleDatabase::_ColorSpritesData);
    SetLook(*Chosen(), &InterrogationPuzzleDatabase::_GlowSpritesData);
}

} // namespace InterrogationPuzzle
