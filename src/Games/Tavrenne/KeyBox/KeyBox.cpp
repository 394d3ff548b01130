#include "KeyBox.h"

#include "Games/Mechanics/Countdown.h"
#include "Games/Mechanics/Searching.h"

namespace com::quarrow::kh2::keyinventorypuzzle {

COMPONENT(Key)
COMPONENT(Box)
COMPONENT(KeyInventoryPuzzleManager, Completed)

static constexpr int cMissesAllowed = 3;

void Key::OnPointerDown(PointerEvent&) { Game()->Find(this); }

void Box::OnPointerDown(PointerEvent& event) { Game()->Miss(event.board); }

KeyInventoryPuzzleManager::KeyInventoryPuzzleManager()
    : Puzzle({.completion = {Announce::HudOff, Announce::ButtonsAlive, Announce::CompletedAfterDelay},
              .hides = Buttons::Reset,
              .resetsToStart = false, // the keys found before the last countdown aren't asked again
              .skipCompletes = false}) {}

bool KeyInventoryPuzzleManager::SetUp() {
    Pointer::Current().SetMultiTouch(false);
    if (_KeySelection.empty() || tutorialText.size() < 2 || !_CorrectKey->Owner()->Child(0))
        return WrongData("it needs keys in _KeySelection, 2 texts in tutorialText, and a child of _CorrectKey");
    for (const Ref<Object>& key : _KeySelection)
        if (!key->Get<SpriteRenderer>() || !key->Get<BoxCollider>() || key->ChildCount() < 2 ||
            !key->Child(0)->Get<SpriteRenderer>() || !key->Child(1)->Get<BoxCollider>())
            return WrongData("{} needs a picture and a BoxCollider, a child with a picture and one with a BoxCollider",
                             key->Path());
    mCross = Spawn(_Cross, Owner());
    mCross->Owner()->SetActive(false);
    return true;
}

void KeyInventoryPuzzleManager::LayOut() {
    mEnding = {};
    _BlackOverlay->SetActive(false);
    _CorrectKey->_Color.a = 0;
    _CorrectKey->Owner()->Child(0)->SetActive(false);
    if (!IsOpening()) { // a reset
        mKeysLeft = OriginalList;
        return ResetRound();
    }
    mKeysLeft = _KeySelection;
    std::ranges::for_each(mKeysLeft, [this](const Ref<Object>& key) { HideKey(key); });
    StartRound();
}

void KeyInventoryPuzzleManager::ShowSolved() {
    _BlackOverlay->SetActive(false);
    ShowAll(mKeysLeft, false);
    mKeysLeft.clear();
    Schedule(AskForKey());
}

// ---- A round: from the first wanted key to the countdown or the end ----

// A key never swaps with itself, since Random::Int leaves out its upper end. So each gets another place than before.
void KeyInventoryPuzzleManager::ResetRound() {
    for (int i = static_cast<int>(mKeysLeft.size()) - 1; i > 0; i--)
        std::swap(mKeysLeft[i], mKeysLeft[Random::Int(0, i)]);
    for (const Ref<Object>& key : mKeysLeft)
        HideKey(key);
    ShowAll(_Circles, false);
    StartRound();
}

void KeyInventoryPuzzleManager::StartRound() {
    TimerTMP->_Text = "00:00";
    OriginalList = mKeysLeft;
    mKeysLeft.front()->SetScale(1);
    Schedule(AskForKey());
}

Routine KeyInventoryPuzzleManager::AskForKey() {
    co_await Until([this] { return IsRunning(); });
    Lock busy = Busy(), noInput = SceneInputOff(), deadButtons = DeadButtons();
    _WrongCount = 0;
    if (mKeysLeft.empty()) {
        co_await ShowSuccess();
        co_return;
    }
    co_await Seconds(0.5);
    co_await FadeKey(mKeysLeft.front(), 1, 1);
    SetTakesTaps(mKeysLeft.front(), true);
}

void KeyInventoryPuzzleManager::Find(Ref<Key> key) {
    if (!TakesInput())
        return;
    PlaySound(Tap);
    key->KeyCircle->SetActive(true);
    Schedule(TakeKey());
}

Routine KeyInventoryPuzzleManager::TakeKey() {
    Lock busy = Busy(), noInput = SceneInputOff();
    co_await Seconds(0.5);
    SetTakesTaps(mKeysLeft.front(), false);
    FadeKey(mKeysLeft.front(), 0, 0.25f);
    co_await Seconds(0.5);
    mKeysLeft.erase(mKeysLeft.begin());
    co_await Seconds(0.1);
    co_await AskForKey();
}

// ---- Misses ----

void KeyInventoryPuzzleManager::Miss(Vec2 place) {
    if (!TakesInput())
        return;
    PlaySound(Wrong);
    Schedule(ShowCross(place));
}

Routine KeyInventoryPuzzleManager::ShowCross(Vec2 place) {
    Lock busy = Busy(), noInput = SceneInputOff();
    bool isLast = ++_WrongCount >= cMissesAllowed;
    Lock deadButtons = isLast ? DeadButtons() : Lock();
    mCross->Owner()->SetBoardPosition(place);
    co_await ShowMark(this, mCross);
    co_await Seconds(isLast ? 0.5 : 1);
    if (isLast)
        co_await CountDown();
}

Routine KeyInventoryPuzzleManager::CountDown() {
    PlaySound(Fail);
    TimerTextTMP->_Text = tutorialText[0].GetLocalized();
    co_await ShowCountdown(TimerTMP, {.with = {_BlackOverlay}, .words = {"00:03", "00:02", "00:01", "00:00"}});
    ShowAll(mKeysLeft, false);
    ResetRound();
}

// ---- The end ----

Routine KeyInventoryPuzzleManager::ShowSuccess() {
    mEnding = DeadButtons();
    co_await Play(FadeTo(_CorrectKey, 1, 0.5f));
    PlaySound(Success);
    _CorrectKey->Owner()->Child(0)->SetActive(true);
    co_await Seconds(1);
    _BlackOverlay->SetActive(true);
    TimerTextTMP->_Text = tutorialText[1].GetLocalized();
    TimerTMP->_Text = "";
    co_await Seconds(1);
    _BlackOverlay->SetActive(false);
    DialogueBlock->Execute();
}

// ---- One key ----

void KeyInventoryPuzzleManager::HideKey(Ref<Object> key) {
    key->SetActive(true);
    SetTakesTaps(key, false);
    FadeKey(key, 0, 0);
}

void KeyInventoryPuzzleManager::SetTakesTaps(Ref<Object> key, bool takesTaps) {
    key->Get<BoxCollider>()->SetEnabled(takesTaps);
    key->Child(1)->Get<BoxCollider>()->SetEnabled(takesTaps);
}

TweenTicket KeyInventoryPuzzleManager::FadeKey(Ref<Object> key, float alpha, float seconds) {
    Play(FadeTo(key->Child(0)->Get<SpriteRenderer>(), alpha, seconds, {.ease = Ease::Linear}));
    return Play(FadeTo(key->Get<SpriteRenderer>(), alpha, seconds, {.ease = Ease::Linear}));
}

} // namespace com::quarrow::kh2::keyinventorypuzzle
