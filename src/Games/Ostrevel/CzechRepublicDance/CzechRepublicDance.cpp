/*
 * Fits the general dance game to one puzzle: it places the bar, shows and hides the masks and
 * looks up sprites. Its tutorial sends one entity at a time across the line and repeats it until
 * it is hit. StartGameAfterTutorial then leads to the waves, after a red hit or at the end of the
 * list.
 */
#include "CzechRepublicDance.h"

#include "App/Screens/AspectRatio.h"

namespace com::quarrow::ozc::czechrepublicdanceminigamepuzzle {

DATA_ASSET(CzechRepublicSpriteDatabase)
COMPONENT_AS(CzechRepublicDancePuzzleDatabase, DanceDatabase)
COMPONENT_AS(MovingEntitySubChild, DancePart)
COMPONENT_AS(MovingEntity, DanceEntity)
COMPONENT_AS(TargetObject, DanceLine)
COMPONENT(CzechRepublicDancMiniGameManager, OnMultiTap, OnFingerHeldDown, OnFingerHeldUp)
COMPONENT(DanceTutorialManager, RestartTutorial)

// ---- The game ----

bool CzechRepublicDancMiniGameManager::SetUp() {
    if (_BarParentT && ScreenAspectRatio() > 1)
        _BarParentT->SetLocalPosition(mNewPos);
    return DanceGame::SetUp();
}

void CzechRepublicDancMiniGameManager::LayOut() {
    DanceGame::LayOut();
    ShowMasks(false);
}

void CzechRepublicDancMiniGameManager::Ready() {
    ShowMasks(true);
    TellStory("ShowDanceMinigameStartingDialogs");
}

void CzechRepublicDancMiniGameManager::ShowMasks(bool shown) {
    SetShown(_RightMask, shown);
    SetShown(_LeftMask, shown);
}

Ref<Sprite> CzechRepublicDancMiniGameManager::GetSprite(const std::string& key) const {
    return GetSpriteFromList(_PuzzleSpriteDatabase, &CzechRepublicSpriteDatabase::_CzechRepublicSpriteData, key);
}

// ---- The tutorial ----

bool DanceTutorialManager::SetUp() {
    // A wrong index ends the set-up here, before ResetTutorial can take it as the first step.
    if (!AreIndexes({_ObjectIndex}, _MovingObjectsGO.size()))
        return Game()->WrongData("the tutorial has no entity {}", _ObjectIndex);
    return DanceTutorial::SetUp();
}

void DanceTutorialManager::ResetTutorial() {
    DanceTutorial::ResetTutorial();
    ShowHandPointer(false);
    mStep = _ObjectIndex;
}

void DanceTutorialManager::StartMovingObjects() {
    PutBack(mStep);
    MoveToDestination([this] { RestartTutorial(); });
}

// The red ball ends the tutorial, whatever else hasn't been practised.
void DanceTutorialManager::OnHit(Ref<DanceEntity> entity) {
    // The pass may end within this time and start the game first. The later call then does
    // nothing.
    if (entity->Type() == EntityType::Tapable)
        After(1.5, [this] { Game()->StartGameAfterTutorial(); });
}

void DanceTutorialManager::RestartTutorial() {
    if (!Game()->IsTutorialRunning())
        return;
    mTween.Kill();
    bool wasHit = CurrentEntity()->WasHit();
    PutBack(mStep);
    // After a miss mStep stays, and the same entity comes again. With two entities and a start at
    // 0, two hits take it to 2, which is past the list and starts the game.
    if (wasHit)
        mStep++;
    if (mStep < _MovingObjectsGO.size())
        StartMovingObjects();
    else
        Game()->StartGameAfterTutorial();
}

} // namespace com::quarrow::ozc::czechrepublicdanceminigamepuzzle
