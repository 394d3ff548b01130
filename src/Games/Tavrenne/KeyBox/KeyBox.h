#pragma once
// A box full of keys. One wanted key after another appears beside it, and the player taps that key in the box. The third miss
// for the same key brings a countdown, after which the keys that are left are asked in another order. When none is left, a
// picture comes up and a block of the story runs, which completes the puzzle. The board gives the id.
#include "App/Localization/LocaleString.h"
#include "Flow/Block.h"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh2::keyinventorypuzzle {

class KeyInventoryPuzzleManager;

class Key : public Piece<KeyInventoryPuzzleManager>, public PointerDownHandler {
public:
    Ref<Object> FIELD(KeyCircle); // marks it in the box when it is found

private:
    void OnPointerDown(PointerEvent&) override;
};

class Box : public Piece<KeyInventoryPuzzleManager>, public PointerDownHandler {
    void OnPointerDown(PointerEvent& event) override;
};

class KeyInventoryPuzzleManager : public Puzzle {
public:
    // The wanted keys, in the order in which they are asked. Each has a picture, a first child whose picture fades with it, and
    // a second child; its own collider and that child's take taps only while it is wanted. At first these are switched off.
    std::vector<Ref<Object>> REQUIRED(_KeySelection);
    std::vector<Ref<Object>> FIELD(_Circles); // the KeyCircles
    Ref<Flow::Block> REQUIRED(DialogueBlock); // ends with Completed
    Ref<Object> FIELD(_BlackOverlay);         // lies behind the countdown and the closing words
    Ref<SpriteRenderer> FIELD(_CorrectKey);   // comes up at the end; its first child follows
    Ref<Object> FIELD(_Cross);                // a template
    Ref<Label> FIELD(TimerTMP);
    Ref<Label> FIELD(TimerTextTMP);
    Ref<SoundClip> FIELD(Tap);
    Ref<SoundClip> FIELD(Wrong);
    Ref<SoundClip> FIELD(Fail);
    Ref<SoundClip> FIELD(Success);
    std::string FIELD(PuzzleId, "KH2_CH3_SC1_PZ1_Key_Inventroy_Puzzle");
    std::vector<LocaleString> FIELD(tutorialText); // shown over the countdown, and at the end

    KeyInventoryPuzzleManager();
    std::string pId() const override { return PuzzleId; }

    void Find(Ref<Key> key);
    void Miss(Vec2 place); // takes a place on the board

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override { mEnding = {}; }

    void ResetRound();
    void StartRound();
    Routine AskForKey();
    Routine TakeKey();
    Routine ShowCross(Vec2 place);
    Routine CountDown();
    Routine ShowSuccess();
    void Say(size_t text) const;
    void HideKey(Ref<Object> key);
    static void SetTakesTaps(Ref<Object> key, bool takesTaps);
    void FadeKey(Ref<Object> key, float alpha, float seconds);

    std::vector<Ref<Object>> mKeysLeft, mKeysAtStart; // the keys that are still to be found: now, and when the round began
    int mMisses = 0;                                  // for the wanted key
    Ref<Object> mCross;
    Lock mEnding; // until the story has completed the puzzle
};

} // namespace com::quarrow::kh2::keyinventorypuzzle
