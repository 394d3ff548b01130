#pragma once
// Keys hang behind each other on a hook. The player drags one after another into a row of slots; when all are full, the wrong
// ones go back. Once all are right, he taps two chains and they change places. Solved when each hangs over its own label.
// "KH2_CH2_SC1_PZ1_Key_Puzzle"
#include "Games/Mechanics/Draggable.h"
#include "Games/Mechanics/Swaps.h"

namespace com::quarrow::kh2::keypuzzle {

class KeyPuzzleManager;
class KeyScript;

// It has three children: the display of its key, which has a green and a red mark as its own children, what is shown once all
// keys are right, and what a skip shows.
class SlotScript : public Piece<KeyPuzzleManager> {
public:
    int FIELD(SlotID); // the KeyID of its own key

    enum class Mark { None, Right, Wrong };
    void Show(Mark mark) const;
    void Take(const Ref<KeyScript>& key);
    void Release() { Take(nullptr); }
    void LayOut() { mKey = nullptr; }
    Ref<KeyScript> PlacedKey() const { return mKey; }
    bool IsRight() const;
    Ref<Object> Display() const { return Owner()->Child(0); }
    void Finish(Ref<Sprite> finalLook, bool skipped) const;

private:
    Ref<KeyScript> mKey;
};

// Its first child marks the ring by which it hangs.
class KeyScript : public Piece<KeyPuzzleManager>, public PointerDownHandler, public DragHandler, public PointerUpHandler {
public:
    Ref<Sprite> FIELD(FinalSprite);    // the key in the hand and in a slot
    Ref<Sprite> FIELD(OriginalSprite); // the key on the hook
    int FIELD(KeyID);
    Ref<Object> FIELD(xmax); // the end of its way on the right
    Ref<Object> FIELD(xmin);
    Ref<Object> FIELD(ymax);
    Ref<Object> FIELD(ymin);

    void HangUp(); // shows it as it was drawn
    void PutBack();

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override { Follow(event); }
    void OnPointerUp(PointerEvent& event) override;
    void Follow(const PointerEvent& event);
    void PutInto(const Ref<SlotScript>& slot);
    Ref<SlotScript> SlotBelow() const;

    bool mIsDragged = false;
    Ref<SlotScript> mTakenFrom; // if none is set, it was taken from the hook
};

class labelScript : public Component {
public:
    int FIELD(LabelID);
};

class ChainScript : public Piece<KeyPuzzleManager, SwapPiece> {
public:
    int FIELD(ChainID); // the LabelID of its own label

    void ShowChosen(Choice choice) override;
    Routine GlideTo(Vec2 point, float seconds) override;
    bool HangsOver(const Ref<labelScript>& label) const;

private:
    void Created() override { mOwnScale = Owner()->Scale(); }

    Vec2 mOwnScale;
};

class KeyPuzzleManager : public Puzzle {
public:
    std::vector<Ref<KeyScript>> REQUIRED(_Keys); // the front-most first. Each has its own slot at the same index
    std::vector<Ref<SlotScript>> REQUIRED(_KeySlots);
    std::vector<Ref<ChainScript>> REQUIRED(_Chains);
    Ref<Object> FIELD(_Labels);                   // the parent of all labels
    std::vector<Ref<Sprite>> FIELD(FinalSprite2); // by slot: the look of its key at the end
    Ref<Object> REQUIRED(hangPosition);           // the hook
    Ref<SoundClip> FIELD(KeyPlacing);
    Ref<SoundClip> FIELD(KeySlide);
    Ref<SoundClip> FIELD(KeySwap);

    KeyPuzzleManager()
        : Puzzle({.id = "KH2_CH2_SC1_PZ1_Key_Puzzle", .restAfterReset = 1, .barRestsToo = true, .pausesUnder = cAnyCover}) {}

    void KeyPlaced(); // the next one can be taken; or all are checked
    void HideClose(bool hidden);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    Routine Check();
    void BeginChains();
    void Finish(bool skipped);
    void Judge();

    Swaps mSwaps;
    Lock mNoClose; // held while a chain is chosen
};

} // namespace com::quarrow::kh2::keypuzzle
