#pragma once
// The player drags one line through all dots, from the start to the destination: see OneLinePuzzle. Solved with the last level. A
// skip shows a drawn solution of the current one, and a replay begins with the first.
// "Bhopal-Onelinepuzzle", in Nimbrel "Bhopal-Onelinepuzzle_NW"
#include "Games/Mechanics/OneLinePuzzle.h"

namespace com::quarrow::bx::BhopalOneLinePuzzle {

using OneLineLevelGrid = DotLevel::LevelGrid;
class OneLinePuzzleLevelData : public DotLevel {};

class BhopalOneLinePuzzleManager : public OneLinePuzzle {
public:
    std::vector<Ref<OneLinePuzzleLevelData>> FIELD(levelDataDict);
    std::vector<Ref<Object>> FIELD(levelSolutions); // by level
    Ref<Sprite> FIELD(startSprite);
    Ref<SoundClip> FIELD(_LineDraw);
    Ref<SoundClip> FIELD(_LevelComplete);
    float FIELD(dotCellSpacing, 1.91f); // units of levelGrid

    BhopalOneLinePuzzleManager();

private:
    bool SetUp() override { return SetUpLevels({levelDataDict.begin(), levelDataDict.end()}, dotCellSpacing); }
    void ShowSolved() override;
    void Solved() override { mLevels.StartOver(); }

    void InitializeLevel() override;
    Ref<Sprite> StartSprite() const override { return startSprite; }
    float ConnectorScale(int steps) const override { return 0.52f * steps * (steps == 1 ? 1 : 0.965f); }
    void MarkerArrived() override { PlaySound(_LineDraw); }
    void LevelPassed() override { PlaySound(_LevelComplete); }
};

} // namespace com::quarrow::bx::BhopalOneLinePuzzle
