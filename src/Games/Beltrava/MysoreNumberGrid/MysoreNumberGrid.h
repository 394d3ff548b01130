#pragma once
// A start pad, twelve numbered buttons and a hexagon. The player drags a path from button to neighbouring button, and each adds
// its number to a sum that begins at 20. Solved when the path enters the hexagon with exactly 75; with any other sum it starts
// again. "Mysore-GridPuzzle"
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/DrawnPath.h"
#include "Games/Mechanics/Grid.h"

namespace com::quarrow::bx::MysoreGridPuzzle {

class MysoreGridPuzzleManager;

// Button 0 is the start pad, 1 to 12 lie in three rows of four, and 13 is the hexagon. Places are in the background's units.
class MysoreGridPuzzleScriptableObject : public DataAsset {
public:
    std::vector<int> FIELD(_NumbersOnButtons);
    Vec2 FIELD(_PositionOfButton0);
    Vec2 FIELD(_SizeOfButton0);
    Vec2 FIELD(_PositionOfButton13);
    float FIELD(_RadiusOfButton13, 0);
    Vec2 FIELD(_PositionOfButton1);
    float FIELD(_RadiusOfGridButtonsInRectangle, 0);
    Vec2 FIELD(_PositionOfFirstLine);
    Vec2 FIELD(_PositionOfLastLine);
    float FIELD(_WidthOfColumn, 0);
    float FIELD(_HeightOfRow, 0);
    std::vector<int> FIELD(_SolutionWhichButtonsVisitedInOrder); // only the first eight are used: the hexagon follows by itself

    Grid Buttons() const { return {4, 3, {_WidthOfColumn, _HeightOfRow}, _PositionOfButton1}; }
    Cell CellOf(int button) const { return Buttons().CellOf(button - 1); }
    Vec2 PlaceOf(int button) const { return Buttons().PlaceOf(CellOf(button)); }
    std::optional<int> FindButtonID(Vec2 place) const;
    bool AllowsMove(int from, int to) const;
};

class BGTouchResponseScript : public Piece<MysoreGridPuzzleManager>, public BeginDragHandler, public DragHandler {
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

    FingerWay mFinger;
};

class RedHexagonFlashingScript : public Piece<MysoreGridPuzzleManager> {
public:
    void RedFlashStart();
    void RedHexagonFlashResetOnDisable() { mRedFlash.Stop(); }
    bool IsFlashing() const { return mRedFlash.IsRunning(); }
    void ShowRed(bool shown) const;

private:
    Routine Flash();

    RoutineTicket mRedFlash;
};

class MysoreGridPuzzleManager : public Puzzle {
public:
    Ref<MysoreGridPuzzleScriptableObject> REQUIRED(mPuzzleData);
    std::vector<Ref<Label>> FIELD(numberLabels); // by button
    Ref<Object> FIELD(mGreenLine1Active);        // the template for a straight piece of path, drawn upright
    Ref<Object> FIELD(mGreenLine2Active);        // the template for a slanting one, drawn towards the next column and row
    Ref<Object> FIELD(mGreenLine3Active);        // the template for the last piece of path
    Ref<Object> FIELD(mButton1Active);           // the template for a lit button
    Ref<Object> FIELD(mButton2Active);           // the template for the lit hexagon
    Ref<RedHexagonFlashingScript> REQUIRED(mButton2Active_Red);
    Ref<Object> REQUIRED(glowParent); // the parent of the copies
    Ref<Object> REQUIRED(mBG);
    Ref<SoundClip> FIELD(lineglowsound);
    Ref<SoundClip> FIELD(incorrectsound);
    Ref<SoundClip> FIELD(completesound);

    MysoreGridPuzzleManager() : Puzzle({.id = "Mysore-GridPuzzle"}) {}

    void PlayLineGlowSound() { PlaySound(lineglowsound); }
    void PlayIncorrectSequenceSound() { PlaySound(incorrectsound); }
    void PlayPuzzleCompleteSound() { PlaySound(completesound); }

    // Their places are on the board.
    bool OnBeginDragManager(Vec2 place); // whether this drag draws
    void OnDragManager(Vec2 place);

private:
    bool SetUp() override;
    void LayOut() override { InitPuzzle(); }
    void ShowSolved() override;
    void Closed() override;

    void InitPuzzle();
    std::optional<int> ButtonAt(Vec2 place) const;
    void ShowNumberOn(int button, int number) const;
    void DrawOnScene(int from, int to);
    void DrawLine(int from, int to);
    void EnterHexagon();
    void DrawLastLine();
    void LightHexagon();

    DrawnPath<int> mPath;
    int mCurrentSum = 0;
};

} // namespace com::quarrow::bx::MysoreGridPuzzle
