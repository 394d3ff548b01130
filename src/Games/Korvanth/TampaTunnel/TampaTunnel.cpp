/*
 * Runs the course of the game: its levels, deaths and fades, with the icons and the button that go
 * with them. A cleared level or a death starts FadeOut, which darkens the maze and then raises
 * COMPLETED, SHOW or LEVEL_START. SHOW begins a new run with no deaths, while LEVEL_START begins a
 * single level and keeps the count. LifeCounter and ScrollsCollect read their numbers from the
 * controller, so it has to handle a state before they do.
 */
#include "TampaTunnel.h"

#include "Figures.h"
#include "Maze.h"

namespace com::quarrow::ozc::tampatunnelpuzzle {

COMPONENT(PuzzleStateController, Reset, ResetGame, Restart)
COMPONENT(LifeCounter)
COMPONENT(LifeReset)
COMPONENT(ScrollsCollect)

using enum PuzzleState;

PuzzleStateController::PuzzleStateController()
    : StateController({.id = "Tampa-Tunnelminigame",
                       .nimbrelId = "Tampa-Tunnelminigame_NW",
                       .idOnlyIn = GameMode::KH,
                       .resetsToStart = false,
                       .pausesUnder = cAnyCover},
                      {.first = {INIT, SHOW}, .reset = {SHOW}, .replay = {SHOW}}) {}

// It hears each state before the parts do, since it is created before them.
void PuzzleStateController::Created() { OnStateChange.Listen(this, &PuzzleStateController::OnState); }

bool PuzzleStateController::SetUp() {
    if (pId() == mRules.id) {
        mRules.hides = Buttons::Close;
        mRules.completion = cButtonsBackBetween;
    }
    Ref<Player> player = Owner()->GetBelow<Player>();
    // Player::Reset looks up its place with at(), which throws if the level has none.
    if (!player || player->startPositions.size() < levels.size())
        return WrongData("it needs a Player with a place in startPositions for each of its {} levels", levels.size());
    for (const Ref<Object>& level : levels)
        for (const Ref<Tile>& tile : level->GetAllBelow<Tile>(true))
            if (tile->LacksDoor())
                return WrongData("{} needs a doorTile", tile->Owner()->Name());
    return mLevels.SetUp(this, levels.size(), [this] { ShowOnly(levels, LevelIndex()); });
}

void PuzzleStateController::Skip() {
    if (IsSolved())
        return;
    TweensOf(layover).Kill(); // or the skip would let it get dark
    // The fade that was just killed may have left the layover partly dark.
    SetAlpha(layover, 0);
    Puzzle::Skip();
    PlaySound(puzzleCompleteAudio); // not before: the skip ends what sounds
}

void PuzzleStateController::Reset() {
    // Giving up counts as a death. It is refused before the first step, and while the layover
    // fades, when a death or a cleared level is already being dealt with.
    if (mHasPlayerMoved && !TweensOf(layover).Exists() && BeginReset())
        Raise(DIE);
}

void PuzzleStateController::OnState(PuzzleState state) {
    switch (state) {
    case SHOW: BeginRun(); break;
    case LEVEL_START: mHasPlayerMoved = false; break;
    case PLAYER_START_MOVE: mHasPlayerMoved = true; break;
    case LEVEL_CLEARED:
        if (!mLevels.IsLast())
            PlayNextLevelAudio();
        Schedule(FadeOut(true));
        break;
    case DIE:
        mDeaths++;
        Schedule(FadeOut(false));
        break;
    default: break;
    }
}

void PuzzleStateController::BeginRun() {
    mDeaths = 0;
    mHasPlayerMoved = false;
    mLevels.StartOver();
    mLevels.LayOut();
}

Routine PuzzleStateController::FadeOut(bool cleared) {
    Lock busy = Busy();
    co_await Play(FadeTo(layover, 1, restartDelay));
    if (cleared && mLevels.IsLast()) {
        Raise(COMPLETED);
        co_return;
    }
    // Not awaited, so the next try begins while the layover is still clearing.
    Play(FadeTo(layover, 0, restartDelay));
    // Comes before the raise, because the figure and the spiders read LevelIndex on LEVEL_START.
    if (cleared)
        mLevels.Win(0);
    // With livesCount 3, the first two deaths lead to LEVEL_START and the third to SHOW, where
    // BeginRun sets the count back to 0.
    Raise(!cleared && mDeaths >= livesCount ? SHOW : LEVEL_START);
}

// ---- Lives and scrolls ----

void LifeCounter::OnPuzzleStateChanged(PuzzleState state) {
    // Deaths already includes the present one: with 3 icons, the first death hides index 3 - 1 = 2
    // and the third hides index 0.
    if (state == SHOW)
        ShowAll(lives, true);
    else if (state == DIE)
        SetShown(EntryOf(lives, std::ssize(lives) - Game().As<PuzzleStateController>()->Deaths()), false);
}

// Matches Reset, which does nothing before the first step. LEVEL_START needs no case, since the
// DIE or LEVEL_CLEARED before it has already switched the button off.
void LifeReset::OnPuzzleStateChanged(PuzzleState state) {
    if (state == PLAYER_START_MOVE)
        Get<Button>()->SetInteractable(true);
    else if (state == SHOW || state == LEVEL_CLEARED || state == DIE || state == COMPLETED)
        Get<Button>()->SetInteractable(false);
}

void ScrollsCollect::OnPuzzleStateChanged(PuzzleState state) {
    // LEVEL_CLEARED arrives before FadeOut moves on to the next level, so it shows the icon of the
    // level just finished, even if no scroll was taken. A death hides the present level's icon and
    // leaves the earlier ones.
    if (state == SHOW)
        ShowAll(scrolls, false);
    else if (state == SCROLL_COLLECTED || state == LEVEL_CLEARED || state == DIE)
        SetShown(EntryOf(scrolls, Game().As<PuzzleStateController>()->LevelIndex()), state != DIE);
}

} // namespace com::quarrow::ozc::tampatunnelpuzzle
