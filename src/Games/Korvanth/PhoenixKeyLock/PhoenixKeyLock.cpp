/*
 * Moves keys between their resting place, a lifted position and the lock. A tap reaches
 * OnKeyTapped, which keeps the lifted keys in mSelectedKeys; the second key, or a call of
 * ValidateSolution, starts TryKeys. That inserts them and either completes the puzzle or sends
 * them back. Key::SetUp has to run before the other moves, as it stores the position and picture
 * to which they refer.
 */
#include "PhoenixKeyLock.h"

namespace com::quarrow::kh::PhoenixKeyLockPuzzle {

DATA_ASSET(KeyData)
COMPONENT(Key)
COMPONENT(KeyLockManager, ValidateSolution, UpdateCanClick)

static constexpr float cMove = 0.5f, cLift = 2.25f; // seconds; units in the keys' parent
// Both the number of lifted keys that starts a try and the number of right ones that it takes.
static constexpr int cKeysInLock = 2;

void Key::SetUp(const KeyData::KeyInfo* info) {
    // With a record, only x comes from the data and y is 0: a defaultXPosn of 3 rests the key at
    // (3, 0).
    mDefaultPosition = info ? Vec2(info->defaultXPosn, 0) : Owner()->LocalPosition();
    mEnlargedSprite = info ? info->enlargedKey : nullptr;
    if (keyRender)
        mDefaultSprite = keyRender->_Sprite;
}

void Key::Show(Ref<Sprite> picture) {
    // Without a picture the present one stays, so a key that has no enlargedKey looks the same in
    // the lock.
    if (keyRender && picture)
        keyRender->_Sprite = picture;
}

void Key::PutAtRest() {
    Owner()->SetLocalPosition(mDefaultPosition);
    Show(mDefaultSprite);
}

void Key::OnPointerClick(PointerEvent&) { Game()->OnKeyTapped(this); }

TweenTicket Key::Lift() {
    Puzzle::PlaySound(keySelect);
    // Measured from the resting place, not from where the key is now, so a key tapped on its way
    // down still ends at the same height.
    return Play(LocalMoveYTo(Owner(), mDefaultPosition.y + cLift, cMove));
}

TweenTicket Key::Insert() {
    Puzzle::PlaySound(keySettle);
    Show(mEnlargedSprite);
    // Without a lockInsertPos the target is the key's own position, so it stays where it is. The
    // marker's position is local, so it must share the frame of the key's parent.
    return Play(LocalMoveTo(Owner(), (lockInsertPos ? lockInsertPos : Owner())->LocalPosition(), cMove));
}

void Key::ReturnToRest() {
    // A lift may still be running and would pull against the way back.
    TweensOf(Owner()).Kill();
    Show(mDefaultSprite);
    Play(LocalMoveTo(Owner(), mDefaultPosition, cMove));
}

bool KeyLockManager::SetUp() {
    // Counts the entries of keys that solnKeys names, so a solution key absent from keys doesn't
    // help.
    if (std::ranges::count_if(keys, [this](const Ref<Key>& key) { return IsRight(key); }) < cKeysInLock)
        return WrongData("solnKeys needs two keys");
    for (size_t i = 0; i < keys.size(); i++)
        keys[i]->SetUp(keyDict && i < keyDict->keyData.size() ? &keyDict->keyData[i] : nullptr);
    return true;
}

void KeyLockManager::LayOut() {
    mCanClick = true;
    mSelectedKeys.clear();
    std::ranges::for_each(keys, &Key::PutAtRest);
}

void KeyLockManager::ShowSolved() {
    LayOut(); // otherwise, a wrong key that was lifted would stay so
    std::ranges::for_each(solnKeys, &Key::Insert);
}

void KeyLockManager::OnKeyTapped(Ref<Key> key) {
    if (!TakesInput() || !mCanClick)
        return;
    // std::erase returns how many it removed, so a tap on a lifted key puts it back.
    if (std::erase(mSelectedKeys, key)) {
        key->ReturnToRest();
        return;
    }
    mSelectedKeys.push_back(key);
    key->Lift();
    Schedule(mSelectedKeys.size() < cKeysInLock ? Rest(cMove) : TryKeys());
}

void KeyLockManager::ValidateSolution() {
    if (TakesInput() && !mSelectedKeys.empty())
        Schedule(TryKeys());
}

Routine KeyLockManager::TryKeys() {
    Lock busy = Busy();
    co_await Seconds(1);
    std::ranges::for_each(mSelectedKeys, &Key::Insert);
    // A try with a single key counts at most 1 and fails, even if that key is right.
    bool isRight = std::ranges::count_if(mSelectedKeys, [this](const Ref<Key>& key) { return IsRight(key); }) == cKeysInLock;
    PlaySound(isRight ? correctSelection : wrongSelection);
    if (isRight) {
        Completed();
        co_return;
    }
    co_await Seconds(1);
    std::ranges::for_each(mSelectedKeys, &Key::ReturnToRest);
    // Cleared last, because the way back still needs the list.
    mSelectedKeys.clear();
}

} // namespace com::quarrow::kh::PhoenixKeyLockPuzzle
