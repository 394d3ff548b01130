#pragma once
// A telephone whose keys are a lock: the right number slides the drawer under it open. KeypadLock.h tells the rest.
// "Shivpur-TelephonePuzzle"
#include "Games/Beltrava/KeypadLock/KeypadLock.h"

namespace Quarrow::Chapter4::Shivpur_DialPuzzle {

class Shivpur_Puzzle_Manager : public KeypadLock {
public:
    Ref<Object> FIELD(drawer);
    Ref<SoundClip> FIELD(click1), FIELD(click2), FIELD(clcik3), FIELD(click4), FIELD(click5), FIELD(click6);
    Ref<SoundClip> FIELD(drawersound);

    Shivpur_Puzzle_Manager() : KeypadLock({.id = "Shivpur-TelephonePuzzle"}) {}

private:
    bool SetUp() override { return SetUpDisplay({.restColor = {0, 0, 0}}); }
    void Solved() override { Play(LocalMoveYTo(drawer, -2.72f, 0.5f)); }

    void Digit(int digit) override;
    void Delete() override;
    void Enter() override;
};

} // namespace Quarrow::Chapter4::Shivpur_DialPuzzle
