#pragma once
// A taxi's navigator. The player drags arrows from a small stock into the slots of a program, and GO lets the taxi drive: each
// arrow takes it along the road to the next junction. A level is won when it stops on the destination; a mistake empties the
// program. Solved with the last level.
// "Ethopia-GPSPuzzle"
#include "GpsProgram.h"

#include "App/Localization/LocaleString.h"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/SpriteTable.h"

namespace com::quarrow::ozc::ethopiagpspuzzle {

// What drives. Its picture looks to the right.
class DizezidaPlayerManager : public Component {
public:
    Ref<SpriteRenderer> FIELD(_playerSp);
    Ref<SpriteRenderer> FIELD(_feedbackSprites); // a sign for a mistake
    float FIELD(_PlayerTravelTime, 1);           // seconds of a drive, and of the wait before it

    void SetPlayerEntityUI(Ref<Sprite> player, Ref<Sprite> mistake);
    void TurnPlayerAccordingToMotion(ArrowType direction);
    TweenTicket AddArrowEntityToListAndMove(Vec2 place);
};

// All but the pictures, sounds and buttons in which the twin in the Nimbrel collection differs.
class GpsRoute : public Puzzle {
public:
    Ref<DizezidaPuzzleDatabase> REQUIRED(_PuzzleDatabase);
    Ref<DizezidaGridClass> REQUIRED(_gridItemsHolder);
    Ref<DizezidaPlayerManager> REQUIRED(_PlayerTemplate);
    Ref<DizezidaArrowPlacementData> REQUIRED(_cachedArrowPlacementData); // the program
    Ref<SpriteRenderer> FIELD(_goButton);                                // grey while GO does nothing
    float FIELD(_NextTurnWaitInterval, 1); // the shortest time from one arrow to the next, in seconds

    Ref<DizezidaArrowEntity> REQUIRED(_arrowHolderTemplate);
    Ref<SpriteRenderer> REQUIRED(_arrowTemplate);
    Ref<Object> REQUIRED(_arrowParentHolder);
    float FIELD(_xStartPos, -0.6f); // where the stock of arrows begins, and how far down each next kind is
    float FIELD(_yStartPos, 2.5f);
    float FIELD(_yDiffernece, 2.25f);
    std::vector<Ref<Object>> FIELD(_BoundaryT); // the upper right and the lower left corner of where arrows can be dragged

    Ref<SpriteRenderer> FIELD(_levelFailPanel); // lies over the map after each run
    Ref<Label> FIELD(_levelPanelText);
    LocaleString FIELD(_LevelComplete);
    LocaleString FIELD(_LevelFail);
    LocaleString FIELD(_PuzzleComplete);

    Ref<Object> FIELD(tutorialParent);
    Ref<Object> FIELD(tutPointer);
    std::vector<Ref<Object>> FIELD(tutPointerPositions); // where it points at the arrows, and at GO
    LocaleString FIELD(_Text1);                          // tells about the arrows
    LocaleString FIELD(_Text2);                          // tells about GO

    Ref<SoundClip> FIELD(_ArrowPlaceSound);
    Ref<SoundClip> FIELD(_WrongFeedbackSound);
    Ref<SoundClip> FIELD(_ArrowTurningSound);
    Ref<SoundClip> FIELD(_GoButtonClickSound);

    void OnGoButtonClick();

    // ---- For the arrows ----
    virtual Ref<Sprite> GetGameElementTypeSprite(const std::string& id) const = 0;
    void SetTutorialParentStatus(bool shown);
    void ArrowPlaced();

protected:
    explicit GpsRoute(PuzzleRules rules);

    const LevelData& Level() const { return _PuzzleDatabase->grid_elements._LevelData[mLevels.Current()]; }

private:
    enum class TutorialState { ForArrow, ForGo };

    // ---- In which the twins differ ----
    virtual Ref<Label> TutorialLabel() const = 0;
    virtual void LevelBegins() {}
    virtual Lock LockBar() { return {}; } // locks the bar from GO until the next level is built
    virtual void PlayMovingSound() {}

    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override;
    void ShowSolved() override;
    void Solved() override;

    void InitLevel();
    void GenerateArrowHolderEntity();
    void GeneratePlayerEntity();

    Routine MovePlayerToValidCellItemSingular();
    Routine Follow(ArrowType arrow, DizezidaGridClass::Drive drive);
    Routine OnPuzzleFail(float wait);
    void OnPuzzleComplete(Lock bar);
    Routine ShowLevelPanel(LocaleString text, float wait, Lock bar);
    void ShowLevelPanelOnCompleteAndSkip(float seconds);
    void ChangeLevelFailPanelStatus(bool shown, const std::string& text);

    void UpdateTutorialState(TutorialState state);

    LevelRun mLevels;
    std::vector<Ref<DizezidaArrowEntity>> mArrowHolders;
    Ref<DizezidaPlayerManager> mPlayer;
    Cell mPlayersCell;
    TutorialState mTutorialState = TutorialState::ForArrow;
};

using DizezidaSpriteData = SpriteRecord;

// The pictures are named by the codes of the map, in capitals. "P" is the taxi, "CautionMark" its sign for a mistake, "PA" an
// arrow in a slot, and "Up", "Down", "Left" and "Right" are those in stock. All arrows are drawn upwards.
class DizezidaSpriteDatabase : public DataAsset {
public:
    std::vector<DizezidaSpriteData> FIELD(_DizezidaSpriteData);
};

class EhtiopiaPuzzleManager : public GpsRoute {
public:
    Ref<DizezidaSpriteDatabase> FIELD(_PuzzleSpriteDatabase);
    Ref<Label> FIELD(tutorialText);
    Ref<SoundClip> FIELD(_ArrowMovingSound);

    EhtiopiaPuzzleManager() : GpsRoute({.id = "Ethopia-GPSPuzzle", .hides = Buttons::Close}) {}

    Ref<Sprite> GetGameElementTypeSprite(const std::string& id) const override;

private:
    Ref<Label> TutorialLabel() const override { return tutorialText; }
    void Ready() override { TellStory("EthopiaPuzzleOnStart"); }
    void LevelBegins() override;
    Lock LockBar() override { return DeadButtons(); }
    void PlayMovingSound() override { PlaySound(_ArrowMovingSound, 0.5f); }

    Lock mNoReset; // held on a level with a tutorial
};

} // namespace com::quarrow::ozc::ethopiagpspuzzle
