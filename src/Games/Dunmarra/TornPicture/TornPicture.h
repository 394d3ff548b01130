#pragma once
// A book with a torn picture on each page. The player drags its pieces into place; then the whole picture shows, its caption is
// typed out, and a Next button turns the page. Solved with Next on the last page.
// "DQ_CH3_SC2_PZ9_Color_Puzzle"
#include "App/Localization/LocaleString.h"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Draggable.h"

namespace com::quarrow::dq::ColorPuzzle {

class ColorPuzzleManager;

class ColorPuzzleLevelData : public DataAsset {
public:
    struct PieceInfo {
        Ref<Sprite> FIELD(pieceSprite);
        Vec2 FIELD(initPosn);
        Vec2 FIELD(targetPosn); // more than 1 from the others, or pieces are in each other's way
        float FIELD(solnAngle); // the angle that the piece takes when it is picked up
        float FIELD(pieceWidth);
        float FIELD(pieceHeight);
    };
    struct TornPieceInfo {
        Ref<Sprite> FIELD(tornPieceSprite);
        Vec2 FIELD(posn);
    };

    std::vector<Ref<Sprite>> FIELD(pageFlipSprites); // the first two frames of the turn that leaves it
    std::vector<PieceInfo> FIELD(levelPieces);
    TornPieceInfo FIELD(tornPiece);
    Ref<Sprite> FIELD(solvedSprite);
    LocaleString FIELD(solvedText);
};

class PicPiece : public Piece<ColorPuzzleManager, Draggable> {
public:
    Ref<SpriteRenderer> REQUIRED(picPieceRender);
    Ref<SoundClip> FIELD(pickpiece);
    Ref<SoundClip> FIELD(droppiece);
    int FIELD(initPieceLayer, 3);
    int FIELD(pieceDragLayer, 5); // the lowest layer of a dragged piece

    void Init(const ColorPuzzleLevelData::PieceInfo& pieceInfo);

    ColorPuzzleLevelData::PieceInfo info;
    bool isDropped = false; // whether it is in its place

private:
    bool Grip() override;
    Vec2 Limit(Vec2 place) const override;
    void LetGo(bool forced) override;
};

class NextButton : public Component, public PointerClickHandler {
public:
    Ref<SpriteRenderer> REQUIRED(buttonSprite);
    Ref<BoxCollider> REQUIRED(buttonClickArea);

    void SetOn(bool on);
    bool IsOn() const { return buttonClickArea->IsEnabled(); }

private:
    void OnPointerClick(PointerEvent&) override { SetOn(false); }
};

class ColorPuzzleManager : public Puzzle {
public:
    std::vector<Ref<ColorPuzzleLevelData>> FIELD(colorLevelData);
    Ref<PicPiece> REQUIRED(picPieceTemplate);
    Ref<Object> REQUIRED(puzzleTransform); // the pieces' parent; all places are in its units
    Ref<SpriteRenderer> REQUIRED(tornPiece);
    Ref<SpriteRenderer> REQUIRED(solvedPage);
    Ref<Object> REQUIRED(flippedPage); // there from the first turn on
    Ref<Label> REQUIRED(levelCompleteText);
    std::vector<Ref<SpriteRenderer>> REQUIRED(levelFlipStates); // frames of a turning page: the first, the second, the last of
                                                                // the first turn, the last of all other turns
    std::vector<Ref<Sprite>> FIELD(blankPageFlip);              // the sprites of these frames for the first turn
    Ref<NextButton> REQUIRED(nextButton);
    Ref<SoundClip> FIELD(pageturn);
    Ref<SoundClip> FIELD(texttype);
    float FIELD(xMin, -6.6f);
    float FIELD(xMax, 6.8f);
    float FIELD(yMin, -4.8f);
    float FIELD(yMax, 4.8f);
    float FIELD(xMinFourByThree, -6.2f);
    float FIELD(xMaxFourByThree, 6.4f);

    ColorPuzzleManager();
    void ResetGame() override; // resets only the open page

    Box Limits() const;
    void Drop(PicPiece& piece);

    int picPieceMaxLayer = 4; // the highest order of a piece that was left lying

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowTexts() override { UpdateCaption(); }
    void ShowSolved() override;

    void LeaveLying(PicPiece& piece);
    Routine FinishPage();
    Routine TypeCaption();
    Routine TurnPage();

    void LoadPage();
    void ClearPage();
    void RemovePieces();
    void ShowPicture();
    void DressFrames(const std::vector<Ref<Sprite>>& sprites, size_t atMost);
    void ShowFrame(int shown);
    void UpdateCaption();
    const ColorPuzzleLevelData& Page() const { return *colorLevelData[mCurrentLevel]; }

    int mCurrentLevel = -1; // before the first turn
    std::vector<Ref<PicPiece>> mPieces;
};

} // namespace com::quarrow::dq::ColorPuzzle
