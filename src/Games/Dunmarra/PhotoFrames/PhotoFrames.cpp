/*
 * The portraits' picking, gliding and dropping are left to Swaps; the code here gives it the
 * starting order, the frames and the sounds, and adds a clue card. SetUp reads the frames from
 * where content has placed the portraits, and then moves each portrait to the frame where it
 * starts. PhotoFramePuzzleManager holds no state of the game and passes its reset and skip on to
 * PortraitSwapManager.
 */
#include "PhotoFrames.h"

#include "App/Sound/OptionalSound.h"

namespace com::quarrow::dq::PhototFramePuzzle {

COMPONENT(PhotoFramePortrait)
COMPONENT(PortraitSwapManager, OpenCluePopup, OnPauseGame, OnResume, UpdateScaleInOutDuration)
COMPONENT(PhotoFramePuzzleManager, ResetGame, Skip, PlayKeySelectAudio)

void PhotoFramePortrait::Created() {
    if (Ref<Object> second = Owner()->Child(1); !Glow && second)
        Glow = second->Get<SpriteRenderer>();
    if (Glow)
        mGlowOrder = Glow->_Order;
}

void PhotoFramePortrait::ShowChosen(Choice choice) {
    SetLit(Glow, choice != Choice::None);
    // Counted from the order stored in Created, so repeated calls don't add up.
    SetOrder(Glow, mGlowOrder + (choice == Choice::None ? 0 : 5));
}

PortraitSwapManager::PortraitSwapManager()
    : Puzzle({.id = "DQ_CH3_SC1_PZ3_Photo_Frame_Puzzle", .completion = cButtonsBackFirst}) {}

bool PortraitSwapManager::SetUp() {
    std::vector<Ref<PhotoFramePortrait>> atFirst = Portraits;
    // This exchange sort isn't stable, and a library sort could change the board. Portraits A, B
    // and C with ranks 2, 2 and 1 come out as C, B, A, where a stable sort would give C, A, B.
    for (size_t place = 0; place < atFirst.size(); place++) // content relies on where portraits of equal rank come in this order
        for (size_t later = place + 1; later < atFirst.size(); later++)
            if (atFirst[later]->initialPlace < atFirst[place]->initialPlace)
                std::swap(atFirst[later], atFirst[place]);
    std::vector<Vec2> frames;
    for (const Ref<PhotoFramePortrait>& portrait : Portraits) {
        // The second argument is the frame where the portrait starts, the third its own, which is
        // its number in Portraits. So this must come before the push_back.
        mPortraits.Add(portrait, std::ranges::find(atFirst, portrait) - atFirst.begin(), frames.size());
        frames.push_back(portrait->Owner()->LocalPosition());
    }
    // Needs a loop of its own: a portrait moved earlier would give a wrong position for its frame.
    for (size_t frame = 0; frame < frames.size(); frame++)
        atFirst[frame]->Put(frames[frame]);
    return mPortraits.SetUp(this, {.picking = {.firstSound = picksound, .secondSound = picksound},
                                   .glide = m_swapTime,
                                   .glideSound = swapsound,
                                   .dropSound = dropsound});
}

void PortraitSwapManager::LayOut() {
    if (cluePopup && clueTriggerObject)
        mClue.Reset(Clue());
    mPortraits.LayOut();
}

void PortraitSwapManager::Opened() {
    // Tweens paused when the board was last open would otherwise stand still.
    OnResume();
    if (!IsOverCloseUp())
        SetScaleTimes(_MiniGameView, {.out = 1});
}

// The card may have been tapped while the last two were gliding.
void PortraitSwapManager::Solved() {
    mClue.PutAway();
    // Replaces the time that Opened may have set.
    UpdateScaleInOutDuration(0);
}

void PortraitSwapManager::OpenCluePopup() {
    if (_IsAllowedToClick && cluePopup)
        mClue.Toggle(this, Clue());
}

void PortraitSwapManager::OnPauseGame() {
    // Pauses the tweens of the portraits themselves, and not those of the clue card.
    for (const Ref<PhotoFramePortrait>& portrait : Portraits)
        TweensOf(portrait->Owner()).Pause();
}

void PortraitSwapManager::OnResume() {
    for (const Ref<PhotoFramePortrait>& portrait : Portraits)
        TweensOf(portrait->Owner()).Resume();
}

// Put together anew for each call, so it follows changes to the fields.
ClueCard::Parts PortraitSwapManager::Clue() const { return {clueTriggerObject, cluePopup, start, target, _PopupTapSound}; }

void PhotoFramePuzzleManager::PlayKeySelectAudio() { PlayOnceIfSet(m_AudioSource, m_Clip_SwapSound); }

} // namespace com::quarrow::dq::PhototFramePuzzle
