#pragma once
// A neon sign. The player lights its dark tubes in one stroke, from dot to dot and each of them once; a stroke that is stuck
// needs a reset. Solved after three signs. "Launceston-Lightpuzzle"
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/LevelRun.h"
#include "Games/Mechanics/Stroke.h"

namespace Quarrow::Puzzles::Launceston_LightPuzzle {

class LightLevelData : public DataAsset {
public:
    struct DotData {
        Vec2 FIELD(defaultPosn);
        std::vector<int> FIELD(connectedDotIndexes); // each line has to be listed at both of its dots
    };
    std::vector<DotData> FIELD(dotDict);
};

class LightManager;

class Dot : public Piece<LightManager>, public PointerDownHandler {
public:
    void SetUp(int index, Vec2 place);
    int Index() const { return mIndex; }

private:
    void OnPointerDown(PointerEvent& event) override;

    int mIndex = 0;
};

class LightManager : public Puzzle, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    // The parent of dots and lines. A press on it continues a line that was let go between two dots.
    Ref<Object> REQUIRED(_EntitiesParent);
    Ref<Dot> REQUIRED(dotTemplate);
    Ref<SpriteRenderer> REQUIRED(darkLineTemplate); // lines lie along x
    Ref<SpriteRenderer> REQUIRED(userLineTemplate);
    Ref<Sprite> FIELD(validLine); // a line that has reached its dot
    std::vector<Ref<LightLevelData>> REQUIRED(levelDict);
    int FIELD(currentPuzzleLevel, 0);     // the first that is played
    float FIELD(connectLineLength, 3.6f); // the length of a line's picture, in units
    Ref<SoundClip> FIELD(_Click);
    Ref<Object> FIELD(strokeMark); // stands where the stroke does

    LightManager();

    void ResetPuzzle() { Restart(); }
    int CurrentLevel() const { return mLevels.Current(); }
    SHOWN(CurrentLevel);

private:
    friend class Dot;

    bool SetUp() override;
    void LayOut() override { mLevels.LayOut(); }
    void InitializePuzzle();
    void DrawPattern();

    void PressDot(int dot);
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override { mIsDrawing = false; }

    Ref<Dot> DotAt(Vec2 place) const;
    bool IsValid(int dot) const;
    bool IsFull(int dot) const;
    void DrawPendingLine(Vec2 place);
    void CompleteCurrentLine(int dot);
    void MoveMark();
    void ValidateSolution();

    void DrawLineBetweenDots(const Ref<SpriteRenderer>& line, Vec2 from, Vec2 to) const;
    Vec2 PlaceOf(int dot) const { return Dots().at(dot).defaultPosn; }
    const std::vector<LightLevelData::DotData>& Dots() const { return levelDict[mLevels.Current()]->dotDict; }

    LevelRun mLevels;
    Stroke<int> mStroke;
    bool mIsDrawing = false; // whether this drag continues the stroke
    FingerWay mFinger;
    std::vector<Ref<Dot>> mDots;
    std::vector<Ref<SpriteRenderer>> mDarkLines, mDrawnLines;
    Ref<SpriteRenderer> mOpenLine; // the line that hasn't reached a dot yet
};

} // namespace Quarrow::Puzzles::Launceston_LightPuzzle
