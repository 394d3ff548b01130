/*
 * Supplies the make-up game with its pictures and its level text, by turning a kind of sprite and
 * a key into a lookup in the puzzle's database.
 */
#include "PraiaMakeup.h"

namespace com::quarrow::ozc::praismakeupminigamepuzzle {

DATA_ASSET(PraiaPuzzleDatabase)
COMPONENT(PraisMakeupMiniGameManager, OnItemClicked, OnFaceClicked, OnItemClicledOnFace, EnableObjectOnPlate,
          EnableCucumberObject, ResetButton)

void PraisMakeupMiniGameManager::ShowTexts() { SetText(screenText, levelCompleteLocaleString.GetLocalized()); }

Ref<Sprite> PraisMakeupMiniGameManager::GetSpriteFromList(PraiaSpriteType type, int key) const {
    using Data = PraiaPuzzleDatabase;
    // Indexed by the enum's value, so the order has to be that of PraiaSpriteType: LeftEye is 2
    // and takes the third table.
    constexpr std::array cTables = {
        &Data::_OutputFaceSpriteData,    &Data::_MouthLeftSpriteData,      &Data::_LeftEyeSpriteData,
        &Data::_LeftSideNoseSpriteData,  &Data::_MouthRightSpriteData,     &Data::_RightEyeSpriteData,
        &Data::_RightSideNoseSpriteData, &Data::_LevelIconSpriteData,      &Data::_TopLeftFaceSpriteData,
        &Data::_TopRightFaceSptiteData,  &Data::_BottomLeftFaceSpriteData, &Data::_BottomRightFaceSpriteData};
    // Without the qualifier, the name would find this method itself.
    return Games::GetSpriteFromList(_PuzzleDatabase, cTables[static_cast<size_t>(type)], key);
}

} // namespace com::quarrow::ozc::praismakeupminigamepuzzle
