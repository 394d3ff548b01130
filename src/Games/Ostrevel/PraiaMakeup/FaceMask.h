#pragma once
#include "Games/Mechanics/LevelRun.h"

namespace Games {

enum class PraiaSpriteType {
    OutputFace, // by level: what the face has to look like
    MouthLeft,
    LeftEye,
    LeftSideNose,
    MouthRight,
    RightEye,
    RightSideNose,
    LevelIcon, // by level: the mark that it is done
    TopLeftFace,
    TopRightFace,
    BottomLeftFace,
    BottomRightFace
};

// The base of the make-up puzzles. Things from a plate are put on a face, and clay is painted: it reaches the areas that nothing
// covers. Whenever nothing lies on the face, it is compared with the level's target.
class FaceMask : public Puzzle {
public:
    // The areas, in the order of the codes.
    Ref<SpriteRenderer> REQUIRED(topLeftFaceSpriteRenderer), REQUIRED(topRightFaceSpriteRenderer);
    Ref<SpriteRenderer> REQUIRED(bottomLeftFaceSpriteRenderer), REQUIRED(bottomRightFaceSpriteRenderer);
    Ref<SpriteRenderer> REQUIRED(leftEyeRenderer), REQUIRED(rightEyeRenderer);
    Ref<SpriteRenderer> REQUIRED(leftSideNoseRenderer), REQUIRED(rightSideNoseRenderer);
    Ref<SpriteRenderer> REQUIRED(leftSideMouthRenderer), REQUIRED(rightSideMouthRenderer);
    // Has a text for each level, and in it a digit for each area: 0 blue, 1 green, 2 brown, 3 yellow, 4 bare.
    std::vector<std::string> FIELD(outputString);

    // The pictures of the slices, the leaf and the masks on the face. Those that lie there now are active.
    Ref<SpriteRenderer> REQUIRED(cucumberEyesLeftRenderer), REQUIRED(cucumberEyesRightRenderer);
    Ref<SpriteRenderer> REQUIRED(nosePadRenderer), REQUIRED(orangeLipsRenderer);
    Ref<SpriteRenderer> REQUIRED(bottomFaceGuardRenderer), REQUIRED(leftFaceGuardRenderer);

    // The plate.
    Ref<Object> REQUIRED(cucumber_01), REQUIRED(cucumber_02), REQUIRED(leaf), REQUIRED(orange), REQUIRED(bottomMask);
    Ref<Object> REQUIRED(halfmask), REQUIRED(blueFacePack), REQUIRED(greenFacePack), REQUIRED(brownFacePack);
    Ref<Object> REQUIRED(yellowFacePack);
    Ref<Object> FIELD(chosenMark); // lies among the things on the plate, and goes to the chosen one

    Ref<SpriteRenderer> FIELD(outputFace);
    std::vector<Ref<SpriteRenderer>> FIELD(levelIndicator);
    Ref<Object> FIELD(levelCompletePanel);
    Ref<Object> FIELD(level04Emotions), FIELD(level05Emotions); // shown from the end of that level on
    Ref<SoundClip> FIELD(applyClaySound), FIELD(levelComplete);
    Ref<SoundClip> FIELD(placeCucumber), FIELD(placeLeaf), FIELD(placeLemon), FIELD(placeMask);
    Ref<SoundClip> FIELD(itemRemoveSound), FIELD(removeLeaf), FIELD(removeLemon), FIELD(removeMask);

    // ---- For the board's buttons ----
    void OnItemClicked(int index); // 1 cucumber, 2 leaf, 3 orange, 4 bottom mask, 5 half mask, 6 to 9 the clays
    void OnFaceClicked(int index); // 0 left eye, 1 right eye, others the rest of the face
    void OnItemClicledOnFace(Ref<Object> item);
    void EnableObjectOnPlate(Ref<Object> item);
    void EnableCucumberObject();
    void ResetButton() { ResetFaceValues(); }
    void DisableLevelFailPanel() { SetShown(levelCompletePanel, false); }

protected:
    explicit FaceMask(PuzzleRules rules);

private:
    virtual Ref<Sprite> GetSpriteFromList(PraiaSpriteType type, int key) const = 0;
    virtual void ShowAfresh() {} // when the solved puzzle is opened again

    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;
    void Solved() override;

    void BeginLevel();
    void SetLevelIndicators(int done);
    void ResetFaceValues();
    void Unchoose();
    void ShowChosen(const Ref<Object>& item);

    void AddEye(int eye);
    void Put(Ref<Object> item, Ref<SpriteRenderer> onFace, Ref<SoundClip> sound);
    void AddPaste(int color);

    void CheckForOutput();
    void TellLevelEnd() const;
    Routine EndLastLevel();

    struct Area {
        PraiaSpriteType type;
        Ref<SpriteRenderer> renderer;
    };
    std::string CodeOf(const Area& area) const;

    std::vector<Area> mAreas;
    std::vector<Ref<SpriteRenderer>> mCovers;
    std::vector<Ref<Object>> mPlate; // by the number of the item; 0 is the first cucumber
    int mSelectedItemIndex = 0;
    LevelRun mLevels;
    bool mWasSolved = false;
};

} // namespace Games
