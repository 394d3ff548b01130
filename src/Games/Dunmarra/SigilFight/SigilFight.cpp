/*
 * Each round has two halves: ShowSymbols draws a combination and deals symbols that include it,
 * then PlayRound collects taps until as many are taken as the combination has. The isclicked flags
 * of the symbols are the only record of what is taken. In open rounds any tap counts and the
 * choice is judged at the end; under the fire each tap is judged at once. DrawCombination has to
 * come before the deal and the taps, as both depend on mSolution.
 */
#include "SigilFight.h"

namespace quarrow::ch8::fighting_minigame {

DATA_ASSET(FightingminigameSymbolLeveldata)
COMPONENT(Symbol)
COMPONENT_AS(FightingMinigameLevelData, FightLayout)
COMPONENT_AS(Playermanager, Player)
COMPONENT_AS(HeadlessWomanManager, Woman)
COMPONENT(FightingMinigameManager, Retry)

using enum LevelType;

FightingMinigameManager::FightingMinigameManager()
    : Fight("DQ_CH8_SC2_PZ2_Fighting_MiniGame",
            {{100, {Normal, 0, 10}}, {75, {Medium, 2, 9, true}}, {50, {Difficult, 1, 8}}, {25, {VeryDifficult, 2, 8, true}}}) {}

bool FightingMinigameManager::SetUp() {
    if (!Fight::SetUp())
        return false;
    // The smallest layout sets the limit, so that a combination fits into whichever layout is
    // used: with layouts of 12, 10 and 14 symbols, it may have 10 types at most.
    int most = std::ranges::min(fightingMinigameLevelDatas, {}, &FightLayout::symbolcount)->symbolcount;
    auto isPlayable = [&](const CombinationData& combination) {
        const std::vector<SymbolTypes>& types = combination.solutionsymbol;
        // Combinations that are never asked for may be incomplete. The test for empty comes first,
        // because the maximum of an empty list is undefined.
        return combination.issolved ||
               (!types.empty() && std::ssize(types) <= most && std::ranges::max(types) < std::ssize(symbolsprites));
    };
    const std::vector<CombinationData>& all = symbolLeveldata->combinationDatas;
    if (!std::ranges::count(all, false, &CombinationData::issolved) || !std::ranges::all_of(all, isPlayable))
        return WrongData("it needs combinationDatas, each with a solutionsymbol of 1 to {} types that have pictures", most);
    return true;
}

void FightingMinigameManager::Solved() {
    Fight::Solved();
    feedbacktimerobj->SetActive(false);
    SetShown(shoiwtimertext, false);
}

// ---- A round ----

Routine FightingMinigameManager::ShowSymbols() {
    LevelType type = mRound.levelType;
    // The flag is only touched in a Difficult round, and it stays set, so a retry skips the
    // introduction.
    if (type == Difficult && !std::exchange(mIsThirdLevelIntroduced, true))
        co_await IntroduceThirdLevel();
    DrawCombination();
    Deal(DrawTypes(mSolution));
    if (type == VeryDifficult)
        delay = 7; // this stays: whoever has come this far has longer in the next try too
    if (type == Medium)
        co_await Seconds(0.5);
    if (type >= Difficult) {
        // Not awaited: the countdown runs beside the fire, and both are given the same delay.
        ShowSecondsToLearn();
        co_await CoverWithFire(delay, 0.6f, 1);
        co_await Seconds(0.5);
    }
}

// The player takes as many symbols as the combination has. Under the fire, only right ones are taken.
Routine FightingMinigameManager::PlayRound() {
    bool isCovered = mRound.levelType >= Difficult;
    while (!AreEnoughTaken()) {
        co_await NextTap();
        // Set before Uncover, which reads it to tell right from wrong. A wrong tap under the fire
        // leaves the count as it was.
        mTapped->isclicked = !isCovered || IsInSolution(mTapped);
        // Stopped before the last symbol is uncovered, so that the time cannot run out during that
        // animation.
        if (AreEnoughTaken())
            StopTimer();
        if (isCovered)
            co_await Uncover(mTapped);
        else
            Choose(mTapped);
    }
    Lock busy = Busy(), noInput = SceneInputOff();
    Moves().Pause();
    // Under the fire only right symbols are counted, so a full count is already a win.
    mIsWon = isCovered || CheckAllSymbols();
    co_await Seconds(0.5);
    HideSymbols();
}

// ---- The parts of a round ----

Routine FightingMinigameManager::IntroduceThirdLevel() {
    // Written again on each update, so the texts follow a change of language while they are shown.
    auto write = [this] {
        feedbacktimertext->_Text = feedbacktimerstring.GetLocalized();
        characternametext->_Text = characternamestring.GetLocalized();
    };
    co_await Seconds(0.5);
    write();
    feedbacktimerobj->SetActive(true);
    co_await Play(Timer(3, {.update = write}));
    feedbacktimerobj->SetActive(false);
    co_await Seconds(1);
}

// None comes twice in a row, nor again before all have had their turn.
void FightingMinigameManager::DrawCombination() {
    const std::vector<CombinationData>& all = symbolLeveldata->combinationDatas;
    // Once all open combinations are used, a new turn begins. mCombination is kept: with 0, 1 and
    // 2 open and 2 drawn last, only 0 and 1 are fresh. If just one is open, isFresh refuses it
    // from the second draw on, and isOpen still admits it.
    if (std::ssize(mUsedCombinations) >= std::ranges::count(all, false, &CombinationData::issolved))
        mUsedCombinations.clear();
    auto isOpen = [&](int index) { return !all[index].issolved; };
    auto isFresh = [&](int index) { return isOpen(index) && index != mCombination && !mUsedCombinations.contains(index); };
    mCombination = Draw("combination", std::ssize(all), isFresh, isOpen);
    mUsedCombinations.insert(mCombination);
    const CombinationData& combination = all[mCombination];
    mSolution.assign(combination.solutionsymbol.begin(), combination.solutionsymbol.end());
    compassSymbol->_Sprite = combination.compasssprite;
    SetShown(compassSymbol, true);
}

void FightingMinigameManager::ShowSecondsToLearn() {
    // With a delay of 5 it shows 5 during the first second and 1 during the fifth. The tween has
    // to be linear, since its value is taken as the seconds passed.
    auto write = [this](float passed) { shoiwtimertext->_Text = fmt::format("{:.0f}", delay - std::floor(passed)); };
    write(0);
    SetShown(shoiwtimertext, true);
    Play(NumberTo(0, delay, delay, write, {.ease = Ease::Linear, .complete = [this] { SetShown(shoiwtimertext, false); }}));
}

void FightingMinigameManager::Choose(Ref<FightSymbol> symbol) {
    symbol->Raise(true);
    symbol->Dress(selectionsprites);
    PlaySound(symbolfadein);
}

bool FightingMinigameManager::CheckAllSymbols() {
    auto taken = mSymbols | std::views::filter(&FightSymbol::isclicked);
    // One wrong symbol turns all the taken ones red, so the colours do not tell which it was.
    bool isRight = std::ranges::all_of(taken, [this](Ref<FightSymbol> symbol) { return IsInSolution(symbol); });
    for (const Ref<FightSymbol>& symbol : taken)
        symbol->Dress(isRight ? greenColorsprites : redColorsprites);
    if (!isRight)
        PlaySound(wrongsymboltap);
    SetShown(compassSymbol, false);
    return isRight;
}

// The symbols stand while one is uncovered, but the timer runs on. A wrong one is covered again.
Routine FightingMinigameManager::Uncover(Ref<FightSymbol> symbol) {
    Lock busy = Busy(), noInput = SceneInputOff();
    Moves().Pause();
    co_await Play(ScaleTo(symbol->mask->Owner(), 0, 0.5f));
    symbol->Dress(symbol->isclicked ? greenColorsprites : redColorsprites);
    PlaySound(symbol->isclicked ? symbolfadein : wrongsymboltap);
    if (!symbol->isclicked) {
        co_await Seconds(0.5);
        // The plain picture returns before the mask grows back, so the red is gone when the symbol
        // is next uncovered.
        symbol->Dress(symbolsprites);
        co_await Play(ScaleTo(symbol->mask->Owner(), 1, 0.25f));
    }
    Moves().Resume();
}

} // namespace quarrow::ch8::fighting_minigame
