#pragma once
// Three digital locks, each a field of dots that a tap lights or puts out.
// "Bogota-DigitalLockPuzzle" opens when its eight right dots are lit, and no others.
// "Bogota-DigitalLock2Puzzle" opens when each of its seven rows and five columns holds its number of lit dots.
// "Bogota-DigitalLockPuzzle_NW" has both tests, and each dot's onClick says which of them it starts.
#include "Games/Mechanics/Toggles.h"

namespace Games::BogotaDigitalLocks {

class DotLock;

class LockDot : public Piece<DotLock, TogglePiece>, public PointerClickHandler {
public:
    bool FIELD(_IsCorrectDot, false);
    Ref<SpriteRenderer> FIELD(spriteRenderer); // if none is set, its own, or a child's
    Ref<Collider> FIELD(myCollider);           // if none is set, its own, or a child's

    Ref<SpriteRenderer> Picture() const override { return spriteRenderer ? spriteRenderer : Piece::Picture(); }
    Ref<Collider> Area() const override { return myCollider ? myCollider : Piece::Area(); }

private:
    void OnPointerClick(PointerEvent&) override;
    void ShowState() override;

    virtual Ref<Sprite> LitSprite() const = 0;
    virtual void Tapped() = 0; // sounds, and has the lock judged
};

class DotWithSounds : public LockDot {
public:
    Ref<SoundClip> FIELD(_activeCodeSound);
    Ref<SoundClip> FIELD(_deactiveCodeTapSound);

protected:
    void PlayTapSound() { Puzzle::PlaySound(IsOn() ? _activeCodeSound : _deactiveCodeTapSound); }
};

class DotLock : public Puzzle {
public:
    void ResetPuzzle();
    void SkipPuzzle();

protected:
    using Puzzle::Puzzle;

    bool AddDots(std::vector<Ref<LockDot>> dots);

    Toggles mToggles;

private:
    void LayOut() override { ResetPuzzle(); }
    void ShowSolved() override { SkipPuzzle(); }
    void Solved() override { EnableColliders(false); }

    void EnableColliders(bool enabled);

    std::vector<Ref<LockDot>> mDots;
};

} // namespace Games::BogotaDigitalLocks

namespace com::quarrow::ozc::bogotadigitallockpuzzle {

class BagotaDigitalDot : public BogotaDigitalLocks::DotWithSounds {
    Ref<Sprite> LitSprite() const override;
    void Tapped() override;
};

class BagotaDigitalManager : public BogotaDigitalLocks::DotLock {
public:
    Ref<Sprite> FIELD(_DotSprite);

    BagotaDigitalManager() : DotLock({.id = "Bogota-DigitalLockPuzzle"}) {}

    void CheckForWinningCondtion();

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::bogotadigitallockpuzzle

namespace com::quarrow::ozc::ch10bogotadigitallockpuzzle {

class BagotaDigitalDot : public BogotaDigitalLocks::LockDot {
public:
    Ref<Sprite> dotSprite; // the picture that it has on the board

private:
    Ref<Sprite> LitSprite() const override { return dotSprite; }
    void Tapped() override;
};

class BagotaDigitalManager : public BogotaDigitalLocks::DotLock {
public:
    Ref<Object> REQUIRED(_PuzzleBase); // holds the dots, row by row
    std::vector<int> FIELD(_MaxRowsSum);
    std::vector<int> FIELD(_MaxColumnsSum);
    Ref<SoundClip> FIELD(_ActivateSound);
    Ref<SoundClip> FIELD(_DeactivateSound);

    BagotaDigitalManager() : DotLock({.id = "Bogota-DigitalLock2Puzzle"}) {}

    void CheckCounts();

private:
    bool SetUp() override;
};

} // namespace com::quarrow::ozc::ch10bogotadigitallockpuzzle

namespace com::quarrow::nimbrel::bogotadigitallockpuzzle {

class BagotaDigitalDot : public BogotaDigitalLocks::DotWithSounds {
public:
    Event<> FIELD(onClick);

    void CheckIfWin();

private:
    Ref<Sprite> LitSprite() const override;
    void Tapped() override;
};

class BagotaDigitalManager : public BogotaDigitalLocks::DotLock {
public:
    Ref<Sprite> FIELD(m_DotSprite);
    int FIELD(m_ToatalCorrectDots, 15);

    BagotaDigitalManager() : DotLock({.id = "Bogota-DigitalLockPuzzle", .nimbrelId = "Bogota-DigitalLockPuzzle_NW"}) {}

    void CheckForWinningCondtion();

private:
    bool SetUp() override;
};

// The test by counts. Its children are the dots, column by column.
class LevelController : public Piece<BagotaDigitalManager> {
public:
    std::vector<int> FIELD(m_RowNumbers);
    std::vector<int> FIELD(m_ColumnNumbers);

    bool SetUp();
    void OnDotClick();

private:
    Toggles mToggles;
};

} // namespace com::quarrow::nimbrel::bogotadigitallockpuzzle
