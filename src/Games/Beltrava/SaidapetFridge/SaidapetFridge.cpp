#include "SaidapetFridge.h"

namespace Quarrow::Puzzles::SaidapetFridgeDoorPuzzle {

COMPONENT(ColorBar)
COMPONENT(SaidapetFridgeDoorPuzzle, PlayClickSound)

enum ColorIndex { None = -1, Red, Green, Yellow, White, Blue, Purple, Brown, Count };

static constexpr std::array cColorSolution = {Yellow, Green, Purple, Brown};
static constexpr float cBarStartXPos = -6.04f, cBarSpacing = 3.987f;

static Color ColorOf(int index) {
    switch (index) {
    case Red: return {1, 0, 0};
    case Green: return {0, 1, 0};
    case Yellow: return {1, 0.92156863f, 0.015686275f};
    case Blue: return {0, 0, 1};
    case Purple: return {0.5f, 0, 0.5f};
    case Brown: return {0.586f, 0.293f, 0};
    default: return {1, 1, 1};
    }
}

void ColorBar::OnPointerClick(PointerEvent&) { Game()->StepAndJudge(*this, Game()->colorChange); }

void ColorBar::ShowFace() { colorBarRender->_Color = ColorOf(Face()); }

bool SaidapetFridgeDoorPuzzle::SetUp() {
    for (size_t i = 0; i < cColorSolution.size(); i++)
        Add(Spawn(colorBarTemplate, puzzleTransform, {cBarStartXPos + cBarSpacing * i, 0}),
            {.count = Count, .start = None, .target = cColorSolution[i]});
    return NeedsAllRight();
}

} // namespace Quarrow::Puzzles::SaidapetFridgeDoorPuzzle
