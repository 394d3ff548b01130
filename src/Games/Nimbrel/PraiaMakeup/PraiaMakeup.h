#pragma once
// A moon dweller in a space spa, whose face has to look like the one in the mirror. The player puts slices, a leaf and masks on
// it, paints it with clay, and takes them off again. Solved after five faces.
// "Praia-MakeupMiniGamePuzzle_NW", and without the ending in the other games
#include "Chapter/Pictures/SpriteList.h"
#include "Games/Ostrevel/PraiaMakeup/FaceMask.h"

namespace com::quarrow::nimbrel::praismakeupminigamepuzzle {

using Quarrow::Puzzles::Common::SpriteList;

class PraisMakeupMiniGameManager : public FaceMask {
public:
    Ref<SpriteList> FIELD(outputFaceSpriteList), FIELD(levelIconList); // by level
    // By paint: blue, green, brown, yellow, bare.
    Ref<SpriteList> REQUIRED(mouthLeftList), REQUIRED(leftEyeList), REQUIRED(leftSideNoseList), REQUIRED(mouthRightList);
    Ref<SpriteList> REQUIRED(righttEyeList), REQUIRED(rightSideNoseList);
    Ref<SpriteList> REQUIRED(topLeftFaceList), REQUIRED(topRightFaceList), REQUIRED(bottomLeftFaceList),
        REQUIRED(bottomRightFaceList);
    Ref<Sprite> FIELD(m_LevelFailSprite); // the mark of each level when the solved puzzle is opened again

    PraisMakeupMiniGameManager() : FaceMask({.id = "Praia-MakeupMiniGamePuzzle", .nimbrelId = "Praia-MakeupMiniGamePuzzle_NW"}) {}

private:
    Ref<Sprite> GetSpriteFromList(PraiaSpriteType type, int key) const override;
    void ShowAfresh() override;
};

} // namespace com::quarrow::nimbrel::praismakeupminigamepuzzle
