#pragma once
// A lock of three rings round a centre, with eight icons on each and one empty place. The player turns a ring, by itself or by
// one of its icons, and it snaps to the nearest spoke. A tap slides an icon along its spoke into the empty place, or between
// the inner ring and the centre. Solved when each ring holds its own icons.
// "DQ_CH3_SC2_PZ8_Drawer_Puzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Notches.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::DQ::Puzzles::CH3_SC2_PZ8_Drawer_Puzzle {

class DrawerPuzzleManager;

struct SpriteSlotAttributes {
    int FIELD(_NumDia);         // 0 to 3: the line through the centre, counted clockwise
    int FIELD(_PosOnDia);       // its ring; negative on the line's other half
    int FIELD(_FinalDialIndex); // the ring where it belongs
};

// Yellow is the inner ring, red the outer. All icons that start on a ring show its first sprite.
class DrawerPuzzleAsset : public DataAsset {
public:
    std::vector<Ref<Sprite>> FIELD(_SpritesInYellowDial);
    std::vector<Ref<Sprite>> FIELD(_SpritesInBlueDial);
    std::vector<Ref<Sprite>> FIELD(_SpritesInRedDial);
    std::vector<Vec2> FIELD(_LocalPositionsOfSpritesInYellowDial);
    std::vector<Vec2> FIELD(_LocalPositionsOfSpritesInBlueDial);
    std::vector<Vec2> FIELD(_LocalPositionsOfSpritesInRedDial);
    std::vector<SpriteSlotAttributes> FIELD(_SpritesInfoForSpritesInYellowDial);
    std::vector<SpriteSlotAttributes> FIELD(_SpritesInfoForSpritesInBlueDial);
    std::vector<SpriteSlotAttributes> FIELD(_SpritesInfoForSpritesInRedDial);
    Vec2 FIELD(_LocalPositionOfEmptySlotAtStart);
};

// Spoke and position are the ring's own, and turn with it.
struct Place {
    int ring = 0; // 0 is the centre
    int spoke = 0;
    Vec2 position = {};
};

class DialRotationScript : public Piece<DrawerPuzzleManager, Turnable> {
public:
    int FIELD(mDialIndex); // 1 to 3

private:
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;
};

class IconTouchScript : public Piece<DrawerPuzzleManager, Turnable>, public PointerDownHandler, public PointerUpHandler {
public:
    Place start, place;
    int _FinalDialIndex = 0;

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    bool Grip() override;
    void Turn(float degrees) override;
    void LetGo(bool forced) override;
    Vec2 FromCentre(Vec2 world) const override;

    Vec2 mBeginTouchPositionLocal;
    bool mIsTap = false; // the press is still a tap
};

class DrawerPuzzleManager : public Puzzle {
public:
    Ref<DrawerPuzzleAsset> REQUIRED(mPuzzleData);
    Ref<Object> REQUIRED(_BG);                 // its origin is the rings' centre
    std::vector<Ref<Object>> REQUIRED(mDials); // the centre, then the rings
    Ref<Object> REQUIRED(mTransformOfEmptySlot);
    Ref<IconTouchScript> REQUIRED(mSpriteTemplate);
    Ref<SoundClip> FIELD(mIconShiftSound);
    Ref<SoundClip> FIELD(mDialRotateSound);
    Ref<SoundClip> FIELD(icontouchclip);

    DrawerPuzzleManager() : Puzzle({.id = "DQ_CH3_SC2_PZ8_Drawer_Puzzle", .pausesUnder = cAnyCover}) {}

    void TurnDial(int ring, float degrees);
    Routine DialSnappingManager(int ring, bool back);
    Routine IconShiftingManager(Ref<IconTouchScript> icon);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    bool AddIcons(int ring, const std::vector<Ref<Sprite>>& sprites, const std::vector<Vec2>& positions,
                  const std::vector<SpriteSlotAttributes>& infos);
    void Put(Ref<Object> object, const Place& place);
    void KeepIconsUpright();
    void CountSteps(int ring);
    bool IsBesideEmpty(const Place& place) const;
    bool IsGameOver() const;

    std::vector<Ref<IconTouchScript>> mIcons; // ring after ring, as they start
    std::vector<Notches> mDialSteps;          // the steps of the dials, in the order of mDials
    Place mEmpty;
};

} // namespace Quarrow::DQ::Puzzles::CH3_SC2_PZ8_Drawer_Puzzle
