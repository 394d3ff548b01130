/*
 * Runs a puzzle in which blocks are moved between three screens by pressing two buttons in turn. A
 * click goes through OnButtonPressed, which either picks up the top block of a screen or ends in
 * TransferBlock or ShowErrorMessage. mStacks records which block is where, and PutOn keeps the
 * scene objects in step with it. The routines hold a Busy lock while they play, and clicks count
 * only while the game takes input.
 */
#include "AgartalaScreens.h"

namespace com::quarrow::bx::AgartalaDigitalSequencePuzzle {

COMPONENT(BlockScript)
COMPONENT(ButtonScript)
COMPONENT(AgartalaDigitalSequencePuzzleManager, PlayButtonTapSound, PlayRightMoveSound, PlayWrongMoveSound)

static constexpr size_t cScreens = 3, cBlocks = 4;

// ---- A block and a button ----

void BlockScript::ShowAllBars() { ShowAll(_Bars, true); }

Routine BlockScript::BarsDisappearing() {
    // The bars go in the reverse of the order in which they appear, one every 0.02 seconds, so ten
    // bars take about 0.2 seconds.
    for (const Ref<Object>& bar : _Bars | std::views::reverse) {
        co_await Seconds(0.02f);
        SetShown(bar, false);
    }
}

Routine BlockScript::BarsAppearing() {
    for (const Ref<Object>& bar : _Bars) {
        co_await Seconds(0.02f);
        SetShown(bar, true);
    }
}

void ButtonScript::OnPointerClick(PointerEvent&) {
    if (Game()->TakesInput())
        Game()->OnButtonPressed(mButtonID);
}

void ButtonScript::ShowButton(bool down) { ShowOnly({mUpButton, mDownButton}, down ? mDownButton : mUpButton); }

Routine ButtonScript::ButtonDownAndUp() {
    Puzzle::Lock busy = Game()->Busy();
    ShowButtonDown();
    co_await Seconds(0.15f);
    ShowButtonUp();
}

// ---- The board ----

bool AgartalaDigitalSequencePuzzleManager::SetUp() {
    if (std::min(mButtonScripts.size(), mScreens.size()) < cScreens ||
        std::min({mBlockScripts.size(), mBlocksXLocal.size(), mBlocksYLocal.size()}) < cBlocks)
        return WrongData("it needs {} screens, and places for {} blocks", cScreens, cBlocks);
    mButtonScripts.resize(cScreens);
    mBlockScripts.resize(cBlocks);
    // The ID serves as index into the buttons, the screens and the stacks, so it must equal the
    // button's place in the list: the third needs 2.
    for (int screen = 0; const Ref<ButtonScript>& button : mButtonScripts)
        if (button->mButtonID != screen++)
            return WrongData("{} needs the mButtonID {}", button->Owner()->Name(), screen - 1);
    // A greater number is a nearer layer. So block 3 may go on block 1, but not 1 on 3.
    mStacks = {cScreens, std::greater<>()};
    return true;
}

// Resets only the record and the lock. The block objects are moved by StackOn.
void AgartalaDigitalSequencePuzzleManager::LayOut() {
    mTakenFrom = cNone;
    mStacks.Clear();
    for (int block = 0; block < std::ssize(mBlockScripts); block++)
        mStacks.Put(block, 0);
    ShowLock(false);
}

void AgartalaDigitalSequencePuzzleManager::StackOn(int screen) {
    // The stacks must be empty first, because PutOn takes the level from their size: block 0 gets
    // level 0, and block 3 gets level 3.
    mStacks.Clear();
    for (int block = 0; const Ref<BlockScript>& script : mBlockScripts) {
        PutOn(screen, block++);
        script->HideGlow();
        script->ShowAllBars();
        script->ShowBlockCompletely();
    }
    for (const Ref<ButtonScript>& button : mButtonScripts)
        button->ShowButtonUp();
    ShowAll(mRedScreen, false);
}

void AgartalaDigitalSequencePuzzleManager::PutOn(int screen, int block) {
    // The size is read before the block is added. With two blocks on the screen, the new one gets
    // level 2, the third height.
    Vec2 place{mBlocksXLocal[block], mBlocksYLocal[mStacks.On(screen).size()]};
    mStacks.Put(block, screen);
    mBlockScripts[block]->Owner()->SetParent(mScreens[screen]);
    mBlockScripts[block]->Owner()->SetLocalPosition(place);
}

void AgartalaDigitalSequencePuzzleManager::ShowLock(bool open) {
    ShowAll({mCloseActive, mOpenInactive}, !open);
    ShowAll({mCloseInactive, mOpenActive}, open);
}

// ---- A move ----

void AgartalaDigitalSequencePuzzleManager::OnButtonPressed(int screen) {
    if (mTakenFrom == cNone)
        return PickUp(screen);
    // The pick-up ends here whatever the second press leads to. The source can't be empty, since
    // PickUp remembers only a screen that has a block.
    int source = std::exchange(mTakenFrom, cNone), block = mStacks.On(source).back();
    if (screen != source)
        mButtonScripts.at(screen)->ShowButtonDownAndUp();
    if (screen != source && mStacks.Takes(screen, block)) {
        Schedule(TransferBlock(source, screen));
        return;
    }
    mBlockScripts[block]->HideGlow();
    mButtonScripts[source]->ShowButtonUp();
    if (screen != source)
        Schedule(ShowErrorMessage(screen));
}

void AgartalaDigitalSequencePuzzleManager::PickUp(int screen) {
    PlayButtonTapSound();
    // mTakenFrom stays cNone here, so the next press is a first press again.
    if (mStacks.On(screen).empty())
        return mButtonScripts[screen]->ShowButtonDownAndUp();
    mTakenFrom = screen;
    mButtonScripts[screen]->ShowButtonDown();
    mBlockScripts[mStacks.On(screen).back()]->ShowGlow();
}

Routine AgartalaDigitalSequencePuzzleManager::TransferBlock(int from, int to) {
    Lock busy = Busy();
    int block = mStacks.On(from).back();
    Ref<BlockScript> script = mBlockScripts[block];
    PlayRightMoveSound();
    co_await script->BarsDisappearing();
    script->HideGlow();
    mButtonScripts[from]->ShowButtonUp();
    // The block changes screens while its bars are hidden, so the jump isn't seen.
    PutOn(to, block);
    script->ShowGlow();
    co_await script->BarsAppearing();
    script->HideGlow();
    // The count is enough, because the stacking rule leaves only one possible order for four
    // blocks.
    if (mStacks.On(2).size() == cBlocks)
        Completed();
}

Routine AgartalaDigitalSequencePuzzleManager::ShowErrorMessage(int screen) {
    Lock busy = Busy();
    PlayWrongMoveSound();
    ShowError(screen, true);
    co_await Seconds(0.5f);
    ShowError(screen, false);
}

void AgartalaDigitalSequencePuzzleManager::ShowError(int screen, bool shown) {
    ShowOnly(mRedScreen, shown ? screen : cNone);
    // The blocks of the refusing screen are hidden while it is red. The second call must name the
    // same screen to bring them back.
    for (int block : mStacks.On(screen))
        if (shown)
            mBlockScripts[block]->HideBlockCompletely();
        else
            mBlockScripts[block]->ShowBlockCompletely();
}

} // namespace com::quarrow::bx::AgartalaDigitalSequencePuzzle
