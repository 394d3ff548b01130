#pragma once
// The first fight with the headless woman. Doz's compass shows one symbol after another, and the player taps each: twice among
// still symbols, then among moving ones. Two wrong taps in a row cost time. In the last round a pair pulses, fire covers all
// symbols and they move: the player taps that pair, and one wrong tap loses the round. "DQ_CH3_SC1_PZ4_Fighting_MiniGame"
#include "Games/Dunmarra/Fighting/Fight.h"

namespace quarrow::ch3::fighting_minigame {

using namespace Games::Fighting;

using SymbolType = SymbolTypes; // this fight has the first twenty

class Symbol : public FightSymbol {};

class DozManager : public Player {
    void ShowState(FighterState state) override;
};

class HeadlessWomanManager : public Woman {
public:
    float FIELD(idlesmoothtime, 1); // seconds, of a bob
    Ref<Object> FIELD(attack), FIELD(damage), FIELD(die), FIELD(powerpivot);
    Ref<Object> FIELD(fireParent); // seen while she is idle
    std::vector<Ref<Skeleton>> FIELD(fire);
    std::string FIELD(fireaniamtion);

    void OnDeactivateWhenSkip() override { RemovePower(powerpivot); }

private:
    void ShowState(FighterState state) override;
};

class FightingMinigameManager : public Fight {
public:
    std::vector<Ref<Sprite>> REQUIRED(compassSymbolsprites); // by type
    Color FIELD(red_glow_color), FIELD(green_glow_color);
    Ref<Particles> REQUIRED(symboldisappear);
    Ref<Object> REQUIRED(timerbg);
    int FIELD(maxwrongtappedcount, 2);
    Ref<SoundClip> FIELD(symbolhighlight);

    FightingMinigameManager();

    // For controls that content binds
    void WrongTapped();
    void WomanNotAttackonClickWrongSymbol(Ref<Symbol> symbol); // a wrong tap under the fire that doesn't lose the round

private:
    bool SetUp() override;
    Routine ShowSymbols() override;
    Routine PlayRound() override;
    Routine FindAll();
    Routine FindPair();

    std::vector<int> SetSameSymbols(std::vector<int> types);
    void Pulse(Ref<FightSymbol> symbol);
    void AskForAnother();
    bool IsWanted(Ref<FightSymbol> symbol) const { return symbol->symbolType == mCurrentSymbol; }
    void RightSymbol(Ref<FightSymbol> symbol, Ref<SoundClip> sound);
    void FadeAway(Ref<FightSymbol> symbol);
    void WrongSymbol(Ref<FightSymbol> symbol);
    Routine CountWrongTap();
    Routine Uncover(Ref<FightSymbol> symbol, float seconds);
    Routine UncoverForAMoment(Ref<FightSymbol> symbol);

    int mCurrentSymbol = -1; // the type on the compass
    SHOWN(mCurrentSymbol);
    int mWrongTaps = 0;
};

} // namespace quarrow::ch3::fighting_minigame
