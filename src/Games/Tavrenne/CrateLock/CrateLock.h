#pragma once
// A crate's lock with four slots, each showing one symbol of a looped list. Each button rolls two of them on, or back. Solved
// when every slot shows its own symbol; that is judged after each single slot, so a press may win before its second slot rolls.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace KH2_CH5_SC4_PZ10_Crate_Lock_Puzzle {

class CrateLockPuzzleManager;

enum class EffectiveSlots { first, second, third, fourth };
enum class Sounds { Scroll, ButtonClick };

class CrateButton : public Piece<CrateLockPuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    enum class ButtonType { Plus, Minus };

    EffectiveSlots FIELD(effectiveSlots_1, EffectiveSlots::first);
    EffectiveSlots FIELD(effectiveSlots_2, EffectiveSlots::first);
    ButtonType FIELD(buttonType, ButtonType::Plus);

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
};

class CrateSlot : public Piece<CrateLockPuzzleManager> {
public:
    int FIELD(correntIndex, 0); // the right symbol
    int FIELD(initalIndex, 0);
    std::vector<Ref<Object>> REQUIRED(numList); // the symbols in the order in which they come
    float FIELD(scrollDuration, 0.2f);          // seconds

    bool IsRight() const { return mCurrentIndex == correntIndex; }
    void ShowStart();
    void SwitchSlots(CrateButton::ButtonType type);
    void ResetSlot();
    void Skip();

private:
    void RollTo(int index, float startY, float endY);
    Routine ScrollTween(int oldIndex, float startY, float endY);

    int mCurrentIndex = 0;
    SHOWN(mCurrentIndex);
};

class CrateManager : public Piece<CrateLockPuzzleManager> {
public:
    Ref<Object> FIELD(buttonPressed); // the pressed look, which moves to the pressed button
    std::vector<Ref<CrateSlot>> REQUIRED(slotsList);
    Ref<SoundClip> FIELD(m_scrollSound);
    Ref<SoundClip> FIELD(m_buttonClickSound);
    float FIELD(waitTimeforScroll, 0.2f); // seconds from a button's release to the roll

    Routine OnButtonPress(Ref<CrateButton> button);
    void CheckCondition();
    void PlaySound(Sounds sound);

private:
    void SlotMovement(EffectiveSlots slot, CrateButton::ButtonType type);
};

class CrateLockPuzzleManager : public Puzzle {
public:
    CrateLockPuzzleManager() : Puzzle({.resetsWhileBusy = false, .resetsAtOnce = false}) {}

    Ref<CrateManager> Crate() const { return FindOnBoard<CrateManager>(*Owner()); }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
};

} // namespace KH2_CH5_SC4_PZ10_Crate_Lock_Puzzle
