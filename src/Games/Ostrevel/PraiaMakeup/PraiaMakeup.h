#pragma once
// A guest of a spa, whose face has to look like the one in the mirror. The player puts slices, a leaf and masks on it, paints it
// with clay, and takes them off again. Solved after five faces. "Praia-MakeupMiniGamePuzzle"
#include "App/Localization/LocaleString.h"
#include "FaceMask.h"
#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::ozc::praismakeupminigamepuzzle {

using PraiaSpriteData = SpriteRecord;

// The ids are levels, and for the areas "0" blue, "1" green, "2" brown, "3" yellow, "4" bare.
class PraiaPuzzleDatabase : public DataAsset {
public:
    std::vector<PraiaSpriteData> FIELD(_OutputFaceSpriteData);
    std::vector<PraiaSpriteData> FIELD(_MouthLeftSpriteData);
    std::vector<PraiaSpriteData> FIELD(_LeftEyeSpriteData);
    std::vector<PraiaSpriteData> FIELD(_LeftSideNoseSpriteData);
    std::vector<PraiaSpriteData> FIELD(_MouthRightSpriteData);
    std::vector<PraiaSpriteData> FIELD(_RightEyeSpriteData);
    std::vector<PraiaSpriteData> FIELD(_RightSideNoseSpriteData);
    std::vector<PraiaSpriteData> FIELD(_LevelIconSpriteData);
    std::vector<PraiaSpriteData> FIELD(_TopLeftFaceSpriteData);
    std::vector<PraiaSpriteData> FIELD(_TopRightFaceSptiteData);
    std::vector<PraiaSpriteData> FIELD(_BottomLeftFaceSpriteData);
    std::vector<PraiaSpriteData> FIELD(_BottomRightFaceSpriteData);
};

class PraisMakeupMiniGameManager : public FaceMask {
public:
    Ref<PraiaPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    LocaleString FIELD(levelCompleteLocaleString);
    Ref<Label> FIELD(screenText); // the text on the levelCompletePanel

    PraisMakeupMiniGameManager() : FaceMask({.id = "Praia-MakeupMiniGamePuzzle"}) {}

private:
    void ShowTexts() override;
    Ref<Sprite> GetSpriteFromList(PraiaSpriteType type, int key) const override;
};

} // namespace com::quarrow::ozc::praismakeupminigamepuzzle
