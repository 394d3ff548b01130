/*
 * Asks for keys one at a time, in rounds. StartRound notes the keys that are left and schedules
 * AskForKey, which fades in the front one and lets it take taps; a find runs TakeKey, which drops
 * that key and asks again until the list is empty and ShowSuccess starts the story block. A tap on
 * the box counts as a miss, and the third for one key leads through CountDown to ResetRound. The
 * front of mKeysLeft is the wanted key throughout, and the routines depend on that.
 */
#include "KeyBox.h"

#include "Games/Mechanics/Countdown.h"

namespace com::quarrow::kh2::keyinventorypuzzle {

COMPONENT(Key)
COMPONENT(Box)
COMPONENT(KeyInventoryPuzzleManager, Completed)

static constexpr int cMissesAllowed = 3;

// A key's own part of a class, and that of one of its children.
template <class Part> static std::vector<Ref<Part>> PartsOf(const Ref<Object>& key, int child) {
    // An object that is missing or lacks the part is left out, so the result has none, one or two
    // entries.
    std::vector<Ref<Part>> parts;
    for (const Ref<Object>& object : {key, key->Child(child)})
        if (Ref<Part> part = object ? object->Get<Part>() : nullptr)
            parts.push_back(part);
    return parts;
}

void Key::OnPointerDown(PointerEvent&) { Game()->Find(this); }

void Box::OnPointerDown(PointerEvent& event) { Game()->Miss(event.board); }

KeyInventoryPuzzleManager::KeyInventoryPuzzleManager()
    : Puzzle({.completion = {Announce::HudOff, Announce::ButtonsAlive, Announce::CompletedAfterDelay},
              .hides = Buttons::Reset,
              .resetsToStart = false, // the keys found before the last countdown aren't asked again
              .skipCompletes = false}) {}

bool KeyInventoryPuzzleManager::SetUp() {
    if (_Cross)
        mCross = Spawn(_Cross, Owner());
    SetShown(mCross, false);
    return true;
}

void KeyInventoryPuzzleManager::LayOut() {
    mEnding = {};
    // The opening takes the keys in their given order. A later layout goes back to the start of
    // the present round, not to the full selection, and shuffles it.
    mKeysLeft = IsOpening() ? _KeySelection : mKeysAtStart;
    if (IsOpening())
        return StartRound();
    RestoreLook();
    ResetRound();
}

void KeyInventoryPuzzleManager::ShowSolved() {
    SetShown(_BlackOverlay, false);
    ShowAll(mKeysLeft, false);
    mKeysLeft.clear();
    // With the list emptied, AskForKey goes straight to ShowSuccess, where IsSolved then keeps the
    // block from running.
    Schedule(AskForKey());
}

// ---- A round: from the first wanted key to the countdown or the end ----

// A key never swaps with itself, since Random::Int leaves out its upper end. So each gets another place than before.
void KeyInventoryPuzzleManager::ResetRound() {
    // With three keys, the last first swaps with place 0 or 1, then places 0 and 1 swap. A single
    // key stays where it is.
    for (int i = static_cast<int>(mKeysLeft.size()) - 1; i > 0; i--)
        std::swap(mKeysLeft[i], mKeysLeft[Random::Int(0, i)]);
    for (const Ref<Object>& key : mKeysLeft)
        HideKey(key);
    ShowAll(_Circles, false);
    StartRound();
}

void KeyInventoryPuzzleManager::StartRound() {
    SetText(TimerTMP, "00:00");
    mKeysAtStart = mKeysLeft;
    // At least one key must be left here, since front() of an empty vector is undefined.
    mKeysLeft.front()->SetScale(1);
    Schedule(AskForKey());
}

Routine KeyInventoryPuzzleManager::AskForKey() {
    co_await Until([this] { return IsRunning(); });
    Lock busy = Busy(), noInput = SceneInputOff(), deadButtons = DeadButtons();
    // Each call begins a new wanted key or the end, so misses don't carry over from one key to the
    // next.
    mMisses = 0;
    if (mKeysLeft.empty()) {
        co_await ShowSuccess();
        co_return;
    }
    co_await Seconds(0.5);
    FadeKey(mKeysLeft.front(), 1, 1);
    co_await Seconds(1);
    SetTakesTaps(mKeysLeft.front(), true);
    mKeysLeft.front()->SetActive(true);
}

void KeyInventoryPuzzleManager::Find(Ref<Key> key) {
    if (!TakesInput())
        return;
    PlaySound(Tap);
    SetShown(key->KeyCircle, true);
    // TakeKey works on the front of mKeysLeft and isn't told the key, as only the front one has
    // its colliders switched on.
    Schedule(TakeKey());
}

Routine KeyInventoryPuzzleManager::TakeKey() {
    Lock busy = Busy(), noInput = SceneInputOff();
    co_await Seconds(0.5);
    SetTakesTaps(mKeysLeft.front(), false);
    FadeKey(mKeysLeft.front(), 0, 0.25f);
    co_await Seconds(0.5);
    // The key leaves the list only after its fade, because the calls above still reach it as the
    // front. From here on the front is the next key.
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
    bool isLast = ++mMisses >= cMissesAllowed;
    // The lock lives as long as this routine, which awaits CountDown, so after the third miss the
    // buttons stay dead through the countdown.
    Lock deadButtons = isLast ? DeadButtons() : Lock();
    if (mCross)
        mCross->SetBoardPosition(place);
    co_await ShowFor(mCross, 0.5);
    co_await Seconds(isLast ? 0.5 : 1);
    if (isLast)
        co_await CountDown();
}

Routine KeyInventoryPuzzleManager::CountDown() {
    PlaySound(Fail);
    Say(0);
    co_await ShowCountdown(TimerTMP, {.with = {_BlackOverlay}, .words = {"00:03", "00:02", "00:01", "00:00"}});
    ShowAll(mKeysLeft, false);
    ResetRound();
}

// ---- The end ----

Routine KeyInventoryPuzzleManager::ShowSuccess() {
    // A member holds this lock because it must outlast the routine: Solved gives it up, or LayOut
    // if the board is laid out anew.
    mEnding = DeadButtons();
    co_await Play(FadeTo(_CorrectKey, 1, 0.5f));
    PlaySound(Success);
    if (_CorrectKey)
        SetShown(_CorrectKey->Owner()->Child(0), true);
    co_await Seconds(1);
    Say(1);
    SetText(TimerTMP, "");
    co_await ShowFor(_BlackOverlay, 1);
    if (!IsSolved()) // in the chapter's story, the block goes on through a skip, and may have ended meanwhile
        DialogueBlock->Execute();
}

void KeyInventoryPuzzleManager::Say(size_t text) const { SetText(TimerTextTMP, EntryOf(tutorialText, text).GetLocalized()); }

// ---- One key ----

void KeyInventoryPuzzleManager::HideKey(Ref<Object> key) {
    // CountDown has switched the keys off. They go on again at zero alpha because AskForKey starts
    // its fade a second before it calls SetActive, and the fade would otherwise be missed.
    key->SetActive(true);
    SetTakesTaps(key, false);
    FadeKey(key, 0, 0);
}

void KeyInventoryPuzzleManager::SetTakesTaps(Ref<Object> key, bool takesTaps) {
    for (const Ref<Collider>& collider : PartsOf<Collider>(key, 1))
        collider->SetEnabled(takesTaps);
}

void KeyInventoryPuzzleManager::FadeKey(Ref<Object> key, float alpha, float seconds) {
    for (const Ref<SpriteRenderer>& picture : PartsOf<SpriteRenderer>(key, 0)) {
        // The tint is reset but the present alpha is kept, so the fade starts from what is seen
        // now.
        picture->_Color = Color().WithAlpha(picture->_Color.a); // whatever hides it at first
        Play(FadeTo(picture, alpha, seconds, {.ease = Ease::Linear}));
    }
}

} // namespace com::quarrow::kh2::keyinventorypuzzle
