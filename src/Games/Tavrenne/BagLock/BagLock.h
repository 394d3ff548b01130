#pragma once
// The lock of a bag: a stack of wheels at random angles, which the player turns. Each wheel has a probe, and the one below it a
// notch. If the probe lies over the notch when one of the two is let go, the upper wheel locks onto the lower one, and turns with
// it from then on. Solved when all are locked. The board gives the id.
#include "Games/Base/Puzzle.h"
#include "Games/Mechanics/Turnable.h"

namespace Quarrow::KH2::Puzzles::CH1::SC2::PZ2::BagPuzzle {

class BagPuzzleManager;

// Its notch is a child with a collider and the tag "Player".
class RotateBagWheel : public Piece<BagPuzzleManager, Turnable>, public PointerDownHandler, public PointerUpHandler {
public:
    bool FIELD(IsAttached, false);            // whether it is attached to the wheel below. Set for the base wheel
    Ref<RotateBagWheel> FIELD(ChildbagWheel); // the one that sits on this one
    Ref<Object> FIELD(M_RayPos);              // the probe

    void SetAttached(bool attached);
    void AttachTo(Ref<Object> below);

private:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    bool Grip() override;
    std::vector<Driven> DrivenWheels() const override;
    void LetGo(bool forced) override;

    void CheckChildHit();
};

class InitialeBagPuzzle : public Piece<BagPuzzleManager> {
public:
    std::vector<Ref<RotateBagWheel>> REQUIRED(Wheels); // the base wheel last
    Ref<SoundClip> FIELD(m_SnapSound);
    Ref<SoundClip> FIELD(m_tapSound);
    Ref<SoundClip> FIELD(m_releaseSound);

    void Initialized(); // the random start angles
    void ResetGame();
    void SkipGame();

    void PlayTapSound() { Puzzle::PlaySound(m_tapSound); }
    void PlayReleaseSound() { Puzzle::PlaySound(m_releaseSound); }
    void CheckForHit(Ref<RotateBagWheel> wheel);
    void CheckforCompletion();
};

class BagPuzzleManager : public Puzzle {
public:
    Ref<Object> FIELD(StartTransform); // moved to the same place at each opening; content decides what it is
    Ref<InitialeBagPuzzle> REQUIRED(M_BagPuzzle);

private:
    bool SetUp() override;
    void LayOut() override;
    void Ready() override;
    void ShowSolved() override { M_BagPuzzle->SkipGame(); }

    bool mWasLaidOut = false;
};

} // namespace Quarrow::KH2::Puzzles::CH1::SC2::PZ2::BagPuzzle
