#pragma once
// The combination dial of a locker. While the player holds it near the next number, waves ring out. Let go close enough to that
// number, the dial settles and a green light comes on; anywhere else, all lights go out again. Solved with the last number.
// The board gives the id.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace com::quarrow::KH2_CH5_SC3_PZ7_Locker_Puzzle {

class LockerPuzzleManager;

class Wheel : public Piece<LockerPuzzleManager, Turnable> {
    bool Grip() override;
    void Frame() override;
    void LetGo(bool forced) override;

    bool mIsHeld = false;
};

class LockerManager : public Piece<LockerPuzzleManager> {
public:
    Ref<Object> REQUIRED(wheel);
    Ref<SpriteRenderer> FIELD(waveEffect);
    Ref<Object> FIELD(redlight);
    std::vector<Ref<Object>> FIELD(greenlights); // by number
    Ref<SoundClip> FIELD(m_correctSound);
    Ref<SoundClip> FIELD(m_waveSound);
    Ref<SoundClip> FIELD(m_wrongSound);
    std::vector<int> FIELD(winAngles, {174, 833, 553, 659}); // degrees; whole turns don't count
    float FIELD(soundMargin, 10);                            // degrees within which the wave rings
    float FIELD(lockMargin, 5);                              // degrees within which a release counts

    void LayOut() { mNumbersSet = 0; }
    void Skip();

    void CheckCondition(float angle);
    void CheckStopPoint(float angle);

private:
    Routine Unloacked(); // one wave
    Routine LockNumberIn();
    Routine StartAgain();
    void ShowLights(bool green);

    int mNumbersSet = 0;
    RoutineTicket mWave;
};

class LockerPuzzleManager : public Puzzle {
public:
    Ref<MiniGameView> FIELD(m_FigurinesMiniView);

    LockerPuzzleManager() : Puzzle({.completion = cButtonsBackLast, .hides = Buttons::Reset, .resets = false}) {}

    void ChangeScaleOutDuration() { SetScaleTimes(m_FigurinesMiniView, {.out = 0}); }
    void ChangeScaleInDuration() { SetScaleTimes(m_FigurinesMiniView, {.in = 0}); }
    void ResetScaleTime() { SetScaleTimes(m_FigurinesMiniView, {.in = 1}); }

    Ref<LockerManager> Locker() const { return FindOnBoard<LockerManager>(*Owner()); }

private:
    bool SetUp() override;
    void LayOut() override { Locker()->LayOut(); }
    void ShowSolved() override { Locker()->Skip(); }
    void Solved() override { ChangeScaleOutDuration(); }
};

} // namespace com::quarrow::KH2_CH5_SC3_PZ7_Locker_Puzzle
