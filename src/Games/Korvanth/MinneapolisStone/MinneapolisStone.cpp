/*
 * A tap moves one small stone on to its next symbol, and the whole row is then compared with the
 * order stored for the current level. A match shatters that level's large stone and reports the
 * win to mLevels, which was given InitializePuzzle() in SetUp() to build a level. The same small
 * stones serve each level, while the large stone is looked up by the level's number.
 */
#include "MinneapolisStone.h"

DATA_ASSET(MinneapolisStonePuzzleLevelData)

namespace Quarrow::OZC::MinneapolisStoneSuzzle {

COMPONENT(Stone)
COMPONENT(StoneFragment)
COMPONENT(LargeStone)
COMPONENT(StoneManager, PlayTapSound, PlayStoneCrashSound, PlayStoneSpawnAfterCrashSound)

static constexpr size_t cLevels = 3;
// The flight is half a second shorter than the delay handed to mLevels.Win(), which leaves the
// fragments time to fade out.
static constexpr float cFlight = 1.5f, cLevelLoadDelay = 2; // seconds

// ---- A small stone ----

void Stone::InitStone() {
    mSymbol = {.count = static_cast<int>(Game()->stoneSymbols.size())};
    ShowSymbol();
}

void Stone::OnPointerClick(PointerEvent&) {
    if (!Game()->TakesInput())
        return;
    mSymbol.Turn(1);
    Game()->PlayTapSound();
    ShowSymbol();
    Game()->ValidateSolution();
}

void Stone::ShowSymbol() { symbolRender->_Sprite = Game()->stoneSymbols[Symbol()]; }

// ---- The large stone ----

void LargeStone::InitLargeStone(const std::vector<BrokenStone>& pieces) {
    std::erase(fragments, nullptr);
    Owner()->SetActive(true);
    ShowBroken(false);
    // Fragments and pieces are paired by index. If their numbers differ, no fragment is prepared,
    // rather than reading past the shorter list.
    if (pieces.size() == fragments.size())
        for (size_t i = 0; i < pieces.size(); i++)
            fragments[i]->InitPiece(pieces[i].tweenPosn);
}

void LargeStone::ShatterStone() {
    ShowBroken(true);
    for (const Ref<StoneFragment>& fragment : fragments)
        fragment->ScatterAndFadeFragment();
}

void LargeStone::ShowBroken(bool broken) {
    SetShown(stoneParent, !broken);
    SetShown(brokenParent, broken);
}

void StoneFragment::InitPiece(Vec2 tweenPosn) {
    mGoal = tweenPosn;
    // The home is noted just the first time. On a later call the fragment may stand where its last
    // flight ended, and that place would be taken for its home.
    if (!mHome)
        mHome = Owner()->LocalPosition();
    Owner()->SetLocalPosition(*mHome);
    Play(ColorTo(brokenPieceRender, {1, 1, 1}, 0.1f));
}

void StoneFragment::ScatterAndFadeFragment() {
    Play(LocalMoveTo(Owner(), mGoal, cFlight));
    Play(FadeTo(brokenPieceRender, 0, cFlight));
}

// ---- The levels ----

bool StoneManager::SetUp() {
    if (levelDicts.size() < cLevels)
        return WrongData("it needs {} levels", cLevels);
    // Data beyond the third level is neither checked nor used. An order may be longer than the row
    // of stones, but not shorter, because ValidateSolution() reads one entry for each stone.
    for (const Ref<MinneapolisStonePuzzleLevelData>& data : levelDicts | std::views::take(cLevels))
        if (data->level.symbolIndexOrder.size() < stonesList.size() ||
            !AreIndexes(data->level.symbolIndexOrder, stoneSymbols.size()))
            return WrongData("each level needs one of the stoneSymbols for each stone");
    return mLevels.SetUp(this, cLevels, [this] { InitializePuzzle(); });
}

void StoneManager::InitializePuzzle() {
    for (const Ref<Stone>& stone : stonesList)
        stone->InitStone();
    if (Ref<LargeStone> stone = CurrentStone())
        stone->InitLargeStone(levelDicts[mLevels.Current()]->level.brokenPieces);
}

void StoneManager::ValidateSolution() {
    const std::vector<int>& order = levelDicts[mLevels.Current()]->level.symbolIndexOrder;
    // The first stone that differs ends the check: with the order 2, 0, 1 and stones at 2, 0, 0,
    // it stops at the third.
    for (size_t i = 0; i < stonesList.size(); i++)
        if (stonesList[i]->Symbol() != order[i])
            return;
    // Crash() finds the large stone by the current level, so it runs before mLevels is told of the
    // win.
    Crash();
    if (!mLevels.IsLast())
        PlayNextLevelAudio();
    mLevels.Win(cLevelLoadDelay, [this] { PlayStoneSpawnAfterCrashSound(); });
}

void StoneManager::Crash() {
    PlayStoneCrashSound();
    // A level may have no large stone; then only the sound plays.
    if (Ref<LargeStone> stone = CurrentStone())
        stone->ShatterStone();
}

// The next level stands when the board is opened again, without the fragments that were still flying.
void StoneManager::Closed() {
    if (!mLevels.IsChanging())
        return;
    // The tweens end before the restart, as a flight still running would carry fragments away from
    // the homes where InitPiece() puts them.
    Tweens().Finish(false);
    Restart();
}

} // namespace Quarrow::OZC::MinneapolisStoneSuzzle
