#pragma once
// A wall of portraits in the wrong order. The player taps two, and they slide into each other's frames; a card opens into a clue.
// Solved when each hangs in its own frame.
// "DQ_CH3_SC1_PZ3_Photo_Frame_Puzzle"
#include "Games/Mechanics/ClueCard.h"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::dq::PhototFramePuzzle {

class PhotoFramePortrait : public SwapPiece {
public:
    Ref<SpriteRenderer> FIELD(Glow); // unless given, that of its second child
    int FIELD(initialPlace);         // the portrait with the lowest number starts in the first frame, the next in the second

    void ShowChosen(Choice choice) override;

private:
    void Created() override;

    int mGlowOrder = 0;
};

class PortraitSwapManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(_MiniGameView);
    std::vector<Ref<PhotoFramePortrait>> REQUIRED(Portraits); // each placed in its own frame
    float FIELD(m_swapTime, 1);                               // seconds
    Ref<SoundClip> FIELD(swapsound);
    Ref<SoundClip> FIELD(picksound);
    Ref<SoundClip> FIELD(dropsound);
    Ref<Object> FIELD(start); // where the clue is small, and where it is read
    Ref<Object> FIELD(target);
    Ref<Object> FIELD(cluePopup);
    Ref<Object> FIELD(clueTriggerObject);
    bool FIELD(_IsAllowedToClick, true); // whether the card opens
    Ref<SoundClip> FIELD(_PopupTapSound);

    PortraitSwapManager();

    void OpenCluePopup();
    void OnPauseGame(); // a swap stands still until OnResume, or the next opening
    void OnResume();
    void UpdateScaleInOutDuration(float seconds) { SetScaleTimes(_MiniGameView, {.in = seconds, .out = seconds}); }

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override;
    void ShowSolved() override { mPortraits.PutHome(); }
    void Solved() override;
    void Closed() override { mClue.PutAway(); }

    ClueCard::Parts Clue() const;

    Swaps mPortraits;
    ClueCard mClue;
};

// Lets buttons in the content reset the puzzle, skip it, and play a sound. The puzzle itself doesn't need one.
class PhotoFramePuzzleManager : public Component {
public:
    Ref<SoundSource> FIELD(m_AudioSource);
    Ref<SoundClip> FIELD(m_Clip_SwapSound);
    Ref<PortraitSwapManager> REQUIRED(m_SwapManager);

    void ResetGame() { m_SwapManager->ResetGame(); }
    void Skip() { m_SwapManager->Skip(); }
    void PlayKeySelectAudio();
};

} // namespace com::quarrow::dq::PhototFramePuzzle
