#pragma once
// Sheets of paper that want a brush and a mix of colours each. The player taps a brush, then the pots of the mix, and then a
// sheet. Solved when all are painted.
// The board gives the id.
#include "Games/Base/Puzzle.h"

namespace com::quarrow::Dunmarra::CH5::SC3::PZ10_Library_painting_puzzle {

enum class InteractableType { Color, Brush, Paper };
enum class BrushType { Brush_A, Brush_B, Brush_C, None };

class PaintingManager;

class InteractableItem : public Piece<PaintingManager>, public PointerDownHandler {
public:
    InteractableType FIELD(type, InteractableType::Color);
    Ref<Object> FIELD(glow); // shown while a brush or a pot is chosen; without one it can't be
    BrushType FIELD(brushType, BrushType::None);
    int FIELD(m_colorCount);                                // what a pot adds to the mix
    BrushType FIELD(requiredBrushType, BrushType::Brush_A); // the brush that a paper needs
    int FIELD(m_requiredCount);                             // the mix that it wants

private:
    void OnPointerDown(PointerEvent&) override;
};

class LibraryPaintingPuzzleManager : public Puzzle {
public:
    LibraryPaintingPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset}) {}

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowReset() override;
    void ShowSolved() override;

    Ref<PaintingManager> mBoard;
};

class PaintingManager : public Piece<LibraryPaintingPuzzleManager> {
public:
    BrushType FIELD(brushType, BrushType::None); // the brush at first. A reset takes it away
    Ref<SpriteRenderer> FIELD(correctSprite);
    Ref<SpriteRenderer> FIELD(wrongSprite);
    Ref<SoundClip> FIELD(m_brushSound);
    Ref<SoundClip> FIELD(m_colorSound);
    Ref<SoundClip> FIELD(m_colorFillSound);
    Ref<Object> FIELD(finalPainting);
    std::vector<Ref<InteractableItem>> FIELD(brushes), FIELD(colors), REQUIRED(papers);

    bool TakesInput() const { return Game()->TakesInput(); }
    void LayOut();
    void ResetGame() { Game()->Restart(); }
    void SkipGame() { Game()->Skip(); }
    void ShowSolved();
    void OnBrush(BrushType brush);

    void TapBrush(const InteractableItem& brush);
    void TapColor(const InteractableItem& pot);
    void TapPaper(Ref<InteractableItem> paper);

private:
    Routine StatusAnim(Ref<SpriteRenderer> mark, Vec2 place);
    Routine FillPaper(Ref<InteractableItem> paper);
    void CheckCondition();

    BrushType mBrush = BrushType::None; // the chosen one
    int mMix = 0;
    int mColoredPapers = 0;
};

} // namespace com::quarrow::Dunmarra::CH5::SC3::PZ10_Library_painting_puzzle
