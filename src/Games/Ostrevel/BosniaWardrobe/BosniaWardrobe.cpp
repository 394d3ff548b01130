/*
 * Runs a search for listed things, with a penalty for careless taps. A tapped thing goes through
 * PutObjectInBox, which marks it, checks for the win, strikes out its name and sends it flying; a
 * skip takes the same path for all things. Other taps add to a count of misses, which a find or a
 * finished penalty sets back to zero. Flights and penalties hold the puzzle's Busy lock until they
 * end.
 */
#include "BosniaWardrobe.h"

#include "Chapter/HUD/Inventory/Inventory.h"
#include "Games/Mechanics/Countdown.h"
#include "Games/Mechanics/Searching.h"

namespace com::quarrow::ozc::bosniapuzzle {

COMPONENT(BosniaTextObject)
COMPONENT(BosniaObjectInfo)
COMPONENT(BosniaNonInteractableObject)
COMPONENT(BosniaWardrobePuzzleHandler, SkipWardrobePuzzle)

static constexpr int cMissesAllowed = 3, cShortPenalties = 3, cShortSeconds = 5, cLongSeconds = 10, cFrontOrder = 30;
static constexpr float cFlightSeconds = 1.5f, cStrikeWidth = 4, cDarkness = 0.7f;

// ---- A name ----

void BosniaTextObject::DrawStrikeOnText() {
    Puzzle::PlaySound(Game()->_StrikeSound);
    // The mask slides 4 units to the right. After that the line ignores masks, so it stays visible
    // wherever this one is.
    Play(BoardMoveTo(strikeMask, strikeMask->BoardPosition() + Vec2(cStrikeWidth, 0), 1,
                     {.complete = [this] { strikeSpriteRenderer->_MaskInteraction = MaskInteraction::None; }}));
}

void BosniaTextObject::SkipStrike() {
    // A strike may still be running when a skip comes, and its tween would go on moving the mask.
    // Counting from mMaskStart gives the same end however far it had got.
    TweensOf(strikeMask).Kill();
    strikeMask->SetLocalPosition(mMaskStart + Vec2(cStrikeWidth, 0));
}

void BosniaTextObject::ResetStrike() {
    strikeSpriteRenderer->_MaskInteraction = MaskInteraction::Outside;
    strikeMask->SetLocalPosition(mMaskStart);
}

// ---- A thing that is looked for ----

void BosniaObjectInfo::Created() { mTargetScale = Owner()->Scale() / 2; }

void BosniaObjectInfo::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput() && !_IsCollected)
        PutObjectInBox(true);
}

void BosniaObjectInfo::PutObjectInBox(bool playSound) {
    // Set before the win is checked, which counts this flag. It also makes a second tap on the
    // thing do nothing.
    _IsCollected = true;
    if (collectionSp)
        myRenderer->_Sprite = collectionSp;
    if (towelSprite)
        towelSprite->SetLocalPosition({towelSprite->LocalPosition().x, finalTowelYPos});
    Game()->nonInteractableObject->ForgetMisses();
    myRenderer->_Order = cFrontOrder;
    if (playSound)
        Puzzle::PlaySound(Game()->_TapSound);
    Game()->CheckForWinningCondition();
    if (textObject && playSound)
        textObject->DrawStrikeOnText();
    else if (textObject)
        textObject->SkipStrike();
    Schedule(Fly(playSound));
}

Routine BosniaObjectInfo::Fly(bool playSound) {
    Puzzle::Lock busy = Game()->Busy();
    // Runs beside the move, and only the move is waited for. The target is half the scale at
    // creation, so a later flight does not halve it again.
    Play(ScaleTo(Owner(), mTargetScale, cFlightSeconds));
    co_await Play(BoardMoveTo(Owner(), yellowBeg->BoardPosition(), cFlightSeconds));
    if (playSound) // at a skip, all of them land at once
        Puzzle::PlaySound(objectSettleSound);
    myRenderer->SetEnabled(false);
}

void BosniaObjectInfo::SetInitialState() {
    if (!std::exchange(_IsCollected, false))
        return;
    if (textObject)
        textObject->ResetStrike();
    if (Game()->IsOpening())
        return;
    Owner()->SetScale(1);
    myRenderer->_Order = 0;
    if (collectionSp && initialSp)
        myRenderer->_Sprite = initialSp;
}

// ---- Misses ----

void BosniaNonInteractableObject::OnPointerDown(PointerEvent& event) {
    if (!Game()->TakesInput())
        return;
    // After a quick second miss, two routines would otherwise drive the same wrongSpot.
    mMark.Stop();
    if (wrongSpot)
        wrongSpot->Owner()->SetBoardPosition(event.board);
    mMark = Schedule(ShowMark(Game(), wrongSpot, {.in = 0.25f, .stays = 0.5f}));
    if (++mMissesInARow >= cMissesAllowed)
        Schedule(ShowBlackFadePanel());
}

Routine BosniaNonInteractableObject::ShowBlackFadePanel() {
    Puzzle::Lock busy = Game()->Busy();
    SetAlpha(blackFade, 0);
    Play(FadeTo(blackFade, cDarkness, fadeDuration));
    std::vector<std::string> words;
    // The counter goes up only afterwards, so it is 0, 1 and 2 for the short penalties. A short
    // one lists 5, 4, 3, 2 and 1.
    for (int left = mTimerCounter < cShortPenalties ? cShortSeconds : cLongSeconds; left > 0; left--)
        words.push_back(_TimerLocaleString.Format(left));
    mTimerCounter++;
    co_await ShowCountdown(text, {.before = fadeDuration,
                                  .with = {blackFade ? blackFade->Owner() : nullptr},
                                  .words = words,
                                  .sound = Game()->_TimerRunning});
    ForgetMisses();
}

void BosniaNonInteractableObject::ResetTimer() {
    ForgetMisses();
    mTimerCounter = 0;
    SetShown(blackFade, false);
}

// ---- The board ----

BosniaWardrobePuzzleHandler::BosniaWardrobePuzzleHandler()
    : Puzzle({.id = "Bosnia-WardrobePuzzle", .completion = cButtonsBackFirst, .hides = Buttons::Reset}) {}

bool BosniaWardrobePuzzleHandler::SetUp() {
    mObjects = Owner()->GetAllBelow<BosniaObjectInfo>(true);
    // A total of 0 would count as won at the first check. It may be less than the number of
    // things: with 8 of 10, any eight win.
    if (m_totalObjects < 1 || m_totalObjects > std::ssize(mObjects))
        return WrongData("m_totalObjects is {}, and there are {} things", m_totalObjects, mObjects.size());
    return true;
}

void BosniaWardrobePuzzleHandler::LayOut() {
    nonInteractableObject->ResetTimer();
    for (const Ref<BosniaObjectInfo>& object : mObjects)
        object->SetInitialState();
}

void BosniaWardrobePuzzleHandler::CheckForWinningCondition() {
    if (std::ranges::count_if(mObjects, &BosniaObjectInfo::_IsCollected) >= m_totalObjects)
        Completed();
}

void BosniaWardrobePuzzleHandler::SkipWardrobePuzzle() {
    for (const Ref<BosniaObjectInfo>& object : mObjects)
        object->PutObjectInBox(false);
}

void BosniaWardrobePuzzleHandler::Solved() {
    if (Inventory::Instance())
        Inventory::Instance()->SetRewardItemTransform(bagTransform);
}

} // namespace com::quarrow::ozc::bosniapuzzle
