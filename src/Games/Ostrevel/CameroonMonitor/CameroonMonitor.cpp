/*
 * Steps four buttons through eleven faces, the digits and a symbol, and leaves the judging to the
 * stepping base. SetUp gives the base each button's start and target, a tap asks for a step, and
 * ShowFace turns the face into a sprite.
 */
#include "CameroonMonitor.h"

namespace com::quarrow::ozc::cameroonmonitorscreenlockpuzzle {

DATA_ASSET(CameroonPuzzleDatabase)
COMPONENT(CameroonMonitorButtonController)
COMPONENT(CameroonMonitorPuzzleManager)

constexpr int cSymbolFace = 10; // it comes after the digits

void CameroonMonitorButtonController::OnPointerDown(PointerEvent&) {
    // Face() is still the one before the step: at 9 the next is 9 + 1 = 10, the symbol, and no
    // sound is passed.
    Game()->StepAndJudge(*this, Face() + 1 == cSymbolFace ? nullptr : tapSound);
}

void CameroonMonitorButtonController::ShowFace() {
    // A digit is its own sprite id; only face 10 is swapped for the button's symbolID.
    int id = Face() == cSymbolFace ? symbolID : Face();
    numberSpriteRenderer->_Sprite = GetSpriteFromList(Game()->_PuzzleDatabase, &CameroonPuzzleDatabase::_NumbersSpriteData, id);
}

bool CameroonMonitorPuzzleManager::SetUp() {
    for (const Ref<CameroonMonitorButtonController>& button : {_Button1, _Button2, _Button3, _Button4}) {
        if (button->finalAnswer == cSymbolFace)
            return WrongData("finalAnswer of {} is no digit", button->Who());
        Add(button,
            {.count = cSymbolFace + 1, .start = cSymbolFace, .target = button->finalAnswer, .collider = button->myCollider});
    }
    return NeedsAllRight();
}

} // namespace com::quarrow::ozc::cameroonmonitorscreenlockpuzzle
