/*
 * Turns lever positions into the steps of a crane, in two stages of three. A released lever takes
 * its new position and has the board compare the levers with the entry for the step that is due; a
 * match moves the crane on, and another entry of the same stage flashes red. mLevelsDone counts
 * the steps over both stages, while the active state of level_2 tells which stage it is. SetUp has
 * to run before anything moves, because it stores the start positions a reset needs.
 */
#include "StatueCrane.h"

namespace com::quarrow::KH2_CH1_SC2_PZ3_Statue_Moving_Puzzle {

COMPONENT(StatuePuzzleManager)
COMPONENT(LeverController)
COMPONENT(LevelManager, CheckCondition, Reset, Skip)

using enum LeverPosType;
static constexpr size_t cLevers = 4, cLevelsOfAStage = 3, cLevels = 6;
// The x at which level_2 rests, whether it slides in, is reset or is shown solved.
static constexpr float cSecondPanelX = -2.42f;

// ---- What the host calls ----

bool StatuePuzzleManager::SetUp() {
    mBoard = FindOnBoard<LevelManager>(*Owner());
    return (mBoard && mBoard->SetUp()) || WrongData("needs a LevelManager with four leverControllers and six LeverWinPos");
}

void StatuePuzzleManager::LayOut() { mBoard->LayOut(); }
void StatuePuzzleManager::ShowSolved() { mBoard->ShowSolved(); }
void StatuePuzzleManager::Solved() { mBoard->EndBlinking(); }

// ---- A lever ----

void LeverController::OnPointerUp(PointerEvent& event) {
    // The way from press to release, in board units. More than 1 sideways is no lever move.
    Vec2 way = event.board - event.pressedBoard;
    if (event.forced || !Game()->TakesInput() || std::abs(way.x) > 1)
        return;
    // This also runs when the lever stays where it was, so the sound plays and the combination is
    // checked again.
    Put(MovedBy(way.y));
    Game()->Board()->CheckCondition();
}

// A tap takes it on to the next position, and from the lowest to the highest.
LeverPosType LeverController::MovedBy(float up) const {
    // Up is 0 and Down is 2, so a swipe up subtracts. From Middle, a way of 2 gives 1 - 1 = 0,
    // which is Up; another swipe up is clamped there. A way of 5 or more changes nothing.
    int position = static_cast<int>(leverPosType);
    if (std::abs(up) <= 0.5f)
        return static_cast<LeverPosType>((position + 1) % 3);
    if (std::abs(up) >= 5)
        return leverPosType;
    return static_cast<LeverPosType>(std::clamp(position + (up > 0 ? -1 : 1), 0, 2));
}

void LeverController::Put(LeverPosType position) {
    leverPosType = position;
    LeverPositionChange();
}

void LeverController::LeverPositionChange() {
    ShowOnly(levelPositions, static_cast<int>(leverPosType));
    Puzzle::PlaySound(Game()->Board()->m_leverSound);
}

// ---- The crane ----

bool LevelManager::SetUp() {
    mHookStartPosition = hook->LocalPosition();
    mBoxStartPosition = box->LocalPosition();
    for (const Ref<LeverController>& lever : leverControllers)
        lever->RememberStart();
    return leverControllers.size() >= cLevers && LeverWinPos.size() >= cLevels;
}

void LevelManager::LayOut() {
    Schedule(Blink());
    if (Game()->IsOpening()) {
        level_2->SetActive(false); // the board may only hide it behind a mask
        std::ranges::for_each(leverControllers, &LeverController::PutAtStart);
    } else {
        ShowStageStart();
    }
    // Has to follow the code above, which may hide level_2 and so change the stage.
    mLevelsDone = LevelsBeforeStage();
}

// The second stage, once reached, begins again with the load on the hook.
void LevelManager::ShowStageStart() {
    hook->SetLocalPosition(mHookStartPosition);
    if (level_2->IsActiveSelf()) {
        level_2->SetLocalPosition({cSecondPanelX, level_2->LocalPosition().y});
    } else {
        // The load may hang on the hook by now. It needs its old parent first, since the stored
        // position is relative to that.
        box->SetParent(main);
        box->SetLocalPosition(mBoxStartPosition);
    }
    ShowLights(0);
    for (const Ref<LeverController>& lever : leverControllers)
        lever->Put(Middle);
}

size_t LevelManager::LevelsBeforeStage() const { return level_2->IsActiveSelf() ? cLevelsOfAStage : 0; }

bool LevelManager::Shows(const LeverWinPositions& positions) const {
    std::array wanted = {positions.firstLeverPos, positions.secondLeverPos, positions.thirdLeverPos, positions.fourLeverPos};
    return std::ranges::equal(leverControllers | std::views::take(cLevers), wanted, {}, &LeverController::leverPosType);
}

void LevelManager::CheckCondition() {
    if (mLevelsDone >= LeverWinPos.size())
        return;
    if (Shows(LeverWinPos[mLevelsDone])) {
        Schedule(MakeStep());
        return;
    }
    // With one step done, entry 1 was compared above, and entry 0 or 2 flashes red. A combination
    // that is no entry of this stage does nothing.
    size_t first = LevelsBeforeStage();
    auto stage = LeverWinPos | std::views::drop(first) | std::views::take(first == 0 ? cLevelsOfAStage : LeverWinPos.size());
    if (std::ranges::any_of(stage, [this](const LeverWinPositions& positions) { return Shows(positions); }))
        Schedule(FlashRed());
}

Routine LevelManager::FlashRed() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    // The lamp of the step that is due: with four steps done, 4 - 3 = 1, the second one.
    co_await ShowFor(EntryOf(redLights, mLevelsDone - LevelsBeforeStage()), 0.8);
}

