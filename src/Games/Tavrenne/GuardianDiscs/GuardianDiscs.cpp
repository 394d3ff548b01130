/*
 * Lays out symbols on discs, lets the player turn them and moves on a level when the angles match.
 * Letting go of a disc snaps it and has the manager compare all discs with the present level. A
 * match either schedules NextLevel or completes the puzzle. SetUp checks the data once, and later
 * code indexes it by disc and level without checking again. mCurrentLevel decides the solution,
 * the symbol, the lit blocks and where a reset puts the discs.
 */
#include "GuardianDiscs.h"

namespace com::quarrow::kh2::GuardianPuzzle {

DATA_ASSET(DiscData)
DATA_ASSET(GuardianLevelData)
COMPONENT(SymbolDisc)
COMPONENT(GuardianPuzzleManager, InitPuzzle)

static constexpr float cFade = 0.75f, cLevelPause = 1.5f; // seconds

static bool IsSameAngle(float a, float b) { return IsNearAngle(a, b, 0.1f); }

// With 8 symbols and an offset of 90, step 2 lies at 360 * 2 / 8 + 90 = 180 degrees. The offset
// moves only the symbols: the disc's steps are still counted from 0.
void SymbolDisc::InitDiscSymbols(const DiscData::DiscInfo& info) {
    mSteps = std::ssize(info.discSymbols);
    for (int step = 0; const Ref<Sprite>& symbol : info.discSymbols) {
        Vec2 place = Direction(360.0f * step++ / mSteps + info.symbolAngleOffset) * info.discRadius;
        Spawn(symbolTemplate, Owner(), place)->_Sprite = symbol;
    }
}

// The test for mSteps comes first because NearestPosition divides by it. With 8 symbols a step is
// 45 degrees, so 90 passes and 100 doesn't.
bool SymbolDisc::HasStepAt(float degrees) const { return mSteps > 0 && IsSameAngle(NearestPosition(degrees), degrees); }
bool SymbolDisc::StandsAt(float degrees) const { return IsSameAngle(Owner()->LocalAngle(), degrees); }

// Measured in the space of the discs' parent, so the disc's own turn doesn't affect the result.
Vec2 SymbolDisc::FromCentre(Vec2 world) const { return Game()->discPivot->ToLocal(world) - Owner()->LocalPosition(); }

bool SymbolDisc::Grip() {
    if (!Game()->TakesInput())
        return false;
    mDeadButtons = Game()->DeadButtons();
    Puzzle::PlaySound(Game()->rotateDisc);
    return true;
}

void SymbolDisc::LetGo(bool forced) {
    // Moved into a local so that the buttons stay dead until the solution has been judged, and are
    // released on either way out.
    Puzzle::Lock untilJudged = std::move(mDeadButtons);
    if (forced)
        return TurnBack();
    // Has to come before the check, which allows a difference of only 0.1 degrees.
    SnapDiscToNearestPosition();
    Game()->ValidateLevelSolution();
}

GuardianPuzzleManager::GuardianPuzzleManager()
    : Puzzle({.id = "KH2_CH8_SC2_PZ7_Guardian_Puzzle",
              .completion = {Announce::HudOff, Announce::CompletedAfterDelay, Announce::ButtonsAlive, Announce::ButtonsBack},
              .hides = Buttons::Reset,
              .resetsToStart = false}) {}

bool GuardianPuzzleManager::SetUp() {
    if (discDict->discDetails.size() < symbolDiscs.size())
        return WrongData("discDict needs one entry for each of the {} discs", symbolDiscs.size());
    if (levelDict->levelData.empty())
        return WrongData("levelDict needs a level or more");
    // Must run before the levels are checked, since HasStepAt needs the step count set here.
    for (int i = 0; const Ref<SymbolDisc>& disc : symbolDiscs)
        disc->InitDiscSymbols(discDict->discDetails[i++]);
    // A released disc rests on a step, so an angle between steps could never be reached.
    for (const GuardianLevelData::LevelInfo& level : levelDict->levelData)
        if (!HoldsForEachDisc(&SymbolDisc::HasStepAt, level.discSolutionAngles))
            return WrongData("discSolutionAngles needs an angle for each disc, on one of its steps");
    return true;
}

void GuardianPuzzleManager::LayOut() {
    // Set first, as both calls below read it.
    mCurrentLevel = 0;
    InitDiscs();
    InitSymbols();
}

void GuardianPuzzleManager::ResetGame() {
    if (!TakesInput())
        return;
    // Ends a turn in progress first, so that letting go can't move a disc after it has been put
    // back.
    Pointer::Current().EndPress();
    InitDiscs();
}

void GuardianPuzzleManager::ShowSolved() {
    TurnDiscsTo(Level());
    // A level change may have left the symbol faded out.
    centerSymbol->_Color.a = 1;
    ShowLevelSolved();
}

void GuardianPuzzleManager::InitDiscs() {
    // A later level starts from the solution of the one before, which is where the discs were
    // left.
    if (mCurrentLevel > 0)
        return TurnDiscsTo(levelDict->levelData[mCurrentLevel - 1]);
    for (int i = 0; const Ref<SymbolDisc>& disc : symbolDiscs)
        disc->Owner()->SetLocalAngle(discDict->discDetails[i++].initDiscAngle);
}

void GuardianPuzzleManager::TurnDiscsTo(const GuardianLevelData::LevelInfo& level) {
    for (int i = 0; const Ref<SymbolDisc>& disc : symbolDiscs)
        disc->Owner()->SetLocalAngle(level.discSolutionAngles[i++]);
}

// Surplus angles are cut off, but too few make the ranges unequal. For 3 discs, 4 angles can pass
// and 2 never do.
bool GuardianPuzzleManager::HoldsForEachDisc(bool (SymbolDisc::*test)(float) const, const std::vector<float>& angles) const {
    return std::ranges::equal(symbolDiscs, angles | std::views::take(symbolDiscs.size()), test);
}

void GuardianPuzzleManager::InitSymbols() {
    centerSymbol->_Sprite = Level().levelSymbol;
    SetPicture(symbolMatchGlow, whiteGlow);
    LightBlocks(mCurrentLevel);
}

void GuardianPuzzleManager::LightBlocks(int levels) {
    for (int level = 0; const Ref<Object>& block : solutionBlocks)
        SetShown(block, level++ < levels);
}

void GuardianPuzzleManager::ShowLevelSolved() {
    PlayAudio(soundType::levelComplete);
    centerSymbol->_Sprite = Level().levelSymbolSolved;
    SetPicture(symbolMatchGlow, blueGlow);
    // The present level counts as solved although mCurrentLevel hasn't moved on yet. NextLevel
    // raises it, so InitSymbols then lights the same number.
    LightBlocks(mCurrentLevel + 1);
}

// The discs stay where the last level has left them.
Routine GuardianPuzzleManager::NextLevel() {
    // Held until the coroutine ends. The last fade isn't awaited, so the player can turn discs
    // again while the new symbol appears.
    Lock busy = Busy(), noInput = SceneInputOff(), deadButtons = DeadButtons();
    mCurrentLevel++;
    Play(FadeTo(centerSymbol, 0, cFade));
    // Twice as long as the fade, so the symbol is swapped while it can't be seen.
    co_await Seconds(cLevelPause);
    PlayAudio(soundType::levelTransition);
    InitSymbols();
    Play(FadeTo(centerSymbol, 1, cFade));
}

void GuardianPuzzleManager::ValidateLevelSolution() {
    if (!HoldsForEachDisc(&SymbolDisc::StandsAt, Level().discSolutionAngles))
        return;
    ShowLevelSolved();
    // With 3 levels, index 2 gives 3, which isn't less than 3, so the puzzle is complete.
    if (mCurrentLevel + 1 < std::ssize(levelDict->levelData))
        Schedule(NextLevel());
    else
        Completed();
}

} // namespace com::quarrow::kh2::GuardianPuzzle
