/*
 * Turns the stones and keeps count of those that stand right. The stones share the handler's list
 * correctstone: a tap turns a stone, reads its new angle and enters or removes it, and when it has
 * just come right, the handler compares the length of the list with wincount.
 */
#include "WarragulStones.h"

#include "App/Sound/OptionalSound.h"

namespace quarrow::chapter2::waragualstoenpuzzle {

COMPONENT(WaragualStonePuzzleHandler, PuzzleSolvecheck)
COMPONENT(StoneHandler, initdata)

void WaragualStonePuzzleHandler::PuzzleSolvecheck() {
    if (mIsSolved || std::ssize(correctstone) != wincount)
        return;
    mIsSolved = true;
    for (const Ref<StoneHandler>& stone : correctstone)
        for (const Ref<Collider>& collider : stone->Owner()->GetAllBelow<Collider>())
            collider->SetEnabled(false);
    RunBlock(blockReference);
}

void StoneHandler::OnPointerClick(PointerEvent&) {
    static constexpr float cLeftEnd = 60, cRightEnd = 300;
    ReadAngle();
    PlaySoundIfSet(moveSound);
    // The swing goes through 0: with a step of 30 it is 60, 30, 0, 330, 300 and back. It turns
    // back just on an exact 60 or 300, so the steps have to land on both.
    if (z == cLeftEnd)
        rottype = 1;
    else if (z == cRightEnd)
        rottype = 0;
    Owner()->SetLocalAngle(Owner()->LocalAngle() + (rottype == 0 ? rotIncreament : -rotIncreament));
    ReadAngle();
    if (UpdateCorrectStones()) {
        RunBlock(correctblockReference);
        puzzleHandler->PuzzleSolvecheck();
    }
}

void StoneHandler::initdata() {
    if (UpdateCorrectStones()) {
        puzzleHandler->PuzzleSolvecheck();
        RunBlock(correctblockReference);
    }
}

// Rounding makes the exact comparisons of z possible: 59.99 becomes 60, and 359.8 becomes 360 and
// so 0.
void StoneHandler::ReadAngle() { z = static_cast<float>(RoundToInt(Owner()->LocalAngle()) % 360); }

// A target may be written as -330 in place of 330. The sign has no meaning.
bool StoneHandler::UpdateCorrectStones() {
    std::vector<Ref<StoneHandler>>& right = puzzleHandler->correctstone;
    auto place = std::ranges::find(right, Ref(this));
    bool wasRight = place != right.end(), isRight = std::abs(z) == std::abs(targetRot);
    if (isRight && !wasRight)
        right.push_back(this);
    else if (!isRight && wasRight) {
        right.erase(place);
        RunBlock(wrongblockReference);
    }
    return isRight && !wasRight;
}

} // namespace quarrow::chapter2::waragualstoenpuzzle
