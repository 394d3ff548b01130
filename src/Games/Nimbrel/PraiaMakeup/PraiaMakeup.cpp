/*
 * Supplies the shared face game with its pictures, by sprite type and key, and resets the level
 * marks for a puzzle opened again.
 */
#include "PraiaMakeup.h"

#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::nimbrel::praismakeupminigamepuzzle {

COMPONENT(PraisMakeupMiniGameManager, OnItemClicked, OnFaceClicked, OnItemClicledOnFace, EnableObjectOnPlate,
          EnableCucumberObject, ResetButton, DisableLevelFailPanel)

Ref<Sprite> PraisMakeupMiniGameManager::GetSpriteFromList(PraiaSpriteType type, int key) const {
    // The type serves as the index, so this order has to match the values of PraiaSpriteType.
    const std::array cLists = {outputFaceSpriteList, mouthLeftList,    leftEyeList,        leftSideNoseList,
                               mouthRightList,       righttEyeList,    rightSideNoseList,  levelIconList,
                               topLeftFaceList,      topRightFaceList, bottomLeftFaceList, bottomRightFaceList};
    const Ref<SpriteList>& list = cLists[static_cast<size_t>(type)];
    // A list that was not given yields null.
    return list ? Games::EntryOf(list->sprites(), key) : nullptr;
}

void PraisMakeupMiniGameManager::ShowAfresh() {
    for (const Ref<SpriteRenderer>& mark : levelIndicator)
        SetPicture(mark, m_LevelFailSprite);
}

} // namespace com::quarrow::nimbrel::praismakeupminigamepuzzle