Routine LevelManager::MakeStep() {
    Puzzle::Lock busy = Game()->Busy(), noInput = Game()->SceneInputOff();
    // Counted first, so the cases below are numbered from 1, and the lamp of this step is lit
    // before the crane moves.
    mLevelsDone++;
    ShowLights(mLevelsDone - LevelsBeforeStage());
    Puzzle::PlaySound(m_movementSound);
    switch (mLevelsDone) {
    case 1: co_await HookBy(-0.75f, 1); break;
    case 2:
        co_await HookBy(-0.25f, 0.3f);
        // Hung on after the hook has come down, so that the descent doesn't move the load.
        box->SetParent(hook);
        break;
    case 3:
        // Takes back the 0.75 and 0.25 of the first two steps, so the hook is at its starting
        // height again.
        co_await HookBy(1, 1);
        co_await Seconds(0.8f);
        // From here on LevelsBeforeStage gives 3, and the lamps start again from none.
        level_2->SetActive(true);
        ShowLights(0);
        co_await Play(LocalMoveXTo(level_2, cSecondPanelX, 0.5f));
        break;
    case 4: co_await Play(LocalMoveTo(hook, hookFinalPos->LocalPosition(), 2)); break;
    case 5: co_await HookBy(-0.73f, 2); break;
    case 6:
        // Let go before the hook rises, or the load would go up with it.
        box->SetParent(main);
        Game()->Completed();
        co_await HookBy(0.5f, 1);
    }
}

TweenTicket LevelManager::HookBy(float up, float seconds) {
    // Counts from the height at the moment of the call, so an earlier move of the hook has to be
    // over.
    return Play(LocalMoveYTo(hook, hook->LocalPosition().y + up, seconds));
}

void LevelManager::ShowSolved() {
    mLevelsDone = cLevels;
    for (size_t i = 0; i < cLevers; i++)
        leverControllers[i]->Put(i % 2 == 0 ? Up : Down);
    ShowLights(greenLights.size());
    level_2->SetActive(true);
    Play(LocalMoveXTo(level_2, cSecondPanelX, 0.1f));
    hook->SetLocalPosition(hookFinalPos->LocalPosition());
    // The parent comes first, because the final position is set relative to it.
    box->SetParent(main);
    box->SetLocalPosition(boxFinalPos->LocalPosition());
}

void LevelManager::ShowLights(size_t greens) {
    for (size_t i = 0; i < greenLights.size(); i++)
        SetShown(greenLights[i], i < greens);
    ShowAll(redLights, false);
}

Routine LevelManager::Blink() {
    // Without a pointer this ends at once. It can stop with the pointer shown, which is why
    // EndBlinking hides it.
    while (positionPointer && !Game()->IsSolved()) {
        positionPointer->SetActive(!positionPointer->IsActiveSelf());
        co_await UnscaledSeconds(0.5f);
    }
}

void LevelManager::EndBlinking() { SetShown(positionPointer, false); }

} // namespace com::quarrow::KH2_CH1_SC2_PZ3_Statue_Moving_Puzzle
