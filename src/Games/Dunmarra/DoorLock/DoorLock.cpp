/*
 * Builds the wheels from one template and rolls them by swipes until they show the numbers in
 * M_FinalIds. A swipe goes from the wheel to the manager's Roll, which holds a lock while the
 * strip moves and checks for the win afterwards. SetUp has to call Initialized on each copy, since
 * that gives the strip its places.
 */
#include "DoorLock.h"

#include "App/Sound/OptionalSound.h"

namespace Quarrow::DQ::Puzzles::CH4::PZ8::DoorLockPuzzle {

COMPONENT(NumberIdentity)
COMPONENT(ArrangeNumber)
COMPONENT(DoorLockPuzzleManager, ResetPuzzle)

static constexpr int cWheels = 5, cDigits = 10;
static constexpr float cShortestSwipe = 0.1f; // pixels

// ---- A wheel ----

void ArrangeNumber::Initialized() {
    std::vector<Vec2> places;
    // With a Y_Offset of 1.95 the places lie 0, 1.95, 3.9 and so on below the start.
    for (int place = 0; place < cDigits; place++)
        places.push_back(NumberStartPos->LocalPosition() - Vec2(0, Game()->Y_Offset * place));
    mStrip = RollingStrip(places, RollingStrip::Window::AtFirst);
}

// A swipe to the side turns it down.
int ArrangeNumber::StepOf(const PointerEvent& finger) const {
    // 40 pixels up give 1 and 40 down give -1; a way of 0.1 pixels or less gives 0.
    Vec2 way = finger.screen - finger.pressed;
    return way.Length() <= cShortestSwipe ? 0 : way.y > 0 ? 1 : -1;
}

void ArrangeNumber::OnSwipe(int steps) {
    if (Game()->TakesInput() && Game()->M_combination != this) // the template may lie on the board too
        Schedule(Game()->Roll(this, steps));
}

Tween ArrangeNumber::Roll(int steps) {
    Step(steps);
    return mStrip.Roll(steps, Game()->M_lerpTime);
}

void ArrangeNumber::ShowFace() {
    std::vector<Ref<Object>> order;
    // With face 7 the order is 7, 8, 9, 0, 1 up to 6, so the digit that counts comes first.
    for (int place = 0; place < cDigits; place++)
        order.push_back(Numbers[(Face() + place) % cDigits]->Owner());
    mStrip.Put(order);
}

// ---- The door ----

bool DoorLockPuzzleManager::SetUp() {
    if (M_combination->Numbers.size() < cDigits || M_FinalIds.size() < cWheels)
        return WrongData("needs ten Numbers on a wheel, and M_FinalIds for five wheels");
    for (int i = 0; i < cWheels; i++) {
        // With an X_Offset of 2.61 the third wheel stands 5.22 to the right of the first.
        Vec2 place = m_startposCombination->LocalPosition() + Vec2(X_Offset * i, 0);
        Ref<ArrangeNumber> wheel = Spawn(M_combination, ParentCombination, place);
        wheel->Owner()->SetAngle(0);
        wheel->Initialized();
        Add(wheel, {.target = M_FinalIds[i]});
    }
    return NeedsAllRight();
}

Routine DoorLockPuzzleManager::Roll(Ref<ArrangeNumber> wheel, int steps) {
    Lock busy = Busy();
    PlayKeySelectAudio();
    co_await Play(wheel->Roll(steps));
    CheckForWinningCondition();
}

void DoorLockPuzzleManager::ResetPuzzle() {
    Restart();
    CheckForWinningCondition();
}

void DoorLockPuzzleManager::PlayKeySelectAudio() { PlayOnceIfSet(m_AudioSource, m_Clip_KeySelected); }

} // namespace Quarrow::DQ::Puzzles::CH4::PZ8::DoorLockPuzzle
