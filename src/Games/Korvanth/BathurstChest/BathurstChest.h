#pragma once
// The lock of a chest. The player drags one line through all its studs, and last into the keyhole: see OneLinePuzzle. Solved with
// the last level. A close resets the current level, and keeps those that are won. "Bathurst-Chestdotpuzzle"
#include "Games/Mechanics/OneLinePuzzle.h"

class DotPuzzleLevelData : public DotLevel {};

namespace quarrow::puzzles::bathurstpuzzle {

class DotPuzzleManager : public OneLinePuzzle {
public:
    std::vector<Ref<DotPuzzleLevelData>> FIELD(levelDataDict);
    int FIELD(currentActiveLevel, 0); // the first that is played
    Ref<SoundClip> FIELD(metalsound);
    float FIELD(dotCellSpacing, 1.7f); // units of levelGrid
    int FIELD(gridIndexMax, 4);        // no move goes to a higher row or column

    DotPuzzleManager();

    void ResetPuzzle() { Restart(); }

private:
    bool SetUp() override;
    void ShowSolved() override;
    void Closed() override { ResetPuzzle(); }

    int LastIndex() const override { return gridIndexMax; }
    float ConnectorScale(int steps) const override { return 0.97f * steps; }
    void MoveBegun() override { PlaySound(metalsound); }
    void LevelPassed() override { PlayNextLevelAudio(); }
};

} // namespace quarrow::puzzles::bathurstpuzzle
