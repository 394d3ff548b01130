#include "PhoenixKeyLock.h"

namespace com::quarrow::kh::PhoenixKeyLockPuzzle {

DATA_ASSET(KeyData)
COMPONENT(Key)
COMPONENT(KeyLockManager)

static constexpr float cMove = 0.5f, cLift = 2.25f; // seconds; units in the keys' parent

void Key::SetUp(const KeyData::KeyInfo& info) {
    defaultPosn = {info.defaultXPosn, 0};
    defaultKey = keyRender->_Sprite;
    enlargedKey = info.enlargedKey;
}

void Key::PutAtRest() {
    Owner()->SetLocalPosition(defaultPosn);
    keyRender->_Sprite = defaultKey;
}

void Key::OnPointerClick(PointerEvent&) { Game()->OnKeyTapped(this); }

TweenTicket Key::Lift() {
    Puzzle::PlaySound(keySelect);
    return Play(LocalMoveYTo(Owner(), defaultPosn.y + cLift, cMove));
}

TweenTicket Key::Insert() {
    Puzzle::PlaySound(keySettle);
    keyRender->_Sprite = enlargedKey;
    return Play(LocalMoveTo(Owner(), lockInsertPos->LocalPosition(), cMove));
}

void Key::ReturnToRest() {
    TweensOf(Owner()).Kill();
    keyRender->_Sprite = defaultKey;
    Play(LocalMoveTo(Owner(), defaultPosn, cMove));
}

bool KeyLockManager::SetUp() {
    if (keys.size() > keyDict->keyData.size())
        return WrongData("keyDict has {} entries for {} keys", keyDict->keyData.size(), keys.size());
    if (solnKeys.size() != 2 || solnKeys[0] == solnKeys[1])
        return WrongData("solnKeys needs two keys");
    for (size_t i = 0; i < keys.size(); i++)
        keys[i]->SetUp(keyDict->keyData[i]);
    return true;
}

void KeyLockManager::LayOut() {
    selectedKeys.clear();
    std::ranges::for_each(keys, &Key::PutAtRest);
}

void KeyLockManager::ShowSolved() {
    LayOut(); // or a wrong key that was lifted would stay so
    std::ranges::for_each(solnKeys, &Key::Insert);
}

void KeyLockManager::OnKeyTapped(Ref<Key> key) {
    if (!TakesInput())
        return;
    if (std::erase(selectedKeys, key)) {
        key->ReturnToRest();
        return;
    }
    selectedKeys.push_back(key);
    Schedule(selectedKeys.size() == 1 ? LiftFirst(key) : ValidateSolution());
}

Routine KeyLockManager::LiftFirst(Ref<Key> key) {
    Lock busy = Busy();
    co_await key->Lift();
}

Routine KeyLockManager::ValidateSolution() {
    Lock busy = Busy();
    selectedKeys.back()->Lift();
    co_await Seconds(1);
    std::ranges::for_each(selectedKeys, &Key::Insert);
    bool isRight = std::ranges::all_of(selectedKeys, [this](const Ref<Key>& key) { return std::ranges::count(solnKeys, key); });
    PlaySound(isRight ? correctSelection : wrongSelection);
    if (isRight) {
        Completed();
        co_return;
    }
    co_await Seconds(1);
    std::ranges::for_each(selectedKeys, &Key::ReturnToRest);
    selectedKeys.clear();
}

} // namespace com::quarrow::kh::PhoenixKeyLockPuzzle
