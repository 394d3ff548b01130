/*
 * Checks the content and runs the row of evidence. SetUp validates the lists and subscribes to the
 * scroller, and LayOut brings the parts back to their start. After that, each snap of the row
 * decides through SelectedIndex which item is chosen, and from it follow the name, the pictures
 * and whether the search box reacts. The level that the dialogue has reached picks the expected
 * answer.
 */
#include "Interrogation.h"

#include "App/PlayerData/UserGameData.h"
#include "Chapter/Props/Props.h"

namespace InterrogationPuzzle {

DATA_ASSET(InterrogationPuzzleDatabase)
COMPONENT(InterrogationPuzzleManager)

InterrogationPuzzleManager::InterrogationPuzzleManager() : Puzzle({.completion = cButtonsBackFirst, .hides = Buttons::Both}) {}

bool InterrogationPuzzleManager::SetUp() {
    size_t items = _Scroller->ScrollItemList.size(), levels = _DialogueManager->levelDialogue.size();
    // Chosen uses an index of the row on _InvestigationItems without a check, so that list may be
    // longer than the row but not shorter.
    if (_InvestigationItems.size() < items || !AreIndexes({_Scroller->InitialIndex}, items))
        return WrongData("each of ScrollItemList needs one of _InvestigationItems, and InitialIndex has to be one of them");
    if (levels == 0 || _OutputSequence.size() < levels)
        return WrongData("_OutputSequence needs an item for each level of levelDialogue");
    // Surplus entries go before the check for duplicates. With five levels, a sixth entry that
    // repeats an index does no harm.
    _OutputSequence.resize(levels);
    if (!AreDifferentIndexes(_OutputSequence, items))
        return WrongData("each level needs another item of ScrollItemList in _OutputSequence");
    charactersData->Initialize();
    _Scroller->OnReSnaping.Listen(this, &InterrogationPuzzleManager::OnResnappingScroll);
    _ScrollerBG->OnBeginDragging.Listen(this, [this] { SetText(_ItemText, ""); });
    return _DialogueManager->SetUp();
}

void InterrogationPuzzleManager::LayOut() {
    for (const Ref<InvestigationItem>& item : _InvestigationItems)
        item->_HasInvestigated = false;
    _Scroller->Initialize();
    _ScrollerBG->LayOut();
    _SearchBox->Initialize();
    // The flags were cleared above, yet the whole row starts grey. The first snap colours it.
    ShowItems(false);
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

// Both sides are indexes in the row. With an _OutputSequence of {3, 0, 4}, level 2 wants the item
// at index 4.
bool InterrogationPuzzleManager::IsRightItem() const {
    return _Scroller->SelectedIndex() == _OutputSequence[_DialogueManager->Level()];
}

// An item that has been a right answer can still come to the middle, but can't be searched again.
void InterrogationPuzzleManager::OnResnappingScroll() {
    ShowItemName();
    ShowItems(true);
    SetTouchable(_SearchBox->_Collider, !Chosen()->_HasInvestigated);
    _SearchBox->SearchClickState(!Chosen()->_HasInvestigated);
}

void InterrogationPuzzleManager::ShowItemName() { SetText(_ItemText, Chosen()->_ItemNameLocale.GetLocalized()); }

void InterrogationPuzzleManager::ShowItems(bool choosable) {
    using Data = InterrogationPuzzleDatabase;
    for (const Ref<InvestigationItem>& item : _InvestigationItems) {
        // The order of the tests matters: an item already searched stays grey even in the middle,
        // where it would otherwise glow.
        auto look = !choosable || item->_HasInvestigated ? &Data::_GreySpritesData
                    : item == Chosen()                   ? &Data::_GlowSpritesData
                                                         : &Data::_ColorSpritesData;
        SetPicture(item->_ItemSprite, GetSpriteFromList(_PuzzleDatabase, look, item->myID));
    }
}

} // namespace InterrogationPuzzle
