/*
 * Deals symbols to stones so that one pair matches, and judges the two stones that the player
 * picks. mPicker passes them to CheckSelectedSymbols, which goes on to Match or Mismatch; both end
 * in DealAgain, unless the last pair has been found. ispaired takes a stone out of play, while
 * mMatchedStones keeps the found stones in order, so that a mistake can undo the latest pair.
 * SetLevels reads both to tell which stones get new symbols and which symbols are free.
 */
#include "ThroatStones.h"

namespace com::quarrow::dq::ch8::throatminigame {

DATA_ASSET(ThroatMinigameLeveldata)
COMPONENT(Stone)
COMPONENT(ThroatMinigameManager)

void Stone::ShowChosen(Choice choice) {
    PairPiece::ShowChosen(choice);
    // A paired stone glows even when it isn't chosen. SetPaired therefore changes ispaired before
    // it calls this.
    symbolspriterender->_Sprite = choice == Choice::None && !ispaired ? symbolData.normalsprite : symbolData.glowsprite;
}

void Stone::InitValues(const SymbolData& symbol) {
    symbolData = symbol;
    ShowChosen(Choice::None);
}

void Stone::SetPaired(bool paired) {
    ispaired = paired;
    ShowChosen(Choice::None);
}

Routine Stone::ShowWrong() {
    symbolspriterender->_Sprite = symbolData.redsprite;
    co_await Seconds(0.5);
    ShowChosen(Choice::None);
}

Routine Stone::Animation() {
    co_await Play(LocalMoveTo(Owner(), stonetomove->LocalPosition(), 0.5f));
    co_await Seconds(0.5);
    co_await Play(LocalMoveTo(Owner(), mStartPosition, 0.5f));
}

void Stone::FinalAnimation() { Play(LocalMoveTo(Owner(), stonetomove->LocalPosition(), 0.5f, {.delay = 1})); }

int Stone::CountAlike() const {
    // The stone itself is among those in play, so an unpaired one counts 1 when alone and 2 with
    // its partner; 0 is left for paired stones.
    if (ispaired)
        return 0;
    std::vector<Ref<Stone>> stones = Owner()->GetAbove<ThroatMinigameManager>()->StonesInPlay();
    return static_cast<int>(
        std::ranges::count(stones, symbolData.symbolType, [](const Ref<Stone>& stone) { return stone->symbolData.symbolType; }));
}

ThroatMinigameManager::ThroatMinigameManager()
    : Puzzle({.id = "DQ_CH8_SC1_PZ1_Throat_MiniGame",
              .completion = cButtonsBackFirst,
              .hides = Buttons::Both,
              .resets = false,
              .pausesUnder = cAnyCover}) {}

bool ThroatMinigameManager::SetUp() {
    // Of entries that share a symbolType or a whichsymbol, the first stays. Both must differ,
    // because a match is judged by symbolType, while SetLevels rules out the symbols of found
    // pairs by whichsymbol.
    for (const SymbolData& symbol : minigameLeveldata->symbolDatas)
        if (std::ranges::none_of(mSymbols, [&](const SymbolData& other) {
                return other.symbolType == symbol.symbolType || other.whichsymbol == symbol.whichsymbol;
            }))
            mSymbols.push_back(symbol);
    // SetLevels gives stone i the symbol i, so symbols must not run short. Each found pair takes
    // away two stones but one symbol: 6 stones and 6 symbols become 4 and 5.
    if (currentstones.size() % 2 || currentstones.size() > mSymbols.size())
        return WrongData("it needs an even number of currentstones, and another symbol for each");
    mPicker.SetUp(this, &ThroatMinigameManager::CheckSelectedSymbols, this,
                  {.again = PairPicker::Again::Unpicks, .firstSound = tapsound, .secondSound = tapsound});
    for (const Ref<Stone>& stone : currentstones) {
        stone->RememberStart();
        mPicker.Add(stone);
    }
    return true;
}

void ThroatMinigameManager::LayOut() {
    // The marks of an earlier game go first, since SetLevels reads them and would leave paired
    // stones without a new symbol.
    mMatchedStones.clear();
    for (const Ref<Stone>& stone : currentstones)
        stone->ispaired = false;
    SetLevels();
}

void ThroatMinigameManager::ShowSolved() {
    RestoreLook();
    for (size_t i = 0; i < initstones.size(); i++) {
        // i - i % 2 gives two neighbours the same entry: stones 4 and 5 both take entry 4.
        initstones[i]->InitValues(minigameLeveldata->symbolDatas.at(i - i % 2));
        initstones[i]->SetPaired(true);
    }
}

std::vector<Ref<Stone>> ThroatMinigameManager::StonesInPlay() const {
    std::vector<Ref<Stone>> stones = currentstones;
    std::erase_if(stones, [](const Ref<Stone>& stone) { return stone->ispaired; });
    return stones;
}

// All get different symbols that no found pair has, and then one of them gets that of another.
void ThroatMinigameManager::SetLevels() {
    std::vector<SymbolData> symbols = mSymbols;
    std::erase_if(symbols, [this](const SymbolData& symbol) {
        return std::ranges::count(mMatchedStones, symbol.whichsymbol,
                                  [](const Ref<Stone>& stone) { return stone->symbolData.whichsymbol; });
    });
    Random::Shuffle(symbols);
    std::vector<Ref<Stone>> stones = StonesInPlay(), partners;
    for (size_t i = 0; i < stones.size(); i++)
        stones[i]->InitValues(symbols[i]);

    Ref<Stone> first = Random::Pick(stones);
    std::erase(stones, first);
    // The partner should stand at least two positions away. With stones at 0, 1, 2 and 5 and the
    // first at 1, only the one at 5 will do. If none is far enough, as with two stones left side
    // by side, any other is taken.
    std::ranges::copy_if(stones, std::back_inserter(partners),
                         [&](const Ref<Stone>& stone) { return std::abs(stone->positionindex - first->positionindex) >= 2; });
    Random::Pick(partners.empty() ? stones : partners)->InitValues(first->symbolData);
}

Routine ThroatMinigameManager::CheckSelectedSymbols(Ref<Stone> first, Ref<Stone> second) {
    PlaySound(tapsound);
    if (StonesInPlay().size() > 2)
        co_await Seconds(0.5);
    if (first->symbolData.symbolType == second->symbolData.symbolType)
        co_await Match(first, second);
    else
        co_await Mismatch(first, second);
}

Routine ThroatMinigameManager::Match(Ref<Stone> first, Ref<Stone> second) {
    for (const Ref<Stone>& stone : {first, second}) {
        // Both must be marked before StonesInPlay is asked below, or the last pair would be dealt
        // again and the puzzle never completed.
        stone->SetPaired(true);
        mMatchedStones.push_back(stone);
    }
    PlaySound(stonemovementsound);
    if (StonesInPlay().empty())
        Completed();
    else
        co_await DealAgain();
}

Routine ThroatMinigameManager::Mismatch(Ref<Stone> first, Ref<Stone> second) {
    // The first is scheduled and the second awaited, so both are red during the same half second.
    Schedule(first->ShowWrong());
    co_await second->ShowWrong();
    PlaySound(stonemovementsound);
    if (!mMatchedStones.empty()) {
        // Match adds stones two at a time, so two steps undo exactly the latest pair. With two
        // pairs found, one remains. The freed stones are in play again and take part in the new
        // deal.
        for (int undone = 0; undone < 2; undone++) {
            mMatchedStones.back()->SetPaired(false);
            mMatchedStones.pop_back();
        }
        co_await Seconds(0.5);
    }
    co_await DealAgain();
}

// The stones come back with their new symbols.
Routine ThroatMinigameManager::DealAgain() {
    for (const Ref<Stone>& stone : StonesInPlay())
        Schedule(stone->Animation());
    // Animation takes 0.5 seconds out, 0.5 standing and 0.5 back. The symbols thus change at the
    // end of the stay, and the last wait covers the way back. A change to those times needs one
    // here.
    co_await Seconds(1);
    PlaySound(stonereturnsound);
    SetLevels();
    co_await Seconds(0.5);
}

void ThroatMinigameManager::Solved() {
    SetShown(barrierrendere, true);
    std::ranges::for_each(initstones, &Stone::FinalAnimation);
}

} // namespace com::quarrow::dq::ch8::throatminigame
