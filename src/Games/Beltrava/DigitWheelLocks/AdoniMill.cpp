/*
 * Shows the second entry of ligthsprite on solving, so that list needs at least two.
 */
#include "AdoniMill.h"

namespace Quarrow::Chapter3::AdoniPuzzle {

COMPONENT_AS(Adoni_Digit, DigitWheel)
COMPONENT(Adoni_Puzzle_Handler, OnClickReset, OnClickSkip)

void Adoni_Puzzle_Handler::Solved() { lightSpriteRenderer->_Sprite = ligthsprite.at(1); }

} // namespace Quarrow::Chapter3::AdoniPuzzle
