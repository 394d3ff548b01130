#pragma once
// Three screens, and on the first a view made of four layers of light. The player presses the button of a screen to pick up its
// front layer, and then that of another to move it there. A layer never covers a nearer one: the screen flashes red. Solved when
// the whole view is on the third screen.
// "Agartala-Digitalsequencepuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Stacks.h"

namespace com::quarrow::bx::AgartalaDigitalSequencePuzzle {

// One layer.
class BlockScript : public Component {
public:
    std::vector<Ref<Object>> FIELD(_Bars);
    Ref<Object> FIELD(mGlow); // shown while it is picked up

    void ShowBlockCompletely() { Owner()->SetActive(true); }
    void HideBlockCompletely() { Owner()->SetActive(false); }
    void ShowGlow() { SetShown(mGlow, true); }
    void HideGlow() { SetShown(mGlow, false); }
    void ShowAllBars();
    Routine BarsDisappearing();
    Routine BarsAppearing();
};

class AgartalaDigitalSequencePuzzleManager;

class ButtonScript : public Piece<AgartalaDigitalSequencePuzzleManager>, public PointerClickHandler {
public:
    int FIELD(mButtonID); // that of its screen, from 0
    Ref<Object> FIELD(mUpButton);
    Ref<Object> FIELD(mDownButton);

    void ShowButtonUp() { ShowButton(false); }
    void ShowButtonDown() { ShowButton(true); }
    void ShowButtonDownAndUp() { Schedule(ButtonDownAndUp()); }

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowButton(bool down);
    Routine ButtonDownAndUp();
};

class AgartalaDigitalSequencePuzzleManager : public Puzzle {
public:
    std::vector<Ref<ButtonScript>> REQUIRED(mButtonScripts); // by screen
    std::vector<Ref<Object>> FIELD(mRedScreen);
    std::vector<Ref<Object>> REQUIRED(mScreens);           // the parents of the blocks that stand there
    std::vector<Ref<BlockScript>> REQUIRED(mBlockScripts); // the farthest first
    std::vector<float> FIELD(mBlocksXLocal);               // by block
    std::vector<float> FIELD(mBlocksYLocal);               // by level, the lowest first
    Ref<Object> FIELD(mCloseActive);                       // the lock's signs for "closed" and "open", each lit and dark
    Ref<Object> FIELD(mCloseInactive);
    Ref<Object> FIELD(mOpenActive);
    Ref<Object> FIELD(mOpenInactive);
    Ref<SoundClip> FIELD(buttontapsound);
    Ref<SoundClip> FIELD(rightmovesound);
    Ref<SoundClip> FIELD(wrongmovesound);

    AgartalaDigitalSequencePuzzleManager() : Puzzle({.id = "Agartala-Digitalsequencepuzzle"}) {}

    void OnButtonPressed(int screen);
    void PlayButtonTapSound() { PlaySound(buttontapsound); }
    void PlayRightMoveSound() { PlaySound(rightmovesound); }
    void PlayWrongMoveSound() { PlaySound(wrongmovesound); }

private:
    static constexpr int cNone = -1;

    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { StackOn(0); }
    void ShowSolved() override { StackOn(2); }
    void Solved() override { ShowLock(true); }

    void PickUp(int screen);
    Routine TransferBlock(int from, int to);
    Routine ShowErrorMessage(int screen);
    void ShowError(int screen, bool shown);
    void PutOn(int screen, int block);
    void StackOn(int screen);
    void ShowLock(bool open);

    Stacks<int> mStacks;
    int mTakenFrom = cNone; // the screen whose top block is picked up
};

} // namespace com::quarrow::bx::AgartalaDigitalSequencePuzzle
