#pragma once
// A row of keys under a lock. The player lifts two with a tap each, and they go into the lock. If both are right, it
// opens, in whichever order; otherwise they come out again.
// "Phoenix-Keylockpuzzle"
#include "Games/Base/Puzzle.h"

namespace com::quarrow::kh::PhoenixKeyLockPuzzle {

class KeyLockManager;

class KeyData : public DataAsset {
public:
    struct KeyInfo {
        Ref<Sprite> FIELD(enlargedKey); // the key in the lock
        float FIELD(defaultXPosn);      // where it rests, in its parent
    };

    std::vector<KeyInfo> FIELD(keyData);
};

class Key : public Piece<KeyLockManager>, public PointerClickHandler {
public:
    Ref<SpriteRenderer> FIELD(keyRender);
    Ref<Object> FIELD(lockInsertPos); // where it sits in the lock
    Ref<SoundClip> FIELD(keySelect), FIELD(keySettle);

    void SetUp(const KeyData::KeyInfo* info); // null: it rests where it lies
    void PutAtRest();
    TweenTicket Lift();
    TweenTicket Insert();
    void ReturnToRest();

private:
    void OnPointerClick(PointerEvent&) override;
    void Show(Ref<Sprite> picture);

    Ref<Sprite> mDefaultSprite, mEnlargedSprite;
    Vec2 mDefaultPosition;
};

class KeyLockManager : public Puzzle {
public:
    std::vector<Ref<Key>> REQUIRED(keys);
    Ref<KeyData> FIELD(keyDict); // in the order of the keys
    std::vector<Ref<Key>> FIELD(solnKeys);
    Ref<SoundClip> FIELD(correctSelection), FIELD(wrongSelection);

    KeyLockManager() : Puzzle({.id = "Phoenix-Keylockpuzzle", .afreshEachOpening = true}) {}

    void UpdateCanClick(bool taken) { mCanClick = taken; } // whether taps are taken, until the next reset or opening
    void ValidateSolution();                               // checks the keys that are lifted
    void OnKeyTapped(Ref<Key> key);

private:
    bool SetUp() override;
    void LayOut() override;
    void ShowSolved() override;

    bool IsRight(const Ref<Key>& key) const { return std::ranges::count(solnKeys, key) > 0; }
    Routine TryKeys();

    std::vector<Ref<Key>> mSelectedKeys; // the keys that are lifted, in this order
    bool mCanClick = true;
};

} // namespace com::quarrow::kh::PhoenixKeyLockPuzzle
