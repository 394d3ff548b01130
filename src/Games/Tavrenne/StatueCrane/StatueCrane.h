#pragma once
// A crane that four levers work. Each stands up, in the middle or down, and a swipe moves it by one position. The right
// combination lights a green lamp, and the crane makes its next step: three to lift a statue, and three more to bring it to its
// place. The combination of another step flashes red. Solved after the sixth.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::KH2_CH1_SC2_PZ3_Statue_Moving_Puzzle {

enum class LeverPosType { Up, Middle, Down };

struct LeverWinPositions {
    LeverPosType FIELD(firstLeverPos), FIELD(secondLeverPos), FIELD(thirdLeverPos), FIELD(fourLeverPos);
};

class LevelManager;

class StatuePuzzleManager : public Puzzle {
public:
    StatuePuzzleManager() : Puzzle({.completion = cButtonsBackLast, .resetsToStart = false}) {}

    Ref<LevelManager> Board() const { return mBoard; }

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    Ref<LevelManager> mBoard;
};

class LeverController : public Piece<StatuePuzzleManager>, public PointerDownHandler, public PointerUpHandler {
public:
    std::vector<Ref<Object>> FIELD(levelPositions);         // the lever as it looks up, in the middle and down
    LeverPosType FIELD(leverPosType, LeverPosType::Middle); // the position at first. A reset puts it in the middle

    void RememberStart() { mStart = leverPosType; }
    void PutAtStart() { leverPosType = mStart; }
    void Put(LeverPosType position);
    void LeverPositionChange();

private:
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerUp(PointerEvent& event) override;
    LeverPosType MovedBy(float up) const;

    LeverPosType mStart = LeverPosType::Middle;
};

// Sits on the board's root, or below it.
class LevelManager : public Piece<StatuePuzzleManager> {
public:
    Ref<Object> REQUIRED(level_2); // slides in for the second stage
    Ref<Object> REQUIRED(main);    // where the load lies, unless it hangs on the hook
    Ref<Object> REQUIRED(hook), REQUIRED(box);
    Ref<Object> REQUIRED(hookFinalPos);                            // the place to which the hook carries the load
    Ref<Object> FIELD(boxFinalPos);                                // where the load stands after a skip
    std::vector<Ref<Object>> FIELD(greenLights), FIELD(redLights); // three each
    std::vector<Ref<LeverController>> REQUIRED(leverControllers);
    std::vector<LeverWinPositions> FIELD(LeverWinPos); // the positions for the six steps
    Ref<SoundClip> FIELD(m_leverSound), FIELD(m_movementSound);
    Ref<Object> FIELD(positionPointer);

    bool SetUp();
    void LayOut();
    void ShowSolved();
    void EndBlinking();

    // ---- What a story may call too ----
    void CheckCondition();
    void Reset() { Game()->ResetGame(); }
    void Skip() { Game()->Skip(); }

private:
    void ShowStageStart();
    size_t LevelsBeforeStage() const; // none, or three once level_2 is shown
    bool Shows(const LeverWinPositions& positions) const;
    Routine MakeStep();
    TweenTicket HookBy(float up, float seconds);
    Routine FlashRed();
    Routine Blink();
    void ShowLights(size_t greens);

    size_t mLevelsDone = 0;
    Vec2 mHookStartPosition, mBoxStartPosition;
};

} // namespace com::quarrow::KH2_CH1_SC2_PZ3_Statue_Moving_Puzzle
