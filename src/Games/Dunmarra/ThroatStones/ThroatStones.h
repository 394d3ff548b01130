#pragma once
// Stones with runes in a throat. Of those in play, just two show the same rune. The player taps them, they stay lit, and
// the others slide away and come back with new runes. A wrong pair also puts the last pair out again. Solved when all are
// lit, and a barrier closes the throat.
// "DQ_CH8_SC1_PZ1_Throat_MiniGame"
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::dq::ch8::throatminigame {

class ThroatMinigameManager;

enum class SymbolType {
    ONE,
    TWO,
    THREE,
    FOUR,
    FIVE,
    SIX,
    SEVEN,
    EIGHT,
    NINE,
    TEN,
    ELEVEN,
    TWELVE,
    THIRTEEN,
    FOURTEEN,
    FIFTEEN,
    SIXTEEN
};

struct SymbolData {
    SymbolType FIELD(symbolType, SymbolType::ONE); // two stones of one type match
    int FIELD(whichsymbol);                        // by this number, the symbol of a found pair stays out of later deals
    Ref<Sprite> FIELD(normalsprite), FIELD(glowsprite), FIELD(redsprite); // plain; chosen or found; wrong
};

class ThroatMinigameLeveldata : public DataAsset {
public:
    std::vector<SymbolData> FIELD(symbolDatas);
};

class Stone : public PairPiece {
public:
    Ref<SpriteRenderer> REQUIRED(symbolspriterender);
    Ref<Object> REQUIRED(stonetomove); // where it slides to
    int FIELD(positionindex);          // its place in the row: a pair isn't dealt side by side, unless no other stone is left

    void ShowChosen(Choice choice) override;
    bool CanBePicked() const override { return !ispaired; }
    void RememberStart() { mStartPosition = Owner()->LocalPosition(); }
    void InitValues(const SymbolData& symbol);
    void SetPaired(bool paired);
    Routine ShowWrong();
    Routine Animation(); // away, and back
    void FinalAnimation();
    int CountAlike() const; // the stones in play that show its rune; none once it is found
    SHOWN(CountAlike);

    SymbolData symbolData;
    bool ispaired = false;

private:
    Vec2 mStartPosition;
};

class ThroatMinigameManager : public Puzzle {
public:
    std::vector<Ref<Stone>> REQUIRED(currentstones); // the stones that are dealt
    std::vector<Ref<Stone>> FIELD(initstones);       // the same stones in the order of their places, for the end and a skip
    Ref<ThroatMinigameLeveldata> REQUIRED(minigameLeveldata);
    Ref<SoundClip> FIELD(tapsound), FIELD(stonemovementsound), FIELD(stonereturnsound);
    Ref<SpriteRenderer> FIELD(barrierrendere);

    ThroatMinigameManager();

    std::vector<Ref<Stone>> StonesInPlay() const; // the stones that aren't found yet

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    void SetLevels();
    Routine CheckSelectedSymbols(Ref<Stone> first, Ref<Stone> second);
    Routine Match(Ref<Stone> first, Ref<Stone> second);
    Routine Mismatch(Ref<Stone> first, Ref<Stone> second);
    Routine DealAgain();

    PairPicker mPicker;
    std::vector<SymbolData> mSymbols;       // the symbols that differ in both type and number
    std::vector<Ref<Stone>> mMatchedStones; // in the order in which they were found, two for each pair
};

} // namespace com::quarrow::dq::ch8::throatminigame
