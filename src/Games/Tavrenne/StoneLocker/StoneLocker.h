#pragma once
// A stone door is locked by dials with symbols. A button turns its dial by a quarter, or swaps the symbols of two slots, also
// from dial to dial. A note grows into the clue. When the slots that count hold their symbols, the door rises. The id is the
// board's.
#include "Games/Mechanics/CluePopup.h"

namespace com::quarrow::KH2_CH7_SC2_PZ4_Stone_Locker_Puzzle {

class StoneLockerPuzzleManager;
class Rotator;

enum class Sounds { Blade, Door, Swapbtn };

class SymbolSlot : public Component {
public:
    Ref<Object> FIELD(winSymbol);
    Ref<Object> REQUIRED(presentSymbol);
    Ref<Rotator> REQUIRED(parentRotator);

    void Reset() { presentSymbol = mInitialSymbol; }
    void ShowReset();
    bool IsRight() const { return presentSymbol == winSymbol; }

private:
    void Created() override;

    Ref<Object> mInitialSymbol;
    Vec2 mInitialPosition;
};

class Rotator : public Component { // a dial
public:
    std::vector<Ref<SymbolSlot>> FIELD(slots); // a turn carries the symbol of each one to the one before
    int FIELD(rotatorlayer, 0);                // its sorting order; that of its symbols is one higher

    void Hold(Ref<Object> symbol);

private:
    void Created() override { std::erase(slots, nullptr); }
};

class StoneBtns : public Piece<StoneLockerPuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    enum class BtnType { Swap, Rotate };
    BtnType FIELD(btnType, BtnType::Swap);
    Ref<Rotator> FIELD(dial);      // the dial that it turns
    Ref<SymbolSlot> FIELD(slot_1); // the slot that it swaps
    Ref<SymbolSlot> FIELD(slot_2);

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
    void ShowPressed(bool pressed) { SetShown(Owner()->Child(0), pressed); }
};

class DialsManager : public Piece<StoneLockerPuzzleManager> {
public:
    Ref<Object> FIELD(door);
    float FIELD(dialRotateDuration, 0.5f); // seconds
    float FIELD(symbolMoveDuration, 0.5f);
    std::vector<Ref<SymbolSlot>> REQUIRED(winSlotsList); // the slots that count
    std::vector<Ref<SymbolSlot>> FIELD(allSlotsList);
    std::vector<Ref<Rotator>> FIELD(rotatorsList);
    Ref<SoundClip> FIELD(m_bladeSound);
    Ref<SoundClip> FIELD(m_doorSound);
    Ref<SoundClip> FIELD(m_swapBtnSound);

    void ResetGame();
    void Skip();
    Routine DialRotation(Ref<Rotator> dial);
    Routine SwapSymbols(Ref<SymbolSlot> a, Ref<SymbolSlot> b);
    void CheckCondition();
    Routine OpenDoor(float wait);

private:
    void PlaySound(Sounds sound);
};

class PopupManager : public CluePopup {
    bool StopsSceneInput() const override { return true; }
};

class StoneLockerPuzzleManager : public Puzzle {
public:
    Ref<PopupManager> FIELD(popupManager);

    StoneLockerPuzzleManager() : Puzzle({.resetsWhileBusy = false, .restAfterReset = 1}) {}

    Ref<DialsManager> dials;

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override { dials->ResetGame(); }
    void ShowSolved() override;
    void Solved() override;
    void Closed() override { PutClueAway(); }
    void PutClueAway();

    bool mSkipped = false;
};

} // namespace com::quarrow::KH2_CH7_SC2_PZ4_Stone_Locker_Puzzle
