#pragma once
// The twin of Ostrevel's files, with the same pieces and rules. Here the bar stays alive between two levels, a long press works
// at once in a new level, and a replay begins with the third level. "Lithuania-FilesPuzzle_NW", and "Lithuania-FilesPuzzle" in
// any other game
#include "Games/Ostrevel/LithuaniaFiles/LithuaniaFiles.h"

namespace com::quarrow::nimbrel::lithuaniafilespuzzle {

namespace Twin = ozc::lithuaniafilespuzzle;

class Lithuania_PuzzleManager : public Twin::FilesPuzzle {
public:
    Lithuania_PuzzleManager();

    void Restart(); // as a replay

private:
    void Solved() override;
};

} // namespace com::quarrow::nimbrel::lithuaniafilespuzzle
