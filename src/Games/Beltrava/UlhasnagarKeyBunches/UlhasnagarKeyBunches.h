#pragma once
// Two bunches of keys and two keyholes. Each key that the player taps rises. Two with the same number go into the
// keyholes, and the puzzle is solved; two others try them in vain and come back.
// "Ulhasnagar-KeyBunchesPuzzle"
#include "Games/Mechanics/PairPicker.h"

namespace com::quarrow::bx::UllasnagarKeyBunchesPuzzle {

class PuzzleManager;

class Key : public Piece<PuzzleManager, PairPiece> {
public:
    int FIELD(m_KeyId);
    // Its keyhole: "ProperKeyTarget1" for the first bunch, "ProperKeyTarget2" for the second.
    Ref<Object> REQUIRED(targetTransform);

    void ShowChosen(Choice choice) override;
    void RememberStart() { mStartPosition = Owner()->LocalPosition(); }
    TweenTicket OnKeysMismatchAnimation();
    void OnLevelCompleteKeyAnimation() { Play(IntoKeyhole(IsOfFirstBunch() ? 0 : 0.35f)); }

private:
    bool IsOfFirstBunch() const { return targetTransform->Name() == "ProperKeyTarget1"; }
    Sequence IntoKeyhole(float delay) const;

    Vec2 mStartPosition;
};

class PuzzleManager : public Puzzle {
public:
    float FIELD(m_OffsetPositionY);   // by which a key rises, in its parent's units
    float FIELD(m_KeyMoveUpDuration); // seconds
    Ref<SoundClip> FIELD(m_Clip_KeySelected), FIELD(m_Clip_KeyInsert);

    PuzzleManager() : Puzzle({.id = "Ulhasnagar-KeyBunchesPuzzle"}) {}

    void PlayKeySelectAudio() { PlaySound(m_Clip_KeySelected); }
    void PlayKeyInsertAudio() { PlaySound(m_Clip_KeyInsert); }

private:
    bool SetUp() override;
    void LayOut() override { mPicker.Clear(); }
    void ShowSolved() override;

    Routine CompareKeys(Ref<Key> first, Ref<Key> second);
    void InsertKeys(Ref<Key> first, Ref<Key> second);
    static Routine MuteForAMoment();

    PairPicker mPicker;
    std::vector<Ref<Key>> mKeys;
};

} // namespace com::quarrow::bx::UllasnagarKeyBunchesPuzzle
