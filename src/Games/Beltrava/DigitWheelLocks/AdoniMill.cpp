#include "AdoniMill.h"

namespace Quarrow::Chapter3::AdoniPuzzle {

COMPONENT(Adoni_Digit)
COMPONENT(Adoni_Puzzle_Handler, OnClickReset, OnClickSkip)

bool Adoni_Puzzle_Handler::SetUp() {
    return ligthsprite.size() >= 2 ? AddWheels(adoni_Digits, {1, 3, 2, 7}) : WrongData("needs two pictures in ligthsprite");
}

void Adoni_Puzzle_Handler::LayOut() {
    PutAtStart();
    lightSpriteRenderer->_Sprite = ligthsprite[0];
}

void Adoni_Puzzle_Handler::Solved() {
    LockAll();
    lightSpriteRenderer->_Sprite = ligthsprite[1];
}

} // namespace Quarrow::Chapter3::AdoniPuzzle
