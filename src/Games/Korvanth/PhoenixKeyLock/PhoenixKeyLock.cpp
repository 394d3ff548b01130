#include "PhoenixKeyLock.h"

namespace com::quarrow::kh::PhoenixKeyLockPuzzle {

DATA_ASSET(KeyData)
COMPONENT(Key)
COMPONENT(KeyLockManager, ValidateSolution, UpdateCanClick)

static constexpr float cMove = 0.5f, cLift = 2.25f; // seconds; units in the keys' parent
static constexpr int cKeysInLock = 2;

void Key::SetUp(const KeyData::KeyInfo* info) {
    defaultPosn = info ? Vec2(info->defaultXPosn, 0) : Owner()->LocalPosition();
    enlargedKey = info ? info->enlargedKey : nullptr;
    if (keyRender)
        defaultKey = keyRender->_Sprite;
}

void Key::Show(Ref<Sprite> picture) {
    if (keyRender && picture)
        keyRender->_Sprite = picture;
}

void Key::PutAtRest() {
    Owner()->SetLocalPosition(defaultPosn);
    Show(defaultKey);
}

void Key::OnPointerClick(PointerEvent&) { Game()->OnKeyTapped(this); }

TweenTicket Key::Lift() {
    Puzzle::PlaySound(keySelect);
    return Play(LocalMoveYTo(Owner(), defaultPosn.y + cLift, cMove));
}

TweenTicket Key::Insert() {
    Puzzle::PlaySound(keySettle);
    Show(enlargedKey);
    return Play(LocalMoveTo(Owner(), (lockInsertPos ? lockInsertPos : Owner())->LocalPosition(), cMove));
}

void Key::ReturnToRest() {
    TweensOf(Owner()).Kill();
    Show(defaultKey);
    Play(LocalMoveTo(Owner(), defaultPosn, cMove));
}

bool KeyLockManager::SetUp() {
    if (std::ranges::count_if(keys, [this](const Ref<Key>& key) { return IsRight(key); }) < cKeysInLock)
        return WrongData("solnKeys needs two keys");
    for (size_t i = 0; i < keys.size(); i++)
        keys[i]->SetUp(keyDict && i < keyDict->keyData.size() ? &keyDict->keyData[i] : nullptr);
    return true;
}

void KeyLockManager::LayOut() {
    canClick = true;
    selectedKeys.clear();
    std::ranges::for_each(keys, &Key::PutAtRest);
}

void KeyLockManager::ShowSolved() {
    LayOut(); // otherwise, a wrong key that was lifted would stay so
    std::ranges::for_each(solnKeys, &Key::Insert);
}

void KeyLockManager::OnKeyTapped(Ref<Key> key) {
    if (!TakesInput() || !canClick)
        return;
    if (std::erase(selectedKeys, key)) {
        key->ReturnToRest();
        return;
    }
    selectedKeys.push_back(key);
    key->Lift();
    Schedule(selectedKeys.size() < cKeysInLock ? Rest(cMove) : TryKeys());
}

void KeyLockManager::ValidateSolution() {
    if (TakesInput() && !selectedKeys.empty())
        Schedule(TryKeys());
}

Routine KeyLockManager::TryKeys() {
    Lock busy = Busy();
    co_await Seconds(1);
    std::ranges::for_each(selectedKeys, &Key::Insert);
    bool isRight = std::ranges::count_if(selectedKeys, [this](const Ref<Key>& key) { return IsRight(key); }) == cKeysInLock;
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
