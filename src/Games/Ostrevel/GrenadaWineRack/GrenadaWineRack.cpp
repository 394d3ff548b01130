/*
 * Connects a rack of swapping bottles with a clue note. mBottles handles the choosing and
 * exchanging and calls CheckForWin() as its judge, while mClue opens and closes the note. The
 * manager's events switch the bottles' colliders and send them to their final places on a skip. An
 * open note blocks picking.
 */
#include "GrenadaWineRack.h"

#include "App/Localization/LocalizationTable.h"

namespace com::quarrow::ozc::grenadawinebottlepuzzle {

COMPONENT(Grenada_Bottle)
COMPONENT(Grenada_PuzzleManager, OpenCluePopup)

void Grenada_Bottle::Created() {
    Game()->OnPuzzleReset.Listen(this, [this] { SetTouchable(myCollider, true); });
    Game()->OnPuzzleComplete.Listen(this, [this] { SetTouchable(myCollider, false); });
    Game()->OnPuzzleSkip.Listen(this, [this] {
        // Without a finalPos, a skip leaves the bottle where it stands.
        if (finalPos)
            Put(finalPos->LocalPosition());
    });
}

void Grenada_Bottle::ShowChosen(Choice choice) {
    SwapPiece::ShowChosen(choice);
    Owner()->SetScale(choice == Choice::None ? Vec2(1, 1) : mScaleUp);
}

bool Grenada_Bottle::CanBePicked() const { return !_IsFixed && !Game()->isClueOpened(); }

Routine Grenada_Bottle::GlideTo(Vec2 point, float seconds) {
    // One above the 12 that CheckForWin() gives to all bottles, so a gliding bottle passes in
    // front of the resting ones. This is no coroutine itself, so the order changes at the call,
    // before the glide is awaited.
    mySpriteRenderer->_Order = 13;
    return SwapPiece::GlideTo(point, seconds);
}

bool Grenada_PuzzleManager::SetUp() {
    for (const Ref<Grenada_Bottle>& bottle : _Grenada_Bottles)
        mBottles.Add(bottle, bottle->initCellID, bottle->finalCellID);
    return mBottles.SetUp(
        this,
        {.picking = {.on = PairPicker::On::Down, .firstSound = _TapSound, .secondSound = _TapSound, .againSound = _TapSound},
         .glideSound = _SwapSound,
         .judge = [this] { CheckForWin(); }});
}

void Grenada_PuzzleManager::LayOut() {
    mClue.Reset(Clue());
    if (clueTriggerObject && start)
        clueTriggerObject->SetLocalPosition(start->LocalPosition());
    mBottles.LayOut();
    OnPuzzleReset.Raise();
}

// Russian takes more lines, which the note has room for only when they are set closely.
void Grenada_PuzzleManager::ShowTexts() {
    Ref<LocalizationTable> table = LocalizationTable::Instance();
    if (!leftTMP || !rightTMP || !table)
        return;
    // Both columns get the same value for lines and paragraphs: 0 in Russian, otherwise
    // mDefaultSpacing.
    for (const Ref<Label>& column : {leftTMP, rightTMP})
        column->_LineSpacing = column->_ParagraphSpacing = table->ActivelanguageCode == "ru" ? 0 : mDefaultSpacing;
}

void Grenada_PuzzleManager::ShowSolved() {
    mClue.PutAway();
    mBottles.Unchoose();
    OnPuzzleSkip.Raise();
}

void Grenada_PuzzleManager::CheckForWin() {
    // Done whether or not the rack is right, or the bottles just moved would stay in front during
    // the next swap.
    for (const Ref<Grenada_Bottle>& bottle : _Grenada_Bottles)
        bottle->mySpriteRenderer->_Order = 12;
    if (mBottles.AllRight())
        Completed();
}

void Grenada_PuzzleManager::OpenCluePopup() {
    if (TakesInput())
        mClue.Toggle(this, Clue());
}

// Built afresh for each call, so that Reset() and Toggle() work with the same objects and
// settings.
ClueCard::Parts Grenada_PuzzleManager::Clue() const {
    return {.card = clueTriggerObject,
            .popup = cluePopup,
            .start = start,
            .target = target,
            .sound = _PopupTapSound,
            .hidesWhileOpen = Buttons::None,
            .hidesWhileGrowing = Buttons::None};
}

} // namespace com::quarrow::ozc::grenadawinebottlepuzzle
