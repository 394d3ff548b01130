#pragma once
// A painting with six bulbs beside it. Each tap gives a bulb the next of six colours, and repaints its part of the painting.
// Solved when all six have their own colours: the painting slides apart, and shows a clock.
// "Bay-Breeze-Ct-PainntingPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::paintingpuzzle {

class PaintingPuzzleManager;

using PaintingSpriteData = SpriteRecord;

// The ids are colours, "0" to "5"; those of the grey pictures are places in paintingParts.
class PaintingPuzzleColorDatabase : public DataAsset {
public:
    std::vector<PaintingSpriteData> FIELD(_SkySpriteData);
    std::vector<PaintingSpriteData> FIELD(_GazeboSpriteData);
    std::vector<PaintingSpriteData> FIELD(_GrassSpriteData);
    std::vector<PaintingSpriteData> FIELD(_WaterSpriteData);
    std::vector<PaintingSpriteData> FIELD(_TreesSpriteData);
    std::vector<PaintingSpriteData> FIELD(_LeavesSpriteData);
    std::vector<PaintingSpriteData> FIELD(_GreyscaleSpriteData);
    std::vector<PaintingSpriteData> FIELD(_BulbSpriteData);
};

class PaintinPuzzleLight : public Piece<PaintingPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SpriteRenderer> REQUIRED(correspondingPaintingPart);
    Ref<SpriteRenderer> REQUIRED(mySpriteRenderer);
    Ref<Collider> FIELD(myCollider);
    float FIELD(halfAnimDuration); // seconds
    int FIELD(winningColorID);
    int FIELD(initClickCount);    // the colour at the start
    int FIELD(paintingPartValue); // 0 sky, 1 gazebo, 2 grass, 3 water, 4 trees, 5 leaves
    Ref<SoundClip> FIELD(lightTapSound);

    // One that isn't active may be an item that the player hasn't put in yet.
    bool IsRight() const override { return IsActive() && SteppingPiece::IsRight(); }

private:
    void Enabled() override { ShowColor(); }
    void Started() override;
    void OnPointerDown(PointerEvent&) override;
    Routine ChangeColor();
    void ShowFace() override;
    void Fade(float alpha, float seconds);
    void ShowColor();
};

class PaintingPuzzleManager : public SteppingPuzzle {
public:
    Ref<PaintingPuzzleColorDatabase> FIELD(_PuzzleDatabase);
    Ref<Object> FIELD(timeTextBg);
    std::vector<Ref<SpriteRenderer>> FIELD(paintingParts);
    Ref<Object> FIELD(paintingPartParent);
    Ref<Object> FIELD(clockParent);
    Ref<Object> FIELD(topSlice);
    Ref<Object> FIELD(bottomSlice);
    Ref<Object> FIELD(topPoint); // the slices slide to the local heights of these two
    Ref<Object> FIELD(bottomPoint);
    Ref<SoundClip> FIELD(doorSlideSound);

    PaintingPuzzleManager() : SteppingPuzzle({.id = "Bay-Breeze-Ct-PainntingPuzzle"}) {}

    Ref<Sprite> SpriteOf(int table, int id) const; // the tables count in the order of the database's fields

private:
    bool SetUp() override;
    void LayOut() override;
    void Solved() override;

    void PlayPaintingAnimation();
};

} // namespace com::quarrow::ozc::paintingpuzzle
