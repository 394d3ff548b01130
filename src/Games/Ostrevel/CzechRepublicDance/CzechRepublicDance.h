#pragma once
// A folk dance on a square at night. The story opens it, and a tutorial shows one ball after the other until the red one is
// tapped. Then come three waves, in which the bar has to be filled. A yellow bar is held until it has passed the line wholly.
// "CzechRepublic-DanceMiniGamePuzzle"
#include "DanceTutorial.h"
#include "Flow/Flowchart.h"
#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::ozc::czechrepublicdanceminigamepuzzle {

using EntityData = DanceEntityData;
using LevelMap = DanceLevelMap;
using LevelData = DanceLevelData;
using CzechRepublicSpriteData = SpriteRecord;

class CzechRepublicSpriteDatabase : public DataAsset {
public:
    // "Line_normal", "Line_glow" (a hit) and "Line_grey" (a miss); "R_glow", "R_grey" and the same for P and Y.
    std::vector<CzechRepublicSpriteData> FIELD(_CzechRepublicSpriteData);
};

class CzechRepublicDancMiniGameManager : public DanceGame {
public:
    Ref<CzechRepublicSpriteDatabase> FIELD(_PuzzleSpriteDatabase);
    Ref<Label> FIELD(_WaveTMP);
    Ref<Label> FIELD(_LevelSequenceTMP);
    Ref<Object> FIELD(_BarParentT);
    Vec2 FIELD(mNewPos, {-1, 1});  // its place on screens that are wider than tall
    Ref<Object> FIELD(_RightMask); // these lie at the ends of the row, from the game's start on
    Ref<Object> FIELD(_LeftMask);
    Ref<Flow::Flowchart> FIELD(flowchart); // its "isDS12Done" starts the game; without a flowchart it starts at once

    CzechRepublicDancMiniGameManager() : DanceGame({.id = "CzechRepublic-DanceMiniGamePuzzle"}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowMasks(bool shown);

    bool CheckIfDialogsCompleted() const override { return !flowchart || flowchart->Get<bool>("isDS12Done"); }
    Ref<Sprite> GetSprite(const std::string& key) const override;
    Ref<Label> WaveLabel() const override { return _WaveTMP; }
    Ref<Label> SequenceLabel() const override { return _LevelSequenceTMP; }
};

class DanceTutorialManager : public DanceTutorial {
public:
    Ref<Object> FIELD(_TutorialHandPointer); // shown as long as what is on the line wants a finger
    int FIELD(_ObjectIndex);                 // the entity that comes first

    void RestartTutorial(); // the end of a pass: the same entity again, or after a hit the next one

private:
    bool SetUp() override;
    void ResetTutorial() override;
    void StartMovingObjects() override;
    void OnEnteredLine(bool) override { ShowHandPointer(true); }
    void OnLeftLine() override { ShowHandPointer(Wanted() != DanceMove::None); }
    bool IsJudged() const override { return true; }
    void OnHit(Ref<DanceEntity> entity) override;
    void ShowHandPointer(bool status) { SetShown(_TutorialHandPointer, status); }
    std::vector<std::string> InOrder(std::string red, std::string purple, std::string yellow) const override {
        return {red, purple, yellow};
    }
};

} // namespace com::quarrow::ozc::czechrepublicdanceminigamepuzzle
