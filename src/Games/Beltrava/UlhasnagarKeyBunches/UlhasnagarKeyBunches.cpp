/*
 * Lets a picker collect two keys and compares their numbers. Equal ones go into the keyholes and
 * complete the puzzle; others play a there-and-back animation, and the picker is cleared only
 * after it. Both outcomes share the movement into the keyhole, with different delays.
 */
#include "UlhasnagarKeyBunches.h"

#include "App/Sound/VelloSoundManager.h"

namespace com::quarrow::bx::UllasnagarKeyBunchesPuzzle {

COMPONENT(Key)
COMPONENT(PuzzleManager, PlayKeySelectAudio, PlayKeyInsertAudio)

void Key::ShowChosen(Choice choice) {
    PairPiece::ShowChosen(choice);
    if (choice != Choice::None)
        Play(LocalMoveYTo(Owner(), Game()->m_OffsetPositionY, Game()->m_KeyMoveUpDuration, {.relative = true}));
}

// The second bunch's key is quicker, but turns a little later.
Sequence Key::IntoKeyhole(float delay) const {
    // With no delay, the first key moves and turns from 0 to 0.5 s; the second moves from 0 to
    // 0.25 s and turns from 0.35 to 0.6 s.
    float seconds = IsOfFirstBunch() ? 0.5f : 0.25f;
    return Sequence()
        .Insert(delay, MoveTo(Owner(), targetTransform->Position(), seconds))
        .Insert(IsOfFirstBunch() ? 0 : 0.35f, TurnTo(Owner(), targetTransform->Angle(), seconds));
}

// The way back starts at 1 s, after the slower key's turn has ended at 0.6 s, and takes the key to
// the place remembered in SetUp.
TweenTicket Key::OnKeysMismatchAnimation() {
    return Play(IntoKeyhole(0).Insert(1, LocalMoveTo(Owner(), mStartPosition, 0.5f)).Insert(1, LocalTurnTo(Owner(), 0, 0.5f)));
}

bool PuzzleManager::SetUp() {
    mPicker.SetUp(this, &PuzzleManager::CompareKeys, this, {.firstSound = m_Clip_KeySelected, .secondSound = m_Clip_KeySelected});
    std::set<int> numbers;
    for (const Ref<Key>& key : mKeys = Owner()->GetAllBelow<Key>()) {
        key->RememberStart();
        mPicker.Add(key);
        numbers.insert(key->m_KeyId);
    }
    // The set drops duplicates: the numbers 1, 2, 2 leave two entries for three keys, which proves
    // a pair.
    return numbers.size() < mKeys.size() || WrongData("two keys need the same m_KeyId");
}

void PuzzleManager::ShowSolved() {
    RestoreLook(); // a key may have risen
    for (const Ref<Key>& key : mKeys)
        for (const Ref<Key>& other : mKeys)
            if (key != other && key->m_KeyId == other->m_KeyId)
                return InsertKeys(key, other);
}

Routine PuzzleManager::CompareKeys(Ref<Key> first, Ref<Key> second) {
    // The second key has only just begun to rise; a move to the keyhole before that ends would
    // compete with it for the position.
    co_await Seconds(m_KeyMoveUpDuration);
    if (first->m_KeyId == second->m_KeyId) {
        InsertKeys(first, second);
        Completed();
        co_return;
    }
    first->OnKeysMismatchAnimation();
    // Both animations last 1.5 s, so waiting for the second covers the first.
    co_await second->OnKeysMismatchAnimation();
    mPicker.Clear();
}

void PuzzleManager::InsertKeys(Ref<Key> first, Ref<Key> second) {
    mPicker.Clear();
    PlayKeyInsertAudio();
    first->OnLevelCompleteKeyAnimation();
    second->OnLevelCompleteKeyAnimation();
    Schedule(MuteForAMoment());
}

Routine PuzzleManager::MuteForAMoment() {
    // The exchange silences the game and keeps the old volume in one step; the guard writes it
    // back when the routine ends.
    AtTheEnd restore(
        [before = std::exchange(VelloSoundManager::GlobalVolume(), 0)] { VelloSoundManager::GlobalVolume() = before; });
    co_await Seconds(0.25);
}

} // namespace com::quarrow::bx::UllasnagarKeyBunchesPuzzle
