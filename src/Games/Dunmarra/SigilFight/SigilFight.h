#pragma once
// The second fight with the headless woman. The compass shows a combination, and the player taps the symbols that it is made of:
// among still ones, then among moving ones, where a wrong choice loses the round. In the last two rounds they are shown for some
// seconds and then covered by fire, at last moving too; there a wrong tap only costs time. "DQ_CH8_SC2_PZ2_Fighting_MiniGame"
#include "App/Localization/LocaleString.h"
#include "Games/Dunmarra/Fighting/Fight.h"

namespace quarrow::ch8::fighting_minigame {

using namespace Games::Fighting;

class Symbol : public FightSymbol {
public:
    Symbol() { smoothtime = 0.5f; }
};

struct CombinationData {
    Ref<Sprite> FIELD(compasssprite);
    std::vector<SymbolTypes> FIELD(solutionsymbol);
    bool FIELD(issolved); // this combination is never asked for
};

class FightingminigameSymbolLeveldata : public DataAsset {
public:
    std::vector<CombinationData> FIELD(combinationDatas);
};

class FightingMinigameManager : public Fight {
public:
    Ref<FightingminigameSymbolLeveldata> REQUIRED(symbolLeveldata);
    std::vector<Ref<Sprite>> FIELD(greenColorsprites); // by type
    std::vector<Ref<Sprite>> FIELD(selectionsprites);
    float FIELD(delay, 5);                  // seconds to learn the symbols by heart
    Ref<Label> REQUIRED(shoiwtimertext);    // counts them down
    Ref<Object> REQUIRED(feedbacktimerobj); // tells of that, the first time
    Ref<Label> REQUIRED(feedbacktimertext), REQUIRED(characternametext);
    LocaleString FIELD(feedbacktimerstring), FIELD(characternamestring);

    FightingMinigameManager();

private:
    bool SetUp() override;
    void Solved() override;
    Lock HoldScene() override { return SceneInputOff(); }

    Routine ShowSymbols() override;
    Routine PlayRound() override;

    Routine IntroduceThirdLevel();
    void DrawCombination();
    void ShowSecondsToLearn();
    void Choose(Ref<FightSymbol> symbol);
    bool CheckAllSymbols();
    Routine Uncover(Ref<FightSymbol> symbol);
    bool IsInSolution(Ref<FightSymbol> symbol) const { return std::ranges::count(mSolution, symbol->symbolType); }
    bool AreEnoughTaken() const { return std::ranges::count_if(mSymbols, &FightSymbol::isclicked) == std::ssize(mSolution); }

    std::set<int> mUsedCombinations;
    int mCombination = -1;
    std::vector<int> mSolution; // its types
    SHOWN(mSolution);
    bool mIsThirdLevelIntroduced = false;
};

} // namespace quarrow::ch8::fighting_minigame
