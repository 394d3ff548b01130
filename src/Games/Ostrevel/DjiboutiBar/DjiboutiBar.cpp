/*
 * Runs the bar from order to order: the present customer is mCurrentSlipIndex, which also counts
 * those served. A lid dropped on the shaker starts MixAndServe, which compares the mixture with
 * the order and goes on to either a complaint or StartCharacterDialogs, where the index moves on
 * and the next customer comes. Busy locks span these routines, and a reset clears the counter
 * around whoever is then present. Spoken lines are blocks of the flowchart, and mCurrentBlock
 * holds the one under way.
 */
#include "DjiboutiBar.h"

#include "App/Screens/AspectRatio.h"
#include "Chapter/Story/Dialogue/DialogSystem.h"
#include "Flow/Block.h"

namespace com::quarrow::ozc::djiboutibarminigamepuzzle {

COMPONENT(DjiboutiBarMiniGameManager, OnOrderPageClicked, OnOrderPageCloseTriggerClicked, StartDialogsCoroutine,
          StopExcecutingDialogBlock)

static constexpr float cWideScreen = 2.1f;

DjiboutiBarMiniGameManager::DjiboutiBarMiniGameManager()
    : Puzzle({.id = "Djibouti-BarMiniGamePuzzle",
              .completion = {Announce::HudOff, Announce::Completed},
              .hides = Buttons::Close,
              .resetsToStart = false}) {}

bool DjiboutiBarMiniGameManager::SetUp() {
    // Without orders CheckForPuzzleComplete would hold from the start, as 0 >= 0.
    if (outputMixedString.empty())
        return WrongData("needs orders in outputMixedString");
    if (ScreenAspectRatio() >= cWideScreen)
        FitWideScreen();
    _BarLady->SetUp();
    // Stays off until Mixer::ShowShaking needs it.
    _Mixer->mixerAnimator->SetEnabled(false);
    mOrderPage.StageChanged.Listen(this, &DjiboutiBarMiniGameManager::ShowOrderPageStage);
    return true;
}

void DjiboutiBarMiniGameManager::FitWideScreen() {
    _BarLady->Owner()->SetLocalPosition(mCharacterPositionOnResolutionChange);
    _BarLady->Owner()->SetScale(mCharacterScaleOnResolutionChange);
    if (_BarLady->_PosToMove)
        _BarLady->_PosToMove->SetLocalPosition(mCharacterPosition_2_OnResolutionChange);
    if (!drinksIconBubbleHolder)
        return;
    drinksIconBubbleHolder->SetLocalPosition(mDrinksIconBubblePositionOnResolutionChange);
    drinksIconBubbleHolder->SetScale(mDrinksIconBubbleScaleOnResolutionChange);
}

void DjiboutiBarMiniGameManager::LayOut() {
    mCurrentSlipIndex = mGreetedAgain = 0;
    StopExcecutingDialogBlock();
    _Mixer->Empty();
    _BarLady->SetOrderBubbleState(0, false);
}

// Whatever was under way, the present customer waits at an empty shaker.
void DjiboutiBarMiniGameManager::ClearCounter() {
    mOrderPage.PutAway();
    StopExcecutingDialogBlock();
    _Mixer->ResetMixer();
    for (const Ref<BarItems>& item : Owner()->GetAllBelow<BarItems>())
        item->ResetPouringAnimatingEntities();
    if (!CheckForPuzzleComplete())
        _BarLady->ShowWaiting(mCurrentSlipIndex);
}

// A repeated greeting comes once for a customer: with index 2 and mGreetedAgain 0 it is scheduled,
// and once it has begun the two are equal, so a further reset leaves it out.
void DjiboutiBarMiniGameManager::ResetGame() {
    if (!BeginReset())
        return;
    ClearCounter();
    if (CheckForPuzzleComplete()) // it has cut the last customer's thanks short
        Completed();
    else if (mGreetedAgain != mCurrentSlipIndex)
        Schedule(GreetAgain());
}

void DjiboutiBarMiniGameManager::Solved() {
    mOrderPage.PutAway();
    HideBackButtonOfView();
    SetDrawn(_Mixer->_MixerTop->GetBelow<SpriteRenderer>(), false);
}

// ---- The order page ----

void DjiboutiBarMiniGameManager::OnOrderPageClicked() {
    // The page cannot be opened while the shaker works; the other way round, TakesMoves refuses
    // drags while the page is out.
    if (!mOrderPage.IsOut() && !_Mixer->IsWorking())
        ToggleOrderPage();
}

void DjiboutiBarMiniGameManager::OnOrderPageCloseTriggerClicked() {
    if (mOrderPage.IsOut())
        ToggleOrderPage();
}

void DjiboutiBarMiniGameManager::ToggleOrderPage() {
    mOrderPage.Toggle(this, {.card = _OrderPage,
                             .popup = _OrderPageToTransform,
                             .target = _OrderPageTargetTransform,
                             .layer = _OrderPopupBlackOverlayImage,
                             .hidesWhileGrowing = Buttons::None,
                             .cardStays = true});
}

void DjiboutiBarMiniGameManager::ShowOrderPageStage(ClueCard::Stage stage) {
    if (!_OrderPageCloseTrigger)
        return;
    bool isOpen = stage == ClueCard::Stage::Open;
    _OrderPageCloseTrigger->SetSize(isOpen ? mOrderPageCloseTriggerSize2 : mOrderPageCloseTriggerSize1);
    _OrderPageCloseTrigger->SetOffset(isOpen ? mOrderPageCloseTriggerOffset : Vec2());
    // The trigger stays up while the page shrinks, already at its small size.
    SetShown(_OrderPageCloseTrigger, isOpen || stage == ClueCard::Stage::Shrinking);
}

// ---- A customer's turn ----

bool DjiboutiBarMiniGameManager::CheckIfDrinkMixedIsRight(const std::string& input) const {
    // The first test also guards the index, which is past the end after the last order.
    return !CheckForPuzzleComplete() && input == outputMixedString[mCurrentSlipIndex];
}

Routine DjiboutiBarMiniGameManager::MixAndServe() {
    Lock busy = Busy(), dead = DeadButtons();
    // Judged now, because ResetMixer below clears the counts.
    bool isRight = CheckIfDrinkMixedIsRight(_Mixer->GetMixerDetails());
    co_await _Mixer->ShakeAndPour(isRight ? _BarLady->GetServedDrinkColor(mCurrentSlipIndex) : _Mixer->FillColor());
    // Brings back the shaker, which ShakeAndPour has hidden, and takes away the poured drink
    // before SelectGlass shows the result.
    _Mixer->ResetMixer();
    _BarLady->SelectGlass(isRight ? mCurrentSlipIndex : -1);
    if (isRight) {
        _BarLady->EnableDisableOrderBubble(mCurrentSlipIndex, 0);
        // The lock on the buttons moves along, to be dropped once the thanks are over.
        co_await StartCharacterDialogs(std::move(dead));
    } else {
        co_await ShowDialogFeedbackMessage(Line::Complaint, mCurrentSlipIndex);
    }
}

// The served customer thanks and leaves, and the next one comes.
Routine DjiboutiBarMiniGameManager::StartCharacterDialogs(Lock deadButtons) {
    Lock busy = Busy();
    co_await Seconds(1);
    if (CheckForPuzzleComplete())
        co_return;
    // Counted before the thanks, so a reset during them finds this customer served.
    int served = mCurrentSlipIndex++;
    // After the first drink the story gets number 0, Greeting; for later customers it gets Thanks.
    co_await ShowDialogFeedbackMessage(served == 0 ? Line::Greeting : Line::Thanks, served);
    deadButtons = {};
    // After the last customer the game completes before the fade, which then runs on with nobody
    // following.
    if (CheckForPuzzleComplete())
        Completed();
    co_await _BarLady->FadeOutCharacter(served, 1);
    if (CheckForPuzzleComplete())
        co_return;
    co_await Seconds(1);
    co_await _BarLady->FadeInCharacter(mCurrentSlipIndex, 1);
    if (auto next = CharacterNames(mCurrentSlipIndex); next == CharacterNames::Ava || next == CharacterNames::Lucas)
        co_await ShowDialogFeedbackMessage(Line::Greeting, mCurrentSlipIndex);
}

Routine DjiboutiBarMiniGameManager::GreetAgain() {
    Lock busy = Busy(), noInput = SceneInputOff();
    co_await Seconds(1);
    noInput = {};
    // Marked after the wait, so a greeting cut off before this point is still due at the next
    // reset.
    mGreetedAgain = mCurrentSlipIndex;
    co_await ShowDialogFeedbackMessage(Line::Greeting, mCurrentSlipIndex);
}

// If the story has no block for this customer, the game continues without the line.
Routine DjiboutiBarMiniGameManager::ShowDialogFeedbackMessage(Line line, int customer) {
    if (!flowchart)
        co_return;
    if (auto dialogs = Storyflow::Extension::DialogSystem::Instance())
        dialogs->mSkip = false;
    flowchart->Set("minigame_Feedback_index", static_cast<int>(line));
    // Customer 1 with the default ending gives Ava_Minigame_Feedback.
    mCurrentBlock = flowchart->FindBlock(std::string(EnumName(CharacterNames(customer))) + mBlockEndText);
    // StopExcecutingDialogBlock empties mCurrentBlock, which ends this wait as well.
    if (mCurrentBlock && mCurrentBlock->Execute())
        co_await Until([this] { return !mCurrentBlock || !mCurrentBlock->IsExecuting(); });
}

void DjiboutiBarMiniGameManager::StopExcecutingDialogBlock() {
    if (Ref<Flow::Block> block = std::exchange(mCurrentBlock, nullptr))
        block->Stop();
}

} // namespace com::quarrow::ozc::djiboutibarminigamepuzzle
