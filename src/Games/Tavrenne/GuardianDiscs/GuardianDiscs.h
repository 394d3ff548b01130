#pragma once
// Discs of symbols round a centre that shows one. The player turns them, and each snaps to its nearest step. When all stand at
// the level's angles a block lights up, and the centre shows the next symbol. Solved with the last level.
// "KH2_CH8_SC2_PZ7_Guardian_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::kh2::GuardianPuzzle {

class GuardianPuzzleManager;

class DiscData : public DataAsset {
public:
    struct DiscInfo {
        std::vector<Ref<Sprite>> FIELD(discSymbols); // counter-clockwise
        float FIELD(discRadius);                     // the radius of their ring
        float FIELD(initDiscAngle);                  // degrees
        float FIELD(symbolAngleOffset);              // the angle of the first symbol
    };
    std::vector<DiscInfo> FIELD(discDetails); // by disc
};

class GuardianLevelData : public DataAsset {
public:
    struct LevelInfo {
        Ref<Sprite> FIELD(levelSymbol);
        Ref<Sprite> FIELD(levelSymbolSolved);
        std::vector<float> FIELD(discSolutionAngles); // degrees, by disc: each on a step of its disc
    };
    std::vector<LevelInfo> FIELD(levelData);
};

class SymbolDisc : public Piece<GuardianPuzzleManager, Turnable> {
public:
    Ref<SpriteRenderer> REQUIRED(symbolTemplate);

    void InitDiscSymbols(const DiscData::DiscInfo& info);
    bool HasStepAt(float degrees) const;
    bool StandsAt(float degrees) const;

private:
    bool Grip() override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;
    float NearestPosition(float degrees) const { return NearestMultiple(degrees, 360.0f / mSteps); }
    void SnapDiscToNearestPosition() { Owner()->SetLocalAngle(NearestPosition(Owner()->LocalAngle())); }

    int mSteps = 0;
    Puzzle::Lock mDeadButtons;
};

enum class soundType { levelComplete, levelTransition };

class GuardianPuzzleManager : public Puzzle {
public:
    std::vector<Ref<SymbolDisc>> REQUIRED(symbolDiscs);
    Ref<Object> REQUIRED(discPivot); // the parent of the discs
    Ref<DiscData> REQUIRED(discDict);
    Ref<GuardianLevelData> REQUIRED(levelDict);
    Ref<SpriteRenderer> REQUIRED(centerSymbol);
    Ref<SpriteRenderer> FIELD(symbolMatchGlow);
    Ref<Sprite> FIELD(whiteGlow);
    Ref<Sprite> FIELD(blueGlow);                    // when the level is solved
    std::vector<Ref<Object>> FIELD(solutionBlocks); // by level
    Ref<SoundClip> FIELD(levelComplete);
    Ref<SoundClip> FIELD(levelTransition);
    Ref<SoundClip> FIELD(rotateDisc);

    GuardianPuzzleManager();
    void ResetGame() override; // resets only the present level
    void InitPuzzle() { ResetGame(); }

    void ValidateLevelSolution();

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    const GuardianLevelData::LevelInfo& Level() const { return levelDict->levelData[mCurrentLevel]; }
    void InitDiscs();
    void TurnDiscsTo(const GuardianLevelData::LevelInfo& level);
    bool HoldsForEachDisc(bool (SymbolDisc::*test)(float) const, const std::vector<float>& angles) const;
    void InitSymbols();
    void LightBlocks(int levels); // lights the blocks of the first levels, and no others
    void ShowLevelSolved();
    Routine NextLevel();
    void PlayAudio(soundType type) { PlaySound(type == soundType::levelComplete ? levelComplete : levelTransition); }

    int mCurrentLevel = 0;
};

} // namespace com::quarrow::kh2::GuardianPuzzle
