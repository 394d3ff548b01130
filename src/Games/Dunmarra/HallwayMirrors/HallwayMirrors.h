#pragma once
// A hallway of four walls, one behind the other, each with eight symbols in its mirrors. The player holds a combination, and taps
// the three symbols that it is made of before the timer runs out; that leads on to the next wall. After a wrong three the plague
// doctor strikes, and all begins again; after a time-out a button does that. Solved at the fourth wall.
// "DQ_CH3_SC1_PZ5_Hallway_Mirror_MiniGame"
#include "Games/Base/Puzzle.h"

namespace Quarrow::DQ::Puzzles::CH3_SC1_PZ5_Hallway_Mirror_Minigame {

class HallwayMirrorMinigameManager;

inline constexpr int cLevels = 4, cPlaces = 8, cCombos = 11;
inline constexpr int cParts = 3; // combination c is made of the symbols 3c, 3c + 1 and 3c + 2
template <class T> using ByLevel = std::array<T, cLevels>;
using Look = std::array<Ref<Sprite>, cCombos * cParts>; // by symbol

struct LevelsValuesArray {
    ByLevel<Vec2> FIELD(values);
};

class HallwayMirrorMinigameAsset : public DataAsset {
public:
    std::array<LevelsValuesArray, cLevels> FIELD(_WallsPosition), FIELD(_WallsScale); // by wall, then by where the player stands
    std::array<LevelsValuesArray, cPlaces> FIELD(_SymbolsLocalPositions);             // by place, then by wall
    ByLevel<Vec2> FIELD(_SymbolsLocalScale), FIELD(_BGScale), FIELD(_RedDoorPosition), FIELD(_RedDoorScale);
    std::array<Ref<Sprite>, cCombos> FIELD(_ComboSymbols);
    std::array<Vec2, cCombos> FIELD(_ComboLocalPositionsInHand);
    Look FIELD(_ComponentSymbolsNormal), FIELD(_ComponentSymbolsRed), FIELD(_ComponentSymbolsGreen),
        FIELD(_ComponentSymbolsWhite);
};

class SymbolTapScript : public Piece<HallwayMirrorMinigameManager>, public PointerClickHandler, public TwoThumbs {
public:
    Ref<SpriteRenderer> REQUIRED(_SpriteRenderer);
    Ref<BoxCollider> REQUIRED(mBoxCollider2D);

    void Init(int symbol, int level, int place);
    void EnableCollider();
    void DisableCollider() { mBoxCollider2D->SetEnabled(false); }
    void MakeNormal();
    void MakeWhite();
    void MakeGreen();
    void MakeRed();
    int Combo() const { return _SymbolIndex / cParts; }
    SHOWN(Combo);

    bool _IsPressed = false;
    SHOWN(_IsPressed);
    int _SymbolIndex = 0;

private:
    void OnPointerClick(PointerEvent&) override;
};

class ComboSymbolsScript : public Piece<HallwayMirrorMinigameManager> {
public:
    Ref<SpriteRenderer> REQUIRED(mSpriteRenderer);

    void Init(int combo);
};

class HallwayMirrorMinigameManager : public Puzzle {
public:
    Ref<HallwayMirrorMinigameAsset> REQUIRED(mMinigameData);
    Ref<SymbolTapScript> REQUIRED(mComponentSymbolTemplate);
    Ref<ComboSymbolsScript> REQUIRED(mComboSymbolScript);
    std::vector<Ref<Object>> REQUIRED(mWallsLevels);
    std::vector<Ref<SpriteRenderer>> REQUIRED(mSmokeScreens), REQUIRED(mBlackTransparency); // by level
    Ref<Object> REQUIRED(mBG), REQUIRED(mRedDoor);
    Ref<SpriteRenderer> REQUIRED(mTimerImage); // its parent is the whole display
    Ref<Label> REQUIRED(mCountdownTextField);
    Ref<Object> REQUIRED(mBlackOverlayCollider);
    Ref<Object> REQUIRED(mLevelFailText), REQUIRED(mResetButton), REQUIRED(mBlackTransparencyForLevelFailMessage);
    Ref<Object> REQUIRED(mPlagueDoctorSprite); // has a Skeleton
    std::string FIELD(mENTRY, "entry"), FIELD(mATTACK, "attack");
    Ref<SpriteRenderer> REQUIRED(mPlagueDoctorHittingSlashEffect);
    Ref<Object> REQUIRED(mRedOverlay), REQUIRED(mPlagueDoctorDisappearingEffect), REQUIRED(mPlagueDoctorAppearingEffect);
    Ref<SoundClip> FIELD(mBGSound), FIELD(mIconsTapSound), FIELD(mLevelSolvedSound), FIELD(mWrongSymbolsTappedSound);
    Ref<SoundClip> FIELD(mPlagueDoctorHittingSound), FIELD(crowdisappearingsound), FIELD(crowappearingsound);

    HallwayMirrorMinigameManager();

    void OnPointerClickManager(Ref<SymbolTapScript> symbol);
    void ResetButtonPressed();
    void ResetLevel(); // deals the present wall's symbols anew, none of them chosen

private:
    bool SetUp() override;
    void LayOut() override;
    void Opened() override { sounds.Loop(mBGSound); }
    void ShowSolved() override;

    void InitLevel();
    void Deal(int level, const std::vector<int>& symbols);
    Routine Countdown();
    void StartTimer();
    void StopTimer();
    void DoCheckForReset();
    Routine InitNextLevel();
    Routine DoWallsTransition();
    Routine Strike();

    void PlaceHallway(float seconds);
    void ShowDoctor();
    void LevelFailMessageShow(bool shown);
    void ClearStage();

    int _CurrentComboIndex() const { return mCombos[mCurrentLevel]; }
    SHOWN(_CurrentComboIndex);
    bool _IsTimerGoingOn() const { return mTimer.IsRunning(); }
    SHOWN(_IsTimerGoingOn);

    ByLevel<std::vector<Ref<SymbolTapScript>>> mSymbols;
    Ref<Skeleton> mPlagueDoctorAnim;
    Ref<SortingGroup> mDoctorOrder;
    std::vector<int> mCombos; // by level
    int mCurrentLevel = 0;
    SHOWN(mCurrentLevel);
    TweenTicket mTimer;
};

} // namespace Quarrow::DQ::Puzzles::CH3_SC1_PZ5_Hallway_Mirror_Minigame
