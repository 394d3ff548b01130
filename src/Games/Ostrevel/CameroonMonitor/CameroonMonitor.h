#pragma once
// A monitor's lock screen of four buttons. Each shows a symbol at first; taps lead through the digits 0 to 9 and back to the
// symbol. Solved when all four show their own digits, which then turn green.
// "Cameron-MonitorScreenLockPuzzle"
#include "Games/Mechanics/SpriteTable.h"
#include "Games/Mechanics/Stepping.h"

namespace com::quarrow::ozc::cameroonmonitorscreenlockpuzzle {

class CameroonMonitorPuzzleManager;

using CameroonSpriteData = SpriteRecord;

class CameroonPuzzleDatabase : public DataAsset {
public:
    std::vector<CameroonSpriteData> FIELD(_NumbersSpriteData); // "0" to "9", and each button's symbolID
};

class CameroonMonitorButtonController : public Piece<CameroonMonitorPuzzleManager, SteppingPiece>, public PointerDownHandler {
public:
    Ref<SoundClip> FIELD(tapSound); // not heard at the step back to the symbol
    Ref<SpriteRenderer> REQUIRED(numberSpriteRenderer);
    int FIELD(finalAnswer);
    Ref<Collider> FIELD(myCollider);
    int FIELD(symbolID);

private:
    void OnPointerDown(PointerEvent&) override;
    void ShowFace() override;
    void ShowLocked() override { numberSpriteRenderer->_Color = {0, 1, 0}; }
};

class CameroonMonitorPuzzleManager : public SteppingPuzzle {
public:
    Ref<CameroonPuzzleDatabase> FIELD(_PuzzleDatabase);
    Ref<CameroonMonitorButtonController> REQUIRED(_Button1);
    Ref<CameroonMonitorButtonController> REQUIRED(_Button2);
    Ref<CameroonMonitorButtonController> REQUIRED(_Button3);
    Ref<CameroonMonitorButtonController> REQUIRED(_Button4);

    CameroonMonitorPuzzleManager() : SteppingPuzzle({.id = "Cameron-MonitorScreenLockPuzzle"}) {}

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::cameroonmonitorscreenlockpuzzle
