#pragma once
// Six statues stand in the wrong niches, in an arc round a wheel with two holders. Two buttons turn the wheel by one place. The
// third lifts the two statues before it, sets the wheel's two down there, or exchanges them; before the two swap niches it makes
// the wheel's two change places. Solved when each niche has its own statue. The id is the board's.
#include "Games/Base/Puzzle.h"

namespace KH2_CH6_SC1_PZ2_Statue_Puzzle {
using namespace Games;

class StatuePuzzleManager;

enum class SlotType { NormalSlot, SwapSlot };
enum class Sounds { Wheel, Tap, Stuck, Move, Swap };

// A statue is an object with a picture below it. Its second child marks that it is in its own niche.
class StatueSlot : public Component {
public:
    Ref<Object> FIELD(winIcon);
    SlotType FIELD(slotType, SlotType::NormalSlot);

    void TakeInitialIcon();
    void Put(Ref<Object> icon); // puts it there without a move
    void ShowMark() const;
    bool IsRight() const { return presentIcon == winIcon; }

    Ref<Object> presentIcon, initialIcon;
};

class StatueButton : public Piece<StatuePuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    enum class ButtonType { LeftBtn, MiddleBtn, RightBtn };
    ButtonType FIELD(buttonType, ButtonType::LeftBtn);
    Ref<Object> FIELD(pressedBtnState);

private:
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent& event) override;
};

using Niche = StatueSlot; // the manager has a field of that name

class StatueManager : public Piece<StatuePuzzleManager> {
public:
    Ref<Object> REQUIRED(rotatingWheel);
    Ref<Object> REQUIRED(wheelSlot_1); // its holders
    Ref<Object> REQUIRED(wheelSlot_2);
    std::vector<Ref<Niche>> REQUIRED(StatueSlot); // the two swap niches, then the others from the left
    Ref<SoundClip> FIELD(m_buttonMovingSound);
    Ref<SoundClip> FIELD(m_wheelSound);
    Ref<SoundClip> FIELD(m_swapSound);
    Ref<SoundClip> FIELD(m_buttonStuckSound);
    Ref<SoundClip> FIELD(m_buttonTapSound);
    float FIELD(tweenDuration, 0.5f); // seconds

    bool SetUp();
    void LayOut();
    Routine TurnBack();
    void Skip();
    void OnLeftBtn() { Schedule(Turn(-1)); }
    void OnMiddleBtn();
    void OnRightBtn() { Schedule(Turn(1)); }
    void PlaySound(Sounds sound);

private:
    Routine Turn(int step);
    Routine Exchange();
    Routine SwapIcons();
    Routine Wobble(Ref<Object> icon);
    TweenTicket Lift(Ref<Object> icon, int holder);
    TweenTicket SetDown(Ref<Object> icon, Ref<Niche> niche);
    void CheckCondition();

    std::array<Ref<Object>, 2> mCarried; // what each holder carries: both something, or both nothing
    int mFirstNiche = 0;                 // the first of the two niches before the wheel
};

class StatuePuzzleManager : public Puzzle {
public:
    StatuePuzzleManager() : Puzzle({.resetsWhileBusy = false, .resetsAtOnce = false}) {}

    Ref<StatueManager> board;

private:
    bool SetUp() override;
    void LayOut() override { board->LayOut(); }
    void ShowReset() override { board->Schedule(board->TurnBack()); }
    void ShowSolved() override { board->Skip(); }
};

} // namespace KH2_CH6_SC1_PZ2_Statue_Puzzle
