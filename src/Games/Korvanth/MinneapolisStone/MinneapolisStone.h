#pragma once
// A large stone bars the way, over a row of small ones. Each tap shows a small stone's next symbol. When all show what the level
// asks for, the large stone bursts, and another takes its place. Solved with the last level.
// "Minneapolis-StonePuzzle"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/Notches.h"

class MinneapolisStonePuzzleLevelData : public DataAsset {
public:
    struct LevelInfo {
        struct BrokenStone {
            Vec2 FIELD(tweenPosn); // where this fragment of the large stone flies to
        };

        std::vector<int> FIELD(symbolIndexOrder); // the symbol that each small stone has to show
        std::vector<BrokenStone> FIELD(brokenPieces);
    };

    LevelInfo FIELD(level);
};

namespace Quarrow::OZC::MinneapolisStoneSuzzle {

using BrokenStone = MinneapolisStonePuzzleLevelData::LevelInfo::BrokenStone;

class StoneManager;

class Stone : public Piece<StoneManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(symbolRender);

    void InitStone();
    int Symbol() const { return mSymbol.at; }
    SHOWN(Symbol);

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowSymbol();

    Notches mSymbol;
};

class StoneFragment : public Component {
public:
    Ref<SpriteRenderer> FIELD(brokenPieceRender);

    void InitPiece(Vec2 tweenPosn);
    void ScatterAndFadeFragment();

private:
    std::optional<Vec2> mHome; // where it belongs in the stone
    Vec2 mGoal;                // where it flies to
};

class LargeStone : public Component {
public:
    Ref<Object> FIELD(brokenParent); // the parent of the fragments
    Ref<Object> FIELD(stoneParent);  // the parent of the whole stone
    std::vector<Ref<StoneFragment>> FIELD(fragments);

    void InitLargeStone(const std::vector<BrokenStone>& pieces);
    void ShatterStone();

private:
    void ShowBroken(bool broken);
};

class StoneManager : public Puzzle {
public:
    std::vector<Ref<Sprite>> FIELD(stoneSymbols);
    std::vector<Ref<MinneapolisStonePuzzleLevelData>> REQUIRED(levelDicts);
    std::vector<Ref<Stone>> REQUIRED(stonesList);
    std::vector<Ref<LargeStone>> FIELD(largeStoneList); // by level
    Ref<SoundClip> FIELD(stoneCrashSound);
    Ref<SoundClip> FIELD(stoneSpawnAfterCrashSound);
    Ref<SoundClip> FIELD(tapSound);

    StoneManager() : Puzzle({.id = "Minneapolis-StonePuzzle", .resetsWhileBusy = false, .resetsToStart = false}) {}

    void ValidateSolution();
    void PlayTapSound() { PlaySound(tapSound); }
    void PlayStoneCrashSound() { PlaySound(stoneCrashSound); }
    void PlayStoneSpawnAfterCrashSound() { PlaySound(stoneSpawnAfterCrashSound); }

private:
    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void ShowSolved() override { Crash(); }
    void Solved() override { mLevels.StartOver(); }
    void Closed() override;

    void InitializePuzzle();
    void Crash();
    Ref<LargeStone> CurrentStone() const { return EntryOf(largeStoneList, mLevels.Current()); } // null if the level has none

    LevelRun mLevels;
};

} // namespace Quarrow::OZC::MinneapolisStoneSuzzle
