#include "AdoniMill.h"

namespace Quarrow::Chapter3::AdoniPuzzle {

COMPONENT(Adoni_Digit)
COMPONENT(Adoni_Puzzle_Handler, OnClickReset, OnClickSkip)

void Adoni_Puzzle_Handler::Solved() {
    LockAll();
    lightSpriteRenderer->_Sprite = ligthsprite.at(1);
}

} // namespace Quarrow::Chapter3::AdoniPuzzle
