/*
 * Gives each tile its list of pictures and the face that it must show, and leaves stepping and
 * judging to the base class.
 */
#include "SingletonShapes.h"

#include "Games/Mechanics/SolvedPicture.h"

namespace Quarrow::Puzzles::Singleton_ShapeMatchPuzzle {

COMPONENT(Shape)
COMPONENT(ShapeMatchManager)

static constexpr int cPictures = 4;

void Shape::OnPointerClick(PointerEvent&) { Game()->StepAndJudge(*this, Game()->_TapSound); }

bool ShapeMatchManager::SetUp() {
    if (std::ssize(_ShapesEntities) != shapeCount)
        return WrongData("needs {} _ShapesEntities, and has {}", shapeCount, _ShapesEntities.size());
    for (size_t i = 0; i < _ShapesEntities.size(); i++) {
        const Ref<Shape>& tile = _ShapesEntities[i];
        // An empty entry is skipped but keeps its index, on which the pictures and targets of the
        // other tiles depend.
        if (!tile)
            continue;
        tile->mSpriteList = i == 0 ? _StarShapesSprites : i == 1 ? _CircleShapesSprites : _PlusShapesSprites;
        // Tiles 0 and 1 want face 3, any later one face 2.
        Add(tile, {.count = cPictures, .target = i < 2 ? 3 : 2});
    }
    return NeedsAllRight();
}

void ShapeMatchManager::ShowSolved() { ShowSolvedPicture(_ShapesHolderParent, _SkipPuzzleGO, true); }

} // namespace Quarrow::Puzzles::Singleton_ShapeMatchPuzzle
