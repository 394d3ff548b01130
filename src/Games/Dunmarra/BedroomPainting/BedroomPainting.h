#pragma once
// A painting of a bedroom, in which the patches of a quilt are bare. The player taps a colour on the palette, and then a patch.
// In its own colour a patch is finished; any other colour stays until it is painted over. Solved when all are finished.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::Dunmarra::CH5::SC1::PZ6_Bedroom_painting_puzzle {

enum class SelectionType { ColorObj, Paper };

class ColorManager;

// A colour on the palette, or an area to paint.
class ColorPaint : public Piece<ColorManager>, public PointerDownHandler {
public:
    SelectionType FIELD(selectionType, SelectionType::ColorObj);
    int FIELD(colorIndex);                        // the index of a colour
    int FIELD(winIndex);                          // the colour that finishes an area
    Ref<Object> FIELD(m_ObjectToDisable);         // lies on an area until the first tap on it
    Color FIELD(defaultColor, Color(1, 1, 1, 0)); // the colour of that object, whenever it is shown or hidden

private:
    void Started() override;
    void OnPointerDown(PointerEvent&) override;
    void ShowObject(bool shown);
};

class PaintingPuzzleManager : public Puzzle {
private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    Ref<ColorManager> mBoard;
};

class ColorManager : public Piece<PaintingPuzzleManager> {
public:
    Ref<Object> FIELD(selection); // the ring round the chosen colour; it lies beside the colours
    Ref<SoundClip> FIELD(m_selectionSound);
    Ref<SoundClip> FIELD(m_paintDropSound);
    std::vector<Color> FIELD(colorList);
    std::vector<Ref<SpriteRenderer>> FIELD(colorObjects);  // the finished parts, by the colour that finishes them
    std::vector<Ref<Object>> FIELD(colorHighlights);       // round the areas that aren't finished
    std::vector<Ref<SpriteRenderer>> FIELD(paintableObjs); // the areas
    Event<> OnReset;

    bool TakesInput() const { return Game()->TakesInput(); }
    bool SetUp();
    void LayOut();
    void ShowReset();
    void ShowSolved();
    void ResetGame() { Game()->Restart(); }
    void SkipGame() { Game()->Skip(); }

    void ChooseColor(const ColorPaint& color);
    void FillColor(Ref<ColorPaint> area);

private:
    Routine Paint(Ref<ColorPaint> area, int color);
    void Unchoose();
    void CheckWinCondition();

    int mSelectedColorIndex = -1;
    int mAreas = 0; // the number of areas on the board
    int mPaintedAreas = 0;
};

} // namespace com::quarrow::Dunmarra::CH5::SC1::PZ6_Bedroom_painting_puzzle
